namespace Lanternhold.Tests;

public class FavorTests
{
    /// <summary>A stage with all sorts of buildings, and a player who has won before.</summary>
    static Battle Start(int stage = 103003) => Battle.Start(stage, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));

    static (int Id, Rarity Rarity)[] All => [.. Assets.Load<FavorCollection>()!.dataGroups.SelectMany(family => family.favorConfigs, (family, row) => (family.id, row.rarityUnlock))];

    static void Pick(int id, Rarity rarity) => EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(id, rarity)!);

    [Fact]
    public void Each_won_night_ends_with_a_choice_that_lasts()
    {
        using var battle = Start();
        battle.Run(2);
        Assert.Null(UILoader.TopModal);
        battle.WinNight();
        var window = Assert.IsType<ScrollerPickFavor>(UILoader.TopModal);
        var cards = window.cards.Object.GetAll<PickFavorView>();
        Assert.Equal(3, cards.Count);
        // cards come first: nothing lies behind them that could have been meant
        Assert.All(BuildingService.buildingDict.Values, static building => Assert.Null(building.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown));
        // there is no way around it but the pause
        window.OnPressPop().Forget();
        battle.Run(1);
        Assert.IsType<ScreenPauseIngame>(UILoader.TopModal).OnPressPop().Forget();
        battle.Run(1);
        Assert.Same(window, UILoader.TopModal);

        // one press lifts a card, and the next one on the same card takes it; a double click is one press
        var name = cards[0].title.text;
        foreach (var card in (PickFavorView[])[cards[1], cards[0], cards[0]])
        {
            card.Press();
            battle.Run(.25f);
        }
        battle.Run(1);
        Assert.Equal([true, false, false], cards.ConvertAll(static card => card.IsChosen));
        cards[0].Press();
        battle.Run(2);
        Assert.Null(UILoader.TopModal);
        Assert.Contains(BuildingService.buildingDict.Values, static building => building.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown != null);
        var picked = Assert.Single(SourceService.GetSourceListWithType(SourceType.Favor)).GetLocalizeName();
        Assert.Equal(name, picked);
        battle.Reopen();
        battle.Run(2);
        Assert.Equal((picked, null), (Assert.Single(SourceService.GetSourceListWithType(SourceType.Favor)).GetLocalizeName(), UILoader.TopModal));
        battle.WinNight();
        Assert.IsType<ScrollerPickFavor>(UILoader.TopModal);
        // nobody gets other cards by closing the game
        var offered = FavorService.Offers.ToList();
        battle.Reopen();
        battle.Run(2);
        Assert.Equal(offered, FavorService.Offers);
        // who loses the night may try another of them, and has only that
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, offered[0]);
        ResumeCampaignService.Lose(2);
        battle.Reopen();
        battle.Run(2);
        Assert.Equal((true, 1), (offered.SequenceEqual(FavorService.Offers), SourceService.GetSourceListWithType(SourceType.Favor).Count));
    }

    sealed class Generous : ModeRules { public override bool HasFavors => true; }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Another_mode_says_whether_it_has_them(bool hasFavors)
    {
        using var battle = Battle.Start(mode: new Practice(103003, hasFavors ? new Generous() : null), player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        battle.WinNight();
        Assert.Equal(hasFavors, UILoader.TopModal is ScrollerPickFavor);
        if (!hasFavors) return;
        // by keys alone
        Input.Push(new(InputKind.KeyDown, Key: Key.D1));
        battle.Run(2);
        FavorService.ShowFavors();
        battle.Run(1);
        Assert.Null(UILoader.TopModal);
    }

    [Fact]
    public void No_card_only_helps_who_is_not_there()
    {
        using var battle = Start();
        battle.Run(1);
        Assert.Empty(BattleManager.allyList);
        Assert.DoesNotContain(BuildingService.GetBuildings(33001), static house => house.Level > 0);
        for (var i = 0; i < 200; i++)
        {
            FavorService.RollFavor();
            // health and attack of footmen and archers
            Assert.DoesNotContain(FavorService.Offers, static offer => offer.FavorId is 201 or 202 or 207 or 208);
            // houses that grow, and what counts them
            Assert.DoesNotContain(FavorService.Offers, static offer => offer is { FavorId: 125 or 127, rarityUnlock: Rarity.Rare or Rarity.Epic } or { FavorId: 123, rarityUnlock: Rarity.Rare });
        }
    }

    [Fact]
    public void The_last_two_days_offer_no_silver()
    {
        using var battle = Start(101002);
        while (ModeService.CurrentWave < ModeService.GetMaxWave() - 1) battle.WinNight();
        Assert.DoesNotContain(All, static favor => favor.Id is 113 or 114 or 115 or 116 or 126 or 213 or 223 or 233 or 235 or 238 && !FavorService.IsInVain(favor.Id, favor.Rarity));
        battle.WinNight();
        battle.Run(1.5f);
        Assert.Equal("", Scenes.Find<HoldContainer>()!.goNight.price);
        for (var i = 0; i < 200; i++)
        {
            FavorService.RollFavor();
            Assert.DoesNotContain(FavorService.Offers, static offer => offer is { FavorId: 119, rarityUnlock: Rarity.Unique } || offer.FavorId is 114 or 115 or 126 or 127 or 223 or 233 or 235 or 238);
            // nor does a name come twice
            Assert.Distinct(FavorService.Offers.Select(static offer => offer.Name));
        }
    }

    [Fact]
    public void A_free_tower_shows_whose_gift_it_is()
    {
        using var battle = Start();
        battle.WinNight();
        Pick(112, Rarity.Rare);
        battle.Run(.2f);
        var tower = BuildingService.GetBuildings(34001).Find(static tower => tower.Level > 0)!;
        Assert.Contains(Scenes.FindAll<FavorSign>(), sign => MathF.Abs(sign.Object.Position.X - tower.UnitTransform.Position.X) < .1f);
    }

    /// <summary>What favors give at once: silver, buildings and their kinds, cannons.</summary>
    static (float, string, int) Hold() => (EconomyInGameService.coinInGamePlay,
        string.Join(' ', BuildingService.buildingDict.Values.GroupBy(building => building.UnitId).Select(kind => $"{kind.Key}: {kind.Sum(building => building.Level)}")), Scenes.FindAll<Cannon>().Count);

    [Theory]
    [InlineData(116, Rarity.Unique)]
    [InlineData(223, Rarity.Unique)]
    [InlineData(112, Rarity.Epic)]
    [InlineData(113, Rarity.Epic)]
    [InlineData(127, Rarity.Rare)]
    [InlineData(117, Rarity.Legendary)]
    [InlineData(123, Rarity.Unique)]
    [InlineData(124, Rarity.Unique)]
    public void What_it_gives_comes_once_whenever_the_game_is_closed(int id, Rarity rarity)
    {
        using var battle = Start();
        if (id == 127) BuildingService.GetBuildings(33001)[0].logic.UpgradeSuccess(0);
        // higher than houses go
        if (id == 123) battle.Build(32002, 4);
        battle.WinNight();
        var before = Hold();
        Pick(id, rarity);
        battle.Run(1);
        var given = Hold();
        Assert.NotEqual(before, given);
        // closed on the same day, which was saved before the pick
        battle.Reopen();
        battle.Run(1);
        Assert.Equal(given, Hold());
        // closed on the next day
        battle.WinNight();
        given = Hold();
        battle.Reopen();
        battle.Run(1);
        Assert.Equal(given, Hold());
    }

    [Theory]
    [InlineData(124, Rarity.Unique)]
    [InlineData(114, Rarity.Unique)]
    [InlineData(126, Rarity.Unique)]
    [InlineData(233, Rarity.Legendary)]
    public void The_sunrise_announces_what_it_brings(int id, Rarity rarity)
    {
        using var battle = Start();
        battle.Build(31001, 2);
        battle.Build(32001);
        battle.Run(1);
        var without = EconomyInGameService.NextMorning();
        Pick(id, rarity);
        battle.Run(1);
        var (announced, came) = battle.WinSilver();
        Assert.True(announced > without);
        Assert.Equal(announced, came);
    }

    /// <summary>And draws more guests that night.</summary>
    [Fact]
    public void Each_ruin_costs_some_of_the_rebuild_fund()
    {
        using var battle = Start();
        battle.Build(31001, 2);
        var hall = battle.Build(32001);
        battle.Run(1);
        Pick(233, Rarity.Legendary);
        var promised = Boon.AllNextMorning;
        // what lay in ruins this morning was paid for
        hall.buildingData.isDie = true;
        Assert.Equal(promised, Boon.AllNextMorning);
        battle.GoNight();
        battle.Run(.1f);
        Assert.True(CharacterService.InBed < 0);
        Assert.Equal((promised, 0), (Boon.AllNextMorning, Mending.Taken));
        battle.Enemy();
        battle.Run(.2f);
        hall.buildingData.isDie = true;
        Assert.Equal(3, promised - Boon.AllNextMorning);
        // and in the morning one reads all that it has cost
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        battle.Run(5);
        Assert.Equal(3, Mending.Taken - Mending.Silver - Mending.Unpaid);
    }

    /// <summary>Who pays is drawn in the morning: both tell what is to be expected, also where all silver is worth more.</summary>
    [Theory, InlineData(Rarity.Rare, 0), InlineData(Rarity.Epic, .13f)]
    public void The_button_of_the_night_promises_the_breakfast_of_the_card(Rarity rarity, float more)
    {
        using var battle = Start();
        battle.Build(31001, 3);
        foreach (var hall in (int[])[32001, 32002]) battle.Build(hall, 3);
        EconomyInGameService.percentEarnSilverFromAllSource = more;
        battle.Run(1.5f);
        var said = FavorService.Now(FavorService.GetFavorStatConfig(126, rarity)!)!.Value;
        Assert.NotEqual(said.Before, said.After);
        Pick(126, rarity);
        battle.Run(1.5f);
        Assert.Equal($"+{said.After}", Scenes.Find<ShowTotalCoinAddWinWave>()!.textTotalCoinAdd.text);
    }

    /// <summary>Four soldiers pay twice as much as three: who takes fewer and better ones reads what that costs.</summary>
    [Fact]
    public void A_form_tells_what_it_takes_from_pay_day()
    {
        using var battle = Start();
        battle.Build(31001, 3);
        var hall = battle.Build(32002, 2);
        BattleManager.BonusStats(hall, RPGStatType.BuildingSpawnBonus, U.GetRpgStatModifier(RPGStatModType.BaseAdd, 1, this));
        Pick(126, Rarity.Unique);
        battle.Run(1);
        var (form, now) = (BuildingService.Choices(hall)[0], EconomyInGameService.NextMorning());
        var told = BuildingGain.Between(hall, form.traitInfo)[0].Amount;
        Assert.Equal(BuildResult.Built, BuildingService.Build(hall, form, isPaid: true));
        Assert.Equal((-1, -1), (told, EconomyInGameService.NextMorning() - now));
    }

    /// <summary>They leave half of it, so that the day can be played.</summary>
    [Fact]
    public void The_sunrise_announces_what_friends_want_back()
    {
        using var battle = Start();
        Pick(223, Rarity.Unique);
        battle.Run(1);
        var hud = Scenes.FindAll<HoldContainer>(inactive: true)[0];
        List<string> told = [], owed = [];
        UILoader.Asked += (_, shown) => told.Add(shown as string ?? "");
        (float Announced, float Came) Morning()
        {
            var morning = battle.WinSilver();
            // with its cards on the table it would wait
            EventGamePlayManager.Emit(EventName.GamePlay.MorningTold);
            owed.Add(hud.debt.Object.ActiveSelf ? hud.owed.text : "");
            return morning;
        }
        (float Announced, float Came)[] mornings = [Morning(), Morning(), Morning(), Morning()];
        Assert.All(mornings, static morning => Assert.Equal(morning.Announced, morning.Came));
        Assert.InRange(mornings[2].Came, mornings[1].Came / 2, mornings[1].Came - 1);
        // said the day before, where it also stands beside what the next morning brings, and once more when it has gone
        var back = mornings[3].Came - mornings[2].Came;
        Assert.Equal(["", $"{Texts.Get("favor", "favor_223_name")}: −{back:0.#}", "", ""], owed);
        Assert.Equal(new[] { "loan_due", "loan_paid" }.Select(key => $"{Texts.Get("favor", "favor_223_name")}: {Texts.Get("favor", key, back)}"), told.Where(static words => words.Contains(Texts.Get("favor", "favor_223_name"), StringComparison.Ordinal)));
    }

    [Fact]
    public void Tonight_is_only_tonight_and_everything_else_stays()
    {
        using var battle = Start();
        var (strikes, listed) = (new List<float>(), new List<int>());
        float Strike() => BattleManager.mainHero!.GetStat(RPGStatType.Attack);
        var plain = Strike();
        Pick(231, Rarity.Unique);
        Pick(206, Rarity.Epic);
        Pick(206, Rarity.Epic);
        for (var night = 0; night < 3; night++)
        {
            battle.GoNight();
            strikes.Add(MathF.Round(Strike() / plain, 2));
            listed.Add(SourceService.GetSourceListWithType(SourceType.Favor).Count);
            BattleManager.IsSpawnEnemySuccess = true;
            battle.Run(5);
            if (night == 1) battle.Reopen();
            battle.Run(2);
        }
        static float Part(int id, Rarity rarity) => FavorService.GetFavorStatConfig(id, rarity)!.a;
        var kept = 1 + 2 * Part(206, Rarity.Epic);
        Assert.Equal([kept + Part(231, Rarity.Unique), kept, kept], strikes, static (expected, actual) => MathF.Abs(expected - actual) < .01f);
        Assert.Equal([3, 2, 2], listed);
    }

    /// <summary>Who is paid for his falls and gets up sooner by two favors at once.</summary>
    [Fact]
    public void Nobody_gets_rich_by_falling()
    {
        using var battle = Start();
        foreach (var (id, rarity) in ((int, Rarity)[])[(115, Rarity.Rare), (122, Rarity.Rare), (122, Rarity.Epic)]) Pick(id, rarity);
        battle.GoNight();
        BattleManager.mainHero!.UnitTransform.Position = new(0, -12);
        for (var i = 0; i < 12; i++) battle.Enemy(at: new(i % 4 - 1.5f, -12 + i / 4), level: 60);
        var silver = EconomyInGameService.coinInGamePlay;
        battle.Run(30);
        Assert.InRange(EconomyInGameService.coinInGamePlay - silver, 5, 50);
    }

    [Fact]
    public void Giants_of_one_night_are_as_small_as_ever_in_the_morning()
    {
        using var battle = Start();
        battle.Build(32001);
        battle.Run(1);
        float[] Sizes() => [.. BattleManager.allyList.Prepend<UnitBattleInterface>(BattleManager.mainHero!).Select(static one => MathF.Abs(one.Unit.Object.GetAll<Animator>()[0].Object.LocalScale.Y))];
        var usual = Sizes();
        Assert.True(usual.Length > 1);
        Pick(237, Rarity.Legendary);
        battle.Run(.1f);
        Assert.Equal(usual.Select(static size => size * 1.5f), Sizes());
        battle.WinNight();
        battle.Run(2);
        Assert.Equal(usual, Sizes());
    }

    [Fact]
    public void What_hurts_has_a_line_in_the_list_of_damage()
    {
        using var battle = Start();
        foreach (var (id, rarity) in ((int, Rarity)[])[(103, Rarity.Legendary), (106, Rarity.Legendary), (117, Rarity.Legendary), (216, Rarity.Epic), (226, Rarity.Unique)]) Pick(id, rarity);
        battle.GoNight();
        for (var i = 0; i < 6; i++) battle.Enemy(11001, new(i - 2.5f, -3), level: 60);
        BattleManager.mainHero!.UnitTransform.Position = new(0, -3.5f);
        battle.Run(14);
        var names = StatisticInGameService.GetDealDamageStatisticList().FindAll(line => line.dealDamage > 0).ConvertAll(line => line.keyDes);
        // named as its card was
        Assert.Empty(new[] { "favor_103_name", "favor_106_rarity_4_name", "favor_117_name", "favor_216_name", "favor_226_name" }.Except(names));
    }

    [Fact]
    public void What_strikes_all_guests_takes_a_tenth_of_each_whatever_his_level_but_nothing_of_a_boss()
    {
        using var battle = Start();
        Pick(106, Rarity.Legendary);
        battle.GoNight();
        var far = new Vector2(0, 40);
        UnitBattleInterface[] there = [battle.Enemy(11001, far, level: 5).Stay(), battle.Enemy(11001, far, level: 120).Stay(), battle.Enemy(100003, far).Stay()];
        battle.Run(8);
        Assert.Equal([90, 90, 100], Array.ConvertAll(there, static one => (int)MathF.Round(100 * one.CurrentHealth / one.MaxHealth)));
    }

    [Fact]
    public void It_rains_where_the_hero_is()
    {
        using var battle = Start();
        Pick(103, Rarity.Legendary);
        battle.GoNight();
        var far = new Vector2(0, 40);
        var (near, other) = (battle.Enemy(at: far, level: 120).Stay(), battle.Enemy(at: far + new Vector2(0, 12), level: 120).Stay());
        BattleManager.mainHero!.UnitTransform.Position = far - new Vector2(0, 5);
        battle.Run(4);
        Assert.Equal((true, false), (near.CurrentHealth < near.MaxHealth, other.CurrentHealth < other.MaxHealth));
    }

    [Fact]
    public void Whoever_leaves_room_has_guests_who_camp_there()
    {
        using var battle = Start();
        battle.Run(1);
        Pick(244, Rarity.Legendary);
        var told = FavorService.Now(FavorService.GetFavorStatConfig(244, Rarity.Legendary)!)!.Value.After;
        battle.GoNight();
        battle.Run(.5f);
        Assert.Equal(told, $"+{BattleManager.allyList.Count(static one => one.UnitId == 21002)}");
    }

    /// <summary>More come tonight, and as many fewer tomorrow, also when the game was closed in between.</summary>
    [Fact]
    public void Who_comes_early_does_not_come_again()
    {
        using var battle = Start();
        Pick(246, Rarity.Legendary);
        var inBed = new List<float>();
        for (var night = 0; night < 3; night++)
        {
            battle.GoNight();
            battle.Run(.5f);
            inBed.Add(CharacterService.InBed);
            BattleManager.IsSpawnEnemySuccess = true;
            battle.Run(5);
            if (night == 0) battle.Reopen();
            battle.Run(2);
        }
        var part = FavorService.GetFavorStatConfig(246, Rarity.Legendary)!.a;
        Assert.Equal([-part, part, 0], inBed);
    }

    /// <summary>For one day, and nothing for nothing.</summary>
    [Fact]
    public void Tomorrow_all_is_cheaper()
    {
        using var battle = Start();
        battle.Run(1);
        List<int> Prices() => [.. BuildingService.GetBuildings(34001).Where(static tower => tower.Level == 0).Take(3).Select(static tower => tower.Price)];
        Pick(251, Rarity.Legendary);
        var usual = Prices();
        battle.WinNight();
        var sale = Prices();
        battle.WinNight();
        Assert.NotEmpty(usual);
        Assert.Equal(usual.ConvertAll(static price => Math.Max(1, price - 2)), sale);
        Assert.Equal(usual, Prices());
    }

    /// <summary>With the windows and buttons that he has.</summary>
    [Fact]
    public void Somebody_who_takes_the_first_card_each_morning_wins()
    {
        var favors = 0;
        Played Play(ulong seed) => SmallPlayer.Play(101003, Strength.Curve, seed, before: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage), after: _ => favors = ResumeCampaignService.Favors.Count);
        var battle = Play(1);
        // he loses one of four
        for (var seed = 2u; !battle.Won && battle.Fault == "" && seed <= 4; seed++) battle = Play(seed);
        Assert.Equal(("", true, battle.Nights.Count - 1), (battle.Fault, battle.Won, favors));
    }

    [Fact]
    public void All_of_them_together_last_some_nights_and_a_restart()
    {
        using var battle = Start();
        EconomyInGameService.SetCoin(100);
        foreach (var (id, rarity) in All) Pick(id, rarity);
        battle.Run(1);
        for (var night = 0; night < 3; night++)
        {
            battle.GoNight();
            for (var i = 0; i < 20; i++) battle.Enemy(i % 2 == 0 ? 11001 : 13001, new(i % 5 - 2, -4 - i / 5));
            battle.Run(15);
            BattleManager.mainHero!.HealthChange(-float.MaxValue);
            foreach (var troop in BattleManager.allyList.ToArray()[..2]) troop.HealthChange(-float.MaxValue);
            battle.Run(15);
            BattleManager.IsSpawnEnemySuccess = true;
            battle.KillAllEnemies();
            battle.Run(5);
            if (night == 1) battle.Reopen();
        }
        // those of a single night have helped
        Assert.Equal(All.Count(static favor => favor.Id is not (>= 228 and <= 232 or 236 or 237 or >= 243 and <= 245 or 249 or >= 252 and <= 256 or >= 260)), SourceService.GetSourceListWithType(SourceType.Favor).Count);
    }

    /// <summary>Ten silver make five times as many tired as none. Who is awake, or far from the keep, goes on.</summary>
    [Theory, InlineData(0, .25f, 0, false), InlineData(10, .25f, 0, true), InlineData(30, .25f, 0, true), InlineData(10, .6f, 0, false), InlineData(10, .25f, 12, false)]
    public void Silver_in_hand_puts_tired_guests_at_the_keep_to_bed(int silver, float left, float away, bool sleeps)
    {
        using var battle = Start();
        battle.Run(2);
        Pick(119, Rarity.Legendary);
        EconomyInGameService.SetCoin(silver);
        battle.GoNight();
        var guest = battle.Enemy(at: BattleManager.mainBuilding!.UnitTransform.Position + new Vector2(0, 4 + away), level: 90);
        guest.CurrentHealth = guest.MaxHealth * left;
        battle.Run(4);
        Assert.Equal(sleeps, BattleManager.IsDie(guest));
    }

    /// <summary>The boss's fire would take them all at once; his guests have to fight them.</summary>
    [Fact]
    public void Who_helps_out_for_a_night_hops_out_of_what_a_boss_does()
    {
        using var battle = Start();
        battle.Run(2);
        Pick(228, Rarity.Legendary);
        battle.GoNight();
        battle.Run(.1f);
        var knights = BattleManager.allyList.FindAll(static one => one.UnitId == 21002);
        var (boss, guest) = (battle.Enemy(100001, new(0, 30)), battle.Enemy(at: new(0, 30)));
        foreach (var (knight, by) in knights.Zip([boss, guest])) BattleManager.TakeDamageRaw(knight.MaxHealth * 9, knight, attackUnitBattleInterface: by);
        Assert.Equal((5, false, true), (knights.Count, BattleManager.IsDie(knights[0]), BattleManager.IsDie(knights[1])));
    }

    /// <summary>Also when all others have their posts, and however far above them he is.</summary>
    [Fact]
    public void Who_helps_out_for_a_night_goes_to_meet_a_guest_and_puts_him_to_bed()
    {
        using var battle = Start();
        battle.Run(2);
        battle.Build(31001);
        var hall = battle.Build(32002);
        Pick(228, Rarity.Legendary);
        MiniMapService.Post(hall, hall.UnitTransform.Position);
        battle.GoNight();
        BattleManager.mainHero!.UnitTransform.Position = new(0, -40);
        var guest = battle.Enemy(at: BattleManager.mainBuilding!.UnitTransform.Position - new Vector2(0, 14), level: 90);
        guest.Stats!.GetStat(RPGStatType.MoveSpeed)!.StatBaseValue = 0;
        var helped = 0f;
        EventGamePlayManager.Listen(EventName.GamePlay.CardHelped, help => helped += help.Many);
        battle.Run(20);
        Assert.True(BattleManager.IsDie(guest) && helped > .9f, $"{helped}");
    }
}

namespace Lanternhold.Tests;

/// <summary>What is told of a night: who has broken or saved something, and what it has brought.</summary>
public sealed class LastNightTests
{
    /// <summary>Others of his kind have taken more of it before, on the other side.</summary>
    [Fact]
    public void Who_takes_the_light_now_is_named_by_his_own_road()
    {
        using var battle = Battle.Start(102002);
        battle.GoNight();
        var keep = BattleManager.mainBuilding!;
        foreach (var (way, blows, side) in ((float, int, string)[])[(-12, 5, "from_south"), (12, 1, "from_north")])
        {
            var guest = battle.Enemy(11001, ModeService.CenterPoint + new Vector2(0, way)).Stay();
            battle.Run(10);
            for (var i = 0; i < blows; i++) keep.Observer.Emit(UnitEventName.TakeDamageSuccess, new TakeDamageByUnitDelivery { attacker = guest, defender = keep, finalDamage = 10 });
            Assert.Equal((11001, Texts.Get("battle", side)), LastNight.Taker);
        }
        // and nobody of this battle takes the light of the next
        battle.Dispose();
        Assert.Equal(0, LastNight.Taker.Enemy);
    }

    /// <summary>Between two roads that lie opposite each other there is no third one.</summary>
    [Fact]
    public void Who_comes_from_both_sides_at_once_is_named_by_one_of_them()
    {
        using var battle = Battle.Start(103005);
        battle.GoNight();
        foreach (var way in (float[])[22, -22, 22])
            BattleManager.mainBuilding!.Observer.Emit(UnitEventName.TakeDamageSuccess, new TakeDamageByUnitDelivery { attacker = battle.Enemy(14001, ModeService.CenterPoint + new Vector2(.8f, way)).Stay(), defender = BattleManager.mainBuilding, finalDamage = 10 });
        Assert.Equal((14001, Texts.Get("battle", "from_north")), LastNight.Taker);
        Assert.Equal(Texts.Get("battle", "from_north"), LastNight.From(14001));
    }

    /// <summary>The Grumbler on top of a Piggyback is on no list, and others stand beside him who came by another road.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Who_was_left_behind_is_named_like_who_has_brought_him_and_by_his_road(bool isForHouses)
    {
        using var battle = Battle.Start(102005, waves: true);
        UnitBattleInterface[] houses = [battle.Build(33001), battle.Build(33002)];
        Town.GoTo(4);
        battle.Run(2);
        battle.GoNight();
        foreach (var road in EnemyIndicatorService.GetListActiveCluster())
        {
            EventGamePlayManager.Emit(EventName.GamePlay.StartNight);
            var carrier = battle.Enemy(11010, road.centerPosition);
            battle.Run(.2f);
            carrier.UnitTransform.Position = ModeService.CenterPoint;
            foreach (var other in EnemyIndicatorService.GetListActiveCluster()) if (other != road) battle.Enemy(11004, other.centerPosition);
            battle.Run(.2f);
            foreach (var other in BattleManager.enemyList) if (other != carrier) other.UnitTransform.Position = ModeService.CenterPoint;
            carrier.HealthChange(-1e9f);
            var left = BattleManager.enemyList.Single(static one => one.UnitId == 11001);
            foreach (var struck in isForHouses ? houses : [BattleManager.mainBuilding!])
            {
                struck.Observer.Emit(UnitEventName.TakeDamageSuccess, new TakeDamageByUnitDelivery { attacker = left, defender = struck, finalDamage = struck.MaxHealth / 2 });
                if (struck is BuildingDataContainer house) house.buildingData.isDie = isForHouses;
            }
            var words = LastNight.Lesson()!.Value.Words;
            Assert.Contains($"{Texts.Get("unit", "unit_11010")}, {LastNight.From(road.centerPosition - ModeService.CenterPoint)}", words, StringComparison.Ordinal);
            left.DespawnUnit();
        }
    }

    /// <summary>Whatever came back was the boss's, and what nobody has taken was lent to the hero.</summary>
    [Fact]
    public void All_the_light_that_is_gone_has_somebody_who_took_it()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var keep = BattleManager.mainBuilding!;
        void Take(int who, float part)
        {
            keep.HealthChange(-part * keep.MaxHealth);
            // a blow may be larger than what it takes
            keep.Observer.Emit(UnitEventName.TakeDamageSuccess, new TakeDamageByUnitDelivery { attacker = battle.Enemy(who), defender = keep, finalDamage = 2 * part * keep.MaxHealth });
        }
        Take(11001, .2f);
        Take(100007, .1f);
        keep.HealthChange(.04f * keep.MaxHealth);
        keep.HealthChange(-.03f * keep.MaxHealth);
        Assert.Equal([(11001, 20), (100007, 6), (0, 3)], LastNight.Bill.Parts.Select(static part => (part.Face, (int)MathF.Round(100 * part.Light))));
    }

    /// <summary>Silver that went into a tower could have paid for a hall; of what went into the keep no hall could have been bought.</summary>
    [Theory, InlineData(34001, true), InlineData(31001, false)]
    public void Only_a_hall_that_could_have_been_paid_is_missed(int bought, bool isMissed)
    {
        using var battle = Battle.Start(102002);
        battle.Build(31001);
        EventGamePlayManager.Emit(EventName.GamePlay.MorningTold);
        EconomyInGameService.SetCoin(30);
        battle.Build(bought, bought == 31001 ? 2 : 1);
        EconomyInGameService.SubCoin(30);
        battle.GoNight();
        Assert.Equal(isMissed, LastNight.Missed(14001, 1) != null);
    }

    /// <summary>With all soldiers posted, and silver left.</summary>
    [Fact]
    public void Before_a_boss_a_hall_is_missed_that_would_have_stopped_more()
    {
        using var battle = AnswersTests.LastMorning(104005, hasTown: true);
        ((ScrollerPickFavor)UILoader.TopModal!).cards.Object.GetAll<PickFavorView>()[0].take.Touch.Click!(default!);
        for (battle.Run(2); UILoader.TopModal is { } read; battle.Run(1)) read.OnPressPop().Forget();
        EconomyInGameService.AddCoin(200);
        MiniMapService.StandFirm();
        Assert.Contains(BuildingService.buildingDict.Values, static one => BuildingService.IsOpen(one) && Whom.IsHall(one) && RoadForecast.AtLeast(one) > 0);
        battle.GoNight();
        Assert.True(LastNight.Missed(14001, 1)?.Price > 0);
    }

    /// <summary>However much silver was left.</summary>
    [Theory]
    [InlineData(16001, false, "advice_who", "answer_dread_Gate")]
    [InlineData(11001, false, "advice_who", "answer_dread_Gate")]
    [InlineData(11003, false, "advice_who", "answer_dread_Tower")]
    [InlineData(11001, true, "advice_fell", "answer_others")]
    [InlineData(16001, true, "advice_fell", "answer_grudge")]
    public void After_a_defeat_one_hears_who_broke_the_keep_or_felled_the_hero_before_and_what_helps(int guest, bool hasFallen, string key, string answer)
    {
        using var battle = Battle.Start(102002);
        EconomyInGameService.SetCoin(50);
        battle.GoNight();
        var (enemy, hero, keep) = (battle.Enemy(guest), BattleManager.mainHero!, BattleManager.mainBuilding!);
        void Strike(UnitBattleInterface whom, float damage)
        {
            var hit = new TakeDamageByUnitDelivery { attacker = enemy, defender = whom, finalDamage = damage };
            whom.Observer.Emit(UnitEventName.OnTakeDamage, hit);
            // as much as many blows that were softened
            hit.finalDamage = damage;
            whom.Observer.Emit(UnitEventName.TakeDamageSuccess, hit);
            whom.HealthChange(-damage);
        }
        if (hasFallen) Strike(hero, hero.MaxHealth * 2);
        Strike(keep, keep.MaxHealth / 2);
        var told = LastNight.Advice()!;
        Assert.StartsWith(Texts.Get("battle", key, Texts.Get("unit", $"unit_{guest}"), "|", "").Split('|')[0], told);
        Assert.EndsWith(Texts.Get("battle", answer), told);
    }

    /// <summary>And after a good one what was built is praised.</summary>
    [Theory, InlineData(.5f, true), InlineData(.1f, false)]
    public void The_morning_after_a_bad_night_tells_what_would_have_helped(float lost, bool isTold)
    {
        using var battle = Battle.Start(102002);
        EconomyInGameService.SetCoin(50);
        battle.GoNight();
        var (guest, keep) = (battle.Enemy(11003), BattleManager.mainBuilding!);
        keep.Observer.Emit(UnitEventName.TakeDamageSuccess, new TakeDamageByUnitDelivery { attacker = guest, defender = keep, finalDamage = lost * keep.MaxHealth });
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        battle.Run(.5f);
        EventGamePlayManager.Emit(EventName.GamePlay.MorningTold);
        battle.Run(.1f);
        Assert.Equal(isTold, Scenes.FindAll<ShortNotificationView>().Exists(static notice => notice.notiText.text.EndsWith(Texts.Get("battle", "answer_dread_Tower"), StringComparison.Ordinal)));
    }

    /// <summary>The button of the night has promised all of it. What falls costs a third of the silver in it, or a house its rent.</summary>
    [Theory, InlineData(0, 0), InlineData(33001, 1), InlineData(34001, 2)]
    public void In_the_morning_purse_and_cards_tell_what_was_promised_and_what_ruins_took(int falls, int costs)
    {
        using var battle = Battle.Start(102002, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        battle.Build(31001, 3);
        battle.Build(33001);
        battle.Build(34001, 2);
        battle.Run(1.5f);
        var (promised, before) = ((int)EconomyInGameService.NextMorning(), EconomyInGameService.coinInGamePlay);
        battle.GoNight();
        battle.Enemy();
        foreach (var building in BuildingService.GetStanding(falls)) building.HealthChange(-float.MaxValue);
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        var purse = Scenes.Find<WaveSilverGainText>()!;
        for (var step = 0; step < 600 && !purse.plate.IsActive; step++) Host.Step();
        var lost = promised - (int)(EconomyInGameService.coinInGamePlay - before);
        Assert.Equal(costs, lost);
        Assert.Equal(($"+{promised - lost}", lost > 0), (purse.text.text, purse.ruins.IsActive));
        Assert.Equal(Texts.Get("battle", "ruins", lost), purse.lost.text);
        battle.Run(1);
        Assert.Equal(lost > 0 ? Texts.Get("favor", "ruins", lost) : Texts.Get("favor", "saved", promised), ((ScrollerPickFavor)UILoader.TopModal!).title.text);
        Assert.Equal(lost > 0 ? [$"Graphics/IconBuilding/unit_{falls}_{BuildingService.GetBuildings(falls).First().Level - 1}"] : [], ((ScrollerPickFavor)UILoader.TopModal!).ruins.Object.GetAll<Image>().Select(static house => house.picture));
    }

    /// <summary>Of towers as high as the keep none can be had before that grows; and a boss's people who come out of others are met where they strike.</summary>
    [Theory]
    [InlineData(1, 50, 18, "answer_dread_Tower", "from_north")]
    [InlineData(1, 0, -18, "answer_others", "from_south")]
    [InlineData(2, 50, -18, "answer_raise", "from_south")]
    public void After_a_defeat_nobody_is_advised_to_buy_what_that_morning_did_not_sell(int towers, int silver, float y, string answer, string from)
    {
        using var battle = Battle.Start(102002);
        battle.Build(31001, 2);
        foreach (var tower in BuildingService.buildingDict.Values.Where(Whom.IsTower).ToList()) while (tower.Level < towers) tower.logic.UpgradeSuccess(0);
        EconomyInGameService.SetCoin(silver);
        battle.GoNight();
        // nobody has announced Skitters
        var (enemy, keep) = (battle.Enemy(11003, new(0, y)), BattleManager.mainBuilding!);
        keep.Observer.Emit(UnitEventName.TakeDamageSuccess, new TakeDamageByUnitDelivery { attacker = enemy, defender = keep, finalDamage = keep.MaxHealth / 2 });
        var told = LastNight.Advice()!;
        Assert.Contains(Texts.Get("battle", from), told);
        Assert.EndsWith(Texts.Get("battle", answer, ""), told);
    }

    /// <summary>Whoever has spent it all on guards there has missed nothing.</summary>
    [Theory, InlineData(false, true), InlineData(true, false)]
    public void After_a_defeat_one_hears_which_guard_was_for_sale_where_none_was_built(bool hasBuilt, bool isTold)
    {
        using var battle = Battle.Start(102002);
        battle.Build(31001, 3);
        EventGamePlayManager.Emit(EventName.GamePlay.MorningTold);
        EconomyInGameService.SetCoin(30);
        if (hasBuilt)
        {
            battle.Build(35006);
            EconomyInGameService.SubCoin(30);
        }
        battle.GoNight();
        // nothing that he dreads can stand there
        var (enemy, keep) = (battle.Enemy(11006, new(0, -18)), BattleManager.mainBuilding!);
        keep.Observer.Emit(UnitEventName.TakeDamageSuccess, new TakeDamageByUnitDelivery { attacker = enemy, defender = keep, finalDamage = keep.MaxHealth / 2 });
        Assert.Equal(isTold, LastNight.Advice()!.EndsWith(Texts.Get("battle", "answer_sold", Texts.Get("building", "building_name_34001"), BuildingService.GetBuildings(34001)[0].Price), StringComparison.Ordinal));
    }

    /// <summary>A tower has done more, but not when it mattered.</summary>
    [Theory, InlineData(.2f, true), InlineData(.6f, false)]
    public void Who_has_saved_a_keep_that_was_nearly_lost_is_named(float left, bool isNamed)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        battle.Enemy();
        BattleManager.IsSpawnEnemySuccess = true;
        StatisticInGameService.Add(DamageSource.building, 34001, 900);
        BattleManager.mainBuilding!.HealthChange((left - 1) * BattleManager.mainBuilding.MaxHealth);
        battle.Run(.1f);
        StatisticInGameService.Add(DamageSource.building, 34001, 100);
        StatisticInGameService.Add(DamageSource.pet, 60012, 500);
        battle.KillAllEnemies();
        battle.Run(.5f);
        Assert.Equal(isNamed, Scenes.FindAll<ShortNotificationView>().Exists(static notice => notice.notiText.text.Contains(Texts.Get("pet", "pet_name_60012"), StringComparison.Ordinal)));
    }

    /// <summary>Beside a boss he reads only what that one asks.</summary>
    [Theory, InlineData(12, true, true), InlineData(12, false, false), InlineData(2, true, false), InlineData(12, true, false, true), InlineData(12, true, false, false, .8f)]
    public void Who_rides_to_a_beaten_house_before_it_falls_reads_that_he_was_in_time(float away, bool comes, bool isThanked, bool isBoss = false, float left = .4f)
    {
        using var battle = Battle.Start();
        var (house, hero) = (battle.Build(33001), BattleManager.mainHero!.UnitTransform);
        battle.GoNight();
        BattleManager.BonusStats(house, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        house.ResetHealth();
        house.HealthChange((left - 1) * house.MaxHealth);
        hero.Position = house.UnitTransform.Position + new Vector2(-MathF.Sign(house.UnitTransform.Position.X) * away, 0);
        battle.Enemy(at: house.UnitTransform.Position + new Vector2(0, 1.2f));
        battle.Run(2);
        if (comes) hero.Position = house.UnitTransform.Position + new Vector2(0, -3);
        battle.Run(.3f);
        battle.KillAllEnemies();
        if (isBoss) battle.Enemy(100007, new(0, 30));
        battle.Run(.4f);
        Assert.Equal(isThanked, Scenes.FindAll<WordsView>().Exists(static words => words.text == Texts.Get("battle", "in_time")));
    }

    /// <summary>Only what was built today, and only where it was needed.</summary>
    [Theory, InlineData(.3f, true, true), InlineData(.8f, true, false), InlineData(.3f, false, false)]
    public void A_new_tower_that_saves_a_house_is_named_there(float left, bool isNew, bool isNamed)
    {
        using var battle = Battle.Start();
        var (house, tower) = (battle.Build(33001), battle.Build(34001));
        if (!isNew) EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
        battle.GoNight();
        BattleManager.BonusStats(house, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        house.ResetHealth();
        house.HealthChange((left - 1) * house.MaxHealth);
        BattleManager.mainHero!.UnitTransform.Position = house.UnitTransform.Position + new Vector2(-MathF.Sign(house.UnitTransform.Position.X) * 12, 0);
        var guest = battle.Enemy(at: house.UnitTransform.Position + new Vector2(0, 1.2f));
        battle.Run(2);
        BattleManager.TakeDamageByBuilding(tower, guest.MaxHealth * 9, guest);
        battle.Run(.4f);
        Assert.Equal(isNamed, Scenes.FindAll<WordsView>().Exists(static words => words.text == Texts.Get("battle", "saved_by", Texts.Get("building", "building_name_34001"))));
    }

    /// <summary>What a tower puts to bed and a gate holds back; of what stood before, or did nothing, nobody reads.</summary>
    [Theory]
    [InlineData(true, "first_in_bed", "best_in_bed", 1)]
    [InlineData(false, "holds", "best_held", 3)]
    public void What_was_built_that_day_says_over_itself_that_it_helps_and_is_named_in_the_morning(bool isTower, string atOnce, string inTheMorning, int guests)
    {
        using var battle = Battle.Start(102002, waves: true);
        battle.Build(33001);
        var own = battle.Build(isTower ? 34001 : 35002);
        battle.GoNight();
        Camera.Position = own.UnitTransform.Position;
        var all = Enumerable.Range(0, guests).Select(_ => battle.Enemy(at: own.UnitTransform.Position)).ToList();
        battle.Run(.1f);
        var struck = isTower ? null : BattleManager.GetWallInBattle(own.UniqueId);
        foreach (var guest in all)
            if (isTower) BattleManager.TakeDamageByBuilding(own, guest.MaxHealth * 9, guest);
            else EventGamePlayManager.Emit(EventName.GamePlay.Struck, new TakeDamageByUnitDelivery { attacker = guest, defender = struck!, finalDamage = 1 });
        battle.Run(.1f);
        Assert.Contains(Scenes.FindAll<WordsView>(), words => words.text == Texts.Get("battle", atOnce, guests));
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        battle.Run(.5f);
        EventGamePlayManager.Emit(EventName.GamePlay.MorningTold);
        battle.Run(.1f);
        Assert.Contains(Texts.Get("battle", "built_did", Texts.Get("building", $"building_name_{own.UnitId}"), Texts.Get("common", inTheMorning, guests)), Scenes.FindAll<ShortNotificationView>().Select(static notice => notice.notiText.text));
    }

    /// <summary>Beside the answers to two riddles that nobody has found, too.</summary>
    [Fact]
    public void The_card_of_the_last_morning_has_its_line_though_it_did_nothing()
    {
        using var battle = Battle.Start(105005, waves: true);
        var card = FavorService.GetFavorStatConfig(117, Rarity.Unique)!;
        ModeService.SetWave(ModeService.GetMaxWave() - 1);
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, card);
        battle.GoNight();
        EventGamePlayManager.Emit(EventName.GamePlay.Win);
        battle.Run(2);
        Assert.Contains($"{card.Name}: {Texts.Get("common", "best_quiet")}", Scenes.FindAll<BestChoice>().Select(static line => line.words.text));
    }

    /// <summary>Of what a tower did a card that made it 2.6 times as strong has 1.6 parts.</summary>
    [Fact]
    public void After_a_night_one_sees_which_buildings_and_which_card_have_put_most_to_bed()
    {
        using var battle = Battle.Start(102002);
        var tower = battle.Build(34001);
        var card = FavorService.GetFavorStatConfig(230, Rarity.Unique)!;
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, card);
        battle.GoNight();
        for (var i = 0; i < 13; i++)
        {
            var guest = battle.Enemy();
            battle.Run(.1f);
            BattleManager.TakeDamageByBuilding(tower, guest.MaxHealth * 9, guest);
        }
        Assert.Equal([(Texts.Get("building", "building_name_34001"), 13), (card.Name, 8)], Scenes.Find<GoodChoice>()!.Best(3).Select(static deed => (deed.Name, (int)MathF.Round(deed.InBed))));
    }

    [Fact]
    public void A_card_that_has_put_few_to_bed_is_named_with_its_blows_or_its_silver()
    {
        using var battle = Battle.Start(102002);
        var tower = battle.Build(34001);
        static string? Told() => Scenes.Find<GoodChoice>()!.Card?.Words;
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(230, Rarity.Unique)!);
        battle.GoNight();
        var guest = battle.Enemy(level: 90);
        for (var i = 0; i < 5; i++) BattleManager.TakeDamageByBuilding(tower, 1, guest);
        Assert.Equal(Texts.Get("common", "best_blows", U.FormatPercent(1)), Told());
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(115, Rarity.Rare)!);
        var silver = EconomyInGameService.coinInGamePlay;
        EventGamePlayManager.Emit(EventName.GamePlay.HeroDie);
        Assert.Equal(Texts.Get("common", "best_paid", EconomyInGameService.coinInGamePlay - silver), Told());
    }
}

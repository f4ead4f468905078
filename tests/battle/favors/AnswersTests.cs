using System.Globalization;
using System.Text.RegularExpressions;

namespace Lanternhold.Tests;

/// <summary>What can be done about a boss is chosen on his morning.</summary>
public sealed class AnswersTests
{
    internal static Battle LastMorning(int stage, (int Id, Rarity Rarity)? own = null, bool hasTown = false, int days = 0)
    {
        var battle = Battle.Start(stage, waves: true, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        battle.Run(1);
        // his face is on cards for who has solved his riddles
        foreach (var boss in ModeService.Coming.Where(U.IsBoss).ToList()) foreach (var kind in UnitTags.DreadsOf(boss)) Riddles.Tell(boss, kind);
        if (hasTown) Town.GrowInPart();
        battle.Run(1);
        ModeService.SetWave(ModeService.GetMaxWave() - 2 - days);
        if (own is var (id, rarity)) EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(id, rarity)!);
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        battle.Run(5);
        // first one hears who comes
        if (days == 0) Assert.IsType<ScreenBossInfo>(UILoader.TopModal).OnPressPop().Forget();
        battle.Run(2);
        return battle;
    }

    const int yawn = 242, beds = 243, henhouse = 236, samples = 260, hotFeet = 106, encore = 261, hush = 250, earlyGuests = 246, pawn = 255, earlyShift = 256;

    static List<EnemyData> Guests => [.. Scenes.FindAll<SpawnPoint>().SelectMany(static place => place.enemyDatas).Where(static entry => !U.IsBoss(entry.enemyId))];
    static int Coming() => Guests.Sum(static entry => entry.SpawnNumber);

    /// <summary>An answer lies there beside two mighty cards, no others can be asked for, and each does what it says: as a lamp of his goes out all others nod off, or only birds come by the boss's road.</summary>
    [Theory, InlineData(101005, henhouse), InlineData(103005, yawn), InlineData(104005, samples), InlineData(105005, hotFeet), InlineData(106005, encore)]
    public void The_morning_of_a_boss_asks_what_to_do_about_him(int stage, int answer)
    {
        using var battle = LastMorning(stage);
        var window = Assert.IsType<ScrollerPickFavor>(UILoader.TopModal);
        var cards = window.cards.Object.GetAll<PickFavorView>();
        Assert.Equal(3, cards.Count);
        Assert.False(window.other.Object.ActiveSelf);
        // the hero's cards are good against the boss, others against his people, and silver against nobody
        Assert.All(FavorService.Offers, static card => Assert.Equal(card.kind == FavorKind.Home ? null : card.kind.HasFlag(FavorKind.Hero), FavorService.Against(card) is not 0 and var guest ? U.IsBoss(guest) : (bool?)null));
        // beside them is told who comes: the boss, then the most frequent
        var told = window.guests.Object.GetAll<WaveIcon>().ConvertAll(static icon => icon.number.text);
        Assert.Equal(Scenes.FindAll<SpawnPoint>().SelectMany(static place => place.enemyDatas).Select(static entry => entry.enemyId).Distinct().Count(), told.Count);
        Assert.Equal(["", .. told[1..].OrderByDescending(int.Parse)], told);
        // who comes for a bright keep is no bird
        CharacterService.Eager = 0;
        var all = Coming();
        cards[FavorService.Offers.FindIndex(offer => offer.FavorId == answer)].take.Touch.Click!(default!);
        for (battle.Run(2); UILoader.TopModal is { } read; battle.Run(1)) read.OnPressPop().Forget();
        Assert.Equal(all, Coming());
        Assert.All(Guests, entry => Assert.Equal(answer == henhouse && entry.spawnLocation == 1, entry.enemyId is 11020 or 11021));
        battle.GoNight();
        var boss = battle.Enemy(ModeService.GetSpawnDataByWave()!.enemies.First(static entry => U.IsBoss(entry.enemyId)).enemyId, BattleManager.mainHero!.UnitTransform.Position + new Vector2(0, 6));
        EventGamePlayManager.Emit(EventName.GamePlay.BossSpawn, boss);
        var guest = battle.Enemy(at: BattleManager.mainHero.UnitTransform.Position + new Vector2(0, 12), level: 60);
        battle.Run(1);
        boss.Observer.Emit(UnitEventName.LampOut, 1);
        var stood = guest.UnitTransform.Position;
        battle.Run(1);
        // a yawn is catching
        Assert.Equal(answer == yawn, Vector2.Distance(stood, guest.UnitTransform.Position) < .2f);
    }

    /// <summary>The next press or key only brings the cards back, whatever it would have done.</summary>
    [Fact]
    public void Who_looks_at_the_map_first_has_taken_nothing()
    {
        using var battle = LastMorning(102005);
        var window = (ScrollerPickFavor)UILoader.TopModal!;
        foreach (var back in (Action[])[() => Input.First!(Key.D1, false), () => window.cards.Object.GetAll<PickFavorView>()[0].take.Touch.Click!(default!), () => window.veil!.Touch.Click!(default!), () => window.OnPressPop().Forget()])
        {
            window.look.Clicked!();
            battle.Run(1);
            Assert.Equal((0, 1), (window.cards.opacity, window.back.opacity));
            back();
            battle.Run(1);
            Assert.Equal((1, 0, window), (window.cards.opacity, window.back.opacity, UILoader.TopModal));
        }
        Assert.Empty(ResumeCampaignService.Favors);
    }

    /// <summary>What the numbers in a card's words make of its first figure.</summary>
    static readonly Dictionary<int, Func<float, float[], float>> sums = new()
    {
        [114] = static (now, said) => now + said[0] * Buildings, [233] = static (now, said) => now + said[0], [124] = static (now, said) => now + said[0],
        [119] = static (now, said) => now + said[1] * Math.Min(EconomyInGameService.coinInGamePlay, said[2]),
        [238] = static (now, said) => now + said[0] / 100 * BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && one.Is(UnitTag.House)).Sum(static house => house.GetStat(RPGStatType.Income)),
        [246] = static (now, said) => now * (1 - said[0] / 100),
        [260] = static (now, _) => now - 1, [264] = static (now, _) => now - 1, [261] = static (now, _) => now + 1,
        [250] = static (now, said) => now * (1 - said[0] / 100 * Math.Min(EconomyInGameService.coinInGamePlay, said[1])),
        [pawn] = static (now, said) => now + said[0], [257] = static (now, said) => now + Math.Min(EconomyInGameService.coinInGamePlay, said[0]), [258] = static (now, said) => now + said[0],
    };

    static int Buildings => BuildingService.buildingDict.Values.Count(static one => one.IsBuilt && !one.Is(UnitTag.SmallWall) && !one.Is(UnitTag.Farm));

    static float[] Numbers(string words) => [.. Regex.Matches(Regex.Replace(words, "<.*?>", ""), @"\d+(\.\d+)?").Select(static number => float.Parse(number.Value, CultureInfo.InvariantCulture))];

    /// <summary>All that lie before any boss, also when others keep guests in bed already.</summary>
    [Theory, InlineData(101005, 0, 7), InlineData(105005, 0, 10), InlineData(105005, .25f, 30), InlineData(106005, .25f, 4)]
    public void What_a_card_makes_of_a_figure_is_what_its_words_say(int stage, float inBed, int silver)
    {
        using var battle = LastMorning(stage, hasTown: true);
        CharacterService.InBed = inBed;
        EconomyInGameService.SetCoin(silver);
        var all = Assets.Load<FavorCollection>()!;
        var (groups, wrong) = (ModeService.GetSpawnDataByWave()!.enemies.Length, new List<string>());
        HashSet<int> seen = [];
        foreach (var one in all.hands.Values.Concat(all.eves.Values).SelectMany(static hand => hand).SelectMany(static way => way))
        {
            var card = FavorService.GetFavorStatConfig(one.id, one.rarity ?? (all.GetFavorConfig(one.id, Rarity.Divine) == null ? Rarity.Legendary : Rarity.Divine))!;
            if (FavorService.Now(card) is not { Before: not "" } now) continue;
            seen.Add(one.id);
            var (before, after) = (Numbers(now.Before)[0], Numbers(now.After)[0]);
            var sum = sums[one.id](before, Numbers(FavorService.Words(card, "")));
            // guests are whole, in each group of them
            if (MathF.Abs(sum - after) > Math.Max(1, groups / 3f)) wrong.Add($"{card.Name}: {before} -> {after}, and {sum} by \"{FavorService.Words(card, "")}\"");
        }
        Assert.Empty(wrong);
        Assert.Equal(sums.Keys.Order(), seen.Order());
    }

    /// <summary>Each card that shows how many guests come, and in how many days.</summary>
    public static IEnumerable<object[]> Promises => from map in Enumerable.Range(101, 6) from card in new[] { (246, 1), (250, 0) } select new object[] { map * 1000 + 5, card.Item1, card.Item2 };

    [Theory, MemberData(nameof(Promises))]
    public void As_many_guests_come_as_a_card_has_said(int stage, int id, int days)
    {
        using var battle = LastMorning(stage, hasTown: true, days: days);
        EconomyInGameService.SetCoin(8);
        var card = FavorService.GetFavorStatConfig(id, Rarity.Legendary)!;
        var said = int.Parse(FavorService.Now(card)!.Value.After);
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, card);
        for (var day = 0; day < days; day++) EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        battle.Run(8);
        Assert.True(ModeService.IsMaxWave());
        Assert.InRange(EnemyIndicatorService.ListCluster.Sum(static road => road.Guests) - ModeService.Bosses.Count(), said - 1, said + 1);
    }

    /// <summary>By as much as the day has shown less with it; most of them would have come for the light.</summary>
    [Fact]
    public void Whom_a_card_keeps_in_bed_would_have_drunk_as_well()
    {
        using var battle = LastMorning(104005, hasTown: true);
        EconomyInGameService.SetCoin(8);
        var before = new RoadForecast().Light;
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(250, Rarity.Legendary)!);
        battle.Run(8);
        var saved = before - new RoadForecast().Light;
        battle.GoNight();
        battle.Run(2);
        Assert.InRange(saved, .01f, 1);
        Assert.Equal(saved, Scenes.Find<GoodChoice>()!.Card!.Light, .001f);
    }

    /// <summary>Into the gardens, or all by one road, where nobody slips past a post: the day tells as many of each kind as come, also to who opens the battle again.</summary>
    [Theory, InlineData(102005, 252), InlineData(104005, 254)]
    public void Thieves_go_where_a_card_sends_them(int stage, int id)
    {
        using var battle = LastMorning(stage, hasTown: true);
        var usual = new RoadForecast().crowds;
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(id, Rarity.Legendary)!);
        battle.Run(8);
        var told = Kinds();
        battle.Reopen();
        battle.Run(8);
        Assert.Equal(told, Kinds());
        var now = new RoadForecast().crowds;
        var (forKeep, forHouses, roads) = (Many(now, false) - Many(usual, false), Many(now, true) - Many(usual, true), now.Select(static crowd => crowd.road).Distinct().Count());
        // of three who follow a lamp one finds a house
        if (id == 252) Assert.InRange(forHouses, -forKeep / 3 - 2, -forKeep / 3 + 2);
        Assert.Equal(id == 254, now.TrueForAll(static crowd => crowd.Sly == 0));
        Assert.Equal(id == 254 ? (1, true) : (roads, false), (roads, id == 254 && forKeep > 0));
        Dictionary<int, int> came = [];
        EventGamePlayManager.Listen(EventName.GamePlay.EnemySpawn, guest => came[guest.UnitId] = came.GetValueOrDefault(guest.UnitId) + 1);
        battle.GoNight();
        for (var second = 0; second < 55; second++) battle.Run(1);
        Assert.All(told, kind => Assert.Equal(kind.Value, came.GetValueOrDefault(kind.Key)));

        static int Many(List<RoadForecast.Crowd> crowds, bool areForHouses) => crowds.Sum(crowd => crowd.IsForHouses == areForHouses ? crowd.all : 0);
        static SortedDictionary<int, int> Kinds() => new(new RoadForecast().crowds.GroupBy(static crowd => crowd.guest).ToDictionary(static kind => kind.Key, static kind => kind.Sum(static crowd => crowd.all)));
    }

    /// <summary>Eight levels count, and the card says how many of them the silver buys.</summary>
    [Fact]
    public void Who_builds_a_lot_keeps_guests_in_bed()
    {
        using var battle = LastMorning(102005, hasTown: true);
        var (all, card) = (Coming(), FavorService.GetFavorStatConfig(beds, Rarity.Divine)!);
        string Told(int silver)
        {
            EconomyInGameService.SetCoin(silver);
            return FavorService.Now(card)?.After ?? "";
        }
        Assert.Equal(["", "×1", "×8"], [Told(0), Told(BuildingService.CheapestOfUse!.Price), Told(500)]);
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, card);
        Town.Grow(2);
        Assert.Equal(.84f, (float)Coming() / all, .03f);
    }

    public static IEnumerable<object[]> Hands => from map in Enumerable.Range(101, 6) from card in Enumerable.Range(0, 3) select new object[] { map * 1000 + 5, card };

    /// <summary>On the last morning, and on the one before for the next. What helps by towers, gates or soldiers may find none of them at the right road, and silver draws more thieves.</summary>
    [Theory, MemberData(nameof(Hands))]
    public void With_a_card_the_last_day_says_that_less_of_the_light_is_lost(int stage, int card)
    {
        foreach (var days in (int[])[0, 1])
        {
            var isOfUse = false;
            float Lost(bool picks)
            {
                using var battle = LastMorning(stage, hasTown: true, days: days);
                EconomyInGameService.SetCoin(10);
                var offer = FavorService.Offers[card];
                if (picks)
                {
                    isOfUse = offer.ward is { kind: WardKind.Hero or WardKind.Keep or WardKind.Silver } || offer.FavorId is henhouse or hush or earlyGuests;
                    EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, offer);
                }
                if (days > 0) EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
                battle.Run(8);
                return RoadForecast.AllSent.Usual;
            }
            var (with, without) = (Lost(true), Lost(false));
            Assert.True(!isOfUse || with < without, $"{with} and {without} after {days}");
        }
    }

    /// <summary>Its drawing rises as the night falls, again with how many it has put to bed so far, and the window after the night names it with the same figure.</summary>
    [Theory, MemberData(nameof(Hands))]
    public void Each_card_against_a_boss_is_seen_at_work_and_named_after_the_night(int stage, int card)
    {
        using var battle = LastMorning(stage, hasTown: true);
        var offer = FavorService.Offers[card];
        ((ScrollerPickFavor)UILoader.TopModal!).cards.Object.GetAll<PickFavorView>()[card].take.Touch.Click!(default!);
        for (battle.Run(2); UILoader.TopModal is { } read; battle.Run(1)) read.OnPressPop().Forget();
        // his last silver goes into towers, and his soldiers are posted
        Town.Grow(3, Whom.IsTower);
        MiniMapService.StandFirm();
        battle.GoNight();
        List<string> Seen() => [.. Scenes.FindAll<FavorSign>().Where(sign => sign.drawing.picture == offer.IconPath).Select(static sign => sign.number?.text ?? "")];
        battle.Run(1);
        Assert.Contains("", Seen());
        // silver puts nobody to bed, and who is up early has done his work by then
        if (offer.FavorId is pawn or earlyShift)
        {
            var did = Scenes.Find<GoodChoice>()!.Best(2).Single(deed => deed.Name == offer.Name);
            Assert.True(did.Words == Texts.Get("common", "best_paid", offer.Values(FavorService.Scale)[0]) || did.Light > .01f, did.Words);
            return;
        }
        var hero = BattleManager.mainHero!;
        var boss = battle.Enemy(FavorService.Boss, hero.UnitTransform.Position + new Vector2(0, 8));
        EventGamePlayManager.Emit(EventName.GamePlay.BossSpawn, boss);
        // who puts nobody to bed changes what the boss asks for, and his row has shown that
        if (BossMood.Tonight() != BossMood.Usual || BossActs.Orders() != 0)
        {
            BattleManager.TakeDamageRaw(BattleManager.mainBuilding!.MaxHealth / 5, BattleManager.mainBuilding, attackUnitBattleInterface: boss);
            boss.Unit.Get<BossTrick>()!.WinRest();
            // it flies there
            battle.Run(2);
            Assert.NotEqual(Texts.Get("common", "best_quiet"), Scenes.Find<GoodChoice>()!.Best(2).Single(deed => deed.Name == offer.Name).Words);
            return;
        }
        // a card for the keep or for towers needs some that stand
        foreach (var tower in BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && (Whom.IsTower(one) || Whom.IsKeep(one))))
        {
            BattleManager.BonusStats(tower, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e9f));
            tower.ResetHealth();
        }
        // his own people are at the houses at once: they set out so late that the town would not stand until then
        var (counted, his) = (0, Guests.FindLast(static entry => !RoadForecast.IsThief(entry))!.enemyId);
        for (var second = 0; second < 90 && counted < 2; second++)
        {
            foreach (var building in BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && !one.isDependency)) if (BattleManager.enemyList.Count < 160) battle.Enemy(his, building.UnitTransform.Position + new Vector2(0, -1.5f), 8);
            // what he has built stands long enough to be seen at work
            foreach (var building in BattleManager.buildings) if (!BattleManager.IsDie(building)) building.ResetHealth();
            if (second % 8 == 4) boss.Observer.Emit(UnitEventName.LampOut, 1);
            battle.Run(1);
            counted = Math.Max(counted, Seen().Select(static number => int.TryParse(number, out var many) ? many : 0).DefaultIfEmpty().Max());
        }
        Assert.True(counted > 0, $"{offer.Name} is not seen at work");
        var told = Scenes.Find<GoodChoice>()!.Best(2).Single(deed => deed.Name == offer.Name);
        // who sends thieves elsewhere tells what came of it
        var outcome = SourceService.GetSourceListWithType(SourceType.Favor).OfType<Boon>().Single(one => one.GetLocalizeName() == offer.Name).Did;
        Assert.True(told.InBed >= counted && (told.InBed < 3 || told.Words == (outcome ?? Texts.Get("common", "best_in_bed", (int)MathF.Round(told.InBed)))));
    }

    /// <summary>Of the highest towers one is marked from the pick until the morning, also when the battle was closed meanwhile, and only a higher one takes its place.</summary>
    [Fact]
    public void The_tower_that_a_card_has_chosen_is_marked()
    {
        using var battle = LastMorning(105005, hasTown: true);
        var card = FavorService.GetFavorStatConfig(249, Rarity.Legendary)!;
        BuildingDataContainer? Marked()
        {
            battle.Run(4);
            var marks = Scenes.FindAll<PictureView>().FindAll(view => view.picture == card.IconPath);
            return marks.Count == 0 ? null : BuildingService.buildingDict.Values.Single(tower => marks.Single().Object.Parent!.Parent == tower.UnitTransform);
        }
        static int Guests(BuildingDataContainer tower) => RoadPosts.RoadOf(tower)?.Guests ?? 0;
        List<BuildingDataContainer> towers = [.. BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && Whom.IsTower(one))];
        var highest = towers.FindAll(tower => tower.Level == towers.Max(static one => one.Level));
        FavorService.Offers[0] = card;
        Input.First!(Key.D1, false);
        for (battle.Run(2); UILoader.TopModal is { } read; battle.Run(1)) read.OnPressPop().Forget();
        var first = Marked()!;
        Assert.Equal(highest.Max(Guests), Guests(first));
        var other = towers.Find(tower => tower != first && !tower.IsHighest)!;
        for (var level = other.Level; level < first.Level; level++) other.logic.UpgradeSuccess(0);
        Assert.Same(first, Marked());
        other.logic.UpgradeSuccess(0);
        Assert.Same(other, Marked());
        battle.GoNight();
        Assert.Same(other, Marked());
        Assert.True(other.GetStat(RPGStatType.BuildingTargetCount) >= first.GetStat(RPGStatType.BuildingTargetCount) + card.a);
        battle.Reopen();
        Assert.Equal(first.UniqueId, Marked()?.UniqueId);
    }

    [Fact]
    public void A_card_shows_with_which_of_his_it_goes_well()
    {
        using var battle = LastMorning(103005, (123, Rarity.Epic));
        var cards = ((ScrollerPickFavor)UILoader.TopModal!).cards.Object.GetAll<PickFavorView>();
        var (purse, ring, partner) = (FavorService.GetFavorStatConfig(123, Rarity.Epic)!, FavorService.GetFavorStatConfig(119, Rarity.Legendary)!, cards.Single(static card => card.partner.Object.ActiveSelf));
        Assert.Equal((ring.Name, purse.IconPath), (partner.title.text, partner.partner.picture));
        Assert.Equal((purse.Name, Texts.Get("favor", "with_purse")), partner.partner.Get<Tooltip>()!.Tell!());
    }

    /// <summary>Who holds the arrows for his archers is slower, and so he is when the saved battle goes on.</summary>
    [Fact]
    public void A_card_against_a_boss_takes_something_of_his_own()
    {
        using var battle = LastMorning(105005);
        static float Pace() => BattleManager.mainHero!.GetStat(RPGStatType.AttackSpeed);
        var rested = Pace();
        var card = FavorService.GetFavorStatConfig(241, Rarity.Legendary)!;
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, card);
        Assert.Equal(rested * (1 - card.but!.part), Pace(), .01f);
        battle.Reopen();
        battle.Run(1);
        Assert.Equal(rested * (1 - card.but.part), Pace(), .01f);
    }
}

namespace Lanternhold.Tests;

public sealed class DreadedTests
{
    /// <summary>Signs show who of tonight dreads them: in 1-4 Grumblers come from the north, so that gate frightens them, the other one does not, and nobody fears a house.</summary>
    [Theory, InlineData(101004, 0, 101003, 1), InlineData(101004, 0, 101005, 0)]
    public void A_sign_shows_who_of_tonight_is_afraid_of_it_until_the_second_map(int stage, int wave, int won, int gates)
    {
        using var battle = Battle.Start(stage, waves: true, player: () => WorldMapService.SetStagePlayingAfterWinning(won));
        Town.GoTo(wave);
        battle.Run(1);
        int Faces(UnitTag kind) => Scenes.FindAll<BuildSlot>().Count(sign => sign.data?.Is(kind) == true && sign.CanShow() && sign.guest.Object.ActiveSelf);
        Assert.Equal((gates, 0), (Faces(UnitTag.Gate), Faces(UnitTag.House)));
    }

    /// <summary>What he dreads wants to be saved for, in all maps: whoever knows the answer, and has lost to him, sees his face there from the first riddle on. Mother Mossback comes in the seventh night of 2-5.</summary>
    [Theory, InlineData(3, false, false), InlineData(4, true, true), InlineData(5, true, true), InlineData(6, false, true)]
    public void A_boss_is_told_two_mornings_before_his_own(int wave, bool isTold, bool isSeen)
    {
        using var battle = Battle.Start(102005, waves: true, player: static () => WorldMapService.SetStagePlayingAfterWinning(102004));
        Player.Change<PlayerWorldMap>().lostEndings.Add(102005);
        Riddles.Tell(100002, UnitTag.Loft);
        battle.Build(31001, 2);
        Town.GoTo(wave);
        battle.Run(1);
        Assert.Equal(isSeen, Scenes.FindAll<BuildSlot>().Exists(static sign => sign.guest.Who == 100002 && sign.data!.Is(UnitTag.Loft)));
        Assert.Equal(isTold, Dreaded.Foretold is (_, 100002));
    }

    /// <summary>Of the three halls in 3-5 he minds the highest: once one stands above the others his face looks out only there.</summary>
    [Fact]
    public void The_face_of_a_boss_leaves_places_that_would_change_nothing_for_him()
    {
        using var battle = Battle.Start(103005, waves: true, player: static () => WorldMapService.SetStagePlayingAfterWinning(103004));
        Player.Change<PlayerWorldMap>().lostEndings.Add(103005);
        Riddles.Tell(100008, UnitTag.Barracks);
        battle.Build(31001, 3);
        // on his own morning what falls before him counts for nothing
        Town.GoTo(4);
        battle.Run(1);
        static int Faces() => Scenes.FindAll<BuildSlot>().Count(static sign => sign.CanShow() && sign.data!.Is(UnitTag.Barracks) && U.IsBoss(sign.guest.Who));
        Assert.Equal(3, Faces());
        battle.Build(32002, 2);
        battle.Run(.5f);
        Assert.Equal(1, Faces());
    }

    /// <summary>Somebody new comes on the first morning that tells of Auntie Frostnap: he is introduced after her.</summary>
    [Fact]
    public void The_name_of_a_boss_is_read_before_other_news()
    {
        using var battle = Battle.Start(104005, waves: true);
        ModeService.SetWave(3);
        Player.Change<PlayerUnlockEnemyNew>().listEnemyUnlock.Clear();
        EventGamePlayManager.Emit(EventName.GamePlay.FinishNight);
        EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
        battle.Run(3);
        Assert.Contains(Texts.Get("unit", "unit_100003"), Assert.Single(Scenes.FindAll<ShortNotificationView>(), static notice => notice.opacity > 0).notiText.text);
    }

    /// <summary>His window comes before the ruins of the last night are mended. In the night itself what has fallen helps nobody.</summary>
    [Fact]
    public void What_a_boss_dreads_counts_in_the_morning_also_as_a_ruin()
    {
        using var battle = Battle.Start(102005, waves: true);
        battle.Build(31001, 2);
        var loft = battle.Build(UnitTags.All(UnitTag.Loft)[0], 2);
        battle.Run(.1f);
        loft.buildingData.isDie = true;
        Assert.Same(loft, BossActs.Best(UnitTag.Loft));
        battle.GoNight();
        loft.buildingData.isDie = true;
        Assert.Null(BossActs.Best(UnitTag.Loft));
    }

    /// <summary>Against Grumblers a tower wants hot soup, against Snuffers many windows, a hall against archers tin; the choice says so, it is true of its soldiers too, and one reads it there by night.</summary>
    [Theory, InlineData(34001, 11001, Trait.HotOil), InlineData(34001, 14001, Trait.Fortress), InlineData(32002, 11001, Trait.Spear), InlineData(32002, 12003, Trait.Knight), InlineData(32001, 18003, Trait.Crossbow)]
    public void Each_night_wants_another_form(int unitId, int guest, Trait right)
    {
        using var battle = Battle.Start(102005, waves: true);
        battle.Build(31001, 3);
        var building = battle.Build(unitId, 2);
        foreach (var place in EnemyIndicatorService.ListCluster.SelectMany(static road => road.listElement)) place.indicatorDelivery = new(0, [new() { enemyId = guest, enemyLevel = 1, spawnNumber = 9 }], default);
        var best = BuildingService.Choices(building).Where(form => !BuildingService.IsLocked(building, form)).MaxBy(form => MadeFor.Tonight(building, form.traitInfo))!;
        Assert.Equal((right, guest), (best.traitInfo.strait, MadeFor.GoodAgainst(building, best.traitInfo)[0]));
        Assert.Equal(BuildResult.Built, BuildingService.Build(building, best, isPaid: true));
        battle.Run(1);
        battle.GoNight();
        var fighter = building.Is(UnitTag.Tower) ? building : (UnitBattleInterface)BattleManager.allyList.First(soldier => soldier.BuildingSpawnUniqueId == building.UniqueId);
        Camera.Position = building.UnitTransform.Position;
        var enemy = battle.Enemy(guest, new(0, 8));
        Assert.Equal(Dread.Weight, Dread.Times(fighter, enemy));
        BattleManager.TakeDamageByBuilding(fighter, enemy.MaxHealth * 9, enemy);
        battle.Run(.1f);
        Assert.Contains(Scenes.FindAll<WordsView>(), words => words.text == Texts.Get("battle", "right_form", Texts.Get("unit", $"unit_{guest}")));
    }

    /// <summary>Faces say against whom a form is good. Which one is right is only told to who has lost the last night there, until he has won it.</summary>
    [Fact]
    public void Only_who_has_lost_the_last_night_is_told_which_form_is_right()
    {
        using var battle = Battle.Start(102005, waves: true, castle: true);
        battle.Build(31001, 3);
        var hall = battle.Build(32002, 2);
        EconomyInGameService.AddCoin(100);
        var lost = Player.Change<PlayerWorldMap>().lostEndings;
        Assert.Equal((true, false), Told());
        Town.GoTo(ModeService.GetMaxWave() - 1);
        battle.Run(1);
        Assert.Equal((true, false), Told());
        lost.Add(102005);
        Assert.Equal((true, true), Told());
        lost.Clear();
        foreach (var left in (int[])[2, 1])
        {
            ModeService.SetWave(ModeService.GetMaxWave() - left);
            EventGamePlayManager.Emit(EventName.GamePlay.LoseInNight);
            Assert.Equal(left == 1, lost.Contains(102005));
        }
        EventGamePlayManager.Emit(EventName.GamePlay.Win);
        Assert.Empty(lost);

        (bool Faces, bool Ticks) Told()
        {
            PickStraitManager.ShowStrait(hall).Forget();
            battle.Run(1);
            var forms = UILoader.TopModal!.Object.GetAll<PickStraitNewView>();
            var told = (forms.Exists(static form => form.faces[0].Object.ActiveInHierarchy), forms.Exists(static form => form.ticks[0].Object.ActiveInHierarchy));
            UILoader.TopModal.OnPressPop().Forget();
            battle.Run(1);
            return told;
        }
    }

    /// <summary>Bailiff Grump minds tin.</summary>
    [Fact]
    public void A_boss_says_once_which_form_he_feels()
    {
        using var battle = Battle.Start(101005, waves: true);
        battle.Build(31001, 3);
        var hall = battle.Build(32002, 3);
        battle.Run(1);
        battle.GoNight();
        var boss = battle.Enemy(100007, new(0, 8));
        Camera.Position = boss.UnitTransform.Position;
        foreach (var isRead in (bool[])[true, false])
        {
            BossWords.Hush();
            BattleManager.TakeDamageByBuilding(BattleManager.allyList.First(soldier => soldier.BuildingSpawnUniqueId == hall.UniqueId), 10, boss);
            battle.Run(.1f);
            Assert.Equal(isRead, BossWords.Now.Contains(Texts.Get("battle", "weakened_by", Texts.Get("trait", "trait_name_8"), U.FormatPercent(.5)), StringComparison.Ordinal));
        }
    }

    /// <summary>No form is the only right one, whoever comes on the last two nights: of the two that everybody has each is good against somebody else. Where the night is foretold none is recommended that would stop nobody more.</summary>
    [Theory, InlineData(101001), InlineData(102002), InlineData(102005), InlineData(104005), InlineData(105003), InlineData(106002)]
    public void A_choice_has_two_good_answers(int stage)
    {
        using var battle = Battle.Start(stage, waves: true);
        battle.Build(31001, 3);
        foreach (var morning in (int[])[2, 1])
        {
            Town.GoTo(ModeService.GetMaxWave() - morning);
            battle.Run(1);
            foreach (var building in new[] { 34001, 32002, 32001 }.Select(unitId => battle.Build(unitId, 2)))
            {
                var open = BuildingService.Choices(building).FindAll(form => !BuildingService.IsLocked(building, form));
                var forms = open.ConvertAll(form => MadeFor.GoodAgainst(building, form.traitInfo));
                if (BattleManager.IsForetold)
                {
                    for (var i = 0; i < open.Count; i++) Assert.True(forms[i].TrueForAll(U.IsBoss) || RoadForecast.With(building, open[i].traitInfo.strait).More > 0);
                    continue;
                }
                Assert.All(forms, static good => Assert.InRange(good.Count, 1, 2));
                Assert.Distinct(forms.ConvertAll(static good => good[0]));
            }
        }
    }

    /// <summary>Mother Mossback comes in the seventh night of 2-5: on the two mornings before, some forms show her face, and others are for tonight alone.</summary>
    [Theory, InlineData(4), InlineData(5)]
    public void Before_a_boss_a_form_is_for_tonight_or_for_his_evening(int wave)
    {
        using var battle = Battle.Start(102005, waves: true);
        foreach (var kind in UnitTags.DreadsOf(100002)) Riddles.Tell(100002, kind);
        battle.Build(31001, 3);
        var tower = battle.Build(34001, 2);
        Town.GoTo(wave);
        battle.Run(1);
        var good = BuildingService.Choices(tower).ConvertAll(form => MadeFor.GoodAgainst(tower, form.traitInfo));
        Assert.Equal([false, true], good.Where(static one => one.Count > 0).Select(static one => one.Contains(100002)).Distinct().Order());
    }

    /// <summary>Of towers, halls and lofts: who has chosen the highest number for one boss has to think again for the next, and for the crowd that comes with him.</summary>
    [Fact]
    public void Each_boss_wants_another_plan()
    {
        var best = new Dictionary<int, HashSet<Trait>> { [34001] = [], [32002] = [], [32001] = [] };
        var alike = 0;
        foreach (var stage in Enumerable.Range(1, 6).Select(static map => 100005 + map * 1000))
        {
            using var battle = Battle.Start(stage, waves: true);
            battle.Build(31001, 3);
            Town.GoTo(ModeService.GetMaxWave() - 1);
            battle.Run(1);
            var boss = ModeService.Coming.First(U.IsBoss);
            foreach (var (unitId, seen) in best)
            {
                var building = battle.Build(unitId, 2);
                var forms = BuildingService.Choices(building).ConvertAll(static form => form.traitInfo);
                var his = forms.MaxBy(form => MadeFor.Against(building, form, boss))!;
                seen.Add(his.strait);
                if (his == forms.MaxBy(form => MadeFor.Tonight(building, form))) alike++;
                Assert.All(forms, form => Assert.InRange(MathF.Round(MadeFor.Against(building, form, boss), 1), .8f, 3));
            }
        }
        Assert.All([34001, 32002], unitId => Assert.InRange(best[unitId].Count, 3, 4));
        Assert.InRange(alike, 0, 2);
    }

    /// <summary>Towers and halls are what the Count dreads. The silver may be for one of them, and what stands as high as the keep has to wait for that.</summary>
    [Fact]
    public void The_window_of_a_boss_tells_what_the_silver_is_enough_for()
    {
        using var battle = Battle.Start(106005, waves: true);
        battle.Build(31001, 2);
        var (tower, hall) = (battle.Build(34001), battle.Build(32002));
        Riddles.Tell(100004, UnitTag.Tower);
        ModeService.SetWave(ModeService.GetMaxWave() - 1);
        bool IsEitherOr(float silver)
        {
            EconomyInGameService.SetCoin(silver);
            return Dreaded.IsEitherOr(100004);
        }
        Assert.Equal((false, true, false), (IsEitherOr(Math.Min(tower.Price, hall.Price) - 1), IsEitherOr(tower.Price + hall.Price - 1), IsEitherOr(tower.Price + hall.Price)));
        // what stands shows its price also to who can't pay it
        EconomyInGameService.SetCoin(0);
        Assert.Equal((tower.Price, ""), Shown());
        battle.Build(34001, 2);
        var both = BuildingService.Keep!.Price + tower.Price;
        EconomyInGameService.SetCoin(both - 1);
        Assert.Equal((0, "check"), Shown());
        EconomyInGameService.SetCoin(both);
        Assert.Equal((both, "Graphics/IconBuilding/unit_31001_0"), Shown());
        while (BuildingService.KeepToRaise is { } keep) battle.Build(31001, keep.Level + 1);
        while (tower.MayGrow) battle.Build(34001, tower.Level + 1);
        Assert.Equal((0, "check"), Shown());

        static (int, string) Shown() => Dreaded.Facts(100004).First() is var fact ? (fact.Price, fact.Sign) : default;
    }

    /// <summary>Whoever dreads all towers would else be hit alike by each form.</summary>
    [Fact]
    public void The_right_form_counts_beside_the_dread_of_every_tower()
    {
        using var battle = Battle.Start(102005);
        battle.Build(31001, 3);
        var tower = battle.Build(34001, 2);
        var archer = battle.Enemy(12003, new(0, 8));
        Assert.Equal(Dread.Weight, Dread.Times(tower, archer));
        var form = BuildingService.Choices(tower).Find(static one => one.traitInfo.strait == Trait.Church)!;
        BuildingResearchInGameService.AddUnlockBuildingTrait(tower.UnitId, 3, form.traitInfo.indexStrait);
        Assert.Equal(BuildResult.Built, BuildingService.Build(tower, form, isPaid: true));
        Assert.Equal(2 * Dread.Weight - 1, Dread.Times(tower, archer));
    }

    /// <summary>In 1-4 they come from the north, and from the second night on from the south too; in 6-5 at last from east and west, where no gate stands.</summary>
    [Theory, InlineData(101004, 0, 1), InlineData(101004, 1, 2), InlineData(106005, 5, 0)]
    public void Silver_for_a_gate_by_which_nobody_comes_is_better_kept(int stage, int wave, int gates)
    {
        using var battle = Battle.Start(stage, waves: true, land: true);
        battle.Build(31001, 3);
        Town.GoTo(wave);
        EconomyInGameService.SetCoin(99);
        battle.Run(1);
        Assert.Equal(gates, BuildingService.SignsToPay.Count(static sign => sign.data!.Is(UnitTag.Gate)));
    }

    /// <summary>A house of 2 silver pays 1 each morning: with fewer than two to come it asks for none and has no price, unless somebody steps out of it by night. One that stands costs 3 for 1 more, and keeps its price until then.</summary>
    [Theory, InlineData(1, false), InlineData(1, true, true), InlineData(2, false), InlineData(3, true)]
    public void A_house_asks_for_silver_as_long_as_it_brings_that_back(int left, bool asks, bool isCompany = false)
    {
        using var battle = Battle.Start(102005, waves: true);
        battle.Build(31001, 3);
        Town.GoTo(ModeService.GetMaxWave() - left);
        if (isCompany) EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(120, Rarity.Rare)!);
        else battle.Build(33001);
        battle.Run(1);
        Assert.Contains(BuildingService.GetBuildings(33001), BuildingService.CanBuild);
        Assert.Equal(asks, BuildingService.SignsToPay.Any(static sign => sign.data!.Is(UnitTag.House)));
        Assert.All(PressedThings.Signs.Where(static sign => sign.data!.Is(UnitTag.House)), sign => Assert.Equal(asks, sign.price.IsActive));
        if (isCompany) Assert.Equal(["people"], BuildingGain.Of(BuildingService.GetBuildings(33001)[0]).Select(static gain => gain.Picture).Where(static picture => picture != "shield"));
    }
}

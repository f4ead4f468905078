namespace Lanternhold.Tests;

/// <summary>What the last morning shows of its boss is what he then asks for.</summary>
public sealed class BossForecastTests : AnyBoss
{
    static BossForecast Now => BossForecast.Of(RoadForecast.Now)!.Value;

    static Battle LastMorning(int stage, bool hasOld = true)
    {
        var battle = Battle.Start(stage, waves: true, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        battle.Build(31001, 3);
        foreach (var kind in (ReadOnlySpan<int>)[33001, 34001, 32001, 32002]) battle.Build(kind);
        if (hasOld) foreach (var kind in Kinds(stage)) battle.Build(UnitTags.All(kind)[0]);
        Rise(battle);
        return battle;
    }

    /// <summary>All that was built until now is of yesterday.</summary>
    static void Rise(Battle battle)
    {
        ModeService.SetWave(0);
        EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
        battle.Run(2);
        Town.GoTo(ModeService.GetMaxWave() - 1);
        EventGamePlayManager.Emit(EventName.GamePlay.MorningTold);
        battle.Run(1);
    }

    static IReadOnlyList<UnitTag> Kinds(int stage) => UnitTags.DreadsOf(BossOf(stage));
    static int BossOf(int stage) => stage switch { 101005 => 100007, 102005 => 100002, 103005 => 100008, 104005 => 100003, 105005 => 100001, _ => 100004 };

    /// <summary>With the houses that fall before he comes, with what is new that day, and with a card.</summary>
    [Theory]
    [InlineData(101005, false), InlineData(102005, false), InlineData(103005, false), InlineData(104005, false), InlineData(105005, false), InlineData(106005, false)]
    [InlineData(101005, true), InlineData(102005, true), InlineData(103005, true), InlineData(104005, true), InlineData(105005, true), InlineData(106005, true)]
    [InlineData(104005, true, 260, -1), InlineData(105005, false, 264, -1), InlineData(106005, false, 261, 1)]
    public void As_many_things_as_the_day_shows_a_boss_asks_for_at_last(int stage, bool isNew, int card = 0, int more = 0)
    {
        using var battle = LastMorning(stage);
        var before = Now.All;
        if (card != 0) EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(card, Rarity.Legendary)!);
        if (isNew) battle.Build(UnitTags.All(Kinds(stage)[0])[0], 2);
        battle.Run(1);
        var (shown, ruins) = (Now, RoadForecast.Now.Ruins().Keys.ToList());
        Assert.Equal((BossOf(stage), more), (shown.Boss, shown.Own - BossActs.ThingsOf(shown.Boss).Own));
        Assert.InRange(before, 3, 6);
        CheatService.noSpawnEnemy = true;
        battle.GoNight();
        foreach (var house in ruins) house.HealthChange(float.MinValue);
        var (hero, boss) = InAct(battle, shown.Boss, BossActs.Acts, from: 9);
        var (acts, trick) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!);
        Assert.Equal(shown.All, acts.Asked.All);
        // the first of them is the hero's, but of two the last
        var own = acts.IsFree || shown.All == 2 && shown.IsStartled ? 0 : 1;
        if (own > 0) trick.Help();
        for (var until = Time.Now + 14; !acts.IsFree && Time.Now < until; battle.Run(.1f))
        {
            trick.Rest(10);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
        }
        Assert.Equal(shown.All - own - (shown.IsStartled ? 1 : 0), acts.Asked.Left);
        // what falls itself surprises nobody
        Assert.Equal(isNew && !ruins.Exists(house => house.Is(Kinds(stage)[0])), shown.IsStartled);
    }

    [Fact]
    public void Twins_ask_for_as_much_together()
    {
        using var battle = Night();
        var twin = Boss(battle, 100010, new(5, 15)).Stay();
        var (_, boss) = InAct(battle, 100009, BossActs.Acts, from: 12);
        Assert.Equal(BossActs.ThingsOf(100009).Own, boss.Unit.Get<BossActs>()!.Asked.All + twin.Unit.Get<BossActs>()!.Asked.All);
    }

    /// <summary>What stands there since yesterday he knows, as long as more of it could be had. Any new one will do, and he who has everything need not build.</summary>
    [Fact]
    public void Only_what_is_new_that_day_surprises_a_boss()
    {
        using var battle = LastMorning(101005);
        EconomyInGameService.SetCoin(99);
        Assert.Equal((null, true), (NewToday.By(UnitTag.Tower), NewToday.IsWanted(100007, UnitTag.Tower)));
        var tower = battle.Build(34001, 2);
        Assert.Equal((tower, false), (NewToday.By(UnitTag.Tower), NewToday.IsWanted(100007, UnitTag.Tower)));
        Says("boss_scared", tower);
        Town.Finish();
        Rise(battle);
        Assert.Same(BossActs.Best(UnitTag.Tower), NewToday.By(UnitTag.Tower));
        Says("boss_scared_old", NewToday.By(UnitTag.Tower)!);

        // who points at the row reads what has ticked one off
        void Says(string why, UnitContainer scare)
        {
            battle.Run(1);
            Assert.Contains(Texts.Get("unit", why, Texts.Get("building", $"building_name_{scare.UnitId}")), Scenes.Find<BossRow>()!.table.Object.Get<Tooltip>()!.Tell!().Text);
        }
    }

    /// <summary>Whoever has solved the riddle sees that as soon as he points at it, all others once they have tried it.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void The_row_of_a_boss_shines_where_a_building_is_known_to_help_and_ticks_one_off_once_it_is_built(bool isKnown)
    {
        using var battle = LastMorning(101005);
        Player.Change<PlayerBosses>().told.Clear();
        if (isKnown) Riddles.Tell(100007, UnitTag.Tower);
        var things = Scenes.Find<BossThings>()!;
        battle.Run(1);
        Assert.Equal((true, Now, false), (things.IsActive, things.Now, things.IsHelped));
        EconomyInGameService.SetCoin(99);
        var tower = BuildingService.buildingDict.Values.First(static one => one.Is(UnitTag.Tower) && one.MayGrow);
        PickStraitManager.ShowStrait(tower).Forget();
        battle.Run(1);
        Assert.Equal((false, isKnown), (things.Now.IsStartled, things.IsHelped));
        UILoader.TopModal!.OnPressPop().Forget();
        battle.Run(1);
        BuildingService.Build(tower, BuildingService.Choices(tower)[0]);
        battle.Run(.5f);
        Assert.Equal((true, false), (things.Now.IsStartled, things.IsHelped));
        Assert.Contains(Scenes.FindAll<FavorSign>(), static sign => sign.number?.text == "−1");
    }

    /// <summary>What is foretold to fall before he comes neither shows his face nor keeps another one from being wanted.</summary>
    [Fact]
    public void What_falls_before_a_boss_promises_nothing()
    {
        using var battle = LastMorning(103005);
        EconomyInGameService.SetCoin(99);
        foreach (var kind in Kinds(103005)) Riddles.Tell(100008, kind);
        var hall = (BuildingDataContainer)battle.Build(UnitTags.All(Kinds(103005)[0])[0], 2);
        Assert.False(NewToday.IsWanted(100008, Kinds(103005)[0]));
        var falls = BuildingService.Falls;
        try
        {
            BuildingService.Falls = one => one == hall;
            Assert.True(NewToday.IsWanted(100008, Kinds(103005)[0]));
            Assert.NotEqual(100008, Dreaded.By(hall));
        }
        finally { BuildingService.Falls = falls; }
    }
}

namespace Lanternhold.Tests;

public sealed class ShyGuestsTests
{
    /// <summary>On the day of a boss, and no other, halls tire him and towers his people, the more the dearer they are; what is built first decides which. The marks of the attack say it before the night, and he comes yawning.</summary>
    [Theory]
    [InlineData(true, 32001, 0, .72)]
    [InlineData(true, 34001, 3, 1)]
    [InlineData(true, 34001, 2, 1)]
    [InlineData(false, 32001, 0, 1)]
    public void Who_builds_what_makes_a_boss_sleepy_meets_less_of_him_or_fewer_of_his_people(bool isLast, int building, int naps, double health)
    {
        using var battle = Battle.Start(103005, waves: true);
        if (isLast) ModeService.SetWave(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave());
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
        battle.Run(.5f);
        int Coming() => Scenes.FindAll<WaveIcon>().Sum(static icon => int.TryParse(icon.number.text, out var many) ? many : 0);
        var before = Coming();
        battle.Build(building, naps > 0 ? naps : 3);
        battle.Build(32001, 3);
        battle.Run(.5f);
        Assert.True(before > 0);
        // levels of a tower cost 4, 2 and 6, those of the hall that stands there 2 and 5, which count twice, as there is no other; whoever comes alone comes
        var stay = new[] { 0, .08, .12, .24 }[naps];
        Assert.InRange((double)Coming() / before, 1 - stay - .05, 1 - stay + .08);
        battle.GoNight();
        var boss = battle.Enemy(100008, BattleManager.mainHero!.UnitTransform.Position + new Vector2(0, 6));
        battle.Run(.5f);
        Assert.Equal(health, boss.CurrentHealth / boss.MaxHealth, .001);
    }

    /// <param name="but">So many levels of the last one are left.</param>
    static void BuildAll(Func<BuildingDataContainer, bool> kind, int but = 0)
    {
        var all = BuildingService.buildingDict.Values.Where(kind).ToList();
        foreach (var building in all)
            while (BuildingService.IsOpen(building) && (building != all[^1] || building.Level + but < BattleManager.mainBuilding!.Level)) building.logic.UpgradeSuccess(0);
    }

    /// <summary>No halls are left to raise, or hardly any, so something else tires him, and his window names it; and whatever else keeps guests in bed, towers keep no more than half of the others there.</summary>
    [Theory, InlineData(0), InlineData(1)]
    public void Both_ways_are_open_in_any_town_and_half_of_his_people_come_at_least(int left)
    {
        using var battle = Battle.Start(103005, waves: true);
        battle.Build(31001, 3);
        BuildAll(Whom.IsHall, left);
        ModeService.SetWave(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave());
        CharacterService.PercentReduceEnemySpawn = .2f;
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
        battle.Run(.5f);
        Assert.Contains(BuildingService.buildingDict.Values, static one => BuildingService.IsOpen(one) && ShyGuests.Sleepy(one) is { IsBoss: true });
        Assert.NotEqual(Texts.Get("unit", "tires_32001"), ShyGuests.Facts(100008)[0].Name);
        static int Coming() => Scenes.FindAll<SpawnPoint>().Sum(static place => place.enemyDatas.Sum(static entry => entry.SpawnNumber));
        var before = Coming();
        BuildAll(Whom.IsTower);
        Assert.InRange((double)Coming() / before, .5, .65);
    }

    /// <summary>However sleepy he is, what he has left is shared by all his acts: whoever strikes him wins something in each.</summary>
    [Fact]
    public void A_sleepy_boss_can_be_hurt_from_his_first_act_on()
    {
        using var battle = Battle.Start(101005, waves: true);
        ModeService.SetWave(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave());
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
        battle.Build(32001, 4);
        battle.GoNight();
        var hero = BattleManager.mainHero!;
        var boss = battle.Enemy(100007, hero.UnitTransform.Position + new Vector2(0, 3));
        battle.Run(.5f);
        var came = boss.CurrentHealth;
        Assert.True(came < boss.MaxHealth * .8f);
        BattleManager.TakeDamageRaw(boss.MaxHealth, boss, attackUnitBattleInterface: hero);
        Assert.InRange(boss.CurrentHealth / came, .6, .7);
    }

    /// <summary>His people avoid houses, until a mill has made him sleepy: then nothing comes of a house any more.</summary>
    [Fact]
    public void On_the_last_day_a_house_only_asks_for_silver_while_it_makes_somebody_sleepy()
    {
        using var battle = Battle.Start(102005, waves: true);
        battle.Build(31001, 3);
        ModeService.SetWave(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave());
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
        battle.Run(1);
        static bool Asks() => BuildingService.SignsToPay.Any(static sign => sign.data!.Is(UnitTag.House));
        Assert.True(Asks());
        battle.Build(33002, 1);
        battle.Run(1);
        Assert.Contains(BuildingService.GetBuildings(33001), BuildingService.CanBuild);
        Assert.False(Asks());
    }

    /// <summary>On all other days signs show who of tonight dreads them: in 1-4 Grumblers come from the north, so that gate frightens them, the other one does not, and nobody fears a house. On the day of a boss they tell of him alone.</summary>
    [Theory, InlineData(101004, 0, 1, 0), InlineData(101005, 5, 0, 1)]
    public void A_sign_shows_who_of_tonight_is_afraid_of_it(int stage, int wave, int gates, int houses)
    {
        using var battle = Battle.Start(stage, waves: true);
        ModeService.SetWave(wave);
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
        battle.Run(1);
        int Faces(UnitTag kind) => Scenes.FindAll<BuildSlot>().Count(sign => sign.data?.Is(kind) == true && sign.CanShow() && sign.guest.Object.ActiveSelf);
        Assert.Equal((gates, houses), (Faces(UnitTag.Gate), Faces(UnitTag.House)));
    }

    /// <summary>The silver of that morning buys something that they avoid, but not all that could be wished for.</summary>
    [Theory, InlineData(101005), InlineData(102005), InlineData(103005), InlineData(104005), InlineData(105005), InlineData(106005)]
    public void The_last_morning_before_a_boss_is_a_choice(int stage)
    {
        using var battle = Battle.Start(stage, castle: false);
        new SceneObject("the last day").Add<LastDayScene>();
        battle.Run(8);
        for (; UILoader.TopModal is { } window; battle.Run(1)) window.OnPressPop().Forget("A window that was read");
        Assert.True(ModeService.IsMaxWave() && !BattleManager.IsNight);
        var silver = EconomyInGameService.coinInGamePlay;
        var boss = ModeService.GetSpawnDataByWave()!.enemies.First(static entry => U.IsBoss(entry.enemyId)).enemyId;
        var signs = Scenes.FindAll<BuildSlot>().FindAll(static sign => sign.data != null && sign.CanShow() && !sign.data.Is(UnitTag.Wall));
        Assert.Contains(signs, sign => sign.guest.Object.ActiveSelf && sign.Price <= silver);
        Assert.InRange(silver / signs.Sum(static sign => sign.Price), .25f, .75f);
        // whichever of the two he takes, it takes most of his silver
        foreach (var isBoss in (ReadOnlySpan<bool>)[true, false])
            Assert.InRange(BuildingService.buildingDict.Values.Where(one => BuildingService.IsOpen(one) && ShyGuests.Sleepy(one)?.IsBoss == isBoss)
                .Sum(static one => Enumerable.Range(one.Level, BattleManager.mainBuilding!.Level - one.Level).Sum(level => BuildingService.GetBaseStatWithType(BuildingService.CurrentSet, one.UnitId, level, 0, BuildingStatTypeInCsv.BuildingCost))), Math.Min(silver, 25) * .6f, 999);
        // his window has promised what it does
        var promised = float.Parse(System.Text.RegularExpressions.Regex.Match(ShyGuests.Facts(boss)[0].Words, @"\d+").Value);
        for (var left = silver; BuildingService.buildingDict.Values.Where(one => BuildingService.IsOpen(one) && one.Price <= left && ShyGuests.Sleepy(one) is { IsBoss: true }).MaxBy(static one => one.Price) is { } next; battle.Run(.2f))
        {
            left -= next.Price;
            next.logic.UpgradeSuccess(0);
        }
        Assert.InRange(100 * ShyGuests.Taken, promised - 10, promised + 1);
    }
}

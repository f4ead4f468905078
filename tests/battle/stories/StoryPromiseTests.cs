namespace Lanternhold.Tests;

/// <summary>What a stranger promises, seen over some nights.</summary>
public class StoryPromiseTests
{
    const int stage = 103003, oldTower = 34901;

    static Battle Start()
    {
        var battle = Battle.Start(stage);
        battle.Build(31001, 3);
        foreach (var kind in (int[])[33001, 33002]) battle.Build(kind);
        battle.Run(.5f);
        EconomyInGameService.SetCoin(0);
        return battle;
    }

    static void Take(Battle battle, StoryType type)
    {
        if (type != StoryType.None) StoryService.AddStory(new(type, 1, 1, StoryService.GetStorySubSubConfig(type, 1)[0]));
        battle.Run(.3f);
    }

    /// <summary>Silver more than without it: at once, and after each of three nights.</summary>
    [Theory]
    [InlineData(StoryType.MultiplierSilverEnemy, 0, 10, 0, 0)]
    [InlineData(StoryType.DoubleSilverHouse, 0, 1, 0, 0)]
    [InlineData(StoryType.DoubleSilverFarm, 0, 2, 0, 0)]
    [InlineData(StoryType.Story19, 12, -10, 0, 0)]
    public void Silver_comes_when_it_was_promised(StoryType type, float atOnce, float first, float second, float third)
    {
        float[] Purse(StoryType type)
        {
            using var battle = Start();
            Take(battle, type);
            var silver = new List<float> { EconomyInGameService.coinInGamePlay };
            for (var night = 0; night < 3; night++)
            {
                battle.WinNight();
                silver.Add(EconomyInGameService.coinInGamePlay - silver.Sum());
            }
            return [.. silver];
        }
        Assert.Equal([atOnce, first, second, third], Purse(type).Zip(Purse(StoryType.None), static (with, without) => with - without));
    }

    /// <summary>In which nights the old towers shoot. The game is closed after the first.</summary>
    [Theory]
    [InlineData(StoryType.Story25, true, true, false, false)]
    [InlineData(StoryType.Story26, true, false, true, false)]
    [InlineData(StoryType.Story27, true, true, true, true)]
    public void Old_towers_wake_and_sleep_as_agreed(StoryType type, params bool[] nights)
    {
        using var battle = Start();
        Take(battle, type);
        var shot = new List<bool>();
        for (var night = 0; night < nights.Length; night++)
        {
            if (night == 1) battle.Reopen();
            battle.Run(1);
            battle.GoNight();
            BattleManager.mainHero!.UnitTransform.Position = new(25, 25);
            var old = BuildingService.GetBuildings(oldTower)[0];
            var hits = 0;
            old.Observer.Listen(UnitEventName.AttackTarget, _ => hits++);
            battle.Enemy(at: old.UnitTransform.Position + new Vector2(-2, -3.5f), level: 60);
            battle.Run(3);
            shot.Add(hits > 0);
            BattleManager.IsSpawnEnemySuccess = true;
            battle.KillAllEnemies();
            battle.Run(5);
        }
        Assert.Equal(nights, shot);
    }

    /// <summary>On whichever side of the road he stands.</summary>
    [Fact]
    public void The_stranger_can_be_reached_in_every_land()
    {
        foreach (var place in WorldMapCollection.All.dataGroups.Select(static one => one.stageId).Where(static id => id is > 102000 and < 1000000))
            for (var day = 1; day <= 2; day++)
            {
                using var battle = Battle.Start(place, land: true);
                ModeService.SetWave(day);
                StoryService.Come();
                battle.Run(1);
                Joystick.RideTo(Scenes.Find<Stranger>()!.Object.Position);
                battle.Run(8);
                Assert.True(UILoader.TopModal is ScrollerPickStory, $"{place}, day {day}");
            }
    }

    /// <summary>A film brings more, also when the game was closed since.</summary>
    [Fact]
    public void What_was_taken_for_a_film_is_more()
    {
        using var battle = Start();
        StoryService.Come();
        battle.Run(.1f);
        var things = StoryService.CurrentStoryPrepare!.storyList;
        Assert.Equal([PickStoryType.Free, PickStoryType.Free, PickStoryType.Ads], things.Select(static thing => thing.Config.storyPick));
        StoryOption[] daily = [.. StoryService.GetStorySubSubConfig(StoryType.SilverEveryDay, 1).Select(static row => new StoryOption(StoryType.SilverEveryDay, 1, 1, row))];
        StoryService.AddStory(daily.First(static thing => thing.Config.storyPick == PickStoryType.Ads));
        battle.WinNight();
        battle.Reopen();
        Assert.True(daily[1].Values[0] > daily[0].Values[0]);
        Assert.Equal(daily[1].GetLocalizeStory(), StoryService.Story!.GetLocalizeDes());
    }
}

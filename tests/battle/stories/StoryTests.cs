namespace Lanternhold.Tests;

public class StoryTests
{
    const int stage = 102002;

    static Battle Start() => Battle.Start(stage);

    /// <summary>Somebody comes at once.</summary>
    static Stranger Come(Battle battle)
    {
        StoryService.Come();
        battle.Run(.1f);
        return Scenes.Find<Stranger>()!;
    }

    static StoryOption Option(StoryType type, int version = 1) => new(type, version, 1, StoryService.GetStorySubSubConfig(type, version)[0]);

    static void Take(Battle battle, StoryType type)
    {
        StoryService.AddStory(Option(type));
        battle.Run(.2f);
    }

    [Fact]
    public void Whoever_rides_to_the_stranger_gets_one_thing()
    {
        using var battle = Start();
        var stranger = Come(battle);
        battle.Run(2);
        Assert.Null(UILoader.TopModal);
        Joystick.RideTo(stranger.Object.Position);
        battle.Run(5);
        var window = Assert.IsType<ScrollerPickStory>(UILoader.TopModal);
        // no is an answer, and he asks again
        window.OnPressPop().Forget();
        battle.Run(1);
        Assert.Null(UILoader.TopModal);
        Joystick.RideTo(new(0, -3));
        battle.Run(4);
        Joystick.RideTo(stranger.Object.Position);
        battle.Run(5);
        var cards = Assert.IsType<ScrollerPickStory>(UILoader.TopModal).cards.Object.GetAll<PickStoryView>();
        Assert.Equal(2, cards.Count);
        cards[1].Press();
        cards[0].Press();
        battle.Run(3);
        Assert.Null(UILoader.TopModal);
        Assert.Null(Scenes.Find<Stranger>());
        Assert.Single(SourceService.GetSourceListWithType(SourceType.Story));
    }

    [Fact]
    public void He_goes_at_dusk_and_nothing_is_lost()
    {
        using var battle = Start();
        Come(battle);
        battle.GoNight();
        battle.Run(2);
        Assert.Equal((null, null), (Scenes.Find<Stranger>(), StoryService.Story));
    }

    [Fact]
    public void He_comes_from_the_second_map_on_and_once_at_most()
    {
        var days = new List<int>();
        for (var seed = 1ul; seed <= 8; seed++)
            foreach (var place in (int[])[101005, stage])
            {
                using var battle = Battle.Start(place, seed);
                var came = new List<int>();
                for (var day = 0; day < 5; day++)
                {
                    if (Scenes.Find<Stranger>() != null) came.Add(day);
                    battle.WinNight();
                }
                Assert.InRange(came.Count, 0, place == stage ? 1 : 0);
                days.AddRange(came);
            }
        Assert.InRange(days.Count, 2, 7);
        Assert.DoesNotContain(0, days);
    }

    /// <summary>Silver in hand after it was taken by day, after a won night, and after another one for which the game was closed and opened.</summary>
    [Theory]
    [InlineData(StoryType.SilverNow, 6, 0, 0)]
    [InlineData(StoryType.SilverEveryDay, 0, 2, 2)]
    [InlineData(StoryType.Story20, 3, 3, 3)]
    public void What_it_pays_comes_once_also_when_the_game_is_closed(StoryType type, int atOnce, int first, int second)
    {
        using var battle = Start();
        EconomyInGameService.SetCoin(0);
        Take(battle, type);
        Assert.Equal(atOnce, EconomyInGameService.coinInGamePlay);
        float Gain()
        {
            var (before, wave) = (EconomyInGameService.coinInGamePlay, EconomyInGameService.CanClaimSilverWaveBonus ? ModeService.GetSpawnDataByWave()!.silverDropMax : 0);
            battle.WinNight();
            return EconomyInGameService.coinInGamePlay - before - wave;
        }
        Assert.Equal(first, Gain());
        var saved = EconomyInGameService.coinInGamePlay;
        battle.Reopen();
        battle.Run(2);
        Assert.Equal((saved, type), (EconomyInGameService.coinInGamePlay, StoryService.Story?.Type));
        Assert.Equal(second, Gain());
    }

    [Fact]
    public void All_of_them_last_some_nights_and_a_restart()
    {
        foreach (var type in StoryFactory.All)
        {
            using var battle = Start();
            EconomyInGameService.SetCoin(100);
            foreach (var kind in (int[])[32001, 32002, 33001, 34001]) battle.Build(kind);
            Take(battle, type);
            for (var night = 0; night < 2; night++)
            {
                battle.GoNight();
                for (var i = 0; i < 6; i++) battle.Enemy(11001, new(i % 3 - 1, 12 - i / 3));
                battle.Run(4);
                BattleManager.IsSpawnEnemySuccess = true;
                battle.KillAllEnemies();
                battle.Run(5);
                if (night == 0) battle.Reopen();
                Assert.Equal(type, StoryService.Story?.Type);
            }
            Assert.DoesNotContain("{", StoryService.Story!.GetLocalizeDes());
        }
    }

    /// <summary>A first hall and loft for less, one that grows or waits, cake for the fields: he has them only where they do something.</summary>
    [Fact]
    public void He_offers_nothing_that_would_do_nothing()
    {
        using var battle = Start();
        string Offered()
        {
            var all = Enumerable.Range(0, 400).SelectMany(static _ => StoryService.GetStoryPrepare()!.storyList).Select(static option => option.Type).ToHashSet();
            return string.Join(' ', new[] { StoryType.Story15, StoryType.Story12, StoryType.Story18, StoryType.DoubleSilverFarm }.Where(all.Contains));
        }
        var bare = Offered();
        battle.Build(31001, 3);
        foreach (var kind in (int[])[32001, 32002, 33002]) battle.Build(kind);
        var built = Offered();
        Town.Finish();
        battle.Run(.1f);
        Assert.Equal(("Story15 Story12 Story18", "Story12 Story18", "DoubleSilverFarm"), (bare, built, Offered()));
    }

    [Fact]
    public void No_two_things_that_he_has_are_of_a_kind()
    {
        using var battle = Start();
        WaysToPay.IsTooEarly = null;
        for (var time = 0; time < 30; time++)
        {
            var offered = StoryService.GetStoryPrepare()!.storyList;
            Assert.Equal((3, 3), (offered.Count, offered.Select(static option => option.Type).Distinct().Count()));
        }
    }

    [Fact]
    public void Every_story_of_the_lands_is_played_by_somebody()
    {
        Host.Start();
        var offered = Assets.Load<StoryCollection>()!.dataGroups.SelectMany(land => land.storyConfigs).SelectMany(group => group.classList)
            .SelectMany(told => told.storySubConfigs).Select(slot => (slot.storyType, slot.version)).Distinct().ToList();
        Assert.All(offered, slot => Assert.NotEmpty(StoryService.GetStorySubSubConfig(slot.storyType, slot.version)));
        Assert.Empty(offered.Select(slot => slot.storyType).Except(StoryFactory.All));
        Host.End();
    }
}

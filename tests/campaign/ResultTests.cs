namespace Lanternhold.Tests;

public sealed class ResultTests
{
    static (float Gold, float Gem, float Star) Owned() =>
        (MoneyService.GetMoney(MoneyType.Gold).number, MoneyService.GetMoney(MoneyType.Gem).number, MoneyService.GetMoney(MoneyType.CampaignStar).number);

    [Theory]
    [InlineData("Win", 450 + 90, 10, 2, 450)]
    [InlineData("Lose", 450, 10, 2, 450)]
    public void The_end_of_a_battle_pays_once_and_a_video_pays_most_of_it_again(string end, float gold, float gem, float star, float videoGold)
    {
        Reward[] rewards = [new(MoneyType.Gold, 100), new(MoneyType.Gem, 10), new(MoneyType.CampaignStar, 1)];
        using var battle = Battle.Start(mode: new RewardingMode { Won = rewards, Kept = rewards, Bonus = .5f });
        MoneyService.AddOne(MoneyType.CoinX3, 1);
        var before = Owned();
        ModeService.AddBonusRewardFromCard(new Reward(MoneyType.Gold, 20));

        EventGamePlayManager.Emit(new Event(end));
        battle.Run(2);
        (float, float, float) Gained() => (Owned().Gold - before.Gold, Owned().Gem - before.Gem, Owned().Star - before.Star);
        Assert.Equal((gold, gem, star), (Gained().Item1, Gained().Item2, MathF.Ceiling(Gained().Item3)));

        var button = Scenes.Find<BattleResult>()!.adsBtn!;
        for (var press = 0; press < 2; press++) button.Clicked!();
        battle.Run(1);
        // who leaves before the end may see it again
        Scenes.Find<ScreenAdvert>()!.OnPressPop().Forget();
        battle.Run(1);
        var place = Scenes.Find<BattleResult>()!.homeBtn.OnWindow;
        button.Clicked!();
        battle.Run(5);
        Scenes.Find<ScreenAdvert>()!.reward.Click();
        battle.Run(1);
        Assert.Null(Scenes.Find<ScreenAdvert>());
        // the next press finds what it saw
        Assert.Equal(place, Scenes.Find<BattleResult>()!.homeBtn.OnWindow);
        Assert.Equal((gold + videoGold, gem * 2, star), (Gained().Item1, Gained().Item2, MathF.Ceiling(Gained().Item3)));
        Assert.Equal(100, rewards[0].resNumber);
    }

    [Theory, InlineData("Win"), InlineData("Lose")]
    public void All_that_a_battle_pays_lies_in_its_frame(string end)
    {
        Reward[] rewards = [.. new[] { MoneyType.Gold, MoneyType.Gem, MoneyType.Stamina, MoneyType.PetFood, MoneyType.CoinX3, MoneyType.PetEgg }.Select(static money => new Reward(money, 7))];
        using var battle = Battle.Start(mode: new RewardingMode { Won = rewards, Kept = rewards });
        EventGamePlayManager.Emit(new Event(end));
        battle.Run(4);
        var screen = Scenes.Find<BattleResult>()!;
        List<Rect> icons = [.. screen.rewards.Object.GetAll<IconView>().Select(static icon => icon.OnWindow)];
        Assert.Equal(rewards.Length, icons.Count);
        Assert.All(icons, icon => Assert.True(screen.rewardsFrame.OnWindow.Contains(icon.Min) && screen.rewardsFrame.OnWindow.Contains(icon.Max)));
    }

    /// <summary>Others were still on the road.</summary>
    [Fact]
    public void In_the_bed_of_a_victory_lie_those_who_have_come()
    {
        using var battle = Battle.Start(101005);
        battle.GoNight();
        EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, battle.Enemy(11001));
        battle.KillAllEnemies();
        EventGamePlayManager.Emit(EventName.GamePlay.Win);
        battle.Run(4);
        Assert.All(Scenes.Find<VictoryPicture>()!.places.Object.Children, static place => Assert.Equal("nap-11001", place.Get<Figure>()!.rig));
    }

    [Theory, InlineData("Win"), InlineData("Lose")]
    public void Errands_that_a_battle_has_done_are_paid_at_its_end(string end)
    {
        using var battle = Battle.Start(mode: new RewardingMode());
        FeatureService.SetUnlockFeature(FeatureType.Quest, 0, true);
        FeatureService.AddFeatureShowed(FeatureType.Quest);
        var today = Player.Get<PlayerDailyQuest>();
        today.Fill();
        foreach (var quest in today.GetListQuest()) PublisherService.NotifyListener(quest.type, quest.required);
        var before = Owned().Gem;
        EventGamePlayManager.Emit(new Event(end));
        battle.Run(2);
        Assert.True(Owned().Gem > before && Scenes.Find<BattleResult>()!.rewardsFrame.Object.ActiveSelf);
        Assert.Equal(0, QuestService.CountWaiting());
    }

    [Theory]
    [InlineData(103003, 1f, 0, 3)]
    [InlineData(103003, .79f, 0, 2)]
    [InlineData(101003, .79f, 0, 3)]
    [InlineData(103003, 1f, 1, 2)]
    [InlineData(103003, 1f, 2, 1)]
    public void Stars_ask_for_the_keep_and_for_what_stands_around_it(int stage, float keep, int fallen, int stars)
    {
        using var battle = Battle.Start(stage);
        BuildingDataContainer[] town = [battle.Build(33001), battle.Build(34001)];
        battle.GoNight();
        BattleManager.mainBuilding!.HealthChange((keep - 1) * BattleManager.mainBuilding.MaxHealth);
        foreach (var building in town.Take(fallen)) building.HealthChange(-float.MaxValue);
        EventGamePlayManager.Emit(EventName.GamePlay.Win);
        battle.Run(2);
        var screen = Scenes.Find<ScreenVictory>()!;
        Assert.Equal(stars, screen.stars.Count(static star => star.IsWon));
        // what was missing for the next one is seen on a bar
        if (stars == 3) return;
        var costs = Scenes.FindAll<NightCost>().Where(static cost => cost.Object.ActiveInHierarchy);
        Assert.Equal([keep < 1 ? (false, U.FormatPercent(keep)) : (true, $"{2 - fallen}/2")], costs.Select(static cost => (cost.houses, cost.rest.text)));
    }
}

namespace Lanternhold.Tests;

/// <summary>The sunrise beside the purse tells by how much that will have changed tomorrow.</summary>
public sealed class MorningTests
{
    static void Pick(int id, Rarity rarity) => EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(id, rarity)!);
    static void Card(int id) => RewardsService.RecieveManyRewards([new Reward(ResourceType.Card, id, 1)], isShowPopup: false);

    public static TheoryData<string, Action, Action, int> Gifts => new()
    {
        { "a card that pays twice", () => Card(50031), () => { }, 2 },
        { "an outfit with pocket money", () => ItemService.Equip(4001, Rarity.Rare), () => { }, 2 },
        { "a night that pays more", () => { }, () => StoryService.AddStory(new(StoryType.MultiplierSilverEnemy, 1, 1, StoryService.GetStorySubSubConfig(StoryType.MultiplierSilverEnemy, 1)[0])), 2 },
        { "a loan that falls due", () => { }, () => Pick(223, Rarity.Unique), 4 },
    };

    [Theory, MemberData(nameof(Gifts))]
    public void The_sunrise_tells_what_the_morning_brings(string gift, Action before, Action take, int nights)
    {
        using var battle = Battle.Start(103003, player: before);
        battle.Build(31001, 2);
        battle.Build(33001);
        battle.WinNight();
        take();
        battle.Run(1);
        for (var night = 1; night < nights; night++)
        {
            var (announced, came) = battle.WinSilver();
            Assert.Equal((gift, night, announced), (gift, night, came));
            // and so does the plate beside the purse
            Assert.Equal((gift, night, came), (gift, night, (int)EconomyInGameService.CoinPerWaveGain));
        }
    }

    /// <summary>All stand again. However much was in them, it is never more than three where a morning brings little.</summary>
    [Theory, InlineData(101003, 0, 1, 0), InlineData(102002, 1, 3, 3), InlineData(102002, 9, 1, 3)]
    public void From_the_second_map_on_mending_what_fell_costs_a_little(int stage, int fallen, int level, int price)
    {
        using var battle = Battle.Start(stage);
        battle.Build(31001, 4);
        var towers = BuildingService.buildingDict.Values.Where(static one => one.Is(UnitTag.Tower) || one.Is(UnitTag.Barracks) || one.Is(UnitTag.Gate)).Take(Math.Max(1, fallen)).ToList();
        foreach (var tower in towers) tower.buildingData.level = level;
        battle.GoNight();
        foreach (var tower in towers) tower.HealthChange(-1e6f);
        EconomyInGameService.SetCoin(20);
        EventGamePlayManager.Emit(EventName.GamePlay.FinishNight);
        Assert.Equal(20 - price, EconomyInGameService.coinInGamePlay);
    }

    [Fact]
    public void Silver_that_comes_by_day_flies_to_the_purse()
    {
        using var battle = Battle.Start();
        battle.WinNight();
        battle.Run(3);
        EventGamePlayManager.Emit(EventName.GamePlay.Building.HouseBuildIncome, new CoinFlyDelivery(0, default));
        battle.Run(.3f);
        Assert.NotEmpty(Coins());
        battle.Run(3);
        Assert.Empty(Coins());

        static IEnumerable<PoolingComponent> Coins() => Scenes.FindAll<PoolingComponent>().Where(static thing => thing.Object.Name == "coin");
    }

    [Theory]
    [InlineData(10, 7)]
    [InlineData(2, 0)]
    [InlineData(-10, -10)]
    public void Nobody_loses_more_than_he_has_nor_his_debts(float silver, float left)
    {
        using var battle = Battle.Start();
        EconomyInGameService.SetCoin(silver);
        EconomyInGameService.SubCoin(3);
        Assert.Equal(left, EconomyInGameService.coinInGamePlay);
    }
}

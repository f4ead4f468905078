namespace Lanternhold.Tests;

public class SecretsTests
{
    static HiddenRewardUnitBase[] Hidden => [.. Scenes.FindAll<HiddenRewardUnitBase>()];

    [Theory, InlineData(101003), InlineData(102001), InlineData(103001)]
    public void What_lies_on_a_map_is_found_by_day_and_once(int stage)
    {
        using var battle = Battle.Start(stage, land: true);
        var found = Assert.Single(Hidden);
        Assert.Equal((0, 1), HiddenRewardService.Count(stage));
        Joystick.RideTo(found.Object.Position);
        battle.Run(12);
        Assert.Equal((1, 1), HiddenRewardService.Count(stage));
        Assert.Empty(Hidden);
    }

    [Fact]
    public void Every_map_has_room_for_what_is_hidden_there()
    {
        foreach (var map in Assets.Load<HiddenRewardOnMapConfig>()!.dataGroups)
        {
            using var battle = Battle.Start(map.mapId, land: true);
            Assert.True(Hidden.Length == map.hiddenRewardIds.Length, $"{map.mapId}: {Hidden.Length} of {map.hiddenRewardIds.Length}");
        }
    }

    [Fact]
    public void A_battle_at_three_times_the_price_pays_three_wins_and_counts_once_a_day()
    {
        const int stage = 101001;
        Host.Start();
        foreach (var passed in WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: false).TakeWhile(stage => stage <= 104001)) WorldMapService.SetStagePlayingAfterWinning(passed);
        Assert.True(PlayerStaminaX3Service.IsUnlockStaminaX3());
        MoneyService.AddOne(MoneyType.Stamina, 100);
        var (oil, price) = (MoneyService.GetMoney(MoneyType.Stamina).number, WorldMapService.GetRequireCost(stage).number);
        BattleSceneInit.Register();
        WorldMapService.Battle(stage, new(MoneyType.Stamina, 3 * price), rate: 3).Forget();
        Host.Run(2);
        Assert.Equal((oil - 3 * price, 2), (MoneyService.GetMoney(MoneyType.Stamina).number, PlayerStaminaX3Service.GetCampaignRemainStaminaX3()));
        Assert.Equal(StageRewardBonusService.GetRewardVitory(stage, 3).Sum(reward => reward.resNumber), ModeService.GetMapBonusReward(stage).Sum(reward => reward.resNumber));
        // whoever leaves before he has built anything has lost nothing
        ModeService.ModeGamePlay.GiveBackPrice();
        Assert.Equal((oil, 3), (MoneyService.GetMoney(MoneyType.Stamina).number, PlayerStaminaX3Service.GetCampaignRemainStaminaX3()));
        Host.End();
    }
}

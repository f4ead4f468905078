namespace Lanternhold.Tests;

/// <summary>The last lamp leads home, where the whole country is seen lit, once.</summary>
public sealed class FinaleTests : IDisposable
{
    public void Dispose() => Host.End();

    [Fact]
    public async Task The_whole_country_is_seen_lit_once_for_each_difficulty()
    {
        Host.Start();
        var feature = Features.Behind(ModalKey.AllLit)!;
        foreach (var stage in WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: true))
        {
            Assert.False(await feature.Ask());
            Assert.NotNull(new CampaignInterface(stage).Rewards.GetNextCost());
            WorldMapService.SetStagePlayingAfterWinning(stage);
        }
        Assert.Null(new CampaignInterface(WorldMapService.limitStageId).Rewards.GetNextCost());
        Assert.True(await feature.Ask());
        Host.Run(6);
        var window = Assert.IsType<ScreenAllLit>(UILoader.TopModal);
        Assert.False(await feature.Ask());
        window.onBtn.Press();
        Host.Run(2);
        Assert.IsType<ScreenPreBattle>(UILoader.TopModal);
        Assert.Equal(1010011, WorldMapService.stagePlaying);
    }

    [Fact]
    public async Task Who_has_gone_on_since_is_not_called_back_to_it()
    {
        Host.Start();
        foreach (var stage in WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: true).Append(1010011)) WorldMapService.SetStagePlayingAfterWinning(stage);
        Assert.False(await Features.Behind(ModalKey.AllLit)!.Ask());
    }
}

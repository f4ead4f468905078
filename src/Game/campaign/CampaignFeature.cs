namespace Lanternhold;

/// <summary>The stages of the island.</summary>
sealed class CampaignFeature : Feature
{
    /// <summary>From this win on there are films. Before, the player has other things to find out. Who has seen one keeps them.</summary>
    const int films = 103001;

    public CampaignFeature()
    {
        (Window, Door) = (ModalKey.Island, new(HomeSide.Home, "map", "home", "map"));
        Ways = [.. new[] { QuestGoToType.GoCampaign, QuestGoToType.EasterEggGoCampaign, QuestGoToType.GoCampaignInEvent }.Select(static to => new Way(to, Window: ModalKey.PreBattle))];
        Preview(() => new EnemyNewInfoProperty(11009, 9));
        Preview(() => new BossInfoProperty(100002, 10));
        Preview(() => new HiddenRewardProperty(7, static () => { }));
    }

    public override Task AtStart()
    {
        WaysToPay.IsTooEarly = static way => way == PurchaseType.Ads && !WorldMapService.IsPassed(films) && !AdsService.HasSeenOne;
        return Task.CompletedTask;
    }
}

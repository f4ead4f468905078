namespace Lanternhold;

/// <summary>The stages of the island.</summary>
sealed class CampaignFeature : Feature
{
    public CampaignFeature()
    {
        Window = ModalKey.Island;
        Ways = [.. new[] { QuestGoToType.GoCampaign, QuestGoToType.EasterEggGoCampaign, QuestGoToType.GoCampaignInEvent }.Select(static to => new Way(to, Window: ModalKey.PreBattle))];
        Preview(() => new EnemyNewInfoProperty(11009, 9));
        Preview(() => new BossInfoProperty(100002, 10));
        Preview(() => new HiddenRewardProperty(7, static () => { }));
    }
}

namespace Lanternhold;

/// <summary>The stages of the island.</summary>
sealed class CampaignFeature : Feature
{
    public CampaignFeature()
    {
        Window = ModalKey.Island;
        Preview(() => new EnemyNewInfoProperty(11009, 9));
        Preview(() => new BossInfoProperty(100002, 10));
        Preview(() => new HiddenRewardProperty(7, static () => { }));
    }
}

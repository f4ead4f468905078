namespace Lanternhold;

/// <summary>The stages of the island.</summary>
sealed class CampaignFeature : Feature
{
    public CampaignFeature()
    {
        Window = ModalKey.Island;
        Total(SubjectType.CampaignWin, () => WorldMapService.playerWorldMap.stageInfoDataDict.Values.Sum(stage => stage.passedCount));
        Preview(() => new EnemyNewInfoProperty(11009, 9));
        Preview(() => new BossInfoProperty(100002, 10));
    }
}

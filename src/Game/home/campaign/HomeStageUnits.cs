namespace Lanternhold;

/// <summary>The flags of the stages. They stand beside the road, so that one can ride past; whoever rides up to one, or presses it, is asked whether he wants the battle.</summary>
sealed class HomeStageUnits : HomeMapUnits
{
    const float flag = 1.15f, bossFlag = 1.5f;

    /// <summary>How near he comes to be asked.</summary>
    const float beside = 1.3f, onIt = .5f;

    static readonly string[] won = ["main=blue", "main=purple", "main=crimson"];

    public override IEnumerable<HomeMapUnit> GetUnits(SpawnPointContainer points)
    {
        var (places, hour) = (Assets.Load<HomeMapData>()!.listSpawnPoint, HomeCampaignService.currentDifficulty);
        foreach (var (stage, at) in HomeCampaignService.GetCurrentStageIdList().Zip(places))
        {
            var status = HomeCampaignService.GetStatus(stage, hour);
            yield return new("stage-flag", at, () => StageMark.Pick(stage))
            {
                Size = WorldMapService.GetWorldMapConfigWithStageId(stage).HasBoss ? bossFlag : flag,
                Colours = status switch { StageStatus.Passed => won[(int)hour], StageStatus.Open => "main=orange", _ => "main=slate" },
                Title = WorldMapService.GetFullLocalizeWithoutDiff(stage), IsMetFromAfar = true, Needs = StageMark.WhatOpens(stage),
                // at what is won nobody is asked who only stops near it
                Reach = status == StageStatus.Passed ? onIt : beside,
                // what is won is lit
                Light = status == StageStatus.Passed ? 4 : 0,
            };
        }
    }
}

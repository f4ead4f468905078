namespace Lanternhold.Tests;

/// <summary>A stage of the campaign, played for something else.</summary>
sealed class Practice : IModeGamePlay
{
    readonly WorldMapConfig map;

    public Practice(int stage, ModeRules? rules = null) => (map, Rules) = (WorldMapService.GetWorldMapConfigWithStageId(stage), rules ?? new());

    public override ModeType ModeType => ModeType.DailyChallenge;
    public override IMapConfig GetCurrentWorldMapConfig() => map;
    public override void Replay(Resource? require) { }

    public override async Task InitMap()
    {
        EventGamePlayManager.Emit(EventName.GamePlay.InitGamePlay);
        await StageMap.Load(map);
    }
}

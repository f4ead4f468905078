namespace Lanternhold;

/// <summary>What the player has seen of the country.</summary>
[Kept(DataPlayerType.PlayerHomeMap)]
public sealed class PlayerHomeMap : PlayerRecord
{
    /// <summary>By stage.</summary>
    [Key("0")] public Dictionary<int, HomeMapStageUnlock> stageUnlockDataDict = [];
}

public sealed class HomeMapStageUnlock
{
    /// <summary>1 once he has seen how its land opened, and once the way there was shown to him.</summary>
    [Key("0")] public int isPreviewed;
    /// <inheritdoc cref="isPreviewed"/>
    [Key("1")] public int isPlay;
}

public static class HomeMapService
{
    static HomeMapStageUnlock? Get(int stage) => Player.Get<PlayerHomeMap>().stageUnlockDataDict.GetValueOrDefault(stage);

    static HomeMapStageUnlock Change(int stage)
    {
        var all = Player.Change<PlayerHomeMap>().stageUnlockDataDict;
        return all.TryGetValue(stage, out var known) ? known : all[stage] = new();
    }

    /// <summary>The land of a stage has opened, and the player has not seen it yet. He is asked only once, also if he closes the game meanwhile.</summary>
    public static bool TakeShowPreviewStage(int stage)
    {
        if (Get(stage) is { isPreviewed: > 0 }) return false;
        Change(stage).isPreviewed = 1;
        return true;
    }

    /// <summary>The way to a stage is shown.</summary>
    public static void SetShowPathToNextStage(int stage) { if (Get(stage) is not { isPlay: > 0 }) Change(stage).isPlay = 1; }

    /// <summary>How fast everybody in the country is: as fast as the player lets his battles run.</summary>
    public static float GetSpeedScale() => SettingService.GetRealSpeed();
}

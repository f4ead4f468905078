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
    /// <summary>1 once he has seen how its land opened.</summary>
    [Key("0")] public int isPreviewed;
}

public static class HomeMapService
{
    /// <summary>The land of a stage has opened, and the player has not seen it yet. He is asked only once, also if he closes the game meanwhile.</summary>
    public static bool TakeShowPreviewStage(int stage)
    {
        if (Player.Get<PlayerHomeMap>().stageUnlockDataDict.GetValueOrDefault(stage) is { isPreviewed: > 0 }) return false;
        Player.Change<PlayerHomeMap>().stageUnlockDataDict[stage] = new() { isPreviewed = 1 };
        return true;
    }

    /// <summary>How fast everybody in the country is: as fast as the player lets his battles run.</summary>
    public static float GetSpeedScale() => SettingService.GetRealSpeed();
}

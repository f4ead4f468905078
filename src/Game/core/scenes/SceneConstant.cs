namespace Lanternhold;

/// <summary>Names of the scenes.</summary>
public static class SceneConstant
{
    public const string
        SplashScene = "SplashScene",
        HomeScene = "HomeScene",
        BattleHome = "BattleScene",
        Endless = "EndlessScene",
        MapEditor = "MapEditor",
        PlayEditor = "PlayEditor",
        LoaderScene = "LoadScene",
        SendMail = "SendMail",
        Adventure = "AdventureScene",
        DailyChallenge = "DailyChallengeScene",
        BossGuild = "BossGuildScene",
        Replay = "ReplayScene",
        PetFarm = "PetFarm",
        HomeQuestBattleScene = "HomeQuestBattleScene",
        BossWorld = "BossWorldScene";

    public static bool IsInSceneSplash => Scenes.Active == SplashScene;
    public static bool IsInMapEditor => Scenes.Active == MapEditor;
    public static bool IsInHomeScene => Scenes.Active == HomeScene;

    /// <summary>The battles that count as played: campaign, adventure and daily challenge.</summary>
    public static bool IsInGamePlay => Scenes.Active is BattleHome or Adventure or DailyChallenge;

    /// <summary>What runs the battle of this scene says so itself when it comes.</summary>
    public static SceneObject? Battle { get; set; }

    static SceneConstant() => Host.AtEnd(static () => Battle = null);

    /// <summary>Any battle at all, whatever its scene is named: nothing may take the player out of one.</summary>
    public static bool IsInAnyBattle => Battle.Exists();
}

namespace Lanternhold;

/// <summary>The mode of the guild boss.</summary>
public static class BossGuildModeService
{
    /// <summary>Skills that a boss takes up at the next "BossCheatPhase".</summary>
    public static readonly List<int> idAbilityList = [];

    static BossGuildModeService() => Host.AtEnd(idAbilityList.Clear);
}

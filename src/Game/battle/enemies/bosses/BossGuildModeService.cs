namespace Lanternhold;

/// <summary>For whoever tries a boss out.</summary>
public static class BossGuildModeService
{
    /// <summary>Skills that a boss takes up at the next "BossCheatPhase".</summary>
    public static readonly List<int> idAbilityList = [];

    static BossGuildModeService() => Host.AtEnd(idAbilityList.Clear);
}

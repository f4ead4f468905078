namespace Lanternhold;

/// <summary>All errands of the player.</summary>
public static partial class QuestService
{
    /// <summary>Every list that there is, also those of features that are still closed.</summary>
    public static IEnumerable<PlayerBaseQuest> All => DataPlayer.Records.OfType<PlayerBaseQuest>().OrderBy(list => list.Location);

    /// <summary>Today's, this week's and the long ones.</summary>
    public static PlayerBaseQuest[] Lists => [Player.Get<PlayerDailyQuest>(), Player.Get<PlayerWeeklyQuest>(), Player.Get<PlayerAchievement>()];

    public static int CountWaiting() => Lists.Sum(list => list.CountWaiting());

    public static void ClaimAll() => ClaimAll(Lists);

    /// <summary>Also what another errand waited for, which is paid with these.</summary>
    public static void ClaimAll(PlayerBaseQuest[] lists) { while (lists.Count(static list => list.ClaimAll()) > 0) { } }
}

namespace Lanternhold;

/// <summary>All errands of the player.</summary>
public static class QuestService
{
    /// <summary>Today's, this week's and the long ones.</summary>
    public static PlayerBaseQuest[] Lists => [Player.Get<PlayerDailyQuest>(), Player.Get<PlayerWeeklyQuest>(), Player.Get<PlayerAchievement>()];

    /// <summary>Errands come, as far as the player can do them by now.</summary>
    public static void Begin()
    {
        foreach (var list in Lists.OfType<PlayerRecurringQuest>()) list.Begin();
    }

    public static int CountWaiting() => Lists.Sum(list => list.CountWaiting());

    /// <summary>Leaves for the place where an errand is done.</summary>
    public static async Task QuestGoTo(QuestKind kind)
    {
        UILoader.RemoveAllModals();
        await UILoader.ShowModal(kind.questGoToType is { } feature ? FeatureService.GetWindow(feature) : ModalKey.PreBattle);
    }
}

namespace Lanternhold;

/// <summary>
/// Hears what the player does, from whoever knows it: <c>PublisherService.NotifyListener(SubjectType.UpgradeCard)</c> where the card gets its star.
/// All who listen have counted it when the call returns.
/// </summary>
public static class PublisherService
{
    static List<DeedListener>? listeners;

    static PublisherService() => Host.AtEnd(() => listeners = null);

    /// <summary>Tells that something was done.</summary>
    /// <param name="value">How often, or how much of it.</param>
    /// <param name="line">The list of errands for which it counts; mostly all.</param>
    /// <param name="conditions">What errands can be particular about, such as the rarity of a card, always in the same order.</param>
    public static void NotifyListener(SubjectType subject, int value = 1, QuestLocation line = QuestLocation.All, params ReadOnlySpan<float> conditions)
    {
        foreach (var listener in listeners ??= Family.Members<DeedListener>()) listener.Hear(subject, value, line, conditions);
    }
}

/// <summary>Somebody who wants to know of all that the player does. It is found because it is there.</summary>
public abstract class DeedListener
{
    public abstract void Hear(SubjectType subject, int value, QuestLocation line, ReadOnlySpan<float> conditions);
}

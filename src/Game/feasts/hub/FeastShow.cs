namespace Lanternhold;

/// <summary>What windows of feasts do that show something by themselves, one thing after the other.</summary>
public static class FeastShow
{
    /// <summary>The game of a feast is closed, which the player is told.</summary>
    public static bool IsOver(GameEvent.EventType feast)
    {
        if (EventService.IsRunning(feast)) return false;
        UILoader.ShowNotification("common", "event_has_ended");
        return true;
    }

    /// <summary>Opens another window and waits until the player is back from it, and from all that came of it.</summary>
    public static async Task Visit(this Window window, string key, object? property = null)
    {
        // one that is asked for while others move does not open
        await Wait.Until(static () => !UILoader.IsInTransition, window.WhileAlive);
        await UILoader.ShowModal(key, property);
        await Wait.Until(window.IsInFront, window.WhileAlive);
    }

    /// <summary>
    /// Shows what was won and waits until the player has seen it. Where things go on by themselves it closes after some seconds;
    /// whatever else has opened by then waits for him.
    /// </summary>
    public static async Task ShowPrize(this Window window, IReadOnlyList<Reward> rewards, Func<bool> goesOn, float seconds = 2)
    {
        if (rewards.Count > 0)
        {
            await Wait.Until(static () => !UILoader.IsInTransition, window.WhileAlive);
            RewardsService.ShowToast(rewards, window);
            var end = Time.UnscaledNow + seconds;
            await Wait.Until(() => window.IsInFront() || Time.UnscaledNow >= end && goesOn() && !UILoader.IsInTransition && UILoader.IsCurrentModal(ModalKey.Toast), window.WhileAlive);
            if (!window.IsInFront()) await UILoader.PopModal(ModalKey.Toast);
        }
        await Wait.Until(window.IsInFront, window.WhileAlive);
    }
}

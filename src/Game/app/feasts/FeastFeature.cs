namespace Lanternhold;

/// <summary>
/// A feast of the calendar. While it is on, its banner is the way to it at home, and all that belongs to its <see cref="FeatureType"/>,
/// such as errands and packs, is there; on all other days nobody hears of it.
/// </summary>
/// <param name="banner">Its banner is the template "Prefabs/banner_NAME".</param>
public abstract class FeastFeature(GameEvent.EventType feast, string banner, FeatureType? type = null) : Feature(type)
{
    public GameEvent.EventType Feast => feast;
    public string Banner => $"Prefabs/banner_{banner}";

    public override bool IsOn => EventService.IsActiveEvent(feast);

    public static IEnumerable<FeastFeature> All => Features.All.OfType<FeastFeature>();

    /// <summary>The feast in whose window something stands; elsewhere the one that is on.</summary>
    public static GameEvent.EventType? Around(Component part) =>
        part.Object.GetAbove<Window>()?.Object.Name is { } window && All.FirstOrDefault(one => one.Window == window && one.IsOn) is { Feast: var feast } ? feast : EventService.Current?.EventType;

    /// <summary>What somebody has done by its middle: those who look at its windows see them like that.</summary>
    public virtual void Halfway() { }

    const long week = 7 * TimeUtils.Day;

    /// <summary>It is called out in the week before it begins, and in its last one.</summary>
    public override (long, string)? LookAhead() =>
        EventService.GetTimeTo(feast) is > 0 and < week and var coming ? (coming, Texts.Get("feast", "ahead_begins", EventService.GetName(feast), TimeUtils.Shorten(coming)))
        : EventService.GetDuration(feast) is > 0 and < week and var left ? (left, Texts.Get("feast", "ahead_ends", EventService.GetName(feast), TimeUtils.Shorten(left))) : null;

    /// <summary>The window of its game while there is something to play with, for a feast whose own window only leads there.</summary>
    protected virtual string? Game => null;

    /// <summary>The way in from home. What waits for the player there is his, and what he sees is the game.</summary>
    public async Task Enter()
    {
        var game = EventService.IsRunning(feast) ? Game : null;
        await UILoader.ShowModal(Window, showWithAnimation: game == null);
        // its own window is only seen by who comes back from the game
        var hidden = game != null ? UILoader.TopModal : null;
        hidden?.opacity = 0;
        try { if (game != null) await UILoader.ShowModal(game); }
        finally { hidden?.opacity = 1; }
        EventManager.Emit(EventName.Feasts.Entered);
    }

    /// <summary>It is on, and the player has got so far that he can go there: before that nothing of it comes to him.</summary>
    public static bool IsOpen(GameEvent.EventType feast) => All.Any(one => one.Feast == feast && one is { IsOn: true, IsUnlocked: true });

    /// <summary>The feast that the player can go to now.</summary>
    public static FeastFeature? Now => All.FirstOrDefault(one => one.IsOn && UILoader.CanOpen(one.Window) && one.IsUnlocked);
}

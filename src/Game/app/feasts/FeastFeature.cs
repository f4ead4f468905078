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

    /// <summary>The feast that the player can go to now.</summary>
    public static FeastFeature? Now => Features.All.OfType<FeastFeature>().FirstOrDefault(one => one.IsOn && UILoader.CanOpen(one.Window) && one.IsUnlocked);
}

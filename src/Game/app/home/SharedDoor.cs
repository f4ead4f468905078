namespace Lanternhold;

public static partial class ModalKey { public const string GameMode = "screen_game_mode", Treats = "screen_treats", More = "screen_more"; }

/// <summary>
/// A door at home behind which there are others, so that the country is free to see. A feature goes there by itself: its <see cref="HomeDoor"/> is
/// on that side.
/// </summary>
abstract class SharedDoor : Feature
{
    readonly HomeSide inside;

    protected SharedDoor(HomeSide inside)
    {
        this.inside = inside;
        News = () => Open.Sum(static one => Features.CountRest(one.Window));
    }

    IEnumerable<Feature> Inside => Features.All.Where(feature => feature.Door?.Side == inside && UILoader.CanOpen(feature.Window));

    /// <summary>Those that the player can go to now: the door calls for them.</summary>
    public IEnumerable<Feature> Open => Inside.Where(static one => one.IsMet && one.Door!.IsThere?.Invoke() != false);

    /// <summary>Open with the first of them.</summary>
    public override FeatureType? Needs => Inside.Select(static one => one.Type).OfType<FeatureType>().OrderBy(FeatureService.GetUnlockStage).Cast<FeatureType?>().FirstOrDefault();

    /// <summary>Where only one is open there is nothing to choose, and what he has just been told of he wants to see: he is led right there. Says whether the window of all of them is to open.</summary>
    protected async Task<bool> Choose()
    {
        var open = Open.OrderBy(static one => one is SharedDoor).ToArray();
        if ((Array.Find(open, static one => FeatureService.IsNews(type => Leads(one, type))) ?? (open is [var single] ? single : null)) is not { } only) return true;
        if (only.Door!.MayEnter is not { } mayEnter || await mayEnter()) await UILoader.ShowModal(only.Window);
        return false;
    }

    public bool LeadsTo(FeatureType type) => Inside.Any(one => Leads(one, type));

    /// <summary>What only opens together with it is another place.</summary>
    public static bool Leads(Feature one, FeatureType type) => one is SharedDoor shared ? shared.LeadsTo(type) : one == Features.Of(type);

    // their own doors are not seen at home, where notices come
    public override void AtHome(SceneObject home)
    {
        foreach (var one in Inside)
            if (one.Needs is { } type && FeatureService.IsUnlockFeature(type)) FeatureService.TryAddQueueUnlockFeature(type);
    }
}

/// <summary>All doors at home, also those that have no room there.</summary>
sealed class AllDoors : SharedDoor
{
    public AllDoors() : base(HomeSide.Home) => (Window, Door) = (ModalKey.More, new(HomeSide.None, "signpost", "home", "more") { MayEnter = Choose });

    public override FeatureType? Needs => null;
}

/// <summary>Other ways to fight than the campaign, each with a card.</summary>
sealed class GameModes : SharedDoor
{
    public GameModes() : base(HomeSide.Modes) => (Window, Door) = (ModalKey.GameMode, new(HomeSide.Home, "walk-camp", "home", "modes") { MayEnter = Choose });
}

/// <summary>What is given, won, or offered.</summary>
sealed class Treats : SharedDoor
{
    public Treats() : base(HomeSide.Treats) => (Window, Door) = (ModalKey.Treats, new(HomeSide.Home, "gift", "home", "treats") { MayEnter = Choose });
}

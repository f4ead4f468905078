namespace Lanternhold;

public static partial class ModalKey { public const string GameMode = "screen_game_mode"; }

/// <summary>
/// Other ways to fight than the campaign, each with its door in one window. A mode adds itself: its feature has a <see cref="HomeDoor"/> on the
/// side <see cref="HomeSide.Modes"/>.
/// </summary>
sealed class GameModes : Feature
{
    public GameModes()
    {
        (Window, News) = (ModalKey.GameMode, static () => Inside.Where(static mode => mode.IsMet).Sum(static mode => Features.CountNews(mode.Window)));
        Door = new(HomeSide.Right, "walk-camp", "home", "modes");
    }

    static IEnumerable<Feature> Inside => Features.All.Where(static feature => feature.Door?.Side == HomeSide.Modes && UILoader.CanOpen(feature.Window));

    /// <summary>Open with the first of them.</summary>
    public override FeatureType? Needs => Inside.Select(static mode => mode.Type).OfType<FeatureType>().OrderBy(FeatureService.GetUnlockStage).Cast<FeatureType?>().FirstOrDefault();

    // their own doors are not seen at home, where notices come
    public override void AtHome(SceneObject home)
    {
        foreach (var mode in Inside)
            if (mode.Needs is { } type && FeatureService.IsUnlockFeature(type)) FeatureService.TryAddQueueUnlockFeature(type);
    }
}

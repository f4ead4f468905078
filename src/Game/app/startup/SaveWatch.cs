namespace Lanternhold;

/// <summary>Tells the player when what he does is not being saved, again and again, and when it is over.</summary>
public sealed class SaveWatch : Component
{
    /// <summary>Seconds between two warnings, and until the splash has left the screen.</summary>
    const double Reminder = 60, Splash = 3;

    double next;
    bool isTold;

    public override void OnFrame()
    {
        var isUnsaved = Preferences.IsUnsaved;
        if (SceneConstant.IsInSceneSplash) next = Time.RealNow + Splash;
        if (isUnsaved ? Time.RealNow < next : !isTold) return;
        (isTold, next) = (isUnsaved, Time.RealNow + Reminder);
        UILoader.ShowNotification("common", isUnsaved ? "save_failed" : "save_works");
    }
}

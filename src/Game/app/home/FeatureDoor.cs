namespace Lanternhold;

/// <summary>
/// A button that leads to a feature. Until that is unlocked it is grey and says what opens it; one that leads nowhere is not shown.
/// A feature that has something waiting says so with <see cref="SetWaiting"/>.
/// </summary>
public sealed class FeatureDoor : Button
{
    static readonly Dictionary<string, Func<int>> waiting = [];

    /// <summary>The window behind it.</summary>
    [Field] public string screenKey = "";
    /// <summary>What must be unlocked; nothing for what is always open.</summary>
    [Field] public FeatureType? feature;
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text title = null!;
    [Field] public Element? locked;
    [Field] public Text? opens;
    [Field] public Badge? badge;

    string open = "";

    static FeatureDoor() => Host.AtEnd(waiting.Clear);

    /// <summary>Says how many things wait behind the door of a window. Asked for whenever the home scene is looked at anew.</summary>
    public static void SetWaiting(string screenKey, Func<int> count) => waiting[screenKey] = count;

    bool IsLocked => feature is { } needed && !FeatureService.IsUnlockFeature(needed);

    public override void OnCreate()
    {
        base.OnCreate();
        open = colours;
        Clicked += Enter;
        foreach (var news in (string[])[EventName.Feature.UnlockFeature, EventName.Ui.PopModalHomeCheck, EventName.Ui.CheckHomeNoti]) EventManager.Listen(news, UpdateView);
        UpdateView();
    }

    public override void OnDestroy()
    {
        foreach (var news in (string[])[EventName.Feature.UnlockFeature, EventName.Ui.PopModalHomeCheck, EventName.Ui.CheckHomeNoti]) EventManager.Stop(news, UpdateView);
        base.OnDestroy();
    }

    void UpdateView()
    {
        var isLocked = IsLocked;
        Object.SetActive(isLocked || UILoader.CanOpen(screenKey));
        if (open != "") colours = isLocked ? "main=slate" : open;
        drawing.faded = isLocked;
        title.colour = isLocked ? Tint.Parse("#D9C8F0") : Tint.White;
        locked?.Object.SetActive(isLocked);
        if (opens != null && isLocked) opens.text = StageName(FeatureService.GetUnlockStage(feature!.Value));
        if (badge != null) badge.Count = isLocked ? 0 : waiting.GetValueOrDefault(screenKey)?.Invoke() ?? 0;
    }

    void Enter()
    {
        if (IsLocked) UILoader.ShowNotificationWithIcon(string.Format(Texts.Get("home", "opened_by"), StageName(FeatureService.GetUnlockStage(feature!.Value)), title.text), "lock");
        else UILoader.ShowModal(screenKey).Forget();
    }

    /// <summary>A stage as players call it: 103001 is 3-1.</summary>
    public static string StageName(int stage) => $"{stage / 1000 % 100}-{stage % 1000}";
}

namespace Lanternhold;

/// <summary>The banner of the feast that is on, at home: the way to it. The template is "Prefabs/feast_home".</summary>
public sealed class ButtonEventFeature : NewsButton
{
    [Field(Required = true)] public Element banner = null!;
    [Field(Required = true)] public Text name = null!;
    [Field(Required = true)] public Badge badge = null!;

    FeastFeature? feast;
    SceneObject? shown;

    public override void OnCreate()
    {
        base.OnCreate();
        Clicked += () => feast!.Enter().Forget($"The way to {feast.Feast}");
        BeginLooking();
    }

    protected override void UpdateView()
    {
        var now = FeastFeature.Now;
        Object.SetActive(now != null);
        if (now == null) return;
        if (now.Type is { } type) FeatureService.TryAddQueueUnlockFeature(type);
        if (now != feast) ShowBanner(now);
        badge.Count = NotificationService.Calls(now.Window) ? 1 : 0;
    }

    void ShowBanner(FeastFeature now)
    {
        feast = now;
        shown?.Destroy();
        shown = Assets.Load<Template>(now.Banner)!.Create(banner.Object);
        // its own words are too small here
        name.text = shown.Find("name")!.Get<Text>()!.text;
        foreach (var words in (string[])["name", "motto", "stay"]) shown.Find(words)?.SetActive(false);
    }
}

/// <summary>Makes a text tell how long the feast that is on stays: <c>&lt;Text id="time"&gt;&lt;FeastClock /&gt;&lt;/Text&gt;</c>. Its plate goes when there is none.</summary>
public sealed class FeastClock : Component
{
    long second;

    public override void OnFrame()
    {
        if (TimeService.GetCurrentTimeGmt0() == second) return;
        second = TimeService.GetCurrentTimeGmt0();
        if (FeastFeature.Around(this) is not { } feast) return;
        var runs = EventService.IsRunning(feast);
        Get<Text>()!.text = Texts.Get("feast", runs ? "left" : "stalls_left", TimeUtils.Shorten(runs ? EventService.GetDuration(feast) : EventService.GetExchangeRewardDuration(feast)));
    }
}

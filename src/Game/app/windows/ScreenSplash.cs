namespace Lanternhold;

/// <summary>What the player sees while the game starts: the hill at dusk and how far the start is. It stays until the first scene is ready.</summary>
public sealed class ScreenSplash : Group
{
    /// <summary>Seconds that the first scene takes, with its fixed waits.</summary>
    const float sceneTime = 3.5f;
    const int houses = 6;

    [Field(Required = true)] public Bar slider = null!;
    /// <summary>Runs ahead of the light.</summary>
    [Field(Required = true)] public Image lamp = null!;
    [Field(Required = true)] public Text fakeLoadingTxt = null!, tip = null!, version = null!;
    [Field(Required = true)] public Element progress = null!;
    [Field(Required = true)] public PopupPolicy policy = null!;
    /// <summary>One house after the other gets light as the bar fills.</summary>
    [Field(Required = true)] public Hill hill = null!;

    /// <summary>How much of the bar fills in a second.</summary>
    float speed = .5f;
    float target;
    int percent = -1;

    public ScreenSplash() => stretch = 0;

    public override void OnCreate()
    {
        base.OnCreate();
        new Listeners { { EventName.Ui.UpdateLoading, Load }, { EventName.CloudServices.ForceUpdate, MakeRoom } }.Begin(EventManager, WhileAlive);
        (version.text, tip.text) = (AppVersion.Current, Tips.Next());
    }

    void Load(float amount) => target += amount;

    /// <summary>The window about the update must lie on top.</summary>
    void MakeRoom() => Object.GetAbove<Canvas>()!.order = 0;

    /// <summary>Asks a new player to agree; done when that is settled.</summary>
    public async Task Consent()
    {
        if (PopupPolicy.IsAccepted) return;
        progress.Object.SetActive(false);
        await policy.Ask();
        slider.value = 0;
        progress.Object.SetActive(true);
    }

    /// <summary>The start is over: the rest of the bar fills while the first scene loads, and is full when that is there.</summary>
    public void Finish() => (target, speed) = (1, (1 - slider.value) / sceneTime);

    public override void OnFrame()
    {
        slider.value = Math.Min(target, slider.value + speed * Time.UnscaledDelta);
        hill.Maps = progress.Object.ActiveSelf ? (int)(slider.value * (houses + 1)) : 0;
        lamp.x = 60 + slider.width * slider.value;
        if ((int)(slider.value * 100) == percent) return;
        percent = (int)(slider.value * 100);
        slider.text = U.FormatPercent(percent / 100.0);
        fakeLoadingTxt.text = StatusOf(slider.value);
    }

    /// <summary>What is done at a part of the way.</summary>
    internal static string StatusOf(float part) => Texts.Get("common", part switch { > .97f => "init_success", > .5f => "load_resource", _ => "init_scene" });

    /// <summary>Gives way to the first scene.</summary>
    public void Hide() => Curtain.Change(Object.Root.Destroy);
}

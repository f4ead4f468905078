namespace Lanternhold;

/// <summary>What the player sees while the game starts: the hill at dusk and how far the start is. It stays until the first scene is ready.</summary>
public sealed class ScreenSplash : Group
{
    /// <summary>How much of the bar fills in a second.</summary>
    const float speed = .5f;

    [Field(Required = true)] public Element hill = null!, title = null!;
    [Field(Required = true)] public Bar slider = null!;
    [Field(Required = true)] public Text fakeLoadingTxt = null!;

    float target;
    int percent = -1;

    public ScreenSplash() => stretch = 0;

    public override void OnCreate()
    {
        base.OnCreate();
        EventManager.Listen(EventName.Ui.UpdateLoading, Load);
    }

    public override void OnDestroy()
    {
        EventManager.Stop(EventName.Ui.UpdateLoading, Load);
        base.OnDestroy();
    }

    void Load() => target += EventManager.Read<float>(EventName.Ui.UpdateLoading);

    /// <summary>The start is over: the bar fills while the first scene loads.</summary>
    public void Finish() => target = 1;

    public override void OnFrame()
    {
        // a wide window has less room above the keep
        var wide = Ui.Size.X > Ui.Size.Y;
        hill.Object.LocalScale = new(wide ? .75f : 1);
        title.y = wide ? 6 : 150;

        slider.value = Math.Min(target, slider.value + speed * Time.UnscaledDelta);
        if ((int)(slider.value * 100) == percent) return;
        percent = (int)(slider.value * 100);
        slider.text = $"{percent}\u00a0%";
        fakeLoadingTxt.text = Texts.Get("common", slider.value switch { > .97f => "init_success", > .5f => "load_resource", _ => "init_scene" });
    }

    /// <summary>Fades out and is gone.</summary>
    public void Hide() => Tween.To(this, static view => view.opacity, static (view, value) => view.opacity = value, 0f, .5f).On(Clock.Unscaled).Then(Object.Root.Destroy);
}

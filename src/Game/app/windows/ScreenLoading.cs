namespace Lanternhold;

/// <summary>Covers the change from one scene to the next.</summary>
public sealed class ScreenLoading : Group
{
    const float fadeDuration = .5f, usualTime = 2.2f;

    [Field(Required = true)] public Bar slider = null!;
    [Field(Required = true)] public Text text = null!, tip = null!;
    /// <summary>Rides along with the bar.</summary>
    [Field(Required = true)] public Element rider = null!;

    public ScreenLoading() => stretch = 0;

    /// <summary>Makes one that lives as long as the game, and hands it to whoever changes scenes.</summary>
    public static void Register()
    {
        var layer = new SceneObject("loading");
        layer.Add<Canvas>().order = 90;
        Scenes.Keep(layer);
        if (Assets.Load<Template>("Screen/loading")?.Create(layer, active: false).Get<ScreenLoading>() is { } loading)
            SceneLoadAsync.LoadingScreen = new(loading.Show, loading.Hide);
    }

    void Show(bool isFade)
    {
        Object.SetActive(true);
        (slider.value, opacity) = (0, isFade ? 0 : 1);
        tip.text = Texts.Get("tip", $"tip_{Time.Frame % 12 + 1}");
        if (isFade) Fade(1);
    }

    void Hide(bool isFade)
    {
        slider.value = 1;
        if (isFade) Fade(0).Then(() => Object.SetActive(false));
        else Object.SetActive(false);
    }

    Tween Fade(float to) => Tween.To(this, static view => view.opacity, static (view, value) => view.opacity = value, to, fadeDuration).On(Clock.Unscaled);

    public override void OnFrame()
    {
        // it never quite arrives before the scene does
        slider.value += (1 - slider.value) * Time.UnscaledDelta / usualTime * 2;
        rider.Object.LocalPosition = new((slider.value - .5f) * (slider.width - 100), 0);
        text.text = ScreenSplash.StatusOf(slider.value);
    }
}

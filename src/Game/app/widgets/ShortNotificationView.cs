namespace Lanternhold;

/// <summary>A line that rises over the screen, fades and is gone. A text that takes longer to read stays longer.</summary>
public sealed class ShortNotificationView : Group
{
    [Field(Required = true)] public Text notiText = null!;
    [Field] public Image? icon;
    [Field] public float rise = 150;

    int run;

    public void Show(string text, string iconName = "")
    {
        notiText.text = text;
        if (icon != null) icon.picture = iconName;
        Run(++run).Forget("A notice");
    }

    async Task Run(int mine)
    {
        const float riseTime = 1.5f, fadeTime = 1, perLetter = .03f;
        opacity = 1;
        Object.LocalPosition = Vector2.Zero;
        Object.SetAsLastSibling();
        // the interface counts downwards
        var rising = Object.MoveLocalTo(new(0, -rise), riseTime).On(Clock.Unscaled);
        await Wait.Seconds(Math.Max(1, notiText.text.Length * perLetter), Clock.Unscaled, WhileActive);
        if (mine != run) return;
        var fading = Tween.To(this, static view => view.opacity, static (view, value) => view.opacity = value, 0f, fadeTime).On(Clock.Unscaled);
        await Wait.Seconds(fadeTime, Clock.Unscaled, WhileActive);
        rising.Kill();
        fading.Kill();
        if (mine == run) Object.SetActive(false);
    }
}

namespace Lanternhold;

/// <summary>
/// Tells that a power changed: counts from the old value to the new one, with an arrow up or down. One is seen at a time: what goes on growing adds up.
/// The template is "Prefabs/short_noti_power_change".
/// </summary>
public sealed class ShortNotificationPowerChange : PassingNews
{
    // the gain is to be read whole: it runs out quickly, when it has been seen
    const float before = 1.6f, counting = .3f, after = .7f, fading = .5f;

    [Field(Required = true)] public Text notiText = null!, textIncreaseAmount = null!;
    [Field(Required = true)] public Image arrow = null!;

    static ShortNotificationPowerChange? shown;

    float from, to;

    public void Show(float currentValue, float oldValue)
    {
        var last = shown;
        (shown, from, to) = (this, oldValue, currentValue);
        if (last != null && last.to > last.from == to > from) from = last.from;
        last?.Object.SetActive(false);
        Run(to, from).Forget("A change of power");
    }

    public override void OnDisable()
    {
        if (shown == this) shown = null;
        base.OnDisable();
    }

    async Task Run(float current, float old)
    {
        var up = current > old;
        (arrow.picture, arrow.colours) = up ? ("up", "main=green") : ("down", "main=red");
        Count(0);
        await Begin();
        await Wait.Seconds(before, Clock.Unscaled, WhileActive);
        Tween.Run(this, 0f, 1f, counting, Count).On(Clock.Unscaled);
        await Wait.Seconds(counting + after, Clock.Unscaled, WhileActive);
        await Fade(fading);

        void Count(float part)
        {
            notiText.text = U.FormatAmount(float.Lerp(old, current, part));
            var left = MathF.Round(Math.Abs(current - old) * (1 - part));
            arrow.Object.SetActive(left > 0);
            textIncreaseAmount.text = left > 0 ? $"{(up ? "+" : "-")}{U.FormatAmount(left)}" : "";
        }
    }
}

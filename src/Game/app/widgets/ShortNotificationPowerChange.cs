namespace Lanternhold;

/// <summary>
/// Tells that a power changed: counts from the old value to the new one, with an arrow up or down. One is seen at a time: what goes on growing adds up.
/// The template is "Prefabs/short_noti_power_change".
/// </summary>
public sealed class ShortNotificationPowerChange : PassingNews
{
    // the gain is to be read whole: it runs out quickly, when it has been seen
    const float rise = 250, belowName = 140, wideRise = 382, rising = 1, before = .6f, counting = .3f, after = .7f, fading = .5f;

    /// <summary>Its middle, from the right edge of a full wide window, how small it is to fit there, and what it leaves free at an edge.</summary>
    const float beforePurse = 818, small = .84f, edge = 12;

    [Field(Required = true)] public Text notiText = null!, textIncreaseAmount = null!;
    [Field(Required = true)] public Image arrow = null!;

    /// <summary>How far below its usual place it stays at home, where banners and what can be taken lie above.</summary>
    const float home = 210, wideHome = -120;

    static ShortNotificationPowerChange? shown;

    float from, to;

    public void Show(float currentValue, float oldValue)
    {
        var last = shown;
        (shown, from, to) = (this, oldValue, currentValue);
        if (last != null && last.to > last.from == to > from) from = last.from;
        last?.Object.SetActive(false);
        Run(to, from, rises: last == null).Forget("A change of power");
    }

    public override void OnDisable()
    {
        if (shown == this) shown = null;
        base.OnDisable();
    }

    async Task Run(float current, float old, bool rises)
    {
        var up = current > old;
        // over a wide window it is in its place at once: on its way there it would lie on what is pressed next
        var window = Wide.IsNow ? UILoader.TopModal : null;
        var (isOver, isHome) = (window != null, UILoader.TopModal == null && !SceneConstant.IsInAnyBattle);
        // a full window has room between its title and the money, others in the corner beside them
        var rests = isOver ? new Vector2(window!.motion == Motion.Side ? Ui.Size.X / 2 - beforePurse : (width - Ui.Size.X) / 2 + edge, -wideRise) : new Vector2(0, isHome ? Wide.IsNow ? wideHome : home : UILoader.TopModal == null ? -belowName : -rise);
        Object.LocalScale = new(isOver ? small : 1);
        (opacity, Object.LocalPosition) = (1, rises && !isOver && !isHome ? default : rests);
        (arrow.picture, arrow.colours) = up ? ("up", "main=green") : ("down", "main=red");
        textIncreaseAmount.Object.SetActive(true);
        Count(0);
        Object.MoveLocalTo(rests, rising).On(Clock.Unscaled);
        await Wait.Seconds(rising + before, Clock.Unscaled, WhileActive);
        Tween.Run(this, 0f, 1f, counting, Count).On(Clock.Unscaled).Then(() => textIncreaseAmount.Object.SetActive(false));
        await Wait.Seconds(counting + after, Clock.Unscaled, WhileActive);
        this.FadeTo(0, fading).On(Clock.Unscaled);
        await Wait.Seconds(fading, Clock.Unscaled, WhileActive);
        Object.SetActive(false);

        void Count(float part)
        {
            notiText.text = U.FormatAmount(float.Lerp(old, current, part));
            textIncreaseAmount.text = $"{(up ? "+" : "-")}{U.FormatAmount(Math.Abs(current - old) * (1 - part))}";
        }
    }
}

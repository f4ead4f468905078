namespace Lanternhold;

/// <summary>
/// A line that says something in passing. The newest stands lowest and pushes the others up.
/// A text that takes longer to read stays longer, but not longer than the window in which it was said.
/// </summary>
public sealed class ShortNotificationView : Group
{
    /// <summary>In a battle one at a time.</summary>
    static int Most => SceneConstant.IsInAnyBattle ? 1 : 3;

    const float riseTime = .18f, stay = 1.6f, perLetter = .03f, fadeTime = .2f, step = 124, rise = 40;

    [Field(Required = true)] public Text notiText = null!;
    [Field] public Image? icon;

    /// <summary>Those that are seen, the oldest first.</summary>
    static readonly List<ShortNotificationView> shown = [];

    /// <summary>From the lower edge of an upright battle: below the hold, above the thumbs and what they press.</summary>
    const float thumbs = 474;

    /// <summary>From the upper edge, where a wide window and a battle have their ribbon, and where an upright one has it: below would be buttons, prices and rewards.</summary>
    const float ribbon = 84, uprightRibbon = 190;

    /// <summary>From the left and lower edge of a wide battle: what can be built lies around the middle.</summary>
    static readonly Vector2 corner = new(24, 236);

    /// <summary>What is said while a window comes or goes belongs to the next one.</summary>
    const float settles = .4f;

    const float gap = 4;

    /// <summary>Where somebody says something that is to be read to its end: notices lie above that, and above greater news.</summary>
    public static Func<Rect>? Said { get; set; }

    /// <summary>The same for what somebody offers to be pressed.</summary>
    public static Func<Rect>? Offered { get; set; }

    static ShortNotificationView() => Host.AtEnd(static () => Said = Offered = null);

    /// <summary>The lowest first: what makes room for it may come to lie on the next.</summary>
    static IEnumerable<Rect> Others => new[] { Said?.Invoke() ?? default, Offered?.Invoke() ?? default, PassingNews.Taken }.OrderByDescending(static other => other.Bottom);

    double until, since;

    /// <summary>How long it is still to be read, once the window has gone that came over it.</summary>
    double rest;
    float taken;

    /// <summary>The foremost window when it was said.</summary>
    Window? over;

    /// <summary>How far from its usual place it stands.</summary>
    Vector2 off;

    public void Show(string text, string iconName = "")
    {
        // the same once more only stays longer
        if (shown.Count > 0 && shown[^1] is { } last && last != this && last.notiText.text == text)
        {
            last.until = Time.UnscaledNow + stay;
            // it may have begun to fade
            last.opacity = 1;
            Object.SetActive(false);
            return;
        }
        notiText.text = text;
        (notiText.align, notiText.stretch) = iconName == "" ? (Align.Centre, new Edges(40, 12, 40, 12)) : (Align.Left, new Edges(114, 12, 28, 12));
        if (icon != null) icon.picture = iconName;
        (since, rest) = (Time.UnscaledNow, 0);
        until = since + stay + text.Length * perLetter;
        FindPlace();
        shown.Remove(this);
        shown.Add(this);
        if (shown.Count > Most) shown[0].Object.SetActive(false);
        for (var i = 0; i < shown.Count - 1; i++) shown[i].GoTo(-step * (shown.Count - 1 - i));
        Object.SetAsLastSibling();
        (opacity, Object.LocalPosition) = (0, off + new Vector2(0, rise));
        this.FadeTo(1, riseTime).On(Clock.Unscaled);
        GoTo(0);
    }

    void FindPlace()
    {
        over = UILoader.TopModal;
        Object.LocalPosition = default;
        var usual = OnWindow.Centre / Screen.Scale;
        off = (Wide.IsNow, over != null) switch
        {
            (true, true) => new Vector2(usual.X, ribbon) - usual,
            (true, false) when SceneConstant.IsInAnyBattle => new Vector2(corner.X + width / 2, Ui.Size.Y - corner.Y) - usual,
            (false, true) => new Vector2(usual.X, SceneConstant.IsInAnyBattle ? ribbon : uprightRibbon) - usual,
            (false, false) when SceneConstant.IsInAnyBattle => new Vector2(usual.X, Ui.Size.Y - thumbs) - usual,
            _ => default,
        };
        var own = OnWindow;
        own = Rect.Between(own.Min + off * Screen.Scale, own.Max + off * Screen.Scale);
        taken = 0;
        foreach (var other in Others)
        {
            taken += other.Top;
            if (!own.Overlaps(other)) continue;
            var up = (own.Bottom - other.Top) / Screen.Scale + gap;
            // where there is no room above, it lies where it would without a window
            off = up < own.Top / Screen.Scale ? off - new Vector2(0, up) : default;
            if (off == default) continue;
            var higher = new Vector2(0, up * Screen.Scale);
            own = Rect.Between(own.Min - higher, own.Max - higher);
        }
    }

    /// <summary>
    /// Another window is foremost now. What was said outside of any waits until it has gone. In a battle all only makes room for it:
    /// the sheet of a building comes and goes as the hero rides.
    /// </summary>
    void Leave()
    {
        if (over == null && !SceneConstant.IsInAnyBattle && (rest > 0 || Time.UnscaledNow - since > settles))
        {
            if (rest == 0) rest = Math.Max(stay, until - Time.UnscaledNow);
            until = Time.UnscaledNow + rest;
            opacity = 0;
            return;
        }
        if (over != null && !SceneConstant.IsInAnyBattle && Time.UnscaledNow - since > settles)
        {
            over = UILoader.TopModal;
            until = Math.Min(until, Time.UnscaledNow);
            return;
        }
        Move();
    }

    void Move()
    {
        FindPlace();
        var above = -step * (shown.Count - 1 - shown.IndexOf(this));
        Object.LocalPosition = off + new Vector2(0, above);
        GoTo(above);
    }

    void GoTo(float y) => Object.MoveLocalTo(off + new Vector2(0, y), riseTime).On(Clock.Unscaled);

    public override void OnFrame()
    {
        if (UILoader.TopModal != over) Leave();
        else if (rest > 0)
        {
            (rest, opacity) = (0, 1);
            // home has gone, too, and what was said there with it
            if (SceneConstant.IsInAnyBattle) Object.SetActive(false);
        }
        else if (Others.Sum(static other => other.Top) is > 0 and var now && now != taken) Move();
        var left = (float)(until - Time.UnscaledNow);
        if (left < 0) opacity = 1 + left / fadeTime;
        if (left < -fadeTime) Object.SetActive(false);
    }

    public override void OnDisable()
    {
        shown.Remove(this);
        base.OnDisable();
    }
}

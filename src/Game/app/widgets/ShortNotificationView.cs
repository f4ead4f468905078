namespace Lanternhold;

/// <summary>
/// A line that says something in passing. A text that takes longer to read stays longer, but not longer than the window in which it was said.
/// </summary>
public sealed class ShortNotificationView : Group
{
    const float stay = 1.6f, perLetter = .035f, fadeTime = .2f;

    /// <summary>Seconds after which it was read, and need not come again after a window; and for which it waits for that at the most.</summary>
    const float enough = 1.2f, stale = 12;

    [Field(Required = true)] public Text notiText = null!;
    [Field] public Image? icon;
    [Field(Required = true)] public Panel panel = null!;

    /// <summary>Those that are there, the oldest first.</summary>
    static readonly List<ShortNotificationView> shown = [];

    /// <summary>What is said while a window comes or goes belongs to the next one.</summary>
    const float settles = .4f;

    double until, since;
    float read;

    /// <summary>How long it is still to be read, once the window has gone that came over it.</summary>
    double rest;

    /// <summary>The foremost window when it was said, and whether that had the player to itself.</summary>
    Window? over;
    bool isCovered;

    /// <summary>It tells how keys lead through that window, and is of no use after it.</summary>
    [Field] public bool isOfKeys;

    /// <summary>As it is made, and how much higher it is for a third line.</summary>
    float made;
    const float third = 48;

    Sentence? own;
    Sentence place => own ??= new(this, isOfKeys ? Floats.Keys : Floats.Notice);

    static ShortNotificationView() => Host.AtEnd(shown.Clear);

    public override void OnCreate() => made = height;

    public void Show(string text, string iconName = "", (string Title, string Text)? more = null)
    {
        // what can only be read takes no press
        if (more is var (title, about)) panel.Touch.Click = _ => TooltipView.Show(panel, title, about, TooltipView.UntilPressed);
        // the same once more only stays longer
        if (shown.Count > 0 && shown[^1] is { } last && last != this && last.notiText.text == text)
        {
            last.until = Time.UnscaledNow + stay;
            Object.SetActive(false);
            return;
        }
        notiText.text = text;
        (notiText.align, notiText.stretch) = iconName == "" ? (Align.Centre, new Edges(40, 12, 40, 12)) : (Align.Left, new Edges(114, 12, 28, 12));
        height = made;
        if (!isOfKeys && notiText.Lines > 2) height += third;
        if (icon != null) icon.picture = iconName;
        (since, rest, read, over, isCovered, opacity) = (Time.UnscaledNow, 0, 0, UILoader.TopModal, UILoader.IsCovered, 0);
        until = since + stay + text.Length * perLetter;
        place.Forget();
        shown.Remove(this);
        shown.Add(this);
        // it may answer a press
        if (shown.Count > 1 && (isCovered || shown[0].read > enough)) shown[0].Object.SetActive(false);
        Object.SetAsLastSibling();
    }

    /// <summary>
    /// Another window is foremost now, and what was said over the last one has gone with it. What was said outside of any waits until it has gone.
    /// The sheet of a building in a battle changes nothing: it comes and goes as the hero rides.
    /// </summary>
    void Leave()
    {
        var isSettled = Time.UnscaledNow - since > settles;
        if (!isOfKeys && (SceneConstant.IsInAnyBattle && !isCovered && !UILoader.IsCovered || !isSettled && rest == 0)) (over, isCovered) = (UILoader.TopModal, UILoader.IsCovered);
        else if (over != null || read > enough) (over, until) = (UILoader.TopModal, Math.Min(until, Time.UnscaledNow));
        else
        {
            if (rest == 0) rest = Math.Max(stay, until - Time.UnscaledNow);
            until = Time.UnscaledNow + rest;
        }
    }

    /// <summary>Takes away what is being said; false when nothing is.</summary>
    public static bool Hush()
    {
        var said = shown.FindAll(static one => one.opacity > 0);
        foreach (var one in said) one.until = Math.Min(one.until, Time.UnscaledNow);
        return said.Count > 0;
    }

    /// <summary>That is no longer true.</summary>
    public static void TakeBack(string text) { foreach (var one in shown) if (one.notiText.text == text) one.until = Math.Min(one.until, Time.UnscaledNow); }

    public override void OnLateFrame()
    {
        if (UILoader.TopModal != over) Leave();
        else if (rest > 0)
        {
            rest = 0;
            // home has gone, too, and what was said there with it
            if (SceneConstant.IsInAnyBattle) Object.SetActive(false);
        }
        if (rest > 0)
        {
            opacity = 0;
            if (Time.UnscaledNow > since + stale) Object.SetActive(false);
            return;
        }
        place.Lay();
        // what is said of the keys has been read by whoever uses them
        if (isOfKeys && Ui.IsLed) until = Math.Min(until, Time.UnscaledNow);
        if (place.Seen == 0) until += Time.UnscaledDelta;
        read += place.Seen * Time.UnscaledDelta;
        var left = (float)(until - Time.UnscaledNow);
        opacity = place.Seen * Math.Clamp(1 + left / fadeTime, 0, 1);
        if (left < -fadeTime || place.IsLate) Object.SetActive(false);
    }

    public override void OnDisable()
    {
        shown.Remove(this);
        base.OnDisable();
    }
}

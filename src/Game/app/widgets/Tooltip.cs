namespace Lanternhold;

/// <summary>
/// Tells more about the element that it stands in, when that is held or pointed at for a while:
/// <c>&lt;Tooltip title="@card/name" text="@card/about" /&gt;</c>
/// </summary>
public sealed class Tooltip : Component
{
    [Field] public string title = "", text = "";
    /// <summary>A short word in a corner, in colours of its own.</summary>
    [Field] public string tag = "", tagColours = "main=purple";

    /// <summary>Title and text that are only known when they are asked for.</summary>
    public Func<(string Title, string Text)>? Tell;

    TooltipView? view;

    public override void OnCreate() => Get<Element>()!.Touch.Hint += Show;

    void Show(bool isShown)
    {
        if (Tell != null) (title, text) = Tell();
        if (!isShown) End();
        else if (title != "" || text != "") view = TooltipView.Show(Get<Element>()!, title, text, tag, tagColours);
    }

    public override void OnDisable() => End();

    // the panel belongs to the next one who is pointed at
    void End()
    {
        view?.Object.SetActive(false);
        view = null;
    }
}

/// <summary>A panel that points at something: below it in the upper part of the window, else above it, where it hides the least. The template is "Prefabs/tooltip".</summary>
public sealed class TooltipView : Group
{
    const float distance = 34, upper = .45f, column = .8f;

    /// <summary>So far from a corner of the panel its tip stays, so many degrees it leans at most, and so much farther than usual what it points at may be.</summary>
    const float rim = 30, leans = 50, between = 60;

    /// <summary>Beside a tag. With a title alone it is one small word.</summary>
    const float titleWidth = 400;
    static readonly Vector2 whole = new(660, 236), word = new(420, 92);

    /// <summary>So many lines have room below the title, as high as this each and together; where they are broken they take a little more.</summary>
    const int most = 3;
    const float line = 38, words = 124, broken = 1.1f;

    [Field(Required = true)] public Text title = null!, text = null!, tag = null!;
    [Field(Required = true)] public Panel tagPanel = null!;
    [Field(Required = true)] public Image tip = null!;

    public static TooltipView? Show(Element about, string title, string text, string tag = "", string tagColours = "") => Show(about.OnWindow, title, text, tag, tagColours);

    /// <summary>About something in the world at which the mouse rests, until that hides it. Nobody has asked for it, so it is small, and lies at its own part of the window, or over nothing.</summary>
    public static TooltipView? Point(Rect place, string title, string text)
    {
        const float small = .85f;
        if (Show(place, title, text, "", "") is not { } view) return null;
        (view.place.IsSpare, view.place.Scale, view.Object.LocalScale, view.place.About) = (true, small, new(small), default);
        var needs = Math.Max(view.text.LineWidth * broken, Fonts.Measure(FontFace.Title, TextStyle.Get("number").Size, title)) + view.width - view.text.width;
        view.width = Math.Min(view.width, needs);
        return view;
    }

    /// <summary>For some seconds, about what was pressed. The next such word takes its place, and a window that opens ends it.</summary>
    public static void Show(Element about, string title, string text, float seconds) => Show(about.OnWindow, title, text, seconds);

    /// <summary>The same about something in the world.</summary>
    public static void Show(Vector2 place, string title, string text, float seconds)
    {
        var at = Camera.ToWindow(place);
        Show(new Rect(at.X, at.Y, 0, 0), title, text, seconds);
    }

    /// <summary>What was pressed does it after all.</summary>
    public static void Hush() { if (pressed.Exists()) pressed.Object.SetActive(false); }

    /// <summary>It stays until the player presses anything.</summary>
    public static bool IsRead => pressed is { IsActive: true } && said.UntilPressed && UILoader.TopModal == window;

    /// <summary>The same about a part of the window.</summary>
    public static void Show(Rect about, string title, string text, float seconds)
    {
        Hush();
        (pressed, window) = (Show(about, title, text, "", ""), UILoader.TopModal);
        said = (seconds == UntilPressed, Time.UnscaledNow);
        if (!said.UntilPressed) PoolService.Despawn(pressed, seconds, clock: Clock.Unscaled);
    }

    /// <summary>Instead of seconds: it stays until the player presses anything.</summary>
    public const float UntilPressed = float.PositiveInfinity;

    readonly Floating place;
    Rect about;

    public TooltipView() => place = new(this, Floats.Answer);

    static TooltipView? pressed;
    static Window? window;
    static (bool UntilPressed, double Since) said;
    static TooltipView() => Host.AtEnd(() => (pressed, window, said) = (null, null, default));

    public override void OnFrame()
    {
        base.OnFrame();
        if (this == pressed && (UILoader.TopModal != window || said.UntilPressed && Input.PressedAt > said.Since)) Object.SetActive(false);
    }

    public override void OnDisable()
    {
        if (this == pressed) pressed = null;
        base.OnDisable();
    }

    static TooltipView? Show(Rect about, string title, string text, string tag, string tagColours)
    {
        if (UILoader.Overlay<TooltipView>("tooltip") is not { } view) return null;
        (view.title.text, view.text.text, view.tag.text, view.tagPanel.colours) = (title, text, tag, tagColours);
        view.tagPanel.Object.SetActive(tag != "");
        var lines = Math.Clamp((int)MathF.Ceiling(view.text.LineWidth * broken / view.text.width), 1, most);
        // one word is no larger than it must be
        var size = text == "" ? word with { X = Math.Min(word.X, Fonts.Measure(FontFace.Title, TextStyle.Get("number").Size, title) * broken + 2 * view.title.x) } : whole with { Y = whole.Y - (most - lines) * line };
        view.text.height = size.Y - whole.Y + words;
        (view.width, view.height, view.title.width) = (size.X, size.Y, tag == "" ? size.X - 2 * view.title.x : titleWidth);
        view.Object.SetAsLastSibling();
        (view.about, view.opacity) = (about, 0);
        view.place.About = about.Grow(distance * Screen.Scale);
        (view.place.IsSpare, view.place.Scale, view.Object.LocalScale) = (false, 1, Vector2.One);
        view.place.Forget();
        return view;
    }

    public override void OnLateFrame()
    {
        var (at, size) = (about.Centre / Screen.Scale, Inside.Size * place.Scale);
        // beside the middle of the window it leaves that free; what it tells of may lie beyond the window
        var isBelow = at.Y < Ui.Size.Y * upper;
        var away = (about.Height / Screen.Scale + size.Y) / 2 + distance + 1;
        // buttons of a wide window stand below each other along its right side
        var isBeside = Wide.IsNow && UILoader.TopModal == null && at.X > Ui.Size.X * column;
        var lies = place.Lay(at + (place.IsSpare ? default : isBeside ? new(-(about.Width / Screen.Scale + size.X) / 2 - distance - 1, 0) : new Vector2(0, isBelow ? away : -away)));
        opacity = place.Seen;
        isBelow = lies.Y > at.Y;
        var off = at - lies;
        if (isBeside && off.X > size.X / 2)
        {
            // it leans towards a button that lies a little higher or lower; with another one between them it would point at that
            var (high, gap) = (Math.Clamp(off.Y, rim - size.Y / 2, size.Y / 2 - rim), off.X - size.X / 2);
            var lean = MathF.Atan2(off.Y - high, gap) * 180 / MathF.PI;
            tip.Object.SetActive(MathF.Abs(lean) < leans && gap - about.Width / 2 / Screen.Scale < distance + between);
            (tip.x, tip.y, tip.Object.LocalScale, tip.Object.LocalRotation) = (size.X / 2 + 14, high, Vector2.One, 90 - lean);
            return;
        }
        tip.Object.LocalRotation = 0;
        tip.Object.SetActive(!place.IsSpare && MathF.Abs(off.Y) > size.Y / 2 && MathF.Abs(off.X) < size.X / 2);
        tip.x = Math.Clamp(off.X, 60 - size.X / 2, size.X / 2 - 60);
        // the drawing points down
        tip.Object.LocalScale = new(1, isBelow ? -1 : 1);
        tip.y = isBelow ? -size.Y / 2 - 14 : size.Y / 2 + 14;
    }
}

using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// A surface to press. Its text, drawing and price it lays out by itself; more elements can lie in it.
/// It goes down at once; let go, it swells for a moment and acts while it does.
/// </summary>
public class Button : Panel
{
    const float Drop = 7, PulseTime = .16f, ActTime = .05f;

    /// <summary>Seconds in which a price is read that has leapt up, and how small it begins.</summary>
    const float Reading = .7f, Small = .3f;

    const string Grey = "main=grey";

    /// <summary>Size of the other price beside the first, and the room between them.</summary>
    const float Minor = .8f, Between = 16;

    readonly Lettering label = new(), cost = new(), otherCost = new(), between = new();
    /// <summary>The finger lies on it.</summary>
    bool down;
    float pulse = 1;
    bool pulsing;
    double clicked = double.MinValue;
    /// <summary>Since when, and for how many seconds, it waits until what it offers now is read; and when a press has first found it so, if that one may be followed by another.</summary>
    (double Since, float Seconds, double? Found) rest = (double.MinValue, 0, null);

    [Field] public string text = "";
    [Field(Names = typeof(TextStyle))] public string textStyle = "button";
    /// <summary>A drawing on the left of the text; without a text in the middle.</summary>
    [Field(Names = typeof(Picture))] public string icon = "";
    [Field] public string iconColours = "";
    /// <summary>What it costs, with the drawing of the money: on the right of a wide button, below the text of a narrow one.</summary>
    [Field] public string price = "";
    [Field(Names = typeof(Picture))] public string coin = "";
    /// <summary>Its text is the price.</summary>
    [Field] public bool costs;
    /// <summary>What it may cost instead, smaller and beside the price of a narrow button.</summary>
    [Field] public string otherPrice = "";
    [Field(Names = typeof(Picture))] public string otherCoin = "";
    /// <summary>The word between both: "or".</summary>
    [Field] public string otherwise = "";
    /// <summary>Name of the sound of a press; empty for silence.</summary>
    [Field(Names = typeof(Sound))] public string sound = "";
    /// <summary>Pressed by Enter.</summary>
    [Field] public bool main;
    /// <summary>It closes its window, or leads to another one in its place: keys come there last, and the mark never by itself where there was anything else.</summary>
    [Field] public bool leaves;
    /// <summary>It only tells more of what it shows.</summary>
    [Field] public bool explains;
    /// <summary>It only chooses what the main button then acts on: keys go on there.</summary>
    [Field] public bool chooses;
    /// <summary>A letter or digit that presses it; Space, Enter and Escape are heard by whoever knows what they mean. It stands on a corner for those who have a keyboard.</summary>
    [Field] public Key key;
    /// <summary>The right mouse button does the same, wherever the mouse is; that too is heard by whoever knows.</summary>
    [Field] public bool byRight;
    /// <summary>The key stands on the lower corner, since something else lies above.</summary>
    [Field] public bool keyBelow;

    /// <summary>The chosen one of several: it stands out with a ring.</summary>
    public bool IsRinged { get; set { field = value; Object.LocalPosition = new(0, value ? -4 : 0); } }

    /// <summary>The same, in a way of its own. Who comes to them by keys from elsewhere begins there.</summary>
    public virtual bool IsChosen { get => IsRinged; set => IsRinged = value; }

    /// <summary>Something new waits behind it: who rides comes there first with Tab.</summary>
    public virtual bool Calls => GivesAtOnce;

    /// <summary>Something is to be had right here: who rides comes there before all doors.</summary>
    public bool GivesAtOnce { get; set; }

    /// <summary>Its text had no room when it was last drawn.</summary>
    public bool Squeezed => label.Squeezed || cost.Squeezed;

    /// <summary>What it does: add with +=, replace all with =.</summary>
    public Action? Clicked;

    /// <summary>The digits press them, in their order.</summary>
    public static void Number(IEnumerable<Button> buttons) { foreach (var (number, button) in buttons.Take(4).Index()) button.key = Key.D1 + number; }

    /// <summary>It offers something else at another price: a press that was meant for the last offer does not buy this one. It looks asleep for so long.</summary>
    public void Rest() => rest = (Time.UnscaledNow, FirstSight.Surprise, null);

    /// <summary>It has come by itself, perhaps below a finger that meant something else: that one only finds it there. Who presses once more, or a key, means it.</summary>
    public void RestLightly(float seconds) => rest = (Time.UnscaledNow, seconds, double.PositiveInfinity);

    bool IsMeant => rest.Found is { } found && (Input.IsByKeys || !FirstSight.IsNew(found, FirstSight.Reaction));

    /// <summary>
    /// What it costs now. When that changes below a finger that has only just pressed, each further press counts as soon as somebody can have seen it.
    /// One that can be held does the same again and again, and stops him only when the price leaps up.
    /// </summary>
    public float Cost
    {
        get;
        set
        {
            const float leap = 2;
            var (isFar, isCalled) = (value >= field * leap, field > 0 && FirstSight.IsNew(clicked, FirstSight.Surprise));
            if (isCalled && (Touch.Hold == null ? value != field : isFar)) rest = (Time.UnscaledNow, isFar ? Reading : FirstSight.Reaction, null);
            field = value;
        }
    }

    bool IsResting => IsPaid && FirstSight.IsNew(rest.Since, rest.Seconds);

    /// <summary>A press has made it far dearer: it is grey until that is read.</summary>
    bool IsLeaping => rest.Seconds == Reading && IsResting;

    /// <summary>There is nothing to be had now; a press says why.</summary>
    internal bool IsGrey => colours == Grey;

    /// <summary>A press costs something.</summary>
    public bool IsPaid => costs || price != "";

    /// <summary>Does at once what a click does, also when it could not be pressed.</summary>
    public void Click() => Clicked?.Invoke();

    // the drawing of a wide button has a pressed form; all others shrink a little
    bool Sinks => picture == "button";
    private protected override float Pulse => down && !Sinks ? .95f : pulse;
    private protected override float Sink => down && Sinks ? Drop : 0;

    public override Key PressedBy => key;
    public override bool Explains => explains || icon == "info" && text == "";
    internal override bool Reacts => true;
    internal override bool IsControl => Clicked != null || base.IsControl;
    internal override void OnDown(in PointerEvent e) { down = true; base.OnDown(e); }
    internal override void OnUp(in PointerEvent e) { down = false; base.OnUp(e); }

    internal override void OnClick(in PointerEvent e)
    {
        base.OnClick(e);
        Press();
    }

    /// <summary>Presses it as the player would.</summary>
    public void Press()
    {
        // a second press in the same moment is no second purchase
        if (pulsing) return;
        // nor does a double click pay where the first one found no price
        if (!IsPaid) Rest();
        else if (IsResting && !IsMeant)
        {
            if (rest.Found is { } found) rest.Found = Math.Min(found, Time.UnscaledNow);
            // nobody can have read yet what it costs now
            Refuse();
            if (price != "") Ui.Unread?.Invoke(this);
            return;
        }
        clicked = Time.UnscaledNow;
        var question = Ui.Question?.Invoke(this);
        if (sound != "" && question == null) Ui.Sound?.Invoke(sound);
        Swell(question ?? Clicked).Forget($"The click of {this} failed");
    }

    async Task Swell(Action? act)
    {
        pulsing = true;
        try
        {
            for (var time = Time.Step; time < PulseTime; time += Time.Step)
            {
                pulse = 1 + .06f * MathF.Sin(time / PulseTime * MathF.PI);
                await Wait.Frames(1, WhileActive);
                if (time < ActTime) continue;
                var now = act;
                act = null;
                // of two fingers the first one counts
                if (Ui.TakesInput) now?.Invoke();
            }
        }
        finally { (pulse, pulsing) = (1, false); }
    }

    protected internal override void Draw(Brush brush, Vector2 size)
    {
        var awake = tint;
        if (!IsLeaping && IsResting) tint *= asleep;
        DrawFace(brush, size);
        tint = awake;
        if (!Input.IsMouse) return;
        // beside a round one, where none of its parts covers it
        if (byRight && !Input.IsByKeys) KeyCap.Draw(brush, KeyCap.Right, size * new Vector2(.06f, .85f));
        // below a round one, on the corner of the others
        else if (key != Key.None && Input.HasKeys && !Keys.IsForOther(key, this)) KeyCap.Draw(brush, key, picture == "button-round" ? new(size.X / 2, size.Y - 4) : new(size.X - 12, keyBelow ? size.Y + 4 : -4));
    }

    void DrawFace(Brush brush, Vector2 size)
    {
        var (grey, shift) = (IsGrey || IsLeaping, Sink);
        if (IsRinged && !Keys.LiesBelow(this)) Keys.DrawChoice(brush, size);
        if (shift > 0 || IsLeaping) brush.Stretch(Pictures.Get(shift > 0 ? "button-pressed" : picture, grey ? Grey : colours), new(0, 0, size.X, size.Y), tint, slice);
        else base.Draw(brush, size);
        var (left, top, right, bottom) = (24f, 8 + shift, size.X - 24, size.Y - 20 + shift);
        var middle = (top + bottom) / 2;
        TextStyle Look(string style) => grey ? TextStyle.Get(style) with { Colour = off } : TextStyle.Get(style);
        if (icon != "")
        {
            var drawing = Pictures.Get(icon, iconColours);
            if (text == "" && price == "")
            {
                var side = Math.Min(size.X, size.Y) * .6f;
                brush.Fit(drawing, new((size.X - side) / 2, size.Y * .47f - side / 2 + shift, side, side), Tint.White);
                return;
            }
            var high = Math.Min(72, bottom - top);
            brush.Fit(drawing, new(62 - high / 2, middle - high / 2, high, high), Tint.White);
            left += 82;
        }
        if (price == "") { label.Draw(brush, text, Look(textStyle), new(left, top, right - left, bottom - top)); return; }
        if (text != "" && size.X >= 420)
        {
            var tag = Fonts.Measure(FontFace.Title, TextStyle.Get("number").Size, price) + 104;
            brush.Stretch(Pictures.Get("plate"), new(right - tag, middle - 36, tag, 72), Tint.White);
            Price(brush, right - tag / 2, middle, Look("number"));
            label.Draw(brush, text, Look(textStyle), new(left + 8, top, right - tag - 22 - left, bottom - top));
            return;
        }
        if (text != "")
        {
            label.Draw(brush, text, Look("number"), new(left, top, right - left, middle + 3 - top));
            top = middle + 1;
        }
        var (style, x, y) = (Look(text == "" ? "button" : "number"), (left + right) / 2, (top + bottom) / 2);
        if (otherPrice == "") { Price(brush, x, y, style); return; }
        var (wide, word, narrow) = (Width(style, price), Fonts.Measure(style.Font, style.Size * Minor, otherwise) + Between, Width(style, otherPrice) * Minor);
        var fit = Math.Min(1, (right - left) / (wide + word + narrow));
        x -= (wide + word + narrow) * fit / 2;
        Price(brush, x + wide * fit / 2, y, Sized(style, fit));
        between.Draw(brush, otherwise, Sized(style, fit * Minor) with { Colour = faint }, new(x + wide * fit, y - 20, word * fit, 40));
        Price(brush, x + (wide + word + narrow / 2) * fit, y, Sized(style, fit * Minor), isOther: true);
    }

    static readonly Tint off = Tint.Parse("#E4E2EC"), faint = Tint.Parse("#C8FFFFFF"), asleep = Tint.Parse("#A8A0B8");

    static TextStyle Sized(in TextStyle style, float part) => style with { Size = style.Size * part, Least = style.Least * part };

    /// <summary>Of a price with its money.</summary>
    static float Width(in TextStyle style, string price) => Fonts.Measure(style.Font, style.Size, price) + style.Size * 1.3f + 6;

    /// <summary>Money and number side by side, around a point.</summary>
    void Price(Brush brush, float x, float y, TextStyle style, bool isOther = false)
    {
        var (price, coin, cost, tint) = isOther ? (otherPrice, otherCoin, otherCost, faint) : (this.price, this.coin, this.cost, Tint.White);
        if (IsLeaping && !isOther) style = Sized(style, Small + (1 - Small) * Ease.OutBack.At((float)FirstSight.Since(rest.Since) / Reading));
        var (size, wide) = (style.Size * 1.3f, Fonts.Measure(style.Font, style.Size, price));
        if (coin == "") { cost.Draw(brush, price, style, new(x - wide, y - 20, wide * 2, 40)); return; }
        brush.Fit(Pictures.Get(coin), new(x - wide / 2 - 4 - size / 2, y - size / 2, size, size), tint);
        cost.Draw(brush, price, isOther ? style with { Colour = tint } : style, new(x - wide / 2 + size / 2 + 2, y - 20, wide + 20, 40), Align.Left);
    }
}

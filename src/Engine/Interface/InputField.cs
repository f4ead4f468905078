/*
 * A text box of one line, whose state is the text, the caret and the mark. Keys and pointer move
 * the caret, and the mark with it unless a selection is being drawn out. Typing, pasting, cutting
 * and deleting all go through `Insert`, which replaces the selection and assigns `text`; its
 * setter holds the limit, keeps caret and mark inside and reports the change. `Draw` scrolls the
 * line to the caret, and `Under` reads that scroll to turn a pointer position into a place between
 * letters.
 */
using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>What may be typed.</summary>
public enum InputContent { Any, Number, Email, Password }

/// <summary>One line that the player types.</summary>
public class InputField : Element
{
    /// <summary>
    /// Room between the rim and the letters. `Draw` adds it and `Under` takes it off, so both must
    /// use the same value.
    /// </summary>
    const float Edge = 24;
    static readonly Tint marked = Tint.Parse("#8060B8FF"), hinting = Tint.Parse("#A08A7A70");

    // the selection lies between the caret and the mark
    int caret, mark;
    float scrolled;

    /// <summary>Shown while it is empty.</summary>
    [Field] public string hint = "";
    [Field] public InputContent content;
    /// <summary>Most characters; 0 for no limit.</summary>
    [Field] public int limit;
    [Field(Names = typeof(TextStyle))] public string textStyle = "body";

    /// <summary>Called with each change, by the player or in code.</summary>
    public Action<string>? Changed;
    /// <summary>Enter was pressed.</summary>
    public Action<string>? Submitted;
    /// <summary>The player went elsewhere.</summary>
    public Action<string>? Ended;

    [Field]
    public string text
    {
        get;
        set
        {
            value ??= "";
            if (limit > 0 && value.Length > limit) value = value[..limit];
            // Equal text ends here, so a handler of `Changed` may assign the same text again
            // without calling itself forever.
            if (field == value) return;
            field = value;
            (caret, mark) = (Math.Min(caret, value.Length), Math.Min(mark, value.Length));
            Changed?.Invoke(value);
        }
    } = "";

    public bool HasFocus => Keys.Focused == this;
    public void Focus() => Keys.Focus(this);
    public void SelectAll() => (mark, caret) = (0, text.Length);

    (int From, int To) Selection => (Math.Min(caret, mark), Math.Max(caret, mark));
    public string Selected => text[Selection.From..Selection.To];

    internal void Left() => Ended?.Invoke(text);

    // ---- keys

    internal void Type(char letter)
    {
        if (!char.IsControl(letter) && Allows(letter)) Insert(letter.ToString());
    }

    /// <summary>
    /// Asked for typed and pasted letters alone; text set in code is not filtered.
    /// </summary>
    bool Allows(char letter) => content switch
    {
        InputContent.Number => char.IsAsciiDigit(letter),
        InputContent.Email => !char.IsWhiteSpace(letter),
        _ => true,
    };

    void Insert(string what)
    {
        var (from, to) = Selection;
        // What is selected makes room: with a limit of 10, 9 characters and 3 of them selected, 4
        // may come in. Below zero when the text is already over a limit lowered later.
        var room = limit > 0 ? limit - (text.Length - (to - from)) : what.Length;
        // a letter may take two characters; half of it is none
        if (room < what.Length) what = what[..(room > 0 && char.IsHighSurrogate(what[room - 1]) ? room - 1 : Math.Max(0, room))];
        var whole = text[..from] + what + text[to..];
        // Set before the text, so that `Changed` finds the caret in its new place, and a handler
        // that shortens the text still has it clamped.
        caret = mark = from + what.Length;
        text = whole;
    }

    internal void Press(Key key)
    {
        var (from, to) = Selection;
        if (Input.IsDown(Key.Control))
        {
            if (key == Key.A) SelectAll();
            if (key is Key.C or Key.X && from != to && content != InputContent.Password) Clipboard.Write(Selected);
            // Without a selection this leaves the text equal, and the setter stops there.
            if (key == Key.X) Insert("");
            if (key == Key.V) Insert(new string([.. Clipboard.Read().Where(c => !char.IsControl(c) && Allows(c))]));
            return;
        }
        switch (key)
        {
            case Key.Enter: Submitted?.Invoke(text); break;
            // With a selection and no Shift, the arrow only drops it and goes to its near end.
            case Key.Left: Go(from != to && !Input.IsDown(Key.Shift) ? from : Step(caret, -1)); break;
            case Key.Right: Go(from != to && !Input.IsDown(Key.Shift) ? to : Step(caret, 1)); break;
            case Key.Home or Key.Up: Go(0); break;
            case Key.End or Key.Down: Go(text.Length); break;
            case Key.Backspace or Key.Delete:
                // Selects the neighbouring character for `Insert` to remove. At either end of the
                // text the step stays put and nothing changes.
                if (from == to) mark = Step(caret, key == Key.Backspace ? -1 : 1);
                Insert("");
                break;
        }
    }

    void Go(int to)
    {
        caret = to;
        if (!Input.IsDown(Key.Shift)) mark = to;
    }

    int Step(int from, int by)
    {
        var to = Math.Clamp(from + by, 0, text.Length);
        // Never stops inside a surrogate pair: with a pair at 1 and 2, a step right from 1 goes on
        // from 2 to 3, and one left from 3 to 1.
        return to > 0 && to < text.Length && char.IsLowSurrogate(text[to]) ? to + by : to;
    }

    // ---- pointer

    internal override bool Reacts => true;
    internal override bool IsControl => true;
    internal override bool Drags(Vector2 way) => HasFocus && MathF.Abs(way.X) > MathF.Abs(way.Y);
    internal override void OnDown(in PointerEvent e) { base.OnDown(e); Focus(); mark = caret = Under(e.Position); }
    internal override void OnDrag(in PointerEvent e) { base.OnDrag(e); caret = Under(e.Position); }

    /// <summary>
    /// The nearest gap between letters, changing at the middle of each: with letters 10 wide, x =
    /// 14 gives 1 and x = 16 gives 2.
    /// </summary>
    int Under(Vector2 pixel)
    {
        var (x, style) = (FromWindow(pixel).X - Edge + scrolled, TextStyle.Get(textStyle));
        for (var i = 0; i < text.Length; i++)
            if (x < (Place(i, style) + Place(i + 1, style)) / 2) return i;
        return text.Length;
    }

    // ---- drawing

    string Shown => content == InputContent.Password ? new string('\u2022', text.Length) : text;
    float Place(int letter, in TextStyle style) => Fonts.Measure(style.Font, style.Size, Shown.AsSpan(0, letter));

    protected internal override void Draw(Brush brush, Vector2 size)
    {
        brush.Stretch(Pictures.Get("panel-inset"), new(0, 0, size.X, size.Y), Tint.White);
        var style = TextStyle.Get(textStyle);
        var room = size.X - 2 * Edge;
        // Four units wider on each side, so that the caret is not cut at the ends.
        if (!brush.Clip(new(Edge - 4, 0, room + 8, size.Y))) return;
        var at = Place(caret, style);
        // Moves only as far as the caret needs: with a room of 200, a caret at 260 scrolls from 0
        // to 60, and one then going back to 40 scrolls to 40.
        scrolled = Math.Clamp(scrolled, Math.Max(0, at - room), Math.Max(0, at));
        var (left, middle, high) = (Edge - scrolled, size.Y / 2, style.Size);
        if (HasFocus && caret != mark)
        {
            var (from, to) = Selection;
            brush.Area(new(left + Place(from, style), middle - high * .6f, Place(to, style) - Place(from, style), high * 1.2f), marked);
        }
        var run = new TextRun { Text = text == "" ? hint : Shown, Font = style.Font, Size = high, At = new(left, middle + high * .34f), Transform = brush.Place, Tint = brush.Fade(text == "" ? hinting : style.Colour) };
        if (run.Text != "") brush.List.Add(run);
        if (HasFocus && Time.UnscaledNow % 1 < .6) brush.Area(new(left + at - 1.5f, middle - high * .55f, 3, high * 1.1f), style.Colour);
        brush.EndClip();
    }
}

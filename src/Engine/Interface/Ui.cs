using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>The interface as a whole: its canvases, its scale, and whether the player may do anything.</summary>
public static class Ui
{
    static readonly List<Canvas> canvases = [];
    static readonly Brush brush = new();
    static bool on = true;
    static int blocks, clearing;
    // a block of an earlier run must not end one of this run
    static object run = new();

    static Ui()
    {
        Screen.AddLayer(100, Draw);
        Screen.Resized += () => { foreach (var canvas in canvases) canvas.Resize(); };
        Host.AtEnd(Reset);
    }

    /// <summary>The window in reference units. Not always upright.</summary>
    public static Vector2 Size => Screen.Size / Screen.Scale;

    /// <summary>Plays the sound of a button, by its name.</summary>
    public static Action<string>? Sound { get; set; }

    /// <summary>Something shakes its head at a press.</summary>
    public static Action? Refused { get; set; }

    /// <summary>A press came before the new price was read.</summary>
    public static Action<Button>? Unread { get; set; }

    /// <summary>What a press does first, if it needs a question; nothing where it acts at once.</summary>
    public static Func<Button, Action?>? Question { get; set; }

    /// <summary>The back key was pressed.</summary>
    public static Action? Back { get; set; }

    /// <summary>Whether that key now leads from one control to the next; else it leads somebody in the world. Asked with no key, whether one is marked from the beginning.</summary>
    public static Func<Key, bool>? Goes { get; set; }

    internal static bool GoesBy(Key key) => Goes?.Invoke(key) == true;

    /// <summary>The control that Enter would press, for who plays with keys.</summary>
    public static Element? Marked => Keys.Marked;

    /// <summary>He has led that mark himself, and arrows lead it on.</summary>
    public static bool IsLed => Keys.IsLed;

    /// <summary>The control to which Tab leads now.</summary>
    public static Element? Following => Keys.Tell();

    /// <summary>The mark lies there for who plays with keys, and comes back there until he has led it elsewhere.</summary>
    public static void BeginAt(Element control) => Keys.BeginAt(control);

    /// <summary>Nothing points there any more. Where he has led the mark himself, it stays.</summary>
    public static void EndAt(Element control) => Keys.EndAt(control);

    // ---- input as a whole

    /// <summary>False while input is switched off: neither interface nor world nor keys react.</summary>
    public static bool TakesInput => on && blocks == 0;

    /// <summary>Switches all input off until <see cref="TurnOn"/>. Calls do not nest.</summary>
    public static void TurnOff() { on = false; Presses.Cancel(); }
    public static void TurnOn() => on = true;

    /// <summary>Input is only off because something comes or goes.</summary>
    public static bool IsMoving => on && blocks > 0;

    /// <summary>Input is only off because something goes. Who presses the world behind it means that.</summary>
    internal static bool IsClearing => on && blocks > 0 && blocks == clearing;

    /// <summary>Switches all input off until the result is disposed: <c>using (Ui.Block()) await Appear();</c> Blocks nest.</summary>
    /// <param name="clears">What it is for goes. A press on the world meanwhile counts afterwards.</param>
    public static IDisposable Block(bool clears = false) { blocks++; if (clears) clearing++; Presses.Cancel(); return new Blocked(clears); }

    sealed class Blocked(bool clears) : IDisposable
    {
        object? begun = run;

        public void Dispose()
        {
            if (begun == run)
            {
                blocks--;
                if (clears) clearing--;
            }
            begun = null;
        }
    }

    // ---- canvases

    internal static void Add(Canvas canvas) { canvases.Add(canvas); canvas.Resize(); Sort(); }
    internal static void Remove(Canvas canvas) => canvases.Remove(canvas);
    internal static void Sort() => canvases.Sort(static (a, b) => a.order != b.order ? a.order.CompareTo(b.order) : a.Object.Id.CompareTo(b.Object.Id));

    /// <summary>The foremost element at a pixel that keeps a press from what is behind it.</summary>
    public static Element? At(Vector2 pixel, Element? without = null)
    {
        for (var i = canvases.Count - 1; i >= 0; i--)
        {
            canvases[i].Settle();
            if (canvases[i].Hit(pixel / Screen.Scale, without) is { } found) return found;
        }
        return null;
    }

    internal static IReadOnlyList<Canvas> Canvases => canvases;

    /// <summary>
    /// Paints ahead what an element and all in it show, so that they appear together. Done at once when no window is open.
    /// A <paramref name="zoom"/> below 1 is quicker and takes less memory, for what only has to be there until it is painted well.
    /// </summary>
    public static Task Prepare(Element element, float zoom = 1)
    {
        if (Screen.Painter == null) return Task.CompletedTask;
        var (list, ahead) = (new DrawList(), new Brush());
        ahead.Start(list);
        element.Settle();
        element.Paint(ahead, Matrix3x2.CreateScale(Screen.Scale), 1);
        // of a frame only the corners have its size
        return Task.WhenAll(list.Quads.GroupBy(static quad => quad.Picture.Slice == null && quad.Needs is > 0 and < float.PositiveInfinity and var scale ? scale : Screen.Scale, static quad => quad.Picture)
            .Select(alike => Screen.Prepare(alike.ToHashSet(), alike.Key * zoom)));
    }

    static void Draw(DrawList list)
    {
        brush.Start(list);
        var scale = Matrix3x2.CreateScale(Screen.Scale);
        foreach (var canvas in canvases)
        {
            canvas.Settle();
            canvas.Paint(brush, scale, 1);
        }
        Keys.Draw(brush);
    }

    static void Reset()
    {
        (on, blocks, clearing, run, Sound, Refused, Unread, Question, Back, Goes) = (true, 0, 0, new(), null, null, null, null, null, null);
        Presses.Reset();
        Keys.Reset();
    }
}

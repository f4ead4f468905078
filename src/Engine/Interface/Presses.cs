using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// Follows each finger from its press to its end, and tells the elements. What was pressed on the interface ends there,
/// what was pressed in the world reaches the world until it ends.
/// </summary>
public static class Presses
{
    /// <summary>Seconds of holding or pointing until an element answers.</summary>
    public const float HoldTime = .35f;

    /// <summary>So near to each other two presses are at the same place.</summary>
    const float Same = 40;

    /// <summary>Seconds for which a press on the world that has asked for something can be answered by a second one.</summary>
    const float Answer = 2;

    /// <summary>Way in reference units from which a press is a drag.</summary>
    const float DragStart = 14;

    sealed class Press
    {
        public int Pointer;
        /// <summary>Null for a press on the world, or on something that does not react.</summary>
        public Element? Target, Dragger;
        public bool World, Held;
        public Vector2 Start, Last;
        public float Time;
    }

    static readonly List<Press> presses = [];
    static readonly Stack<Press> spare = new();
    static Element? hovered, hinted;
    static float hoverTime;

    /// <summary>The last press that counted: in which window, or null for the world; where and when.</summary>
    static (Element? Window, Vector2 At, double Time) last = (null, default, double.MinValue);

    /// <summary>In which one a control has answered it.</summary>
    static Element? answered;

    /// <summary>The window that this press has closed, as long as somebody may still see it. He knows that it goes, and means what is behind it.</summary>
    static Element? Closed => answered is { IsActive: false } or { interactable: false } && FirstSight.IsNew(last.Time, FirstSight.Surprise) ? answered : null;

    /// <summary>It has asked for something in the world.</summary>
    static bool isAsking;

    /// <summary>The press that has just begun is the second one of two at the same place.</summary>
    internal static bool IsSecond { get; private set; }

    /// <summary>It is where the last one was, however long ago.</summary>
    internal static bool IsSamePlace { get; private set; }

    /// <summary>A press there and now would be the second one of two.</summary>
    internal static bool IsAgain(Vector2 at) => FirstSight.IsNew(last.Time) && IsNear(at, last.At);

    /// <summary>What the last press has asked for in the world is still to come: its time begins when that is there.</summary>
    public static void Await()
    {
        if (last.Window != null) return;
        (last.Time, isAsking) = (Time.UnscaledNow, true);
    }

    static bool IsNear(Vector2 at, Vector2 other) => Vector2.Distance(at, other) < Same * Screen.Scale;

    /// <summary>The part of a canvas in which it lies.</summary>
    internal static Element? WindowOf(Element? element)
    {
        while (element?.Parent is { } parent and not Canvas) element = parent;
        return element;
    }

    /// <summary>A press begins at a pixel of the window. Nobody knows yet what lies there: who belongs there may still come.</summary>
    public static event Action<Vector2>? Beginning;

    /// <summary>Fingers and mouse buttons that are down, on interface and world alike, in the order in which they went down.</summary>
    public static int Count => presses.Count;
    public static (int Pointer, Vector2 Position) Get(int index) => (presses[index].Pointer, presses[index].Last);

    static Press? Find(int pointer)
    {
        foreach (var press in presses) if (press.Pointer == pointer) return press;
        return null;
    }

    /// <inheritdoc cref="SeenControls.IsKnown"/>
    public static bool IsKnown(Element control, Vector2 pixel) => SeenControls.IsKnown(control, pixel);

    /// <summary>What a press on an element is meant for: itself, or what it lies in.</summary>
    internal static Element? Reacting(Element? element)
    {
        while (element is { Reacts: false }) element = element.Parent;
        return element;
    }

    /// <summary>True when the interface takes the event, so that the world does not get it.</summary>
    internal static bool Take(in InputEvent e) => e.Kind switch
    {
        InputKind.PointerDown => Down(e),
        InputKind.PointerMove => Move(e),
        InputKind.PointerUp => Find(e.Pointer) is not { } press || End(press, e.Position, false),
        InputKind.Scroll => Scroll(e),
        _ => false,
    };

    /// <summary>What a finger means there: who only just misses a button means that, and not the world behind it.</summary>
    static Element? At(Vector2 pixel) => Ui.At(pixel) ?? (SeenControls.Beside(pixel) is { } near and (Button or Toggle) ? near : null);

    static bool Down(in InputEvent e)
    {
        if (Find(e.Pointer) is { } lost) End(lost, lost.Last, true);
        EndHint();
        Beginning?.Invoke(e.Position);
        var (target, gone, isOther) = Aimed(e.Position);
        Keys.Focus(null);
        Keys.Unmark();
        var press = spare.Count > 0 ? spare.Pop() : new Press();
        (press.Pointer, press.World, press.Start, press.Last) = (e.Pointer, target == null, e.Position, e.Position);
        (press.Target, press.Dragger, press.Held, press.Time) = (null, null, false, 0);
        presses.Add(press);
        if (isOther || gone != null)
        {
            press.World = false;
            // he sees that it wants a press of its own
            Reacting(target)?.Refuse();
            if (gone is { IsInteractable: true } and not Button { IsPaid: true }) Click(gone);
            return true;
        }
        if (target == null) return false;
        target = Reacting(target);
        if (target is not { CanReact: true })
        {
            // it would do something, but its window does not hear yet
            if (target is { interactable: true }) target.Refuse();
            return true;
        }
        // a press on a list that runs stops it, and nothing more
        for (var above = target; above != null; above = above.Parent) if (above is ScrollView { IsRunning: true } view) { target = view; break; }
        press.Target = target;
        answered = WindowOf(target) is var window && window != target ? window : null;
        target.OnDown(new(e.Pointer, e.Position, default, target));
        return true;
    }

    /// <summary>What he has aimed at: what lies there, what lay there a moment ago if he means that, and whether it is his second press and another window has come between the two.</summary>
    static (Element? Target, Element? Gone, bool IsOther) Aimed(Vector2 at)
    {
        var target = At(at);
        (IsSecond, IsSamePlace) = (IsAgain(at), IsNear(at, last.At));
        // the picture slides, and the answer may come right below the finger: who presses its buttons means them, but not the paper around them
        if (isAsking && IsSamePlace && FirstSight.IsNew(last.Time, Answer) && Reacting(target) is null or { Explains: true } and not Button) (IsSecond, target) = (true, null);
        isAsking = false;
        var closed = IsSecond ? null : Closed;
        if (closed != null && WindowOf(target) == closed) target = Ui.At(at, without: closed);
        // two presses mean the same, whatever has come or gone there between them
        var isOther = IsSecond && WindowOf(target) != last.Window;
        if (isOther && last.Window == null) (target, isOther) = (null, false);
        var gone = IsSecond ? null : target == null ? SeenControls.At(at) : Reacting(target) == null ? SeenControls.Beside(at) : null;
        if (closed != null && WindowOf(gone) == closed) gone = null;
        last = isOther ? (null, default, double.MinValue) : (WindowOf(target ?? gone), at, Time.UnscaledNow);
        answered = null;
        return (target, gone, isOther);
    }

    /// <summary>Does what a finger on it would do.</summary>
    internal static void Click(Element control)
    {
        var at = new PointerEvent(0, control.OnWindow.Centre, default, control);
        control.OnDown(at);
        control.OnUp(at);
        control.OnClick(at);
    }

    static bool Move(in InputEvent e)
    {
        if (Find(e.Pointer) is not { } press) return Hover(e.Position);
        var way = (e.Position - press.Last) / Screen.Scale;
        press.Last = e.Position;
        if (press.World) return false;
        if (!press.Target.Exists() || !press.Target.Object.ActiveInHierarchy) { press.Target = press.Dragger = null; return true; }
        var whole = (e.Position - press.Start) / Screen.Scale;
        if (press.Dragger == null && whole.Length() >= DragStart)
        {
            BeginDrag(press, whole);
            // what is dragged catches up with the finger
            way = whole;
        }
        if (press.Dragger.Exists()) press.Dragger.OnDrag(new(e.Pointer, e.Position, way, press.Target));
        return true;
    }

    static void BeginDrag(Press press, Vector2 way)
    {
        if (press.Held) return;
        for (var e = press.Target; e != null; e = e.Parent)
        {
            if (!e.Drags(way)) continue;
            if (e != press.Target) press.Target!.OnUp(new(press.Pointer, press.Last, default, press.Target, true));
            press.Dragger = e;
            e.OnBeginDrag(new(press.Pointer, press.Start, default, press.Target!));
            return;
        }
    }

    static bool End(Press press, Vector2 at, bool cancelled)
    {
        presses.Remove(press);
        var (world, target, dragger, held) = (press.World, press.Target, press.Dragger, press.Held);
        spare.Push(press);
        EndHint();
        if (world || !target.Exists()) return !world;
        var e = new PointerEvent(press.Pointer, at, default, target, cancelled);
        if (dragger.Exists())
        {
            dragger.OnEndDrag(e);
            if (dragger == target) target.OnUp(e);
            if (cancelled || dragger is ScrollView) return true;
            for (var over = Ui.At(at, without: dragger); over != null; over = over.Parent)
                if (over.TakesDrop && over.CanReact) { over.OnDrop(e with { Pressed = dragger }); break; }
            return true;
        }
        target.OnUp(e);
        if (!cancelled && !held && target.Exists() && target.Object.ActiveInHierarchy && target.CanReact && Reacting(At(at)) == target) target.OnClick(e);
        return true;
    }

    static bool Scroll(in InputEvent e)
    {
        var over = Ui.At(e.Position);
        for (var above = over; above != null; above = above.Parent)
            if (above is ScrollView view && view.CanReact && view.Wheel(e.Amount)) break;
        return over != null;
    }

    // ---- holding and pointing

    static bool Hover(Vector2 at)
    {
        var over = Ui.At(at);
        if (over == hovered) return over != null;
        EndHint();
        (hovered, hoverTime) = (over, 0);
        return over != null;
    }

    internal static void Step(float seconds)
    {
        // what it has closed still goes: only afterwards is seen what lies behind it
        if (Ui.IsClearing && FirstSight.IsNew(last.Time)) last.Time = Time.UnscaledNow;
        SeenControls.Look();
        if (hovered != null && presses.Count == 0 && hinted == null && (hoverTime += seconds) >= HoldTime) Hint(hovered);
        if (hinted != null && (!hinted.Exists() || !hinted.IsActive)) EndHint();
        for (var i = 0; i < presses.Count; i++)
        {
            var press = presses[i];
            if (press.Dragger != null || press.Held || press.Target is not { IsActive: true } target || (press.Time += seconds) < HoldTime) continue;
            press.Held = target.OnHold(new(press.Pointer, press.Last, default, target)) | Hint(target);
        }
    }

    static bool Hint(Element over)
    {
        for (Element? e = over; e.Exists(); e = e.Parent)
        {
            if (!e.HasHint) continue;
            if (hinted == e) return true;
            EndHint();
            hinted = e;
            e.OnHint(true);
            return true;
        }
        return false;
    }

    static void EndHint()
    {
        var ended = hinted;
        (hinted, hovered, hoverTime) = (null, null, 0);
        if (ended.Exists()) ended.OnHint(false);
    }

    /// <summary>Ends all presses without a click. Those on the world are let go there.</summary>
    internal static void Cancel()
    {
        EndHint();
        while (presses.Count > 0)
        {
            var (pointer, at) = (presses[^1].Pointer, presses[^1].Last);
            if (!End(presses[^1], at, true)) Input.Pass(new(InputKind.PointerUp, at, pointer));
        }
    }

    internal static void Reset()
    {
        presses.Clear();
        (hinted, hovered, hoverTime) = (null, null, 0);
        SeenControls.Forget();
        (last, answered, isAsking) = ((null, default, double.MinValue), null, false);
    }
}

using System.Numerics;

namespace Lanternhold.Engine;

public enum InputKind { PointerDown, PointerMove, PointerUp, RightDown, Scroll, KeyDown, KeyUp, Text }

/// <summary>Keys that the game reacts to.</summary>
public enum Key { None, Up, Down, Left, Right, Escape, Enter, Tab, Space, Backspace, Delete, Home, End, PageUp, PageDown, Shift, Control, W, A, S, D, C, E, F, H, M, N, Q, R, V, X, Z, D1, D2, D3, D4, Plus, Minus, Other }

/// <summary>
/// Something the player did. Positions are window pixels, y downwards; pointer 0 is the mouse or the first finger. A key that is held repeats itself.
/// The right mouse button presses nothing that lies below it: like a key, it means the same everywhere.
/// </summary>
public readonly record struct InputEvent(InputKind Kind, Vector2 Position = default, int Pointer = 0, Key Key = Key.None, char Char = '\0', float Amount = 0, bool Repeats = false);

/// <summary>What the player did, handed over by the window or a test, and taken up in phase 1 of the next step.</summary>
public static class Input
{
    static readonly List<InputEvent> waiting = [], now = [];
    static readonly HashSet<Key> held = [];

    /// <summary>What the player did outside of the interface: a press that began on an element never comes here, one that began in the world does to its end.</summary>
    public static event Action<InputEvent>? Happened;

    /// <summary>Where the mouse or the first finger was last seen; null before that.</summary>
    public static Vector2? Pointer { get; private set; }

    /// <summary>That one is a mouse: it also moves while it is not pressed. Who plays with keys has one, too, until a finger comes.</summary>
    public static bool IsMouse { get; private set; }

    /// <summary>The last thing he did was with a key: he sees what Enter would press, and reads of keys. Moving the mouse ends that.</summary>
    public static bool IsByKeys { get; private set; }

    /// <summary>Where it is kept how he played last.</summary>
    const string byKeys = "by_keys";

    static void PlayBy(bool keys)
    {
        if (IsByKeys == keys) return;
        IsByKeys = keys;
        Preferences.Set(byKeys, keys ? 1 : 0);
    }

    /// <summary>Who used keys last goes on with them: already in the first window he sees what Enter presses.</summary>
    public static void Recall() { if (Preferences.GetInt(byKeys) == 1) IsByKeys = HasKeys = IsMouse = true; }

    /// <summary>He has used a key in this run, so he has a use for what stands on buttons. Who only points sees none of it.</summary>
    public static bool HasKeys { get; private set; }

    /// <summary>Where the mouse lay when he began to use keys. A push against the table is no move.</summary>
    static Vector2? laid;
    const float nudge = 12;

    /// <summary>When a finger, a mouse button or a key last went down, whoever took it. While one is heard, it is the one before.</summary>
    public static double PressedAt { get; private set; } = double.MinValue;

    /// <summary>When he began to press without a pause.</summary>
    internal static double BusySince { get; private set; } = double.MinValue;

    /// <summary>When a key last went down that the interface took, such as one that closed a window.</summary>
    public static double TakenAt(Key key) => taken.GetValueOrDefault(key, double.MinValue);

    static readonly Dictionary<Key, double> taken = [];

    /// <summary>Keys that are held since they did something in the interface. They lead nobody in the world.</summary>
    static readonly HashSet<Key> used = [];

    internal static bool IsUsed(Key key) => used.Contains(key);

    /// <summary>Asked first of each key that goes down, also while input is switched off: true if it was meant for who hears this. With it comes whether the key is only held.</summary>
    public static Func<Key, bool, bool>? First { get; set; }

    static bool isPressed;

    public static void Push(InputEvent happening) => waiting.Add(happening);

    /// <summary>False while input is switched off or the player writes.</summary>
    public static bool IsHeld(Key key) => Ui.TakesInput && Keys.Focused == null && held.Contains(key);

    /// <summary>Whatever the game does with it.</summary>
    internal static bool IsDown(Key key) => held.Contains(key);

    /// <summary>Where the arrow keys or WASD point: up to 1 each way, y upwards as in the world.</summary>
    public static Vector2 Direction
    {
        get
        {
            float Axis(Key more, Key alsoMore, Key less, Key alsoLess) => (Leads(more) || Leads(alsoMore) ? 1 : 0) - (Leads(less) || Leads(alsoLess) ? 1 : 0);
            static bool Leads(Key key) => IsHeld(key) && !IsUsed(key);
            return new(Axis(Key.Right, Key.D, Key.Left, Key.A), Axis(Key.Up, Key.W, Key.Down, Key.S));
        }
    }

    internal static void Step()
    {
        try { Presses.Step(Time.UnscaledDelta); }
        catch (Exception cause) { Log.Error("Showing a hint failed", cause); }
        EarlyPress.Step(Take);
        Keys.Step();
        if (waiting.Count == 0) return;
        now.AddRange(waiting);
        waiting.Clear();
        foreach (var happening in now)
        {
            if (happening is { Kind: InputKind.PointerMove or InputKind.PointerDown or InputKind.PointerUp, Pointer: 0 }) Follow(happening);
            Handle(happening);
            if (happening.Kind is InputKind.KeyDown or InputKind.KeyUp) SpentKeys.Stay(happening.Key);
            if (happening is { Kind: InputKind.PointerDown or InputKind.RightDown or InputKind.KeyDown, Repeats: false })
                (BusySince, PressedAt) = (FirstSight.Since(PressedAt) > FirstSight.Surprise ? Time.UnscaledNow : BusySince, Time.UnscaledNow);
        }
        now.Clear();
    }

    static void Handle(InputEvent happening)
    {
        if (happening.Kind == InputKind.KeyDown) SpentKeys.Press(happening.Key);
        if (happening.Kind == InputKind.KeyDown && GoesFirst(happening.Key, isHeld: !held.Add(happening.Key))) return;
        if (happening.Kind == InputKind.KeyUp) { held.Remove(happening.Key); used.Remove(happening.Key); }
        if (happening is { Kind: InputKind.KeyDown, Key: not Key.Escape } && Keys.Focused == null)
        {
            (HasKeys, laid) = (true, IsByKeys ? laid : Pointer);
            PlayBy(keys: true);
        }
        if (happening.Kind == InputKind.RightDown)
        {
            IsMouse = true;
            PlayBy(keys: false);
        }
        // a phone has a back key, and keys to write with
        IsMouse |= happening is { Kind: InputKind.KeyDown, Key: not Key.Escape } && Keys.Focused == null && !isPressed;
        // who hears the back key knows what it means while a window comes or goes
        if (!Ui.TakesInput && happening is { Kind: InputKind.KeyDown, Key: Key.Escape } && Keys.Focused == null) Ui.Back?.Invoke();
        if (Ui.TakesInput) Take(happening);
        else EarlyPress.Keep(happening);
    }

    static bool GoesFirst(Key key, bool isHeld)
    {
        try { return Keys.Focused == null && First?.Invoke(key, isHeld) == true; }
        catch (Exception cause) { Log.Error($"Handling {key} failed", cause); }
        return false;
    }

    static void Take(InputEvent happening)
    {
        try
        {
            var isTaken = Presses.Take(happening) || Keys.Take(happening);
            if (happening.Kind == InputKind.KeyDown) SpentKeys.Hear(happening.Key, isInWorld: !isTaken);
            if (!isTaken) Happened?.Invoke(happening);
            else if (happening.Kind == InputKind.KeyDown)
            {
                taken[happening.Key] = Time.UnscaledNow;
                if (!happening.Repeats && held.Contains(happening.Key)) used.Add(happening.Key);
            }
        }
        catch (Exception cause) { Log.Error($"Handling {happening} failed", cause); }
    }

    static void Follow(in InputEvent first)
    {
        // a finger comes from nowhere
        if (first.Kind == InputKind.PointerDown) IsMouse &= first.Position == Pointer;
        else if (first.Kind == InputKind.PointerMove) IsMouse |= !isPressed;
        isPressed = first.Kind == InputKind.PointerDown || isPressed && first.Kind == InputKind.PointerMove;
        if (first.Kind != InputKind.PointerUp) Pointer = first.Position;
        if (first.Kind == InputKind.PointerDown || Vector2.Distance(laid ??= first.Position, first.Position) > nudge) PlayBy(keys: false);
    }

    /// <summary>Tells the world about something that the player did not do himself.</summary>
    internal static void Pass(InputEvent happening) => Happened?.Invoke(happening);

    internal static void Reset()
    {
        waiting.Clear();
        held.Clear();
        taken.Clear();
        used.Clear();
        SpentKeys.Forget();
        EarlyPress.Forget();
        (Pointer, IsMouse, IsByKeys, HasKeys, laid, isPressed, PressedAt, BusySince, First) = (null, false, false, false, null, false, double.MinValue, double.MinValue, null);
    }
}

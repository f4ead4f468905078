using System.Runtime.InteropServices;
using System.Text;

namespace Lanternhold.Desktop;

/// <summary>Hands what the player does to the game: mouse, fingers, keys and typed text, in the order in which it happened.</summary>
static unsafe class Controls
{
    const uint KeyDown = 0x300, KeyUp = 0x301, TextInput = 0x303, MouseMotion = 0x400, MouseDown = 0x401, MouseUp = 0x402, MouseWheel = 0x403,
        FingerDown = 0x700, FingerUp = 0x701, FingerMotion = 0x702;

    /// <summary>A finger also sends events of a mouse with this number, for programs that know no fingers.</summary>
    const uint MouseOfFingers = 0xFFFFFFFF;

    /// <summary>Scan codes: places on the keyboard, so that WASD lie together on every layout, and the row of digits has them without Shift.</summary>
    static readonly Dictionary<int, Key> places = new()
    {
        [26] = Key.W, [4] = Key.A, [22] = Key.S, [7] = Key.D, [30] = Key.D1, [31] = Key.D2, [32] = Key.D3, [33] = Key.D4,
    };

    static readonly Dictionary<int, Key> keys = new()
    {
        [0x40000052] = Key.Up, [0x40000051] = Key.Down, [0x40000050] = Key.Left, [0x4000004F] = Key.Right,
        [27] = Key.Escape, [13] = Key.Enter, [0x40000058] = Key.Enter, [9] = Key.Tab, [' '] = Key.Space, [8] = Key.Backspace, [127] = Key.Delete,
        [0x4000004A] = Key.Home, [0x4000004D] = Key.End, [0x4000004B] = Key.PageUp, [0x4000004E] = Key.PageDown,
        [0x400000E1] = Key.Shift, [0x400000E5] = Key.Shift,
        [0x400000E0] = Key.Control, [0x400000E4] = Key.Control, [0x400000E3] = Key.Control, [0x400000E7] = Key.Control,
        ['a'] = Key.A, ['c'] = Key.C, ['e'] = Key.E, ['f'] = Key.F, ['h'] = Key.H, ['m'] = Key.M, ['n'] = Key.N, ['q'] = Key.Q, ['r'] = Key.R, ['v'] = Key.V, ['x'] = Key.X, ['z'] = Key.Z,
        ['+'] = Key.Plus, ['='] = Key.Plus, [0x40000057] = Key.Plus, ['-'] = Key.Minus, [0x40000056] = Key.Minus,
    };

    /// <summary>The fingers that touch the screen; the place in the list is the number of the pointer.</summary>
    static readonly List<long?> fingers = [];
    static Vector2 mouse;

    /// <summary>F11 or Alt+Enter.</summary>
    public static Action? FullScreenAsked;

    public static void Listen() => Sdl.Watch(&Happened);

    [UnmanagedCallersOnly(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
    static int Happened(nint data, byte* e)
    {
        if (!Host.IsRunning) return 0;
        float Float(int at) => *(float*)(e + at);
        int Int(int at) => *(int*)(e + at);
        switch (*(uint*)e)
        {
            case KeyDown or KeyUp:
                Press(*(uint*)e == KeyDown, Int(16), Int(20), *(ushort*)(e + 24), repeats: e[13] != 0);
                break;
            case TextInput:
                foreach (var letter in Encoding.UTF8.GetString(MemoryMarshal.CreateReadOnlySpanFromNullTerminated(e + 12)))
                    Input.Push(new(InputKind.Text, Char: letter));
                break;
            case MouseMotion when (uint)Int(12) != MouseOfFingers:
                Input.Push(new(InputKind.PointerMove, mouse = new(Int(20), Int(24))));
                break;
            case MouseDown or MouseUp when (uint)Int(12) != MouseOfFingers && e[16] == 1:
                Input.Push(new(*(uint*)e == MouseDown ? InputKind.PointerDown : InputKind.PointerUp, mouse = new(Int(20), Int(24))));
                break;
            case MouseDown when e[16] == 3:
                Input.Push(new(InputKind.RightDown, mouse));
                break;
            case MouseWheel:
                Input.Push(new(InputKind.Scroll, mouse, Amount: Float(32)));
                break;
            case FingerDown or FingerUp or FingerMotion:
                Touch(*(uint*)e, *(long*)(e + 16), new Vector2(Float(24), Float(28)) * Engine.Screen.Size);
                break;
        }
        return 0;
    }

    static void Press(bool down, int place, int symbol, int modifiers, bool repeats)
    {
        const int F11 = 0x40000044, Alt = 0x300, Control = 0xC0 | 0xC00;
        if (symbol == F11 || symbol == 13 && (modifiers & Alt) != 0)
        {
            if (down && !repeats) FullScreenAsked?.Invoke();
            return;
        }
        // With Control a letter is a command, which goes by the letter and not by its place.
        if ((modifiers & Control) != 0 && keys.TryGetValue(symbol, out var key) || places.TryGetValue(place, out key) || keys.TryGetValue(symbol, out key)) { }
        else key = Key.Other;
        Input.Push(new(down ? InputKind.KeyDown : InputKind.KeyUp, Key: key, Repeats: repeats));
    }

    static void Touch(uint kind, long finger, Vector2 at)
    {
        var pointer = fingers.IndexOf(finger);
        if (pointer < 0)
        {
            if (kind != FingerDown) return;
            pointer = fingers.IndexOf(null);
            if (pointer < 0) { pointer = fingers.Count; fingers.Add(null); }
            fingers[pointer] = finger;
        }
        if (kind == FingerUp) fingers[pointer] = null;
        Input.Push(new(kind switch { FingerDown => InputKind.PointerDown, FingerUp => InputKind.PointerUp, _ => InputKind.PointerMove }, at, pointer));
    }
}

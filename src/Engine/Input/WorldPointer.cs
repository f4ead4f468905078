using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>A press on the world: where it is, its way since the last event in pixels, and whether it stayed in its place so far.</summary>
/// <param name="IsSecond">The one before was just now at the same place, so that it means the same, whatever the picture shows there by now.</param>
public readonly record struct WorldPress(int Pointer, Vector2 Position, Vector2 Delta, bool IsTap, bool IsSecond = false);

/// <summary>Presses beside the interface, each from its beginning to its end. <see cref="Camera"/> turns pixels into places of the world.</summary>
public static class WorldPointer
{
    const float TapWay = 14;

    static readonly Dictionary<int, (Vector2 Start, Vector2 Last, bool Tap)> held = [];

    public static Action<WorldPress>? Pressed, Dragged, Released;

    static WorldPointer()
    {
        Input.Happened += Happened;
        Host.AtEnd(() => { held.Clear(); Pressed = Dragged = Released = null; });
    }

    static void Happened(InputEvent e)
    {
        if (e.Kind == InputKind.PointerDown)
        {
            held[e.Pointer] = (e.Position, e.Position, true);
            Pressed?.Invoke(new(e.Pointer, e.Position, default, true, Presses.IsSecond));
        }
        else if (e.Kind is InputKind.PointerMove or InputKind.PointerUp && held.TryGetValue(e.Pointer, out var press))
        {
            var tap = press.Tap && Vector2.Distance(press.Start, e.Position) < TapWay * Screen.Scale;
            var now = new WorldPress(e.Pointer, e.Position, e.Position - press.Last, tap);
            held[e.Pointer] = (press.Start, e.Position, tap);
            if (e.Kind == InputKind.PointerMove) { Dragged?.Invoke(now); return; }
            held.Remove(e.Pointer);
            Released?.Invoke(now);
        }
    }
}

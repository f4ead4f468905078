using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>A moment of a press on the interface.</summary>
/// <param name="Pointer">0 is the mouse or the first finger.</param>
/// <param name="Position">In pixels of the window.</param>
/// <param name="Delta">Way since the last event, in reference units.</param>
/// <param name="Pressed">The element that was pressed; when something is dropped, what was dragged.</param>
/// <param name="Cancelled">The press did not end: something else took it over, or input was switched off.</param>
public readonly record struct PointerEvent(int Pointer, Vector2 Position, Vector2 Delta, Element Pressed, bool Cancelled = false);

/// <summary>What an element does when it is touched: add with +=, or replace all with =.</summary>
public sealed class Touch
{
    public Action<PointerEvent>? Down, Up, Click, BeginDrag, Drag, EndDrag;

    /// <summary>Whether it wants a press at this pixel of the window; what is below gets the others.</summary>
    public Func<Vector2, bool>? Wants;

    /// <summary>Something that was dragged is let go over it.</summary>
    public Action<PointerEvent>? Drop;

    /// <summary>Held without moving for <see cref="Presses.HoldTime"/>; no click follows.</summary>
    public Action<PointerEvent>? Hold;

    /// <summary>For tooltips: true once it was held or pointed at for a while, false when that ends.</summary>
    public Action<bool>? Hint;
}

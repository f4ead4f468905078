using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>How an element is drawn, and what it does when it is touched.</summary>
public abstract partial class Element
{
    /// <summary>0 to 1, for it and all in it. What cannot be seen cannot be pressed.</summary>
    [Field] public float opacity = 1;
    /// <summary>When false, it and all in it look as they do but do not react.</summary>
    [Field] public bool interactable = true;
    /// <summary>A press on it does not reach what lies behind it.</summary>
    [Field] public bool blocks;

    Touch? touch;

    /// <summary>What happens when it is touched. Asking for it makes the element one that can be pressed.</summary>
    public Touch Touch => touch ??= new();

    /// <summary>Draws it, in its own units: (0,0) is its upper left corner. Its parts come on top.</summary>
    protected internal virtual void Draw(Brush brush, Vector2 size) { }

    /// <summary>Draws what lies over its parts, where it clips them.</summary>
    private protected virtual void DrawOver(Brush brush, Vector2 size) { }

    /// <summary>Nothing of its parts shows outside of it.</summary>
    private protected virtual bool Clips => false;

    /// <summary>How far its parts are pushed down at the moment.</summary>
    private protected virtual float Sink => 0;

    internal void Paint(Brush brush, in Matrix3x2 above, float shown)
    {
        shown *= opacity;
        if (shown <= .004f) return;
        var own = Local * above;
        brush.Begin(own, shown);
        if (On && brush.Sees(extent))
            try
            {
                // what hangs over its rim, such as a name or a key, lies on the mark
                if (Keys.LiesBelow(this)) Keys.DrawMark(brush, extent);
                Draw(brush, extent);
            }
            catch (Exception cause)
            {
                Log.Error($"{this} can not be drawn and is hidden", cause);
                Enabled = false;
            }
        if (Parts.Count == 0) return;
        if (Clips && !brush.Clip(new Rect(0, 0, extent.X, extent.Y))) return;
        if (Sink != 0) own = Matrix3x2.CreateTranslation(0, Sink) * own;
        foreach (var part in parts) if (part.Object.ActiveSelf) part.Paint(brush, own, shown);
        if (!Clips) return;
        brush.Begin(Local * above, shown);
        DrawOver(brush, extent);
        brush.EndClip();
    }

    // ---- touches

    /// <summary>The foremost element at a point of its parent that keeps a press from what is behind it.</summary>
    internal Element? Hit(Vector2 point, Element? without = null)
    {
        if (opacity <= .004f || this == without || !Matrix3x2.Invert(Local, out var back)) return null;
        point = Vector2.Transform(point, back);
        var inside = point.X >= 0 && point.Y >= 0 && point.X < extent.X && point.Y < extent.Y;
        if (Clips && !inside) return null;
        for (var i = Parts.Count - 1; i >= 0; i--)
            if (parts[i].Object.ActiveSelf && parts[i].Hit(point, without) is { } found) return found;
        return inside && On && (blocks || Reacts) && Covers(point) ? this : null;
    }

    /// <summary>Tells of each control in it that is seen, from back to front. What lies over a veil goes with its window, and who presses there means what is behind.</summary>
    internal void TellControls(Action<Element> found)
    {
        if (opacity <= .004f) return;
        if (On && IsControl) found(this);
        for (var i = 0; i < Parts.Count; i++)
        {
            var part = parts[i];
            if (!part.Object.ActiveSelf) continue;
            if (part.blocks && KeySteps.IsGround(part)) return;
            part.TellControls(found);
        }
    }

    /// <summary>False where it has a hole.</summary>
    private protected virtual bool Covers(Vector2 point) => touch?.Wants == null || Wants(Vector2.Transform(point, ToWindow));

    /// <summary>The same at a pixel of the window.</summary>
    internal bool Wants(Vector2 pixel) => touch?.Wants is not { } wants || wants(pixel);

    /// <summary>It has heard the press, but does nothing now.</summary>
    public void Refuse()
    {
        Ui.Refused?.Invoke();
        Object.Shake(.25f, new(10, 6, 0));
    }

    /// <summary>It does something when it is pressed.</summary>
    internal virtual bool Reacts => touch != null;

    /// <summary>Keys can go to it, and press or change it.</summary>
    internal virtual bool IsControl => touch is { Click: not null } or { Down: not null };

    /// <summary>The letter or digit that presses it.</summary>
    public virtual Key PressedBy => Key.None;

    /// <summary>It does nothing, but tells about itself or what stands beside it.</summary>
    public virtual bool Explains => false;

    /// <summary>It stands for a page of its window; and that page is open.</summary>
    public virtual bool IsTab => false;
    public virtual bool IsOpenTab => false;

    /// <summary>It and all above it react.</summary>
    public bool CanReact => IsInteractable && On;

    /// <summary>They would, if they were there.</summary>
    internal bool IsInteractable
    {
        get
        {
            for (var e = this; e != null; e = e.Parent) if (!e.interactable) return false;
            return true;
        }
    }

    /// <summary>It wants a drag that begins in this direction; else what it lies in may have it.</summary>
    internal virtual bool Drags(Vector2 way) => touch is { Drag: not null } or { BeginDrag: not null };

    internal virtual void OnDown(in PointerEvent e) => touch?.Down?.Invoke(e);
    /// <summary>The end of a press, wherever it ends and also when something else has taken it over.</summary>
    internal virtual void OnUp(in PointerEvent e) => touch?.Up?.Invoke(e);
    /// <summary>Pressed and let go on the same element.</summary>
    internal virtual void OnClick(in PointerEvent e) => touch?.Click?.Invoke(e);
    internal virtual void OnBeginDrag(in PointerEvent e) => touch?.BeginDrag?.Invoke(e);
    internal virtual void OnDrag(in PointerEvent e) => touch?.Drag?.Invoke(e);
    internal virtual void OnEndDrag(in PointerEvent e) => touch?.EndDrag?.Invoke(e);

    internal bool TakesDrop => touch is { Drop: not null };
    internal void OnDrop(in PointerEvent e) => touch?.Drop?.Invoke(e);

    /// <summary>Held for a while. True: it acted on it, so no click follows.</summary>
    internal bool OnHold(in PointerEvent e)
    {
        if (touch?.Hold == null) return false;
        touch.Hold(e);
        return true;
    }

    internal bool HasHint => touch is { Hint: not null };
    internal void OnHint(bool shown) => touch?.Hint?.Invoke(shown);
}

using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// Base of all that windows are made of: a rectangle in its parent's rectangle, in reference units, y downwards.
/// One element an object; children lie on top of their parent, later ones on top of earlier ones.
/// The object's own place, scale and rotation come on top of the layout, around the pivot: animations use them.
/// </summary>
public abstract partial class Element : Component
{
    static bool arranging;

    /// <summary>Short form for <see cref="anchorMin"/>, <see cref="anchorMax"/> and <see cref="pivot"/>.</summary>
    [Field] public Anchor anchor { set => (anchorMin, anchorMax, pivot) = value.Places(); }
    [Field] public Vector2 anchorMin { get; set => Set(ref field, value); } = new(.5f);
    [Field] public Vector2 anchorMax { get; set => Set(ref field, value); } = new(.5f);
    [Field] public Vector2 pivot { get; set => Set(ref field, value); } = new(.5f);

    /// <summary>Place of the pivot, counted from the anchor.</summary>
    [Field] public float x { get; set => Set(ref field, value); }
    [Field] public float y { get; set => Set(ref field, value); }
    /// <summary>Its measures; where it is stretched between two anchors, how much larger it is than their distance.</summary>
    [Field] public float width { get; set => Set(ref field, value); }
    [Field] public float height { get; set => Set(ref field, value); }

    /// <summary>Fills the parent but for these edges.</summary>
    [Field]
    public Edges stretch
    {
        set
        {
            anchor = Anchor.Full;
            (width, height) = (-value.Across, -value.Down);
            (x, y) = (value.Left - value.Across / 2, value.Top - value.Down / 2);
        }
    }

    /// <summary>Measures that follow from the content instead.</summary>
    [Field] public Fit fit { get; set => Set(ref field, value); }
    /// <summary>Above 0 it shrinks as a whole where it would come closer to the edges of its parent.</summary>
    [Field] public float margin { get; set => Set(ref field, value); }

    Vector2 corner, extent;
    float shrink = 1;
    bool stale = true;
    readonly List<Element> parts = [];
    bool partsKnown;

    /// <summary>Its rectangle in its parent's.</summary>
    public Rect Box { get { Settle(); return new(corner.X, corner.Y, extent.X, extent.Y); } }

    /// <summary>Its own rectangle, as its parts see it: from (0,0).</summary>
    public Rect Inside { get { Settle(); return new(0, 0, extent.X, extent.Y); } }

    public Element? Parent => Object?.Parent?.Get<Element>();

    /// <summary>The elements directly in it, hidden ones too.</summary>
    protected internal List<Element> Parts
    {
        get
        {
            if (partsKnown) return parts;
            partsKnown = true;
            parts.Clear();
            foreach (var child in Object.Children) if (child.Get<Element>() is { } part) parts.Add(part);
            return parts;
        }
    }

    internal override void OnChildrenChanged() { partsKnown = false; Rearrange(); }

    protected void Set<T>(ref T slot, T value)
    {
        if (EqualityComparer<T>.Default.Equals(slot, value)) return;
        slot = value;
        Rearrange();
    }

    /// <summary>Its layout, and what depends on it, is made anew before it is next needed.</summary>
    protected void Rearrange()
    {
        for (var e = this; e is { stale: false }; e = e.Parent) e.stale = true;
    }

    /// <summary>Brings the layout of the whole tree up to date.</summary>
    internal void Settle()
    {
        if (arranging || Object == null) return;
        var top = this;
        while (top.Parent is { } above) top = above;
        if (!top.stale) return;
        arranging = true;
        try { top.Arrange(Vector2.Zero, top.Room); }
        finally { arranging = false; }
    }

    /// <summary>Size of an element that has no parent.</summary>
    private protected virtual Vector2 Room => new(width, height);

    internal void Arrange(Vector2 at, Vector2 size)
    {
        corner = at;
        if (!stale && size == extent) return;
        extent = size;
        stale = false;
        Place(size);
    }

    /// <summary>Gives its parts their rectangles.</summary>
    private protected virtual void Place(Vector2 size)
    {
        foreach (var part in Parts) if (part.Object.ActiveSelf) part.Hang(Vector2.Zero, size);
    }

    /// <summary>Takes its rectangle in a part of its parent's, by its anchors.</summary>
    internal void Hang(Vector2 from, Vector2 room)
    {
        var size = Measure(room);
        var pin = Vector2.Lerp(anchorMin * room, anchorMax * room, pivot) + new Vector2(x, y);
        shrink = margin <= 0 ? 1 : Math.Min(1, Math.Min((room.X - 2 * margin) / Math.Max(size.X, 1), (room.Y - 2 * margin) / Math.Max(size.Y, 1)));
        Arrange(from + pin - pivot * size, size);
    }

    /// <summary>Takes a place in a line: its length was settled by the line, across it hangs by its anchors.</summary>
    internal void HangAcross(Vector2 from, Vector2 room, Vector2 size, bool down)
    {
        var pin = Vector2.Lerp(anchorMin * room, anchorMax * room, pivot) + new Vector2(x, y) - pivot * size;
        shrink = 1;
        Arrange(from + (down ? new Vector2(pin.X, 0) : new(0, pin.Y)), down ? size with { Y = room.Y } : size with { X = room.X });
    }

    /// <summary>The size it wants in a room.</summary>
    internal Vector2 Measure(Vector2 room)
    {
        var size = new Vector2(Span(anchorMin.X, anchorMax.X, room.X) + width, Span(anchorMin.Y, anchorMax.Y, room.Y) + height);
        if (fit == Fit.None) return size;
        var content = Content(fit is Fit.Height ? size : new(float.PositiveInfinity, size.Y));
        return new(fit is Fit.Height ? size.X : content.X, fit is Fit.Width ? size.Y : content.Y);
    }

    // what is stretched has no say in a room that follows from its content
    static float Span(float from, float to, float room) => float.IsFinite(room) ? (to - from) * room : 0;

    /// <summary>The size of what is in it, for <see cref="fit"/>. The room may be endless in width.</summary>
    private protected virtual Vector2 Content(Vector2 room) => new(width, height);

    // ---- places

    /// <summary>From its own units to its parent's.</summary>
    internal Matrix3x2 Local
    {
        get
        {
            var at = corner + Object.LocalPosition;
            var scale = Object.LocalScale * (shrink * Pulse);
            if (scale == Vector2.One && Object.LocalRotation == 0) return Matrix3x2.CreateTranslation(at);
            var centre = pivot * extent;
            return Matrix3x2.CreateTranslation(-centre) * Matrix3x2.CreateScale(scale) * Matrix3x2.CreateRotation(Object.LocalRotation * (-MathF.PI / 180)) * Matrix3x2.CreateTranslation(at + centre);
        }
    }

    /// <summary>A scale of its own, beside that of animations.</summary>
    private protected virtual float Pulse => 1;

    /// <summary>From its own units to pixels of the window.</summary>
    public Matrix3x2 ToWindow
    {
        get
        {
            Settle();
            var all = Local;
            var top = this;
            while (top.Parent is { } above) { all *= above.Local; top = above; }
            return all * Matrix3x2.CreateScale(Screen.Scale);
        }
    }

    /// <summary>
    /// Where its pivot is, in pixels of the window. Setting it moves the object and not the layout: for what follows something in the world.
    /// </summary>
    public Vector2 WindowPosition
    {
        get => Vector2.Transform(pivot * Inside.Size, ToWindow);
        set
        {
            Settle();
            Object.LocalPosition = (Parent?.FromWindow(value) ?? value / Screen.Scale) - corner - pivot * extent;
        }
    }

    /// <summary>The upright rectangle of the window that holds it, in pixels.</summary>
    public Rect OnWindow => Inside.Through(ToWindow);

    /// <summary>The same of what is hidden: where it will be once it is shown, by its anchors.</summary>
    public Rect OnWindowOnceShown
    {
        get
        {
            Settle();
            Unfold();
            return OnWindow;
        }
    }

    void Unfold()
    {
        if (Parent is not { } above) return;
        above.Unfold();
        if (!Object.ActiveSelf) Hang(Vector2.Zero, above.extent);
    }

    /// <summary>A pixel of the window in its own units.</summary>
    public Vector2 FromWindow(Vector2 pixel) => Matrix3x2.Invert(ToWindow, out var back) ? Vector2.Transform(pixel, back) : Vector2.Zero;
}

/// <summary>An element that only holds others.</summary>
public class Group : Element
{
    /// <summary>What moves beyond its edges is not seen there.</summary>
    [Field] public bool clips;

    private protected override bool Clips => clips;
}

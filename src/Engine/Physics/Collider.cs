using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// A shape on an object that triggers and queries find. It follows the place, turn and scale of its object.
/// Contacts are told to the trigger hooks of the components beside it and to the events here, in the contact step only.
/// Whoever listens hears of all that is inside when listening begins, and of all of it leaving when it ends.
/// </summary>
public abstract class Collider : Component
{
    /// <summary>Contacts of two shapes are told when at least one is a trigger.</summary>
    [Field] public bool isTrigger;

    /// <summary>Where the shape lies on its object, before its scale.</summary>
    [Field] public Vector2 offset { get; set { field = value; Bodies.Reshape(this); } }

    public int Layer => Object.Layer;
    public string Tag => Object.Tag;

    /// <summary>
    /// For listeners that are no component beside it. When the collider is switched off, those who listened then hear what leaves,
    /// even if a pool has handed the object to its next user meanwhile.
    /// </summary>
    public event Action<Collider>? Entered { add { entered += value; Bodies.Attend(this); } remove => entered -= value; }
    /// <inheritdoc cref="Entered"/>
    public event Action<Collider>? Left { add { left += value; Bodies.Attend(this); } remove => left -= value; }

    Action<Collider>? entered, left;

    /// <summary>Middle of the shape in the world; distances are measured to it.</summary>
    public Vector2 Centre { get { Follow(); return centre; } }

    /// <summary>Smallest upright rectangle about the shape.</summary>
    public Rect Bounds { get { Follow(); return Corners == null ? Rect.Around(centre, new Vector2(reach)) : Shapes.Bounds(Corners); } }

    public bool Contains(Vector2 point) { Follow(); return Shapes.Touch(this, point, 0); }

    /// <summary>As of the last <see cref="Follow"/>: the middle, and the radius of the circle about the shape.</summary>
    internal Vector2 centre;
    internal float reach;
    /// <summary>Corners in the world; none for a circle.</summary>
    internal Vector2[]? Corners;

    /// <summary>Its place among the bodies of the world while it is active.</summary>
    internal int Slot = -1, ActiveAt;
    internal readonly List<Contact> Contacts = [];

    /// <summary>A circle about the middle of its object.</summary>
    internal bool IsPlain => Corners == null && offset == Vector2.Zero;

    internal bool HasListeners => Object.Spot.ContactListeners > 0 || entered != null || left != null;
    internal bool HasStayListeners => Object.StayListeners > 0;
    internal Action<Collider>? LeftNow => left;

    public sealed override void OnEnable() => Bodies.Add(this);
    public sealed override void OnDisable() => Bodies.Remove(this);

    /// <summary>Brings the shape to where its object is now.</summary>
    internal void Follow()
    {
        var (at, scale, turn) = (offset, Vector2.One, 0f);
        for (var o = Object; o != null; o = o.Parent)
        {
            at *= o.LocalScale;
            if (o.LocalRotation != 0) at = Exact.Turn(at, o.LocalRotation);
            at += o.LocalPosition;
            scale *= o.LocalScale;
            turn += o.LocalRotation;
        }
        centre = at;
        Shape(scale, turn);
    }

    /// <summary>Sets reach and corners for a scale and turn about the middle.</summary>
    protected abstract void Shape(Vector2 scale, float turn);

    internal void Enter(Collider other)
    {
        Tell(other, entered);
        if (Object.Spot.ContactListeners == 0) return;
        for (var i = 0; i < Object.Components.Count; i++)
            if (Object.Components[i] is { Hooks.Triggers: true, IsActive: true } c)
                try { c.OnTriggerEnter(other); } catch (Exception cause) { Failed(c, cause); }
    }

    internal void Stay(Collider other)
    {
        for (var i = 0; i < Object.Components.Count; i++)
            if (Object.Components[i] is { Hooks.Stay: true, IsActive: true } c)
                try { c.OnTriggerStay(other); } catch (Exception cause) { Failed(c, cause); }
    }

    /// <summary>Also reaches components that were switched off with the shape, but none that was destroyed.</summary>
    internal void Leave(Collider other, Action<Collider>? left)
    {
        Tell(other, left);
        if (!Object.IsAlive) return;
        for (var i = 0; i < Object.Components.Count; i++)
            if (Object.Components[i] is { Hooks.Triggers: true, Created: true } c)
                try { c.OnTriggerLeave(other); } catch (Exception cause) { Failed(c, cause); }
    }

    void Tell(Collider other, Action<Collider>? listeners)
    {
        try { listeners?.Invoke(other); } catch (Exception cause) { Failed(this, cause); }
    }

    static void Failed(Component c, Exception cause) => Log.Error($"A contact of {c} failed", cause);
}

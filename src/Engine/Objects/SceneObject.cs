using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// A node of the scene: a place in the world with components on it and other objects below it.
/// World units, y upwards, angles in degrees counter-clockwise. A negative x scale mirrors.
/// </summary>
public sealed class SceneObject
{
    static int lastId;

    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    internal readonly Spot Spot = Spot.New();

    /// <summary>Never used twice in a run.</summary>
    public int Id { get; } = ++lastId;
    public string Name { get; set; }
    public string Tag { get; set; } = "";

    /// <summary>0 to 31; colliders of this object belong to it.</summary>
    public int Layer { get => Spot.Layer; set => Spot.Layer = value; }

    /// <summary>Neither it nor what it hangs on ever moves or changes its layer while it is active, as land does not: physics looks once where its shapes are.</summary>
    public bool IsFixed { get => Spot.IsFixed; set => Spot.IsFixed = value; }

    /// <summary>How many active components want to hear of lasting contacts.</summary>
    internal int StayListeners;

    /// <summary>The template it was cloned from, for its pool.</summary>
    public object? Template { get; set; }

    /// <summary>False once it was destroyed.</summary>
    public bool IsAlive { get; private set; } = true;
    /// <summary>Its own switch.</summary>
    public bool ActiveSelf { get; private set; }
    /// <summary>Switched on, as are all above it.</summary>
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>Being switched off: not everybody has heard of it.</summary>
    bool isLeaving;

    public SceneObject? Parent { get; private set; }
    public IReadOnlyList<SceneObject> Children => children;
    public IReadOnlyList<Component> Components => components;

    /// <summary>Called whenever an object was switched off in the hierarchy; its pool takes it back here.</summary>
    public Action<SceneObject>? Deactivated { get; set; }

    /// <summary>Called once, when its whole tree has run its created hooks and nothing in it is enabled yet.</summary>
    public Action<SceneObject>? Made { get; set; }

    /// <summary>Makes an object in the current scene, or below a parent. Inactive ones get no hooks until they are switched on.</summary>
    public SceneObject(string name = "", SceneObject? parent = null, bool active = true)
    {
        Name = name;
        if (parent == null) Scenes.Adopt(this, null);
        else { (Parent, Spot.Parent) = (parent, parent.Spot); parent.children.Add(this); parent.TellChildren(); }
        if (active) SetActive(true);
    }

    // ---- place

    public ref Vector2 LocalPosition => ref Spot.At;
    public ref Vector2 LocalScale => ref Spot.Scale;
    public ref float LocalRotation => ref Spot.Turn;

    public Vector2 Position
    {
        get => Spot.Position;
        set => Spot.Position = value;
    }

    public float Rotation
    {
        get => Parent == null ? LocalRotation : Parent.Rotation + LocalRotation;
        set => LocalRotation = Parent == null ? value : value - Parent.Rotation;
    }

    public Vector2 Scale => Parent == null ? LocalScale : Parent.Scale * LocalScale;

    public Vector2 ToWorld(Vector2 local) => Spot.ToWorld(local);
    public Vector2 ToLocal(Vector2 world) => Spot.ToLocal(world);

    /// <summary>Has its place fetched, see <see cref="Memory"/>.</summary>
    public void Fetch() => Memory.Fetch(Spot, 1);

    // ---- tree

    /// <summary>Hangs the object on another parent, or on none; by default it stays where it is in the world.</summary>
    public void SetParent(SceneObject? parent, bool keepPlace = true)
    {
        if (parent == Parent) return;
        var (at, turn, scale) = (Position, Rotation, Scale);
        var before = Parent;
        before?.children.Remove(this);
        Scenes.Adopt(this, parent);
        (Parent, Spot.Parent) = (parent, parent?.Spot);
        parent?.children.Add(this);
        before?.TellChildren();
        parent?.TellChildren();
        if (keepPlace)
        {
            (Position, Rotation) = (at, turn);
            var above = parent?.Scale ?? Vector2.One;
            LocalScale = new Vector2(above.X == 0 ? 0 : scale.X / above.X, above.Y == 0 ? 0 : scale.Y / above.Y);
        }
        Refresh();
    }

    /// <summary>Place among its siblings; of interface elements the last is on top.</summary>
    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null) return;
            Parent.children.Remove(this);
            Parent.children.Insert(Math.Clamp(value, 0, Parent.children.Count), this);
            Parent.TellChildren();
        }
    }

    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;
    public void SetAsFirstSibling() => SiblingIndex = 0;

    public SceneObject Root => Parent == null ? this : Parent.Root;

    public bool IsBelow(SceneObject other)
    {
        for (var o = this; o != null; o = o.Parent) if (o == other) return true;
        return false;
    }

    /// <summary>First object of that name below this one, depth first, also among inactive ones.</summary>
    public SceneObject? Find(string name)
    {
        foreach (var child in children)
            if ((child.Name == name ? child : child.Find(name)) is { } found) return found;
        return null;
    }

    // ---- components

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Component component)
    {
        component.Object = this;
        components.Add(component);
        Parent?.TellChildren();
        if (ActiveInHierarchy) Lifecycle.Activate(component);
        return component;
    }

    public void Remove(Component component)
    {
        if (!components.Remove(component)) return;
        Lifecycle.Destroy(component);
    }

    /// <summary>First component of a class or interface on this object, also when it is inactive.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components) if (component is T found) return found;
        return null;
    }

    /// <summary>First one on this object or below it, parents before children. Inactive objects count only when asked for.</summary>
    public T? GetBelow<T>(bool inactive = false) where T : class
    {
        if (!inactive && !ActiveInHierarchy) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in children) if (child.GetBelow<T>(inactive) is { } found) return found;
        return null;
    }

    /// <summary>First one on this object or above it.</summary>
    public T? GetAbove<T>() where T : class => Get<T>() ?? Parent?.GetAbove<T>();

    /// <summary>All of them on this object and below it, parents before children.</summary>
    public List<T> GetAll<T>(bool inactive = false, List<T>? into = null) where T : class
    {
        into ??= [];
        if (!inactive && !ActiveInHierarchy) return into;
        foreach (var component in components) if (component is T found) into.Add(found);
        foreach (var child in children) child.GetAll(inactive, into);
        return into;
    }

    // ---- life

    public void SetActive(bool active)
    {
        if (!IsAlive || ActiveSelf == active) return;
        ActiveSelf = active;
        Parent?.TellChildren();
        Refresh();
    }

    void TellChildren()
    {
        foreach (var component in components) component.OnChildrenChanged();
    }

    /// <summary>Passes a change of activity on to the tree below: first all learn it, then the hooks run.</summary>
    void Refresh()
    {
        var active = IsAlive && ActiveSelf && (Parent == null || Parent.ActiveInHierarchy);
        if (active == ActiveInHierarchy)
        {
            // a hook of its parent, which is being switched off, is faster
            if (isLeaving) Leave();
            return;
        }
        Mark(active);
        if (active)
        {
            Each(Lifecycle.Create);
            var told = Made;
            Made = null;
            told?.Invoke(this);
            Each(Lifecycle.TurnOn);
        }
        else Leave();
    }

    void Leave()
    {
        Each(Lifecycle.TurnOff);
        Tell();
    }

    void Mark(bool active)
    {
        (ActiveInHierarchy, isLeaving) = (active, !active);
        foreach (var child in children) if (child.ActiveSelf) child.Mark(active);
    }

    // hooks may add and remove components and children while this runs
    void Each(Action<Component> hook)
    {
        for (var i = 0; i < components.Count; i++) hook(components[i]);
        for (var i = 0; i < children.Count; i++) if (children[i].ActiveSelf) children[i].Each(hook);
    }

    void Tell()
    {
        for (var i = children.Count - 1; i >= 0; i--) if (i < children.Count && children[i].ActiveSelf) children[i].Tell();
        if (!isLeaving) return;
        isLeaving = false;
        Deactivated?.Invoke(this);
    }

    /// <summary>Ends the object and all below it, at once.</summary>
    public void Destroy()
    {
        if (!IsAlive) return;
        if (ActiveInHierarchy) { Mark(false); Each(Lifecycle.TurnOff); }
        Parent?.children.Remove(this);
        Scenes.Drop(this);
        End();
        Parent?.TellChildren();
    }

    void End()
    {
        while (children.Count > 0) { var child = children[^1]; children.RemoveAt(children.Count - 1); child.End(); }
        IsAlive = ActiveSelf = ActiveInHierarchy = false;
        for (var i = components.Count - 1; i >= 0; i--) Lifecycle.Destroy(components[i]);
        Deactivated = null;
    }

    public override string ToString() => $"{Name} #{Id}";

    internal static void ResetIds() => lastId = 0;
}

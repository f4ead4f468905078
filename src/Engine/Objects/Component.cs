using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Lanternhold.Engine;

/// <summary>A field that templates can set. Fields that a component cannot work without are marked <see cref="Required"/>.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class FieldAttribute : Attribute
{
    public bool Required { get; init; }

    /// <summary>
    /// The class of what a field names, such as <see cref="Picture"/>: the check of all content looks whether it exists, see <see cref="Engine.Names"/>.
    /// Members of records say it in the same way.
    /// </summary>
    public Type? Names { get; init; }
}

/// <summary>
/// A part of a scene object that does something. Only hooks that a class overrides cost time.
/// Order for a new object: created (all of its tree), enabled, then at the next step started, then the hooks of each step.
/// </summary>
public abstract class Component
{
    public SceneObject Object { get; internal set; } = null!;

    bool enabled = true;
    internal bool Created, Started, On;
    internal readonly HookSet Hooks;
    internal int FrameSlot = -1, LateSlot = -1, FixedSlot = -1;
    CancellationTokenSource? alive, active;

    protected Component() => Hooks = HookSet.Of(GetType());

    /// <summary>Switches the hooks of this component off and on; the object stays as it is.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            if (Object is not { IsAlive: true, ActiveInHierarchy: true }) return;
            if (value) Lifecycle.TurnOn(this); else Lifecycle.TurnOff(this);
        }
    }

    /// <summary>Enabled on an active object: its hooks run.</summary>
    public bool IsActive => On;

    /// <summary>Cancelled when the component is destroyed. Give it to waits that must not outlive it.</summary>
    public CancellationToken WhileAlive => (alive ??= new()).Token;

    /// <summary>Cancelled when the component is next switched off, by itself or with its object.</summary>
    public CancellationToken WhileActive => On ? (active ??= new()).Token : new(canceled: true);

    /// <summary>Once, when the object first becomes active, before any component of its tree is enabled.</summary>
    public virtual void OnCreate() { }
    /// <summary>Each time the component becomes active.</summary>
    public virtual void OnEnable() { }
    /// <summary>Once, in the step after the component first became active.</summary>
    public virtual void OnStart() { }
    public virtual void OnFrame() { }
    public virtual void OnLateFrame() { }
    /// <summary>Movement of bodies: once a step, only when game time advances. Contacts are reported right after.</summary>
    public virtual void OnFixedStep() { }
    public virtual void OnDisable() { }
    public virtual void OnDestroy() { }

    public virtual void OnTriggerEnter(Collider other) { }
    public virtual void OnTriggerStay(Collider other) { }
    public virtual void OnTriggerLeave(Collider other) { }

    /// <summary>The game is left (true) or returned to (false).</summary>
    public virtual void OnPause(bool paused) { }
    public virtual void OnFocus(bool focused) { }
    public virtual void OnQuit() { }

    /// <summary>Children of its object came, went, changed places or were switched on or off.</summary>
    internal virtual void OnChildrenChanged() { }

    public T? Get<T>() where T : class => Object.Get<T>();
    public override string ToString() => $"{GetType().Name} on {Object?.Name}";

    internal void EndActive() { active?.Cancel(); active = null; }
    internal void EndAlive() { EndActive(); alive?.Cancel(); }
}

/// <summary>Which hooks a component class overrides; looked up once a class.</summary>
sealed class HookSet
{
    static readonly Dictionary<Type, HookSet> known = [];

    public readonly bool Frame, Late, Fixed, Start, Triggers, Stay, App;

    HookSet(Type type)
    {
        bool Own(string name) => type.GetMethod(name, BindingFlags.Public | BindingFlags.Instance)!.DeclaringType != typeof(Component);
        (Frame, Late, Fixed, Start) = (Own(nameof(Component.OnFrame)), Own(nameof(Component.OnLateFrame)), Own(nameof(Component.OnFixedStep)), Own(nameof(Component.OnStart)));
        Stay = Own(nameof(Component.OnTriggerStay));
        Triggers = Stay || Own(nameof(Component.OnTriggerEnter)) || Own(nameof(Component.OnTriggerLeave));
        App = Own(nameof(Component.OnPause)) || Own(nameof(Component.OnFocus)) || Own(nameof(Component.OnQuit));
    }

    public static HookSet Of(Type type) => known.TryGetValue(type, out var set) ? set : known[type] = new HookSet(type);
}

public static class Existence
{
    /// <summary>False for null and for what was destroyed, whoever still holds it.</summary>
    public static bool Exists([NotNullWhen(true)] this SceneObject? thing) => thing is { IsAlive: true };

    /// <inheritdoc cref="Exists(SceneObject?)"/>
    public static bool Exists([NotNullWhen(true)] this Component? thing) => thing?.Object is { IsAlive: true };
}

namespace Lanternhold;

/// <summary>
/// The event channel of one unit. Its own components and everybody else talk to the unit through it.
/// A payload stays readable until the next of its kind under that name; kinds are independent of each other.
/// The channel, its listeners and payloads stay with a pooled body for its whole life.
/// </summary>
public sealed class UnitObserver : EventChannel
{
    /// <summary>The commands that a unit gets by night, one in each step.</summary>
    readonly Topic attack, move, idle;

    /// <summary>Gives each kind of reference a place of its own beside the plain object payload.</summary>
    readonly record struct Held<T>(T? Value) where T : class;

    public UnitObserver() : base("a unit's") => (attack, move, idle) = (this[UnitEventName.Attack], this[UnitEventName.Move], this[UnitEventName.Idle]);

    public void Attack(UnitBattleInterface target) => Emit(attack, new Held<UnitBattleInterface>(target));
    public void Move(UnitBattleInterface target) => Emit(move, new Held<UnitBattleInterface>(target));
    public void Idle() => Raise(idle);

    /// <summary>Has fetched what the next command will touch, in two steps. See <see cref="Memory"/>.</summary>
    public void FetchCommand(bool attacks, int step) => (attacks ? attack : move).Fetch(step);
    public void FetchCommand(bool attacks) => Memory.Fetch(attacks ? attack : move);

    public void StartListening(EventId name, Action? listener) { if (listener != null) Listen(name, listener); }
    public void StopListening(EventId name, Action? listener) { if (listener != null) Stop(name, listener); }
    public void EmitEvent(EventId name) => Raise(name);

    public void EmitEventData(EventId name, object? data) => Emit(name, data);
    public void EmitEventFloatData(EventId name, float data) => Emit(name, data);
    public void EmitEventIntData(EventId name, int data) => Emit(name, data);
    public void EmitEventBoolData(EventId name, bool data) => Emit(name, data);
    public void EmitEventVector3Data(EventId name, Vector2 data) => Emit(name, data);
    public void EmitEventUnitBattleInterfaceData(EventId name, UnitBattleInterface? data) => Emit(name, new Held<UnitBattleInterface>(data));
    public void EmitEventTakeDamageData(EventId name, TakeDamageBaseDelivery data) => Emit(name, new Held<TakeDamageBaseDelivery>(data));
    public void EmitEventActionData(EventId name, Action? data) => Emit(name, new Held<Action>(data));

    public void SetData(EventId name, object? data) => Store(name, data);
    public void SetFloatData(EventId name, float data) => Store(name, data);
    public void SetUnitBoolData(EventId name, bool data) => Store(name, data);
    public void SetVector3Data(EventId name, Vector2 data) => Store(name, data);
    public void SetUnitBattleInterfaceData(EventId name, UnitBattleInterface? data) => Store(name, new Held<UnitBattleInterface>(data));

    /// <summary>What was sent as an object, records of values included; else a value of that type.</summary>
    public T? GetData<T>(EventId name) => Read<object>(name) is T data ? data : Read<T>(name);
    public float GetFloatData(EventId name) => Read<float>(name);
    public int GetIntData(EventId name) => Read<int>(name);
    public bool GetBoolData(EventId name) => Read<bool>(name);
    public Vector2 GetVector3Data(EventId name) => Read<Vector2>(name);

    /// <summary>The stored point, or none when the name never carried one.</summary>
    public Vector2? GetVector3DataNull(EventId name) => Has<Vector2>(name) ? Read<Vector2>(name) : null;
    public UnitBattleInterface? GetUnitBattleInterfaceData(EventId name) => Read<Held<UnitBattleInterface>>(name).Value;
    public TakeDamageBaseDelivery? GetTakeDamageDeliveryData(EventId name) => Read<Held<TakeDamageBaseDelivery>>(name).Value;
    public Action? GetActionData(EventId name) => Read<Held<Action>>(name).Value;

    public void SetPerkDataDeliveryData(EventId name, PerkDataDelivery data) => Store(name, data);
    public PerkDataDelivery GetPerkDataDeliveryData(EventId name) => Read<PerkDataDelivery>(name);

    /// <summary>
    /// Runs a change of the unit's stats later: when they have next been rebuilt, or after one step.
    /// </summary>
    public void OverrideStats(Action change, bool isNeedEvent)
    {
        if (!isNeedEvent) { After(change).Forget("A change of a unit's stats failed"); return; }
        void Once()
        {
            change();
            StopListening(UnitEventName.InitStatSuccess, Once);
        }
        StartListening(UnitEventName.InitStatSuccess, Once);
    }

    static async Task After(Action change)
    {
        await Wait.Frames();
        change();
    }
}

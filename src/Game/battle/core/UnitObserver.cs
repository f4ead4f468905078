namespace Lanternhold;

/// <summary>
/// The event channel of one unit. Its own components and everybody else talk to the unit through it.
/// The channel and its listeners stay with a pooled body for its whole life.
/// </summary>
public sealed class UnitObserver : EventChannel
{
    /// <summary>The commands that a unit gets by night, one in each step.</summary>
    readonly Topic attack, move, idle;
    Dictionary<EventId, PerkDataDelivery>? perks;

    public UnitObserver() : base("a unit's") => (attack, move, idle) = (this[UnitEventName.Attack], this[UnitEventName.Move], this[UnitEventName.Idle]);

    /// <summary>Whom the last command sent it against.</summary>
    public UnitBattleInterface? Target { get; set; }

    public void Attack(UnitBattleInterface target) => Emit(attack, Target = target);
    public void Move(UnitBattleInterface? target) => Emit(move, target);
    public void Idle() => Emit(idle);

    /// <summary>Has fetched what the next command will touch, in two steps. See <see cref="Memory"/>.</summary>
    public void FetchCommand(bool attacks, int step) => (attacks ? attack : move).Fetch(step);
    public void FetchCommand(bool attacks) => Memory.Fetch(attacks ? attack : move);

    /// <summary>Numbers that a perk leaves with the unit for others, under its name.</summary>
    public void SetPerkDataDeliveryData(EventId perk, PerkDataDelivery data) => (perks ??= [])[perk] = data;
    public PerkDataDelivery GetPerkDataDeliveryData(EventId perk) => perks?.GetValueOrDefault(perk) ?? default;
}

/// <summary>Numbers of a perk, which it leaves with its unit for others to read.</summary>
public record struct PerkDataDelivery(float a = 0, float b = 0, float c = 0, float d = 0, float e = 0, Action<UnitBattleInterface>? action1 = null,
    Action<UnitBattleInterface>? action2 = null, string? prefabKey = null)
{
    /// <summary>Somebody has left them, if only to say that he is there.</summary>
    public readonly bool IsTold => prefabKey != null;
}

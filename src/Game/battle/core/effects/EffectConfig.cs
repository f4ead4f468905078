namespace Lanternhold;

/// <summary>The numbers of an effect. What <see cref="value"/> means is up to each effect.</summary>
public sealed class EffectConfig
{
    public RPGStatType statType = RPGStatType.None;
    public RPGStatModType statModType;
    public float value;

    /// <summary>Seconds of game time; 0 lasts until the effect is taken off.</summary>
    public float duration;

    public int stackMax;

    /// <summary>Stacks that it begins with on a unit.</summary>
    public int currentStack;

    /// <summary>Seconds between two hurts of what stacks, and of what burns.</summary>
    public float intervalExecute = 1, intervalDOT = 1;

    public Action<UnitBattleInterface>? afterAddEffect, afterRemoveEffect;
}

/// <summary>An effect on one unit: what differs from unit to unit.</summary>
public sealed class EffectBaseDelivery(EffectBase effect, UnitBattleInterface unit)
{
    internal readonly EffectBase effect = effect;
    public readonly UnitBattleInterface unit = unit;

    /// <summary>Its picture on the unit, as long as that one use of it lasts.</summary>
    internal Use vfx;

    public int stack, stackMax;

    /// <summary>What is left of it, such as the points of a shield, and what it began with.</summary>
    public float value, valueBegin;

    /// <summary>Until it ends, and until it next hurts.</summary>
    internal EffectTimer? end, tick;
    internal Action? finished;

    /// <summary>What it adds to the unit's stats.</summary>
    internal RPGStatModifier? modifier;

    /// <summary>What it hears of the unit while it lasts.</summary>
    internal Listeners? heard;

    /// <summary>It runs. One put on the dead is only listed.</summary>
    internal bool isRunning;
}

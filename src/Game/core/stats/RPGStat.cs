namespace Lanternhold;

/// <summary>A number of a unit: the plain form, without modifiers and limits.</summary>
public class RPGStat
{
    public RPGStatType StatType { get; internal set; } = RPGStatType.None;

    protected float baseValue;

    /// <summary>The collection that it belongs to keeps its value, as of its last change.</summary>
    internal RPGStatCollection? Holder;

    public virtual float StatBaseValue { get => baseValue; set { baseValue = value; Changed(); } }
    public virtual float StatValue => StatBaseValue;

    protected void Changed() => Holder?.Take(this);
}

/// <summary>
/// A stat that modifiers change. What they add is computed when somebody asks for it with <see cref="UpdateModifiers"/> or a held modifier
/// gets a new value, and kept in between: reading costs an addition.
/// </summary>
public class RPGStatModifiable : RPGStat
{
    // most stats never get one
    static readonly List<RPGStatModifier> none = [];
    List<RPGStatModifier> modifiers = none;

    /// <summary>What the modifiers add to the base value, as of the last update.</summary>
    public float StatModifierValue { get; private set; }

    public event Action? OnValueChange;

    /// <summary>Base and modifiers, held within the limits of the stat's type.</summary>
    public override float StatValue => StatLimits.Hold(StatType, Unlimited);

    internal float Unlimited => StatBaseValue + StatModifierValue;

    public IReadOnlyList<RPGStatModifier> GetStatModifiers() => modifiers;

    /// <summary>Counts from the next update. A modifier is held once, however often it is added.</summary>
    public void AddModifier(RPGStatModifier modifier)
    {
        if (modifiers.Contains(modifier)) return;
        if (modifiers == none) modifiers = [];
        modifiers.Add(modifier);
        modifier.AddHolder(this);
    }

    public void RemoveModifier(RPGStatModifier modifier)
    {
        if (modifiers.Remove(modifier)) modifier.RemoveHolder(this);
    }

    public void ClearModifiers()
    {
        foreach (var modifier in modifiers) modifier.RemoveHolder(this);
        modifiers.Clear();
    }

    /// <summary>
    /// Folds the modifiers: ((base * (1 + base percent) + base add) * (1 + total percent)) + total add.
    /// Sums are taken in the order in which the modifiers came, so that the result is the same to the last bit.
    /// </summary>
    public void UpdateModifiers()
    {
        var (basePercent, baseAdd, totalPercent, totalAdd) = (new Fold(), new Fold(), new Fold(), new Fold());
        foreach (var modifier in modifiers)
            switch (modifier.Kind)
            {
                case RPGStatModType.BasePercent: basePercent.Add(modifier); break;
                case RPGStatModType.BaseAdd: baseAdd.Add(modifier); break;
                case RPGStatModType.TotalPercent: totalPercent.Add(modifier); break;
                default: totalAdd.Add(modifier); break;
            }
        var start = StatBaseValue;
        var added = 0f;
        if (basePercent.Any) added += start * basePercent.Value;
        if (baseAdd.Any) added += baseAdd.Value;
        if (totalPercent.Any) added += (start + added) * totalPercent.Value;
        if (totalAdd.Any) added += totalAdd.Value;
        StatModifierValue = added;
        Changed();
        TriggerValueChange();
    }

    public void TriggerValueChange() => OnValueChange?.Invoke();

    /// <summary>A modifier that it holds has a new value.</summary>
    internal void TellChange() => Holder?.ModifierChanged?.Invoke(StatType);

    struct Fold()
    {
        float sum, strongest = float.MinValue;
        public bool Any { get; private set; }
        public readonly float Value => sum > strongest ? sum : strongest;

        public void Add(RPGStatModifier modifier)
        {
            Any = true;
            if (modifier.Stacks) sum += modifier.Value;
            else if (modifier.Value > strongest) strongest = modifier.Value;
        }
    }
}

/// <summary>A stat that also grows with a level and with other stats.</summary>
public class RPGAttribute : RPGStatModifiable
{
    List<RPGStatLinker>? linkers;

    public int StatLevelValue { get; private set; }
    public float StatLinkerValue { get; private set; }

    public override float StatBaseValue
    {
        get => StatLinkerValue + (baseValue + StatLevelValue);
        set { baseValue = value; Changed(); }
    }

    /// <summary>Replaces what the level adds.</summary>
    public void ScaleStat(int level)
    {
        StatLevelValue = level;
        Changed();
        TriggerValueChange();
    }

    /// <summary>The link counts from the next change of the linked stat.</summary>
    public void AddLinker(RPGStatLinker linker)
    {
        (linkers ??= []).Add(linker);
        linker.Linked.OnValueChange += UpdateLinkers;
    }

    public void RemoveLinker(RPGStatLinker linker)
    {
        if (linkers?.Remove(linker) == true) linker.Linked.OnValueChange -= UpdateLinkers;
    }

    public void ClearLinkers()
    {
        foreach (var linker in linkers ?? []) linker.Linked.OnValueChange -= UpdateLinkers;
        linkers = null;
    }

    public void UpdateLinkers()
    {
        StatLinkerValue = 0;
        foreach (var linker in linkers ?? []) StatLinkerValue += linker.Value;
        Changed();
        TriggerValueChange();
    }
}

/// <summary>Gives a stat a whole-numbered part of another one.</summary>
public sealed class RPGStatLinker(RPGStatModifiable linked, float ratio, object? source = null)
{
    public RPGStatModifiable Linked { get; } = linked;
    public object? Source { get; } = source;
    public int Value => (int)(Linked.StatValue * ratio);
}

/// <summary>A stat of which some may be missing: health.</summary>
public sealed class RPGVital : RPGAttribute
{
    float current;

    public event Action? OnCurrentValueChange;

    /// <summary>Reads as between 0 and the full value, which may have changed since it was set.</summary>
    public float StatCurrentValue
    {
        get => current = Math.Max(0, Math.Min(current, StatValue));
        set
        {
            if (current == value) return;
            current = value;
            TriggerCurrentValueChange();
        }
    }

    public void SetCurrentValueToMax() => StatCurrentValue = StatValue;
    public void TriggerCurrentValueChange() => OnCurrentValueChange?.Invoke();
}

namespace Lanternhold;

/// <summary>A bundle of modifiers by stat type, gathered from many sources and applied to a unit in one go.</summary>
public sealed class RpgStatModifierDelivery
{
    // a handful of types each: a list keeps their order and is found as fast
    readonly List<(RPGStatType Type, List<RPGStatModifier> Modifiers)> groups = [];

    public IReadOnlyList<(RPGStatType Type, List<RPGStatModifier> Modifiers)> Groups => groups;

    public void AddModifier(RPGStatType type, RPGStatModifier? modifier)
    {
        if (modifier != null) Of(type).Add(modifier);
    }

    public void AddModifier(RPGStatType type, IReadOnlyCollection<RPGStatModifier>? modifiers)
    {
        if (modifiers is { Count: > 0 }) Of(type).AddRange(modifiers);
    }

    public void AddModifier(RpgStatModifierDelivery? other)
    {
        foreach (var (type, modifiers) in other?.groups ?? []) AddModifier(type, modifiers);
    }

    /// <summary>Adds everything to the unit's stats and updates each of them once.</summary>
    public void ApplyStat(RPGStatCollection stats)
    {
        foreach (var (type, modifiers) in groups) stats.AddStatModifier(type, modifiers, update: true);
    }

    /// <summary>The same sums with one modifier for each type and kind, for lists that people read.</summary>
    public RpgStatModifierDelivery GetFixDuplicate()
    {
        var folded = new RpgStatModifierDelivery();
        foreach (var (type, modifiers) in groups)
            foreach (var kind in modifiers.GroupBy(m => m.Kind))
                folded.AddModifier(type, new RPGStatModifier(kind.Key, kind.Aggregate(0f, (sum, m) => sum + m.Value)));
        return folded;
    }

    List<RPGStatModifier> Of(RPGStatType type)
    {
        foreach (var group in groups) if (group.Type == type) return group.Modifiers;
        groups.Add((type, []));
        return groups[^1].Modifiers;
    }
}

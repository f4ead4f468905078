namespace Lanternhold;

/// <summary>The stats of a unit, one of each type, in the order in which they were made.</summary>
public sealed class RPGStatCollection
{
    const int First = (int)RPGStatType.None;
    static readonly RPGStatType[] types = Enum.GetValues<RPGStatType>();

    /// <summary>Where each type is in the table below. The numbers of the types have gaps; the tables of thousands of units have none.</summary>
    static readonly byte[] places = Places();

    // its last place stays empty, for numbers that are no type
    readonly RPGStat?[] byType = new RPGStat?[types.Length + 1];
    readonly List<RPGStat> stats = [];

    // what everybody asks for in each step lies side by side: the values before their limits; not a number where only the stat itself can tell
    readonly float[] values = [.. Enumerable.Repeat(float.NaN, types.Length + 1)];

    public IReadOnlyList<RPGStat> Stats => stats;

    /// <summary>Called with the stat when a modifier that it holds gets a new value: whoever has these stats may have to act on that.</summary>
    public Action<RPGStatType>? ModifierChanged { get; set; }

    static byte[] Places()
    {
        var places = new byte[types.Max(t => (int)t) - First + 1];
        Array.Fill(places, (byte)types.Length);
        for (var i = 0; i < types.Length; i++) places[(int)types[i] - First] = (byte)i;
        return places;
    }

    /// <summary>Has the values fetched, see <see cref="Memory"/>.</summary>
    public void Fetch() => Memory.Fetch(values);

    public bool ContainStat(RPGStatType type) => GetStat(type) != null;

    public RPGStat? GetStat(RPGStatType type) => byType[places[(int)type - First]];

    /// <summary>The stat as that class; null when there is none or it is of another.</summary>
    public T? GetStat<T>(RPGStatType type) where T : RPGStat => GetStat(type) as T;

    /// <summary>The value of a stat; the fallback for one that the unit doesn't have.</summary>
    public float GetValue(RPGStatType type, float fallback = 0) =>
        values[places[(int)type - First]] is var value && !float.IsNaN(value) ? StatLimits.Hold(type, value) : GetStat(type)?.StatValue ?? fallback;

    internal void Take(RPGStat stat) => values[places[(int)stat.StatType - First]] = stat is RPGStatModifiable own ? own.Unlimited : float.NaN;

    public T CreateStat<T>(RPGStatType type) where T : RPGStat, new()
    {
        if (ContainStat(type)) throw new ArgumentException($"The unit has {type} already, as {GetStat(type)!.GetType().Name}");
        var stat = new T { StatType = type, Holder = this };
        byType[places[(int)type - First]] = stat;
        Take(stat);
        stats.Add(stat);
        return stat;
    }

    public T CreateOrGetStat<T>(RPGStatType type) where T : RPGStat, new() => GetStat<T>(type) ?? CreateStat<T>(type);

    /// <summary>Adds a modifier; with <paramref name="update"/> it counts at once, else from the next update.</summary>
    public void AddStatModifier(RPGStatType type, RPGStatModifier modifier, bool update = false)
    {
        if (Modifiable(type, "add a modifier to") is not { } stat) return;
        stat.AddModifier(modifier);
        if (update) stat.UpdateModifiers();
    }

    public void AddStatModifier(RPGStatType type, IReadOnlyList<RPGStatModifier> modifiers, bool update = false)
    {
        if (Modifiable(type, "add modifiers to") is not { } stat) return;
        for (var i = 0; i < modifiers.Count; i++) stat.AddModifier(modifiers[i]);
        if (update) stat.UpdateModifiers();
    }

    public void RemoveStatModifier(RPGStatType type, RPGStatModifier modifier, bool update = false)
    {
        if (Modifiable(type, "remove a modifier from") is not { } stat) return;
        stat.RemoveModifier(modifier);
        if (update) stat.UpdateModifiers();
    }

    public void ClearStatModifier(RPGStatType type, bool update = false)
    {
        if (Modifiable(type, "clear") is not { } stat) return;
        stat.ClearModifiers();
        if (update) stat.UpdateModifiers();
    }

    public void ClearStatModifiers(bool update = false)
    {
        foreach (var stat in stats) if (stat is RPGStatModifiable) ClearStatModifier(stat.StatType, update);
    }

    public IReadOnlyList<RPGStatModifier> GetStatModifiers(RPGStatType type) => GetStat<RPGStatModifiable>(type)?.GetStatModifiers() ?? [];

    public void UpdateStatModifer(RPGStatType type) => Modifiable(type, "update")?.UpdateModifiers();

    public void UpdateStatModifiers()
    {
        foreach (var stat in stats) (stat as RPGStatModifiable)?.UpdateModifiers();
    }

    public void ScaleStat(RPGStatType type, int level) => GetStat<RPGAttribute>(type)?.ScaleStat(level);

    public void ScaleStatCollection(int level)
    {
        foreach (var stat in stats) (stat as RPGAttribute)?.ScaleStat(level);
    }

    RPGStatModifiable? Modifiable(RPGStatType type, string what)
    {
        if (GetStat(type) is RPGStatModifiable stat) return stat;
        Log.Info($"Trying to {what} \"{type}\", which this unit {(ContainStat(type) ? "cannot change" : "does not have")}");
        return null;
    }
}

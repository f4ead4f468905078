namespace Lanternhold;

/// <summary>Utilities of the whole game, by topic: ids, target search, rolls, texts, stats, and the actions of each step.</summary>
public static partial class U
{
    /// <summary>Makes a modifier; an unknown kind gives one that adds nothing.</summary>
    public static RPGStatModifier GetRpgStatModifier(RPGStatModType kind, float value, object? source = null) =>
        Enum.IsDefined(kind) ? new(kind, value, source) : new(RPGStatModType.BaseAdd, 0, source);

    public static RPGStatLinker GetRpgStatLinking(RPGStatModifiable stat, float ratio, object? source = null) => new(stat, ratio, source);
}

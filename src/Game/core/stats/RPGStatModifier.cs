namespace Lanternhold;

/// <summary>
/// One change of a stat. Percents are fractions: 0.2 adds a fifth. The same modifier may sit on many stats at once;
/// a new value recomputes all of them, and their units hear of it.
/// </summary>
public class RPGStatModifier(RPGStatModType kind, float value = 0, object? source = null, bool stacks = true)
{
    readonly List<RPGStatModifiable> holders = [];
    float value = value;

    public RPGStatModType Kind { get; } = kind;

    /// <summary>Who made it: a card, a favor, a perk. Stats don't read it.</summary>
    public object? Source { get; set; } = source;

    /// <summary>Stacking modifiers of one kind add up; of the others only the strongest counts, and only where it beats that sum.</summary>
    public bool Stacks { get; set; } = stacks;

    public float Value
    {
        get => value;
        set
        {
            if (this.value == value) return;
            this.value = value;
            for (var i = 0; i < holders.Count; i++) holders[i].UpdateModifiers();
            // a unit that hears of it may give it back
            for (var i = holders.Count - 1; i >= 0; i--) if (i < holders.Count) holders[i].TellChange();
        }
    }

    internal void AddHolder(RPGStatModifiable stat) => holders.Add(stat);

    // a dying unit gives back its newest modifiers first
    internal void RemoveHolder(RPGStatModifiable stat)
    {
        var at = holders.LastIndexOf(stat);
        if (at >= 0) holders.RemoveAt(at);
    }
}

namespace Lanternhold;

/// <summary>Who takes part in the battle, by number. Numbers are given in a row, so a plain array answers who is alive, which everybody asks in each step.</summary>
public sealed class UnitRegistry
{
    UnitBattleInterface?[] units = new UnitBattleInterface?[256];

    public int Count { get; private set; }

    public UnitBattleInterface? this[int uniqueId] => (uint)uniqueId < (uint)units.Length ? units[uniqueId] : null;

    /// <summary>Whoever has the number already keeps it.</summary>
    public void Add(int uniqueId, UnitBattleInterface unit)
    {
        if (this[uniqueId] != null) return;
        if (uniqueId >= units.Length) Array.Resize(ref units, Math.Max(uniqueId + 1, units.Length * 2));
        units[uniqueId] = unit;
        Count++;
    }

    public void Remove(int uniqueId)
    {
        if (this[uniqueId] == null) return;
        units[uniqueId] = null;
        Count--;
    }

    /// <summary>All of them, the oldest first.</summary>
    public IEnumerable<UnitBattleInterface> All => units.OfType<UnitBattleInterface>();

    public void Clear()
    {
        Array.Clear(units);
        Count = 0;
    }
}

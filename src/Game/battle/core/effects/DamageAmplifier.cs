namespace Lanternhold;

public enum DamageAmplifierType { Flat, Percent }

/// <summary>Makes some units take more damage, or less, as long as they are registered here.</summary>
public sealed class DamageAmplifier
{
    readonly Dictionary<UnitBattleInterface, Listeners> units = [];
    float value;
    DamageAmplifierType type;

    /// <summary>Begins anew, with nobody.</summary>
    public void Init(float value, DamageAmplifierType type)
    {
        RemoveAll();
        (this.value, this.type) = (value, type);
    }

    public void Execute(UnitBattleInterface unit)
    {
        if (!units.ContainsKey(unit)) (units[unit] = new() { { UnitEventName.PreTakeDamage, Amplify } }).Begin(unit.Observer);
    }

    void Amplify(TakeDamageBaseDelivery hit)
    {
        // the body of one who fell may be somebody else's by now
        if (!units.ContainsKey(hit.defender)) return;
        if (type == DamageAmplifierType.Flat) hit.totalFlatDamageStatMod += value; else hit.totalPercentDamageStatMod += value;
    }

    public void Remove(UnitBattleInterface unit)
    {
        if (units.Remove(unit, out var heard)) heard.End();
    }

    public void RemoveAll()
    {
        foreach (var heard in units.Values) heard.End();
        units.Clear();
    }
}

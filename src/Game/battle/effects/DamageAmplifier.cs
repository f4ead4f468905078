namespace Lanternhold;

public enum DamageAmplifierType { Flat, Percent }

/// <summary>Makes some units take more damage, or less, as long as they are registered here.</summary>
public sealed class DamageAmplifier
{
    readonly Dictionary<UnitBattleInterface, Action> actionDict = [];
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
        if (actionDict.ContainsKey(unit)) return;
        void Amplify() => OnExecute(unit);
        actionDict[unit] = Amplify;
        unit.Observer.StartListening(UnitEventName.PreTakeDamage, Amplify);
    }

    void OnExecute(UnitBattleInterface unit)
    {
        if (unit.Observer.GetTakeDamageDeliveryData(UnitEventName.PreTakeDamage) is not { } hit) return;
        if (type == DamageAmplifierType.Flat) hit.totalFlatDamageStatMod += value; else hit.totalPercentDamageStatMod += value;
    }

    public void Remove(UnitBattleInterface unit)
    {
        if (actionDict.Remove(unit, out var amplify)) unit.Observer.StopListening(UnitEventName.PreTakeDamage, amplify);
    }

    public void RemoveAll()
    {
        foreach (var (unit, amplify) in actionDict) unit.Observer.StopListening(UnitEventName.PreTakeDamage, amplify);
        actionDict.Clear();
    }
}

namespace Lanternhold;

/// <summary>What perks can add to a skill object; a template names those that it is open to.</summary>
[Flags]
public enum AbilityMechanicType { None = 0, DamageApm = 1, Burning = 2, Duration = 4, BurningEnemy = 8, InitPerk = 16 }

public sealed class AbilityMechanicFactory : FactoryGeneric<AbilityMechanicType, AbilityMechanicBase>;

/// <summary>
/// Something that a perk adds to one use of a skill object. It works only when the owner has that perk's numbers, under the name of its kind.
/// </summary>
public abstract class AbilityMechanicBase : DataWithOption<AbilityMechanicType>
{
    bool isOn;

    protected BattleComponent battleComponent { get; private set; } = null!;
    protected UnitBattleInterface? unit { get; private set; }
    protected PerkDataDelivery delivery { get; private set; }

    internal void Init(BattleComponent component) => battleComponent = component;

    internal void Enable()
    {
        if (battleComponent.defaultConfig.unit is not { } owner) return;
        EventId name = type switch
        {
            AbilityMechanicType.DamageApm => UnitEventName.DamageApm, AbilityMechanicType.BurningEnemy => UnitEventName.BurningEnemy,
            AbilityMechanicType.Duration => UnitEventName.Duration, _ => new(type.ToString()),
        };
        delivery = owner.Observer.GetPerkDataDeliveryData(name);
        if (delivery == default) return;
        unit = BattleManager.GetUnitBattle(owner.uniqueId);
        isOn = true;
        battleComponent.defaultConfig.OnTriggerAction += Trigger;
        battleComponent.defaultConfig.OnEndTriggerAction += EndTrigger;
        OnEnable();
    }

    internal void Disable()
    {
        if (!isOn) return;
        isOn = false;
        battleComponent.defaultConfig.OnTriggerAction -= Trigger;
        battleComponent.defaultConfig.OnEndTriggerAction -= EndTrigger;
        OnDisable();
    }

    protected virtual void OnEnable() { }
    protected virtual void OnDisable() { }

    /// <summary>A unit came into the area, left it.</summary>
    protected virtual void Trigger(UnitBattleInterface target) { }
    protected virtual void EndTrigger(UnitBattleInterface target) { }
}

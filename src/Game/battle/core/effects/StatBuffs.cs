namespace Lanternhold;

/// <summary>The unit heals by a part of what its own blows do.</summary>
public sealed class EffectLifeSteal() : EffectBuff(EnumBase.EffectID.LifeSteal)
{
    protected override void OnExecute(EffectBaseDelivery on) => ListenTo(on, UnitEventName.AttackTarget);

    protected override void OnTrigger(EffectBaseDelivery on, TakeDamageBaseDelivery blow)
    {
        if (blow.attackType != AttackType.BasicAttack) return;
        var healed = blow.finalDamage * config.value;
        on.unit.HealthChange(healed);
        BattleManager.ShowDamage(healed, on.unit.UnitTransform.Position, EnumBase.HealChangeTypes.Regend);
    }
}

/// <summary>Changes stats as long as it lasts.</summary>
public abstract class EffectStat(EnumBase.EffectID id) : EffectBuff(id)
{
    protected override void OnExecute(EffectBaseDelivery on)
    {
        Show(on, UnitView.EffectLeg);
        on.modifier = Modifier;
        foreach (var stat in Stats) BattleManager.BonusStats(on.unit, stat, on.modifier);
    }

    protected abstract RPGStatModifier? Modifier { get; }
    protected abstract RPGStatType[] Stats { get; }

    protected override void OnRemove(UnitBattleInterface unit, EffectBaseDelivery? on)
    {
        foreach (var stat in Stats) BattleManager.RemoveStat(unit, stat, on?.modifier);
    }
}

/// <summary>Less damage from blows and shots.</summary>
public sealed class EffectReduceDamage() : EffectStat(EnumBase.EffectID.ReduceDamage)
{
    protected override RPGStatModifier Modifier => new(RPGStatModType.BaseAdd, config.value, this);
    protected override RPGStatType[] Stats { get; } = [RPGStatType.MeleeResistance, RPGStatType.RangeResistance];
}

/// <summary>Speed, up or down. The amount is that of its first numbers, on every unit.</summary>
public abstract class EffectPace(EnumBase.EffectID id) : EffectStat(id)
{
    RPGStatModifier? statModififer;
    protected override RPGStatModifier? Modifier => statModififer;
    protected override void OnAfterInit() { if (config.value != 0) statModififer ??= new(config.statModType, config.value, this); }
}

public sealed class EffectHaste() : EffectPace(EnumBase.EffectID.Haste)
{
    protected override RPGStatType[] Stats => [config.statType];
}

public sealed class EffectSlow() : EffectPace(EnumBase.EffectID.Slow)
{
    protected override RPGStatType[] Stats { get; } = [RPGStatType.MoveSpeed];

    protected override void OnExecute(EffectBaseDelivery on)
    {
        base.OnExecute(on);
        EventGamePlayManager.Emit(EventName.GamePlay.Effect.UnitSlow, on.unit);
    }

    protected override void OnRemove(UnitBattleInterface unit, EffectBaseDelivery? on)
    {
        base.OnRemove(unit, on);
        if (on != null) EventGamePlayManager.Emit(EventName.GamePlay.Effect.RemoveUnitSlow, unit);
    }
}

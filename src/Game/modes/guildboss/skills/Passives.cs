using static Lanternhold.BossGuildAbilityParam;

namespace Lanternhold;

/// <summary>A habit: at work from the phase that first names it to the end of the fight, on difficulties that have it.</summary>
public abstract class BossGuildAbilityPassive(BossGuildAbilityType type) : BossGuildAbilityBase(type)
{
    public override string GetLocalizeName() => Texts.Get("guild", $"boss_passive_{(int)type}_title");
    public override string GetLocalizeDes() => Texts.Get("guild", $"boss_passive_{(int)type}_des");
}

/// <summary>It takes a part less of some kinds of damage.</summary>
public abstract class BossGuildResistance(BossGuildAbilityType type, params DamageType[] kinds) : BossGuildAbilityPassive(type)
{
    Listeners? own;

    protected override void OnInit() => (own ??= new()
    {
        { UnitEventName.PreTakeDamage, hit => { if (kinds.Contains(hit.GetDamageType())) hit.totalPercentDamageStatMod -= GetParamValue(Reduce_Percent); } },
    }).Begin(unit.Observer);

    public override void Remove() => own?.End();
}

public sealed class BossGuildPassivePoisonResistance() : BossGuildResistance(BossGuildAbilityType.PoisonResistance, DamageType.Poison);
public sealed class BossGuildPassiveBurnResistance() : BossGuildResistance(BossGuildAbilityType.BurnResistance, DamageType.Burn);
public sealed class BossGuildPassiveHardenScale() : BossGuildResistance(BossGuildAbilityType.HardenScale, DamageType.RangedDamage);
public sealed class BossGuildPassivePresenceOfGod() : BossGuildResistance(BossGuildAbilityType.PresenceOfGod, DamageType.RangedDamage, DamageType.Poison, DamageType.Burn);

/// <summary>Whoever is poisoned, and not the boss itself, has cold feet as well.</summary>
public sealed class BossGuildPassiveFreezingPoison() : BossGuildAbilityPassive(BossGuildAbilityType.FreezingPoison)
{
    Listeners? battle;
    Chill? chill;

    protected override void OnInit()
    {
        chill ??= new(GetParamValue(Reduce_Move_Speed_Percent), GetParamValue(Reduce_Attack_Speed_Percent), this);
        (battle ??= new()
        {
            { EventName.GamePlay.Effect.UnitPoison, whom => { if (whom is not EnemyDataContainer) chill.Seize(whom); } },
            { EventName.GamePlay.Effect.UnitRemovePoison, chill.Leave },
        }).Begin(EventGamePlayManager);
    }

    public override void Remove() => battle?.End();
}

using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>A hit on somebody who burns may carry the fire on to those beside him.</summary>
[Perk(1024, Rare)]
sealed class Sparkler(float chance, int enemies, float radius) : PerkBase
{
    protected override void OnInit() => HearBlows(hit =>
    {
        if (hit.attackType is not (AttackType.BasicAttack or AttackType.Active) || EffectInGameService.GetEffects(hit.defender, EffectGroupID.DOT, EffectID.Burning) is not [var fire, ..] || !Roll(chance)) return;
        foreach (var other in U.GetListEnemyNearTransform(hit.defender.UnitTransform, enemies, radius)) Put(fire, other);
    });

    /// <summary>With any kind of fire.</summary>
    public static bool Burns(UnitBattleInterface unit) =>
        EffectInGameService.HasEffect(unit, EffectID.Burning) || EffectInGameService.HasEffect(unit, EffectID.BurningDOT) || EffectInGameService.HasEffect(unit, EffectID.BurningNoVfx);
}

[Perk(1024, Unique)]
sealed class Bellows(float more) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.PreAttack, hit => { if (Sparkler.Burns(hit.defender)) hit.totalPercentDamageStatMod += more; });
}

/// <summary>Whoever burns bursts when he nods off, whoever sent him to bed.</summary>
[Perk(1024, Divine)]
sealed class LastFlicker(float attack, float radius) : PerkBase
{
    protected override void OnInit() => Hear(EventName.GamePlay.EnemyBeforeDie, enemy =>
    {
        if (!Sparkler.Burns(enemy)) return;
        var damage = attack * lastAttack;
        Burst(enemy.UnitTransform.Position, radius, one => { if (one != enemy) Hurt(damage, one); });
    });
}

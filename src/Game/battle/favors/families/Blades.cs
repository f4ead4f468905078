/*
 * Adds a second effect to basic attacks. Echo hears Struck events, lets its predicate pick the
 * attackers, waits, then deals part of the attacker's Attack to the same victim as poison or burn.
 * Its cards differ in part, damage type and predicate, and OwnDoorstep also shows its range as a
 * ring at night. BouncingArrows instead repeats the hero's shot at other targets.
 */
using static Lanternhold.EnumBase.Rarity;
using static Lanternhold.Whom;

namespace Lanternhold;

/// <summary>Half a second after a blow or shot its victim feels it once more.</summary>
abstract class Echo(float part, DamageType type, Func<UnitBattleInterface, bool> whose) : FavorBase
{
    const float later = .5f;

    public override FavorNow? Now => FavorNow.Of(whose);

    protected override void OnInit() => Hear(EventName.GamePlay.Struck, hit =>
    {
        // The predicate is asked as the blow lands, so for OwnDoorstep it matters where the hero
        // stands then, not half a second later. Each hit starts its own wait, so echoes of quick
        // blows overlap.
        if (hit.isBlow && hit.attackType == AttackType.BasicAttack && hit.GetAttacker() is { } attacker && whose(attacker)) Again(attacker, hit.defender).Forget($"The echo of {this}");
    });

    async Task Again(UnitBattleInterface attacker, UnitBattleInterface victim)
    {
        await SkillClock.Wait(later);
        // Attack is read only after the wait: with part .5 and Attack 40 at that moment, the echo
        // deals 20.
        if (BattleManager.IsDie(victim)) return;
        // who falls by it was felled by the hero
        BattleManager.TakeDamageRaw(part * attacker.GetStat(BattleManager.OwnStat(attacker, RPGStatType.Attack)), victim, damageType: type, source: this, attackUnitBattleInterface: Hero);
        PoolService.Spawn(type == DamageType.Burn ? "GamePlay/Favor/again_hot" : "GamePlay/Favor/again_sour", victim.UnitTransform.Position);
    }
}

[Favor(216, Epic, Unique)] sealed class SourBlade(float part) : Echo(part, DamageType.Poison, IsHero);
[Favor(217, Epic, Unique)] sealed class HotBlade(float part) : Echo(part, DamageType.Burn, IsHero);
[Favor(218, Epic, Unique), Needs(Need.Archers)] sealed class SourArrows(float part) : Echo(part, DamageType.Poison, IsArcher);
[Favor(219, Epic, Unique), Needs(Need.Archers)] sealed class HotArrows(float part) : Echo(part, DamageType.Burn, IsArcher);
[Favor(220, Epic, Unique), Needs(Need.Towers)] sealed class SourTowers(float part) : Echo(part, DamageType.Poison, IsTower);
[Favor(221, Epic, Unique), Needs(Need.Towers)] sealed class HotTowers(float part) : Echo(part, DamageType.Burn, IsTower);

/// <summary>Within a ring around the keep.</summary>
[Favor(248, Legendary)]
sealed class OwnDoorstep(float part) : Echo(part, DamageType.Burn, static unit => IsHero(unit) && Vector2.Distance(unit.UnitTransform.Position, Keep.UnitTransform.Position) < near)
{
    const float near = 12;
    RangeView? ring;

    protected override void OnStartNight()
    {
        ring = PoolService.Spawn<RangeView>("GamePlay/Favor/doorstep", Keep.UnitTransform.Position);
        ring?.radius = near;
    }

    protected override void OnFinishNight() => OnRemove();
    protected override void OnRemove()
    {
        // Reached at the end of the night and on removal; clearing the field keeps the ring from
        // going back to the pool twice.
        if (ring.Exists()) PoolService.Despawn(ring);
        ring = null;
    }
}

/// <summary>A hero who shoots also hits the nearest others.</summary>
[Favor(240, Legendary), Needs(Need.Bow)]
sealed class BouncingArrows(int count) : FavorBase
{
    readonly List<IUnitBody> near = [];

    protected override bool IsStack => true;

    protected override void OnInit() => HearHero(UnitEventName.PassiveMulti, shot =>
    {
        if (!BattleManager.IsNight || shot.damageType != DamageType.RangedDamage) return;
        var aimed = Hero.Observer.Target;
        // The target aimed at is left out, since the shot itself is meant for it. With count 2 and
        // Stack 3, up to six others are hit.
        U.GetNearTargets(Hero.UnitTransform.Position, Hero.GetStat(RPGStatType.AttackRange) + 1, GameConstant.Faction.Gloam, count * Stack, near, body => !BattleManager.IsDie(body.UnitOfBody) && body.UnitOfBody != aimed);
        foreach (var body in near.ToArray()) shot.execute(body.UnitOfBody, Hero.View.Place(UnitView.PassivePoint));
    });
}

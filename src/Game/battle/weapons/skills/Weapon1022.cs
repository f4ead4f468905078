namespace Lanternhold;

/// <summary>The tide hook: a sweep for everybody in front. It reaches farther when its wielder does.</summary>
public sealed class WeaponPassive1022 : PassiveWeaponBase
{
    readonly Fright fright = new();

    /// <summary>His reach when the night began: only what he gains afterwards counts.</summary>
    float reach;

    public WeaponPassive1022() => (type, damageType) = (WeaponType.Weapon22, DamageType.MeleeDamage);

    float attackPercent => aPassive + Told(UnitEventName.Perk3022Unique).a;
    float radius => bPassive;

    protected override void OnInitData() => OnStartNight();
    protected override void OnStartNight() => reach = unit.GetStat(RPGStatType.AttackRange);

    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (BattleManager.IsDie(target)) return;
        var damage = attackPercent * lastAttack;
        if (PoolService.Spawn<BattleComponent>(objectPath, unit.UnitTransform.Position) is not { } sweep) return;
        sweep.StartLogic(unit.Unit, target.UnitTransform, radius: radius + unit.GetStat(RPGStatType.AttackRange) - reach, castPoint: unit.UnitTransform, isShowImpact: false,
            OnTriggerAction: one =>
            {
                fright.Of(one, Told(UnitEventName.Perk4022Divine));
                Hit(one, damage, AttackType.BasicAttack);
                sweep.ShowImpact(one, weapon.id);
            });
    }
}

/// <summary>Tentacles reach out of the ground around the wielder.</summary>
public sealed class WeaponActive1022 : ActiveWeaponBase
{
    readonly Fright fright = new();
    RPGStatModifier? strength;
    int standing;

    public WeaponActive1022() => (type, damageType) = (WeaponType.Weapon22, DamageType.MeleeDamage);

    float countTentacles => Told(UnitEventName.Perk1022Divine) is { IsTold: true } more ? more.a : aActive;
    float existTime => bActive;
    float delayAttack => dActive;
    /// <summary>A crab makes its relatives stronger.</summary>
    float attackPercent => eActive + Told(UnitEventName.Perk3022Unique).a;
    float atkRange => gActive;
    float radius => hActive;
    float spawnRadius => jActive;

    /// <summary>Some grow on the far side of him, and reach nobody on this one.</summary>
    public override float Reach => atkRange;

    protected override void OnActive()
    {
        Last(existTime);
        for (var i = 0; i < (int)countTentacles; i++)
            Grow(unit.UnitTransform.Position + new Vector2(Rng.Game.Range(-spawnRadius, spawnRadius), Rng.Game.Range(-spawnRadius, spawnRadius)));
    }

    /// <summary>For a friend from the deep they stay longer, and he is stronger as long as one of them does.</summary>
    void Grow(Vector2 place)
    {
        var friend = Told(UnitEventName.Perk4022Divine);
        if (standing++ == 0) BattleManager.BonusStats(unit, RPGStatType.Attack, strength = new(RPGStatModType.BasePercent, friend.c, this));
        Tentacle.Grow(objectPath, unit.Unit, place, existTime + friend.a, delayAttack, atkRange, radius, (lash, one) =>
        {
            fright.Of(one, friend);
            Hit(one, attackPercent * lastAttack, AttackType.Active);
            lash.ShowImpact(one, weapon.id);
        }, () => { if (--standing == 0) BattleManager.RemoveStat(unit, RPGStatType.Attack, strength); });
    }
}

/// <summary>The hook frightens, too, in the hand of a friend from the deep.</summary>
sealed class Fright
{
    /// <summary>Seconds. It hits often.</summary>
    const float afraid = 2;

    readonly EffectBase fear = EffectFactory.Get(EnumBase.EffectID.Fear)!.SetDuration(afraid);

    public void Of(UnitBattleInterface one, PerkDataDelivery friend) { if (Rng.Game.Chance(friend.b)) EffectInGameService.AddEffect(fear, one); }
}

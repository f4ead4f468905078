namespace Lanternhold;

/// <summary>The tide hook: a sweep for everybody in front. It reaches farther when its wielder does.</summary>
public sealed class WeaponPassive1022 : PassiveWeaponBase
{
    /// <summary>His reach when the night began: only what he gains afterwards counts.</summary>
    float reach;

    public WeaponPassive1022() => (type, damageType) = (WeaponType.Weapon22, DamageType.MeleeDamage);

    float attackPercent => aPassive;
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
                Hit(one, damage, AttackType.BasicAttack);
                sweep.ShowImpact(one, weapon.id);
            });
    }
}

/// <summary>Tentacles reach out of the ground around the wielder. Each lashes out at one of those near it, again and again, and at who stands in between.</summary>
public sealed class WeaponActive1022 : ActiveWeaponBase
{
    /// <summary>Of those near it, as many as it can choose from.</summary>
    const int Choice = 5;

    readonly List<IUnitBody> near = [];

    public WeaponActive1022() => (type, damageType) = (WeaponType.Weapon22, DamageType.MeleeDamage);

    float countTentacles => Told(UnitEventName.Perk1022Divine) is { IsTold: true } more ? more.a : aActive;
    float existTime => bActive;
    float delayAttack => dActive;
    /// <summary>A crab makes its relatives stronger.</summary>
    float attackPercent => eActive + Told(UnitEventName.Perk3022Unique).a;
    float atkRange => gActive;
    float radius => hActive;
    float spawnRadius => jActive;

    protected override void OnActive()
    {
        Last(existTime);
        for (var i = 0; i < (int)countTentacles; i++)
            Grow(unit.UnitTransform.Position + new Vector2(Rng.Game.Range(-spawnRadius, spawnRadius), Rng.Game.Range(-spawnRadius, spawnRadius)));
    }

    void Grow(Vector2 place)
    {
        if (PoolService.Spawn<BattleComponent>(objectPath, place) is not { } tentacle) return;
        var animator = tentacle.Get<Animator>()!;
        UnitBattleInterface? victim = null;
        void Strike(string mark) { if (mark == "DoAttack") Lash(tentacle.Object, victim); }
        animator.Marked += Strike;
        animator.Restart("Appear");
        var blows = ThreadService.IntervalInBattle(null, delayAttack, "tentacle").Subscribe(() =>
        {
            victim = Choose(place);
            if (victim == null) return;
            // it bends towards him
            tentacle.Object.LocalScale = new(victim.UnitTransform.Position.X < place.X ? -1 : 1, 1);
            animator.Restart("Attack");
        }).Start();
        tentacle.StartLogic(unit.Unit, existTime: existTime, isShowImpact: false, OnDisableLogic: () =>
        {
            blows.Dispose();
            animator.Marked -= Strike;
        });
    }

    UnitBattleInterface? Choose(Vector2 place)
    {
        U.GetNearTargets(place, atkRange, (int)Physics.ContactsOf((int)SkillTargets.Enemies), Choice, near, one => !BattleManager.IsDie(one.UnitOfBody));
        return near.Count == 0 ? null : Rng.Game.Pick(near).UnitOfBody;
    }

    void Lash(SceneObject from, UnitBattleInterface? victim)
    {
        if (BattleManager.IsDie(victim)) return;
        var damage = attackPercent * lastAttack;
        if (PoolService.Spawn<BattleComponent>(objectPath + "_attack", from.Position) is not { } lash) return;
        lash.StartLogic(unit.Unit, victim.UnitTransform, radius: radius, castPoint: from, isShowImpact: false, OnTriggerAction: one =>
        {
            Hit(one, damage, AttackType.Active);
            lash.ShowImpact(one, weapon.id);
        });
    }
}

namespace Lanternhold;

/// <summary>The soup ladle: hot soup for an enemy, or good soup for a troop nearby, which heals it or makes it strong for a while.</summary>
public sealed class WeaponPassive1004 : PassiveWeaponBase
{
    const float speed = 15;

    readonly MoveToUnit flight = new();

    public WeaponPassive1004() => (type, damageType) = (WeaponType.Weapon4, DamageType.RangedDamage);

    float passiveRangedDamage => aPassive;
    float healingPercent => bPassive;
    float attackPercent => cPassive;
    float durationBuffAttack => dPassive;
    float radius => ePassive;

    protected override void Passive()
    {
        var troops = BattleManager.GetAllAllyInDistance(unit.UnitTransform.Position, radius);
        var wounded = troops.FindAll(static troop => troop.CurrentHealth < troop.MaxHealth);
        var (ladles, kind) = (1 + (int)Told(UnitEventName.Perk1004UniqueActive).a, Rng.Game.Range(0, 3));
        var every = isInDurationActive && Told(UnitEventName.Perk1004DivineActive).IsTold;
        var enemies = ladles > 1 ? unit.GetDetectTargetToAttackList(ladles) : [];
        enemies.Remove(unit.Observer.Target!);
        for (var ladle = 0; ladle < ladles; ladle++)
        {
            if (every || kind == 0 || troops.Count == 0) Execute(ladle == 0 ? unit.Observer.Target : enemies.ElementAtOrDefault(ladle - 1), unit.View.Place(UnitView.PassivePoint));
            if (troops.Count == 0) continue;
            if (every || kind == 1) Serve(wounded.ElementAtOrDefault(ladle) ?? Rng.Game.Pick(troops), "_healing", troop => troop.HealthChange(healingPercent * lastAttack, isShowVfx: true));
            if (every || kind == 2) Serve(Rng.Game.Pick(troops), "_buff", troop => BattleManager.BonusStats(troop, RPGStatType.Attack, U.GetRpgStatModifier(RPGStatModType.BasePercent, attackPercent, this), durationBuffAttack));
        }
    }

    void Serve(UnitBattleInterface troop, string soup, Action<UnitBattleInterface> eat) =>
        Throw(flight, troop, unit.View.Place(UnitView.PassivePoint), speed, () => eat(troop), objectPath + soup);

    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (BattleManager.IsDie(target)) return;
        var damage = passiveRangedDamage * lastAttack;
        Throw(flight, target, attackPoint, speed, () => Hit(target, damage, AttackType.BasicAttack));
    }
}

/// <summary>Soup for everybody around, in one big splash: each second it heals troops and scalds enemies. Troops who stand in it hit harder.</summary>
public sealed class WeaponActive1004 : ActiveWeaponBase
{
    Use battleComponent;

    public WeaponActive1004() => (type, damageType) = (WeaponType.Weapon4, DamageType.RangedDamage);

    public override bool HelpsSomebody => HasFriends;

    /// <summary>His blows go farther than the soup.</summary>
    public override float Near => radius;
    public override StruckPlace Struck => Around(radius);

    float healingPercent => aActive;
    float attackPercent => bActive;
    float dealDamagePercent => cActive;
    float radius => dActive;
    float duration => fActive;
    float splashPercent => gActive;

    protected override void OnActive()
    {
        Last(duration);
        battleComponent.End();
        if (PoolService.Spawn<BattleComponent>(objectPath, unit.UnitTransform.Position, parent: unit.UnitTransform) is not { } soup) return;
        battleComponent = new(soup.Object);
        var strength = U.GetRpgStatModifier(RPGStatModType.BasePercent, attackPercent, this);
        var strong = new HashSet<UnitBattleInterface>();
        soup.StartLogic(unit.Unit, radius: radius + Told(UnitEventName.Perk1004DivineActive).b, existTime: duration, isShowImpact: false, intervalOnOffCollider: 1,
            OnTriggerAction: one =>
            {
                if (one.UnitId.IsEnemy() || U.IsBoss(one.UnitId)) Hit(one, dealDamagePercent * lastAttack, AttackType.Active);
                if (!one.UnitId.IsTroop()) return;
                one.HealthChange(healingPercent * lastAttack, isShowVfx: true);
                if (strong.Add(one)) BattleManager.BonusStats(one, RPGStatType.Attack, strength);
            },
            OnEndTriggerAction: one => { if (strong.Remove(one)) BattleManager.RemoveStat(one, RPGStatType.Attack, strength); });
        Burst(soup, splashPercent);
    }

    protected override void OnDie() => battleComponent.End();
}

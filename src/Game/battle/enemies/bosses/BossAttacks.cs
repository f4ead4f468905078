namespace Lanternhold;

/// <summary>The three kinds of blows of bosses.</summary>
static class BossBlow
{
    const float Speed = 10;

    /// <summary>Which part of his health a blow takes from the hero at most: nothing on the ground has warned him.</summary>
    const float scratch = .04f;

    /// <summary>Shakes the ground at the target: everybody there is hurt, and the target again by each of them.</summary>
    public static void Area(UnitBattleInterface boss, UnitBattleInterface? target, Template? blow) => Lay(boss, target, blow, struck =>
    {
        if (struck != target) Hit(boss, struck);
        // the hero pays for himself alone
        if (struck == target || target != BattleManager.mainHero) Hit(boss, target!);
    });

    /// <summary>Hurts those who are there, and only once.</summary>
    public static void Single(UnitBattleInterface boss, UnitBattleInterface? target, Template? blow) => Lay(boss, target, blow, struck => Hit(boss, struck));

    /// <summary>Flies to the target and bursts there. If that one is gone meanwhile, nothing happens.</summary>
    public static void Throw(UnitBattleInterface boss, UnitBattleInterface? target, SceneObject hand, Template? projectile, Template? burst, MoveToTarget attack)
    {
        if (target == null || PoolService.Spawn<BattleComponent>(projectile, hand.Position) is not { } thrown) return;
        thrown.StartLogic(boss.Unit, target.UnitTransform);
        attack.Execute(thrown.Object, target.UnitTransform, Speed, () =>
        {
            var place = thrown.Object.Position;
            End();
            PoolService.Spawn<BattleComponent>(burst, place).StartLogic(boss.Unit, OnTriggerAction: struck => Hit(boss, struck));
        }, End);

        void End()
        {
            thrown.ShowImpact(thrown.Object.Position);
            PoolService.Despawn(thrown);
        }
    }

    static void Lay(UnitBattleInterface boss, UnitBattleInterface? target, Template? blow, Action<UnitBattleInterface> met)
    {
        if (target != null) PoolService.Spawn<BattleComponent>(blow, target.UnitTransform.Position).StartLogic(boss.Unit, target.UnitTransform, met);
    }

    static void Hit(UnitBattleInterface boss, UnitBattleInterface struck)
    {
        // while his trick is on, what finds the hero is what he sees on the ground
        if (struck == BattleManager.mainHero && boss.Unit.Get<BossTrick>() is { IsPlaying: true }) return;
        // a blow that was meant for the hero breaks nothing beside him
        if (struck.UnitId.IsBuilding() && boss is EnemyDataContainer { Minds: not null }) return;
        var full = boss.GetStat(boss.DamageType == DamageType.MeleeDamage ? RPGStatType.MeleeDamage : RPGStatType.RangeDamage);
        BattleManager.TakeDamage(boss, struck, struck == BattleManager.mainHero ? Math.Min(1, scratch * struck.MaxHealth / full) : 1, AttackType.Other);
    }
}

// Bosses with phases and skills.

/// <summary>Cinderbelch.</summary>
public sealed class Enemy100001Ability : BossAbility
{
    protected override void OnAttack() => BossBlow.Area(unit, Target, effectTemplate);
}

/// <summary>Mother Mossback.</summary>
public sealed class Enemy100002Ability : BossAbility
{
    protected override void OnAttack() => BossBlow.Area(unit, Target, effectTemplate);
}

/// <summary>Auntie Frostnap.</summary>
public sealed class Enemy100003Ability : BossAbility
{
    readonly MoveToTarget attack = new();
    [Field] public Template? burstTemplate;
    protected override void OnAttack() => BossBlow.Throw(unit, Target, Hand, effectTemplate, burstTemplate, attack);
}

/// <summary>Count Rumblewick.</summary>
public sealed class Enemy100004Ability : BossAbility
{
    protected override void OnAttack() => BossBlow.Single(unit, Target, effectTemplate);
}

// Bosses of few words: they only strike.

/// <summary>Bailiff Grump. His forms are delivered.</summary>
public sealed class Enemy100007Ability : EnemyAbility
{
    readonly MoveToTarget attack = new();
    [Field] public Template? burstTemplate;
    protected override void OnAttack() => BossBlow.Throw(unit, Target, Hand, effectTemplate, burstTemplate, attack);
}

/// <summary>Old Thud.</summary>
public sealed class Enemy100008Ability : EnemyAbility
{
    protected override void OnAttack() => BossBlow.Area(unit, Target, effectTemplate);
}

/// <summary>Tick. He is heard before he strikes.</summary>
public sealed class Enemy100009Ability : EnemyAbility
{
    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        own.Add(UnitEventName.StartAttack, StartAttack);
    }

    void StartAttack() => SoundManager.PlaySoundBossAttack("100009_boss_atk_sfx");
    protected override void OnAttack() => BossBlow.Area(unit, Target, effectTemplate);
}

/// <summary>Tock.</summary>
public sealed class Enemy100010Ability : EnemyAbility
{
    protected override void OnAttack() => BossBlow.Single(unit, Target, effectTemplate);
}

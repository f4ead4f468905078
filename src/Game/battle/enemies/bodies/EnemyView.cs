namespace Lanternhold;

/// <summary>The health bar of an enemy, and how it nods off. Whoever falls is out of the battle before anybody else hears of it.</summary>
public class EnemyView : CharacterBaseView
{
    Listeners? commands;

    public override void OnInit()
    {
        base.OnInit();
        (commands ??= new() { { UnitEventName.Attack, Aim } }).Begin(unit.Observer);
    }

    public override void OnRemove()
    {
        base.OnRemove();
        commands?.End();
    }

    /// <summary>Of a crowd one sees who is after the hero, from the moment in which he raises his arm.</summary>
    void Aim(UnitBattleInterface target) { if (target == BattleManager.mainHero) Get<Animator>()?.Shine(U.IsBoss(unit.UnitId) ? Barrier.Pink : Barrier.Guest); }

    protected override void OnDie()
    {
        BattleManager.RemoveUnitBattle(unit);
        // who was put to bed has all that he needs, and gets no nightcap
        Vanish(Get<Animator>() is { wear: not "" } ? "GamePlay/VFX/VFX_enemy/put_to_bed" : "GamePlay/VFX/VFX_enemy/nod_off");
    }

    /// <summary>It was not there a moment ago.</summary>
    public void Appear() => Show("GamePlay/VFX/VFX_enemy/appear");
}

/// <summary>What blows and skills find of an enemy. Whoever was hidden in its last life shows itself again.</summary>
public sealed class EnemyPhysics : ICharacterPhysic
{
    public override void OnInit() { if (Get<Collider>() is { } body) body.Enabled = true; }
}

/// <summary>A shield before it: arrows and spells bounce off.</summary>
public sealed class ShieldBearer : Component
{
    const float Pause = 0.4f;

    double next;
    Listeners? own;

    public override void OnEnable() => (own ??= new() { { UnitEventName.TakeDamageSuccess, Block } }).Begin(Get<Unit>()!.Observer);
    public override void OnDisable() => own?.End();

    void Block(TakeDamageBaseDelivery hit)
    {
        if (Time.Now < next || hit.GetAttacker() is not { DamageType: not DamageType.MeleeDamage }) return;
        next = Time.Now + Pause;
        PoolService.Spawn("GamePlay/Explosion/block", Object.Position);
    }
}

namespace Lanternhold;

/// <summary>What a tower has sent to somebody. Its records are used again, so that many towers cost no memory.</summary>
sealed class TowerShot
{
    const float speed = 10, boltSpeed = 32;
    static readonly Stack<TowerShot> free = new();
    static readonly BezierAttackTower arc = new();
    static readonly MoveToTarget straight = new();

    readonly Action hit, missed, turned;
    BuildingDataContainer tower = null!;
    UnitBattleInterface target = null!;
    AutoDisable? shot;
    Func<UnitBattleInterface?>? next;

    TowerShot() => (hit, missed, turned) = (Hit, Land, () => arc.TurnToNext(tower, shot?.Object, next!, missed!));

    /// <summary>In an arc. When the target falls on the way, it turns to the next one.</summary>
    public static void Send(BuildingDataContainer tower, UnitBattleInterface target, Template template, Vector2 from, Func<UnitBattleInterface?> next)
    {
        var sent = Take(tower, target, template, from);
        sent.next = next;
        arc.Run(target, sent.shot?.Object, speed, sent.hit, sent.missed, sent.turned);
    }

    /// <summary>Straight and fast; it misses who falls before.</summary>
    public static void SendBolt(BuildingDataContainer tower, UnitBattleInterface target, Template template, Vector2 from)
    {
        var sent = Take(tower, target, template, from);
        straight.Execute(sent.shot?.Object, target.UnitTransform, boltSpeed, sent.hit, sent.missed);
    }

    static TowerShot Take(BuildingDataContainer tower, UnitBattleInterface target, Template template, Vector2 from)
    {
        var sent = free.TryPop(out var used) ? used : new();
        (sent.tower, sent.target, sent.shot) = (tower, target, PoolService.Spawn<AutoDisable>(template, from));
        return sent;
    }

    void Hit()
    {
        BattleManager.TakeDamageByBuilding(tower, tower.GetStat(RPGStatType.RangeDamage), target, DamageType.MeleeDamage);
        if (shot.Exists()) shot.ShowImpact(target);
        End();
    }

    void Land()
    {
        if (shot.Exists()) shot.ShowImpact(shot.Object.Position);
        End();
    }

    void End()
    {
        if (shot.Exists()) PoolService.Despawn(shot);
        (tower, target, shot, next) = (null!, null!, null, null);
        free.Push(this);
    }
}

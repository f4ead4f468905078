namespace Lanternhold;

/// <summary>What a troop does at the moment of its blow. The numbers of a trick are fields of its class, and stand in the unit's template.</summary>
public class TroopAbility : FighterAbility
{
    static readonly HashSet<int> fliers = [PhysicExtensions.GetTagHashId(GameConstant.Faction.LayerString.Fly)];

    /// <summary>Strikes everybody in an area.</summary>
    protected void StrikeAll(Template? area, Vector2 place, float radius = 0, float rate = 1, bool isOnGround = false)
    {
        var striker = unit;
        PoolService.Spawn<BattleComponent>(area, place).StartLogic(unit.Unit, radius: radius, tagIgnoreCollisionSet: isOnGround ? fliers : null,
            OnTriggerAction: met => BattleManager.TakeDamage(striker, met, rate));
    }
}

/// <summary>Strikes whom it stands before.</summary>
public class TroopMeleeAbility : TroopAbility
{
    protected override void OnAttack() => Strike(Target);
}

/// <summary>Shoots at one enemy or several, and once more for each volley that it was given.</summary>
public class TroopRangeAbility : TroopAbility
{
    /// <summary>Seconds between two volleys, whatever the game speed.</summary>
    const float BetweenVolleys = 0.15f;

    protected override void OnAttack()
    {
        Volley();
        if (unit.GetStat(RPGStatType.MultiShoot) is > 0 and var more) MoreVolleys(more).Forget($"The volleys of {unit}");
    }

    async Task MoreVolleys(float count)
    {
        for (var i = 0; i < count; i++)
        {
            await Wait.Seconds(BetweenVolleys, Clock.Unscaled, WhileActive);
            Volley();
        }
    }

    protected void Volley()
    {
        foreach (var target in unit.GetDetectTargetToAttackList(1 + (int)unit.GetStat(RPGStatType.BuildingTargetCount))) Fire(target);
    }

    protected virtual void Fire(UnitBattleInterface target) => Shoot(target);
}

/// <summary>A scarecrow throws what it has. The throw hits as hard as it was meant when it began.</summary>
public sealed class TroopScareRowAbility : TroopAbility
{
    readonly BezierAttack attack = new();

    protected override void OnAttack()
    {
        if (Target is not { } target || PoolService.Spawn<AutoDisable>(effectTemplate, Hand.Position) is not { } projectile) return;
        var (thrower, damage) = (unit, unit.GetStat(RPGStatType.RangeDamage));
        attack.Run(target, projectile.Object, ShotSpeed, () =>
        {
            BattleManager.TakeDamageByBuilding(thrower, damage, target, DamageType.MeleeDamage);
            End();
        }, End);

        void End()
        {
            projectile.ShowImpact(projectile.Object.Position);
            projectile.Object.SetActive(false);
        }
    }
}

namespace Lanternhold;

// Those around the owner, and those who come for him.
public abstract partial class PerkBase
{
    /// <summary>A bonus for those near the owner by night, as long as they are near.</summary>
    /// <param name="radius">0 for what its template says.</param>
    protected void HoldNear(RPGStatType stat, RPGStatModifier bonus, Func<UnitBattleInterface, bool> isFor, float radius = 0)
    {
        HashSet<UnitBattleInterface> near = [];
        LastingBonuses.Add(this, near.Contains, stat, bonus);
        Surround(radius, one => { if (isFor(one) && near.Add(one)) LastingBonuses.GiveTo(one); }, one => { if (near.Remove(one)) LastingBonuses.GiveTo(one); });
    }

    /// <summary>The enemy nearest to a place, of those who stand.</summary>
    /// <param name="but">They do not count.</param>
    protected static UnitBattleInterface? Nearest(Vector2 place, float reach, params IReadOnlyCollection<UnitBattleInterface> but) => BattleManager.GetAllEnemyInDistance(place, reach)
        .Where(one => !BattleManager.IsDie(one) && !but.Contains(one)).MinBy(one => Vector2.DistanceSquared(one.UnitTransform.Position, place));

    /// <summary>By night all who shoot, soldiers and towers, set on fire whom they hit, by the owner's strength.</summary>
    protected void FireArrows(float attack, float seconds, float tick = 1)
    {
        var burn = EffectFactory.Get(EnumBase.EffectID.Burning)!;
        Nightly(() =>
        {
            foreach (var archer in BattleManager.allyList.Where(Whom.IsArcher)) Light(archer);
            foreach (var tower in Standing(Whom.IsTower)) Light(tower);
        }, static () => { });
        Hear(EventName.GamePlay.TroopsSpawn, troop => { if (IsNight && Whom.IsArcher(troop)) Light(troop); });

        void Light(UnitBattleInterface one) => Watch(one, UnitEventName.AttackTarget, hit =>
            Put(burn.SetValue(attack * lastAttack, seconds, this, tick), hit.defender));
    }

    /// <summary>Calls some to the keep, if there is one; they stay until they tire out.</summary>
    protected void SummonToKeep(int unitId, int count, float radius)
    {
        if (!ModeService.CheckCondition(ModeCondition.HasMainBuilding) || BattleManager.mainBuilding is not { } keep) return;
        for (var i = 0; i < count; i++)
            if (BattleManager.SpawnAlly(unitId, 1, U.GetRandomPositionAroundTarget(keep.UnitTransform.Position, radius)) is { } friend) PoolService.Spawn("GamePlay/Effect/effect_spawn", friend.UnitTransform.Position);
    }

    /// <summary>All of a kind who fight along, whoever called them.</summary>
    protected static List<TroopsDataContainer> Troops(int unitId) => BattleManager.allyList.FindAll(one => one.UnitId == unitId);
}

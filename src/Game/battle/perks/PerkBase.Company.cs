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

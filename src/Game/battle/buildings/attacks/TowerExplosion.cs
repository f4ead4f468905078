namespace Lanternhold;

/// <summary>What a building leaves to those who broke it. Bosses do not mind it.</summary>
public sealed class TowerExplosion : Component
{
    /// <summary>Of the plainest one, in world units.</summary>
    [Field] public float radiusDefault = 1.5f;

    /// <param name="radius">Comes on top of the plainest one's.</param>
    public void SetDamage(UnitBattleInterface building, float damage, float radius) =>
        Get<BattleComponent>().StartLogic(building.Unit, radius: radiusDefault + radius, OnTriggerAction: enemy =>
        {
            // the building has fallen, so it is the source and not the attacker
            if (enemy.UnitId.IsEnemy()) BattleManager.TakeDamageRaw(damage, enemy, source: building);
        });
}

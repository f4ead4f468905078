namespace Lanternhold;

/// <summary>Marches with a leader: who hurts it hurts him, and without him it falls.</summary>
public sealed class Enemy11012DataContainer(Unit unit, EnemyData enemyData, UnitSpawnData? spawnData, EnemyDataContainer parent) : EnemyDataContainer(unit, enemyData, spawnData)
{
    public EnemyDataContainer Parent => parent;

    public override void HealthChange(float health, bool isShowVfx = false, object? source = null)
    {
        parent.HealthChange(health);
        if (parent.CurrentHealth <= 0) base.HealthChange(float.MinValue);
    }
}

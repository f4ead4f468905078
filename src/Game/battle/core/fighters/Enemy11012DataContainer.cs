namespace Lanternhold;

/// <summary>Marches with a leader: who hurts it hurts him, and without him it falls.</summary>
public sealed class Enemy11012DataContainer(Unit unit, EnemyData enemyData, UnitSpawnData? spawnData, EnemyDataContainer parent) : EnemyDataContainer(unit, enemyData, spawnData)
{
    bool isRegroup;

    public EnemyDataContainer Parent => parent;

    /// <summary>Its place in the block, as seen from the leader.</summary>
    public Vector2 point;

    /// <summary>Marches in the block: it fights nobody, and nobody can hit it.</summary>
    public bool IsRegroup
    {
        get => isRegroup;
        set
        {
            isRegroup = value;
            physic?.SetActiveCollider(!value);
        }
    }

    public override void HealthChange(float health, bool isShowVfx = false, object? source = null)
    {
        parent.HealthChange(health);
        if (parent.CurrentHealth <= 0) base.HealthChange(float.MinValue);
    }
}

namespace Lanternhold;

public static partial class U
{
    /// <summary>The nearest enemies who do not burn yet, nearest first; of equal ones who came last.</summary>
    public static List<EnemyDataContainer> GetListEnemyNearTransform(SceneObject around, int count, float radius)
    {
        float Distance(EnemyDataContainer enemy) => Vector2.Distance(enemy.UnitTransform.Position, around.Position);
        return [.. BattleManager.enemyList.AsEnumerable().Reverse().Where(enemy => Distance(enemy) < radius && !EffectInGameService.HasEffect(enemy, EnumBase.EffectID.Burning))
            .OrderBy(Distance).Take(count)];
    }
}

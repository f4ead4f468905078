namespace Lanternhold;

/// <summary>
/// Nobody has to ride around the keep for one who is left: when nobody else comes, and the last of a night harm no house and nobody strikes them, they nod off.
/// </summary>
public sealed class Stragglers : BattleListener
{
    /// <summary>So many at most, after so many seconds.</summary>
    const int most = 3;
    const float patience = 6;

    double since;
    float health;

    public override void OnFrame()
    {
        if (!BattleManager.IsNight || BattleManager.enemyList.Count > most || !BattleManager.IsLastFew)
        {
            since = Time.Now;
            return;
        }
        var left = 0f;
        foreach (var guest in BattleManager.enemyList) left += guest.CurrentHealth;
        if (left < health || !BattleManager.enemyList.TrueForAll(IsHarmless)) since = Time.Now;
        health = left;
        if (Time.Now < since + patience) return;
        foreach (var guest in BattleManager.enemyList.ToArray()) guest.HealthChange(float.MinValue);
    }

    /// <summary>He stands, and hacks at a fence or shoots at somebody over it.</summary>
    static bool IsHarmless(EnemyDataContainer guest) => !BattleManager.IsBoss(guest) && guest.GetTargetToAttack() is { } target && (target.Is(UnitTag.Wall) || !Whom.IsBuilding(target));
}

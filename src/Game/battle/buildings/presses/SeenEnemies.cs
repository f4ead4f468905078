namespace Lanternhold;

/// <summary>Where the player has seen each enemy during the last moments: they walk, and a finger comes later than the eye.</summary>
public static class SeenEnemies
{
    /// <summary>Seconds from aiming at somebody to pressing, and from one look to the next.</summary>
    const float reaction = .25f, look = .1f;

    /// <summary>Half as broad as a guest, and as a boss; and so high above their feet that begins.</summary>
    const float body = .45f, broad = 1.1f, low = .4f;

    /// <summary>So near is who strikes somebody.</summary>
    const float closely = 2.5f;

    /// <summary>With less than that part of his health the hero is hurt.</summary>
    const float hurt = .5f;

    static readonly Queue<(double At, UnitBattleInterface Enemy, Vector2 Feet)> seen = new();
    static double looked = double.MinValue;

    static SeenEnemies() => Host.AtEnd(static () => { seen.Clear(); looked = double.MinValue; });

    /// <summary>Once a frame.</summary>
    public static void Look()
    {
        while (seen.Count > 0 && FirstSight.Since(seen.Peek().At) > reaction) seen.Dequeue();
        if (!BattleManager.IsNight || Time.UnscaledNow < looked + look) return;
        looked = Time.UnscaledNow;
        foreach (var enemy in BattleManager.enemyList) seen.Enqueue((looked, enemy, enemy.UnitTransform.Position));
    }

    public static bool IsHurt(UnitBattleInterface hero) => hero.CurrentHealth < hurt * hero.MaxHealth;

    /// <summary>So near to that place he strikes at whoever is there.</summary>
    public static bool IsClose(UnitBattleInterface enemy, Vector2 place, float near = closely) => Vector2.Distance(enemy.UnitTransform.Position, place) < near;

    /// <summary>He strikes that one from where he stands.</summary>
    public static bool IsReached(UnitBattleInterface enemy, UnitBattleInterface hero) => IsClose(enemy, hero.UnitTransform.Position, hero.GetStat(RPGStatType.AttackRange));

    /// <summary>Whom he strikes already he need not be sent to: on one of a crowd, and on a boss before him, a press means the ground there. Of those who walk past everybody it always does: they strike nobody, and he wants to be where they are. Who sees stars is always meant.</summary>
    public static bool IsInTheWay(UnitBattleInterface enemy, UnitBattleInterface hero) => !BossTrick.IsOpen(enemy) && (IsReached(enemy, hero) || enemy.UnitId.Is(UnitTag.BaseDestroyer)) && enemy.UnitTransform.Position is var at
        && (BattleManager.IsBoss(enemy) ? IsClose(hero, at) : BattleManager.enemyList.Exists(other => other != enemy && IsClose(other, at, packed)));

    /// <summary>So near to each other guests are a crowd.</summary>
    const float packed = 1.6f;

    /// <summary>On whom a press lies, or just lay; beside him it means the ground. Around a boss who sees stars it means him, whoever stands there.</summary>
    public static UnitBattleInterface? At(Vector2 press)
    {
        if (BossTrick.AnyOpen is { } open && Away(open, open.UnitTransform.Position) < broad) return open;
        var (found, nearest) = (default(UnitBattleInterface), float.MaxValue);
        foreach (var enemy in BattleManager.enemyList) Try(enemy, enemy.UnitTransform.Position);
        // where he is now counts more
        if (found == null) foreach (var (_, enemy, feet) in seen) Try(enemy, feet);
        return found;

        void Try(UnitBattleInterface enemy, Vector2 feet)
        {
            if (Away(enemy, feet) is var far && far < (BattleManager.IsBoss(enemy) ? broad : body) && far < nearest && !BattleManager.IsDie(enemy)) (found, nearest) = (enemy, far);
        }

        // from the line between his feet and his head
        float Away(UnitBattleInterface enemy, Vector2 feet) => press.AwayFrom(feet + new Vector2(0, low), feet + new Vector2(0, Math.Max(low, (enemy.Unit.Get<Animator>()?.Top ?? 0) - low)));
    }
}

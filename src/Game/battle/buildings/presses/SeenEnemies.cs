namespace Lanternhold;

/// <summary>Where the player has seen each enemy in the window during the last moments: they walk, the picture follows the rider, and a finger comes later than the eye.</summary>
public static class SeenEnemies
{
    /// <summary>Seconds from seeing somebody to having the mouse on him, and from one look to the next.</summary>
    const float reaction = 1.2f, look = .1f;

    /// <summary>The middle of somebody above his feet; how far from it a press is on him, and how far beside him it still means him.</summary>
    const float middle = .6f, body = .75f, aside = 1.25f;

    /// <summary>So near is who strikes somebody, and may want to step aside.</summary>
    const float closely = 2.5f;

    /// <summary>With so many around him, with less than that part of his health, or behind the back of who fights, he wants out: then a press means somebody only where it lies on him, now or until just before.</summary>
    const int crowd = 3;
    const float hurt = .5f, on = .5f, justBefore = .25f;

    static readonly Queue<(double At, UnitBattleInterface Enemy, Vector2 Pixel)> seen = new();
    static double looked = double.MinValue;

    static SeenEnemies() => Host.AtEnd(static () => { seen.Clear(); looked = double.MinValue; });

    static Vector2 PixelOf(UnitBattleInterface enemy) => Camera.ToWindow(enemy.UnitTransform.Position + new Vector2(0, middle));

    /// <summary>Once a frame.</summary>
    public static void Look()
    {
        while (seen.Count > 0 && FirstSight.Since(seen.Peek().At) > reaction) seen.Dequeue();
        if (!BattleManager.IsNight || Time.UnscaledNow < looked + look) return;
        looked = Time.UnscaledNow;
        foreach (var enemy in BattleManager.enemyList) seen.Enqueue((looked, enemy, PixelOf(enemy)));
    }

    public static bool IsHurt(UnitBattleInterface hero) => hero.CurrentHealth < hurt * hero.MaxHealth;

    /// <summary>So near to that place he strikes at whoever is there.</summary>
    public static bool IsClose(UnitBattleInterface enemy, Vector2 place, float near = closely) => Vector2.Distance(enemy.UnitTransform.Position, place) < near;

    /// <summary>He strikes that one from where he stands.</summary>
    public static bool IsReached(UnitBattleInterface enemy, UnitBattleInterface hero) => IsClose(enemy, hero.UnitTransform.Position, hero.GetStat(RPGStatType.AttackRange));

    /// <summary>Whom a press at this pixel of the window means: who is there or near it now, or who was just there.</summary>
    public static UnitBattleInterface? At(Vector2 pixel, UnitBattleInterface hero)
    {
        var (found, nearest) = ((UnitBattleInterface?)null, float.MaxValue);
        var here = hero.UnitTransform.Position;
        var (way, fought) = (Camera.ToWorld(pixel) - here, BattleManager.enemyList.FindAll(enemy => IsClose(enemy, here)));
        var wantsOut = IsHurt(hero) || fought.Count >= crowd || fought.Count > 0 && fought.TrueForAll(enemy => Vector2.Dot(enemy.UnitTransform.Position - here, way) < 0);
        // whoever stands around a boss who sees stars, he is meant
        if (BattleManager.enemyList.Find(BossTrick.IsOpen) is { } open) Try(open, PixelOf(open), aside, 0);
        if (found != null) return found;
        foreach (var enemy in BattleManager.enemyList)
            // beside one whom he reaches from where he stands it means the ground
            Try(enemy, PixelOf(enemy), wantsOut || IsReached(enemy, hero) ? on : aside, 0);
        foreach (var (at, enemy, place) in seen)
            if (!wantsOut || FirstSight.Since(at) <= justBefore) Try(enemy, place, wantsOut || IsReached(enemy, hero) ? on : body, (float)FirstSight.Since(at));
        return found;

        // of two places the later one counts more
        void Try(UnitBattleInterface enemy, Vector2 place, float reach, float age)
        {
            // of a boss his hat is meant, too
            var head = BattleManager.IsBoss(enemy) ? place - new Vector2(0, (BossMark.Tall - 2 * middle) * Camera.PixelsPerUnit) : place;
            var far = pixel.AwayFrom(place, head) / Camera.PixelsPerUnit;
            if (far < reach && far + age < nearest && !BattleManager.IsDie(enemy)) (found, nearest) = (enemy, far + age);
        }
    }
}

namespace Lanternhold;

/// <summary>Where a skill strikes all at once: whoever is so near to the way between two places, which may be one.</summary>
/// <param name="Most">It is spent on so many.</param>
public readonly record struct StruckPlace(Vector2 From, Vector2 To, float Near, int Most = int.MaxValue)
{
    public StruckPlace(Vector2 middle, float radius, int most = int.MaxValue) : this(middle, middle, radius, most) { }

    public int Count
    {
        get
        {
            var many = 0;
            foreach (var enemy in BattleManager.enemyList) if (Has(enemy.UnitTransform.Position, Girth(enemy))) many++;
            return Math.Min(many, Most);
        }
    }

    public bool Has(Vector2 at, float girth = 0) => at.AwayFrom(From, To) < Near + girth;

    /// <summary>A boss is struck before the middle of him.</summary>
    public static float Girth(UnitBattleInterface enemy) => BattleManager.IsBoss(enemy) ? 1.2f : 0;
}

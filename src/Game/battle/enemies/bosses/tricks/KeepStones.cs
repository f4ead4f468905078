namespace Lanternhold;

/// <summary>
/// What the player has built takes a part of a boss's blow to the keep: its own level, towers and walls that stand, and soldiers between the two.
/// Each blow in a row cracks the stones, until the hero answers one: so they help who is slow, and not who only stands there.
/// </summary>
static class KeepStones
{
    const float level = .08f, tower = .025f, towers = .2f, soldier = .03f, soldiers = .15f;

    /// <summary>World units beside the straight way to the keep from which a soldier guards it, and blows after which nothing holds.</summary>
    const float beside = 3;
    const int most = 3;

    /// <summary>Which part of the next blow is kept from it.</summary>
    public static float Hold(BuildingDataContainer keep, Vector2 boss, int cracks)
    {
        var standing = BuildingService.buildingDict.Values.Count(static one => one is { Level: > 0, isDependency: false, buildingData.isDie: false } && (one.Is(UnitTag.Tower) || one.Is(UnitTag.Wall)));
        var (from, way) = (keep.UnitTransform.Position, boss - keep.UnitTransform.Position);
        var guards = BattleManager.allyList.Count(one => !BattleManager.IsDie(one) && IsBetween(one.UnitTransform.Position - from));
        var whole = level * (keep.Level - 1) + Math.Min(towers, tower * standing) + Math.Min(soldiers, soldier * guards);
        return whole * Math.Max(0, 1 - cracks / (float)most);

        bool IsBetween(Vector2 place) => Vector2.Distance(place, way * Math.Clamp(Vector2.Dot(place, way) / Math.Max(1, way.LengthSquared()), 0, 1)) < beside;
    }
}

namespace Lanternhold;

/// <summary>Whoever is as heavy as a boss comes down where he wants.</summary>
static class BossLeap
{
    const float high = 3;

    /// <param name="part">How much of the way is behind him.</param>
    public static void Leap(this UnitBattleInterface boss, Vector2 from, Vector2 to, float part) => Move(boss, Vector2.Lerp(from, to, part) + new Vector2(0, 4 * high * part * (1 - part)));

    public static void Land(this UnitBattleInterface boss, Vector2 place) => Move(boss, PathGrid.Current?.NearestFree(place) ?? place);

    static void Move(UnitBattleInterface boss, Vector2 place) => boss.Observer.Emit(UnitEventName.Teleport, place);
}

namespace Lanternhold;

/// <summary>
/// The way of Tab, for who has only keys: always on to the nearest sign at which the hero has not been, rather one that can be paid.
/// Who leads him elsewhere begins anew from there.
/// </summary>
static class SignRound
{
    /// <summary>By their buildings: a new level has another sign.</summary>
    static readonly List<BuildingDataContainer> been = [];

    public static void Begin() => been.Clear();

    /// <summary>To which the key leads now.</summary>
    public static BuildSlot? Next => Find(been);

    public static BuildSlot? Go(bool isBack)
    {
        if (isBack && been.Count > 1)
        {
            been.RemoveAt(been.Count - 1);
            if (PressedThings.Signs.FirstOrDefault(static sign => sign.data == been[^1]) is { } before) return before;
        }
        if (Next is not { } next) return null;
        // the last round is over
        if (been.Remove(next.data!)) been.Clear();
        if (been.Count == 0 && Here is { data: { } here } && here != next.data) been.Add(here);
        been.Add(next.data!);
        return next;
    }

    static BuildSlot? Here => PressedThings.Signs.FirstOrDefault(static sign => sign.IsHere);

    static BuildSlot? Find(List<BuildingDataContainer> without)
    {
        if (BattleManager.mainHero is not { } hero) return null;
        // from where he is going, if he still rides there; the sign that Space means needs no other key
        var (meant, from) = (BuildingPresses.Keyed, WishList.Next?.Sign.Object.Position ?? hero.UnitTransform.Position);
        return PressedThings.Signs.Where(sign => sign != meant)
            .OrderBy(sign => without.Contains(sign.data!)).ThenBy(static sign => sign.Missing > 0)
            .ThenBy(sign => Vector2.DistanceSquared(sign.Object.Position, from)).ThenBy(static sign => sign.Object.Id).FirstOrDefault();
    }
}

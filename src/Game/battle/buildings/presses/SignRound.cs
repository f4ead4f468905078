namespace Lanternhold;

/// <summary>
/// The way of Tab, for who has only keys: from sign to sign, clockwise round the keep, and past those for which the silver is missing as long as there is another.
/// The sign to which it has led stays the one that Space means, until he rides elsewhere himself.
/// </summary>
public static class SignRound
{
    /// <summary>For which level of which building, and where that sign lay: once it is built, nothing more is meant there.</summary>
    static (BuildingDataContainer Building, int Level, Vector2 Place)? at;

    /// <summary>The night has left the hero where he is: nothing is meant before the player says so, by a key or by riding there.</summary>
    static bool isDawn;

    static SignRound() => Host.AtEnd(static () => { Begin(); (Pointed, Lit, next, seen) = (null, null, null, default); });

    /// <summary>The player leads him, or a day begins.</summary>
    public static void Begin(bool isDawn = false) => (at, SignRound.isDawn) = (null, isDawn);

    /// <summary>Somebody points at its sign: there the way begins.</summary>
    public static BuildingDataContainer? Pointed { get; set; }

    /// <summary>On which the mark lies, so that it also says what it brings.</summary>
    public static BuildSlot? Lit { get; set { if (value != field) (field, litSince) = (value, Time.UnscaledNow); } }
    static double litSince;

    /// <summary>Its price is what the player looks at: the mark lies there, not only in passing, or the hero has stopped there.</summary>
    public static bool IsSeen(BuildSlot? sign) => sign != null && (sign == Lit && !FirstSight.IsNew(litSince, passing) || sign.IsHere && !Joystick.IsRiding);

    /// <summary>Seconds until a mark that moves with the rider has been seen.</summary>
    const float passing = .35f;

    /// <summary>What Space means: the sign that was chosen, or where that is built the next one of that house or the one at which he stands; else the one to which he rides or that lies near him.</summary>
    public static BuildSlot? Meant(Vector2 hero) =>
        at is { } last ? PressedThings.Signs.FirstOrDefault(IsChosen) ?? (PressedThings.SignNear(hero) is { } near && (near.IsHere || near.data == last.Building) ? near : null) : WishList.Next?.Sign ?? (isDawn ? null : PressedThings.SignNear(hero));

    /// <summary>The player has said that he means this one: it is not only near.</summary>
    public static bool IsChosen(BuildSlot sign) => at is { } last && (sign.data, sign.data!.Level) == (last.Building, last.Level);

    /// <summary>Where it begins: where somebody points, or at the nearest, which does not change while he rides home by himself.</summary>
    static BuildSlot? First(Vector2 hero)
    {
        var from = Joystick.IsMakingRoom ? Joystick.Goal ?? hero : hero;
        return PressedThings.Signs.FirstOrDefault(static sign => sign.data == Pointed) ?? Others(null).MinBy(sign => Vector2.Distance(sign.Object.Position, from));
    }

    /// <summary>All but the one that is meant: those that can be paid, as long as there are any.</summary>
    static List<BuildSlot> Others(BuildSlot? meant)
    {
        var others = PressedThings.Signs.Where(sign => sign != meant).ToList();
        if (others.Exists(static sign => sign.Missing <= 0)) others.RemoveAll(static sign => sign.Missing > 0);
        return others;
    }

    /// <summary>To which the key leads now. It stays where he has seen it, whatever is built meanwhile, unless the silver is gone for that one and not for another.</summary>
    public static BuildSlot? Next()
    {
        var meant = BattleManager.mainHero is { } hero ? Meant(hero.UnitTransform.Position) : null;
        if (at == null || next is not { IsActive: true } || next == meant || next.Missing > 0 && PressedThings.Signs.Any(sign => sign != meant && sign.Missing <= 0)) next = Find();
        return next;
    }

    static BuildSlot? next;

    static BuildSlot? Find(bool isBack = false)
    {
        if (BattleManager.mainHero is not { } hero) return null;
        var meant = Meant(hero.UnitTransform.Position);
        if (at == null && First(hero.UnitTransform.Position) is { } first && (meant == null || first.data == Pointed && first != meant)) return first;
        var from = Way(meant?.Object.Position ?? at?.Place ?? hero.UnitTransform.Position);
        var round = Others(meant).OrderBy(static sign => Way(sign.Object.Position)).ToList();
        return isBack ? round.FindLast(sign => Way(sign.Object.Position).CompareTo(from) < 0) ?? round.LastOrDefault()
            : round.Find(sign => Way(sign.Object.Position).CompareTo(from) > 0) ?? round.FirstOrDefault();
    }

    /// <summary>On which sign the key stands, on which it stood before, and since when.</summary>
    static (BuildSlot? Now, BuildSlot? Before, double Since) seen;

    public static void Show(BuildSlot? next) { if (next != seen.Now) seen = (next, seen.Now, Time.UnscaledNow); }

    /// <summary>Who presses as the key goes elsewhere by itself means the sign on which he saw it.</summary>
    public static BuildSlot? Go(bool isBack)
    {
        var next = !isBack && FirstSight.IsNew(seen.Since) && seen.Before is { IsActive: true } before && !IsChosen(before) ? before : isBack ? Find(isBack) : Next();
        if (next != null) Choose(next);
        SignRound.next = null;
        return next;
    }

    /// <summary>Also where he has built: what he meant does not pass to its neighbour.</summary>
    public static void Choose(BuildSlot sign) => at = (sign.data!, sign.data!.Level, sign.Object.Position);

    /// <summary>How far round the keep it lies, from the north on; of two in one direction the nearer one is first.</summary>
    static (float Turn, float Far) Way(Vector2 place)
    {
        var way = place - (BattleManager.mainBuilding?.UnitTransform.Position ?? default);
        var turn = MathF.Round(Exact.Atan2(way.X, way.Y) / MathF.Tau * 360);
        return (turn < 0 ? turn + 360 : turn, way.LengthSquared());
    }
}

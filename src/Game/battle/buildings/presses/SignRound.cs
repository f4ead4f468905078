namespace Lanternhold;

/// <summary>
/// The way of Tab, for who has only keys: to the nearest sign at which he has not been yet, and past those for which the silver is missing as long as there is another.
/// The sign to which it has led stays the one that Space means, until he rides elsewhere himself.
/// </summary>
public static class SignRound
{
    /// <summary>Where it has led: for which level of which building, and where that sign lay. The last one is meant; once it is built, nothing more is meant there.</summary>
    static readonly List<(BuildingDataContainer Building, int Level, Vector2 Place)> way = [];

    static SignRound() => Host.AtEnd(static () => { Begin(); (Pointed, Lit, next, seen) = (null, null, null, default); });

    /// <summary>Where he was last led by keys.</summary>
    public static Vector2 Heading { get; private set; }

    /// <summary>The player leads him, or a day begins.</summary>
    public static void Begin()
    {
        way.Clear();
        Heading = Input.Direction.Direction();
    }

    /// <summary>Somebody points at its sign: there the way begins.</summary>
    public static BuildingDataContainer? Pointed { get; set; }

    /// <summary>On which the mark lies, so that it also says what it brings.</summary>
    public static BuildSlot? Lit { get; set { if (value != field) (field, litSince) = (value, Time.UnscaledNow); } }
    static double litSince;

    /// <summary>The mark lies there for long enough to be read, with what the key does; or he stands there, and has used the mouse until now.</summary>
    public static bool IsSeen(BuildSlot? sign) => sign != null && (sign == Lit && !FirstSight.IsNew(litSince, Seen) || Lit == null && sign.IsRead);

    /// <summary>Seconds that takes.</summary>
    public const float Seen = .4f;

    /// <summary>What Space means: the sign that was chosen, or where that is built the next one of that house or the one at which he stands; else the one to which he rides or that lies near him.</summary>
    public static BuildSlot? Meant(Vector2 hero) =>
        way is [.., var last]
            ? PressedThings.Signs.FirstOrDefault(IsChosen) ?? PressedThings.Signs.FirstOrDefault(sign => sign.data == last.Building && (sign.IsHere || sign.Missing <= 0)) ?? (PressedThings.SignNear(hero) is { IsHere: true } here ? here : null)
            : WishList.Next?.Sign ?? PressedThings.SignNear(Stops(hero));

    /// <summary>While he rides home by himself that is where he will be: no mark goes from sign to sign meanwhile.</summary>
    static Vector2 Stops(Vector2 hero) => Joystick.IsMakingRoom ? Joystick.Goal ?? hero : hero;

    /// <summary>The player has said that he means this one: it is not only near.</summary>
    public static bool IsChosen(BuildSlot sign) => way is [.., var last] && (sign.data, sign.data!.Level) == (last.Building, last.Level);

    /// <summary>To which the key leads now. It stays where he has seen it, whatever is built meanwhile, unless the silver is gone for that one and not for another.</summary>
    public static BuildSlot? Next()
    {
        var meant = BattleManager.mainHero is { } hero ? Meant(hero.UnitTransform.Position) : null;
        if (way.Count == 0 || next is not { IsActive: true } || next == meant || next.Missing > 0 && PressedThings.Signs.Any(sign => sign != meant && sign.Missing <= 0)) next = Find();
        return next;
    }

    static BuildSlot? next;

    /// <summary>It begins where somebody points, or at the nearest, which does not change while he rides home by himself. Where he has been everywhere, it leads the same way again.</summary>
    static BuildSlot? Find(bool isBack = false)
    {
        if (BattleManager.mainHero?.UnitTransform.Position is not { } hero) return null;
        var meant = Meant(hero);
        if (way.Count == 0 && PressedThings.Signs.FirstOrDefault(static sign => sign.data == Pointed) is { } pointed && pointed != meant) return pointed;
        var from = meant?.Object.Position ?? (way is [.., var last] ? last.Place : Stops(hero));
        var others = PressedThings.Signs.Where(sign => sign != meant).ToList();
        if (others.Exists(static sign => sign.Missing <= 0)) others.RemoveAll(static sign => sign.Missing > 0);
        return isBack ? others.MaxBy(sign => (Turn(sign), -Far(sign))) : others.MinBy(sign => (Turn(sign), Far(sign)));

        int Turn(BuildSlot sign) => way.FindIndex(stop => stop.Building == sign.data);
        float Far(BuildSlot sign) => Vector2.Distance(sign.Object.Position, from);
    }

    /// <summary>On which sign the key stands, on which it stood before, and since when.</summary>
    static (BuildSlot? Now, BuildSlot? Before, double Since) seen;

    public static void Show(BuildSlot? next) { if (next != seen.Now) seen = (next, seen.Now, Time.UnscaledNow); }

    /// <summary>Who presses as the key goes elsewhere by itself means the sign on which he saw it.</summary>
    public static BuildSlot? Go(bool isBack)
    {
        var next = !isBack && FirstSight.IsNew(seen.Since) && seen.Before is { IsActive: true } before && !IsChosen(before) ? before : isBack ? Find(isBack) : Next();
        if (isBack && way.Count > 0) way.RemoveAt(way.Count - 1);
        else if (BattleManager.mainHero is { } hero && Meant(hero.UnitTransform.Position) is { } left) Choose(left);
        if (next != null) Choose(next);
        SignRound.next = null;
        return next;
    }

    /// <summary>Also where he has built: what he meant does not pass to its neighbour.</summary>
    public static void Choose(BuildSlot sign)
    {
        way.RemoveAll(stop => stop.Building == sign.data);
        way.Add((sign.data!, sign.data!.Level, sign.Object.Position));
    }
}

namespace Lanternhold;

/// <summary>
/// The way of Tab, for who has only keys: from the rider to the nearest sign that is still good for something, on to the nearest to that, and so to all of them; with Shift back. It passes those
/// for which the silver is missing as long as there is another. The sign to which it has led stays the one that Space means, until he rides elsewhere himself; then, and after a pause, it begins anew.
/// </summary>
public static class SignRound
{
    /// <summary>Where he has been on it.</summary>
    static readonly List<BuildingDataContainer> round = [];

    /// <summary>Seconds without a key after which he has forgotten all of that but where he came from.</summary>
    const float pause = 8;
    static bool HasPaused => !FirstSight.IsNew(Input.PressedAt, pause);

    /// <summary>Where he was led: for which level of which building, and where that sign lay. It is meant; once it is built, nothing more is meant there.</summary>
    static (BuildingDataContainer Building, int Level, Vector2 Place)? chosen;

    /// <summary>What was bought there last by keys, and where he stood: they buy nothing more of it before he has left that place, or Tab has led there again.</summary>
    static (BuildingDataContainer Building, Vector2 Place)? bought;

    /// <summary>World units after which he has left it, also when he has only ridden into what he has built; and seconds after which any ride means more of it.</summary>
    const float leaves = 3, seenWhole = 6;

    static SignRound() => Host.AtEnd(static () => { Begin(); (Pointed, Lit, seen) = (null, null, default); });

    /// <summary>Somebody presses elsewhere, or a day begins.</summary>
    public static void Begin() => (chosen, bought) = (null, null);

    /// <summary>The player leads him.</summary>
    public static void LeadOn()
    {
        chosen = null;
        if (bought is { } last && Rider.Position is { } hero && (Vector2.Distance(hero, last.Place) > leaves || !FirstSight.IsNew(BuildingPresses.BuiltAt, seenWhole))) bought = null;
    }

    public static void Buy(BuildingDataContainer building) { if (Input.IsByKeys && Rider.Position is { } hero) bought = (building, hero); }

    public static bool IsBought(BuildSlot sign) => sign.data == bought?.Building;

    /// <summary>Somebody points at its sign: there the way begins.</summary>
    public static BuildingDataContainer? Pointed { get; set; }

    /// <summary>On which the mark lies, so that it also says what it brings.</summary>
    public static BuildSlot? Lit { get; set { if (value != field) (field, litSince) = (value, Time.UnscaledNow); } }
    static double litSince;

    /// <summary>The mark lies there for long enough to be read, with what the key does; or he stands there, and has used the mouse until now.</summary>
    public static bool IsSeen(BuildSlot? sign) => sign != null && (sign == Lit && !FirstSight.IsNew(litSince, Seen) || Lit == null && sign.IsRead);

    /// <summary>Seconds that takes.</summary>
    public const float Seen = .4f;

    /// <summary>What Space means: the sign that was chosen, or where that is built another one at which he stands; else the one to which he rides or that lies near him.</summary>
    public static BuildSlot? Meant(Vector2 hero)
    {
        var meant = chosen == null ? WishList.Next?.Sign ?? PressedThings.SignNear(Stops(hero))
            : PressedThings.SignsForKeys.FirstOrDefault(IsChosen) ?? (PressedThings.SignNear(hero) is { IsHere: true } here ? here : null);
        return meant != null && !IsBought(meant) ? meant : chosen != null ? More : null;
    }

    /// <summary>What he has just built, while he stays there, has silver for more of it, and has let go of the keys for long enough to see that.</summary>
    static BuildSlot? More => PressedThings.SignsForKeys.FirstOrDefault(IsBought) is { Missing: <= 0 } sign && (sign == Lit || !FirstSight.IsNew(Math.Max(Input.PressedAt, BuildingPresses.BuiltAt))) ? sign : null;

    /// <summary>While he rides home by himself that is where he will be: no mark goes from sign to sign meanwhile.</summary>
    static Vector2 Stops(Vector2 hero) => Joystick.IsMakingRoom ? Joystick.Goal ?? hero : hero;

    /// <summary>The player has said that he means this one: it is not only near.</summary>
    public static bool IsChosen(BuildSlot sign) => chosen is { } last && (sign.data, sign.data!.Level) == (last.Building, last.Level);

    /// <summary>To which the key leads now. It stays where he has seen it, whatever is built meanwhile and however he rides about there, unless the silver is gone for that one and not for another.</summary>
    public static BuildSlot? Next(bool isBack = false)
    {
        if (BattleManager.mainHero?.UnitTransform.Position is not { } hero) return null;
        var (meant, signs) = (Meant(hero), PressedThings.SignsForKeys.ToList());
        var from = chosen?.Place ?? meant?.Object.Position ?? Stops(hero);
        var here = Remember(chosen?.Building ?? meant?.data);
        // it begins where somebody points
        if (chosen == null && signs.Find(static sign => sign.data == Pointed) is { } pointed && pointed != meant) return pointed;
        signs.Remove(meant!);
        var next = signs.MinBy(sign => (sign.Missing > 0, Turn(sign), Far(sign)));
        return !isBack && seen.Now is { } shown && signs.Contains(shown) && (shown.Missing <= 0 || next!.Missing > 0) && (chosen != null && !HasPaused || Away(shown) < Away(next!) + nearer) ? shown : next;

        float Far(BuildSlot sign) => Vector2.Distance(sign.Object.Position, from);
        float Away(BuildSlot sign) => Vector2.Distance(sign.Object.Position, Stops(hero));

        // where he has been on that side of it, then what is new, then round to the other end
        int Turn(BuildSlot sign) => round.IndexOf(sign.data!) is var stop && stop < 0 ? 0 : (isBack ? here - stop : stop - here) is var steps && steps > 0 ? steps - round.Count : steps + round.Count;
    }

    /// <summary>So much nearer another one has to be, before a short ride takes the key from the sign on which he saw it.</summary>
    const float nearer = 5;

    /// <summary>Says at which stop of the round he is.</summary>
    static int Remember(BuildingDataContainer? now)
    {
        if (chosen == null) round.Clear();
        if (now != null && !round.Contains(now)) round.Add(now);
        var here = round.IndexOf(now!);
        if (!HasPaused || here < 0) return here;
        round.RemoveRange(here + 1, round.Count - here - 1);
        if (here > 1) round.RemoveRange(0, here - 1);
        return round.Count - 1;
    }

    /// <summary>On which sign the key stands, on which it stood before, and since when.</summary>
    static (BuildSlot? Now, BuildSlot? Before, double Since) seen;

    public static void Show(BuildSlot? next) { if (next != seen.Now) seen = (next, seen.Now, Time.UnscaledNow); }

    /// <summary>Who presses as the key goes elsewhere by itself means the sign on which he saw it.</summary>
    public static BuildSlot? Go(bool isBack)
    {
        var next = !isBack && FirstSight.IsNew(seen.Since) && seen.Before is { IsActive: true, Missing: <= 0 } before && !IsChosen(before) ? before : Next(isBack);
        if (isBack && next != null && !round.Contains(next.data!)) round.Insert(0, next.data!);
        if (next != null) Choose(next);
        // where it goes now he has sent it
        seen = default;
        return next;
    }

    /// <summary>The nearest sign on that side of the one that he has chosen; those for which the silver is missing come last.</summary>
    public static BuildSlot? Go(Vector2 way)
    {
        if (chosen is not { } last) return null;
        var next = (
            from sign in PressedThings.SignsForKeys
            let off = sign.Object.Position - last.Place
            let ahead = Vector2.Dot(off, way)
            let aside = (off - ahead * way).Length()
            where ahead > aside / 2 && !IsChosen(sign)
            orderby (sign.Missing > 0, ahead + 2 * aside)
            select sign).FirstOrDefault();
        if (next != null) Choose(next);
        return next;
    }

    /// <summary>Also where he has built: what he meant does not pass to its neighbour.</summary>
    public static void Choose(BuildSlot sign)
    {
        chosen = (sign.data!, sign.data!.Level, sign.Object.Position);
        if (!round.Contains(sign.data!)) round.Add(sign.data!);
        if (IsBought(sign)) bought = null;
    }
}

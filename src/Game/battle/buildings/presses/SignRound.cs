namespace Lanternhold;

/// <summary>
/// The way of Tab, for who has only keys: a round of all signs that are still good for something, each the nearest to the one before, and with Shift the same round backwards. It passes those
/// for which the silver is missing as long as there is another. The sign to which it has led stays the one that Space means, until he rides elsewhere himself.
/// </summary>
public static class SignRound
{
    /// <summary>What opens only when he is on his way comes at its end.</summary>
    static readonly List<BuildingDataContainer> round = [];

    /// <summary>Where he was led: for which level of which building, and where that sign lay. It is meant; once it is built, nothing more is meant there.</summary>
    static (BuildingDataContainer Building, int Level, Vector2 Place)? chosen;

    /// <summary>What was bought there last by keys, and where he stood: they buy nothing more of it before he has left that place, or Tab has led there again.</summary>
    static (BuildingDataContainer Building, Vector2 Place)? bought;

    /// <summary>World units after which he has left it, also when he has only ridden into what he has built.</summary>
    const float leaves = 3;

    static SignRound() => Host.AtEnd(static () => { Begin(); (Pointed, Lit, seen) = (null, null, default); });

    /// <summary>Somebody presses elsewhere, or a day begins.</summary>
    public static void Begin() => (chosen, bought) = (null, null);

    /// <summary>The player leads him.</summary>
    public static void LeadOn()
    {
        chosen = null;
        if (bought is { } last && Rider.Position is { } hero && Vector2.Distance(hero, last.Place) > leaves) bought = null;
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
        if (chosen == null)
        {
            round.Clear();
            // it begins where somebody points
            if (signs.Find(static sign => sign.data == Pointed) is { } pointed && pointed != meant) return pointed;
        }
        Plan(signs, meant?.Object.Position ?? chosen?.Place ?? Stops(hero));
        List<BuildingDataContainer> way = [.. isBack ? round.AsEnumerable().Reverse() : round];
        var here = way.IndexOf(chosen?.Building ?? meant?.data!);
        signs.Remove(meant!);
        var next = signs.MinBy(sign => (sign.Missing > 0, (way.IndexOf(sign.data!) - here - 1 + way.Count) % way.Count));
        return !isBack && seen.Now is { Missing: <= 0 } shown && signs.Contains(shown) && (chosen != null || Far(shown) < Far(next!) + nearer) ? shown : next;

        float Far(BuildSlot sign) => Vector2.Distance(sign.Object.Position, Stops(hero));
    }

    /// <summary>So much nearer another one has to be, before a ride takes the key from the sign on which he saw it: half of the hold.</summary>
    const float nearer = 9;

    static void Plan(List<BuildSlot> signs, Vector2 from)
    {
        var others = signs.FindAll(static sign => !round.Contains(sign.data!));
        while (others.MinBy(sign => (sign.Missing > 0, Vector2.Distance(sign.Object.Position, from))) is { } next)
        {
            others.Remove(next);
            round.Add(next.data!);
            from = next.Object.Position;
        }
    }

    /// <summary>On which sign the key stands, on which it stood before, and since when.</summary>
    static (BuildSlot? Now, BuildSlot? Before, double Since) seen;

    public static void Show(BuildSlot? next) { if (next != seen.Now) seen = (next, seen.Now, Time.UnscaledNow); }

    /// <summary>Who presses as the key goes elsewhere by itself means the sign on which he saw it.</summary>
    public static BuildSlot? Go(bool isBack)
    {
        var next = !isBack && FirstSight.IsNew(seen.Since) && seen.Before is { IsActive: true, Missing: <= 0 } before && !IsChosen(before) ? before : Next(isBack);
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
        if (IsBought(sign)) bought = null;
    }
}

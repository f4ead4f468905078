namespace Lanternhold;

/// <summary>What the picture showed a moment ago: a finger comes later than the eye, and it may have moved below it.</summary>
public static class SeenPicture
{
    /// <summary>Seconds from aiming to pressing: mostly, at the most, and at the most in a fight, where he reads as well.</summary>
    const float reaction = .25f, slowest = .4f, reads = .6f;

    /// <summary>So near to the middle of a price, as a part of where its sign can be pressed, nobody presses by chance.</summary>
    const float aimed = .2f;

    /// <summary>Seconds for which a picture has to lie still until he knows it, if he presses nothing there, and for which he remembers it once it has gone; and pixels that make no difference.</summary>
    const float learns = 2, remembers = 1.5f, same = 4;

    /// <summary>The picture of the day turns to the night while a finger is still on its way: for so many seconds he means what he saw when he called it, and for so many a house or its price that lay there rather than the wood that has come below his finger.</summary>
    const float dusk = .9f, duskOfHouses = 2;

    /// <summary>So near to the rider is where he stands.</summary>
    const float here = 1.8f;

    /// <summary>When it was seen, where its upper left corner was on the map, how many pixels one unit took, and where the rider was.</summary>
    readonly record struct Sight(double Since, Vector2 Corner, float PerUnit, Vector2 Rider = default)
    {
        public Vector2 At(Vector2 pixel) => Corner + pixel / new Vector2(PerUnit, -PerUnit);
        public bool IsLike(Sight other) => PerUnit == other.PerUnit && Vector2.Distance(Corner, other.Corner) * PerUnit < same;
    }

    static readonly Queue<Sight> looks = new();

    /// <summary>The picture that he knows by heart, and when he last did; and the one of now, from when on it lies there.</summary>
    static Sight known = new(double.MinValue, default, 1), lies = known;

    /// <summary>The last of the day, and the last before one that shows somebody else for a moment.</summary>
    static Sight evening = known, own = known;

    /// <summary>When it last did that.</summary>
    static double elsewhere = double.MinValue;

    /// <summary>When it last slid by itself, as it does where a day begins; else it only goes along with the rider.</summary>
    static double slid = double.MinValue;

    static SeenPicture() => Host.AtEnd(static () =>
    {
        looks.Clear();
        slid = elsewhere = double.MinValue;
        known = lies = evening = own = new(double.MinValue, default, 1);
    });

    /// <summary>Once a frame.</summary>
    public static void Look()
    {
        while (looks.Count > 0 && FirstSight.Since(looks.Peek().Since) > (BattleManager.IsNight ? reads : slowest)) looks.Dequeue();
        if (!BattleManager.IsNight && CameraFollow.Instance is { IsAtRest: false }) slid = Time.UnscaledNow;
        var now = new Sight(Time.UnscaledNow, Camera.ToWorld(default), Camera.PixelsPerUnit, Rider.Position ?? default);
        looks.Enqueue(now);
        if (NightAndDayManager.IsPeace) evening = now;
        if (CameraFollow.Instance is { isElsewhere: true }) elsewhere = now.Since;
        else if (!FirstSight.IsNew(elsewhere, slowest)) own = now;
        if (!lies.IsLike(now)) lies = now;
        // the next price is meant where it lay when he turned to the sheet; and as long as the hero rides for what was bought there, a press may ask what has become of it
        if (UILoader.TopModal is PickStraitManager || WishList.Next is { IsBought: true }) known = known with { Since = now.Since };
        else if (FirstSight.Since(lies.Since) >= learns) known = now;
    }

    /// <summary>Where on the map he presses. Where no price lies he may mean the one that lay there before the picture went along with the rider.</summary>
    public static Vector2 Pressed(WorldPress press)
    {
        var (at, before) = (Aimed(press.Position), known.At(press.Position));
        var canBuy = PressedThings.CanBuyAt(at);
        if (!canBuy && !IsHouse(at) && FirstSight.IsNew(known.Since, remembers) && (Far(before) < aimed || WishList.Of(PressedThings.SignOf(before)) is { IsBought: true }))
        {
            lies = lies with { Since = Time.UnscaledNow };
            return before;
        }
        if (!press.IsSecond && canBuy && at == Camera.ToWorld(press.Position)) known = lies with { Since = Time.UnscaledNow };
        return at;
    }

    /// <summary>
    /// What he saw as he aimed. As far as the picture goes along with the rider he follows it with his finger, and means what can be bought there now, or else what could be when he aimed.
    /// Below one that slides by itself he means what he saw there; how long ago that was tells the price which he hits best.
    /// </summary>
    static Vector2 Aimed(Vector2 pixel)
    {
        var (now, slides) = (Camera.ToWorld(pixel), FirstSight.IsNew(slid, slowest));
        var isAtBoss = PressedThings.EnemyAt(now) is { } shown && BattleManager.IsBoss(shown);
        // where a boss sends him he means that place, whenever it has lain below his finger
        if (!isAtBoss && looks.Select(look => (Vector2?)look.At(pixel)).Append(now).LastOrDefault(static at => BossMark.IsAhead(at!.Value)) is { } golden) return golden;
        // whom it shows he may mean, too
        if (FirstSight.IsNew(elsewhere, slowest)) return isAtBoss ? now : own.At(pixel);
        if (!NightAndDayManager.IsPeace && FirstSight.IsNew(evening.Since, duskOfHouses)
            && evening.At(pixel) is var called && !IsHere(called) && (FirstSight.IsNew(evening.Since, dusk) || (IsHouse(called) || PressedThings.HasPrice(called)) && !IsHouse(now) && PressedThings.EnemyAt(now) == null)) return called;
        if (looks.Count == 0 || !slides && PressedThings.CanBuyAt(now) || PressedThings.EnemyAt(now) != null) return now;
        var look = looks.MinBy(static look => Math.Abs(FirstSight.Since(look.Since) - reaction));
        var then = look.At(pixel);
        if (!slides) return PressedThings.CanBuyAt(then) ? then : then + Followed(look);
        var best = looks.Select(look => look.At(pixel)).Append(now).MinBy(Far);
        return Far(best) < aimed ? best : then;
    }

    /// <summary>A press there would leave the rider where he stands: nobody presses for that.</summary>
    static bool IsHere(Vector2 at) => Rider.Position is { } rider && Vector2.Distance(PressedThings.GroundAt(at, PressedThings.BuildingAt(at)).Place, rider) < here;

    static bool IsHouse(Vector2 at) => PressedThings.BuildingAt(at) != null;

    /// <summary>How far it has gone since then because the rider has.</summary>
    static Vector2 Followed(Sight since)
    {
        var ridden = ((Rider.Position ?? default) - since.Rider) * CameraFollow.Leads;
        return Vector2.Clamp(Camera.Position - since.At(Camera.Window.Centre), Vector2.Min(ridden, default), Vector2.Max(ridden, default));
    }

    /// <summary>What brings nothing any more is in no other price's way.</summary>
    static float Far(Vector2 at) => PressedThings.SignAt(at) is { Pays: true } sign ? sign.DistanceTo(at) : float.PositiveInfinity;
}

namespace Lanternhold;

// Where the hero is, as he is seen, and where he is going.
public abstract partial class BossTrick
{
    /// <summary>So high he sits, and so high is his head.</summary>
    const float saddle = .7f, crown = 1.5f;

    internal static Vector2 HeroPlace => BattleManager.mainHero?.UnitTransform.Position ?? ModeService.CenterPoint;

    /// <summary>When the player last led him, or sent him somewhere.</summary>
    public static double Led { get; set; }

    /// <summary>To where he is on his way, or the way on which he is led; none for who stands.</summary>
    public static Vector2? Bound { get; set; }

    /// <summary>He stands in it with hooves and saddle: whoever looks as if he were outside is outside.</summary>
    internal static bool IsIn(BossMark mark) => mark.Covers(HeroPlace, -rim) && mark.Covers(HeroPlace + new Vector2(0, saddle));

    /// <summary>He is in it, and out of it in a moment if he rides on.</summary>
    static bool IsLeaving(BossMark mark) => mark.Safe == 0 && IsIn(mark) && Bound is { } on && BattleManager.mainHero is { } hero
        && !mark.Covers(HeroPlace + (on - HeroPlace).UpTo(nearly * hero.GetStat(RPGStatType.MoveSpeed)), -rim);

    /// <summary>Whoever stands so near to the rim is out already, or in the calm.</summary>
    const float rim = .55f;

    /// <summary>How far a place is from him, as he is seen.</summary>
    internal static float Away(Vector2 place) => place.AwayFrom(HeroPlace, HeroPlace + new Vector2(0, crown));

    /// <summary>Anything of him is in a place or on its rim, from his hooves to his head: whoever looks as if he were inside is inside.</summary>
    internal static bool HasReached(Vector2 place, float radius) => Away(place) < radius + Barrier.Rim;

    /// <summary>He has come to a place to go to, or stops right beside it.</summary>
    internal static bool HasComeTo(Vector2 place, float radius) => HasReached(place, Math.Max(radius + BossMark.Beside, BossMark.Least));

    /// <summary>How near he comes to it on a straight way to another.</summary>
    protected static float AwayOnWay(Vector2 place, Vector2 to) => Enumerable.Range(0, 3).Min(part => (place - new Vector2(0, crown * part / 2)).AwayFrom(HeroPlace, to));

    /// <summary>He rides towards it, and is there in so many seconds: nobody is to come to a place that has just gone.</summary>
    static bool IsAbout(BossMark mark) => Bound is { } on && BattleManager.mainHero is { } hero && !HasReached(mark.Place, mark.Radius)
        && mark.Place.AwayFrom(HeroPlace, HeroPlace + (on - HeroPlace).UpTo(about * hero.GetStat(RPGStatType.MoveSpeed))) < mark.Radius + BossMark.Beside;
    const float about = 1;

    /// <summary>Tells whether he is nearer to one of these places than ever before, whichever he has chosen, also through the gate of a fence, or comes back to one: what runs out there waits for him for so many seconds.</summary>
    internal static Func<bool> OnHisWay(float waits, params IEnumerable<BossMark?> marks)
    {
        var all = marks.OfType<BossMark>().Select(static mark => (Mark: mark, Left: float.MaxValue)).ToArray();
        return () =>
        {
            var isNearer = false;
            foreach (ref var one in all.AsSpan())
            {
                if (one.Mark.IsOver) continue;
                var isFenced = FenceLine.Before(HeroPlace, one.Mark.Place) != null;
                isNearer |= waits > 0 && !isFenced && IsAbout(one.Mark);
                if ((isFenced ? PlacesTrick.Ride(one.Mark.Place) : Away(one.Mark.Place)) is var far && far < one.Left) (one.Left, isNearer) = (far, true);
            }
            if (isNearer) foreach (var (mark, _) in all) mark.Get<RunsOut>()?.Linger(waits);
            return isNearer;
        };
    }
}

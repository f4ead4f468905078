namespace Lanternhold;

// Where he is to be led: one golden place at a time, from which his run costs nobody a house.
partial class ChargeTrick
{
    /// <summary>From him so many ways are looked at for something to run into, not nearer and not farther than that; what lies behind his back, which is so wide, has to be so much nearer; no pebble counts.</summary>
    const int ways = 32;
    const float near = 3.5f, far = 13, dear = 12, body = 1.5f;

    /// <summary>How large the golden ground is that shows it, and how far before it the hero can stand.</summary>
    const float shown = 1.1f, before = 1.2f;

    /// <summary>Where there is no rock it lies so far from the hero, on one of so many sides, and never so near to him that he could be there by chance.</summary>
    const float around = 4.2f, away = 2.6f;
    const int sides = 12;
    const string target = "GamePlay/VFX/VFX_ability/boss_wall";

    /// <summary>His lane lies still: gold that can't count any more goes out at once.</summary>
    void Settle()
    {
        if (gold == null)
        {
            isLed = true;
            return;
        }
        if (!isLed) CrossOut([gold.Place]);
        else
        {
            GetOn(0);
            if (Round.All > 0) Round = (parts, 1);
            // his people are still to be found
            if (gold != heap && gold.IsTaken) Tick(gold.Place);
        }
        if (gold != heap) gold.End();
        else if (!isLed) PassBy();
    }

    static float Rides(BossMark gold) => BossMark.Needs(gold.Place, gold.Radius, gold.Radius);

    /// <summary>The one place to which he is to be led: rather before a rock than on open ground.</summary>
    /// <param name="isNeeded">Where there is no rock, too.</param>
    BossMark? LayGold(bool isNeeded) => Wanted(isNeeded) is { } place ? BossMark.LayGoal(place, shown, BossGuests.ever, target) : null;
    Vector2? Wanted(bool isNeeded) => Stand ?? (isNeeded ? Open : null);

    bool IsAimedAtHouse(Vector2 from) => InTheWay(from, End(from, HeroPlace)).House != null;

    /// <summary>Where the hero stands well soonest: before something that costs nobody a house.</summary>
    Vector2? Stand
    {
        get
        {
            var (from, isLast) = (Object.Position, IsLast);
            var (best, least) = (default(Vector2?), float.MaxValue);
            for (var i = 0; i < ways; i++)
            {
                var way = Exact.Turn(Vector2.UnitX, i * 360f / ways);
                var (at, house) = InTheWay(from, from + way * far);
                if (at is not { } stop || house != null || Vector2.Distance(from, stop) < near || PathGrid.Current?.IsFree(stop + way) != false) continue;
                var place = stop - way * before;
                if (isLast && HasReached(place, away) || PlacesTrick.IsBelowBoss(place, shown) || !IsGood(place) || InTheWay(from, End(from, place)).At == null) continue;
                // nobody likes to ride past him
                var ride = Vector2.Distance(HeroPlace, place) + (from.AwayFrom(HeroPlace, place) < Math.Min(body, Vector2.Distance(HeroPlace, from)) ? dear : 0);
                if (ride < least && Places.IsSeen(stop, new(shown)) && PlacesTrick.IsOpen(HeroPlace, place)) (best, least) = (place, ride);
            }
            return best;
        }
    }

    /// <summary>Where he at least runs into no house: who stands behind the keep has to ride farther, and perhaps around it to his side.</summary>
    Vector2? Open
    {
        get
        {
            var places = Around(HeroPlace, around).Concat(Around(HeroPlace, 2 * around)).Concat(Around(Object.Position, 2 * near).OrderBy(static place => Vector2.Distance(place, HeroPlace))).ToList();
            return places.Where(IsGood).Concat(places.Where(place => InTheWay(Object.Position, End(Object.Position, place)).House == null && CanStepOut(Object.Position, place))).Cast<Vector2?>().FirstOrDefault();

            static List<Vector2> Around(Vector2 middle, float far) => PlacesTrick.Around(middle, far, 2 * sides, apart: .2f, radius: shown);
        }
    }

    /// <summary>His lane to a hero who stands there costs nobody a house, and can be left.</summary>
    bool IsGood(Vector2 hero)
    {
        var (from, end) = (Object.Position, End(Object.Position, hero));
        return InTheWay(from, end) is var (at, house) && house == null && SparesTown(from, at ?? end, hero) && CanStepOut(from, hero);
    }

    /// <summary>The same of one that leads through his people, and not into a rock before them.</summary>
    bool IsGoodHeap(Vector2 place) => Places.IsSeen(place, new(shown)) && IsGood(place) && InTheWay(Object.Position, place).At == null;

    /// <summary>To one side of his lane at least the ground is open.</summary>
    bool CanStepOut(Vector2 from, Vector2 hero) => PathGrid.Current is not { } ground || ground.NearestFree(hero) is var stands
        && Array.Exists(turned, turn => ground.IsClear(stands, stands + Exact.Turn((hero - from).Direction(), turn) * Large(width) * detour));
    static readonly float[] turned = [90, -90, 60, -60, 120, -120];
    const float detour = 1.2f;

    /// <summary>From where he can come instead, and the hero can step out: as near as possible, and rather not through a house.</summary>
    Vector2? Elsewhere
    {
        get
        {
            var (hero, from) = (HeroPlace, Object.Position);
            var away = Math.Clamp(Vector2.Distance(from, hero), 2 * near, far);
            return Enumerable.Range(0, 2 * ways).Select(turn => hero + Exact.Turn(new(turn < ways ? away : 2 * near, 0), turn * 360f / ways))
                .Where(place => CanStepOut(place, hero) && PlacesTrick.IsRoomy(place, 1) && PlacesTrick.IsOpen(place, place) && FenceLine.Before(from, place) == null)
                .OrderBy(IsAimedAtHouse).ThenBy(place => Vector2.Distance(place, from)).Cast<Vector2?>().FirstOrDefault();
        }
    }
}

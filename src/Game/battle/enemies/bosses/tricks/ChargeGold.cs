namespace Lanternhold;

// Where he can be led: in gold lies the nearest rock from which his run costs nobody a house. His own people watch as well, if the keep lacks light from the first time on: they let go of some, or else cost him more, but do not stop him, so he comes back.
partial class ChargeTrick
{
    /// <summary>From him so many ways are looked at for something to run into, not nearer and not farther than that; what lies behind his back, which is so wide, has to be so much nearer; no pebble counts.</summary>
    const int ways = 32;
    const float near = 3.5f, far = 13, dear = 12, body = 1.5f;

    /// <summary>How large the golden ground is that shows it, how much of that is free of rocks at least, and rather, and how far before it the hero can stand.</summary>
    const float shown = 2, room = .6f, wideOpen = 1.5f;
    static readonly float[] before = [2.4f, 3.2f, 1.6f];

    /// <summary>So much farther somebody still rides who has just seen it: he has chosen nothing by that.</summary>
    const float startles = 1;

    /// <summary>Between the two: one sees that they are a choice. Rather so far from the hero stand his people.</summary>
    const float apart = .2f, away = 8;

    /// <summary>Before a rock, and where his people are.</summary>
    BossMark? gold, heap;

    /// <summary>In which of them the hero stands.</summary>
    BossMark? Taken => heap is { IsTaken: true, IsOver: false } ? heap : gold is { IsTaken: true } ? gold : null;

    protected override bool HasOnlookers => true;
    protected override bool HasChoice => AreTwoOpen;

    /// <summary>His people pay in light.</summary>
    bool isBright;

    /// <summary>Who meets him for the first time sees where to go, and after so many seconds his lane.</summary>
    const float oneByOne = 1.2f;
    bool IsFirst => runs == 1 && !PlayerBosses.IsKnown(boss!.UnitId);

    /// <summary>Both, as far as they are there; tells how many seconds the hero needs to the farther one.</summary>
    float LayGold()
    {
        gold?.End();
        Scatter();
        (gold, heap) = (Lay(Stand(Object.Position), Less(bangs), OwnFace), null);
        isBright = gold != null && IsLightWanted;
        LayHeap();
        if (gold == null && heap == null) gold = Lay(Open, "", null);
        var seconds = Chooses(gold, heap);
        GetOn(seconds);
        return seconds;

        static BossMark? Lay(Vector2? at, string costs, Picture? whom)
        {
            if (at is not { } place || BossMark.LayGoal(place, shown, BossGuests.ever, $"{template}wall") is not { } mark) return null;
            mark.Tell(whom, costs);
            return mark;
        }
    }

    void LayHeap()
    {
        // rather farther from the hero than a rock, else near him, or beside the bull
        (Vector2 From, float Far)[] places = gold == null ? [(HeroPlace, Onlookers.Away), (Object.Position, Onlookers.Away)] : isBright || runs > 1 ? [(HeroPlace, away), (HeroPlace, Onlookers.Away), (Object.Position, Onlookers.Away)] : [];
        Func<Vector2, bool>[] kinds = [place => IsGoodHeap(place) && IsAside(place), IsGoodHeap];
        heap = kinds.SelectMany(suits => places.Select(place => Gather(suits: suits, from: place.From, far: place.Far))).FirstOrDefault(static heap => heap != null);
        heap?.Object.GetBelow<PictureView>()?.Picture = OwnFace;
        if (isBright) PayLight(heap);
        heap?.IsPromised = true;
        // one sees that he comes back after them
        if (gold != null && !IsLast) heap?.then?.Picture = Pictures.Get("again");
    }

    /// <summary>His lane lies still: gold that can't count any more goes out at once.</summary>
    /// <param name="there">Into which of them he was led.</param>
    void Settle(BossMark? there)
    {
        isPromised = there != null && there == heap;
        isBold = isPromised && gold != null;
        isSafe = there != null && there == gold && heap != null;
        // what he costs the keep is read there now
        heap?.Object.GetBelow<PictureView>()?.Picture = null;
        heap?.then?.Picture = null;
        if (there != null && there == gold) Tick(gold.Place);
        else if (there == null && gold != null) CrossOut([gold.Place]);
        gold?.End();
        if (there == null || there != heap) PassBy();
        (gold, heap) = (null, null);
    }

    /// <summary>Where the hero stands well soonest when he comes from there: before something that costs nobody a house, and rather where he does not stand already; who will have the choice never does.</summary>
    Vector2? Stand(Vector2 from)
    {
        var (best, least) = (default(Vector2?), float.MaxValue);
        for (var i = 0; i < ways; i++)
        {
            var way = Exact.Turn(Vector2.UnitX, i * 360f / ways);
            var (at, house) = InTheWay(from, from + way * far);
            if (at is not { } stop || house != null || Vector2.Distance(from, stop) < near || PathGrid.Current?.IsFree(stop + way) != false || !Places.IsSeen(stop, new(shown / 2))) continue;
            foreach (var place in before.Select(before => stop - way * before))
            {
                if (PlacesTrick.IsBelow(from, place, shown / 4) || PlacesTrick.IsAtKeep(place, shown) || !PlacesTrick.IsRoomy(place, room) || IsLightWanted && HasComeTo(place, shown + startles) || !IsGood(from, place) || InTheWay(from, End(from, place)).At == null) continue;
                // nobody likes to ride past him
                var ride = Vector2.Distance(HeroPlace, place) + (from.AwayFrom(HeroPlace, place) < Math.Min(body, Vector2.Distance(HeroPlace, from)) ? dear : 0);
                if (!PlacesTrick.IsRoomy(place, wideOpen) || HasComeTo(place, shown)) ride += dear;
                if (ride < least && PlacesTrick.IsOpen(HeroPlace, place) && PlacesTrick.IsStraight(place)) (best, least) = (place, ride);
            }
        }
        return best;
    }

    /// <summary>Where he at least runs into no house: who stands behind the keep has to ride farther, and perhaps around it to his side.</summary>
    Vector2? Open
    {
        get
        {
            var (hero, from) = (HeroPlace, Object.Position);
            var places = Around(hero, near).Concat(Around(hero, 2 * near)).Concat(Around(from, 2 * near).OrderBy(place => Vector2.Distance(place, hero))).OrderBy(static place => PlacesTrick.IsAtKeep(place, shown)).ToList();
            var good = places.Where(place => IsGood(from, place)).Concat(places.Where(place => InTheWay(from, End(from, place)).House == null && CanStepOut(from, place)));
            // the long way round is only for who would have him run into the keep
            return good.Where(PlacesTrick.IsStraight).Concat(InTheWay(from, End(from, hero)).House is { } house && house == BattleManager.mainBuilding ? good : []).Cast<Vector2?>().FirstOrDefault();

            static List<Vector2> Around(Vector2 middle, float far) => PlacesTrick.Around(middle, far, ways, apart: .2f, radius: shown);
        }
    }

    /// <summary>No house, from its foot to its roof, is seen below his lane, which reaches up to who stands behind the rock.</summary>
    bool SparesTown(Vector2 from, Vector2 stops, Vector2 hero)
    {
        var end = Vector2.Distance(from, hero) > Vector2.Distance(from, stops) ? hero : stops;
        return !BattleManager.buildings.Any(house => !BattleManager.IsDie(house) && (house.IsTown() || house.Is(UnitTag.Castle)) && (IsBelow(house.UnitTransform.Position) || IsBelow(house.View.Place(UnitView.HpBarPoint).Position)));

        bool IsBelow(Vector2 part) => part.AwayFrom(from, end) < wide + reach;
    }

    /// <summary>His lane to a hero who stands there costs nobody a house, and can be left.</summary>
    bool IsGood(Vector2 from, Vector2 hero)
    {
        var end = End(from, hero);
        return InTheWay(from, end) is var (at, house) && house == null && SparesTown(from, at ?? end, hero) && CanStepOut(from, hero);
    }

    /// <summary>The hero sees it whole, and the other one with it.</summary>
    bool IsSeen(Vector2 place) => CameraFollow.Figure(HeroPlace).Join(BossMark.Around(place, shown)) is var both && CameraFollow.Fits(gold == null ? both : both.Join(BossMark.Around(gold.Place, shown)));

    /// <summary>The same of one that leads through his people, and not into a rock before them.</summary>
    bool IsGoodHeap(Vector2 place) => IsSeen(place) && (gold == null || Vector2.Distance(place, gold.Place) > shown + Onlookers.Wide + apart) && !PlacesTrick.IsBehindKeep(place) && IsGood(Object.Position, place) && InTheWay(Object.Position, place).At == null;

    /// <summary>Neither lies on the way to the other.</summary>
    bool IsAside(Vector2 place) => gold == null || AwayOnWay(place, gold.Place) > Onlookers.Wide && AwayOnWay(gold.Place, place) > shown;

    /// <summary>To one side of his lane at least the ground is open.</summary>
    bool CanStepOut(Vector2 from, Vector2 hero) => PathGrid.Current is not { } ground || ground.NearestFree(hero) is var stands
        && Array.Exists(turned, turn => ground.IsClear(stands, stands + Exact.Turn((hero - from).Direction(), turn) * wide * detour));
    static readonly float[] turned = [90, -90, 60, -60, 120, -120];
    const float detour = 1.2f;

    /// <summary>From where he can come instead, and the hero can step out: as near as possible, and rather not through a house.</summary>
    IEnumerable<Vector2> Elsewhere
    {
        get
        {
            var (hero, from) = (HeroPlace, Object.Position);
            var away = Math.Clamp(Vector2.Distance(from, hero), 2 * near, far);
            return Enumerable.Range(0, 2 * ways).Select(turn => hero + Exact.Turn(new(turn < ways ? away : 3 * near, 0), turn * 360f / ways))
                .Where(place => CanStepOut(place, hero) && PlacesTrick.IsRoomy(place, 1) && PlacesTrick.IsOpen(place, place) && FenceLine.Before(from, place) == null)
                .OrderBy(place => InTheWay(place, End(place, hero)).House != null).ThenBy(place => Vector2.Distance(place, from));
        }
    }

    /// <summary>Where he could be led nowhere he looks for better ground, one place after the other: so none of them is felt.</summary>
    async Task FindGround()
    {
        if (!IsBull || Stand(Object.Position) != null) return;
        Prepare(patient);
        foreach (var place in Elsewhere.ToArray())
        {
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
            if (!Goes) return;
            if (Stand(place) == null) continue;
            await LeapTo(place);
            return;
        }
    }
}

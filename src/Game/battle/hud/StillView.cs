namespace Lanternhold;

/// <summary>
/// Where the camera looks by day, and how far out it is. Around the keep it always shows the same: all that is or will be built there, clear of the controls,
/// so that a sign stays where somebody aims. It follows who rides on, and leaves room there, too, where a control would hide a sign.
/// </summary>
sealed class StillView(HudRoom controls)
{
    /// <summary>What lies farther from the keep is no part of the hold.</summary>
    const float hamlet = 11.5f;

    /// <summary>How much more it counts what is hidden in the hold than what lies farther out.</summary>
    const int inHold = 20;

    /// <summary>Of a place to build, and of the keep with its lantern: the middle above the ground, and half of the size.</summary>
    static readonly (Vector2 Middle, Vector2 Half) place = (new(0, -.55f), new(.9f, .65f)), house = (new(0, .8f), new(.9f, 1)), castle = (new(0, 2.2f), new(1.5f, 2.3f)), gate = (new(0, -.6f), new(1.5f, .7f)), fence = (new(0, .45f), new(.6f, .45f));

    /// <summary>Room around all of it, and for a rider below a sign.</summary>
    const float rim = .3f;
    static readonly Vector2 rider = new(0, 1.2f);

    /// <summary>How much farther out it goes at the most to show all of the hold; an upright window, which is narrow, at the most and at the least.</summary>
    const float farthestWide = 1.33f, farthestUpright = 1.5f, uprightDay = 1.12f, step = 1.04f;

    /// <summary>By so much a hold may be too high to lie clear of the panel of a building: then it is seen from a little farther out.</summary>
    const float nearly = 1.15f;

    /// <summary>So much of half an upright picture lies between its middle and the ribbon of the day.</summary>
    const float belowRibbon = .755f;

    /// <summary>
    /// The middle of the picture, as shares of half of it to the sides, up and down: who comes into it sees the hold, who leaves it is followed. An upright picture
    /// is as narrow as the hold.
    /// </summary>
    static readonly Vector3 enters = new(.6f, .5f, .6f), leaves = new(.86f, .8f, .96f), entersUpright = new(.85f, .5f, .6f), leavesUpright = new(.98f, .74f, .8f);

    /// <summary>Units that it looks ahead of a rider, how quickly it turns there, and seconds until somebody counts as standing.</summary>
    const float toRide = 3, turn = 1.6f, rest = .4f;

    /// <summary>By keys nobody aims at the picture, so it turns at once. Of a gallop it is so many seconds late: it looks as much farther ahead.</summary>
    const float turnByKeys = 8, late = .25f;

    /// <summary>How quickly the picture follows, and seconds until it looks for signs again.</summary>
    const float hurry = 4, look = 1;

    /// <summary>How far it moves for signs, short ways first.</summary>
    static readonly Vector2[] moves = [.. from x in Enumerable.Range(-8, 17) from y in Enumerable.Range(-8, 17) orderby x * x + y * y select new Vector2(x, y) / 2];

    Vector2 at, ahead, stood, room, home, aside;
    bool isThere, isHome, follows, returns;
    double moved, next;

    /// <summary>For how long he is led by keys: a short press turns nothing.</summary>
    float keyed;
    (Vector2 Window, int Places, int Controls) known;

    readonly List<Rect> areas = [];
    readonly List<(Vector2 Middle, Vector2 Half, int Weight, bool MayBeOutside, bool MayBeCut)> signs = [];

    /// <summary>Seconds without a press until who builds one thing after the other has stopped aiming.</summary>
    const float calm = 2.5f;

    /// <summary>He builds, and aims at the next sign already: nothing moves below his finger.</summary>
    public static bool IsAimed => BuildingPresses.BuiltAt > BuildingPresses.Dawn && FirstSight.IsNew(Input.PressedAt, calm);

    /// <summary>It shows the hold.</summary>
    public bool IsHome => isHome && isThere;

    /// <summary>Half the height that is seen.</summary>
    public float Half { get; private set; }

    /// <summary>The middle of the picture for a hero who is there.</summary>
    public Vector2 Look(Vector2 hero, float near)
    {
        var ride = hero - stood;
        stood = hero;
        if (ride.LengthSquared() > 1e-6f) moved = Time.Now;
        if ((Half == 0 || NightAndDayManager.Instance is { isStartNight: false }) && (Camera.Window.Size, BuildingService.buildingDict.Count, controls.Count) is var now && now != known && !(isThere && IsAimed))
        {
            known = now;
            Settle(hero, near);
        }
        returns &= Joystick.Goal is { } goal && IsInMiddle(goal, home, isThere: true);
        keyed = Input.Direction == Vector2.Zero ? 0 : keyed + Time.Delta;
        var isLed = isThere && keyed > HeroMove.Tap && Joystick.IsRiding;
        if (isLed) at = Ahead(hero, ride);
        isHome = isLed ? at == home : returns || IsInMiddle(hero, home, isHome || !isThere || IsAtKeep(hero)) && !IsBelowControl(hero);
        if (isHome) (at, follows, room) = (home, false, default);
        else if (isLed) follows = false;
        else if (!isThere) at = hero;
        else if (follows)
        {
            // nothing turns below a finger that steers
            if (!Joystick.IsPointing && Time.Now == moved) ahead += (ride.Direction() * toRide - ahead) * Math.Min(1, Time.Delta * turn);
            at += (hero + ahead - at) * Math.Min(1, Time.Delta * hurry);
            follows = Time.Now < moved + rest;
        }
        else if (!IsInMiddle(hero, at, isThere: true)) (follows, ahead) = (true, Vector2.Zero);
        if (!isHome && !follows && Time.Now >= next)
        {
            next = Time.Now + look;
            Collect();
            controls.Collect(areas);
            room = Clear(at, room);
        }
        isThere = true;
        return at + room;
    }

    /// <summary>For who rides by keys: the hold as long as he is in its middle and stays there, and farther out so much beside it that he always sees what he rides to.</summary>
    Vector2 Ahead(Vector2 hero, Vector2 ride)
    {
        if (Time.Delta > 0) ahead += (Input.Direction.Direction() * toRide + ride / Time.Delta * late - ahead) * Math.Min(1, Time.Delta * turnByKeys);
        var (off, part) = (hero + ahead - home, Camera.Aspect > 1 ? enters : entersUpright);
        return home + off - Vector2.Clamp(off, Camera.Half * new Vector2(-part.X, -part.Z), Camera.Half * new Vector2(part.X, part.Y));
    }

    /// <summary>A day begins with a look at the hold: who is not there rides home, unless he is led elsewhere. Where he was sent by night no longer counts.</summary>
    public void Begin()
    {
        if (isHome || BattleManager.mainHero == null || BattleManager.mainBuilding is not { } keep || Joystick.IsLed || ModeService.IsShowBattleResult) return;
        Joystick.RideTo(keep.UnitTransform.Position + TeleCastle.Door, makesRoom: true);
        returns = true;
    }

    /// <summary>A night looks elsewhere.</summary>
    public void Forget() => isThere = isHome = follows = false;

    /// <summary>In some towns it lies at the edge of the picture.</summary>
    static bool IsAtKeep(Vector2 hero) => BattleManager.mainBuilding is { } keep && Vector2.Distance(hero, keep.UnitTransform.Position) < TeleCastle.Door.Length() + rim;

    static bool IsInMiddle(Vector2 hero, Vector2 middle, bool isThere)
    {
        var from = (hero - middle) / Camera.Half;
        var part = Camera.Aspect > 1 ? isThere ? leaves : enters : isThere ? leavesUpright : entersUpright;
        return MathF.Abs(from.X) < part.X && from.Y < part.Y && from.Y > -part.Z;
    }

    /// <summary>Who rides by keys below a button would be lost. An upright picture has no room to give way.</summary>
    bool IsBelowControl(Vector2 hero)
    {
        if (Camera.Aspect <= 1 || Half == 0) return false;
        controls.Collect(areas);
        var on = Camera.Window.Centre + (hero - home) * new Vector2(1, -1) * (Camera.Window.Height / 2 / Half);
        foreach (var area in areas) if (area.Contains(on)) return true;
        return false;
    }

    /// <summary>Finds the picture of the hold: once, whatever will be built.</summary>
    void Settle(Vector2 hero, float near)
    {
        Half = near * (Camera.Aspect > 1 ? 1 : uprightDay);
        home = hero;
        if (BattleManager.mainBuilding is not { } keep) return;
        var centre = keep.UnitTransform.Position;
        var (min, max) = (centre + castle.Middle - castle.Half, centre + castle.Middle + castle.Half);
        var lowest = centre.Y;
        signs.Clear();
        signs.Add((centre + castle.Middle, castle.Half, 2 * inHold, false, false));
        foreach (var building in BuildingService.buildingDict.Values)
        {
            var stands = building.UnitTransform.Position;
            var isFar = Vector2.Distance(stands, centre) >= hamlet;
            var weight = isFar ? 1 : inHold;
            signs.Add((stands + place.Middle, place.Half, 3 * weight, isFar, false));
            if (!building.Is(UnitTag.Wall)) signs.Add((stands + house.Middle, house.Half, weight, isFar, isFar));
            if (isFar) continue;
            lowest = Math.Min(lowest, stands.Y);
            (min, max) = (Vector2.Min(min, stands + place.Middle - place.Half - rider), Vector2.Max(max, stands + house.Middle + house.Half));
        }
        var farthest = Camera.Aspect > 1 ? farthestWide : farthestUpright;
        Half = Math.Clamp(Math.Max(((max.X - min.X) / 2 + rim) / Camera.Aspect, (max.Y - min.Y) / 2 + rim), Half, near * farthest);
        controls.Collect(areas);
        // what is clear stays where it is
        isHome = true;
        var middle = (min + max) / 2;
        // upright it lies high enough for the sheet of a building to come always from below
        if (Camera.Aspect <= 1) middle.Y = Math.Max(max.Y - Half * belowRibbon, Math.Min(middle.Y, lowest - rim + Half * (2 * SheetPlace.Above - 1)));
        var (first, size, from, least) = (Half, Half, aside, int.MaxValue);
        // in a wide window it is clear of that, too, where the whole hold has room above it
        if (Camera.Aspect > 1 && max.Y - min.Y < 2 * Half * SheetPlace.Above * nearly)
        {
            areas.Add(SheetPlace.OnWindow);
            least = Search();
            areas.RemoveAt(areas.Count - 1);
        }
        if (least > 0) Search();

        // rather a little farther out than something below a control
        int Search()
        {
            var best = int.MaxValue;
            for (var half = first; half <= Math.Max(first, near * farthest); half *= step)
            {
                Half = half;
                var to = Clear(middle, from);
                if (Hidden(middle + to) is var hidden && hidden < best) (best, size, aside) = (hidden, half, to);
                if (best == 0) break;
            }
            return best;
        }

        Half = size;
        home = InSight(middle + aside);
    }

    Vector2 InSight(Vector2 middle) => Outlook.Of(middle, Half).Middle;

    /// <summary>What a building takes of the picture, now or when it is built: its sign with its price, and its walls.</summary>
    public static IEnumerable<(Vector2 Middle, Vector2 Half)> Shapes(BuildingDataContainer building) => building.Is(UnitTag.Castle) ? [gate, castle] : building.Is(UnitTag.SmallWall) ? [fence] : [place, house];

    /// <summary>That of the hold, as near as the player has it with the wheel.</summary>
    public Outlook Hold(float zoom) => Outlook.Of(home, Half * zoom);

    void Collect()
    {
        signs.Clear();
        foreach (var building in BuildingService.buildingDict.Values)
            if (building.Unit is { Object.ActiveInHierarchy: true } unit && unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown is { } slot) signs.Add((slot.sign.Position, place.Half, 1, true, true));
    }

    /// <summary>The shortest way that the picture moves so that the least is hidden; it stays where nothing is better.</summary>
    Vector2 Clear(Vector2 middle, Vector2 now)
    {
        var (best, hidden) = (now, Hidden(middle + now));
        foreach (var move in moves)
        {
            if (hidden == 0) break;
            if (Hidden(middle + move) is var less && less < hidden) (best, hidden) = (move, less);
        }
        return best;
    }

    /// <summary>How much lies below the controls, or beyond the window.</summary>
    int Hidden(Vector2 middle)
    {
        var (sum, window, picture) = (0, Camera.Window, Outlook.Of(middle, Half));
        foreach (var (centre, half, weight, mayBeOutside, mayBeCut) in signs)
        {
            var sign = picture.OnWindow(centre, half);
            // what lies beyond the window has a mark at its edge
            if (mayBeOutside && !window.Overlaps(sign)) continue;
            // of a sign at the edge nothing is seen, or all: the picture would move below who presses what is left of it
            var isHidden = !mayBeCut && (!window.Contains(sign.Min) || !window.Contains(sign.Max));
            foreach (var area in areas) isHidden |= area.Overlaps(sign);
            if (isHidden) sum += weight;
        }
        return sum;
    }
}

namespace Lanternhold;

/// <summary>
/// Where the camera looks by day, and how far out it is. Around the keep it always shows the same: all that is or will be built there, clear of the controls,
/// so that a sign stays where somebody aims, from the first morning to the last. It follows who rides on.
/// </summary>
sealed class StillView(HudRoom controls)
{
    /// <summary>What lies farther from the keep is no part of the hold.</summary>
    const float hamlet = 11.5f;

    /// <summary>How much more it counts what is hidden in the hold than what lies farther out.</summary>
    const int inHold = 20;

    /// <summary>Of a place to build, of a house, of the keep with its lantern, of what lies or waits beside the road, and of whoever stands in a gate: the middle above the ground, and half of the size.</summary>
    static readonly (Vector2 Middle, Vector2 Half) place = (new(0, -.55f), new(1, .65f)), house = (new(0, .8f), new(.9f, 1)), castle = (new(0, 2.2f), new(1.5f, 2.3f)),
        gate = (new(0, -.6f), new(1.5f, .7f)), fence = (new(0, .45f), new(.6f, .45f)), find = (new(0, .5f), new(.8f, .7f)), inGate = (new(0, 1.1f), new(.5f, 1.1f));

    /// <summary>Room around all of it, and below a sign for a rider who sees a little farther.</summary>
    const float rim = .3f;
    static readonly Vector2 rider = new(0, 1.9f);

    /// <summary>How much farther out it goes at the most to show all of the hold; an upright window, which is narrow, at the most and at the least.</summary>
    const float farthestWide = 1.4f, farthestUpright = 1.5f, uprightDay = 1.12f, step = 1.04f;

    /// <summary>So much farther out a wide one goes where the sheet of a building hides something all the same, since the land does not move for it.</summary>
    const float little = 1.25f;

    /// <summary>So much of half an upright picture lies between its middle and the ribbon of the day.</summary>
    public const float BelowRibbon = .755f;

    /// <summary>
    /// The middle of the picture, as shares of half of it to the sides, up and down: a rider there never moves it, nor within the hold, as far as that is seen.
    /// An upright picture is as narrow as the hold. Who rides out of it comes so much nearer to the middle that he sees what lies ahead.
    /// </summary>
    static readonly Vector3 always = new(.75f, .5f, .65f), alwaysUpright = new(.85f, .5f, .6f), outside = new(.45f, .3f, .4f);

    /// <summary>What he takes with his hat and lantern, and with the price at which he stands, to the sides, up and down: that is never cut.</summary>
    static readonly Vector3 figure = new(1, 2.6f, 1.45f);

    /// <summary>Who rides on beyond that comes nearer to the middle the farther he is; the picture gets going within so many units.</summary>
    const float gentle = 1;

    /// <summary>Nobody rides so far in one step: he was taken there.</summary>
    const float leap = 1;

    /// <summary>The middle of the picture of the hold, and how far from there it is: it stays where it had to go until somebody leaves it on another side.</summary>
    Vector2 home, away;

    /// <summary>Where the rider was; nowhere as a day begins.</summary>
    Vector2 before = nowhere;
    static readonly Vector2 nowhere = new(float.NaN);

    /// <summary>Where somebody rides who builds, as far as the picture shows it.</summary>
    Rect hold;

    (Vector2 Window, int Places, UnitBattleInterface? Keep) known;

    readonly PictureRoom room = new();

    /// <summary>It shows the hold, or will; and how far the picture is from there now.</summary>
    public bool IsHome { get; private set; }
    public float Away => Vector2.Distance(Camera.Position, home);

    /// <summary>Half the height that is seen.</summary>
    public float Half { get; private set; }

    /// <summary>
    /// The middle of the picture for a hero who is there. It rests while he, and the place to which he was sent, lie well inside of it. If that place does not, it goes there at once, so that it rests long before he comes;
    /// with who is led it goes without being late, so that it stops as he does.
    /// </summary>
    public Vector2 Look(Vector2 hero, CameraFollow camera)
    {
        if ((Camera.Window.Size, BuildingService.buildingDict.Count, BattleManager.mainBuilding) is var now && now != known)
        {
            known = now;
            Settle(hero, camera.Near);
        }
        var isOnHisWay = Vector2.Distance(hero, before) < leap;
        if (!isOnHisWay) away = default;
        var goal = Joystick.Goal;
        // who comes into the hold from outside is awaited there, and sees all of it, unless he buys: then he aims at the next price already
        var isAwaited = goal is { } inside && Beyond(inside) == default && Beyond(hero) != default;
        // whatever has led him about: who stands in the hold again sees all of it, and its signs
        var isBack = !Lookout.IsStill && goal == null && !Joystick.IsRiding && WishList.Next == null && UILoader.IsNoModalShowed() && Beyond(hero) == default;
        var sent = goal is not { } place ? isBack ? default : away : isAwaited && WishList.Next == null ? default : Keep(place, away);
        var next = isAwaited ? sent : Keep(hero, sent);
        if (isOnHisWay) camera.Carry(home + next - Towards(next - away, next - sent), home + next);
        (before, away) = (hero, next);
        IsHome = away == default;
        return home + away;
    }

    /// <summary>How far from the hold the picture is that shows somebody there, and moves as little as it can for that.</summary>
    Vector2 Keep(Vector2 rider, Vector2 away)
    {
        var (least, beyond) = (Part(Share), Beyond(rider));
        return Vector2.Clamp(away, Vector2.Min(rider - least.Max, default) + Vector2.Max(beyond, default), Vector2.Max(rider - least.Min, default) + Vector2.Min(beyond, default));
    }

    /// <summary>How far the picture of the hold goes for somebody there: never past him.</summary>
    Vector2 Beyond(Vector2 rider)
    {
        var (least, middle, half) = (Part(Share), Part(outside), Reach);
        var largest = Rect.Between(home - half + new Vector2(figure.X, figure.Z), home + half * new Vector2(1, Camera.Aspect > 1 ? 1 : BelowRibbon) - new Vector2(figure.X, figure.Y));
        var far = rider - Vector2.Clamp(rider, Vector2.Clamp(hold.Min, largest.Min, least.Min), Vector2.Clamp(hold.Max, least.Max, largest.Max));
        // who rides there to build has seen where, and aims at the next price
        if (!Joystick.IsRiding || Joystick.IsMakingRoom || WishList.Next != null) return far;
        return Vector2.Clamp(far * CameraFollow.Leads * Vector2.Abs(far) / (Vector2.Abs(far) + new Vector2(gentle)), Vector2.Min(rider - middle.Min, default), Vector2.Max(rider - middle.Max, default));
    }

    /// <summary>The part of a way that leads there.</summary>
    static Vector2 Towards(Vector2 way, Vector2 there) => Vector2.Clamp(there, Vector2.Min(way, default), Vector2.Max(way, default));

    static Vector3 Share => Camera.Aspect > 1 ? always : alwaysUpright;

    Rect Part(Vector3 share) => Rect.Between(home - Reach * new Vector2(share.X, share.Z), home + Reach * new Vector2(share.X, share.Y));

    /// <summary>From the middle of the picture to its edges, also while it still comes from a night.</summary>
    Vector2 Reach => Hold(Zoom.Now).Reach;

    /// <summary>A day begins with a look at the hold: who is not there rides home, unless he is led elsewhere. Where he was sent by night no longer counts.</summary>
    public void Begin()
    {
        if (!IsHome) RideHome();
    }

    /// <summary>Once prices are there to be read, none of them lies on him.</summary>
    public static async Task Uncover()
    {
        // a price notices who stands at it a step later, and grows
        await Wait.Frames(2, SceneLoadAsync.WhileScene);
        if (!BattleManager.IsNight && !Joystick.IsRiding && Rider.Position is { } rider && PressedThings.Signs.Any(sign => sign.IsHere || sign.Hides(rider))) RideHome();
    }

    static void RideHome()
    {
        if (BattleManager.mainHero != null && BattleManager.mainBuilding is { } keep && !Joystick.IsLed && !ModeService.IsShowBattleResult) Joystick.RideTo(keep.UnitTransform.Position + TeleCastle.Door, makesRoom: true);
    }

    /// <summary>A night looks elsewhere.</summary>
    public void Forget() => (IsHome, before) = (false, nowhere);

    /// <summary>Finds the picture of the hold: once, whatever will be built.</summary>
    void Settle(Vector2 hero, float near)
    {
        Half = near * (Camera.Aspect > 1 ? 1 : uprightDay);
        (home, hold) = (hero, new(hero.X, hero.Y, 0, 0));
        if (BattleManager.mainBuilding is not { } keep) return;
        var centre = keep.UnitTransform.Position;
        var (min, max) = (centre + castle.Middle - castle.Half, centre + castle.Middle + castle.Half);
        var lowest = centre.Y;
        var (first, last) = (centre + TeleCastle.Door - new Vector2(rim), centre);
        room.Forget();
        room.Mind(centre + castle.Middle, castle.Half, 2 * inHold);
        foreach (var building in BuildingService.buildingDict.Values)
        {
            var stands = building.UnitTransform.Position;
            var isFar = Vector2.Distance(stands, centre) >= hamlet;
            var weight = isFar ? 1 : inHold;
            room.Mind(stands + place.Middle, place.Half, 3 * weight, isFar);
            if (!building.Is(UnitTag.Wall)) room.Mind(stands + house.Middle, house.Half, weight, isFar, isFar);
            (first, last) = (Vector2.Min(first, stands - house.Half - rider / 2), Vector2.Max(last, stands + house.Half));
            if (isFar) continue;
            // whoever stands in a gate above the keep moves no picture
            if (building.Is(UnitTag.Gate) && Camera.Aspect > 1) room.Mind(stands + inGate.Middle, inGate.Half, 1);
            lowest = Math.Min(lowest, stands.Y);
            (min, max) = (Vector2.Min(min, stands + place.Middle - place.Half - rider), Vector2.Max(max, stands + new Vector2(house.Half.X, figure.Y)));
        }
        foreach (var one in HeroStop.All) room.Mind(one.Object.Position + find.Middle, find.Half, 1, mayBeOutside: true);
        var farthest = Camera.Aspect > 1 ? farthestWide : farthestUpright;
        Half = Math.Clamp(Math.Max(((max.X - min.X) / 2 + rim) / Camera.Aspect, (max.Y - min.Y) / 2 + rim), Half, near * farthest);
        hold = Rect.Between(first, last);
        if (Camera.Aspect > 1 && ModeService.Coming.Any(U.IsBoss)) controls.CollectAll(room.controls);
        else controls.CollectKept(room.controls);
        var middle = (min + max) / 2;
        // upright it lies high enough for the sheet of a building to come always from below
        if (Camera.Aspect <= 1) middle.Y = Math.Max(max.Y - Half * BelowRibbon, Math.Min(middle.Y, lowest - rim + Half * (2 * SheetPlace.Above - 1)));
        // wide it is clear of that, too, as far as there is room
        room.sheet = Camera.Aspect > 1 ? SheetPlace.OnWindow.Top : float.PositiveInfinity;
        var (size, clear, least) = (Half, middle, float.MaxValue);
        var roomier = Half * (Camera.Aspect > 1 ? little : 1);
        // rather a little farther out than something below a control
        for (var half = Half; least > 0 && half <= Math.Max(roomier, near * farthest); half *= step)
        {
            var to = room.Clear(middle, half);
            if (room.Hidden(to, half) is var hidden && hidden < least && (hidden == 0 || (int)hidden < (int)least || half <= roomier)) (size, clear, least) = (half, to, hidden);
        }
        Half = size;
        home = Outlook.Of(clear, Half).Middle;
    }

    /// <summary>What a building takes of the picture, now or when it is built: its sign with its price, and its walls.</summary>
    public static IEnumerable<(Vector2 Middle, Vector2 Half)> Shapes(BuildingDataContainer building) => building.Is(UnitTag.Castle) ? [gate, castle] : building.Is(UnitTag.SmallWall) ? [fence] : [place, house];

    /// <summary>That of the hold, as near as the player has it with the wheel.</summary>
    public Outlook Hold(float zoom) => Outlook.Of(home, Half * zoom);
}

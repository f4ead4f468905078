namespace Lanternhold;

/// <summary>Room for the list of a road.</summary>
/// <param name="Enters">Where that road comes into the picture.</param>
readonly record struct RoadPlace(Rect Room, Vector2 Enters)
{
    /// <summary>The middle of something of that size, as near as it can to the road.</summary>
    public Vector2 For(Vector2 size) => Vector2.Clamp(Enters, Vector2.Min(Room.Min + size / 2, Room.Centre), Vector2.Max(Room.Max - size / 2, Room.Centre));
}

/// <summary>
/// Where the list of each road lies in the picture of the hold: as near as it can to where that road comes into it, beside all roads, and on nothing that stands or will be built there.
/// All roads are given their places together, whoever comes tonight, so that each keeps its own all days of a battle. In interface units.
/// </summary>
sealed class RoadPlaces(HudRoom controls)
{
    /// <summary>From one place that is tried to the next; from the edges of the window, where an arrow lies; and how far a mark would go to have room for one kind more, and for one that else could not be told.</summary>
    const float step = 20, edge = 44, worth = 90, due = 500;

    /// <summary>And so far to lie beside all roads: there one presses to ride out, and sees who comes.</summary>
    const float clear = 300;

    /// <summary>Half the width of a road.</summary>
    static readonly Vector2 lane = new(.6f);

    /// <summary>Farther from an edge lies the hold. Between a control and a mark is room for the arrow of that.</summary>
    const float rim = 200, arrow = 28, gap = 4;

    /// <summary>Half of somebody who stands there.</summary>
    static readonly Vector2 rider = new(.8f, 1);

    /// <summary>A price as large as it swells where the hero builds, while the picture still glides, that of barracks on either side of their door, and what the sign of a gate tells below it: a road leads right there.</summary>
    static readonly (Vector2 Middle, Vector2 Half) price = (new(0, -.75f), new(1.3f, .8f)), besideDoor = (new(0, -.45f), new(3.1f, .55f)), told = (new(0, -1.8f), new(3, .5f));

    static IEnumerable<(Vector2 Middle, Vector2 Half)> SignsOf(BuildingDataContainer building) => building.Is(UnitTag.Gate) ? [price, told] : [building.Is(UnitTag.Barracks) ? besideDoor : price];

    /// <summary>Whoever dreads a building looks out beside its price, on the side of the keep.</summary>
    static readonly (Vector2 Middle, Vector2 Half) face = (new(1.6f, -.45f), new(.6f));

    readonly Dictionary<IndicatorCluster, RoadPlace> places = [];

    /// <summary>What no list lies on: that of the window, and that of the land; and all roads.</summary>
    readonly List<Rect> taken = [], land = [], roads = [];
    (Outlook Hold, Vector2 Window, int Buildings, int Extras) known;

    public RoadPlace Of(IndicatorCluster road, Outlook hold)
    {
        var now = (hold, Screen.Size, BuildingService.buildingDict.Count, HudRoom.Extras);
        if (now != known || !places.ContainsKey(road)) Settle(hold);
        known = now;
        return places[road];
    }

    /// <summary>Places beside a sheet for lists of a size, until that lies elsewhere; nothing where there is none.</summary>
    readonly Dictionary<IndicatorCluster, (Vector2 Size, Rect Place)> aside = [];
    Rect beside;

    /// <summary>So much smaller a list becomes that has no room else.</summary>
    static readonly float[] scales = [1, .8f, .64f];

    /// <summary>So far above its foot is the middle of the keep.</summary>
    static readonly Vector2 middle = new(0, 2);

    /// <summary>It has made room: the place where it is told now is that of something else.</summary>
    public bool IsAside(IndicatorCluster road) => aside.ContainsKey(road);

    /// <summary>The middle of a list of that size: its own, unless a sheet lies over it, or the hero has stopped there and has not left yet. Its scale is 0 where there is no room.</summary>
    public (Vector2 Middle, float Scale) Now(Vector2 own, Rect sheet, IndicatorCluster road, Vector2 size)
    {
        var area = Rect.Around(own, size / 2);
        if (sheet.Overlaps(area) || Places.IsOnRider(area, always: true) && (!Joystick.IsRiding || aside.ContainsKey(road))) return Beside(sheet, road, size);
        aside.Remove(road);
        return (own, 1);
    }

    /// <summary>The same while its own place is taken: as near to its road as there is room, also right beside the sheet, and not where the hero stands.</summary>
    (Vector2 Middle, float Scale) Beside(Rect sheet, IndicatorCluster road, Vector2 size)
    {
        // beside the highest one it lies at the same place whatever is built
        if (sheet.Width > 0 && Wide.IsNow) sheet = Places.Scaled(SheetPlace.Highest);
        if (beside != sheet) aside.Clear();
        beside = sheet;
        if (!aside.TryGetValue(road, out var known) || known.Size != size || !Joystick.IsRiding && Places.IsOnRider(known.Place, always: true))
        {
            aside.Remove(road);
            aside[road] = known = (size, scales.Select(scale => Free(sheet, road, size * scale)).FirstOrDefault(static place => place != null) ?? default);
        }
        return (known.Place.Centre, known.Place.Width / size.X);
    }

    /// <summary>On the side of the keep from which they come: there one looks for what to build against them.</summary>
    Rect? Free(Rect sheet, IndicatorCluster road, Vector2 size)
    {
        var (own, window, best, least) = (places[road], Window, (Rect?)null, float.MaxValue);
        var at = (BattleManager.mainBuilding?.UnitTransform.Position ?? default) + middle;
        var (keep, way) = (Camera.ToWindow(at) / Screen.Scale, Camera.ToWindow(road.centerPosition) - Camera.ToWindow(at));
        // with their numbers and arrows
        List<Rect> lists = [.. places.Values.Where(other => other != own).Select(static other => other.Room).Concat(aside.Values.Select(static other => other.Place)).Where(static list => list.Width > 0).Select(static list => list.Grow(arrow))];
        // rather smaller than on the other side of the sheet
        var isBeside = Wide.IsNow && sheet.Width > 0 && MathF.Abs(way.X) > Camera.PixelsPerUnit;
        for (var x = window.Left; x + size.X <= window.Right; x += step)
            for (var y = window.Top; y + size.Y <= window.Bottom; y += step)
            {
                var place = new Rect(x, y, size.X, size.Y);
                var far = Vector2.Distance(own.Enters, place.Centre);
                if (far >= least || Vector2.Dot(place.Centre - keep, way) <= 0 || isBeside && (place.Centre.X - sheet.Centre.X) * way.X < 0 || sheet.Grow(gap).Overlaps(place)
                    || IsInside(place, window) && !sheet.Grow(rim).Overlaps(place) || Places.IsOnRider(place, always: true) || Places.IsOnSign(place)) continue;
                if (roads.Exists(place.Overlaps)) far += clear;
                if (far < least && !land.Exists(place.Overlaps) && !taken.Exists(part => part != own.Room && part.Overlaps(place) && (Wide.IsNow || !signs.ContainsValue(part))) && !lists.Exists(place.Overlaps)) (best, least) = (place, far);
            }
        return best;
    }

    /// <summary>What lies beside a list until the night, and where.</summary>
    readonly Dictionary<Element, Rect> signs = [];

    /// <summary>How bad it is there to lie on something of the land, for each square unit: only where there is no other room.</summary>
    const float covers = 3;

    /// <summary>And how much worse where a house or a tower is seen that stands: rather it lies nearer to another road, or where the hero stands now.</summary>
    const float hides = 30;

    /// <summary>As large as where somebody stands: what stands has its price elsewhere than what is to be built.</summary>
    const float swells = 1.35f;
    IEnumerable<Rect> Prices => BuildingService.buildingDict.Values.Select(static building => building.Unit?.Object.Get<BuildingBaseUnitView>()?.buildSlot).OfType<BuildSlotContainer>()
        .SelectMany(static house => (PriceSign[])[house.slotDefault.price, house.slotForLevel.price]).Select(price => Places.Scaled(known.Hold.OnWindow(price.Middle, price.Rests * swells)));

    /// <summary>
    /// A place for such a sign, as near to the list of its road as there is room: on nothing that stands or will be built, nor where a list may lie or a sheet opens. From then on it keeps that, and lists that go aside leave it free, but upright, where they would have no room.
    /// </summary>
    /// <param name="sizes">At first with all that may come to it, where there is room for that.</param>
    /// <param name="about">That place of the land is to be seen beside it, unless the window is narrow.</param>
    /// <returns>Nothing where a small window has no room for it.</returns>
    public Rect Keep(Element sign, IndicatorCluster road, Vector2[] sizes, Vector2 about)
    {
        var place = (Area: default(Rect), Covered: 0f, IsWrong: true);
        foreach (var size in sizes) if (place.Covered > 0 || place.IsWrong) place = Beside(road, size, Places.Scaled(known.Hold.OnWindow(about + new Vector2(0, rider.Y), rider)));
        taken.Add(signs[sign] = place.Area);
        return place.Area;
    }

    (Rect Area, float Covered, bool IsWrong) Beside(IndicatorCluster road, Vector2 size, Rect about)
    {
        var (window, best, least) = (Window, (default(Rect), 0f, true), float.MaxValue);
        var (list, others) = (ListOf(road), EnemyIndicatorService.Waiting.Where(one => one != road).Select(ListOf).ToList());
        var sheet = Places.Scaled(SheetPlace.Highest).Grow(gap);
        List<Rect> below = [.. land], free = [.. Prices, .. controls.Wheel.Select(Places.Scaled)];
        var standing = BuildingService.buildingDict.Values.Where(static building => building.IsBuilt && !building.Is(UnitTag.SmallWall))
            .Select(building => StillView.Shapes(building).Last() is var (middle, half) ? Places.Scaled(known.Hold.OnWindow(building.UnitTransform.Position + middle, half)) : default).ToList();
        if (Wide.IsNow) below.Add(about);
        for (var x = window.Left; x + size.X <= window.Right; x += step)
            for (var y = window.Top; y + size.Y <= window.Bottom; y += step)
            {
                var place = new Rect(x, y, size.X, size.Y);
                if (sheet.Overlaps(place) || taken.Exists(place.Overlaps) || free.Exists(place.Overlaps)) continue;
                var near = Apart(place, list);
                var isWrong = others.Exists(other => Apart(place, other) < near);
                var far = near + (roads.Exists(place.Overlaps) ? clear : 0) + (Wide.IsNow && IsInside(place, window) ? inside : 0) + (isWrong ? wrong : 0);
                if (far >= least) continue;
                var covered = Cut(below, place.Grow(gap)) + hides * Cut(standing, place);
                if (far + covered * covers < least) (best, least) = ((place, covered, isWrong), far + covered * covers);
            }
        return best;

        static float Cut(List<Rect> parts, Rect place) => parts.Sum(part => part.Cut(place) is { Width: > 0, Height: > 0 } cut ? cut.Width * cut.Height : 0);
    }

    /// <summary>How bad it is to lie among the houses, which an upright window is full of, and nearer to the list of another road.</summary>
    const float inside = 500, wrong = 5000;

    /// <summary>Where the list of tonight lies, as large as it can be.</summary>
    Rect ListOf(IndicatorCluster road)
    {
        var size = Vector2.Min(WaveMarker.SizeOf(road.Coming.Select(static guest => guest.enemyId).Distinct().Sum(static guest => U.IsBoss(guest) ? 2 : 1)), places[road].Room.Size);
        return Rect.Around(places[road].For(size), size / 2);
    }

    static float Apart(Rect one, Rect other) =>
        new Vector2(Math.Max(0, Math.Max(one.Left - other.Right, other.Left - one.Right)), Math.Max(0, Math.Max(one.Top - other.Bottom, other.Top - one.Bottom))).Length();

    public void Release(Element sign)
    {
        if (signs.Remove(sign, out var place)) taken.Remove(place);
    }

    static Rect Window => Places.Scaled(Camera.Window).Grow(-edge);

    /// <summary>Among the houses of the hold.</summary>
    static bool IsInside(Rect place, Rect window) => Math.Min(Math.Min(place.Left - window.Left, window.Right - place.Right), Math.Min(place.Top - window.Top, window.Bottom - place.Bottom)) > rim;

    void Settle(Outlook hold)
    {
        places.Clear();
        taken.Clear();
        land.Clear();
        roads.Clear();
        aside.Clear();
        controls.CollectAll(taken);
        for (var i = 0; i < taken.Count; i++) taken[i] = taken[i].Grow(arrow * Screen.Scale);
        var keep = BattleManager.mainBuilding?.UnitTransform.Position ?? hold.Middle;
        var dreaded = ModeService.Coming.SelectMany(UnitTags.DreadsOf).ToHashSet();
        foreach (var building in BuildingService.buildingDict.Values)
        {
            // a fence runs along the whole edge, where the roads are
            if (building.Is(UnitTag.SmallWall)) continue;
            var at = building.UnitTransform.Position;
            foreach (var (middle, half) in StillView.Shapes(building).Concat(SignsOf(building))) land.Add(hold.OnWindow(at + middle, half));
            if (dreaded.Any(building.Is)) land.Add(hold.OnWindow(at + face.Middle with { X = MathF.CopySign(face.Middle.X, keep.X - at.X - .1f) }, face.Half));
        }
        // the hero begins his days before the gate
        foreach (var feet in HeroStop.All.Select(static stop => stop.Object.Position).Append(keep + TeleCastle.Door)) land.Add(hold.OnWindow(feet + new Vector2(0, rider.Y), rider));
        foreach (var parts in (ReadOnlySpan<List<Rect>>)[taken, land]) for (var i = 0; i < parts.Count; i++) parts[i] = Places.Scaled(parts[i]);
        taken.AddRange(signs.Values);
        var window = Window;
        foreach (var road in Scenes.Find<SpawnPointManager>()?.Roads ?? [])
            foreach (var (from, to) in road.Zip(road.Skip(1)))
                for (var part = 0f; part < 1; part += .1f) roads.Add(Places.Scaled(hold.OnWindow(Vector2.Lerp(from, to, part), lane)));
        foreach (var road in EnemyIndicatorService.ListCluster)
        {
            var place = Nearest(Enter(hold.OnWindow(keep) / Screen.Scale, hold.OnWindow(road.centerPosition) / Screen.Scale, window), window, Fullest(road));
            places.Add(road, place);
            taken.Add(place.Room);
        }
    }

    /// <summary>The least room, in kinds, that tells of all who come there in any night.</summary>
    static int Fullest(IndicatorCluster road)
    {
        var most = 1;
        for (var wave = 0; wave <= ModeService.GetMaxWave(); wave++)
            most = Math.Max(most, WaveMarker.LeastFor((ModeService.GetCurrentWorldMapConfig()?.GetSpawnData(wave)?.enemies ?? [])
                .Where(entry => road.listElement.Exists(place => place.spawnPointId == entry.spawnLocation)).Select(static entry => entry.enemyId).Distinct()));
        return most;
    }

    /// <summary>Where a way from the keep leaves the window.</summary>
    static Vector2 Enter(Vector2 keep, Vector2 far, Rect window)
    {
        var way = far - keep;
        var (across, up) = (way.X > 0 ? window.Right - keep.X : window.Left - keep.X, way.Y > 0 ? window.Bottom - keep.Y : window.Top - keep.Y);
        return keep + way * Math.Clamp(Math.Min(way.X == 0 ? 1 : across / way.X, way.Y == 0 ? 1 : up / way.Y), 0, 1);
    }

    RoadPlace Nearest(Vector2 enters, Rect window, int fullest)
    {
        var (best, least) = (new RoadPlace(new(enters.X, enters.Y, 0, 0), enters), float.MaxValue);
        for (var kinds = 1; kinds <= Math.Max(WaveMarker.Most, fullest); kinds++)
        {
            var size = WaveMarker.SizeOf(kinds);
            for (var x = window.Left; x + size.X <= window.Right; x += step)
                for (var y = window.Top; y + size.Y <= window.Bottom; y += step)
                {
                    var place = new Rect(x, y, size.X, size.Y);
                    if (IsInside(place, window)) continue;
                    var far = Vector2.Distance(enters, new RoadPlace(place, enters).For(WaveMarker.SizeOf(1))) - kinds * worth - Math.Min(kinds, fullest) * due;
                    if (far < least && roads.Exists(place.Overlaps)) far += clear;
                    if (far < least && !taken.Exists(place.Overlaps) && !land.Exists(place.Overlaps)) (best, least) = (best with { Room = place }, far);
                }
        }
        return best;
    }
}

namespace Lanternhold;

/// <summary>
/// Tells by day, at the edge of the screen, where something can be built that cannot be seen from here and can be paid.
/// It looks like the price that hangs there, and a press brings the hero to it. Plots in nearly one direction share one; it keeps its plots until they are clearly apart, so that marks do not flicker as the hero rides.
/// </summary>
public sealed class BuildMarkers : BattleListener
{
    const string marker = "GamePlay/Hud/build_marker";
    const float worldMergeDistance = 5, mergeThreshold = 15, splitThreshold = 25, smoothSpeed = 3, look = .5f, step = .5f;

    /// <summary>Plots close together, as the hero sees them.</summary>
    sealed class Spot(BuildingDataContainer first)
    {
        public readonly List<BuildingDataContainer> Buildings = [first];
        public Vector2 Centre = first.UnitTransform.Position;
        public float Angle;

        public void Add(BuildingDataContainer building)
        {
            Buildings.Add(building);
            Centre += (building.UnitTransform.Position - Centre) / Buildings.Count;
        }
    }

    readonly Dictionary<int, int> leaderOf = [];
    readonly Dictionary<int, Vector2> places = [];
    readonly List<(int Leader, Vector2 Place)> groups = [];
    readonly List<BuildMarker> markers = [];
    List<BuildingDataContainer> toBuild = [], known = [];
    Vector2 lookedFrom = new(float.MaxValue);
    float since = look;

    public override void OnCreate() => Hear(EventName.GamePlay.FinishDay, Hide);

    void Hide()
    {
        groups.Clear();
        known.Clear();
        leaderOf.Clear();
        places.Clear();
        Show();
    }

    public override void OnLateFrame()
    {
        if (BattleManager.mainHero is not { } hero || NightAndDayManager.Instance is not { isStartNight: false }) return;
        // what has just come into view has its own sign, and no mark lies on that
        if ((since += Time.UnscaledDelta) >= look || groups.Exists(static group => IsSeen(group.Place)))
        {
            since = 0;
            Look(hero.UnitTransform.Position);
        }
        for (var i = 0; i < groups.Count; i++)
        {
            var (leader, place) = groups[i];
            places[leader] = places.TryGetValue(leader, out var shown) ? Vector2.Lerp(shown, place, Math.Min(1, Time.UnscaledDelta * smoothSpeed)) : place;
            MarkOf(leader)?.Place(Camera.ToWindow(places[leader]) / Screen.Scale);
        }
    }

    /// <summary>A mark keeps its plot as long as that has one: whoever presses where it lay a moment ago means that.</summary>
    void Show()
    {
        foreach (var mark in markers) mark.Object.SetActive(groups.Exists(group => group.Leader == mark.Leader));
        foreach (var (leader, _) in groups)
        {
            if (MarkOf(leader) != null) continue;
            var mark = markers.Find(static mark => mark.IsSpare);
            if (mark == null && Assets.Load<Template>(marker)?.Create<BuildMarker>(Object) is { } made) markers.Add(mark = made);
            mark?.SetData(leader);
        }
    }

    BuildMarker? MarkOf(int leader)
    {
        foreach (var mark in markers) if (mark.Leader == leader) return mark;
        return null;
    }

    // ---- what there is to build

    static bool IsSeen(Vector2 place) => Camera.ToViewport(place) is { X: >= 0 and <= 1, Y: >= 0 and <= 1 };

    void Look(Vector2 hero)
    {
        toBuild.Clear();
        foreach (var building in BuildingService.buildingDict.Values)
            if (!IsSeen(building.UnitTransform.Position) && BuildingService.CanBuild(building)) toBuild.Add(building);
        // most of the time nothing is new
        if (IsKnown() && Vector2.Distance(hero, lookedFrom) < step) return;
        (known, toBuild, lookedFrom) = (toBuild, known, hero);
        var spots = new List<Spot>();
        foreach (var building in known)
            if (spots.Find(spot => Vector2.Distance(spot.Centre, building.UnitTransform.Position) < worldMergeDistance) is { } near) near.Add(building);
            else spots.Add(new(building));
        foreach (var spot in spots) spot.Angle = (MathF.Atan2(spot.Centre.Y - hero.Y, spot.Centre.X - hero.X) * (180 / MathF.PI) + 360) % 360;
        spots.Sort(static (a, b) => a.Angle != b.Angle ? a.Angle.CompareTo(b.Angle) : a.Buildings[0].UniqueId.CompareTo(b.Buildings[0].UniqueId));
        Group(spots);
        Show();
    }

    bool IsKnown()
    {
        if (known.Count != toBuild.Count) return false;
        for (var i = 0; i < known.Count; i++) if (known[i] != toBuild[i]) return false;
        return true;
    }

    void Group(List<Spot> spots)
    {
        var together = new List<List<Spot>>();
        foreach (var spot in spots)
            if (together.Count > 0 && Merge(together[^1][^1], spot, spot.Angle - together[^1][^1].Angle)) together[^1].Add(spot);
            else together.Add([spot]);
        // east lies between 359 and 0 degrees
        if (together.Count > 1 && Merge(together[^1][^1], together[0][0], together[0][0].Angle + 360 - together[^1][^1].Angle))
        {
            together[^1].AddRange(together[0]);
            together.RemoveAt(0);
        }
        groups.Clear();
        leaderOf.Clear();
        foreach (var group in together)
        {
            var buildings = group.SelectMany(spot => spot.Buildings).ToList();
            var leader = buildings.Min(building => building.UniqueId);
            foreach (var building in buildings) leaderOf[building.UniqueId] = leader;
            groups.Add((leader, buildings.Aggregate(Vector2.Zero, (sum, building) => sum + building.UnitTransform.Position) / buildings.Count));
        }
        foreach (var gone in places.Keys.Where(leader => !groups.Exists(group => group.Leader == leader)).ToArray()) places.Remove(gone);
    }

    bool Merge(Spot a, Spot b, float apart)
    {
        var wereTogether = a.Buildings.Exists(x => leaderOf.TryGetValue(x.UniqueId, out var leader) && b.Buildings.Exists(y => leaderOf.TryGetValue(y.UniqueId, out var other) && other == leader));
        return apart <= (wereTogether ? splitThreshold : mergeThreshold);
    }
}

/// <summary>The price of a place to build, or to go on, in that direction.</summary>
public sealed class BuildMarker : EdgeMark
{
    [Field(Required = true)] public Text number = null!;
    [Field(Required = true)] public Image icon = null!;

    BuildingDataContainer? building;
    int price;
    double gone;

    /// <summary>The first of its plots.</summary>
    public int Leader => building?.UniqueId ?? 0;

    /// <summary>Nobody can be on his way to it any more.</summary>
    public bool IsSpare => !Object.ActiveSelf && !FirstSight.IsNew(gone);

    public BuildMarker() : base(Floats.Plots)
    {
        // the picture moves, and so do other marks: it may lie still where it was seen
        place.Stays = stays;
        Touch.Wants = pixel => Presses.IsKnown(this, pixel);
    }

    public override void OnCreate() => Touch.Click = _ =>
    {
        if (building?.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown is not { } sign) return;
        // he has called for its sheet, which then hears him at once
        SignRound.Choose(sign);
        Joystick.RideTo(sign.Object.Position);
    };

    public override void OnDisable()
    {
        gone = Time.UnscaledNow;
        base.OnDisable();
    }

    public void SetData(int building)
    {
        (this.building, price) = (BuildingService.GetBuilding(building), 0);
        place.Forget();
        Object.SetActive(true);
    }

    /// <summary>One sees what is for sale there.</summary>
    public void Place(Vector2 at)
    {
        if (building?.Price is { } now && now != price) (number.text, icon.picture) = ($"{price = now}", $"{BuildingService.GetIconBuildingPath()}{building.UnitId}_{building.Level}");
        Lie(at, at);
        opacity = place.Seen;
    }
}

namespace Lanternhold;

/// <summary>
/// By day, beside the list of a road whose guests walk straight to the keep, or on which nobody fights: a press posts the soldiers there, and another one sends all home. Each squad has a face of its own,
/// which sends it alone. They get the same flags as if the hero had led them there and told them to stay. One road at a time is offered, but before a boss two, so that one chooses.
/// Another one does the same for houses to which guests go, in front of the first of them. From when it appears until the night it lies still, and so do its faces, whatever is built or opened and wherever the hero rides:
/// a press there always means it.
/// </summary>
public sealed class PostSign() : EdgeMark(Floats.Plots)
{
    /// <summary>Seconds from one look at the roads to the next.</summary>
    const float look = .5f;

    /// <summary>What a face takes, what lies before them, and the edge behind; and for how many more it keeps room, which the day may bring.</summary>
    const float step = 92, count = 112, edge = 6;
    const int more = 2;

    /// <summary>It is that for houses.</summary>
    [Field] public bool houses;

    /// <summary>Before a boss it offers the next road after that one.</summary>
    [Field] public PostSign? first;

    /// <summary>Who comes there and the number of their road, as on its list, and how many of them are stopped.</summary>
    [Field(Required = true)] public Image guest = null!;
    [Field(Required = true)] public Panel corner = null!;
    [Field(Required = true)] public Text words = null!, order = null!;
    [Field(Required = true)] public Tooltip why = null!;
    [Field(Required = true)] public Row squads = null!;

    WaveMarkers lists = null!;
    readonly Listeners battle = new();
    IndicatorCluster? road;
    Vector2 post;
    double next;

    /// <summary>Its place of this day, in a window of that size that looks so far out, and since when it is there.</summary>
    Rect? kept;
    (Vector2 Window, float Zoom) seen;
    double appeared;

    /// <summary>In the order in which they have come.</summary>
    readonly List<BuildingDataContainer> squadsOfToday = [];

    /// <summary>Those of them who would stop somebody there.</summary>
    List<BuildingDataContainer> able = [];

    /// <summary>What the silver is enough for, and would help the soldiers there.</summary>
    BuildingDataContainer? sold;

    public override void OnCreate()
    {
        (opacity, place.IsFixed) = (0, true);
        Touch.Click = _ => PressAll();
        Touch.Wants = IsMeant;
        lists = Scenes.Find<WaveMarkers>()!;
        var others = lists.IsOffered;
        lists.IsOffered = one =>
        {
            Look();
            return one == road || others?.Invoke(one) == true;
        };
        battle.Add(EventName.GamePlay.FinishDay, () =>
        {
            Object.SetActive(false);
            Forget();
        });
        battle.Add(EventName.GamePlay.StartDay, () => Object.SetActive(true));
        if (!houses) battle.Add(EventName.GamePlay.Building.BuildOrUpgradeSuccess, Join);
        battle.Begin(EventGamePlayManager);
    }

    public override void OnDestroy()
    {
        battle.End();
        joined.Clear();
        isTold = false;
        base.OnDestroy();
    }

    void Forget()
    {
        lists.Release(this);
        (road, kept) = (null, null);
        squadsOfToday.Clear();
        joined.Clear();
    }

    /// <summary>Whoever stands nowhere goes where somebody gets past, as it was promised before one has paid for them.</summary>
    static void Join(BuildingDataContainer hall)
    {
        if (!IsDay || !Whom.IsHall(hall) || MiniMapService.PostOf(hall.UniqueId) != null || new RoadForecast().Lacks(hall) is not { } place) return;
        MiniMapService.Post(hall, place);
        joined[hall] = double.PositiveInfinity;
    }

    /// <summary>Who has gone somewhere by himself, and when that was seen here: for so many seconds a press on him means that he is to go there, and not that he is to come home.</summary>
    static readonly Dictionary<BuildingDataContainer, double> joined = [];
    const float known = 6;
    static bool HasJustJoined(BuildingDataContainer hall) => joined.TryGetValue(hall, out var seen) && Time.UnscaledNow < seen + known;

    /// <summary>How his face swells then, and the words for it, once a battle.</summary>
    const float swells = 1.7f, swelling = .9f, reads = 4;
    static bool isTold;

    void Welcome()
    {
        foreach (var face in squads.Object.GetAll<PostSquad>())
        {
            if (face.Hall is not { } hall || !IsPosted(hall) || joined.GetValueOrDefault(hall) != double.PositiveInfinity) continue;
            joined[hall] = Time.UnscaledNow;
            face.Object.Swell(swells, swelling);
            if (!isTold) TooltipView.Show(this, Texts.Get("battle", "posted_here"), "", reads);
            isTold = true;
        }
    }

    /// <summary>Nobody aims at it before he has seen it once.</summary>
    bool IsMeant(Vector2 pixel) => opacity > 0 && !FirstSight.IsNew(appeared, FirstSight.Reaction);

    static bool IsDay => ScreenEnemyWaveInfo.IsTold && !BattleDay.IsTelling && !ModeService.IsShowBattleResult;

    public override void OnLateFrame()
    {
        if (Time.UnscaledNow >= next) Look();
        if (road == null || UILoader.IsCovered || Place(road) is not { Width: > 0 } lies)
        {
            opacity = 0;
            return;
        }
        Lie(lies.Min + Inside.Size * place.Scale / 2, Camera.ToWindow(post) / Screen.Scale);
        opacity = place.Seen;
        if (opacity == 0) return;
        SeenButtons.Look(this);
        Welcome();
        RoadFeet.Point(this, road, houses ? post : ModeService.CenterPoint);
    }

    /// <summary>Seconds until it looks for room again where there was none.</summary>
    const float again = 2;

    /// <summary>Only who changes the window, or looks farther out, finds it elsewhere.</summary>
    Rect? Place(IndicatorCluster road)
    {
        var now = (Screen.Size, Zoom.Now);
        if (kept is { } own && now == seen && (own.Width > 0 || Time.UnscaledNow < appeared + again)) return kept;
        (seen, appeared) = (now, Time.UnscaledNow);
        foreach (var scale in Wide.IsNow ? scales : scales[..1])
        {
            lists.Release(this);
            Object.LocalScale = new(place.Scale = scale);
            kept = lists.Keep(this, road, scale * new Vector2(width, height), scale * new Vector2(WidthFor(squadsOfToday.Count + more), height));
            if (kept is not { Width: 0 }) break;
        }
        return kept;
    }

    /// <summary>Where there is no room for it, it is smaller; upright nobody could read that.</summary>
    static readonly float[] scales = [1, .75f];

    static float WidthFor(int faces) => count + faces * step + edge;

    void Look()
    {
        next = Time.UnscaledNow + look;
        squadsOfToday.RemoveAll(static hall => !IsSquad(hall));
        foreach (var hall in BuildingService.buildingDict.Values) if (IsSquad(hall) && !squadsOfToday.Contains(hall)) squadsOfToday.Add(hall);
        road = squadsOfToday.Count > 0 ? Open(squadsOfToday) : null;
        if (road != null) Offer(road, squadsOfToday);
    }

    static bool IsSquad(BuildingDataContainer building) => IsDay && building.IsBuilt && Whom.IsHall(building);

    /// <summary>That of this day; or else where some stand already, or the first that needs them.</summary>
    IndicatorCluster? Open(List<BuildingDataContainer> halls)
    {
        var roads = EnemyIndicatorService.Waiting;
        if (first != null) return first.road == null || !BattleManager.CheckBossContainInWave() ? null : roads.Find(one => one == road) ?? roads.Find(one => one != first.road && one.IsStraight);
        return roads.Find(one => one == road) ?? roads.Find(one => Wants(one) && halls.Exists(hall => IsPosted(hall, PlaceAt(one)))) ?? roads.Find(Wants);
    }

    void Offer(IndicatorCluster road, List<BuildingDataContainer> halls)
    {
        post = PlaceAt(road);
        var thieves = Thieves(road, new());
        // who can't reach those who fly is of no use there
        able = halls.FindAll(hall => thieves.Count == 0 || thieves.Exists(crowd => RoadGuard.Stops(hall, crowd.guest)));
        var past = thieves.Sum(static crowd => crowd.past);
        // on other days whoever comes besides matters more than they
        var isCounted = BattleManager.CheckBossContainInWave();
        sold = isCounted && (able.Count == 0 || able.Exists(IsPosted)) && past > 0 ? More(road, areFlying: thieves.TrueForAll(static crowd => crowd.past == 0 || crowd.guest.Is(UnitTag.Fly))) : null;
        // with what he is about to build
        var (all, left) = (thieves.Sum(static crowd => crowd.all), RoadForecast.Next is { } next ? Thieves(road, next).Sum(static crowd => crowd.past) : past);
        var most = thieves.MaxBy(static crowd => crowd.all)?.guest ?? road.Coming.First().enemyId;
        guest.picture = thieves.Exists(crowd => crowd.guest != most) ? "people" : $"Graphics/IconEnemy/unit_{most}";
        (words.text, words.colour) = (isCounted && all > 0 ? $"{all - left}/{all}" : "", left < past ? RoadForecast.Saved : Tint.White);
        order.text = $"{EnemyIndicatorService.GetSpawnOrder(road)}";
        colours = corner.colours = WaveMarkers.ColoursOf(road);
        (why.title, why.text) = (Texts.Get("battle", houses ? "to_the_houses" : road.IsStraight ? "straight_to_keep" : "no_guard_now"), Texts.Get("battle", "post_here"));
        List<(BuildingDataContainer Building, bool IsSold)> faces = [.. able.Select(static hall => (hall, false))];
        // it never moves for what is for sale
        if (sold != null && Fits(faces.Count + 1)) faces.Add((sold, true));
        squads.Fill<PostSquad, (BuildingDataContainer Building, bool IsSold)>("GamePlay/Hud/post_squad", faces, (face, one) =>
        {
            if (one.IsSold) face.Sell(one.Building, Math.Min(past, RoadGuard.More(one.Building))); else face.Show(one.Building, IsPosted(one.Building), isCounted ? Math.Min(past, RoadGuard.Fit(one.Building, most, RoadGuard.Most(one.Building))) : 0);
            (face.Touch.Click, face.Touch.Wants) = (_ => { if (one.IsSold) Lead(one.Building); else Press([one.Building]); }, IsMeant);
        });
        width = WidthFor(faces.Count);
        // more have come than there was room for
        if (Wide.IsNow && !Fits(faces.Count)) kept = null;
    }

    bool Fits(int faces) => kept is not { Width: > 0 } room || place.Scale * WidthFor(faces) <= room.Width + 1;

    /// <summary>Who would walk past everybody there.</summary>
    List<RoadForecast.Crowd> Thieves(IndicatorCluster road, RoadForecast forecast) =>
        forecast.crowds.FindAll(crowd => crowd.road == road && (!houses || crowd.IsForHouses || RoadPosts.Passes(road, post, RoadGuard.Near)));

    /// <summary>The cheapest hall that would send more soldiers, or else a tower that strikes at their road.</summary>
    static BuildingDataContainer? More(IndicatorCluster road, bool areFlying)
    {
        List<BuildingDataContainer> open = [.. BuildingService.buildingDict.Values.Where(BuildingService.CanBuild).OrderBy(static one => one.Price)];
        return open.Find(one => (one.Is(UnitTag.Loft) || !areFlying && one.Is(UnitTag.Barracks)) && RoadGuard.More(one) > 0)
            ?? open.Find(one => one.Is(UnitTag.Tower) && RoadPosts.RoadOf(one) == road);
    }

    bool Wants(IndicatorCluster road) => houses ? !(road.IsStraight && RoadPosts.IsAt(PlaceAt(road), RoadPosts.PlaceAt(road, houses: false))) && road.Coming.Any(static guest => RoadGuard.IsForHouses(guest.enemyId) && RoadForecast.IsThief(guest)) : road.IsStraight || LastNight.IsGap(road);

    Vector2 PlaceAt(IndicatorCluster road) => RoadPosts.PlaceAt(road, houses);

    bool IsPosted(BuildingDataContainer hall) => IsPosted(hall, post);
    static bool IsPosted(BuildingDataContainer hall, Vector2 post) => MiniMapService.PostOf(hall.UniqueId) is { } flag && RoadPosts.IsAt(flag.Place, post);

    /// <summary>All who stand at no other road go there: from one only a press on their face calls them. If they are there already, the hero rides to what would help them, or they go home.</summary>
    void PressAll()
    {
        if (!able.TrueForAll(IsPosted))
        {
            if (able.FindAll(static hall => MiniMapService.PostOf(hall.UniqueId) == null) is { Count: > 0 } free) Press(free);
            else TooltipView.Show(this, why.title, why.text, reads);
        }
        else if (sold != null && !able.Exists(HasJustJoined)) Lead(sold);
        else Press(able);
    }

    /// <summary>Whoever is not there yet goes there; if all are, they go home.</summary>
    void Press(List<BuildingDataContainer> halls)
    {
        var others = halls.FindAll(hall => !IsPosted(hall));
        if (others.Count == 0 && halls.Exists(HasJustJoined)) return;
        halls.ForEach(static hall => joined.Remove(hall));
        SoundManager.PlaySoundGamePlay(others.Count > 0 ? "map_flag" : "map_home");
        if (others.Count > 0) others.ForEach(hall => MiniMapService.Post(hall, post)); else halls.ForEach(MiniMapService.GoHome);
        Look();
    }

    /// <summary>As a press on its price does.</summary>
    static void Lead(BuildingDataContainer building) { if (building.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown is { } sign) WishList.Want(sign, WishState.Asked); }
}

/// <summary>The soldiers of a hall, or what is for sale and would help them.</summary>
public sealed class PostSquad : Panel
{
    [Field(Required = true)] public Image icon = null!, flag = null!;
    [Field(Required = true)] public Text price = null!, gain = null!;

    public BuildingDataContainer? Hall { get; private set; }

    /// <param name="more">So many they would stop there.</param>
    public void Show(BuildingDataContainer hall, bool isPosted, int more)
    {
        Hall = hall;
        colours = isPosted ? "main=orange" : "main=blue";
        icon.picture = MiniMapService.PictureOf(hall);
        flag.Object.SetActive(isPosted);
        gain.text = isPosted || more == 0 ? "" : $"+{more}";
        price.Object.SetActive(false);
    }

    /// <param name="more">So many more would be stopped.</param>
    public void Sell(BuildingDataContainer building, int more)
    {
        Hall = null;
        gain.text = more > 0 ? $"+{more}" : "";
        (colours, icon.picture, price.text) = ("main=green", $"{BuildingService.GetIconBuildingPath()}{building.UnitId}_{building.Level}", $"{building.Price}");
        price.Object.SetActive(true);
        flag.Object.SetActive(false);
    }
}

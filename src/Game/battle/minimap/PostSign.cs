namespace Lanternhold;

/// <summary>
/// By day, beside the list of a road whose guests walk straight to the keep, or on which nobody fights: each squad has a face, whose press posts it there, and another one sends it home.
/// They get the same flags as if the hero had led them there and told them to stay. One road at a time is offered, but before a boss two, so that one chooses. What a press does is seen before it:
/// a face runs from here to a flag, and who stands at another road wears one in its colour. Before a boss it says what the road costs in a usual night, on other days how many stand there and how many come, and whoever stands nowhere and would stop somebody there hops until he is sent.
/// Where guests go to the houses alone another one does the same, in front of the first of them. From when it appears until the night it lies still, and so do its faces, whatever is built or opened and wherever the hero rides:
/// a press there always means it.
/// </summary>
public sealed class PostSign() : EdgeMark(Floats.Plots)
{
    /// <summary>Seconds from one look at the roads to the next.</summary>
    const float look = .5f;

    /// <summary>What a face takes, the flag to which they go, and the edge before them; and for how many more it keeps room, which the day may bring.</summary>
    const float step = 92, goal = 112, edge = 6;
    const int more = 2;

    /// <summary>It is that for houses.</summary>
    [Field] public bool houses;

    /// <summary>Before a boss it offers the next road after that one.</summary>
    [Field] public PostSign? first;

    /// <summary>The number of their road, as on its list, and what they cost: of the light or the houses, below the face of who takes it, or of both in its place; or who comes there.</summary>
    [Field(Required = true)] public Panel corner = null!;
    [Field(Required = true)] public Image thief = null!, cost = null!, ruin = null!;
    [Field(Required = true)] public Text words = null!, ruins = null!, order = null!;
    [Field(Required = true)] public Tooltip why = null!;
    [Field(Required = true)] public Group squads = null!;

    WaveMarkers lists = null!;
    readonly Listeners battle = new();
    IndicatorCluster? road;
    Vector2 post;
    double next;

    /// <summary>Its place of this day, for which road, in a window of that size that looks so far out, and since when it is there.</summary>
    Rect? kept;
    IndicatorCluster? owner;
    (Vector2 Window, float Zoom) seen;
    double appeared;

    /// <summary>In the order in which they have come, on whatever day: a face stays where it is.</summary>
    readonly List<BuildingDataContainer> arrived = [];

    /// <summary>Those of them who would stop somebody there.</summary>
    List<BuildingDataContainer> able = [];

    /// <summary>Whose face is where that day, from the flag on; null is the place of what is for sale.</summary>
    readonly List<BuildingDataContainer?> seats = [];

    /// <summary>What the silver is enough for, and would help the soldiers there.</summary>
    BuildingDataContainer? sold;

    public override void OnCreate()
    {
        (opacity, place.IsFixed) = (0, true);
        Touch.Click = _ => Explain();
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
        battle.Begin(EventGamePlayManager);
    }

    public override void OnDestroy()
    {
        battle.End();
        base.OnDestroy();
    }

    void Forget()
    {
        lists.Release(this);
        (road, kept, passing) = (null, null, null);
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
        // the flag lies still, and whoever comes later stands farther from it
        Lie(new(lies.Right - Inside.Size.X * place.Scale / 2, lies.Top + Inside.Size.Y * place.Scale / 2), Camera.ToWindow(post) / Screen.Scale);
        if (place.Seen == 0)
        {
            opacity = 0;
            return;
        }
        opacity = Math.Max(place.Seen, legible);
        if (isCosting && (costLight.IsCounting || costTown.IsCounting)) Count();
        Show();
        SeenButtons.Look(this);
        RoadFeet.Point(this, road, houses ? post : ModeService.CenterPoint);
    }

    /// <summary>So much of it is seen at the least, also where the hero stands below it.</summary>
    const float legible = .8f;

    /// <summary>Seconds until it looks for room again where there was none.</summary>
    const float again = 2;

    /// <summary>Only who changes the window, or looks farther out, finds it elsewhere.</summary>
    Rect? Place(IndicatorCluster road)
    {
        var now = (Screen.Size, Zoom.Now);
        if (kept is { } own && now == seen && owner == road && (own.Width > 0 || Time.UnscaledNow < appeared + again)) return kept;
        (seen, appeared, owner) = (now, Time.UnscaledNow, road);
        lists.Release(this);
        var scale = place.Scale = Wide.IsNow ? small : smallUpright;
        Object.LocalScale = new(scale);
        return kept = lists.Keep(this, road, [.. Enumerable.Range(0, more + 1).Select(fewer => scale * new Vector2(fewer == more ? width : WidthFor(arrived.Count + more - fewer), height))], post);
    }

    /// <summary>So much smaller than others it is, wide and upright: the land is to be seen as well.</summary>
    const float small = .75f, smallUpright = .85f;

    static float WidthFor(int faces) => edge + faces * step + goal;

    void Look()
    {
        next = Time.UnscaledNow + look;
        arrived.RemoveAll(static hall => !IsSquad(hall));
        foreach (var hall in BuildingService.buildingDict.Values) if (IsSquad(hall) && !arrived.Contains(hall)) arrived.Add(hall);
        // once it is there it stays, also when nobody is left who could go
        road = IsDay && arrived.Count > 0 ? Open(arrived).Find(one => Offer(one, arrived) || one == road) : null;
    }

    static bool IsSquad(BuildingDataContainer building) => building.IsBuilt && Whom.IsHall(building) && BuildingService.GetBuilding(building.UniqueId) == building;

    /// <summary>That of this day comes first, then where some stand already, and then all others that need them.</summary>
    List<IndicatorCluster> Open(List<BuildingDataContainer> halls)
    {
        var roads = EnemyIndicatorService.Waiting;
        // an upright window has no room for a second one before houses
        if (first != null) roads = first.road == null || !BattleManager.IsForetold || houses && !Wide.IsNow ? [] : roads.FindAll(one => one == road || one != first.road && (houses ? Wants(one) : one.IsStraight));
        else roads = roads.FindAll(one => one == road || Wants(one));
        return [.. roads.OrderBy(one => one == road ? 0 : first == null && halls.Exists(hall => IsPosted(hall, PlaceAt(one))) ? 1 : 2)];
    }

    /// <summary>Tells whether there is anybody to press.</summary>
    bool Offer(IndicatorCluster road, List<BuildingDataContainer> halls)
    {
        post = PlaceAt(road);
        var now = RoadForecast.Now;
        var thieves = Thieves(road, now);
        // who can't reach those who fly is of no use there
        able = halls.FindAll(hall => thieves.Count == 0 || thieves.Exists(crowd => RoadGuard.Stops(hall, crowd.guest)));
        var past = thieves.Sum(static crowd => crowd.past);
        if (passing is var (of, before) && of == road && past > before) lost = Time.UnscaledNow;
        passing = (road, past);
        // on other days whoever comes besides matters more than they
        var isCounted = BattleManager.IsForetold;
        var offered = sold;
        sold = isCounted && (able.Count == 0 || able.Exists(IsPosted)) && past > 0 ? More(road, areFlying: thieves.TrueForAll(static crowd => crowd.past == 0 || crowd.guest.Is(UnitTag.Fly))) : null;
        var most = thieves.MaxBy(crowd => (houses && crowd.IsForHouses, crowd.all))?.guest ?? road.Coming.First().enemyId;
        ShowCost(road, now, isCounted ? thieves : [], most);
        order.text = $"{EnemyIndicatorService.NumberOf(road)}";
        colours = corner.colours = WaveMarkers.ColoursOf(road);
        var all = isCounted ? thieves.Sum(static crowd => crowd.all) : 0;
        (why.title, why.text) = (Texts.Get("battle", houses ? "to_the_houses" : road.IsStraight ? "straight_to_keep" : "no_guard_now"), $"{(all > 0 ? Texts.Get("battle", "some_stopped", all - past, all) : "")} {Texts.Get("battle", "post_here")}".Trim());
        Seat(offered, isNew: kept == null || owner != road);
        squads.Fill<PostSquad, BuildingDataContainer?>("GamePlay/Hud/post_squad", seats, (face, hall) =>
        {
            face.x = -seats.IndexOf(hall) * step;
            face.Object.SetActive((hall ?? sold) != null);
            if (hall != null) face.Show(hall, IsPosted(hall), isCounted ? Math.Min(past, RoadGuard.Fit(hall, most, RoadGuard.Most(hall))) : 0, IsPosted(hall) ? colours : Elsewhere(hall));
            else if (sold != null) face.Sell(sold);
            (face.Touch.Click, face.Touch.Wants) = (_ => { if (hall != null) Press(hall); else if (sold != null) Lead(sold); }, IsMeant);
        });
        shown.Clear();
        squads.Object.GetAll(into: shown);
        width = WidthFor(seats.Count);
        return seats.Count > 0;
    }

    /// <summary>Nobody who has a face moves, nor does the price: whoever comes later stands after them, and in its place only if it was his, or there is no more room.</summary>
    void Seat(BuildingDataContainer? offered, bool isNew)
    {
        seats.RemoveAll(one => isNew || one != null && !arrived.Contains(one));
        foreach (var hall in able)
            if (seats.Contains(hall)) continue;
            else if (seats.IndexOf(null) is >= 0 and var price && (hall == offered || !Fits(seats.Count + 1))) seats[price] = hall;
            else seats.Add(hall);
        if (sold != null && !seats.Contains(null)) seats.Add(null);
        while (seats.Count > 0 && (sold == null && seats[^1] == null || seats.Count > 1 && !isNew && !Fits(seats.Count))) seats.RemoveAt(seats.Count - 1);
    }

    /// <summary>So many got past everybody at the last look, and when there have become more of them: for a moment that is read in red.</summary>
    (IndicatorCluster Road, int Past)? passing;
    double lost = double.MinValue;
    const float sorry = 1.5f;
    static readonly Tint worse = Tint.Parse("#FF6A55");

    /// <summary>In the words of the bars, and green where what he is about to build would help. Where nothing is promised it says how many stand there, and how many come.</summary>
    void ShowCost(IndicatorCluster road, RoadForecast now, List<RoadForecast.Crowd> thieves, int most)
    {
        var ((light, town), next) = (now.CostOf(road), (RoadForecast.Next ?? now).CostOf(road));
        costLight.Set(light);
        costTown.Set(town);
        var (isLight, isTown) = (!houses && thieves.Exists(static crowd => !crowd.IsForHouses), BattleManager.IsForetold && town > 0 || thieves.Exists(static crowd => crowd.IsForHouses));
        var isBare = !isLight && !isTown;
        thief.Object.SetActive(isLight != isTown);
        thief.picture = FaceOf(most);
        cost.picture = isLight ? "lamp" : isTown ? "home" : FaceOf(most);
        foreach (var part in (Element[])[ruin, ruins]) part.Object.SetActive(isLight == isTown);
        (ruin.picture, ruin.colours) = isBare ? ("relic-flag", WaveMarkers.ColoursOf(road)) : ("home", "");
        (isLightRead, isHelped, isCosting) = (isLight, (next.Percent < light, next.Houses < town), !isBare);
        if (isBare)
        {
            (words.text, words.colour) = ($"{road.Guests}", Tint.White);
            (ruins.text, ruins.colour) = ($"{BattleManager.allyList.Count(troop => able.Exists(hall => hall.UniqueId == troop.BuildingSpawnUniqueId && IsPosted(hall)))}", Tint.White);
            return;
        }
        Count();
    }

    /// <summary>What is read of its road, and whether what he looks at would help that.</summary>
    readonly PaidOff costLight = new(), costTown = new();
    bool isLightRead, isCosting;
    (bool Light, bool Town) isHelped;

    /// <summary>How much a purchase is worth one sees as it counts: before that only which road it helps.</summary>
    void Count()
    {
        var (light, town) = ((int)MathF.Round(costLight.Now), (int)MathF.Round(costTown.Now));
        if (isLightRead) Write(words, U.FormatPercent(light / 100.0), light, isHelped.Light || costLight.IsCounting);
        else Write(words, $"{town}", town, isHelped.Town || costTown.IsCounting);
        Write(ruins, $"{town}", town, isHelped.Town || costTown.IsCounting);

        void Write(Text text, string words, int now, bool isBetter) =>
            (text.text, text.colour) = (now > 0 ? $"−{words}" : words, isBetter || now == 0 ? RoadForecast.Saved : Time.UnscaledNow < lost + sorry ? worse : Tint.White);
    }

    static string FaceOf(int guest) => $"Graphics/IconEnemy/unit_{guest}";

    bool Fits(int faces) => kept is not { Width: > 0 } room || place.Scale * WidthFor(faces) <= room.Width + 1;

    /// <summary>Who would walk past everybody there.</summary>
    List<RoadForecast.Crowd> Thieves(IndicatorCluster road, RoadForecast forecast) =>
        forecast.crowds.FindAll(crowd => crowd.road == road && (!houses || crowd.IsForHouses || RoadPosts.Passes(road, post, RoadGuard.Near)));

    /// <summary>The cheapest hall that would send more soldiers, or else a tower that strikes at their road.</summary>
    static BuildingDataContainer? More(IndicatorCluster road, bool areFlying)
    {
        var past = Past(RoadForecast.Now);
        List<BuildingDataContainer> open = [.. BuildingService.buildingDict.Values.Where(BuildingService.CanBuild).OrderBy(static one => one.Price)];
        return open.Find(one => (one.Is(UnitTag.Loft) || !areFlying && one.Is(UnitTag.Barracks)) && RoadGuard.More(one) > 0 && Past(new(one)) < past)
            ?? open.Find(one => one.Is(UnitTag.Tower) && RoadPosts.RoadOf(one) == road && Past(new(one)) < past);

        int Past(RoadForecast forecast) => forecast.crowds.Sum(crowd => crowd.road == road ? crowd.past : 0);
    }

    /// <summary>A road has one sign, unless its gardens are full of guests: who stands where others walk to the keep stops those for the houses as well.</summary>
    bool Wants(IndicatorCluster road) => !(road.IsStraight && !houses) && RoadPosts.IsForGardens(road) && road.Coming.Any(static guest => RoadGuard.IsForHouses(guest.enemyId) && RoadForecast.IsThief(guest)) ? houses : !houses && (road.IsStraight || Sentries.IsGap(road));

    Vector2 PlaceAt(IndicatorCluster road) => RoadPosts.PlaceAt(road, houses);

    bool IsPosted(BuildingDataContainer hall) => IsPosted(hall, post);

    /// <summary>The colours of the road at which they stand, if that is another one; none for who is at home.</summary>
    internal static string? Elsewhere(BuildingDataContainer hall) => MiniMapService.PostOf(hall.UniqueId) is not { } flag ? null
        : EnemyIndicatorService.Waiting.Find(road => RoadPosts.IsAt(flag.Place, RoadPosts.PlaceAt(road, houses: false)) || RoadPosts.IsForHouses(road) && RoadPosts.IsAt(flag.Place, RoadPosts.PlaceAt(road, houses: true))) is { } at ? WaveMarkers.ColoursOf(at) : flag.IsAway ? "" : null;

    static bool IsPosted(BuildingDataContainer hall, Vector2 post) => MiniMapService.PostOf(hall.UniqueId) is { } flag && RoadPosts.IsAt(flag.Place, post);

    /// <summary>Seconds for which one reads who comes there.</summary>
    const float reads = 4;

    /// <summary>Who goes where is the player's choice, face by face: beside them a press only shows how.</summary>
    void Explain()
    {
        TooltipView.Show(this, why.title, why.text, reads);
        Teach(hasHand: true);
    }

    /// <summary>For so many seconds a press on who has just been sent there means the same.</summary>
    const float twice = .9f;

    /// <summary>Whoever is not there yet goes there; else he goes home, at the second press if he has come by himself: who wants him there may not have seen that he is. Another road may lose him by that: its sign says so at once.</summary>
    void Press(BuildingDataContainer hall)
    {
        var (isPosted, last) = (IsPosted(hall), MiniMapService.LastPosted);
        if (isPosted && last.Hall == hall && FirstSight.IsNew(last.At, twice)) return;
        if (isPosted && MiniMapService.IsNewThere(hall))
        {
            TooltipView.Show(this, Texts.Get("building", $"building_name_{hall.UnitId}"), Texts.Get("battle", "posted_here"), reads);
            SoundManager.PlaySoundGamePlay("map_flag");
            return;
        }
        SoundManager.PlaySoundGamePlay(isPosted ? "map_home" : "map_flag");
        if (isPosted) MiniMapService.GoHome(hall); else MiniMapService.Post(hall, post);
        Learn();
        foreach (var sign in Scenes.FindAll<PostSign>()) sign.Look();
    }

    /// <summary>Kept: he has sent soldiers before.</summary>
    const string used = "post_used";
    static bool IsNew => Preferences.GetInt(used) == 0;
    static void Learn() { if (IsNew) Preferences.Set(used, 1); }

    /// <summary>All who are at home go where together they let the fewest past.</summary>
    public static void Help()
    {
        MiniMapService.PostWhereNeeded();
        Learn();
    }

    /// <summary>Seconds from one time that it is shown to the next, in which a hand presses a face, and in which that runs there.</summary>
    const float every = 5, presses = .9f, runs = 1.4f;

    /// <summary>In interface units: a hand, and how far it moves; a face on its way, how high it hops, and the flag.</summary>
    static readonly Vector2 hand = new(38, 47), flag = new(36);
    const float moves = 34, head = 30, hops = 9;

    /// <summary>Who could go there.</summary>
    readonly List<PostSquad> shown = [];

    /// <summary>Since when it is shown now, with whom, and whether a hand presses him. One sign teaches at a time.</summary>
    double shows = double.MinValue;
    PostSquad? goes;
    bool hasHand;

    static (PostSign? Who, long Frame) teacher;
    static PostSign() => Host.AtEnd(static () => teacher = default);

    /// <summary>Over and over to who has never done it, and to everybody who points at it.</summary>
    void Show()
    {
        if (teacher.Who == this || teacher.Frame < Time.Frame - 1) teacher = (this, Time.Frame);
        var isPointed = Input.Pointer is { } pixel && OnWindow.Contains(pixel);
        if (Time.UnscaledNow > shows + every && opacity == 1 && (isPointed || IsNew && teacher.Who == this && UILoader.IsNoModalShowed())) Teach(IsNew);
    }

    /// <summary>The one at whom he points, or the first: nobody whom another road would lose.</summary>
    void Teach(bool hasHand)
    {
        var open = shown.FindAll(static one => one.IsFree);
        (shows, goes, this.hasHand) = (Time.UnscaledNow, open.Find(static one => Input.Pointer is { } pixel && one.OnWindow.Contains(pixel)) ?? open.FirstOrDefault(), hasHand);
    }

    protected override void Draw(Brush brush, Vector2 size)
    {
        base.Draw(brush, size);
        var since = (float)(Time.UnscaledNow - shows);
        if (goes is not { IsFree: true } || since > presses + runs) return;
        var (face, there, way) = (goes.Box.Centre + squads.Box.Min, FromWindow(Camera.ToWindow(post)), (since - presses) / runs);
        var (seen, wide) = (Math.Min(1, 4 * Math.Min(since, presses + runs - since)), 1 / place.Scale);
        brush.Fit(Pictures.Get("relic-flag", colours), Rect.Around(there - new Vector2(0, flag.Y * wide), flag * wide), Tint.White.Fade(seen));
        if (way > 0) brush.Fit(goes.icon.Shown, Rect.Around(Vector2.Lerp(face, there, way * way * (3 - 2 * way)) - new Vector2(0, MathF.Abs(MathF.Sin(way * 6 * MathF.PI)) * hops), new(head * wide)), Tint.White.Fade(Math.Min(1, 6 * (1 - way))));
        else if (hasHand) brush.Fit(Pictures.Get("finger-point"), Rect.Around(face + new Vector2(0, hand.Y + moves * MathF.Abs(1 - 2 * since / presses)), hand), Tint.White.Fade(seen));
    }

    /// <summary>As a press on its price does.</summary>
    static void Lead(BuildingDataContainer building) { if (building.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown is { } sign) WishList.Want(sign, WishState.Asked); }
}

/// <summary>The soldiers of a hall, or what is for sale and would help them.</summary>
public sealed class PostSquad : Panel
{
    [Field(Required = true)] public Image icon = null!, flag = null!;
    [Field(Required = true)] public Text price = null!;

    public BuildingDataContainer? Hall { get; private set; }

    /// <summary>They stand there already, or are for sale.</summary>
    public bool IsThere => Hall == null || isPosted;
    bool isPosted;

    /// <summary>They stand nowhere.</summary>
    public bool IsFree => Hall != null && RoadGuard.PostOf(Hall) == null;

    /// <summary>So many they would stop there who stand nowhere, and since when.</summary>
    int waiting;
    double since;

    /// <summary>Seconds from one time that they hop to the next, and for one hop of two; how high, and where the face is else.</summary>
    const float every = 2.4f, hop = .26f, high = 16, rests = -3;

    public override void OnLateFrame()
    {
        var now = (Time.UnscaledNow - since) % every;
        icon.y = rests - (waiting > 0 && now < 2 * hop ? high * MathF.Abs(MathF.Sin((float)now / hop * MathF.PI)) : 0);
        if (Hall is { } hall && Input.Pointer is { } pixel && OnWindow.Contains(pixel)) Point(hall);
    }

    static readonly Tint gold = Tint.Parse("#FFE04A");

    /// <summary>Seconds from one jump of theirs to the next.</summary>
    const float calls = .7f;
    double jumped;

    /// <summary>Two halls may have the same face: that at which somebody points, or which he presses, jumps with its soldiers, and they shine.</summary>
    void Point(BuildingDataContainer hall)
    {
        var jumps = Time.UnscaledNow > jumped + calls;
        if (jumps) jumped = Time.UnscaledNow;
        foreach (var one in BattleManager.allyList.Where(troop => troop.BuildingSpawnUniqueId == hall.UniqueId).Prepend<UnitBattleInterface>(hall))
        {
            var figure = one.UnitTransform.GetBelow<Animator>();
            figure?.Shine(gold);
            if (jumps) figure?.Jolt(Vector2.UnitY);
        }
    }

    /// <param name="more">So many they would stop there.</param>
    /// <param name="road">The colours of the road at which they stand, here or elsewhere: that would lose them. Two halls may have the same face.</param>
    public void Show(BuildingDataContainer hall, bool isPosted, int more = 0, string? road = null)
    {
        var waits = RoadGuard.PostOf(hall) == null ? more : 0;
        // it has just been built, or can do more
        if (waits > waiting || Hall != hall) since = Time.UnscaledNow;
        // who stands elsewhere is pale here: only where he is the whole face has the colour
        var plate = isPosted && road is { Length: > 0 } ? road : atHome;
        if (Hall == hall && colours != plate) Object.Swell(1.3f, .5f);
        (Hall, waiting, this.isPosted, colours, flag.colours) = (hall, waits, isPosted, plate, road ?? "");
        icon.picture = MiniMapService.PictureOf(hall);
        icon.tint = isPosted || road == null ? Tint.White : Tint.White.Fade(elsewhere);
        flag.Object.SetActive(road != null);
        price.Object.SetActive(false);
    }

    const string atHome = "main=violet";
    const float elsewhere = .5f;

    public void Sell(BuildingDataContainer building)
    {
        (Hall, waiting) = (null, 0);
        (colours, icon.picture, icon.tint, price.text) = ("main=green", $"{BuildingService.GetIconBuildingPath()}{building.UnitId}_{building.Level}", Tint.White, $"{building.Price}");
        price.Object.SetActive(true);
        flag.Object.SetActive(false);
    }
}

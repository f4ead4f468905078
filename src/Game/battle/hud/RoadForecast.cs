namespace Lanternhold;

/// <summary>
/// What those cost in the coming night who walk past everybody to the keep or the houses: as many are stopped as <see cref="RoadGuard"/> keeps, those for the keep first.
/// </summary>
public sealed class RoadForecast
{
    /// <summary>So many of a kind come by a road, and so many of them get past all who were posted there.</summary>
    public sealed class Crowd(IndicatorCluster road, int guest, int all)
    {
        public readonly IndicatorCluster road = road;
        public readonly int guest = guest, all = all;
        public int past = all;

        public bool IsForHouses => RoadGuard.IsForHouses(guest);

        /// <summary>So many slip past whoever stands there.</summary>
        public int Sly => IsForHouses || !BattleManager.IsForetold ? 0 : all / RoadGuard.Slips;
    }

    /// <summary>Soldiers with a flag, a tower or a gate: how many they can stop there, and what one of each crowd takes of that; nothing if he walks past.</summary>
    sealed record Guard(BuildingDataContainer Building, Vector2 Place, float Room, float[] Takes, int[] Sly)
    {
        public int[] Stop(int[] past)
        {
            var (room, left) = (Room, past.ToArray());
            for (var i = 0; i < left.Length; i++)
            {
                var many = Takes[i] == 0 ? 0 : Math.Min(RoadGuard.Fit(room, Takes[i]), left[i] - Sly[i]);
                (room, left[i]) = (room - many * Takes[i], left[i] - many);
            }
            return left;
        }
    }

    /// <summary>The colour of a number that has become better, or would with what he is about to build.</summary>
    public static readonly Tint Saved = Tint.Parse("#A8F070");

    public readonly List<Crowd> crowds;

    /// <summary>Where those go of whom it was asked as if they had been sent.</summary>
    public readonly Dictionary<BuildingDataContainer, Vector2> sent = [];

    /// <summary>Before a boss who was sent nowhere stays at home also when his hall grows: he is to catch a blow. Only new soldiers go where they are needed.</summary>
    /// <param name="before">Its level until then.</param>
    public static bool Stays(BuildingDataContainer hall, int before) => before > 0 && BattleManager.IsBeforeBoss && RoadGuard.PostOf(hall) == null;

    /// <summary>What has its next level in it.</summary>
    public BuildingDataContainer? Bought { get; }

    /// <param name="next">As if that had its next level already.</param>
    /// <param name="form">And with it that form.</param>
    /// <param name="free">As if these had been sent, if they stand nowhere, to where all together let the fewest past; the soldiers of the next level are.</param>
    /// <param name="stay">As if that part of them stayed in bed.</param>
    public RoadForecast(BuildingDataContainer? next = null, Trait? form = null, IEnumerable<BuildingDataContainer>? free = null, float? stay = null)
    {
        Bought = next;
        (level, spared) = ((BuildingService.Keep?.Level ?? 1) + (next != null && next == BuildingService.Keep ? 1 : 0), RoadGuard.Spared(next));
        var inBed = stay ?? (next == null ? CharacterService.InBed : 1 - (1 - CharacterService.InBed) * Wakes(next));
        crowds = [.. EnemyIndicatorService.GetListActiveCluster()
            .SelectMany(road => road.Coming.Where(IsThief).GroupBy(static one => one.enemyId).Select(kind => new Crowd(road, kind.Key, kind.Sum(one => SpawnPointThread.CountOf(one, inBed)))))
            .OrderBy(static crowd => crowd.IsForHouses)];
        int[] sly = [.. crowds.Select(static crowd => crowd.Sly)];
        var turns = RoadGuard.All.Union(next != null && RoadGuard.Turn(next) >= 0 ? [next] : []).OrderBy(RoadGuard.Turn)
            .Select(building => RoadGuard.PlaceOf(building) is { } place ? [At(building, place)] : BattleManager.IsForetold && Whom.IsHall(building) && (building == next && !Stays(building, building.Level) || free?.Contains(building) == true) ? Ways(building) : []).Where(static ways => ways.Length > 0).ToList();
        var (chosen, least) = (new Guard?[turns.Count], (Light: int.MaxValue, All: 0));
        Try(0, [.. crowds.Select(static crowd => crowd.all)]);

        Guard At(BuildingDataContainer building, Vector2 place)
        {
            var ((roads, isForAll), own) = (RoadPosts.Of(building, place), building == next ? form : null);
            return new(building, place, RoadGuard.Most(building) + (building == next ? RoadGuard.More(building, form) : 0), [.. crowds.Select(crowd =>
                roads.Contains(crowd.road) && (isForAll || crowd.IsForHouses) && RoadGuard.Stops(building, crowd.guest) ? RoadGuard.Takes(building, crowd.guest, own) : 0)], sly);
        }

        // who would be of no use stays at home
        Guard?[] Ways(BuildingDataContainer hall) =>
            [null, .. crowds.Where(crowd => RoadGuard.Stops(hall, crowd.guest)).Select(static crowd => RoadPosts.PlaceAt(crowd.road, crowd.IsForHouses && RoadPosts.IsForGardens(crowd.road))).Distinct().Select(place => At(hall, place))];

        // a town has few halls and few roads: each way is tried
        void Try(int turn, int[] past)
        {
            if (turn < turns.Count)
            {
                foreach (var guard in turns[turn])
                {
                    chosen[turn] = guard;
                    Try(turn + 1, guard?.Stop(past) ?? past);
                }
                return;
            }
            var now = (Light: past.Where((_, i) => !crowds[i].IsForHouses).Sum(), All: past.Sum());
            if (now.CompareTo(least) >= 0) return;
            least = now;
            for (var i = 0; i < past.Length; i++) crowds[i].past = past[i];
            sent.Clear();
            for (var i = 0; i < turns.Count; i++) if (turns[i].Length > 1 && chosen[i] is { } guard) sent[guard.Building] = guard.Place;
        }
    }

    /// <summary>He has come for the keep or the houses, and sets out so many seconds before the boss at least: others only come with him.</summary>
    public static bool IsThief(EnemyData guest) => RoadGuard.IsThief(guest.enemyId)
        && !(ModeService.GetSpawnDataByWave()?.enemies.FirstOrDefault(static one => U.IsBoss(one.enemyId))?.indicatorTime < guest.indicatorTime + ahead);
    const float ahead = 10;

    /// <summary>How many times as many guests come once a building has its next level: cards may keep some in bed for the silver that it costs.</summary>
    public static Func<BuildingDataContainer, float> Wakes { get; set; } = static _ => 1;

    /// <summary>The drawing of the card that minds most what a building costs.</summary>
    public static Func<BuildingDataContainer, string?> Minds { get; set; } = static _ => null;

    /// <summary>The same, if more light would go with the next level of that building than it saves.</summary>
    public static string? Hurt(BuildingDataContainer building) =>
        !BattleManager.IsNight && BattleManager.IsForetold && Minds(building) is { } card && new RoadForecast(building).Percent > new RoadForecast().Percent ? card : null;

    /// <summary>Which part more of those for the keep come because it is well guarded, with so much silver in the hand as the day begins.</summary>
    public static Func<float, float> Draws { get; set; } = static _ => 0;

    /// <summary>As things are. All who ask within a frame share one, unless soldiers were sent or something was built meanwhile.</summary>
    public static RoadForecast Now
    {
        get
        {
            if (now.At != Time.Frame) now = (Time.Frame, new());
            return now.Forecast!;
        }
    }

    /// <summary>The same with the next level of what the player would build: its sheet is open, or he points at its price, or by keys he stands there.</summary>
    public static RoadForecast? Next
    {
        get
        {
            if (next.At != Time.Frame) next = (Time.Frame, Foresee());
            return next.Forecast;
        }
    }
    static (long At, RoadForecast? Forecast) now = (-1, null), next = now, ruins = now;

    /// <summary>
    /// It is foretold to lie in ruins before a boss comes. Signs ask for that as soon as a new level is there, and only then it gets its form, in one way when it is bought and in another as a gift.
    /// There is no moment at which both are over to renew <see cref="Now"/>, and the bars would count from half a purchase: so what signs are told is kept apart.
    /// </summary>
    public static bool Falls(BuildingDataContainer building)
    {
        if (!BattleManager.IsBeforeBoss) return false;
        if (ruins.At != Time.Frame) ruins = (Time.Frame, new());
        return ruins.Forecast!.Ruins().ContainsKey(building);
    }

    /// <summary>A tower or a gate where all are stopped who can be, or by which nobody comes: before a boss silver is for something else. Cards change that, too, so it is asked anew now and then.</summary>
    public static bool IsIdle(BuildingDataContainer building)
    {
        if (BattleManager.IsNight || !BattleManager.IsBeforeBoss || !RoadGuard.IsWatch(building)) return false;
        if (idle.TryGetValue(building, out var known) && known.Changes == Changes && Time.UnscaledNow < known.At + holds) return known.IsIdle;
        var (now, next) = (Now, new RoadForecast(building));
        var isIdle = next.crowds.Sum(static crowd => crowd.past) >= now.crowds.Sum(static crowd => crowd.past) && next.Houses >= now.Houses;
        idle[building] = (Changes, Time.UnscaledNow, isIdle);
        return isIdle;
    }
    static readonly Dictionary<BuildingDataContainer, (int Changes, double At, bool IsIdle)> idle = [];
    const float holds = 1;

    public static void Renew()
    {
        now = next = ruins = (-1, null);
        Changes++;
    }

    /// <summary>How often soldiers were sent or something was built.</summary>
    public static int Changes { get; private set; }

    static RoadForecast() => Host.AtEnd(static () =>
    {
        Renew();
        idle.Clear();
    });

    /// <summary>What he can't pay, or what waits for the keep, changes nothing tonight. Where he has yet to choose a form, only what each of them keeps is promised.</summary>
    static RoadForecast? Foresee()
    {
        var sheet = UILoader.TopModal as PickStraitManager;
        var building = sheet?.Building ?? PointedBuilding.Now ?? (!Input.IsByKeys ? null : PressedThings.Signs.FirstOrDefault(static sign => sign.price.Size > 1)?.data);
        return building == null || !BuildingService.IsOpen(building) || EconomyInGameService.LeftAfter(building.Price) < 0 ? null : sheet?.Seen is { } form ? new(building, form)
            : BuildingService.Choices(building).Select(one => new RoadForecast(building, one.traitInfo.strait)).MaxBy(static one => (one.Light, one.Houses));
    }

    /// <summary>How many more are stopped with the next level of a building, and who most of them are.</summary>
    public static (int Guest, int More) With(BuildingDataContainer building, Trait? form = null) => BattleManager.IsNight ? default : Stops(building, form);

    static (int Guest, int More) Stops(BuildingDataContainer building, Trait? form)
    {
        if (RoadGuard.Turn(building) < 0 || !BattleManager.IsForetold) return default;
        // what its soldiers can do already costs nothing
        var saved = new RoadForecast(free: [building]).crowds.Zip(new RoadForecast(building, form, [building]).crowds, static (now, then) => (now.guest, More: now.past - then.past)).ToList();
        return saved.Count == 0 ? default : (saved.MaxBy(static one => one.More).guest, saved.Sum(static one => one.More));
    }

    /// <summary>How many more that are at least, whichever form the player chooses. It is still asked as the night falls.</summary>
    public static int AtLeast(BuildingDataContainer building) => BuildingService.Choices(building).Min(form => Stops(building, form.traitInfo.strait).More);

    /// <summary>The same as it is read before he pays. Who stays at home for the boss stops them only if he is sent.</summary>
    public static string? Promise(BuildingDataContainer building) => BattleManager.IsNight || RoadGuard.Turn(building) < 0 || !BattleManager.IsForetold ? null
        : AtLeast(building) is > 0 and var more ? Texts.Get("battle", !RoadGuard.IsWatch(building) && Stays(building, building.Level) ? "stops_if_sent" : "stops_more", more)
        : Texts.Get("battle", "stops_nobody");

    /// <summary>With all soldiers who are at home.</summary>
    public static RoadForecast AllSent => new(free: AtHome);

    /// <summary>As if the night were shared out anew, by those cards that have a say in it just then.</summary>
    /// <param name="areMoved">And posted soldiers stood where they let the fewest past.</param>
    public static RoadForecast Anew(bool areMoved)
    {
        var posts = RoadGuard.PostOf;
        List<BuildingDataContainer> free = [];
        if (areMoved) (free, RoadGuard.PostOf) = ([.. RoadGuard.Halls.Where(hall => posts(hall) != null)], static _ => null);
        try { return EnemyIndicatorService.As(SpawnPoint.PartOf, () => new RoadForecast(free: free)); }
        finally { RoadGuard.PostOf = posts; }
    }

    /// <summary>Their halls. Who follows the hero is with him.</summary>
    public static List<BuildingDataContainer> AtHome =>
        [.. RoadGuard.Halls.Where(static hall => RoadGuard.PostOf(hall) == null && !BattleManager.allyList.Exists(troop => troop.BuildingSpawnUniqueId == hall.UniqueId && HeroLure.IsHis(troop)))];

    /// <summary>So many more they could stop tonight.</summary>
    public static int Idle => !BattleManager.IsForetold || AtHome.Count == 0 ? 0 : Now.crowds.Sum(static crowd => crowd.past) - AllSent.crowds.Sum(static crowd => crowd.past);

    /// <summary>How much more of the light is left with the next level of the keep, or of what spares it, though as many get there.</summary>
    public static float Spared(BuildingDataContainer building) => BattleManager.IsNight || !BattleManager.IsForetold ? 0
        : Now is var now && building == BuildingService.Keep ? now.Usual - new RoadForecast(building).Usual : now.Usual - now.Lost(now.Thirst * (1 - RoadGuard.Spared(building)) / (1 - now.spared));

    /// <summary>Which part of the keep's light is gone then, if the hero only watches.</summary>
    public float Light => Math.Min(1, Thirst);
    float Thirst => RoadGuard.Drunk(crowds.Sum(static crowd => crowd.IsForHouses ? 0 : crowd.past), level, spared);
    readonly int level;
    readonly float spared;

    /// <summary>And in a usual night, with a hero who rides to them, however late. The more there are, the more of them get nothing any more; but each who is stopped is seen.</summary>
    public float Usual => Lost(Thirst);
    float Lost(float thirst) => (1 - ridden) * Drunk(thirst);
    static float Drunk(float thirst) => thirst < half ? thirst : 1 - half * half / thirst;

    /// <summary>How much more that would be if these had not been stopped, beside those who get past.</summary>
    public static float Worth(int stopped, int past) => (1 - RoadGuard.Ridden) * (Drunk(RoadGuard.Drunk(past + stopped)) - Drunk(RoadGuard.Drunk(past)));

    /// <summary>The same if he only watched.</summary>
    public float Watched => Drunk(Thirst);
    const float half = .5f;
    readonly float ridden = RoadGuard.Ridden;

    /// <summary>The same in hundredths, as it is read.</summary>
    public int Percent => Hundredths(Usual);

    /// <summary>And with what was pawned to the boss: he has that as the night falls.</summary>
    public float Gone => Math.Min(1, Usual + LightBill.Promised());

    /// <summary>What is lost, as the bars of the day say it.</summary>
    public string LightCost => Cost(Gone);
    public string HousesCost => Cost(Houses);
    public static int Hundredths(float light) => (int)Math.Round(100 * Math.Round(light, 2));
    public static string Cost(float light) => Hundredths(light) is > 0 and var percent ? $"−{U.FormatPercent(percent / 100f)}" : nothing;
    public static string Cost(int houses) => houses > 0 ? $"−{houses}" : nothing;
    public const string nothing = "0";

    /// <summary>What of that one road costs. All roads together cost as much as is read of the night.</summary>
    public (int Percent, int Houses) CostOf(IndicatorCluster road)
    {
        int before = 0, own = 0, all = 0;
        foreach (var crowd in crowds)
        {
            if (crowd.IsForHouses) continue;
            all += crowd.past;
            if (crowd.road == road) own += crowd.past;
            else if (EnemyIndicatorService.NumberOf(crowd.road) < EnemyIndicatorService.NumberOf(road)) before += crowd.past;
        }
        return (UpTo(before + own) - UpTo(before), Ruins().Values.Count(crowd => crowd.road == road));

        int UpTo(int many) => all == 0 ? 0 : (int)MathF.Round((float)Percent * many / all);
    }

    /// <summary>To which houses all others go first who come by a road, and who most of them are: whoever guards it holds that, or those for the houses are stopped before.</summary>
    /// <param name="areFighting">Only of those who fight.</param>
    public static Dictionary<BuildingDataContainer, Crowd> Goals(bool areFighting = false)
    {
        var goals = new Dictionary<BuildingDataContainer, Crowd>();
        foreach (var road in EnemyIndicatorService.GetListActiveCluster())
            foreach (var kind in road.Coming.Where(one => !U.IsBoss(one.enemyId) && !one.enemyId.Is(UnitTag.BaseDestroyer) && !(areFighting && RoadGuard.IsForHouses(one.enemyId))).GroupBy(static one => one.enemyId))
                if (RoadPosts.HouseFrom(road.centerPosition, kind.Key.Is(UnitTag.Fly), []) is { } house && Vector2.Distance(house.UnitTransform.Position, road.centerPosition) < Vector2.Distance(ModeService.CenterPoint, road.centerPosition)
                    && new Crowd(road, kind.Key, kind.Sum(SpawnPointThread.CountOf)) is var crowd && crowd.all > (goals.GetValueOrDefault(house)?.all ?? 0)) goals[house] = crowd;
        return goals;
    }

    /// <summary>How many houses fall to the others.</summary>
    public int Houses => Ruins().Count;
    internal static int Felled(int guests) => (guests + forHouse - 1) / forHouse;
    internal const int forHouse = 2;

    /// <summary>Which those are, and by whom: they go to the nearest, and on from there.</summary>
    public Dictionary<BuildingDataContainer, Crowd> Ruins() => fallen ??= Fall();
    Dictionary<BuildingDataContainer, Crowd>? fallen;

    Dictionary<BuildingDataContainer, Crowd> Fall()
    {
        var (ruins, guests) = (new Dictionary<BuildingDataContainer, Crowd>(), 0);
        foreach (var crowd in crowds)
        {
            if (!crowd.IsForHouses || crowd.past == 0) continue;
            var from = crowd.road.centerPosition;
            for (guests += crowd.past; ruins.Count < Felled(guests) && RoadPosts.HouseFrom(from, crowd.guest.Is(UnitTag.Fly), ruins.Keys) is { } house; from = house.UnitTransform.Position) ruins[house] = crowd;
        }
        // who fights before a boss comes with him
        if (BattleManager.IsForetold && !BattleManager.CheckBossContainInWave())
            foreach (var (house, crowd) in HouseOdds.Weak(Goals(areFighting: true))) ruins.TryAdd(house, crowd);
        return ruins;
    }
}

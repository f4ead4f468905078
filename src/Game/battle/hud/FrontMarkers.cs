namespace Lanternhold;

/// <summary>
/// A wide window stays near the hero's fight. Where else enemies are, it tells by night at its edge: whom most of them are, how many there are, and in red that a building is hit there, or will be in a moment.
/// Of a house or tower out of sight one sees from the first bite on which it is, and how much is left of it. An upright window tells only of that, and of the last enemies when nobody else is seen.
/// Of who takes the keep's light out of sight one sees the face, and what that has cost. A press on a mark sends the hero there.
/// </summary>
public sealed class FrontMarkers : BattleListener
{
    const string marker = "GamePlay/Hud/front_marker";

    /// <summary>World units around their middle in which enemies are one crowd, and the part of it at which two crowds become one; seconds from one look to the next, and for which a blow counts; units beyond the edge from which somebody is seen, and seconds until he is missed.</summary>
    const float together = 10, meets = .9f, look = .25f, recent = 2.5f, peeks = .6f, lost = .5f;

    /// <summary>The part of an upright window, from above, in which banners lie over the buildings.</summary>
    internal const float banners = .13f;

    /// <summary>So many are at a house so many seconds later: that is told before they strike, since some need no longer than that to tear it down.</summary>
    const int crowd = 4;
    const float ahead = 4;

    /// <summary>Another house of the same crowd takes the place of the first when it has so much less of its health: not with each bite.</summary>
    const float clearly = .15f;

    /// <summary>So near to a house one guards it, and so near to it the hero or a soldier sees for himself what happens there.</summary>
    const float guard = 3, sight = 7;

    /// <summary>More crowds than that would only confuse.</summary>
    const int most = 3;

    /// <summary>A crowd out of sight, or the part of one that is seen.</summary>
    public sealed class Front
    {
        public Vector2 Centre, Struck;
        public int Leader { get; private set; }
        public int Count { get; private set; }
        readonly Dictionary<int, int> kinds = [];

        internal void Clear()
        {
            (Sum, Count, Leader, Threat) = (default, 0, 0, 0);
            kinds.Clear();
        }

        /// <summary>The face of the largest part stands for all. A boss comes once: beside a number it is that of others.</summary>
        internal void Add(int kind, int more = 1)
        {
            Count += more;
            kinds[kind] = kinds.GetValueOrDefault(kind) + more;
            if (Leader == 0 || U.IsBoss(Leader) || !U.IsBoss(kind) && kinds[kind] > kinds[Leader]) Leader = kind;
        }

        internal void Add(Front late)
        {
            foreach (var (kind, more) in late.kinds) Add(kind, more);
        }

        /// <summary>How far the first of them are from what they will strike next.</summary>
        internal float Away;

        /// <summary>It has been heard that they come to houses that nobody guards.</summary>
        bool isHeard;

        /// <summary>The last moment in which somebody of it was seen.</summary>
        public double Seen = Time.Now;
        public double StruckAt = double.NegativeInfinity;

        internal Vector2 Sum;

        BuildingDataContainer? prey;
        bool isBitten;

        /// <summary>The house or tower that they beat, or will in a moment.</summary>
        public BuildingDataContainer? Prey => IsHit && prey is { IsStanding: true } ? prey : null;

        /// <summary>How much is left of it.</summary>
        public float Left => Prey is { } house ? house.CurrentHealth / house.MaxHealth : 1;

        /// <summary>The player would not see it go, and is told.</summary>
        public bool IsAlarm { get; internal set; }

        /// <summary>To there its mark leads.</summary>
        internal Vector2 Place => IsAlarm ? Struck : Centre;

        /// <summary>They do what others do who have joined them.</summary>
        internal void Follow(Front late) => (prey, isBitten, Struck, StruckAt, thief, taken) = (late.prey, late.isBitten, late.Struck, late.StruckAt, late.thief, late.taken);

        /// <summary>They beat a building, or will in a moment. Whoever bites counts more than who only comes, and a house more than a fence.</summary>
        internal void Strike(BuildingDataContainer building, bool bites)
        {
            if (IsAtKeep) return;
            // fences are there to be hit
            var isHouse = building.IsHouse();
            if (building != prey && Prey != null && (!isHouse || isBitten && (!bites || building.CurrentHealth / building.MaxHealth > Left - clearly))) return;
            (prey, isBitten, Struck, StruckAt) = (isHouse ? building : null, bites, building.UnitTransform.Position, Time.Now);
        }

        /// <summary>What those who walk straight to the keep would take of it.</summary>
        internal float Threat;

        /// <summary>Who takes the keep's light, and which part of it they have taken together.</summary>
        int thief;
        float taken;

        bool IsAtKeep => Prey != null && Prey == BattleManager.mainBuilding;

        /// <summary>What they have taken of the keep, in hundredths, until they let it be.</summary>
        public int Cost => IsAtKeep ? (int)MathF.Round(100 * taken) : 0;

        /// <summary>Whose face stands for them.</summary>
        public int Face => Cost > 0 ? thief : Leader;

        /// <summary>The keep matters more than any house.</summary>
        internal void Rob(BuildingDataContainer keep, int by, float part)
        {
            (thief, taken) = (by, IsAtKeep ? taken + part : part);
            (prey, isBitten, Struck, StruckAt) = (keep, true, keep.UnitTransform.Position, Time.Now);
        }

        /// <summary>Something falls there, or will before long.</summary>
        public bool IsGrave => IsHit || Threat >= KeepThreat.Heavy;

        /// <summary>Whoever steps out of the picture for a moment is not lost.</summary>
        public bool IsHidden => Time.Now > Seen + lost;

        public bool IsHit => Time.Now < StruckAt + recent;

        /// <summary>The bell rings once for each crowd; the keep has one of its own.</summary>
        internal bool Rings() => !IsAtKeep && !isHeard && (isHeard = !IsNear(BattleManager.mainHero) && !BattleManager.allyList.Exists(IsNear));
        bool IsNear(UnitBattleInterface? guard) => !BattleManager.IsDie(guard) && Vector2.Distance(guard.UnitTransform.Position, Struck) < sight;

        /// <summary>
        /// Sends the hero after who is the nearest to what they hit, or to the keep. Behind him he would leave others to their work, and never does he ride past
        /// the house that they hit.
        /// </summary>
        public void Meet()
        {
            var guards = IsHit ? Struck : BattleManager.mainBuilding?.UnitTransform.Position ?? Centre;
            var nearest = BattleManager.enemyList.FindAll(enemy => Vector2.Distance(enemy.UnitTransform.Position, Centre) < together).MinBy(enemy => Vector2.Distance(enemy.UnitTransform.Position, guards));
            if (nearest == null) Joystick.RideTo(Centre);
            else if (IsHit && Vector2.Distance(nearest.UnitTransform.Position, Struck) is > guard and var far) Joystick.RideTo(Vector2.Lerp(Struck, nearest.UnitTransform.Position, guard / far));
            else Joystick.Hunt(nearest);
        }
    }

    /// <summary>The alarm of the keep.</summary>
    [Field(Required = true)] public Element banner = null!;

    readonly List<Front> fronts = [];
    readonly List<FrontMarker> markers = [];
    double next;

    /// <summary>The one crowd to which the hero is called. All others are only told of.</summary>
    Front? called;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.BuildingHurt, Struck);
        Hear(EventName.GamePlay.FinishNight, Clear);
        Hear(EventName.GamePlay.Win, Clear);
        Hear(EventName.GamePlay.Lose, Clear);
    }

    /// <summary>All are made at once, in any window: a battle is the same whatever is seen of it, down to the numbers of its units.</summary>
    public override void OnStart()
    {
        for (var i = 0; i < most; i++)
        {
            if (Assets.Load<Template>(marker)?.Create<FrontMarker>(Object) is not { } mark) return;
            mark.Object.SetActive(false);
            markers.Add(mark);
        }
    }

    void Clear()
    {
        fronts.Clear();
        foreach (var mark in markers) mark.SetData(null);
    }

    void Struck(TakeDamageBaseDelivery hit)
    {
        if (hit.defender is not BuildingDataContainer building || Nearest((hit.GetAttacker() ?? building).UnitTransform.Position) is not { } front) return;
        if (building == BattleManager.mainBuilding && hit.GetAttacker() is { } thief) front.Rob(building, thief.UnitId, hit.finalDamage / building.MaxHealth);
        else front.Strike(building, bites: true);
    }

    /// <summary>The hero is called to somebody else, or nothing matters but the keep.</summary>
    bool HasToWait(Front front) => front != called && (called is { IsGrave: true } || Siege.IsOn && front.IsHit);

    /// <summary>Who sees the crowd, or the house that it is after, needs no mark on them; and upright there is no room for others beside an alarm.</summary>
    bool IsTold(Front front) => !HasToWait(front) && (!Siege.Leads || !U.IsBoss(front.Leader) || front.IsHit) && (Wide.IsNow ? front.IsAlarm || front.IsHidden
        : !banner.IsActive && (front.IsAlarm || !Places.Has(Floats.Alarm) && !fronts.Exists(static other => other.IsAlarm) && (front.IsHit && !IsClear(front.Struck) && !IsClear(front.Centre) || BattleManager.IsSpawnEnemySuccess && fronts.TrueForAll(static front => front.IsHidden))));

    /// <summary>The player sees for himself what happens there.</summary>
    internal static bool IsSeen(Vector2 place) => Wide.IsNow ? Camera.Sees(place) : IsClear(place);

    /// <summary>It is in the picture, and below no banner.</summary>
    internal static bool IsClear(Vector2 place) => Camera.Sees(place) && Camera.ToWindow(place).Y > Screen.Size.Y * banners;

    Front? Nearest(Vector2 place, float within = together)
    {
        Front? best = null;
        foreach (var front in fronts)
            if (Vector2.Distance(front.Centre, place) is var away && away < within) (best, within) = (front, away);
        return best;
    }

    public override void OnLateFrame()
    {
        if (Time.Now >= next)
        {
            next = Time.Now + look;
            if (BattleManager.IsNight && !ModeService.IsShowBattleResult) Count();
            else if (fronts.Count > 0) Clear();
        }
        foreach (var mark in markers) if (mark.Front != null) mark.Place(mark.Front);
        // nobody aims any more at what lies below another one
        foreach (var mark in markers) if (mark.IsLeaving && IsCovered(mark)) mark.SetData(null);
    }

    bool IsCovered(FrontMarker mark) => markers.Exists(other => other is { Front: not null, IsLeaving: false } && other.OnWindow.Overlaps(mark.OnWindow));

    void Count()
    {
        foreach (var front in fronts) front.Clear();
        foreach (var enemy in BattleManager.enemyList)
        {
            if (enemy.IsWatching) continue;
            var place = enemy.UnitTransform.Position;
            var front = Nearest(place);
            if (front == null) fronts.Add(front = new() { Centre = place });
            front.Sum += place;
            front.Add(enemy.UnitId);
            if (enemy.UnitId.Is(UnitTag.BaseDestroyer)) front.Threat += KeepThreat.Of(enemy);
            if (Wide.IsNow ? Camera.Sees(place, peeks) : IsClear(place)) front.Seen = Time.Now;
        }
        fronts.RemoveAll(static front => front.Count == 0);
        foreach (var front in fronts) front.Centre = front.Sum / front.Count;
        for (var i = fronts.Count - 1; i > 0; i--) if (Joins(fronts[i], i)) fronts.RemoveAt(i);
        LookAhead();
        Alarm();
        Show();
    }

    void LookAhead()
    {
        foreach (var front in fronts) front.Away = front.IsHit ? 0 : float.MaxValue;
        foreach (var house in BuildingService.buildingDict.Values)
        {
            var place = house.UnitTransform.Position;
            if (!house.IsStanding || !house.IsHouse() || !Wide.IsNow && IsClear(place)) continue;
            // the first of a long crowd are there long before its middle
            var (count, first, least) = (0, place, float.MaxValue);
            foreach (var enemy in BattleManager.enemyList)
            {
                var away = Vector2.Distance(place, enemy.UnitTransform.Position);
                if (enemy.IsWatching || away >= ahead * enemy.GetStat(RPGStatType.MoveSpeed)) continue;
                count++;
                if (away < least) (first, least) = (enemy.UnitTransform.Position, away);
            }
            if (count < crowd || Nearest(first) is not { } front || least >= front.Away) continue;
            front.Away = least;
            front.Strike(house, bites: false);
        }
    }

    /// <summary>Of all houses that are beaten out of sight one is told of: that to which he is called, or which falls first.</summary>
    void Alarm()
    {
        var worst = fronts.FindAll(static front => front.Prey != null && !IsSeen(front.Struck)).MinBy(front => (front.Cost == 0, front != called, front.Left));
        foreach (var front in fronts) front.IsAlarm = front == worst;
    }

    /// <summary>Crowds that have met are one from now on.</summary>
    bool Joins(Front late, int others)
    {
        for (var i = 0; i < others; i++)
        {
            var front = fronts[i];
            if (Vector2.Distance(front.Centre, late.Centre) > together * meets) continue;
            front.Add(late);
            (front.Sum, front.Threat, front.Seen) = (front.Sum + late.Sum, front.Threat + late.Threat, Math.Max(front.Seen, late.Seen));
            front.Centre = front.Sum / front.Count;
            if (late.StruckAt > front.StruckAt) front.Follow(late);
            return true;
        }
        return false;
    }

    /// <summary>Each crowd keeps its mark as long as it has one.</summary>
    void Show()
    {
        foreach (var mark in markers)
            if (mark.Front is not { } told) continue;
            else if (!fronts.Contains(told)) mark.SetData(null);
            else if (!IsTold(told)) mark.Leave();
        foreach (var front in fronts) if (front.IsAlarm && IsTold(front)) (Find(front) ?? Find(null) ?? markers.Find(static mark => mark.Front is { IsAlarm: false }))?.SetData(front);
        foreach (var front in fronts) if (!front.IsAlarm && IsTold(front)) (Find(front) ?? Find(null))?.SetData(front);
        called = Gravest();
        foreach (var mark in markers) mark.IsCalling = mark.Front == called;
    }

    /// <summary>To whom arrows lead the hero out of the picture; nobody beside a boss, during a trick, or while he defends the keep; or else to those of whom the banner tells, or where something falls first, until it is over there.</summary>
    Front? Gravest()
    {
        if (BattleManager.mainHero?.Unit.Get<WayToFight>()?.Fight?.UnitTransform.Position is { } fight) return IsSeen(fight) ? null : Nearest(fight);
        if (Siege.Leads || BossTrick.HoldsHero || BattleManager.IsBossThere) return null;
        if (Siege.Next?.UnitTransform.Position is { } threat) return IsSeen(threat) ? null : Nearest(threat);
        return called is { IsGrave: true } && Find(called) != null ? called
            : markers.FindAll(static mark => mark.Front is { IsGrave: true }).MinBy(static mark => (mark.Front!.Cost == 0, !mark.Front.IsAlarm, mark.Front.Left))?.Front;
    }

    FrontMarker? Find(Front? front)
    {
        foreach (var mark in markers) if (mark.Front == front) return mark;
        return null;
    }
}

/// <summary>One crowd out of sight.</summary>
public sealed class FrontMarker() : EdgeMark(Floats.Crowd)
{
    [Field(Required = true)] public Text number = null!;
    [Field(Required = true)] public Element alarm = null!;
    [Field(Required = true)] public Image icon = null!;

    /// <summary>The house that they beat, below them, with what is left of it; and how high the mark is with that.</summary>
    [Field(Required = true)] public Image prey = null!;
    [Field(Required = true)] public HPBarController health = null!;
    [Field] public float tall;
    float low;

    const float follows = 3;

    /// <summary>Seconds in which it fades where it lies when nobody needs it any more: somebody may be aiming at it, and for so long he surely is.</summary>
    const float lingers = 1.3f, aimed = .5f;

    /// <summary>How large it gets, and for how many seconds, when it calls somebody.</summary>
    const float swells = 1.5f, swellsFor = .6f;

    const float faint = .45f;

    Vector2 shown;
    double? left;

    /// <summary>Of whom it told last.</summary>
    FrontMarkers.Front? meant;

    (int Count, int Face, int Cost, BuildingDataContainer? House) written;

    /// <summary>Of whom it tells; it is gone while there is nobody.</summary>
    public FrontMarkers.Front? Front { get; private set; }

    public override void OnCreate()
    {
        (place.Stays, low) = (stays, height);
        // it moves with the land, and may be gone before the finger is
        Touch.Down = _ => { meant?.Meet(); };
        // who is hurt wants to where he sees nobody, and not to whom one tells that fades
        Touch.Wants = _ => left is not { } since || Time.Now < since + aimed || BattleManager.mainHero is { } hero && !SeenEnemies.IsHurt(hero);
    }

    /// <summary>Right above the hero it would lie where one looks for him: so far beside him it keeps, but not so far that it would have to go when he rides past below it.</summary>
    const float beside = stays / 2 - 10;

    static Vector2 BesideHero(Vector2 at)
    {
        if (BattleManager.mainHero is not { } rider || at.X - Camera.ToWindow(rider.UnitTransform.Position).X / Screen.Scale is var way && MathF.Abs(way) >= beside) return at;
        return at with { X = at.X - way + (way < 0 ? -beside : beside) };
    }

    public bool IsLeaving => left != null;

    /// <summary>The hero is wanted there, and nowhere else.</summary>
    public bool IsCalling { get => !IsQuiet; set => IsQuiet = !value; }

    /// <summary>The player sees for himself of whom it tells.</summary>
    public void Leave()
    {
        left ??= Time.Now;
        if (Time.Now >= left + lingers) SetData(null);
    }

    public void SetData(FrontMarkers.Front? front)
    {
        (left, meant) = (null, front ?? meant);
        if (Front != front)
        {
            (Front, opacity) = (front, 0);
            place.Forget();
            Object.SetActive(front != null);
            if (front != null) shown = front.Place;
        }
        var house = front is { IsAlarm: true } ? front.Prey : null;
        if (front == null || (front.Count, front.Face, front.Cost, house) == written) return;
        if (house != written.House)
        {
            foreach (var part in (ReadOnlySpan<Element>)[prey, health]) part.Object.SetActive(house != null);
            if (house != null) prey.picture = $"{BuildingService.GetIconBuildingPath()}{house.UnitId}_{house.Level - 1}";
            health.ResetValue();
            height = house != null ? tall : low;
            // of the keep, and of all beside a boss, others tell
            if (house != null && house != BattleManager.mainBuilding && !BattleManager.IsBossThere) BossWords.Cry(Texts.Get("battle", "houses_cry", Texts.Get("building", $"building_name_{house.UnitId}")), () => front.IsAlarm);
        }
        written = (front.Count, front.Face, front.Cost, house);
        (number.text, icon.picture) = (front.Cost > 0 ? $"−{U.FormatPercent(front.Cost / 100.0)}" : $"×{front.Count}", $"Graphics/IconEnemy/unit_{front.Face}");
    }

    /// <summary>When the picture last showed somebody far from the hero, and seconds in which it comes back: until then nobody knows where he will be seen.</summary>
    double elsewhere = double.MinValue;
    const float back = 1;

    public void Place(FrontMarkers.Front front)
    {
        if (CameraFollow.Instance is { isElsewhere: true }) elsewhere = Time.UnscaledNow;
        if (Time.UnscaledNow < elsewhere + back)
        {
            place.Forget();
            opacity = 0;
            return;
        }
        if (left is { } since)
        {
            opacity = Math.Min(opacity, 1 - (float)(Time.Now - since) / lingers);
            return;
        }
        health.UpdateValue(front.Left);
        shown += (front.Place - shown) * Math.Min(1, Time.UnscaledDelta * follows);
        var at = Camera.ToWindow(shown) / Screen.Scale;
        // upright there is no room between the banners
        Lie(Wide.IsNow ? BesideHero(at) : at with { Y = Math.Max(at.Y, Ui.Size.Y * FrontMarkers.banners + Inside.Size.Y) }, at);
        // whom a boss keeps busy can't go there
        opacity = BossTrick.HoldsHero ? place.Seen * faint : place.Seen;
        if ((front.IsGrave && IsCalling ? "main=red" : "main=violet") is var colour && colours != colour) colours = colour;
        var isAlarm = front.IsHit && IsCalling;
        if (alarm.Object.ActiveSelf == isAlarm) return;
        alarm.Object.SetActive(isAlarm);
        if (!isAlarm || !front.Rings()) return;
        SoundManager.PlaySoundGamePlay("houses_attacked");
        Object.Swell(swells, swellsFor);
    }
}

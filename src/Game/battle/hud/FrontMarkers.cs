namespace Lanternhold;

/// <summary>
/// A wide window stays near the hero's fight. Where else enemies are, it tells by night at its edge: whom most of them are, how many there are, and in red that a building is hit there, or will be in a moment.
/// Of a house or tower out of sight one sees from the first bite on which it is, and how much is left of it. An upright window tells only of that, and of the last enemies when nobody else is seen.
/// Of who takes the keep's light out of sight one sees the face, and what that has cost. A press on a mark sends the hero there.
/// </summary>
public sealed class FrontMarkers : BattleListener
{
    const string marker = "GamePlay/Hud/front_marker";

    /// <summary>Seconds from one look to the next, and the part of <see cref="Front.Reach"/> at which two crowds become one.</summary>
    const float look = .25f, meets = .9f;

    /// <summary>The part of an upright window, from above, in which banners lie over the buildings.</summary>
    internal const float banners = .13f;

    /// <summary>So many are at a house so many seconds later: that is told before they strike, since some need no longer than that to tear it down.</summary>
    const int crowd = 4;
    const float ahead = 4;

    /// <summary>More crowds than that would only confuse.</summary>
    const int most = 3;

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

    /// <summary>Who sees the crowd, or the house that it is after, needs no mark on them.</summary>
    bool IsTold(Front front)
    {
        if (HasToWait(front) || Siege.Leads && U.IsBoss(front.Leader) && !front.IsHit) return false;
        if (Wide.IsNow) return front.IsAlarm || front.IsHidden;
        // upright there is no room for others beside an alarm
        if (banner.IsActive) return false;
        if (front.IsAlarm) return true;
        if (Places.Has(Floats.Alarm) || fronts.Exists(static other => other.IsAlarm)) return false;
        return front.IsHit && !IsClear(front.Struck) && !IsClear(front.Centre) || BattleManager.IsSpawnEnemySuccess && fronts.TrueForAll(static front => front.IsHidden);
    }

    /// <summary>The player sees for himself what happens there.</summary>
    internal static bool IsSeen(Vector2 place) => Wide.IsNow ? Camera.Sees(place) : IsClear(place);

    /// <summary>It is in the picture, and below no banner.</summary>
    internal static bool IsClear(Vector2 place) => Camera.Sees(place) && Camera.ToWindow(place).Y > Screen.Size.Y * banners;

    Front? Nearest(Vector2 place, float within = Front.Reach)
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
            var front = Nearest(enemy.UnitTransform.Position);
            if (front == null) fronts.Add(front = new(enemy.UnitTransform.Position));
            front.Add(enemy);
        }
        fronts.RemoveAll(static front => front.Count == 0);
        foreach (var front in fronts) front.FindCentre();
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
                if (enemy.IsWatching || away >= ahead * enemy.GetStat(RPGStatType.MoveSpeed) || enemy.UnitId.Is(UnitTag.BaseDestroyer) && house != BattleManager.mainBuilding) continue;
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

    /// <summary>It has met one of the first so many.</summary>
    bool Joins(Front late, int others)
    {
        for (var i = 0; i < others; i++)
        {
            if (Vector2.Distance(fronts[i].Centre, late.Centre) > Front.Reach * meets) continue;
            fronts[i].Join(late);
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
        if (TwoRoads.IsOpen || Siege.Leads || BossTrick.HoldsHero || BattleManager.IsBossThere) return null;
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

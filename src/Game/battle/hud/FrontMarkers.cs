namespace Lanternhold;

/// <summary>
/// A wide window stays near the hero's fight. Where else enemies are, it tells by night at its edge: who leads them, how many there are, and in red that something of the player's is hit there.
/// A press on a mark sends the hero there.
/// </summary>
public sealed class FrontMarkers : BattleListener
{
    const string marker = "GamePlay/Hud/front_marker";

    /// <summary>World units around their middle in which enemies are one crowd, and the part of it at which two crowds become one; seconds from one look to the next, and for which a blow counts.</summary>
    const float together = 8, meets = .8f, look = .25f, recent = 2.5f;

    /// <summary>More crowds than that would only confuse.</summary>
    const int most = 3;

    /// <summary>A crowd out of sight, or the part of one that is seen.</summary>
    public sealed class Front
    {
        public Vector2 Centre, Struck;
        public int Leader, Count;
        public double StruckAt = double.NegativeInfinity;

        // while it is counted anew
        internal Vector2 Sum;
        internal int Counted, Found;
        internal bool IsSeen;

        public bool IsHit => Time.Now < StruckAt + recent;

        /// <summary>Where help is needed.</summary>
        public Vector2 Goal => IsHit ? Struck : Centre;
    }

    readonly List<Front> fronts = [], shown = [];
    readonly List<FrontMarker> markers = [];
    WaveMarkers? waves;
    double next;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.Struck, Struck);
        Hear(EventName.GamePlay.FinishNight, Clear);
        Hear(EventName.GamePlay.Win, Clear);
        Hear(EventName.GamePlay.Lose, Clear);
    }

    /// <summary>All are made at once, in any window: a battle is the same whatever is seen of it, down to the numbers of its units.</summary>
    public override void OnStart()
    {
        waves = Scenes.Find<WaveMarkers>();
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
        Show();
    }

    /// <summary>The hero's own wounds are felt without a mark.</summary>
    void Struck(TakeDamageBaseDelivery hit)
    {
        if (hit.defender is EnemyDataContainer or HeroDataContainer) return;
        var place = hit.defender.UnitTransform.Position;
        if (Nearest(place) is { } front) (front.Struck, front.StruckAt) = (place, Time.Now);
    }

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
            if (Wide.IsNow && BattleManager.IsNight && !ModeService.IsShowBattleResult) Count();
            else if (fronts.Count > 0) Clear();
        }
        for (var i = 0; i < shown.Count; i++) markers[i].Place(shown[i], waves?.Ground);
    }

    void Count()
    {
        foreach (var front in fronts) (front.Sum, front.Counted, front.Found, front.IsSeen) = (default, 0, 0, false);
        foreach (var enemy in BattleManager.enemyList)
        {
            var place = enemy.UnitTransform.Position;
            var front = Nearest(place);
            if (front == null) fronts.Add(front = new() { Centre = place });
            front.Sum += place;
            front.Counted++;
            front.IsSeen |= Camera.ToViewport(place) is { X: > 0 and < 1, Y: > 0 and < 1 };
            if (front.Found == 0 || U.IsBoss(enemy.UnitId)) front.Found = enemy.UnitId;
        }
        fronts.RemoveAll(static front => front.Counted == 0);
        foreach (var front in fronts) front.Centre = front.Sum / front.Counted;
        for (var i = fronts.Count - 1; i > 0; i--) if (Joins(fronts[i], i)) fronts.RemoveAt(i);
        Show();
    }

    /// <summary>Crowds that have met are one from now on.</summary>
    bool Joins(Front late, int others)
    {
        for (var i = 0; i < others; i++)
        {
            var front = fronts[i];
            if (Vector2.Distance(front.Centre, late.Centre) > together * meets) continue;
            (front.Sum, front.Counted, front.IsSeen) = (front.Sum + late.Sum, front.Counted + late.Counted, front.IsSeen || late.IsSeen);
            front.Centre = front.Sum / front.Counted;
            if (U.IsBoss(late.Found)) front.Found = late.Found;
            if (late.StruckAt > front.StruckAt) (front.Struck, front.StruckAt) = (late.Struck, late.StruckAt);
            return true;
        }
        return false;
    }

    /// <summary>Marks are only written anew where something has changed.</summary>
    void Show()
    {
        var isSame = true;
        var count = 0;
        foreach (var front in fronts)
        {
            if (front.IsSeen || count == markers.Count) continue;
            isSame &= count < shown.Count && shown[count] == front && front.Count == front.Counted && front.Leader == front.Found;
            (front.Count, front.Leader) = (front.Counted, front.Found);
            if (count < shown.Count) shown[count] = front;
            else shown.Add(front);
            count++;
        }
        if (isSame && count == shown.Count) return;
        shown.RemoveRange(count, shown.Count - count);
        for (var i = 0; i < markers.Count; i++)
        {
            markers[i].Object.SetActive(i < count);
            if (i < count) markers[i].SetData(shown[i]);
        }
    }
}

/// <summary>One crowd out of sight.</summary>
public sealed class FrontMarker : Panel
{
    [Field(Required = true)] public Text number = null!;
    [Field(Required = true)] public Element arrow = null!, alarm = null!;
    [Field(Required = true)] public Image icon = null!;

    const float appears = 5;

    Aside aside;
    FrontMarkers.Front? front;

    public override void OnCreate() => Touch.Click = _ => { if (front != null) Joystick.RideTo(front.Goal); };

    public void SetData(FrontMarkers.Front front)
    {
        if (this.front != front) (this.front, opacity, aside) = (front, 0, default);
        number.text = front.Count.ToString();
        icon.picture = $"Graphics/IconEnemy/unit_{front.Leader}";
    }

    /// <summary>Lies near the edge of the screen, on the way there.</summary>
    public void Place(FrontMarkers.Front front, FreeGround? ground)
    {
        var (half, at) = (Inside.Size / 2, Camera.ToWindow(front.Goal) / Screen.Scale);
        var lies = ground?.Lay(at, half, ref aside) ?? at;
        WindowPosition = lies * Screen.Scale;
        opacity = Math.Min(1, opacity + Time.UnscaledDelta * appears);
        if (alarm.Object.ActiveSelf != front.IsHit)
        {
            alarm.Object.SetActive(front.IsHit);
            colours = front.IsHit ? "main=red" : "main=violet";
        }
        if (at == lies) return;
        var way = Vector2.Normalize(at - lies);
        arrow.Object.LocalPosition = way * (half + new Vector2(14));
        arrow.Object.LocalRotation = MathF.Atan2(-way.Y, way.X) * (180 / MathF.PI);
    }
}

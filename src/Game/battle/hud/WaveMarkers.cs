namespace Lanternhold;

/// <summary>Shows by day, and by night until all of them have come, who is still to come from where and when: at that place, or at the edge of the screen on the way to it.</summary>
public sealed class WaveMarkers : BattleListener
{
    const string marker = "GamePlay/Hud/wave_marker";

    /// <summary>Is pressed, and shows more than they do; none on the small map itself.</summary>
    [Field] public Element? map;

    RoadPlaces? places;
    Lookout? lookout;
    List<IndicatorCluster> coming = [];
    internal readonly List<WaveMarker> markers = [];
    bool isStale = true;

    /// <summary>A card, a stranger or luck may keep some at home, and soldiers may be sent to a road: seconds from one count to the next, and while theirs run down, how many guests there were, on which roads soldiers stand, a bit for each, and the seconds that are read by night.</summary>
    const float recount = .5f, hurried = .1f;
    double next;
    (int Guests, int Held, int Seconds) counted;

    /// <summary>What is said of a road for so many seconds, each once a battle: that nobody on the way stops them, and that nothing fights there, once more on the last day.</summary>
    const float reads = 6;
    readonly HashSet<string> said = [];
    double silent;

    /// <summary>The first road of which each is true; -1 for none.</summary>
    int straight = -1, alone = -1;

    /// <summary>Beside its list something is offered about a road, which says that, too.</summary>
    internal Predicate<IndicatorCluster>? IsOffered { get; set; }

    /// <summary>A place beside its list for a sign of that size, once the picture of the hold is there: the sign keeps it until it is released.</summary>
    internal Rect? Keep(Element sign, IndicatorCluster road, Vector2[] sizes, Vector2 about)
    {
        if (!Lookout.IsStill) return null;
        Rests(road);
        return places!.Keep(sign, road, sizes, about);
    }

    internal void Release(Element sign) => places?.Release(sign);

    /// <summary>A road's own, for all that belongs to it and may lie apart.</summary>
    static readonly string[] colours = ["blue", "orange", "teal", "pink"];
    static string ColourOf(IndicatorCluster road) => colours[(EnemyIndicatorService.NumberOf(road) - 1) % colours.Length];
    internal static string ColoursOf(IndicatorCluster road) => $"main={ColourOf(road)}";
    internal static Tint TintOf(IndicatorCluster road) => Tint.Parse(Pictures.Palette.Ramps[ColourOf(road)][1]);

    public override void OnCreate()
    {
        foreach (var name in (ReadOnlySpan<EventId>)[EventName.GamePlay.IndicatorShow, EventName.GamePlay.IndicatorFinish, EventName.GamePlay.StartNight, EventName.GamePlay.FinishNight,
            EventName.GamePlay.Win, EventName.GamePlay.Lose, EventName.GamePlay.Building.BuildOrUpgradeSuccess])
            Hear(name, Renew);
        Screen.Resized += Renew;
    }

    public override void OnDestroy()
    {
        Screen.Resized -= Renew;
        base.OnDestroy();
    }

    void Renew() => isStale = true;

    RoadPlace Rests(IndicatorCluster road) => (places ??= new(Scenes.Find<HudRoom>()!)).Of(road, (lookout ??= Scenes.Find<Lookout>()!).Hold);

    /// <summary>The middle of its place while the picture of the hold is there: who builds sees all the same who will come, beside the sheet, and beside himself where he stands still.</summary>
    (Vector2 Middle, float Scale)? Rests(IndicatorCluster road, Vector2 size)
    {
        if (map == null || !Lookout.IsStill) return null;
        var own = Rests(road).For(size);
        return places!.Now(own, UILoader.TopModal is PickStraitManager open ? SheetPlace.Of(open) : default, road, size);
    }

    public override void OnLateFrame()
    {
        if (isStale || Time.UnscaledNow >= next && Count() != counted) Refresh();
        // the small map has its own
        if (Get<Element>()!.Parent is { opacity: 0 }) return;
        var isPressed = map != null && ScreenEnemyWaveInfo.IsTold;
        for (var i = 0; i < coming.Count; i++)
        {
            if (map != null && WaveMarker.IsSmall) markers[i].Place(map.OnWindow, i, coming.Count);
            else markers[i].Place(coming[i].centerPosition, Rests(coming[i], markers[i].Inside.Size));
            if (!isPressed || markers[i].opacity < 1) continue;
            SeenButtons.Look(markers[i]);
            RoadFeet.Point(markers[i], coming[i], ModeService.CenterPoint);
        }
        if (!isPressed || BattleDay.IsTelling || !UILoader.IsNoModalShowed() || Places.Has(Floats.Notice)) return;
        // on the last day that is read as long as there is silver for it
        if (ModeService.IsMaxWave() && LastNight.IsUnspent && Say("no_guard_now", alone)) markers[alone].alone.Object.Swell(1.5f, .8f);
        // red runs there on the small map
        Say("straight_to_keep", straight, map);
        Say("no_guard", alone);
    }

    bool Say(string what, int road, Element? about = null)
    {
        if (road < 0 || Time.UnscaledNow < silent || !markers[road].IsStill || !said.Add(what) || IsOffered?.Invoke(coming[road]) == true) return false;
        silent = Time.UnscaledNow + reads;
        // there may be no room right beside it
        TooltipView.Show(about is { IsActive: true } ? about : markers[road], Words(what, coming[road]), "", reads);
        return true;
    }

    internal static string Words(string what, IndicatorCluster road) => LastNight.From(Way(road)) is var from ? Texts.Get("battle", what, char.ToUpper(from[0]) + from[1..]) : "";

    /// <summary>From the keep to where they come from.</summary>
    internal static Vector2 Way(IndicatorCluster road) => road.centerPosition - ModeService.CenterPoint;

    (int, int, int) Count()
    {
        next = Time.UnscaledNow + (EmptyRoad.RunsDown ? hurried : recount);
        var (guests, held, seconds) = (0, 0, 0);
        foreach (var road in coming) (guests, held, seconds) = (guests + road.Guests, 2 * held + (Sentries.HasSoldiers(road) ? 1 : 0), seconds + road.Next);
        return (guests, held, seconds);
    }

    void Refresh()
    {
        isStale = false;
        coming = ModeService.IsShowBattleResult || !ModeService.CheckCondition(ModeCondition.ShowEnemyIndicator) ? [] : EnemyIndicatorService.ToCome;
        Get<Element>()!.Fill<WaveMarker, IndicatorCluster>(marker, coming, (mark, cluster) =>
            {
                mark.SetData(cluster, Rests(cluster).Room.Width);
                // on the small map the ground below is what is pressed
                if (!(mark.blocks = map != null)) return;
                foreach (var part in (ReadOnlySpan<Element>)[mark, mark.corner, mark.alone])
                {
                    part.Touch.Click = part == mark.alone ? _ => TooltipView.Show(part, mark.why.title, "", TooltipView.UntilPressed) : ScreenEnemyWaveInfo.Ask;
                    // and so it is where a mark is see-through, or has made room for something; presses of the night, from its fall on, are for the field, and those of the day for its signs
                    part.Touch.Wants = pixel => mark is { opacity: 1, IsStill: true } && places?.IsAside(cluster) != true && ScreenEnemyWaveInfo.IsTold && !PressedThings.IsSign(pixel);
                }
            });
        markers.Clear();
        Object.GetAll(into: markers);
        counted = Count();
        straight = coming.FindIndex(static road => road.IsStraight);
        alone = coming.FindIndex(static road => Sentries.IsGap(road));
    }
}

/// <summary>Who comes from one direction: a picture and a number for each kind, and when. A press tells more about all of them.</summary>
public sealed class WaveMarker() : EdgeMark(Floats.Forecast)
{
    const float edge = 12;

    /// <summary>For each kind, larger in an upright window, which is looked at on a small screen; a boss, with his name, takes the place of two.</summary>
    static float Step => Wide.IsNow ? 78 : 92;

    /// <summary>So much of its place each kind keeps at the least, where many share one list.</summary>
    const float closest = .5f;

    /// <summary>Who comes later matters to nobody whom a boss keeps busy.</summary>
    const float faint = .35f;

    [Field(Required = true)] public Element icons = null!;
    [Field(Required = true)] public Text order = null!;

    /// <summary>Sticks out over its edge, with their number.</summary>
    [Field(Required = true)] public Panel corner = null!;

    /// <summary>How many seconds after nightfall the first of them are there, by day where others come by another road; and by night in how many the next.</summary>
    [Field(Required = true)] public Panel wait = null!;
    [Field(Required = true)] public Text seconds = null!;

    /// <summary>Nothing that fights stands on their side of the keep or beside their way, while others are guarded; who points at it, or presses it, reads that.</summary>
    [Field(Required = true)] public Element alone = null!;
    [Field(Required = true)] public Tooltip why = null!;

    IndicatorCluster? told;

    /// <summary>By night, when the picture moves, it lies at its edge, so far in at most, or is away: it would slide over the keep.</summary>
    const float rim = 150;
    bool IsAstray => BattleManager.IsNight && Rect.Between(new(rim * Screen.Scale), Screen.Size - new Vector2(rim * Screen.Scale)).Contains(OnWindow.Centre);

    /// <summary>By night an upright window has them on its bar, where they lie over nobody: each has one picture, of those who matter most of all who are still to come.</summary>
    internal static bool IsSmall => BattleManager.IsNight && !Wide.IsNow;

    /// <summary>So much room is there, each takes so much of it at most, and has tags on both sides.</summary>
    const float bar = 294, most = 130, tags = 28;

    /// <summary>One after the other beside the small map.</summary>
    internal void Place(Rect map, int road, int roads)
    {
        var own = Math.Min(most, bar / roads);
        Object.LocalScale = new(own / (width + tags));
        arrow.Object.SetActive(false);
        WindowPosition += new Vector2(map.Right + (road + .5f) * own * Screen.Scale, map.Centre.Y) - OnWindow.Centre;
        opacity = 1;
    }

    /// <summary>For so many kinds a list looks for room, unless a night of its road needs more.</summary>
    internal const int Most = 6;

    /// <summary>What a list of so many takes.</summary>
    internal static Vector2 SizeOf(int kinds) => new(kinds * Step + 2 * edge, Step + 2 * edge);

    /// <summary>How many kinds have room where these just fit.</summary>
    internal static int LeastFor(IEnumerable<int> enemies) => (int)MathF.Ceiling(enemies.Sum(Width) * closest / Step);

    /// <param name="widest">Whoever has no place on such a list is only counted.</param>
    public void SetData(IndicatorCluster cluster, float widest)
    {
        // it was the mark of others before, who lie elsewhere
        if (told != cluster) place.Forget();
        told = cluster;
        colours = corner.colours = wait.colours = WaveMarkers.ColoursOf(cluster);
        order.text = $"{EnemyIndicatorService.NumberOf(cluster)}";
        var next = cluster.Next;
        wait.Object.SetActive(BattleManager.IsNight ? next > 0 : EnemyIndicatorService.Waiting.Count > 1);
        seconds.text = BattleManager.IsNight ? $"{next}" : $"{cluster.GetIndicatorTime():0}";
        alone.Object.SetActive(Sentries.IsGap(cluster));
        why.title = WaveMarkers.Words("no_guard", cluster);
        var kinds = cluster.GenerateVisualElement(Step, 2 * Step);
        if (IsSmall) (kinds, widest) = ([.. kinds.OrderByDescending(static kind => kind.threat).Take(1)], SizeOf(1).X);
        var room = widest - 2 * edge;
        // rather all of them closer together than some without a picture
        var close = Math.Clamp(room / kinds.Sum(Width), closest, 1);
        var (count, taken) = (0, 0f);
        // one place is kept for all others
        while (count < kinds.Count && (count == 0 || taken + (Width(kinds[count]) + (count + 1 < kinds.Count ? Step : 0)) * close <= room + 1)) taken += Width(kinds[count++]) * close;
        if (count < kinds.Count && taken + Step * close <= room)
        {
            kinds = [.. kinds.Take(count), new() { spawnNumber = kinds.Skip(count).Sum(static kind => kind.All) }];
            taken += Step * close;
        }
        else kinds = kinds[..count];
        (width, height) = (taken + 2 * edge, SizeOf(1).Y);
        var left = -taken / 2;
        icons.Fill<WaveIcon, IndicatorClusterVisualElement>("GamePlay/Hud/wave_icon", kinds, (view, kind) =>
        {
            var own = Width(kind) * close;
            (view.x, view.width, view.height) = (left + own / 2, own - 4, Step - 4);
            left += own;
            view.Show(kind);
            if (!IsSmall && WaveIcon.IsAlone(kind)) view.Name(Texts.Get("unit", $"unit_{kind.enemyId}"));
        });
    }

    static float Width(IndicatorClusterVisualElement kind) => Width(kind.enemyId);
    static float Width(int enemy) => U.IsBoss(enemy) ? 2 * Step : Step;

    /// <param name="own">The middle of the place that is kept for it, and how large it is there.</param>
    internal void Place(Vector2 centre, (Vector2 Middle, float Scale)? own)
    {
        if (own is { Scale: 0 })
        {
            opacity = 0;
            return;
        }
        place.Scale = own?.Scale ?? 1;
        Object.LocalScale = new(place.Scale);
        var at = Camera.ToWindow(centre) / Screen.Scale;
        place.IsFixed = own != null;
        // upright the stick needs some places of the day as the night falls
        place.Stays = BattleManager.IsNight || Wide.IsNow && NightAndDayManager.Instance is { isStartNight: true } ? stays : 0;
        // it beckons
        Lie(own?.Middle ?? at, at, beckons: 5 * (float)Math.Sin(Time.UnscaledNow * 5));
        opacity = IsAstray ? 0 : place.Seen * (BattleManager.IsNight && BossTrick.HoldsHero ? faint : 1);
    }
}

public sealed class WaveIcon : Group
{
    /// <summary>A boss stands out from all others, with his name, and so does who is heavy for the keep.</summary>
    [Field(Required = true)] public Element box = null!;
    [Field(Required = true)] public Image picture = null!;
    [Field(Required = true)] public Text number = null!;

    /// <summary>Who comes with him, or out of him; or the keep, to which he walks past everybody.</summary>
    [Field(Required = true)] public Image company = null!;

    /// <summary>How high one line is, and two; where the picture is above them, so that its face is seen; and where a number stands, and a name, which keeps off the edge of its box.</summary>
    const float line = 34, lines = 54, above = -6, high = -56, foot = 4, inside = -5;

    /// <summary>How much is seen of those who matter little.</summary>
    const float minor = .45f;

    /// <summary>A boss who needs no number.</summary>
    internal static bool IsAlone(IndicatorClusterVisualElement kind) => kind.spawnNumber == 1 && U.IsBoss(kind.enemyId);

    public void Show(IndicatorClusterVisualElement kind)
    {
        var isBoss = U.IsBoss(kind.enemyId);
        (number.height, number.y, picture.y, opacity) = (line, foot, above, kind.isMinor ? minor : 1);
        box.Object.SetActive(isBoss || kind.threat >= KeepThreat.Heavy);
        (picture.picture, number.text) = kind.enemyId == 0 ? ("people", $"+{kind.spawnNumber}") : ($"Graphics/IconEnemy/unit_{kind.enemyId}", IsAlone(kind) ? "" : $"{kind.All}");
        var with = isBoss || Entourage.Friends(kind.enemyId) is not [var friend] ? 0 : friend;
        company.picture = with != 0 ? $"Graphics/IconEnemy/unit_{with}" : kind.enemyId.Is(UnitTag.BaseDestroyer) ? $"{BuildingService.GetIconBuildingPath()}{BattleManager.mainBuilding?.UnitId}_0" : "";
    }

    /// <summary>A long one takes two lines.</summary>
    public void Name(string boss)
    {
        (number.text, number.y) = (boss, inside);
        if (number.LineWidth * number.least > (width + number.width) * number.size) (number.height, picture.y) = (lines, high);
    }
}

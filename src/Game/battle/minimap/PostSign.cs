namespace Lanternhold;

/// <summary>
/// By day, beside the list of a road whose guests walk straight to the keep, or on which nobody fights: a press posts the soldiers there, and another one sends all home. Each squad has a face of its own,
/// which sends it alone. They get the same flags as if the hero had led them there and told them to stay. One road at a time is offered: nobody stands at two.
/// Another one does the same for houses to which guests go, in front of the first of them.
/// </summary>
public sealed class PostSign() : EdgeMark(Floats.Plots)
{
    /// <summary>Seconds from one look at the roads to the next; how far from the keep they stand, and how far from there a flag still belongs to that road.</summary>
    const float look = 1, outside = 8, around = 6;

    /// <summary>What a face takes, and what the sign has around them.</summary>
    const float step = 92, edge = 14, least = 340;

    /// <summary>Interface units, more than a window has: who presses one face after the other finds the next where he saw it.</summary>
    const float keeps = 4000;

    /// <summary>It is that for houses.</summary>
    [Field] public bool houses;

    [Field(Required = true)] public Text words = null!;
    [Field(Required = true)] public Row squads = null!;

    WaveMarkers lists = null!;
    readonly Listeners battle = new();
    IndicatorCluster? road;
    Vector2 post;
    double next;

    public override void OnCreate()
    {
        (opacity, place.Stays) = (0, keeps);
        Touch.Click = _ => Press(MiniMapService.GetListBuildingTroop());
        Touch.Wants = IsMeant;
        lists = Scenes.Find<WaveMarkers>()!;
        var others = lists.IsOffered;
        lists.IsOffered = one =>
        {
            Look();
            return one == road || others?.Invoke(one) == true;
        };
        battle.Add(EventName.GamePlay.FinishDay, () => Object.SetActive(false));
        battle.Add(EventName.GamePlay.StartDay, () => Object.SetActive(true));
        battle.Begin(EventGamePlayManager);
    }

    public override void OnDestroy()
    {
        battle.End();
        base.OnDestroy();
    }

    /// <summary>Nobody aims at it before he sees it.</summary>
    bool IsMeant(Vector2 pixel) => opacity == 1 && IsStill && !PressedThings.IsSign(pixel);

    static bool IsDay => ScreenEnemyWaveInfo.IsTold && !BattleDay.IsTelling && !ModeService.IsShowBattleResult;

    public override void OnLateFrame()
    {
        if (Time.UnscaledNow >= next) Look();
        if (road == null || lists.Of(road) is not { opacity: > 0 } list || !UILoader.IsNoModalShowed())
        {
            opacity = 0;
            return;
        }
        place.About = list.OnWindow;
        Lie(list.OnWindow.Centre / Screen.Scale, Camera.ToWindow(post) / Screen.Scale);
        opacity = place.Seen;
        if (opacity == 1) SeenButtons.Look(this);
    }

    void Look()
    {
        next = Time.UnscaledNow + look;
        var halls = IsDay ? MiniMapService.GetListBuildingTroop() : [];
        var now = halls.Count > 0 ? Open(halls) : null;
        if (now != road) place.Forget();
        road = now;
        if (road != null) Offer(road, halls);
    }

    /// <summary>Where some stand already, or else the first that needs them.</summary>
    IndicatorCluster? Open(List<BuildingDataContainer> halls)
    {
        var roads = EnemyIndicatorService.Waiting;
        // who goes home is still there for a while
        return roads.Find(one => Wants(one) && halls.Exists(hall => IsPosted(hall, PlaceAt(one)))) ?? roads.Find(one => one == road) ?? roads.Find(Wants);
    }

    void Offer(IndicatorCluster road, List<BuildingDataContainer> halls)
    {
        post = PlaceAt(road);
        words.text = string.Join('\n', Says(road, halls));
        // whom they will be missed by
        var boss = EnemyIndicatorService.Waiting.Where(one => one != road).SelectMany(static one => one.Coming).FirstOrDefault(static guest => U.IsBoss(guest.enemyId))?.enemyId ?? 0;
        squads.Fill<PostSquad, BuildingDataContainer>("GamePlay/Hud/post_squad", halls, (face, hall) =>
        {
            face.Show(hall, IsPosted(hall), boss);
            (face.Touch.Click, face.Touch.Wants) = (_ => Press([hall]), IsMeant);
        });
        width = Math.Max(least, halls.Count * step + 2 * edge);
    }

    /// <summary>Who comes there, and what a press does; then how many of them are stopped, and whether more soldiers would help.</summary>
    IEnumerable<string> Says(IndicatorCluster road, List<BuildingDataContainer> halls)
    {
        var posted = halls.FindAll(IsPosted);
        if (posted.Count == 0)
        {
            yield return Texts.Get("battle", houses ? "to_the_houses" : road.IsStraight ? "straight_to_keep" : "no_guard_now");
            yield return Texts.Get("battle", "post_here");
            yield break;
        }
        var (held, all) = Held(road, posted);
        if (all > 0) yield return Texts.Get("battle", "post_holds", held, all);
        if (posted.Count == halls.Count) yield return Texts.Get("battle", "post_home");
        else if (all == 0 || held < all) yield return Texts.Get("battle", "post_more");
    }

    /// <summary>How many of those they stop who would walk past everybody to the keep, or to the houses.</summary>
    (int Held, int All) Held(IndicatorCluster road, List<BuildingDataContainer> posted)
    {
        var (all, flying) = (0, 0);
        foreach (var entry in road.Coming)
        {
            if (houses ? !RoadGuard.IsForHouses(entry.enemyId) : !entry.IsStraight) continue;
            all += SpawnPointThread.CountOf(entry);
            if (entry.enemyId.Is(UnitTag.Fly)) flying += SpawnPointThread.CountOf(entry);
        }
        var (archers, others) = (posted.Where(static hall => hall.Is(UnitTag.Loft)).Sum(RoadGuard.Most), posted.Where(static hall => !hall.Is(UnitTag.Loft)).Sum(RoadGuard.Most));
        return (Math.Min(all, archers + Math.Min(others, all - flying)), all);
    }

    bool Wants(IndicatorCluster road) => houses ? road.Coming.Any(static entry => RoadGuard.IsForHouses(entry.enemyId)) : road.IsStraight || LastNight.IsGap(road);

    /// <summary>In front of the first house to which they come, or where they come out of the wood. Who flies passes towers and halls.</summary>
    Vector2 PlaceAt(IndicatorCluster road)
    {
        var flies = houses && road.Coming.Any(static entry => entry.enemyId.Is(UnitTag.Fly));
        var first = houses ? BuildingService.buildingDict.Values.Where(one => one.IsBuilt && (flies ? one.Is(UnitTag.House) : one.IsTown())).MinBy(one => Vector2.Distance(one.UnitTransform.Position, road.centerPosition)) : null;
        return first?.UnitTransform.Position is { } place ? place + (road.centerPosition - place).UpTo(before) : EndOf(road);
    }
    const float before = 2;

    /// <summary>Where its guests come out of the wood.</summary>
    static Vector2 EndOf(IndicatorCluster road) => Scenes.Find<SpawnPointManager>()!.spawnPoints.Where(gate => road.listElement.Exists(from => from.spawnPointId == gate.id)).MaxBy(static gate => gate.IsStraight) is { } gate
        ? gate.Way.FindLast(static step => Vector2.Distance(step, ModeService.CenterPoint) > outside) : road.centerPosition;

    bool IsPosted(BuildingDataContainer hall) => IsPosted(hall, post);
    static bool IsPosted(BuildingDataContainer hall, Vector2 post) => MiniMapService.PostOf(hall.UniqueId) is { } flag && Vector2.Distance(flag.Place, post) < around;

    /// <summary>Whoever is not there yet goes there; if all are, they go home.</summary>
    void Press(List<BuildingDataContainer> halls)
    {
        var others = halls.FindAll(hall => !IsPosted(hall));
        SoundManager.PlaySoundGamePlay(others.Count > 0 ? "map_flag" : "map_home");
        if (others.Count > 0) others.ForEach(hall => MiniMapService.Post(hall, post)); else halls.ForEach(MiniMapService.GoHome);
        Look();
    }
}

/// <summary>The soldiers of a hall.</summary>
public sealed class PostSquad : Panel
{
    [Field(Required = true)] public Image icon = null!, flag = null!;
    [Field(Required = true)] public Portrait boss = null!;

    /// <param name="enemy">Whom they fight while they are at home; 0 for nobody.</param>
    public void Show(BuildingDataContainer hall, bool isPosted, int enemy)
    {
        colours = isPosted ? "main=orange" : "main=blue";
        icon.picture = MiniMapService.PictureOf(hall);
        flag.Object.SetActive(isPosted);
        boss.Object.SetActive(!isPosted && enemy != 0);
        if (enemy != 0) boss.rig = $"unit-{enemy}";
    }
}

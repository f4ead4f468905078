namespace Lanternhold;

/// <summary>
/// The country between two battles, where the hero rides. It is laid while the loading picture is shown for its time, so home opens as soon as
/// if there were none.
/// </summary>
public sealed class HomeMapLoader : Component
{
    /// <summary>How far right of a flag he begins.</summary>
    public static readonly Vector2 BesideFlag = new(3, 0);

    /// <summary>How far below him the camera looks: in an upright window, buttons cover the lower third.</summary>
    static readonly Vector2 upright = new(0, -1.5f), wide = new(0, -.8f);

    /// <summary>All that there is of the country, and sea around it.</summary>
    static readonly Rect all = Rect.Between(new(-75, -66), new(75, 84));

    /// <summary>Seconds until the loading picture has gone and the player looks, until the camera is where land opens, and for how long it stays.</summary>
    const double untilPreview = 1.2, there = .6, glancing = 2.6;

    /// <summary>The buttons come when the camera is back, or he would stand below them.</summary>
    const double preview = there + glancing + there;

    /// <summary>Seconds in which the light of one island becomes that of the next.</summary>
    const float change = 1.5f;

    HomeMapData map = null!;
    HomeUnlockAreaController area = null!;
    CameraFollow follow = null!;
    SceneObject hero = null!;
    SimplePath path = null!;
    RoomToMeet room = null!;
    FogOfWar fog = null!;
    List<int> stages = [];
    Vector2 glance, seen = new(float.MaxValue);
    (MapLook? From, MapLook? To, float Part) land;
    int level;

    public override void OnCreate()
    {
        map = Assets.Load<HomeMapData>()!;
        stages = HomeCampaignService.GetCurrentStageIdList();
        level = Math.Min(HomeCampaignService.GetUnlockLevel(), map.listSpawnPoint.Length - 1);
        PathGrid.Current = new(MapEdge.Land = all);
        new Listeners
        {
            { EventName.HomeMap.TeleToStageId, stage => TeleToPosition(GetStagePosition(stage)) }, { EventName.HomeMap.TeleToPosition, TeleToPosition },
            { EventName.Scene.HideLoading, () => StartPreview().Forget("Land that opens") },
        }.Begin(EventManager, WhileAlive);

        var (playing, furthest) = (HomeCampaignService.GetStageIndex(WorldMapService.stagePlaying), stages[level]);
        var isPreview = HomeMapService.TakeShowPreviewStage(furthest) && level > 0;
        // he sees from the stage before how the new land opens
        var begins = isPreview && playing == level ? level - 1 : playing;
        hero = new("hero", Object) { LocalPosition = map.listSpawnPoint[begins] + BesideFlag };
        Lay().Forget("The islands");

        area = Object.Add<HomeUnlockAreaController>();
        area.UpdateUnlockArea(map, level, isPreview);
        MapEdge.IsLand = area.IsOpen;
        hero.Add<HomePlayerUnit>().Wall = area.blockCollider;
        Object.Add<HomeUnits>().IsOpen = area.IsOpen;
        Object.Add<HomePresses>();
        room = Object.Add<RoomToMeet>();
        fog = new SceneObject("fog", Object).Add<FogOfWar>();
        // where he has won, he has been
        for (var i = 0; i < level; i++) fog.RevealAtWorldPos(map.listSpawnPoint[i]);
        path = new SceneObject("way", Object).Add<SimplePath>();
        ShowWay();
        new Listeners { { EventName.HomeMap.UpdateUnits, ShowWay } }.Begin(EventManager, WhileAlive);
        foreach (var walkers in map.walkers) DecoNPCSpawner.Begin(Object, walkers);
        Object.Add<HomeLight>();
        follow = Object.Add<CameraFollow>();
        Input.Happened += Turn;
        SoundManager.PlayWeather("environment_home");
        OnFrame();
        follow.ForceUpdatePosition();
    }

    public override void OnDestroy()
    {
        SoundManager.StopWeather();
        Input.Happened -= Turn;
        (MapEdge.Land, MapEdge.IsLand, PathGrid.Current) = (MapEdge.Field, static _ => true, null);
    }

    /// <summary>In a window the wheel moves its list.</summary>
    static void Turn(InputEvent e) { if (UILoader.IsNoModalShowed()) Zoom.Hear(e); }

    /// <summary>One island a step, first those that he can ride to, the nearest before the others.</summary>
    async Task Lay()
    {
        await Wait.Frames(1, WhileAlive);
        var (country, open) = (HomeLand.Begin(map, Object), map.listSpawnPoint.Take(level + 1).ToArray());
        var near = map.islands.ToLookup(island => open.Any(flag => RegionSplitter.IsPointInPolygon(flag, island.coast)));
        await LayAll(near[true]);
        Get<HomeUnits>()!.Settle();
        // so that nothing is waited for when it comes into view; the others lie below clouds, and their pictures would fill the graphics card
        await World.Prepare();
        await LayAll(near[false]);

        async Task LayAll(IEnumerable<HomeIsland> islands)
        {
            foreach (var island in islands.OrderBy(island => Vector2.DistanceSquared(hero.Position, island.coast.Aggregate(Vector2.Zero, (sum, at) => sum + at / island.coast.Length))))
            {
                HomeLand.Lay(island, country);
                await Wait.Frames(1, WhileAlive);
            }
        }
    }

    public override void OnFrame()
    {
        follow.wanted = Zoom.Now;
        follow.ahead = (Wide.IsNow ? wide : upright) + glance + room.Aside;
        Look();
    }

    /// <summary>Light and weather are those of the nearest island; they change slowly.</summary>
    void Look()
    {
        if (Vector2.Distance(Camera.Position, seen) > 1)
        {
            seen = Camera.Position;
            var nearest = MapLook.Load(map.Nearest(seen).ground);
            if (nearest != land.To) land = (land.To ?? nearest, nearest, land.To == null ? 1 : 0);
        }
        if (World.Look == land.To) return;
        land.Part = Math.Min(1, land.Part + Time.UnscaledDelta / change);
        World.Look = land.Part < 1 ? MapLook.Between(land.From!, land.To!, land.Part) : land.To;
    }

    /// <summary>The place of its flag.</summary>
    public Vector2 GetStagePosition(int stage) => map.listSpawnPoint[Math.Min(HomeCampaignService.GetStageIndex(stage), map.listSpawnPoint.Length - 1)];

    /// <summary>To where a parcel belongs; for somebody new to the first stage.</summary>
    void ShowWay()
    {
        // what comes while home is being laid asks before there is a way
        if (path == null) return;
        path.endPosition = HomeQuestTransportService.Target ?? map.listSpawnPoint[level];
        path.Enabled = HomeQuestTransportService.Target != null || WorldMapService.GetStageMaxReached() == WorldMapService.firstStage;
    }

    void TeleToPosition(Vector2 place)
    {
        Joystick.Stay();
        hero.Position = place;
        follow.ForceUpdatePosition();
    }

    async Task StartPreview()
    {
        if (!area.IsCovered) return;
        // what proposes something comes after it, and stays
        StepsAside.Show(untilPreview + preview);
        await Wait.Seconds(untilPreview, Clock.Unscaled, WhileAlive);
        // what has opened over it is read first
        await Wait.Until(UILoader.IsNoModalShowed, WhileAlive);
        StepsAside.Show(preview);
        glance = map.listSpawnPoint[level] - hero.Position;
        await Wait.Seconds(there, Clock.Unscaled, WhileAlive);
        area.StartFadeCloud();
        fog.RevealAtWorldPos(map.listSpawnPoint[level]);
        await Wait.Seconds(glancing, Clock.Unscaled, WhileAlive);
        glance = default;
    }
}

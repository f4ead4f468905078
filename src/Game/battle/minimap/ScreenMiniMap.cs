namespace Lanternhold;

/// <summary>
/// The battle from high above, while it waits. A press on the land sends the hero there. Each building that sends troops has a button there: it is dragged to where they shall stand, and back home
/// to call them. It is the field itself that is seen, so nothing has to be painted first.
/// </summary>
public sealed class ScreenMiniMap : ModalCommon
{
    /// <summary>Half the height that is seen.</summary>
    const float upright = 21, wide = 14.5f;

    /// <summary>World units of a second in which keys lead the view.</summary>
    const float looks = 14;

    [Field(Required = true)] public Element ground = null!, items = null!, orders = null!;
    [Field(Required = true)] public Text title = null!, words = null!;
    [Field(Required = true)] public Button buttonReturn = null!, buttonLastFormation = null!, buttonHoldPosition = null!;

    Element? hud;
    SceneObject? ways;
    MiniMapBuildingTroopViewItem? selected;

    /// <summary>What all were told just now.</summary>
    (Button? Order, Action TakeBack) last;

    protected override void OnPrepareSet()
    {
        ModeService.Pause();
        SoundManager.PlaySoundGamePlay("map_unfolds");
        hud = Scenes.Find<HoldContainer>()?.canvas;
        if (hud != null) hud.opacity = 0;
        if (CameraFollow.Instance is { } camera) (camera.stop, camera.View) = (true, Camera.Aspect > 1 ? wide : upright);
        Camera.Position = new(ModeService.CenterPoint.X, (Camera.Position.Y + ModeService.CenterPoint.Y) / 2);

        ways = new("ways");
        ways.Add<StraightWays>();

        ground.Touch.Drag += Pan;
        ground.Touch.Click += finger =>
        {
            if (selected != null) Send(selected, Camera.ToWorld(finger.Position), isHold: false);
            else Ride(Camera.ToWorld(finger.Position)).Forget("A ride across the small map");
        };
        buttonReturn.Clicked = () => Do(buttonReturn, "map_home", MiniMapService.SetAllReturn);
        buttonLastFormation.Clicked = () => Do(buttonLastFormation, "map_as_before", MiniMapService.SetLastFormation);
        buttonHoldPosition.Clicked = () => Do(buttonHoldPosition, "map_hold", MiniMapService.SetAllHoldPosition);
        items.Fill<MiniMapBuildingTroopViewItem, BuildingDataContainer>("Prefabs/mini_map_troop", MiniMapService.GetListBuildingTroop(), (item, building) => item.SetData(building, this));
        if (items.Object.GetAll<MiniMapBuildingTroopViewItem>().FirstOrDefault() is { } first) Ui.BeginAt(first);
        Input.Happened += OnKey;
        Places.Asked += KeepControls;
        UpdateView();
    }

    /// <summary>Nobody who will come is announced below them.</summary>
    void KeepControls()
    {
        foreach (var part in (ReadOnlySpan<Element>)[title, words, buttonReturn, buttonLastFormation, buttonHoldPosition]) if (part.IsActive) Places.Keep(part.OnWindow);
    }

    /// <summary>Without troops there is nobody to be sent, but much to be seen.</summary>
    static bool IsForLooking => MiniMapService.GetListBuildingTroop().Count == 0;

    /// <summary>Arrow keys carry the chosen squad, or lead the view.</summary>
    public override bool TakesKeys => Input.IsByKeys && (selected != null || IsForLooking);

    public override void OnFrame()
    {
        base.OnFrame();
        if (Input.Direction is var way && way != Vector2.Zero && TakesKeys && selected == null) Camera.Position = MapEdge.InSight(Camera.Position + way * looks * Time.UnscaledDelta);
    }

    void OnKey(InputEvent e)
    {
        if (e is not { Kind: InputKind.KeyDown, Repeats: false }) return;
        // the key that has opened it
        if (e.Key == Key.M) OnPressPop().Forget("Away from the small map");
        else if (e.Key is Key.Enter or Key.Space && TakesKeys && selected != null) Send(selected, Camera.ToWorld(selected.WindowPosition), isHold: false);
    }

    /// <summary>A squad that is carried is put back first.</summary>
    public override Task OnPressPop()
    {
        if (!TakesKeys || selected == null) return base.OnPressPop();
        Select(null);
        return Task.CompletedTask;
    }

    /// <summary>However it ends, the battle is seen and goes on as before.</summary>
    public override void OnDestroy()
    {
        Input.Happened -= OnKey;
        Places.Asked -= KeepControls;
        ways?.Destroy();
        if (hud.Exists()) hud.opacity = 1;
        if (CameraFollow.Instance is { } camera)
        {
            (camera.stop, camera.View) = (false, null);
            camera.ForceUpdatePosition();
        }
        SoundManager.PlaySoundGamePlay("map_folds");
        ModeService.GoOn();
        base.OnDestroy();
    }

    protected override void UpdateView()
    {
        title.text = Texts.Get("mini_map", IsForLooking ? "name" : "title");
        words.text = Texts.Get("mini_map", IsForLooking ? "words_none" : selected != null && !Input.IsByKeys ? "put" : "words");
        orders.Object.SetActive(!IsForLooking);
        buttonLastFormation.Object.SetActive(MiniMapService.HasLastFormation || last.Order == buttonLastFormation);
        buttonReturn.colours = last.Order == buttonReturn ? "main=orange" : "main=green";
        buttonLastFormation.colours = last.Order == buttonLastFormation ? "main=orange" : "main=blue";
        buttonHoldPosition.colours = MiniMapService.isHoldOverall ? "main=orange" : "main=blue";
    }

    /// <summary>A place that nobody else is sent to is for the hero.</summary>
    async Task Ride(Vector2 place)
    {
        await base.OnPressPop();
        if (Rider.Position is { } rider) place = GroundAt(place, rider);
        Joystick.RideTo(place);
        PoolService.Spawn("GamePlay/Misc/pressed", place);
    }

    /// <summary>Pressed twice, an order is taken back.</summary>
    void Do(Button button, string sound, Action order)
    {
        SoundManager.PlaySoundGamePlay(sound);
        if (last.Order == button)
        {
            last.TakeBack();
            last = default;
        }
        else
        {
            last = (button, MiniMapService.Remember());
            order();
        }
        Select(null);
    }

    void Pan(PointerEvent finger) => Pan(finger.Delta);

    internal void Pan(Vector2 delta)
    {
        var way = delta * Screen.Scale / Camera.PixelsPerUnit;
        Camera.Position = MapEdge.InSight(Camera.Position + new Vector2(-way.X, way.Y));
    }

    /// <summary>The next press on the ground is for this one. Pressed again, it is for none.</summary>
    internal void Select(MiniMapBuildingTroopViewItem? item)
    {
        selected = item == selected ? null : item;
        foreach (var other in items.Object.GetAll<MiniMapBuildingTroopViewItem>()) other.IsChosen = other == selected;
        // it lies on all others
        selected?.Object.SetAsLastSibling();
        UpdateView();
        if (selected != null && !Input.IsByKeys) TooltipView.Show(selected, Texts.Get("mini_map", "put"), "", TooltipView.UntilPressed);
    }

    /// <summary>Who is sent into a wood stands before it, on the side from which he comes, and not so near that its crowns cover him.</summary>
    internal static Vector2 GroundAt(Vector2 place, Vector2 from)
    {
        if (PathGrid.Current is not { } ground) return place;
        place = MapEdge.Inside(place, MapEdge.Wood);
        for (var way = from - place; way.Length() > ground.CellSize && (IsWood(place) || IsWood(place - crown) || ground.IsEnclosed(place)); way = from - place) place += way.Direction() * ground.CellSize;
        return ground.NearestFree(place);
    }

    static readonly Vector2 crown = new(0, 1);

    /// <summary>Between two trees that stand so near it is a wood, too.</summary>
    const float room = .8f;
    static readonly List<Collider> trees = [];

    static bool IsWood(Vector2 place) => Physics.OverlapCircle(place, room, 1 << GameConstant.Faction.Layer.Land, trees) > 0 && trees.Exists(static tree => tree.isTrigger);

    /// <summary>How many squads would lie at the same place, and come first.</summary>
    internal int Before(MiniMapBuildingTroopViewItem item) => items.Object.GetAll<MiniMapBuildingTroopViewItem>()
        .Count(other => other.Building.UniqueId < item.Building.UniqueId && Vector2.Distance(other.Place, item.Place) < MiniMapBuildingTroopViewItem.Beside);

    internal void Send(MiniMapBuildingTroopViewItem item, Vector2 place, bool isHold)
    {
        var building = item.Building;
        last = default;
        if (item.IsHome(place))
        {
            SoundManager.PlaySoundGamePlay("map_home");
            MiniMapService.SetCancelLure(building);
        }
        else
        {
            SoundManager.PlaySoundGamePlay(isHold ? "map_hold" : "map_flag");
            MiniMapService.SetTargetPosition(building, GroundAt(place, item.Door), isHold);
        }
        Ui.BeginAt(item);
        Select(null);
    }
}

namespace Lanternhold;

/// <summary>
/// The troops of a building on the small map, with a line from their door. Dragged somewhere they are sent there; whoever keeps the finger still before he lets go
/// tells them to hold the place.
/// </summary>
public sealed class MiniMapBuildingTroopViewItem : Panel
{
    /// <summary>Seconds without moving.</summary>
    const float still = .9f;

    /// <summary>World units between two squads of one place, and the pixels of a second in which keys carry one.</summary>
    internal const float Beside = 1.5f;
    const float carries = 520, lifted = 1.3f;

    /// <summary>So near to its building it is called home.</summary>
    const float home = 1.6f;

    [Field(Required = true)] public Image icon = null!;
    [Field(Required = true)] public Element halo = null!, hold = null!;

    ScreenMiniMap map = null!;
    SceneObject? line, place;
    Vector2? dragged;
    double since;
    bool isHold;

    public BuildingDataContainer Building { get; private set; } = null!;

    MiniMapLureData? Order => MiniMapService.GetLureData(Building.UniqueId) is { isActiveLure: true } order ? order : null;

    public void SetData(BuildingDataContainer building, ScreenMiniMap map)
    {
        (Building, this.map) = (building, map);
        icon.picture = MiniMapService.PictureOf(building);
        line = new SceneObject("order");
        line.Add<BeamView>();
        place = new SceneObject("place");
        place.Add<RangeView>();
        (Touch.BeginDrag, Touch.Drag, Touch.EndDrag) = (Drag, Drag, Drop);
        Touch.Click = _ => map.Select(this);
        IsChosen = false;
    }

    /// <summary>The next press on the ground is for this one, and keys carry it.</summary>
    public bool IsChosen
    {
        get => halo.Object.ActiveSelf;
        set
        {
            halo.Object.SetActive(value);
            Object.LocalScale = new(value ? lifted : 1);
            colours = value ? "main=orange" : "main=blue";
            dragged = null;
        }
    }

    internal Vector2 Door => Building.UnitTransform.Position + new Vector2(0, .6f);

    /// <summary>Where it belongs on the map.</summary>
    public Vector2 Place => Order?.targetLurePosition ?? Door;

    /// <summary>Whoever is put there is called back.</summary>
    internal bool IsHome(Vector2 place) => Vector2.Distance(place, Door) < home;

    /// <summary>What it shows in the world goes with it.</summary>
    public override void OnDestroy()
    {
        line?.Destroy();
        place?.Destroy();
        base.OnDestroy();
    }

    void Drag(PointerEvent finger)
    {
        if (dragged == null || finger.Delta.Length() > 1) since = Time.UnscaledNow;
        dragged = finger.Position;
    }

    void Drop(PointerEvent finger)
    {
        if (dragged is { } at && !finger.Cancelled) map.Send(this, Camera.ToWorld(at), isHold);
        (dragged, isHold) = (null, false);
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (IsChosen && map.TakesKeys)
        {
            Carry(Input.Direction with { Y = -Input.Direction.Y } * carries * Time.UnscaledDelta);
            return;
        }
        if (dragged == null || isHold == Time.UnscaledNow > since + still) return;
        isHold = !isHold;
        if (isHold) SoundManager.PlaySoundGamePlay("map_hold");
    }

    /// <summary>At the edge of the window the land goes along.</summary>
    void Carry(Vector2 way)
    {
        if (way == Vector2.Zero) return;
        var (to, room) = ((dragged ?? WindowPosition) + way * Screen.Scale, OnWindow.Size / 2);
        dragged = Vector2.Clamp(to, room, Screen.Size - room);
        map.Pan((dragged.Value - to) / Screen.Scale);
    }

    public override void OnLateFrame()
    {
        var at = dragged is { } finger ? Camera.ToWorld(finger) : Place;
        // one squad beside the other
        WindowPosition = Camera.ToWindow(dragged != null ? at : at + new Vector2(Beside * map.Before(this), 0));
        var (isAway, holds) = (dragged != null || Order != null, dragged != null ? isHold || MiniMapService.isHoldOverall : Order?.isHoldPosition == true);
        hold.Object.SetActive(holds);
        line!.SetActive(isAway);
        place!.SetActive(isAway);
        if (!isAway) return;
        // over a wood one sees beside it where they will stand
        if (dragged != null) at = IsHome(at) ? Door : ScreenMiniMap.GroundAt(at, Door);
        line.Position = Door;
        var beam = line.Get<BeamView>()!;
        (beam.End, beam.width, beam.tint) = (at, .22f, Tint.Parse("#C0FFE680"));
        place.Position = at;
        var circle = place.Get<RangeView>()!;
        (circle.radius, circle.filled, circle.rim, circle.tint) = (new MiniMapLureData(Building) { isHoldPosition = holds }.Config.distGuardRange, .16f, .12f, Tint.Parse(holds ? "#FFB24A" : "#FFE680"));
    }
}

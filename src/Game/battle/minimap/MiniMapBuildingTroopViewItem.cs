namespace Lanternhold;

/// <summary>
/// The troops of a building on the small map, with a line from their door. Dragged somewhere they are sent there; whoever keeps the finger still before he lets go
/// tells them to hold the place.
/// </summary>
public sealed class MiniMapBuildingTroopViewItem : Panel
{
    /// <summary>Seconds without moving.</summary>
    const float still = .9f;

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
        icon.picture = $"Graphics/IconTroop/unit_{building.Strait?.spawnId ?? building.UnitId}";
        line = new SceneObject("order");
        line.Add<BeamView>();
        place = new SceneObject("place");
        place.Add<RangeView>();
        (Touch.BeginDrag, Touch.Drag, Touch.EndDrag) = (Drag, Drag, Drop);
        Touch.Click = _ => map.Select(this);
        halo.Object.SetActive(false);
    }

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
        if (dragged == null || isHold == Time.UnscaledNow > since + still) return;
        isHold = !isHold;
        if (isHold) SoundManager.PlaySoundGamePlay("map_hold");
    }

    public override void OnLateFrame()
    {
        var door = Building.UnitTransform.Position + new Vector2(0, .6f);
        var at = dragged is { } finger ? Camera.ToWorld(finger) : Order?.targetLurePosition ?? door;
        WindowPosition = Camera.ToWindow(at);
        var (isAway, holds) = (dragged != null || Order != null, dragged != null ? isHold || MiniMapService.isHoldOverall : Order?.isHoldPosition == true);
        hold.Object.SetActive(holds);
        line!.SetActive(isAway);
        place!.SetActive(isAway);
        if (!isAway) return;
        line.Position = door;
        var beam = line.Get<BeamView>()!;
        (beam.End, beam.width, beam.tint) = (at, .22f, Tint.Parse("#C0FFE680"));
        place.Position = at;
        var circle = place.Get<RangeView>()!;
        (circle.radius, circle.filled, circle.rim, circle.tint) = (new MiniMapLureData(Building) { isHoldPosition = holds }.Config.distGuardRange, .16f, .12f, Tint.Parse(holds ? "#FFB24A" : "#FFE680"));
    }
}

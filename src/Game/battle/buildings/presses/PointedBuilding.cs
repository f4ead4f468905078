namespace Lanternhold;

/// <summary>By day the mouse that rests on a price or a house reads what that is and what it is for. Nobody rides there for it.</summary>
public sealed class PointedBuilding : Component
{
    /// <summary>On whose price or house it rests.</summary>
    public static BuildingDataContainer? Now { get; private set; }
    double since;
    Vector2? mouse;

    /// <summary>The mouse itself has gone there, not the picture below it or a sheet from above it, and nothing was pressed since.</summary>
    bool isMeant;
    TooltipView? view;

    static PointedBuilding() => Host.AtEnd(static () => Now = null);

    public override void OnEnable() => WorldPointer.Pressed += Press;

    public override void OnDisable()
    {
        WorldPointer.Pressed -= Press;
        Point(null);
    }

    /// <summary>What a press says counts more, until the mouse goes elsewhere.</summary>
    void Press(WorldPress press)
    {
        Hide();
        isMeant = false;
    }

    public override void OnFrame()
    {
        var isMoved = mouse != Input.Pointer;
        mouse = Input.Pointer;
        if (Presses.Count > 0) return;
        var now = Pointed;
        if (now != Now) Point(now, isMoved);
        else if (now != null && view == null && isMeant && Time.UnscaledNow >= since + Presses.HoldTime) Show(now);
    }

    static BuildingDataContainer? Pointed
    {
        get
        {
            var sheet = UILoader.TopModal as PickStraitManager;
            if (!Input.IsMouse || Input.IsByKeys || BattleManager.IsNight || sheet == null && !UILoader.IsNoModalShowed() || NightAndDayManager.Instance is not { isStartNight: false }
                || Input.Pointer is not { } pixel || Ui.At(pixel) != null) return null;
            var at = Camera.ToWorld(pixel);
            var building = PressedThings.SignAt(at, reach: .75f) is { } sign ? sign.data : PressedThings.BuildingAt(at)?.unitBattleInterface;
            // of each building one thing tells: its panel, the words at its sign, or this
            return building == sheet?.Building || building?.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown is { gains.Object.ActiveSelf: true } ? null : building;
        }
    }

    void Point(BuildingDataContainer? now, bool isMoved = false)
    {
        Hide();
        (Now, since, isMeant) = (now, Time.UnscaledNow, isMoved);
    }

    /// <summary>Where its panel would lie: all that is said of buildings is read at one place.</summary>
    void Show(BuildingDataContainer building)
    {
        var what = BuildingService.Describe(building);
        if (BuildingService.WaitsForKeep(building)) what += $"\n{BuildingService.WhyKeepFirst}";
        view = TooltipView.Point(SheetPlace.OnWindow, Texts.Get("building", $"building_name_{building.UnitId}"), what);
    }

    void Hide()
    {
        view?.Object.SetActive(false);
        view = null;
    }
}

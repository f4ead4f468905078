namespace Lanternhold;

// The places that a building opens as it grows.
public partial class BuildingBaseUnitView
{
    static int pass, depth;
    int openedIn;

    /// <summary>Groups of buildings, each with the level of this one at which they open; the map's layout fills them.</summary>
    public readonly List<UnitConditionOpenContainer> openBuildings = [];

    /// <summary>Walls and mills show, before they are built, what will come with them.</summary>
    bool PreviewsLinks => unitBattleInterface.Is(UnitTag.Wall) || unitBattleInterface.Is(UnitTag.Windmill);

    protected static BuildingBaseUnitView? ViewOf(Unit? unit) => unit.Exists() ? unit.Object.Get<BuildingBaseUnitView>() : null;

    /// <summary>Shows the buildings that this one has opened, and what those have opened. Each has one turn, even if they open each other. Who waits to be opened himself opens nobody yet.</summary>
    public void OpenBuildingRefer()
    {
        if (depth == 0) pass++;
        if (openedIn == pass) return;
        openedIn = pass;
        depth++;
        try { OpenLinks(); }
        finally { depth--; }
    }

    protected virtual void OpenLinks()
    {
        foreach (var group in openBuildings)
            foreach (var unit in group.buildings)
                try { Open(unit, Object.ActiveSelf && Level >= group.level && BuildingService.GetLevelMaxBuilding(BuildingSetService.CurrentSet(), unit.unitId) > 0); }
                catch (Exception cause) { Log.Error($"Buggg open building: {Object.Name}, guid: {unit.gId}", cause); }
    }

    static void Open(Unit unit, bool isOpen)
    {
        if (ViewOf(unit) is not { } view) return;
        view.IsPreviewed = false;
        if (BuildingService.BuildingIdLockList.Contains(unit.unitId))
        {
            unit.Object.SetActive(false);
            if (isOpen) BuildingService.SpawnBlockedBuildingView(view);
            return;
        }
        // not registered yet: it opens its own links when it is
        if (view.unitBattleInterface == null) { unit.Object.SetActive(isOpen); return; }
        var isLocked = BuildingService.BuildingDataContainerLockList.Contains(view.unitBattleInterface);
        unit.Object.SetActive(isOpen && !isLocked);
        if (isLocked) return;
        view.buildSlot?.SetActive();
        view.OpenBuildingRefer();
    }

    // ---- before it is built

    /// <summary>It only shows what would come with another one.</summary>
    public bool IsPreviewed { get; private set; }

    /// <summary>The player thinks about building here: shows what there would be.</summary>
    void PreviewBuilding()
    {
        if (Level > 0) return;
        levelView.Preview();
        if (!PreviewsLinks) return;
        foreach (var view in NextLinks())
        {
            view.IsPreviewed = true;
            view.Object.SetActive(true);
            view.levelView.Preview();
        }
    }

    /// <summary>The player has decided, one way or the other.</summary>
    void UpdateViewPreviewBuilding()
    {
        levelView.UpdateView();
        if (!PreviewsLinks) return;
        foreach (var view in NextLinks())
        {
            view.IsPreviewed = false;
            if (Level == 0) view.Object.SetActive(false);
            view.levelView.UpdateView();
        }
    }

    IEnumerable<BuildingBaseUnitView> NextLinks()
    {
        foreach (var group in openBuildings)
            if (group.level <= Math.Max(1, Level))
                foreach (var unit in group.buildings)
                    if (ViewOf(unit) is { } view) yield return view;
    }
}

namespace Lanternhold;

/// <summary>A town that stands at once, for scenes, tests and measurements.</summary>
public static class Town
{
    /// <summary>Opens a battle in which nobody is new, so that no introduction comes between.</summary>
    public static void Open(IModeGamePlay mode)
    {
        ModeService.SetModeGamePlay(mode);
        BattleSceneInit.Register();
        foreach (var guest in ModeService.Coming) WorldMapService.AddUnlockEnemyNew(guest);
        Scenes.Load(mode.Scene).Forget("A town");
    }

    /// <summary>It is the morning of another day, before that night.</summary>
    public static void GoTo(int night)
    {
        ModeService.SetWave(night);
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
    }

    /// <summary>Raises all that the map shows to a level, one floor after the other as a player would.</summary>
    /// <param name="whom">Only these.</param>
    /// <param name="form">Which of its choices each takes; the first without it.</param>
    public static void Grow(int level = 1, Func<BuildingDataContainer, bool>? whom = null, Func<BuildingDataContainer, int>? form = null)
    {
        for (var floor = 1; floor <= level; floor++)
            foreach (var building in BuildingService.buildingDict.Values.ToArray())
                if (building is { Unit.Object.ActiveInHierarchy: true, isDependency: false } && building.Level < floor && whom?.Invoke(building) != false) building.logic.UpgradeSuccess(form?.Invoke(building) ?? 0);
    }

    /// <summary>All that there is to build, as high as it gets.</summary>
    public static void Finish()
    {
        while (BuildingService.buildingDict.Values.FirstOrDefault(static one => one.Unit.Object.ActiveInHierarchy && one.MayGrow) is { } next) next.logic.UpgradeSuccess(0);
    }

    /// <summary>Buys whatever can be had, until the silver is spent.</summary>
    public static void Spend()
    {
        while (BuildingService.buildingDict.Values.FirstOrDefault(static plot => plot.Unit.Object.ActiveInHierarchy && BuildingService.Choices(plot) is [var form, ..] && BuildingService.Build(plot, form) == BuildResult.Built) != null) { }
    }

    /// <summary>As far as somebody is who has only the last day left: towers first, then a keep that has just opened new places.</summary>
    public static void GrowInPart()
    {
        Grow();
        Grow(2, static building => building.buildingData.isMain || Whom.IsTower(building));
        Grow(3, static building => building.buildingData.isMain);
    }
}

namespace Lanternhold;

/// <summary>
/// Who plays a day once more can build with one press what he built there the last time, in the same forms and that order, as far as his silver goes.
/// </summary>
public sealed class BuildAgain : BattleListener
{
    /// <summary>Seconds between two buildings, so that each is seen.</summary>
    const float pause = .25f;

    /// <summary>A step that a building has made, and in which form.</summary>
    readonly record struct Step(int Building, int Level, int Form);

    /// <summary>Those of each day, of the stage that was played last.</summary>
    static readonly Dictionary<int, List<Step>> days = [];
    static readonly List<Step> none = [];
    static (ModeType Mode, int Stage) played;

    static BuildAgain() => Host.AtEnd(static () => { days.Clear(); played = default; });

    [Field(Required = true)] public Button again = null!;

    readonly List<(BuildingDataContainer Building, int Level)> today = [];
    bool isBuilding;

    public override void OnCreate()
    {
        again.Object.SetActive(false);
        again.Clicked = () => Build().Forget("Building as the last time");
        Hear(EventName.GamePlay.Building.BuildOrUpgradeSuccess, building => { if (!BattleManager.IsNight) today.Add((building, building.Level)); });
        Hear(EventName.GamePlay.FinishDay, Keep);
        Hear(EventName.GamePlay.StartDay, today.Clear);
    }

    static List<Step> Earlier => played == (ModeService.ModeType, ModeService.CurrentStage) ? days.GetValueOrDefault(ModeService.CurrentWave, none) : none;

    void Keep()
    {
        var now = (ModeService.ModeType, ModeService.CurrentStage);
        if (now != played) days.Clear();
        played = now;
        if (today.Count > 0) days[ModeService.CurrentWave] = [.. today.Select(static step => new Step(step.Building.UniqueId, step.Level, step.Building.buildingData.GetStraitWithLevel(step.Level)))];
    }

    public override void OnFrame()
    {
        var isOffered = today.Count == 0 && !isBuilding && !BattleManager.IsNight && !ModeService.IsShowBattleResult && FirstBattle.Lesson == null && Earlier.Exists(CanBuild);
        if (isOffered != again.Object.ActiveSelf) again.Object.SetActive(isOffered);
    }

    /// <summary>What has grown by itself since then is not paid for.</summary>
    static bool CanBuild(Step step) => BuildingService.GetBuilding(step.Building) is { } building && building.Level == step.Level - 1 && BuildingService.CanBuild(building);

    async Task Build()
    {
        isBuilding = true;
        try
        {
            foreach (var step in Earlier.ToList())
            {
                if (BattleManager.IsNight) return;
                if (!CanBuild(step) || BuildingService.GetBuilding(step.Building) is not { } building) continue;
                var forms = BuildingService.Choices(building);
                if ((forms.Count == 1 ? forms[0] : forms.Find(form => form.traitInfo.indexStrait == step.Form)) is not { } chosen) continue;
                if (BuildingService.Build(building, chosen) == BuildResult.Built) await Wait.Seconds(pause, Clock.Unscaled, WhileAlive);
            }
        }
        finally { isBuilding = false; }
    }
}

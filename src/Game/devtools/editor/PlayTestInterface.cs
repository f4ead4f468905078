namespace Lanternhold;

/// <summary>
/// A battle on the edited map as it is now, saved or not. It costs and brings nothing, and leads back to the editor. From the page of nights it is a trial of
/// these: it begins before the one that is shown, with what the ones before have paid. Otherwise all can be built at once.
/// </summary>
public sealed class PlayTestInterface : IModeGamePlay
{
    /// <summary>Enough for all that can be built.</summary>
    const float silver = 10_000;

    static MapEditorConfig Map => MapEditorService.mapEditor;

    WorldMapConfig stage = new();

    public static bool IsTrial => MapEditorService.Mode == MapEditorMode.Nights;

    public PlayTestInterface() => (Rules, Names) = (new TestRules(), new TestNames());

    public override ModeType ModeType => ModeType.PlayTest;
    public override string Scene => SceneConstant.PlayEditor;
    public override string Home => SceneConstant.MapEditor;
    public override IMapConfig GetCurrentWorldMapConfig() => stage;
    public override void Init() => stage = Json.Clone(MapEditorService.Nights);
    public override void AddSilverGame() => EconomyInGameService.AddCoin(IsTrial ? stage.silverStart + stage.dataRounds.Take(CurrentWave).Sum(static night => night.silverDropMax) : silver);
    public override void ResetInBattle() => CurrentWave = IsTrial ? MapEditorService.Night : 0;

    public override void OnWinWave() => UILoader.ShowNotification("Mission success");

    public override Task ShowVictory()
    {
        UILoader.ShowNotification("Mission Passed");
        return base.ShowVictory();
    }

    public override async Task InitMap()
    {
        EventGamePlayManager.Emit(EventName.GamePlay.InitGamePlay);
        await StageMap.Load("map_" + Map.name, Map.map, Map.layout, Map.Decor());
    }

    /// <summary>There at once, without a loading screen.</summary>
    public static Task Begin()
    {
        ModeService.SetModeGamePlay(ModeType.PlayTest);
        return SceneLoadAsync.Load(SceneConstant.PlayEditor);
    }

    public override void Replay(Resource? require) => Begin().Forget("The play test once more");

    sealed class TestRules : ModeRules
    {
        public override ModeCondition[] Without => [ModeCondition.ShowBossSkillInfo, ModeCondition.ShowBtnSurrenderInPause, ModeCondition.ShowBtnGoNightGuildBoss];
        public override int GetEnemyLevelMax(int stage) => MapEditorService.Nights.Level + 1;
        public override bool CanShowStory() => false;
    }

    sealed class TestNames : ModeNames
    {
        public override string GetFullLocalize(int stage) => Map.name;
        public override string GetStageBattleResult(int stageId) => Map.name;
    }
}

using System.Globalization;

namespace Lanternhold;

/// <summary>Goes with the battle of a play test: its nights bring nobody but those whom the panel calls, unless that lets the stage's own come.</summary>
public sealed class PlayEditorManager : Component
{
    [Scene(SceneConstant.PlayEditor)] static void Open() => new SceneObject("battle").Add<BattleSceneInit>().Object.Add<PlayEditorManager>();

    /// <summary>What was chosen the last time.</summary>
    static bool isCalling = true;

    static PlayEditorManager() => Host.AtEnd(static () => isCalling = true);

    public static bool IsCalling
    {
        get => isCalling;
        set
        {
            CheatService.isModeTest = isCalling = value;
            if (!BattleManager.IsNight) EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
        }
    }

    public override void OnCreate()
    {
        if (PlayTestInterface.IsTrial) isCalling = false;
        CheatService.isModeTest = isCalling;
        Assets.Load<Template>("GamePlay/Hud/play_test")?.Create(Object);
    }

    public override void OnDestroy() => CheatService.isModeTest = false;
}

/// <summary>Calls enemies to a place, as many as one likes.</summary>
public sealed class PlayTestSpawn : Component
{
    const int usualLevel = 2;

    [Field(Required = true)] public InputField enemyIdInput = null!, locationInput = null!, numberInput = null!, levelInput = null!;
    [Field(Required = true)] public Button open = null!, spawnEnemy = null!, back = null!;
    [Field(Required = true)] public Toggle waves = null!;
    [Field(Required = true)] public Element panel = null!;

    public override void OnCreate()
    {
        open.Clicked = () => panel.Object.SetActive(!panel.Object.ActiveSelf);
        back.Clicked = static () => SceneLoadAsync.Load(SceneConstant.MapEditor).Forget("Back to the map editor");
        spawnEnemy.Clicked = () => Spawn().Forget("Calling enemies");
        waves.on = !PlayEditorManager.IsCalling;
        waves.Changed = static on => PlayEditorManager.IsCalling = !on;
    }

    /// <summary>By day nobody fights: the night falls first.</summary>
    async Task Spawn()
    {
        static int Read(InputField field, int missing) => int.TryParse(field.text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) && number > 0 ? number : missing;
        var entry = new EnemyData { enemyId = Read(enemyIdInput, 0), spawnLocation = Read(locationInput, 1), spawnNumber = Read(numberInput, 1), enemyLevel = Read(levelInput, usualLevel) };
        if (!MapNightsView.Kinds.Contains(entry.enemyId)) { UILoader.ShowNotification("Điền lại enemy id"); return; }
        if (!BattleManager.IsNight)
        {
            EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
            await Wait.Until(static () => BattleManager.IsNight, WhileAlive);
        }
        if (Scenes.Find<SpawnPointManager>()?.SpawnTest(entry) != true) UILoader.ShowNotification($"There is no road {entry.spawnLocation}");
    }
}

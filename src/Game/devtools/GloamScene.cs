namespace Lanternhold;

/// <summary>
/// Each kind of enemy at work, three at a time: <c>./play --scene Gloam</c>. A click brings the next kind.
/// </summary>
public sealed class GloamScene : BattleListener
{
    const float Each = 8;
    const int Together = 3, Troops = 4;

    /// <summary>Before the castle, where nothing hides them.</summary>
    static readonly Vector2 place = new(0, -8);

    int[] kinds = [];
    int next;
    double change = double.PositiveInfinity;

    public static void Register() => Scenes.Register("Gloam", () => new SceneObject("Gloam").Add<GloamScene>());

    public override void OnCreate()
    {
        CheatService.noSpawnEnemy = true;
        kinds = [.. Assets.Load<EnemyStatCollection>(PathUtils.enemyStatConfig)!.dataGroups.Select(e => e.enemyId).Where(id => !U.IsBoss(id))];
        ModeService.SetModeGamePlay(ModeType.Campaign);
        Object.Add<BattleSceneInit>();
        Hear(EventName.GamePlay.AfterInitGamePlay, () =>
        {
            BattleManager.mainBuilding?.logic.UpgradeSuccess(0);
            foreach (var canvas in Object.GetAll<Canvas>()) canvas.Object.SetActive(false);
            CameraFollow.Instance?.stop = true;
            EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
        });
        Hear(EventName.GamePlay.StartNight, Bring);
    }

    public override void OnEnable() => Input.Happened += OnInput;
    public override void OnDisable() => Input.Happened -= OnInput;

    void OnInput(InputEvent happening) { if (happening.Kind == InputKind.PointerDown) Bring(); }

    void Bring()
    {
        foreach (var enemy in BattleManager.enemyList.ToArray()) enemy.ResetAll();
        var id = kinds[next++ % kinds.Length];
        Log.Info($"Enemy {id}");
        for (var i = 0; i < Together; i++) CharacterService.SpawnEnemy(id, 1)?.UnitTransform.Position = place + new Vector2(2 * i - 2, -2);
        while (BattleManager.allyList.Count < Troops && BattleManager.SpawnAlly(BattleManager.allyList.Count % 2 == 0 ? 21001 : 22001, 1, place + new Vector2(Rng.Game.Range(-3f, 3f), 4)) != null) { }
        change = Time.Now + Each;
    }

    public override void OnLateFrame() => (Camera.Position, Camera.Size) = (place + Vector2.UnitY * 3, 9);

    public override void OnFrame()
    {
        BattleManager.mainBuilding?.ResetHealth();
        BattleManager.mainHero?.ResetHealth();
        if (Time.Now >= change) Bring();
    }
}

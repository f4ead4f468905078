namespace Lanternhold;

/// <summary>
/// A night without waves, seen from near: what is to be looked at comes by itself, or with a click into the upper half.
/// One into the lower half turns night into day and back.
/// </summary>
public abstract class CloseScene : BattleListener
{
    /// <summary>Before the castle, where nothing hides anybody.</summary>
    protected static readonly Vector2 stage = new(0, -7);

    protected abstract void Bring();

    public override void OnCreate()
    {
        CheatService.noSpawnEnemy = true;
        ModeService.SetModeGamePlay(ModeType.Campaign);
        Object.Add<BattleSceneInit>();
        Hear(EventName.GamePlay.AfterInitGamePlay, () =>
        {
            BuildingService.Keep?.logic.UpgradeSuccess(0);
            foreach (var canvas in Object.GetAll<Canvas>()) canvas.Object.SetActive(false);
            CameraFollow.Instance?.stop = true;
            EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
        });
        Hear(EventName.GamePlay.StartNight, Bring);
    }

    public override void OnEnable() => Input.Happened += OnInput;
    public override void OnDisable() => Input.Happened -= OnInput;

    void OnInput(InputEvent happening)
    {
        if (happening.Kind != InputKind.PointerDown) return;
        if (happening.Position.Y < Screen.Size.Y / 2) Bring(); else World.Night = 1 - World.Night;
    }

    /// <summary>The hero has company again.</summary>
    protected static void Fill(int troops)
    {
        while (BattleManager.allyList.Count < troops)
            if (BattleManager.SpawnAlly(BattleManager.allyList.Count % 3 == 2 ? 22001 : 21001, 1, stage + new Vector2(Rng.Game.Range(-5f, 5f), Rng.Game.Range(2f, 4f))) == null) return;
    }

    public override void OnFrame()
    {
        BattleManager.mainBuilding?.ResetHealth();
        BattleManager.mainHero?.ResetHealth();
    }

    public override void OnLateFrame() => (Camera.Position, Camera.Size) = (stage + Vector2.UnitY * 3, 9);
}

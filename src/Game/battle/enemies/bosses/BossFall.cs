namespace Lanternhold;

/// <summary>
/// The boss of a night falls: the light that he took flies home. All who have watched nod off with him, and whoever is still on the road turns back.
/// </summary>
static class BossFall
{
    const string template = "GamePlay/VFX/VFX_ability/boss_";

    /// <summary>How many lights fly home, how fast, and how far apart they begin; and how large the burst is out of which they come.</summary>
    const int lights = 7;
    const float fast = 9, apart = 1.3f, large = 2.6f;

    /// <summary>How slowly everything goes when he falls, and for how many seconds; and for how many more he lies there before the day comes.</summary>
    const float slow = .35f, lingers = 1.8f, lies = 1.4f;

    static readonly MoveToTarget home = new();
    static readonly Listeners battle = new() { { EventName.GamePlay.EnemyBeforeDie, Fall }, { EventName.GamePlay.Win, Remember } };

    /// <summary>Who has fallen in this battle.</summary>
    static readonly List<int> fallen = [];

    /// <summary>His last words are still read, for so many seconds: nobody else says anything.</summary>
    public static bool IsHeard => Time.Now < heard;
    const float reads = 1.8f;
    static double heard;

    internal sealed class Service() : BattleService(() => battle.Begin(EventGamePlayManager), End);

    static void End()
    {
        battle.End();
        fallen.Clear();
        heard = 0;
    }

    /// <summary>They count with the win, and are saved with it.</summary>
    static void Remember()
    {
        foreach (var boss in fallen) Player.Change<PlayerBosses>().Add(boss);
        fallen.Clear();
    }

    static void Fall(EnemyDataContainer boss)
    {
        if (boss.Unit.Get<BossTrick>() == null || !BattleManager.IsNight) return;
        fallen.Add(boss.UnitId);
        FlyHome(boss.UnitTransform.Position);
        // nothing else is read meanwhile
        BossWords.Hush();
        ChattingDialog.Hush();
        // of twins the second answers the first, who waits for him with that
        var twin = BossActs.TwinOf(boss.UnitId);
        if (!BattleManager.enemyList.Exists(other => other.UnitId == twin && !BattleManager.IsDie(other)))
            BossWords.Tell(string.Join('\n', fallen.Where(id => id == boss.UnitId || id == twin).Order().Select(static id => Texts.Get("chatting", $"bye_{id}"))), Tint.White);
        heard = Time.Now + reads;
        if (SpawnPointThread.IsBossToCome || BattleManager.enemyList.Exists(other => other != boss && BattleManager.IsBoss(other) && !BattleManager.IsDie(other))) return;
        BossActs.KeepWon();
        // nothing lies over him, and one has the time to see it
        foreach (var mark in BossMark.Shown.ToArray()) mark.End();
        Linger().Forget("The moment in which a boss falls");
        Scenes.Find<SpawnPointManager>()?.TurnBack();
        SendHome(boss);
        Stragglers().Forget("Those whom a boss leaves behind");
    }

    static async Task Linger()
    {
        if (Time.Scale == 0) return;
        // the night isn't over until he lies there
        using var falls = CharacterService.Expect();
        Time.Scale = slow;
        await Wait.Seconds(lingers, Clock.Unscaled, SceneLoadAsync.WhileScene);
        // whoever has paused meanwhile goes on at his own speed
        if (Time.Scale == slow) Time.Scale = SettingService.GetRealSpeed();
        await Wait.Seconds(lies, Clock.Unscaled, SceneLoadAsync.WhileScene);
    }

    static void FlyHome(Vector2 place)
    {
        PoolService.Spawn(template + "fallen", place)?.LocalScale = new(large);
        SoundManager.PlaySoundGamePlay("boss_fallen");
        if (BattleManager.mainBuilding is not { } keep) return;
        for (var i = 0; i < lights; i++)
            if (PoolService.Spawn(template + "stolen_light", place + Exact.Turn(new(apart, 0), i * 360f / lights) + Vector2.UnitY) is { } light)
                home.Execute(light, keep.UnitTransform, fast, () => PoolService.Despawn(light), () => PoolService.Despawn(light));
    }

    /// <summary>Some leave others behind, who go to bed at once.</summary>
    static async Task Stragglers()
    {
        for (; BattleManager.IsNight && BattleManager.IsSpawnEnemySuccess && !BattleManager.IsWinWave && !ModeService.IsShowBattleResult; await Wait.Frames(1, SceneLoadAsync.WhileScene)) SendHome();
    }

    static void SendHome(EnemyDataContainer? boss = null)
    {
        foreach (var other in BattleManager.enemyList.ToArray())
            if (other != boss && !BattleManager.IsDie(other)) other.HealthChange(float.MinValue);
    }
}

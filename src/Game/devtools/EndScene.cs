namespace Lanternhold;

/// <summary>The end of a last night, after a few seconds of it: <c>./play --scene Won --stage 101005</c> and <c>./play --scene Lost</c>.</summary>
public sealed class EndScene : Component
{
    [Scene("Won")] static void Win() => Open(isWon: true);
    [Scene("Lost")] static void Lose() => Open(isWon: false);

    static void Open(bool isWon) => new SceneObject("battle").Add<BattleSceneInit>().Object.Add<LastNightScene>().Object.Add<EndScene>().isWon = isWon;

    const float fight = 9;

    public bool isWon;

    public override void OnStart() => End().Forget("The end of the night");

    async Task End()
    {
        var night = new TaskCompletionSource();
        EventGamePlayManager.Listen(EventName.GamePlay.StartNight, () => night.TrySetResult());
        await night.Task;
        await Wait.Seconds(fight, Clock.Scaled, WhileAlive);
        if (!isWon) { BattleManager.mainBuilding?.HealthChange(-float.MaxValue); return; }
        Scenes.Find<SpawnPointManager>()?.spawnPoints.ForEach(static point => point.DisposeAllThread());
        foreach (var enemy in BattleManager.enemyList.ToArray()) enemy.HealthChange(-float.MaxValue);
        // a boss has his last moment
        await Wait.Seconds(8, Clock.Scaled, WhileAlive);
        if (!BattleManager.IsWinWave) EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
    }
}

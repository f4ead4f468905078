namespace Lanternhold.Bench;

/// <summary>A night with a crowd at the castle's walls: what a step costs, and what it leaves to the collector.</summary>
static class BattleBench
{
    public static void Run()
    {
        foreach (var enemies in (int[])[300, 3000]) Night(enemies);
    }

    static void Night(int enemies)
    {
        Host.Start();
        BattleSceneInit.Register();
        ModeService.SetModeGamePlay(ModeType.Campaign);
        CheatService.noSpawnEnemy = true;
        Scenes.Load(SceneConstant.BattleHome).Forget();
        Host.Run(.5f);
        BattleManager.mainBuilding!.Stats = StatManager.InitNewStatCollection(new Dictionary<RPGStatType, float> { [RPGStatType.Health] = 1e9f });
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
        Host.Run(2);
        for (var i = 0; i < enemies; i++)
            CharacterService.SpawnEnemy(i % 3 == 0 ? 12001 : 11001, 1)!.UnitTransform.Position = new(Rng.Game.Range(-8f, 8f), Rng.Game.Range(5f, 14f) * (i % 2 * 2 - 1));
        Host.Run(5);
        Measure.Print($"battle_{enemies}_ms", Host.Step, 300);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 300; i++) Host.Step();
        Console.WriteLine($"{$"battle_{enemies}_alloc_per_step",-28} {(GC.GetAllocatedBytesForCurrentThread() - before) / 300}");
        Host.End();
    }
}

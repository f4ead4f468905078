namespace Lanternhold.Bench;

/// <summary>A night with a crowd at the castle's walls: what a step costs, and what it leaves to the collector.</summary>
static class BattleBench
{
    public static void Run()
    {
        foreach (var enemies in (int[])[300, 3000]) Night(enemies);
        Night(300, towers: 50);
    }

    static void Night(int enemies, int towers = 0)
    {
        Host.Start();
        BattleSceneInit.Register();
        ModeService.SetModeGamePlay(ModeType.Campaign);
        CheatService.noSpawnEnemy = true;
        Scenes.Load(SceneConstant.BattleHome).Forget();
        Host.Run(.5f);
        BattleManager.mainBuilding!.Stats = StatManager.InitNewStatCollection(new Dictionary<RPGStatType, float> { [RPGStatType.Health] = 1e9f });
        for (var i = 0; i < towers; i++)
        {
            var tower = Assets.Load<Template>(BuildingSetService.GetCurrentBuildingPath(34001))!.Create().Get<Unit>()!;
            tower.Object.Position = new(i % 10 - 4.5f, i / 10 - 2);
            BuildingService.AddBuilding(tower, 1);
        }
        Host.Run(.2f);
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
        Host.Run(2);
        for (var i = 0; i < enemies; i++)
        {
            var enemy = CharacterService.SpawnEnemy(i % 3 == 0 ? 12001 : 11001, 1)!;
            enemy.UnitTransform.Position = new(Rng.Game.Range(-8f, 8f), Rng.Game.Range(5f, 14f) * (i % 2 * 2 - 1));
            // nobody falls, so that all steps are alike
            enemy.Stats!.GetStat(RPGStatType.Health)!.StatBaseValue = 1e9f;
            enemy.Stats.UpdateStatModifiers();
            enemy.ResetHealth();
        }
        Host.Run(5);
        var name = towers > 0 ? $"battle_{enemies}_{towers}_towers" : $"battle_{enemies}";
        Measure.Print($"{name}_ms", Host.Step, 300);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 300; i++) Host.Step();
        Console.WriteLine($"{$"{name}_alloc_per_step",-28} {(GC.GetAllocatedBytesForCurrentThread() - before) / 300}");
        Host.End();
    }
}

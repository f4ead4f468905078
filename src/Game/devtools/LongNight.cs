namespace Lanternhold;

/// <summary>A night in which nobody wins: troops and enemies keep coming, and the hero stands among them.</summary>
public abstract class LongNight : Component
{
    const int Troops = 10;
    protected virtual int Enemies => 24;

    static readonly int[] foes = [11001, 11003, 11007, 12001, 11004];

    protected abstract IModeGamePlay Mode { get; }
    protected virtual void Begin() { }

    public override void OnCreate()
    {
        CheatService.noSpawnEnemy = true;
        ModeService.SetModeGamePlay(Mode);
        Object.Add<BattleSceneInit>();
        Night().Forget("The long night");
    }

    async Task Night()
    {
        await Wait.Seconds(.3, cancel: WhileAlive);
        Begin();
        Town.Grow();
        await Wait.Seconds(1, cancel: WhileAlive);
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
        await Wait.Until(() => BattleManager.IsNight, WhileAlive);
        BattleManager.mainHero!.UnitTransform.Position = new(0, -6);
        while (true)
        {
            while (BattleManager.allyList.Count < Troops && BattleManager.SpawnAlly(BattleManager.allyList.Count % 3 == 2 ? 22001 : 21001, 1, new(Rng.Game.Range(-5f, 5f), Rng.Game.Range(-6f, -4f))) != null) { }
            while (BattleManager.enemyList.Count < Enemies && CharacterService.SpawnEnemy(Rng.Game.Pick(foes), 3) is { } enemy)
            {
                enemy.UnitTransform.Position = new(Rng.Game.Range(-8f, 8f), -12 - Rng.Game.Range(0f, 4f));
                EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, enemy);
            }
            BattleManager.mainBuilding?.ResetHealth();
            await Wait.Seconds(1, cancel: WhileAlive);
        }
    }
}

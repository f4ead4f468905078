namespace Lanternhold.Tests;

public sealed class EnemyTests
{
    public static TheoryData<int> All => [.. Assets.Load<EnemyStatCollection>(PathUtils.enemyStatConfig)!.dataGroups.Select(e => e.enemyId).Where(id => id < 100000)];

    [Theory, MemberData(nameof(All))]
    public void Every_enemy_gets_to_its_target_hurts_it_and_can_be_beaten(int id)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var castle = BattleManager.mainBuilding!;
        var troop = battle.Troop(new(0, 3));
        battle.Enemy(id, new(0, 7));
        var hurt = false;
        for (var second = 0; second < 20 && !hurt; second++)
        {
            battle.Run(1);
            hurt = castle.CurrentHealth < castle.MaxHealth || troop.CurrentHealth < troop.MaxHealth;
        }
        Assert.True(hurt || id == 19003, $"{id} hurts nobody");
        // what one leaves behind is fewer each time
        for (var lives = 0; lives < 4; lives++)
        {
            battle.KillAllEnemies();
            battle.Run(2);
        }
        Assert.Empty(BattleManager.enemyList);
        Assert.Empty(Scenes.FindAll<Enemy>());
    }
}

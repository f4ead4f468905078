namespace Lanternhold.Tests;

public sealed class HardshipTests
{
    static float HealthOf(int stage)
    {
        using var battle = Battle.Start(stage);
        battle.Run(.1f);
        var enemy = CharacterService.SpawnEnemy(11001, 1)!;
        EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, enemy);
        return enemy.MaxHealth;
    }

    [Fact]
    public void Enemies_are_as_hard_as_the_window_before_the_battle_says()
    {
        var plain = HealthOf(101005);
        Assert.Equal(plain * 1.1f, HealthOf(1010051), .01f);
        Assert.Equal(plain * 1.2f, HealthOf(1010052), .01f);
    }
}

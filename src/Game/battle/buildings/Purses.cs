namespace Lanternhold;

/// <summary>Whoever of the Gloam is larger than his kind carries silver. It falls out where he nods off.</summary>
public static class Purses
{
    /// <summary>What is in one.</summary>
    public const int Silver = 1;

    const string look = "GamePlay/Misc/purse";
    const float size = .5f;

    static readonly Dictionary<EnemyDataContainer, SceneObject> carried = [];

    static readonly Listeners battle = new() { { EventName.GamePlay.EnemySpawn, Carry }, { EventName.GamePlay.EnemyDie, Open } };

    static Purses() => Host.AtEnd(End);

    sealed class Service() : BattleService(() => battle.Begin(EventGamePlayManager), End);

    static void End()
    {
        battle.End();
        carried.Clear();
    }

    static void Carry(EnemyDataContainer enemy)
    {
        if (enemy.IsElite && PoolService.Spawn(look, parent: enemy.UnitTransform) is { } purse) (carried[enemy], purse.LocalPosition, purse.LocalScale) = (purse, new(.25f, .25f), new(size));
    }

    static void Open(EnemyDataContainer enemy)
    {
        if (!enemy.IsElite) return;
        if (carried.Remove(enemy, out var purse)) PoolService.Despawn(purse);
        EconomyInGameService.AddCoin(Silver);
        for (var i = 0; i < Silver; i++) EventGamePlayManager.Emit(EventName.GamePlay.Building.HouseBuildIncome, new CoinFlyDelivery(0, enemy.UnitTransform.Position));
    }
}

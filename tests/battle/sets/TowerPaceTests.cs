namespace Lanternhold.Tests;

public sealed class TowerPaceTests
{
    /// <summary>What a tower alone does to somebody in a minute, when it is quicker by that part.</summary>
    static float Damage(int set, float quicker)
    {
        using var battle = Battle.Start(103003, player: () => { if (set > 0) BuildingSetService.UnlockSet(set); });
        var tower = battle.Build(34001, 2);
        LastingBonuses.Add(tower, unit => unit == tower, RPGStatType.AttackSpeed, new(RPGStatModType.BasePercent, quicker));
        battle.GoNight();
        BattleManager.mainBuilding!.Unit.Object.SetActive(false);
        BattleManager.mainHero!.UnitTransform.Position = new(0, -25);
        foreach (var guard in BattleManager.allyList.ToArray()) guard.HealthChange(-float.MaxValue);
        var enemy = DragonSetTests.Enemy(battle, tower.UnitTransform.Position + new Vector2(2.6f, 0));
        battle.Run(60);
        return DragonSetTests.Lost(enemy);
    }

    [Theory, InlineData(0), InlineData(1), InlineData(2)]
    public void Whoever_shoots_faster_hurts_more_whatever_the_set(int set) => Assert.InRange(Damage(set, .25f) / Damage(set, 0), 1.15f, 1.35f);
}

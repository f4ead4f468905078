namespace Lanternhold.Tests;

public sealed class EmptyRoadTests
{
    [Theory, InlineData(101001), InlineData(103002)]
    public void The_first_of_a_night_run_until_they_have_somebody_before_them(int stage)
    {
        using var battle = Battle.Start(stage, waves: true);
        battle.GoNight();
        while (BattleManager.enemyList.Count == 0) battle.Run(.1f);
        var first = BattleManager.enemyList[0];
        float Pace()
        {
            var place = first.UnitTransform.Position;
            battle.Run(.5f);
            return Vector2.Distance(place, first.UnitTransform.Position) / .5f / first.GetStat(RPGStatType.MoveSpeed);
        }
        battle.Run(.3f);
        Assert.InRange(Pace(), 1.8f, 2.7f);
        BattleManager.mainHero!.UnitTransform.Position = first.UnitTransform.Position - new Vector2(0, 9);
        battle.Run(.4f);
        // perhaps he fights already
        Assert.InRange(Pace(), 0, 1.2f);
    }

    [Theory, InlineData(102003, false), InlineData(103003, true)]
    public void From_the_third_map_on_the_last_few_run_again(int stage, bool isRunning)
    {
        using var battle = Battle.Start(stage);
        battle.GoNight();
        BattleManager.mainHero!.UnitTransform.Position = new(0, -20);
        var last = Enumerable.Range(0, BattleManager.Few + 1).Select(_ => battle.Enemy(11001, new(0, 24))).ToList();
        BattleManager.IsSpawnEnemySuccess = true;
        float Pace()
        {
            battle.Run(.3f);
            var place = last[1].UnitTransform.Position;
            battle.Run(.5f);
            return Vector2.Distance(place, last[1].UnitTransform.Position) / .5f / last[1].GetStat(RPGStatType.MoveSpeed);
        }
        Assert.InRange(Pace(), .5f, 1.2f);
        last[0].HealthChange(-float.MaxValue);
        Assert.InRange(Pace(), isRunning ? 1.8f : .5f, isRunning ? 2.7f : 1.2f);
    }

    /// <summary>An archer outside, whom nobody strikes: alone he nods off, and beside many he does not.</summary>
    [Theory, InlineData(1, true), InlineData(4, false)]
    public void The_last_of_a_night_do_not_work_on_a_fence_for_ever(int guests, bool isOver)
    {
        using var battle = Battle.Start(101003);
        var fence = battle.Build(BuildingService.buildingDict.Values.First(static one => one.Is(UnitTag.Gate)).UnitId, 1);
        battle.GoNight();
        BattleManager.mainHero!.UnitTransform.Position = new(0, -20);
        for (var i = 0; i < guests; i++) battle.Enemy(12001, fence.UnitTransform.Position + new Vector2(i * .5f, 3));
        BattleManager.IsSpawnEnemySuccess = true;
        for (var step = 0; step < 60 * 12; step++)
        {
            fence.ResetHealth();
            BattleManager.allyList.ToList().ForEach(static guard => guard.Unit.Object.SetActive(false));
            Host.Step();
        }
        Assert.Equal(isOver, BattleManager.enemyList.Count == 0);
    }
}

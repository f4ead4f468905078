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
}

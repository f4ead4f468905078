namespace Lanternhold.Tests;

public sealed class HeldTests
{
    [Theory]
    [InlineData(EffectID.Freeze)]
    [InlineData(EffectID.Stun)]
    [InlineData(EffectID.Fear)]
    [InlineData(EffectID.TimeStop)]
    [InlineData(EffectID.Channeling)]
    public void Who_falls_while_held_is_gone_soon_and_nothing_holds_the_next_one(EffectID hold)
    {
        var start = new Vector2(0, 14);
        using var battle = Battle.Start();
        battle.GoNight();
        foreach (var id in Assets.Load<EnemyStatCollection>()!.dataGroups.Select(e => e.enemyId).Where(id => !U.IsGuildBoss(id)))
        {
            EffectInGameService.AddEffect(EffectFactory.Get(hold)!.SetDuration(30), battle.Enemy(id, start));
            battle.Run(.3f);
            End();
            Assert.True(Scenes.FindAll<Enemy>().Count == 0, $"{id} stays");
            var next = battle.Enemy(id, start);
            battle.Run(3);
            Assert.True(Vector2.Distance(next.UnitTransform.Position, start) > .4f, $"{id} is still held");
            End();
        }

        // what one leaves behind is fewer each time
        void End()
        {
            for (var lives = 0; lives < 4; lives++)
            {
                battle.KillAllEnemies();
                battle.Run(1.5f);
            }
        }
    }
}

namespace Lanternhold.Tests;

/// <summary>Some cards before a boss change how he fights.</summary>
public sealed class BargainTests : AnyBoss
{
    /// <summary>How long he warns, how wide that is, what a mistake costs, and how deep he drinks from who dawdles: more, less or as much as without the card. Whoever stands in a wider fire needs longer to leave it, and gets that.</summary>
    [Theory]
    [InlineData(102005, 262, 2, 1, 0, 1, 0), InlineData(103005, 263, 1, -1, 0, 0, 0), InlineData(105005, 264, 1, 1, 1, 0, 0), InlineData(104005, 260, 3, 0, 0, 0, 1)]
    public void What_a_bargain_changes_is_seen_in_the_fight(int stage, int card, int act, int time, int width, int toll, int thirst)
    {
        var (usual, now) = (Fight(0), Fight(card));
        Assert.Equal([time, width, toll, thirst], now.Zip(usual, static (now, usual) => MathF.Abs(now - usual) < .02f * MathF.Abs(usual) ? 0 : MathF.Sign(now - usual)));

        float[] Fight(int card)
        {
            using var battle = AnswersTests.LastMorning(stage);
            if (card != 0) EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(card, Rarity.Legendary)!);
            battle.Run(1);
            CheatService.noSpawnEnemy = true;
            battle.GoNight();
            var (hero, boss) = InAct(battle, FavorService.Boss, act, from: 9);
            var (trick, sip) = (boss.Unit.Get<BossTrick>()!, 0f);
            EventGamePlayManager.Listen(EventName.GamePlay.LightDrunk, drunk => sip = Math.Max(sip, drunk.Health));
            BossMark? mark = null;
            for (var until = Time.Now + 20; Time.Now < until && (act == BossActs.Acts || mark == null); Host.Step())
            {
                hero.ResetHealth();
                BattleManager.mainBuilding!.ResetHealth();
                mark = BossMark.Shown.Find(static mark => mark is { IsGoal: false, IsTurning: false });
            }
            Assert.True(mark != null || sip > 0);
            var light = new string([.. trick.Toll.Where(char.IsDigit)]);
            return act == BossActs.Acts ? [0, 0, 0, sip] : [(float)(mark!.Bursts - SkillClock.Now), mark.Radius, light == "" ? 0 : float.Parse(light), 0];
        }
    }
}

namespace Lanternhold.Tests;
public sealed class ExploreTests : AnyBoss
{
    [Fact]
    public void Cinder()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!;
        var boss = Boss(battle, 100001, new(0, 17)).Stay();
        BattleManager.BonusStats(hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        hero.ResetHealth();
        hero.UnitTransform.Position = new(7, -7);
        var found = 0;
        List<string> said = [];
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        for (var step = 0; step < 60 * 40 && found == 0; step++)
        {
            Host.Step();
            var at = hero.UnitTransform.Position;
            var a = Answer(at);
            Joystick.Stick = (a - at).Direction();
            List<Collider> f = [];
            Physics.OverlapCircle(at + Joystick.Stick * .3f, .2f, ~0, f);
            if (step % 6 == 0) said.Add($"{Time.Now:0.0} hero {at} to {a} stick {Joystick.Stick} cover {Crowns.Cover(at)} {Crowns.Cover(at + Joystick.Stick * .2f)} edge {MapEdge.Inside(at + Joystick.Stick * .13f, .2f + MapEdge.Wood)} cc {EffectInGameService.IsCC(hero)} modal {UILoader.TopModal} marks {string.Join(" ", BossMark.Shown.Select(m => $"{m.Place}r{m.Radius}{(m.IsGoal ? "g" : "")} {m.Bursts - SkillClock.Now:0.0}"))} things {string.Join(",", f.Select(c => c.Object.Name + c.Object.Layer))}");
        }
        Assert.Fail(string.Join('\n', said.TakeLast(30)));
    }
}

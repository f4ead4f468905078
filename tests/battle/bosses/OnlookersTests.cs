namespace Lanternhold.Tests;

public sealed class OnlookersTests : AnyBoss
{
    /// <summary>Who only gets away has answered it as well; arrows lead there only with what he carries.</summary>
    [Theory, InlineData(100007, true), InlineData(100007, false), InlineData(100008, true), InlineData(100008, false), InlineData(100001, true), InlineData(100001, false)]
    public void The_second_time_a_boss_has_onlookers_and_whatever_the_hero_leads_there_finds_them_all(int id, bool leads)
    {
        using var battle = Night();
        var (hero, found, crowd, isSent) = (BattleManager.mainHero!, 0, new List<EnemyDataContainer>(), false);
        var boss = Boss(battle, id, new(0, 16)).Stay();
        BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, battle));
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(.1f);
        var (acts, began) = (boss.Unit.Get<BossActs>()!, Time.Now);
        for (var step = 0; acts.Act == 1 && Time.Now < began + 60; step++)
        {
            if (step % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            var (at, heap) = (hero.UnitTransform.Position, BossMark.Shown.Find(static mark => mark.IsCrowded));
            if (heap != null) crowd = BattleManager.enemyList.FindAll(guest => heap.Covers(guest.UnitTransform.Position) && guest != boss);
            isSent |= heap?.Get<BossWay>()?.Way != null;
            var there = BossMark.IsTight(at, .4f) && !BossMark.Shown.Exists(static mark => mark.IsTurning) ? Answer(at, on: 1) : leads && heap != null ? heap.Place : at;
            Joystick.Stick = (there - at).UpTo(1);
            Host.Step();
        }
        Joystick.Stick = default;
        Assert.Equal((2, 0, id == 100007), (acts.Act, found, isSent));
        Assert.InRange(crowd.Count, 5, 12);
        Assert.All(crowd, guest => Assert.Equal(leads, BattleManager.IsDie(guest)));
    }
}

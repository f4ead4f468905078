namespace Lanternhold.Tests;

public sealed class OnlookersTests : AnyBoss
{
    /// <summary>If the keep lacks light. Who only gets away has answered it as well; arrows lead there only with what he carries. They go to bed where it is learned; later they see stars, and somebody has to finish it.</summary>
    [Theory, InlineData(101001, 100007, true), InlineData(101001, 100007, false), InlineData(102001, 100008, true), InlineData(102001, 100008, false), InlineData(1010011, 100007, true)]
    public void The_second_time_a_boss_has_onlookers_and_whatever_the_hero_leads_there_finds_them_all(int stage, int id, bool leads)
    {
        using var battle = Battle.Start(stage);
        battle.GoNight();
        Rob(battle, .3f);
        var (hero, hits, crowd, isSent) = (BattleManager.mainHero!, 0, new List<EnemyDataContainer>(), false);
        List<(float Left, bool SeesStars)> found = [];
        var boss = Boss(battle, id, new(0, 16)).Stay();
        BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, battle));
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => hits++);
        foreach (var _ in FirstAct(battle, boss))
        {
            var (at, heap) = (hero.UnitTransform.Position, BossMark.Shown.Find(static mark => mark.IsCrowded));
            if (heap != null) crowd = BattleManager.enemyList.FindAll(guest => heap.Covers(guest.UnitTransform.Position) && guest != boss);
            else if (found.Count == 0) found = crowd.ConvertAll(static guest => (Math.Max(0, guest.CurrentHealth) / guest.MaxHealth, EffectInGameService.HasEffect(guest, EnumBase.EffectID.Stun)));
            isSent |= heap?.Get<BossWay>()?.Way != null;
            var there = BossMark.IsTight(at, .4f) && !BossMark.Shown.Exists(static mark => mark.IsTurning) ? Answer(at, on: 1) : leads && heap != null ? heap.Place : at;
            Joystick.Stick = (there - at).UpTo(1);
        }
        Assert.Equal((2, 0, id == 100007), (boss.Unit.Get<BossActs>()!.Act, hits, isSent));
        Assert.InRange(crowd.Count, 5, 12);
        Assert.All(found, guest => Assert.Equal(!leads ? 1 : stage == 101001 ? 0 : .5f, guest.Left, .01f));
        if (stage != 101001) Assert.All(found, guest => Assert.Equal(leads, guest.SeesStars));
    }

    /// <summary>The hold was faster: what was promised there still counts for who rides to it. Where Thud has no rock it is no light.</summary>
    [Theory, InlineData(100007, true), InlineData(100008, false)]
    public void Where_all_onlookers_sleep_their_gold_still_pays(int id, bool isLight)
    {
        using var battle = Battle.Start(102001);
        battle.GoNight();
        Rob(battle, .3f);
        var (hero, slept, fetched) = (BattleManager.mainHero!, false, 0);
        // a hundredth is for who has found out himself what to do
        EventGamePlayManager.Listen(EventName.GamePlay.LightFetched, light => fetched += light > .015f ? 1 : 0);
        var boss = Boss(battle, id, new(0, 16)).Stay();
        foreach (var _ in FirstAct(battle, boss))
        {
            var (at, heap) = (hero.UnitTransform.Position, BossMark.Shown.Find(static mark => mark.IsCrowded));
            if (heap != null)
            {
                slept = true;
                foreach (var guest in BattleManager.enemyList.Where(guest => guest != boss).ToArray()) guest.HealthChange(float.MinValue);
            }
            var there = BossMark.IsTight(at, .4f) && !BossMark.Shown.Exists(static mark => mark.IsTurning) ? Answer(at, on: 1) : heap?.Place ?? at;
            Joystick.Stick = (there - at).UpTo(1);
        }
        Assert.Equal((2, true), (boss.Unit.Get<BossActs>()!.Act, slept));
        Assert.Equal(isLight, fetched > 0);
    }

    /// <summary>Each step of it, for a minute at most: the hold strikes as hard as it can, and nobody falls.</summary>
    static IEnumerable<int> FirstAct(Battle battle, EnemyDataContainer boss)
    {
        var hero = BattleManager.mainHero!;
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(.1f);
        var (acts, began) = (boss.Unit.Get<BossActs>()!, Time.Now);
        for (var step = 0; acts.Act == 1 && Time.Now < began + 60; step++)
        {
            if (step % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
            hero.ResetHealth();
            yield return step;
            Host.Step();
        }
        Joystick.Stick = default;
    }
}

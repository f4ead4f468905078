/*
 * Plays two night battles step by step to check how lesser enemies behave around a boss: once his
 * last act has begun, and while he is busy with a trick. Both tests place everybody through the
 * helpers of the base class, whose huge health bonus goes to the small guests as well. Each first
 * brings about the state it needs, then refills the health it watches, so that a later loss can be
 * told from an earlier one.
 */
namespace Lanternhold.Tests;

public sealed class AudienceTests : AnyBoss
{
    /// <summary>One bites the keep, one comes after them all when everybody watches already, and moths fly. Of twins the last one has to have come so far.</summary>
    [Theory, InlineData(100007), InlineData(100009, 100010)]
    public void In_a_last_act_all_guests_stop_harm_nobody_and_can_be_put_to_bed(int id, int twin = 0)
    {
        using var battle = Night();
        var (hero, keep, boss) = (BattleManager.mainHero!, BattleManager.mainBuilding!, Boss(battle, id, new(-2, 18)).Stay());
        if (twin != 0) Boss(battle, twin, new(2, 18)).Stay();
        List<EnemyDataContainer> guests = [Boss(battle, 11001, new(0, 3)), Boss(battle, 14101, new(4, -9)), Boss(battle, 13001, new(-9, 9)), Boss(battle, 11001, new(0, 13))];
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(1);
        // Without a guest already at the keep, its later full health would prove nothing.
        Assert.Equal((keep, false), (guests[0].GetTargetToAttack(), guests[0].IsWatching));
        boss.Unit.Get<BossActs>()!.Skip(BossActs.Acts);
        // At 60 steps a second this waits three seconds at most.
        for (var step = 0; step < 60 * 3 && !BossWords.Now.Contains(Texts.Get("battle", "all_watch")); step++) Host.Step();
        Assert.Contains(Texts.Get("battle", "all_watch"), BossWords.Now);
        guests.Add(Boss(battle, 11001, new(0, -12)));
        // what was in the air has come down
        battle.Run(1);
        // Twins both lose their tricks here, so that these cannot spoil the health measured below.
        foreach (var one in BattleManager.enemyList.Where(BattleManager.IsBoss)) one.Unit.Get<BossTrick>()!.Enabled = false;
        keep.ResetHealth();
        hero.ResetHealth();
        var places = guests.ConvertAll(static guest => guest.UnitTransform.Position);
        battle.Run(8);
        Assert.Equal((keep.MaxHealth, hero.MaxHealth), (keep.CurrentHealth, hero.CurrentHealth));
        // A guest may drift by up to one unit from where it stood eight seconds before.
        Assert.All(guests.Zip(places), static one => Assert.InRange(Vector2.Distance(one.First.UnitTransform.Position, one.Second), 0, 1));
        Assert.DoesNotContain(Scenes.Find<WayToFight>()!.Fight, guests);
        // The guest's maximum includes the bonus, so twice that is surely enough.
        BattleManager.TakeDamageRaw(2 * guests[0].MaxHealth, guests[0], attackUnitBattleInterface: hero);
        Assert.True(BattleManager.IsDie(guests[0]));
    }

    /// <summary>Then they bite it again, and the hero is called.</summary>
    [Fact]
    public void While_a_boss_asks_for_something_those_at_the_keep_look_on_and_nobody_is_called_there()
    {
        using var battle = Night();
        var (hero, keep, boss) = (BattleManager.mainHero!, BattleManager.mainBuilding!, Boss(battle, 100007, new(0, 18)).Stay());
        EventGamePlayManager.Emit(EventName.GamePlay.BossSpawn, boss);
        var trick = boss.Unit.Get<BossTrick>()!;
        hero.UnitTransform.Position = new(0, 13);
        while (!trick.IsPlaying) Host.Step();
        // They stand half a unit apart, from x = -1 to x = 1.5.
        for (var i = 0; i < 6; i++) Boss(battle, 11001, new(i / 2f - 1, -2));
        battle.Run(.5f);
        keep.ResetHealth();
        for (; trick.IsPlaying; Host.Step())
        {
            // He steps aside while marks are shown, and back to the middle once they are gone.
            hero.UnitTransform.Position = new(BossMark.Shown.Count > 0 ? 5 : 0, 13);
            Assert.Equal((keep.MaxHealth, null), (keep.CurrentHealth, Scenes.Find<WayToFight>()!.Fight));
        }
        // Another trick would make them look on again.
        trick.Enabled = false;
        battle.Run(3);
        Assert.Equal((true, keep), (keep.CurrentHealth < keep.MaxHealth, Scenes.Find<WayToFight>()!.Fight?.GetTargetToAttack()));
    }
}

namespace Lanternhold.Tests;

public sealed class GiantGlassTests
{
    [Theory, InlineData(1, 0, -2, true), InlineData(0, 0, -2, false), InlineData(1, 0, 2, true), InlineData(.5f, 0, -2, true), InlineData(1, 4, -2, false)]
    public void A_boss_is_seen_through_the_giants_who_stand_before_him(float larger, float x, float y, bool isGlass)
    {
        using var battle = Battle.Start(land: true);
        battle.GoNight();
        var (hero, boss) = (BattleManager.mainHero!, battle.Enemy(100008, new(0, 12)));
        BattleManager.BonusStats(hero, RPGStatType.ScaleUnit, new(RPGStatModType.BaseAdd, larger, this));
        hero.UnitTransform.Position = boss.UnitTransform.Position + new Vector2(x, y);
        battle.Run(.1f);
        Assert.Equal(isGlass, hero.Unit.Get<Animator>()!.Clear < 1);
        boss.HealthChange(-boss.MaxHealth);
        battle.Run(.1f);
        // on either side of who lies there
        Assert.Equal(larger > 0 && x == 0, hero.Unit.Get<Animator>()!.Clear < 1);
        battle.WinNight();
        battle.Run(.1f);
        Assert.Equal(1, hero.Unit.Get<Animator>()!.Clear);
    }

    /// <summary>A ring, and a candle with the frost around it: also soldiers who stand beside it are only shadows.</summary>
    [Theory, InlineData(0, 0), InlineData(1.8f, 0), InlineData(0, 1)]
    public void A_mark_of_a_boss_is_seen_through_all_soldiers_and_a_giant_hero(float safe, float larger)
    {
        using var battle = Battle.Start(land: true);
        battle.Build(31001, 3);
        battle.Build(32002);
        battle.GoNight();
        battle.Enemy(100008, new(0, 30));
        var (hero, mark) = (BattleManager.mainHero!, new Vector2(0, -10));
        BattleManager.BonusStats(hero, RPGStatType.ScaleUnit, new(RPGStatModType.BaseAdd, larger, this));
        hero.UnitTransform.Position = mark;
        BossMark.Lay(mark, safe > 0 ? 12 : 1.7f, 3, safe);
        BattleManager.allyList[0].UnitTransform.Position = mark + new Vector2(0, 4);
        battle.Run(.2f);
        Assert.All(BattleManager.allyList, static troop => Assert.InRange(troop.Unit.Get<Animator>()!.Clear, .2f, .5f));
        Assert.Equal(larger > 0, hero.Unit.Get<Animator>()!.Clear < 1);
    }

    [Fact]
    public void Between_two_marks_nobody_flickers_and_after_the_last_all_are_whole()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        battle.Enemy(100008, new(0, 30)).Stay();
        var figure = BattleManager.SpawnAlly(21001, 1, new(6, 0))!.Stay().Unit.Get<Animator>()!;
        for (var marks = 0; marks < 3; marks++)
        {
            var mark = BossMark.LayGoal(new(0, 15), 1, 3)!;
            battle.Run(.3f);
            mark.End();
            battle.Run(1);
            Assert.InRange(figure.Clear, .2f, .5f);
        }
        battle.Run(2);
        Assert.Equal(1, figure.Clear);
    }

    /// <summary>Soldiers of usual size stay whole, also beside a boss: he and the hero are drawn before them.</summary>
    [Theory, InlineData(1, .5f, true), InlineData(0, .5f, false), InlineData(1, 4, false), InlineData(0, .5f, false, true), InlineData(0, 8, false, true), InlineData(1, .5f, true, true)]
    public void The_hero_is_found_among_his_own_giants(float larger, float x, bool isGlass, bool hasBoss = false)
    {
        using var battle = Battle.Start(land: true);
        battle.Build(31001, 3);
        battle.Build(32002);
        battle.GoNight();
        var (hero, troop) = (BattleManager.mainHero!, BattleManager.allyList[0]);
        BattleManager.BonusStats(troop, RPGStatType.ScaleUnit, new(RPGStatModType.BaseAdd, larger, this));
        troop.UnitTransform.Position = hero.UnitTransform.Position + new Vector2(x, 0);
        if (hasBoss) battle.Enemy(100008, hero.UnitTransform.Position + new Vector2(8, .5f)).Stay();
        battle.Run(.05f);
        Assert.Equal(isGlass, troop.Unit.Get<Animator>()!.Clear < 1);
    }

    /// <summary>He is drawn before them, so they need not thin out for him.</summary>
    [Theory, InlineData(-1.6f), InlineData(1.5f)]
    public void A_boss_is_seen_in_a_throng_of_soldiers_and_they_are_whole(float y)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var boss = battle.Enemy(100008, new(0, 12)).Stay();
        // where something leaves them no way out
        boss.Unit.Get<Berth>()!.Enabled = false;
        for (var i = 0; i < 14; i++) BattleManager.SpawnAlly(21001, 1, default)!.Stay().UnitTransform.Position = boss.UnitTransform.Position + new Vector2(i * .1f - .6f, y);
        battle.Run(.4f);
        Assert.All(BattleManager.allyList, static troop => Assert.Equal(1, troop.Unit.Get<Animator>()!.Clear));
        Assert.True(boss.Unit.Get<ThroughView>() is { IsActive: true, layer: > View.Above });
    }

    /// <summary>Those who came with him, too, once they fight.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Soldiers_around_a_boss_leave_a_gap_to_the_hero(bool isCalled)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var boss = battle.Enemy(100008, new(0, 12)).Stay();
        for (var i = 0; i < 8; i++) BattleManager.SpawnAlly(21001, 1, default)!.Stay().UnitTransform.Position = boss.UnitTransform.Position + new Vector2(i * .1f - .4f, -2.2f);
        if (isCalled)
        {
            EventGamePlayManager.Emit(EventName.GamePlay.OnLure);
            HeroLure.IsLoose = true;
            HeroLure.Fight(BattleManager.mainHero!, boss);
        }
        for (var step = 0; step < 30; step++)
        {
            BattleManager.mainHero!.UnitTransform.Position = boss.UnitTransform.Position - new Vector2(0, 5);
            Host.Step();
        }
        Assert.All(BattleManager.allyList, troop => Assert.InRange(MathF.Abs(troop.UnitTransform.Position.X - boss.UnitTransform.Position.X), .9f, 2));
    }

    [Theory, InlineData(0, 1.5f, true), InlineData(0, 4, false), InlineData(0, -4, false), InlineData(5, 1.5f, false)]
    public void The_keep_is_seen_through_while_a_boss_is_behind_it(float x, float y, bool isGlass)
    {
        using var battle = Battle.Start(land: true);
        battle.GoNight();
        var keep = BattleManager.mainBuilding!.UnitTransform;
        battle.Enemy(100008, keep.Position + new Vector2(x, y)).Stay();
        battle.Run(.1f);
        Assert.Equal(isGlass, keep.GetBelow<Animator>()!.Clear < 1);
        battle.WinNight();
        battle.Run(.5f);
        Assert.Equal(1, keep.GetBelow<Animator>()!.Clear);
    }

    [Theory, InlineData(true, 14, true), InlineData(false, 14, false), InlineData(true, 1, false)]
    public void While_a_boss_sends_the_hero_somewhere_the_crowd_is_faint_but_not_who_strikes_him(bool isMarked, float away, bool isFaint)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var (hero, boss) = (BattleManager.mainHero!, battle.Enemy(100008, new(0, 30)));
        var guest = battle.Enemy(at: hero.UnitTransform.Position - new Vector2(0, away));
        for (var step = 0; step < 60 && away < 2 && guest.GetTargetToAttack() != hero; step++) Host.Step();
        if (isMarked) BossMark.LayGoal(new(0, 15), 1, 3);
        battle.Run(.05f);
        Assert.Equal((isFaint, 1), (guest.Unit.Get<Animator>()!.Clear < 1, boss.Unit.Get<Animator>()!.Clear));
    }

    /// <summary>One guest hides nobody, a few do, and so does a boss behind whom he stands.</summary>
    [Theory, InlineData(1, false), InlineData(6, true)]
    public void The_hero_is_found_in_a_heap_of_guests_and_behind_a_boss(int guests, bool isHeap)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var hero = BattleManager.mainHero!;
        var (place, boss) = (hero.UnitTransform.Position, battle.Enemy(100008, hero.UnitTransform.Position + new Vector2(8, 0)).Stay());
        for (var i = 0; i < guests; i++) battle.Enemy(at: place + new Vector2(-.3f, -.5f)).Stay();
        battle.Run(.1f);
        // but for the one whom he strikes
        Assert.InRange(BattleManager.enemyList.Count(static guest => guest.Unit.Get<Animator>()!.Clear < 1), isHeap ? guests - 1 : 0, isHeap ? guests : 0);
        Assert.Equal((1, isHeap), (boss.Unit.Get<Animator>()!.Clear, GiantGlass.IsHeroHidden));
        boss.UnitTransform.Position = place - new Vector2(0, .8f);
        battle.Run(.1f);
        Assert.True(boss.Unit.Get<Animator>()!.Clear < 1 && GiantGlass.IsHeroHidden);
        battle.WinNight();
        battle.Run(.1f);
        Assert.False(GiantGlass.IsHeroHidden);
    }
}

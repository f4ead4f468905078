/*
 * Plays nights in which a guest has been taught the trick of a boss, or in which the boss comes
 * himself, and checks the timing, who is hurt and how the night ends. Pupil.Teach makes an
 * ordinary guest a pupil; in the tests of whole stages the waves bring him. Time moves only
 * through Host.Step or battle.Run, and what happened is read from BossMark.Shown and from
 * listeners that note finds and hits. Listeners and waves are therefore set before the night
 * begins or the steps are run. Healing keeps figures alive where a fall would end the test too
 * early.
 */
namespace Lanternhold.Tests;

/// <summary>The nights before a boss, in which a guest shows his trick, and his own.</summary>
public sealed class BossNightsTests : AnyBoss
{
    [Fact]
    public void A_pupil_who_falls_before_he_runs_runs_no_more()
    {
        using var battle = Night();
        var (pupil, faults) = (Boss(battle, 11001, new(0, 9)), new List<string>());
        Pupil.Teach(pupil, 100008);
        // A named function, so that the very same listener can be taken off the static event
        // again.
        void Note(LogLevel level, string text) { if (level == LogLevel.Error) faults.Add(text); }
        Log.Written += Note;
        for (var step = 0; step < 60 * 20 && BossMark.Shown.Count == 0; step++)
        {
            BattleManager.mainHero!.ResetHealth();
            Host.Step();
        }
        Assert.NotEmpty(BossMark.Shown);
        // More than any health, so he falls while his mark still lies and before he has run.
        pupil.HealthChange(float.MinValue);
        battle.Run(.1f);
        Assert.Empty(BossMark.Shown);
        // Long enough for a run that is still pending to start; it would show as a new mark or as
        // an error in the log.
        battle.Run(6);
        Log.Written -= Note;
        Assert.Empty(faults);
        Assert.Empty(BossMark.Shown);
    }

    /// <summary>In later nights a guest throws two: the second would seem to have followed him.</summary>
    [Fact]
    public void Who_has_stepped_out_of_a_ring_sees_that_before_the_next()
    {
        using var battle = Battle.Start();
        ModeService.SetWave(3);
        battle.GoNight();
        Pupil.Teach(Boss(battle, 11001, new(0, 9)), 100007);
        var (hero, last, gap) = (BattleManager.mainHero!, (BossMark?)null, 0);
        // Counts the steps between two rings. The hero leaves the first one in the step in which
        // it appears, and the loop breaks as soon as another lies there, so the gap is complete.
        for (var step = 0; step < 60 * 30; step++)
        {
            hero.ResetHealth();
            Host.Step();
            if (BossMark.Shown is [var ring])
            {
                if (gap > 0) break;
                // he has left it as soon as he saw it
                if (last == null) hero.UnitTransform.Position = ring.Place + new Vector2(2, 0);
                last = ring;
            }
            else if (last != null) gap++;
        }
        // At 60 steps a second this is about .9 to 1.5 seconds: time to see that he is out, but no
        // long wait.
        Assert.InRange(gap, 55, 90);
    }

    /// <summary>Below the ring and in the lane, of a boss and of who has learned it: they stay where they are.</summary>
    [Theory, InlineData(100007, false, false), InlineData(100007, false, true), InlineData(100007, true, false), InlineData(100007, true, true), InlineData(100008, false, false), InlineData(100008, false, true)]
    public void A_trick_strikes_soldiers_only_where_it_finds_the_hero(int id, bool isGuest, bool stays)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, home) = (BattleManager.mainHero!, new Vector2(0, 10));
        var boss = Boss(battle, isGuest ? 11001 : id, new(0, 17)).Stay();
        if (isGuest) Pupil.Teach(boss, id);
        var soldier = BattleManager.SpawnAlly(21001, 1, home)!.Stay();
        // Extra health alone would leave him wounded, so it is filled up afterwards; he has to
        // live through the strike for the hit to be judged.
        BattleManager.BonusStats(soldier, RPGStatType.Health, new(RPGStatModType.BaseAdd, Tough));
        soldier.ResetHealth();
        var (found, hurt, hasLain) = (false, false, false);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found = true);
        // Only raw damage dealt by this boss counts, so a blow from anybody else does not pass for
        // the trick.
        soldier.Observer.Listen(UnitEventName.OnTakeDamage, hit => hurt |= hit is TakeDamageRawDelivery { attacker: { } by } && by == boss);
        for (var step = 0; step < 60 * 30 && !(hasLain && BossMark.Shown.Count == 0); step++)
        {
            // Golden places do not strike, and a lane that still turns has not settled, so neither
            // is a reason to step aside yet.
            var lies = BossMark.Shown.Exists(static mark => mark is { IsGoal: false, IsTurning: false });
            // Remembered, because the loop may end only when a mark has lain and is gone; before
            // the first one the list is empty as well.
            hasLain |= lies;
            hero.ResetHealth();
            (soldier.UnitTransform.Position, hero.UnitTransform.Position) = (home, lies && !stays ? home + new Vector2(5, 0) : home);
            Host.Step();
        }
        battle.Run(.1f);
        // The soldier stands in the mark in all cases. Whether he is hurt depends on the hero
        // alone, who is at his side or 5 units away.
        Assert.Equal((true, stays, stays), (hasLain, found, hurt));
    }

    [Fact]
    public void A_pupils_lane_lies_still_so_a_step_aside_is_enough()
    {
        using var battle = Night();
        Pupil.Teach(Boss(battle, 11001, new(0, 9)), 100008);
        var hero = BattleManager.mainHero!;
        for (var step = 0; step < 60 * 20 && BossMark.Shown.Count == 0; step++) Host.Step();
        // Without this, the steps below would also pass for a lane that had missed him from the
        // start.
        Assert.True(BossMark.IsUnder(hero.UnitTransform.Position));
        hero.UnitTransform.Position += new Vector2(1.5f, 0);
        for (var step = 0; step < 30; step++)
        {
            // Looked at before each of 30 steps: a lane that still turned after him would soon lie
            // over him again.
            Assert.False(BossMark.IsUnder(hero.UnitTransform.Position));
            Host.Step();
        }
    }

    /// <summary>A gust is about to freeze the ground below the hero: nobody sends him to a candle meanwhile.</summary>
    [Fact]
    public void A_pupil_waits_while_the_hero_has_to_get_out_of_something_else()
    {
        using var battle = Battle.Start(104005);
        battle.GoNight();
        var hero = BattleManager.mainHero!.UnitTransform;
        // The gust comes with the stage and needs no guest. The loop has no body because the step
        // itself is its advance.
        for (var until = Time.Now + 80; BossMark.Shown.Count == 0 && Time.Now < until; Host.Step()) { }
        var gust = Assert.Single(BossMark.Shown);
        Pupil.Teach(Boss(battle, 11001, hero.Position + new Vector2(0, 5)).Stay(), 100003);
        // The gust is one mark, so a second one would be the pupil's. It is kept in a variable, as
        // it may have left the list when IsOver is read.
        for (; !gust.IsOver; Host.Step()) Assert.Single(BossMark.Shown);
        for (var until = Time.Now + 20; BossMark.Shown.Count == 0 && Time.Now < until; Host.Step()) { }
        Assert.True(Assert.Single(BossMark.Shown).IsCold);
    }

    /// <summary>The last stage of each map, and who waits there.</summary>
    public static TheoryData<int, int> LastStages => new() { { 101005, 100007 }, { 102005, 100002 }, { 103005, 100008 }, { 104005, 100003 }, { 105005, 100001 }, { 106005, 100004 } };

    /// <summary>
    /// The last stages are tried in their third night, by the default of the last parameter; stage
    /// 101002 is tried in its third and its first.
    /// </summary>
    [Theory, MemberData(nameof(LastStages)), InlineData(101002, 100007), InlineData(101002, 100007, 1)]
    public void In_the_nights_before_a_boss_a_guest_shows_his_trick_and_hurts_who_stands_there_but_not_the_keep(int stage, int id, int night = 3)
    {
        using var battle = Battle.Start(stage, waves: true);
        ModeService.SetWave(night);
        var (keep, hero, found, lost, first, dimmed) = (BattleManager.mainBuilding!, BattleManager.mainHero!, 0, 0f, 0f, 0f);
        // At each find the worst loss so far is stored. If that is still 0 at the second find, the
        // first trick has cost him nothing, and the second is reported before its blow lands.
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, trick => (found, first) = trick.Boss == id ? (found + 1, lost) : (found, first));
        battle.GoNight();
        // his own blows are those of any guest
        float Trick(TakeDamageBaseDelivery hit) => hit is TakeDamageRawDelivery { attacker: { } by } && by == Scenes.FindAll<Pupil>().FirstOrDefault()?.UnitOfBody ? hit.finalDamage / hit.defender.MaxHealth : 0;
        // The largest single hit as a share of full health, whereas for the keep below all hits
        // are added up, since even a small one would be too much.
        hero.Observer.Listen(UnitEventName.OnTakeDamage, hit => lost = Math.Max(lost, Trick(hit)));
        keep.Observer.Listen(UnitEventName.OnTakeDamage, hit => dimmed += Trick(hit));
        for (var step = 0; step < 60 * 60 && (found < 2 || lost == 0); step++)
        {
            // other guests hold him, too
            hero.Unit.FreeUntil = 0;
            Host.Step();
            hero.ResetHealth();
            keep.ResetHealth();
            // towers may be quicker than he is
            if (Scenes.FindAll<Pupil>() is [{ IsAwake: true } pupil]) pupil.UnitOfBody!.ResetHealth();
            // Two pupils at once would double the tricks, and Trick above looks only at the first.
            Assert.InRange(Scenes.FindAll<Pupil>().Count, 0, 1);
        }
        // the first one ever is only a fright
        Assert.Equal((2, 0), (found, first));
        // A blow he feels but survives: 5 to 25 percent of his health.
        Assert.InRange(lost, .05f, .25f);
        // The loop ends in the step of that blow, so he must still be held by it.
        Assert.True(EffectInGameService.IsCC(hero));
        Assert.Equal(0, dimmed);
    }

    [Fact]
    public void Who_never_answers_a_guest_sees_the_trick_three_times_a_night_and_has_time_between()
    {
        using var battle = Battle.Start(104005, waves: true);
        ModeService.SetWave(3);
        List<double> found = [];
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, _ => found.Add(SkillClock.Now));
        battle.GoNight();
        for (var step = 0; step < 60 * 150 && BattleManager.IsNight; step++)
        {
            Host.Step();
            BattleManager.mainHero!.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            // Guests are healed too; otherwise the towers could fell the pupil and there would be
            // fewer than three finds.
            foreach (var guest in BattleManager.enemyList) guest.ResetHealth();
        }
        Assert.Equal(3, found.Count);
        // Pairs each find with the next, so three finds give two gaps, each longer than 12
        // seconds.
        Assert.All(found.Zip(found.Skip(1)), static pair => Assert.True(pair.Second - pair.First > 12));
    }

    /// <summary>Beside him, on the road, and at the keep.</summary>
    [Fact]
    public void When_the_boss_falls_all_nod_off_and_the_night_is_over()
    {
        using var battle = Battle.Start(1010011);
        battle.GoNight();
        var boss = battle.Enemy(100007, new(0, 20)).Stay();
        // Only the first is held in place; the other two may walk.
        EnemyDataContainer[] guests = [Boss(battle, 11001, new(0, 3)).Stay(), Boss(battle, 11001, new(1, 20)), Boss(battle, 11001, new(12, 12))];
        battle.Run(1);
        // Set by hand, as these guests were placed here and not by a wave.
        BattleManager.IsSpawnEnemySuccess = true;
        boss.HealthChange(float.MinValue);
        battle.Run(6);
        Assert.All(guests, static guest => Assert.True(BattleManager.IsDie(guest)));
        battle.Run(2);
        Assert.False(BattleManager.IsNight);
    }

    /// <summary>The hero only stands beside the keep, which is too strong for all others.</summary>
    [Theory, InlineData(104005), InlineData(106005)]
    public void A_boss_whom_nobody_answers_goes_for_the_keep_until_the_night_is_over(int stage)
    {
        using var battle = Battle.Start(stage, waves: true);
        Town.Grow(3);
        var keep = BattleManager.mainBuilding!;
        // Adds eleven times what the keep has, so that it does not fall in the first minute and
        // only the boss can end the night.
        BattleManager.BonusStats(keep, RPGStatType.Health, new(RPGStatModType.BaseAdd, 11 * keep.MaxHealth));
        keep.ResetHealth();
        ModeService.SetWave(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave());
        battle.Run(1);
        battle.GoNight();
        Joystick.RideTo(ModeService.CenterPoint + new Vector2(0, 3.7f));
        var began = Time.Now;
        while (BattleManager.IsNight && !ModeService.IsShowBattleResult && Time.Now < began + 240) Host.Step();
        // The loop gives up after 240 seconds, so the upper bound of 230 also fails a night that
        // does not end.
        Assert.InRange(Time.Now - began, 60, 230);
    }

    [Fact]
    public void Nothing_beside_his_way_holds_up_a_boss_whom_nobody_answers_and_it_is_read_what_stops_him()
    {
        using var battle = Battle.Start(105005);
        Town.Grow(3);
        battle.GoNight();
        var boss = Boss(battle, 100001, ModeService.CenterPoint + new Vector2(0, 9));
        var (isRead, words) = (false, Texts.Get("battle", "ignored", BossTrick.Answer(100001)));
        for (var step = 0; step < 60 * 60 && !isRead; step++)
        {
            BattleManager.mainHero!.ResetHealth();
            Host.Step();
            isRead = BossWords.Now.Contains(words);
        }
        Assert.True(isRead);
        // The house farthest from the keep: from there he has the longest way back, with buildings
        // around him.
        var house = BuildingService.buildingDict.Values.Where(static one => one.IsStanding && one.IsHouse()).MaxBy(static one => FromKeep(one))!;
        boss.Observer.Emit(UnitEventName.Teleport, PathGrid.Current!.NearestFree(house.UnitTransform.Position));
        // he has stood there for a moment
        EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Channeling)!.SetDuration(1), boss);
        var from = FromKeep(boss);
        // around that house, and asking for nothing meanwhile
        for (var until = Time.Now + 15; FromKeep(boss) > from - 1.5 && Time.Now < until; Host.Step()) boss.Unit.Get<BossTrick>()!.Rest(9);
        Assert.InRange(FromKeep(boss), 0, from - 1.5);

        static float FromKeep(UnitBattleInterface one) => Vector2.Distance(one.UnitTransform.Position, ModeService.CenterPoint);
    }

    [Theory, MemberData(nameof(LastStages))]
    public void The_last_night_of_a_map_brings_its_boss_who_speaks_and_can_be_beaten(int stage, int id)
    {
        using var battle = Battle.Start(stage, waves: true).Listen(EventName.GamePlay.Win);
        // A million health, so that the keep outlasts up to twelve nights.
        BattleManager.mainBuilding!.Stats = StatManager.InitNewStatCollection(new Dictionary<RPGStatType, float> { [RPGStatType.Health] = 1e6f });
        var (came, spoke) = (0, false);
        var fell = 0d;
        for (var night = 0; night < 12 && !ModeService.IsShowBattleResult; night++)
        {
            battle.GoNight();
            for (var second = 0; BattleManager.IsNight && !ModeService.IsShowBattleResult; second++)
            {
                Assert.True(second < 120, "The night does not end");
                battle.Run(1);
                if (came == 0 && BattleManager.enemyList.Exists(enemy => enemy.UnitId == id)) came = second;
                spoke |= Scenes.FindAll<ChattingDialog>().Count > 0;
                BattleManager.mainHero!.ResetHealth();
                // Copied first, since a fall may change the list while it is walked.
                foreach (var enemy in BattleManager.enemyList.ToArray())
                {
                    // those who come with him are nobody's work
                    if (came > 0 && (enemy.UnitId != id || second < came + (spoke ? 20 : 60))) continue;
                    enemy.HealthChange(float.MinValue);
                    if (enemy.UnitId == id) fell = Time.Now;
                }
                // With his fall the night has to be over within 8 seconds, though his company is
                // left alive.
                if (fell > 0) Assert.InRange(Time.Now - fell, 0, 8);
                // who closes the game before he has won meets him as before
                Assert.Equal(ModeService.IsShowBattleResult, PlayerBosses.IsKnown(id));
            }
            battle.Run(3);
        }
        // Also fails if twelve nights pass without him, if he says nothing, or if no win is
        // announced.
        Assert.Equal((true, true, true), (came > 0, spoke, battle.Heard(EventName.GamePlay.Win)));
    }
}

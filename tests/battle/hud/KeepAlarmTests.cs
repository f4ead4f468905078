/*
 * Checks what a player is told when the keep is threatened, struck or drunk from, and where those
 * alarms lead him. The tests, except the last one, start a battle, go to the night, put hero and
 * enemies at chosen places around the keep, let game time run and then read the banner, arrows,
 * signs and boss words. The scene is shared through static members such as BattleManager, Scenes,
 * Raid and Time, so the battle must be started before anything is looked up and is disposed at the
 * end of the test. Some alarms arise from the enemies themselves, others from an event the test
 * emits; in both cases game time must run before most results can be read.
 */
namespace Lanternhold.Tests;

/// <summary>
/// Places are offsets from the keep in which a negative Y is the south, as the expected texts show.
/// Losses are given as a part of MaxHealth, so the tests hold whatever health the keep has.
/// </summary>
public sealed class KeepAlarmTests : AnyHud
{
    /// <summary>
    /// The first row is the case that is told: hero 12 away, six enemies, no soldiers. Each of the
    /// next four changes one thing that silences it: the hero stands near, or on the side of the
    /// crowd, or there are too few enemies, or six soldiers stand there. The last row shows that
    /// three are enough when they are of kind 14001.
    /// </summary>
    [Theory]
    [InlineData(12, 6, 0, true)]
    [InlineData(3, 6, 0, false), InlineData(-9, 6, 0, false), InlineData(12, 3, 0, false), InlineData(12, 6, 6, false), InlineData(12, 3, 0, true, 14001)]
    public void A_crowd_near_a_keep_that_nobody_guards_is_announced_before_it_strikes(float hero, int enemies, int soldiers, bool isTold, int kind = 11001)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var keep = BattleManager.mainBuilding!;
        BattleManager.mainHero!.UnitTransform.Position = keep.UnitTransform.Position + new Vector2(0, hero);
        for (var i = 0; i < soldiers; i++) BattleManager.SpawnAlly(21001, 1, keep.UnitTransform.Position + new Vector2(i, -4));
        for (var i = 0; i < enemies; i++) battle.Enemy(kind, keep.UnitTransform.Position + new Vector2(i, -8));
        // The time is short on purpose: the crowd starts 8 away, and the next check wants the keep
        // at full health, so the warning must come before the first blow.
        battle.Run(.4f);
        var warning = Scenes.FindAll<CastleUnderAttackWarning>().Single();
        Assert.Equal((isTold, 1), (warning.banner.IsActive, keep.CurrentHealth / keep.MaxHealth));
        // The kind decides which text is expected. The general words serve for 11001, while the
        // other kind is announced with its side, which is the south because the crowd stands at Y
        // −8.
        if (isTold) Assert.Contains(kind == 11001 ? Texts.Get("battle", "castle_threatened") : Texts.Get("battle", "from_south"), warning.words.text, StringComparison.Ordinal);
    }

    /// <summary>Crowds drink on two sides, the next are on their way, and others are at a house.</summary>
    [Theory, InlineData(105005), InlineData(106005)]
    public void Banner_arrows_and_key_of_the_keep_mean_the_same_thieves(int stage)
    {
        using var battle = RoadGuardTests.Start(stage);
        battle.GoNight();
        // The two counters show at the end how often arrows and key were really compared.
        var (keep, hero, looks) = (BattleManager.mainBuilding!, BattleManager.mainHero!, (Arrows: 0, Key: 0));
        var (banner, guard, way, isLate) = (Scenes.Find<CastleUnderAttackWarning>()!.banner, Scenes.Find<RoadGuard>()!, Scenes.Find<WayToFight>()!, false);
        // The loop looks four times per second of game time for at most 60 seconds, and ends early
        // once a boss is there.
        for (var until = Time.Now + 60; Time.Now < until && !BattleManager.IsBossThere; battle.Run(.25f))
        {
            // The night must go on for the whole loop, so the blows the hero takes are undone at
            // each look.
            hero.ResetHealth();
            // Whoever is already at the keep goes before the one still awaited. A look without
            // banner, with a Raid.Star, or with nobody meant says nothing about agreement and is
            // passed over.
            if (!banner.IsActive || Raid.Star != null || (Siege.First ?? guard.Awaited?.Guest) is not { } meant) continue;
            if (way.Fight is { } led) looks.Arrows += Check(led);
            // who has just come is seen with the next look
            if (Siege.First == null || TeleCastle.Striker(keep) is not { } struck) continue;
            // One look on the wrong side is forgiven, two in a row are not. At the first mismatch
            // isLate becomes true and the check is left out; at the next it falls back to false
            // whatever the sides are, so Check runs and fails if they still differ.
            isLate = !isLate && Vector2.Dot(From(struck), From(meant)) <= 0;
            looks.Key += isLate ? 0 : Check(struck);

            int Check(UnitBattleInterface other)
            {
                // A positive dot product means that the two directions, seen from the keep, are
                // less than 90 degrees apart. The same side is enough; it need not be the same
                // enemy.
                Assert.True(Vector2.Dot(From(other), From(meant)) > 0, $"{Time.Now}: {other.UnitId} at {From(other)} for {meant.UnitId} at {From(meant)}");
                return 1;
            }
        }
        // Without this the test would also pass if nearly all looks had been skipped.
        Assert.True(looks is { Arrows: > 10, Key: > 10 }, $"{looks}");

        Vector2 From(UnitBattleInterface one) => one.UnitTransform.Position - keep.UnitTransform.Position;
    }

    /// <summary>Crowds set out by all roads at once, for the keep and for houses, and again while others drink.</summary>
    [Theory, InlineData(102005), InlineData(104005), InlineData(105005), InlineData(106005)]
    public void No_call_takes_the_place_of_another_before_it_was_read(int stage)
    {
        using var battle = RoadGuardTests.Start(stage);
        battle.GoNight();
        var (warning, guard, read, last, since) = (Scenes.Find<CastleUnderAttackWarning>()!, Scenes.Find<RoadGuard>()!, 0, (object?)null, Time.Now);
        for (var until = Time.Now + 60; Time.Now < until && !BattleManager.IsBossThere; battle.Run(.1f))
        {
            BattleManager.mainHero!.ResetHealth();
            // This reduces what the banner says to one comparable value: null while it is hidden,
            // "both" for two roads at once, otherwise a house or a road. The order matters, as
            // several of these sources can be set together and only the first one counts.
            var now = !warning.banner.IsActive ? null : TwoRoads.Calls.Count > 0 ? "both" : (object?)Raid.Star?.House ?? (guard.Awaited is var (guest, _) ? LastNight.RoadOf(guest) : Raid.Called?.House);
            // The time in since must stay that of the last change, so nothing is updated while the
            // same call stands.
            if (Equals(now, last)) continue;
            // Only a direct change from one call to another is measured. If the banner was hidden
            // in between, last is null and the new call may come at once.
            if (last != null && now != null) Assert.True(Time.Now > since + 1, $"{last} was read for {Time.Now - since} s, and then {now}");
            if (now != null) read++;
            (last, since) = (now, Time.Now);
        }
        // At least three calls must have been seen, or the rule about their order was hardly put
        // to the test.
        Assert.True(read > 2, $"{read}");
    }

    /// <summary>Whatever road he came by, he is read who stands there, and the others who are still to come later.</summary>
    [Fact]
    public void The_alarm_names_him_to_whom_the_arrows_lead()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        BattleManager.mainHero!.UnitTransform.Position = keep + new Vector2(20, 0);
        // The thief stands 3 south of the keep but is marked as come from the north, where eight
        // of his kind wait 25 away. An alarm that went by his road or by the larger number would
        // point the wrong way.
        var thief = battle.Enemy(14001, keep - new Vector2(0, 3));
        thief.CameFrom = keep + new Vector2(0, 30);
        for (var i = 0; i < 8; i++) battle.Enemy(14001, keep + new Vector2(i, 25));
        var warning = Scenes.Find<CastleUnderAttackWarning>()!;
        // Waits second by second until the first hit is counted, for 8 seconds at most. The half
        // second after it gives banner and arrows time to follow.
        for (var second = 0; second < 8 && LastNight.Hits == 0; second++) battle.Run(1);
        battle.Run(.5f);
        Assert.Equal((thief, 14001, true), (Scenes.Find<WayToFight>()!.Fight, warning.attacker.Named, warning.banner.IsActive));
        Assert.Equal(Texts.Get("battle", "castle_dimmed", Texts.Get("unit", "unit_14001")), warning.words.text);
    }

    /// <summary>An idle hero would be led to whoever is nearer, on the other side.</summary>
    [Theory, InlineData(20), InlineData(28)]
    public void Arrows_lead_to_the_crowd_of_which_the_alarm_tells(float away)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        // The hero has to stay 12 north of the keep. The lone enemy at 24 is then 12 away from
        // him, while the crowd in the south is 32 or 40 away, so choosing by distance would give
        // the wrong one.
        BattleManager.BattleCustom.HeroCanMove = false;
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        BattleManager.mainHero!.UnitTransform.Position = keep + new Vector2(0, 12);
        battle.Enemy(at: keep + new Vector2(0, 24)).Stay();
        // These seconds pass before the crowd exists, so that the hero is already idle when it
        // comes.
        battle.Run(7);
        for (var i = 0; i < 6; i++) battle.Enemy(14001, keep + new Vector2(i, -away));
        battle.Run(1);
        var warning = Scenes.Find<CastleUnderAttackWarning>()!;
        Assert.Contains(Texts.Get("battle", "from_south"), warning.words.text, StringComparison.Ordinal);
        Assert.Equal((true, 14001), (warning.banner.IsActive, Scenes.Find<WayToFight>()!.Fight?.UnitId));
    }

    /// <summary>
    /// With .8 left, only the bar of the boss is shown in both window shapes. With .3 left, the
    /// upright window swaps it for the banner of the keep, while the wide one shows both.
    /// </summary>
    [Theory, InlineData(1080, 1920, .8f, true, false), InlineData(1080, 1920, .3f, false, true), InlineData(1920, 1080, .8f, true, false), InlineData(1920, 1080, .3f, true, true)]
    public void Beside_a_boss_the_banner_of_the_keep_comes_when_little_is_left_and_upright_in_place_of_his_bar(int width, int height, float left, bool isBoss, bool isKeep)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start();
        battle.GoNight();
        var (bar, warning, keep) = (Scenes.FindAll<UiBossHpBarController>().Single(), Scenes.FindAll<CastleUnderAttackWarning>().Single(), BattleManager.mainBuilding!);
        var boss = battle.Enemy(100001, new(0, 20));
        EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, boss);
        // The change is a loss, so the part that is left is turned round: for .3 left, .7 of
        // MaxHealth is taken.
        keep.HealthChange(-keep.MaxHealth * (1 - left));
        EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, true);
        battle.Run(.2f);
        Assert.Equal((isBoss, isKeep), (bar.panel.IsActive, warning.banner.IsActive));
        // what is left is read at one place
        Assert.Equal(isKeep && !isBoss, warning.health.Object.ActiveInHierarchy);
        // When the attack is over the bar must come back, also in the upright window where it had
        // given way. A second is left for the banner to go.
        EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, false);
        battle.Run(1);
        Assert.Equal((true, false), (bar.panel.IsActive, warning.banner.IsActive));
    }

    [Fact]
    public void Over_whoever_takes_its_light_hangs_a_lantern_until_he_lets_it_be()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        BattleManager.mainHero!.UnitTransform.Position = keep + new Vector2(0, 20);
        var thief = battle.Enemy(14001, keep - new Vector2(0, 3));
        battle.Enemy(at: keep + new Vector2(0, 40)).Stay();
        var lanterns = Scenes.Find<LightThieves>()!;
        battle.Run(5);
        // Single fails on two lanterns as well as on none; the enemy that stays 40 away must not
        // get one.
        Assert.Equal(thief, Assert.Single(lanterns.Thieves).Thief);
        // A loss this large kills whatever health the thief has. The lantern has to be gone within
        // a tenth of a second.
        thief.HealthChange(float.MinValue);
        battle.Run(.1f);
        Assert.Empty(lanterns.Thieves);
    }

    [Theory, InlineData(1080, 1920), InlineData(1920, 1080)]
    public void Beside_a_boss_one_reads_what_is_left_of_the_keep(int width, int height)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start();
        battle.GoNight();
        var keep = BattleManager.mainBuilding!;
        EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, battle.Enemy(100001, new(0, 20)));
        battle.Run(.2f);
        var light = Scenes.FindAll<KeepLight>().Single();
        // The number is there from the start of the boss fight, before anything is lost.
        Assert.Equal((true, "100%"), (light.keepBar.IsActive, light.rest.text));
        keep.HealthChange(-keep.MaxHealth * .04f);
        battle.Run(.1f);
        Assert.Equal("96%", light.rest.text);
        // at last it is time that is left
        keep.HealthChange(.078f * keep.MaxHealth - keep.CurrentHealth);
        battle.Run(.1f);
        // The line before set the health to .078 of the maximum, whatever it was, by adding the
        // difference. Down there the text changes from a percentage to a count, here 12.
        Assert.Equal(Texts.Get("battle", "last_light", 12), light.rest.text);
        // The longer words must fit without being squeezed in both window shapes.
        Assert.False(light.rest.Squeezed);
    }

    /// <summary>What somebody takes while his last bite is read is added to that, and never more than is gone.</summary>
    [Theory, InlineData(1280, 720), InlineData(540, 960)]
    public void Beside_a_boss_one_reads_who_takes_how_much_of_the_light(int width, int height)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start();
        battle.GoNight();
        var (keep, guest) = (BattleManager.mainBuilding!, battle.Enemy());
        EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, battle.Enemy(100001, new(0, 20)));
        battle.Run(.2f);
        Assert.Equal("", Read());
        Bite(.04f);
        Assert.Equal(Says(11001, 4), Read());
        // Health is taken first and the event tells who drank it, in units of health and not as a
        // part. Bite keeps the same order.
        keep.HealthChange(-.06f * keep.MaxHealth);
        EventGamePlayManager.Emit(EventName.GamePlay.LightDrunk, (100001, .06f * keep.MaxHealth));
        // that is no mistake of his, and least of all in the second in which he is right
        var drinks = Texts.Get("battle", "drinking", Texts.Get("unit", "unit_100001"), "−6%");
        Assert.Equal(drinks, Read());
        // For this moment the loss is hidden, but it is not forgotten: 1.3 seconds later the same
        // words are read again.
        BossTrick.Tick(default);
        battle.Run(.1f);
        Assert.Equal("", Read());
        battle.Run(1.3f);
        Assert.Equal(drinks, Read());
        Bite(.03f);
        // The 4 % from before and the 3 % now make 7 %, although the words about the boss were
        // read in between. Each taker keeps his own sum.
        Assert.Equal(Says(11001, 7), Read());
        battle.Run(3);
        Assert.Equal("", Read());
        // The 3 seconds before have ended the old sum, so counting starts anew. The blow claims
        // 138 % but only 8 % is gone from the keep, and 8 is what must be read.
        Bite(.08f, wants: 1.38f);
        Assert.Equal(Says(11001, 8), Read());
        // what was taken between two bosses is no news of the second one
        var bar = Scenes.Find<LightLoss>()!.Object;
        Scenes.Find<LightLoss>()!.Tell("told");
        battle.Run(1);
        // Hides the display as between two bosses. The bite falls into that gap, and after 12
        // seconds the bar comes back without telling of it.
        bar.SetActive(false);
        Bite(.05f);
        battle.Run(12);
        bar.SetActive(true);
        battle.Run(.1f);
        Assert.Equal("", Read());

        // A blow is made of two parts, the loss itself and the report of it. With wants left at 0
        // the report equals the loss; a larger value reports more damage than was done.
        void Bite(float part, float wants = 0)
        {
            keep.HealthChange(-part * keep.MaxHealth);
            keep.Observer.Emit(UnitEventName.TakeDamageSuccess, new TakeDamageByUnitDelivery { attacker = guest, defender = keep, finalDamage = Math.Max(part, wants) * keep.MaxHealth });
        }
        // The side is expected only from 3 % on; smaller losses are told with name and number
        // alone.
        static string Says(int enemy, int percent) => $"{Texts.Get("unit", $"unit_{enemy}")} −{percent}%" + (percent < 3 ? "" : $", {Texts.Get("battle", "from_north")}");
        // The words can keep their last text while they are invisible, so opacity decides whether
        // anything is read.
        static string Read() => Scenes.FindAll<LightLoss>().Single() is var loss && loss.Get<Element>()!.opacity > 0 ? loss.words.text : "";
    }

    [Fact]
    public void A_crowd_is_announced_when_nothing_stands_before_it_any_more_and_twice_a_night_at_most()
    {
        using var battle = Battle.Start(101002, land: true);
        var house = battle.Build(34001);
        battle.GoNight();
        var (keep, told) = (BattleManager.mainBuilding!.UnitTransform.Position, 0);
        // The line from the keep through the house; the crowds come along it, so the house stands
        // before them as long as it is there.
        var way = (house.UnitTransform.Position - keep).Direction();
        EventGamePlayManager.Listen(EventName.GamePlay.CastleThreatened, _ => told++);
        Come();
        // The house still stands, so the first crowd is not announced.
        Assert.Equal(0, told);
        house.HealthChange(float.MinValue);
        for (var time = 1; time <= 3; time++)
        {
            Come();
            // With the house gone the count goes 1, 2, 2: the third crowd is no longer told.
            Assert.Equal(Math.Min(time, 2), told);
        }

        // Each crowd is 20 enemies, 9 to 10.9 from the keep, with the hero put back on the far
        // side because he may have moved. They are killed after half a second and 16 seconds pass,
        // so one crowd cannot be counted for the next.
        void Come()
        {
            BattleManager.mainHero!.UnitTransform.Position = keep - way * 12;
            for (var i = 0; i < 20; i++) battle.Enemy(at: keep + way * (9 + i / 10f));
            battle.Run(.5f);
            battle.KillAllEnemies();
            battle.Run(16);
        }
    }

    /// <summary>Time enough to ride home from the end of a road.</summary>
    [Theory, InlineData(102001, 3), InlineData(103002, 2), InlineData(105001, 4)]
    public void Who_walks_straight_to_the_keep_is_announced_with_his_road_as_he_comes(int stage, int night)
    {
        using var battle = Battle.Start(stage, waves: true, land: true);
        Town.GoTo(night);
        battle.GoNight();
        var (warning, told, bitten, times) = (Scenes.Find<CastleUnderAttackWarning>()!, 0.0, 0.0, 0);
        // Keeps the time of the first bite by a BaseDestroyer only; the zero serves as "not yet"
        // and also ends the loop below.
        EventGamePlayManager.Listen(EventName.GamePlay.LightTaken, by => { if (bitten == 0 && by.Is(UnitTag.BaseDestroyer)) bitten = Time.Now; });
        // Of the straight roads, the one whose straight walkers come earliest, since its side must
        // be named in the first announcement.
        var road = EnemyIndicatorService.ListCluster.Where(static road => road.IsStraight).MinBy(static road => road.Coming.Where(static entry => entry.IsStraight).Min(static entry => entry.indicatorTime))!;
        for (var (step, was) = (0, false); step < 60 * 90 && bitten == 0; step++)
        {
            Host.Step();
            // The banner has other reasons to appear, so it counts only while the guard awaits
            // somebody.
            var now = Scenes.Find<RoadGuard>()!.Awaited != null && warning.banner.IsActive;
            // Counts the moment of appearing, not each step in which the banner is up.
            if (now && !was)
            {
                (told, times) = (Time.Now, times + 1);
                Assert.Contains(LastNight.From(road.centerPosition - ModeService.CenterPoint), warning.words.text, StringComparison.Ordinal);
            }
            was = now;
        }
        Assert.Equal(1, times);
        // The bite must come 8 to 60 seconds after the announcement. If nobody bit, bitten is
        // still 0 and the difference is negative, so this fails too.
        Assert.InRange(bitten - told, 8, 60);
    }

    [Fact]
    public void A_press_on_the_alarm_of_the_keep_leads_the_hero_to_the_side_on_which_it_is_struck()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        BattleManager.mainHero!.UnitTransform.Position = keep - new Vector2(0, 8);
        battle.Enemy(at: keep + new Vector2(0, 3));
        EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, true);
        battle.Run(.2f);
        // The place is read after the run, when the banner is up; the press goes to its centre.
        var at = Scenes.Find<CastleUnderAttackWarning>()!.banner.OnWindow.Centre;
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, at));
        battle.Run(.1f);
        // The hero is 8 south and the enemy 3 north, so a goal north of the keep shows that he is
        // led to the fight and not just home.
        Assert.True(Joystick.Goal!.Value.Y > keep.Y);
    }

    [Fact]
    public void Beside_a_boss_that_is_said_in_the_line_of_his_orders()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, battle.Enemy(100001, new(0, 20)));
        BattleManager.mainHero!.UnitTransform.Position = new(0, 12);
        var thieves = Enumerable.Range(0, 3).Select(i => battle.Enemy(14001, new(i, -21))).ToList();
        battle.Run(.1f);
        // The thieves start far off and are set down beside the keep in one go, while the hero is
        // busy with the boss in the north.
        foreach (var thief in thieves) thief.UnitTransform.Position = new(8, thieves.IndexOf(thief));
        battle.Run(.4f);
        Assert.Contains(Texts.Get("battle", "castle_cry"), Scenes.Find<BossWords>()!.text, StringComparison.Ordinal);
        Assert.False(Scenes.Find<CastleUnderAttackWarning>()!.banner.IsActive);
    }

    /// <summary>Small blows one after the other are no more than an attack; and what he sees, or a boss does to it from afar, nobody calls him for.</summary>
    [Theory]
    [InlineData(1920, 1080, -30, 12, .78f, true), InlineData(540, 960, -30, 12, .7f, true)]
    [InlineData(1920, 1080, -30, 12, .95f, false), InlineData(1920, 1080, 0, 4, .7f, false), InlineData(1920, 1080, -30, 40, .7f, false), InlineData(1920, 1080, -30, 12, .88f, false, true)]
    public void Who_is_far_from_a_keep_that_falls_is_called_there_when_a_boss_wants_nothing_of_him(int width, int height, float hero, float robber, float left, bool isCalled, bool isSaved = false)
    {
        // Called are the rows with the hero 30 away, an enemy 12 from the keep and about a quarter
        // of it lost. Not called are those where only .05 is gone, where the hero is close by,
        // where the enemy is 40 away, and where he is taken away before the call could be read.
        Screen.Resize(new(width, height));
        using var battle = Battle.Start();
        battle.GoNight();
        var keep = BattleManager.mainBuilding!;
        BattleManager.mainHero!.UnitTransform.Position = keep.UnitTransform.Position + new Vector2(0, hero);
        var enemy = battle.Enemy(at: keep.UnitTransform.Position + new Vector2(0, robber));
        // The extra health keeps the enemy alive through the whole test; it counts only after
        // ResetHealth has filled it up.
        BattleManager.BonusStats(enemy, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        enemy.ResetHealth();
        battle.Run(2);
        keep.HealthChange(-keep.MaxHealth * (1 - left));
        EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, true);
        for (var step = 0; step < 75; step++)
        {
            // Asking anew at each step keeps the line taken. The call of the keep must wait behind
            // it, which the next check shows.
            BossWords.Ask("Step out!");
            Host.Step();
        }
        var (words, sign) = (Scenes.Find<BossWords>()!, Scenes.FindAll<CastleAttackWarningDirection>().Single().glowDirectionAttack);
        Assert.Equal(("Step out!", 1), (words.text, words.opacity));
        // The danger goes while the call still waits, so a call that is out of date must not
        // follow.
        if (isSaved) enemy.UnitTransform.Position = new(0, 80);
        BossWords.Ask("Step out!");
        Host.Step();
        for (var step = 0; step < 30; step++)
        {
            // Advice weighs less than a request: it is given at each step here, and yet the call
            // must be read.
            BossWords.Advise("Get ready!");
            Host.Step();
            // Whenever words are visible they must lie fully within the width, also in the narrow
            // window.
            Assert.True(words.opacity == 0 || words.OnWindow is { Left: >= 0 } read && read.Right <= width, $"{words.OnWindow}");
        }
        Assert.Equal(isCalled, words.text.Contains(Texts.Get("battle", "castle_cry"), StringComparison.Ordinal));
        if (!isCalled) return;
        Press(sign.OnWindow.Centre);
        Press(sign.OnWindow.Centre, InputKind.PointerUp);
        Assert.True(Joystick.Goal!.Value.Y > keep.UnitTransform.Position.Y);
    }

    /// <summary>Hardly any of its light is gone yet.</summary>
    [Fact]
    public void As_thieves_begin_to_drink_the_hero_is_called_home_and_the_sign_stays_until_they_are_gone()
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start();
        battle.GoNight();
        var keep = BattleManager.mainBuilding!;
        BattleManager.mainHero!.UnitTransform.Position = keep.UnitTransform.Position - new Vector2(0, 30);
        battle.Run(1);
        for (var x = -1; x <= 1; x++)
        {
            var thief = battle.Enemy(14001, keep.UnitTransform.Position + new Vector2(x, 4));
            // The thieves are bound to the keep and drink tiny sips, so that the call has to come
            // from their drinking and not from a great loss.
            thief.Mind(keep, 99);
            (thief.Thirst, thief.Sip) = (.03f, .0001f);
            BattleManager.BonusStats(thief, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
            thief.ResetHealth();
        }
        var (words, sign, isCalled) = (Scenes.Find<BossWords>()!, Scenes.FindAll<CastleAttackWarningDirection>().Single().stand!, false);
        for (var step = 0; step < 60 * 5; step++)
        {
            Host.Step();
            // The words may change again within these 300 steps, so having read them once is
            // remembered.
            isCalled |= words.text.Contains(Texts.Get("battle", "castle_cry"), StringComparison.Ordinal);
        }
        Assert.Equal((true, true), (isCalled, KeepLight.Left > .98f));
        battle.Run(15);
        Assert.True(sign.IsActive);
        battle.KillAllEnemies();
        battle.Run(4);
        // The sign outlasts the thieves: it still stands 4 seconds after their death and is gone
        // after 14.
        Assert.True(sign.IsActive);
        battle.Run(10);
        Assert.False(sign.IsActive);
    }

    [Fact]
    public void Who_presses_the_banner_of_the_keep_just_as_it_goes_still_rides_there()
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start();
        battle.GoNight();
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        BattleManager.mainHero!.UnitTransform.Position = keep - new Vector2(0, 30);
        battle.Enemy(at: keep + new Vector2(0, 40)).Stay();
        EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, true);
        battle.Run(1);
        var banner = Scenes.Find<CastleUnderAttackWarning>()!.banner;
        Assert.True(banner.IsActive);
        // Must be read while the banner is up, as the press comes after it has gone.
        var at = banner.OnWindow.Centre;
        EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, false);
        for (var step = 0; step < 600 && banner.IsActive; step++) Host.Step();
        // The press falls three tenths of a second after the banner went, on a place where nothing
        // is shown any more, and must still count as one on the banner.
        battle.Run(.3f);
        Press(at);
        battle.Run(.1f);
        Press(at, InputKind.PointerUp);
        battle.Run(.1f);
        Assert.InRange(Vector2.Distance(Joystick.Goal!.Value, keep), 0, 6);
    }

    /// <summary>However long the finger lies there: the land below it is far from the keep.</summary>
    [Theory, InlineData(.05f), InlineData(.4f)]
    public void Who_presses_the_sign_of_the_keep_just_as_it_goes_still_rides_there(float holds)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        BattleManager.mainHero!.UnitTransform.Position = keep - new Vector2(0, 30);
        battle.Run(1);
        EventGamePlayManager.Emit(EventName.GamePlay.CastleThreatened, keep + new Vector2(0, 12));
        battle.Run(2);
        var sign = Scenes.FindAll<CastleAttackWarningDirection>().Single().glowDirectionAttack;
        var at = sign.OnWindow.Centre;
        // The sign goes by shrinking, so its width shows when it is gone; the step limit keeps the
        // loop from running for ever.
        for (var step = 0; step < 600 && sign.Object.LocalScale.X > 0; step++) Host.Step();
        battle.Run(.1f);
        Press(at);
        battle.Run(holds);
        Press(at, InputKind.PointerUp);
        battle.Run(.1f);
        // The hero started 30 away, so a goal within 6 of the keep can't be the land under the
        // finger.
        Assert.InRange(Vector2.Distance(Joystick.Goal!.Value, keep), 0, 6);
    }

    /// <summary>He stands at the other side of the keep, and nobody strikes it yet.</summary>
    [Theory, InlineData(100007, .7f, true), InlineData(100007, 1, true), InlineData(17001, .7f, false)]
    public void Who_fights_a_boss_is_called_home_before_a_crowd_has_come_to_the_keep(int enemy, float left, bool isCalled)
    {
        Screen.Resize(new(1920, 1080));
        using var battle = Battle.Start();
        battle.GoNight();
        var (keep, hero) = (BattleManager.mainBuilding!, BattleManager.mainHero!.UnitTransform);
        // From north to south stand the crowd, the keep, the hero and his opponent 3 behind him.
        // The call is expected beside kind 100007, even with a full keep, and not beside 17001.
        hero.Position = keep.UnitTransform.Position - new Vector2(0, 6);
        battle.Enemy(enemy, hero.Position - new Vector2(0, 3));
        keep.HealthChange(-keep.MaxHealth * (1 - left));
        battle.Run(1);
        for (var i = 0; i < 6; i++) battle.Enemy(at: keep.UnitTransform.Position + new Vector2(i - 3, 9));
        var words = Scenes.Find<BossWords>()!;
        bool IsCalled() => words.text.Contains(Texts.Get("battle", "castle_cry"), StringComparison.Ordinal);
        // what a mistake beside a boss costs may be read first
        for (var step = 0; step < 60 * 2 && !IsCalled(); step++) Host.Step();
        Assert.Equal(isCalled, IsCalled());
        // nobody is left there
        foreach (var one in BattleManager.enemyList.ToArray()) one.HealthChange(float.MinValue);
        // With all enemies dead the call has lost its reason and must be gone almost at once, not
        // when its reading time ends.
        battle.Run(.1f);
        Assert.False(IsCalled());
    }

    /// <summary>Banner, signs and marks would all lead to the same place.</summary>
    [Fact]
    public void An_upright_window_has_one_alarm_at_a_time()
    {
        using var battle = Battle.Start(101002, land: true);
        battle.Build(31001, 3);
        var house = battle.Build(34001);
        battle.GoNight();
        var (keep, hero) = (BattleManager.mainBuilding!, BattleManager.mainHero!);
        hero.UnitTransform.Position = keep.UnitTransform.Position + new Vector2(0, 22);
        battle.Run(4);
        var (banner, seen, atOnce) = (Scenes.Find<CastleUnderAttackWarning>()!.banner, new HashSet<string>(), 0);
        for (var i = 0; i < 6; i++)
        {
            // Both crowds come in the same moment, one to the house and one to the keep, so that
            // several alarms have a reason together.
            battle.Enemy(at: house.UnitTransform.Position + new Vector2(i - 2, -1));
            battle.Enemy(at: keep.UnitTransform.Position + new Vector2(i - 2, -14));
        }
        for (var step = 0; step < 60 * 20; step++)
        {
            Host.Step();
            // Neither may fall during the 20 seconds, or its alarm would end and there would be
            // nothing to keep apart.
            keep.ResetHealth();
            house.ResetHealth();
            // Signs at the edge count as long as they are visible at all, marks only at full
            // opacity, so a fading mark is not taken for a second alarm.
            List<string> now = [.. Scenes.FindAll<EdgeWarning>().Where(static one => one.glowDirectionAttack is { IsActive: true, opacity: > 0 }).Select(static one => one.GetType().Name),
                .. Scenes.FindAll<FrontMarker>().Where(static mark => mark is { IsActive: true, opacity: 1 }).Select(static _ => "mark")];
            if (banner.IsActive) now.Add("banner");
            seen.UnionWith(now);
            // what goes takes a moment
            atOnce = now.Count > 1 ? atOnce + 1 : 0;
            // Two alarms may overlap for up to 19 steps in a row; the count starts again once one
            // or none is left.
            Assert.True(atOnce < 20, string.Join(", ", now));
        }
        // Both kinds must have been seen, since a window that shows nothing would keep the rule as
        // well.
        Assert.Superset(new HashSet<string> { "banner", "mark" }, seen);
    }

    [Fact]
    public void The_keep_calls_when_the_words_about_a_blow_were_read()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        battle.Enemy(at: new(0, 20));
        var warning = Scenes.FindAll<CastleUnderAttackWarning>().Single();
        BossWords.Tell("Hit!", Tint.White);
        // The first event comes while "Hit!" is being read and must not raise the banner at once.
        // The second, 2 seconds later, finds the line free and does.
        foreach (var isRead in (bool[])[true, false])
        {
            EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, true);
            Assert.Equal(!isRead, warning.banner.IsActive);
            battle.Run(2);
        }
    }

    /// <summary>Also where one thing after the other comes of it.</summary>
    [Fact]
    public void What_the_hero_has_achieved_is_read_to_its_end_before_he_is_called_away()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        battle.Enemy(at: new(0, 20));
        var words = Scenes.Find<BossWords>()!;
        BossWords.Tell("A lamp is out!", Tint.White);
        Host.Step();
        BossWords.Cry("Help the keep!");
        List<string> read = [];
        for (var step = 0; step < 300; step++)
        {
            // The same praise comes again every 30 steps, to try whether it can push out the first
            // words or keep the call of the keep waiting for ever.
            if (step % 30 == 0) BossWords.Tell("Light!", Tint.White);
            Host.Step();
            // Only changes are noted, so the list holds the texts in the order they were read.
            if (words.text != read.LastOrDefault()) read.Add(words.text);
            if (step == 90) Assert.Single(read);
        }
        // Each text is reduced to the keyword it contains. The lists must match fully, so a text
        // that came back, or an empty one between two others, would fail the test.
        Assert.Equal(["lamp", "keep", "Light"], read.Select(static text => Array.Find(["lamp", "keep", "Light"], text.Contains)));
    }

    /// <summary>
    /// The direction is divided by its larger part and moved from −1..1 to 0..1. For (1, −4) this
    /// gives (.25, −1) and then (.625, 0). The flag is true where the point lies on the top or
    /// bottom edge.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 1, .5f, false)]
    [InlineData(0, 2, .5f, 1, true)]
    [InlineData(-2, -1, 0, .25f, false)]
    [InlineData(1, -4, .625f, 0, true)]
    public void Warnings_point_from_the_middle_to_the_edge(float x, float y, float atX, float atY, bool isLevel)
    {
        Assert.Equal(new(atX, atY), EdgeWarning.EdgePoint(new(x, y), 0, out var level));
        Assert.Equal(isLevel, level);
    }
}

/*
 * Stages simulated night battles against two bosses, Thud (100008) and Mossback (100002), and
 * checks what their tricks do to the hero, the houses, the keep and themselves. A test sets the
 * scene, places the boss, and then loops: it steers the hero by what BossMark.Shown holds at that
 * moment, lets Host.Step move the world on, and counts what came of it. The hero is steered either
 * by writing his position outright or by Joystick.Stick, where he has to ride the distance
 * himself. Blows dealt with TakeDamageRaw stand in for a fight where a test needs the boss to get
 * on through his acts. The asserts after a loop also catch the case that it ran out of steps or
 * time before the awaited thing happened.
 */
namespace Lanternhold.Tests;

/// <summary>
/// Joystick.Stick is static and keeps its last value, so tests that write it set it back to default
/// after their loop, before the closing asserts. The listeners and the scene have to be in place
/// before the loop starts, as the counters see only what happens from then on.
/// </summary>
public sealed class ThudAndMossbackTests : AnyBoss
{
    /// <summary>The hero leaves each lane so late, and comes back when nothing is left of it.</summary>
    [Fact]
    public void However_often_Thud_was_answered_there_is_time_to_leave_his_lane_and_he_drinks_nothing_until_his_last_act()
    {
        // How long the hero lingers, on SkillClock, in a lane that has stopped turning before he
        // is put out of it.
        const float late = 1.2f;
        using var battle = Night();
        // The counters belong to the two listeners below; both have to be 0 at the end.
        var (hero, home, found, sips) = (BattleManager.mainHero!, new Vector2(0, 12), 0, 0);
        var boss = Boss(battle, 100008, new(0, 16)).Stay();
        battle.Run(.1f);
        // Infinity means that no lane lies still around the hero. The check against since + late
        // is then false without a case of its own.
        var (acts, since) = (boss.Unit.Get<BossActs>()!, double.PositiveInfinity);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        EventGamePlayManager.Listen(EventName.GamePlay.LightDrunk, () => sips++);
        for (var step = 0; step < 60 * 120 && acts.Act < BossActs.Acts; step++)
        {
            // Math.Min keeps the first moment at which the hero stood in a lane lying still. If
            // that was at 10.0, later steps leave it at 10.0 and he goes once the clock is past
            // 11.2. As soon as he is out, or something turns again, the wait starts anew.
            since = BossMark.IsTight(hero.UnitTransform.Position, 0) && !BossMark.Shown.Exists(static mark => mark.IsTurning) ? Math.Min(since, SkillClock.Now) : double.PositiveInfinity;
            // He goes home only when no mark is left at all; going back sooner would put him into
            // the lane he has just left.
            if (BossMark.Shown.Count == 0) hero.UnitTransform.Position = home;
            else if (SkillClock.Now > since + late) hero.UnitTransform.Position = Answer(hero.UnitTransform.Position);
            // Every twelfth step a blow worth a full bar of health drives the boss on towards his
            // next act, so that the loop can reach the last one within its 60 * 120 steps.
            if (step % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth, boss);
            hero.ResetHealth();
            Host.Step();
        }
        Assert.Equal((BossActs.Acts, 0, 0), (acts.Act, found, sips));
    }

    /// <summary>Whoever steps aside leaves him to what stands behind him: his health goes at once, he sees no stars, and a house falls.</summary>
    [Theory, InlineData("nothing", 0), InlineData("rock", .1f), InlineData("house", 0), InlineData("people", .15f)]
    public void Whatever_Thud_runs_into_hurts_him_at_once(string what, float costs)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        PathGrid.Current = new(Rect.Between(new(-30), new(30)));
        var (hero, keep) = (BattleManager.mainHero!, BattleManager.mainBuilding!);
        // The keep is moved far down, away from the stretch between the boss at y 16 and the
        // obstacle at y 7.5, so that the run meets only what the case puts there.
        keep.UnitTransform.Position = new(0, -25);
        // With the hero's base attack taken away, the health that is missing at the end can be put
        // down to the run and not to his blows.
        BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, battle));
        var boss = Boss(battle, 100008, new(0, 16)).Stay();
        // The obstacle stands beyond the hero's place at (0, 12), seen from the boss, so a lane
        // aimed at him leads on into it. For the other cases house stays null, and the line that
        // sets its layer does nothing.
        var house = what == "house" ? battle.Troop(new(0, 7.5f), BattleManager.TowerList[0]) : null;
        house?.Unit.Object.Layer = GameConstant.Faction.Layer.Building;
        if (what == "rock")
        {
            var rock = new SceneObject("rock") { Position = new(0, 7.5f) };
            rock.Add(new BoxCollider { size = new(2) });
            rock.Add(new PathObstacle());
        }
        var trick = boss.Unit.Get<BossTrick>()!;
        // Waits for one whole trick: the loop goes on while none has begun and while one is
        // playing, and ends on the first check after it is over. Without played it would end at
        // once, as no trick is playing at the start.
        for (var (step, played) = (0, false); step < 60 * 20 && (trick.IsPlaying || !played); step++)
        {
            played |= trick.IsPlaying;
            var there = what == "people" ? BossMark.Shown.Find(static mark => mark.IsCrowded)?.Place : null;
            // Once a lane lies still the hero jumps to (0, 20), behind the boss, who runs the
            // other way. Until then he is the bait: at the crowded mark if the case is "people"
            // and there is one, otherwise at (0, 12).
            hero.UnitTransform.Position = BossMark.Shown.Exists(static mark => mark is { IsGoal: false, IsTurning: false }) ? new(0, 20) : there ?? new(0, 12);
            Host.Step();
        }
        // The cost is a share of the boss's full health: for "rock", .1 means that 90 percent is
        // left. A house costs him nothing, but has to be dead itself.
        Assert.Equal(costs, 1 - boss.CurrentHealth / boss.MaxHealth, .005f);
        Assert.False(trick.IsDizzy);
        if (house != null) Assert.True(BattleManager.IsDie(house));
    }

    /// <summary>A lane; there and back; below the ground; and at last a wide one, with those who work for him behind him.</summary>
    [Fact]
    public void No_two_runs_of_Thud_are_alike()
    {
        using var battle = Night();
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, 100008, new(0, 16)).Stay());
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(.1f);
        var (acts, trick, runs, lanes, from) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, new List<string>(), new List<string>(), default(Vector2));
        // Host.Step stands in the loop's own step part, so the continue below still moves the
        // world on.
        for (var began = Time.Now; !acts.IsBeaten && Time.Now < began + 120; Host.Step())
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Joystick.Stick = (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).UpTo(1);
            // A mark is shown for many steps but noted once, because its Place is compared with
            // that of the last one noted. Marks that still turn are passed over, as are goals.
            if (BossMark.Shown.Find(static mark => mark is { IsGoal: false, IsTurning: false }) is { } mark && mark.Place != from)
            {
                from = mark.Place;
                // A mark that ends where it begins has no length and is written as a hole; others
                // are told apart by their radius, such as "lane 1.1".
                lanes.Add(mark.Ends == from ? "hole" : $"lane {mark.Radius:0.0}");
            }
            // A run is closed when the trick is over and something was noted for it, so the pauses
            // between tricks add no empty entries.
            if (trick.IsPlaying || lanes.Count == 0) continue;
            runs.Add(string.Join(", ", lanes));
            lanes.Clear();
            // After the third run the boss is sent straight to his last act; the fourth entry
            // therefore describes the wide lane.
            if (runs.Count == 3) acts.Skip(BossActs.Acts);
        }
        Joystick.Stick = default;
        // The loop ends as soon as the boss is beaten, which can be before the last run was
        // closed, so what was noted for it is added here.
        runs.Add(string.Join(", ", lanes));
        Assert.Equal(["lane 1.1", "lane 1.1, lane 1.1", "hole"], runs[..3]);
        // Only the beginning is compared, since further lanes may follow the first one within the
        // same run.
        Assert.StartsWith("lane 1.9", runs[3]);
        Assert.True(acts.IsBeaten);
    }

    /// <summary>
    /// A rock 2.5 behind the hero, on the line from the boss, makes the lane lie still early;
    /// without the rock it must still be turning after the same time.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Thud_turns_no_more_after_a_hero_who_stands_before_a_rock(bool isThere)
    {
        using var battle = Night();
        PathGrid.Current = new(Rect.Between(new(-30), new(30)));
        if (isThere)
        {
            var rock = new SceneObject("rock") { Position = new(0, 9.5f) };
            rock.Add(new BoxCollider { size = new(2) });
            rock.Add(new PathObstacle());
        }
        Boss(battle, 100008, new(0, 16)).Stay();
        // Counts the steps on which something is marked, not those since the start, so both cases
        // are looked at equally late in the trick, however long the boss waits before it.
        for (var (step, laid) = (0, 0); step < 60 * 20 && laid < 90; step++)
        {
            BattleManager.mainHero!.UnitTransform.Position = new(0, 12);
            Host.Step();
            if (BossMark.Shown.Count > 0) laid++;
        }
        // Assert.Single fails on no lane as well as on two, so a trick that never came cannot pass
        // for a lane that has stopped.
        Assert.Equal(!isThere, Assert.Single(BossMark.Shown, static mark => !mark.IsGoal).IsTurning);
    }

    /// <summary>He has stood before the keep until then, and comes before the house just as the lane was about to lie still.</summary>
    [Fact]
    public void Who_reads_that_a_house_would_break_has_time_to_lead_Thud_away()
    {
        // The first call measures how many steps the lane turns when the hero never leaves the
        // keep. The second sends him to the house 40 turning steps before that end. If usual were
        // 200, he would change at 160 with 40 steps to go, and yet the warning has to be read on
        // at least 88: the turning must last longer for it.
        var usual = Turns(int.MaxValue).All;
        Assert.InRange(Turns(usual - 40).Read, 88, 600);

        // Plays one lane from its first turning step to its last. All counts the turning steps,
        // Read those on which the words warn of the house; before says after how many turning
        // steps the hero leaves the keep for the house.
        static (int All, int Read) Turns(int before)
        {
            using var battle = Battle.Start();
            var house = battle.Build(33001).UnitTransform.Position;
            battle.GoNight();
            var (hero, keep, all, read) = (BattleManager.mainHero!, BattleManager.mainBuilding!.UnitTransform.Position, 0, 0);
            var from = house + new Vector2(7, 6);
            Boss(battle, 100008, from).Stay();
            // all == 0 bridges the wait for the first turning mark; after that the first step
            // without one ends the loop.
            for (var step = 0; step < 60 * 90 && (all == 0 || BossMark.Shown.Exists(static mark => mark.IsTurning)); step++)
            {
                var stands = all < before ? keep : house;
                // Three units from the keep or the house on the boss's side, so that whichever it
                // is lies behind the hero in the lane.
                hero.UnitTransform.Position = stands + (from - stands).Direction() * 3;
                hero.ResetHealth();
                Host.Step();
                if (BossMark.Shown.Exists(static mark => mark.IsTurning)) all++;
                if (BossWords.Now == Texts.Get("battle", "aim_house")) read++;
            }
            return (all, read);
        }
    }

    /// <summary>In his quarry, beside the houses of the hold.</summary>
    [Theory, InlineData(0, 12), InlineData(3, 10), InlineData(-4, 9)]
    public void Who_stands_in_the_gold_before_Thud_loses_no_house(float x, float y)
    {
        using var battle = Battle.Start(103005, land: true);
        Town.Grow(3);
        battle.GoNight();
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, 100008, PathGrid.Current!.NearestFree(new(x, y))).Stay());
        hero.UnitTransform.Position = PathGrid.Current.NearestFree(new(0, 5));
        battle.Run(.1f);
        BossMark? gold = null;
        // Stops at the first goal mark, so that the hero goes there while the lane can still
        // follow him. If none comes, gold stays null and the test fails at its use below.
        for (var step = 0; step < 60 * 20 && gold == null; step++)
        {
            Host.Step();
            gold = BossMark.Shown.Find(static mark => mark.IsGoal);
        }
        hero.UnitTransform.Position = gold!.Place;
        battle.Run(.7f);
        // Single also demands that exactly one lane is left. It has to lie still by now, as only
        // then is it settled which houses it covers.
        var lane = BossMark.Shown.Single(static mark => !mark.IsGoal);
        Assert.False(lane.IsTurning);
        Assert.DoesNotContain(BattleManager.buildings, house => house.IsTown() && lane.Covers(house.UnitTransform.Position));
    }

    /// <summary>
    /// The hero waits before the boss until the lane lies still, steps 5 to the side, and has to
    /// read the warning a moment later.
    /// </summary>
    [Fact]
    public void Who_has_stepped_aside_reads_that_Thud_is_about_to_come()
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!.UnitTransform;
        Boss(battle, 100008, new(0, 15)).Stay();
        // The list pattern asks for exactly one mark, and for it to lie still; no mark, several
        // marks or a turning one keep the loop going.
        for (var step = 0; step < 60 * 20 && BossMark.Shown is not [{ IsTurning: false }]; step++)
        {
            hero.Position = new(0, 8);
            Host.Step();
        }
        hero.Position += new Vector2(5, 0);
        battle.Run(.3f);
        Assert.Equal(Texts.Get("battle", "charge_comes"), Scenes.Find<BossWords>()!.text);
    }

    /// <summary>They stand so near that he can ride only along the gap between them.</summary>
    [Theory, InlineData(1, 0), InlineData(0, 1), InlineData(1, 1), InlineData(-1, 1)]
    public void Between_two_rocks_the_hero_still_gets_out_of_each_lane_of_Thud(float x, float y)
    {
        using var battle = Night();
        PathGrid.Current = new(Rect.Between(new(-30), new(30)));
        var (hero, boss) = InAct(battle, 100008, BossActs.Acts, from: 8);
        var (pocket, side, found, lanes) = (hero.UnitTransform.Position, new Vector2(x, y), 0, 0);
        // Two walls of seven rocks, one on each side of the pocket. For side (1, 0) their middles
        // lie at x 1.3 and -1.3, y from -3 to 3 around the hero. The boxes are 1.5 wide and one
        // unit apart, so they overlap without a hole, and a gap of 1.1 is left between the walls.
        foreach (var way in (ReadOnlySpan<Vector2>)[side, -side])
            for (var along = -3; along <= 3; along++)
            {
                var rock = new SceneObject("rock") { Layer = GameConstant.Faction.Layer.Building, Position = pocket + way * 1.3f + Exact.Turn(way, 90) * along };
                rock.Add(new BoxCollider { size = new(1.5f) });
                rock.Add(new PathObstacle());
            }
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        var wasTurning = false;
        for (var step = 0; step < 60 * 60 && lanes < 2; step++)
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            var lane = BossMark.Shown.Find(static mark => !mark.IsGoal);
            // The next lane has to find him between the rocks again, so he is put back as soon as
            // the last one is gone.
            if (lane == null) hero.UnitTransform.Position = pocket;
            // Looks only at the step on which a lane changes from turning to lying still, so each
            // lane is counted and checked once.
            if (wasTurning && lane is { IsTurning: false })
            {
                lanes++;
                // Tries 96 places around the pocket: 24 directions, 15 degrees apart, at 1.1, 1.3,
                // 1.5 and 1.7 times the lane's radius. Number 5, for example, gives 5 % 4 = 1 and
                // 5 / 4 = 1, so 1.3 radii at 15 degrees. One of them must be outside the lane with
                // a clear way to it.
                Assert.Contains(Enumerable.Range(0, 96), way => pocket + Exact.Turn(new(lane.Radius * (1.1f + way % 4 * .2f), 0), way / 4 * 15) is var place && !lane.Covers(place) && PathGrid.Current.IsClear(pocket, place));
            }
            wasTurning = lane is { IsTurning: true };
            // The hero stays put while the lane turns and rides only once it lies still. When
            // WayOut gives null the stick rests.
            Joystick.Stick = lane is { IsTurning: false } ? (BossMark.WayOut(hero.UnitTransform.Position) - hero.UnitTransform.Position)?.Direction() ?? default : default;
            Host.Step();
        }
        Joystick.Stick = default;
        // Two lanes must have come, or the 0 for found would prove nothing.
        Assert.Equal((2, 0), (lanes, found));
    }

    /// <summary>In his quarry, from each side of the hold: somebody who follows what shines, and steps out of what is pink.</summary>
    [Theory, InlineData(0, 3), InlineData(0, -5), InlineData(-6, 1)]
    public void Whoever_leads_Thud_into_the_gold_loses_neither_house_nor_light(float x, float y)
    {
        using var battle = Battle.Start(103005, land: true);
        Town.Grow(3);
        battle.GoNight();
        var (hero, keep, lost, golds, orders) = (BattleManager.mainHero!, BattleManager.mainBuilding!, 0, 0, new[] { "aim_house", "aim_keep", "twist_gold" }.Select(static order => Texts.Get("battle", order)).ToArray());
        var (home, boss) = (PathGrid.Current!.NearestFree(keep.UnitTransform.Position + new Vector2(x, y)), Boss(battle, 100008, PathGrid.Current.NearestFree(keep.UnitTransform.Position + new Vector2(0, 12))).Stay());
        boss.Unit.Parts.ability!.Enabled = false;
        // Counts only raw damage whose attacker is the boss, so harm from anybody else does not
        // spoil the result. The listeners hang on the buildings that stand at this moment, so the
        // town has to be grown before.
        foreach (var house in BattleManager.buildings) house.Observer.Listen(UnitEventName.OnTakeDamage, hit => lost += hit is TakeDamageRawDelivery && hit.GetAttacker() == boss ? 1 : 0);
        hero.UnitTransform.Position = home;
        battle.Run(.1f);
        var (acts, trick, wasPlaying, words) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, false, Scenes.Find<BossWords>()!);
        for (var began = Time.Now; !acts.IsBeaten && Time.Now < began + 150;)
        {
            hero.ResetHealth();
            // When a trick ends the hero is put back home, so that each trick is met from the side
            // of the hold that the case names.
            if (wasPlaying && !trick.IsPlaying) hero.UnitTransform.Position = home;
            wasPlaying = trick.IsPlaying;
            Joystick.Stick = trick.IsPlaying ? (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).UpTo(1) : default;
            Host.Step();
            if (!trick.IsPlaying) continue;
            var (gold, lane) = (BossMark.Shown.FindAll(static mark => mark.IsGoal), BossMark.Shown.Find(static mark => !mark.IsGoal));
            // Adds up the goal marks of each step, so one that shines for 50 steps counts 50
            // times. The sum only serves to show that there was any.
            golds += gold.Count;
            Assert.InRange(gold.Count(static mark => !mark.IsCrowded), 0, 1);
            // While the lane turns, words that tell the hero to lead the boss elsewhere need a
            // place to lead him to. The message carries the positions, since the failing step is
            // hard to find again.
            if (lane is { IsTurning: true } && orders.Contains(words.text)) Assert.True(gold.Count > 0, $"{words.text} {acts.Act} {trick.Step} hero {hero.UnitTransform.Position} boss {boss.UnitTransform.Position}");
            // what shines beside a lane that lies still would count no more
            if (lane is { IsTurning: false }) Assert.All(gold, mark => Assert.True(lane.Covers(mark.Place, mark.Radius)));
        }
        Joystick.Stick = default;
        Assert.Equal((true, 0), (acts.IsBeaten, lost));
        Assert.True(golds > 0);
    }

    /// <summary>
    /// A hero who follows the answers throughout beats the boss with two lanes; one who merely
    /// steps out of lanes lying still has seen three and not beaten him.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void At_last_Thud_has_to_be_led_into_something_twice(bool leads)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100008, BossActs.Acts, from: 8);
        var (acts, lanes, wasTurning, found) = (boss.Unit.Get<BossActs>()!, 0, false, 0);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        for (var began = Time.Now; lanes < 3 && !acts.IsBeaten && Time.Now < began + 60;)
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            var at = hero.UnitTransform.Position;
            // The && binds before the ||: leading means moving all the time, otherwise he moves
            // only if he stands in, or within .4 of, a mark and nothing turns any more.
            Joystick.Stick = leads || BossMark.IsTight(at, .4f) && !BossMark.Shown.Exists(static mark => mark.IsTurning) ? (Answer(at, on: 1) - at).UpTo(1) : default;
            Host.Step();
            var isTurning = BossMark.Shown.Exists(static mark => mark.IsTurning);
            // A lane counts when its turning ends, whether it then lies still or is gone.
            if (wasTurning && !isTurning) lanes++;
            wasTurning = isTurning;
        }
        Joystick.Stick = default;
        Assert.Equal((leads, leads ? 2 : 3, 0), (acts.IsBeaten, lanes, found));
    }

    /// <summary>
    /// The keep stands behind the hero in the lane. When he steps aside and it is rammed, the words
    /// must name the keep and its loss, and must not hold the text for "ole".
    /// </summary>
    [Fact]
    public void Nobody_is_praised_when_Thud_runs_into_the_keep()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, keep, read) = (BattleManager.mainHero!, BattleManager.mainBuilding!, new HashSet<string>());
        keep.UnitTransform.Position = new(0, 8);
        Boss(battle, 100008, new(0, 17)).Stay();
        // 0 stands for "not hurt yet"; the first loss puts the share of health that is left in
        // here and so ends the loop.
        var before = 0f;
        for (var step = 0; step < 60 * 20 && before == 0; step++)
        {
            hero.UnitTransform.Position = BossMark.Shown is [{ IsTurning: false }, ..] ? new(7, 12) : new(0, 12);
            hero.ResetHealth();
            Host.Step();
            if (keep.CurrentHealth < keep.MaxHealth) before = keep.CurrentHealth / keep.MaxHealth;
        }
        // Gathers the words of 180 steps, since the one about the ramming may come and go at any
        // of them.
        for (var step = 0; step < 60 * 3; step++)
        {
            Host.Step();
            read.Add(Scenes.Find<BossWords>()!.text);
        }
        // Turns the share that is left into the loss in whole percent: .85 left gives 15.
        Assert.Contains(read, text => text.Contains(Texts.Get("battle", "rammed", Texts.Get("building", $"building_name_{keep.UnitId}"), (int)MathF.Round(100 - 100 * before)), StringComparison.Ordinal));
        Assert.DoesNotContain(read, static text => text.Contains(Texts.Get("battle", "ole"), StringComparison.Ordinal));
    }

    /// <summary>Before, it would go with him.</summary>
    [Fact]
    public void Thud_is_stepped_aside_for_when_his_lane_lies_still()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100008, BossActs.Acts, from: 8);
        var (words, task, read) = (Scenes.Find<BossWords>()!, Texts.Get("battle", "stays"), 0);
        // The steps on which the order is read need not follow one another. Each adds at most one
        // and the loop stops at 30, so less than 30 means that it ran out.
        for (var step = 0; step < 60 * 20 && read < 30; step++)
        {
            hero.ResetHealth();
            Host.Step();
            if (BossMark.Shown.Exists(static mark => mark.IsTurning)) Assert.NotEqual(task, words.text);
            else if (words.text == task) read++;
        }
        Assert.Equal(30, read);
    }

    /// <summary>She hops to where the hero was, and he leads her onto those who hold her shield.</summary>
    [Fact]
    public void Half_a_hill_sits_down_on_her_own_guests()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, here) = (BattleManager.mainHero!, new Vector2(0, 10));
        var boss = Boss(battle, 100002, new(0, 15)).Stay();
        // Without the hero's attack the guest's death cannot come from his blows.
        BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, battle));
        var guest = battle.Enemy(11001, here).Stay();
        for (var step = 0; step < 60 * 20 && !BattleManager.IsDie(guest); step++)
        {
            // He stands with the guest until something is marked, which draws the boss there, and
            // then keeps 4 to the side so that only the guest is under her.
            hero.UnitTransform.Position = BossMark.Shown.Count == 0 ? here : here + new Vector2(4, 0);
            hero.ResetHealth();
            Host.Step();
        }
        Assert.True(BattleManager.IsDie(guest));
        Assert.InRange(Vector2.Distance(boss.UnitTransform.Position, here), 0, 1);
    }

    /// <summary>
    /// Compares what the keep loses when the hero tramples none, one or both of two sprouts: the
    /// whole, half of it, and nothing.
    /// </summary>
    [Fact]
    public void Of_sprouts_one_pays_for_those_that_are_left_and_tramples_with_the_whole_horse()
    {
        var (all, half) = (Lost(0), Lost(1));
        Assert.True(all > 0);
        Assert.Equal(all / 2, half, .001f);
        Assert.Equal(0, Lost(2));

        // Gives the share of its health that the keep loses when the hero tramples so many
        // sprouts. He goes on while more than 2 - trampled are left: with 1 he rides at two
        // sprouts and stops at one, with 2 he goes on to the last, with 0 he never starts.
        static float Lost(int trampled)
        {
            // there the first mistake costs as much as any
            using var battle = Battle.Start(1010012);
            battle.GoNight();
            CheatService.isCheatBossGuild = true;
            var (keep, hero, home) = (BattleManager.mainBuilding!, BattleManager.mainHero!, new Vector2(0, 12));
            Boss(battle, 100002, new(0, 17)).Stay();
            BattleManager.BonusStats(hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, Tough));
            var hasCome = false;
            for (var step = 0; step < 60 * 14; step++)
            {
                var sprouts = BossMark.Shown.FindAll(static mark => mark.IsGoal);
                hasCome |= sprouts.Count > 0;
                // An empty list means "not yet" before the first sprout and "over" after it;
                // hasCome tells the two apart.
                if (hasCome && sprouts.Count == 0) break;
                // the hooves stand below the ring, the rider on it; before, he is not where she sits down
                hero.UnitTransform.Position = sprouts.Count > 2 - trampled ? sprouts[0].Place - new Vector2(0, 1.9f) : hasCome || BossMark.Shown.Count == 0 ? home : home + new Vector2(4, 0);
                hero.ResetHealth();
                Host.Step();
            }
            // Gives the sprouts that were left time to do their harm before the keep's health is
            // read.
            battle.Run(1);
            return 1 - keep.CurrentHealth / keep.MaxHealth;
        }
    }

    /// <summary>
    /// A house at y 13 stands between the boss and the hero, who is 4 to 4.8 beyond it. The charge
    /// has to find him even though the house is in its way.
    /// </summary>
    [Theory, InlineData(9), InlineData(8.6f), InlineData(8.2f)]
    public void A_charge_that_a_house_stops_finds_also_who_stands_at_the_rim_of_its_lane(float far)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, found) = (BattleManager.mainHero!, 0);
        battle.Troop(new(0, 13), BattleManager.TowerList[0], [(RPGStatType.Health, Tough)]).Unit.Object.Layer = GameConstant.Faction.Layer.Building;
        Boss(battle, 100008, new(0, 17)).Stay();
        BattleManager.BonusStats(hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, Tough));
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        for (var step = 0; step < 60 * 20 && found == 0; step++)
        {
            // He stands in the middle until the lane is marked, so that it is aimed straight down,
            // and then moves to x 1.05, just within the radius of 1.1 that a first lane has.
            hero.UnitTransform.Position = new(BossMark.Shown.Count > 0 ? 1.05f : 0, far);
            hero.ResetHealth();
            Host.Step();
        }
        Assert.Equal(1, found);
    }

    /// <summary>Nobody else strikes her.</summary>
    [Fact]
    public void With_each_flower_that_the_hero_picks_around_Mossback_she_loses_a_piece_and_with_the_last_one_she_gets_up()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, 100002, new(0, 12)).Stay());
        BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, battle));
        hero.UnitTransform.Position = new(0, 5);
        battle.Run(.1f);
        var (acts, trick) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!);
        // Brings her to the ground without playing a trick out: one is reported as played without
        // finding anybody, then she is made to stagger. The assert below makes sure that she now
        // asks for five.
        acts.Played(hasFound: false);
        trick.Stagger();
        Assert.Equal((5, 5), acts.Asked);
        // left keeps the count from before the pick. The assert that it has fallen is also what
        // ends this loop if a flower cannot be picked, as no step limit does.
        while (BossMark.Shown.Count is > 0 and var left)
        {
            var before = boss.CurrentHealth;
            hero.UnitTransform.Position = BossMark.Shown[0].Place;
            battle.Run(.1f);
            // A bounded share for each flower: enough to be seen, but never more than 6 percent of
            // her full health.
            Assert.InRange((before - boss.CurrentHealth) / boss.MaxHealth, .005f, .06f);
            Assert.True(BossMark.Shown.Count < left);
        }
        battle.Run(.1f);
        Assert.False(trick.IsDizzy);
    }

    /// <summary>The hero has pulled the second root when blows have worn down what was left of it, and she comes flying.</summary>
    [Fact]
    public void Mossback_only_sways_as_soon_as_nothing_is_left_of_her_last_shield()
    {
        using var battle = Night();
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, 100002, new(0, 15)));
        boss.Stay();
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(.1f);
        var (acts, trick, began, broken) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, Time.Now, 0);
        acts.Skip(BossActs.Acts);
        for (var step = 0; step < 60 * 60 && !acts.IsBeaten; step++)
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            BattleManager.TakeDamageRaw(boss.MaxHealth / 10, boss);
            // Holds the hero still during step 1 of the trick until 14.8 after the start, while
            // the blows above wear her down by a tenth at each step; afterwards he follows the
            // answers again.
            var waits = trick.Step == 1 && Time.Now < began + 14.8;
            Joystick.Stick = waits ? default : (Answer(hero.UnitTransform.Position) - hero.UnitTransform.Position).Direction();
            Host.Step();
            if (acts.IsBroken) broken++;
        }
        Joystick.Stick = default;
        Assert.True(acts.IsBeaten);
        // Counts the steps on which she is broken. She may be so for a short while only, and not
        // lie there as after a shield broken in the usual way.
        Assert.InRange(broken, 0, 60);
    }

    /// <summary>Also where she sits between the houses of the hold.</summary>
    [Theory, InlineData(.3f), InlineData(.45f), InlineData(.6f), InlineData(.75f)]
    public void One_short_ride_leads_through_the_garden_of_Mossback_and_not_away_from_the_keep(float along)
    {
        using var battle = Battle.Start(102005, land: true);
        Town.Grow(3);
        // The wave has to be set before the night begins and before the spawn data is read: First
        // throws if the wave has no enemy 100002.
        ModeService.SetWave(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave());
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var (hero, keep, ground) = (BattleManager.mainHero!, ModeService.CenterPoint, PathGrid.Current!);
        var gate = ModeService.GetSpawnDataByWave()!.enemies.First(static enemy => enemy.enemyId == 100002).spawnLocation;
        // along is the share of the way from the keep to her spawn point: 0 would be at the keep,
        // 1 at the spawn point. NearestFree moves her off whatever stands there.
        var boss = Boss(battle, 100002, ground.NearestFree(Vector2.Lerp(keep, Scenes.Find<SpawnPointManager>()!.spawnPoints.Find(point => point.id == gate)!.Object.Position, along))).Stay();
        hero.UnitTransform.Position = ground.NearestFree(boss.UnitTransform.Position - new Vector2(0, 3));
        battle.Run(.1f);
        boss.Unit.Get<BossActs>()!.Skip(2);
        List<BossMark> garden = [];
        for (var step = 0; step < 60 * 30 && garden.Count < 5; step++)
        {
            Host.Step();
            garden = BossMark.Shown.FindAll(static mark => mark.IsGoal);
        }
        Assert.Equal(5, garden.Count);
        // On average the garden may lie at most 1 farther from the keep than she does, so that
        // picking it does not draw the hero away.
        Assert.InRange(garden.Average(sprout => Vector2.Distance(sprout.Place, keep)), 0, Vector2.Distance(boss.UnitTransform.Position, keep) + 1);
        var began = SkillClock.Now;
        while (BossMark.Shown.FindAll(static mark => mark.Safe > 0) is { Count: > 0 } left && SkillClock.Now < began + 6)
        {
            hero.ResetHealth();
            // Rides to the sprout with the shortest way on the grid, not the nearest in a straight
            // line, as houses may stand between. His own position is first moved to free ground,
            // where the way is measured from.
            Joystick.RideTo(left.MinBy(sprout => ground.Length(ground.NearestFree(hero.UnitTransform.Position), sprout.Place))!.Place);
            battle.Run(.1f);
        }
        // The loop gives up at 6, so an upper bound of 5.9 fails a garden that was not picked in
        // time; the lower bound rules out one that costs no ride at all.
        Assert.InRange(SkillClock.Now - began, 1, 5.9);
    }

    /// <summary>Who only rides on has answered her, in each act; on whom she lands meanwhile is up to him.</summary>
    [Theory, InlineData(1), InlineData(2)]
    public void The_second_time_Mossback_hops_after_the_hero_onto_whoever_is_there_until_she_is_out_of_breath(int act)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100002, act, from: 9);
        var (acts, trick, hops, sprouts, began) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, 0, 0, Time.Now);
        // Landings count only during the second time, so those of the first trick do not add to
        // the three that are expected.
        EventGamePlayManager.Listen(EventName.GamePlay.HillLanded, () => { if (acts.IsAgain) hops++; });
        EnemyDataContainer? guest = null;
        for (var step = 0; acts.Act == act && Time.Now < began + 60; step++)
        {
            if (step % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            if (acts.IsAgain && trick.IsPlaying)
            {
                // Acts only when a single mark is shown that is no goal. ??= sets down one guest,
                // at the first such place, and leaves him there for the later hops.
                if (BossMark.Shown is [{ IsGoal: false } shadow]) guest ??= battle.Enemy(11001, shadow.Place).Stay();
                sprouts += BossMark.Shown.Count(static mark => mark.Safe > 0);
            }
            Joystick.Stick = (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).UpTo(1);
            Host.Step();
        }
        Joystick.Stick = default;
        // The act has to have moved on by one, after three landings and without a single sprout in
        // the second round.
        Assert.Equal((act + 1, 3, 0), (acts.Act, hops, sprouts));
        Assert.True(BattleManager.IsDie(guest));
    }

    /// <summary>
    /// Reads the order of her tricks off the words on the screen: root, hop, root.
    /// </summary>
    [Fact]
    public void In_her_last_act_Mossback_hops_after_the_hero_once_between_two_roots()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100002, BossActs.Acts, from: 9);
        var (follows, root, order) = (Texts.Get("battle", "hops_after"), Texts.Get("battle", "twist_sprouts"), new List<string>());
        for (var step = 0; step < 60 * 60 && !boss.Unit.Get<BossActs>()!.IsBeaten; step++)
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Joystick.Stick = (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).UpTo(1);
            Host.Step();
            var read = Array.Find([follows, root], text => BossWords.Now.Contains(text, StringComparison.Ordinal));
            // Notes a text only when it differs from the last one noted, and passes over steps
            // that show neither. Root, root, nothing, follows, root thus becomes root, follows,
            // root.
            if (read != null && read != order.LastOrDefault()) order.Add(read);
        }
        Joystick.Stick = default;
        Assert.True(boss.Unit.Get<BossActs>()!.IsBeaten);
        Assert.Equal([root, follows, root], order);
    }

    /// <summary>
    /// With the hero behind the gate she has to play something else than a leap: marks must appear,
    /// while she stays within 1 of her place.
    /// </summary>
    [Fact]
    public void Mossback_leaps_over_no_fence()
    {
        using var battle = Battle.Start(102005, land: true);
        Town.Grow(2);
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var (hero, gate) = (BattleManager.mainHero!, BattleManager.buildings.First(static one => one is UnitContainer wall && wall.Is(UnitTag.Gate)).UnitTransform.Position);
        // Points up or down, away from the centre: (0, 1) for a gate above it, (0, -1) for one
        // below. She is put 5 outside the gate and the hero 3 inside, so the fence runs between
        // them.
        var outside = new Vector2(0, MathF.Sign(gate.Y - ModeService.CenterPoint.Y));
        var boss = Boss(battle, 100002, gate + 5 * outside).Stay();
        var (from, sprouts) = (boss.UnitTransform.Position, 0);
        for (var step = 0; step < 60 * 20; step++)
        {
            hero.UnitTransform.Position = gate - 3 * outside;
            hero.ResetHealth();
            Host.Step();
            sprouts = Math.Max(sprouts, BossMark.Shown.Count);
            Assert.InRange(Vector2.Distance(from, boss.UnitTransform.Position), 0, 1);
        }
        // Standing still would also pass the check above if she did nothing, so something must
        // have been marked.
        Assert.True(sprouts > 0);
    }

    /// <summary>Along her road, which runs between woods.</summary>
    [Theory]
    [InlineData(.4f)]
    [InlineData(.6f)]
    [InlineData(.8f)]
    public void Mossbacks_root_comes_up_on_open_ground_a_short_ride_away(float along)
    {
        using var battle = Battle.Start(102005, land: true);
        ModeService.SetWave(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave());
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!;
        var gate = ModeService.GetSpawnDataByWave()!.enemies.First(static enemy => enemy.enemyId == 100002).spawnLocation;
        var place = Vector2.Lerp(ModeService.CenterPoint, Scenes.Find<SpawnPointManager>()!.spawnPoints.Find(point => point.id == gate)!.Object.Position, along);
        var boss = Boss(battle, 100002, place).Stay();
        hero.UnitTransform.Position = place - new Vector2(0, 2);
        battle.Run(.1f);
        boss.Unit.Get<BossActs>()!.Skip(3);
        HashSet<Vector2> roots = [];
        for (var step = 0; step < 60 * 60 && !BattleManager.IsDie(boss); step++)
        {
            hero.ResetHealth();
            // roots.Add comes last in the filter and is true only for a new place. Each root is
            // therefore checked once, on the step it is first seen, before the hero has ridden
            // towards it; marks outside a trick are not remembered.
            foreach (var root in BossMark.Shown.Where(mark => mark.Safe > 0 && boss.Unit.Get<BossTrick>()!.IsPlaying && roots.Add(mark.Place)))
            {
                Assert.False(Crowns.Cover(root.Place), $"{root.Place} lies in a wood");
                // The ride is measured on the grid from where the hero is now, so a root behind a
                // wood counts with the whole way round.
                Assert.InRange(PathGrid.Current!.Length(PathGrid.Current.NearestFree(hero.UnitTransform.Position), root.Place), 0, 9);
            }
            Joystick.Stick = (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).Direction();
            Host.Step();
        }
        Joystick.Stick = default;
        // With fewer than two roots the checks in the loop would have had too little to look at.
        Assert.True(roots.Count >= 2);
    }
}

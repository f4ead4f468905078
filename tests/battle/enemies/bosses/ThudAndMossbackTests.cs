/*
 * Plays through the fights with Thud (100008), who charges along lanes that turn after the hero
 * and then lie still, and Mossback (100002), who hops, sits down and is led by flowers and
 * wreaths. A test sets the scene, then in each step reads BossMark.Shown, moves the hero and calls
 * Host.Step. Setting his position shows only where he may stand, while Joystick shows whether he
 * can ride there in time. Listeners on TrickFound, LightFetched and LightDrunk count what went
 * wrong or right. Joystick.Stick outlives a battle, so tests that push it put it back to default.
 */
namespace Lanternhold.Tests;

public sealed class ThudAndMossbackTests : AnyBoss
{
    /// <summary>The hero leaves each lane so late, and comes back when nothing is left of it.</summary>
    [Fact]
    public void However_often_Thud_was_answered_there_is_time_to_leave_his_lane_and_he_drinks_nothing_until_his_last_act()
    {
        const float late = 1.2f;
        using var battle = Night();
        var (hero, home, found, sips) = (BattleManager.mainHero!, new Vector2(0, 12), 0, 0);
        var boss = Boss(battle, 100008, new(0, 16)).Stay();
        battle.Run(.1f);
        // Positive infinity stands for "not in a lane": adding late to it is never exceeded, so
        // the hero is not sent off.
        var (acts, since) = (boss.Unit.Get<BossActs>()!, double.PositiveInfinity);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        EventGamePlayManager.Listen(EventName.GamePlay.LightDrunk, () => sips++);
        for (var step = 0; step < 60 * 120 && acts.Act < BossActs.Acts; step++)
        {
            // Math.Min keeps the first moment at which he stood in a lane that lay still. As soon
            // as he is out, or a lane turns, it goes back to infinity, and the next lane gives him
            // the full 1.2 seconds of delay again.
            since = BossMark.IsTight(hero.UnitTransform.Position, 0) && !BossMark.Shown.Exists(static mark => mark.IsTurning) ? Math.Min(since, SkillClock.Now) : double.PositiveInfinity;
            if (BossMark.Shown.Count == 0) hero.UnitTransform.Position = home;
            else if (SkillClock.Now > since + late) hero.UnitTransform.Position = Answer(hero.UnitTransform.Position);
            // A blow of his whole health on each twelfth step drives him from act to act. The loop
            // ends when he reaches the last one, so only what comes before it is judged.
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
        // Together with the empty grid this leaves nothing on his way but what the case itself
        // puts there.
        keep.UnitTransform.Position = new(0, -25);
        // Minus one hundred percent of his attack: the hero must not wound the boss, since the
        // health lost is compared with the price of the collision to within .005.
        BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, battle));
        var boss = Boss(battle, 100008, new(0, 16)).Stay();
        // The house stands where LayRock would put the rock, on the line from the boss at y = 16
        // through the hero at y = 12. It is a troop made from a tower and moved to the building
        // layer.
        var house = what == "house" ? battle.Troop(new(0, 7.5f), BattleManager.TowerList[0]) : null;
        house?.Unit.Object.Layer = GameConstant.Faction.Layer.Building;
        if (what == "rock") LayRock();
        var trick = boss.Unit.Get<BossTrick>()!;
        // The trick does not play at the start, so played remembers that it has begun. Without it
        // the loop would end before the first step.
        for (var (step, played) = (0, false); step < 60 * 20 && (trick.IsPlaying || !played); step++)
        {
            played |= trick.IsPlaying;
            var there = what == "people" ? BossMark.Shown.Find(static mark => mark.IsCrowded)?.Place : null;
            // As soon as the lane lies still the hero jumps behind the boss to y = 20. Before that
            // he stands in the crowded gold if the case is about people, and otherwise at y = 12,
            // which keeps the lane on the obstacle.
            hero.UnitTransform.Position = BossMark.Shown.Exists(static mark => mark is { IsGoal: false, IsTurning: false }) ? new(0, 20) : there ?? new(0, 12);
            Host.Step();
        }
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
        for (var began = Time.Now; !acts.IsBeaten && Time.Now < began + 120; Host.Step())
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Joystick.Stick = (Way(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).UpTo(1);
            // A mark is shown for many steps, so a lane is noted only when its place differs from
            // the last one. Lanes that still turn are left out, as their place and ends may not be
            // final.
            if (BossMark.Shown.Find(static mark => mark is { IsGoal: false, IsTurning: false }) is { } mark && mark.Place != from)
            {
                from = mark.Place;
                // A mark that ends where it begins has no length: that is the hole he comes out
                // of. Other lanes are written with their radius, such as "lane 1.1".
                lanes.Add(mark.Ends == from ? "hole" : $"lane {mark.Radius:0.0}");
            }
            // A run is over when the trick has stopped and has left lanes behind. The empty list
            // keeps the pauses between runs from being noted as runs.
            if (trick.IsPlaying || lanes.Count == 0) continue;
            runs.Add(string.Join(", ", lanes));
            lanes.Clear();
            from = default;
            // Three runs are seen in the order in which he makes them, then he is sent to his last
            // act, where the fourth is the wide one.
            if (runs.Count == 3) acts.Skip(BossActs.Acts);
        }
        Joystick.Stick = default;
        // When he is beaten during a run the loop ends before that run was noted, so its lanes are
        // added here.
        runs.Add(string.Join(", ", lanes));
        Assert.Equal(["lane 1.1", "lane 1.1, lane 1.1", "hole"], runs[..3]);
        // Only the beginning is compared, since the number of lanes in the last run is left open.
        Assert.StartsWith("lane 1.4", runs[3]);
        Assert.True(acts.IsBeaten);
    }

    /// <summary>Who knows him meets that first. Who casts nothing steps aside when the ground is about to open, and may have led him below his own people, who let go of light.</summary>
    [Theory, InlineData(true, 6, 0), InlineData(true, 0, 0), InlineData(false, 6, 0), InlineData(false, 6, 1)]
    public void Thud_is_pulled_out_of_the_ground_by_all_who_are_near_or_comes_up_where_nobody_is(bool calls, int soldiers, int crew)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        Player.Change<PlayerBosses>().Add(100008);
        if (crew > 0) Rob(battle, .3f);
        var (hero, skill, found, fetched, pull, stars, wasBelow) = (BattleManager.mainHero!, Scenes.Find<SkillButton>()!, 0, 0, 0, 0f, false);
        EventGamePlayManager.Listen(EventName.GamePlay.LightFetched, () => fetched++);
        hero.UnitTransform.Position = new(0, 12);
        // They stand in a row at y = 9, from x = -3 to 2 for six. With none the array is empty,
        // and the counts below come to zero by themselves.
        var troops = Enumerable.Range(0, soldiers).Select(i => BattleManager.SpawnAlly(21001, 1, new(i - 3, 9))!).ToArray();
        var boss = Boss(battle, 100008, new(0, 17)).Stay();
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        var trick = boss.Unit.Get<ChargeTrick>()!;
        // Words for the skill mark the time below the ground. wasBelow keeps that, so the loop
        // goes on through his earlier runs and ends only when he has been below, has stopped and
        // sees no more stars.
        for (var step = 0; step < 60 * 40 && !(wasBelow && !trick.IsPlaying && !trick.IsDizzy); step++)
        {
            hero.ResetHealth();
            // With a crew the hero follows Way in each step and so leads him to them. Without one
            // he moves only when a lane that lies still has him under it.
            if (!calls && (crew > 0 || BossMark.IsTight(hero.UnitTransform.Position) && !BossMark.Shown.Exists(static mark => mark.IsTurning))) hero.UnitTransform.Position = Way(hero.UnitTransform.Position);
            else if (calls && BossTrick.SkillWords != null) skill.OnCastSkill(default);
            wasBelow |= BossTrick.SkillWords != null;
            Host.Step();
            // The highest number sent at one time is kept, because they are let go again before
            // the loop ends.
            pull = Math.Max(pull, troops.Count(HeroLure.IsSent));
            if (trick.IsDizzy) stars += Time.Delta;
        }
        Assert.Equal((0, crew, calls ? soldiers : 0, calls), (found, fetched, pull, stars > 0));
        if (calls) Assert.True(boss.CurrentHealth < boss.MaxHealth * .91f);
        else Assert.Equal(0, 1 - boss.CurrentHealth / boss.MaxHealth, .05f);
        // Each soldier who pulls adds .3 seconds of stars: 2 to 6 seconds for the hero alone, 3.8
        // to 7.8 with six.
        if (calls) Assert.InRange(stars, 2 + .3f * soldiers, 6 + .3f * soldiers);
        Assert.DoesNotContain(troops, static troop => HeroLure.IsSent(troop) || troop.move!.IsLuring);
    }

    /// <summary>The light is his when Thud comes up there, whatever he casts meanwhile, and wherever he rides.</summary>
    [Fact]
    public void Who_waits_for_Thud_among_his_people_has_chosen_their_light_and_sees_that()
    {
        using var battle = Night();
        Player.Change<PlayerBosses>().Add(100008);
        Rob(battle, .3f);
        var (hero, fetched) = (BattleManager.mainHero!, 0);
        EventGamePlayManager.Listen(EventName.GamePlay.LightFetched, () => fetched++);
        hero.UnitTransform.Position = new(0, 12);
        var trick = Boss(battle, 100008, new(0, 17)).Stay().Unit.Get<ChargeTrick>()!;
        for (var step = 0; step < 60 * 20 && BossTrick.SkillWords == null; step++) Host.Step();
        var light = BossMark.Shown.Find(static mark => mark.IsGoal)!.Place;
        // Waits first on the light and then back at his old place. The words have to be gone
        // there, and must not come back when he leaves: by standing there he has chosen.
        foreach (var place in (ReadOnlySpan<Vector2>)[light, new(0, 12)])
        {
            hero.UnitTransform.Position = place;
            battle.Run(2.1f);
            Assert.Null(BossTrick.SkillWords);
        }
        // Cast after the choice, the skill must pull nobody out: one light is fetched and Thud
        // sees no stars.
        Scenes.Find<SkillButton>()!.OnCastSkill(default);
        for (var until = Time.Now + 20; trick.IsPlaying && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            if (!BossMark.Shown.Exists(static mark => mark.IsTurning)) hero.UnitTransform.Position = Way(hero.UnitTransform.Position);
        }
        Assert.Equal((1, false), (fetched, trick.IsDizzy));
    }

    /// <summary>He has been close to it, has turned away, and is on his way back when its time is over.</summary>
    [Fact]
    public void Gold_before_Thud_waits_also_for_who_comes_back_to_it()
    {
        const double late = .7;
        // The first ride never turns back, which gives the time at which the gold ends by itself.
        // The second turns back .7 seconds before that time and has to be counted as in.
        var (ended, isIn) = Ride(double.MaxValue);
        Assert.Equal((false, true), (isIn, Ride(ended - late).IsIn));

        static (double Ended, bool IsIn) Ride(double back)
        {
            using var battle = Night();
            var hero = MeetThud(battle, new(7, 12));
            var gold = BossMark.Shown.Find(static mark => mark.IsGoal)!;
            var (place, began, wasNear, isIn) = (gold.Place, SkillClock.Now, false, false);
            while (!gold.IsOver)
            {
                var way = place - hero.Position;
                wasNear |= way.Length() < gold.Radius + 1;
                // He rides to the gold until he has been within a unit of its rim, then away until
                // he is 3 beyond the rim, and waits there. After back seconds he rides towards it
                // again. With double.MaxValue that moment never comes.
                Joystick.Stick = !wasNear || SkillClock.Now > began + back ? way.UpTo(1) : way.Length() < gold.Radius + 3 ? -way.UpTo(1) : default;
                // Read before the step, since that step may end the gold. What is returned is
                // therefore the state just before its end.
                isIn = gold.IsTaken;
                Host.Step();
            }
            Joystick.Stick = default;
            return (SkillClock.Now - began, isIn);
        }
    }

    /// <summary>
    /// The two cases differ only in the rock at y = 9.5, behind the hero as seen from the boss.
    /// After the same 90 steps with a mark shown, the lane must still turn on open ground and lie
    /// still before the rock.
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
        for (var (step, laid) = (0, 0); step < 60 * 20 && laid < 90; step++)
        {
            BattleManager.mainHero!.UnitTransform.Position = new(0, 12);
            Host.Step();
            if (BossMark.Shown.Count > 0) laid++;
        }
        Assert.Equal(!isThere, Assert.Single(BossMark.Shown, static mark => !mark.IsGoal).IsTurning);
    }

    /// <summary>He has stood before the keep until then, and comes before the house just as the lane was about to lie still.</summary>
    static void LayRock()
    {
        // Two by two units at (0, 7.5), behind a hero who stands at (0, 12) when the boss charges
        // from (0, 16).
        var rock = new SceneObject("rock") { Position = new(0, 7.5f) };
        rock.Add(new BoxCollider { size = new(2) });
        rock.Add(new PathObstacle());
    }

    /// <summary>It may be one of two, and only the player leads him there.</summary>
    [Fact]
    public void Nobody_is_drawn_into_the_gold_before_Thud()
    {
        using var battle = Night();
        var hero = MeetThud(battle, new(0, 12));
        var gold = BossMark.Shown.Find(static mark => mark is { IsGoal: true, IsCrowded: false })!;
        // His middle is .2 outside of the radius and still has to count as in. Compared with where
        // he is after a second, the same point shows that nothing has pulled him.
        var rim = hero.Position = gold.Place + new Vector2(gold.Radius + .2f, 0);
        battle.Run(1);
        Assert.Equal((true, rim), (gold.IsTaken, hero.Position));
    }

    /// <summary>He sees that it is about to lie still, and goes.</summary>
    [Theory, InlineData(.1f), InlineData(.3f)]
    public void Thuds_lane_turns_after_nobody_who_leaves_the_gold_at_the_last_moment(float stays)
    {
        using var battle = Night();
        var hero = MeetThud(battle, new(6, 12));
        var place = hero.Position = BossMark.Shown.Find(static mark => mark.IsGoal)!.Place;
        battle.Run(stays);
        // If the lane lay still already, his leaving would test nothing, so both delays have to
        // end while it turns.
        Assert.Contains(BossMark.Shown, static mark => mark.IsTurning);
        hero.Position = place + new Vector2(3, 0);
        for (var until = Time.Now + 5; BossMark.Shown.Exists(static mark => mark.IsTurning) && Time.Now < until;) Host.Step();
        // The lane has to lie over the gold he has left, and not over the place 3 beside it where
        // he stands now.
        Assert.True(BossMark.IsUnder(place) && !BossMark.IsUnder(hero.Position));
    }

    /// <summary>At its rim it counts, beside the lane; after so many seconds he sees that he stands in that.</summary>
    [Fact]
    public void Who_rides_on_into_the_gold_before_Thud_has_time_to_leave_his_lane()
    {
        const float rides = .7f, late = 1.2f;
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        PathGrid.Current = new(Rect.Between(new(-30), new(30)));
        BattleManager.mainBuilding!.UnitTransform.Position = new(0, -25);
        var (hero, found) = (BattleManager.mainHero!.UnitTransform, 0);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        hero.Position = new(0, 12);
        var trick = Boss(battle, 100008, new(0, 16)).Stay().Unit.Get<BossTrick>()!;
        LayRock();
        // The rock was laid after the boss came, so this waits until his trick offers the gold
        // before it, for 20 seconds at most. If none comes, gold.Place fails on null.
        for (var until = Time.Now + 20; !BossMark.Shown.Exists(static mark => mark.IsGoal) && Time.Now < until;) Host.Step();
        var gold = BossMark.Shown.Find(static mark => mark is { IsGoal: true, IsCrowded: false })!;
        var (place, rim) = (gold.Place, gold.Place + new Vector2(gold.Radius + .2f, 0));
        hero.Position = rim;
        while (BossMark.Shown.Exists(static mark => mark.IsTurning)) Host.Step();
        Assert.False(BossMark.IsUnder(rim));
        // He waits .7 seconds at the rim, then stands in the gold for 1.2: he leaves about 1.9
        // seconds after the lane has come to lie still, and must not be hit. The two checks of
        // IsUnder make sure that the rim is free and the gold is not.
        battle.Run(rides);
        hero.Position = place;
        Assert.True(BossMark.IsUnder(place));
        battle.Run(late);
        hero.Position = rim;
        for (var until = Time.Now + 10; trick.IsPlaying && Time.Now < until;) Host.Step();
        Assert.Equal((false, 0), (trick.IsPlaying, found));
    }

    /// <summary>
    /// Measured in two battles. The first tells for how many steps the lane turns if the hero never
    /// goes near the house. In the second he moves before the house 40 steps before that, and the
    /// warning still has to be read for at least 88 steps, so the lane must wait longer for him.
    /// </summary>
    [Fact]
    public void Who_reads_that_a_house_would_break_has_time_to_lead_Thud_away()
    {
        var usual = Turns(int.MaxValue).All;
        Assert.InRange(Turns(usual - 40).Read, 88, 600);

        static (int All, int Read) Turns(int before)
        {
            using var battle = Battle.Start();
            var house = battle.Build(33001).UnitTransform.Position;
            battle.GoNight();
            var (hero, keep, all, read) = (BattleManager.mainHero!, BattleManager.mainBuilding!.UnitTransform.Position, 0, 0);
            var from = house + new Vector2(7, 6);
            Boss(battle, 100008, from).Stay();
            // The loop goes on while no lane has turned yet, and then for as long as one turns.
            // Both counts therefore belong to the first lane.
            for (var step = 0; step < 60 * 90 && (all == 0 || BossMark.Shown.Exists(static mark => mark.IsTurning)); step++)
            {
                var stands = all < before ? keep : house;
                // Three units from the place he stands for, on the line to the boss. A lane
                // through the hero then points at that place behind him.
                hero.UnitTransform.Position = stands + (from - stands).Direction() * 3;
                hero.ResetHealth();
                Host.Step();
                if (BossMark.Shown.Exists(static mark => mark.IsTurning)) all++;
                if (BossWords.Now == InHisWay(33001)) read++;
            }
            return (all, read);
        }
    }

    /// <summary>He rides past a house again and again, or stays there for a while: only then it is named, and no longer than he does.</summary>
    [Theory, InlineData(20, false), InlineData(120, true)]
    public void Only_a_house_that_Thud_still_aims_at_is_named(int stays, bool isNamed)
    {
        using var battle = Battle.Start();
        var house = battle.Build(33001).UnitTransform.Position;
        battle.GoNight();
        var (hero, from) = (BattleManager.mainHero!, house + new Vector2(7, 6));
        var trick = Boss(battle, 100008, from).Stay().Unit.Get<BossTrick>()!;
        var (turned, right, wrong) = (0, 0, 0);
        for (var step = 0; step < 60 * 30 && (turned == 0 || BossMark.Shown.Exists(static mark => mark.IsTurning)); step++)
        {
            // Whole division cuts the steps into blocks: with 20, steps 0 to 19 are spent before
            // the house, 20 to 39 on the boss's other side, and so on. With 120 each stay is six
            // times as long.
            var isAimed = step / stays % 2 == 0;
            hero.UnitTransform.Position = isAimed ? house + (from - house).Direction() * 3 : from + new Vector2(0, 5);
            hero.ResetHealth();
            Host.Step();
            if (!BossMark.Shown.Exists(static mark => mark.IsTurning)) continue;
            turned++;
            // The words are compared with where he stands in the same step. So wrong must be zero
            // also in the long case: the name has to vanish as soon as he has left.
            if (trick.TwistedWords != InHisWay(33001)) continue;
            if (isAimed) right++; else wrong++;
        }
        Assert.Equal((isNamed, 0), (right > 0, wrong));
    }

    /// <summary>
    /// Puts the warning together from the same texts the game shows, with the house's name looked
    /// up by its id. It is compared as a whole, so a missing text or another name makes no match.
    /// </summary>
    static string InHisWay(int house) => Texts.Get("battle", "aim_house", Texts.Get("building", $"building_name_{house}"));

    /// <summary>In his quarry, beside the houses of the hold: if the keep lacks light he has the choice from the first time on.</summary>
    [Theory, InlineData(0, 12), InlineData(3, 10), InlineData(-4, 9)]
    public void Who_stands_in_the_gold_before_Thud_loses_no_house(float x, float y)
    {
        using var battle = Battle.Start(103005, land: true);
        Town.Grow(3);
        battle.GoNight();
        // The keep has to lack light, or the crowded gold, which pays in it, is not offered beside
        // the other one.
        Rob(battle, .3f);
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, 100008, PathGrid.Current!.NearestFree(new(x, y))).Stay());
        hero.UnitTransform.Position = PathGrid.Current.NearestFree(new(0, 5));
        battle.Run(.1f);
        List<BossMark> gold = [];
        for (var step = 0; step < 60 * 20 && gold.Count == 0; step++)
        {
            Host.Step();
            gold = BossMark.Shown.FindAll(static mark => mark.IsGoal);
        }
        // who is new to him sees his lane after that
        Assert.Equal([false, true], gold.ConvertAll(static mark => mark.IsCrowded));
        // Single throws unless there is just one lane, so a second one fails the test here too.
        var lane = BossMark.Shown.Single(static mark => !mark.IsGoal);
        Assert.True(lane.IsHidden);
        // The first is the one without a crowd, as the order checked above shows. After two
        // seconds in it the lane has to lie still, and only then does it make sense to ask which
        // houses it covers.
        hero.UnitTransform.Position = gold[0].Place;
        battle.Run(2);
        Assert.False(lane.IsTurning);
        Assert.DoesNotContain(BattleManager.buildings, house => house.IsTown() && lane.Covers(house.UnitTransform.Position));
    }

    [Fact]
    public void Who_has_stepped_aside_reads_that_Thud_is_about_to_come()
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!.UnitTransform;
        Boss(battle, 100008, new(0, 15)).Stay();
        // The pattern wants just one mark, and one that has stopped turning. Until then the hero
        // is put back to the same place before each step, so that the lane stays on him.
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
        foreach (var way in (ReadOnlySpan<Vector2>)[side, -side])
            for (var along = -3; along <= 3; along++)
            {
                // For each of the two sides, seven boxes stand in a row. With (1, 0) their middle
                // is 1.3 away and they are 1.5 wide, so their faces leave a gap of 2 * (1.3 - .75)
                // = 1.1. One unit from box to box is less than their width, so the rows have no
                // holes.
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
            if (lane == null) hero.UnitTransform.Position = pocket;
            // True only in the step in which a lane goes from turning to lying still, so each is
            // counted and checked once.
            if (wasTurning && lane is { IsTurning: false })
            {
                lanes++;
                // Tries 24 directions, 15 degrees apart, at four distances from 1.1 to 1.7 times
                // the lane's radius. For way = 5 that is 15 degrees and 1.3 radii. One place
                // outside of the lane with a clear path from the pocket is enough.
                Assert.Contains(Enumerable.Range(0, 96), way => pocket + Exact.Turn(new(lane.Radius * (1.1f + way % 4 * .2f), 0), way / 4 * 15) is var place && !lane.Covers(place) && PathGrid.Current.IsClear(pocket, place));
            }
            wasTurning = lane is { IsTurning: true };
            // He stands still until the lane does, and then steers along the way out. WayOut gives
            // null when there is nothing to leave, and then the stick goes back to the middle.
            Joystick.Stick = lane is { IsTurning: false } ? (BossMark.WayOut(hero.UnitTransform.Position) - hero.UnitTransform.Position)?.Direction() ?? default : default;
            Host.Step();
        }
        Joystick.Stick = default;
        Assert.Equal((2, 0), (lanes, found));
    }

    /// <summary>In his quarry, from each side of the hold: somebody who follows what shines, and steps out of what is pink.</summary>
    [Theory, InlineData(0, 3), InlineData(0, -5), InlineData(-6, 1)]
    public void Whoever_leads_Thud_into_the_gold_loses_neither_house_nor_light(float x, float y)
    {
        using var battle = Battle.Start(103005, land: true);
        Town.Grow(3);
        battle.GoNight();
        // orders holds the words that ask the player to lead him elsewhere: one for each building,
        // one for the keep and one about the gold. A set, since houses of one kind share their
        // words.
        var (hero, keep, lost, golds, orders) = (BattleManager.mainHero!, BattleManager.mainBuilding!, 0, 0, BattleManager.buildings.Select(static house => InHisWay(house.UnitId)).Append(Texts.Get("battle", "aim_keep")).Append(Texts.Get("battle", "twist_gold")).ToHashSet());
        var (home, boss) = (PathGrid.Current!.NearestFree(keep.UnitTransform.Position + new Vector2(x, y)), Boss(battle, 100008, PathGrid.Current.NearestFree(keep.UnitTransform.Position + new Vector2(0, 12))).Stay());
        boss.Unit.Parts.ability!.Enabled = false;
        // Only raw blows whose attacker is Thud himself are counted. What others do to a house is
        // no fault of the way he was led.
        foreach (var house in BattleManager.buildings) house.Observer.Listen(UnitEventName.OnTakeDamage, hit => lost += hit is TakeDamageRawDelivery && hit.GetAttacker() == boss ? 1 : 0);
        hero.UnitTransform.Position = home;
        battle.Run(.1f);
        var (acts, trick, wasPlaying, words) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, false, Scenes.Find<BossWords>()!);
        for (var began = Time.Now; !acts.IsBeaten && Time.Now < began + 150;)
        {
            hero.ResetHealth();
            // Set back home in the step after a trick ends, so that each run begins from the side
            // this case is about.
            if (wasPlaying && !trick.IsPlaying) hero.UnitTransform.Position = home;
            wasPlaying = trick.IsPlaying;
            Joystick.Stick = trick.IsPlaying ? (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).UpTo(1) : default;
            if (BossTrick.SkillWords != null) Scenes.Find<SkillButton>()!.OnCastSkill(default);
            Host.Step();
            if (!trick.IsPlaying) continue;
            var (gold, lane) = (BossMark.Shown.FindAll(static mark => mark.IsGoal), BossMark.Shown.Find(static mark => !mark.IsGoal));
            golds += gold.Count;
            Assert.InRange(gold.Count(static mark => !mark.IsCrowded), 0, 1);
            // Whenever the words ask for him to be led while the lane still turns, there has to be
            // something that shines to lead him to. The message gives the act, the step and both
            // places, as it may happen at any time in 150 seconds.
            if (lane is { IsTurning: true } && orders.Contains(words.text)) Assert.True(gold.Count > 0, $"{words.text} {acts.Act} {trick.Step} hero {hero.UnitTransform.Position} boss {boss.UnitTransform.Position}");
            // what shines beside a lane that lies still would count no more
            if (lane is { IsTurning: false }) Assert.All(gold, mark => Assert.True(lane.Covers(mark.Place, mark.Radius)));
        }
        Joystick.Stick = default;
        Assert.Equal((true, 0), (acts.IsBeaten, lost));
        // If no gold had come, the checks on it inside the loop would have passed for nothing.
        Assert.True(golds > 0);
    }

    /// <summary>He stands and reads what each of them pays. In the moment before that the picture turns to them.</summary>
    [Theory, InlineData(1280, 720, 0, 12), InlineData(800, 600, 0, 12), InlineData(540, 960, -9, -7)]
    public void Both_places_to_which_Thud_can_be_led_are_seen_whole(int width, int height, float x, float y)
    {
        const float turns = 1.5f;
        // Resized before the battle starts, so the whole fight runs with this window. The last
        // case is higher than it is wide.
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(103005, land: true);
        Town.Grow(3);
        battle.GoNight();
        Rob(battle, .4f);
        CheatService.isCheatBossGuild = true;
        var (hero, ground, keep, side) = (BattleManager.mainHero!, PathGrid.Current!, BattleManager.mainBuilding!, new Vector2(x, y));
        hero.UnitTransform.Position = ground.NearestFree(keep.UnitTransform.Position + side);
        // In the same direction as the hero but 1.8 times as far from the keep: for (0, 12) that
        // is 21.6 north of it, so the hero stands between both.
        Boss(battle, 100008, ground.NearestFree(keep.UnitTransform.Position + 1.8f * side));
        var (since, choices, cut) = (0d, 0, new List<string>());
        for (var step = 0; step < 60 * 90; step++)
        {
            hero.ResetHealth();
            // Lifts the keep back to six tenths when it falls below that. It survives 90 seconds
            // so, and still lacks the light that makes the second gold worth offering.
            if (keep.CurrentHealth < .6f * keep.MaxHealth) keep.HealthChange(.6f * keep.MaxHealth - keep.CurrentHealth);
            var (at, gold) = (hero.UnitTransform.Position, BossMark.Shown.FindAll(static mark => mark.IsGoal));
            Joystick.Stick = gold.Count > 1 ? default : (Answer(at) - at).UpTo(1);
            Host.Step();
            // The clock starts anew in each step with fewer than two golds. Only a choice that has
            // stood for 1.5 seconds gets past the next line, and the infinity set there lets it be
            // judged once and not in each later step.
            if (gold.Count < 2) since = SkillClock.Now;
            if (SkillClock.Now < since + turns) continue;
            since = double.PositiveInfinity;
            choices++;
            cut.AddRange(gold.Where(static mark => !IsWhole(mark)).Select(mark => $"{mark.Object.Name} at {mark.Place}, the hero at {at}"));
        }
        Joystick.Stick = default;
        // Comes before the check of the list, which is empty also when there was no choice at all.
        Assert.True(choices > 0);
        Assert.True(cut.Count == 0, string.Join("; ", cut));

        // Two opposite corners of the square around the mark are enough: if both lie in the
        // upright window, so does all between them.
        static bool IsWhole(BossMark mark) => Camera.Window.Contains(Camera.ToWindow(mark.Place - new Vector2(mark.Radius))) && Camera.Window.Contains(Camera.ToWindow(mark.Place + new Vector2(mark.Radius)));
    }

    /// <summary>On open ground, where nothing else stops him. The hero only steps aside.</summary>
    [Fact]
    public void At_last_those_who_work_for_Thud_run_into_his_back_until_he_stays_lying()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100008, BossActs.Acts, from: 8);
        var (acts, lanes, wasTurning, found) = (boss.Unit.Get<BossActs>()!, 0, false, 0);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        for (var began = Time.Now; !acts.IsBeaten && Time.Now < began + 60;)
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            var at = hero.UnitTransform.Position;
            // He moves only when a lane that lies still has him within .4 of it, and leads Thud
            // nowhere. What beats the boss therefore comes from his own people.
            Joystick.Stick = BossMark.IsTight(at, .4f) && !BossMark.Shown.Exists(static mark => mark.IsTurning) ? (Answer(at, on: 1) - at).UpTo(1) : default;
            Host.Step();
            var isTurning = BossMark.Shown.Exists(static mark => mark.IsTurning);
            if (wasTurning && !isTurning) lanes++;
            wasTurning = isTurning;
        }
        Joystick.Stick = default;
        Assert.Equal((true, 0), (acts.IsBeaten, found));
        // Between 2 and 5 lanes: he neither falls at the first one nor needs the whole minute.
        Assert.InRange(lanes, 2, 5);
    }

    [Fact]
    public void Nobody_is_praised_when_Thud_runs_into_the_keep()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, keep, read) = (BattleManager.mainHero!, BattleManager.mainBuilding!, new HashSet<string>());
        keep.UnitTransform.Position = new(0, 8);
        Boss(battle, 100008, new(0, 17)).Stay();
        var before = 0f;
        for (var step = 0; step < 60 * 20 && before == 0; step++)
        {
            // While the lane turns he stands between the boss at y = 17 and the keep at y = 8,
            // which leads the lane to the keep. When it lies still he goes 7 aside, and the charge
            // passes him.
            hero.UnitTransform.Position = BossMark.Shown is [{ IsTurning: false }, ..] ? new(7, 12) : new(0, 12);
            hero.ResetHealth();
            Host.Step();
            // Zero means that nothing has struck yet. The first loss sets the share that is left,
            // which ends the loop: .85 makes the words below speak of 15 percent.
            if (keep.CurrentHealth < keep.MaxHealth) before = keep.CurrentHealth / keep.MaxHealth;
        }
        for (var step = 0; step < 60 * 3; step++)
        {
            Host.Step();
            // The words change while they are shown, so a set of all that was read in 180 steps is
            // searched, and not the last text alone.
            read.Add(Scenes.Find<BossWords>()!.text);
        }
        Assert.Contains(read, text => text.Contains(Texts.Get("battle", "rammed", Texts.Get("building", $"building_name_{keep.UnitId}"), (int)MathF.Round(100 - 100 * before)), StringComparison.Ordinal));
        Assert.DoesNotContain(read, static text => text.Contains(Texts.Get("battle", "ole"), StringComparison.Ordinal));
    }

    /// <summary>Before, it would go with him.</summary>
    [Fact]
    public void Thud_is_stepped_aside_for_when_his_lane_lies_still()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100008, BossActs.Acts, from: 8);
        // The general advice for Thud. The hero does not move, so it must be missing while the
        // lane could still turn after him, and has to be read for 30 steps once it lies still.
        var (words, task, read) = (Scenes.Find<BossWords>()!, BossTrick.Answer(100008), 0);
        for (var step = 0; step < 60 * 20 && read < 30; step++)
        {
            hero.ResetHealth();
            Host.Step();
            if (BossMark.Shown.Exists(static mark => mark.IsTurning)) Assert.NotEqual(task, words.text);
            else if (words.text == task) read++;
        }
        Assert.Equal(30, read);
    }

    [Theory, InlineData(9), InlineData(8.6f), InlineData(8.2f)]
    public void A_charge_that_a_house_stops_finds_also_who_stands_at_the_rim_of_its_lane(float far)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, found) = (BattleManager.mainHero!, 0);
        // Stands between the boss at y = 17 and the hero, and has so much health that it stops the
        // charge and does not fall. The hero gets the same bonus, to outlive the blow.
        battle.Troop(new(0, 13), BattleManager.TowerList[0], [(RPGStatType.Health, Tough)]).Unit.Object.Layer = GameConstant.Faction.Layer.Building;
        Boss(battle, 100008, new(0, 17)).Stay();
        BattleManager.BonusStats(hero, RPGStatType.Health, new(RPGStatModType.BaseAdd, Tough));
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        for (var step = 0; step < 60 * 20 && found == 0; step++)
        {
            // As far falls from 9 to 8.2 he stands up to 8.8 from the boss, beyond the house. He
            // steps to the side when the first mark shows and stays there.
            hero.UnitTransform.Position = new(BossMark.Shown.Count > 0 ? 1.05f : 0, far);
            hero.ResetHealth();
            Host.Step();
        }
        Assert.Equal(1, found);
    }

    /// <summary>As with any other mark.</summary>
    [Theory, InlineData(.4f, 1), InlineData(.8f, 0)]
    public void Who_has_a_hoof_outside_of_Thuds_lane_is_out(float aside, int hits)
    {
        using var battle = Night();
        var (hero, found, wasStill) = (BattleManager.mainHero!, 0, false);
        var trick = Boss(battle, 100008, new(0, 16)).Stay().Unit.Get<BossTrick>()!;
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        // wasStill stays true once it is set. The loop so waits for the first lane to lie still,
        // however the trick stands then, and ends when that trick is over.
        for (var step = 0; step < 60 * 20 && (!wasStill || trick.IsPlaying); step++)
        {
            wasStill |= BossMark.Shown.Exists(static mark => mark is { IsGoal: false, IsTurning: false });
            // He stays in the middle while it turns, and is off to the side from the step in which
            // it lies still. At .4 he has to be hit and at .8 not.
            hero.UnitTransform.Position = new(wasStill ? aside : 0, 12);
            Host.Step();
        }
        Assert.Equal((true, hits), (wasStill, found));
    }

    /// <summary>He stands beside her and strikes her, and a moment out of it takes none of his time.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Whom_Mossback_hops_after_has_time_to_see_it(bool looksOut)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100002, 2, from: 13.5f);
        var (trick, at, seen) = (boss.Unit.Get<BossTrick>()!, default(Vector2), double.MaxValue);
        for (var until = Time.Now + 60; Time.Now < until && (seen == double.MaxValue || BossMark.IsUnder(at)); Host.Step())
        {
            hero.ResetHealth();
            var mark = trick.Breaks == "hops_after" ? BossMark.Shown.Find(static mark => !mark.IsGoal) : null;
            // double.MaxValue means that she has not hopped after him yet: until then he goes
            // where Answer sends him. The step that shows the mark fixes both its place and the
            // time, and after that neither changes any more.
            if (seen == double.MaxValue) (at, seen) = mark == null ? (Answer(hero.UnitTransform.Position), seen) : (mark.Place, Time.Now);
            // In the second case he leaves the mark for a tenth of a second, 1.4 seconds after he
            // saw it, and comes back. If that set her clock back or on, the time below would leave
            // its range.
            hero.UnitTransform.Position = looksOut && Time.Now > seen + 1.4 && Time.Now < seen + 1.5 ? at + new Vector2(mark!.Radius + .2f, 0) : at;
        }
        // The loop ends when the mark no longer lies over the place, so this is the time from its
        // first step to its burst.
        Assert.InRange(Time.Now - seen, 3.4, 5);
    }

    /// <summary>He fetches light from her people first, so she asks once more in that act.</summary>
    [Fact]
    public void Mossback_hops_after_the_hero_once_in_an_act_and_again_quicker()
    {
        using var battle = Night();
        Rob(battle, .3f);
        PathGrid.Current = new(Rect.Between(new(-30), new(30)));
        var (hero, boss) = InAct(battle, 100002, 2, from: 8);
        var (acts, trick, hops, last) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, new List<(string Words, double Seconds)>(), (BossMark?)null);
        for (var until = Time.Now + 90; acts.Act == 2 && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            var mark = BossMark.Shown.Find(static mark => !mark.IsGoal);
            // A new mark is known by being another object than the last one. What is kept is the
            // task at that moment and the seconds it still has to burst.
            if (mark != null && mark != last) hops.Add((trick.Breaks, mark.Bursts - SkillClock.Now));
            last = mark;
            // Before her first hop he goes to her people for the light. Later he waits in a mark
            // until 1.5 seconds before it bursts and only then leaves it, so that she has somebody
            // to hop after.
            if (hops.Count == 0 && BossMark.Shown.Find(static mark => mark.IsCrowded) is { } people) hero.UnitTransform.Position = people.Place;
            else if (mark == null || SkillClock.Now > mark.Bursts - 1.5) hero.UnitTransform.Position = Answer(hero.UnitTransform.Position);
        }
        Assert.Equal(["lands_here", "hops_after", "hops_again"], hops.Select(static hop => hop.Words));
        // The third mark has to leave at least half a second less than the second.
        Assert.True(acts.Act == 3 && hops[2].Seconds < hops[1].Seconds - .5);
    }

    /// <summary>
    /// She stands 5 outside of the gate and the hero 3 inside, so 8 apart with the fence between
    /// them, and he is put back there before each step. She must not come to him, neither by a leap
    /// nor on foot.
    /// </summary>
    [Fact]
    public void Mossback_leaps_over_no_fence()
    {
        using var battle = Battle.Start(102005, land: true);
        Town.Grow(2);
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var (hero, gate) = (BattleManager.mainHero!, BattleManager.buildings.First(static one => one is UnitContainer wall && wall.Is(UnitTag.Gate)).UnitTransform.Position);
        // A step of one along y, away from the middle of the hold: 1 if the gate lies on the
        // greater side, -1 if it lies on the other.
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
        // Shows that she was busy with her trick all the same. A boss who did nothing would also
        // have stayed in her place.
        Assert.True(sprouts > 0);
    }

    /// <summary>Along her road, between woods and houses; the last time a fence keeps her from his side. He rides to where arrows lead, and steps out of what is pink.</summary>
    [Theory, InlineData(.3f), InlineData(.5f), InlineData(.7f)]
    public void Who_rides_at_once_has_all_flowers_of_Mossback_before_her_and_she_asks_for_nothing_more_than_twice(float along)
    {
        using var battle = Battle.Start(102005, land: true);
        Town.Grow(3);
        ModeService.SetWave(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave());
        // nothing of it is new to her
        BossActs.Surprise = static _ => null;
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var (hero, ground) = (BattleManager.mainHero!, PathGrid.Current!);
        var gate = ModeService.GetSpawnDataByWave()!.enemies.First(static enemy => enemy.enemyId == 100002).spawnLocation;
        // Her place lies on the line from the middle of the hold to the gate she comes from in
        // this wave: .3 is near the hold, .7 near the gate. NearestFree moves it off whatever
        // stands there.
        var boss = Boss(battle, 100002, ground.NearestFree(Vector2.Lerp(ModeService.CenterPoint, Scenes.Find<SpawnPointManager>()!.spawnPoints.Find(point => point.id == gate)!.Object.Position, along))).Stay();
        hero.UnitTransform.Position = ground.NearestFree(boss.UnitTransform.Position - new Vector2(0, 3));
        List<string> asked = [], missed = [];
        // A blow is noted under the task asked last, so a failure names the task that went wrong.
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => missed.Add(asked[^1]));
        var (laid, stars, began) = (0, 0, Time.Now);
        for (; !BattleManager.IsDie(boss) && Time.Now < began + 120; battle.Run(.05f))
        {
            hero.ResetHealth();
            var flowers = BossMark.Shown.FindAll(static mark => mark.IsGoal);
            if (boss.Unit.Get<BossTrick>()!.IsDizzy) stars = Math.Max(stars, flowers.Count);
            // A task is noted when flowers appear after a step without them, or when the words
            // change while they lie there. One asked again after a pause is so noted twice, and
            // that is what the limit of two below counts.
            if (flowers.Count > 0 && boss.Unit.Get<BossTrick>()! is { IsPlaying: true, Breaks: var task } && (laid == 0 || task != asked[^1])) asked.Add(task);
            laid = flowers.Count;
            foreach (var flower in flowers) Assert.False(Crowns.Cover(flower.Place), $"{flower.Place} lies in a wood");
            // Danger comes first: only if there is nothing to leave does he ride to a flower.
            // False sorts before true, so MinBy prefers one that is asked for. Without flowers it
            // gives null, and he is sent nowhere.
            if ((BossMark.WayOut(hero.UnitTransform.Position) ?? flowers.MinBy(static flower => !flower.IsAsked)?.Place) is { } there) Joystick.RideTo(there);
        }
        Assert.True(BattleManager.IsDie(boss));
        Assert.Empty(missed);
        Assert.Equal(2, stars);
        // Distinct keeps the order of the first time, so this compares the course of the whole
        // fight, and the next line how often each task came.
        Assert.Equal(["pick_flowers", "fetch_dandelion", "tickle_nose", "lure_her", "fetch_wreath", "to_her_bed"], asked.Distinct());
        Assert.All(asked.CountBy(static task => task), static task => Assert.InRange(task.Value, 1, 2));
        Assert.InRange(Time.Now - began, 28, 70);
    }

    /// <summary>He rides through the one that is near him, or stops there. To a bright keep nobody offers the second one.</summary>
    [Theory, InlineData(100002, 1, true), InlineData(100002, 1, false), InlineData(100002, 2, true), InlineData(100002, 2, false), InlineData(100007, 2, true), InlineData(100007, 2, false), InlineData(100008, 1, true), InlineData(100008, 1, false)]
    public void Of_two_places_a_boss_gets_that_where_the_hero_stops(int id, int act, bool rides)
    {
        using var battle = Night();
        Rob(battle, .3f);
        PathGrid.Current = new(Rect.Between(new(-30), new(30)));
        if (id == 100008)
        {
            // Thud needs something to run into before he offers a gold of that kind, and the grid
            // is empty otherwise. Mossback and the third boss get their two places without it.
            var rock = new SceneObject("rock") { Position = new(-6, 3) };
            rock.Add(new BoxCollider { size = new(2) });
            rock.Add(new PathObstacle());
        }
        var (hero, boss) = InAct(battle, id, act, from: 8);
        var (choice, from) = (new List<BossMark>(), (double)Time.Now);
        for (; choice.Count < 2 && Time.Now < from + 20; choice = BossMark.Shown.FindAll(static mark => mark.IsGoal)) Host.Step();
        // Sorted by distance, so places[0] is the one he comes through and places[1] the one
        // beyond, whatever order the marks were laid in.
        var places = choice.ConvertAll(static mark => mark.Place).OrderBy(place => Vector2.Distance(place, hero.UnitTransform.Position)).ToArray();
        Assert.Equal(2, places.Length);
        // none lies over her
        if (id == 100002) Assert.All(choice, mark => Assert.True(mark.Place.AwayFrom(boss.UnitTransform.Position, boss.UnitTransform.Position + new Vector2(0, 3)) > mark.Radius + 1.5f));
        var isThrough = false;
        for (from = Time.Now; choice.TrueForAll(static mark => !mark.IsOver) && Time.Now < from + 8; Host.Step())
        {
            hero.ResetHealth();
            // Once he has been within .4 of the nearer one he turns to the farther one for good.
            // If he does not ride through, isThrough stays false and he stops at the first.
            isThrough |= rides && Vector2.Distance(hero.UnitTransform.Position, places[0]) < .4f;
            Joystick.RideTo(places[isThrough ? 1 : 0]);
        }
        // The loop ends with the first mark that is over, so this tells where he was when the
        // choice fell. The line after it makes sure that he had really come through the nearer
        // one.
        Assert.InRange(Vector2.Distance(hero.UnitTransform.Position, places[rides ? 1 : 0]), 0, 3);
        Assert.Equal(rides, isThrough);
    }

    /// <summary>Also if it only pays in light.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Whoever_picks_a_flower_of_Mossback_has_it_in_sight_at_once(bool isBright)
    {
        using var battle = Night();
        var (hero, flowers) = WithChoice(battle, 100002, 1, from: 8);
        hero.UnitTransform.Position = flowers[isBright ? 1 : 0].Place;
        for (var until = Time.Now + 3; !flowers[0].IsOver && Time.Now < until; Host.Step()) { }
        for (var step = 0; step < 24; step++)
        {
            // Twenty-four steps of .05 take him 1.2 to the side, and the sprout has to stay within
            // 3 of him in each of them. Single also fails if there are two such things or none.
            hero.UnitTransform.Position += new Vector2(.05f, 0);
            Host.Step();
            Assert.InRange(Vector2.Distance(hero.UnitTransform.Position, Scenes.Roots.Single(static thing => thing.ActiveSelf && thing.Name == "boss_sprout").Position), 0, 3);
        }
    }

    /// <summary>Of two he has to stop there before it counts.</summary>
    [Fact]
    public void Who_has_come_to_a_seat_for_Mossback_is_not_sent_there_any_more()
    {
        using var battle = Night();
        Rob(battle, .3f);
        PathGrid.Current = new(Rect.Between(new(-30), new(30)));
        InAct(battle, 100002, 2, from: 8);
        var (find, leave, seat, late) = ("Damage or light?", Texts.Get("battle", "lands_here"), (BossMark?)null, 0);
        for (var until = Time.Now + 20; BossWords.Now != leave && Time.Now < until; Host.Step())
        {
            // The pattern fits only while there are two. He is sent to the first, which is kept as
            // seat, so that it can still be asked when it is the last one left.
            if (BossMark.Shown.FindAll(static mark => mark.IsGoal) is [var first, _]) Joystick.RideTo((seat = first).Place);
            // Counts the steps in which he is in the seat and the old question can still be read.
            // Up to three are allowed for the words to follow.
            if (seat is { IsOver: false, IsTaken: true } && BossWords.Now == find) late++;
        }
        Assert.Equal(leave, BossWords.Now);
        Assert.InRange(late, 0, 3);
    }

    [Fact]
    public void However_strong_a_hold_is_Mossback_sleeps_in_her_bed()
    {
        using var battle = Night();
        PathGrid.Current = new(Rect.Between(new(-30), new(30)));
        var (_, boss) = InAct(battle, 100002, BossActs.Acts, from: 8);
        HashSet<string> asked = [];
        for (var began = Time.Now; !BattleManager.IsDie(boss) && Time.Now < began + 60; Host.Step())
        {
            // Struck with her whole health before each step, she still has to go through the end
            // of her last act, and sleeps only after it.
            BattleManager.TakeDamageRaw(boss.MaxHealth, boss);
            if (BossMark.Shown is not [{ IsGoal: true } there]) continue;
            // he finds out nothing himself, and reads first
            if (BossWords.IsSeen) continue;
            asked.Add(Scenes.Find<BossWords>()!.text.Replace('\n', ' '));
            Joystick.RideTo(there.Place);
        }
        Assert.True(BattleManager.IsDie(boss));
        // What was read has to contain these three. Other words may come between them.
        Assert.Superset(new[] { "fetch_wreath", "to_her_bed", "night_100002" }.Select(static words => Texts.Get("battle", words)).ToHashSet(), asked);
    }

    /// <summary>No light is gone. What costs her a wreath lies farther away, and twice is enough; who takes none of that has the same choice beside her stars, and of her two wreaths the second one rolls away once.</summary>
    [Theory, InlineData(false, 2, 3), InlineData(true, 1, 0)]
    public void Also_beside_a_bright_keep_the_hero_chooses_what_Mossback_loses(bool isFar, int besideStars, int places)
    {
        using var battle = Night();
        PathGrid.Current = new(Rect.Between(new(-30), new(30)));
        var (hero, boss) = InAct(battle, 100002, 1, from: 8);
        var (acts, trick, flowers, stars, fetched, last) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, 0, 0, new HashSet<Vector2>(), (Vector2?)null);
        for (var until = Time.Now + 120; !BattleManager.IsDie(boss) && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            // False sorts before true, so the gold without a crowd comes first and the crowded one
            // last. The far case takes the last and the other one the first; with a single gold
            // both are the same.
            List<BossMark> gold = [.. BossMark.Shown.Where(static mark => mark.IsGoal).OrderBy(static mark => mark.IsCrowded)];
            if (trick.IsDizzy && !acts.IsBeaten) stars = Math.Max(stars, gold.Count);
            else if (trick.Breaks == "pick_flowers") flowers = Math.Max(flowers, gold.Count);
            else if (trick is { IsPlaying: true, Breaks: "fetch_wreath" } && gold is [{ Place: var place }])
            {
                // A place counts only if the wreath lay there in two steps running, so those it
                // rolls over are left out. One wreath that stays and one that rolls away once make
                // three.
                if (place == last) fetched.Add(place);
                last = place;
            }
            if ((BossMark.WayOut(hero.UnitTransform.Position) ?? (isFar ? gold.LastOrDefault() : gold.FirstOrDefault())?.Place) is { } there) Joystick.RideTo(there);
        }
        Assert.Equal((2, besideStars, places, isFar ? 2 : 0, true), (flowers, stars, fetched.Count, acts.Lost, BattleManager.IsDie(boss)));
    }

    /// <summary>In her woods, with fences around her bed.</summary>
    [Fact]
    public void A_wreath_that_rolls_away_from_the_hero_is_a_ride_once_more()
    {
        const float step = .5f;
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(102005, land: true);
        Town.Grow(3);
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, 100002, PathGrid.Current!.NearestFree(new(0, -12))));
        hero.UnitTransform.Position = PathGrid.Current.NearestFree(new(0, -6));
        battle.Run(.1f);
        // The last act has to be on before a step of it is paid for, so Owe comes after Skip.
        boss.Unit.Get<BossActs>()!.Skip(BossActs.Acts);
        // a building has done one step for him
        boss.Unit.Get<BossTrick>()!.Owe(1);
        // lay is where the wreath was in the last step, and from where the hero stood when it set
        // out. rides stays zero until it lies still again, and ends the loop.
        var (lay, from, rides) = (default(Vector2), (Vector2?)null, 0f);
        for (var until = Time.Now + 40; rides == 0 && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            if (BossMark.Shown.Find(static mark => mark.IsGoal)?.Place is not { } place) continue;
            // where it is seen to set out he stands and looks
            if (place != lay && Vector2.Distance(place, lay) < step) from ??= hero.UnitTransform.Position;
            else if (from is { } stood) rides = Vector2.Distance(stood, lay);
            lay = place;
            if (from == null) Joystick.RideTo(place);
        }
        // Measured from where he stood to where it came to rest: at least 5, so that it is a ride,
        // and at most 12.
        Assert.InRange(rides, 5, 12);
    }

    /// <summary>He stands there, or has left her on the way to her bed: then she is back on the keep.</summary>
    [Theory, InlineData(1, false), InlineData(2, false), InlineData(3, false), InlineData(3, true)]
    public void Without_the_hero_no_act_of_Mossback_ends(int act, bool isOnHisWay)
    {
        using var battle = Night();
        PathGrid.Current = new(Rect.Between(new(-30), new(30)));
        var (hero, boss) = InAct(battle, 100002, act, from: 8);
        // Without his attack he cannot wound her by standing beside her, so an act that ended
        // would have ended by itself.
        BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, battle));
        var (acts, trick, keep) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, BattleManager.mainBuilding!);
        // Only the last case does this: he is set on each wreath until she is on her way to her
        // bed, and is then left where he is. The other three go straight to the minute of waiting.
        for (var until = Time.Now + 30; isOnHisWay && trick.Breaks != "to_her_bed" && Time.Now < until; Host.Step())
            if (BossMark.Shown.Find(static mark => mark.IsGoal) is { } wreath) hero.UnitTransform.Position = wreath.Place;
        var before = keep.CurrentHealth;
        for (var until = Time.Now + 60; Time.Now < until; Host.Step()) hero.ResetHealth();
        Assert.Equal((act, false), (acts.Act, acts.IsBeaten));
        Assert.True(keep.CurrentHealth < before);
        // In the last act she must not be left on the way either: after a minute she has to be
        // within one unit of the middle of the hold.
        if (act == BossActs.Acts) Assert.InRange(Vector2.Distance(boss.UnitTransform.Position, ModeService.CenterPoint), 0, 1);
    }

    /// <summary>Where nothing is forgiven. Whom she sits on sleeps under her moss.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Who_only_stands_feeds_Mossback_with_light_and_is_sat_on_like_whoever_is_there(bool stands)
    {
        using var battle = Battle.Start(1010012);
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var (hero, keep, boss) = (BattleManager.mainHero!, BattleManager.mainBuilding!, Boss(battle, 100002, new(0, 17)).Stay());
        var (guest, before, isHurt) = ((EnemyDataContainer?)null, hero.CurrentHealth, false);
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(.1f);
        boss.Unit.Get<BossActs>()!.Skip(2);
        // Waits until the guest has been sat on, and for a hero who only stands until he is hurt
        // as well. Who steps aside is never hurt, so there the guest is enough.
        for (var step = 0; step < 60 * 30 && (guest == null || !BattleManager.IsDie(guest) || stands && !isHurt); step++)
        {
            // The first mark that is no goal shows where she will sit, and a guest is set there.
            // ??= spawns nobody for later marks, so it is the same guest who has to fall.
            if (BossMark.Shown.Find(static mark => !mark.IsGoal) is { } seat) guest ??= battle.Enemy(11001, seat.Place).Stay();
            if (!stands) hero.UnitTransform.Position = Answer(hero.UnitTransform.Position);
            Host.Step();
            // Kept from step to step, as his health may rise again. Fifteen percent less than at
            // the start is asked for, so that a scratch does not count.
            isHurt |= hero.CurrentHealth < before * .85f;
        }
        battle.Run(1);
        Assert.True(BattleManager.IsDie(guest));
        Assert.Equal(stands, keep.CurrentHealth < keep.MaxHealth * .96f);
        Assert.Equal(stands, isHurt);
    }

    /// <summary>Far from the keep and beside a rock, until gold lies there.</summary>
    static SceneObject MeetThud(Battle battle, Vector2 place)
    {
        // The empty grid and the keep far in the south leave the rock as what he can run into.
        // Returns the hero's transform once gold is shown, or after 20 seconds without it; callers
        // then find no mark to read.
        CheatService.isCheatBossGuild = true;
        PathGrid.Current = new(Rect.Between(new(-30), new(30)));
        BattleManager.mainBuilding!.UnitTransform.Position = new(0, -25);
        var hero = BattleManager.mainHero!.UnitTransform;
        hero.Position = place;
        Boss(battle, 100008, new(0, 16)).Stay();
        LayRock();
        for (var until = Time.Now + 20; !BossMark.Shown.Exists(static mark => mark.IsGoal) && Time.Now < until;) Host.Step();
        return hero;
    }
}

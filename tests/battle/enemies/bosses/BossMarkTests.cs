/*
 * Checks where the marks of bosses are laid, how much time they leave the hero to get out or in,
 * and which place a press on the ground is taken to mean. A test starts a battle, puts the hero
 * and often a boss at fixed points, and lays a mark itself or steps the host until one appears in
 * BossMark.Shown. Then it measures distances or asks BossMark.Meant. Marks, camera and joystick
 * are reached through static members, so they are set up only once the battle has begun. In loops
 * that wait for a boss, the hero is put back or healed, as he would otherwise move or fall.
 */
namespace Lanternhold.Tests;

/// <summary>Where marks lie, and how a press leads to them.</summary>
public sealed class BossMarkTests : AnyBoss
{
    /// <summary>
    /// The third case slows him by 40 percent: the same way then takes longer, and the storm has to
    /// allow for that too.
    /// </summary>
    [Theory]
    [InlineData(14.5f, 0)]
    [InlineData(8, 0)]
    [InlineData(8, -.4f)]
    public void The_calm_is_never_where_the_hero_stands_and_waits_until_he_can_be_there(float from, float slower)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!;
        BattleManager.BonusStats(hero, RPGStatType.MoveSpeed, new(RPGStatModType.BasePercent, slower, battle));
        Boss(battle, 100004, new(0, 15)).Stay();
        // He is put back before each step, so the storm is laid for a hero at just this distance.
        // The loop stops with the first mark, while its whole delay still lies ahead.
        for (var step = 0; step < 60 * 20 && BossMark.Shown.Count == 0; step++)
        {
            hero.UnitTransform.Position = new(0, from);
            Host.Step();
        }
        var storm = Assert.Single(BossMark.Shown);
        // What is left to ride to the rim of the calm; zero or less would mean that he stands in
        // it already.
        var way = Vector2.Distance(storm.Place, hero.UnitTransform.Position) - storm.Safe;
        Assert.InRange(way, .1f, 8);
        // One second on top of the ride at his present speed: with 6 units to go at a speed of 3,
        // more than 3 seconds must remain.
        Assert.True(storm.Bursts - SkillClock.Now > 1 + way / hero.GetStat(RPGStatType.MoveSpeed));
    }

    [Fact]
    public void Whoever_reads_a_mark_late_and_rides_straight_is_out_however_impatient_a_boss_is()
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!;
        hero.UnitTransform.Position = new(0, 8);
        // Grants and the delay are both a tenth of a second, yet .9 pass before he moves. Had the
        // mark burst by then, the loop below would not turn once and he would still stand in its
        // middle.
        BossMark.Grants = .1f;
        var mark = BossMark.Lay(new(0, 8), 3, .1f)!;
        battle.Run(.9f);
        Joystick.Stick = Vector2.UnitX;
        while (SkillClock.Now < mark.Bursts) Host.Step();
        // The stick is static: left as it is, it would stay pushed for whatever is stepped next.
        Joystick.Stick = default;
        Assert.False(mark.Covers(hero.UnitTransform.Position));
    }

    /// <summary>However far out the picture is, a thumb is as broad.</summary>
    [Theory, InlineData(1), InlineData(2)]
    public void A_press_beside_a_golden_place_leads_into_its_middle(float far)
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!;
        hero.UnitTransform.Position = new(0, 8);
        var goal = BossMark.LayGoal(new(7, 8), .8f, 20)!;
        Camera.Size *= far;
        // A hundred pixels at the scale of the screen, turned into units after the zoom, lie
        // between the press and the rim at .8. Ridden to the letter he would stop outside the
        // ring, so only a press that is led on can meet the bound of .5.
        Joystick.RideTo(goal.Place - new Vector2(.8f + 100 * Screen.Scale / Camera.PixelsPerUnit, 0));
        battle.Run(4);
        Assert.InRange(Vector2.Distance(hero.UnitTransform.Position, goal.Place), 0, .5f);
    }

    /// <summary>The picture slides on while his finger is on its way, or the place wanders off as he rides.</summary>
    [Theory, InlineData(12, 0), InlineData(0, 1)]
    public void Who_presses_a_golden_place_ends_in_its_middle_whatever_moves(float slides, float wanders)
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!.UnitTransform;
        hero.Position = new(0, 8);
        var goal = BossMark.LayGoal(new(3, 10), .8f, 20)!;
        battle.Run(1);
        // Otherwise the camera could go after the hero and undo the slide.
        CameraFollow.Instance!.stop = true;
        // Kept as a place in the window, before the slide. The camera then moves .2 a step for 30
        // steps, so in the first case the same pixel ends up 6 units to the right of the spot he
        // aimed at and 6 below it.
        var seen = Camera.ToWindow(goal.Place + new Vector2(.5f, 0));
        for (var step = 0; step < 30; step++)
        {
            Camera.Position += new Vector2(slides / 60, -slides / 60);
            Host.Step();
        }
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, seen));
        for (var step = 0; step < 180; step++)
        {
            // In the second case the place moves one whole unit in 60 steps. A ride to where its
            // middle was at the press would end twice as far off as the .5 allowed.
            if (step < 60) goal.MoveTo(goal.Place + new Vector2(wanders / 60, 0));
            Host.Step();
        }
        Assert.InRange(Vector2.Distance(hero.Position, goal.Place), 0, .5f);
    }

    /// <summary>
    /// Nobody presses anything here. At 1.1 he stands .3 outside the rim of .8 and has to be drawn
    /// in; at 1.6 he is .8 outside, and the place may neither count as taken nor draw him.
    /// </summary>
    [Theory, InlineData(1.1f, true), InlineData(1.6f, false)]
    public void Who_stops_right_beside_a_golden_place_has_come_to_it(float away, bool isThere)
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!.UnitTransform;
        hero.Position = new(0, 8);
        var goal = BossMark.LayGoal(new(away, 8), .8f, 20)!;
        battle.Run(1);
        Assert.Equal((isThere, isThere), (goal.IsTaken, Vector2.Distance(hero.Position, goal.Place) < .5f));
    }

    /// <summary>In a storm, and beside a golden place: he rides there only if it lies where he was sent.</summary>
    [Theory]
    [InlineData(true, 3, 1, true), InlineData(true, 12, 2, true), InlineData(true, 0, -5, false), InlineData(true, -4, 0, false)]
    [InlineData(false, 4.4f, 0, true), InlineData(false, 3, 0, false)]
    public void Nobody_is_led_another_way_than_he_was_sent(bool isStorm, float x, float y, bool isPulled)
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!.UnitTransform.Position = new(0, 8);
        var place = hero + new Vector2(6, 0);
        // He stands inside the storm, with its calm 6 units to his right. Presses at (3, 1) and
        // (12, 2) point that way, short of it or past it, and become its middle; one straight down
        // or to the left stays what it was.
        var mark = isStorm ? BossMark.Lay(place, 14, 20, safe: 1)! : BossMark.LayGoal(place, .8f, 20)!;
        var press = hero + new Vector2(x, y);
        // Beside gold it is nearness that counts: 4.4 is 1.6 from the middle and is pulled, 3 is 3
        // from it and is not, though both lie on the straight way there.
        Assert.Equal(isPulled ? mark.Place : press, BossMark.Meant(press));
    }

    /// <summary>From so near it would be another way.</summary>
    [Fact]
    public void Who_presses_the_flame_of_a_candle_is_sent_to_its_foot()
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!.UnitTransform.Position = new(0, 8);
        var candle = BossMark.LayGoal(hero + new Vector2(2, 0), .8f, 20)!.Place;
        // Seen from the hero this press points about 48 degrees above the way to the foot, and it
        // lies 1.4 outside the rim. By direction alone it would be left as it is.
        Assert.Equal(candle, BossMark.Meant(candle + new Vector2(0, 2.2f)));
    }

    /// <summary>On his hat, his feet, or the ground far beside him.</summary>
    [Theory, InlineData(0, 2.6f, true), InlineData(0, .2f, true), InlineData(4, 2, false)]
    public void Whoever_is_sent_to_a_boss_can_press_on_him(float x, float y, bool isHim)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, him) = (BattleManager.mainHero!, new Vector2(0, 14));
        var boss = Boss(battle, 100007, him).Stay();
        hero.UnitTransform.Position = new(0, 9);
        battle.Run(.1f);
        boss.Unit.Get<BossActs>()!.Skip(2);
        // The presses are only tried once a golden mark lies, since without one nobody is sent to
        // him.
        for (var step = 0; step < 60 * 20 && !BossMark.Shown.Exists(static mark => mark.IsGoal); step++)
        {
            hero.ResetHealth();
            Host.Step();
        }
        // Compared for equality in both directions: the press 4 units aside may mean anything but
        // the exact place of the boss.
        Assert.Equal(isHim, boss.UnitTransform.Position == BossMark.Meant(him + new Vector2(x, y)));
    }

    /// <summary>Two lie at his feet, and the other one is nearer to him.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_press_within_the_ring_of_a_golden_place_means_that_one(bool isThere)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var him = new Vector2(0, 14);
        var boss = Boss(battle, 100007, him).Stay();
        BossMark.By = boss;
        // From the boss the first lies about 1.0 away and the second about 1.7. The press below is
        // .4 from the middle of the second and 1.8 from that of the first, so a choice by nearness
        // to the boss would take the wrong one.
        var (near, far) = (BossMark.LayGoal(him + new Vector2(1, -.2f), .8f, 20)!, BossMark.LayGoal(him + new Vector2(-.6f, -1.6f), .8f, 20)!);
        BattleManager.mainHero!.UnitTransform.Position = isThere ? far.Place : new(0, 8);
        // who is there already goes on to the other
        Assert.Equal((isThere ? near : far).Place, BossMark.Meant(far.Place + new Vector2(.1f, .4f)));
    }

    /// <summary>He was pressed before, on his hat; the gold in which he waits for his stamp appears afterwards.</summary>
    [Fact]
    public void Whoever_goes_after_a_boss_goes_on_to_his_feet_when_he_is_wanted_there()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, boss, hasCome) = (BattleManager.mainHero!, Boss(battle, 100007, new(0, 15)), false);
        boss.Stay();
        hero.UnitTransform.Position = new(0, 10);
        battle.Run(2);
        boss.Unit.Get<BossActs>()!.Skip(2);
        // Taken before the gold exists, and the only press in this test. What brings him into the
        // ring later has to come from that one order, carried on when the mark appears.
        var hat = Camera.ToWindow(boss.UnitTransform.Position + new Vector2(0, 2.4f));
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, hat));
        // Stops at the first step in which he has taken the gold, as the mark may be gone soon
        // after.
        for (var step = 0; step < 60 * 20 && !hasCome; step++)
        {
            hero.ResetHealth();
            Host.Step();
            hasCome = BossMark.Shown.Exists(static mark => mark is { IsGoal: true, IsTaken: true });
        }
        Assert.True(hasCome);
    }

    /// <summary>A boss comes from beyond the land on which the hero rides.</summary>
    [Fact]
    public void Nobody_is_sent_where_he_cannot_ride()
    {
        using var battle = Night();
        // The middle is one unit from the upper edge, so a full circle of 4 around it would reach
        // 3 units beyond.
        var places = PlacesTrick.Around(new(0, MapEdge.Half.Y - 1), 4, 5);
        // Assert.All is content with an empty list, so this has to come first.
        Assert.NotEmpty(places);
        // Inside gives back a place unchanged if it already lies within the margin, so equality
        // means that nothing had to be moved.
        Assert.All(places, static place => Assert.Equal(place, MapEdge.Inside(place, MapEdge.Wood + .5f)));
    }

    [Theory, InlineData(0, 5), InlineData(0, -5), InlineData(5, 1), InlineData(-5, 1)]
    public void Who_is_wanted_at_a_boss_is_sent_to_this_side_of_him(float x, float y)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var at = Boss(battle, 100007, new(0, 12)).UnitTransform.Position;
        var hero = BattleManager.mainHero!.UnitTransform.Position = at + new Vector2(x, y);
        // This measures how far the boss is from the whole way between the hero and his place, not
        // only from its end. A place on the far side would lead through him and bring it close to
        // zero.
        Assert.True(at.AwayFrom(hero, PlacesTrick.At(at, .9f)) > 1.5f);
    }

    /// <summary>Guests stand on most sides of the hero, and others run to where he could still go; the boss is behind them.</summary>
    [Fact]
    public void Nobody_is_sent_into_a_crowd()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!.UnitTransform.Position = new(0, 12);
        Boss(battle, 100003, new(0, 24));
        // Twenty guests, four in each of five directions at 4 to 5.2 units, which leaves only the
        // arc from 220 round to 20 degrees open. They are not held, so after .2 seconds some of
        // them are on their way into it.
        foreach (var turn in (ReadOnlySpan<float>)[20, 70, 120, 170, 220])
            for (var i = 0; i < 4; i++) battle.Enemy(11001, hero + Exact.Turn(new(4 + i * .4f, 0), turn));
        battle.Run(.2f);
        // Asked again and again on the same ground, as a single good answer could be luck.
        for (var i = 0; i < 20; i++)
        {
            var place = Assert.Single(PlacesTrick.Around(hero, 4.6f, 1));
            Assert.InRange(BattleManager.enemyList.Count(guest => Vector2.Distance(guest.UnitTransform.Position, place) < 2), 0, 2);
        }
    }

    /// <summary>A guest who copies a boss comes with an army, which fights the hero from one side.</summary>
    [Theory, InlineData(100003, 2), InlineData(100004, 2), InlineData(100003, 4.5f), InlineData(100004, 4.5f)]
    public void Where_it_is_safe_one_can_get_to_past_an_army(int master, float from)
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!;
        var stands = hero.UnitTransform.Position = new(0, -8);
        // Thirty guests in six rows of five, below the hero, kept with their places so that they
        // can be put back. The pattern with var matches whatever it is given and only serves to
        // name the place.
        List<(EnemyDataContainer Guest, Vector2 Place)> army = [];
        for (var row = 0; row < 6; row++)
            for (var i = -2; i <= 2; i++)
                if (stands + new Vector2(i * .8f, -from - row) is var place) army.Add((Boss(battle, 11001, place), place));
        // Number 17 is the middle one of the fourth row, so his own army stands between him and
        // the hero.
        Pupil.Teach(army[17].Guest, master);
        BossMark? calm = null;
        for (var step = 0; step < 60 * 20 && calm == null; step++)
        {
            foreach (var (guest, place) in army) guest.UnitTransform.Position = place;
            hero.UnitTransform.Position = stands;
            hero.ResetHealth();
            Host.Step();
            calm = BossMark.Shown.Find(static mark => mark.Safe > 0);
        }
        // Counts who stands within 2 units of the way to the calm and ahead of the hero: a
        // positive dot product leaves out those behind him. Two in the way are allowed, more are a
        // wall.
        Assert.InRange(army.Count(one => one.Place.Y < stands.Y && one.Place.AwayFrom(stands, calm!.Place) < 2 && Vector2.Dot(one.Place - stands, calm.Place - stands) > 0), 0, 2);
        Assert.InRange(Vector2.Distance(stands, calm!.Place), 1, 6);
    }

    /// <summary>A mark of his skills looks like that of a trick only while the hero is in it.</summary>
    [Theory, InlineData(0, true), InlineData(1.2f, true), InlineData(1.6f, false), InlineData(-2.2f, false)]
    public void What_a_skill_strikes_is_pink_for_who_stands_in_it(float aside, bool isHis)
    {
        using var battle = Night();
        var place = new Vector2(0, 12);
        var mark = PoolService.Spawn("GamePlay/VFX/VFX_ability/boss_marker", place)!.GetBelow<StruckGround>()!;
        // He is placed after the mark has appeared, and no step runs before it is read, so the
        // answer has to follow where he stands now. The rim lies between 1.2 and 1.6.
        BattleManager.mainHero!.UnitTransform.Position = place + new Vector2(aside, 0);
        Assert.Equal(isHis, mark.IsHis);
    }

    /// <summary>Also who has only ridden into it later; of those of guests he reads it once a night.</summary>
    [Theory, InlineData(100001, 0, true, true), InlineData(100001, 3, false, false), InlineData(11001, 0, true, false)]
    public void Who_stands_in_what_is_about_to_be_struck_reads_what_to_do(int by, float aside, bool isTold, bool isToldAgain)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, place) = (BattleManager.mainHero!, new Vector2(0, 12));
        var caster = Boss(battle, by, place + new Vector2(0, 12)).Stay();
        // Two strikes by the same caster. A boss makes him read it both times, a guest only the
        // first time, and whoever ends up 3 units aside reads nothing.
        foreach (var isRead in (bool[])[isTold, isToldAgain])
        {
            hero.UnitTransform.Position = place + new Vector2(3, 0);
            PoolService.Spawn<BattleComponent>("GamePlay/VFX/VFX_ability/boss_marker", place)!.StartLogic(caster.Unit);
            battle.Run(.2f);
            // He comes in only .2 seconds after the strike was begun, so a look at its start alone
            // would miss him.
            hero.UnitTransform.Position = place + new Vector2(aside, 0);
            battle.Run(.1f);
            Assert.Equal(isRead ? Texts.Get("battle", "shield_hop") : "", Scenes.Find<BossWords>()!.text);
            // who is out has done it
            hero.UnitTransform.Position = place + new Vector2(3, 0);
            battle.Run(.5f);
            Assert.Equal("", Scenes.Find<BossWords>()!.text);
            battle.Run(3);
        }
    }

    /// <summary>He stands before the palisade of his map, whose far side is as near as this one.</summary>
    [Theory, InlineData(1.8f), InlineData(-1.8f)]
    public void The_calm_of_a_storm_lies_on_one_side_of_a_palisade(float x)
    {
        using var battle = Battle.Start(106005, land: true);
        Town.Grow(4);
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var boss = Boss(battle, 100004, new(0, 8)).Stay();
        BossMark? calm = null;
        for (var step = 0; step < 60 * 60 && calm == null; step++)
        {
            BattleManager.mainHero!.UnitTransform.Position = new(x, 9.8f);
            BattleManager.mainHero.ResetHealth();
            Host.Step();
            calm = BossMark.Shown.Find(static mark => mark.Safe > 0);
        }
        var ground = PathGrid.Current!;
        // Straight to the rim it is one radius. Of 24 points, 15 degrees apart, those count as cut
        // off to which the ride takes more than two; at most a quarter of the rim may lie behind
        // the palisade.
        var cut = Enumerable.Range(0, 24).Count(side => ground.Length(calm!.Place, calm.Place + Exact.Turn(new(calm.Safe, 0), side * 15)) > 2 * calm.Safe);
        Assert.InRange(cut, 0, 6);
    }

    /// <summary>He stands so close to a rock that the ground there is not free.</summary>
    [Fact]
    public void A_calm_on_the_other_side_of_rocks_waits_for_who_rides_around_them()
    {
        using var battle = Battle.Start(106005, land: true);
        Town.Grow(4);
        battle.GoNight();
        var (ground, hero, at, calm) = (PathGrid.Current!, BattleManager.mainHero!, new Vector2(12, -11), new Vector2(12, -14));
        // A ride can only be measured from free ground, hence the nearest free place to where he
        // stands.
        var ride = ground.Length(ground.NearestFree(at), calm);
        // Checks the map itself: the calm is 3 units off in a straight line but at least 12 to
        // ride. On other ground the last line would prove little.
        Assert.Equal((false, true), (ground.IsFree(at), ride is > 12 and < 40));
        hero.UnitTransform.Position = at;
        // The ride ends at the rim, 2 before the middle. With 20 to ride at a speed of 4 that
        // makes more than 5.7 seconds; the straight line would ask for about 1.5.
        Assert.True(BossMark.Needs(calm, 2, 2) > 1.2f + (ride - 2) / hero.GetStat(RPGStatType.MoveSpeed));
    }

    /// <summary>There the arrows lead him, also from where the rim of the storm is nearer.</summary>
    [Theory, InlineData(6), InlineData(8.5f)]
    public void In_a_storm_it_is_calm_at_the_heros_own_tower(float from)
    {
        using var battle = Battle.Start();
        // Build is not told where to put the tower, so boss and hero are placed from where it
        // stands.
        var tower = battle.Build(34001).UnitTransform.Position;
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var boss = Boss(battle, 100004, tower + new Vector2(0, 12)).Stay();
        for (var step = 0; step < 60 * 20 && BossMark.Shown.Count == 0; step++)
        {
            BattleManager.mainHero!.UnitTransform.Position = tower + new Vector2(0, from);
            Host.Step();
        }
        var calm = Assert.Single(BossMark.Shown);
        Assert.Equal(calm.Place, calm.Object.Get<BossWay>()!.Way?.To);
        // The tower need not be the middle of the calm, but it has to lie within it.
        Assert.InRange(Vector2.Distance(calm.Place, tower), 0, calm.Safe);
    }

    /// <summary>A lane runs over it by now: he would ride back into the middle of that.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Who_presses_beside_him_in_a_golden_place_means_that_unless_it_is_about_to_be_struck(bool isStruck)
    {
        using var battle = Night();
        var (hero, aside) = (BattleManager.mainHero!.UnitTransform.Position = new(0, 8), new Vector2(1.5f, 8));
        BossMark.LayGoal(hero, 2, 20);
        // The lane runs down through the hero with a half breadth of 1.1. It covers the middle of
        // the gold but not the press at 1.5, which therefore stays as it is.
        if (isStruck) BossMark.Lay(new(0, 12), 1.1f, 3, to: new(0, 4));
        Assert.Equal(isStruck ? aside : hero, BossMark.Meant(aside));
    }

    /// <summary>Not out of what burns after him, nor where other gold says where to go.</summary>
    [Theory, InlineData(false, false, true), InlineData(true, false, false), InlineData(false, true, false)]
    public void Who_has_to_leave_a_ring_sees_where_he_is_safe(bool isSent, bool isFire, bool isShown)
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!.UnitTransform.Position = new(0, 8);
        if (isSent) BossMark.LayGoal(hero + new Vector2(9, 0), .9f, 20);
        var ring = BossMark.Lay(hero, 1.7f, 3, isFire: isFire)!;
        // This second ring closes the right side: with a margin of .8 he would have to go 3.5
        // units that way, but only 2.5 to the left.
        BossMark.Lay(hero + new Vector2(1, 0), 1.7f, 3);
        battle.Run(.1f);
        // none of the gold lies in either
        Assert.Equal(isShown, ring.Exit is { } exit && BossMark.Shown.TrueForAll(mark => !mark.Covers(exit, .8f)));
        // and who presses it goes there, though a house may reach up into it
        if (ring.Exit is { } there) Assert.Equal(there, BossMark.Meant(there + new Vector2(.5f, 0)));
    }

    /// <summary>Not even where all other ways out lead to something else.</summary>
    [Fact]
    public void Nobody_is_sent_out_of_a_lane_past_who_comes_running()
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!.UnitTransform.Position = new(0, 8);
        var lane = BossMark.Lay(new(0, 10), 1.1f, 3, to: new(0, 4))!;
        // Twelve directions, 30 degrees apart, without the one straight up, whose Y is 1. Their
        // ways out are all declared spoiled; OfType drops the directions that have none.
        lane.Spoils = [.. Enumerable.Range(0, 12).Select(turn => Exact.Turn(Vector2.UnitX, 30 * turn)).Where(static way => way.Y < .9f).Select(way => BossMark.WayOut(hero, way, 1.8f)).OfType<Vector2>()];
        battle.Run(.1f);
        // The lane begins at a Y of 10, where the runner comes from. The exit has to lie below
        // that and beside the lane, even though the ways there are spoiled.
        Assert.True(lane.Exit is { Y: < 10 } exit && MathF.Abs(exit.X) > lane.Radius);
    }
}

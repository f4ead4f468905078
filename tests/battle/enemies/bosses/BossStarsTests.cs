/*
 * Checks the time in which a boss sees stars: how long it lasts, what lies beside him meanwhile,
 * and whom the hero and his soldiers strike. Most tests place a boss and the hero, let a moment
 * pass, call Stagger on the boss's BossTrick and then step the battle until IsDizzy ends or a
 * limit is reached. BossMark.Shown holds the marks of that time, and the tests read the golden
 * places from it after Stagger. Others let the hero earn the stars by riding to what Answer gives.
 * Drink is shared by those that need a keep which has lost light to a boss.
 */
namespace Lanternhold.Tests;

/// <summary>The time in which a boss is dizzy.</summary>
public sealed class BossStarsTests : AnyBoss
{
    /// <summary>
    /// The hero comes 4 nearer each second and halts at 13. From 5 he needs 2 seconds, from -5 he
    /// needs 4.5, and there the stars have to outlast his way by some 2 seconds more.
    /// </summary>
    [Theory]
    [InlineData(false, 4.6, 5.4)]
    [InlineData(true, 4.5, 6.6)]
    [InlineData(true, 6.6, 8.5, -5)]
    public void The_stars_begin_to_go_when_the_hero_has_come_or_after_a_while(bool comes, double least, double most, float from = 5)
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!;
        CheatService.isCheatBossGuild = true;
        var boss = Boss(battle, 100003, new(0, 15));
        // With nothing beside the boss, the hero's distance is what decides.
        boss.Unit.Get<BossActs>()!.beside = StarPlace.None;
        var trick = boss.Unit.Get<BossTrick>()!;
        trick.staggers = 3;
        hero.UnitTransform.Position = new(0, from);
        battle.Run(.1f);
        trick.Stagger();
        var began = Time.Now;
        for (var step = 0; step < 60 * 10 && trick.IsDizzy; step++)
        {
            if (comes) hero.UnitTransform.Position = new(0, Math.Min(13, from + 4 * (float)(Time.Now - began)));
            Host.Step();
        }
        Assert.InRange(Time.Now - began, least, most);
        // The stun has to go together with the stars, otherwise he would stand there without them.
        Assert.False(EffectInGameService.HasEffect(boss, EffectID.Stun));
    }

    [Fact]
    public void Who_rides_from_a_boss_into_the_gold_beside_him_loses_none_of_his_stars()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, 100007, new(0, 15)).Stay());
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(.1f);
        var trick = boss.Unit.Get<BossTrick>()!;
        trick.Stagger();
        battle.Run(.2f);
        // The farthest of the golden places is taken, so that there is a way to ride on which
        // stars could be lost.
        var gold = BossMark.Shown.Where(static mark => mark.IsGoal).MaxBy(mark => Vector2.Distance(mark.Place, hero.UnitTransform.Position))!;
        var left = trick.Saves;
        for (var ridden = 0; !gold.IsTaken && ridden < 120; ridden++)
        {
            Joystick.Stick = (gold.Place - hero.UnitTransform.Position).Direction();
            Host.Step();
        }
        Joystick.Stick = default;
        Assert.True(gold.IsTaken);
        // Saves must be the same, within .03, as before the ride. Half a second in the gold then
        // has to cost more than .1, which shows that the count was held and not broken.
        Assert.Equal(left, trick.Saves, .03f);
        battle.Run(.5f);
        Assert.True(trick.Saves < left - .1f);
    }

    /// <summary>It rolls away from him, or he has to ride off with it: he always gets at it again, and with it wins as much in his time as whoever stands and strikes.</summary>
    [Theory, InlineData(100003), InlineData(100004)]
    public void Whoever_plays_with_what_a_boss_has_beside_him_wins_his_stars(int id)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, id, new(0, 15)).Stay());
        hero.UnitTransform.Position = new(0, 11);
        battle.Run(.1f);
        var trick = boss.Unit.Get<BossTrick>()!;
        boss.Unit.Get<BossActs>()!.Played(hasFound: false);
        trick.Stagger();
        var (began, struck, places) = (Time.Now, 0, new HashSet<bool>());
        // Only hits of the kind Other count here, so the hero's common blows do not pass for hits
        // with the toy.
        boss.Observer.Listen(UnitEventName.OnTakeDamage, hit => { if (hit.GetAttacker() == hero && hit.attackType == AttackType.Other) struck++; });
        for (var toy = BossMark.Shown.Find(static mark => mark.Get<BossToy>() != null)!; trick.IsDizzy && Time.Now < began + 20; Host.Step())
        {
            places.Add(toy.IsTaken);
            // While he has the toy and it leads somewhere, he rides there. Otherwise he rides
            // after the toy, which may have rolled away.
            Joystick.Stick = ((toy.IsTaken && toy.Leads is { } on ? on : toy.Place) - hero.UnitTransform.Position).UpTo(1);
        }
        Joystick.Stick = default;
        // Both false and true must have been seen: the toy was loose at some time, and taken at
        // another.
        Assert.Equal(2, places.Count);
        Assert.InRange(struck, 2, 5);
        Assert.InRange(Time.Now - began, 2, 8);
    }

    /// <summary>A lamp has gone out, or he was struck by something of his own.</summary>
    [Fact]
    public void Nobody_stands_for_long_beside_a_boss_whose_stars_begin_anew()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var trick = Boss(battle, 100003, new(0, 15)).Unit.Get<BossTrick>()!;
        BattleManager.mainHero!.UnitTransform.Position = new(0, 13);
        battle.Run(.1f);
        trick.Stagger();
        battle.Run(2.5f);
        var began = Time.Now;
        // The second Stagger comes 2.5 seconds after the first, with the hero close by all the
        // time. It must add 1.5 seconds from now, and not a whole new time.
        for (trick.Stagger(); trick.IsDizzy; Host.Step()) { }
        Assert.Equal(1.5, Time.Now - began, .1);
    }

    /// <summary>Who only steps aside has less of it than who leads the ring onto others, or leaves it below the boss himself.</summary>
    [Theory]
    [InlineData(10, 0, 2.4)]
    [InlineData(10, 5, 3.4)]
    [InlineData(13.5f, 0, 3.4)]
    public void Whoever_leads_a_trick_to_those_who_came_with_it_has_longer_to_strike(float from, int guests, double stars)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, home) = (BattleManager.mainHero!, new Vector2(0, from));
        var boss = Boss(battle, 100007, new(0, 15)).Stay();
        var (trick, dizzy) = (boss.Unit.Get<BossTrick>()!, 0);
        for (var step = 0; step < 60 * 20 && (dizzy == 0 || trick.IsDizzy); step++)
        {
            // The pattern fits when exactly one mark is shown. The guests are put on it while the
            // hero still stands at home, so this has to come before he is moved; counting guests
            // down to 0 makes it happen once.
            if (BossMark.Shown is [var ring] && guests > 0 && hero.UnitTransform.Position == home) for (; guests > 0; guests--) battle.Enemy(11001, ring.Place).Stay();
            // He waits at home until a mark lies there, then stands 4 to the right of it. Once the
            // boss is dizzy, he stands just below him.
            hero.UnitTransform.Position = trick.IsDizzy ? boss.UnitTransform.Position - Vector2.UnitY : BossMark.Shown.Count == 0 && dizzy == 0 ? home : home + new Vector2(4, 0);
            hero.ResetHealth();
            Host.Step();
            if (trick.IsDizzy) dizzy++;
        }
        // Steps become seconds here: 2.4 s are 144 steps, give or take 12.
        Assert.Equal(stars, dizzy / 60d, .2);
    }

    /// <summary>A crowd between them bites the keep, and he was sent after one of them.</summary>
    [Theory, InlineData(1001), InlineData(1009), InlineData(1018)]
    public void The_skill_is_meant_for_a_boss_who_sees_stars_and_not_for_his_guests(int weapon)
    {
        using var battle = Battle.Start(player: () => ItemService.Equip(weapon));
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, 100007, new(0, 7)).Stay());
        hero.UnitTransform.Position = new(0, 3);
        List<EnemyDataContainer> guests = [.. Enumerable.Range(0, 4).Select(i => Boss(battle, 11001, new(i - 1.5f, 2)))];
        battle.Run(1);
        Joystick.Hunt(guests[0]);
        battle.Run(.5f);
        // Without this the last check would prove nothing, as the hero might have aimed at the
        // boss from the start.
        Assert.Contains(hero.GetTargetToAttack(), guests);
        boss.Unit.Get<BossTrick>()!.Stagger();
        Input.Push(new(InputKind.KeyDown, Key: Key.Space));
        battle.Run(.5f);
        Assert.True(WeaponServiceInGame.CurrentWeapon!.active!.isInDuration);
        // The list may name the boss more than once, but none of the guests, although they stand
        // closer to the hero than he does.
        Assert.Equal([boss], hero.GetDetectTargetToAttackList(3).Distinct());
    }

    /// <summary>No golden place beside him drives them off. The hero was sent after one of them, or has just stepped out of a lane.</summary>
    [Theory, InlineData("hunts", 1.5f), InlineData("steps aside", 3.3f), InlineData("soldier", 1.2f)]
    public void Whoever_can_reach_a_boss_who_sees_stars_strikes_him_before_his_guests(string who, float away)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, 100003, new(0, 12)).Stay());
        var place = boss.UnitTransform.Position - new Vector2(0, away);
        // For the soldier's case the hero is sent 24 away from the boss, so that he takes no part
        // in the fight.
        hero.UnitTransform.Position = who == "soldier" ? new(0, -12) : place;
        UnitBattleInterface fighter = who == "soldier" ? BattleManager.SpawnAlly(21001, 1, place)! : hero;
        // The guests stand .7 to either side of the fighter, nearer than the boss in each case. So
        // the nearest one is not the right one once he sees stars.
        List<EnemyDataContainer> guests = [.. new[] { -.7f, .7f }.Select(x => Boss(battle, 11001, place + new Vector2(x, 0)).Stay())];
        battle.Run(1);
        if (who == "hunts") Joystick.Hunt(guests[0]);
        battle.Run(.5f);
        // First a guest has to be the target, so that the change to the boss below is due to the
        // stars.
        Assert.Contains(fighter.GetTargetToAttack(), guests);
        boss.Unit.Get<BossTrick>()!.Stagger();
        battle.Run(.5f);
        Assert.Same(boss, fighter.GetTargetToAttack());
    }

    /// <summary>The next act begins just as his last star goes.</summary>
    [Theory, InlineData(0), InlineData(1)]
    public void Whoever_stands_in_a_golden_place_when_the_boss_sees_stars_again_need_not_look_for_another(int which)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, keep, boss) = (BattleManager.mainHero!, BattleManager.mainBuilding!, Boss(battle, 100003, new(0, 12)).Stay());
        // A keep that lacks light makes the boss lay two golden places instead of one, and both
        // cases need their own.
        Drink(keep, .5f);
        hero.UnitTransform.Position = new(0, 6);
        battle.Run(.1f);
        var trick = boss.Unit.Get<BossTrick>()!;
        trick.Stagger();
        var place = hero.UnitTransform.Position = BossMark.Shown[which].Place;
        battle.Run(1);
        // No step lies between the end of the old stars and the new ones, so the hero is still in
        // his place when the marks are laid again. The same entry must then have the same place
        // and be taken at once.
        trick.ComeRound();
        trick.Stagger();
        Assert.Equal((place, true), (BossMark.Shown[which].Place, BossMark.Shown[which].IsTaken));
    }

    /// <summary>Only what a boss has taken can be brought home.</summary>
    static void Drink(UnitBattleInterface keep, float part)
    {
        // The health falls and the event tells how much of it a boss has drunk; both use health,
        // not a part. With 400 health and a part of .5, that is 200 each.
        keep.HealthChange(-part * keep.MaxHealth);
        EventGamePlayManager.Emit(EventName.GamePlay.LightDrunk, (100003, part * keep.MaxHealth));
    }

    /// <summary>Through its gate, though he has to ride back for it.</summary>
    [Theory, InlineData(-2.5f, -4.5f), InlineData(2.5f, 4.5f)]
    public void Whoever_is_led_to_a_boss_behind_his_own_fence_takes_the_shortest_way(float from, float to)
    {
        var (battle, hero, gate) = BehindFence();
        using var _ = battle;
        // The boss is put on the nearest free spot, as the point itself may be blocked and the
        // length of the way is measured to him below.
        var boss = Boss(battle, 100007, PathGrid.Current!.NearestFree(gate + new Vector2(to, 4))).Stay();
        boss.Unit.Get<BossActs>()!.beside = StarPlace.None;
        hero.UnitTransform.Position = gate + new Vector2(from, -1.5f);
        battle.Run(.1f);
        boss.Unit.Get<BossTrick>()!.Stagger();
        // The way is measured before the first step, through the grid and hence around the fence.
        var (way, ridden) = (PathGrid.Current.Length(hero.UnitTransform.Position, boss.UnitTransform.Position), 0f);
        // The stick points up and away from the gate: from -2.5 to -4.5 it pushes to the left,
        // while the gate lies to the right. He has to be led against it.
        Joystick.Stick = new(Math.Sign(to - from), 1);
        for (var step = 0; step < 300 && Vector2.Distance(hero.UnitTransform.Position, boss.UnitTransform.Position) > 1; step++)
        {
            Host.Step();
            // What he could have ridden at his speed is added up, even if he stands still.
            // Somebody stuck at the fence therefore goes over 1.1 times the way and fails.
            ridden += hero.GetStat(RPGStatType.MoveSpeed) / 60;
        }
        Assert.InRange(ridden / way, .5f, 1.1f);
    }

    /// <summary>All that shines beside the boss lies behind it as well, so that alone would lead him into his own fence.</summary>
    [Theory, InlineData(5, true), InlineData(-6, false)]
    public void Arrows_lead_to_a_boss_who_sees_stars_behind_a_fence(float beyond, bool lead)
    {
        var (battle, hero, gate) = BehindFence();
        using var _ = battle;
        var boss = Boss(battle, 100009, PathGrid.Current!.NearestFree(gate + new Vector2(0, beyond))).Stay();
        hero.UnitTransform.Position = gate + new Vector2(-3, -2.5f);
        battle.Run(.1f);
        boss.Unit.Get<BossTrick>()!.Stagger();
        battle.Run(.1f);
        // Marks have to be there in both cases, so that a missing lead comes from where the boss
        // stands and not from missing stars.
        Assert.NotEmpty(BossMark.Shown);
        // With 5 the boss stands beyond the gate and is led to. With -6 he stands on the hero's
        // side, and Fight must be null.
        Assert.Equal(lead ? boss : null, Scenes.Find<WayToFight>()!.Fight);
    }

    [Theory, InlineData(-2.2f), InlineData(-3)]
    public void Golden_places_lie_on_the_heros_side_of_a_fence(float beside)
    {
        var (battle, hero, gate) = BehindFence();
        using var _ = battle;
        var boss = Boss(battle, 100003, gate + new Vector2(beside, .7f)).Stay();
        hero.UnitTransform.Position = gate + new Vector2(0, -1);
        battle.Run(.1f);
        boss.Unit.Get<BossTrick>()!.Stagger();
        // The boss stands .7 above the gate and the hero 1 below it. A place with a smaller Y than
        // the gate is one he reaches without going through.
        Assert.True(BossMark.Shown[0].Place.Y < gate.Y);
    }

    /// <summary>They stand between him and the boss, and are many.</summary>
    [Fact]
    public void Whoever_rides_to_a_golden_place_gets_there_through_any_crowd_and_unhurt()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, 100007, new(0, 14)).Stay());
        hero.UnitTransform.Position = new(0, 4);
        // They fill five columns from -2 to 2 and six rows from 6 to 11, the whole way between the
        // hero at 4 and the boss at 14.
        for (var i = 0; i < 30; i++) Boss(battle, i % 2 == 0 ? 11001 : 12001, new(i % 5 - 2, 6 + i / 5));
        battle.Run(.1f);
        boss.Unit.Get<BossTrick>()!.Stagger();
        // He is healed after the stars have begun, so what the crowd did to him before does not
        // count.
        hero.ResetHealth();
        var place = BossMark.Shown[0];
        Joystick.RideTo(place.Place);
        // Even a stun must neither stop nor slow him on this way.
        EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Stun)!.SetDuration(5, battle), hero);
        // He gets 1.4 times what a straight ride needs: 10 away at a speed of 5 would give him 2.8
        // seconds.
        battle.Run(1.4f * Vector2.Distance(hero.UnitTransform.Position, place.Place) / hero.GetStat(RPGStatType.MoveSpeed));
        Assert.Equal((true, hero.MaxHealth), (place.IsTaken, hero.CurrentHealth));
    }

    /// <summary>They stood around him when he began to see stars.</summary>
    [Fact]
    public void Nobody_has_to_ride_into_a_crowd_for_a_golden_place()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        BattleManager.mainHero!.UnitTransform.Position = new(0, 6);
        var boss = Boss(battle, 100003, new(0, 12)).Stay();
        // Twelve guests stand in a circle of 2.5 around the boss, one every 30 degrees, so there
        // is no free side to begin with.
        var crowd = Enumerable.Range(0, 12).Select(i => battle.Enemy(11001, boss.UnitTransform.Position + Exact.Turn(new(2.5f, 0), i * 30))).ToList();
        battle.Run(.1f);
        boss.Unit.Get<BossTrick>()!.Stagger();
        // They have this long to get away. After it, each step for 1.7 seconds must show a mark,
        // and no living guest may be within 2.8 of one.
        battle.Run(.7f);
        for (var step = 0; step < 60 * 1.7f; step++)
        {
            Host.Step();
            Assert.NotEmpty(BossMark.Shown);
            Assert.All(BossMark.Shown, mark => Assert.DoesNotContain(crowd, guest => !BattleManager.IsDie(guest) && Vector2.Distance(guest.UnitTransform.Position, mark.Place) < 2.8f));
        }
    }

    /// <summary>Also below its rim, where his saddle or only his head still is on it, and when the stars have begun anew: a boss who moved on would leave him striking the air.</summary>
    [Theory, InlineData(0, 0), InlineData(.85f, 0), InlineData(0, -1.5f), InlineData(0, -2.3f)]
    public void Whoever_stands_on_the_weak_side_strikes_a_boss_who_stays_until_the_last_star(float x, float y)
    {
        using var battle = Night();
        var (hero, blows) = (BattleManager.mainHero!, 0);
        var boss = Boss(battle, 100007, new(0, 12));
        hero.UnitTransform.Position = new(0, 6);
        battle.Run(.1f);
        var trick = boss.Unit.Get<BossTrick>()!;
        trick.Stagger();
        battle.Run(1.5f);
        // The stars begin anew after 1.5 seconds, before the hero is put in his place, so what
        // follows is checked on the second time.
        trick.Stagger(3);
        boss.Observer.Listen(UnitEventName.OnTakeDamage, hit => { if (hit.GetAttacker() == hero) blows++; });
        hero.UnitTransform.Position = BossMark.Shown[0].Place + new Vector2(x, y);
        // Each step is checked, not just the end: his blows have to count twice and the boss has
        // to be held for as long as he is dizzy. The first tenth of a second lets the hero's new
        // place count.
        for (battle.Run(.1f); trick.IsDizzy; Host.Step()) Assert.Equal((2, true), (trick.Counts, EffectInGameService.IsCC(boss)));
        Assert.InRange(blows, 4, 9);
    }

    /// <summary>Beside him there is a golden place as long as he sees stars.</summary>
    [Fact]
    public void On_the_weak_side_of_a_boss_who_sees_stars_the_heros_blows_count_twice_and_nobody_hurts_him()
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!;
        CheatService.isCheatBossGuild = true;
        var boss = Boss(battle, 100007, new(0, 12));
        // With Blows there is a single mark beside him, on which the check for exactly one below
        // relies.
        boss.Unit.Get<BossActs>()!.beside = StarPlace.Blows;
        battle.Run(.1f);
        var trick = boss.Unit.Get<BossTrick>()!;
        trick.Stagger();
        var weak = Assert.Single(BossMark.Shown).Place;
        // The second blow comes from the opposite side: with the boss at (0, 12), a weak side at
        // (2, 11) is mirrored to (-2, 13). Both are worth 1000, so what is left is the factor of
        // the place.
        Assert.Equal(2, Blow(weak) / Blow(2 * boss.UnitTransform.Position - weak), .01);
        // The hero still stands where the second blow put him, opposite the weak side. Moving this
        // line up would change what it checks.
        Assert.True(IsHurt(hero.UnitTransform.Position));
        Assert.False(IsHurt(weak));
        trick.ComeRound();
        Assert.Empty(BossMark.Shown);

        float Blow(Vector2 from)
        {
            hero.UnitTransform.Position = from;
            var before = boss.CurrentHealth;
            BattleManager.TakeDamageRaw(1000, boss, attackUnitBattleInterface: hero);
            return before - boss.CurrentHealth;
        }

        bool IsHurt(Vector2 at)
        {
            hero.UnitTransform.Position = at;
            // He is healed first, so that even a harm of 1 shows as less than full health.
            hero.ResetHealth();
            BattleManager.TakeDamageRaw(1, hero, attackUnitBattleInterface: boss);
            return hero.CurrentHealth < hero.MaxHealth;
        }
    }

    [Theory, InlineData(.5f, 2), InlineData(1, 1)]
    public void Beside_some_bosses_who_see_stars_the_hero_brings_light_home_to_a_keep_that_lacks_it(float left, int places)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (keep, hero) = (BattleManager.mainBuilding!, BattleManager.mainHero!);
        // For a full keep this drinks nothing, and so there is no light to bring home.
        Drink(keep, 1 - left);
        var boss = Boss(battle, 100003, new(0, 12));
        battle.Run(.1f);
        var trick = boss.Unit.Get<BossTrick>()!;
        hero.UnitTransform.Position = boss.UnitTransform.Position;
        trick.Stagger();
        Assert.Equal(places, BossMark.Shown.Count);
        // The last of the marks is taken. With two it is the one for the light, with one it is all
        // there is, and the keep must not gain from it.
        hero.UnitTransform.Position = BossMark.Shown[^1].Place;
        while (trick.IsDizzy) Host.Step();
        // Light that is still on its way when the stars end gets time to arrive.
        battle.Run(1.5f);
        // A keep at .5 has to end between .56 and .63. A full one must stay exactly as it was, as
        // both ends of its range are 0.
        Assert.InRange(keep.CurrentHealth / keep.MaxHealth - left, places == 2 ? .06 : 0, places == 2 ? .13 : 0);
    }

    /// <summary>He steps out of a ring, or rides to another golden place, and they go on striking.</summary>
    /// <summary>His thieves came before him, and took a fifth. From one without a golden place only answers bring it home.</summary>
    [Theory, InlineData(100002), InlineData(100001), InlineData(100008)]
    public void Whoever_answers_a_boss_wins_back_what_he_got_of_the_stolen_light(int id)
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!;
        Rob(battle, .2f);
        // Light that is fetched besides the answers is added up, so that the sum at the end can
        // tell it from what the answers bring.
        var fetched = 0f;
        EventGamePlayManager.Listen(EventName.GamePlay.LightFetched, light => fetched += light);
        var boss = Boss(battle, id, new(0, 16)).Stay();
        hero.UnitTransform.Position = new(0, 12);
        var (answers, most) = (0, 0f);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickAnswered, _ => answers++);
        for (var until = Time.Now + 40; answers < 2 && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            Joystick.Stick = (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).Direction();
            // The highest value is kept, since a later loss would hide what had been won.
            most = Math.Max(most, KeepLight.Left);
        }
        Joystick.Stick = default;
        battle.Run(1.5f);
        Assert.Equal(2, answers);
        // The keep begins at .8 after the robbery of .2. Each of the two answers adds a sixth of
        // the smaller of Handed times .2 and Most, and what was fetched comes on top.
        Assert.Equal(.8f + 2 * Math.Min(LightBill.Handed * .2f, LightBill.Most) / 6 + fetched, Math.Max(most, KeepLight.Left), .015f);
    }

    /// <summary>What is offered is weighed while other light is still on its way; at last nothing is left, and none is offered.</summary>
    [Theory, InlineData(.2f, 0), InlineData(.233f, .047f), InlineData(.31f, .118f)]
    public void What_a_boss_offers_of_the_light_is_what_the_bar_of_the_keep_gains(float robbed, float drunk)
    {
        using var battle = Night();
        Rob(battle, robbed);
        var boss = Boss(battle, 100002, new(0, 30)).Stay();
        var (trick, keep) = (boss.Unit.Get<BossTrick>()!, BattleManager.mainBuilding!);
        keep.HealthChange(-drunk * keep.MaxHealth);
        // The health taken above has to be reported as drunk by this boss, in the same amount, or
        // it would not stand on his bill.
        EventGamePlayManager.Emit(EventName.GamePlay.LightDrunk, (boss.UnitId, drunk * keep.MaxHealth));
        var before = KeepLight.Percent;
        var rest = (int)MathF.Round(100 * LastNight.Bill.OfBosses);
        trick.WinRest();
        // The offer is asked for before any time passes, while the light of WinRest is still on
        // its way to the keep.
        var (offered, gifts) = (BossTrick.OfferThanks(null), 0);
        battle.Run(3);
        // Three seconds later the bar has gained just the rounded rest, and the bosses owe
        // nothing. The offer made before must not be in it yet.
        Assert.Equal((before + rest, 0), (KeepLight.Percent, LastNight.Bill.OfBosses));
        // Each round asks for a new offer after the last one has arrived, and an offer of 0 ends
        // it. Ten gifts are the limit, so offers without end fail.
        for (; offered > 0; offered = BossTrick.OfferThanks(null))
        {
            before = KeepLight.Percent;
            trick.FetchLight(offered);
            battle.Run(3);
            // The bar shows whole percents, so the offer is rounded in the same way: .047 has to
            // raise it by 5.
            Assert.Equal((int)MathF.Round(100 * offered), KeepLight.Percent - before);
            Assert.InRange(++gifts, 1, 10);
        }
        Assert.True(gifts > 0);
    }

    [Fact]
    public void Soldiers_who_follow_the_hero_stay_at_a_boss_who_sees_stars_wherever_he_rides()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, 100003, new(0, 14)).Stay());
        hero.UnitTransform.Position = new(0, 8);
        var soldiers = Enumerable.Range(0, 4).Select(i => BattleManager.SpawnAlly(21001, 1, new(i - 2, 11))!).ToList();
        Scenes.Find<LureContainer>()!.toggle.on = true;
        soldiers.ForEach(HeroLure.Call);
        battle.Run(.1f);
        boss.Unit.Get<BossTrick>()!.Stagger();
        battle.Run(1);
        hero.UnitTransform.Position = new(7, 8);
        battle.Run(2);
        // He must still be dizzy, otherwise the soldiers would have no stars to stay for and the
        // check below would mean nothing.
        Assert.True(boss.Unit.Get<BossTrick>()!.IsDizzy);
        // who was jostled takes a step back to him
        for (var step = 0; step < 30 && !soldiers.TrueForAll(soldier => soldier.GetTargetToAttack() == boss); step++) Host.Step();
        Assert.All(soldiers, soldier => Assert.Equal(boss, soldier.GetTargetToAttack()));
    }

    /// <summary>Also where he is about to strike them, and the hero has to leave: then they stand beside that.</summary>
    [Theory, InlineData(4), InlineData(11)]
    public void Soldiers_who_follow_the_hero_go_on_at_a_boss_wherever_he_strikes(float where)
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var boss = Boss(battle, 100003, new(0, 14)).Stay();
        BattleManager.mainHero!.UnitTransform.Position = new(0, 8);
        var soldier = BattleManager.SpawnAlly(21001, 1, new(0, 11))!;
        battle.Run(.1f);
        // His own tricks rest for longer than the test runs, so the mark laid here is the one the
        // soldier has to deal with.
        boss.Unit.Get<BossTrick>()!.Rest(30);
        Scenes.Find<LureContainer>()!.toggle.on = true;
        // At 11 it lies right where the soldier came in, and at 4 on the far side of the hero,
        // away from the boss.
        var mark = BossMark.Lay(new(0, where), 1.6f, 30)!;
        battle.Run(6);
        Assert.Equal(boss, soldier.GetTargetToAttack());
        // Having the boss as a target is not enough: he must also have stepped off the mark by
        // then.
        Assert.False(mark.Covers(soldier.UnitTransform.Position), $"He stands on it at {soldier.UnitTransform.Position}");
    }

    /// <summary>Somebody whose every blow could put him to bed strikes him twice a second, from his weak side if he has one.</summary>
    [Theory, MemberData(nameof(WithStars))]
    public void Who_has_answered_has_all_the_stars_and_each_of_his_blows_counts(int id)
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!;
        var boss = Boss(battle, id, new(0, 12));
        hero.UnitTransform.Position = new(0, 6);
        battle.Run(.1f);
        var (acts, trick) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!);
        acts.Played(hasFound: false);
        trick.Stagger();
        // he has time to ride there
        battle.Run(1.5f);
        // A boss without a mark beside him is struck from just below him instead.
        hero.UnitTransform.Position = BossMark.Shown.FirstOrDefault()?.Place ?? boss.UnitTransform.Position - Vector2.UnitY;
        // of two places that counts where he stays
        battle.Run(.6f);
        var (blows, came) = (0, Time.Now);
        for (; trick.IsDizzy; battle.Run(.5f))
        {
            Assert.False(acts.IsGuarded);
            var before = boss.CurrentHealth;
            // Each blow is worth his whole health, and half a second lies between two. What he
            // really loses is therefore set by his limits and not by the strength of the hero.
            BattleManager.TakeDamageRaw(boss.MaxHealth, boss, attackUnitBattleInterface: hero);
            // This is the part of his full health that the blow took. Above .002 it counts as a
            // real one, and after the first it has to stay below .08.
            var lost = (before - boss.CurrentHealth) / boss.MaxHealth;
            // the first one is worth some seconds, and none of the others more than its own
            Assert.True(lost > .002f && (blows++ == 0 || lost < .08f), $"blow {blows}: {lost:p1}");
        }
        Assert.InRange(Time.Now - came, 1.5, 4);
    }

    /// <summary>He was about to flee.</summary>
    [Fact]
    public void Who_begins_to_see_stars_in_the_middle_of_a_leap_comes_down_beside_what_lies_there_for_the_hero()
    {
        using var battle = Night();
        var boss = Boss(battle, 100004, new(0, 12)).Stay();
        BattleManager.mainHero!.UnitTransform.Position = new(0, 6);
        battle.Run(.1f);
        var trick = boss.Unit.Get<BossTrick>()!;
        _ = trick.Flee();
        battle.Run(.1f);
        // He has to be off his place already, so that the stars do catch him in the leap and not
        // before it.
        Assert.NotEqual(new(0, 12), boss.UnitTransform.Position);
        trick.Stagger();
        battle.Run(1);
        // The mark must lie near the place where he came down, not near the one he left.
        Assert.InRange(Vector2.Distance(BossMark.Shown.First().Place, boss.UnitTransform.Position), 0, 3);
    }

    /// <summary>A hold of that strength strikes him, or both of them, and the hero answers and rides to him. Where nothing is left to win nobody stands dizzy.</summary>
    [Theory, MemberData(nameof(WithStars))]
    public void Each_time_a_boss_sees_stars_he_loses_about_as_much_evenly_as_long_as_the_hero_strikes_him(int id)
    {
        // This is the part of a boss's full health that the hero takes in a second, in two blows.
        // The weak hold takes 2.5% with each, the strong one half of it all.
        foreach (var second in (ReadOnlySpan<float>)[1 / 20f, 1])
        {
            using var battle = Night();
            var hero = BattleManager.mainHero!;
            List<EnemyDataContainer> bosses = [Boss(battle, id, new(0, 16)).Stay()];
            // A boss with a twin is fought together with him, and both get the same blows.
            if (BossActs.TwinOf(id) is > 0 and var twin) bosses.Add(Boss(battle, twin, new(6, 16)).Stay());
            hero.UnitTransform.Position = new(0, 12);
            battle.Run(.1f);
            var (acts, lost, before, last, moved, dizzy) = (bosses[0].Unit.Get<BossActs>()!, new List<float>(), 0f, 1f, 0d, (BossTrick?)null);
            for (var (step, began) = (0, Time.Now); acts.Act < BossActs.Acts && Time.Now < began + 120; step++)
            {
                if (step % 30 == 0) foreach (var boss in bosses) BattleManager.TakeDamageRaw(boss.MaxHealth * second / 2, boss, attackUnitBattleInterface: hero);
                hero.ResetHealth();
                BattleManager.mainBuilding!.ResetHealth();
                var seen = bosses.ConvertAll(static boss => boss.Unit.Get<BossTrick>()!).Find(static trick => trick.IsDizzy);
                // Beside a dizzy boss without marks he rides to just below him, otherwise to what
                // Answer gives.
                var way = (seen != null && BossMark.Shown.Count == 0 ? seen.Object.Position - Vector2.UnitY : Answer(hero.UnitTransform.Position, on: 1)) - hero.UnitTransform.Position;
                // Closer than .3 he lets go of the stick, as a full push would carry him back and
                // forth over the spot.
                Joystick.Stick = way.Length() < .3f ? default : way.Direction();
                Host.Step();
                // With twins the one with less health counts, as what they lose is measured on the
                // pair.
                var health = bosses.Min(static boss => boss.CurrentHealth / boss.MaxHealth);
                // The boss was looked at before the step and his health after it, so the health of
                // the step before is the one with which the stars began.
                if (seen != null && dizzy == null) (before, moved) = (last, Time.Now);
                // Once nobody is dizzy any more, the loss of that time is noted: from .8 down to
                // .65 gives .15, in the middle of what is allowed.
                if (seen == null && dizzy != null) lost.Add(before - health);
                // The clock starts again whenever health falls, or while the hero is more than 3
                // away and cannot be expected to strike. Beside the boss, 1.2 seconds without a
                // loss are a failure.
                if (health < last || seen != null && Vector2.Distance(hero.UnitTransform.Position, seen.Object.Position) > 3) moved = Time.Now;
                if (seen != null) Assert.True(Time.Now < moved + 1.2, $"{id} stands still at {health:p0}");
                (dizzy, last) = (seen, health);
            }
            Joystick.Stick = default;
            // The limit of 120 seconds ends the loop too, so it is checked that he got as far as
            // his last act.
            Assert.Equal(BossActs.Acts, acts.Act);
            Assert.All(lost, part => Assert.InRange(part, .12f, .18f));
        }
    }

    /// <summary>The hero and his skill need something, and a guest stands beside the boss.</summary>
    [Theory]
    [InlineData(100003, "guest")]
    [InlineData(100001, "guest")]
    [InlineData(100004, "skill")]
    public void Most_bosses_who_see_stars_are_good_for_something_of_their_own(int id, string whom)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var (boss, guest, hero, charged) = (Boss(battle, id, new(0, 12)), battle.Enemy(11001, new(2, 12)), BattleManager.mainHero!, 0f);
        hero.Observer.Listen(UnitEventName.ReductionActiveCooldown, seconds => charged += seconds);
        hero.UnitTransform.Position = new(-2, 12);
        battle.Run(.1f);
        boss.Unit.Get<BossTrick>()!.Stagger();
        // The gains are read right after Stagger, without a step between, so they have to come
        // with the first star and not in the course of them.
        var gains = new Dictionary<string, bool>
        {
            ["guest"] = EffectInGameService.IsCC(guest) || guest.CurrentHealth < guest.MaxHealth, ["skill"] = charged > 0,
        };
        // Exactly the named one may have gained, so a boss who helps in both ways fails as well as
        // one who helps in none.
        Assert.Equal([whom], gains.Keys.Where(gain => gains[gain]));
    }
}

/*
 * Plays boss fights step by step in a simulated battle and checks how the bosses 100003
 * (Frostnap), 100001 (Cinderbelch) and 100004 (the Count) answer a scripted hero. A typical test
 * starts a battle, places the boss or has InAct bring it to a given act, and registers its event
 * listeners. It then loops over Host.Step, reading BossMark.Shown and BossWords.Now to decide
 * where the hero goes next. The hero is moved either by writing his position, which takes him
 * there at once, or through Joystick, where the way and the time it takes matter. Marks, words,
 * stick and clock are reached through static members, so the order of setting, stepping and
 * reading within a loop decides what a test sees.
 */
namespace Lanternhold.Tests;

/// <summary>
/// Loops here are bounded by time or by a number of steps, so that a boss who does not do what is
/// awaited ends in a failed assertion instead of a hang. Many refill the hero's health in each
/// round, because he has to outlive mistakes that the test makes on purpose. Where the keep's
/// health is refilled too, its loss is not what is measured.
/// </summary>
public sealed class FrostnapCinderbelchAndCountTests : AnyBoss
{
    /// <summary>How often she looks for it in her first act, whoever could put her to bed with every blow.</summary>
    [Theory]
    [InlineData("sleeps", 0, 1)]
    [InlineData("lights one", 2, 0)]
    [InlineData("lights", 2, 0)]
    [InlineData("stirs", 0, 1)]
    public void Frostnap_wants_everybody_asleep_and_who_lights_a_candle_while_she_looks_away_has_answered(string manner, int times, int least)
    {
        using var battle = Night();
        // home is four below the boss at (0, 16), and it is where the hero returns to whenever his
        // manner gives him nothing else to do.
        var (hero, home, found) = (BattleManager.mainHero!, new Vector2(0, 12), 0);
        var boss = Boss(battle, 100003, new(0, 16)).Stay();
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        battle.Run(.1f);
        var (acts, trick, began, played, wasPlaying) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, Time.Now, 0, false);
        // Rows that expect candles get up to 90 seconds to reach the second act. The others get 12
        // seconds, in which the act must not change.
        for (var step = 0; acts.Act < 2 && Time.Now < began + (times > 0 ? 90 : 12); step++)
        {
            // Counts only the step on which IsPlaying turns true. Without wasPlaying a trick that
            // lasts 200 steps would count 200 times.
            if (acts.Act == 1 && trick.IsPlaying && !wasPlaying) played++;
            wasPlaying = trick.IsPlaying;
            // A mark that is no goal comes first in all manners. After that, "lights" goes to the
            // first mark shown, while "lights one" does so only as long as three are shown and
            // goes home once one is gone. "stirs" changes place every 60 steps: step 59 gives 0,
            // step 60 gives 3 and step 120 gives 0 again.
            hero.UnitTransform.Position = BossMark.Shown.Find(static mark => !mark.IsGoal)?.Place
                ?? (manner.StartsWith("lights") && BossMark.Shown is [var candle, ..] && (manner == "lights" || BossMark.Shown.Count == 3) ? candle.Place : manner == "stirs" ? home + new Vector2(step / 60 % 2 * 3, 0) : home);
            // Five times her full health on every twelfth step, so that what holds her in the act
            // is her trick and not a lack of damage.
            if (step % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Host.Step();
        }
        // The last column decides both checks. With 0 the second act must have come and found must
        // lie in 0 to 0, so a single find fails. With 1 the act must still be the first and found
        // may be 1 to 99.
        Assert.Equal(least > 0, acts.Act < 2);
        Assert.InRange(found, least, 99 * least);
        if (times > 0) Assert.Equal(times, played);
    }

    /// <summary>The first time only in Nightmare: elsewhere it flies home.</summary>
    [Theory, InlineData(1010012, 0, 1), InlineData(1010012, 1, 2 / 3.0), InlineData(1010012, 3, 0), InlineData(101001, 0, 0), InlineData(101001, 1, 0)]
    public void What_nobody_fetches_from_Frostnaps_candles_is_hers(int stage, int fetched, double lost)
    {
        using var battle = Battle.Start(stage);
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        // The keep's health is left alone in this test, unlike the hero's, since what it loses and
        // gets back is the thing measured.
        var (keep, hero, boss) = (BattleManager.mainBuilding!, BattleManager.mainHero!, Boss(battle, 100003, new(0, 16)).Stay());
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(.1f);
        // Both loops below share this one limit of 30 seconds, the wait for the trick and the
        // trick itself.
        var (trick, most, until) = (boss.Unit.Get<BossTrick>()!, 0f, Time.Now + 30);
        for (; !trick.IsPlaying && Time.Now < until; Host.Step()) hero.ResetHealth();
        for (; trick.IsPlaying && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            // Keeps the deepest dip, as a share of full health. It has to be taken during the
            // trick, because part or all of it may have come back by the end.
            most = Math.Max(most, 1 - keep.CurrentHealth / keep.MaxHealth);
            // Goes to a candle only until the wanted number has been fetched. With 0 the condition
            // fails from the start and he stays at (0, 12).
            if (trick.Step < fetched && BossMark.Shown.Find(static mark => mark.Safe > 0) is { } candle) hero.UnitTransform.Position = candle.Place;
        }
        trick.Rest(9);
        // beside her there may be a place from which more of it comes home
        hero.UnitTransform.Position = new(0, 2);
        // Gives the light time to come back before the keep is read for the last time.
        battle.Run(2);
        // The dip itself is the same in each row, however many candles are fetched. Only what
        // remains of it differs.
        Assert.Equal(trick.dims, most, .002f);
        // The remaining loss is a share of that dip: on stage 1010012 all of it with no candle
        // fetched, two thirds with one, nothing with three. On stage 101001 nothing remains even
        // where none was fetched.
        Assert.Equal(lost * trick.dims, 1 - keep.CurrentHealth / keep.MaxHealth, .002);
    }

    /// <summary>He rides from one to the next, and the picture with him.</summary>
    [Fact]
    public void A_candle_that_was_lit_stays_lit_and_in_the_picture_until_she_sees_stars()
    {
        // What Camera.Sees answers depends on the window, so its size is fixed before the battle
        // starts.
        Screen.Resize(new(1280, 720));
        using var battle = Night();
        var (hero, boss) = (BattleManager.mainHero!, Boss(battle, 100003, new(0, 16)).Stay());
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(.1f);
        var (trick, most, unseen) = (boss.Unit.Get<BossTrick>()!, 0, 0);
        for (var step = 0; step < 60 * 40 && !trick.IsDizzy; step++)
        {
            if (step % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            // He has to ride here instead of being put in place, because the camera must follow
            // him from candle to candle for the check on the picture to mean anything.
            Joystick.Stick = (Answer(hero.UnitTransform.Position) - hero.UnitTransform.Position).UpTo(1);
            Host.Step();
            var lit = Scenes.FindAll<EffectView>().Where(static view => view.effect == "effect-night-candle-lit").ToList();
            // Compared with the step before, the number of lit candles may grow or stay, but a
            // single one going out fails at once.
            Assert.True(lit.Count >= most);
            most = lit.Count;
            // Counts steps in which at least one lit candle is out of the picture, so one bad step
            // is enough to fail the final check.
            unseen += lit.Exists(static candle => !Camera.Sees(candle.Object.Position)) ? 1 : 0;
        }
        // The stick is let go before the assertion, since a failed assertion throws and would skip
        // whatever stands after it.
        Joystick.Stick = default;
        Assert.Equal((3, 0), (most, unseen));
    }

    /// <summary>Whoever waits where it would end is warm there, and has still not brought it: then her people stay awake. The last steps it goes alone.</summary>
    [Theory, InlineData("walks with it", true), InlineData("waits at its end", false), InlineData("stops just before them", true)]
    public void In_Frostnaps_last_act_a_candle_counts_only_for_who_walks_with_it(string manner, bool isWith)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100003, BossActs.Acts, from: 9);
        // Five guests stand side by side at x from -2 to 2, below the keep's centre line at y -4.
        // They show whether the candle has done its work: they sleep if it counted and stay awake
        // if not.
        var (trick, heap) = (boss.Unit.Get<BossTrick>()!, Enumerable.Range(0, 5).Select(place => Boss(battle, 11001, new(place - 2, -4)).Stay()).ToList());
        for (var until = Time.Now + 20; trick.Step == 0 && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            // Takes the last mark in the list. With none shown, continue still runs Host.Step, as
            // that is the loop's own step expression, so time goes on.
            if (BossMark.Shown is not [.., var mark]) continue;
            // The end is the last point of the lane. A mark without a lane is its own end, so all
            // three manners stand on it alike.
            var end = mark.Get<BossLane>()?.Way[^1] ?? mark.Place;
            // "stops just before them" follows the mark while it is more than 3.5 from its end and
            // then leaves the hero where he is. "waits at its end" jumps to the end at once and so
            // has not walked with it.
            if (manner != "stops just before them" || end == mark.Place || Vector2.Distance(mark.Place, end) > 3.5f) hero.UnitTransform.Position = isWith ? mark.Place : end;
        }
        // Success needs both the step counted and the tick shown. The manner that waits at the end
        // must produce neither.
        Assert.Equal((isWith ? 1 : 0, isWith), (trick.Step, Scenes.FindAll<EffectView>().Exists(static view => view.effect == "effect-ticked")));
        Assert.All(heap, guest => Assert.Equal(isWith, BattleManager.IsDie(guest)));
    }

    /// <summary>He presses the ground a step ahead of it, again and again.</summary>
    [Fact]
    public void Frostnaps_candle_goes_on_with_who_presses_ahead_of_it()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100003, BossActs.Acts, from: 9);
        var trick = boss.Unit.Get<BossTrick>()!;
        // The loop advances by a tenth of a second instead of one step, so the hero gets a new
        // order about ten times a second, like somebody tapping.
        for (var until = Time.Now + 20; trick.Step == 0 && Time.Now < until; battle.Run(.1f))
        {
            hero.ResetHealth();
            // Until the candle is taken he is sent to the candle itself, since the offset is then
            // zero. Once it is taken, the order is a point up to 1.2 from it, towards the first
            // point of its way.
            if (BossMark.Shown.Find(static mark => mark.Get<BossLane>() != null) is { } light)
                Joystick.RideTo(light.Place + (light.IsTaken ? (light.Get<BossLane>()!.Way[0] - light.Place).UpTo(1.2f) : default));
        }
        Assert.Equal(1, trick.Step);
    }

    /// <summary>He was with it, and rides on without it.</summary>
    [Theory, InlineData(4, "", true), InlineData(9, "", true), InlineData(-4, "candle_waits", false)]
    public void Frostnaps_candle_comes_after_who_is_ahead_and_calls_back_who_has_left_it_behind(float ahead, string says, bool comes)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100003, BossActs.Acts, from: 9);
        BossMark? light = null;
        for (var until = Time.Now + 20; light == null && Time.Now < until; Host.Step()) light = BossMark.Shown.Find(static mark => mark.Get<BossLane>() != null);
        // He is put right on the candle and a tenth of a second passes, so that he counts as
        // having been with it before he leaves it.
        hero.UnitTransform.Position = light!.Place;
        battle.Run(.1f);
        // Read only now, because the candle may have moved during that tenth of a second.
        var from = light.Place;
        // Positive values lie along its way, negative ones behind it: -4 puts him four back from
        // where it is going.
        hero.UnitTransform.Position = from + (light.Get<BossLane>()!.Way[0] - from).Direction() * ahead;
        battle.Run(.3f);
        // An empty expectation means that no words at all may be shown. More than .5 covered
        // within .3 seconds counts as coming, anything less as waiting.
        Assert.Equal((says == "" ? "" : Texts.Get("battle", says), comes), (BossWords.Now, Vector2.Distance(light.Place, from) > .5f));
    }

    /// <summary>Also where the game runs faster: he never stops for it, nor leaves its light.</summary>
    [Theory, InlineData(1), InlineData(1.4f)]
    public void Who_holds_his_key_rides_all_the_way_with_Frostnaps_candle(float speed)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100003, BossActs.Acts, from: 9);
        var (trick, farthest) = (boss.Unit.Get<BossTrick>()!, 0f);
        // Set only after InAct has brought her to the last act, so the faster clock covers just
        // the ride with the candle.
        Time.Scale = speed;
        for (var (until, wasWith) = (Time.Now + 20, false); trick.Step == 0 && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            if (BossMark.Shown.Find(static mark => mark.Get<BossLane>() != null) is not { } light) continue;
            // in its light, and not only at its rim
            wasWith |= Vector2.Distance(light.Place, hero.UnitTransform.Position) < light.Radius;
            // Until he is with it he steers for the candle, and after that for the next point of
            // its way, without looking back at the candle. With no points left he steers for the
            // candle again.
            Joystick.Stick = ((wasWith && light.Get<BossLane>()!.Way is [var next, ..] ? next : light.Place) - hero.UnitTransform.Position).UpTo(1);
            // The way to the candle is left out, as it would be the largest distance of all and
            // hide what happens afterwards.
            if (wasWith) farthest = Math.Max(farthest, Vector2.Distance(light.Place, hero.UnitTransform.Position));
        }
        Joystick.Stick = default;
        Assert.Equal(1, trick.Step);
        // He may be at most 2.6 from the candle at any step after he has first reached it.
        Assert.InRange(farthest, 0, 2.6f);
    }

    /// <summary>Somebody else has put all of them to bed before he has come.</summary>
    [Fact]
    public void The_candle_among_Frostnaps_people_pays_also_when_they_sleep_already()
    {
        using var battle = Night();
        var ((hero, boss), keep, among, fetched) = (InAct(battle, 100003, 2, from: 9), BattleManager.mainBuilding!, (BossMark?)null, 0);
        // The keep's health and the event have to tell the same story: half is gone, and the event
        // names this boss as the one who took that half.
        keep.CurrentHealth = .5f * keep.MaxHealth;
        EventGamePlayManager.Emit(EventName.GamePlay.LightDrunk, (100003, .5f * keep.MaxHealth));
        for (var until = Time.Now + 60; among == null && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            if (Time.Frame % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
            // Until the wanted mark appears he is put wherever Answer says, so that no trick
            // before it goes wrong.
            hero.UnitTransform.Position = Answer(hero.UnitTransform.Position);
            // Three things single out this candle: it is a goal, it has a Safe above zero, and its
            // words begin with a plus.
            among = BossMark.Shown.Find(static mark => mark is { IsGoal: true, Safe: > 0 } && mark.Object.GetBelow<WordsView>() is { text: ['+', ..] });
        }
        // Listening starts only now, so light fetched on the way here does not count towards the
        // one expected below.
        EventGamePlayManager.Listen(EventName.GamePlay.LightFetched, () => fetched++);
        // The offer is remembered before the guests go to sleep, to be compared with what the mark
        // says afterwards.
        var pays = among!.Object.GetBelow<WordsView>()!.text;
        // Goes through a copy, because putting a guest to bed may take him out of enemyList, and
        // changing a list while foreach runs over it throws. The boss is left out, as the fight
        // has to go on.
        foreach (var guest in BattleManager.enemyList.Where(static one => !BattleManager.IsBoss(one)).ToArray()) guest.HealthChange(float.MinValue);
        battle.Run(.2f);
        // With nobody left awake the mark must still be there and offer the very same amount.
        Assert.Equal((false, true, pays), (among.IsOver, pays.StartsWith('+'), among.Object.GetBelow<WordsView>()!.text));
        // He stays on the mark until it pays, for up to 12 seconds.
        for (var until = Time.Now + 12; fetched == 0 && Time.Now < until; Host.Step()) hero.UnitTransform.Position = among.Place;
        Assert.Equal(1, fetched);
    }

    /// <summary>Somebody to strike stands a step beyond his reach.</summary>
    [Fact]
    public void Who_lets_go_of_his_key_before_Frostnap_looks_stands_and_sees_that_it_counts()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100003, BossActs.Acts, from: 9);
        var trick = boss.Unit.Get<BossTrick>()!;
        // After these two calls her trick comes to the part in which Twisted turns to
        // "do_not_move", which the loop below waits for.
        trick.Help();
        trick.Help();
        for (var until = Time.Now + 20; trick.Twisted != "do_not_move" && Time.Now < until; Host.Step()) hero.ResetHealth();
        // He rides for half a second after she has begun, then lets go. The single step after that
        // lets the released stick take effect before his place is read.
        Joystick.Stick = Vector2.UnitX;
        battle.Run(.5f);
        Joystick.Stick = default;
        Host.Step();
        var (stands, isTicked) = (hero.UnitTransform.Position, false);
        // The target stands .6 beyond his attack range, to his right. A hero who closed in on
        // enemies by himself would take a step towards it, and the check in the loop would notice.
        battle.Enemy(at: stands + new Vector2(hero.GetStat(RPGStatType.AttackRange) + .6f, 0)).Stay();
        for (var until = Time.Now + 6; trick.Twisted == "do_not_move" && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            // Compared exactly, without tolerance: the smallest movement while she is looking
            // fails.
            Assert.Equal(stands, hero.UnitTransform.Position);
        }
        battle.Run(.1f);
        isTicked = Scenes.FindAll<EffectView>().Exists(static view => view.effect == "effect-ticked");
        Assert.True(isTicked);
    }

    /// <summary>In the second act, whoever could put that boss to bed with every blow. Light is worth more to a keep that has lost more, and one that has lost nothing for good needs none.</summary>
    [Theory, InlineData(100003, .5f, "+8%"), InlineData(100003, .8f, "−1"), InlineData(100001, .7f, "+6%"), InlineData(100001, .6f, "−1"), InlineData(100004, .8f, "+4%"), InlineData(100004, .6f, "−1"), InlineData(100003, 1, ""), InlineData(100001, 1, ""), InlineData(100004, 1, "")]
    public void Of_two_places_one_brings_light_home_and_the_other_costs_the_boss_one_of_his_things(int id, float left, string pays)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, id, 2, from: 9);
        var (acts, trick, keep, fetched, offered, came) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, BattleManager.mainBuilding!, false, 0, false);
        HashSet<EnemyDataContainer> people = [];
        // left is the share of health that the keep still has, and the event reports the rest as
        // drunk by this boss. With left at 1 that is an amount of 0, and no choice may then be
        // offered.
        keep.CurrentHealth = left * keep.MaxHealth;
        EventGamePlayManager.Emit(EventName.GamePlay.LightDrunk, (id, (1 - left) * keep.MaxHealth));
        // Counts light only while the trick is playing, so that light from elsewhere in the fight
        // is not taken for the hero's choice.
        EventGamePlayManager.Listen(EventName.GamePlay.LightFetched, () => fetched |= trick.IsPlaying);
        for (var step = 0; acts.Act == 2 && step < 60 * 90; step++)
        {
            if (step % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
            hero.ResetHealth();
            // The pattern wants exactly three characters, a plus, one more and a percent sign, so
            // "+8%" fits and "+12%" would not. The other label is written with a real minus sign,
            // not a hyphen.
            var all = BossMark.Shown.FindAll(mark => trick.IsPlaying && mark.IsGoal && mark.Object.GetBelow<WordsView>() is { text: ['+', _, '%'] or "−1" });
            // Keeps the largest number shown together, because the offers vanish once one of them
            // is taken.
            offered = Math.Max(offered, all.Count);
            if (all.Find(mark => mark.Object.GetBelow<WordsView>()!.text == pays) is { } wanted)
            {
                // The guests are gathered once, when he first goes to the wanted place and before
                // it can have worked. Those who are asleep later could not be found reliably in
                // enemyList any more.
                if (!came) people.UnionWith(BattleManager.enemyList.OfType<EnemyDataContainer>().Where(static one => !BattleManager.IsBoss(one)));
                (hero.UnitTransform.Position, came) = (wanted.Place, true);
            }
            else hero.UnitTransform.Position = Answer(hero.UnitTransform.Position);
            Host.Step();
        }
        battle.Run(.1f);
        // Both choices must lead to the third act. Choosing "−1" makes Asked.All one less than
        // Steps, so 3 would become 2, and the other rows leave both equal.
        Assert.Equal((3, pays == "" ? 0 : 2, pays.StartsWith('+'), trick.Steps - (pays == "−1" ? 1 : 0)), (acts.Act, offered, fetched, acts.Asked.All));
        // Only her "+8%" is also checked on the guests, all of whom must have gone to bed.
        if (id == 100003 && pays == "+8%") Assert.All(people, static one => Assert.True(BattleManager.IsDie(one)));
    }

    /// <summary>She looks round after him: then he stands where he is, or not.</summary>
    [Theory, InlineData("stops", true), InlineData("stops late", true), InlineData("rides on", false), InlineData("never comes", false)]
    public void At_last_Frostnap_gets_a_fright_from_who_steals_up_on_her_and_stops_when_she_looks(string manner, bool frightens)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100003, BossActs.Acts, from: 9);
        var (trick, acts, found, read, seen) = (boss.Unit.Get<BossTrick>()!, boss.Unit.Get<BossActs>()!, 0, 0, 0);
        trick.Help();
        trick.Help();
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        for (var until = Time.Now + 30; found == 0 && !acts.IsBeaten && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            // Until a mark is shown, and for the first 60 steps with one, he does nothing, as
            // somebody would who is still reading. read grows only while marks are shown, since
            // the first condition ends the test early.
            if (BossMark.Shown.Count == 0 || read++ < 60) continue;
            var isSeen = BossWords.Now == Texts.Get("battle", "do_not_move");
            // Counts the steps for which the warning has been up without a break, and starts again
            // from 0 when it goes.
            seen = isSeen ? seen + 1 : 0;
            // "stops" lets go as soon as the warning is up, "stops late" only after more than 90
            // steps of it. "rides on" keeps the stick held and makes for her while she looks.
            // Between looks those who come ride to the first mark.
            Joystick.Stick = manner == "never comes" || isSeen && (manner == "stops" || manner == "stops late" && seen > 60 * 1.5f) ? default : ((isSeen ? boss.UnitTransform.Position : BossMark.Shown[0].Place) - hero.UnitTransform.Position).UpTo(1);
        }
        Joystick.Stick = default;
        // The two results exclude each other: either she is beaten and he was not found, or he was
        // found once and she is still up.
        Assert.Equal((frightens, frightens ? 0 : 1), (acts.IsBeaten, found));
    }

    /// <summary>While she looks away, and while she turns round. A short press is an order, until she looks.</summary>
    [Theory, InlineData("steal_up", .1f, false), InlineData("steal_up", .5f, true), InlineData("steal_up", 1, true), InlineData("do_not_move", .1f, false), InlineData("do_not_move", .5f, true)]
    public void Who_lets_go_while_he_steals_up_on_Frostnap_stands_at_once(string when, float held, bool stands)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100003, BossActs.Acts, from: 9);
        var (trick, found) = (boss.Unit.Get<BossTrick>()!, 0);
        trick.Help();
        trick.Help();
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        // Twisted alone is not enough to wait for, a mark must be shown too, so that the press
        // falls into the wanted part of the trick.
        for (var until = Time.Now + 20; (BossMark.Shown.Count == 0 || trick.Twisted != when) && Time.Now < until; Host.Step()) hero.ResetHealth();
        var from = hero.UnitTransform.Position;
        // The press is aimed at a point on the line to her, given in window pixels, because
        // pointer events work with those and not with places on the ground.
        var pixel = Camera.ToWindow(from + (boss.UnitTransform.Position - from).UpTo(6));
        Input.Push(new(InputKind.PointerDown, pixel));
        battle.Run(held);
        // Released at the same pixel as pressed, so that it is a press and not a drag. The step
        // after it lets the release take effect before left is read.
        Input.Push(new(InputKind.PointerUp, pixel));
        Host.Step();
        var left = hero.UnitTransform.Position;
        battle.Run(.4f);
        // Two distances in one check. A long press must have moved him more than .5 while held and
        // less than .1 in the .4 seconds after. A short one must do neither: he has hardly moved
        // on release and goes on afterwards.
        Assert.Equal((stands, stands), (Vector2.Distance(left, hero.UnitTransform.Position) < .1f, Vector2.Distance(from, left) > .5f));
        // Lets her finish looking before found is checked, so that being caught late would still
        // show.
        for (var until = Time.Now + 5; trick.Twisted == "do_not_move" && Time.Now < until; Host.Step()) hero.ResetHealth();
        Assert.Equal(0, found);
    }

    /// <summary>
    /// The hero gets no input at all here, and only the changes of Twisted to "do_not_move" are
    /// counted. As the loop ends with the first find, the expected 1 means that he was found during
    /// or after the first look and before a second.
    /// </summary>
    [Fact]
    public void Who_only_stands_there_at_last_sees_Frostnap_look_round_once_and_is_found_then()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100003, BossActs.Acts, from: 9);
        var (trick, looks, wasSeen, found) = (boss.Unit.Get<BossTrick>()!, 0, false, false);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found = true);
        trick.Help();
        trick.Help();
        for (var until = Time.Now + 40; !found && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            var isSeen = trick.Twisted == "do_not_move";
            if (isSeen && !wasSeen) looks++;
            wasSeen = isSeen;
        }
        Assert.Equal((1, true), (looks, found));
    }

    /// <summary>
    /// No guests are placed, so there is nobody for the candle to be brought to, and its way must
    /// still have a sensible length.
    /// </summary>
    [Fact]
    public void Frostnaps_candle_has_some_way_to_go_also_where_nobody_is_left()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100003, BossActs.Acts, from: 9);
        var (trick, way, last) = (boss.Unit.Get<BossTrick>()!, 0f, default(Vector2?));
        for (var until = Time.Now + 40; trick.Step == 0 && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            if (BossMark.Shown is not [.., var mark]) continue;
            // He stands on the last mark in each step, also on one without a lane, so that the
            // trick goes on. Only marks with a lane are measured below.
            hero.UnitTransform.Position = mark.Place;
            if (mark.Get<BossLane>() == null) continue;
            // On the first measured step last is still null, so the mark is compared with itself
            // and adds 0. From then on the sum is the way really covered, bends included.
            way += Vector2.Distance(mark.Place, last ?? mark.Place);
            last = mark.Place;
        }
        Assert.Equal(1, trick.Step);
        // Between 6 and 18 in all: neither over at once nor longer than the 40 seconds allow for.
        Assert.InRange(way, 6, 18);
    }

    /// <summary>Whoever could put him to bed with every blow.</summary>
    [Theory, InlineData(true, 1), InlineData(false, 0)]
    public void Cinderbelch_asks_for_two_dinners_and_would_eat_a_house_if_the_hero_did_not_grill_the_first(bool grills, int left)
    {
        using var battle = Battle.Start();
        Town.Grow(1);
        battle.GoNight();
        var saved = 0;
        // BossHelped is raised for different deeds, so only those whose text is the one for
        // something saved are counted.
        EventGamePlayManager.Listen(EventName.GamePlay.BossHelped, help => saved += help.Did == Texts.Get("common", "best_saved") ? 1 : 0);
        var (hero, home, found) = (BattleManager.mainHero!, new Vector2(0, 12), 0);
        var boss = Boss(battle, 100001, new(0, 16)).Stay();
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        battle.Run(.1f);
        var (acts, trick, began, played, wasPlaying) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, Time.Now, 0, false);
        for (var step = 0; acts.Act < 3 && Time.Now < began + 90; step++)
        {
            // Counts how often the trick starts in the second act, by the step on which it begins,
            // not by how long it plays.
            if (acts.Act == 2 && trick.IsPlaying && !wasPlaying) played++;
            wasPlaying = trick.IsPlaying;
            CastIfAsked();
            // A crowded goal is passed over. In the row that does not grill there is no dish, and
            // he only keeps out of the fire.
            var dish = grills ? BossMark.Shown.Find(static mark => mark is { IsGoal: true, IsCrowded: false }) : null;
            // A dish goes before everything, even before leaving a burning spot. Without one he
            // moves only if he stands under a mark, to the first free place of seven in a row,
            // from 9 left of home to 9 right of it in steps of 3. If all seven were covered, First
            // would throw.
            hero.UnitTransform.Position = dish?.Place ?? (BossMark.IsUnder(hero.UnitTransform.Position) ? Enumerable.Range(0, 7).Select(place => home + new Vector2(place * 3 - 9, 0)).First(static place => !BossMark.IsUnder(place)) : hero.UnitTransform.Position);
            if (step % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Host.Step();
        }
        // In both rows the trick is played twice and he is not found. Only the grilled sausage
        // makes the difference, as the one thing saved.
        Assert.Equal((3, 0, 2, left), (acts.Act, found, played, saved));
    }

    /// <summary>For the other one he comes too late, and reads so.</summary>
    [Fact]
    public void Where_the_hero_has_just_fetched_a_sausage_nothing_burns_for_a_second()
    {
        using var battle = Battle.Start();
        Town.Grow(1);
        battle.GoNight();
        var (hero, boss) = InAct(battle, 100001, 2, from: 9);
        for (var until = Time.Now + 20; !BossMark.Shown.Exists(static mark => mark.IsGoal) && Time.Now < until; Host.Step()) hero.ResetHealth();
        // He is put on the first sausage and not moved again, so the fire that comes later has to
        // come to him.
        hero.UnitTransform.Position = BossMark.Shown.Find(static mark => mark.IsGoal)!.Place;
        // 0 in burns means that no fire has reached him yet. If none ever did, the difference
        // below would be negative and fail.
        var (fetched, burns, isRead) = (Time.Now, 0.0, false);
        for (var until = Time.Now + 15; Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            if (burns == 0 && BossMark.IsUnder(hero.UnitTransform.Position)) burns = Time.Now;
            isRead |= BossWords.Now.Contains(Texts.Get("battle", "gone_cold"), StringComparison.Ordinal);
        }
        // He gets at least one second of peace after the sausage, and at most one and a half, so
        // the fire is delayed and not left out.
        Assert.InRange(burns - fetched, 1, 1.5);
        Assert.True(isRead);
    }

    /// <summary>Nobody could ride there straight on, wherever the hero has just struck him.</summary>
    [Theory, InlineData(-2.4f, 0), InlineData(0, -2.4f), InlineData(2.4f, 0), InlineData(0, 2.4f)]
    public void No_sausage_lies_behind_Cinderbelch(float x, float y)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100001, 2, from: 9);
        for (var until = Time.Now + 20; !BossMark.Shown.Exists(static mark => mark.IsGoal) && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            // He is put back beside the boss on each step, so that he is on the wanted side at the
            // very moment when the places are chosen.
            hero.UnitTransform.Position = boss.UnitTransform.Position + new Vector2(x, y);
        }
        var (from, him) = (hero.UnitTransform.Position, boss.UnitTransform.Position);
        // The dot product tells on which side a mark lies. With the hero at (-2.4, 0) from the
        // boss, a mark 5 further up gives 0 and passes, while one 5 to the right gives 12 and lies
        // towards the boss. Such a mark passes only if the boss is more than 1.2 away from the
        // line to it.
        Assert.All(BossMark.Shown, mark => Assert.True(Vector2.Dot(mark.Place - from, him - from) <= 0 || him.AwayFrom(from, mark.Place) > 1.2f, $"{mark.Place - from}"));
    }

    /// <summary>Who stands and thinks has both for as long.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void One_of_Cinderbelchs_sausages_is_enough_where_there_is_a_choice_and_both_wait_for_it(bool fetches)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100001, 2, from: 9);
        var (trick, keep) = (boss.Unit.Get<BossTrick>()!, BattleManager.mainBuilding!);
        // With two fifths gone and reported as drunk, the keep has something to win back, which
        // gives the hero a choice of two.
        keep.CurrentHealth = .6f * keep.MaxHealth;
        EventGamePlayManager.Emit(EventName.GamePlay.LightDrunk, (100001, .4f * keep.MaxHealth));
        for (var until = Time.Now + 20; Sausages().Count < 2 && Time.Now < until; Host.Step()) hero.ResetHealth();
        // He takes the farther one, so that the row which fetches does not pass merely because he
        // already stood nearby.
        var far = Sausages().MaxBy(place => Vector2.Distance(place, hero.UnitTransform.Position));
        if (fetches) hero.UnitTransform.Position = far;
        var asked = Time.Now;
        // Ends as soon as one of the two is gone, whether he fetched it or its time ran out.
        for (var until = Time.Now + 20; Sausages().Count == 2 && Time.Now < until; Host.Step()) hero.ResetHealth();
        // Without a choice made, both must lie there for more than 8 seconds.
        if (!fetches) Assert.True(Time.Now - asked > 8);
        battle.Run(.1f);
        // Either way no sausage may be left a tenth of a second later: the one not chosen goes
        // with the other.
        Assert.Equal((fetches ? 1 : 0, 0), (trick.Step, Sausages().Count));

        static List<Vector2> Sausages() => [.. BossMark.Shown.Where(static mark => mark is { IsGoal: true, IsCrowded: false }).Select(static mark => mark.Place)];
    }

    /// <summary>The keep lacks no light. Whoever has got it, the other sausage is gone, and the hero has time to get out of the fire.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Cinderbelchs_sausage_is_for_him_who_asks_for_less_at_last_or_for_his_people_who_go_to_bed(bool isForThem)
    {
        using var battle = Night();
        // The six guests are placed before the boss is brought to his act, so they are already
        // there when he decides what to offer. The keep keeps its full health, which makes the
        // choice one between the boss and his people.
        var people = Enumerable.Range(0, 6).Select(place => Boss(battle, 11001, new(place - 3, 5)).Stay()).ToList();
        var (hero, boss) = InAct(battle, 100001, 2, from: 9);
        var (trick, acts, told, burns) = (boss.Unit.Get<BossTrick>()!, boss.Unit.Get<BossActs>()!, 0d, 0d);
        for (var until = Time.Now + 20; Sausages().Count < 2 && Time.Now < until; Host.Step()) hero.ResetHealth();
        // The nearer of the two is the one that makes the boss ask for less, the farther one puts
        // his people to bed.
        var places = Sausages().OrderBy(place => Vector2.Distance(place, hero.UnitTransform.Position)).ToArray();
        hero.UnitTransform.Position = places[isForThem ? 1 : 0];
        for (var until = Time.Now + 20; trick.IsPlaying && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            // Takes the first moment at which the words tell him to get away, and keeps it.
            if (told == 0 && BossWords.Now == Texts.Get("battle", "shield_hop")) told = Time.Now;
            // Overwritten on each step under a mark, so at the end it holds the last moment of
            // fire. He stays where he is, and the difference to told is the time he would have had
            // to leave.
            if (BossMark.IsUnder(hero.UnitTransform.Position)) burns = Time.Now;
        }
        // Exactly one of the two effects happens: the boss loses something, or all six guests
        // sleep.
        Assert.Equal(!isForThem, acts.Lost > 0);
        Assert.All(people, guest => Assert.Equal(isForThem, BattleManager.IsDie(guest)));
        if (!isForThem) Assert.True(burns - told > 1.8, $"{burns - told} s");

        static List<Vector2> Sausages() => [.. BossMark.Shown.Where(static mark => mark is { IsGoal: true, IsCrowded: false }).Select(static mark => mark.Place)];
    }

    /// <summary>One is worth what it has said, and nobody who reads both comes too late for the farther one.</summary>
    [Theory, InlineData(1, "−5%"), InlineData(1, "−1"), InlineData(.7f, "−5%"), InlineData(.7f, "+6%")]
    public void Of_two_sausages_beside_a_dizzy_Cinderbelch_the_hero_chooses_one(float left, string pays)
    {
        using var battle = Night();
        Rob(battle, 1 - left);
        var (hero, boss) = InAct(battle, 100001, 1, from: 13);
        var (trick, acts, fetched) = (boss.Unit.Get<BossTrick>()!, boss.Unit.Get<BossActs>()!, 0);
        EventGamePlayManager.Listen(EventName.GamePlay.LightFetched, () => fetched++);
        // The round is reported as played without a find before he staggers, so that what lies
        // beside him is what follows a round won.
        acts.Played(hasFound: false);
        trick.Stagger();
        battle.Run(2);
        // The marks themselves are kept, not read anew later, since the end of the loop depends on
        // whether these two are over.
        var both = BossMark.Shown.FindAll(static mark => mark.IsGoal);
        Assert.Equal(2, both.Count);
        // One order to ride, not a jump, because the test also asks whether there is time enough
        // to get there.
        Joystick.RideTo(both.Find(mark => mark.Object.GetBelow<WordsView>()!.text == pays)!.Place);
        for (var until = Time.Now + 6; both.Exists(static mark => !mark.IsOver) && Time.Now < until; Host.Step()) hero.ResetHealth();
        // "−1" shows in acts.Lost, "+6%" in the light fetched, and "−5%" must cause neither of
        // them.
        Assert.Equal((pays == "−1", pays == "+6%" ? 1 : 0), (acts.Lost > 0, fetched));
    }

    /// <summary>Though he has ridden away from it before.</summary>
    [Fact]
    public void Whoever_is_on_his_way_to_Cinderbelchs_far_sausage_gets_it_however_late_he_sets_out()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100001, 2, from: 9);
        var keep = BattleManager.mainBuilding!;
        keep.CurrentHealth = .6f * keep.MaxHealth;
        EventGamePlayManager.Emit(EventName.GamePlay.LightDrunk, (100001, .4f * keep.MaxHealth));
        // Waits for marks that carry a RunsOut, as only those have a time that can run down.
        for (var until = Time.Now + 20; BossMark.Shown.Count(static mark => mark.Get<RunsOut>() != null) < 2 && Time.Now < until; Host.Step()) hero.ResetHealth();
        battle.Run(.1f);
        var far = BossMark.Shown.FindAll(static mark => mark is { IsGoal: true, IsCrowded: false }).MaxBy(mark => Vector2.Distance(mark.Place, hero.UnitTransform.Position))!;
        // Both are kept from the start, because the mark may be gone by the time its place is
        // compared.
        var (place, ends) = (far.Place, far.Bursts);
        // Moves him three further away from the far one, so that he has turned his back on it. The
        // wait that follows runs on SkillClock, the clock that Bursts is given in, and ends .3
        // seconds before the sausage would go.
        hero.UnitTransform.Position += 3 * (hero.UnitTransform.Position - place).Direction();
        while (SkillClock.Now < ends - .3) Host.Step();
        Joystick.RideTo(place);
        for (var until = Time.Now + 8; boss.Unit.Get<BossTrick>()!.Step == 0 && Time.Now < until; Host.Step()) hero.ResetHealth();
        // Step alone would also be 1 if he had got the other sausage, so his place is checked as
        // well.
        Assert.Equal((1, true), (boss.Unit.Get<BossTrick>()!.Step, Vector2.Distance(hero.UnitTransform.Position, place) < 1.6f));
    }

    /// <summary>Who has put him to bed before knows it.</summary>
    [Theory, InlineData(false, 2.4, 4), InlineData(true, 0, 2)]
    public void Whoever_is_new_to_Cinderbelchs_last_act_reads_what_to_do_before_it_burns(bool isKnown, double least, double most)
    {
        using var battle = Night();
        // Has to come before InAct, so that the boss is already known when the fight begins.
        if (isKnown) Player.Change<PlayerBosses>().Add(100001);
        var (hero, _) = InAct(battle, 100001, BossActs.Acts, from: 11);
        // The first loop waits for any mark, the second for the first one that is no goal. The
        // time between them is what a newcomer has for reading.
        for (var until = Time.Now + 20; BossMark.Shown.Count == 0 && Time.Now < until; Host.Step()) hero.ResetHealth();
        var asked = Time.Now;
        for (var until = Time.Now + 20; !BossMark.Shown.Exists(static mark => !mark.IsGoal) && Time.Now < until; Host.Step()) hero.ResetHealth();
        // A newcomer gets between 2.4 and 4 seconds. For somebody who knows the boss the fire may
        // come at once, and within 2 seconds at the latest.
        Assert.InRange(Time.Now - asked, least, most);
    }

    /// <summary>The first time costs nothing, so nothing is read. Near the last tenth no more goes than that leaves, and of that itself as much as time takes.</summary>
    [Theory, InlineData(1), InlineData(.14f), InlineData(.09f)]
    public void What_Cinderbelchs_fire_costs_the_keep_is_read_on_it_before(float left)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100001, 1, from: 11);
        var (keep, read, found) = (BattleManager.mainBuilding!, "", new List<string>());
        // The listener stores what read holds when the hero is found, which is the price seen at
        // the start of that same step, before the fire took anything.
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found.Add(read));
        for (var until = Time.Now + 60; found.Count < 2 && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            // Set anew on each step, so that the first mistake and the second start from the same
            // health.
            keep.CurrentHealth = left * keep.MaxHealth;
            read = Scenes.FindAll<WordsView>().Find(static words => words.text.StartsWith('−'))?.text ?? "";
        }
        // The loop no longer refills the keep, so the loss of the second mistake can now show in
        // full.
        battle.Run(1.5f);
        // The price read must be the loss that really followed, rounded to a whole percent. A keep
        // that goes from .14 to .1 has lost .04, and that is what FormatPercent is given. The
        // first entry must be empty.
        Assert.Equal(["", $"−{U.FormatPercent(MathF.Round(100 * (left - keep.CurrentHealth / keep.MaxHealth)) / 100)}"], found);
    }

    /// <summary>
    /// A mark is laid by hand over the place where he fights before the last act begins. When the
    /// first golden place appears, that mark must already be over, which shows that the ring of
    /// gold waited for it.
    /// </summary>
    [Fact]
    public void Nobody_is_sent_around_Cinderbelch_who_still_has_to_get_out_of_something()
    {
        using var battle = Night();
        var ring = BossMark.Lay(new(0, 11), 1.5f, 6)!;
        var (hero, _) = InAct(battle, 100001, BossActs.Acts, from: 11);
        for (var until = Time.Now + 20; !BossMark.Shown.Exists(static mark => mark.IsGoal) && Time.Now < until; Host.Step()) hero.ResetHealth();
        Assert.Equal((true, true), (ring.IsOver, BossMark.Shown.Exists(static mark => mark.IsGoal)));
    }

    /// <summary>
    /// First lets the fire come over him, then puts him on a golden place and measures how long he
    /// is left in peace there.
    /// </summary>
    [Fact]
    public void Gold_around_Cinderbelch_puts_out_the_fire_below_who_comes_there()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100001, BossActs.Acts, from: 11);
        for (var until = Time.Now + 20; !BossMark.IsUnder(hero.UnitTransform.Position) && Time.Now < until; Host.Step()) hero.ResetHealth();
        var gold = BossMark.Shown.Find(static mark => mark.IsGoal)!;
        hero.UnitTransform.Position = gold.Place;
        // A tenth of a second for his arrival to count. The time below starts after it, so
        // measured from the jump it is that much longer.
        battle.Run(.1f);
        var came = Time.Now;
        for (var until = Time.Now + 5; !BossMark.IsUnder(hero.UnitTransform.Position) && Time.Now < until; Host.Step()) hero.ResetHealth();
        // If no fire came back, the loop would end after 5 seconds and fail here too.
        Assert.InRange(Time.Now - came, .85, 1.5);
    }

    /// <summary>He stands on her other side by then.</summary>
    [Fact]
    public void The_gold_behind_Frostnap_lies_where_it_lay_after_she_has_looked_round()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100003, BossActs.Acts, from: 9);
        var (trick, places, last, times) = (boss.Unit.Get<BossTrick>()!, new HashSet<Vector2>(), default(BossMark), 0);
        trick.Help();
        trick.Help();
        for (var until = Time.Now + 30; times < 2 && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            var her = boss.UnitTransform.Position;
            // Only a golden mark within 5 of her is meant, as others may be shown farther off.
            var feet = BossMark.Shown.Find(mark => mark.IsGoal && Vector2.Distance(mark.Place, her) < 5);
            // Acts only on the step on which such a mark appears, since last is null only if there
            // was none on the step before.
            if (feet != null && last == null)
            {
                times++;
                places.Add(feet.Place);
                // Puts him seven beyond her on the side away from the mark. With her at (0, 16)
                // and the mark at (0, 18) he goes to (0, 9), so a place chosen from where he
                // stands would differ next time.
                hero.UnitTransform.Position = her + 7 * (her - feet.Place).Direction();
            }
            last = feet;
        }
        // The set holds exact places, so two appearances with one entry mean that it lay on the
        // very same spot.
        Assert.Equal((2, 1), (times, places.Count));
    }

    /// <summary>He stands where rocks and woods leave little room; each time one rides once around him.</summary>
    [Theory, InlineData(-4, 11), InlineData(-7, -15), InlineData(12, -18)]
    public void The_golden_places_around_Cinderbelch_lie_apart_from_each_other_and_clear_of_rocks(float x, float y)
    {
        using var battle = Battle.Start(105005, land: true);
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var (hero, ground) = (BattleManager.mainHero!, PathGrid.Current!);
        // The coordinates of a row may fall on rock, so both he and the hero are put on the
        // nearest free ground.
        var boss = Boss(battle, 100001, ground.NearestFree(new(x, y))).Stay();
        hero.UnitTransform.Position = ground.NearestFree(new(x, y - 3));
        battle.Run(.1f);
        var acts = boss.Unit.Get<BossActs>()!;
        acts.Skip(3);
        var (most, began) = (0, Time.Now);
        for (; !acts.IsBeaten && Time.Now < began + 40; Host.Step())
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            var places = BossMark.Shown.Where(static mark => mark.IsGoal).Select(static mark => mark.Place).ToList();
            most = Math.Max(most, places.Count);
            foreach (var place in places)
            {
                // Two different places must be at least 2 apart. Equal ones are passed over here,
                // because a place always meets itself in the list, and are caught by the Distinct
                // check below.
                Assert.DoesNotContain(places, other => other != place && Vector2.Distance(other, place) < 2);
                // Tries eight points around each place, 45 degrees and half a unit out, and wants
                // the ground clear all the way to them.
                Assert.All(Enumerable.Range(0, 8), turn => Assert.True(ground.IsClear(place, place + Exact.Turn(new(.5f, 0), turn * 45))));
            }
            Assert.Equal(places.Count, places.Distinct().Count());
            // none vanishes below his own fire before it has counted
            Assert.DoesNotContain(BossMark.Shown, static mark => mark is { IsGoal: true, IsHidden: true });
            // Rides with the full stick towards what Answer gives, so that the time taken below is
            // that of somebody who does not dawdle.
            Joystick.Stick = (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).Direction();
        }
        Joystick.Stick = default;
        // At least three golden places must have been shown at once, otherwise the checks on
        // distance would have had little to compare.
        Assert.True(acts.IsBeaten && most > 2);
        Assert.InRange(Time.Now - began, 12, 30);
    }

    /// <summary>
    /// Reads the words of 25 seconds and demands exactly one of two verdicts: "warm" for who stood
    /// at the candle, "dodged" for who stood outside its reach.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Only_who_stood_at_the_candle_is_called_warm(bool isThere)
    {
        using var battle = Night();
        var hero = BattleManager.mainHero!;
        InAct(battle, 100003, 2, from: 9);
        HashSet<string> read = [];
        for (var step = 0; step < 60 * 25; step++)
        {
            // He moves only in the last second before the mark bursts, so what counts is where he
            // is when it does.
            if (BossMark.Shown.Find(static mark => mark is { IsGoal: false, Safe: > 0 }) is { } frost && SkillClock.Now > frost.Bursts - 1)
            {
                // Either right on the candle, or 2 below the rim of its circle, which is surely
                // outside.
                hero.UnitTransform.Position = frost.Place - new Vector2(0, isThere ? 0 : frost.Radius + 2);
                BossTrick.Led = SkillClock.Now;
            }
            hero.ResetHealth();
            Host.Step();
            // Words may be up only for a short time, so they are gathered after each step instead
            // of being read at the end.
            read.Add(BossWords.Now);
        }
        bool IsRead(string text) => read.Any(words => words.Contains(Texts.Get("battle", text), StringComparison.Ordinal));
        Assert.Equal((isThere, !isThere), (IsRead("warm"), IsRead("dodged")));
    }

    /// <summary>A blow throws him aside, or he falls, and no other sheep comes along.</summary>
    [Theory, InlineData("touches", 1), InlineData("is thrown aside", 1), InlineData("falls", 1), InlineData("rides past", 0)]
    public void A_sheep_follows_who_has_come_to_it_up_to_the_Count(string manner, int all)
    {
        using var battle = Night();
        var (hero, him, counted) = (BattleManager.mainHero!, new Vector2(0, 17), 0);
        // The first sheep stands at (0, 8), on the line that the hero rides along. The other two
        // stand 6 to either side of the Count, out of his way.
        var flock = new Flock(battle.Enemy(at: new(0, 15)), [new(0, 8), new(6, 17), new(-6, 17)]);
        for (var step = 0; step < 60 * 10; step++)
        {
            // Starts after he has met the sheep: it stands at y 8, which he passes at step 40.
            // From step 61 to 179 he is 3 to the left.
            var isThrown = manner == "is thrown aside" && step is > 60 and < 180;
            // He rises from y 6 by one every 20 steps and stops at 15, which he reaches at step
            // 180, just when he is back on his line. "rides past" keeps 2.5 beside it throughout.
            hero.UnitTransform.Position = new(manner == "rides past" ? 2.5f : isThrown ? -3 : 0, Math.Min(6 + step / 20f, 15));
            if (manner == "falls" && step == 60) hero.HealthChange(float.MinValue);
            // Adds what Trot reports for each step, so the sum is the number of sheep that have
            // arrived. It must be 1 whatever happened to the hero after he had touched the first.
            counted += flock.Trot(him);
            // the others say that they stay
            if (flock.IsLed) Assert.Equal(2, Scenes.FindAll<SeenWhole>().Count(static sheep => sheep.Object.GetBelow<Animator>()!.Clear < 1));
            Host.Step();
        }
        Assert.Equal(all, counted);
    }

    /// <summary>Who has never set out sees that it was too late.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void The_Counts_first_sheep_waits_for_who_is_on_his_way_to_it(bool rides)
    {
        using var battle = Night();
        var (hero, gold) = WithChoice(battle, 100004, 2, from: 9);
        // The place of the second choice is kept from the start, and he is sent there even if the
        // mark has changed by then.
        var (second, began, isLed) = (gold[1].Place, Time.Now, false);
        // Ends with the verdict, a tick or a cross, or after 12 seconds without one.
        for (; Time.Now < began + 12 && !isLed && !IsThere("boss_crossed_out"); Host.Step())
        {
            hero.ResetHealth();
            // he thinks for long
            if (rides && Time.Now > began + 6.5) Joystick.RideTo(second);
            isLed = IsThere("boss_ticked");
        }
        Assert.Equal((rides, !rides), (isLed, IsThere("boss_crossed_out")));
    }

    /// <summary>
    /// Looks only among the root objects that are active, and wants the exact name. The tests use
    /// it for the tick and the cross that tell the hero how a trick ended.
    /// </summary>
    static bool IsThere(string thing) => Scenes.Roots.Any(one => one.ActiveSelf && one.Name == thing);

    /// <summary>In a field, where what he dreads does that one, and on the lane between the hedges of his own map.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void At_last_each_of_the_Counts_sheep_is_led_to_him_and_the_second_gets_a_fright_before_the_hero_has_it(bool isAtHome)
    {
        using var battle = isAtHome ? Battle.Start(106005, land: true) : Battle.Start();
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        // On the Count's own map the start is moved to free ground near a point 14 above the
        // centre, since hedges may stand there. In the open field (0, 9) serves as it is.
        var (hero, road) = (BattleManager.mainHero!, isAtHome ? PathGrid.Current!.NearestFree(ModeService.CenterPoint + new Vector2(0, 14)) : new(0, 9));
        var boss = Boss(battle, 100004, road + new Vector2(0, 6)).Stay();
        hero.UnitTransform.Position = road;
        battle.Run(.1f);
        boss.Unit.Get<BossActs>()!.Skip(BossActs.Acts);
        var (acts, trick, found, began, read) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, 0, Time.Now, new List<string>());
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        var frightened = Texts.Get("battle", "sheep_frightened");
        // what he dreads does one
        for (var hasHelped = isAtHome; !acts.IsBeaten && Time.Now < began + 90; Host.Step())
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            // Help is called once, and only after the trick has begun. On his own map hasHelped is
            // true from the start, so there the hero has to bring all the sheep himself.
            if (!hasHelped && trick.HasBegun)
            {
                hasHelped = true;
                trick.Help();
            }
            var at = hero.UnitTransform.Position;
            // Danger goes first: if a mark is too close he steers out of it. Only when the stick
            // stays at rest is he sent to the gold in the next line.
            Joystick.Stick = BossMark.IsTight(at, .4f) ? (Answer(at, on: 1) - at).UpTo(1) : default;
            if (Joystick.Stick == default && BossMark.Shown.Find(static mark => mark.IsGoal) is { } gold) Joystick.RideTo(gold.Place);
            // Line breaks become spaces so that texts compare whole. Words are added only when
            // they differ from the last entry, which leaves the sequence of what was said.
            if (BossWords.Now.Replace('\n', ' ') is var words && words != read.LastOrDefault()) read.Add(words);
        }
        Joystick.Stick = default;
        var seconds = Time.Now - began;
        Assert.True(acts.IsBeaten);
        // The fright is expected just on his own map, because in the field the help has taken one
        // sheep off his hands. That a sheep joins him must be read in both.
        Assert.Equal((0, isAtHome, true), (found, read.Exists(words => words.Contains(frightened)), read.Contains(Texts.Get("battle", "sheep_joins"))));
        // nobody else sees and rides at once
        Assert.InRange(seconds, 10, 30);
    }

    /// <summary>It is seen before, and said.</summary>
    [Fact]
    public void Who_lets_the_Count_wait_for_a_sheep_loses_light_and_still_has_that_sheep_to_bring()
    {
        using var battle = Battle.Start(106005);
        battle.GoNight();
        var (hero, boss) = InAct(battle, 100004, BossActs.Acts, from: 9);
        var (trick, keep, price, isSaid, late) = (boss.Unit.Get<BossTrick>()!, BattleManager.mainBuilding!, "", false, false);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => late = true);
        for (var until = Time.Now + 30; !late && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            // The keep is refilled at the start of each round. Once late is set the loop ends
            // without another refill, so the loss that follows can be seen.
            keep.ResetHealth();
            // his lightning is no match for him
            var at = hero.UnitTransform.Position;
            // He avoids the lightning but goes to no sheep, so that waiting too long is his only
            // mistake.
            Joystick.Stick = BossMark.IsTight(at, .4f) ? (Answer(at, on: 1) - at).UpTo(1) : default;
            isSaid |= BossWords.Now.Replace('\n', ' ') == Texts.Get("battle", "sheep_or_thunder");
            // Keeps the last price that was really visible. It may be gone when the time is up, so
            // it cannot be read after the loop.
            if (BossMark.Shown.Find(static mark => mark.IsGoal)?.Get<RunsOut>()?.price is { Object.ActiveSelf: true } shown) price = shown.text;
        }
        Joystick.Stick = default;
        battle.Run(1.5f);
        // The step must still be 0, which means that the sheep he was too slow for has not been
        // counted as brought.
        Assert.Equal((true, true, 0), (late, isSaid, trick.Step));
        Assert.StartsWith("−", price);
        Assert.True(keep.CurrentHealth < .95f * keep.MaxHealth);
        Assert.Contains(Scenes.FindAll<SeenWhole>(), static one => one.Object.Name.Contains("sheep"));
    }

    /// <summary>A whole hold strikes her, and he has come to all candles but one.</summary>
    [Theory, InlineData(1), InlineData(3)]
    public void Who_sees_what_he_has_missed_at_Frostnaps_does_not_read_that_a_building_has_done_it(int act)
    {
        using var battle = Night();
        // rest is the line that would credit the tower with wearing her down. The tower has to
        // exist, and strikes by name below, for that line to be possible at all.
        var (tower, rest) = (battle.Build(33001), Texts.Get("battle", "worn_by", Texts.Get("building", "building_name_33001")));
        var (hero, boss) = InAct(battle, 100003, act, from: 10);
        var (trick, missed, isBoth) = (boss.Unit.Get<BossTrick>()!, false, false);
        for (var began = Time.Now; Time.Now < began + 60; Host.Step())
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            // On each step the tower deals her whole health in damage, which makes it as likely as
            // can be that its line wants to be shown.
            BattleManager.TakeDamageRaw(boss.MaxHealth, boss, attackUnitBattleInterface: tower);
            var candles = BossMark.Shown.FindAll(static mark => mark.IsGoal);
            if (BossMark.Shown.Find(static mark => mark is { IsGoal: false, Safe: > 0 }) is { } frost) hero.UnitTransform.Position = frost.Place;
            else if (candles.Count > 1 || candles is [{ Leads: not null }]) hero.UnitTransform.Position = candles[0].Place;
            missed |= IsThere("boss_crossed_out");
            // Both must be seen on the same step to count. The line about the tower may well
            // appear at another time.
            isBoth |= IsThere("boss_crossed_out") && BossWords.Now.Contains(rest, StringComparison.Ordinal);
        }
        Assert.Equal((true, false), (missed, isBoth));
    }

    /// <summary>A whole hold strikes him meanwhile.</summary>
    [Fact]
    public void Nobody_shoots_the_Counts_shield_away_from_who_brings_him_sheep()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!;
        var boss = Boss(battle, 100004, new(0, 16)).Stay();
        hero.UnitTransform.Position = new(0, 9);
        battle.Run(.1f);
        var acts = boss.Unit.Get<BossActs>()!;
        acts.Skip(3);
        // first becomes the time at which Left first fell, and left the lowest value above 0 that
        // was seen.
        var (first, left) = (0d, 3);
        for (var step = 0; step < 60 * 90 && !acts.IsBroken && !acts.IsBeaten; step++)
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            // The pattern ignores 0, so the value stays at 1 when the last one has been brought.
            if (acts.Asked.Left is > 0 and var now && now < left) (first, left) = (first == 0 ? Time.Now : first, now);
            // he is slow, and rests after the first: a hold needs less for a shield
            var there = step < 60 * 5 || first > 0 && Time.Now < first + 4 ? null : BossMark.Shown.Find(static mark => mark.IsGoal && mark.Leads != null)?.Place;
            Joystick.Stick = there is { } place ? (place - hero.UnitTransform.Position).Direction() : default;
            BattleManager.TakeDamageRaw(boss.MaxHealth, boss);
            Host.Step();
        }
        Joystick.Stick = default;
        // left at 1 shows that the count went down one by one and no further than his sheep took
        // it, and IsAnswered that it was the hero who ended the trick.
        Assert.Equal((1, true), (left, boss.Unit.Get<BossTrick>()!.IsAnswered));
    }

    /// <summary>He waits for it, however long that takes.</summary>
    [Fact]
    public void Whom_a_whole_hold_has_worn_out_still_only_a_sheep_puts_to_sleep()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100004, BossActs.Acts, from: 9);
        var (acts, trick) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!);
        // The trick is advanced by force for a whole minute while damage rains down and the hero
        // does nothing. The Rest in the loop's head is the local function below, not the one of
        // the trick.
        for (var until = Time.Now + 60; Time.Now < until; Rest()) trick.Rest(10);
        // All of that may bring the count down to one, but not to none, and he must still be
        // awake.
        Assert.Equal((1, false), (acts.Asked.Left, acts.IsBeaten));
        // Now the hero does his part, and only this may put the Count to sleep.
        for (var until = Time.Now + 40; !acts.IsBeaten && Time.Now < until; Rest()) Joystick.Stick = (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).UpTo(1);
        Joystick.Stick = default;
        Assert.True(acts.IsBeaten);

        void Rest()
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            BattleManager.TakeDamageRaw(boss.MaxHealth, boss);
            Host.Step();
        }
    }

    /// <summary>On his own map he may have come to stand between hedges.</summary>
    [Fact]
    public void Where_nothing_can_graze_around_the_Count_a_sheep_is_found_all_the_same()
    {
        using var battle = Battle.Start(106005, land: true);
        battle.GoNight();
        var (hero, ground) = (BattleManager.mainHero!, PathGrid.Current!);
        var road = ground.NearestFree(ModeService.CenterPoint + new Vector2(0, 14));
        // Searches in a spiral for a spot around which nothing fits: each step turns by 50 degrees
        // and goes .02 further out, so step 100 lies 2 from the road and step 2000 lies 40. First
        // throws if there is no such spot.
        var hedge = Enumerable.Range(1, 2000).Select(step => road + Exact.Turn(new(step * .02f, 0), step * 50)).First(place => PlacesTrick.Around(place, 7, 1).Count == 0);
        hero.UnitTransform.Position = road;
        var boss = Boss(battle, 100004, hedge).Stay();
        battle.Run(.1f);
        boss.Unit.Get<BossActs>()!.Skip(3);
        var most = 0;
        for (var step = 0; step < 60 * 12; step++)
        {
            hero.ResetHealth();
            // Puts the Count back on that spot on each step, as he might otherwise walk to where
            // there is room.
            boss.Observer.Emit(UnitEventName.Teleport, hedge);
            Host.Step();
            most = Math.Max(most, Scenes.FindAll<SeenWhole>().Count(static one => one.Object.Name.Contains("sheep")));
        }
        // one, or two side by side
        Assert.InRange(most, 1, 2);
    }

    /// <summary>His lightning has found the hero once, who looks out for nothing else from then on.</summary>
    [Fact]
    public void The_Counts_lightning_and_his_sheep_do_not_take_turns_in_telling_the_hero_what_to_do()
    {
        using var battle = Night();
        var (hero, _) = InAct(battle, 100004, BossActs.Acts, from: 6);
        var (found, sheep, before) = (0, Texts.Get("battle", "sheep_or_thunder"), "");
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        Dictionary<string, int> read = [];
        // before is set in the loop's head after the body, so it holds the words at the end of the
        // last round. The check in the body then counts new appearances and not steps.
        for (var step = 0; step < 60 * 40; step++, before = BossWords.Now)
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            // Until he has been found once he stands still. After that he dodges whatever comes
            // close and still goes to no sheep.
            Joystick.Stick = found > 0 && BossMark.IsTight(hero.UnitTransform.Position, .5f) ? (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).UpTo(1) : default;
            Host.Step();
            if (BossWords.Now != before) read[BossWords.Now] = read.GetValueOrDefault(BossWords.Now) + 1;
        }
        Joystick.Stick = default;
        // once by lightning, and each time that he lets him wait
        Assert.InRange(found, 2, 4);
        // The line about the sheep may come once for each find and one time more: with 3 finds at
        // most 4 times. Taking turns with the other line would drive it far beyond that.
        Assert.InRange(read.GetValueOrDefault(sheep), 1, found + 1);
        Assert.True(read.GetValueOrDefault(Texts.Get("battle", "shield_hop")) > 2);
    }

    /// <summary>A golden place sends the hero right up to him, whose lightning finds him everywhere else.</summary>
    [Fact]
    public void Who_brings_the_Count_his_sheep_is_not_struck_where_he_was_sent()
    {
        // Both numbers run on over all five starting points, each of which gets a battle of its
        // own.
        var (visits, unfair) = (0, 0);
        foreach (var from in (ReadOnlySpan<Vector2>)[new(0, 6), new(6, 12), new(-6, 12), new(3, 9), new(-3, 8)])
        {
            using var battle = Night();
            CheatService.isCheatBossGuild = true;
            // Minus infinity makes the local check below false until he has been sent to the Count
            // for the first time.
            var (hero, came) = (BattleManager.mainHero!, double.NegativeInfinity);
            var boss = Boss(battle, 100004, new(0, 16)).Stay();
            hero.UnitTransform.Position = from;
            battle.Run(.1f);
            boss.Unit.Get<BossActs>()!.Skip(3);
            // This local function hides the method of the same name. He counts as sent there for
            // 2.5 seconds after the golden place lay on the Count himself, if he is also closer
            // than Flock.TakesOff.
            bool IsThere() => Time.Now < came + 2.5 && Vector2.Distance(boss.UnitTransform.Position, hero.UnitTransform.Position) < Flock.TakesOff;
            EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => unfair += IsThere() ? 1 : 0);
            for (var step = 0; step < 60 * 60 && !BattleManager.IsDie(boss); step++)
            {
                hero.ResetHealth();
                BattleManager.mainBuilding!.ResetHealth();
                var there = BossMark.Shown.Find(static mark => mark.IsGoal && mark.Leads != null)?.Place;
                if (there == boss.UnitTransform.Position) came = Time.Now;
                // He keeps heading for the Count for those 2.5 seconds, also when the mark has
                // gone, so that any lightning in that time would strike him there.
                if (Time.Now < came + 2.5) there = boss.UnitTransform.Position;
                Joystick.Stick = there is { } place ? (place - hero.UnitTransform.Position).Direction() : default;
                visits += IsThere() ? 1 : 0;
                Host.Step();
            }
            Joystick.Stick = default;
        }
        // Without this the test could pass because he had never come near the Count.
        Assert.True(visits > 0);
        Assert.Equal(0, unfair);
    }

    /// <summary>It goes on alone if who has been there leads it elsewhere. Who lets it stand has a bolt to get away from.</summary>
    [Theory, InlineData(true, true), InlineData(true, false), InlineData(false, false)]
    public void The_Count_gets_his_first_sheep_in_the_middle_of_his_fight(bool comes, bool brings)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100004, 2, from: 9);
        var (acts, trick, found, began, seconds, isRead) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, 0, Time.Now, 0f, false);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        for (var step = 0; acts.Act < 3 && Time.Now < began + 90; step++)
        {
            if (step % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            var at = hero.UnitTransform.Position;
            var storm = BossMark.Shown.Find(static mark => mark is { IsGoal: false, Safe: > 0 });
            // Decides whether he does what is asked. Danger and a repeated round are answered in
            // all rows. The row that only comes to the sheep stops helping as soon as he reads
            // that it follows.
            var goes = acts.IsAgain || BossMark.IsTight(at, .4f) || brings || comes && BossWords.Now != Texts.Get("battle", "sheep_follows");
            // A mark with shelter goes first. Who has come but does not bring it rides straight
            // away from the Count: from (0, 9) with the Count at (0, 16) he makes for (0, 2). Who
            // does not come stands still.
            var there = storm != null ? storm.Place : goes ? Answer(at) : comes ? 2 * at - boss.UnitTransform.Position : at;
            Joystick.Stick = (there - at).UpTo(1);
            Host.Step();
            // Only the first playing in this act is timed, without the repeated one.
            if (acts is { Act: 2, IsAgain: false } && trick.IsPlaying) seconds += Time.Delta;
            isRead |= BossWords.Now.Contains(Texts.Get("battle", "nodded"), StringComparison.Ordinal);
        }
        Joystick.Stick = default;
        Assert.Equal((3, 0, comes), (acts.Act, found, isRead));
        // Bringing the sheep must take between 2 and 8 seconds. If it is left to itself, up to 20
        // are allowed, and the act must still end.
        Assert.InRange(seconds, 2, brings ? 8 : 20);
    }

    /// <summary>His skill rests, and still lasts, and he rides to and fro. Whoever never casts gets on as well, and reads what would have helped.</summary>
    [Theory, InlineData(100001, 1, true), InlineData(100001, 1, false), InlineData(100004, 2, true), InlineData(100004, 2, false)]
    public void What_only_the_heros_skill_answers_waits_for_it_and_for_nobody_for_ever(int id, int act, bool casts)
    {
        using var battle = Battle.Start();
        var tower = battle.Build(33001);
        battle.GoNight();
        var (hero, boss) = InAct(battle, id, act, from: 9);
        var (acts, trick, skill) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, WeaponServiceInGame.CurrentWeapon!.active!);
        var (began, asked, least, found, isDizzy) = (Time.Now, 0d, double.MaxValue, 0, false);
        // Only finds during a request for the skill matter, those before it are not counted.
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found += asked > 0 ? 1 : 0);
        for (var step = 0; acts.Act == act && Time.Now < began + 150; step++)
        {
            // While he is guarded the blows are a five hundredth of the others, so that damage
            // does not decide what the skill is meant to decide.
            if (step % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth * (acts.IsGuarded ? .01f : 5), boss);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            var at = hero.UnitTransform.Position;
            if (BossTrick.SkillWords == null)
            {
                // When a request ends, its length is compared with the shortest so far. asked goes
                // back to 0 so that the next request is timed on its own.
                if (asked > 0) least = Math.Min(least, Time.Now - asked);
                asked = 0;
                // Casts whenever he can while nobody asks, so that the skill is likely to be
                // resting or still lasting when it is wanted. That is the case in which the boss
                // has to wait.
                if (!skill.IsResting) skill.Active();
                Joystick.Stick = (Answer(at, on: 1) - at).UpTo(1);
            }
            else
            {
                if (asked == 0) asked = Time.Now;
                // Rides left for 60 steps and right for the next 60, since 0 gives -1 and 1 gives
                // 1.
                Joystick.Stick = new(step / 60 % 2 * 2 - 1, 0);
                // He casts only when the skill is wanted and neither rests nor still lasts from
                // the time before.
                if (casts && BossActs.IsSkillWanted && skill is { IsResting: false, isInDuration: false }) skill.Active();
            }
            Host.Step();
            isDizzy |= acts.IsAgain && trick is { IsDizzy: true, isBackfired: true };
        }
        Joystick.Stick = default;
        // The act ends in both cases. Who casts is not found and leaves the boss dizzy from his
        // own trick, who does not cast is found and gets no such stars.
        Assert.Equal((act + 1, casts, casts), (acts.Act, found == 0, isDizzy));
        // Without a cast, even the shortest request must last 3 seconds, and none may go on for
        // ever: 12 is the upper limit for that shortest one.
        if (!casts) Assert.InRange(least, 3, 12);
        if (id == 100004 && casts) Assert.False(BattleManager.IsDie(tower));
    }

    /// <summary>He stops in the middle of it, until the fire has found him again and again.</summary>
    [Fact]
    public void Of_a_ring_around_Cinderbelch_only_the_rest_is_left_for_whom_the_fire_has_found()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100001, BossActs.Acts, from: 11);
        var (trick, found) = (boss.Unit.Get<BossTrick>()!, 0);
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        Until(() => Ring().Count > 0);
        // The places are kept from the first ring, to be compared with those of the next.
        var ring = Ring();
        // Takes one place and stays there, which leaves the fire to find him until the trick is
        // over.
        hero.UnitTransform.Position = ring[0];
        Until(() => !trick.IsPlaying);
        Assert.Equal((2, 0), (found, trick.Step));
        Until(() => Ring().Count > 0);
        // Compared as sets, so the order does not matter: the place he had reached is gone, and
        // the others lie exactly where they were.
        Assert.Equal(ring.Skip(1).ToHashSet(), [.. Ring()]);
        foreach (var place in ring.Skip(1))
        {
            hero.UnitTransform.Position = place;
            Until(() => !Ring().Contains(place));
        }
        Until(() => trick.Step > 0);
        // Still two finds, so finishing the rest has cost him nothing more, and the ring now
        // counts as one step.
        Assert.Equal((2, 1), (found, trick.Step));

        static List<Vector2> Ring() => [.. BossMark.Shown.Where(static mark => mark.IsGoal).Select(static mark => mark.Place)];

        // Gives up after 20 seconds without failing by itself. The assertions after each call
        // notice if the wait was in vain.
        void Until(Func<bool> isSo)
        {
            for (var until = Time.Now + 20; !isSo() && Time.Now < until; Host.Step())
            {
                hero.ResetHealth();
                BattleManager.mainBuilding!.ResetHealth();
            }
        }
    }

    /// <summary>What was built for him does its part, and is read, between his rings.</summary>
    [Fact]
    public void Cinderbelchs_last_act_begins_with_what_he_asks_for()
    {
        using var battle = Battle.Start(106005);
        battle.Build(31001, 3);
        // Builds one unit for each kind that this boss dreads, the first that UnitTags lists, so
        // that there is help to be had in the last act.
        foreach (var kind in UnitTags.DreadsOf(100001)) battle.Build(UnitTags.All(kind)[0]);
        // who has met a boss before knows what a mistake costs
        Player.Change<PlayerBosses>().Add(100003);
        battle.GoNight();
        var (hero, boss) = InAct(battle, 100001, 1, from: 11);
        // what he says as he comes is over
        boss.Unit.Get<BossTrick>()!.Rest(10);
        battle.Run(5);
        boss.Unit.Get<BossActs>()!.Skip(BossActs.Acts);
        var (acts, trick, began, asked, steps, guarded) = (boss.Unit.Get<BossActs>()!, boss.Unit.Get<BossTrick>()!, Time.Now, 0d, new List<int>(), 0f);
        // Notes at which step each named help comes. Help without a text is left out.
        EventGamePlayManager.Listen(EventName.GamePlay.BossHelped, help => { if (help.Did != null) steps.Add(trick.Step); });
        for (; !acts.IsBeaten && Time.Now < began + 40; Host.Step())
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            if (asked == 0 && BossMark.Shown.Count > 0) asked = Time.Now;
            // Adds up the time for which the keep is guarded, and stops when he is beaten.
            if (BossActs.IsKeepGuarded && !acts.IsBeaten) guarded += Time.Step;
            Joystick.Stick = (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).Direction();
        }
        Joystick.Stick = default;
        Assert.True(acts.IsBeaten);
        // The first mark must be there within a second, so nothing that was built for him may push
        // itself in front of his request.
        Assert.InRange(asked - began, 0, 1);
        // One help after the first step and one after the second, thus between the rings and not
        // during the first.
        Assert.Equal([1, 2], steps);
        // he may sleep before that ends
        Assert.InRange(guarded, BossActs.Guards / 2, BossActs.Guards * 1.5f);
    }

    /// <summary>He rides to and fro, between houses and rocks, and reads everything late.</summary>
    [Fact]
    public void Whoever_rides_on_until_he_has_read_it_still_comes_to_Frostnaps_candle()
    {
        using var battle = Battle.Start(104005, land: true);
        Town.Grow(3);
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        // came counts how many candles were shown, found how often he was caught while one was up.
        var (hero, ground, found, came) = (BattleManager.mainHero!, PathGrid.Current!, 0, 0);
        var (boss, home) = (Boss(battle, 100003, ground.NearestFree(new(-3, 15))).Stay(), ground.NearestFree(new(-3, 9)));
        hero.UnitTransform.Position = home;
        battle.Run(.1f);
        boss.Unit.Get<BossActs>()!.Skip(2);
        var (seen, since, isSent) = (default(BossMark), 0d, false);
        // who never stops is seen when all are to sleep
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found += seen == null ? 0 : 1);
        for (var step = 0; step < 60 * 90; step++)
        {
            hero.ResetHealth();
            boss.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            var calm = BossMark.Shown.Find(static mark => mark is { IsGoal: false, Safe: > 0 });
            // Runs when a candle appears, changes or goes. It restarts the clock for reading and
            // allows one new order, and came grows only if there is a new candle.
            if (calm != seen) (seen, since, isSent, came) = (calm, SkillClock.Now, false, came + (calm == null ? 0 : 1));
            // For 1.2 seconds he rides on as before, as somebody does who has yet to read it. Then
            // he gets a single order to go there.
            if (calm != null && !isSent && SkillClock.Now > since + 1.2)
            {
                isSent = true;
                Joystick.RideTo(calm.Place);
            }
            else if (calm == null && step % 120 == 0) Joystick.RideTo(ground.NearestFree(home + new Vector2(step % 240 == 0 ? 8 : -8, 0)));
            Host.Step();
        }
        // At least five candles must have come, otherwise never being found would prove little.
        Assert.True(came > 4);
        Assert.Equal(0, found);
    }

    /// <summary>It is as good as a place from which blows count twice.</summary>
    [Fact]
    public void Who_rides_over_the_sausage_beside_a_dizzy_Cinderbelch_wins_the_same_in_less_time()
    {
        // The same fight is played twice and differs only in whether he goes to the sausage. What
        // is won has to be equal, and only the time may differ, by more than a second.
        var ((all, slow), (same, fast)) = (Win(false), Win(true));
        Assert.Equal(all, same, .01f);
        Assert.True(slow - fast > 1, $"{slow} s without, {fast} s with it");

        static (float Health, float Seconds) Win(bool eats)
        {
            using var battle = Night();
            var (hero, boss) = InAct(battle, 100001, 1, from: 13);
            var (trick, began) = (boss.Unit.Get<BossTrick>()!, Time.Now);
            boss.Unit.Get<BossActs>()!.Played(hasFound: false);
            trick.Stagger();
            for (var step = 0; trick.IsDizzy && Time.Now < began + 20; step++)
            {
                // The blows come at the same rhythm in both fights, so a shorter time cannot come
                // from more of them.
                if (step % 6 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth, boss);
                if (eats && BossMark.Shown.Find(static mark => mark.IsGoal) is { } sausage) hero.UnitTransform.Position = sausage.Place;
                hero.ResetHealth();
                Host.Step();
            }
            return (boss.CurrentHealth / boss.MaxHealth, (float)(Time.Now - began));
        }
    }

    /// <summary>A ring shows how long it lies there, and his stars wait for who sets out in the last moment.</summary>
    [Fact]
    public void Whoever_is_on_his_way_to_the_sausage_beside_a_dizzy_Cinderbelch_gets_it()
    {
        // The first ride never sets out and tells how long the stars last. The second one sets out
        // .2 seconds before that end, and the stars must then last long enough for him to arrive.
        var (ends, has) = Rides(double.MaxValue);
        Assert.Equal((false, true), (has, Rides(ends - .2).Has));

        static (double Ends, bool Has) Rides(double setsOut)
        {
            using var battle = Night();
            var (hero, boss) = InAct(battle, 100001, 1, from: 13);
            var (trick, began, sausage) = (boss.Unit.Get<BossTrick>()!, Time.Now, (BossMark?)null);
            boss.Unit.Get<BossActs>()!.Played(hasFound: false);
            for (trick.Stagger(); trick.IsDizzy && Time.Now < began + 20; Host.Step())
            {
                // Keeps the first such mark for the whole ride, as its IsOver has to be seen after
                // it has left the list.
                sausage ??= BossMark.Shown.Find(static mark => mark.IsGoal && mark.Get<RunsOut>() != null);
                // Over while he is still dizzy counts as fetched. The ride that never sets out
                // must not get here, so the sausage may not run out before the stars do.
                if (sausage is { IsOver: true }) return (0, true);
                hero.ResetHealth();
                if (Time.Now - began < setsOut) continue;
                Joystick.RideTo(sausage!.Place);
                // Set out of reach after the one order, so that the order is not given again on
                // later steps.
                setsOut = double.MaxValue;
            }
            return (Time.Now - began, false);
        }
    }
}

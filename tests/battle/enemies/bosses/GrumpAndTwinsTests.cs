/*
 * Plays the nights of boss 100007, called Grump, and of the twins 100009 and 100010, and checks
 * what they ask of the hero, in which words, and what comes of it. Night gives the battle; InAct,
 * Boss or TwinsAtLast bring the bosses; then each test moves the hero, by the stick or by setting
 * his position, calls Host.Step and reads BossMark.Shown, BossWords.Now, BossTrick and BossActs.
 * Events such as TrickFound and LightFetched are counted by listeners, which have to be added
 * before the steps they are to count. Hero and keep are healed in many of the loops, so that the
 * fight lasts as long as the test needs. Marks, words and stick are static and shared by all that
 * is in the battle.
 */
namespace Lanternhold.Tests;

/// <summary>
/// In these tests a shown mark with IsGoal is a place to go to, also called gold. One without it is
/// a ring or stamp, which IsTurning tells apart further: a turning one goes with somebody it is
/// carried by.
/// </summary>
public sealed class GrumpAndTwinsTests : AnyBoss
{
    /// <summary>Wherever he has just struck him he first has to ride, and has nothing to get out of.</summary>
    [Theory, InlineData(0, -5), InlineData(2.1f, 0), InlineData(-2.1f, -.5f), InlineData(0, 2.2f)]
    public void Who_takes_Grumps_stamp_back_to_him_at_once_needs_no_words_and_is_out_of_it(float x, float y)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100007, 2, from: 12);
        // The cases begin 5, 2.1, about 2.2 and 2.2 away from the boss, and so partly right beside
        // him.
        hero.UnitTransform.Position = boss.UnitTransform.Position + new Vector2(x, y);
        var (trick, found, far, orders) = (boss.Unit.Get<BossTrick>()!, 0, 0f, new HashSet<string>());
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        for (var step = 0; step < 60 * 20 && !trick.isBackfired; step++)
        {
            if (BossMark.Shown.Find(static mark => mark.IsGoal) is { } gold)
            {
                // Here the boss himself is the goal: the gold has to lie exactly where he stands,
                // in each step in which it is shown.
                Assert.Equal(boss.UnitTransform.Position, gold.Place);
                // Keeps the greatest distance from which the hero had to ride while the gold was
                // shown.
                far = Math.Max(far, Vector2.Distance(hero.UnitTransform.Position, gold.Place));
                Joystick.RideTo(gold.Place);
            }
            Host.Step();
            // A set, so that a text which stays for many steps counts once. Words outside of the
            // trick are left out, and so is the empty text.
            if (trick.IsPlaying && BossWords.Now != "") orders.Add(BossWords.Now);
        }
        Assert.Equal((true, 0), (trick.isBackfired, found));
        // Some cases start only 2.1 away, so at least 4 proves that he was first brought away from
        // the boss, and at most 8 that the ride back stays short.
        Assert.InRange(far, 4, 8);
        // but what he says to who has found that out himself
        Assert.Contains(Texts.Get("battle", "found_out_100007"), Assert.Single(orders));
    }

    /// <summary>Of two at once he would follow neither.</summary>
    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void Grump_and_his_marks_give_one_order_at_a_time(int act)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100007, act, from: 12);
        // Counts for each combination of texts the steps in which it was seen. Up to 6 steps, a
        // tenth of a second, are allowed for the change from one to the next; the seventh fails.
        Dictionary<string, int> together = [];
        for (var step = 0; step < 60 * 60 && !BattleManager.IsDie(boss); step++)
        {
            // He is set down where he is told to be without riding, so that only the orders matter
            // and not his speed.
            hero.UnitTransform.Position = Answer(hero.UnitTransform.Position);
            hero.ResetHealth();
            Host.Step();
            // what came of something is coloured, and what he says himself has a bubble
            string[] orders = [.. Scenes.FindAll<WordsView>().Where(static words => words.Object.GetAbove<ChattingDialog>() == null).Select(static words => words.text),
                .. Scenes.FindAll<BossWords>().Where(static words => words.opacity > 0 && !words.text.StartsWith('<')).Select(static words => words.text)];
            // A text without any letter, such as a bare number, is no order. The key is made of
            // all texts of the step, those included.
            if (orders.Count(static words => words.Any(char.IsLetter)) > 1) together[string.Join(" | ", orders)] = together.GetValueOrDefault(string.Join(" | ", orders)) + 1;
        }
        // one takes the place of the other within a moment
        Assert.DoesNotContain(together, static pair => pair.Value > 6);
    }

    /// <summary>He does what he reads, and nothing else.</summary>
    [Fact]
    public void Who_is_new_to_Grumps_forms_is_led_onto_one_then_told_to_step_out_and_reads_that_it_counts()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100007, 3, from: 12);
        var (trick, words, orders, wasLed) = (boss.Unit.Get<BossTrick>()!, Scenes.Find<BossWords>()!, new List<string>(), false);
        // Goes on until a form is done and three orders were read, whichever comes later, but for
        // no more than 30 s.
        for (var step = 0; step < 60 * 30 && (trick.Step == 0 || orders.Count < 3); step++)
        {
            Host.Step();
            // Looks only at words that can be seen, because a text may still be set while its
            // opacity is 0. Other texts than these three give null and are passed over.
            var said = words.opacity > 0 ? Array.Find(["twist_form", "form_stays", "approved"], key => words.text.Contains(Texts.Get("battle", key), StringComparison.Ordinal)) : null;
            // An order is noted when it differs from the last one noted. One that came back after
            // another would be noted again, and the comparison of the whole list would fail.
            if (said == null || orders.LastOrDefault() == said) continue;
            orders.Add(said);
            if (said == "form_stays")
            {
                // While he is told to step out no gold may be shown, or it would call him back in.
                // Only then is he taken away.
                Assert.DoesNotContain(BossMark.Shown, static mark => mark.IsGoal);
                hero.UnitTransform.Position = new(0, 4);
            }
            else if (BossMark.Shown.Find(static mark => mark.IsGoal) is { IsHidden: false } form)
            {
                // Collected over the orders that come with a visible goal, since the way need not
                // lead at each of them.
                wasLed |= BossWay.Leads;
                hero.UnitTransform.Position = form.Place;
            }
        }
        Assert.Equal(["twist_form", "form_stays", "approved"], orders);
        Assert.True(wasLed);
    }

    /// <summary>Until then he sees the forms alone, and standing there costs nothing.</summary>
    [Fact]
    public void Who_has_stamped_one_of_Grumps_forms_is_helped_with_the_next_when_he_hesitates()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100007, BossActs.Acts, from: 12);
        var (trick, keep, order) = (boss.Unit.Get<BossTrick>()!, BattleManager.mainBuilding!, Texts.Get("battle", "twist_form"));
        // Plays the first form. Nobody may be trusted yet, which is the condition for the help
        // that comes without waiting at this stage.
        for (var (until, isRead) = (Time.Now + 30, false); trick.Step == 0 && Time.Now < until; Host.Step())
        {
            Assert.False(BossTrick.IsAnyTrusted);
            // The assignment inside keeps isRead true once the order was seen, so the hero stays
            // where he is until then and follows the answer ever after.
            if (isRead |= IsRead()) hero.UnitTransform.Position = Answer(hero.UnitTransform.Position);
        }
        while (!BossMark.Shown.Exists(static mark => mark.IsGoal)) Host.Step();
        // The second form begins here: its time and the keep's health are what the next steps are
        // compared with.
        var (began, light) = (Time.Now, keep.CurrentHealth);
        // Until the words come he counts as trusted, and the keep may not lose any health at all.
        // Five seconds end the wait if they don't come.
        for (Host.Step(); !IsRead() && Time.Now < began + 5; Host.Step()) Assert.Equal((true, light), (BossTrick.IsAnyTrusted, keep.CurrentHealth));
        // The words have to come after about 2 s of hesitating: neither at once nor much later.
        Assert.InRange(Time.Now - began, 1.9, 2.2);
        Assert.True(BossWay.Leads);

        // The words may be broken into lines when shown, so line breaks are turned into spaces
        // before comparing.
        bool IsRead() => BossWords.Now.Replace('\n', ' ') == order;
    }

    /// <summary>It is stamped like all others then. The far one brings light home to who goes there.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void One_of_Grumps_forms_runs_away_from_the_hero_once_and_the_last_one_comes_to_who_stands(bool isBold)
    {
        using var battle = Night();
        Rob(battle, .3f);
        var (hero, boss) = InAct(battle, 100007, BossActs.Acts, from: 12);
        var (acts, fetched, ran, far, before, hasCome) = (boss.Unit.Get<BossActs>()!, 0, 0, 0f, "", false);
        EventGamePlayManager.Listen(EventName.GamePlay.LightFetched, () => fetched++);
        // The text of the step before is kept at the end of each round, so that the words of a
        // form that runs count when they appear and not in each step they stay.
        for (var until = Time.Now + 60; !acts.IsBeaten && Time.Now < until; before = BossWords.Now)
        {
            hero.ResetHealth();
            Host.Step();
            if (BossWords.Now == Texts.Get("battle", "form_runs") && BossWords.Now != before) ran++;
            var comes = BossWords.Now == Texts.Get("battle", "form_comes");
            hasCome |= comes;
            // The form to go to, but only while no stamp is shown; with one there he has to follow
            // Answer and get out.
            var form = BossMark.Shown.Exists(static mark => !mark.IsGoal) ? null : BossMark.Shown.FindLast(static mark => mark.IsGoal);
            // Measured once, at the first form seen after one has run away; 0 means not yet
            // measured.
            if (ran > 0 && far == 0 && form != null) far = Vector2.Distance(hero.UnitTransform.Position, form.Place);
            // The bold hero goes right onto the form whenever there is one. The other follows the
            // answer, and stands still while he reads that the form comes to him.
            if (isBold || !comes) hero.UnitTransform.Position = isBold && form != null ? form.Place : Answer(hero.UnitTransform.Position);
        }
        // Exactly one form runs in both cases, but only the bold hero fetches light. It has to be
        // more than 2 away from him after it ran.
        Assert.Equal((true, isBold ? 1 : 0, 1, true, true), (acts.IsBeaten, fetched, ran, far > 2, hasCome));
    }

    /// <summary>He waits in the middle of all that lie near him.</summary>
    [Fact]
    public void One_stamp_of_Grumps_does_one_form_and_no_gold_leads_out_of_it_onto_another()
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, 100007, BossActs.Acts, from: 12);
        var (trick, steps, before, forms) = (boss.Unit.Get<BossTrick>()!, new List<int>(), 0, new List<Vector2>());
        for (var until = Time.Now + 40; steps.Count < 3 && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            // The places are remembered beyond the goals, because they are needed while the stamp
            // is shown. Without a stamp he is set 45 % of the way from the first form to its
            // nearest neighbour: with 4 between them, 1.8 from one and 2.2 from the other.
            if (BossMark.Shown.FindAll(static mark => mark.IsGoal) is { Count: > 1 } gold) forms = gold.ConvertAll(static mark => mark.Place);
            // Once it is no longer new he is set 6 below its middle, which takes him out before it
            // comes down.
            var stamp = BossMark.Shown.Find(static mark => !mark.IsGoal);
            // The way out may not end closer than 1 to any form, or leaving one would mean
            // standing on the next.
            if (stamp?.Exit is { } exit) Assert.DoesNotContain(forms, form => Vector2.Distance(form, exit) < 1);
            // as near to a second one as he can be on the first
            hero.UnitTransform.Position = stamp != null && !stamp.IsNew(.5f) ? stamp.Place + new Vector2(0, -6) : stamp == null && forms.Count > 1 ? Vector2.Lerp(forms[0], forms.Skip(1).MinBy(form => Vector2.Distance(form, forms[0])), .45f) : hero.UnitTransform.Position;
            // Notes by how much the count has grown in this step. A stamp that did two forms at
            // once would give a 2 here.
            if (trick.Step > before) steps.Add(trick.Step - before);
            before = trick.Step;
        }
        Assert.NotEmpty(steps);
        Assert.All(steps, static done => Assert.Equal(1, done));
    }

    /// <summary>The first map's players read it again and again.</summary>
    [Fact]
    public void Grump_never_offers_the_same_choice_twice_and_the_second_time_the_hero_stamps_a_form_or_light()
    {
        using var battle = Night();
        Rob(battle, .3f);
        // A grid from -30 to 30 in both directions is put in place of the current one, before the
        // boss comes.
        PathGrid.Current = new(Rect.Between(new(-30), new(30)));
        var (hero, boss) = InAct(battle, 100007, 1, from: 11);
        var (acts, choices, before) = (boss.Unit.Get<BossActs>()!, new List<string>(), new HashSet<BossMark>());
        for (var (step, until) = (0, Time.Now + 150); acts.Act < BossActs.Acts && Time.Now < until; step++)
        {
            // Five blows a second, each of five times his health, drive him on from act to act.
            if (step % 12 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth * 5, boss);
            hero.ResetHealth();
            var trick = boss.Unit.Get<BossTrick>()!;
            var gold = BossMark.Shown.FindAll(mark => trick.IsPlaying && mark.IsGoal);
            // A pair is noted only if its marks differ from those remembered, so it counts once
            // however long it stays.
            if (gold.Count == 2 && !before.SetEquals(gold)) choices.Add(string.Join(" ", gold.Select(static mark => mark.Object.Name)));
            // With a single goal left the memory is kept: if the other one shows again, the same
            // pair isn't taken for a new choice. With none it is emptied.
            if (gold.Count != 1) before = [.. gold];
            var at = hero.UnitTransform.Position;
            // He takes the first goal of the list whenever there is one, and otherwise does what
            // Answer says.
            Joystick.Stick = ((gold is [var one, ..] ? one.Place : Answer(at, on: 1)) - at).UpTo(1);
            Host.Step();
        }
        Joystick.Stick = default;
        // Compares names and order, so both a third choice and a repeated first one would fail.
        Assert.Equal(["boss_himself boss_onlookers", "boss_pays boss_pays"], choices);
        Assert.Equal(2, acts.Asked.All);
    }

    /// <summary>Both are seen from the beginning, and neither lies on the way to the other.</summary>
    [Theory, InlineData(100007, 0, true), InlineData(100007, 0, false), InlineData(100009, 100010, true), InlineData(100009, 100010, false)]
    public void Who_passes_a_ring_on_to_a_boss_gets_no_other_one_and_his_people_let_go_of_light(int id, int twin, bool isHis)
    {
        using var battle = Night();
        Rob(battle, .3f);
        var fetched = 0;
        EventGamePlayManager.Listen(EventName.GamePlay.LightFetched, () => fetched++);
        // Two places are set for the twins, 2.5 to each side, and the single boss takes the left
        // one.
        var (hero, boss, found, rings, hadRing) = (BattleManager.mainHero!, Boss(battle, id, new(-2.5f, 16)).Stay(), 0, 0, false);
        if (twin > 0) Boss(battle, twin, new(2.5f, 16)).Stay();
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(.1f);
        // what comes before that is over, or he has asked for it twice
        for (var i = 0; i < 2; i++) boss.Unit.Get<BossActs>()!.Played(hasFound: twin == 0);
        // An aim of null means that he has not chosen yet, or that he has to get out of a ring
        // first.
        var (near, far, aim) = (0f, 0f, (Vector2?)null);
        for (var step = 0; step < 60 * 30 && (rings == 0 || BossTrick.IsAnyPlaying); step++)
        {
            var at = hero.UnitTransform.Position;
            // Sorted by distance from the hero, so the first is the near one and the second the
            // far one.
            BossMark[] goals = [.. BossMark.Shown.Where(static mark => mark.IsGoal).OrderBy(mark => Vector2.Distance(mark.Place, at))];
            // Chosen in the first step that shows both. The goal that is crowded stands for his
            // people, the other one for the boss: isHis picks the one for which IsCrowded is
            // false.
            if (goals.Length == 2 && aim == null) (near, far, aim) = (Vector2.Distance(at, goals[0].Place), Vector2.Distance(at, goals[1].Place), Array.Find(goals, mark => mark.IsCrowded != isHis)!.Place);
            // what goes with him never looks like what strikes him
            Assert.All(BossMark.Shown.Where(static mark => !mark.IsGoal), static mark => Assert.Equal(mark.IsTurning, mark.Carried != null));
            // A ring that stays in place is about to strike, so the aim is dropped and he follows
            // Answer out of it.
            if (BossMark.Shown.Exists(static mark => mark is { IsGoal: false, IsTurning: false })) aim = null;
            Joystick.Stick = ((aim ?? Answer(at, on: 1)) - at).UpTo(1);
            hero.ResetHealth();
            Host.Step();
            var hasRing = BossMark.Shown.Exists(static mark => !mark.IsGoal);
            // Counts when rings appear after a step without any. Two that overlap in time count as
            // one.
            if (hasRing && !hadRing) rings++;
            hadRing = hasRing;
        }
        Joystick.Stick = default;
        // Given to the boss, the ring is the only one and no light comes. Taken to his people, it
        // brings light once and is followed by a second ring. Neither way strikes the hero.
        Assert.Equal((0, isHis ? 1 : 2, isHis ? 0 : 1), (found, rings, fetched));
        // The nearer place is more than 3 away, so he is in neither at the start, and the other is
        // clearly farther.
        Assert.True(near > 3 && far > near + 1, $"{near}, {far}");
    }

    /// <summary>The last of his turns before the forms: he can't wait for his own.</summary>
    [Theory, InlineData(true, 2), InlineData(false, 1)]
    public void Grump_comes_for_his_stamp_himself_and_who_leads_him_among_his_people_brings_light_home_and_gets_another(bool isBold, int rings)
    {
        using var battle = Night();
        Rob(battle, .3f);
        var (hero, boss) = InAct(battle, 100007, 2, from: 10);
        var (trick, acts, found, seen, hadRing, hits) = (boss.Unit.Get<BossTrick>()!, boss.Unit.Get<BossActs>()!, 0, 0, false, false);
        // he has asked for the other twice
        for (var i = 0; i < 2; i++) acts.Played(hasFound: true);
        // Added after the earlier turns were marked as played, so that only what follows can
        // count.
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        for (var step = 0; step < 60 * 30 && (seen == 0 || trick.IsPlaying); step++)
        {
            var (at, heap) = (hero.UnitTransform.Position, BossMark.Shown.Find(static mark => mark.IsCrowded));
            // In a tight spot with nothing turning he gets out. Otherwise the bold hero goes to
            // the crowd, if there is one, and the other stays where he is.
            var there = BossMark.IsTight(at, .4f) && !BossMark.Shown.Exists(static mark => mark.IsTurning) ? Answer(at, on: 1) : isBold && heap != null ? heap.Place : at;
            Joystick.Stick = (there - at).UpTo(1);
            hero.ResetHealth();
            Host.Step();
            // Collected in each step, since it may be unset again before the loop ends.
            hits |= trick.isBackfired;
            var hasRing = BossMark.Shown.Exists(static mark => !mark.IsGoal);
            if (hasRing && !hadRing) seen++;
            hadRing = hasRing;
        }
        Joystick.Stick = default;
        // With the crowd in play a second ring follows, without it the first is the only one. In
        // both cases the stamp comes back on the boss at some time, and the hero isn't struck.
        Assert.Equal((0, rings, true), (found, seen, hits));
    }

    /// <summary>A short press, and the first one the wrong way.</summary>
    [Fact]
    public void Whoever_begins_to_leave_a_ring_gets_out_of_it()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, found) = (BattleManager.mainHero!, 0);
        Boss(battle, 100007, new(0, 15)).Stay();
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        hero.UnitTransform.Position = new(0, 10);
        // Waits for the first mark of any kind, which has to be alone; the same object is looked
        // for again below.
        for (var step = 0; step < 60 * 20 && BossMark.Shown.Count == 0; step++) Host.Step();
        var ring = Assert.Single(BossMark.Shown);
        battle.Run(1);
        // Direction and seconds of each press. They nearly cancel each other, .3 s one way and .2
        // s back, and then the stick is left alone for .7 s.
        foreach (var (way, seconds) in (ReadOnlySpan<(float, float)>)[(1, .3f), (-1, .2f), (0, .7f)])
        {
            Joystick.Stick = new(way, 0);
            battle.Run(seconds);
        }
        // He has to be outside while the ring is still shown. Asked later, this would also hold if
        // it had simply run out.
        Assert.True(BossMark.Shown.Contains(ring) && !ring.Covers(hero.UnitTransform.Position));
        // Time for the ring to end, so that a blow which came late would still be counted.
        battle.Run(2);
        Assert.Equal(0, found);
    }

    /// <summary>
    /// Runs for a minute in two halves. In the first the second boss is 27 away from the hero and
    /// may not play at all; in the second both are within 5 of him and have to take turns.
    /// </summary>
    [Fact]
    public void Of_two_bosses_one_asks_for_something_at_a_time_and_only_the_one_with_whom_the_hero_is()
    {
        using var battle = Night();
        CheatService.isCheatBossGuild = true;
        var (hero, places) = (BattleManager.mainHero!, new Vector2[] { new(0, 15), new(0, -15) });
        var bosses = new[] { Boss(battle, 100009, places[0]), Boss(battle, 100010, places[1]) };
        // Counts the steps in which each boss plays. It is replaced at half time, so that the last
        // check proves that both have played in the second half.
        var played = new int[2];
        for (var step = 0; step < 60 * 60; step++)
        {
            // Both are sent back to their places before each step, so that the distances don't
            // change by their walking.
            for (var i = 0; i < 2; i++) bosses[i].Observer.Emit(UnitEventName.Teleport, places[i]);
            // at last both are with him
            if (step == 60 * 30) (places[1], played) = (new(4, 15), new int[2]);
            hero.UnitTransform.Position = new(0, 12);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Host.Step();
            var on = Array.ConvertAll(bosses, static boss => boss.Unit.Get<BossTrick>()!.IsPlaying ? 1 : 0);
            // Holds in each step of both halves: two tricks at once would ask the hero for two
            // things.
            Assert.True(on.Sum() < 2);
            for (var i = 0; i < 2; i++) played[i] += on[i];
            if (step < 60 * 30) Assert.Equal(0, played[1]);
        }
        Assert.DoesNotContain(0, played);
    }

    /// <summary>Troops beside their road neither turn them nor win more than the first lamp's health.</summary>
    [Fact]
    public void While_the_hero_is_elsewhere_the_twins_walk_on_and_strike_the_keep()
    {
        using var battle = Night();
        var (hero, keep) = (BattleManager.mainHero!, BattleManager.mainBuilding!);
        var bosses = new[] { Boss(battle, 100009, new(-2.5f, 14)), Boss(battle, 100010, new(2.5f, 14)) };
        // They stand at the side of the road, with enough health to last.
        foreach (var x in (float[])[-6, 6]) battle.Troop(new(x, 10), stats: (RPGStatType.Health, Tough));
        for (var step = 0; step < 60 * 27; step++)
        {
            // Set again in each step, 28 below the twins' start, so that he is far from them all
            // the time.
            hero.UnitTransform.Position = new(0, -14);
            // 27 blows of a thirtieth make 90 % of their health. Unhindered, that would leave a
            // tenth, while the check below wants at least 66 % to be left.
            if (step % 60 == 0) foreach (var boss in bosses) BattleManager.TakeDamageRaw(boss.MaxHealth / 30, boss);
            Host.Step();
            Assert.DoesNotContain(bosses, static boss => boss.Unit.Get<BossTrick>()!.IsPlaying || boss.CurrentHealth < boss.MaxHealth * .66f);
        }
        Assert.True(keep.CurrentHealth < keep.MaxHealth);
    }

    /// <summary>
    /// Only the first twin is struck, while the hero follows Answer until both have fallen. On the
    /// way it notes in which acts a trick came back on a twin, when two rings were shown at once,
    /// and when each of them fell.
    /// </summary>
    [Fact]
    public void Twins_lose_their_lamps_together_and_each_strikes_the_other_in_every_act_and_both_at_once_only_at_half_of_their_health_and_at_last()
    {
        using var battle = Night();
        var (hero, found) = (BattleManager.mainHero!, 0);
        var bosses = new[] { Boss(battle, 100009, new(-2.5f, 16)), Boss(battle, 100010, new(2.5f, 16)) };
        foreach (var boss in bosses) boss.Stay();
        // Takes the hero's own base attack away, so that the blows dealt below and the tricks
        // decide how the fight goes.
        BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, battle));
        EventGamePlayManager.Listen(EventName.GamePlay.TrickFound, () => found++);
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(.1f);
        var acts = Array.ConvertAll(bosses, static boss => boss.Unit.Get<BossActs>()!);
        // A time of 0 in fell means that this twin still stands, and the loop below runs on as
        // long as one is left.
        var (fell, struck, met, crossed, began) = (new double[2], new bool[2], new HashSet<int>(), new HashSet<(int, bool)>(), Time.Now);
        // The event gives the id of the boss whose trick was answered. The act is noted only if
        // that trick came back on him, and being a set it holds each act once.
        EventGamePlayManager.Listen(EventName.GamePlay.TrickAnswered, id => { if (Array.Find(bosses, boss => boss.UnitId == id)!.Unit.Get<BossTrick>()!.isBackfired) met.Add(acts[0].Act); });
        for (var step = 0; fell.Contains(0) && Time.Now < began + 120; step++)
        {
            // only one of them is struck
            if (step % 12 == 0 && acts[0].Act < BossActs.Acts) BattleManager.TakeDamageRaw(bosses[0].MaxHealth * 5, bosses[0]);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Joystick.Stick = (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).UpTo(1);
            Host.Step();
            // Two rings at once are noted with the act and whether it is played again; many steps
            // of the same kind leave one entry.
            if (BossMark.Shown.Count(static mark => !mark.IsGoal) == 2) crossed.Add((acts[0].Act, acts[0].IsAgain));
            for (var i = 0; i < 2; i++)
            {
                // Has to happen to each of them in the last act, at any time of it.
                struck[i] |= acts[i].IsLast && bosses[i].Unit.Get<BossTrick>()!.isBackfired;
                if (fell[i] == 0 && BattleManager.IsDie(bosses[i])) fell[i] = Time.Now;
            }
            // As long as neither has fallen they have to be in the same act, though only one of
            // them is struck.
            if (fell.Sum() == 0) Assert.Equal(acts[0].Act, acts[1].Act);
        }
        Joystick.Stick = default;
        Assert.Equal([true, true], struck);
        // As many different acts as there are, so none went by without a twin being struck by a
        // trick.
        Assert.Equal(BossActs.Acts, met.Count);
        Assert.Equal([(2, true), (3, false)], crossed);
        Assert.Equal(0, found);
        // Both fall within a second of each other, and the whole fight takes between 40 and 80 s.
        Assert.InRange(Math.Abs(fell[0] - fell[1]), 0, 1);
        Assert.InRange(fell.Max() - began, 40, 80);
    }

    /// <summary>They stand outside: what is for them he throws over. To their stars he rides only where the gate is on his way.</summary>
    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void The_twins_send_nobody_through_the_gate_of_his_own_fence(int act)
    {
        var (battle, hero, gate) = BehindFence();
        // The battle comes out of a tuple, so it needs this to be disposed of at the end of the
        // test.
        using var _ = battle;
        // Points from the centre through the gate: (0, 1) if the gate lies above the centre, (0,
        // -1) if below.
        var outside = new Vector2(0, MathF.Sign(gate.Y - ModeService.CenterPoint.Y));
        // The index makes the ids 100009 and 100010. Both stand 5 outside of the gate, and the
        // hero is then set 4 inside of it.
        var bosses = new[] { -2.5f, 2.5f }.Select((x, i) => Boss(battle, 100009 + i, gate + 5 * outside + new Vector2(x, 0)).Stay()).ToArray();
        hero.UnitTransform.Position = gate - 4 * outside;
        battle.Run(.1f);
        var (trick, known) = (bosses[0].Unit.Get<BossActs>()!, new HashSet<Vector2>());
        if (act > 1) trick.Skip(act);
        for (var until = Time.Now + 40; Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            // Each place is judged once, from where the hero is when it is first seen. With the
            // fence in between only a toy or light is allowed, and only if the path is hardly
            // longer than the straight line: for 10 away it has to be shorter than 1.3 * 10 + 1.1
            // = 14.1.
            foreach (var mark in BossMark.Shown)
                if (mark.IsGoal && known.Add(mark.Place)) Assert.True(FenceLine.Before(hero.UnitTransform.Position, mark.Place) == null || (mark.Get<BossToy>() != null || mark.Object.Name == "boss_light") && PathGrid.Current!.Length(PathGrid.Current.NearestFree(hero.UnitTransform.Position), mark.Place) < 1.3f * Vector2.Distance(hero.UnitTransform.Position, mark.Place) + 1.1f, $"{mark.Object.Name} at {mark.Place - gate}, from {hero.UnitTransform.Position - gate}");
            Joystick.Stick = (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).UpTo(1);
        }
        Joystick.Stick = default;
        Assert.NotEmpty(known);
    }

    /// <summary>Nobody could ride so far before it comes.</summary>
    [Fact]
    public void A_twin_far_away_comes_for_the_ring_that_is_his()
    {
        using var battle = Night();
        // The hero will be 3 away from the first twin and 15 from the second, whose turn comes
        // next.
        var (hero, bosses) = (BattleManager.mainHero!, new[] { Boss(battle, 100009, new(0, 15)).Stay(), Boss(battle, 100010, new(0, -3)).Stay() });
        hero.UnitTransform.Position = new(0, 12);
        battle.Run(.1f);
        // the first was answered
        bosses[0].Unit.Get<BossActs>()!.Played(hasFound: false);
        for (var step = 0; step < 60 * 20 && !BossMark.Shown.Exists(static mark => mark.IsGoal); step++) Host.Step();
        // The hero isn't moved by the test, so a distance of 8 at most means that the twin has
        // come to him before the goal is shown.
        Assert.InRange(Vector2.Distance(hero.UnitTransform.Position, bosses[1].UnitTransform.Position), 0, 8);
    }

    /// <summary>Both in their last act, and the hero before them.</summary>
    static (HeroDataContainer Hero, EnemyDataContainer[] Bosses) TwinsAtLast(Battle battle)
    {
        var (hero, bosses) = (BattleManager.mainHero!, new[] { Boss(battle, 100009, new(-2.5f, 16)), Boss(battle, 100010, new(2.5f, 16)) });
        foreach (var boss in bosses) boss.Stay();
        BattleManager.BonusStats(hero, RPGStatType.Attack, new(RPGStatModType.BasePercent, -1, battle));
        hero.UnitTransform.Position = new(0, 11);
        battle.Run(.1f);
        // Asked of one twin only, since they change their acts together. It needs the short run
        // before it, and callers that want other places for the twins move them afterwards.
        bosses[0].Unit.Get<BossActs>()!.Skip(BossActs.Acts);
        return (hero, bosses);
    }

    /// <summary>
    /// The name from the texts, as it is filled into the lines about shields and guards.
    /// </summary>
    static string NameOf(EnemyDataContainer boss) => Texts.Get("unit", $"unit_{boss.UnitId}");

    /// <summary>Also between two rings, behind their shields, and while one of them sees stars.</summary>
    [Theory, InlineData(0, 0), InlineData(.03f, .03f), InlineData(0, .03f)]
    public void Whoever_fights_the_twins_at_last_always_reads_or_sees_what_to_do_and_with_whom(float tick, float tock)
    {
        using var battle = Night();
        var (hero, bosses) = TwinsAtLast(battle);
        // silent is the length of the current stretch without any hint, in steps, and longest the
        // worst of them so far.
        var (silent, longest, sent) = (0, 0, new HashSet<int>());
        // first they say good evening
        for (var until = Time.Now + 10; !BossTrick.IsAnyPlaying && Time.Now < until; Host.Step()) { }
        for (var step = 0; step < 60 * 90 && !bosses.Any(BattleManager.IsDie); step++)
        {
            // The shares are paired with the twins in order. A share of .03 is dealt five times a
            // second, which makes 15 % of the full health; a share of 0 leaves that twin unhurt.
            if (step % 12 == 0) foreach (var (boss, part) in bosses.Zip([tick, tock])) BattleManager.TakeDamageRaw(boss.MaxHealth * part, boss);
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            // he rides nowhere before he has read where
            Joystick.Stick = BossWords.IsSeen && BossMark.Shown.TrueForAll(static mark => mark.IsGoal || mark.IsTurning) ? default : (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).UpTo(1);
            Host.Step();
            // Words, marks or a trick that is on each end the stretch. It may last for 30 steps at
            // most, which is half a second.
            silent = BossWords.Now == "" && BossMark.Shown.Count == 0 && !BossTrick.IsAnyOn ? silent + 1 : 0;
            longest = Math.Max(longest, silent);
            foreach (var boss in bosses)
                if (!bosses.Any(static one => one.Unit.Get<BossTrick>()!.IsAwaited) && BossWords.Now.EndsWith(Texts.Get("battle", $"take_{boss.UnitId}"), StringComparison.Ordinal))
                {
                    // Reached only if the words end by naming this twin and no trick is awaited.
                    // Then one visible goal has to be there, and it has to lie nearer to him than
                    // to the other.
                    sent.Add(boss.UnitId);
                    var gold = Assert.Single(BossMark.Shown, static mark => mark is { IsGoal: true, IsHidden: false });
                    Assert.Equal(boss, bosses.MinBy(one => Vector2.Distance(one.UnitTransform.Position, gold.Place)));
                }
        }
        Joystick.Stick = default;
        Assert.Contains(bosses, BattleManager.IsDie);
        // Shows that the check of names and places was made at all.
        Assert.NotEmpty(sent);
        Assert.InRange(longest, 0, 30);
    }

    /// <summary>Each further way is shorter. Who helps the hero while he is on his way stops that clock, and not one more.</summary>
    [Theory, InlineData(0, false, 2), InlineData(1, false, 3), InlineData(3, false, 3), InlineData(0, true, 1)]
    public void At_last_two_clocks_are_carried_to_the_twins_or_three_with_any_number_of_ruins_and_then_both_ring(int ruins, bool isHelped, int carried)
    {
        using var battle = Battle.Start();
        foreach (var kind in (ReadOnlySpan<int>)[33001, 33002, 32002]) battle.Build(kind);
        battle.GoNight();
        var (hero, bosses) = (BattleManager.mainHero!, new[] { Boss(battle, 100009, new(-2.5f, 16)), Boss(battle, 100010, new(2.5f, 16)) });
        foreach (var boss in bosses) boss.Stay();
        hero.UnitTransform.Position = new(0, 11);
        battle.Run(.1f);
        // The list is made before the first house falls, because what falls no longer fits the
        // filter. The castle is spared, as its end would end the battle.
        foreach (var house in BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && !one.Is(UnitTag.Castle)).Take(ruins).ToList()) house.HealthChange(float.MinValue);
        bosses[0].Unit.Get<BossActs>()!.Skip(BossActs.Acts);
        var (ways, isOn, crossed) = (new List<float>(), false, false);
        for (var until = Time.Now + 90; !bosses.Any(BattleManager.IsDie) && Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            var rings = BossMark.Shown.FindAll(static mark => !mark.IsGoal);
            crossed |= rings.Count == 2;
            // isOn holds from the first step of a carried ring until no ring is left, so that each
            // one is counted once.
            if (rings.Count == 0) isOn = false;
            // Exactly one ring, which is turning, together with a goal: he is on his way with a
            // clock.
            if (!isOn && rings is [{ IsTurning: true }] && BossMark.Shown.Find(static mark => mark.IsGoal) is { } goal)
            {
                isOn = true;
                // The straight way that lies before him as he sets out, for the comparison at the
                // end.
                ways.Add(Vector2.Distance(goal.Place, hero.UnitTransform.Position));
                // Helps once, during the second carry. That one is begun but not brought to its
                // end, which is why one is taken off the count below.
                if (isHelped && ways.Count == 2) bosses.Select(static boss => boss.Unit.Get<BossTrick>()!).Single(static trick => trick.IsPlaying).Help();
            }
            Joystick.Stick = (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).UpTo(1);
        }
        Joystick.Stick = default;
        Assert.Equal((carried, true, true), (ways.Count - (isHelped ? 1 : 0), crossed, bosses.Any(BattleManager.IsDie)));
        // Each later way is compared with the first: if that was 9, none of the others may be
        // longer than 8.
        Assert.All(ways.Skip(1), way => Assert.InRange(way, 0, ways[0] - 1));
    }

    /// <summary>Something else keeps them for long before their last act.</summary>
    [Fact]
    public void Who_brings_the_twins_their_clocks_at_once_waits_for_nothing_and_loses_no_light()
    {
        using var battle = Night();
        var (hero, bosses) = TwinsAtLast(battle);
        // Both tricks are put off for 8 s, and began is set to when that rest is over.
        foreach (var boss in bosses) boss.Unit.Get<BossTrick>()!.Rest(8);
        var (began, sips) = (Time.Now + 8, 0);
        // Light drunk while no trick is playing doesn't count, since it isn't lost to the clocks.
        EventGamePlayManager.Listen(EventName.GamePlay.LightDrunk, () => sips += BossTrick.IsAnyPlaying ? 1 : 0);
        while (Time.Now < began + 40 && !bosses.Any(BattleManager.IsDie))
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            Joystick.Stick = (Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position).UpTo(1);
            Host.Step();
        }
        Joystick.Stick = default;
        Assert.Equal(0, sips);
        // Counted from the end of the rest. From the call of Rest on this makes 16 to 30 s.
        Assert.InRange(Time.Now - began, 8, 22);
    }

    /// <summary>Else his blows do nothing, and nobody says why.</summary>
    [Fact]
    public void At_the_first_shield_of_the_twins_one_reads_what_breaks_it()
    {
        using var battle = Night();
        var bosses = new[] { Boss(battle, 100009, new(-2.5f, 16)).Stay(), Boss(battle, 100010, new(2.5f, 16)).Stay() };
        BattleManager.mainHero!.UnitTransform.Position = new(0, 12);
        // Either twin's line will do, since the shield may be named for the one or the other.
        string[] why = [.. bosses.Select(static boss => Texts.Get("battle", "twin_shield", NameOf(boss)))];
        var read = 0;
        for (var step = 0; step < 60 * 15; step++)
        {
            // A tenth of his health five times a second, on the first twin only, and not by the
            // hero.
            if (step % 12 == 0) BattleManager.TakeDamageRaw(bosses[0].MaxHealth * .1f, bosses[0]);
            BattleManager.mainHero.ResetHealth();
            Host.Step();
            if (why.Contains(BossWords.Now)) read++;
        }
        // Counted in steps: the line has to be readable for a second at least and may not stay for
        // more than six in all.
        Assert.InRange(read, 60, 60 * 6);
    }

    /// <summary>
    /// Both twins first take a blow of their full health and get 2.2 s. Then the hero's small blows
    /// go on for 8 s, and the steps in which the line stands there are noted.
    /// </summary>
    [Fact]
    public void Who_strikes_a_guarded_twin_reads_it_at_once_and_once()
    {
        using var battle = Night();
        var (hero, bosses) = TwinsAtLast(battle);
        foreach (var boss in bosses) BattleManager.TakeDamageRaw(boss.MaxHealth, boss);
        battle.Run(2.2f);
        // what he reads before his first clock may still stand there
        BossWords.Hush();
        var guarded = Texts.Get("battle", "twin_guarded", NameOf(bosses[0]));
        List<int> read = [];
        for (var step = 0; step < 60 * 8; step++)
        {
            // The hero is passed as the one who strikes, unlike for the other blows in these
            // tests. A damage of 1 keeps the blows from deciding anything.
            if (step % 30 == 0) BattleManager.TakeDamageRaw(1, bosses[0], attackUnitBattleInterface: hero);
            Host.Step();
            if (BossWords.Now.StartsWith(guarded, StringComparison.Ordinal)) read.Add(step);
        }
        // The blow of step 0 has to be answered within a tenth of a second. If the line never
        // came, the list would be empty and the index would throw.
        Assert.InRange(read[0], 0, 6);
        // Blows fall until step 450, but the line has to be gone after step 150 at the latest: it
        // lasts for at least a second and isn't started again by later blows.
        Assert.InRange(read[^1], 60, 150);
    }

    /// <summary>
    /// Both tricks are helped on until one step is left. Then the hero stands between the twins
    /// only as long as there is no ring, and moves aside as soon as one is shown.
    /// </summary>
    [Fact]
    public void Who_is_not_between_the_twins_when_both_clocks_ring_reads_that()
    {
        using var battle = Night();
        var (hero, bosses) = TwinsAtLast(battle);
        // each has got all but his last one
        foreach (var trick in bosses.Select(static boss => boss.Unit.Get<BossTrick>()!))
            while (trick.Step < trick.Steps - 1) trick.Help();
        var (missed, isMissed) = (Texts.Get("battle", "ring_missed_both"), false);
        for (var step = 0; step < 60 * 20 && !isMissed; step++)
        {
            // At x = 0 he is in the middle between the twins at -2.5 and 2.5; at x = 5 he is
            // beyond the right one.
            hero.UnitTransform.Position = new(BossMark.Shown.Exists(static mark => !mark.IsGoal) ? 5 : 0, 9);
            Host.Step();
            isMissed = BossWords.Now.Contains(missed, StringComparison.Ordinal);
        }
        Assert.True(isMissed);
    }

    /// <summary>Wherever they stand, there is room for him between them. One alarm is stopped for both, and the farewell of one is answered by the other. Who never stands still there has come all the same.</summary>
    [Theory, InlineData(5, 0), InlineData(9, 0), InlineData(0, 5), InlineData(5, 0, true)]
    public void The_last_clocks_of_the_twins_ring_at_once_and_then_both_go_to_bed(float x, float y, bool fidgets = false)
    {
        using var battle = Night();
        var (hero, bosses) = TwinsAtLast(battle);
        bosses[1].UnitTransform.Position = bosses[0].UnitTransform.Position + new Vector2(x, y);
        // Both farewells have to be read together, one below the other, in the order of the twins.
        var farewell = string.Join('\n', bosses.Select(static boss => Texts.Get("chatting", $"bye_{boss.UnitId}")));
        var (crossed, heard, alarms) = (false, 0, 0);
        for (var step = 0; step < 60 * 60 && heard < 60; step++)
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            var way = Answer(hero.UnitTransform.Position, on: 1) - hero.UnitTransform.Position;
            // Once he is within .5 of a lone goal, the fidgeting hero pushes left and right in
            // turns of 12 steps: -1 for steps 0 to 11, 1 for 12 to 23.
            Joystick.Stick = fidgets && way.Length() < .5f && BossMark.Shown is [{ IsGoal: true }] ? new(step / 12 % 2 * 2 - 1, 0) : way.UpTo(1);
            Host.Step();
            var rings = BossMark.Shown.FindAll(static mark => !mark.IsGoal);
            // It is enough that he was inside both rings in a single step.
            crossed |= rings.Count(mark => mark.Covers(hero.UnitTransform.Position)) == 2;
            // who stands in them sees gold in one place then, outside of both
            if (rings.Count == 2 && rings.Exists(ring => ring.Covers(hero.UnitTransform.Position, -.8f)))
            {
                // Visible goals give their place and other marks their way out, if they have one;
                // OfType drops the nulls. All have to name the very same point, or he would be
                // sent to two places.
                var gold = Assert.Single(BossMark.Shown.Select(static mark => mark.IsGoal && !mark.IsHidden ? mark.Place : mark.Exit).OfType<Vector2>().Distinct());
                // The margin of .8 makes sure that the gold is well outside of each ring and not
                // at its edge.
                Assert.DoesNotContain(rings, ring => ring.Covers(gold, .8f));
            }
            // Counts steps, not times: the loop ends when the farewell has been there for a
            // second.
            if (BossWords.Now.Contains(farewell, StringComparison.Ordinal)) heard++;
            // The most marks seen in one step after both are beaten. It has to be exactly 1, so
            // none at all would fail as well.
            if (bosses.All(static boss => boss.Unit.Get<BossActs>() is { IsBeaten: true })) alarms = Math.Max(alarms, BossMark.Shown.Count);
        }
        Joystick.Stick = default;
        Assert.Equal((true, 60, 1), (crossed, heard, alarms));
    }
}

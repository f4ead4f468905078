/*
 * Fights bosses in whole simulated battles and checks the marks they lay, read from BossMark.Shown
 * after each step. A test starts a Battle, lets night fall, sets down hero and boss with the
 * helpers Boss, Rob and Answer, and then loops: steer by Joystick.Stick, call Host.Step, look at
 * the marks. Loops written as 60 * n count steps, at 60 to a second. Joystick, Screen,
 * CheatService and BossMark.Shown are static, so they are shared by whatever runs in the process.
 * Two of the tests gather their faults as texts and assert at the end, so that one run names all
 * it has found.
 */
namespace Lanternhold.Tests;

/// <summary>Where a boss sends the hero, or lays something for him, in a hold where everything is built.</summary>
public sealed class GoldenPlacesTests : AnyBoss
{
    /// <summary>So far around its middle a place has to be free, at most, and steps for which the picture may hide it.</summary>
    const float free = .8f;
    /// <summary>
    /// Steps in which the place is looked at and seen, or in which it is new, set the count back to
    /// 0.
    /// </summary>
    const int hidden = 60;

    /// <summary>One of two pays in light. Whoever stands where he is and reads has time for the farther one.</summary>
    [Theory, InlineData(101005, 100007, 8), InlineData(102005, 100002, 5), InlineData(103005, 100008, 8), InlineData(104005, 100003, 8), InlineData(105005, 100001, 8), InlineData(106005, 100004, 8), InlineData(106005, 100009, 8)]
    public void A_choice_begins_with_the_hero_in_neither_place_and_waits_until_he_has_read_it_and_ridden(int stage, int id, float from)
    {
        // Seconds granted on top of the ride. With 6 to go at a speed of 4, a place has to wait
        // for 6 / 4 + 1.5 = 3 s.
        const float reads = 1.5f;
        using var battle = Battle.Start(stage, land: true);
        Town.Grow(3);
        battle.GoNight();
        Rob(battle, .4f);
        var (hero, ground, keep) = (BattleManager.mainHero!, PathGrid.Current!, BattleManager.mainBuilding!);
        hero.UnitTransform.Position = ground.NearestFree(keep.UnitTransform.Position + new Vector2(0, from));
        // The boss stands 6 beyond the hero, seen from the keep: from = 8 gives 14. CopySign keeps
        // him on the hero's side for a negative value too, where -5 would give -11.
        var boss = Boss(battle, id, ground.NearestFree(keep.UnitTransform.Position + new Vector2(0, from + MathF.CopySign(6, from))));
        // One of a pair is fought together with his partner; for an id without one TwinOf gives
        // nothing above 0.
        if (BossActs.TwinOf(id) is > 0 and var twin) Boss(battle, twin, ground.NearestFree(boss.UnitTransform.Position + new Vector2(2, 1)));
        battle.Run(.1f);
        var (acts, choice, began, before, choices, faults) = (boss.Unit.Get<BossActs>()!, new List<BossMark>(), 0d, 0, 0, new List<string>());
        // it stays where it is: rides after what rolls away are no part of this
        acts.toy = "GamePlay/VFX/VFX_ability/boss_weak";
        // The run is over once the last act begins. The step limit of 150 s ends it for a boss who
        // doesn't get there.
        for (var step = 0; step < 60 * 150 && acts.Act < BossActs.Acts; step++)
        {
            hero.ResetHealth();
            // Only what is missing up to 60 % is added, so the battle goes on with a damaged keep:
            // at 500 of 1000 it gains 100, at 700 nothing.
            if (keep.CurrentHealth < .6f * keep.MaxHealth) keep.HealthChange(.6f * keep.MaxHealth - keep.CurrentHealth);
            // The acts have to pass without the hero's own blows, so the boss is struck for his
            // whole health about every 6.7 s.
            if (step % 400 == 0) BattleManager.TakeDamageRaw(boss.MaxHealth, boss);
            var at = hero.UnitTransform.Position;
            // While a choice is open the hero stands still. Otherwise he would ride to one of the
            // places, and the way measured when it ends would not be the one he had when it began.
            Joystick.Stick = choice.Count > 0 ? default : (Answer(at) - at).UpTo(1);
            Host.Step();
            if (choice.Exists(static mark => mark.IsOver))
            {
                // The way counts to the edge of the farther place. With middles 5 and 9 away,
                // radii of 1 and a speed of 4, the ride takes 8 / 4 = 2 s, and both have to wait
                // for 3.5 s.
                var (waits, rides) = (SkillClock.Now - began, choice.Max(mark => Vector2.Distance(at, mark.Place) - mark.Radius) / hero.GetStat(RPGStatType.MoveSpeed));
                if (waits < rides + reads) faults.Add($"Act {acts.Act}: {choice[0].Object.Name} and {choice[1].Object.Name} wait for {waits:0.0} of {rides + reads:0.0} s");
                choice.Clear();
            }
            var places = BossMark.Shown.FindAll(static mark => mark.IsGoal && mark.Get<BossToy>() == null && mark.Object.Name != "boss_light");
            // A choice begins in the step in which the places become two or more, and only if the
            // words at one of them start with a plus. Without the look at the step before, a
            // choice that stays for seconds would begin anew in each step.
            if (before < 2 && places.Count > 1 && places.Exists(static mark => mark.Object.GetBelow<WordsView>()?.text.StartsWith('+') == true))
            {
                choices++;
                began = SkillClock.Now;
                choice.AddRange(places);
                if (places.Find(static mark => mark.IsTaken) is { } below) faults.Add($"Act {acts.Act}: he stands in {below.Object.Name}");
            }
            before = places.Count;
        }
        Joystick.Stick = default;
        Assert.True(faults.Count == 0, string.Join("; ", faults));
        // Without this a battle that offers no choice at all would pass, since it has no faults
        // either.
        Assert.True(choices > 0, $"none until act {acts.Act}, {Time.Now:0}");
    }

    /// <summary>Who stands there misses all of it, and what is laid next lies in the same places.</summary>
    [Fact]
    public void No_new_golden_place_is_crossed_out()
    {
        using var battle = Battle.Start(104005, land: true);
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var (hero, keep, crossed, wrong) = (BattleManager.mainHero!, BattleManager.mainBuilding!.UnitTransform.Position, 0, 0);
        hero.UnitTransform.Position = keep - new Vector2(0, 4);
        Boss(battle, 100003, keep - new Vector2(4, 14)).Stay();
        for (var until = Time.Now + 45; Time.Now < until; Host.Step())
        {
            hero.ResetHealth();
            var crosses = Scenes.FindAll<CrossedOut>().Where(static cross => cross.Object.ActiveInHierarchy).ToList();
            // Both sums grow in each step, so one cross that is shown for 100 steps adds 100. This
            // one only proves that there was something to compare.
            crossed += crosses.Count;
            // A cross is wrong if it lies inside the radius of a goal that is still open. Goals
            // that are over may be crossed out.
            wrong += crosses.Count(static cross => BossMark.Shown.Exists(mark => mark is { IsGoal: true, IsOver: false } && Vector2.Distance(mark.Place, cross.Object.Position) < mark.Radius));
        }
        Assert.Equal((true, 0), (crossed > 0, wrong));
    }

    /// <summary>
    /// Each case plays a new battle for three sides of the keep and for each act, in a wide or a
    /// tall window. A goal or shelter is judged by Fault once, when it is first seen away from the
    /// hero; after that only the nearest one is watched for being hidden.
    /// </summary>
    [Theory]
    [InlineData(102005, 100002, 1280, 720), InlineData(103005, 100008, 1280, 720), InlineData(104005, 100003, 1280, 720)]
    [InlineData(105005, 100001, 1280, 720), InlineData(106005, 100004, 1280, 720), InlineData(106005, 100009, 1280, 720)]
    [InlineData(102005, 100002, 540, 960), InlineData(103005, 100008, 540, 960), InlineData(104005, 100003, 540, 960)]
    [InlineData(105005, 100001, 540, 960), InlineData(106005, 100004, 540, 960), InlineData(106005, 100009, 540, 960)]
    public void Where_a_boss_sends_the_hero_he_can_go_at_once(int stage, int id, int width, int height)
    {
        // The size has to be set before the battles, because what the camera sees and where the
        // controls lie depend on it.
        Screen.Resize(new(width, height));
        var (laid, faults) = (0, new List<string>());
        foreach (var side in (ReadOnlySpan<Vector2>)[new(0, -5), new(6, 2), new(0, 8)])
            for (var act = 1; act <= BossActs.Acts; act++)
            {
                using var battle = Battle.Start(stage, land: true);
                Town.Grow(4);
                battle.GoNight();
                CheatService.isCheatBossGuild = true;
                var (hero, ground, keep) = (BattleManager.mainHero!, PathGrid.Current!, BattleManager.mainBuilding!.UnitTransform.Position);
                hero.UnitTransform.Position = ground.NearestFree(keep + side);
                // On the same line from the keep, but farther out: for the side (0, -5) the boss
                // comes to (0, -9), for (6, 2) to (10.8, 3.6).
                var boss = Boss(battle, id, ground.NearestFree(keep + 1.8f * side));
                if (BossActs.TwinOf(id) is > 0 and var twin) Boss(battle, twin, ground.NearestFree(boss.UnitTransform.Position + new Vector2(2, 1)));
                battle.Run(2);
                if (act > 1) boss.Unit.Get<BossActs>()!.Skip(act);
                // The keys of known are the marks that were judged or that the hero has been in,
                // and the values are the steps for which one was hidden.
                var (room, controls, known) = (Scenes.Find<HudRoom>()!, new List<Rect>(), new Dictionary<BossMark, int>());
                for (var step = 0; step < 60 * 25 && !BattleManager.IsDie(boss); step++)
                {
                    hero.ResetHealth();
                    BattleManager.mainBuilding!.ResetHealth();
                    // Taken before the step, so that a mark laid during it is judged from where
                    // the hero was when it came.
                    var from = hero.UnitTransform.Position;
                    Joystick.Stick = (Answer(from) - from).UpTo(1);
                    Host.Step();
                    // A mark that is over is forgotten, so the same object is judged anew, with a
                    // fresh count, if it is shown once more.
                    foreach (var gone in known.Keys.Where(static mark => mark.IsOver).ToArray()) known.Remove(gone);
                    // one that was laid below him he has been to, wherever he squeezes in afterwards
                    foreach (var below in BossMark.Shown.Where(mark => Wide(mark) > 0 && Vector2.Distance(from, mark.Place) <= Wide(mark))) known.TryAdd(below, 0);
                    // what the boss himself stands on is where he is, and his good night at his feet
                    var marks = BossMark.Shown.FindAll(mark => Wide(mark) > 0 && !mark.IsHidden && mark.Object.Name != "boss_good_night" && Vector2.Distance(from, mark.Place) > Wide(mark) && Vector2.Distance(boss.UnitTransform.Position, mark.Place) > .5f);
                    foreach (var mark in marks)
                    {
                        // TryAdd succeeds only for a mark not yet known, which makes this branch
                        // run once for each.
                        if (known.TryAdd(mark, 0))
                        {
                            laid++;
                            if (Fault(mark, from) is { } fault) faults.Add($"Act {act}, from {from}: {mark.Object.Name} at {mark.Place} {fault}");
                        }
                        else if (mark == marks.MinBy(other => Vector2.Distance(from, other.Place)) && Vector2.Distance(from, mark.Place) < 9)
                        {
                            // Only the nearest place is watched, and only closer than 9: farther
                            // ones may well be out of the picture until he rides there.
                            room.Collect(controls);
                            var at = Camera.ToWindow(mark.Place);
                            // Out of the picture and under a control count alike. One step in
                            // which it can be seen starts the count again.
                            known[mark] = !Camera.Sees(mark.Place) || controls.Exists(control => control.Contains(at)) ? known[mark] + 1 : 0;
                            // The count goes on rising, and comparing with == reports the mark
                            // only as it reaches the limit.
                            if (known[mark] == hidden) faults.Add($"Act {act}, from {from}: {mark.Object.Name} at {mark.Place} is hidden");
                        }
                    }
                }
                Joystick.Stick = default;

                // Gives the first reason that applies, or null if the place is good. It uses the
                // grid, keep and boss of the battle being played.
                string? Fault(BossMark mark, Vector2 from)
                {
                    var (place, houses) = (mark.Place, new List<Collider>());
                    // Small places are searched a little inside their edge and large ones no
                    // farther than the limit: a radius of .7 gives .5, a radius of 1.5 gives .8.
                    Physics.OverlapCircle(place, Math.Min(Wide(mark) - .2f, free), 1 << GameConstant.Faction.Layer.Building, houses);
                    // below a tower it is calm in a storm
                    if (houses.Exists(house => house.Unit() is { } unit && !unit.Is(UnitTag.Wall) && !(mark.Safe > 0 && unit.Is(UnitTag.Tower)))) return "lies against a house";
                    // Measured from the keep's position: 3 above and 1 aside is refused, 6 above
                    // is not.
                    if (place - keep is { Y: > 0 and < 5.4f, X: > -2.6f and < 2.6f }) return "lies behind the keep";
                    // Two goals may touch but not overlap: with radii of 1 and 1.5 their middles
                    // have to be at least 2.5 apart.
                    if (mark.IsGoal && BossMark.Shown.Exists(other => other != mark && other is { IsGoal: true, IsHidden: false } && Vector2.Distance(place, other.Place) < mark.Radius + other.Radius)) return "lies on another";
                    // to there a twin has leapt for it
                    if (mark.Object.Name is "boss_twin" or "boss_between" && !Camera.Sees(place)) return "lies out of the picture";
                    // sheep graze where they were before the hero rode on
                    return !ground.IsFree(place) || id != 100004 && IsFar(place) && !IsFar(boss.UnitTransform.Position) ? "can't be reached" : null;

                    // Compares the way on the grid with the straight line. For a place 5 away a
                    // path of up to 1.4 * 5 + 1 = 8 is near enough. A long detour is a fault only
                    // if the boss himself can be reached without one.
                    bool IsFar(Vector2 to) => ground.Length(ground.NearestFree(from), ground.NearestFree(to)) > 1.4f * Vector2.Distance(from, to) + 1;
                }
            }
        // Counted over all sides and acts of the case, so that a boss who hardly lays anything
        // can't pass unnoticed.
        Assert.True(laid > 5);
        Assert.True(faults.Count == 0, string.Join("; ", faults));

        // The size that matters to the hero: the radius of a goal, or the calm part of any other
        // mark. The callers pass over marks for which this is 0, because he isn't sent there.
        static float Wide(BossMark mark) => mark.IsGoal ? mark.Radius : mark.Safe;
    }
}

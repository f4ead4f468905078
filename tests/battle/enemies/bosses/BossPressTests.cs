/*
 * Fights bosses step by step from the player's side and checks where the hero ends up or what he
 * reads. The first test waits until the boss asks for something, puts the hero at a set distance,
 * presses one pixel and follows him for 120 steps. The others steer or place him before each step
 * and watch the marks and words that are shown. Host.Step and battle.Run move the game time on, so
 * whatever is set before them counts in that step.
 */
namespace Lanternhold.Tests;

/// <summary>What a press on a boss, or beside him, does for who is asked to go somewhere meanwhile.</summary>
public sealed class BossPressTests : AnyBoss
{
    const int fire = 100001, frost = 100003, count = 100004, grump = 100007;

    /// <summary>What goes on when the player presses.</summary>
    public enum When { Rests, Burns, StealsUp, StealsUpLate, HasSheep, HasSheepNear, HasSheepInStorm, IsInRing }

    /// <summary>Where the hero is two seconds later.</summary>
    public enum Then { Strikes, InGold, WithHim, Past, Out }

    /// <summary>Pressed so far from the feet of the boss: on his hat, his belly, his feet, or beside him.</summary>
    public static TheoryData<int, When, float, float, Then, bool> Cases
    {
        get
        {
            // Five spots, with eight rows for a short press and seven for a held one, make 75
            // cases. Only the resting boss has no held press.
            var all = new TheoryData<int, When, float, float, Then, bool>();
            foreach (var isHeld in (bool[])[false, true])
                foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(0, 2.6f), (0, 1), (0, 0), (1, .6f), (-1.3f, .6f)])
                {
                    if (!isHeld) all.Add(fire, When.Rests, x, y, Then.Strikes, isHeld);
                    all.Add(fire, When.Burns, x, y, Then.Past, isHeld);
                    all.Add(frost, When.StealsUp, x, y, Then.InGold, isHeld);
                    all.Add(frost, When.StealsUpLate, x, y, Then.InGold, isHeld);
                    all.Add(count, When.HasSheep, x, y, Then.WithHim, isHeld);
                    all.Add(count, When.HasSheepNear, x, y, Then.WithHim, isHeld);
                    all.Add(count, When.HasSheepInStorm, x, y, Then.WithHim, isHeld);
                    all.Add(grump, When.IsInRing, x, y, Then.Out, isHeld);
                }
            return all;
        }
    }

    [Theory, MemberData(nameof(Cases))]
    public void A_press_on_a_boss_leads_to_where_the_hero_is_wanted(int id, When when, float x, float y, Then then, bool isHeld)
    {
        using var battle = Battle.Start(player: static () => ItemService.Equip(1001));
        battle.GoNight();
        var act = when is When.Rests or When.Burns or When.IsInRing ? 1 : BossActs.Acts;
        var (hero, boss) = InAct(battle, id, act, from: id == grump ? 13 : 9);
        var (trick, him) = (boss.Unit.Get<BossTrick>()!, boss.UnitTransform.Position);
        if (when == When.Rests) trick.Rest(99);
        if (id == frost) for (var i = 0; i < 2; i++) trick.Help();
        // IsNow is asked before each step, so a resting boss needs none. The limit of 30 seconds
        // is checked inside, which turns a boss who never asks into a failure instead of an
        // endless loop.
        for (var until = Time.Now + 30; !IsNow(); Host.Step())
        {
            Assert.True(Time.Now < until, "never asked for");
            hero.ResetHealth();
            // he takes the sheep that lies there
            if (id == count && BossMark.Shown.Find(static mark => mark.IsGoal) is { } gold && gold.Place != boss.UnitTransform.Position) hero.UnitTransform.Position = gold.Place;
        }
        him = boss.UnitTransform.Position;
        var near = when switch { When.HasSheepNear => Flock.TakesOff + 1.6f, When.Burns => 4, When.StealsUpLate => 3, _ => 6 };
        if (when != When.IsInRing) hero.UnitTransform.Position = him - (id == count ? new Vector2(near, 0) : new(0, near));
        battle.Run(.1f);
        // The pixel is worked out once, so the finger stays at that point of the window even if
        // the boss or the view moves. Without a goal the place is null, and hasCome stays false.
        var (from, pixel, place) = (hero.UnitTransform.Position, Camera.ToWindow(him + new Vector2(x, y)), BossMark.Shown.Find(static mark => mark.IsGoal)?.Place);
        var (ring, reach) = (BossMark.Shown.Find(static mark => !mark.IsGoal), hero.GetStat(RPGStatType.AttackRange));
        var (hasCome, at) = (false, from);
        Input.Push(new(InputKind.PointerDown, pixel));
        for (var step = 0; step < 120; step++)
        {
            // A short press ends at step 5. A held one ends at step 110, ten steps before the
            // hero's place is judged.
            if (step == (isHeld ? 110 : 5)) Input.Push(new(InputKind.PointerUp, pixel));
            Host.Step();
            at = hero.UnitTransform.Position;
            // To have been there once is enough, wherever he is at the end. With HasSheepNear he
            // starts 1.6 beyond TakesOff and must come within 1 of it, so he has to ride at least
            // about .6.
            hasCome |= place is { } gold && Vector2.Distance(gold, at) < (then == Then.WithHim ? Flock.TakesOff + 1 : 1.4f);
        }
        // With a reach of 3, Strikes wants him between 1.5 and 3.5 from where the boss stood at
        // the press. The last arm is Out, whose cases have waited for a ring.
        var isThere = then switch
        {
            Then.Strikes => Vector2.Distance(at, him) is var far && far < reach + .5f && far > .5f * reach,
            Then.InGold or Then.WithHim => hasCome,
            Then.Past => Vector2.Distance(at, from) > 6,
            _ => !ring!.Covers(at),
        };
        Assert.True(isThere, $"from {from - him} to {at - him}, reach {reach}, gold {place - him}");

        bool IsNow() => when switch
        {
            When.Rests => true,
            When.Burns => BossMark.Shown.Exists(static mark => mark.IsFire),
            When.IsInRing => BossMark.Shown.Exists(mark => mark is { IsGoal: false, IsTurning: false } && mark.Covers(hero.UnitTransform.Position)),
            When.StealsUp or When.StealsUpLate => trick.Twisted == "steal_up" && BossMark.Shown.Exists(static mark => mark.IsGoal),
            _ => BossMark.Shown.Exists(mark => mark.IsGoal && mark.Place == boss.UnitTransform.Position) && (when != When.HasSheepInStorm || BossMark.Shown.Exists(static mark => !mark.IsGoal)),
        };
    }

    /// <summary>He gets no nearer, as somebody whom lightning sends around again and again.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void It_is_never_too_late_for_who_is_on_his_way_to_the_Count_with_a_sheep(bool isOnHisWay)
    {
        using var battle = Night();
        var (hero, boss) = InAct(battle, count, BossActs.Acts, from: 9);
        var (place, side, isLate) = ((Vector2?)null, 3f, false);
        for (var until = Time.Now + 50; Time.Now < until && !isLate; Host.Step())
        {
            hero.ResetHealth();
            var gold = BossMark.Shown.Find(static mark => mark.IsGoal)?.Place;
            if (place == null && gold == boss.UnitTransform.Position) place = boss.UnitTransform.Position - new Vector2(0, 9);
            if (BossMark.IsTight(hero.UnitTransform.Position)) side = -side;
            // The sum is taken before the ??, and a null place plus anything is null. So he is put
            // on the gold until place is set, and from then on 3 to one side of it.
            if ((place + new Vector2(side, 0) ?? gold) is { } at) hero.UnitTransform.Position = at;
            if (place != null && isOnHisWay) Joystick.RideTo(boss.UnitTransform.Position);
            isLate = BossWords.Now.Replace('\n', ' ').Contains(Texts.Get("battle", "too_late"));
        }
        // The first half fails a run in which the goal never came to the boss, and which would
        // otherwise pass as not late.
        Assert.Equal((true, !isOnHisWay), (place != null, isLate));
    }

    /// <summary>He moves as soon as a ring lies below him, and stops in it or rides on.</summary>
    [Theory, InlineData(false, "still_in_ring"), InlineData(true, "too_late")]
    public void Whom_a_ring_has_found_reads_why(bool ridesOn, string why)
    {
        using var battle = Night();
        var (hero, _) = InAct(battle, grump, 1, from: 9);
        var (home, words) = (hero.UnitTransform.Position, Texts.Get("battle", why));
        var isRead = false;
        for (var until = Time.Now + 40; Time.Now < until && !isRead; Host.Step())
        {
            hero.ResetHealth();
            hero.UnitTransform.Position = home;
            // Who rides on pushes for as long as the ring is there, who stops only while it is
            // new. His place is set back before each step, so neither gets out of it by this.
            Joystick.Stick = BossMark.Shown.Find(static mark => mark is { IsGoal: false, IsTurning: false }) is { } ring && (ridesOn || ring.IsNew(.5f)) ? Vector2.UnitX : default;
            isRead = BossWords.Now.Replace('\n', ' ').Contains(words);
        }
        Joystick.Stick = default;
        Assert.True(isRead);
    }

    /// <summary>The ring around him fills up until then, and nothing else is asked for.</summary>
    [Fact]
    public void Who_stands_and_waits_for_Grump_sees_that_it_counts_and_does_not_stand_for_long()
    {
        using var battle = Night();
        Rob(battle, .3f);
        var (hero, _) = InAct(battle, grump, 2, from: 9);
        var (began, took, filled) = (0d, 0d, 0f);
        for (var until = Time.Now + 120; Time.Now < until && took == 0; Host.Step())
        {
            hero.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            var at = hero.UnitTransform.Position;
            if (began == 0 && Scenes.Roots.Any(static one => one.ActiveSelf && one.Name == "boss_waits")) began = Time.Now;
            Joystick.Stick = began == 0 ? (Answer(at) - at).UpTo(1) : default;
            if (began == 0) continue;
            // The last ring seen gives the filling, and the first step without one gives the time.
            // If the wait never begins, took stays 0 and fails the range below.
            if (BossMark.Shown.Find(static mark => mark is { IsGoal: false, IsTurning: true }) is { } ring) filled = ring.Comes;
            else took = Time.Now - began;
        }
        Joystick.Stick = default;
        Assert.InRange(took, 1.5, 3);
        Assert.InRange(filled, .9f, 1);
    }
}

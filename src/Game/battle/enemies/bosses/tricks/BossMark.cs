namespace Lanternhold;

/// <summary>
/// Ground that a boss is about to strike: striped, with a rim like a barrier, in colours that nothing else has, and filling up until it happens.
/// It can be a circle, a lane, or a circle with a safe middle. Golden ones are places to go to.
/// </summary>
public sealed class BossMark : View
{
    const string template = "GamePlay/VFX/VFX_ability/boss_mark", burns = "GamePlay/VFX/VFX_ability/boss_burns", wanted = "GamePlay/VFX/VFX_ability/boss_goal";

    /// <summary>A place to which something is to be led.</summary>
    public const string There = "GamePlay/VFX/VFX_ability/boss_guests";

    const float large = 4, front = .7f;

    /// <summary>So high are the hands that throw it, and so thick is the thread that leads there.</summary>
    internal static readonly Vector2 Hand = new(0, .8f);
    const float thin = .1f;

    static readonly Tint gold = Tint.Parse("#FFE04A"), ice = Tint.Parse("#BFF6FF"), deep = Tint.Parse("#1747C9");

    /// <summary>Those that are on the ground now.</summary>
    public static readonly List<BossMark> Shown = [];

    /// <summary>Whoever stands there has to get out, also when he is sent somewhere.</summary>
    public static bool IsUnder(Vector2 place) => Shown.Exists(mark => !mark.IsGoal && mark.Covers(place));

    /// <summary>So far beyond its rim he stops who leaves one, and so far he looks for the way.</summary>
    const float beyond = .6f, longest = 8, stride = .25f;

    /// <summary>Nobody goes there by himself: it would lead him into one, or close to its rim.</summary>
    public static bool Bars(Vector2 from, Vector2 to) => Shown.Exists(mark => !mark.IsGoal && (mark.Covers(to, beyond) || mark.Covers((from + to) / 2, beyond)));

    /// <summary>The same, and he is wanted where he stands.</summary>
    public static bool Keeps(Vector2 hero, Vector2 to) => Bars(hero, to) || Shown.Exists(mark => mark is { IsTaken: true, IsFollowing: false } && Vector2.Distance(to, mark.Place) > mark.Radius);

    /// <summary>He stands where it is calm in a storm.</summary>
    public static bool IsSheltered => Shown.Exists(static mark => !mark.IsGoal && mark.Spares);

    /// <summary>One has just come, or is about to burst: so many seconds before and after that nothing else is asked for.</summary>
    public static bool IsAnyNew(float seconds) => Shown.Exists(mark => SkillClock.Now < mark.began + seconds || !mark.IsGoal && SkillClock.Now > mark.Bursts - seconds);

    /// <summary>Where somebody has come out who leaves on that way what is about to burst; none for who isn't in it, or has to find a calm.</summary>
    public static Vector2? WayOut(Vector2 from, Vector2 way)
    {
        if (!IsTight(from, 0)) return null;
        for (var far = stride; far < longest; far += stride)
            if (from + way * far is var place && !IsTight(place, beyond) && PathGrid.Current?.IsFree(place) != false) return place;
        return null;
    }

    /// <summary>The same on the shortest way.</summary>
    public static Vector2? WayOut(Vector2 from) => !IsTight(from, 0) ? null
        : Enumerable.Range(0, ways).Select(turn => WayOut(from, Exact.Turn(Vector2.UnitX, turn * 360f / ways))).Where(static place => place != null).MinBy(place => Vector2.DistanceSquared(from, place!.Value));
    const int ways = 12;

    /// <summary>Whoever stands there, or so near, has to leave; he need not look for a calm.</summary>
    public static bool IsTight(Vector2 place, float margin = beyond) => Shown.Exists(mark => !mark.IsGoal && mark.Safe == 0 && mark.Covers(place, margin));

    /// <summary>A place to go to, rather than to leave.</summary>
    [Field] public bool IsGoal;

    /// <summary>It only says where something is to be done that one could see without it; and whether such ones are seen now, also in the picture.</summary>
    [Field] public bool IsHint;

    /// <summary>What becomes there of a boss who is led to it.</summary>
    [Field] public PictureView? then;

    /// <summary>On what strikes the hero he reads how much of the keep's light that costs, beside a picture of the keep.</summary>
    [Field] public SceneObject? cost;
    [Field] public WordsView? price;

    /// <summary>Fire that runs after the hero: it has flames and no teeth, since to leave it once is not enough.</summary>
    [Field] public bool IsFire;

    /// <summary>Guests stay in it.</summary>
    [Field] public bool IsCrowded;
    public static bool Hints { get; set; } = true;

    Vector2 to;
    double began;

    /// <summary>The far end of a lane.</summary>
    public Vector2 Ends => to;

    readonly Barrier edge = new();

    /// <summary>So far it reaches from its middle line, and so far from there one is safe.</summary>
    public float Radius { get; private set; }
    public float Safe { get; private set; }

    /// <summary>Whose trick is on: from him it comes.</summary>
    public static UnitBattleInterface? By { get; set; }

    UnitBattleInterface? by;

    /// <summary>Where he stands from whom it comes, while it threatens somebody.</summary>
    public (int Id, Vector2 Place)? Thrower => IsGoal || BattleManager.IsDie(by) ? null : (by!.UnitId, by.UnitTransform.Position + Hand);

    /// <summary>What is about to strike a place to go to: as long as it lies there nobody is to go. In a storm it is calm there.</summary>
    BossMark? Threat => !IsGoal ? null : Shown.Find(mark => !mark.IsGoal && !mark.IsTurning && mark.Covers(Place, mark.Safe == 0 ? Radius : 0));
    public bool IsHidden => SkillClock.Now < Appears || IsHint && !IsAsked && !Hints && !BossWords.IsSeen && Camera.Sees(Place) || Threat is { Safe: 0 };

    /// <summary>It is not seen before: of several things that are new one comes after the other.</summary>
    public double Appears { get; set; }

    /// <summary>The last golden place to which the hero has come, and when he was there; and for how long that was just now.</summary>
    static (Vector2 Place, double Seen) sent = (default, double.NegativeInfinity);
    const float justNow = 2.5f;

    /// <summary>He was sent to where it lies now, so the gold goes on to there, out of it; and since when.</summary>
    public Vector2? Exit { get; private set; }
    double left;

    /// <summary>The hero has got out of it, or never stood there: only others have to fear it.</summary>
    bool IsQuiet => !IsGoal && Safe == 0 && !IsTurning && !BossTrick.IsIn(this);

    /// <summary>It is frost, which creeps from its rim to the warm middle, and never pink like something warm.</summary>
    public bool IsCold { get; set; }

    /// <summary>It is the face of a clock, whose hand says when it strikes.</summary>
    public bool IsClock { get; set; }

    /// <summary>The hero is to bring something there, or has left something behind: it is seen and arrows lead to it, also for who knows the trick.</summary>
    public bool IsAsked { get; set; }

    /// <summary>To there it goes on for who has come to it.</summary>
    public Vector2? Leads { get; set; }

    /// <summary>The hero has come to its safe middle, or to another calm place in it.</summary>
    public bool Spares => Calm != null;

    /// <summary>He has come to its own.</summary>
    bool IsCalm => Calm == this;

    /// <summary>In whose calm he is.</summary>
    public BossMark? Calm => Safe == 0 ? null : BossTrick.HasReached(Place, Safe) ? this : Shown.Find(static mark => mark.IsGoal && mark.Safe > 0 && BossTrick.HasReached(mark.Place, mark.Safe));

    /// <summary>When it happens, by the clock of skills.</summary>
    public double Bursts { get; private set; }

    public Vector2 Place => Object.Position;

    /// <summary>What finds the hero now, or the place in which he should have stayed.</summary>
    public static BossMark? Found => Shown.Where(static mark => !mark.IsGoal && mark.Covers(BossTrick.HeroPlace)).MinBy(static mark => mark.Bursts) ?? Shown.Find(static mark => mark is { IsGoal: true, Safe: > 0 });

    /// <summary>It lies there no longer.</summary>
    public bool IsOver => !Shown.Contains(this);

    static BossMark() => Host.AtEnd(static () => { Shown.Clear(); (Grants, By, Hints, sent) = (1, null, true, (default, double.NegativeInfinity)); });

    /// <summary>Above all that is drawn on the ground.</summary>
    public BossMark() => (layer, order) = (Marks, 1);

    /// <summary>Seconds until somebody has seen it and rides, perhaps the wrong way first; until who reads it late does, which no boss can shorten; and how much longer his way is than a straight one.</summary>
    const float sees = 1.8f, late = 1.2f, detour = 1.4f;

    /// <summary>Which part of that he gets, from a boss who has lost his patience with him.</summary>
    public static float Grants { get; set; } = 1;

    /// <summary>A circle waits until the hero can have left it, or come to its safe middle, however far that is.</summary>
    public static BossMark? Lay(Vector2 at, float radius, float seconds, float safe = 0, Vector2? to = null, bool isFire = false) =>
        Lay(isFire ? burns : template, at, radius, to == null ? Math.Max(seconds, Needs(at, radius, safe)) : seconds, safe, to ?? at);

    /// <summary>Seconds until the hero has left it, or has come to its safe middle.</summary>
    public static float Needs(Vector2 at, float radius, float safe) => BattleManager.mainHero is not { } hero ? 0
        : Math.Max(late, sees * Grants) + detour * (safe > 0 ? Math.Max(0, Farthest(hero, at) - safe) : Leave(hero.UnitTransform.Position, radius)) / Math.Max(1, hero.GetStat(RPGStatType.MoveSpeed));

    /// <summary>His way there, from where he is or from where he will have ridden before he has read it.</summary>
    static float Farthest(UnitBattleInterface hero, Vector2 to)
    {
        var from = hero.UnitTransform.Position;
        var on = from + ((BossTrick.Bound ?? from) - from).UpTo(late * hero.GetStat(RPGStatType.MoveSpeed));
        return Math.Max(Ride(from, to), PathGrid.Current?.IsClear(from, on) == false ? 0 : Ride(on, to));
    }

    /// <summary>As he really rides, around fences and houses, also from beside one; who has to break through somewhere is on his own.</summary>
    static float Ride(Vector2 from, Vector2 to) => PathGrid.Current is { } ground && ground.Length(ground.NearestFree(from), to) is var way && float.IsFinite(way) ? way : Vector2.Distance(from, to);

    /// <summary>So far: as a rule straight on, between rocks to where they end.</summary>
    static float Leave(Vector2 from, float radius)
    {
        if (PathGrid.Current is not { } ground) return radius;
        var (stands, rim) = (ground.NearestFree(from), Enumerable.Range(0, ways).Select(turn => from + Exact.Turn(new(radius, 0), turn * 360f / ways)).ToArray());
        return Array.Exists(rim, place => ground.IsClear(stands, place, throughDoors: true)) ? radius : rim.Min(place => Ride(stands, ground.NearestFree(place)));
    }

    /// <param name="safe">So far from there nobody hurts the hero, see <see cref="Refuge"/>.</param>
    public static BossMark? LayGoal(Vector2 at, float radius, float seconds, string template = wanted, float safe = 0) => Lay(template, at, radius, Math.Max(seconds, Needs(at, radius, radius)), safe, at);

    static BossMark? Lay(string template, Vector2 at, float radius, float seconds, float safe, Vector2 to)
    {
        if (PoolService.Spawn<BossMark>(template, at) is not { } mark) return null;
        (mark.Radius, mark.Safe, mark.to, mark.by, mark.Leads, mark.Exit, mark.Appears, mark.IsAsked, mark.IsTurning, mark.IsCold, mark.IsClock, mark.lit, mark.began, mark.Bursts) = (radius, safe, to, By, null, null, 0, false, false, false, false, 0, SkillClock.Now, SkillClock.Now + seconds);
        mark.Outline();
        SoundManager.PlaySoundGamePlay(mark.IsGoal ? "boss_goal" : "boss_mark");
        return mark;
    }

    /// <summary>One reads on it what it is good for, and how much.</summary>
    public void Tell(Picture? what, string much)
    {
        Object.GetBelow<PictureView>()?.Picture = what;
        Object.GetBelow<WordsView>()?.text = much;
    }

    /// <param name="margin">Also so far outside of it.</param>
    public bool Covers(Vector2 place, float margin = 0)
    {
        var (lane, way) = (to - Place, place - Place);
        var along = lane == default ? 0 : Math.Clamp(Vector2.Dot(way, lane) / lane.LengthSquared(), 0, 1);
        var far = Vector2.Distance(way, lane * along);
        return far < Radius + margin && (Safe == 0 || far >= Safe - margin);
    }

    /// <summary>It fills up faster, and happens in so many seconds at most.</summary>
    public void Hurry(float seconds)
    {
        var (now, age) = (SkillClock.Now, Age);
        if (Bursts <= now + seconds) return;
        Bursts = now + seconds;
        began = now - age * seconds / (1 - age);
    }

    /// <summary>It lies still for less than so many seconds.</summary>
    public bool IsNew(float seconds) => IsTurning || SkillClock.Now < began + seconds;

    /// <summary>It does not happen before so many seconds have passed.</summary>
    public void Linger(float seconds) => Bursts = Math.Max(Bursts, SkillClock.Now + seconds);

    /// <summary>It wanders.</summary>
    public void MoveTo(Vector2 place)
    {
        (Object.Position, to) = (place, to + place - Place);
        Outline();
    }

    /// <summary>It still looks for its end, so nobody can get away from it yet; it begins to fill up when it has found it.</summary>
    public bool IsTurning { get; private set; }

    public void TurnTo(Vector2 end)
    {
        (to, IsTurning) = (end, true);
        Outline();
    }

    /// <summary>The way of somebody who runs along it, up to the hero whatever stands between them, and how much of the time until then is over.</summary>
    public (Vector2 From, Vector2 To, float Done)? Run => to == Place || Get<BossLane>() != null ? null
        : (Place, Place + (to - Place).Direction() * Math.Max(Vector2.Distance(Place, to), IsTurning ? Vector2.Distance(Place, BossTrick.HeroPlace) : 0), Age);

    /// <summary>From now on it lies still: that is heard, and it lights up.</summary>
    public void Settle()
    {
        if (IsTurning) SoundManager.PlaySoundGamePlay("boss_mark_still");
        (IsTurning, Appears, began, lit) = (false, 0, SkillClock.Now, IsTurning ? SkillClock.Now : 0);
    }

    const float lights = .4f;
    double lit;

    /// <summary>Who stops so near to a place to go to, or rides past it, has come to it: in a crowd nobody sees its rim.</summary>
    public const float Beside = .4f;

    /// <summary>The hero has come to it, and to no other more. Where it is calm he has to be inside.</summary>
    public bool IsTaken => IsGoal && BossTrick.Away(Place) is var far && far < Radius + (Safe > 0 ? 0 : Beside) && !Shown.Exists(other => other.IsGoal && BossTrick.Away(other.Place) < far);

    /// <summary>A press inside of a place to go to, or just outside of its rim, means it, from wherever the hero comes. One no more than a thumb beside it still does, and one anywhere in a storm means its calm, since the picture widens just as one presses: but only where it leads the hero the same way. Who is there already wants out of a place to go to, and to stay where it is calm.</summary>
    const float thumb = 120, rim = 1.5f;

    /// <summary>So high and wide is a boss: a press on him means the place at his feet to which his trick sends the hero.</summary>
    internal const float Tall = 3;
    const float wide = 1.4f, feet = 3.7f;

    /// <summary>Where somebody wants to go who has pressed there: into the middle of a place to go to, not to its rim.</summary>
    public static Vector2 Meant(Vector2 press)
    {
        var boss = BattleManager.bossList.Find(one => one.UnitTransform.Position is var at && press.AwayFrom(at, at + new Vector2(0, Tall)) < wide);
        var (meant, nearest, around) = (press, float.MaxValue, thumb * Screen.Scale / Camera.PixelsPerUnit);
        foreach (var mark in Shown)
            if (!mark.IsFollowing && (mark.IsGoal ? mark.Radius : mark.Safe) is > 0 and var inside && mark.AwayFrom(press, boss) is var far && far < nearest
                && (far < inside || (BossTrick.HasReached(mark.Place, inside) ? !mark.IsGoal && far < inside + around : mark.IsGoal && far < rim * mark.Wide || far < (mark.IsGoal ? inside + around : mark.Radius) && IsThatWay(press, mark.Place)))) (meant, nearest) = (mark.Place, far);
        return meant;
    }

    /// <summary>A place to go to is seen there, and the hero has not come to it yet.</summary>
    public static bool IsAhead(Vector2 at) => Shown.Exists(mark => mark is { IsGoal: true, IsFollowing: false } && Vector2.Distance(at, mark.Place) < mark.Wide && !BossTrick.HasReached(mark.Place, mark.Radius));

    /// <summary>It goes on with the hero, who rides ahead of it.</summary>
    public bool IsFollowing => Leads != null && IsTaken;

    /// <summary>As the hero sees both, the press lies no more than half a quarter turn beside it.</summary>
    static bool IsThatWay(Vector2 press, Vector2 place) => BattleManager.mainHero is { } hero && hero.UnitTransform.Position is var from && Vector2.Dot((press - from).Direction(), (place - from).Direction()) > .7f;

    /// <summary>So high is what stands in a place to go to, such as a candle: who is not there yet means it, too.</summary>
    const float stands = 1.5f;

    float AwayFrom(Vector2 press, UnitBattleInterface? boss) => boss != null && by != null && IsGoal && Vector2.Distance(boss.UnitTransform.Position, Place) < feet ? 0
        : IsGoal && !BossTrick.HasReached(Place, Radius) ? press.AwayFrom(Place, Place + new Vector2(0, stands)) : Vector2.Distance(press, Place);

    public void End() => PoolService.Despawn(this);

    /// <summary>Nothing of his is left.</summary>
    public static void End(UnitBattleInterface by)
    {
        foreach (var mark in Shown.ToArray())
            if (mark.by == by) mark.End();
    }

    protected override void OnShow()
    {
        Shown.Add(this);
        BossTrace.Fade();
    }
    protected override void OnHide()
    {
        Shown.Remove(this);
        then?.Picture = null;
    }

    public override void OnFrame()
    {
        HeroGround.Read();
        // with what stands on it
        if (IsGoal) Object.LocalScale = new(Wide / Radius);
        ShowPrice();
        GoOn();
        // whoever laid it may be gone
        if (!BattleManager.IsNight || SkillClock.Now > Bursts + .5) End();
    }

    /// <summary>Nobody is struck where he was sent without seeing where to go next.</summary>
    void GoOn()
    {
        if (IsTaken) sent = (Place, SkillClock.Now);
        if (IsGoal || IsFire || IsTurning || Safe > 0 || Exit != null || SkillClock.Now > sent.Seen + justNow || !Covers(sent.Place) || !BossTrick.IsIn(this)) return;
        if (WayOut(BossTrick.HeroPlace) is not { } rim) return;
        (Exit, left) = (rim + (rim - BossTrick.HeroPlace).Direction() * (on - beyond), SkillClock.Now);
    }

    // ---- its looks

    /// <summary>How wide the gold is that has gone on, and seconds until it is there.</summary>
    const float on = .9f, glides = .3f;
    readonly Barrier next = new();

    /// <summary>So far below the middle of a ring, as a part of its width, its price lies; of what is larger it lies so far from the hero's middle: below him, or where it is calm somewhere, on his other side.</summary>
    const float low = .62f;
    static readonly Vector2 middle = new(0, .8f), beside = new(1.7f, 1.9f);

    /// <summary>Below a place to go to one reads what it is good for: there, in pixels of the window. Nothing else is read on it.</summary>
    public Rect? Sign => IsGoal && !IsHidden && (Object.GetBelow<WordsView>() as View ?? Object.GetBelow<PictureView>()) != null ? Camera.ToWindow(Place + signs * Object.LocalScale, sign * Object.LocalScale) : null;
    static readonly Vector2 signs = new(0, -1.4f), sign = new(1.5f, .6f);

    /// <summary>Only what will find him first has one.</summary>
    void ShowPrice()
    {
        if (cost == null) return;
        var toll = Shown.Find(static mark => !mark.IsGoal && !mark.IsTurning && !mark.Spares && BossTrick.IsIn(mark)) == this ? by?.Unit.Get<BossTrick>()?.Toll ?? "" : "";
        cost.SetActive(toll != "");
        if (toll == "") return;
        price!.text = toll;
        cost.Position = Far < large ? Place - new Vector2(0, low * Radius) : BossTrick.HeroPlace + middle + beside * (Safe > 0 ? (BossTrick.HeroPlace - Place).Direction() : -Vector2.UnitY);
    }

    void Outline() => edge.Outline(Place, to);

    /// <summary>So much of it has to be seen around its place: of one that is calm in the middle only that, and of a lane whose it is.</summary>
    public float Asks => IsGoal || Safe == 0 ? Radius : Safe;

    /// <summary>Nothing of it is farther from its place.</summary>
    public float Far => Radius + (to - Place).Length();

    /// <summary>However far out the picture is, a place to go to is seen: so far it reaches at least, in interface units.</summary>
    const float least = 46;
    float Wide => IsGoal ? Math.Max(Radius, least * Screen.Scale / Camera.PixelsPerUnit) : Radius;

    protected override float Reach => Far - Radius + Wide + Barrier.Rim;

    float Age => IsTurning && !IsClock ? 0 : (float)Math.Clamp((SkillClock.Now - began) / (Bursts - began), 0, 1);

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (IsHidden) return;
        if (IsQuiet)
        {
            edge.DrawQuiet(list, Radius);
            if (IsClock) ClockFace.Draw(list, Place, Radius, Age, .4f);
            return;
        }
        var filled = Safe + (Radius - Safe) * Age;
        // who has to find his way in it must see it: there a wave says how long it takes
        var (clear, wave) = Radius > large ? (.4f, Math.Max(Safe, filled - front)) : (IsTurning ? .6f : 1, Safe);
        if (IsGoal)
        {
            // nothing of a storm's colour is seen where it is calm, and whoever is there sees that it counts
            var whole = Threat == null && !IsTaken ? 0 : .45f;
            edge.Fill(list, 0, Wide, gold.Fade(.5f + whole), gold.Fade(.35f + whole));
        }
        else if (IsCold)
        {
            edge.Fill(list, Safe, Radius, ice.Fade(.22f), deep.Fade(.3f));
            edge.Fill(list, Frost, Radius, ice.Fade(.45f), ice.Fade(.6f));
            edge.Fill(list, 0, Safe, gold.Fade(IsCalm ? .85f : .65f));
        }
        else if (IsClock) ClockFace.Draw(list, Place, Radius, Age, 1);
        else if (IsFire) edge.Fill(list, 0, Radius, Barrier.Pink.Fade(.15f + .45f * Age));
        else
        {
            // one that still turns has no colour yet
            edge.Fill(list, Safe, Radius, (IsTurning ? Tint.White : Barrier.Pink).Fade(.34f * clear), Barrier.Dark.Fade(.4f * clear));
            edge.Fill(list, wave, filled, Barrier.Pink.Fade(.42f), Barrier.Pink.Fade(.42f));
            // where it is calm, and whether he is there, is seen on snow as well
            if (Safe > 0) edge.Fill(list, 0, Safe, gold.Fade(IsCalm ? .85f : .65f));
        }
        if (SkillClock.Now < lit + lights) edge.Fill(list, Safe, Radius, Tint.White.Fade(.7f * (1 - (float)(SkillClock.Now - lit) / lights)));
        DrawRim(list, 1);
        if (!IsGoal && Safe == 0 && to == Place && !BattleManager.IsDie(by)) DrawThrow(list, by!, Place, Radius);
    }

    /// <summary>So far from the middle it is still to come.</summary>
    float Frost => Radius - (Radius - Safe) * Age;

    /// <summary>One sees who has thrown it, and that it is on its way.</summary>
    internal static void DrawThrow(DrawList list, UnitBattleInterface by, Vector2 place, float radius)
    {
        var from = by.UnitTransform.Position + Hand;
        var way = place - from;
        if (way.Length() > radius) BossThread.Draw(list, from, from + way.Direction() * (way.Length() - radius), thin, Barrier.Pink, Tint.White);
    }

    /// <summary>Its colour lies like light on whoever stands there, however many they are; of one that is calm in the middle only that does.</summary>
    public void DrawLight(DrawList list)
    {
        if (IsHidden || IsQuiet || IsTurning || IsClock) return;
        var isGold = IsGoal || Safe > 0;
        edge.Fill(list, 0, Safe > 0 && !IsGoal ? Safe : Wide, (isGold ? gold : Barrier.Pink).Fade(light));
    }

    const float light = .25f;

    /// <summary>The barrier around it, which is also seen through trees.</summary>
    public void DrawRim(DrawList list, float part)
    {
        if (IsHidden || IsQuiet) return;
        if (Exit is { } exit)
        {
            var at = Vector2.Lerp(sent.Place, exit, Math.Min(1, (float)(SkillClock.Now - left) / glides));
            next.Outline(at, at);
            next.Fill(list, 0, on, gold.Fade(.7f * part), gold.Fade(.5f * part));
            next.DrawRim(list, on, part, gold, Tint.White);
        }
        if (IsGoal) edge.DrawRim(list, Wide, part, gold, IsTaken ? Tint.White : gold);
        else if (IsFire) edge.DrawThin(list, Radius, Barrier.Pink.Fade(part));
        else if (IsCold) edge.DrawRim(list, Frost, part, Tint.White, deep, bites: true);
        else edge.DrawRim(list, Radius, part, Tint.White, IsTurning ? Barrier.Dark : Barrier.Pink, bites: !IsTurning && !IsClock && Safe == 0);
        if (Safe > 0 && !IsGoal) edge.DrawRim(list, Safe, part, IsCalm ? Tint.White : gold, gold);
        if (IsClock) ClockFace.DrawHand(list, Place, Radius, Age, part);
    }
}

/// <summary>Shows a boss's mark through a crowd, trees, roofs and all that bursts and burns there.</summary>
public sealed class BossMarkRim : View
{
    const float part = .8f;

    public BossMarkRim() => layer = Above + 1;

    protected override float Reach => 14;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (Get<BossMark>() is not { } mark) return;
        mark.DrawLight(list);
        mark.DrawRim(list, part);
    }
}

namespace Lanternhold;

// What it looks like.
public sealed partial class BossMark
{
    static readonly Tint gold = Tint.Parse("#FFE04A"), ice = Tint.Parse("#BFF6FF"), deep = Tint.Parse("#1747C9"), green = Tint.Parse("#8DF06A");

    /// <summary>That of a place to go to.</summary>
    Tint Colour => PaysLight ? green : gold;

    readonly Barrier edge = new();

    /// <summary>Above all that is drawn on the ground.</summary>
    public BossMark() => (layer, order) = (Marks, 1);

    void Outline() => edge.Outline(Place, Ends);

    // ---- whether it is seen

    /// <summary>Those that only are a hint are seen now, also in the picture.</summary>
    public static bool Hints { get; set; } = true;

    /// <summary>It is not seen before: of several things that are new one comes after the other.</summary>
    public double Appears { get; set; }

    /// <summary>What is about to strike a place to go to: as long as it lies there nobody is to go. In a storm it is calm there.</summary>
    BossMark? Threat
    {
        get
        {
            if (IsGoal) foreach (var mark in Shown) if (!mark.IsGoal && !mark.IsTurning && mark.Covers(Place, mark.Safe == 0 ? Radius : 0)) return mark;
            return null;
        }
    }
    public bool IsHidden => SkillClock.Now < Appears || IsHint && !IsAsked && !Hints && !BossWords.IsSeen && Camera.Sees(Place) || Threat is { Safe: 0 };

    /// <summary>The hero has got out of it, or never stood there: only others have to fear it.</summary>
    bool IsQuiet => !IsGoal && Safe == 0 && !IsTurning && !BossTrick.IsIn(this);

    // ---- how large it is

    /// <summary>However far out the picture is, a place to go to is seen: so far it reaches at least, in interface units.</summary>
    const float least = 46;
    public static float Least => least * Screen.Scale / Camera.PixelsPerUnit;
    float Wide => IsGoal ? Math.Max(Radius, Least) : Radius;

    /// <summary>So much of it has to be seen around its place: of one that is calm in the middle only that, and of a lane whose it is.</summary>
    public float Asks => IsGoal || Safe == 0 ? Radius : Safe;

    /// <summary>What has to be seen of one that reaches so far, with what stands on it.</summary>
    public static Rect Around(Vector2 place, float radius) => Rect.Between(place - new Vector2(radius), place + new Vector2(radius, radius + tall));
    const float tall = 1;

    /// <summary>Nothing of it is farther from its place.</summary>
    public float Far => Radius + (Ends - Place).Length();

    protected override float Reach => Far - Radius + Wide + Barrier.Rim;

    /// <summary>Who stands in one that is larger sees no end of it.</summary>
    const float large = 4;

    // ---- whose it is

    /// <summary>So high are the hands that throw it, and so thick is the thread that leads there.</summary>
    internal static readonly Vector2 Hand = new(0, .8f);
    const float thin = .1f;

    /// <summary>Where he stands from whom it comes, while it threatens somebody.</summary>
    public (int Id, Vector2 Place)? Thrower => IsGoal || Carried != null || BattleManager.IsDie(by) ? null : (by!.UnitId, by.UnitTransform.Position + Hand);

    /// <summary>The way of somebody who runs along it, up to the hero whatever stands between them, and how much of the time until then is over.</summary>
    public (Vector2 From, Vector2 To, float Done)? Run => Ends == Place || Get<BossLane>() != null ? null
        : (Place, Place + (Ends - Place).Direction() * Math.Max(Vector2.Distance(Place, Ends), IsTurning ? Vector2.Distance(Place, BossTrick.HeroPlace) : 0), Age);

    /// <summary>One sees who has thrown it, and that it is on its way.</summary>
    internal static void DrawThrow(DrawList list, UnitBattleInterface by, Vector2 place, float radius)
    {
        var from = by.UnitTransform.Position + Hand;
        var way = place - from;
        if (way.Length() > radius) BossThread.Draw(list, from, from + way.Direction() * (way.Length() - radius), thin, Barrier.Pink, Tint.White);
    }

    // ---- the ground

    /// <summary>When it began to lie still or to shine, and seconds for which it lights up then.</summary>
    double lit;
    const float lights = .4f;

    /// <summary>Who has not found out himself where to go sees it.</summary>
    public static void LightUp()
    {
        foreach (var mark in Shown) if (mark.IsGoal) mark.lit = SkillClock.Now;
    }

    /// <summary>Something lies there, or somebody stands there, and what that is for he is to find out himself.</summary>
    bool IsFaint => IsGoal && !IsTaken && BossTrick.IsFinding;
    const float glimmers = .3f;

    /// <summary>Who has done it before sees no gold at all, unless he has to read there what it pays. When that was last so, and seconds in which it comes up then.</summary>
    bool IsBare => IsFaint && !IsPromised && BossTrick.IsAnyTrusted;
    double bare = double.NegativeInfinity;
    const float comesUp = .6f;
    float Clear => IsBare ? 0 : Math.Min(1, (float)(SkillClock.Now - bare) / comesUp);

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (IsHidden || Carried != null) return;
        if (IsQuiet)
        {
            edge.FillQuiet(list, Radius);
            if (IsClock) ClockFace.Draw(list, Place, Radius, Age, .4f);
            return;
        }
        if (IsBare) return;
        if (IsFaint) edge.Fill(list, 0, Wide, default, Colour.Fade(glimmers));
        else if (IsGoal) FillGoal(list);
        else if (IsCold) FillFrost(list);
        else if (IsClock) ClockFace.Draw(list, Place, Radius, Age, 1);
        else if (IsFire) edge.Fill(list, 0, Radius, Barrier.Pink.Fade(.15f + .45f * Age));
        else FillDanger(list);
        if (SkillClock.Now < lit + lights) edge.Fill(list, IsGoal ? 0 : Safe, Wide, Tint.White.Fade(.7f * (1 - (float)(SkillClock.Now - lit) / lights)));
        DrawRim(list, 1);
        if (!IsGoal && Safe == 0 && Ends == Place && !BattleManager.IsDie(by)) DrawThrow(list, by!, Place, Radius);
    }

    void FillGoal(DrawList list)
    {
        if (IsFilled)
        {
            edge.Fill(list, 0, Wide, Colour.Fade((IsTaken ? .6f : .25f) * Clear));
            return;
        }
        // nothing of a storm's colour is seen where it is calm, and whoever is there sees that it counts
        var whole = Threat == null && !IsTaken ? 0 : .45f;
        edge.Fill(list, 0, Wide, Colour.Fade((.5f + whole) * Clear), Colour.Fade((.35f + whole) * Clear));
    }

    void FillFrost(DrawList list)
    {
        edge.Fill(list, Safe, Radius, ice.Fade(.22f), deep.Fade(.3f));
        edge.Fill(list, Frost, Radius, ice.Fade(.45f), ice.Fade(.6f));
        FillCalm(list);
    }

    /// <summary>So far from the middle it is still to come.</summary>
    float Frost => Radius - (Radius - Safe) * Age;

    /// <summary>So wide is the wave that says how long a large one takes: who has to find his way in that must see it.</summary>
    const float front = .7f;

    void FillDanger(DrawList list)
    {
        var filled = Safe + (Radius - Safe) * Age;
        var (clear, wave) = Radius > large ? (.4f, Math.Max(Safe, filled - front)) : (IsTurning ? .6f : 1, Safe);
        // one that still turns has no colour yet
        edge.Fill(list, Safe, Radius, (IsTurning ? Tint.White : Barrier.Pink).Fade(.34f * clear), Barrier.Dark.Fade(.4f * clear));
        var fills = IsTurning ? Tint.White.Fade(.6f) : Barrier.Pink.Fade(.42f);
        edge.Fill(list, wave, filled, fills, fills);
        if (Safe > 0) FillCalm(list);
    }

    /// <summary>The hero has come to its own safe middle.</summary>
    bool IsCalm => Calm == this;

    /// <summary>Where it is calm, and whether he is there, is seen on snow as well.</summary>
    void FillCalm(DrawList list) => edge.Fill(list, 0, Safe, gold.Fade(IsCalm ? .85f : .65f));

    // ---- what is seen through a crowd, and through trees

    /// <summary>Its colour lies like light on whoever stands there, however many they are; of one that is calm in the middle only that does.</summary>
    public void DrawLight(DrawList list)
    {
        if (IsHidden || IsQuiet || IsTurning || IsClock || IsFaint || IsFilled) return;
        var isGold = IsGoal || Safe > 0;
        edge.Fill(list, 0, Safe > 0 && !IsGoal ? Safe : Wide, (isGold ? Colour : Barrier.Pink).Fade(light * Clear));
    }

    const float light = .25f;

    /// <summary>The barrier around it.</summary>
    public void DrawRim(DrawList list, float part)
    {
        if (IsHidden || IsBare || Carried != null) return;
        DrawExit(list, part);
        if (IsQuiet) edge.DrawThin(list, Radius, Barrier.Pink.Fade(part));
        else if (IsFaint) edge.DrawThin(list, Wide, Colour.Fade(glimmers * part));
        else if (IsFilled) edge.DrawThin(list, Wide, (IsTaken ? Tint.White : Colour).Fade(part * Clear));
        else if (IsGoal) edge.DrawRim(list, Wide, part * Clear, Colour, IsTaken ? Tint.White : Colour);
        else if (IsFire) edge.DrawThin(list, Radius, Barrier.Pink.Fade(part));
        else if (IsCold) edge.DrawRim(list, Frost, part, Tint.White, deep, bites: true);
        else edge.DrawRim(list, Radius, part, Tint.White, IsTurning ? Barrier.Dark : Barrier.Pink, bites: !IsTurning && !IsClock && Safe == 0);
        if (Safe > 0 && !IsGoal) edge.DrawRim(list, Safe, part, IsCalm ? Tint.White : gold, gold);
        if (IsClock && !IsQuiet) ClockFace.DrawHand(list, Place, Radius, Age, part);
    }

    readonly Barrier exit = new();

    void DrawExit(DrawList list, float part)
    {
        if (Exit is not { } there) return;
        exit.Outline(there, there);
        exit.Fill(list, 0, outside, gold.Fade(.7f * part), gold.Fade(.5f * part));
        exit.DrawRim(list, outside, part, gold, Tint.White);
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
        mark.DrawCarried(list, place);
    }
}

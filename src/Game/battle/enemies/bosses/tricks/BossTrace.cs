namespace Lanternhold;

/// <summary>
/// What has found the hero stays on the ground for a moment, as large as it was, with him where he stood, the way that would have led him out, and a thread to whose it was: nobody wonders what has hit him.
/// Where he would have been safe it stays golden, with a tick.
/// </summary>
public sealed class BossTrace : View
{
    const string template = "GamePlay/VFX/VFX_ability/boss_trace";

    /// <summary>Seconds for which it is seen, no longer than a boss leaves him in peace, and for which it fades at last.</summary>
    const float stays = 1.6f, fades = .4f;

    /// <summary>So thick are the thread and the way out, and so large is the spot on which he stood, in world units; and so far from there the hero no longer hides himself.</summary>
    const float thin = .12f, way = .22f, spot = .3f, gone = 1;

    /// <summary>Half as wide is the tick.</summary>
    const float tick = .8f;

    /// <summary>The hero as he stood there.</summary>
    [Field(Required = true)] public EffectView rider = null!;

    readonly Barrier edge = new();
    UnitBattleInterface? by;
    float radius, safe;
    Vector2 rim, middle;
    double ends;

    /// <summary>The last one that has found the hero.</summary>
    static BossTrace? last;

    /// <summary>The hero sees what has hit him: all others are faint.</summary>
    public static bool IsSeen => last != null;

    static BossTrace() => Host.AtEnd(static () => last = null);

    public BossTrace() => layer = Above;

    /// <summary>Whose it was, as long as he is up.</summary>
    public (int Id, Vector2 Place)? Thrower => BattleManager.IsDie(by) ? null : (by!.UnitId, by.UnitTransform.Position + BossMark.Hand);

    /// <summary>It has found the hero.</summary>
    /// <param name="mark">What he stood in, or should have stayed in, if anything lay there.</param>
    public static void Leave(UnitBattleInterface by, BossMark? mark)
    {
        if (Lay(by) is { } trace && mark != null) trace.Keep(mark);
    }

    /// <summary>Something else is to be done: what has been makes room for it.</summary>
    public static void Fade() => last?.ends = Math.Min(last.ends, SkillClock.Now + 2 * fades);

    /// <summary>The same of ground with such corners.</summary>
    public static void Leave(UnitBattleInterface by, Vector2 middle, Vector2[] corners)
    {
        if (Lay(by) is not { } trace) return;
        for (var i = 0; i < corners.Length; i++) trace.edge.Add(middle, corners[i] - middle, i);
        (trace.radius, trace.rim) = (1, trace.edge.Nearest(trace.Object.Position, 1));
    }

    static BossTrace? Lay(UnitBattleInterface by)
    {
        PoolService.Despawn(last);
        last = PoolService.Spawn<BossTrace>(template, BossTrick.HeroPlace);
        last?.by = by;
        last?.rider.Play(StandsHere.Rider);
        return last;
    }

    void Keep(BossMark mark)
    {
        edge.Outline(mark.Place, mark.Ends);
        (radius, safe, middle) = (mark.Radius, mark.IsGoal ? 0 : mark.Safe, mark.Place);
        rim = edge.Nearest(Object.Position, safe > 0 ? safe : radius);
    }

    protected override void OnShow()
    {
        edge.Clear();
        (by, radius, safe, ends, rim, rider.effect) = (null, 0, 0, SkillClock.Now + stays, Object.Position, "");
    }

    protected override void OnHide() { if (last == this) last = null; }

    public override void OnFrame()
    {
        if (SkillClock.Now > ends) PoolService.Despawn(this);
        if (by == null) return;
        HeroGround.Read();
        rider.Clear = Math.Clamp(Vector2.Distance(BossTrick.HeroPlace, Object.Position) / gone, 0, 1) * Part;
        if (!BattleManager.IsDie(by)) by.Unit.Get<Animator>()?.Shine(Barrier.Pink);
    }

    void DrawSafe(DrawList list, float part)
    {
        edge.Fill(list, 0, safe, BossTrick.advice.Fade(.6f * part));
        edge.DrawRim(list, safe, part, BossTrick.advice, BossTrick.advice);
        if (Pictures.Get("check") is { } sign) list.Add(sign, Matrix3x2.CreateScale(tick * Camera.PixelsPerUnit / 64) * Matrix3x2.CreateTranslation(Camera.ToWindow(middle)), Tint.White.Fade(part));
    }

    float Part => (float)Math.Clamp((ends - SkillClock.Now) / fades, 0, 1);

    /// <summary>From the rim of a storm to whoever has sent it.</summary>
    protected override float Reach => 40;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        var part = Part;
        if (radius > 0)
        {
            edge.Fill(list, safe, radius, Barrier.Pink.Fade(.3f * part), Barrier.Dark.Fade(.3f * part));
            // nothing runs around it: it is over
            edge.DrawRim(list, radius, part, Barrier.Pink, Barrier.Pink);
            if (safe > 0) DrawSafe(list, part);
        }
        if (by == null) return;
        if (Thrower is { } from) BossThread.Draw(list, from.Place, Object.Position, thin * part, Barrier.Pink, Tint.White);
        var (stood, ends) = (Camera.ToWindow(Object.Position), Camera.ToWindow(rim));
        list.Line(stood, ends, way * Camera.PixelsPerUnit, Tint.White.Fade(part), endWidth: 0);
        list.Add(Pictures.Disc, Matrix3x2.CreateScale(spot * Camera.PixelsPerUnit / 64) * Matrix3x2.CreateTranslation(stood), Tint.White.Fade(part));
    }
}

namespace Lanternhold;

/// <summary>
/// Ground that a boss is about to strike: striped, with a rim like a barrier, in colours that nothing else has, and filling up until it happens.
/// It can be a circle, a lane, or a circle with a safe middle. Golden ones are places to go to.
/// </summary>
public sealed partial class BossMark : View
{
    const string template = "GamePlay/VFX/VFX_ability/boss_mark", burns = "GamePlay/VFX/VFX_ability/boss_burns", wanted = "GamePlay/VFX/VFX_ability/boss_goal";

    /// <summary>A place to which something is to be led.</summary>
    public const string There = "GamePlay/VFX/VFX_ability/boss_guests";

    /// <summary>Those that are on the ground now.</summary>
    public static readonly List<BossMark> Shown = [];

    /// <summary>It lies there no longer.</summary>
    public bool IsOver => !Shown.Contains(this);

    /// <summary>A place to go to, rather than to leave.</summary>
    [Field] public bool IsGoal;

    /// <summary>It only says where something is to be done that one could see without it.</summary>
    [Field] public bool IsHint;

    /// <summary>What lies there is seen, and gold only around it.</summary>
    [Field] public bool IsFilled;

    /// <summary>Fire that runs after the hero: it has flames and no teeth, since to leave it once is not enough.</summary>
    [Field] public bool IsFire;

    /// <summary>Guests stay in it.</summary>
    [Field] public bool IsCrowded;

    /// <summary>It is frost, which creeps from its rim to the warm middle, and never pink like something warm.</summary>
    public bool IsCold { get; set; }

    /// <summary>It is the face of a clock, whose hand says when it strikes.</summary>
    public bool IsClock { get; set; }

    /// <summary>The hero is to bring something there, or has left something behind: it is seen and arrows lead to it, also for who knows the trick.</summary>
    public bool IsAsked { get; set; }

    /// <summary>One has read there what it pays: that holds, whoever puts to bed those who stand there.</summary>
    public bool IsPromised { get; set; }

    /// <summary>From there light goes to the keep: it is as green as that is on its bar.</summary>
    public bool PaysLight { get; set; }

    /// <summary>The hero stands in it and waits for a boss: nobody else hurts him meanwhile.</summary>
    public bool IsAwaiting { get; set; }

    /// <summary>To there it goes on for who has come to it.</summary>
    public Vector2? Leads { get; set; }

    /// <summary>Whose trick is on: from him it comes.</summary>
    public static UnitBattleInterface? By { get; set; }

    UnitBattleInterface? by;

    public Vector2 Place => Object.Position;

    /// <summary>The far end of a lane.</summary>
    public Vector2 Ends { get; private set; }

    /// <summary>So far it reaches from its middle line, and so far from there one is safe.</summary>
    public float Radius { get; private set; }
    public float Safe { get; private set; }

    /// <summary>So far from its middle the hero is wanted, if he is.</summary>
    public float Inside => IsGoal ? Radius : Safe;

    static BossMark() => Host.AtEnd(static () => { Shown.Clear(); (Grants, By, Hints) = (1, null, true); });

    /// <summary>A circle waits until the hero can have left it, or come to its safe middle, however far that is.</summary>
    public static BossMark? Lay(Vector2 at, float radius, float seconds, float safe = 0, Vector2? to = null, bool isFire = false) =>
        Lay(isFire ? burns : template, at, radius, to == null ? Math.Max(seconds, Needs(at, radius, safe)) : seconds, safe, to ?? at);

    /// <param name="safe">So far from there nobody hurts the hero, see <see cref="Refuge"/>.</param>
    public static BossMark? LayGoal(Vector2 at, float radius, float seconds, string template = wanted, float safe = 0) => Lay(template, at, radius, Math.Max(seconds, Needs(at, radius, radius)), safe, at);

    static BossMark? Lay(string template, Vector2 at, float radius, float seconds, float safe, Vector2 to)
    {
        if (PoolService.Spawn<BossMark>(template, at) is not { } mark) return null;
        (mark.Radius, mark.Safe, mark.Ends, mark.by, mark.began, mark.Bursts) = (radius, safe, to, By, SkillClock.Now, SkillClock.Now + seconds);
        // it has lain elsewhere before
        (mark.Comes, mark.Leads, mark.Exit, mark.stood, mark.Appears, mark.IsAsked, mark.IsPromised, mark.PaysLight, mark.IsAwaiting, mark.IsTurning, mark.IsCold, mark.IsClock, mark.lit, mark.Spoils, mark.Carried, mark.Wants, mark.bare) = (0, null, null, nowhere, 0, false, false, false, false, false, false, false, 0, [], null, [], double.NegativeInfinity);
        mark.Outline();
        if (mark.IsGoal) CrossedOut.MakeRoom(at, radius);
        SoundManager.PlaySoundGamePlay(mark.IsGoal ? "boss_goal" : "boss_mark");
        return mark;
    }

    /// <summary>From its middle, or the middle line of a lane.</summary>
    Vector2 From(Vector2 place)
    {
        var (lane, way) = (Ends - Place, place - Place);
        return lane == default ? way : way - lane * Math.Clamp(Vector2.Dot(way, lane) / lane.LengthSquared(), 0, 1);
    }

    /// <param name="margin">Also so far outside of it.</param>
    public bool Covers(Vector2 place, float margin = 0) => From(place).Length() is var far && far < Radius + margin && (Safe == 0 || far >= Safe - margin);

    /// <summary>For who stands on what has to be seen of it, or where the hero gets out, the way off; of one that is calm in the middle that is only the calm.</summary>
    /// <param name="margin">So far beside it he stands then.</param>
    public Vector2 Off(Vector2 place, float margin)
    {
        if (IsHidden || IsTurning) return default;
        var off = Leave(From(place), (Safe > 0 ? Safe : Wide) + margin);
        return off == default && Exit is { } exit ? Leave(place - exit, outside + margin) : off;

        static Vector2 Leave(Vector2 way, float far) => (way == default ? Vector2.UnitX : way.Direction()) * Math.Max(0, far - way.Length());
    }

    /// <summary>It wanders.</summary>
    public void MoveTo(Vector2 place)
    {
        (Object.Position, Ends) = (place, Ends + place - Place);
        Outline();
    }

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
        if (IsBare) bare = SkillClock.Now;
        // with what stands on it
        if (IsGoal) Object.LocalScale = new(Wide / Radius);
        ShowPrice();
        ShowExit();
        // whoever laid it may be gone
        if (!BattleManager.IsNight || SkillClock.Now > Bursts + .5) End();
    }
}

namespace Lanternhold;

/// <summary>
/// Ground that a skill is about to strike, with all who stand there. If that is the hero a boss's looks like the mark of a trick, with a thread to whose it is, and one of guests is orange and has no teeth, and he reads what to do: of a boss's always, of those of guests once a night. What only his people or his houses have to fear is a thin line in the same colour.
/// </summary>
public sealed class StruckGround : View
{
    /// <summary>Its corners; none for a circle as wide as its object is large.</summary>
    [Field] public Vector2[] points = [];

    /// <summary>Corners of a circle, and the world units between those that are added to a long side.</summary>
    const int round = 36;
    const float apart = .3f;

    /// <summary>So thick is the hero, and so high he sits.</summary>
    const float thick = .4f, saddle = .7f;

    readonly Barrier edge = new();
    Vector2[] corners = [];
    Vector2 middle;
    float far;

    public StruckGround() => (layer, order) = (Marks, 1);

    protected override void OnShow()
    {
        List<Vector2> all = [];
        if (points.Length == 0) for (var i = 0; i < round; i++) all.Add(Exact.Turn(Vector2.UnitX, i * 360f / round));
        for (var i = 0; i < points.Length; i++)
        {
            var (from, way) = (points[i], points[(i + 1) % points.Length] - points[i]);
            var parts = Math.Max(1, (int)(way.Length() / apart));
            for (var part = 0; part < parts; part++) all.Add(from + way * part / parts);
        }
        corners = [.. all];
        middle = all.Aggregate(static (sum, corner) => sum + corner) / all.Count;
        far = all.Max(static corner => corner.Length()) + Barrier.Rim;
    }

    protected override void OnHide()
    {
        if (caster is { } by && IsHis) burst = (by, Object.ToWorld(middle), [.. corners.Select(Object.ToWorld)], SkillClock.Now);
        (corners, caster) = ([], null);
    }

    /// <summary>The last one of a boss in which the hero has stood to its end, and seconds until what it warned of has struck.</summary>
    static (UnitBattleInterface By, Vector2 Middle, Vector2[] Corners, double Gone) burst;
    const float strikes = .3f;

    /// <summary>Whose it is that he stands in.</summary>
    UnitBattleInterface? caster;

    /// <summary>A boss's skill has found the hero: he sees what that was.</summary>
    public static void Found(UnitBattleInterface by)
    {
        if (burst.By != by || SkillClock.Now > burst.Gone + strikes) return;
        BossTrace.Leave(by, burst.Middle, burst.Corners);
        burst = default;
    }

    protected override float Reach => far;

    /// <summary>One lies there.</summary>
    public static bool IsAt(Vector2 place) => Scenes.FindAll<StruckGround>().Exists(ground => ground.Holds(place));

    /// <summary>The hero stands in it, with hooves or saddle, and not in a golden place, where nothing finds him.</summary>
    public bool IsHis => BattleManager.mainHero is { } hero && !BattleManager.IsDie(hero) && (Holds(hero.UnitTransform.Position) || Holds(hero.UnitTransform.Position + new Vector2(0, saddle))) && !Refuge.HasHero;

    /// <summary>Seconds for which the words stay when he is out: no more than a step back into it takes.</summary>
    const float read = .3f;

    /// <summary>The last night in which he has read them of a guest's.</summary>
    static int told = -1;

    static StruckGround() => Host.AtEnd(static () => (told, burst) = (-1, default));

    bool IsRing => points.Length == 0;

    /// <summary>Whose it is; nobody's that of the weather.</summary>
    UnitBattleInterface? By => Object.GetAbove<BattleComponent>()?.defaultConfig.unit is { } by ? BattleManager.enemyList.Find(one => one.Unit == by) : null;

    bool IsByBoss => By is { } by && BattleManager.IsBoss(by);

    public override void OnFrame()
    {
        if (!IsHis) return;
        HeroGround.Read();
        if (By is not { } by) return;
        if (BattleManager.IsBoss(by)) caster = by;
        else
        {
            // what a boss asks for matters more
            if (told == ModeService.CurrentWave || BossTrick.OwnsGround) return;
            told = ModeService.CurrentWave;
        }
        BossWords.Warn(IsRing ? Texts.Get("battle", "shield_hop") : BossTrick.Answer(lane), read);
    }

    /// <summary>Whose trick is answered like anything long.</summary>
    const int lane = 100008;

    bool Holds(Vector2 place) => Shapes.Inside(corners, Object.ToLocal(place + (Object.ToWorld(middle) - place).UpTo(thick)));

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        edge.Clear();
        var inside = Object.ToWorld(middle);
        for (var i = 0; i < corners.Length; i++) edge.Add(inside, Object.ToWorld(corners[i]) - inside, i);
        if (!IsHis)
        {
            edge.FillQuiet(list, 1);
            return;
        }
        if (IsByBoss) edge.Fill(list, 0, 1, Barrier.Pink.Fade(.5f), Barrier.Dark.Fade(.4f));
        else edge.Fill(list, 0, 1, Barrier.Guest.Fade(.3f));
        DrawRim(list, 1);
        if (IsRing && IsByBoss && By is { } by) BossMark.DrawThrow(list, by, inside, Vector2.Distance(inside, Object.ToWorld(corners[0])));
    }

    /// <summary>Thick for who stands in it.</summary>
    public void DrawRim(DrawList list, float part)
    {
        var (isByBoss, isHis) = (IsByBoss, IsHis);
        var tint = isByBoss ? Barrier.Pink : Barrier.Guest;
        if (isHis) edge.DrawRim(list, 1, part, Tint.White, tint, bites: isByBoss);
        else edge.DrawThin(list, 1, tint.Fade(part));
    }
}

/// <summary>Shows that rim through trees, too.</summary>
public sealed class StruckGroundRim : View
{
    const float part = .8f;

    public StruckGroundRim() => layer = Above + 1;

    protected override float Reach => 14;

    protected override void Draw(DrawList list, in Matrix3x2 place) => Get<StruckGround>()?.DrawRim(list, part);
}

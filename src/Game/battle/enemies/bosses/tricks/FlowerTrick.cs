namespace Lanternhold;

/// <summary>
/// She is half a hill, and her whole fight is a garden. Her flowers open in the town, and she hops after the nearest: where she sits down its light is hers. Each one that the hero picks before her makes her sleepier.
/// When none is left she looks for a seat, which is where he stands; on whom she lands there is up to him. Each time one more opens, and at last she lies down in her own moss.
/// A guest who has learned it has a single flower, and waits until that has opened.
/// </summary>
public sealed class FlowerTrick : PlacesTrick
{
    [Field] public float radius = .8f, far = 5, seconds = 6;

    /// <summary>So far around her she sits, and so long one sees it coming; 0 for who is no hill.</summary>
    [Field] public float sits, warning = 2.4f;

    /// <summary>Which part of her health each flower costs that the hero has.</summary>
    [Field] public float picks = .04f;

    /// <summary>So far beside one he still reaches it; and how much one counts that she has got, beside being sat on.</summary>
    const float near = .7f, share = .3f;

    /// <summary>So many are open at once at most. How far she hops, how often for one of them, and how much longer she takes than somebody who rides.</summary>
    const int most = 5, hops = 4;
    const float hop = 2.2f, slower = 1.2f;

    /// <summary>So far from each other they open, as a part of how far they do from the hero.</summary>
    const float apart = .5f;

    /// <summary>Seconds of the hop onto the hero's place; how fast a flower flies.</summary>
    const float falls = .7f, fast = 9;

    /// <summary>How large her dreams are when she is about to sleep.</summary>
    const float large = 2;

    const string template = "GamePlay/VFX/VFX_ability/boss_", flower = template + "flower", lands = "lands_here";

    readonly BezierAttack flight = new();
    readonly List<BossMark> flowers = [];
    EffectView? dreams;
    bool isSitting;

    /// <summary>So many have opened last.</summary>
    int open;

    bool IsHill => sits > 0;

    public override string Breaks => isSitting ? lands : "pick_flowers";
    protected override string Costs => isSitting ? "sat_on" : "flower_gone";
    protected override string Shared => "tucked_in";
    protected override string? Praise => null;
    protected override bool IsDone => isSitting && !BossMark.IsUnder(HeroPlace);

    /// <summary>Whom she sits on lies under her moss, and sleeps.</summary>
    protected override bool IsShaking => false;

    protected override async Task<bool> Play(int level)
    {
        isSitting = false;
        // who has put her to bed before finds more of them
        open = !IsHill ? 1 : Math.Min(most, open + (open == 0 && PlayerBosses.IsTurned(boss!.UnitId) ? 2 : 1));
        flowers.AddRange(Beds(open).ConvertAll(place => BossMark.LayGoal(place, radius, BossGuests.ever, flower)).OfType<BossMark>());
        var lost = 0;
        while (Goes && flowers.Count > 0)
            if (await GoFor(flowers.MinBy(one => Vector2.Distance(one.Place, Object.Position))!)) lost++;
        Clear();
        return Goes && IsHill && IsNear && !IsFenced && await SitDown() || lost > 0;
    }

    /// <summary>On open ground, and where woods or houses leave too little of it, nearer to the keep, or fewer.</summary>
    List<Vector2> Beds(int count)
    {
        var home = (ModeService.CenterPoint - HeroPlace).Direction() * far;
        List<Vector2> all = [.. Around(HeroPlace, far, 2 * most, apart, on: home), .. Around(HeroPlace + home, far, 2 * most, apart, on: home)], beds = [];
        foreach (var place in all)
            if (beds.Count < count && IsBare(place) && IsAtHand(place) && beds.TrueForAll(other => Vector2.Distance(other, place) > apart * far)) beds.Add(place);
        return beds.Count > 0 ? beds : [.. all.Take(1)];
    }

    /// <summary>She has an eye on one, and is there when somebody can have been there who rides at once. Tells whether it is hers.</summary>
    async Task<bool> GoFor(BossMark wanted)
    {
        wanted.Get<BossThread>()!.Tie(boss!);
        var takes = Warned(IsHill ? slower * BossMark.Needs(wanted.Place, radius, radius) : seconds);
        var (began, from, done) = (SkillClock.Now, Object.Position, 0);
        // over no fence, nor from afar
        var times = IsHill && IsNear && FenceLine.Before(from, wanted.Place) == null ? Math.Clamp((int)MathF.Ceiling(Vector2.Distance(from, wanted.Place) / hop), 1, hops) : 0;
        // whoever is still far off walks on meanwhile
        if (times > 0 || !IsHill) Prepare(takes + falls);
        GetOn(takes);
        for (; Goes && flowers.Contains(wanted) && SkillClock.Now < began + takes; await Wait.Frames(1, SceneLoadAsync.WhileScene))
            if (done < times && SkillClock.Now > began + takes * (done + 1) / times - leaps) await LeapTo(Vector2.Lerp(from, wanted.Place, ++done / (float)times));
        if (!Goes || !flowers.Remove(wanted)) return false;
        CrossOut([wanted.Place]);
        wanted.End();
        Find(IsHill ? share : 1, hits: !IsHill);
        return true;
    }

    void Pick(BossMark picked)
    {
        flowers.Remove(picked);
        Tick(picked.Place);
        Show(picked.Place);
        var from = picked.Place;
        picked.End();
        if (PoolService.Spawn(template + "sprout", from) is not { } flies) return;
        flight.Run(boss, flies, fast, () =>
        {
            PoolService.Despawn(flies);
            if (!Goes) return;
            Show(Object.Position + Vector2.UnitY);
            boss!.Unit.Get<Animator>()?.Jolt(Object.Position - from);
            Get<BossActs>()?.Hurt(picks);
        }, () => PoolService.Despawn(flies));
    }

    async Task<bool> SitDown()
    {
        isSitting = true;
        var warned = Warned(warning);
        Prepare(warned);
        if (BossMark.Lay(HeroPlace, sits, warned) is not { } mark) return false;
        Ask(Texts.Get("battle", lands));
        for (; Goes && SkillClock.Now < mark.Bursts - falls; await Wait.Frames(1, SceneLoadAsync.WhileScene))
            if (IsDone) mark.Hurry(soon);
        if (!Goes)
        {
            mark.End();
            return false;
        }
        var (from, part) = (Object.Position, 0f);
        for (; IsUp && part < 1; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            part = 1 - (float)Math.Clamp((mark.Bursts - SkillClock.Now) / falls, 0, 1);
            boss!.Leap(from, mark.Place, part);
        }
        if (!IsUp) return false;
        boss!.Land(mark.Place);
        Above("thump");
        EventGamePlayManager.Emit(EventName.GamePlay.HillLanded);
        return await Strike(mark);
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (flowers.Find(static one => HasReached(one.Place, one.Radius + near)) is { } picked) Pick(picked);
        if (!IsHill) return;
        if (!IsUp) Forget(ref dreams);
        else (dreams ??= Above("yawn"))?.Object.LocalScale = new(large * (1 - boss!.CurrentHealth / boss.MaxHealth));
    }

    void Clear()
    {
        foreach (var left in flowers) left.End();
        flowers.Clear();
    }

    public override void OnDisable()
    {
        base.OnDisable();
        Clear();
        Forget(ref dreams);
        open = 0;
    }
}

namespace Lanternhold;

/// <summary>
/// She is half a hill and looks for her place: she hops to where the hero is and sits down, also on her own guests. Around her sprouts shoot up, which feed her.
/// The hero rides over them: each bursts and flies in her face, and he is found for those that bloom. To who is far away only sprouts come.
/// In the middle of her fight a whole garden grows around her, and who treads all of it down has won that act.
/// </summary>
public sealed partial class SproutTrick : PlacesTrick
{
    [Field] public float radius = .8f, far = 4, seconds = 6;
    [Field] public int number = 2;

    /// <summary>So far around her she sits, and so long one sees it coming; 0 for who is no hill.</summary>
    [Field] public float sits, warning = 2.4f;

    /// <summary>Which part of her health each sprout in her face costs.</summary>
    [Field] public float bonks = .01f;

    /// <summary>So far beside one he still reaches it. So far from where she sits they come up.</summary>
    const float near = .7f, beside = 3.4f;

    /// <summary>Seconds of a hop; how fast a sprout flies.</summary>
    const float hop = .7f, fast = 9;

    /// <summary>Among so many places those are chosen to which no fence closes the way. So many make a garden, which takes so many times as long.</summary>
    const int choice = 6, garden = 5;
    const float slower = 2;

    /// <summary>Whose trick has taught the words for it.</summary>
    const int stepsOut = 100007;

    const string template = "GamePlay/VFX/VFX_ability/", vine = template + "boss_vine";

    readonly BezierAttack flight = new();
    bool isHopping;

    /// <summary>Who got most of them has answered.</summary>
    bool hasMost;

    public override string Breaks => isHopping ? "shield_hop" : "shield_sprouts";
    protected override string Costs => isHopping ? "sat_on" : hasMost ? "weeded_most" : "bloomed";
    protected override Tint CostsTint => !isHopping && hasMost ? saved : lost;
    protected override bool IsDone => isHopping && !BossMark.IsUnder(HeroPlace);
    protected override string? Praise => isHopping ? base.Praise : "weeded";
    protected override string Backfired => "weeded";

    bool IsGarden => IsNear && Get<BossActs>() is { story: BossStory.Garden, IsStory: true };

    protected override async Task<bool> Play(int level)
    {
        isHopping = sits > 0 && IsNear && !IsGarden;
        if (IsGarden) return await Grow(Object.Position, beside, garden, Warned(seconds * slower));
        if (!isHopping) return await Grow(HeroPlace, far, Few(level), Warned(seconds));
        Ask(Answer(stepsOut));
        for (var i = 0; i < (level < BossActs.Acts ? 1 : 2) && Goes; i++) if (await SitDown(HeroPlace)) return true;
        if (!Goes) return false;
        isHopping = false;
        Ask(null);
        return await Grow(Object.Position, beside, Few(level), Warned(seconds));
    }

    async Task<bool> SitDown(Vector2 there)
    {
        var warned = Warned(warning);
        Prepare(warned);
        if (BossMark.Lay(there, sits, warned) is not { } mark) return false;
        while (Goes && SkillClock.Now < mark.Bursts - hop) await Wait.Frames(1, SceneLoadAsync.WhileScene);
        if (!Goes)
        {
            mark.End();
            return false;
        }
        var (from, part) = (Object.Position, 0f);
        for (; IsUp && part < 1; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            part = 1 - (float)Math.Clamp((mark.Bursts - SkillClock.Now) / hop, 0, 1);
            boss!.Leap(from, mark.Place, part);
        }
        if (!IsUp) return false;
        boss!.Land(mark.Place);
        Above("thump");
        EventGamePlayManager.Emit(EventName.GamePlay.HillLanded);
        return await Strike(mark);
    }

    int Few(int level) => Math.Min(number + level / BossActs.Acts, 3);

    async Task<bool> Grow(Vector2 middle, float far, int count, float seconds)
    {
        Prepare(seconds);
        var places = Around(middle, far, choice).Where(static place => IsOpen(HeroPlace, place)).Take(count).ToList();
        if (places.Count < count) places = Around(HeroPlace, this.far, count);
        var sprouts = places.Select(place => BossMark.LayGoal(place, radius, seconds, vine, safe: radius)).OfType<BossMark>().ToList();
        if (sprouts.Count == 0) return false;
        foreach (var sprout in sprouts) sprout.Get<BossThread>()!.Tie(boss!);
        var all = sprouts.Count;
        var until = sprouts[0].Bursts;
        while (Goes && sprouts.Count > 0 && SkillClock.Now < until)
        {
            if (sprouts.Find(static sprout => HasReached(sprout.Place, sprout.Radius + near)) is { } pulled)
            {
                sprouts.Remove(pulled);
                Tick(pulled.Place);
                Show(pulled.Place);
                Throw(pulled.Place);
                pulled.End();
            }
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
        }
        CrossOut(sprouts.Select(static sprout => sprout.Place));
        foreach (var sprout in sprouts) sprout.End();
        if (sprouts.Count == 0 && all > garden / 2 + 1) Backfire();
        if (sprouts.Count == 0 || !Goes) return false;
        hasMost = sprouts.Count * 2 < all;
        Find(sprouts.Count / (float)all);
        return !hasMost;
    }

    void Throw(Vector2 from)
    {
        if (PoolService.Spawn(template + "boss_sprout", from) is not { } sprout) return;
        flight.Run(boss, sprout, fast, () =>
        {
            PoolService.Despawn(sprout);
            if (!Goes) return;
            Show(Object.Position + Vector2.UnitY);
            boss!.Unit.Get<Animator>()?.Jolt(Object.Position - from);
            BattleManager.TakeDamageRaw(boss.MaxHealth * bonks, boss, attackUnitBattleInterface: BattleManager.mainHero);
        }, () => PoolService.Despawn(sprout));
    }
}

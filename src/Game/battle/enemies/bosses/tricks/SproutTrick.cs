namespace Lanternhold;

/// <summary>
/// She is half a hill and looks for her place: she hops to where the hero is and sits down, but over no fence. Beside her, towards the keep, sprouts shoot up, which feed her.
/// The hero rides over them: each bursts and flies in her face, and he is found for those that bloom. To who is far away only sprouts come.
/// In the middle of her fight a whole garden grows there, and who treads all of it down has won that act.
/// The second time she has found nothing that suits her, and hops after him, wherever he rides, until she is out of breath.
/// </summary>
public sealed partial class SproutTrick : PlacesTrick
{
    [Field] public float radius = .8f, far = 4, seconds = 6;
    [Field] public int number = 2;

    /// <summary>So far around her she sits, and so long one sees it coming; 0 for who is no hill.</summary>
    [Field] public float sits, warning = 2.4f;

    /// <summary>Which part of her health each sprout in her face costs.</summary>
    [Field] public float bonks = .01f;

    /// <summary>So far beside one he still reaches it.</summary>
    const float near = .7f;

    /// <summary>So far from her middle lies the bed in which they come up, and so far from its own they do: one short ride leads through all of it.</summary>
    const float beside = 5.5f, bed = 3;

    /// <summary>How near to each other they may be, as parts of that, and those of a garden; and how much it counts to be near the keep, beside being close together.</summary>
    const float apart = .8f, dense = .6f, guards = 1 / 3f;

    /// <summary>Seconds of a hop; how fast a sprout flies.</summary>
    const float hop = .7f, fast = 9;

    /// <summary>Of so many places each of the last ones takes the best. So many make a garden, which takes so many times as long.</summary>
    const int choice = 6, garden = 5;
    const float slower = 2;

    /// <summary>So often she hops after the hero.</summary>
    const int hops = 3;

    const string template = "GamePlay/VFX/VFX_ability/", vine = template + "boss_vine", follows = "hops_after";

    readonly BezierAttack flight = new();
    bool isHopping, isFollowing;

    /// <summary>Who got most of them has answered.</summary>
    bool hasMost;

    public override string Breaks => isHopping ? "shield_hop" : "shield_sprouts";
    protected override string Costs => isHopping ? "sat_on" : hasMost ? "weeded_most" : "bloomed";
    protected override Tint CostsTint => !isHopping && hasMost ? saved : lost;
    protected override bool IsDone => isHopping && !BossMark.IsUnder(HeroPlace);
    protected override string? Praise => isHopping ? base.Praise : "weeded";
    protected override string Backfired => isHopping ? "out_of_breath" : "weeded";

    bool IsGarden => IsNear && Get<BossActs>() is { story: BossStory.Garden, IsStory: true };

    protected override async Task<bool> Play(int level)
    {
        var (leaps, isGarden) = (sits > 0 && IsNear && !IsFenced, IsGarden);
        if (leaps && HasOnlookers) return await HopAfter();
        isHopping = leaps && !isGarden;
        if (isHopping)
        {
            if (await SitDown("lands_here")) return true;
            if (!Goes) return false;
            await TellShared();
            isHopping = false;
            Ask(null);
        }
        return await Grow(isGarden ? Bed(garden) : leaps ? Bed(Few(level)) : AroundHero(Few(level)), Warned(isGarden ? slower * seconds : seconds));
    }

    /// <summary>Each time to where he is then: on whom she lands there is up to him. The last hop is too much for her. Tells whether she has found him.</summary>
    async Task<bool> HopAfter()
    {
        isHopping = isFollowing = true;
        var isFound = false;
        for (var i = 0; i < hops && Goes && !isFound; i++)
        {
            isFound = await SitDown(follows);
            if (!isFound) await TellShared();
        }
        isFollowing = false;
        if (!isFound && Goes) Backfire();
        return isFound;
    }

    async Task<bool> SitDown(string order)
    {
        var warned = Warned(warning);
        Prepare(warned);
        if (BossMark.Lay(HeroPlace, Large(sits), warned) is not { } mark) return false;
        Ask(Texts.Get("battle", order));
        for (; Goes && SkillClock.Now < mark.Bursts - hop; await Wait.Frames(1, SceneLoadAsync.WhileScene))
            if (IsDone) mark.Hurry(soon);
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

    /// <summary>Close together beside her, where the hero has a short way, and on the side of the keep as far as there is room between its houses.</summary>
    List<Vector2> Bed(int count)
    {
        var home = (ModeService.CenterPoint - Object.Position).UpTo(beside);
        var room = count < garden ? apart : dense;
        List<Vector2> places = [];
        foreach (var turn in (ReadOnlySpan<float>)[0, 45, -45, 90, -90])
            foreach (var place in Around(Object.Position + Exact.Turn(home, turn), bed, count, room, on: home))
                if (IsAtHand(place) && places.TrueForAll(other => Vector2.Distance(other, place) >= bed * room)) places.Add(place);
        if (places.Count < count) return AroundHero(count);
        return places.ConvertAll(first => places.OrderBy(place => Vector2.Distance(place, first)).Take(count).ToList())
            .MinBy(static near => Vector2.Distance(near[0], near[^1]) + Vector2.Distance(near[0], ModeService.CenterPoint) * guards)!;
    }

    List<Vector2> AroundHero(int count) => Around(HeroPlace, far, count, on: ModeService.CenterPoint - HeroPlace);

    async Task<bool> Grow(List<Vector2> places, float seconds)
    {
        Prepare(seconds);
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

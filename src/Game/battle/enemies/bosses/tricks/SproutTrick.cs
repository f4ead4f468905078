namespace Lanternhold;

/// <summary>
/// She is half a hill and looks for her place: she hops to where the hero is and sits down, but over no fence. Beside her, towards the keep, sprouts shoot up, which feed her.
/// The hero rides over them: each bursts and flies in her face, and he is found for those that bloom. To who is far away only sprouts come.
/// In the middle of her fight a whole garden grows there, and who treads all of it down has won that act.
/// The second time her shadow follows him: he can lead it onto her own people, or onto the garden before that comes up.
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

    /// <summary>So wide is the place where a garden is about to come up.</summary>
    const float soft = 1.2f;

    const string template = "GamePlay/VFX/VFX_ability/", vine = template + "boss_vine", buds = template + "boss_buds", landsHere = "lands_here";

    readonly BezierAttack flight = new();
    bool isHopping, isLeading;

    /// <summary>The hero has led her to where she sits softly.</summary>
    bool isSoft;

    /// <summary>Who got most of them has answered.</summary>
    bool hasMost;

    public override string Breaks => isHopping ? "shield_hop" : "shield_sprouts";
    protected override string Costs => isHopping ? "sat_on" : hasMost ? "weeded_most" : "bloomed";
    protected override Tint CostsTint => !isHopping && hasMost ? saved : lost;
    protected override bool IsDone => isHopping && !BossMark.IsUnder(HeroPlace);
    protected override string? Praise => isHopping ? base.Praise : "weeded";
    protected override string Backfired => isSoft ? "own_garden" : "weeded";

    bool IsGarden => IsNear && Get<BossActs>() is { story: BossStory.Garden, IsStory: true };

    protected override async Task<bool> Play(int level)
    {
        var (leaps, bed) = (sits > 0 && IsNear && !IsFenced, IsGarden ? Bed(garden) : null);
        (isSoft, isHopping) = (false, leaps && (bed == null || Get<BossActs>() is { IsAgain: true } && !IsLed));
        if (isHopping)
        {
            var people = bed == null ? Gather() : null;
            if (await SitDown(HeroPlace, bed == null ? people : BossMark.LayGoal(bed.MinBy(sprout => bed.Sum(other => Vector2.Distance(sprout, other))), soft, BossGuests.ever, buds))) return true;
            if (!Goes || isSoft || people != null) return false;
            await TellShared();
            isHopping = false;
            Ask(null);
        }
        return await Grow(bed ?? (leaps ? Bed(Few(level)) : AroundHero(Few(level))), Warned(bed == null ? seconds : slower * seconds));
    }

    /// <param name="gold">Where she would sit softly: on her own people, or on what is about to come up. She follows the hero to find it.</param>
    async Task<bool> SitDown(Vector2 place, BossMark? gold = null)
    {
        var (warned, isGarden) = (Warned(warning), gold is { IsCrowded: false });
        Prepare(warned);
        if (BossMark.Lay(place, Large(sits), warned) is not { } mark) return false;
        isSoft = gold != null && await Follow(mark, gold, warned);
        if (isGarden) gold!.End();
        else if (!isSoft) Scatter();
        Ask(Texts.Get("battle", landsHere));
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
        var isFound = await Strike(mark);
        if (isSoft && isGarden && !isFound) Backfire();
        return isFound;
    }

    /// <summary>Her shadow goes with the hero until he has come to the gold, or has had the time for that. Tells whether he has.</summary>
    async Task<bool> Follow(BossMark shadow, BossMark gold, float warned)
    {
        isLeading = true;
        Ask(Texts.Get("battle", "lead_her"));
        gold.IsAsked = true;
        var until = SkillClock.Now + BossMark.Needs(gold.Place, gold.Radius, gold.Radius);
        Prepare((float)(until - SkillClock.Now) + warned);
        for (; Goes && SkillClock.Now < until && gold is { IsTaken: false, IsOver: false }; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            shadow.MoveTo(HeroPlace);
            shadow.TurnTo(HeroPlace);
            shadow.Linger(warned);
        }
        (isLeading, var isLed) = (false, gold is { IsTaken: true, IsOver: false });
        if (isLed)
        {
            Tick(gold.Place);
            // from there she sees it herself, and he is soon out
            shadow.MoveTo(gold.Place);
        }
        shadow.Settle();
        shadow.Linger(Math.Max(warned, BossMark.Needs(shadow.Place, shadow.Radius, 0)));
        return isLed;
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

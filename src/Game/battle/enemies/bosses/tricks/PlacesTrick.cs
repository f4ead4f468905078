namespace Lanternhold;

/// <summary>Tricks that are answered by going somewhere: golden places, on open ground, a few steps from the hero.</summary>
public abstract class PlacesTrick : BossTrick
{
    const int turns = 12;

    /// <summary>The hero was not where his guests are, so they still hold his shield.</summary>
    protected bool isApart;

    public override bool LeadsToGuests => isApart;

    /// <param name="hasJoined">He was with them, and got away.</param>
    protected void Meet(bool hasJoined)
    {
        isApart = !hasJoined;
        if (hasJoined) Get<BossActs>()?.PutToBed();
    }

    /// <summary>What of a place has to be seen, from its middle on, in world units; and how far below it a tree or a house still hides it.</summary>
    static readonly Vector2 room = new(1, 1.2f);
    const float hides = 2.4f;

    /// <summary>Whoever only stands there is not to be found at one by chance.</summary>
    const float least = 2.6f;

    /// <summary>Open places around him, apart from each other, in any order, rather those that are seen, and best on the boss's side; fewer where there is no room.</summary>
    public static List<Vector2> Around(Vector2 middle, float far, int number, float apart = .8f)
    {
        List<Vector2> found = [];
        var first = Rng.Game.Range(0, turns);
        foreach (var isGood in (ReadOnlySpan<Func<Vector2, bool>>)[place => IsClear(place) && IsAhead(middle, place), place => IsBeside(middle, place) && IsClear(place),
            place => IsBeside(middle, place) && IsInPicture(place) && IsBare(place) && IsAtHand(place), place => IsBeside(middle, place) && IsInPicture(place) && IsAtHand(place),
            place => IsBeside(middle, place) && IsAtHand(place), IsAtHand, static _ => true])
            foreach (var part in (ReadOnlySpan<float>)[1, .85f, 1.2f, .7f, 1.4f, .55f])
                for (var i = 0; i < turns && found.Count < number; i++)
                {
                    var place = middle + Exact.Turn(new(far * part, 0), (first + i * 5) % turns * (360f / turns));
                    if (!found.Exists(other => Vector2.Distance(other, place) < far * apart) && IsOpen(middle, place) && isGood(place)) found.Add(place);
                }
        return found;
    }

    /// <summary>Nearer to a boss his size, his shield and his guests would lie over it; who is so near to him can go to any side.</summary>
    public const float Girth = 3.4f;
    const float close = 6;

    /// <summary>No boss stands over it; around himself he may.</summary>
    static bool IsBeside(Vector2 middle, Vector2 place) => BattleManager.enemyList.Find(BattleManager.IsBoss)?.UnitTransform.Position is not { } boss || middle == boss || Vector2.Distance(place, boss) > Girth;

    /// <summary>The picture turns to the boss, and the hero wants to be near him afterwards, but not below him.</summary>
    static bool IsAhead(Vector2 hero, Vector2 place)
    {
        if (hero != HeroPlace || BattleManager.enemyList.Find(BattleManager.IsBoss) is not { } one) return true;
        var boss = one.UnitTransform.Position;
        return Vector2.Distance(place, boss) > Girth && (Vector2.Distance(hero, boss) < close || Vector2.Dot(place - hero, boss - hero) > 0);
    }

    /// <summary>A few steps off, with no button or banner over it.</summary>
    static bool IsInPicture(Vector2 place) => !HasReached(place, least) && Places.IsSeen(place, room);

    /// <summary>Behind a boss a place is hidden so far up, and so far aside; and by anybody else who stands so near.</summary>
    const float tall = 4.6f, wide = 2, beside = .9f;

    /// <summary>Nobody stands there, or before it.</summary>
    static bool IsEmpty(Vector2 place) => !BattleManager.enemyList.Exists(one => BattleManager.IsBoss(one)
        ? place - one.UnitTransform.Position is var way && MathF.Abs(way.X) < wide && way.Y > -wide && way.Y < tall
        : Vector2.Distance(place, one.UnitTransform.Position) < beside) && BattleManager.GetAllAllyInDistance(place, beside).Count == 0;

    /// <summary>Nor is there a tree or a house before it.</summary>
    static bool IsClear(Vector2 place) => IsInPicture(place) && IsEmpty(place) && IsBare(place) && IsAtHand(place);

    /// <summary>So far around it nothing stands; and so much longer, and some steps more, the hero's way there is than a straight one.</summary>
    const float space = 1, longer = 1.3f, steps = 1;

    /// <summary>No fence runs through it, nor lies between it and the hero.</summary>
    static bool IsAtHand(Vector2 place)
    {
        if (PathGrid.Current is not { } ground) return true;
        for (var turn = 0; turn < 360; turn += 45) if (!ground.IsFree(place + Exact.Turn(new(space, 0), turn))) return false;
        return ground.Length(HeroPlace, place) <= longer * Vector2.Distance(HeroPlace, place) + steps;
    }

    /// <summary>Whoever stands there stands behind nothing.</summary>
    protected static bool IsBare(Vector2 place)
    {
        if (PathGrid.Current is not { } ground) return true;
        for (var down = 0f; down <= hides; down += ground.CellSize)
            for (var aside = -1; aside <= 1; aside++)
                if (!ground.IsFree(place + new Vector2(aside * room.X / 2, -down))) return false;
        return true;
    }

    /// <summary>Between two calm places, from rim to rim.</summary>
    const float between = .6f;

    /// <summary>Another calm place, near the hero and away from the first one, where it is crowded: who is content with it is safe, and has won nothing.</summary>
    protected BossMark? Spare(BossMark? first, float far) =>
        first != null && Around(HeroPlace, far, 6).FindAll(place => Vector2.Distance(place, first.Place) > 2 * first.Safe + between && Vector2.Distance(place, Object.Position) > Girth) is [var other, ..]
            ? BossMark.LayGoal(other, first.Safe, (float)(first.Bursts - SkillClock.Now), BossMark.There, safe: first.Safe) : null;

    /// <summary>He can ride there and on to its far side: the road comes from beyond his map.</summary>
    internal static bool IsOpen(Vector2 from, Vector2 to) => MapEdge.Inside(to, MapEdge.Wood + 1) == to
        && (PathGrid.Current is not { } ground || ground.IsFree(to) && ground.IsClear(from, to) && !ground.IsEnclosed(to));
}

/// <summary>
/// Frost comes over the whole field, and she has blown out the candle. Who rides there lights it, stays warm, and sees the others freeze at once. Where it is lit again and again the way goes on
/// from candle to candle.
/// </summary>
public sealed partial class CandleTrick : PlacesTrick
{
    [Field] public float radius = 12, warm = 1.8f, far = 4.6f, warning = 4.4f;

    /// <summary>Seconds by which it comes earlier with each act and each candle.</summary>
    const float sooner = .4f;

    /// <summary>Seconds until a candle burns, and how much of one is seen that is out.</summary>
    const float kindles = .5f, faint = .45f;

    public override string Breaks => IsBedtime ? "shield_dark" : "shield_candle";
    protected override string Costs => IsBedtime ? "seen" : "frozen";
    protected override string? Praise => IsBedtime ? "not_a_sound" : "warm";

    protected override async Task<bool> Play(int level)
    {
        if (IsBedtime) return await Bedtime();
        for (var i = 0; i < level && Goes; i++)
        {
            if (Around(HeroPlace, far, 1) is not [var next]) return false;
            if (await Freeze(next, warning - (level - 1 + i) * sooner)) return true;
        }
        return false;
    }

    async Task<bool> Freeze(Vector2 place, float seconds)
    {
        Prepare(1);
        var frost = BossMark.Lay(place, Math.Max(radius, Vector2.Distance(place, HeroPlace) + warm), Warned(seconds), safe: warm);
        var candle = Candle(place);
        while (Goes && SkillClock.Now < frost?.Bursts && !frost.Spares) await Wait.Frames(1, SceneLoadAsync.WhileScene);
        if (frost?.Spares == true)
        {
            Light(candle);
            frost.Hurry(kindles);
        }
        var isFound = await Strike(frost);
        Forget(ref candle);
        return isFound;
    }

    /// <summary>One that is out.</summary>
    static EffectView? Candle(Vector2 place)
    {
        var candle = PoolService.Spawn<EffectView>("GamePlay/VFX/VFX_ability/boss_candle", place);
        candle?.Clear = faint;
        return candle;
    }

    static void Light(EffectView? candle)
    {
        candle?.Clear = 1;
        candle?.Object.Swell(1.5f, .4f);
        SoundManager.PlaySoundGamePlay("boss_goal");
    }
}

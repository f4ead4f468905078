namespace Lanternhold;

/// <summary>
/// He lowers his head and runs along a lane to where the hero stood and beyond. Whoever steps aside sees him run into whatever stands there: a house is hurt by it, and at a rock he hurts himself.
/// So it is worth a thought where one stands; but no house saves who stays in the lane: the ground behind it shakes to the end.
/// </summary>
public sealed partial class ChargeTrick : BossTrick
{
    [Field] public float width = 1.1f, beyond = 3, longest = 30, warning = 2.6f, speed = 17;

    /// <summary>What a house in his way loses, as a part of his attack.</summary>
    [Field] public float breaks = 2;

    const float reach = .7f;

    static readonly List<Collider> touched = [];

    protected override async Task<bool> Play(int level)
    {
        var isFound = false;
        // in the last act twice
        for (var i = 0; i < (level < BossActs.Acts ? 1 : 2) && Goes && !isFound; i++) isFound = await Charge(Warned(warning) - .3f * i);
        return isFound;
    }

    async Task<bool> Charge(float warning)
    {
        var end = End;
        Prepare(warning + Vector2.Distance(Object.Position, end) / speed + .1f);
        if (BossMark.Lay(Object.Position, width, warning + 1, to: end) is not { } lane) return false;
        await SkillClock.Wait(warning);
        return Goes && await Run(lane, end);
    }

    /// <summary>Beyond where the hero stands now.</summary>
    Vector2 End => Object.Position + (HeroPlace - Object.Position).Direction() * Math.Min(Vector2.Distance(HeroPlace, Object.Position) + beyond, longest);

    async Task<bool> Run(BossMark lane, Vector2 end)
    {
        var (from, way) = (Object.Position, end - Object.Position);
        boss!.Observer.Emit(UnitEventName.Rotate, way.X < 0);
        var (isFound, isAtRock, struck) = (false, false, (UnitBattleInterface?)null);
        for (var run = 0f; Goes && struck == null && !isAtRock && run < Vector2.Distance(from, end); run += speed * Time.Delta)
        {
            var place = from + way.Direction() * run;
            boss?.Observer.Emit(UnitEventName.Teleport, place);
            if (!isFound && Vector2.Distance(place, HeroPlace) < width) { Find(); isFound = true; }
            if (run > 2 * reach)
            {
                var isBlocked = PathGrid.Current?.IsFree(place + way.Direction() * reach) == false;
                // what blocks the way is wider than the house itself
                struck = InTheWay(place + way.Direction() * reach, isBlocked ? 2 * reach : reach);
                isAtRock = isBlocked && struck == null;
            }
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
        }
        if (!Goes) return false;
        if (!isFound && (struck != null || isAtRock) && lane.Covers(HeroPlace) && Vector2.Dot(HeroPlace - Object.Position, way) > 0)
        {
            var left = Vector2.Dot(HeroPlace - Object.Position, way.Direction());
            for (var run = 0f; run < left; run += width) Show(Object.Position + way.Direction() * run);
            Show(HeroPlace);
            Find();
            isFound = true;
        }
        HitOthers(lane);
        Get<BossActs>()?.Struck(lane);
        lane.End();
        Show(Object.Position);
        if (isAtRock) Backfire();
        if (struck != null) BattleManager.TakeDamageRaw(boss!.GetStat(RPGStatType.Attack) * breaks, struck, attackUnitBattleInterface: boss);
        if (PathGrid.Current is { } ground) boss!.Observer.Emit(UnitEventName.Teleport, ground.NearestFree(Object.Position));
        return isFound;
    }

    static UnitBattleInterface? InTheWay(Vector2 place, float reach)
    {
        Physics.OverlapCircle(place, reach, Sight.Buildings, touched);
        return touched.Select(static thing => thing.Unit()).FirstOrDefault(static unit => unit != null && !BattleManager.IsDie(unit));
    }
}

namespace Lanternhold;

/// <summary>The player leads the hero; by night he strikes by himself whoever comes near, also while he rides.</summary>
public sealed class HeroMove : ICharacterMove
{
    const int Buildings = 1 << GameConstant.Faction.Layer.Building, Land = 1 << GameConstant.Faction.Layer.Land;

    /// <summary>He finds his way between trees.</summary>
    const float Slim = .12f;

    /// <summary>So far he goes aside for what stands in his way: around the keep, not along a whole fence.</summary>
    const float Broad = 3.5f;

    /// <summary>So far he slides along a bank, or a wall, around which no short way leads; then he stands, unless it leads him on.</summary>
    const float Slides = 2;

    /// <summary>From the gate of a fence to its end, at the most.</summary>
    const float LongFence = 9;

    /// <summary>So far ahead he looks for what stops him, and for where it ends.</summary>
    const float look = .35f;

    /// <summary>So much quicker he goes along it, since it costs him a way.</summary>
    const float Sidle = 1.8f;

    /// <summary>Seconds that he pushes against a house before he rides around it, where he can build. Longer ones feel as if he were stuck.</summary>
    const float Patience = .15f;

    /// <summary>Of one step.</summary>
    const float Longest = .13f;

    /// <summary>By day he is as fast as that at once; for more he takes his time, so much each second. By keys he begins at a walk, since there a short press is to be a short way.</summary>
    const float Trot = 7, GetsGoing = 24, Walk = 4.5f, Quickens = 12;

    /// <summary>Nothing smaller stops him on a boss's night: rocks, trunks, boards.</summary>
    const float Small = 2;

    /// <summary>Slim enough to slip between the castle and the towers beside it.</summary>
    [Field] public float radius = 0.2f;

    readonly List<Collider> found = [];
    readonly NightGallop gallop = new();
    Listeners? game, own;
    Vector2 way, met;
    int side;
    float stays, rides;
    bool isStart, isNight, isPaused, isStopFight, isInWood, hasBoss, isBarred, hasTurned;

    public override void OnInit()
    {
        (isStart, isNight, isPaused, isStopFight, hasBoss) = (true, BattleManager.IsNight, false, false, false);
        (game ??= new()
        {
            { EventName.GamePlay.BuildingMainDie, LoseInNightListener }, { EventName.GamePlay.StopFight, LoseInNightListener },
            { EventName.GamePlay.StartNight, () => (isNight, isStopFight) = (true, false) },
            { EventName.GamePlay.FinishNight, () => (isNight, isStopFight, hasBoss) = (false, false, false) },
            { EventName.GamePlay.BossSpawn, () => hasBoss = true },
            // who was sent somewhere before need not be told again to stop
            { EventName.GamePlay.Hush, static () => { if (Joystick.IsOnTheWay) Joystick.Stay(); } },
            { EventName.GamePlay.Paused, () => isPaused = true }, { EventName.GamePlay.UnPaused, () => isPaused = false },
        }).Begin(Buses.EventGamePlayManager);
        (own ??= new() { { UnitEventName.UpdateAttackRange, () => PreviewRangeManager.Instance?.UpdatePreviewRange(unit.GetStat(RPGStatType.AttackRange)) } }).Begin(unit.Observer);
        Joystick.Begin();
    }

    public override void OnRemoveUnit()
    {
        isStart = false;
        game?.End();
        own?.End();
        Joystick.End();
    }

    void LoseInNightListener()
    {
        isStopFight = true;
        unit.Observer.Idle();
    }

    public override void OnFixedStep()
    {
        if (!isStart || isPaused || isStopFight) return;
        var isGhost = isNight && BattleManager.IsDie(unit);
        if (isFinishGame || !isGhost && isNight && EffectInGameService.IsCC(unit))
        {
            unit.Observer.Idle();
            return;
        }
        var target = !isGhost && isNight ? unit.GetTargetToAttack() : null;
        if (target != null && !CheatService.isVfxEditor) unit.Observer.Attack(target);
        // keys reach him below a window too
        way = UILoader.IsNoModalShowed() && BattleManager.BattleCustom.HeroCanMove ? Joystick.Direction(Object.Position) : Vector2.Zero;
        // he looks where he rides, and at his enemy when he stands
        var look = way.X != 0 ? way.X : way == Vector2.Zero && target != null ? target.UnitTransform.Position.X - Object.Position.X : 0;
        if (look != 0) unit.Observer.Emit(UnitEventName.Rotate, look < 0);
        if (!isGhost && target == null)
        {
            if (way == Vector2.Zero) unit.Observer.Idle();
            else unit.Observer.Move(null);
        }
        PreviewRangeManager.Instance?.SetHeroPreview(!isGhost && target == null, unit.GetStat(RPGStatType.AttackRange));
        if (!BattleManager.BattleCustom.HeroCanMove) return;
        unit.Observer.Emit(UnitEventName.Joystick, way);
        rides = way == Vector2.Zero ? 0 : rides + Time.Delta;
        gallop.Ride(unit, rides);
        // the stick says where to, never how fast
        if (way == Vector2.Zero)
        {
            side = 0;
            return;
        }
        var stride = way.Direction() * Math.Min(Most, unit.GetStat(RPGStatType.MoveSpeed)) * Time.Delta;
        // however fast he is, he finds his way around a corner in short steps
        var steps = (int)MathF.Ceiling(stride.Length() / Longest);
        for (var step = 0; step < steps; step++) Ride(stride / steps);
    }

    /// <summary>By night he is needed at once.</summary>
    float Most => isNight ? float.PositiveInfinity : Input.Direction != Vector2.Zero ? Walk + rides * Quickens : Trot + rides * GetsGoing;

    /// <summary>He stays outside of buildings, and of trees and ponds unless he has to get out of them. Under the crowns of a wood he would be lost, but for a planned way that leads past some.</summary>
    Vector2 Step(Vector2 from, Vector2 stride)
    {
        var to = Physics.Slide(from, isInWood ? from + stride : Physics.Slide(from, from + stride, Slim, Land), radius, Buildings);
        return isInWood || Joystick.HasWay || !Crowns.Cover(to) || Crowns.Cover(from) ? to : from;
    }

    static bool IsGettingOn(Vector2 from, Vector2 to, Vector2 stride) => Vector2.DistanceSquared(from, to) > .5f * stride.LengthSquared();

    void Ride(Vector2 stride)
    {
        var from = Object.Position;
        // who has to get away bends single trees aside, but nobody rides over lava
        isInWood = Joystick.IsSqueezing || BossMark.IsUnder(from) && !Crowns.Cover(from + stride.Direction()) && (!IsPool(from + stride) || IsPool(from)) || hasBoss && HasOnlySmallThings(from + stride) || isInWood && Physics.OverlapPoint(from, Land, found) > 0;
        var to = Step(from, stride);
        if (Vector2.DistanceSquared(from, to) > .8f * stride.LengthSquared()) (side, stays) = (0, 0);
        else to = Around(from, stride, to);
        Object.Position = MapEdge.Inside(to, radius + MapEdge.Wood);
    }

    bool IsPool(Vector2 place) => Physics.OverlapPoint(place, Land, found) > 0 && found.Exists(static thing => thing is PolygonCollider);

    /// <summary>No crowns, ponds or walls.</summary>
    bool HasOnlySmallThings(Vector2 place) => Physics.OverlapCircle(place, Slim, Land, found) > 0 && found.TrueForAll(static thing => !thing.isTrigger && thing.Bounds.Size is { X: < Small, Y: < Small });

    /// <summary>
    /// Along what stands in his way he rides more quickly than elsewhere, and around it by the nearer side.
    /// Where he can build he first stays a moment, unless he is on his way around already.
    /// </summary>
    Vector2 Around(Vector2 from, Vector2 stride, Vector2 to)
    {
        if (side == 0 && BattleManager.buildSlotSeek != null && (stays += Time.Delta) < Patience) return to;
        if (side == 0) (side, met, isBarred, hasTurned) = (ToGate(from, stride), from, false, false);
        if (side == 0 && Side(from, stride, to - from) is var nearer and not 0)
        {
            side = Joystick.Side(from);
            if (side == 0) (side, isBarred) = (nearer, !Joystick.HasWay);
        }
        if (side == 0) return to;
        var (slid, ahead) = (from - met, stride.Direction());
        if (isBarred && MathF.Abs(ahead.X * slid.Y - ahead.Y * slid.X) > Slides + 2 * Vector2.Dot(slid, ahead)) return from;
        foreach (var turn in (ReadOnlySpan<float>)[25, 50, 75, 100, 125])
            if (Step(from, Exact.Turn(stride, side * turn)) is var next && IsGettingOn(from, next, stride))
                return BattleManager.buildSlotSeek == null && Step(from, (next - from) * Sidle) is var quick && IsGettingOn(from, quick, stride) ? quick : next;
        // out of a corner between a trunk and a wood it is the other side, if that leads on at all: once, or he would ride back and forth
        if (hasTurned) return to;
        foreach (var turn in (ReadOnlySpan<float>)[25, 50])
            if (Step(from, Exact.Turn(stride, -side * turn)) is var next && Vector2.Dot(next - from, stride) > .5f * stride.LengthSquared())
            {
                (side, hasTurned) = (-side, true);
                return next;
            }
        return to;
    }

    /// <summary>Aside at the most: nobody rides away from where he is led.</summary>
    internal static bool IsForth(Vector2 way, Vector2 stride) => Vector2.Dot(way.Direction(), stride.Direction()) > -.3f;

    /// <summary>Whoever is led over a fence wants to its gate, though its end may be nearer; 0 when no fence is before him.</summary>
    int ToGate(Vector2 from, Vector2 stride)
    {
        if (Physics.OverlapPoint(from + stride.Direction() * look, Buildings, found) == 0 || !found.Exists(static one => one.Object.Get<IUnitBody>()?.UnitOfBody?.Is(UnitTag.SmallWall) == true)) return 0;
        var (way, nearest) = (Vector2.Zero, LongFence);
        foreach (var building in BattleManager.buildings)
            if (building is UnitContainer { IsBuilt: true } && building.Is(UnitTag.Gate) && building.UnitTransform.Position - from is var to && IsForth(to, stride) && to.Length() is var far && far < nearest) (way, nearest) = (to, far);
        return MathF.Sign(stride.X * way.Y - stride.Y * way.X);
    }

    /// <summary>By which he rides around what is before him: 1 is his left; 0 when it is too broad.</summary>
    int Side(Vector2 from, Vector2 stride, Vector2 slid)
    {
        var aside = (stride.X * slid.Y - stride.Y * slid.X) / stride.LengthSquared();
        if (MathF.Abs(aside) > .1f) return MathF.Sign(aside);
        var ahead = stride * (look / stride.Length());
        var left = new Vector2(-ahead.Y, ahead.X);
        for (var far = 1; far * look <= Broad; far++)
            foreach (var side in (ReadOnlySpan<int>)[1, -1])
                if (left * (side * far) is var sidle && Step(from, sidle) is var beside && IsGettingOn(from, beside, sidle) && IsGettingOn(beside, Step(beside, ahead), ahead)) return side;
        return 0;
    }
}

namespace Lanternhold;

/// <summary>Straight at something, by a bounded step at a time.</summary>
sealed class StraightFlight : Flight
{
    static readonly Stack<StraightFlight> free = new();

    SceneObject? node;
    UnitBattleInterface? unit;
    Vector2 point;
    float speed, fast, boost;
    double until;
    bool isRotate, stays;

    public static FlightHandle Start(SceneObject? thing, SceneObject? node, Vector2 point, float speed, Action? success, Action? fail, bool isRotate,
        float fast = 0, UnitBattleInterface? unit = null, float duration = float.PositiveInfinity, bool stays = false)
    {
        if (thing == null) { fail?.Invoke(); return default; }
        var flight = free.TryPop(out var used) ? used : new();
        (flight.node, flight.unit, flight.point, flight.speed, flight.isRotate) = (node, unit, point, speed, isRotate);
        (flight.fast, flight.boost, flight.until, flight.stays) = (Math.Clamp(fast, 0, 1), 0, Time.Now + duration, stays);
        flight.Begin(thing, success, fail);
        return new(flight);
    }

    protected override void Move()
    {
        if (node != null)
        {
            if (!node.ActiveInHierarchy || unit != null && BattleManager.IsDie(unit)) { Fail(); return; }
            point = node.Position;
        }
        if (Time.Now >= until) { Fail(); return; }
        var at = Thing.Position;
        var way = point - at;
        if (isRotate) Thing.Rotation = way.Direction().Angle();
        var step = Time.Delta * speed + boost;
        boost += Time.Delta * fast;
        // below 0 it is where its target is
        var arrives = stays && speed < 0 || way.Length() <= step;
        Thing.Position = arrives ? point : at + way.Direction() * step;
        if (!stays && (arrives || Vector2.DistanceSquared(Thing.Position, point) < 1e-10f)) Arrive();
    }

    internal override void Return()
    {
        (node, unit) = (null, null);
        free.Push(this);
    }
}

/// <summary>Straight at a thing that may move. Of <c>fast</c>, up to 1, its steps grow.</summary>
public sealed class MoveToTarget
{
    public void Execute(SceneObject? projectile, SceneObject? target, float speed, Action? success = null, Action? fail = null, bool isRotate = true, float fast = 0)
    {
        if (target == null) fail?.Invoke();
        else StraightFlight.Start(projectile, target, default, speed, success, fail, isRotate, fast);
    }
}

/// <summary>Straight at a unit; fails when that one dies.</summary>
public sealed class MoveToUnit
{
    public void Execute(SceneObject? projectile, SceneObject? target, UnitBattleInterface unit, float speed, Action? success = null, Action? fail = null, bool isRotate = true)
    {
        if (target == null) fail?.Invoke();
        else StraightFlight.Start(projectile, target, default, speed, success, fail, isRotate, unit: unit);
    }
}

/// <summary>Straight to a place.</summary>
public sealed class MoveToPosition
{
    public void Execute(SceneObject? projectile, Vector2 target, float speed, Action? success = null, Action? fail = null, bool isRotate = true, float fast = 0) =>
        StraightFlight.Start(projectile, null, target, speed, success, fail, isRotate, fast);
}

/// <summary>Straight to a place; fails when it is not there in time.</summary>
public sealed class MoveToPositionTime
{
    public void Execute(SceneObject? projectile, Vector2 target, float speed, float duration, Action? success = null, Action? fail = null, bool isRotate = true, float fast = 0) =>
        StraightFlight.Start(projectile, null, target, speed, success, fail, isRotate, fast, duration: duration);
}

/// <summary>To a place, and held there until it is stopped. With a speed below 0 it is there at once.</summary>
public sealed class MoveToPosition2
{
    FlightHandle last;

    public void Execute(SceneObject? projectile, Vector2 target, float speed, bool isRotate = true, float fast = 0) =>
        last = StraightFlight.Start(projectile, null, target, speed, null, null, isRotate, fast, stays: true);

    public void ForceStop() => last.Stop();
}

/// <summary>After a thing wherever it goes, until it is stopped. With a speed below 0 it is always where that one is.</summary>
public sealed class FollowTarget
{
    FlightHandle last;

    public void Execute(SceneObject? projectile, SceneObject? target, float speed, bool isRotate = true, float fast = 0)
    {
        if (target != null) last = StraightFlight.Start(projectile, target, default, speed, null, null, isRotate, fast, stays: true);
    }

    public void ForceStop() => last.Stop();
}

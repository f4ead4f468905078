namespace Lanternhold;

/// <summary>Out to one side and back into its target, which it follows. Ends once, also when it is taken from its way.</summary>
sealed class CurveFlight : Flight
{
    const int Parts = 100;
    static readonly Stack<CurveFlight> free = new();

    Vector2 start, control, end;
    SceneObject? target;
    bool rotate, even;
    float passed, time;

    // way along the arc up to each of its parts, and the part reached: time only grows
    readonly float[] lengths = new float[Parts + 1];
    int part;

    public static void Start(SceneObject? thing, Vector2 from, SceneObject? target, Vector2 end, float speed, Action? onFinish, float swing, bool toOtherSide, bool rotate = true, bool even = false)
    {
        if (!thing.Exists()) { onFinish?.Invoke(); return; }
        var flight = free.TryPop(out var used) ? used : new();
        var way = end - from;
        var side = way.Y < 0 ? -1 : 1;
        (flight.start, flight.end, flight.target, flight.rotate, flight.even) = (from, end, target, rotate, even);
        flight.control = (from + end) / 2 + (toOtherSide ? new Vector2(-swing, side * swing) : new Vector2(swing, -side * swing));
        (flight.passed, flight.time, flight.part) = (0, way.Length() / speed, 1);
        if (even) flight.time = flight.Measure() / speed;
        // whatever becomes of it, its owner hears of the end
        flight.Begin(thing, onFinish, onFinish);
    }

    float Measure()
    {
        var last = start;
        for (var i = 1; i <= Parts; i++)
        {
            var next = IAttackMovement.CalculatorPos(start, control, end, i / (float)Parts);
            lengths[i] = lengths[i - 1] + Vector2.Distance(last, next);
            last = next;
        }
        return lengths[Parts];
    }

    float PartOfWay()
    {
        if (!even) return passed / time;
        var way = passed / time * lengths[Parts];
        while (part < Parts && lengths[part] < way) part++;
        return (part - 1 + (way - lengths[part - 1]) / (lengths[part] - lengths[part - 1])) / Parts;
    }

    protected override void Move()
    {
        if (target.Exists()) end = target.Position;
        passed += Time.Delta;
        if (passed >= time - 1e-5f) { Arrive(); return; }
        var (before, at) = (Thing.Position, IAttackMovement.CalculatorPos(start, control, end, PartOfWay()));
        if (rotate) Thing.Rotation = (at - before).Direction().Angle();
        Thing.Position = at;
        if (Time.Delta > 0 && Vector2.DistanceSquared(before, at) < 1e-10f) Arrive();
    }

    internal override void Return()
    {
        target = null;
        free.Push(this);
    }

    /// <summary>Which side it swings out to: the second one above the middle of a draw between 0 and 10.</summary>
    internal static bool DrawSide(float min, float max) => Rng.Game.Range(min, max) >= 5;
}

/// <summary>A missile that seeks its target, wherever it was thrown to.</summary>
public sealed class HomingCurveMove
{
    /// <param name="offsetRandom">How far it swings out: up to that many units, or with <paramref name="multiplyWithDistance"/> about as far as its way is long.</param>
    public void SetData(SceneObject? objectMove, Vector2 fromPos, SceneObject target, float speed, Action? onFinish, float offsetRandom, bool multiplyWithDistance = false,
        float min = 0, float max = 10)
    {
        var way = Vector2.Distance(fromPos, target.Position);
        var other = CurveFlight.DrawSide(min, max);
        var swing = (multiplyWithDistance ? way : 0) + Rng.Game.Range(-1f, 1f) * offsetRandom * (multiplyWithDistance ? way : 1);
        CurveFlight.Start(objectMove, fromPos, target, target.Position, speed, onFinish, swing, other);
    }
}

/// <summary>The same for blades and shots that may keep their own turn, or fly evenly along their arc.</summary>
public sealed class CurveMove
{
    public void SetData(SceneObject? objectMove, Vector2 fromPos, SceneObject target, float speed, Action? onFinish, float offsetRandom, bool multiplyWithDistance = false,
        float min = 0, float max = 10, bool isRotate = true, bool isSpeedDefault = false)
    {
        var other = CurveFlight.DrawSide(min, max);
        CurveFlight.Start(objectMove, fromPos, target, target.Position, speed, onFinish, Rng.Game.Range(-offsetRandom, offsetRandom), other, isRotate, isSpeedDefault);
    }
}

/// <summary>The same to a fixed place.</summary>
public sealed class CurveMovePosition
{
    public void SetData(SceneObject? objectMove, Vector2 fromPos, Vector2 target, float speed, Action? onFinish, float offsetRandom)
    {
        var other = CurveFlight.DrawSide(0, 10);
        CurveFlight.Start(objectMove, fromPos, null, target, speed, onFinish, Rng.Game.Range(-offsetRandom, offsetRandom), other);
    }
}

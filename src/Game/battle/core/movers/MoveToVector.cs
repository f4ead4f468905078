namespace Lanternhold;

/// <summary>Straight on without end, until the projectile is gone.</summary>
public sealed class MoveToVector
{
    sealed class Flying : Flight
    {
        static readonly Stack<Flying> free = new();
        Vector2 way;
        bool isRotate, isRunGlobal;

        public static void Start(SceneObject thing, Vector2 way, Action? fail, bool isRotate, bool isRunGlobal)
        {
            var flight = free.TryPop(out var used) ? used : new();
            (flight.way, flight.isRotate, flight.isRunGlobal) = (way, isRotate, isRunGlobal);
            flight.Begin(thing, null, fail);
        }

        protected override void Move()
        {
            if (isRotate) Thing.Rotation = way.Angle();
            if (isRunGlobal) Thing.Position += way * Time.Delta; else Thing.LocalPosition += way * Time.Delta;
        }

        internal override void Return() => free.Push(this);
    }

    public void Execute(SceneObject projectile, Vector2 vector, float speed, Action? fail = null, bool isRotate = true, bool isRunGlobal = true) =>
        Flying.Start(projectile, vector * speed, fail, isRotate, isRunGlobal);

    /// <summary>Dives back behind its start, then up and over into its target. Takes distance / speed² seconds.</summary>
    public sealed class BezierSkill
    {
        sealed class Diving : Flight
        {
            static readonly Stack<Diving> free = new();
            Vector2 p0, p1, p2, p3;
            SceneObject? target;
            float passed, time;

            public static void Start(SceneObject thing, SceneObject? target, Vector2 end, float speed, Action? success, Action? fail, bool isLeft)
            {
                var flight = free.TryPop(out var used) ? used : new();
                var way = end - thing.Position;
                (flight.p0, flight.p3, flight.target) = (thing.Position, end, target);
                flight.p1 = flight.p0 - new Vector2(isLeft ? Rng.Game.Range(1, 10) : Rng.Game.Range(-10, -1), Rng.Game.Range(5, 20));
                flight.p2 = flight.p0 + way / 2 + new Vector2(0, way.Length() / 3.5f);
                (flight.passed, flight.time) = (0, way.Length() / (speed * speed));
                flight.Begin(thing, success, fail);
            }

            protected override void Move()
            {
                if (target.Exists()) p3 = target.Position;
                passed += Time.Delta;
                if (passed >= time - 1e-5f) { Arrive(); return; }
                var at = CubicBezier(p0, p1, p2, p3, passed / time);
                Thing.Rotation = (at - Thing.Position).Angle();
                Thing.Position = at;
            }

            internal override void Return()
            {
                target = null;
                free.Push(this);
            }
        }

        public void ExecuteTarget(SceneObject target, SceneObject projectile, float speed, Action? success = null, Action? fail = null, bool isLeft = true) =>
            Diving.Start(projectile, target, target.Position, speed, success, fail, isLeft);

        public void ExecuteAPoint(Vector2 point, SceneObject projectile, float speed, Action? success = null, Action? fail = null, bool isLeft = true) =>
            Diving.Start(projectile, null, point, speed, success, fail, isLeft);

        public static Vector2 CubicBezier(Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3, float t)
        {
            var s = 1 - t;
            return s * s * s * p0 + 3 * s * s * t * p1 + 3 * s * t * t * p2 + t * t * t * p3;
        }
    }
}

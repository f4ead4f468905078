namespace Lanternhold;

/// <summary>Price and people are both seen: a sign that lies on somebody who stands there moves up or down to where there is room. For who rides or walks past nothing moves.</summary>
sealed class SignAside(SceneObject sign, SceneObject words)
{
    /// <summary>Half of a sign; the rider and a soldier above their feet, half as wide and as high as they are; how far a sign goes for them at the most, and how quickly.</summary>
    static readonly Vector2 half = new(.7f, .36f), rider = new(.5f, 1.9f), soldier = new(.3f, 1);

    /// <summary>What the player's rider covers who stands there.</summary>
    public static Rect RiderAt(Vector2 feet) => Body(feet, rider);

    static Rect Body(Vector2 feet, Vector2 size) => Rect.Between(feet - new Vector2(size.X, 0), feet + size);

    const float farthest = 1.5f, step = .15f, hurry = 8;

    /// <summary>Seconds from one look at who stands to the next.</summary>
    const float look = .25f;

    static Dictionary<UnitBattleInterface, Vector2> seen = [], before = [];
    static readonly List<Rect> standing = [];
    static double next;

    static SignAside() => Host.AtEnd(static () =>
    {
        seen.Clear();
        before.Clear();
        standing.Clear();
        next = 0;
    });

    float down, wanted;
    double looked;

    /// <summary>So far below its place it lies now, or above it.</summary>
    public float Down => down;

    public void Step()
    {
        Look();
        if (looked != next) (looked, wanted) = (next, Free(sign.Position + new Vector2(0, down)));
        var way = (wanted - down) * Math.Min(1, Time.UnscaledDelta * hurry);
        if (way == 0) return;
        down += way;
        sign.LocalPosition -= new Vector2(0, way);
        words.LocalPosition -= new Vector2(0, way);
    }

    /// <summary>The shortest way to where it hides nobody; where there is none it stays.</summary>
    static float Free(Vector2 at)
    {
        for (var far = 0f; far <= farthest; far += step)
        {
            // nor does it leave the picture
            if ((far == 0 || at.Y - far - half.Y > Camera.Min.Y) && IsFree(at - new Vector2(0, far))) return far;
            if (IsFree(at + new Vector2(0, far))) return -far;
        }
        return 0;
    }

    static bool IsFree(Vector2 at)
    {
        var area = Rect.Between(at - half, at + half);
        foreach (var body in standing) if (body.Overlaps(area)) return false;
        return true;
    }

    /// <summary>Once for all signs.</summary>
    static void Look()
    {
        if (Time.UnscaledNow < next) return;
        next = Time.UnscaledNow + look;
        (seen, before) = (before, seen);
        seen.Clear();
        standing.Clear();
        if (BattleManager.mainHero is { } hero) See(hero, rider);
        foreach (var ally in BattleManager.allyList) See(ally, soldier);

        static void See(UnitBattleInterface one, Vector2 size)
        {
            var feet = one.UnitTransform.Position;
            seen[one] = feet;
            if (before.TryGetValue(one, out var last) && last == feet) standing.Add(Body(feet, size));
        }
    }
}

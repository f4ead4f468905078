using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Fighters who stand inside each other are drawn a little apart, so that each keeps his face. The hero and bosses stay where they are, and hide nobody. Only pictures move.</summary>
static class Elbowroom
{
    /// <summary>How wide one is beside his shadow, in what depth he needs that room, and how far he steps aside at most. World units.</summary>
    const float Wide = 1.77f, Deep = .72f, Most = 1.4f;

    /// <summary>Who is hidden by somebody who matters most stands so far behind him, or so much more or less.</summary>
    const float Behind = .4f, Hidden = 1.3f;

    /// <summary>Between somebody who matters most and his neighbours some ground is seen.</summary>
    const float Berth = .35f;

    /// <summary>How quickly they step, and with how many of the next ones each compares himself.</summary>
    const float Hurry = 5;
    const int Mates = 8;

    static readonly List<(Animator Who, Vector2 At, float Half)> crowd = [], firm = [];
    static float[] steps = new float[256];
    static double before;

    static Elbowroom() => Host.AtEnd(() =>
    {
        before = 0;
        Begin();
    });

    /// <summary>How many fighters are in sight, beside those who matter most.</summary>
    public static int Count => crowd.Count;

    public static void Begin()
    {
        crowd.Clear();
        firm.Clear();
    }

    /// <summary>From back to front.</summary>
    public static void Add(Animator who) => (who.lamplit ? firm : crowd).Add((who, who.Object.Position, (who.Rig?.Shadow ?? 0) / 100 * Wide * MathF.Abs(who.Object.Scale.Y)));

    public static void Spread()
    {
        var part = Math.Clamp((float)(Time.Now - before) * Hurry, 0, 1);
        before = Time.Now;
        if (part == 0) return;
        if (steps.Length < crowd.Count) steps = new float[crowd.Count * 2];
        Array.Clear(steps, 0, crowd.Count);
        foreach (var (_, at, half) in firm)
            for (var i = 0; i < crowd.Count; i++)
            {
                var apart = crowd[i].At - at;
                var (lack, depth) = (half + crowd[i].Half + Berth - MathF.Abs(apart.X), (apart.Y - Behind) / Hidden);
                if (lack > 0 && MathF.Abs(depth) < 1) steps[i] += Side(apart.X, crowd[i].Who) * lack * (1 - depth * depth);
            }
        // those who have made room for him are no heap beside him: from where they stand by now the outer ones go on
        for (var i = 0; i < crowd.Count; i++)
            for (var j = i + 1; j < crowd.Count && j <= i + Mates; j++)
            {
                var apart = crowd[j].At - crowd[i].At;
                if (-apart.Y > Deep) break;
                var (left, right) = (steps[i], steps[j]);
                apart.X += right - left;
                var lack = (crowd[i].Half + crowd[j].Half - MathF.Abs(apart.X)) * Math.Min(1, 1 + apart.Y / Deep);
                if (lack <= 0) continue;
                var side = Side(apart.X, crowd[i].Who);
                if (side * left <= 0) steps[i] -= side * lack / 2;
                if (side * right >= 0) steps[j] += side * lack / 2;
            }
        for (var i = 0; i < crowd.Count; i++)
        {
            var who = crowd[i].Who;
            who.Aside += (Math.Clamp(steps[i], -Most, Most) - who.Aside) * part;
        }
    }

    /// <summary>Those in one line go to both sides in turn.</summary>
    static int Side(float apart, Animator who) => MathF.Abs(apart) > .02f ? MathF.Sign(apart) : (who.Object.Id & 1) * 2 - 1;
}

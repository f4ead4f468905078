using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Fighters who stand inside each other are drawn a little apart, so that each keeps his face. The hero and bosses stay where they are, and hide nobody, however large they are. Only pictures move.</summary>
static class Elbowroom
{
    /// <summary>How wide one is beside his shadow, in what depth he needs that room, and how far he steps aside at most. World units, for somebody of usual size.</summary>
    const float Wide = 1.77f, Deep = .95f, Most = 1.8f;

    /// <summary>Who is hidden by somebody who matters most stands no farther behind him, and who hides him no farther in front.</summary>
    const float Behind = 1.7f, Before = .9f;

    /// <summary>Between somebody who matters most and his neighbours some ground is seen.</summary>
    const float Berth = .35f;

    /// <summary>How quickly they step, and with how many of the next ones each compares himself.</summary>
    const float Hurry = 5;
    const int Mates = 12;

    /// <summary>How many times they look around: in a heap those in the middle can only step when the outer ones have.</summary>
    const int Looks = 3;

    static readonly List<(Animator Who, Vector2 At, float Half, float Size)> crowd = [], firm = [];
    static float largest;
    static float[] steps = new float[256];
    static double last;

    static Elbowroom() => Host.AtEnd(() =>
    {
        last = 0;
        Begin();
    });

    /// <summary>From so many fighters in sight on, beside those who matter most, there is a crowd, and with so many more it is a large one.</summary>
    const float Some = 8, More = 6;

    /// <summary>How large the crowd in sight is, from 0 to 1: who matters most is shown the more clearly, and all others the less.</summary>
    public static float Crowd => Math.Clamp((crowd.Count - Some) / More, 0, 1);

    public static void Begin()
    {
        crowd.Clear();
        firm.Clear();
        largest = 1;
    }

    /// <summary>From back to front.</summary>
    public static void Add(Animator who)
    {
        // who comes out of the ground has none at first
        var size = Math.Max(.1f, MathF.Abs(who.Object.Scale.Y));
        largest = Math.Max(largest, size);
        (who.lamplit ? firm : crowd).Add((who, who.Object.Position, (who.Rig?.Shadow ?? 0) / 100 * Wide * size, size));
    }

    public static void Spread()
    {
        var part = Math.Clamp((float)(Time.Now - last) * Hurry, 0, 1);
        last = Time.Now;
        if (part == 0) return;
        if (steps.Length < crowd.Count) steps = new float[crowd.Count * 2];
        Array.Clear(steps, 0, crowd.Count);
        foreach (var (_, at, half, size) in firm)
            for (var i = 0; i < crowd.Count; i++)
            {
                var apart = crowd[i].At - at;
                var (behind, before) = (Behind * size, Before * crowd[i].Size);
                var (lack, depth) = (half + crowd[i].Half + Berth - MathF.Abs(apart.X), (2 * apart.Y - behind + before) / (behind + before));
                if (lack > 0 && MathF.Abs(depth) < 1) steps[i] += Side(apart.X, crowd[i].Who) * lack * (1 - depth * depth);
            }
        for (var look = 0; look < Looks; look++) PartMates();
        for (var i = 0; i < crowd.Count; i++)
        {
            var who = crowd[i].Who;
            who.Aside += (Math.Clamp(steps[i], -Most * largest, Most * largest) - who.Aside) * part;
        }
    }

    /// <summary>Those who have made room for him are no heap beside him: from where they stand by now the outer ones go on.</summary>
    static void PartMates()
    {
        for (var i = 0; i < crowd.Count; i++)
            for (var j = i + 1; j < crowd.Count && j <= i + Mates; j++)
            {
                var apart = crowd[j].At - crowd[i].At;
                if (-apart.Y > Deep * largest) break;
                var (left, right) = (steps[i], steps[j]);
                apart.X += right - left;
                var lack = (crowd[i].Half + crowd[j].Half - MathF.Abs(apart.X)) * Math.Min(1, 1 + apart.Y / (Deep * crowd[j].Size));
                if (lack <= 0) continue;
                var side = Side(apart.X, crowd[i].Who);
                if (side * left <= 0) steps[i] -= side * lack / 2;
                if (side * right >= 0) steps[j] += side * lack / 2;
            }
    }

    /// <summary>Those in one line go to both sides in turn.</summary>
    static int Side(float apart, Animator who) => MathF.Abs(apart) > .02f ? MathF.Sign(apart) : (who.Object.Id & 1) * 2 - 1;
}

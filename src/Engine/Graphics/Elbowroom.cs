using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Fighters who stand inside each other are drawn a little apart, so that each keeps his face. Only their pictures move.</summary>
static class Elbowroom
{
    /// <summary>World units that one has to himself, to the sides and in depth, and how far he steps aside at most.</summary>
    const float Wide = .92f, Deep = .72f, Most = .6f;

    /// <summary>How quickly they step, and with how many of the next ones each compares himself.</summary>
    const float Hurry = 5;
    const int Mates = 8;

    static readonly List<(Animator Who, Vector2 At)> crowd = [];
    static float[] steps = new float[256];
    static double before;

    static Elbowroom() => Host.AtEnd(() =>
    {
        before = 0;
        crowd.Clear();
    });

    public static void Begin() => crowd.Clear();

    /// <summary>From back to front.</summary>
    public static void Add(Animator who) => crowd.Add((who, who.Object.Position));

    public static void Spread()
    {
        var part = Math.Clamp((float)(Time.Now - before) * Hurry, 0, 1);
        before = Time.Now;
        if (part == 0) return;
        if (steps.Length < crowd.Count) steps = new float[crowd.Count * 2];
        Array.Clear(steps, 0, crowd.Count);
        for (var i = 0; i < crowd.Count; i++)
            for (var j = i + 1; j < crowd.Count && j <= i + Mates; j++)
            {
                var apart = crowd[j].At - crowd[i].At;
                if (-apart.Y > Deep) break;
                var lack = (Wide - MathF.Abs(apart.X)) * (1 + apart.Y / Deep);
                if (lack <= 0) continue;
                // those in one line go to both sides in turn
                var side = MathF.Abs(apart.X) > .02f ? MathF.Sign(apart.X) : (crowd[i].Who.Object.Id & 1) * 2 - 1;
                steps[i] -= side * lack / 2;
                steps[j] += side * lack / 2;
            }
        for (var i = 0; i < crowd.Count; i++)
        {
            var who = crowd[i].Who;
            who.Aside += (Math.Clamp(steps[i], -Most, Most) - who.Aside) * part;
        }
    }
}

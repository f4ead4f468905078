namespace Lanternhold.Engine.Synth;

/// <summary>One side of a small stone hall: four echoes that lose their highs, blurred by two more. The other side is a little 'wider'.</summary>
public sealed class Room(float seconds, int wider)
{
    static readonly int[] Lengths = [1051, 1223, 1381, 1549, 211, 557];

    readonly float[][] walls = [.. Lengths.Select(length => new float[length + wider])];
    readonly float[] keep = [.. Lengths.Select(length => MathF.Pow(0.001f, length / (seconds * Voice.Rate)))], dull = new float[6];
    readonly int[] at = new int[6];

    /// <summary>Adds the hall's answer to what was sent into it, at most one block at a time.</summary>
    public void Mix(ReadOnlySpan<float> sent, Span<float> to)
    {
        Span<float> sum = stackalloc float[Voice.Block];
        for (int w = 0; w < 6; w++)
        {
            float[] wall = walls[w];
            float soft = dull[w], kept = keep[w];
            int here = at[w];
            for (int i = 0; i < sent.Length; i++)
            {
                float heard = wall[here];
                if (w < 4)
                {
                    sum[i] += 0.25f * heard;
                    soft += 0.6f * (heard - soft);
                    wall[here] = sent[i] + soft * kept;
                }
                else
                {
                    wall[here] = sum[i] + 0.5f * heard;
                    sum[i] = heard - 0.5f * wall[here];
                }
                if (++here == wall.Length) here = 0;
            }
            at[w] = here;
            dull[w] = soft;
        }
        for (int i = 0; i < sent.Length; i++) to[i] += sum[i];
    }
}

/// <summary>Repeats from one side to the other, each quieter and duller.</summary>
public sealed class Echo(float seconds)
{
    readonly float[] near = new float[(int)(seconds * Voice.Rate)], far = new float[(int)(seconds * Voice.Rate)];
    int at;
    float dull;

    public void Mix(float[] sent, float[] toLeft, float[] toRight)
    {
        for (int i = 0; i < sent.Length; i++)
        {
            toLeft[i] += near[at];
            toRight[i] += far[at];
            dull += 0.5f * (far[at] - dull);
            far[at] = 0.65f * near[at];
            near[at] = sent[i] + 0.4f * dull;
            if (++at == near.Length) at = 0;
        }
    }
}

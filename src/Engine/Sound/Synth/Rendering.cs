namespace Lanternhold.Engine.Synth;

/// <summary>A finished piece of sound.</summary>
public sealed record Rendering(float[] Left, float[] Right)
{
    public float Seconds => (float)Left.Length / Voice.Rate;

    /// <summary>The highest sample, in dB below full scale.</summary>
    public float Peak => Decibel.From(Left.Concat(Right).Max(MathF.Abs));

    /// <summary>How loud it is to the ear: the mean of the stretches of 'window' seconds that are within 20 dB of the loudest one.</summary>
    public float Loudness(float window)
    {
        int size = (int)(window * Voice.Rate);
        var powers = new double[Left.Length / size + 1];
        foreach (float[] side in (float[][])[Left, Right])
        {
            float deep = 0, low = 0;
            for (int i = 0; i < side.Length; i++)
            {
                deep += 0.0085f * (side[i] - deep);                             // below 60 Hz: hardly heard
                low += 0.19f * (side[i] - low);                                 // above 1,500 Hz: heard better
                float heard = side[i] - deep + 0.58f * (side[i] - low);
                powers[i / size] += heard * heard / size;
            }
        }
        return Decibel.From(Math.Sqrt(powers.Where(power => power >= powers.Max() / 100).Average()));
    }

    /// <summary>The same at a given loudness, with its peaks bent below the ceiling.</summary>
    public Rendering At(float loudness)
    {
        float gain = Decibel.ToGain(loudness - Loudness(0.1f));
        return new Rendering([.. Left.Select(sample => Limiter.Soft(sample * gain))], [.. Right.Select(sample => Limiter.Soft(sample * gain))]);
    }

    /// <summary>16 bits, left and right in turn: what sound cards and WAV files take.</summary>
    public short[] ToPcm()
    {
        var samples = new short[Left.Length * 2];
        for (int i = 0; i < samples.Length; i++) samples[i] = (short)MathF.Round((i % 2 == 0 ? Left : Right)[i / 2] * 32767);
        return samples;
    }
}

public static class Limiter
{
    const float Knee = 0.7f, Ceiling = 0.97f;

    /// <summary>Leaves all below the knee as it is and bends the rest under the ceiling.</summary>
    public static float Soft(float sample)
    {
        float size = MathF.Abs(sample);
        return size <= Knee ? sample : MathF.CopySign(Knee + (Ceiling - Knee) * MathF.Tanh((size - Knee) / (Ceiling - Knee)), sample);
    }
}

public static class Decibel
{
    public static float ToGain(float decibel) => MathF.Pow(10, decibel / 20);
    public static float From(double gain) => (float)(20 * Math.Log10(Math.Max(gain, 1e-9)));
}

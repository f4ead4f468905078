using Lanternhold.Engine.Synth;

namespace Lanternhold.Tools;

/// <summary>Whether an effect can be told from all others, and whether it stays pleasant when it is heard all night.</summary>
static class Ear
{
    const int Bands = 20, Slices = 12, Slice = Voice.Rate / 20;
    const float Floor = 40;                 // dB below the loudest spot: not heard beside it

    public sealed record Heard(string Name, double Sharp, double Edge, double[] Print);

    /// <param name="Sharp">The share that lies between 2 and 5 kHz, where ears tire first.</param>
    /// <param name="Edge">The first or last sample, against the highest: a click, if it is more than a few per cent.</param>
    /// <param name="Print">How loud it is in each band and moment.</param>
    public static Heard Hear(string name, Rendering clip)
    {
        double all = 0, sharp = 0, peak = clip.Left.Max(Math.Abs);
        var print = new double[Bands * Slices];
        for (int slice = 0; slice < Slices; slice++)
        {
            double[] power = Spectrogram.Spectrum(clip, slice * Slice + Slice / 2);
            for (int i = 1; i < power.Length; i++)
            {
                double hz = i * Voice.Rate / 4096.0, heard = power[i] * Math.Min(1, hz * hz / 250_000);
                all += heard;
                if (hz is > 2000 and < 5000) sharp += heard;
                int band = (int)(Bands * Math.Log(hz / 60) / Math.Log(15_000 / 60.0));
                if (band is >= 0 and < Bands) print[slice * Bands + band] += power[i];
            }
        }
        double loudest = print.Max();
        return new Heard(name, sharp / all, Math.Max(Math.Abs(clip.Left[0]), Math.Abs(clip.Left[^1])) / peak,
            [.. print.Select(power => Math.Max(0, Floor + 10 * Math.Log10(power / loudest + 1e-9)))]);
    }

    /// <summary>How far apart two sounds are, in dB over all bands and moments. Two takes of one sound are about 2 apart.</summary>
    public static double Apart(Heard one, Heard other) => Math.Sqrt(one.Print.Zip(other.Print, (a, b) => (a - b) * (a - b)).Average());
}

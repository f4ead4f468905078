/*
 * Draws a clip as a PNG picture, and measures how its power is shared between five frequency
 * bands. Save fills one RGB buffer column by column, with the left channel's waveform on top and
 * the spectrum below, then hands the buffer to Png, which writes it out. Both Save and Bands take
 * their figures from Spectrum, a 4096-point Fourier transform of the two channels' mean around one
 * sample.
 */
using System.Buffers.Binary;
using System.IO.Compression;

using Lanternhold.Engine.Synth;

namespace Lanternhold.Tools;

/// <summary>The waveform of a clip over its spectrum: time to the right, pitch upwards from 40 Hz to 16 kHz, an octave every 46 px.</summary>
static class Spectrogram
{
    const int Width = 1000, Wave = 120, Height = 520, Fft = 4096;

    public static void Save(Rendering clip, string file)
    {
        // Each row starts with one extra byte, the PNG filter type, which stays 0 for unfiltered;
        // Dot skips it with its + 1.
        var pixels = new byte[Height * (Width * 3 + 1)];
        void Dot(int x, int y, int r, int g, int b)
        {
            int at = y * (Width * 3 + 1) + 1 + x * 3;
            (pixels[at], pixels[at + 1], pixels[at + 2]) = ((byte)r, (byte)g, (byte)b);
        }

        for (int x = 0; x < Width; x++)
        {
            // The long product keeps sample count times column from overflowing, and the Max gives
            // each column at least one sample when the clip has fewer than 1000.
            int from = (int)((long)clip.Left.Length * x / Width), to = Math.Max(from + 1, (int)((long)clip.Left.Length * (x + 1) / Width));
            float low = 0, high = 0;
            for (int i = from; i < to; i++) (low, high) = (MathF.Min(low, clip.Left[i]), MathF.Max(high, clip.Left[i]));
            for (int y = (int)(Wave / 2 * (1 - high)); y <= (int)(Wave / 2 * (1 - low)) && y < Wave; y++) Dot(x, y, 255, 196, 54);

            double[] power = Spectrum(clip, (from + to) / 2);
            for (int y = 0; y < Height - Wave; y++)
            {
                // Row 0 gives 40 * 400 = 16000 Hz. The band read is 0.8 % of the pitch wide,
                // counted in transform steps, and its loudest step wins, so a narrow high tone is
                // not missed between rows.
                double hz = 40 * Math.Pow(400, 1 - (double)y / (Height - Wave)), wide = hz * 0.008 * Fft / Voice.Rate;
                int first = (int)(hz * Fft / Voice.Rate - wide / 2), last = (int)(hz * Fft / Voice.Rate + wide / 2) + 1;
                double loudest = 0;
                for (int i = first; i <= last; i++) loudest = Math.Max(loudest, power[i]);
                // Full light is reached at -18 dB and black at about -89 dB, since 255 / 3.6 is 71
                // dB; 1e-12 keeps the logarithm finite in silence.
                int light = (int)Math.Clamp(255 + 3.6 * (10 * Math.Log10(loudest + 1e-12) + 18), 0, 255);
                Dot(x, Wave + y, light, light * light / 300, 60 + light / 4);
            }
        }
        Png(pixels, file);
    }

    /// <summary>Power by frequency around a sample, in steps of Rate / 4096.</summary>
    public static double[] Spectrum(Rendering clip, int middle)
    {
        var wave = new System.Numerics.Complex[Fft];
        for (int i = 0; i < Fft; i++)
        {
            int at = middle - Fft / 2 + i, bits = 0;
            // Mirrors the 12 bits of i, so that 1 goes to slot 2048; the in-place passes below
            // need this order.
            for (int bit = 1, top = Fft / 2; bit < Fft; bit *= 2, top /= 2) if ((i & bit) != 0) bits |= top;
            // Samples outside the clip count as silence, and the Hann window fades both ends to
            // soften the cut.
            wave[bits] = at < 0 || at >= clip.Left.Length ? 0 : (clip.Left[at] + clip.Right[at]) / 2 * (0.5 - 0.5 * Math.Cos(2 * Math.PI * i / Fft));
        }
        for (int size = 2; size <= Fft; size *= 2)
            for (int k = 0; k < size / 2; k++)
            {
                var turn = System.Numerics.Complex.FromPolarCoordinates(1, -2 * Math.PI * k / size);
                for (int i = k; i < Fft; i += size)
                {
                    var odd = wave[i + size / 2] * turn;
                    wave[i + size / 2] = wave[i] - odd;
                    wave[i] += odd;
                }
            }
        // The window halves a sine and its mirror frequency takes half again, so 4 / Fft brings a
        // full-scale sine back to a power of about 1.
        return [.. wave.Take(Fft / 2).Select(value => Math.Pow(value.Magnitude * 4 / Fft, 2))];
    }

    /// <summary>Where the power lies, in per cent.</summary>
    public static string Bands(Rendering clip)
    {
        double[] limits = [150, 500, 2000, 6000, 30000], sums = new double[5];
        // Long clips are sampled, not read whole: 1000 blocks give a step of 5 blocks and 200
        // spectra.
        for (int at = 2048; at < clip.Left.Length + 2048; at += 4096 * Math.Max(1, clip.Left.Length / 4096 / 200))
        {
            double[] power = Spectrum(clip, at);
            // Starts at 1 to leave out the constant offset. Each frequency must lie below the last
            // limit, or FindIndex returns -1.
            for (int i = 1; i < power.Length; i++) sums[Array.FindIndex(limits, limit => i * Voice.Rate / 4096.0 < limit)] += power[i];
        }
        return string.Join(" | ", sums.Select(sum => $"{100 * sum / sums.Sum(),3:0}"));
    }

    static void Png(byte[] pixels, string file)
    {
        using var stream = File.Create(file);
        stream.Write([137, 80, 78, 71, 13, 10, 26, 10]);
        var size = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(size, Width);
        BinaryPrimitives.WriteInt32BigEndian(size.AsSpan(4), Height);
        (size[8], size[9]) = (8, 2);
        Chunk("IHDR", size);
        using var packed = new MemoryStream();
        // The zlib stream must be closed before ToArray, as closing writes its last bytes; true
        // keeps packed open.
        using (var zip = new ZLibStream(packed, CompressionLevel.Fastest, true)) zip.Write(pixels);
        Chunk("IDAT", packed.ToArray());
        Chunk("IEND", []);

        void Chunk(string name, byte[] data)
        {
            var chunk = new byte[data.Length + 12];
            BinaryPrimitives.WriteInt32BigEndian(chunk, data.Length);
            for (int i = 0; i < 4; i++) chunk[4 + i] = (byte)name[i];
            data.CopyTo(chunk, 8);
            uint sum = 0xFFFFFFFF;
            // The CRC-32 covers name and data but not the length before them.
            foreach (byte value in chunk.AsSpan(4, data.Length + 4))
            {
                sum ^= value;
                for (int bit = 0; bit < 8; bit++) sum = (sum & 1) != 0 ? sum >> 1 ^ 0xEDB88320 : sum >> 1;
            }
            BinaryPrimitives.WriteUInt32BigEndian(chunk.AsSpan(data.Length + 8), ~sum);
            stream.Write(chunk);
        }
    }
}

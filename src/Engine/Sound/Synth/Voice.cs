namespace Lanternhold.Engine.Synth;

/// <summary>
/// One sounding layer. It works in blocks: pitch, filter and loudness move from block to block, samples in between.
/// When it has ended it can start again, so that a song needs no new ones while it plays.
/// </summary>
public sealed class Voice
{
    public const int Rate = 44100, Block = 64;
    const float BlockTime = (float)Block / Rate;

    Layer layer = null!;
    float hz, off, end, gain, force;
    uint random;
    float time, level, phase, modulator;
    float band, low;                                 // the filter's memory
    float[] strings = [];                            // the plucked string, and what its loop needs
    float loss, soft, tune;
    float last, tuneIn, tuneOut;
    int period, at;

    /// <param name="force">How hard the note is played, 1 being normal: louder and brighter above it.</param>
    public Voice Start(Layer layer, float hz, float length, float force, uint seed)
    {
        time = level = phase = modulator = band = low = last = tuneIn = tuneOut = at = 0;
        this.layer = layer;
        this.hz = hz;
        this.force = force;
        gain = layer.Gain * force;
        off = length;
        random = seed * 2654435761 | 1;
        end = layer.Length(off);
        if (layer.Source != Source.Pluck) return this;

        // A string is a loop of noise, one period long, that loses its highs on each round.
        float round = Rate / (hz * layer.Pitch.From), ring = layer.Ring * MathF.Sqrt(220 / hz);
        end = MathF.Min(end, ring);
        soft = 0.5f - 0.42f * layer.Bright;
        loss = MathF.Pow(0.001f, round / Rate / ring);
        period = (int)(round - soft - 0.4f);
        float rest = round - soft - period;
        tune = (1 - rest) / (1 + rest);
        if (strings.Length < period) strings = new float[Math.Max(period, 1024)];
        Pluck(strings.AsSpan(0, period), MathF.Min(0.95f, layer.Bright * (0.5f + 0.5f * force)));
        return this;
    }

    // A short sweep, in which each partial has its share. Noise alone would throw dice for them: one stroke hollow, the next like glass.
    void Pluck(Span<float> strings, float bright)
    {
        float smooth = 0, mean = 0, power = 0;
        for (int i = 0; i < strings.Length; i++)
        {
            float stroke = Wave.Sine(0.1f + 0.08f * i * i / strings.Length) + 0.15f * Noise();
            mean += strings[i] = smooth += (stroke - smooth) * (0.08f + 0.9f * bright * bright);
        }
        mean /= strings.Length;
        int pick = Math.Max(1, strings.Length / 6);  // where the finger is: takes out every sixth partial
        Span<float> raw = stackalloc float[strings.Length];
        strings.CopyTo(raw);
        for (int i = 0; i < strings.Length; i++)
        {
            strings[i] = raw[i] - mean - 0.8f * (raw[(i + strings.Length - pick) % strings.Length] - mean);
            power += strings[i] * strings[i];
        }
        float scale = 0.35f / MathF.Sqrt(power / strings.Length + 1e-9f);
        for (int i = 0; i < strings.Length; i++) strings[i] *= scale;
    }

    /// <summary>Adds the next block to the target. False when the voice has ended.</summary>
    public bool Mix(float[] target)
    {
        Span<float> block = stackalloc float[Block];
        float vibrato = layer.Vibrato == 0 ? 0 : layer.Vibrato / 1731 * Wave.Sine(time * layer.VibratoHz) * MathF.Min(1, time * 2.5f);
        float step = hz * layer.Pitch.At(time / layer.Glide) * (1 + vibrato) / Rate;
        Fill(block, step);
        if (layer.Filter != '-') Filter(block);

        time += BlockTime;
        float next = gain * layer.Envelope(time, off);
        if (layer.Tremolo > 0) next *= 1 - layer.Tremolo * (0.5f + 0.5f * Wave.Sine(time * layer.TremoloHz));
        float slope = (next - level) / Block;
        for (int i = 0; i < block.Length; i++) target[i] += block[i] * (level + slope * (i + 1));
        level = next;
        return time < end;
    }

    void Fill(Span<float> block, float step)
    {
        if (layer.Source == Source.Pluck) { Swing(block); return; }
        float turn = phase;
        for (int i = 0; i < block.Length; i++)
        {
            turn += step;
            if (turn >= 1) turn -= 1;
            block[i] = turn;
        }
        phase = turn;
        switch (layer.Source)
        {
            case Source.Sine: for (int i = 0; i < block.Length; i++) block[i] = Wave.Sine(block[i]); break;
            case Source.Tri: for (int i = 0; i < block.Length; i++) block[i] = 1 - 4 * MathF.Abs(block[i] - 0.5f); break;
            case Source.Saw: for (int i = 0; i < block.Length; i++) block[i] = Wave.Saw(block[i], step); break;
            case Source.Pulse:
                for (int i = 0; i < block.Length; i++)
                {
                    float other = block[i] + layer.Width;
                    block[i] = Wave.Saw(block[i], step) - Wave.Saw(other >= 1 ? other - 1 : other, step);
                }
                break;
            case Source.Noise: for (int i = 0; i < block.Length; i++) block[i] = Noise(); break;
            case Source.Fm:
                float index = layer.Index.At(time / layer.Sweep) * force / MathF.Tau;
                for (int i = 0; i < block.Length; i++) block[i] = Wave.Sine(block[i] + index * Wave.Sine(modulator + step * layer.Ratio * i));
                modulator = (modulator + step * layer.Ratio * Block) % 1;
                break;
        }
    }

    // The plucked string goes round: it loses some highs, and is tuned by a delay of less than a sample.
    void Swing(Span<float> block)
    {
        float before = last, input = tuneIn, output = tuneOut;
        for (int i = 0; i < block.Length; i++)
        {
            float now = strings[at], damped = loss * (now + soft * (before - now));
            before = now;
            output = tune * (damped - output) + input;
            input = damped;
            block[i] = strings[at] = output;
            if (++at == period) at = 0;
        }
        (last, tuneIn, tuneOut) = (before, input, output);
    }

    void Filter(Span<float> block)
    {
        float cutoff = layer.Cutoff.At(time / layer.Sweep) * (layer.Cutoff.Relative ? hz : 1);
        if (layer.Filter == 'l') cutoff *= 0.5f + 0.5f * force;
        float g = MathF.Tan(MathF.PI * Math.Clamp(cutoff, 20, 18000) / Rate), k = 1 / layer.Q;
        float a = 1 / (1 + g * (g + k)), b = g * a, c = g * b, s1 = band, s2 = low;
        var (ofAll, ofBand, ofLow) = layer.Filter switch { 'l' => (0f, 0f, 1f), 'b' => (0, k, 0), _ => (1, -k, -1) };
        for (int i = 0; i < block.Length; i++)
        {
            float x = block[i], v = x - s2;
            block[i] = ofAll * x + ofBand * (a * s1 + b * v) + ofLow * (s2 + b * s1 + c * v);
            (s1, s2) = ((2 * a - 1) * s1 + (2 * b * x - 2 * b * s2), 2 * b * s1 + (2 * c * x + (1 - 2 * c) * s2));
        }
        (band, low) = (s1, s2);
    }

    float Noise()
    {
        random ^= random << 13;
        random ^= random >> 17;
        random ^= random << 5;
        return (int)random / 2147483648f;
    }
}

static class Wave
{
    /// <summary>sin of a whole turn per 1, as a polynomial: quick, and the same on every machine.</summary>
    public static float Sine(float turns)
    {
        float u = 2 * (turns - MathF.Floor(turns)) - 1, s = u * u;
        return -u * (1 - s) * (3.1415927f + s * (-2.0261201f + s * (0.5240439f + s * (-0.0752206f + s * 0.0065f))));
    }

    /// <summary>A saw whose jump is rounded over two samples, so that high notes do not whistle.</summary>
    public static float Saw(float phase, float step)
    {
        float value = 2 * phase - 1;
        if (phase < step) { float t = phase / step - 1; return value + t * t; }
        if (phase > 1 - step) { float t = (phase - 1) / step + 1; return value - t * t; }
        return value;
    }
}

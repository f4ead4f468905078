namespace Lanternhold.Engine.Synth;

public enum Source { Sine, Tri, Saw, Pulse, Noise, Pluck, Fm }

/// <summary>One sound source with its envelope and filter: a line such as "saw lp=4x a=0.02 s=0.8".</summary>
public sealed class Layer
{
    public const string Keys = "gain pitch glide a d s r lp hp bp q sweep vib vibhz trem tremhz width ratio index bright ring";

    public readonly Source Source;
    public readonly float Gain, Attack, Decay, Sustain, Release;
    public readonly Ramp Pitch, Cutoff, Index;
    public readonly float Glide, Sweep, Q, Vibrato, VibratoHz, Tremolo, TremoloHz, Width, Ratio, Bright, Ring;
    public readonly char Filter = '-';

    public Layer(Line line, float gain = 0, IReadOnlyDictionary<string, float>? names = null)
    {
        float Get(string key, float without) => line.Number(key, without, names);
        if (!Enum.TryParse(line.Words[0], true, out Source)) throw line.Error($"'{line.Words[0]}' is neither a source nor an instrument");
        Gain = Decibel.ToGain(gain + Get("gain", 0));
        Attack = Get("a", 0.004f);
        Decay = Get("d", 0.3f);
        Sustain = Get("s", Source == Source.Pluck ? 1 : 0);
        Release = Get("r", 0.08f);
        Pitch = line.Ramp("pitch", 1, names);
        Glide = Get("glide", Decay);
        foreach (string kind in (string[])["lp", "hp", "bp"])
            if (line.Keys.Contains(kind)) { Filter = kind[0]; Cutoff = line.Ramp(kind, 1000, names); }
        Q = Get("q", 0.7f);
        Sweep = Get("sweep", Decay);
        Vibrato = Get("vib", 0);
        VibratoHz = Get("vibhz", 5.2f);
        Tremolo = Get("trem", 0);
        TremoloHz = Get("tremhz", 5);
        Width = Get("width", 0.5f);
        Ratio = Get("ratio", 1);
        Index = line.Ramp("index", 1, names);
        Bright = Get("bright", 0.5f);
        Ring = Get("ring", 2);
    }

    /// <summary>The loudness from 0 to 1 at a time, for a note held until 'off'.</summary>
    public float Envelope(float time, float off)
    {
        if (time > off) return Envelope(off, off) * Fall((time - off) / Release);
        if (time < Attack) return time / Attack;
        return Sustain + (1 - Sustain) * Fall((time - Attack) / Decay);
    }

    /// <summary>How long the layer sounds when its note is held until 'off'.</summary>
    public float Length(float off) => Sustain > 0 ? off + Release : MathF.Min(off + Release, Attack + Decay);

    // Falls like a struck thing, but is truly silent at 1, so that a voice can end without a click.
    static float Fall(float share) => share >= 1 ? 0 : MathF.Exp(-5 * share) * (1 - share);
}

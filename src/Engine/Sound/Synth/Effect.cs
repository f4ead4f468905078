namespace Lanternhold.Engine.Synth;

/// <summary>A short sound made of cues: "0.1 s in, this source or instrument plays this note".</summary>
public sealed class Effect
{
    const string Header = "level room loop vary", When = " at note len times every rise";

    sealed record Cue(Layer[] Layers, float Force, float At, float Hz, float Length, int Times, float Every, float Rise);

    readonly List<Cue> cues = [];
    readonly float room, vary;

    /// <summary>The loudness that the result is brought to.</summary>
    public readonly float Level;

    /// <summary>Length in seconds of a sound that goes round without a seam; 0 for one that ends.</summary>
    public readonly float Loop;

    /// <summary>How long it sounds. Takes differ from it by a few hundredths.</summary>
    public readonly float Seconds;

    /// <summary>Whether its takes differ.</summary>
    public bool Varies => vary > 0;

    /// <param name="head">Its own first line. What it leaves out, and all cues, come from the recipe it is 'like'.</param>
    public Effect(Line head, Line recipe, IEnumerable<Line> body, IReadOnlyDictionary<string, Layer[]> instruments)
    {
        var names = recipe.Keys.ToDictionary(key => key, key => recipe.Number(key, 0));
        foreach (string key in head.Keys)
            names[key] = names.ContainsKey(key) || Header.Split(' ').Contains(key) ? head.Number(key, 0) : throw head.Error($"'{recipe.Words[1]}' has no number '{key}'");
        Level = names.GetValueOrDefault("level", -20);
        room = names.GetValueOrDefault("room");
        Loop = names.GetValueOrDefault("loop");
        vary = names.GetValueOrDefault("vary");

        foreach (Line line in body)
        {
            bool played = instruments.TryGetValue(line.Words[0], out Layer[]? layers);
            line.Allow((played ? "gain" : Layer.Keys) + When);
            float Get(string key, float without) => line.Number(key, without, names);
            cues.Add(new Cue(layers ?? [new Layer(line, 0, names)], played ? Decibel.ToGain(Get("gain", 0)) : 1, Get("at", 0), Get("note", 440), Get("len", 1),
                (int)Get("times", 1), Get("every", 0.1f), Get("rise", 1)));
        }
        if (cues.Count == 0) throw head.Error("it has no lines");
        Seconds = Loop > 0 ? Loop : room * 1.2f + cues.Max(cue => cue.At + (cue.Times - 1) * cue.Every + cue.Layers.Max(layer => layer.Length(cue.Length)));
        if (!(Seconds is > 0 and < 60)) throw head.Error($"it would sound for {Seconds} seconds");
    }

    /// <summary>Each seed is another take: the same sound with its pitch, timing and strokes a little different.</summary>
    public Rendering Render(int seed = 0)
    {
        var random = new Random(seed);
        float Near(float amount) => 1 + vary * amount * (2 * random.NextSingle() - 1);

        var voices = new List<(int Start, Voice Voice)>();
        float take = Near(1), last = 0;
        foreach (Cue cue in cues)
            for (int i = 0; i < cue.Times; i++)
            {
                float at = MathF.Max(0, cue.At + (cue.Times > 1 ? i + Near(2) - 1 : 0) * cue.Every), force = cue.Force * Near(3);
                float hz = cue.Hz * take * MathF.Pow(cue.Rise, i) * (cue.Times > 1 ? Near(1) : 1);
                foreach (Layer layer in cue.Layers)
                {
                    voices.Add(((int)(at * Voice.Rate), new Voice().Start(layer, hz, cue.Length, force, (uint)random.Next())));
                    last = MathF.Max(last, at + layer.Length(cue.Length));
                }
            }

        // What sounds beyond the end of a loop belongs to its beginning.
        int length = (int)((Loop > 0 ? Loop : last + room * 1.2f) * Voice.Rate);
        var dry = new float[length];
        foreach (var (start, voice) in voices)
        {
            var block = new float[Voice.Block];
            bool more = true;
            for (int at = start; more; at += Voice.Block)
            {
                Array.Clear(block);
                more = voice.Mix(block);
                for (int i = 0; i < Voice.Block; i++)
                    if (Loop > 0 || at + i < length) dry[(at + i) % length] += block[i];
            }
        }
        return new Rendering(Finish(dry, new Room(0.9f, 0)), Finish(dry, new Room(0.9f, 29))).At(Level);
    }

    // A loop passes the hall twice, to begin with its own tail; anything else ends in silence.
    float[] Finish(float[] dry, Room hall)
    {
        float[] sent = [.. dry.Select(sample => sample * room)], wet = [.. dry];
        for (int round = Loop > 0 ? 0 : 1; round < 2; round++)
        {
            dry.CopyTo(wet, 0);
            for (int at = 0; at < dry.Length; at += Voice.Block) hall.Mix(sent.AsSpan(at, Math.Min(Voice.Block, dry.Length - at)), wet.AsSpan(at));
        }
        for (int i = 1; Loop == 0 && i <= Math.Min(400, wet.Length); i++) wet[^i] *= (i - 1) / 400f;
        return wet;
    }
}

using System.Globalization;

namespace Lanternhold.Engine.Synth;

/// <summary>A line of the band: who plays, how loud and where.</summary>
public sealed record Track(string Name, Layer[] Layers, float Gain, float Pan, float Room, float Echo, int From, float Hold, float Strum, int Index);

/// <summary>Start and length in seconds. A beaten note has no pitch of its own and takes no part in the harmony.</summary>
public readonly record struct Note(double Start, double Length, int Pitch, float Force, Track Track, bool Beaten);

public sealed record SongBar(double Start, string Part, List<(double Start, Chord Chord)> Chords);

/// <summary>A piece of music: tracks, parts written in bars, and the order in which they are played.</summary>
public sealed class Song
{
    static readonly Dictionary<string, float> Dynamics = new() { ["pp"] = -12, ["p"] = -8.5f, ["mp"] = -5.5f, ["mf"] = -3, ["f"] = 0, ["ff"] = 2 };

    /// <summary>One word of a bar: a note, a chord or a rest. Place and length are in units.</summary>
    readonly record struct Beat(string Word, double At, double Length, float Force, Line Line);

    sealed class Part(Part? like)
    {
        readonly Dictionary<string, List<Beat[]>> own = [];
        public float From = -3, To = -3;

        public List<Beat[]>? Bars(string track) => own.GetValueOrDefault(track) ?? like?.Bars(track);
        public void Add(string track, Beat[] bar)
        {
            if (!own.TryAdd(track, [bar])) own[track].Add(bar);
        }
    }

    readonly float unit, swing;
    readonly int barUnits;
    public readonly float Gain, EchoSeconds;
    public readonly List<Track> Tracks = [];
    public readonly List<Note> Notes = [];
    public readonly List<SongBar> Bars = [];

    /// <summary>The length, and from where the piece goes on after its end; negative if it does not.</summary>
    public readonly double Seconds, LoopStart = -1;

    public Song(Line head, List<Line> body, IReadOnlyDictionary<string, Layer[]> instruments)
    {
        head.Allow("tempo bar swing gain echo");
        unit = 30 / head.Number("tempo", 100);
        barUnits = (int)head.Number("bar", 8);
        swing = head.Number("swing", 0);
        Gain = Decibel.ToGain(head.Number("gain", 0));
        EchoSeconds = unit * head.Number("echo", 3);

        var parts = new Dictionary<string, Part>();
        Part? part = null;
        foreach (Line line in body)
            if (line.Words[0] == "track") Tracks.Add(ReadTrack(line, instruments));
            else if (line.Words[0] == "part") part = parts[line.Words[1]] = ReadPart(line, parts);
            else if (line.Words[0] == "play")
                foreach (string name in line.Words.Skip(1))
                    if (name == ":") LoopStart = Seconds;
                    else Seconds += Play(name, parts.GetValueOrDefault(name) ?? throw line.Error($"there is no part '{name}'"), Seconds);
            else if (part != null && (line.Words[0] == "chords" || Tracks.Any(track => track.Name == line.Words[0])))
                foreach (string bar in string.Join(' ', line.Words.Skip(1)).Split('|')) part.Add(line.Words[0], ReadBar(bar, line));
            else throw line.Error($"there is no track '{line.Words[0]}', or no part yet");
        if (!Notes.Exists(note => note.Start >= LoopStart - 0.001) || Seconds > 3600 || EchoSeconds > 60) throw head.Error("it plays nothing, goes on with nothing, or never ends");
        Notes = [.. Notes.OrderBy(note => note.Start)];
    }

    Track ReadTrack(Line line, IReadOnlyDictionary<string, Layer[]> instruments)
    {
        line.Allow("gain pan room echo from hold strum");
        if (line.Words.Count != 3 || !instruments.TryGetValue(line.Words[2], out var layers)) throw line.Error("expected: track NAME INSTRUMENT");
        int from = (int)MathF.Round(69 + 12 * MathF.Log2(line.Number("from", 261.63f) / 440));
        return new Track(line.Words[1], layers, Decibel.ToGain(line.Number("gain", 0)), line.Number("pan", 0), line.Number("room", 0.2f), line.Number("echo", 0),
            from, line.Number("hold", 0.95f), line.Number("strum", 0), Tracks.Count);
    }

    static Part ReadPart(Line line, Dictionary<string, Part> parts)
    {
        int like = line.Words.IndexOf("like");
        Part? other = null;
        if (like > 0 && !parts.TryGetValue(line.Words.ElementAtOrDefault(like + 1) ?? "", out other)) throw line.Error("'like' needs the name of an earlier part");
        var part = new Part(other);
        foreach (string word in line.Words.Skip(like > 0 ? like + 2 : 2))
        {
            string[] ends = word.Split('>');
            if (!Dynamics.TryGetValue(ends[0], out part.From) || !Dynamics.TryGetValue(ends[^1], out part.To)) throw line.Error($"'{word}' is not a loudness");
        }
        return part;
    }

    // A bar's words and their lengths, which must fill it. Chords without a length share the bar.
    Beat[] ReadBar(string text, Line line)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var beats = new Beat[words.Length];
        double at = 0;
        for (int i = 0; i < words.Length; i++)
        {
            string[] halves = words[i].Replace("!", "").Replace("?", "").Split(':');
            double length = line.Words[0] == "chords" ? (double)barUnits / words.Length : 1;
            if (halves.Length > 1 && !double.TryParse(halves[1], CultureInfo.InvariantCulture, out length)) throw line.Error($"'{words[i]}' has no length");
            float force = words[i].Contains('!') ? 1.35f : words[i].Contains('?') ? 0.6f : at == 0 ? 1.08f : at % 2 == 1 ? 0.93f : 1;
            beats[i] = new Beat(halves[0], at, length, force, line);
            at += length;
        }
        return Math.Abs(at - barUnits) < 0.01 ? beats : throw line.Error($"the bar '{text.Trim()}' has {at} instead of {barUnits} units");
    }

    double Play(string name, Part part, double start)
    {
        var harmony = part.Bars("chords") ?? throw new FormatException($"part '{name}' has no chords");
        double barTime = barUnits * unit, length = harmony.Count * barTime;
        var chords = new List<(double Start, Chord Chord)>();
        for (int bar = 0; bar < harmony.Count; bar++)
        {
            var here = harmony[bar].Select(beat => (start + bar * barTime + beat.At * unit, new Chord(beat.Word, beat.Line))).ToList();
            chords.AddRange(here);
            Bars.Add(new SongBar(start + bar * barTime, name, here));
        }
        foreach (Track track in Tracks)
            if (part.Bars(track.Name) is { } bars)
                for (int bar = 0; bar < harmony.Count; bar++)
                    foreach (Beat beat in bars[bar % bars.Count])
                    {
                        double at = start + bar * barTime + beat.At * unit;
                        int current = chords.FindLastIndex(chord => chord.Start <= at + 0.001);
                        double change = current + 1 < chords.Count ? chords[current + 1].Start : start + length;
                        float loud = part.From + (part.To - part.From) * (float)((at - start) / length);
                        Play(track, beat, at, chords[current].Chord, change - at, beat.Force * Decibel.ToGain(loud));
                    }
        return length;
    }

    void Play(Track track, Beat beat, double at, Chord chord, double change, float force)
    {
        double length = beat.Length * unit, held = length * track.Hold;
        if (track.Hold > 1) held = Math.Min(held, Math.Max(length, change));   // a string may ring on, but not into the next chord
        int spread = 0;
        if (beat.At % 2 == 1) at += swing * unit;
        if (beat.Word == "~")
        {
            int last = Notes.Count - 1;
            while (last >= 0 && Notes[last].Track != track) last--;
            if (last < 0) throw beat.Line.Error($"there is no note before '{beat.Word}'");
            Notes[last] = Notes[last] with { Length = Notes[last].Length + held };
        }
        else if (beat.Word != "-")
            foreach (string word in beat.Word.Split('+'))
                foreach (int pitch in Pitches(word, chord, track.From, beat.Line))
                    Notes.Add(new Note(at + spread++ * track.Strum, held, pitch, force, track, beat.Word == "x"));
    }

    static int[] Pitches(string word, Chord chord, int from, Line line)
    {
        if (word == "x") return [from];
        if (word[0] == 'v')
        {
            int[] close = chord.Close(from);
            if (word == "v") return close;
            if (int.TryParse(word.AsSpan(1), out int member)) return [close[(member - 1) % close.Length] + (member - 1) / close.Length * 12];
        }
        if (word is "1" or "3" or "5" or "8") return [chord.Low(word, from)];
        return Pitch.TryRead(word, out int note) ? [note] : throw line.Error($"'{word}' is no note");
    }
}

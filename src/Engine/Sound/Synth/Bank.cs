namespace Lanternhold.Engine.Synth;

/// <summary>All instruments, effects and songs of a folder of text files, by name. What has a mistake is left out and named in <see cref="Errors"/>.</summary>
public sealed class Bank
{
    readonly Dictionary<string, Layer[]> instruments = [];
    readonly Dictionary<string, (Line Head, List<Line> Body)> effects = [];

    public readonly Dictionary<string, Effect> Effects = [];
    public readonly Dictionary<string, Song> Songs = [];

    /// <summary>File, line and reason of each mistake.</summary>
    public readonly List<string> Errors = [];

    public Bank(string folder)
    {
        if (!Directory.Exists(folder)) { Errors.Add($"there is no folder {folder}"); return; }
        var blocks = new List<(Line Head, List<Line> Body)>();
        foreach (string file in Directory.GetFiles(folder, "*.txt", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            foreach (Line line in ReadFile(file))
                if (line.Indented && blocks.Count > 0) blocks[^1].Body.Add(line);
                else blocks.Add((line, []));

        // Instruments first: effects and songs play them. Effects last: they may be like one that stands further down.
        foreach (var (head, body) in blocks.OrderBy(block => block.Head.Words[0] == "instrument" ? 0 : 1)) Try(head, () => Read(head, body));
        foreach (var (name, (head, _)) in effects) Try(head, () => Effects[name] = ReadEffect(name));
    }

    IEnumerable<Line> ReadFile(string file)
    {
        try { return Line.Read(Path.GetFileName(file), File.ReadAllText(file)); }
        catch (Exception cause) when (cause is IOException or UnauthorizedAccessException)
        {
            Errors.Add($"{Path.GetFileName(file)}: it can't be read. {cause.Message}");
            return [];
        }
    }

    void Try(Line head, Action read)
    {
        try { read(); }
        catch (FormatException mistake) { Errors.Add(mistake.Message); }
        // whatever else is wrong with one sound, the others are heard
        catch (Exception cause) { Errors.Add(head.Error(cause.Message).Message); }
    }

    void Read(Line head, List<Line> body)
    {
        if (head.Words.Count < 2) throw head.Error("a name is missing");
        string name = head.Words[1];
        bool added = head.Words[0] switch
        {
            "instrument" => instruments.TryAdd(name, [.. body.Select(line => ReadLayer(line, head.Number("gain", 0)))]),
            "effect" => !Songs.ContainsKey(name) && effects.TryAdd(name, (head, body)),
            "song" => !effects.ContainsKey(name) && Songs.TryAdd(name, new Song(head, body, instruments)),
            _ => throw head.Error($"'{head.Words[0]}' is not instrument, effect or song"),
        };
        if (!added) throw head.Error($"there is a second '{name}'");
    }

    Effect ReadEffect(string name)
    {
        var (head, body) = effects[name];
        if (head.Words.Count < 4) return new Effect(head, head, body, instruments);
        if (head.Words[2] != "like" || !effects.TryGetValue(head.Words[3], out var recipe)) throw head.Error("expected: effect NAME like RECIPE");
        return new Effect(head, recipe.Head, [.. recipe.Body, .. body], instruments);
    }

    static Layer ReadLayer(Line line, float gain)
    {
        line.Allow(Layer.Keys);
        return new Layer(line, gain);
    }
}

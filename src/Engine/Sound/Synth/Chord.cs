namespace Lanternhold.Engine.Synth;

/// <summary>A chord by its usual name: Dm, G7, F/A.</summary>
public sealed class Chord
{
    static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11], ["6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9],
        ["sus4"] = [0, 5, 7], ["dim"] = [0, 3, 6],
    };

    public readonly string Name;
    readonly int root, bass;
    readonly int[] kind;

    public Chord(string name, Line line)
    {
        Name = name;
        string[] parts = name.Split('/');
        int letters = Pitch.ReadClass(parts[0], out root);
        if (letters == 0 || !Kinds.TryGetValue(parts[0][letters..], out kind!)) throw line.Error($"'{name}' is not a known chord");
        if (parts.Length == 1 || Pitch.ReadClass(parts[1], out bass) == 0) bass = root;
    }

    public bool Has(int note) => note % 12 == bass || kind.Any(step => (root + step) % 12 == note % 12);

    /// <summary>For the bass: 1 is the lowest note, in the octave above 'from'; 3 and 5 the chord's third and fifth above that; 8 the octave.</summary>
    public int Low(string step, int from)
    {
        int lowest = Fold(bass, from);
        return step switch { "1" => lowest, "8" => lowest + 12, _ => Fold(root + kind[step == "3" ? 1 : 2], lowest) };
    }

    /// <summary>The chord's notes in the octave above 'from', lowest first: neighbours in a song then share notes or move by steps.</summary>
    public int[] Close(int from) => [.. kind.Select(step => Fold(root + step, from)).Order()];

    static int Fold(int note, int from) => from + ((note - from) % 12 + 12) % 12;
}

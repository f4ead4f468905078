using System.Globalization;

namespace Lanternhold.Engine.Synth;

/// <summary>One line of a sound file: words, then values written key=value. A word that starts with # begins a comment.</summary>
public sealed class Line
{
    public readonly string Place;
    public readonly bool Indented;
    public readonly List<string> Words = [];
    readonly Dictionary<string, string> values = [];

    Line(string place, string text)
    {
        Place = place;
        Indented = char.IsWhiteSpace(text[0]);
        foreach (string word in text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        {
            if (word[0] == '#') break;
            int equals = word.IndexOf('=');
            if (equals > 0) values[word[..equals]] = word[(equals + 1)..];
            else Words.Add(word);
        }
    }

    public static IEnumerable<Line> Read(string file, string text)
    {
        int number = 0;
        foreach (string line in text.Split('\n'))
        {
            number++;
            if (string.IsNullOrWhiteSpace(line)) continue;
            var read = new Line($"{file}:{number}", line.TrimEnd());
            if (read.Words.Count > 0) yield return read;
        }
    }

    public IEnumerable<string> Keys => values.Keys;

    public FormatException Error(string what) => new($"{Place}: {what}");

    /// <summary>Refuses a misspelt key, which would otherwise be silence that nobody explains.</summary>
    public void Allow(string keys)
    {
        if (values.Count == 0) return;
        string[] known = keys.Split(' ');
        foreach (string key in values.Keys)
            if (!known.Contains(key)) throw Error($"unknown value '{key}', known are: {keys}");
    }

    public float Number(string key, float without, IReadOnlyDictionary<string, float>? names = null) =>
        values.TryGetValue(key, out string? text) ? Value(text, names) : without;

    /// <summary>A value that moves, written from>to. An x after a number means "times the note's frequency".</summary>
    public Ramp Ramp(string key, float without, IReadOnlyDictionary<string, float>? names = null)
    {
        if (!values.TryGetValue(key, out string? text)) return new Ramp(without, without, false);
        bool relative = text.Length > 1 && text[^1] == 'x' && char.IsDigit(text[^2]);
        string[] ends = (relative ? text.Replace("x", "") : text).Split('>');
        return new Ramp(Value(ends[0], names), Value(ends[^1], names), relative);
    }

    /// <summary>Sums and products of numbers, notes (F#4, in Hz) and a recipe's own numbers. There are no brackets.</summary>
    float Value(string text, IReadOnlyDictionary<string, float>? names)
    {
        foreach (string operators in (string[])["+-", "*/"])
            for (int i = text.Length - 2; i > 0; i--)
                if (operators.Contains(text[i]) && !"+-*/".Contains(text[i - 1]))
                {
                    float left = Value(text[..i], names), right = Value(text[(i + 1)..], names);
                    return text[i] switch { '+' => left + right, '-' => left - right, '*' => left * right, _ => left / right };
                }
        if (float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)) return number;
        if (names != null && names.TryGetValue(text, out number)) return number;
        if (text.Length > 1 && text[0] == '-') return -Value(text[1..], names);
        if (Pitch.TryRead(text, out int note)) return Pitch.Hz(note);
        throw Error($"'{text}' is neither a number nor a note");
    }
}

public readonly record struct Ramp(float From, float To, bool Relative)
{
    /// <summary>The value after a share of the way, moving by equal ratios as pitches do.</summary>
    public float At(float share) => From == To || share <= 0 ? From : share >= 1 ? To : From * MathF.Pow(To / From, share);
}

/// <summary>Notes as numbers: 60 is C4, each semitone 1 more.</summary>
public static class Pitch
{
    static readonly string[] Names = ["C", "C#", "D", "Eb", "E", "F", "F#", "G", "Ab", "A", "Bb", "B"];

    public static float Hz(float note) => 440 * MathF.Pow(2, (note - 69) / 12);
    public static string Name(int note) => Names[note % 12] + (note / 12 - 1);

    /// <summary>Reads "C".."B" with # or b, and returns how many letters it took; 0 if it is none.</summary>
    public static int ReadClass(string text, out int pitchClass)
    {
        pitchClass = text.Length > 0 ? "C.D.EF.G.A.B".IndexOf(text[0]) : -1;
        if (pitchClass < 0 || text[0] == '.') return 0;
        if (text.Length < 2 || text[1] != '#' && text[1] != 'b') return 1;
        pitchClass = (pitchClass + (text[1] == '#' ? 1 : 11)) % 12;
        return 2;
    }

    public static bool TryRead(string text, out int note)
    {
        int letters = ReadClass(text, out note);
        if (letters == 0 || letters != text.Length - 1 || !char.IsDigit(text[^1])) return false;
        note += 12 * (text[^1] - '0' + 1);
        return true;
    }
}

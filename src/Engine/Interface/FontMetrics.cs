using System.Buffers.Binary;
using System.Text;

namespace Lanternhold.Engine;

/// <summary>The advance widths of an OpenType font, and of others for the letters that it lacks. Of their tables it reads head, hhea, hmtx and cmap.</summary>
sealed class FontMetrics
{
    readonly float[] widths = new float[char.MaxValue + 1];
    byte[] file = [];

    public FontMetrics(IEnumerable<string> files)
    {
        Array.Fill(widths, float.NaN);
        foreach (var next in files)
            try { Read(File.ReadAllBytes(next)); }
            catch (Exception cause) when (cause is IOException or UnauthorizedAccessException or InvalidDataException or ArgumentException or IndexOutOfRangeException)
            { Log.Error($"The font {next} cannot be read, so that the room for texts is guessed: {cause.Message}"); }
        for (var letter = 0; letter < widths.Length; letter++) if (float.IsNaN(widths[letter])) widths[letter] = Foreign((char)letter);
    }

    void Read(byte[] next)
    {
        file = next;
        var (head, hhea, hmtx, cmap) = (Table("head"), Table("hhea"), Table("hmtx"), Table("cmap"));
        float em = Word(head + 18);
        int measured = Word(hhea + 34);
        var glyphs = Glyphs(cmap);
        for (var letter = 0; letter < widths.Length; letter++)
            if (glyphs[letter] > 0 && float.IsNaN(widths[letter])) widths[letter] = Word(hmtx + 4 * Math.Min(glyphs[letter], measured - 1)) / em;
    }

    /// <summary>Width of a letter in a font of size 1.</summary>
    public float Advance(char letter) => widths[letter];

    /// <summary>Letters that all lack come from a font of the system: those of the far east and pictures are about as wide as high.</summary>
    static float Foreign(char letter) => char.IsLowSurrogate(letter) || char.IsControl(letter) ? 0 : letter >= 0x1100 ? 1 : .6f;

    int Word(int at) => BinaryPrimitives.ReadUInt16BigEndian(file.AsSpan(at));
    int Long(int at) => BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(at));

    int Table(string name)
    {
        for (var (i, count) = (0, Word(4)); i < count; i++)
            if (Encoding.ASCII.GetString(file, 12 + 16 * i, 4) == name) return Long(12 + 16 * i + 8);
        throw new InvalidDataException($"The font has no table {name}");
    }

    /// <summary>Glyph of each letter, from a table of format 4: segments of letters, each with a shift or a list of its own.</summary>
    int[] Glyphs(int cmap)
    {
        var glyphs = new int[widths.Length];
        for (var (i, count) = (0, Word(cmap + 2)); i < count; i++)
        {
            var table = cmap + Long(cmap + 4 + 8 * i + 4);
            if (Word(table) != 4) continue;
            var twice = Word(table + 6);
            var (ends, starts, shifts, lists) = (table + 14, table + 16 + twice, table + 16 + 2 * twice, table + 16 + 3 * twice);
            for (var s = 0; s < twice; s += 2)
            {
                var (first, last, shift, list) = (Word(starts + s), Word(ends + s), Word(shifts + s), Word(lists + s));
                for (var letter = first; letter <= last && letter < char.MaxValue; letter++)
                {
                    var glyph = list == 0 ? letter : Word(lists + s + list + 2 * (letter - first));
                    glyphs[letter] = list != 0 && glyph == 0 ? 0 : (glyph + shift) & 0xFFFF;
                }
            }
            return glyphs;
        }
        throw new InvalidDataException("The font has no list of its letters that can be read");
    }
}

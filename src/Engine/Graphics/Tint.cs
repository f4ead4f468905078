using System.Globalization;

namespace Lanternhold.Engine;

/// <summary>A colour that what is drawn gets multiplied with; white leaves it as it is.</summary>
public readonly record struct Tint(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Tint White = new(255, 255, 255), Clear = new(255, 255, 255, 0);

    /// <summary>Reads #RRGGBB or #AARRGGBB, as the drawings and styles write them.</summary>
    public static Tint Parse(string text) => TryParse(text, out var tint) ? tint : throw new FormatException($"\"{text}\" is no colour; write #RRGGBB or #AARRGGBB");

    public static bool TryParse(string? text, out Tint tint)
    {
        tint = White;
        if (text is not { Length: 7 or 9 } || text[0] != '#' || !uint.TryParse(text.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var v)) return false;
        tint = new((byte)(v >> 16), (byte)(v >> 8), (byte)v, text.Length == 9 ? (byte)(v >> 24) : (byte)255);
        return true;
    }

    public Tint Fade(float alpha) => this with { A = (byte)(A * Math.Clamp(alpha, 0, 1)) };

    public static Tint operator *(Tint a, Tint b) => new((byte)(a.R * b.R / 255), (byte)(a.G * b.G / 255), (byte)(a.B * b.B / 255), (byte)(a.A * b.A / 255));

    public static Tint Mix(Tint a, Tint b, float part)
    {
        byte Of(byte x, byte y) => (byte)(x + (y - x) * Math.Clamp(part, 0, 1));
        return new(Of(a.R, b.R), Of(a.G, b.G), Of(a.B, b.B), Of(a.A, b.A));
    }
}

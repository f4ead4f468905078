using System.Globalization;
using System.Text.RegularExpressions;

namespace Lanternhold;

/// <summary>
/// A line of a map's decor: <c>&lt;Object x="-7" y="2.55"&gt;&lt;PictureView picture="lot" layer="30" /&gt;&lt;/Object&gt;</c>. Only what is changed is written anew.
/// </summary>
readonly partial record struct DecorLine(string Text)
{
    /// <summary>Below that are the colours of the grass, which nobody means when he presses the ground.</summary>
    const int lowest = 30;

    /// <summary>Something that can be taken hold of.</summary>
    public static bool IsPiece(string text) => Layer(text) >= lowest;

    /// <summary>One of those colours.</summary>
    public static bool IsShade(string text) => Layer(text) is >= 0 and < lowest;

    static int Layer(string text) => Piece().Match(text) is { Success: true } found ? int.Parse(found.Groups["layer"].ValueSpan, CultureInfo.InvariantCulture) : -1;

    public static string Of(string view, Vector2 place, float size) =>
        string.Create(CultureInfo.InvariantCulture, $"  <Object x=\"{place.X:0.##}\" y=\"{place.Y:0.##}\"{(size == 1 ? "" : $" scale=\"{size.ToString("0.##", CultureInfo.InvariantCulture)}\"")}>{view}</Object>");

    public string Look => Piece().Match(Text).Groups["look"].Value;

    /// <summary>The element that shows it.</summary>
    public string View => Text[(Text.IndexOf('>') + 1)..Text.LastIndexOf('<')];

    /// <summary>Of shades, what they are painted with.</summary>
    public string Colour => Tint().Match(Text).Value;
    public DecorLine In(string colour) => new(Tint().Replace(Text, colour, 1));

    /// <summary>A number of its object; a size that is not told is 1.</summary>
    public float this[string name] => Number(name).Match(Text) is { Success: true } found ? float.Parse(found.Groups[1].ValueSpan, CultureInfo.InvariantCulture) : name == "scale" ? 1 : 0;

    public DecorLine With(string name, float value)
    {
        var said = $" {name}=\"{value.ToString("0.##", CultureInfo.InvariantCulture)}\"";
        return new(Number(name).IsMatch(Text) ? Number(name).Replace(Text, said, 1) : Text.Insert(Text.IndexOf('>'), said));
    }

    static Regex Number(string name) => new($" {name}=\"([^\"]*)\"");

    [GeneratedRegex(" tint=\"[^\"]*\"")] private static partial Regex Tint();
    [GeneratedRegex("^  <Object x=\"[^>]*><PictureView picture=\"(?<look>[^\"]+)\" layer=\"(?<layer>[0-9]+)\"[^>]*/></Object>$")] private static partial Regex Piece();
}

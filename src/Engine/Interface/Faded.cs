/*
 * Recolours a drawing by rewriting the hex colours in its SVG text; `Of` keeps each result in
 * `known`, so a picture is converted once.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Lanternhold.Engine;

/// <summary>Drawings with all their colours drawn towards a dull violet: what is locked, missing or not yet owned.</summary>
static partial class Faded
{
    static readonly Tint pale = Tint.Parse("#6A5C7E");
    static readonly Dictionary<Picture, Picture> known = [];

    public static Picture? Of(Picture? picture)
    {
        if (picture == null || known.TryGetValue(picture, out var faded)) return picture == null ? null : known[picture];
        return known[picture] = Pictures.FromSvg(picture.Name + " faded", Colour().Replace(picture.Svg, Pale));
    }

    static string Pale(Match colour)
    {
        var hex = colour.Value[1..];
        // The short form doubles each digit, so that "FA0" becomes "FFAA00".
        if (hex.Length == 3) hex = string.Concat(hex.Select(digit => new string(digit, 2)));
        var mixed = Tint.Mix(Tint.Parse("#" + hex), pale, .63f);
        return string.Create(CultureInfo.InvariantCulture, $"#{mixed.R:X2}{mixed.G:X2}{mixed.B:X2}");
    }

    /// <summary>
    /// The word boundary leaves colours of four or eight digits as they are, since no match may end
    /// between two digits.
    /// </summary>
    [GeneratedRegex("#([0-9A-Fa-f]{6}|[0-9A-Fa-f]{3})\\b")] private static partial Regex Colour();
}

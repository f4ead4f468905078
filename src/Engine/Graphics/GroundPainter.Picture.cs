using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;

namespace Lanternhold.Engine;

// The ground as one picture.
public sealed partial class GroundPainter
{
    /// <summary>From the deep water to the sand.</summary>
    static readonly (string Colour, float Width, float Drop)[] shore = [("#2C8FD0", 110, 14), ("#8FE6FA", 72, 0), ("#E9FBFF", 56, 0), ("#B98850", 44, 12), ("#EDD09A", 38, 0)];

    /// <summary>The whole ground as one picture, for small maps of it: tile, pools, roads and small flat marks.</summary>
    public Picture Ground()
    {
        var svg = Open();
        svg.Append($"<defs><pattern id=\"tile\" width=\"512\" height=\"512\" patternUnits=\"userSpaceOnUse\">{Inside(look.tile)}</pattern></defs>");
        if (coast != null)
        {
            foreach (var (colour, width, drop) in shore) Stroke(svg, coast, colour, width, drop);
            svg.Append($"<clipPath id=\"coast\"><path d=\"{coast.Path}\"/></clipPath><g clip-path=\"url(#coast)\">");
        }
        svg.Append($"<rect {Area} fill=\"url(#tile)\"/>");
        Pools(svg);
        Roads(svg);
        Marks(svg);
        if (coast != null) svg.Append("</g>");
        return Pictures.FromSvg("ground", svg.Append("</svg>").ToString(), large: true);
    }

    string Area => string.Create(CultureInfo.InvariantCulture, $"x=\"{min.X * 100}\" y=\"{-max.Y * 100}\" width=\"{(max.X - min.X) * 100}\" height=\"{(max.Y - min.Y) * 100}\"");

    StringBuilder Open() => new StringBuilder("<svg xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\" viewBox=\"")
        .Append(string.Create(CultureInfo.InvariantCulture, $"{min.X * 100} {-max.Y * 100} {(max.X - min.X) * 100} {(max.Y - min.Y) * 100}")).Append("\">");

    static void Stroke(StringBuilder svg, Shape shape, string colour, float width, float drop = 0, bool fill = false) => svg.Append(CultureInfo.InvariantCulture,
        $"<path d=\"{shape.Path}\" transform=\"translate(0,{drop})\" fill=\"{(fill ? colour : "none")}\" stroke=\"{colour}\" stroke-width=\"{width}\" stroke-linecap=\"round\" stroke-linejoin=\"round\"/>");

    /// <summary>All are drawn together, layer by layer, so that crossings melt into each other.</summary>
    void Roads(StringBuilder svg)
    {
        foreach (var ((grow, drop, part), colour) in roadLayers.Zip(look.path))
        {
            foreach (var road in roads) Stroke(svg, road, colour, road.Width * part + grow, drop);
            foreach (var square in squares) Stroke(svg, square, colour, 38 + grow, drop, fill: true);
        }
    }

    void Pools(StringBuilder svg)
    {
        for (var i = 0; i < pools.Count; i++)
        {
            var pool = pools[i];
            Stroke(svg, pool, look.pool[0], 56, 7);
            Stroke(svg, pool, look.pool[1], 42, 3);
            Stroke(svg, pool, look.pool[2], 31);
            svg.Append($"<clipPath id=\"pool{i}\"><path d=\"{pool.Path}\"/></clipPath><g clip-path=\"url(#pool{i})\"><path d=\"{pool.Path}\" fill=\"{look.pool[3]}\"/>");
            Stroke(svg, pool, look.pool[4], look.pit ? 78 : 28, look.pit ? 18 : 6);
            Stroke(svg, pool, look.pool[5], look.pit ? 21 : 11, look.pit ? 6 : 18);
            svg.Append("</g>");
        }
    }

    void Marks(StringBuilder svg)
    {
        if (look.flat.Length == 0) return;
        svg.Append("<defs>");
        foreach (var mark in look.flat.Distinct()) svg.Append($"<g id=\"{mark}\">{Inside(mark)}</g>");
        svg.Append("</defs>");
        foreach (var (mark, at, size) in Flat()) svg.Append(CultureInfo.InvariantCulture, $"<use xlink:href=\"#{mark}\" transform=\"translate({Text(at)}) scale({size:0.##})\"/>");
    }

    /// <summary>Small marks without ink on free ground.</summary>
    IEnumerable<Plant> Flat()
    {
        const float PerUnit = .76f;
        var random = new Rng((ulong)seed);
        for (var left = look.flat.Length == 0 ? 0 : (int)((max.X - min.X) * (max.Y - min.Y) * PerUnit); left > 0; left--)
        {
            var plant = new Plant(random.Pick(look.flat), new Vector2(random.Range(min.X, max.X), random.Range(min.Y, max.Y)), random.Range(.9f, 1.4f));
            if (Free(plant.At, .2f)) yield return plant;
        }
    }

    /// <summary>What is inside a drawing, to be put into another.</summary>
    static string Inside(string drawing) => Pictures.Get(drawing) is { } picture ? Body().Match(picture.Svg).Groups[1].Value : "";

    [GeneratedRegex("<svg[^>]*>(.*)</svg>", RegexOptions.Singleline)] private static partial Regex Body();
}

using System.Globalization;
using System.Numerics;
using System.Text;

namespace Lanternhold.Engine;

/// <summary>Pictures of the size of an icon, put together from drawings or showing a rig.</summary>
static class Composition
{
    const float Half = 64, Room = 120;

    static readonly Dictionary<string, Picture> known = [];

    static Composition() => Assets.AtForget(known.Clear);

    /// <summary>A drawing, with a small one over its corner. A long one, such as a sword, lies slanted.</summary>
    public static Picture Of(string drawing, string colours, string mark = "", string markColours = "", bool faded = false)
    {
        var main = Known(drawing, colours);
        var isLong = main.Slice == null && main.Box.Height > main.Box.Width * 1.7f;
        // as it is, it is shared with all who show it
        if (mark == "" && !isLong && !faded) return main;
        return Once($"{drawing}({colours})+{mark}({markColours}){(faded ? "-" : "")}", list =>
        {
            var tint = Tint.White.Fade(faded ? .45f : 1);
            list.Add(main, Fit(main.Box, isLong ? Room * 1.2f : 2 * Half) * Matrix3x2.CreateRotation(isLong ? MathF.PI / 4.5f : 0), tint);
            if (mark == "") return;
            var small = Known(mark, markColours);
            list.Add(small, Fit(small.Box, 68) * Matrix3x2.CreateTranslation(30, 30), tint);
        });
    }

    static Picture Known(string drawing, string colours)
        => Pictures.Get(drawing, colours) ?? throw new FileNotFoundException($"There is no drawing \"{drawing}\" in the colours \"{colours}\"");

    /// <summary>A character or building, whole.</summary>
    public static Picture OfRig(string name, int level, bool isPlan = false) => Once($"{name} {level}{(isPlan ? " plan" : "")}", list =>
    {
        var scale = Fit(Rigs.Read(name).Box(level), Room);
        // what is shown smaller than drawn keeps an outline that can be seen
        var rig = Rigs.Read(name, Math.Clamp(3.5f / scale.M11, 4, 8));
        rig.Draw(list, scale, new Pose(Level: level), Tint.White);
    }, isPlan: isPlan);

    /// <summary>Several things side by side, in a wide picture.</summary>
    public static Picture OfThings(string name, List<PicturePaths.Thing> things) => Once(name, list =>
    {
        foreach (var thing in things)
        {
            var place = Matrix3x2.CreateScale(thing.left ? -thing.size : thing.size, thing.size) * Matrix3x2.CreateTranslation(thing.x, thing.y);
            if (Rigs.Exists(thing.look)) Rigs.Read(thing.look, Math.Clamp(3 / thing.size, 4, 8)).Draw(list, place, new Pose(Level: 3), Tint.White);
            else list.Add(Known(thing.look, ""), place, Tint.White);
        }
    }, 104);

    static Matrix3x2 Fit(Rect box, float room)
        => Matrix3x2.CreateTranslation(-box.Centre) * Matrix3x2.CreateScale(room / Math.Max(box.Width, box.Height));

    static Picture Once(string name, Action<DrawList> draw, float wide = Half, bool isPlan = false)
    {
        if (known.TryGetValue(name, out var picture)) return picture;
        var list = new DrawList();
        draw(list);
        var svg = new StringBuilder().Append(CultureInfo.InvariantCulture, $"<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"{-wide} {-Half} {2 * wide} {2 * Half}\">");
        for (var i = 0; i < list.Quads.Count; i++) Add(svg, list.Quads[i], i);
        var text = svg.Append("</svg>").ToString();
        return known[name] = Pictures.FromSvg(name, isPlan ? Pictures.Sketch(text) : text);
    }

    static void Add(StringBuilder svg, in Quad quad, int number)
    {
        var box = quad.Picture.Box;
        var (across, down) = ((quad.B - quad.A) / box.Width, (quad.D - quad.A) / box.Height);
        var at = quad.A - across * box.X - down * box.Y;
        svg.Append(CultureInfo.InvariantCulture, $"<g transform=\"matrix({across.X} {across.Y} {down.X} {down.Y} {at.X} {at.Y})\" opacity=\"{quad.Tint.A / 255f}\">");
        var text = quad.Picture.Svg;
        var (start, end) = (text.IndexOf('>', text.IndexOf("<svg", StringComparison.Ordinal)) + 1, text.LastIndexOf("</svg>", StringComparison.Ordinal));
        // each drawing brings gradients of its own under the same names
        svg.Append(text[start..end].Replace("id=\"", $"id=\"g{number}-").Replace("url(#", $"url(#g{number}-")).Append("</g>");
    }
}

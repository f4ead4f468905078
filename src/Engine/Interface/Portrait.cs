/*
 * Builds one picture out of a frame and a posed rig by writing a new SVG text, and draws it fitted
 * to the element. Draw and callers from the world both go through Of, which asks Make only for a
 * pair of rig and colours it has not met. Make lays out the rig, and Content prepares each drawing
 * for nesting.
 */
using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;

namespace Lanternhold.Engine;

/// <summary>A character's face in a round frame. Who has no head is shown whole.</summary>
public partial class Portrait : Element
{
    static readonly Dictionary<(string, string), Picture?> known = [];
    static readonly DrawList parts = new();

    [Field(Names = typeof(Rig))] public string rig = "";
    [Field] public string colours = "main=blue";

    protected internal override void Draw(Brush brush, Vector2 size)
    {
        if (rig != "") brush.Fit(Of(rig, colours), new(0, 0, size.X, size.Y), Tint.White);
    }

    /// <summary>The same as a drawing, for the world.</summary>
    public static Picture? Of(string rig, string colours)
    {
        // A null result is kept too, so a pair that failed once is not tried again.
        if (!known.TryGetValue((rig, colours), out var picture)) known[(rig, colours)] = picture = Make(rig, colours);
        return picture;
    }

    /// <summary>Puts the drawings of the frame and of the rig together into one, so that the face ends at the round edge.</summary>
    static Picture? Make(string name, string colours)
    {
        if (Pictures.Get("button-round", colours) is not { } frame || Rigs.Get(name) is not { } rig) return null;
        Matrix3x2 place;
        if (rig.Has("head"))
        {
            // The point 2 right of the head point and 30 above it lands on the origin. With a
            // frame 118 wide, scale 2 gives zoom .5, while scale .5 still gives 1.
            var (neck, zoom) = (rig.Point("head"), frame.Box.Width / 118 / Math.Max(1, rig.Scale));
            place = new(zoom, 0, 0, zoom, -(neck.X + 2) * zoom, -(neck.Y - 30) * zoom);
        }
        else
        {
            var box = rig.Box();
            // In a frame of 100 by 100, a box of 50 by 100 gets zoom .62 and stands with its
            // bottom at 28.
            var zoom = Math.Min(frame.Box.Width * .68f / box.Width, frame.Box.Height * .62f / box.Height);
            place = new(zoom, 0, 0, zoom, -box.Centre.X * zoom, frame.Box.Height * .28f - box.Bottom * zoom);
        }
        // The list is shared by all calls, so what the last portrait left must go first.
        parts.Clear();
        rig.Draw(parts, place, new Pose(Clip: null), Tint.White);

        var svg = new StringBuilder();
        svg.Append(CultureInfo.InvariantCulture, $"<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"{frame.Box.X} {frame.Box.Y} {frame.Box.Width} {frame.Box.Height}\">");
        svg.Append("<clipPath id=\"round\"><circle cy=\"-3.6\" r=\"48\"/></clipPath>").Append(Content(frame.Svg, "frame")).Append("<g clip-path=\"url(#round)\">");
        for (var i = 0; i < parts.Quads.Count; i++)
        {
            var quad = parts.Quads[i];
            // Steps per picture unit: with A.X 100, B.X 120 and a box 10 wide from 5, across.X is
            // 2 and at.X 90, so 5 lands on 100 again.
            var (across, down, box) = ((quad.B - quad.A) / quad.Picture.Box.Width, (quad.D - quad.A) / quad.Picture.Box.Height, quad.Picture.Box);
            var at = quad.A - across * box.X - down * box.Y;
            svg.Append(CultureInfo.InvariantCulture, $"<g transform=\"matrix({across.X} {across.Y} {down.X} {down.Y} {at.X} {at.Y})\">").Append(Content(quad.Picture.Svg, "p" + i)).Append("</g>");
        }
        return Pictures.FromSvg($"portrait {name}", svg.Append("</g></svg>").ToString());
    }

    /// <summary>What stands inside a drawing, its names made its own.</summary>
    static string Content(string svg, string mark)
    {
        var start = svg.IndexOf('>', svg.IndexOf("<svg", StringComparison.Ordinal)) + 1;
        var inner = svg[start..svg.LastIndexOf("</svg>", StringComparison.Ordinal)];
        // With mark p0, id="a" becomes id="p0-a" and url(#a) becomes url(#p0-a), so equal names in
        // two drawings don't clash.
        return Names().Replace(inner, m => m.Value + mark + "-");
    }

    [GeneratedRegex("(?<=\\s)id=\"|url\\(#|href=\"#")] private static partial Regex Names();
}

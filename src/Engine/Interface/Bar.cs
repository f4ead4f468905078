using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Progress: a bar that fills from the left, with a text in the middle.</summary>
public class Bar : Element
{
    readonly Lettering lettering = new();

    /// <summary>0 to 1.</summary>
    [Field] public float value;
    [Field] public string colours = "main=sky";
    [Field] public string text = "";

    protected internal override void Draw(Brush brush, Vector2 size)
    {
        var at = new Rect(0, 0, size.X, size.Y);
        Draw(brush, at, value, colours);
        lettering.Draw(brush, text, TextStyle.Get(size.Y > 40 ? "number" : "label"), new(14, -2, size.X - 28, size.Y + 2));
    }

    internal static void Draw(Brush brush, Rect at, float part, string colours)
    {
        var slice = at.Height / 36;
        brush.Stretch(Pictures.Get("bar"), at, Tint.White, slice);
        // the rounded ends of the filling need their room
        if (part > 0) brush.Stretch(Pictures.Get("bar-fill", colours), at with { Width = Math.Max(at.Width * Math.Min(part, 1), 40 * slice) }, Tint.White, slice);
    }
}

using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>A single drawing in the world: a tree, a coin, a mark on the ground.</summary>
public sealed class PictureView : View
{
    (string, string) name;
    Picture? known;
    float thinned;

    /// <summary>Name of the drawing, and its colours: "main=red,trim=gold".</summary>
    [Field(Names = typeof(Picture))] public string picture = "";
    [Field] public string colours = "";
    [Field] public Tint tint = Tint.White;
    [Field] public Shade shade;
    [Field] public bool flipX, flipY;

    /// <summary>Size in world units that it is stretched to, around its place; its slices keep their width. Zero: as drawn.</summary>
    [Field] public Vector2 size;

    /// <summary>It throws a shadow, as trees do.</summary>
    [Field] public bool shadow;

    /// <summary>1: its light is added to what is below.</summary>
    [Field] public float glow;

    /// <summary>A drawing that the game made itself; otherwise the one named.</summary>
    public Picture? Picture
    {
        get
        {
            if (picture != "" && name != (picture, colours)) (name, known) = ((picture, colours), Pictures.Get(picture, colours));
            return known;
        }
        set => (picture, known) = ("", value);
    }

    protected internal override float Reach
    {
        get
        {
            if (size != default) return size.Length() / 2;
            if (Picture is not { } shown) return 0;
            var box = shown.Box;
            return Math.Max(Math.Max(-box.Left, box.Right), Math.Max(-box.Top, box.Bottom)) / 100;
        }
    }

    protected internal override void Tell(ISet<Picture> pictures) { if (Picture != null) pictures.Add(Picture); }

    protected internal override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (Picture is not { } shown) return;
        var own = flipX || flipY ? Matrix3x2.CreateScale(flipX ? -1 : 1, flipY ? -1 : 1) * place : place;
        if (shown.Sway > 0) own = new Matrix3x2(1, 0, shown.Sway * Wind(Object.Position), 1, 0, 0) * own;
        var colour = tint * World.TintOf(shade, Foot(place));
        if (shadow && shade == Shade.Nature) colour = colour.Fade(Clearing.Left(Object.Position, shown.Box.Size * MathF.Abs(Object.Scale.Y) / 100, ref thinned));
        if (size == default) list.Add(shown, own, colour, glow);
        else list.Add(shown, Matrix3x2.CreateTranslation(size * -50) * own, size * 100, colour);
    }

    /// <summary>It goes over the land in waves, so that neighbours bend one after the other.</summary>
    static float Wind(Vector2 at)
    {
        var now = (float)(Time.Now % 3600) * 1.6f - at.X * .35f + at.Y * .2f;
        return MathF.Sin(now) + .4f * MathF.Sin(now * 2.7f + at.X);
    }

    protected internal override void DrawShadow(DrawList list, in Matrix3x2 place)
    {
        if (shadow && Picture is { } shown) Shadow(list, Matrix3x2.CreateTranslation(0, height * 100) * place, 6, shown.Box.Width * .4f, 12);
    }

    protected internal override void Shine(in Matrix3x2 place)
    {
        if (Picture?.Lamp is { } lamp) Lamplight.Add(place, lamp.At, lamp.Radius, Picture.Glow);
    }
}

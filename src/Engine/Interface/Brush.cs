using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Puts what elements draw, in their own units, into the draw list.</summary>
public sealed class Brush
{
    readonly List<Rect> clips = [];
    Matrix3x2 place;
    float shown;

    public DrawList List { get; private set; } = null!;

    /// <summary>From the element's units to pixels of the window.</summary>
    public ref readonly Matrix3x2 Place => ref place;

    /// <summary>A tint with the opacity of the element and all above it.</summary>
    public Tint Fade(Tint tint) => shown >= 1 ? tint : tint.Fade(tint.A / 255f * shown);

    internal void Start(DrawList list) { List = list; clips.Clear(); }
    internal void Begin(in Matrix3x2 own, float opacity) => (place, shown) = (own, opacity);

    /// <summary>A picture, whole and in its shape, in the middle of a rectangle.</summary>
    public void Fit(Picture? picture, Rect at, Tint tint)
    {
        if (picture == null) return;
        var box = picture.Box;
        var scale = Math.Min(at.Width / box.Width, at.Height / box.Height);
        Stretch(picture, Rect.Around(at.Centre, box.Size * scale / 2), tint, 0);
    }

    /// <summary>A picture over the whole rectangle. Edges that it has keep their width, times <paramref name="slice"/>.</summary>
    public void Stretch(Picture? picture, Rect at, Tint tint, float slice = 1)
    {
        if (picture == null || at.Width <= 0 || at.Height <= 0) return;
        var origin = Matrix3x2.CreateTranslation(at.Min) * place;
        if (slice > 0 && picture.Slice != null) List.Add(picture, origin, at.Size, Fade(tint), slice);
        else Part(picture, at, Vector2.Zero, Vector2.One, tint);
    }

    /// <summary>A part of a picture, from 0 to 1, on a rectangle.</summary>
    public void Part(Picture picture, Rect at, Vector2 from, Vector2 to, Tint tint, float glow = 0) =>
        Part(picture, from, to, tint, at.Min, new(at.Right, at.Top), at.Max, new(at.Left, at.Bottom), glow);

    /// <summary>A part of a picture on four corners: upper left, upper right, lower right, lower left.</summary>
    public void Part(Picture picture, Vector2 from, Vector2 to, Tint tint, Vector2 a, Vector2 b, Vector2 c, Vector2 d, float glow = 0) => List.Add(new Quad
    {
        Picture = picture, From = from, To = to, Tint = Fade(tint), Glow = glow,
        A = Vector2.Transform(a, place), B = Vector2.Transform(b, place), C = Vector2.Transform(c, place), D = Vector2.Transform(d, place),
    });

    public void Area(Rect at, Tint tint) => Part(Pictures.White, at, new(.4f), new(.6f), tint);

    /// <summary>An area whose colour runs from top to bottom; it stands upright, whatever its element does.</summary>
    public void Shade(Rect at, Tint top, Tint bottom)
    {
        var (above, below) = (Fade(top), Fade(bottom));
        List.Add(new Shading { On = at.Through(place), A = above, B = above, C = below, D = below });
    }

    // ---- clips

    /// <summary>From now on nothing is drawn outside of a rectangle. False, and no clip, when nothing would be left.</summary>
    internal bool Clip(Rect area)
    {
        var bounds = area.Through(place).Cut(clips.Count > 0 ? clips[^1] : new Rect(0, 0, Screen.Size.X, Screen.Size.Y));
        if (bounds.Width < 1 || bounds.Height < 1) return false;
        clips.Add(bounds);
        List.Clip(bounds);
        return true;
    }

    internal void EndClip()
    {
        clips.RemoveAt(clips.Count - 1);
        List.Clip(clips.Count > 0 ? clips[^1] : null);
    }

    /// <summary>False when an element of that size lies wholly outside of what is shown. Some draw a little beyond their edges.</summary>
    internal bool Sees(Vector2 size) => clips.Count == 0 || new Rect(0, 0, size.X, size.Y).Grow(40).Through(place).Overlaps(clips[^1]);
}

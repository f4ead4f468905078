using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Draws a part of a picture, as bars and waiting times show it.</summary>
static class Filling
{
    public static Rect Fitted(Picture picture, Rect at)
    {
        var size = picture.Box.Size * Math.Min(at.Width / picture.Box.Width, at.Height / picture.Box.Height);
        return Rect.Between(at.Centre - size / 2, at.Centre + size / 2);
    }

    public static void Draw(Brush brush, Picture picture, Rect at, Tint tint, float part, FillWay way)
    {
        if (way is FillWay.Clockwise or FillWay.CounterClockwise) { Round(brush, picture, at, tint, part * MathF.Tau, way == FillWay.Clockwise ? 1 : -1); return; }
        var (from, to) = way switch
        {
            FillWay.Right => (Vector2.Zero, new Vector2(part, 1)),
            FillWay.Left => (new(1 - part, 0), Vector2.One),
            FillWay.Down => (Vector2.Zero, new(1, part)),
            _ => (new(0, 1 - part), Vector2.One),
        };
        Piece(brush, picture, at, tint, from, to);
    }

    static void Piece(Brush brush, Picture picture, Rect at, Tint tint, Vector2 from, Vector2 to) =>
        brush.Part(picture, Rect.Between(at.Min + from * at.Size, at.Min + to * at.Size), from, to, tint);

    /// <summary>The sector from the top up to an angle, in thin lines with slanted ends.</summary>
    static void Round(Brush brush, Picture picture, Rect at, Tint tint, float angle, int side)
    {
        // an even number: no line lies on both sides of the centre
        var lines = Math.Clamp((int)(at.Height / 8), 4, 32) * 2;
        for (var i = 0; i < lines; i++)
        {
            float Y(int line) => ((float)line / lines - .5f) * at.Height;
            var (top, bottom) = (Y(i), Y(i + 1));
            var middle = (top + bottom) / 2;
            Half(Shown(angle, top, middle, at.Width / 2), Shown(angle, bottom, middle, at.Width / 2), side);
            Half(Shown(angle - MathF.PI, -top, -middle, at.Width / 2), Shown(angle - MathF.PI, -bottom, -middle, at.Width / 2), -side);

            void Half((float Near, float Far) above, (float Near, float Far) below, int where)
            {
                if (above.Far - above.Near < .01f && below.Far - below.Near < .01f) return;
                if (where < 0) (above, below) = ((-above.Far, -above.Near), (-below.Far, -below.Near));
                brush.Slanted(picture, at, tint, above.Near, above.Far, top, below.Near, below.Far, bottom);
            }
        }
    }

    /// <summary>
    /// Which part of an edge that lies so far below the centre a hand has passed, in the half that it crosses first.
    /// The middle of its line says on which side of the centre it is.
    /// </summary>
    static (float Near, float Far) Shown(float turned, float below, float middle, float half) => turned switch
    {
        <= 0 => default,
        >= MathF.PI => (0, half),
        < MathF.PI / 2 => middle < 0 ? (0, Math.Min(half, -below * MathF.Tan(turned))) : default,
        _ => middle < 0 ? (0, half) : (Math.Min(half, below * MathF.Tan(MathF.PI - turned)), half),
    };
}

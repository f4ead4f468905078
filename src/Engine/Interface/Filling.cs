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

    /// <summary>The sector from the top up to an angle, in thin lines: each half of a line begins at the middle, at the edge, or not at all.</summary>
    static void Round(Brush brush, Picture picture, Rect at, Tint tint, float angle, int side)
    {
        var lines = Math.Clamp((int)(at.Height / 2), 8, 64);
        for (var i = 0; i < lines; i++)
        {
            var y = ((i + .5f) / lines - .5f) * at.Height;
            Half(angle, y, side);
            Half(angle - MathF.PI, -y, -side);

            void Half(float turned, float below, int where)
            {
                var (near, far) = Shown(turned, below, at.Width / 2);
                if (far - near < .01f) return;
                var (a, b) = (.5f + where * near / at.Width, .5f + where * far / at.Width);
                Piece(brush, picture, at, tint, new(Math.Min(a, b), (float)i / lines), new(Math.Max(a, b), (float)(i + 1) / lines));
            }
        }
    }

    /// <summary>Which part of the line that lies so far below the centre a hand has passed in the half that it crosses first.</summary>
    static (float Near, float Far) Shown(float turned, float below, float half) => turned switch
    {
        <= 0 => default,
        >= MathF.PI => (0, half),
        < MathF.PI / 2 => below < 0 ? (0, Math.Min(half, -below * MathF.Tan(turned))) : default,
        _ => below <= 0 ? (0, half) : (Math.Min(half, below * MathF.Tan(MathF.PI - turned)), half),
    };
}

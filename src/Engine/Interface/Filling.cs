using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Draws a part of a picture, as bars and waiting times show it.</summary>
static class Filling
{
    public static Rect Fitted(Picture picture, Rect at)
    {
        var size = picture.Box.Size * Math.Min(at.Width / picture.Box.Width, at.Height / picture.Box.Height);
        return Rect.Around(at.Centre, size / 2);
    }

    public static void Draw(Brush brush, Picture picture, Rect at, Tint tint, float part, FillWay way)
    {
        if (way is FillWay.Clockwise or FillWay.CounterClockwise) { Round(brush, picture, at, tint, part, way == FillWay.Clockwise ? 1 : -1); return; }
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

    /// <summary>
    /// The sector from the top up to a hand: whole quarters, and one that the hand cuts. That one is made of strips across
    /// the hand, each with a small wedge at its end.
    /// </summary>
    static void Round(Brush brush, Picture picture, Rect at, Tint tint, float part, int side)
    {
        var half = at.Size / 2;
        for (var quarter = 0; quarter < 4 && part * 4 > quarter; quarter++)
        {
            // the edge at which the quarter begins, and the one at which it ends
            var (begin, end) = (Towards(quarter, side) * half, Towards(quarter + 1, side) * half);
            Vector2 Point(float along, float up) => at.Centre + begin * along + end * up;
            var turned = part * 4 - quarter;
            if (turned >= 1) { Box(brush, picture, at, tint, Point(0, 0), Point(1, 1)); continue; }

            // in quarters of equal sides, so that the hand keeps its angle in wide pictures too
            var slope = MathF.Tan(turned * MathF.PI / 2) * begin.Length() / end.Length();
            var strips = Math.Clamp((int)(half.Y / 5), 4, 24);
            for (var i = 0; i < strips; i++)
            {
                var (from, to) = ((float)i / strips, (float)(i + 1) / strips);
                if (slope <= 1)
                {
                    Box(brush, picture, at, tint, Point(from, 0), Point(to, from * slope));
                    Wedge(brush, picture, at, tint, Point(from, from * slope), Point(to, to * slope), Point(from, to * slope));
                }
                else
                {
                    Box(brush, picture, at, tint, Point(to / slope, from), Point(1, to));
                    Wedge(brush, picture, at, tint, Point(from / slope, from), Point(to / slope, to), Point(from / slope, to));
                }
            }
        }
    }

    /// <summary>Up, to the side, down, to the other side.</summary>
    static Vector2 Towards(int quarter, int side) => (quarter % 4) switch { 0 => new(0, -1), 1 => new(side, 0), 2 => new(0, 1), _ => new(-side, 0) };

    static void Box(Brush brush, Picture picture, Rect at, Tint tint, Vector2 a, Vector2 b)
    {
        var (min, max) = ((Vector2.Min(a, b) - at.Min) / at.Size, (Vector2.Max(a, b) - at.Min) / at.Size);
        if (max.X > min.X && max.Y > min.Y) Piece(brush, picture, at, tint, min, max);
    }

    /// <summary>A box between two corners without the half at a third one.</summary>
    static void Wedge(Brush brush, Picture picture, Rect at, Tint tint, Vector2 a, Vector2 b, Vector2 without)
    {
        var (min, max) = (Vector2.Min(a, b), Vector2.Max(a, b));
        Vector2 Corner(float x, float y) => without == new Vector2(x, y) ? (a + b) / 2 : new(x, y);
        brush.Part(picture, (min - at.Min) / at.Size, (max - at.Min) / at.Size, tint, Corner(min.X, min.Y), Corner(max.X, min.Y), Corner(max.X, max.Y), Corner(min.X, max.Y));
    }
}

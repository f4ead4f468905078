/*
 * Makes a box of four corners about the centre, turned with its object; a new size only clears the
 * shortcuts in Bodies, and the next Follow calls Shape.
 */
using System.Numerics;

namespace Lanternhold.Engine;

public sealed class BoxCollider : Collider
{
    [Field] public Vector2 size { get; set { field = value; Bodies.Reshape(this); } } = Vector2.One;

    protected override void Shape(Vector2 scale, float turn)
    {
        var half = size * scale / 2;
        reach = half.Length();
        var (right, up) = (Exact.Turn(new Vector2(half.X, 0), turn), Exact.Turn(new Vector2(0, half.Y), turn));
        // The array is kept and refilled, so its corners move with each call.
        Corners ??= new Vector2[4];
        (Corners[0], Corners[1], Corners[2], Corners[3]) = (centre - right - up, centre + right - up, centre + right + up, centre - right + up);
    }
}

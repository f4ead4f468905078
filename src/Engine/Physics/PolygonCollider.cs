using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Any outline that does not cross itself: the footprint of a building, the border of a map.</summary>
public sealed class PolygonCollider : Collider
{
    [Field(Required = true)] public Vector2[] points { get; set { field = value; Bodies.Reshape(this); } } = [];

    (Vector2, Vector2, float, Vector2[]?) shaped;

    protected override void Shape(Vector2 scale, float turn)
    {
        if (shaped == (centre, scale, turn, points)) return;
        shaped = (centre, scale, turn, points);
        if (Corners?.Length != points.Length) Corners = new Vector2[points.Length];
        reach = 0;
        for (var i = 0; i < points.Length; i++)
        {
            Corners[i] = Object.ToWorld(offset + points[i]);
            reach = MathF.Max(reach, Vector2.Distance(Corners[i], centre));
        }
    }
}

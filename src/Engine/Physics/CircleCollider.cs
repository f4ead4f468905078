using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>A circle; under an uneven scale the larger side counts.</summary>
public sealed class CircleCollider : Collider
{
    [Field] public float radius { get; set { field = value; Bodies.Reshape(this); } } = 0.5f;

    protected override void Shape(Vector2 scale, float turn) => reach = radius * MathF.Max(MathF.Abs(scale.X), MathF.Abs(scale.Y));
}

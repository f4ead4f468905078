using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>A round light that shines at night.</summary>
public sealed class LightView : View
{
    [Field] public float radius = 1;
    [Field] public Tint tint = Rig.FireGlow;

    protected internal override float Reach => radius;

    protected internal override void Draw(DrawList list, in Matrix3x2 place) { }

    protected internal override void DrawLights(DrawList list, in Matrix3x2 place) => Lamp(list, place, Vector2.Zero, radius * 100, tint);
}

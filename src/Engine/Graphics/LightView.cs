using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>A round light that shines at night.</summary>
public sealed class LightView : View
{
    /// <summary>How far its halo is seen, and how far it lights the ground: either can be 0.</summary>
    [Field] public float radius = 1, ground = 2;
    [Field] public Tint tint = Rig.FireGlow;

    protected internal override float Reach => Math.Max(radius, ground);

    protected internal override void Draw(DrawList list, in Matrix3x2 place) { }

    protected internal override void Shine(in Matrix3x2 place) => Lamplight.Add(place, Vector2.Zero, radius * 100, tint, ground * 100);
}

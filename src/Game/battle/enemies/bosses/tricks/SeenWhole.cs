namespace Lanternhold;

/// <summary>Something that a boss asks for by name: no words lie over it.</summary>
public sealed class SeenWhole : Component
{
    /// <summary>How far it reaches from its middle, which lies so high above its place, in world units.</summary>
    [Field] public Vector2 half;

    public override void OnEnable() => Places.Asked += Keep;
    public override void OnDisable() => Places.Asked -= Keep;

    void Keep() => Places.Keep(Object.Position + new Vector2(0, half.Y), half);
}

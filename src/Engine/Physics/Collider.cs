namespace Lanternhold.Engine;

/// <summary>A shape on an object that triggers and queries find.</summary>
public abstract class Collider : Component
{
    public int Layer => Object.Layer;
    public string Tag => Object.Tag;
}

namespace Lanternhold.Engine;

/// <summary>Root of a tree of elements, as large as the window. Higher orders lie on top.</summary>
public sealed class Canvas : Element
{
    [Field] public int order { get; set; }
}

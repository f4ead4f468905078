using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>A window onto its first child, which is moved by dragging and the wheel.</summary>
public class ScrollView : Element
{
    [Field] public bool horizontal { get; set; }
    [Field] public bool vertical { get; set; } = true;

    /// <summary>What is shown: (0,0) the lower left end of the content, (1,1) the upper right one.</summary>
    public Vector2 NormalizedPosition { get; set; } = Vector2.One;
}

using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Root of a tree of elements, as large as the window. Higher orders lie on top.</summary>
public sealed class Canvas : Element
{
    [Field] public int order { get; set { field = value; Ui.Sort(); } }

    private protected override Vector2 Room => Ui.Size;

    internal void Resize() => Rearrange();

    public override void OnEnable() => Ui.Add(this);
    public override void OnDisable() => Ui.Remove(this);
}

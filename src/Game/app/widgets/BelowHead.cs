namespace Lanternhold;

/// <summary>Holds what stands below the head of a full window. Where no tabs are, it begins higher.</summary>
public sealed class BelowHead : Group
{
    /// <summary>So high are tabs.</summary>
    const float strip = 94;

    [Field(Required = true)] public Element head = null!;

    bool? hasHead;

    public override void OnFrame()
    {
        var has = head.Object.Children.Any(static part => part.ActiveSelf);
        if (has == hasHead) return;
        hasHead = has;
        stretch = new Edges(0, has ? 0 : -strip, 0, 0);
    }
}

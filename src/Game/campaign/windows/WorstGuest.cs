namespace Lanternhold;

/// <summary>After a victory that cost a star: who took the light of the keep.</summary>
public sealed class WorstGuest : Text
{
    /// <summary>What gives way to it.</summary>
    [Field(Required = true)] public Element instead = null!;

    public override void OnCreate()
    {
        base.OnCreate();
        text = LastNight.Worst();
        Object.SetActive(text != "");
        if (text != "") instead.Object.SetActive(false);
    }
}

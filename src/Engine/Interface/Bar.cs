namespace Lanternhold.Engine;

/// <summary>Progress: a bar that fills from the left, with a text in the middle.</summary>
public class Bar : Element
{
    /// <summary>0 to 1.</summary>
    [Field] public float value { get; set; }
    [Field] public string colours { get; set; } = "main=sky";
    [Field] public string text { get; set; } = "";
}

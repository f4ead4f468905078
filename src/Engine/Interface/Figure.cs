namespace Lanternhold.Engine;

/// <summary>A character or building inside a window, as large as its box allows, standing on its lower edge.</summary>
public class Figure : Element
{
    [Field] public string rig { get; set; } = "";
    /// <summary>Clip that it plays, on unscaled time.</summary>
    [Field] public string clip { get; set; } = "Idle";
    [Field] public bool left { get; set; }
}

/// <summary>A character's face in a round frame.</summary>
public class Portrait : Figure
{
    [Field] public string colours { get; set; } = "main=blue";
}

namespace Lanternhold.Engine;

public enum FillWay { Right, Left, Up, Down, Clockwise }

/// <summary>A picture in a rectangle: whole inside it, stretched over it, or with edges that keep their width.</summary>
public class Image : Element
{
    /// <summary>Name of the drawing.</summary>
    [Field] public string picture { get; set; } = "";
    /// <summary>"main=red,trim=gold" exchanges the tones of the drawing.</summary>
    [Field] public string colours { get; set; } = "";
    /// <summary>Stretched over the rectangle instead of fitted into it. A drawing with edges keeps their width.</summary>
    [Field] public bool stretched { get; set; }
    /// <summary>Width of those edges, as a multiple of the drawing's own.</summary>
    [Field] public float slice { get; set; } = 1;
    [Field] public Tint tint { get; set; } = Tint.White;
    /// <summary>Paled, as locked and missing things are.</summary>
    [Field] public bool faded { get; set; }
    /// <summary>How much of it is shown, 0 to 1, growing in the direction of <see cref="fillWay"/>.</summary>
    [Field] public float fill { get; set; } = 1;
    [Field] public FillWay fillWay { get; set; }
}

/// <summary>A surface with content on it; keeps presses from what is behind.</summary>
public class Panel : Image
{
    public Panel() => (stretched, blocks) = (true, true);
}

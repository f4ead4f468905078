namespace Lanternhold.Engine;

public enum Align { Left, Centre, Right }

/// <summary>Words in a box: they wrap where it has room for lines, then shrink from <see cref="size"/> to <see cref="least"/>.</summary>
public class Text : Element
{
    /// <summary>May hold colour tags: &lt;color=#RRGGBB&gt;...&lt;/color&gt;.</summary>
    [Field] public string text { get; set; } = "";
    /// <summary>Tags are shown as they are written. Set it for all that players typed.</summary>
    [Field] public bool plain { get; set; }
    [Field] public FontFace font { get; set; } = FontFace.Body;
    /// <summary>Height of the letters, and the least one.</summary>
    [Field] public float size { get; set; } = 34;
    [Field] public float least { get; set; } = 27;
    [Field] public Tint colour { get; set; } = Tint.Parse("#5A3A3A");
    [Field] public Align align { get; set; } = Align.Centre;
}

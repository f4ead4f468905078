namespace Lanternhold.Engine;

/// <summary>A surface to press. Its text, picture and price are laid out by itself; more elements can stand in it.</summary>
public class Button : Panel
{
    [Field] public string text { get; set; } = "";
    [Field] public string textStyle { get; set; } = "button";
    /// <summary>A drawing on the left of the text, or alone in the middle.</summary>
    [Field] public string icon { get; set; } = "";
    [Field] public string iconColours { get; set; } = "";
    /// <summary>What it costs, with the drawing of the money: on the right of a wide button, below the text of a narrow one.</summary>
    [Field] public string price { get; set; } = "";
    [Field] public string coin { get; set; } = "";
    /// <summary>Name of the sound of a press; empty for silence.</summary>
    [Field] public string sound { get; set; } = "";
    /// <summary>Pressed by Enter.</summary>
    [Field] public bool main { get; set; }

    public event Action? Clicked;

    /// <summary>Does what a click does, at once.</summary>
    public void Click() => Clicked?.Invoke();
}

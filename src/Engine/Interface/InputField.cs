namespace Lanternhold.Engine;

public enum InputContent { Any, Name, Number, Email, Password }

/// <summary>One line that the player types.</summary>
public class InputField : Element
{
    [Field] public string text { get; set; } = "";
    /// <summary>Shown while it is empty.</summary>
    [Field] public string hint { get; set; } = "";
    [Field] public InputContent content { get; set; }
    /// <summary>Most characters; 0 for no limit.</summary>
    [Field] public int limit { get; set; }

    public event Action<string>? Changed, Submitted;
    void Tell() { Changed?.Invoke(text); Submitted?.Invoke(text); }
}

namespace Lanternhold.Engine;

/// <summary>A switch, or a choice out of a <see cref="ToggleGroup"/> above it.</summary>
public class Toggle : Element
{
    [Field] public bool on { get; set; }
    /// <summary>Shown only while it is on, and only while it is off.</summary>
    [Field] public Element? onPart, offPart;

    public event Action<bool>? Changed;
    void Tell() => Changed?.Invoke(on);
}

/// <summary>Of the toggles below it one is on.</summary>
public class ToggleGroup : Element
{
    /// <summary>The chosen one may be switched off.</summary>
    [Field] public bool allowNone { get; set; }
}

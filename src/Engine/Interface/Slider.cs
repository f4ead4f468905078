namespace Lanternhold.Engine;

/// <summary>A value on a bar, set with a knob.</summary>
public class Slider : Element
{
    [Field] public float min { get; set; }
    [Field] public float max { get; set; } = 1;
    [Field] public float value { get; set; }
    [Field] public bool whole { get; set; }

    public event Action<float>? Changed;
    void Tell() => Changed?.Invoke(value);
}

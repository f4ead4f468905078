/*
 * Keeps the number last asked for and derives the value from it on each read. Presses and drags
 * set it from the pointer's place; setters compare the value before and after, so listeners hear
 * only real changes.
 */
using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>A value on a bar, set with a knob.</summary>
public class Slider : Element
{
    [Field] public float min { get; set { var before = this.value; field = value; Tell(before); } }
    [Field] public float max { get; set { var before = this.value; field = value; Tell(before); } } = 1;
    /// <summary>Only whole numbers.</summary>
    [Field] public bool whole;
    [Field] public string colours = "main=orange";

    /// <summary>Called whenever the value changes, by the player or in code.</summary>
    public Action<float>? Changed;

    /// <summary>
    /// Kept unrounded and unlimited: after setting 15 with max 10 the value is 10, and raising max
    /// to 20 brings back 15.
    /// </summary>
    float wanted;

    [Field]
    public float value
    {
        // Math.Clamp throws if its upper limit is below the lower, hence the inner Max.
        get => Math.Clamp(whole ? MathF.Round(wanted) : wanted, min, Math.Max(min, max));
        set
        {
            var before = this.value;
            wanted = value;
            Tell(before);
        }
    }

    void Tell(float before) { if (value != before) Changed?.Invoke(value); }

    internal override bool Reacts => true;
    internal override bool IsControl => true;
    internal override bool Drags(Vector2 way) => MathF.Abs(way.X) >= MathF.Abs(way.Y);
    internal override void OnDown(in PointerEvent e) { base.OnDown(e); Follow(e); }
    internal override void OnDrag(in PointerEvent e) { base.OnDrag(e); Follow(e); }

    /// <summary>
    /// At 50 of a width of 200, a range of 0 to 10 gives 2.5, read as 2 when whole.
    /// </summary>
    void Follow(in PointerEvent e) => value = min + (max - min) * Math.Clamp(FromWindow(e.Position).X / Math.Max(1, Inside.Width), 0, 1);

    protected internal override void Draw(Brush brush, Vector2 size)
    {
        // An empty range would divide by zero.
        var part = max > min ? (value - min) / (max - min) : 0;
        Bar.Draw(brush, new(0, 0, size.X, size.Y), part, colours);
        var knob = Math.Max(74, size.Y * 1.5f);
        brush.Fit(Pictures.Get("joystick-knob"), new(size.X * part - knob / 2, (size.Y - knob) / 2, knob, knob), Tint.White);
    }
}

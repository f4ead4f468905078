using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// Something that is on or off: a switch, or with parts of its own a tab or a box to tick. Below a <see cref="ToggleGroup"/> it is one of several.
/// </summary>
public class Toggle : Element
{
    /// <summary>Shown only while it is on, and only while it is off. With neither it draws itself as a switch, 132 x 64.</summary>
    [Field] public Element? onPart, offPart;
    /// <summary>Name of the sound of a press; empty for silence.</summary>
    [Field(Names = typeof(Sound))] public string sound = "";

    /// <summary>A letter or digit that presses it, as with a <see cref="Button"/>.</summary>
    [Field] public Key key;

    /// <summary>Asked when the player presses it: whether he means something else than to change it.</summary>
    public Func<bool>? Stays;

    /// <summary>Called whenever it changes, by the player or in code.</summary>
    public Action<bool>? Changed;

    [Field]
    public bool on
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            ShowParts();
            if (Object == null) return;
            if (value) Object.GetAbove<ToggleGroup>()?.Chosen(this);
            Changed?.Invoke(value);
        }
    }

    public override void OnCreate()
    {
        ShowParts();
        if (key != Key.None) new SceneObject("key", Object).Add<KeyMark>().key = key;
    }

    void ShowParts()
    {
        onPart?.Object?.SetActive(on);
        offPart?.Object?.SetActive(!on);
    }

    public override Key PressedBy => key;
    internal override bool Reacts => true;
    internal override bool IsControl => true;

    internal override void OnClick(in PointerEvent e)
    {
        base.OnClick(e);
        Press();
    }

    /// <summary>Presses it as the player would.</summary>
    public void Press()
    {
        if (on && Object.GetAbove<ToggleGroup>() is { allowNone: false }) return;
        if (sound != "") Ui.Sound?.Invoke(sound);
        if (Stays?.Invoke() != true) on = !on;
    }

    protected internal override void Draw(Brush brush, Vector2 size)
    {
        if (onPart != null || offPart != null) return;
        Bar.Draw(brush, new(0, 0, size.X, size.Y), on ? 1 : 0, "main=green");
        var knob = size.Y * 1.22f;
        brush.Fit(Pictures.Get("button-round", on ? "main=white" : "main=grey"), new((on ? size.X - size.Y * .53f : size.Y * .53f) - knob / 2, (size.Y - knob) / 2, knob, knob), Tint.White);
    }
}

/// <summary>Of the toggles below it one is on.</summary>
public class ToggleGroup : Group
{
    /// <summary>The chosen one may be switched off.</summary>
    [Field] public bool allowNone;

    internal void Chosen(Toggle chosen)
    {
        foreach (var toggle in Object.GetAll<Toggle>(inactive: true)) if (toggle != chosen) toggle.on = false;
    }
}

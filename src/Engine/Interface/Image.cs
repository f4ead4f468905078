using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>In which direction a picture grows as it fills.</summary>
public enum FillWay { Right, Left, Up, Down, Clockwise, CounterClockwise }

/// <summary>A picture in a rectangle: whole inside it, or stretched over it.</summary>
public class Image : Element
{
    Picture? shown;
    bool known;

    /// <summary>Name of the drawing.</summary>
    [Field(Names = typeof(Picture))] public string picture { get; set => Show(ref field, value ?? ""); } = "";
    /// <summary>"main=red,trim=gold" exchanges the tones of the drawing.</summary>
    [Field] public string colours { get; set => Show(ref field, value ?? ""); } = "";
    /// <summary>Paled, as locked and missing things are.</summary>
    [Field] public bool faded { get; set => Show(ref field, value); }
    /// <summary>Stretched over the rectangle instead of fitted into it. Edges that the drawing has keep their width, times <see cref="slice"/>.</summary>
    [Field] public bool stretched;
    [Field] public float slice = 1;
    [Field] public Tint tint = Tint.White;
    /// <summary>How much of it is shown, 0 to 1, growing in the direction of <see cref="fillWay"/>.</summary>
    [Field] public float fill = 1;
    [Field] public FillWay fillWay;

    void Show<T>(ref T slot, T value)
    {
        if (EqualityComparer<T>.Default.Equals(slot, value)) return;
        slot = value;
        known = false;
        if (fit != Fit.None) Rearrange();
    }

    /// <summary>What it shows: by name, or one that the game made.</summary>
    public Picture? Shown
    {
        get
        {
            if (known) return shown;
            known = true;
            shown = picture == "" ? null : Pictures.Get(picture, colours);
            if (faded) shown = Faded.Of(shown);
            return shown;
        }
        set => (shown, known) = (value, true);
    }

    private protected override Vector2 Content(Vector2 room) => Shown?.Box.Size ?? Vector2.Zero;

    protected internal override void Draw(Brush brush, Vector2 size)
    {
        if (Shown is not { } picture || fill <= 0) return;
        var at = new Rect(0, 0, size.X, size.Y);
        if (fill < 1) Filling.Draw(brush, picture, stretched ? at : Filling.Fitted(picture, at), tint, fill, fillWay);
        else if (stretched) brush.Stretch(picture, at, tint, slice);
        else brush.Fit(picture, at, tint);
    }
}

/// <summary>A surface with content on it; keeps presses from what is behind.</summary>
public class Panel : Image
{
    public Panel() => (stretched, blocks) = (true, true);
}

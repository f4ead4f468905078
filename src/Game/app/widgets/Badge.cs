namespace Lanternhold;

/// <summary>Says that something waits: how many things, or "!" for one; or that something can grow. It beats now and then. The template is "Prefabs/badge".</summary>
public sealed class Badge : Image
{
    const float every = 2.4f, beat = .3f, swell = .12f;

    [Field(Required = true)] public Text number = null!;

    /// <summary>0 hides it.</summary>
    public int Count
    {
        set
        {
            number.text = value > 9 ? "9+" : value > 1 ? $"{value}" : "!";
            Object.SetActive(value > 0);
        }
    }

    /// <summary>Nothing waits, but something can be made stronger: it is a green arrow.</summary>
    public bool IsForGrowth
    {
        set
        {
            (picture, colours) = value ? ("up", "main=green") : ("badge", "");
            number.opacity = value ? 0 : 1;
        }
    }

    public override void OnFrame()
    {
        var part = (float)(Time.UnscaledNow % every) / beat;
        Object.LocalScale = new(1 + (part < 1 ? swell * MathF.Sin(part * MathF.PI) : 0));
    }
}

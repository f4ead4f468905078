namespace Lanternhold;

/// <summary>A plain disc, as a shade over something round.</summary>
public sealed class Disc : Image
{
    public Disc() => Shown = Pictures.Disc;
}

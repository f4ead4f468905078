namespace Lanternhold;

/// <summary>The silver in hand.</summary>
public sealed class SilverText : Component
{
    [Field(Required = true)] public Text text = null!;

    int shown = -1;

    public override void OnFrame()
    {
        if ((int)EconomyInGameService.coinInGamePlay is var now && now != shown) text.text = (shown = now).ToString();
    }
}

/// <summary>A white disc, as a shade over something round.</summary>
public sealed class Disc : Image
{
    public Disc() => Shown = Pictures.Disc;
}

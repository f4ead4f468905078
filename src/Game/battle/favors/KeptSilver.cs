namespace Lanternhold;

/// <summary>Below the purse, while a favor or a card makes something of the silver in it: its drawing, and what all of that does tonight.</summary>
public sealed class KeptSilver : Component
{
    [Field(Required = true)] public Element worth = null!;
    [Field(Required = true)] public Image favor = null!;
    [Field(Required = true)] public Text much = null!;

    (Boon? Keeper, float Silver, bool IsNight)? shown;

    public override void OnFrame()
    {
        var now = (Boon.Keeper, EconomyInGameService.coinInGamePlay, LastingBonuses.IsNight);
        if (now == shown) return;
        shown = now;
        worth.Object.SetActive(now.Keeper != null);
        if (now.Keeper is { } keeper) (favor.picture, much.text) = (keeper.GetIconPath(), keeper.Kept);
    }
}

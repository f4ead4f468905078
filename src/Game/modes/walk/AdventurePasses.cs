namespace Lanternhold;

[Kept(DataPlayerType.PlayerAdventurePassPack)] public sealed class PlayerAdventurePassPack : PlayerPackBase;

/// <summary>Passes for the Long Walk: a golden one, and a diamond one that has all of it. Who has the golden one needs only the rest of the other.</summary>
public sealed class AdventurePasses()
    : PackFamily("adventure_pass", OfferType.AdventurePassPack, () => PackFamilies.Load<PackConfig>("AdventurePassPackCollection"), Player.Get<PlayerAdventurePassPack>)
{
    const int golden = 1, diamond = 2, rest = 3;

    bool Has(int pass) => Bought.buyDict.ContainsKey(pass);

    public override IReadOnlyList<PackTemplateConfig> Packs => [.. base.Packs.Where(pack => pack.id != (Has(golden) ? diamond : rest))];

    protected override bool IsOwned(PackTemplateConfig pack) => pack.id == golden && Has(diamond);
}

namespace Lanternhold;

[Kept(DataPlayerType.PlayerAdventurePassPack)] public sealed class PlayerAdventurePassPack : PlayerPackBase;

/// <summary>Shoes for the Long Walk: golden ones, and diamond ones that have all of it. Who has the golden ones needs only the rest of the others.</summary>
public sealed class AdventurePasses()
    : PackFamily("adventure_pass", OfferType.AdventurePassPack, () => PackFamilies.Load<PackConfig>("AdventurePassPackCollection"), Player.Get<PlayerAdventurePassPack>)
{
    internal const int golden = 1, diamond = 2, rest = 3;

    static bool Has(int pass) => Player.Get<PlayerAdventurePassPack>().buyDict.ContainsKey(pass);

    public static bool HasDiamond => Has(diamond) || Has(rest);

    public override IReadOnlyList<PackTemplateConfig> Packs => [.. base.Packs.Where(pack => pack.id != (Has(golden) ? diamond : rest))];

    protected override bool IsOwned(PackTemplateConfig pack) => pack.id == golden && Has(diamond);

    /// <summary>The walk so far pays once more.</summary>
    public override Reward[] GetRewards(PackTemplateConfig pack) => RewardsService.FixDuplicateRewardsArray(base.GetRewards(pack).Concat(AdventureService.GetRewardPass(pack.id)));
    public override Reward[] GetShown(PackTemplateConfig pack) => base.GetRewards(pack);

    protected override void OnPurchased(PackTemplateConfig pack) => AdventureService.OnPurchaseAdventurePack(pack.id);
}

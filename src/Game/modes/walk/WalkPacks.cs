namespace Lanternhold;

public static partial class PackFamilies
{
    public static readonly PackFamily
        AdventurePasses = new AdventurePasses().For(FeatureType.AdventureMode).On("shelf_walk", ShopPage.Exchange),
        // who has met a hero on the way can have his things
        AdventureHeroes = Of<PlayerAdventureHeroPack>("AdventureHeroPackCollection", "adventure_hero_pack", OfferType.AdventureHeroPack).For(FeatureType.AdventureMode)
            .LockedBy(static pack => ItemService.GetAllItem().Any(item => item.id == pack.rewards[0].reward.resId) ? null : Texts.Get("shop", "walk_hero_lock"))
            .On("shelf_walk", ShopPage.Exchange),
        AdventureStalls = new AdventureStalls().For(FeatureType.AdventureMode).On("shelf_walk");
}

[Kept(DataPlayerType.PlayerAdventureHeroPack)] public sealed class PlayerAdventureHeroPack : PlayerPackBase;
[Kept(DataPlayerType.PlayerAdventurePack)] public sealed class PlayerAdventurePack : PlayerPackBase;

/// <summary>What the stalls beside the road have: each of them something else. Only who stands at one can buy there.</summary>
public sealed class AdventureStalls() : PackFamily("AdventurePack", OfferType.AdventurePack, () => null, Player.Get<PlayerAdventurePack>)
{
    static AdventureStalls() => Host.AtEnd(() => Here = 0);

    /// <summary>The number of the stall at which the player stands; 0 for none.</summary>
    public static int Here { get; set; }

    public override IReadOnlyList<PackTemplateConfig> Packs =>
        Array.Find(PackFamilies.Load<StallConfig>("AdventurePackCollection")?.dataGroups ?? [], stall => stall.shopId == Here)?.pack ?? [];
}

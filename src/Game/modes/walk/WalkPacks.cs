namespace Lanternhold;

public static partial class PackFamilies
{
    public static readonly PackFamily
        AdventurePasses = new AdventurePasses().For(FeatureType.AdventureMode).On("shelf_walk", ShopPage.Exchange),
        AdventureHeroes = new AdventureHeroes().For(FeatureType.AdventureMode).On("shelf_walk", ShopPage.Exchange),
        AdventureStalls = new AdventureStalls().For(FeatureType.AdventureMode).On("shelf_walk");
}

[Kept(DataPlayerType.PlayerAdventureHeroPack)] public sealed class PlayerAdventureHeroPack : PlayerPackBase;
[Kept(DataPlayerType.PlayerAdventurePack)] public sealed class PlayerAdventurePack : PlayerPackBase;

/// <summary>Things of the heroes whom the player has met, and before them of who waits on this walk.</summary>
public sealed class AdventureHeroes()
    : PackFamily("adventure_hero_pack", OfferType.AdventureHeroPack, () => PackFamilies.Load<PackConfig>("AdventureHeroPackCollection"), Player.Get<PlayerAdventureHeroPack>)
{
    static int HeroOf(PackTemplateConfig pack) => pack.rewards[0].reward.resId;

    static HashSet<int> Met => [.. ItemService.GetAllItem().Select(static item => item.id)];

    static HashSet<int> Ahead => !AdventureService.canEnterAdventure ? [] :
        [.. AdventureService.GetAllNodeType(AdventureSlotTypes.Hero).SelectMany(static row => row.details).Where(static slot => slot.slotType == AdventureSlotTypes.Hero)
            .SelectMany(static slot => AdventureService.GetHeroReward(slot.Value(0))).Where(static reward => reward.resType == ResourceType.Item).Select(static reward => reward.resId)];

    public override IReadOnlyList<PackTemplateConfig> Packs
    {
        get
        {
            var (met, ahead) = (Met, Ahead);
            return [.. base.Packs.Where(pack => ahead.Contains(HeroOf(pack)) || met.Contains(HeroOf(pack))).OrderBy(pack => !ahead.Contains(HeroOf(pack)))];
        }
    }

    public override string? GetLock(PackTemplateConfig pack) => Met.Contains(HeroOf(pack)) ? null : Texts.Get("shop", "walk_hero_lock");
}

/// <summary>What the stalls beside the road have: each of them something else. Only who stands at one can buy there.</summary>
public sealed class AdventureStalls() : PackFamily("AdventurePack", OfferType.AdventurePack, () => null, Player.Get<PlayerAdventurePack>)
{
    static AdventureStalls() => Host.AtEnd(() => Here = 0);

    /// <summary>The number of the stall at which the player stands; 0 for none.</summary>
    public static int Here { get; set; }

    public override IReadOnlyList<PackTemplateConfig> Packs =>
        Array.Find(PackFamilies.Load<StallConfig>("AdventurePackCollection")?.dataGroups ?? [], stall => stall.shopId == Here)?.pack ?? [];
}

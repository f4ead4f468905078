/*
 * Declares the exchange shops for eggs and for pets, both on one shelf, each with its own player
 * record.
 */
namespace Lanternhold;

public static partial class PackFamilies
{
    public static readonly PackFamily
        Eggs = Of<PlayerShopEgg, PackGroupConfig>("ShopEggCollection", "shop_egg", OfferType.ShopEgg).For(FeatureType.Pet).InNumbers().On("shelf_yard", ShopPage.Exchange),
        Pets = Of<PlayerShopPet, PackGroupConfig>("ShopPetCollection", "shop_pet", OfferType.ShopPet).For(FeatureType.Pet).InNumbers().On("shelf_yard", ShopPage.Exchange);
}

/// <summary>
/// Family and record refer to each other, so the record takes a function that looks the family up
/// when called.
/// </summary>
[Kept(DataPlayerType.PlayerShopEgg)] public sealed class PlayerShopEgg() : PlayerMixedPack(() => PackFamilies.Eggs);
[Kept(DataPlayerType.PlayerShopPet)] public sealed class PlayerShopPet() : PlayerMixedPack(() => PackFamilies.Pets);

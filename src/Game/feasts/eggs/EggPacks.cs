using static Lanternhold.GameEvent.EventType;

namespace Lanternhold;

public static partial class PackFamilies
{
    public static readonly PackFamily
        EasterEggExchangeEquipment = Stall<PlayerEasterEggExchangeEquipment>(EasterEgg, "EasterEggShopExchangeEquipmentCollection", "easter_egg_exchange", OfferType.EasterEggExchange).On("stall_equipment"),
        EasterEggExchangeMaterial = Stall<PlayerEasterEggExchangeMaterial>(EasterEgg, "EasterEggShopExchangeMaterialCollection", "easter_egg_exchange", OfferType.EasterEggExchange).On("stall_material"),
        EasterEggPacks = Feast<PlayerEasterEggPack, PackConfig>(EasterEgg, "EasterEggPackCollection", "easter_egg_pack", OfferType.EasterEggPack).LockedBy(WhilePlayed(EasterEgg, MoneyType.EasterEggDice)).On("easter_egg_nest"),
        EasterEggDicePacks = FeastCards<PlayerEasterEggDicePack>(EasterEgg, "EasterEggDicePackCollection", "easter_egg_dice_pack", OfferType.EasterEggDicePack)
            .LockedBy(WhilePlayed(EasterEgg, MoneyType.EasterEggDice)).On("easter_egg_dice"),

        EasterEggReskinExchangeEquipment = Stall<PlayerEasterEggReskinExchangeEquipment>(EasterEggReskin, "EasterEggReskinShopExchangeEquipmentCollection", "easter_egg_reskin_exchange", OfferType.EasterEggReskinExchange).On("stall_equipment"),
        EasterEggReskinExchangeMaterial = Stall<PlayerEasterEggReskinExchangeMaterial>(EasterEggReskin, "EasterEggReskinShopExchangeMaterialCollection", "easter_egg_reskin_exchange",
            OfferType.EasterEggReskinExchange).On("stall_material"),
        EasterEggReskinPacks = Feast<PlayerEasterEggReskinPack, PackConfig>(EasterEggReskin, "EasterEggReskinPackCollection", "easter_egg_reskin_pack", OfferType.EasterEggReskinPack)
            .LockedBy(WhilePlayed(EasterEggReskin, MoneyType.EasterEggReskinDice)).On("easter_egg_reskin_nest"),
        EasterEggReskinDicePacks = FeastCards<PlayerEasterEggReskinDicePack>(EasterEggReskin, "EasterEggReskinDicePackCollection", "easter_egg_reskin_dice_pack",
            OfferType.EasterEggReskinDicePack).LockedBy(WhilePlayed(EasterEggReskin, MoneyType.EasterEggReskinDice)).On("easter_egg_reskin_dice");
}

[Kept(DataPlayerType.PlayerEasterEggExchangeEquipment)] public sealed class PlayerEasterEggExchangeEquipment() : PlayerFeastPack(EasterEgg);
[Kept(DataPlayerType.PlayerEasterEggExchangeMaterial)] public sealed class PlayerEasterEggExchangeMaterial() : PlayerFeastPack(EasterEgg);
[Kept(DataPlayerType.PlayerEasterEggPack)] public sealed class PlayerEasterEggPack() : PlayerFeastPack(EasterEgg);
[Kept(DataPlayerType.PlayerEasterEggDicePack)] public sealed class PlayerEasterEggDicePack() : PlayerFeastPack(EasterEgg);

[Kept(DataPlayerType.PlayerEasterEggReskinExchangeEquipment)] public sealed class PlayerEasterEggReskinExchangeEquipment() : PlayerFeastPack(EasterEggReskin);
[Kept(DataPlayerType.PlayerEasterEggReskinExchangeMaterial)] public sealed class PlayerEasterEggReskinExchangeMaterial() : PlayerFeastPack(EasterEggReskin);
[Kept(DataPlayerType.PlayerEasterEggReskinPack)] public sealed class PlayerEasterEggReskinPack() : PlayerFeastPack(EasterEggReskin);
[Kept(DataPlayerType.PlayerEasterEggReskinDicePack)] public sealed class PlayerEasterEggReskinDicePack() : PlayerFeastPack(EasterEggReskin);

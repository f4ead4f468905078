namespace Lanternhold;

// What was bought of each family that has nothing else to keep.

[Kept(DataPlayerType.PlayerDailyPack)] public sealed class PlayerDailyPack() : PlayerPackBase(Renews.Daily);
[Kept(DataPlayerType.PlayerWeeklyPack)] public sealed class PlayerWeeklyPack() : PlayerPackBase(Renews.Weekly);
[Kept(DataPlayerType.PlayerMonthlyPack)] public sealed class PlayerMonthlyPack() : PlayerPackBase(Renews.Monthly);
[Kept(DataPlayerType.PlayerSaleMarket)] public sealed class PlayerSaleMarket() : PlayerPackBase(Renews.Monthly);
[Kept(DataPlayerType.PlayerGemPack)] public sealed class PlayerGemPack() : PlayerPackBase(Renews.Daily);
[Kept(DataPlayerType.PlayerGoldPack)] public sealed class PlayerGoldPack() : PlayerPackBase(Renews.Daily);
[Kept(DataPlayerType.PlayerStaminaPack)] public sealed class PlayerStaminaPack() : PlayerPackBase(Renews.Daily);
[Kept(DataPlayerType.PlayerRawPack)] public sealed class PlayerRawPack : PlayerPackBase;

[Kept(DataPlayerType.PlayerNoAdsPack)] public sealed class PlayerNoAdsPack : PlayerPackBase;
[Kept(DataPlayerType.PlayerTrialNoAdsPack)] public sealed class PlayerTrialNoAdsPack : PlayerLastingPack;
[Kept(DataPlayerType.PlayerWatchAdsPack)] public sealed class PlayerLimitedWatchAds : PlayerPackBase;
[Kept(DataPlayerType.PlayerGameSpeedPackX2)] public sealed class PlayerGameSpeedPackX2 : PlayerPackBase;
[Kept(DataPlayerType.PlayerGameSpeedPackX3)] public sealed class PlayerGameSpeedPackX3 : PlayerPackBase;
[Kept(DataPlayerType.PlayerCoinX2Pack)] public sealed class PlayerCoinX2Pack : PlayerPackBase;
[Kept(DataPlayerType.PlayerCoinX3Pack)] public sealed class PlayerCoinX3Pack : PlayerPackBase;
[Kept(DataPlayerType.PlayerPlayRewardPack)] public sealed class PlayerPlayRewardPack : PlayerLastingPack;
[Kept(DataPlayerType.PlayerSlotCard)] public sealed class PlayerSlotCard : PlayerPackBase;

[Kept(DataPlayerType.PlayerStarterPack)] public sealed class PlayerStarterPack : PlayerPackBase;
[Kept(DataPlayerType.PlayerHeroShopPack)] public sealed class PlayerHeroShopPack : PlayerPackBase;

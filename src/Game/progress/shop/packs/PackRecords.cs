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

[Kept(DataPlayerType.PlayerShopExchangeGuild)] public sealed class PlayerShopExchangeGuild : PlayerPackBase;
[Kept(DataPlayerType.PlayerGuildBossPackPack)] public sealed class PlayerGuildBossPack : PlayerLastingPack;
[Kept(DataPlayerType.PlayerGuildExtendPackPack)] public sealed class PlayerGuildExtendPack : PlayerLastingPack;
[Kept(DataPlayerType.PlayerGuildPrestigeMemberPackPack)] public sealed class PlayerGuildPrestigeMemberPack : PlayerLastingPack;
[Kept(DataPlayerType.PlayerGuildTrustfulLeaderPackPack)] public sealed class PlayerGuildTrustfulLeaderPack : PlayerLastingPack;

[Kept(DataPlayerType.PlayerExchangeDailyChallenge)] public sealed class PlayerExchangeDailyChallenge : PlayerPackBase;
[Kept(DataPlayerType.PlayerDailyChallengeHeroShopPack)] public sealed class PlayerDailyChallengeHeroShopPack : PlayerPackBase;
[Kept(DataPlayerType.PlayerDailyChallengeDailyPack)] public sealed class PlayerDailyChallengeDailyPack() : PlayerPackBase(Renews.Daily);
[Kept(DataPlayerType.PlayerDailyChallengeQuestBonus)] public sealed class PlayerDailyChallengeQuestBonus : PlayerPackBase;
[Kept(DataPlayerType.PlayerDailyChallengeWeeklyPack)] public sealed class PlayerDailyChallengeWeeklyPack : PlayerLastingPack;

[Kept(DataPlayerType.PlayerAdventureHeroPack)] public sealed class PlayerAdventureHeroPack : PlayerPackBase;
[Kept(DataPlayerType.PlayerAdventurePack)] public sealed class PlayerAdventurePack : PlayerPackBase;

namespace Lanternhold;

sealed class GuildMoney() : FeatureMoney(FeatureType.Guild, MoneyType.GuildBossTicket, MoneyType.GuildCoin, MoneyType.GuildExp, MoneyType.GuildPoint);

namespace Lanternhold;

sealed class WalkMoney() : FeatureMoney(FeatureType.AdventureMode, MoneyType.AdventureTicket);

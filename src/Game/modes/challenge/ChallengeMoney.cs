namespace Lanternhold;

sealed class ChallengeMoney : FeatureMoney
{
    public ChallengeMoney() : base(FeatureType.DailyChallenge, MoneyType.DailyChallengeCoin, MoneyType.DailyChallengeTicket)
    {
        Owned = [MoneyType.DailyChallengeQuestBonusX];
        Daily = new() { [MoneyType.DailyDailyChallengeCoin] = MoneyType.DailyChallengeCoin };
    }
}

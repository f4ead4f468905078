namespace Lanternhold;

/// <summary>Knows which things are of no use yet, since the feature that they belong to does not exist or is not open. Nobody sells them until then.</summary>
static class Usefulness
{
    static readonly Dictionary<FeatureType, MoneyType[]> things = new()
    {
        [FeatureType.Pet] =
        [
            MoneyType.PetEgg, MoneyType.PetFood, MoneyType.PetPassiveStone, MoneyType.PetPassiveLockStone, MoneyType.RandomPetCommon, MoneyType.RandomPetRare,
            MoneyType.RandomPetEpic, MoneyType.RandomPetUnique, MoneyType.RandomPetLegendary, MoneyType.RandomPetDivine,
        ],
        [FeatureType.LuckyWheel] = [MoneyType.Chip],
        [FeatureType.Guild] = [MoneyType.GuildBossTicket, MoneyType.GuildCoin, MoneyType.GuildExp, MoneyType.GuildPoint],
        [FeatureType.DailyChallenge] = [MoneyType.DailyChallengeCoin, MoneyType.DailyChallengeTicket],
        [FeatureType.AdventureMode] = [MoneyType.AdventureTicket],
        [FeatureType.BuildingSet] = [MoneyType.BuildingSetToken],
    };

    /// <summary>Every thing in a pack belongs to something that there is.</summary>
    public static bool IsOfUse(PackTemplateConfig pack) => pack.rewards.All(reward => IsOfUse(reward.reward));

    public static bool IsOfUse(Reward reward) => reward.resType switch
    {
        ResourceType.MoneyType => things.All(thing => !thing.Value.Contains((MoneyType)reward.resId) || Features.Of(thing.Key) != null && FeatureService.IsUnlockFeature(thing.Key)),
        _ => RewardsService.CanGrant(reward),
    };
}

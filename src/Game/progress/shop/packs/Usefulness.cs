namespace Lanternhold;

/// <summary>Knows which things are of no use yet, since the feature that they belong to does not exist or is not open. Nobody sells them until then.</summary>
static class Usefulness
{
    /// <summary>Every thing in a pack belongs to something that there is.</summary>
    public static bool IsOfUse(PackTemplateConfig pack) => pack.rewards.All(reward => IsOfUse(reward.reward));

    public static bool IsOfUse(Reward reward) => reward.resType switch
    {
        ResourceType.MoneyType => Features.HasUse((MoneyType)reward.resId),
        _ => RewardsService.CanGrant(reward),
    };
}

namespace Lanternhold;

/// <summary>Knows which things are of no use yet, since the feature that they belong to does not exist or is not open. Nobody sells them until then.</summary>
static class Usefulness
{
    /// <summary>Every thing in a pack belongs to something that there is.</summary>
    public static bool IsOfUse(PackTemplateConfig pack) => pack.rewards.All(reward => IsOfUse(reward.reward));

    /// <summary>What in a pack the player lacks just now: for which of his things, and how much. Who has seen a film needs nothing more than that it was the last.</summary>
    public static (string Name, float Missing)? GetNeed(PackTemplateConfig pack) =>
        pack.rewards is [{ reward: { resType: ResourceType.MoneyType, resId: (int)MoneyType.RemoveAds } }] && AdsService.HasSeenOne ? (Texts.Get("shop", pack.localize), 0)
            : pack.rewards is [{ reward: { resType: ResourceType.MoneyType } only }] && pack.idCurrency != (MoneyType)only.resId ? Features.GetNeed((MoneyType)only.resId) : null;

    /// <summary>Says what a thing is good for: just now, or in general.</summary>
    public static string GetWords(PackTemplateConfig pack, Reward thing) =>
        GetNeed(pack) is (var name, > 0 and var missing) ? Tell(name, missing)
        : thing.resType == ResourceType.MoneyType && ResourceInfo.Use(thing.resId) is { } use ? use : thing.GetResource().GetDescriptionLocalize();

    /// <param name="part">Only so much of it can be had now.</param>
    public static string Tell(string name, float missing, float part = 0) =>
        ColorUtils.GetStringWithColor("#2A5F1E", Texts.Get("shop", part > 0 ? "needs_part" : "needs", name, U.FormatAmount(MathF.Ceiling(missing)), U.FormatAmount(part)));

    public static bool IsOfUse(Reward reward) => reward.resType switch
    {
        ResourceType.MoneyType => Features.HasUse((MoneyType)reward.resId),
        _ => RewardsService.CanGrant(reward),
    };
}

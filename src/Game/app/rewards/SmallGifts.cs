namespace Lanternhold;

/// <summary>What a player takes from it he has just seen there, with all that is in it: the window that tells him again is no great moment.</summary>
public interface IShowsItsGoods;

/// <summary>
/// A little more of what the player has plenty of: the press that closes its window also means the button behind it, and what he rides past needs none. That flies to where it is counted, and a line names it.
/// </summary>
public static class SmallGifts
{
    const int mostKinds = 3;

    /// <summary>Less than this part of what he has, or ever got, is no great moment.</summary>
    const float share = .1f;

    public static bool IsSmall(ToastRewardProperties shown) => shown is { why: "", rewards.Length: > 0 and <= mostKinds } && (Array.TrueForAll(shown.rewards, IsSmall)
        || shown.source is IShowsItsGoods && Array.TrueForAll(shown.rewards, IsCounted) && RewardsService.Introduce(shown.rewards) == null);

    static bool IsCounted(Reward reward) => reward.resType == ResourceType.MoneyType && !MoneyService.IsBenefit((MoneyType)reward.resId);

    static bool IsSmall(Reward reward) => IsCounted(reward) && (MoneyType)reward.resId is var money
        && reward.resNumber <= share * Math.Max(MoneyService.GetMoney(money).number, MoneyService.GetEarnOrBuyMoney(money, PurchaseType.Free));

    /// <summary>From a pixel of the window to where it is counted.</summary>
    /// <param name="words">What there is to say about it besides.</param>
    public static void Fly(IReadOnlyList<Reward> rewards, Vector2 from, string? words = null)
    {
        SoundManager.Play(SoundUI.sfx_ui_claim);
        foreach (var reward in rewards) EventManager.Emit(EventName.Resources.CoinFly, new FlyCoinData(reward.GetResource(), from, PosType.UI, (int)Math.Min(reward.resNumber, 5)));
        // who has not met Pim yet has no other place where he could read it
        var isNew = !FeatureService.IsUnlockFeature(FeatureType.Shop);
        var gifts = string.Join("   ", rewards.Select(reward => $"+{U.FormatAmount(reward.resNumber)}\u00a0{reward.GetResource().GetNameLocalize()}{(isNew && ResourceInfo.Use(reward.resId) is { } use ? $" ({use})" : "")}"));
        UILoader.ShowNotificationWithIcon(words == null ? gifts : $"{words} {gifts}", rewards[0].GetResource().ResourceKey);
    }
}

namespace Lanternhold;

/// <summary>What was bought of a family whose packs last for a time.</summary>
public abstract class PlayerLastingPack(Renews renews = Renews.Never) : PlayerPackBase(renews)
{
    /// <summary>When each pack that runs ends, in seconds.</summary>
    [Key("2")] public Dictionary<int, long> endTimes = [];
}

/// <summary>
/// A family whose packs last for a time, such as a card for a month. Their benefits are currencies that stay in the purse for so long;
/// who wants to know whether he has one looks there. Those called "daily" also pay each day, the first one at once. Bought again while it runs, a pack lasts longer.
/// </summary>
public class LastingPacks(string source, OfferType offer, Func<ShopOfferBase?> catalogue, Func<PlayerLastingPack> bought, Func<PackTemplateConfig, long> duration)
    : PackFamily(source, offer, catalogue, bought)
{
    /// <summary>With so many seconds left of something, it calls for another handshake. It can be had for longer before, but nobody has to think of that every day.</summary>
    const long late = 3 * TimeUtils.Day;

    internal override bool IsWanted(PackTemplateConfig pack) => GetTimeLeft(pack) <= late;

    PlayerLastingPack Ends => bought();

    /// <summary>Its benefits are there, even if its time should have ended a moment ago.</summary>
    public bool IsRunning(PackTemplateConfig pack) => Ends.endTimes.ContainsKey(pack.id);

    public long GetTimeLeft(PackTemplateConfig pack) => Math.Max(0, Ends.endTimes.GetValueOrDefault(pack.id) - TimeService.GetCurrentTime());

    /// <summary>Seconds for which some pack still gives the player a benefit; 0 for one that he has not, or for good.</summary>
    public static long GetTimeLeft(MoneyType benefit) => PackFamilies.All.OfType<LastingPacks>()
        .SelectMany(family => family.Packs.Where(pack => Array.Exists(pack.rewards, reward => IsBenefit(reward.reward) && reward.reward.resId == (int)benefit)).Select(family.GetTimeLeft))
        .DefaultIfEmpty().Max();

    static bool IsBenefit(Reward reward) => reward.resType == ResourceType.MoneyType && MoneyService.IsBenefit((MoneyType)reward.resId);

    static IEnumerable<Reward> FirstDay(IEnumerable<Reward> rewards) =>
        from reward in rewards
        where reward.resType == ResourceType.MoneyType
        let paid = MoneyService.GetDailyResource((MoneyType)reward.resId)
        where paid != MoneyType.None
        select new Reward(paid, reward.resNumber);

    public override Reward[] GetRewards(PackTemplateConfig pack)
    {
        var rewards = base.GetRewards(pack);
        return IsRunning(pack) ? [.. rewards.Where(reward => !IsBenefit(reward))] : RewardsService.FixDuplicateRewards([.. rewards, .. FirstDay(rewards)]);
    }

    /// <summary>What comes every day is shown as such, and not once more for the first one.</summary>
    public override Reward[] GetShown(PackTemplateConfig pack) => pack.Rewards;

    /// <summary>It can be had for longer, unless it is for good.</summary>
    protected override bool IsOwned(PackTemplateConfig pack) => duration(pack) == 0 && base.IsOwned(pack);

    protected override void OnPurchased(PackTemplateConfig pack)
    {
        if (duration(pack) is not (> 0 and var seconds)) return;
        Ends.endTimes[pack.id] = Math.Max(Ends.endTimes.GetValueOrDefault(pack.id), Player.Get<PlayerTime>().GetCurrentTime()) + seconds;
        Ends.Save();
    }

    /// <summary>Takes back the benefits of packs whose time is over.</summary>
    void End()
    {
        if (!TimeService.IsKnown) return;
        foreach (var id in Ends.endTimes.Where(end => end.Value <= TimeService.GetCurrentTime()).Select(end => end.Key).ToList())
        {
            Ends.endTimes.Remove(id);
            Ends.Save();
            var benefits = Packs.FirstOrDefault(pack => pack.id == id)?.rewards.Select(reward => reward.reward).Where(IsBenefit) ?? [];
            MoneyService.SubManyMoneyToZero(benefits.Select(benefit => benefit.GetResource()), $"{Source}_time_out");
            EventManager.Emit(EventName.Shop.PackEnded, this);
        }
    }

    public static void EndAll()
    {
        foreach (var family in PackFamilies.All.OfType<LastingPacks>()) family.End();
    }
}

/// <summary>At home packs end at their time.</summary>
public sealed class LastingPacksCheck : Component
{
    long seen;

    public override void OnFrame()
    {
        if (seen == TimeService.GetCurrentTime()) return;
        seen = TimeService.GetCurrentTime();
        LastingPacks.EndAll();
    }
}

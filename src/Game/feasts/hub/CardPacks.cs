namespace Lanternhold;

public static partial class PackFamilies
{
    static PackFamily FeastCards<TBought>(GameEvent.EventType feast, string collection, string source, OfferType offer) where TBought : PlayerFeastPack =>
        new CardPacks(feast, collection, source, offer, Player.Get<TBought>).During(feast);

    /// <summary>Nobody sells what only the game of a feast needs when its stalls alone still trade. Benefits such as those of a card are for the game, too.</summary>
    static Func<PackTemplateConfig, string?> WhilePlayed(GameEvent.EventType feast, params MoneyType[] tools) => pack =>
        EventService.IsRunning(feast) || !Array.TrueForAll(pack.rewards, reward => reward.reward is { resType: ResourceType.MoneyType } one && (tools.Contains((MoneyType)one.resId) || MoneyService.IsBenefit((MoneyType)one.resId)))
            ? null : Texts.Get("common", "event_has_ended");
}

/// <summary>
/// What the game of a feast is played with, and a card that brings some of it each day as long as the feast lasts. Whoever takes the card later
/// gets at once what the days that have passed would have brought.
/// </summary>
public sealed class CardPacks(GameEvent.EventType feast, string collection, string source, OfferType offer, Func<PlayerFeastPack> bought)
    : PackFamily(source, offer, () => PackFamilies.Load<PackConfig>(collection), bought)
{
    /// <summary>Whole days of a feast that are over, by the player's own calendar: it pays the cards, too.</summary>
    public static int GetEventDayPass(GameEvent.EventType feast)
    {
        if (EventService.GetEvent(feast) is not { } run || !EventService.IsActiveEvent(feast)) return 0;
        var (now, begun) = (TimeService.GetCurrentTime(), TimeService.GetCurrentTime() - (TimeService.GetCurrentTimeGmt0() - run.StartTime));
        return (int)Math.Max(0, (TimeUtils.NextMidNightTimeStamp(now) - TimeUtils.NextMidNightTimeStamp(begun)) / TimeUtils.Day);
    }

    /// <summary>Reckoned when it is handed over: midnight may have passed since it was looked at.</summary>
    public override Reward[] GetRewards(PackTemplateConfig pack)
    {
        var rewards = base.GetRewards(pack).ToList();
        foreach (var daily in rewards.FindAll(static reward => MoneyService.IsDailyResource(reward.resId)))
        {
            var (paid, number) = (MoneyService.GetDailyResource((MoneyType)daily.resId), daily.resNumber * GetEventDayPass(feast));
            if (rewards.Find(reward => reward.resId == (int)paid) is { } same) same.resNumber += number;
            else if (number > 0) rewards.Insert(0, new(paid, number));
        }
        return [.. rewards];
    }

    /// <summary>A new card takes the place of an old one; their benefits don't add up.</summary>
    protected override void OnPurchased(PackTemplateConfig pack) => End([pack]);

    /// <summary>What a card is good for ends with its feast.</summary>
    internal void End() => End(Packs);

    static void End(IEnumerable<PackTemplateConfig> packs)
    {
        foreach (var reward in packs.SelectMany(static pack => pack.rewards))
            if (MoneyService.IsBenefit((MoneyType)reward.reward.resId)) MoneyService.SetOne((MoneyType)reward.reward.resId, 0);
    }
}

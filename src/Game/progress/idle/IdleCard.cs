namespace Lanternhold;

/// <summary>
/// The Landlord's Card: for a month rent is higher and waits longer, and each day brings a ticket. Its boosts are currencies,
/// handed over with the first card and taken back when the time is over; a second card only makes that longer.
/// </summary>
public sealed class IdleCard() : PackFamily("idle_earn", OfferType.IdleCardPack, () => PackFamilies.Load<PackConfig>("IdleCardShopCollection"), Player.Get<PlayerIdleCardPack>)
{
    static PlayerIdleCardPack Card => Player.Get<PlayerIdleCardPack>();

    public static IdleCardConfigData Config => Assets.Load<IdleCardCollection>()?.dataGroups ?? new();

    /// <summary>Nobody knows how long a card is good while nobody knows the time.</summary>
    public override bool IsOffered => TimeService.IsKnown;
    public override IReadOnlyList<PackTemplateConfig> Packs => IsOffered ? base.Packs : [];

    /// <summary>Seconds for which the player's card is still good.</summary>
    public static long TimeLeft => TimeService.IsKnown ? Math.Max(0, Card.bonusIdleCardEndTime - TimeService.GetCurrentTime()) : 0;

    /// <summary>The boosts are there already while a card runs.</summary>
    public override Reward[] GetRewards(PackTemplateConfig pack) => TimeLeft > 0 ? Array.FindAll(pack.Rewards, IsTicket) : pack.Rewards;

    protected override void OnPurchased(PackTemplateConfig pack)
    {
        EndIfOver();
        Player.Change<PlayerIdleCardPack>().bonusIdleCardEndTime = TimeService.GetCurrentTime() + TimeLeft + (long)Config.duration;
    }

    /// <summary>Takes back the boosts of a card that has run out.</summary>
    public static void EndIfOver()
    {
        if (!TimeService.IsKnown || TimeLeft > 0 || Card.bonusIdleCardEndTime <= 0) return;
        Player.Change<PlayerIdleCardPack>().bonusIdleCardEndTime = PlayerIdleCardPack.over;
        foreach (var boost in Contents.Where(reward => reward.resType == ResourceType.MoneyType && !IsTicket(reward))) MoneyService.SubOne((MoneyType)boost.resId, boost.resNumber);
    }

    /// <summary>A new day: the card brings its ticket, or is over.</summary>
    internal static void BeginDay()
    {
        EndIfOver();
        if (TimeLeft > 0) MoneyService.AddDailyReward(Contents.Where(IsTicket).Select(ticket => ticket.GetCopy()));
    }

    /// <summary>What every card holds.</summary>
    static IEnumerable<Reward> Contents => PackFamilies.IdleCard.Packs is [var card, ..] ? card.rewards.Select(row => row.reward) : [];

    static bool IsTicket(Reward reward) => (reward.resType, reward.resId) == (ResourceType.MoneyType, (int)MoneyType.SkipTicket);
}

[Kept(DataPlayerType.PlayerIdleCardPack)]
public sealed class PlayerIdleCardPack : PlayerPackBase
{
    /// <summary>The card has run out and nothing is left of it.</summary>
    public const long over = -1;

    /// <summary>When the card runs out; 0 for who never had one.</summary>
    public long bonusIdleCardEndTime;

    public override void OnNewDay() => IdleCard.BeginDay();
}

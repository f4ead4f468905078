namespace Lanternhold;

/// <summary>What somebody left in the mine: the first pack is the gift of a film, the others come one after the other.</summary>
public sealed class HalloweenLimitedPackConfig : PackConfig
{
    /// <summary>So many films a day, in the first row.</summary>
    public int countLimitWatchAds;
}

[Kept(DataPlayerType.PlayerHalloweenLimitedPack)]
public sealed class PlayerHalloweenLimitedPack() : PlayerFeastPack(GameEvent.EventType.Halloween)
{
    /// <summary>On the player's clock, until when the crate of today stands open.</summary>
    public long endTime;

    /// <summary>Films of today, and how many days before had any.</summary>
    public int currentCountLimitWatchAds, dailyIAAHalloweenCount;

    /// <summary>He has found one while the last crate was the next.</summary>
    public bool isWatchedLastPack;

    public override void OnNewDay()
    {
        base.OnNewDay();
        if (currentCountLimitWatchAds > 0) dailyIAAHalloweenCount++;
        currentCountLimitWatchAds = 0;
    }

    public override void Reset()
    {
        (endTime, currentCountLimitWatchAds, dailyIAAHalloweenCount, isWatchedLastPack) = (0, 0, 0, false);
        base.Reset();
    }
}

/// <summary>
/// The first film that is found in the mine on a day opens a crate for some hours. Whoever takes what is in it finds the next one another day. The last one
/// stays open for who comes often.
/// </summary>
sealed class MineFinds() : PackFamily("halloween_limited_pack", OfferType.HalloweenLimitedPack, () => Rows, Player.Get<PlayerHalloweenLimitedPack>)
{
    const long open = 8 * TimeUtils.Hour;
    const int oftenEnough = 2;

    static PlayerHalloweenLimitedPack Found => Player.Get<PlayerHalloweenLimitedPack>();

    static ShopOfferBase<HalloweenLimitedPackConfig>? Rows => PackFamilies.Load<HalloweenLimitedPackConfig>("HalloweenLimitedPackCollection");

    public override IReadOnlyList<PackTemplateConfig> Packs => [.. base.Packs.Skip(1).Where(pack => !Bought.buyDict.ContainsKey(pack.id)).Take(1)];

    static bool IsLast => PackFamilies.HalloweenFinds.Packs is [var next] && next == Rows!.dataGroups[^1].config;

    public override bool IsOffered => base.IsOffered && Packs.Count > 0 && GetEndTime() > TimeService.GetCurrentTime();

    public override long GetEndTime() => IsLast && Found is { isWatchedLastPack: true, dailyIAAHalloweenCount: >= oftenEnough } ? base.GetEndTime() : Found.endTime;

    protected override void OnPurchased(PackTemplateConfig pack) => Player.Change<PlayerHalloweenLimitedPack>().endTime = 0;

    /// <summary>There may be one more film today.</summary>
    internal static bool HasFilm => Found.currentCountLimitWatchAds < Rows!.dataGroups[0].countLimitWatchAds && WaysToPay.Has(PurchaseType.Ads);

    /// <summary>What a film brings. The first one of a day opens the crate.</summary>
    internal static Reward[] Watch()
    {
        var found = Player.Change<PlayerHalloweenLimitedPack>();
        found.isWatchedLastPack |= IsLast;
        if (found.currentCountLimitWatchAds++ == 0) found.endTime = TimeService.GetCurrentTime() + open;
        return Rows!.dataGroups[0].config.Rewards;
    }
}

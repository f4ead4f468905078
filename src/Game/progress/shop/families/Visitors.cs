namespace Lanternhold;

/// <summary>When a visitor leaves.</summary>
public abstract class PlayerLimitedPackBase : PlayerPackBase
{
    /// <summary>In seconds; 0 before he came.</summary>
    [Key("3")] public long finishTime;

    public override void Reset()
    {
        finishTime = 0;
        base.Reset();
    }
}

[Kept(DataPlayerType.PlayerLimited)] public sealed class PlayerLimitedPack : PlayerLimitedPackBase;
[Kept(DataPlayerType.PlayerLimitedGacha)] public sealed class PlayerLimitedGacha : PlayerLimitedPackBase;
[Kept(DataPlayerType.PlayerLimitedHero)] public sealed class PlayerLimitedPackHero : PlayerLimitedPackBase;
[Kept(DataPlayerType.PlayerLimitedLogin)] public sealed class PlayerLimitedPackLogin : PlayerLimitedPackBase;
[Kept(DataPlayerType.PlayerLimitedOwnedCard)] public sealed class PlayerLimitedOwnedCard : PlayerLimitedPackBase;

/// <summary>
/// Somebody who stands in the shop for a few days with one thing, and comes again. All of them set out together, and the first of them who is still there
/// and has something left is the one who is seen: see the times in "shop_condition_offer".
/// </summary>
public sealed class Visitor(string source, OfferType offer, OfferType condition, Func<ShopOfferBase?> catalogue, Func<PlayerLimitedPackBase> bought) : PackFamily(source, offer, catalogue, bought)
{
    static IEnumerable<Visitor> All => PackFamilies.All.OfType<Visitor>();

    bool IsRunning => bought().finishTime > TimeService.GetCurrentTime() && Packs.Any(pack => GetWay(pack) != null);

    public override bool IsOffered => IsRunning && All.First(visitor => visitor.IsRunning) == this;

    public override long GetEndTime() => bought().finishTime;

    /// <summary>Sends those on their way whose time it is. None waits before a closed shop.</summary>
    public static void Come()
    {
        if (!TimeService.IsKnown || !FeatureService.IsUnlockFeature(FeatureType.Shop)) return;
        foreach (var visitor in All) visitor.Come(TimeService.GetCurrentTime());
    }

    void Come(long now)
    {
        if (ConditionService.Of(condition) is not { } row || !ConditionService.IsUnlocked(condition)) return;
        if (bought().finishTime > 0 && row.loop && bought().finishTime + row.cooldown <= now) bought().Reset();
        // one who leaves later came while the machine's clock was ahead
        if (bought().finishTime is > 0 and var leaves && leaves <= now + row.duration) return;
        bought().finishTime = now + row.duration;
        bought().Save();
    }
}

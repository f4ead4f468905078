namespace Lanternhold;

public sealed class PlayRewardPackConfig : PackConfig
{
    /// <summary>Seconds for which it lasts, if it does not stay.</summary>
    public float duration;
}

/// <summary>What makes the gifts for time played and the wheel give more: twice as much for good, all of today at once, a lucky hour.</summary>
public sealed class PlayRewardPacks() : PackFamily("PlayRewardPack", OfferType.PlayRewardPack, () => Catalogue, Player.Get<PlayerPlayRewardPack>)
{
    const int atOnce = 1, wheel = 2;

    static ShopOfferBase<PlayRewardPackConfig>? Catalogue => PackFamilies.Load<PlayRewardPackConfig>("PlayRewardPackCollection");
    static PlayerPlayRewardPack Had => Player.Get<PlayerPlayRewardPack>();

    /// <summary>Those for time played. Nobody gives a hand for a day that has nothing left.</summary>
    public IReadOnlyList<PackTemplateConfig> ForTimePlayed => [.. Packs.Where(pack => pack.id != wheel && GetWay(pack) != null && (pack.id != atOnce || GetRewards(pack).Length > 0))];

    /// <summary>The lucky hour. There is none while nobody knows the time.</summary>
    public PackTemplateConfig? Wheel => TimeService.IsKnown ? Packs.FirstOrDefault(pack => pack.id == wheel && GetWay(pack) != null) : null;

    /// <summary>Seconds of lucky hours that are left.</summary>
    public long WheelTimeLeft => TimeService.IsKnown ? Math.Max(0, Had.x2LuckyWheelEndTime - TimeService.GetCurrentTime()) : 0;
    public bool IsWheelDouble => WheelTimeLeft > 0;

    public override Reward[] GetRewards(PackTemplateConfig pack) => pack.id switch
    {
        atOnce => PlayRewardService.GetRest(),
        // another hour is added to the first
        wheel when IsWheelDouble => [],
        _ => pack.Rewards,
    };

    protected override void OnPurchased(PackTemplateConfig pack)
    {
        if (pack.id == atOnce) PlayRewardService.TakeRest();
        if (pack.id != wheel) return;
        // what an hour that is over has left behind
        if (!IsWheelDouble) MoneyService.SetOne(MoneyType.XLuckyWheelReward, 0);
        var duration = Catalogue!.dataGroups.First(row => row.config == pack).duration;
        Player.Change<PlayerPlayRewardPack>().x2LuckyWheelEndTime = TimeService.GetCurrentTime() + WheelTimeLeft + (long)duration;
    }
}

[Kept(DataPlayerType.PlayerPlayRewardPack)]
public sealed class PlayerPlayRewardPack : PlayerPackBase
{
    /// <summary>When the lucky hours of the wheel are over.</summary>
    public long x2LuckyWheelEndTime;
}

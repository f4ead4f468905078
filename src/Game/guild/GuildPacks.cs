using static Lanternhold.PurchaseType;

namespace Lanternhold;

public static partial class PackFamilies
{
    /// <summary>Things for the coins of the circle, and packs that make it stronger; these have windows of their own.</summary>
    public static readonly PackFamily
        GuildExchange = Of<PlayerShopExchangeGuild, PackGroupConfig>("ShopExchangeGuildsCollection", "shop_exchange_guild", OfferType.ShopExchangeGuild)
            .For(FeatureType.Guild).InNumbers().Counts(SubjectType.ExchangeShop).LockedBy(GuildPlace.WhyNot)
            .AnewIn(static () => GuildService.TimeToNextSeason).On("shelf_circle", ShopPage.Exchange),
        GuildBoss = Guild<PlayerGuildBossPack>("GuildBossPackPackCollection", "GuildBossPack", OfferType.GuildBossPack, week).Tells("PurchasedGuildBossPack", IAP).On("shelf_circle"),
        GuildExtend = new GuildExtendPacks().For(FeatureType.Guild).LockedBy(GuildPlace.WhyNot).Tells("PurchasedGuildExtendPack", IAP).On("shelf_circle"),
        GuildMember = Guild<PlayerGuildPrestigeMemberPack>("GuildPrestigeMemberPackPackCollection", "GuildPrestigeMemberPack", OfferType.GuildPrestigeMemberPack, month)
            .While(() => !GuildPlace.IsLeader).Tells("PurchasedGuildPrestigeMemberPack", IAP).On("shelf_circle"),
        GuildLeader = Guild<PlayerGuildTrustfulLeaderPack>("GuildTrustfulLeaderPackPackCollection", "GuildTrustfulLeaderPack", OfferType.GuildTrustfulLeaderPack, month)
            .While(() => GuildPlace.IsLeader).Tells("PurchasedGuildTrustfulLeaderPack", IAP).On("shelf_circle");

    static PackFamily Guild<TBought>(string collection, string source, OfferType offer, long duration) where TBought : PlayerLastingPack =>
        Lasting<TBought, GuildPackConfig>(collection, source, offer, _ => duration).For(FeatureType.Guild).LockedBy(GuildPlace.WhyNot);
}

/// <summary>What makes a whole circle greater for good. Any member may bring it; another circle of the player needs it anew.</summary>
public sealed class GuildExtendPacks()
    : PackFamily("GuildExtendPack", OfferType.GuildExtendPack, () => PackFamilies.Load<GuildPackConfig>("GuildExtendPackCollection"), Player.Get<PlayerGuildExtendPack>)
{
    public const string Report = "buy_guild_extend_pack";

    protected override bool IsOwned(PackTemplateConfig pack) => GuildPlace.IsPremium || KeptCalls.IsOpen(static call => call.procedure == Report);
}

[Kept(DataPlayerType.PlayerShopExchangeGuild)]
public sealed class PlayerShopExchangeGuild : PlayerPackBase
{
    /// <summary>The season of the boss in which things were bought.</summary>
    [Key("6")] public string currentSeason = "";

    /// <summary>All of the stall can be had again with each season.</summary>
    public void BeginSeason(string season)
    {
        if (season == "" || season == currentSeason) return;
        currentSeason = season;
        Reset();
    }
}

[Kept(DataPlayerType.PlayerGuildBossPackPack)] public sealed class PlayerGuildBossPack : PlayerLastingPack;

[Kept(DataPlayerType.PlayerGuildExtendPackPack)]
public sealed class PlayerGuildExtendPack : PlayerPackBase
{
    /// <summary>The Lampbearer was told once of what makes his circle greater.</summary>
    [Key("isAutoShowed")] public bool isAutoShowed;
}

[Kept(DataPlayerType.PlayerGuildPrestigeMemberPackPack)] public sealed class PlayerGuildPrestigeMemberPack : PlayerLastingPack;
[Kept(DataPlayerType.PlayerGuildTrustfulLeaderPackPack)] public sealed class PlayerGuildTrustfulLeaderPack : PlayerLastingPack;

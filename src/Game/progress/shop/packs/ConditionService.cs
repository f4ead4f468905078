namespace Lanternhold;

/// <summary>What opens an offer.</summary>
public enum ConditionType { PassedStageX = 0, LoginXDay = 1, WatchXAds = 2, LoseX = 3, GachaXCard = 4, OwnedXCard = 5 }

/// <summary>From when on there is an offer and, if it comes and goes, for how long.</summary>
[Content("Collection/shop/shop_condition_offer")]
public sealed class ConditionOfferCollection { public ConditionOfferConfig[] dataGroups = []; }

public sealed class ConditionOfferConfig
{
    public OfferType packType;
    public ConditionType conditionType;
    /// <summary>The stage, or the number of days or films; -1 switches the offer off.</summary>
    public int mileStone;
    /// <summary>Seconds that it stays, and until it comes again if it does.</summary>
    public long duration, cooldown;
    public bool loop;
}

/// <summary>Tells whether an offer is there for this player now.</summary>
public static class ConditionService
{
    /// <summary>The conditions of an offer. One without a row is never there.</summary>
    public static ConditionOfferConfig? Of(OfferType offer) => Array.Find(Assets.Load<ConditionOfferCollection>()?.dataGroups ?? [], row => row.packType == offer);

    /// <summary>The player has come so far that he may have it.</summary>
    public static bool IsUnlocked(OfferType offer) => Of(offer) is { mileStone: not -1 } row && row.conditionType switch
    {
        ConditionType.PassedStageX => WorldMapService.GetStageMaxReached() >= row.mileStone,
        ConditionType.LoginXDay => Player.Get<PlayerTime>().GetDayLogin() >= row.mileStone,
        ConditionType.WatchXAds => Player.Get<PlayerCountItemAds>().GetNumber(AdsService.film) >= row.mileStone,
        // whoever counts these says himself when the offer begins
        _ => true,
    };
}

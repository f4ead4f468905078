namespace Lanternhold;

/// <summary>How far the player is with the gifts for stars.</summary>
[Kept(DataPlayerType.PlayerCardCollectionReward)]
public sealed class PlayerCardCollectionReward : PlayerRecord
{
    /// <summary>For how many stars he took the last gift of each rarity.</summary>
    [Key("1")] public Dictionary<Rarity, int> dicCurrentLevelClaim = [];
}

/// <summary>The next gift for the stars on all cards of a rarity.</summary>
public sealed record CardMilestone(Rarity Rarity, int Stars, int Needed, Reward[] Rewards, bool IsTaken)
{
    public bool CanTake => !IsTaken && Stars >= Needed;
    public float Progress => Math.Min(1, (float)Stars / Needed);
}

/// <summary>Gifts for the stars that the player's cards have together, rarity by rarity.</summary>
public static class CardCollectionRewardService
{
    const string source = "card_collection";

    static PlayerCardCollectionReward Taken => Player.Get<PlayerCardCollectionReward>();

    /// <summary>The stars on all cards of a rarity.</summary>
    public static int CountStars(Rarity rarity) => CardService.GetAllItem().Where(card => CardService.GetCardRarity(card.id) == rarity).Sum(card => card.star);

    /// <summary>What comes next; nothing for a rarity without gifts.</summary>
    public static CardMilestone? GetNext(Rarity rarity)
    {
        var claimed = Taken.dicCurrentLevelClaim.GetValueOrDefault(rarity);
        if (Assets.Load<CardCollectionRewardCommon>()!.GetCardCollectionRewardSubConfig(rarity, claimed) is not { } gift) return null;
        return new(rarity, CountStars(rarity), gift.levelUnlock, gift.rewards, claimed >= gift.levelUnlock);
    }

    public static IEnumerable<CardMilestone> GetAllNext() => Enum.GetValues<Rarity>().Select(GetNext).OfType<CardMilestone>();

    /// <summary>Those that the player can take.</summary>
    public static int CountNews() => GetAllNext().Count(static next => next.CanTake);

    public static void ClaimAll()
    {
        foreach (var rarity in Enum.GetValues<Rarity>()) while (ClaimCardCollectionReward(rarity)) { }
    }

    /// <summary>Takes the next gift of a rarity; false when it is not reached yet.</summary>
    public static bool ClaimCardCollectionReward(Rarity rarity)
    {
        if (GetNext(rarity) is not { CanTake: true } gift) return false;
        Player.Change<PlayerCardCollectionReward>().dicCurrentLevelClaim[rarity] = gift.Needed;
        RewardsService.RecieveManyRewards(gift.Rewards.Select(static reward => reward.GetCopy()), PurchaseType.Free, source, source);
        return true;
    }
}

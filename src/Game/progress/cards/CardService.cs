namespace Lanternhold;

/// <summary>The cards that there are, those that the player has, and how they grow.</summary>
public static partial class CardService
{
    static PlayerCard playerCard => Player.Get<PlayerCard>();
    static CardCollection cardCollection => Assets.Load<CardCollection>()!;

    public static IReadOnlyList<CardInfoConfig> GetAllCard() => cardCollection.dataGroups;
    public static CardResource? GetCard(int id) => playerCard.GetItem(id);
    public static IReadOnlyList<CardResource> GetAllItem() => playerCard.dataList;
    public static CardInfoConfig? GetCardInfo(int id) => cardCollection.GetCardInfo(id);
    public static Rarity GetCardRarity(int id) => GetCardInfo(id)?.rarity ?? Rarity.Common;

    // ---- how they grow

    public static int GetLevelMax(int id) => GetCardInfo(id)?.starMax ?? 1;
    public static int GetNumberFragmentToUpgrade(int id) => GetCardInfo(id)?.fragmentStar ?? 1;
    public static bool IsMax(CardResource card) => card.star >= GetLevelMax(card.id);
    public static bool CanUpgrade(CardResource card) => !IsMax(card) && card.number >= GetNumberFragmentToUpgrade(card.id);
    public static int CountUpgrades() => GetAllItem().Count(CanUpgrade);

    /// <summary>What all cards together are worth as power.</summary>
    public static float GetPetPower() => GetAllItem().Sum(card => card.star * (GetCardInfo(card.id) is { } info ? Assets.Load<CardConvertStatCollection>()?.GetValueRarityConvert(info.rarity) ?? 0 : 0));

    public static bool UpgradeCard(CardResource card)
    {
        if (!CanUpgrade(card)) return false;
        AddStar(card);
        PublisherService.NotifyListener(SubjectType.UpgradeCard);
        EventManager.Emit(EventName.CardInventory.UpgradeCardSuccess, card.id);
        return true;
    }

    /// <summary>All stars that all cards can get, and how many that were.</summary>
    public static int UpgradeAllCard()
    {
        var stars = 0;
        foreach (var card in GetAllItem())
            for (; CanUpgrade(card); stars++) AddStar(card);
        if (stars == 0) return 0;
        PublisherService.NotifyListener(SubjectType.UpgradeCard, stars);
        EventManager.Emit(EventName.CardInventory.UpgradeAllCardSuccess);
        return stars;
    }

    static void AddStar(CardResource card)
    {
        card.number -= GetNumberFragmentToUpgrade(card.id);
        card.star++;
        playerCard.Save();
        Exchange(card);
        PublisherService.NotifyListener(SubjectType.UpgradeCardReachLevel, 1, QuestLocation.All, card.star);
    }

    // ---- what is too much

    /// <summary>How many more fragments a card can use. One with all its stars keeps the price of one more.</summary>
    static float GetRoom(CardResource card) => IsMax(card) ? GetNumberFragmentToUpgrade(card.id) - card.number : float.MaxValue;

    static Reward? GetWorth(int id, float fragments)
    {
        if (GetCardInfo(id) is not { } info || Assets.Load<CardConvertCurrencyCollection>()?.GetRewardValueConvert(info.rarity) is not { } worth) return null;
        worth.resNumber *= fragments;
        return worth;
    }

    /// <summary>What somebody gets in place of cards that he has no use for, with those that he still has; nothing when he can use them all.</summary>
    internal static Reward[]? CheckCardRedundant(Reward reward)
    {
        if (GetCard(reward.resId) is not { } card || Math.Max(0, GetRoom(card)) is var room && room >= reward.resNumber) return null;
        if (GetWorth(card.id, reward.resNumber - room) is not { } worth) return null;
        var rest = reward.GetCopy();
        rest.resNumber = room;
        return room > 0 ? [rest, worth] : [worth];
    }

    /// <summary>The last star makes all that is left of a card a currency.</summary>
    internal static void Exchange(CardResource card)
    {
        if (GetRoom(card) is not (< 0 and var room) || GetWorth(card.id, -room) is not { } worth) return;
        card.number += room;
        playerCard.Save();
        RewardsService.RecieveReward(worth, source: "shop_exchange_card", isShowReward: false);
        Notice.Tell(string.Format(Text("surplus"), GetNameLocalize(card.id), worth.resNumber));
    }

    // ---- what they are called

    const string grown = "#2A5F1E";

    static string Text(string key) => Texts.Get("card", key);
    public static string GetIconResourcePath(int id) => $"Graphics/IconCards/{id}";
    public static string GetNameLocalize(int id) => Texts.Get("item", $"item_name_{id}");

    /// <summary>What a card does now and, where it can still grow, with its next star.</summary>
    public static string GetDescriptionLocalize(int id) => GetCard(id) is { } card ? GetStatDesTxt(id, card.star, !IsMax(card)) : GetStatDesTxt(id, 1);

    /// <summary>"The hero deals 6% more damage."; with the next star "6 → 7.5%".</summary>
    public static string GetStatDesTxt(int id, int star, bool withNext = false)
    {
        if (GetCardInfo(id)?.data is not { } data) return "";
        var (now, next) = (data.At(star), data.At(withNext ? star + 1 : star));
        object[] shown = [.. now.Select((value, place) => U.FormatValue(value, data.Types[place]) + (value == next[place] ? "" : $"\u00a0<color={grown}>→\u00a0{U.FormatValue(next[place], data.Types[place])}</color>"))];
        return Texts.Get("item", $"item_des_{id}", shown);
    }
}

using System.Globalization;

namespace Lanternhold;

/// <summary>The cards that there are, those that the player has, and how they grow.</summary>
public static class CardService
{
    static PlayerCard playerCard => Player.Get<PlayerCard>();
    static CardCollection cardCollection => Assets.Load<CardCollection>()!;

    public static IReadOnlyList<CardInfoConfig> GetAllCard() => cardCollection.dataGroups;
    public static CardResource? GetCard(int id) => playerCard.GetItem(id);
    public static IReadOnlyList<CardResource> GetAllItem() => playerCard.dataList;
    public static CardInfoConfig? GetCardInfo(int id) => cardCollection.GetCardInfo(id);

    // ---- how they grow

    static CardGrowth GrowthOf(int id) => cardCollection.Of(GetCardInfo(id)?.rarity ?? Rarity.Common);
    public static int GetLevelMax(int id) => GrowthOf(id).starMax;
    public static int GetNumberFragmentToUpgrade(int id) => GrowthOf(id).fragmentStar;
    public static bool IsMax(CardResource card) => card.star >= GetLevelMax(card.id);
    public static bool CanUpgrade(CardResource card) => !IsMax(card) && card.number >= GetNumberFragmentToUpgrade(card.id);
    public static int CountUpgrades() => GetAllItem().Count(CanUpgrade);

    /// <summary>What all cards together are worth as power.</summary>
    public static float GetPetPower() => GetAllItem().Sum(card => card.star * (GetCardInfo(card.id) is { } info ? Assets.Load<CardConvertStatCollection>()?.GetValueRarityConvert(info.rarity) ?? 0 : 0));

    public static bool UpgradeCard(CardResource card)
    {
        if (!CanUpgrade(card)) return false;
        card.number -= GetNumberFragmentToUpgrade(card.id);
        card.star++;
        playerCard.Save();
        PublisherService.NotifyListener(SubjectType.UpgradeCard);
        PublisherService.NotifyListener(SubjectType.UpgradeCardReachLevel, 1, QuestLocation.All, card.star);
        return true;
    }

    // ---- what they are called

    const string grown = "#2A5F1E";

    static string Text(string key) => Texts.Get("card", key);
    public static string GetNameLocalize(int id) => Texts.Get("item", $"item_name_{id}");
    /// <summary>What a card does now and, where it can still grow, with its next star.</summary>
    public static string GetDescriptionLocalize(int id) => GetCard(id) is { } card ? GetStatDesTxt(id, card.star, !IsMax(card)) : GetStatDesTxt(id, 1);

    /// <summary>"Hero: +4 % attack, +2 % speed", for all whom it helps or hinders; with the next star "+4 » 5 %".</summary>
    public static string GetStatDesTxt(int id, int star, bool withNext = false) =>
        string.Join(". ", (GetCardInfo(id)?.buffs ?? []).GroupBy(buff => buff.target)
            .Select(group => $"{Text($"whom_{group.Key}")}: {string.Join(", ", group.Select(buff => $"{Value(buff, star)}{(withNext ? $" <color={grown}>» {Value(buff, star + 1)}</color>" : "")} {Text($"stat_{buff.statType}")}"))}"));

    static string Value(CardBuffDelivery buff, int star)
    {
        var value = buff.At(star);
        var isPart = buff.statModType == RPGStatModType.BasePercent || buff.statType is RPGStatType.CritChance or RPGStatType.CritDamage;
        return isPart ? (value * 100).ToString("+0.#;−0.#", CultureInfo.InvariantCulture) + " %" : value.ToString("+0.#;−0.#", CultureInfo.InvariantCulture);
    }
}

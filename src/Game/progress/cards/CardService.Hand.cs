namespace Lanternhold;

/// <summary>
/// The player's hand. It has places, numbered from 0: the campaign opens them, and the errands' fund lends one more. All of his cards act in every
/// battle; those in his hand are what errands ask for, and what others see of him.
/// </summary>
public static partial class CardService
{
    static CardSlotCollection cardSlotCollection => Assets.Load<CardSlotCollection>()!;

    /// <summary>Somebody looks at it: there are neighbours. Before, the player has nothing to do with it.</summary>
    public static bool IsHandSeen => FeatureService.IsUnlockFeature(FeatureType.Guild);

    /// <summary>Until then the best cards are in it by themselves, so that errands count them. Of equal ones those that are in it already stay.</summary>
    public static void FillHand()
    {
        if (IsHandSeen) return;
        var best = GetAllItem().OrderByDescending(static card => GetCardRarity(card.id)).Take(GetCountMax() + 1).ToList();
        if (best.Exists(static card => !card.isEquipInventory)) SetHand(best.Select(static (card, place) => new KeyValuePair<int, int>(place, card.id)));
    }

    /// <summary>He has the place that the errands' fund lends: the last of the open ones.</summary>
    public static bool IsPurchasedSlot => MoneyService.GetMoney(MoneyType.PremiumCardSlot).number > 0;

    /// <summary>The number of the last open place.</summary>
    public static int GetCountMax() => cardSlotCollection.GetCardSlotConfig(playerCard.unlockEquipmentCount).slotOpen + (IsPurchasedSlot ? 1 : 0);

    /// <summary>As many places a hand can have, with the one that is lent.</summary>
    public static int MostSlots => cardSlotCollection.dataGroups[^1].slotOpen + 2;

    /// <summary>The stages that open the places which the campaign opens, and which are still to be won.</summary>
    public static IReadOnlyList<int> GetClosedSlots() => [.. cardSlotCollection.dataGroups.Where(row => row.count > playerCard.unlockEquipmentCount).Select(row => row.mileStone)];

    public static IReadOnlyDictionary<int, int> GetCardEquipDictionary() => playerCard.cardEquips;
    public static IEnumerable<CardResource> GetAllEquips() => playerCard.cardEquips.Values.Select(id => GetCard(id)!);

    /// <summary>The first place that is free; nothing when all are taken.</summary>
    public static int? GetIndex() => Enumerable.Range(0, GetCountMax() + 1).Where(place => !playerCard.cardEquips.ContainsKey(place)).Select(static place => (int?)place).FirstOrDefault();

    /// <summary>Takes a card into the hand. The one that was in that place leaves it.</summary>
    public static bool Equip(int index, int cardId)
    {
        if (index < 0 || index > GetCountMax() || GetCard(cardId) is not { isEquipInventory: false }) return false;
        SetHand([.. playerCard.cardEquips.Where(place => place.Key != index), new(index, cardId)]);
        EventManager.Emit(EventName.CardInventory.EquipCard, cardId);
        return true;
    }

    public static bool UnEquip(int cardId)
    {
        if (GetCard(cardId) is not { isEquipInventory: true }) return false;
        playerCard.SetHand(playerCard.cardEquips.Where(place => place.Value != cardId));
        EventManager.Emit(EventName.CardInventory.UnEquipCard, cardId);
        return true;
    }

    /// <summary>Takes up a hand. Cards that the player does not have stay out of it, and so do those of places that are closed by now.</summary>
    internal static void SetHand(IEnumerable<KeyValuePair<int, int>> hand)
    {
        playerCard.SetHand(hand.Where(static place => place.Key <= GetCountMax()));
        CheckAllCardEquip();
    }

    /// <summary>Tells the errands, for each rarity in the hand, how many of its cards have that or a better one.</summary>
    static void CheckAllCardEquip()
    {
        var rarities = GetAllEquips().Select(card => (int)GetCardRarity(card.id)).ToList();
        foreach (var rarity in rarities.Distinct())
            PublisherService.NotifyListener(SubjectType.AllCardEquipReachRarity, 1, QuestLocation.All, rarities.Count(other => other >= rarity), rarity);
    }

    /// <summary>Opens the places that the campaign has opened by now, and takes back cards from one that was only lent.</summary>
    public static void CheckOpenSlots()
    {
        var reached = WorldMapService.StageDifficultyOriginId(WorldMapService.GetStageMaxReached());
        if (cardSlotCollection.dataGroups.LastOrDefault(row => reached >= row.mileStone)?.count is { } count && count != playerCard.unlockEquipmentCount)
        {
            Player.Change<PlayerCard>().unlockEquipmentCount = count;
            EventManager.Emit(EventName.CardInventory.AddSlotCard);
        }
        if (playerCard.cardEquips.Keys.Any(place => place > GetCountMax())) playerCard.SetHand(playerCard.cardEquips.Where(static place => place.Key <= GetCountMax()));
    }

    /// <summary>The hand as one text for others to see: place, card, level and stars of each, "0-50012-0-3,2-50104-0-1".</summary>
    public static string GetCardEquipCode() => string.Join(',', playerCard.cardEquips.Select(place => $"{place.Key}-{place.Value}-0-{GetCard(place.Value)!.star}"));
}

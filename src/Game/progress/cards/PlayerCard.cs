namespace Lanternhold;

/// <summary>A card of the player. Its number is that of the fragments that are left for the next star.</summary>
public sealed class CardResource : Resource
{
    /// <summary>It is in the player's hand.</summary>
    [Key("6")] public bool isEquipInventory;

    /// <summary>1 from the first fragment on.</summary>
    [Key("7"), Range(1, 1000)] public int star = 1;

    /// <summary>All fragments that ever came.</summary>
    [Key("8")] public float count;

    public CardResource() => type = ResourceType.Card;
}

/// <summary>The player's cards. All of them help in every battle.</summary>
[Kept(DataPlayerType.PlayerCard)]
public sealed class PlayerCard : PlayerRecord
{
    /// <summary>Those in his hand come first.</summary>
    [Key("0")] public List<CardResource> dataList = [];

    /// <summary>How many different cards ever came.</summary>
    [Key("1"), Range(0, 1000)] public int inventoryIdMax;

    /// <summary>The hand: a card for each of its places, from 0.</summary>
    [Key("2")] public Dictionary<int, int> cardEquips = [];

    /// <summary>The step that the places of the hand have reached.</summary>
    [Key("3"), Range(0, 1000)] public int unlockEquipmentCount;

    public override void OnLoad()
    {
        PayStarsAnew();
        MarkHand();
    }

    /// <summary>
    /// Stars had other prices once, and nobody counted the cards. What was paid for them comes back, and they are paid anew: nobody has fewer
    /// stars than before, unless his card has fewer now.
    /// </summary>
    void PayStarsAnew()
    {
        if (inventoryIdMax > 0) return;
        inventoryIdMax = dataList.Count;
        foreach (var card in dataList)
        {
            card.star = Math.Min(card.star, CardService.GetLevelMax(card.id));
            card.number = Math.Max(0, card.count - (card.star - 1) * CardService.GetNumberFragmentToUpgrade(card.id));
        }
    }

    public override void OnBegin()
    {
        ResourceInfo.SetOwner(ResourceType.Card, CardService.GetNameLocalize, static id => CardService.GetStatDesTxt(id, CardService.GetCard(id)?.star ?? 1),
            card => Notice.Open(ModalKey.CardInfo, new CardInfoProperty(card.id)));
        ResourceInfo.SetStep(ResourceType.Card, static _ => Texts.Get("card", "drawn_normal_1"));
        RewardsService.SetOwner(ResourceType.Card, (reward, count) => AddCard(reward.resId, count), exists: id => CardService.GetCardInfo(id) != null, turn: CardService.CheckCardRedundant);
    }

    public CardResource? GetItem(int id) => dataList.Find(card => card.id == id);

    public void AddCard(int id, int fragments)
    {
        if (fragments < 1) return;
        if (GetItem(id) is not { } card)
        {
            dataList.Add(card = new() { id = id });
            inventoryIdMax++;
            PublisherService.NotifyListener(SubjectType.OwnedCardReachRarity, 1, QuestLocation.All, (int)CardService.GetCardRarity(id));
        }
        card.number += fragments;
        card.count += fragments;
        Save();
    }

    /// <summary>Another hand; cards that the player does not have, and the second of two that are alike, stay out of it.</summary>
    public void SetHand(IEnumerable<KeyValuePair<int, int>> hand)
    {
        cardEquips = new(hand);
        MarkHand();
        Save();
    }

    void MarkHand()
    {
        cardEquips = cardEquips.Where(place => GetItem(place.Value) != null).OrderBy(place => place.Key).DistinctBy(place => place.Value).ToDictionary();
        foreach (var card in dataList) card.isEquipInventory = cardEquips.ContainsValue(card.id);
        dataList = [.. dataList.OrderByDescending(card => card.isEquipInventory)];
    }
}

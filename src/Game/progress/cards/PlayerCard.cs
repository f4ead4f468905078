namespace Lanternhold;

/// <summary>A card of the player. Its number is that of the fragments that are left for the next star.</summary>
public sealed class CardResource : Resource
{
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
    [Key("0")] public List<CardResource> dataList = [];

    public override void OnBegin()
    {
        ResourceInfo.SetOwner(ResourceType.Card, CardService.GetNameLocalize, CardService.GetDescriptionLocalize);
        RewardsService.SetOwner(ResourceType.Card, (reward, count) => AddCard(reward.resId, count), exists: id => CardService.GetCardInfo(id) != null);
    }

    public CardResource? GetItem(int id) => dataList.Find(card => card.id == id);

    public void AddCard(int id, int fragments)
    {
        if (fragments < 1) return;
        if (GetItem(id) is not { } card)
        {
            dataList.Add(card = new() { id = id });
            PublisherService.NotifyListener(SubjectType.OwnedCardReachRarity, 1, QuestLocation.All, (int)(CardService.GetCardInfo(id)?.rarity ?? Rarity.Common));
        }
        card.number += fragments;
        card.count += fragments;
        Save();
    }
}

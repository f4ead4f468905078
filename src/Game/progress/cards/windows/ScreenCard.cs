namespace Lanternhold;

/// <summary>The player's cards, the whole collection with its gifts, and the draws that bring more.</summary>
public sealed class ScreenCard : ModalCommon
{
    const int mine = 0, collection = 1, draws = 2;

    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public CardList cards = null!, all = null!;
    /// <summary>The gift that is nearest, of all rarities.</summary>
    [Field(Required = true)] public CardCollectionQuestView next = null!;
    [Field(Required = true)] public ScrollerCardEquipView hand = null!;
    [Field(Required = true)] public CardHelps helps = null!;
    [Field(Required = true)] public Text count = null!;
    [Field(Required = true)] public Element nothing = null!;
    [Field(Required = true)] public Button upgradeAll = null!, first = null!;

    /// <summary>Cards keep their places while somebody lets them grow; new ones, and another page, have them sorted anew.</summary>
    int sorted = -1;

    protected override void OnPrepareSet()
    {
        CardService.CheckOpenSlots();
        CardService.FillHand();
        tabs.defaultTab = TabHelper.Beginning(Waiting);
        UpdateOn(EventName.CardInventory.UpgradeCardSuccess, EventName.CardInventory.UpgradeAllCardSuccess, EventName.CardInventory.EquipCard, EventName.CardInventory.UnEquipCard,
            EventName.CardInventory.AddSlotCard, EventName.CardSet.EquipSet, EventName.Shop.PackPurchased, EventName.Resources.UpdateResource, EventName.Shop.GachaCard);
        upgradeAll.Clicked = () => HeroStatViewService.ChangeStatAndNotifyPower(() =>
        {
            if (CardService.UpgradeAllCard() is > 0 and var stars) UILoader.ShowNotificationWithIcon(Texts.Get("card", "all_card_upgrade_successful", stars), "star");
        });
        first.Clicked = () => tabs.UpdateView(draws);
        tabs.Changed = _ =>
        {
            sorted = -1;
            UpdateView();
        };
    }

    static int[] Waiting => [CardService.CountUpgrades(), CardCollectionRewardService.CountNews(), GachaService.Of(GachaMode.Card).CountWaiting()];

    /// <summary>Leads to the page with the draws.</summary>
    public static async Task ShowDraws()
    {
        if (!UILoader.IsCurrentModal(ModalKey.Card)) await UILoader.ShowModal(ModalKey.Card);
        (UILoader.TopModal as ScreenCard)?.tabs.UpdateView(draws);
    }

    protected override void UpdateView()
    {
        var (isNew, owned) = (sorted != CardService.GetAllItem().Count, CardService.GetAllItem());
        sorted = owned.Count;
        tabs.Call(Waiting);
        if (tabs.current == mine) ShowMine(owned, isNew);
        else if (tabs.current == collection) ShowAll(isNew);
    }

    void ShowMine(IReadOnlyList<CardResource> owned, bool isNew)
    {
        if (isNew)
            cards.Show([new([.. owned.OrderByDescending(CardService.CanUpgrade).ThenByDescending(card => CardService.GetCardRarity(card.id)).ThenByDescending(card => card.star)
                .ThenBy(card => card.id).Select(card => card.id)])]);
        else cards.Reload();
        next.Object.SetActive(owned.Count > 0);
        next.SetData(CardCollectionRewardService.GetAllNext().Where(static gift => !gift.IsTaken).MaxBy(static gift => gift.Progress)?.Rarity ?? Rarity.Divine);
        hand.Object.SetActive(CardService.IsHandSeen);
        helps.Object.SetActive(!CardService.IsHandSeen && owned.Count > 0);
        if (CardService.IsHandSeen) hand.SetData(); else helps.SetData(owned);
        nothing.Object.SetActive(owned.Count == 0);
        count.text = Texts.Get("card", "count", owned.Count, CardService.GetAllCard().Count);
        upgradeAll.Object.SetActive(CardService.CountUpgrades() > 0);
        count.Object.SetActive(!upgradeAll.Object.ActiveSelf);
    }

    /// <summary>The best above; of each rarity first those that the player has.</summary>
    void ShowAll(bool isNew)
    {
        if (!isNew) { all.Reload(); return; }
        var byRarity = CardService.GetAllCard().OrderByDescending(card => CardService.GetCard(card.id) != null).ToLookup(card => card.rarity, card => card.id);
        all.Show([.. Enum.GetValues<Rarity>().Reverse().Select(rarity => new CardPart([.. byRarity[rarity]], CardCollectionRewardService.GetNext(rarity)))]);
    }
}

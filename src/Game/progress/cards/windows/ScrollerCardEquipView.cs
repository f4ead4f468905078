namespace Lanternhold;

/// <summary>The player's hand: all of its places, also those that are still to come. The template is "Prefabs/card_hand".</summary>
public sealed class ScrollerCardEquipView : Panel
{
    [Field(Required = true)] public Element slots = null!, sets = null!;

    /// <summary>A card that looks for a place: a press on one gives it to that card. Nothing for a hand that is only looked at.</summary>
    public void SetData(Action<int>? give = null)
    {
        // in the middle of a choice nobody changes the hand
        sets.Object.SetActive(give == null);
        if (give == null) sets.Fill<CardSetView, int>("Prefabs/card_set", [.. Enumerable.Range(1, CardSetService.Count)], static (view, setId) => view.SetData(setId));
        var open = Enumerable.Range(0, CardService.GetCountMax() + 1).Select(place => new CardSlot(place));
        var closed = CardService.GetClosedSlots().Select(static stage => new CardSlot(-1, stage));
        slots.Fill<CardEquipmentView, CardSlot>("Prefabs/card_slot", [.. open, .. closed, .. CardService.IsPurchasedSlot ? (CardSlot[])[] : [new(-1)]], (view, slot) => view.SetData(slot, give));
    }
}

/// <summary>A place of the hand: open, or closed until a stage is won, or else lent by the errands' fund.</summary>
public readonly record struct CardSlot(int Place, int Stage = 0);

/// <summary>A place of the hand with its card. A press on a closed one says what opens it.</summary>
public sealed class CardEquipmentView : Button
{
    const string fund = "screen_quest_growth_fund";

    [Field(Required = true)] public Image drawing = null!, star = null!, sign = null!;
    [Field(Required = true)] public Text stars = null!;

    public void SetData(CardSlot slot, Action<int>? give)
    {
        var isOpen = slot.Place >= 0;
        var card = CardService.GetCardEquipDictionary().TryGetValue(slot.Place, out var id) ? CardService.GetCard(id) : null;
        Show(card);
        sign.Object.SetActive(card == null);
        (sign.picture, sign.faded) = (isOpen ? "plus" : slot.Stage > 0 ? "lock" : "clipboard", isOpen);
        if (card == null && slot.Stage > 0) stars.text = WorldMapService.GetFullLocalizeWithoutDiff(slot.Stage);
        IsRinged = give != null && isOpen;
        Clicked = () =>
        {
            if (slot.Stage > 0) UILoader.ShowNotificationWithIcon(Texts.Get("inventory", "passed_stage_to_unlock", WorldMapService.MapId(slot.Stage), U.GetStageId(WorldMapService.StageDifficultyOriginId(slot.Stage))), "lock");
            else if (!isOpen) UILoader.ShowModal(fund).Forget("The fund that lends a place");
            else if (give != null) give(slot.Place);
            else if (card != null) ScreenCardUpgrade.Show(id);
            else UILoader.ShowNotification("card", "hand_empty");
        };
    }

    /// <summary>A place in another player's hand. A press tells what his card does.</summary>
    public void SetOther(CardResource? card)
    {
        Show(card);
        sign.Object.SetActive(false);
        Clicked = card == null ? null : () => UILoader.ShowModal(ModalKey.CardInfo, new CardInfoProperty(card.id, card.star)).Forget("A card of another player");
    }

    void Show(CardResource? card)
    {
        (picture, colours) = card == null ? ("slot-empty", "") : ("card", IconView.FrameColours((int)CardService.GetCardRarity(card.id)));
        drawing.Object.SetActive(card != null);
        if (card != null) drawing.picture = CardService.GetIconResourcePath(card.id);
        star.Object.SetActive(card != null);
        stars.text = $"{card?.star}";
    }
}

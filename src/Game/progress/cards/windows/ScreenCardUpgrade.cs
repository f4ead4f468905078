namespace Lanternhold;

public sealed record CardUpgradeProperties(int id) : IModalProperty;

/// <summary>A card by itself: what it does and will do, its next star, and its way into the hand or out of it.</summary>
public sealed class ScreenCardUpgrade : ModalGeneric<CardUpgradeProperties>
{
    [Field(Required = true)] public Button card = null!, take = null!, grow = null!, draw = null!;
    [Field(Required = true)] public Image drawing = null!, star = null!, crest = null!;
    [Field(Required = true)] public Text title = null!, effect = null!, stars = null!, rarity = null!, full = null!;
    [Field(Required = true)] public Panel tag = null!;
    [Field(Required = true)] public Bar progress = null!;
    /// <summary>Shown while the card looks for a place in a full hand.</summary>
    [Field(Required = true)] public ScrollerCardEquipView hand = null!;
    [Field(Required = true)] public Element facts = null!;

    int Id => Property.id;
    bool makesRoom;

    public static void Show(int id) => UILoader.ShowModal(ModalKey.CardUpgrade, new CardUpgradeProperties(id)).Forget("A card");

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.CardInventory.UpgradeCardSuccess, EventName.CardInventory.EquipCard, EventName.CardInventory.UnEquipCard, EventName.Resources.UpdateResource);
        grow.Clicked = Grow;
        take.Clicked = Take;
        draw.Clicked = () => GoDraw().Forget("The way to new cards");
    }

    protected override void OnPropertySet() => UpdateView();

    void Grow()
    {
        if (CardService.GetCard(Id) is not { } owned) return;
        if (CardService.CanUpgrade(owned))
        {
            CardGrowth.Grow(Id);
            card.Object.Swell(1.1f, .35f).On(Clock.Unscaled);
        }
        else if (!CardService.IsMax(owned))
            UILoader.ShowNotification("common", "need_number_fragment_to_upgrade", CardService.GetNumberFragmentToUpgrade(Id) - owned.number);
    }

    void Take()
    {
        if (makesRoom) makesRoom = false;
        else if (CardService.GetCard(Id) is { isEquipInventory: true })
        {
            CardService.UnEquip(Id);
            OnPressPop().Forget("A card that stays here");
        }
        else if (CardService.GetIndex() is { } place) PutInto(place);
        else makesRoom = true;
        UpdateView();
    }

    void PutInto(int place)
    {
        CardService.Equip(place, Id);
        OnPressPop().Forget("A card that comes along");
    }

    async Task GoDraw()
    {
        await OnPressPop();
        await ScreenCard.ShowDraws();
    }

    protected override void UpdateView()
    {
        var (owned, kind) = (CardService.GetCard(Id), (int)CardService.GetCardRarity(Id));
        card.colours = owned == null ? "main=slate,trim=grey" : IconView.FrameColours(kind);
        (drawing.picture, drawing.faded) = (CardService.GetIconResourcePath(Id), owned == null);
        IconView.Crown(crest, kind);
        (title.text, effect.text) = (CardService.GetNameLocalize(Id), CardService.GetDescriptionLocalize(Id));
        (tag.colours, rarity.text) = (IconView.FrameColours(kind), Texts.Get("rarity", $"rarity_{kind}"));
        star.Object.SetActive(owned != null);
        stars.text = owned == null ? "" : $"{owned.star}/{CardService.GetLevelMax(Id)}";
        progress.Object.SetActive(owned != null);
        CardGrowth.Show(progress, owned);

        var (isIn, isMax, canGrow) = (owned is { isEquipInventory: true }, owned != null && CardService.IsMax(owned), owned != null && CardService.CanUpgrade(owned));
        makesRoom &= !isIn;
        take.Object.SetActive(owned != null && CardService.IsHandSeen);
        take.text = Texts.Get("card", makesRoom ? "hand_keep" : isIn ? "hand_out" : "hand_in");
        grow.Object.SetActive(owned != null && !isMax);
        grow.colours = canGrow ? "main=green" : "main=grey";
        draw.Object.SetActive(!isMax && !canGrow);

        facts.Object.SetActive(!makesRoom);
        full.Object.SetActive(makesRoom);
        hand.Object.SetActive(makesRoom);
        if (makesRoom) hand.SetData(PutInto);
    }
}

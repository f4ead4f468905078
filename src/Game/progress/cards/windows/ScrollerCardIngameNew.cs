namespace Lanternhold;

/// <summary>In a battle that waits: all cards that act in it, those of the hand first, and what each of them does.</summary>
public sealed class ScrollerCardIngameNew : ModalCommon
{
    static readonly RowKind row = new(176, static parent => Assets.Load<Template>("Prefabs/card_row")!.Create(parent));

    [Field(Required = true)] public ListView list = null!;
    [Field(Required = true)] public Element nothing = null!;

    protected override void OnPrepareSet()
    {
        var cards = CardService.GetAllItem();
        nothing.Object.SetActive(cards.Count == 0);
        list.Load(cards.Count, row, (view, place) => view.Get<CardViewIngameNew>()!.SetData(cards[place]));
    }
}

/// <summary>A card and what it does. The template is "Prefabs/card_row".</summary>
public sealed class CardViewIngameNew : Panel
{
    [Field(Required = true)] public Panel frame = null!;
    [Field(Required = true)] public Image icon = null!;
    [Field(Required = true)] public Text nameTxt = null!, desTxt = null!, levelTxt = null!;

    public void SetData(CardResource card)
    {
        frame.colours = IconView.FrameColours((int)CardService.GetCardRarity(card.id));
        (icon.picture, levelTxt.text) = (CardService.GetIconResourcePath(card.id), $"{card.star}");
        (nameTxt.text, desTxt.text) = (CardService.GetNameLocalize(card.id), CardService.GetStatDesTxt(card.id, card.star));
    }
}

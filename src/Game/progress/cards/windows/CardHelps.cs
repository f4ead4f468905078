namespace Lanternhold;

/// <summary>What the player's cards do in every battle, one below the other.</summary>
public sealed class CardHelps : Panel
{
    static readonly RowKind row = new(92, static parent => Assets.Load<Template>("Prefabs/card_help")!.Create(parent));

    [Field(Required = true)] public ListView list = null!;

    public void SetData(IReadOnlyList<CardResource> cards) => list.Load(cards.Count, row, (view, place) => view.Get<CardHelp>()!.SetData(cards[^(place + 1)]));
}

/// <summary>A card in a line, with what it does. The template is "Prefabs/card_help".</summary>
public sealed class CardHelp : Button
{
    [Field(Required = true)] public Panel frame = null!;
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text effect = null!;

    public void SetData(CardResource card)
    {
        frame.colours = IconView.FrameColours((int)CardService.GetCardRarity(card.id));
        (drawing.picture, effect.text) = (CardService.GetIconResourcePath(card.id), CardService.GetStatDesTxt(card.id, card.star));
        Clicked = () => ScreenCardUpgrade.Show(card.id);
    }
}

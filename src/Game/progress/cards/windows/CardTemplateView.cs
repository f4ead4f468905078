namespace Lanternhold;

/// <summary>
/// A card: its drawing, its name, its stars, and how many fragments there are for the next one. One that can grow does so with one press;
/// the rest of it tells more. One that the player does not have lies in the dark. The template is "Prefabs/card_view".
/// </summary>
public sealed class CardTemplateView : Button
{
    [Field(Required = true)] public Image drawing = null!, star = null!, inHand = null!;
    [Field(Required = true)] public Text title = null!, stars = null!;
    [Field(Required = true)] public Bar progress = null!;
    /// <summary>Gives it its next star.</summary>
    [Field(Required = true)] public Button grow = null!;

    int id;

    public override void OnCreate()
    {
        base.OnCreate();
        Clicked = () => ScreenCardUpgrade.Show(id);
        grow.Clicked = () =>
        {
            CardGrowth.Grow(id);
            Object.Swell(1.12f, .3f).On(Clock.Unscaled);
        };
    }

    public void SetData(int id)
    {
        this.id = id;
        var card = CardService.GetCard(id);
        colours = card == null ? "main=slate,trim=grey" : IconView.FrameColours((int)CardService.GetCardRarity(id));
        (drawing.picture, drawing.faded) = (CardService.GetIconResourcePath(id), card == null);
        title.text = CardService.GetNameLocalize(id);
        star.Object.SetActive(card != null);
        stars.text = $"{card?.star}";
        inHand.Object.SetActive(card is { isEquipInventory: true });
        grow.Object.SetActive(card != null && CardService.CanUpgrade(card));
        progress.Object.SetActive(card != null && !grow.Object.ActiveSelf);
        CardGrowth.Show(progress, card);
    }
}

/// <summary>What all windows with cards do in the same way.</summary>
static class CardGrowth
{
    public static void Grow(int id) => HeroStatViewService.ChangeStatAndNotifyPower(() => { if (CardService.GetCard(id) is { } card) CardService.UpgradeCard(card); });

    /// <summary>Fragments for the next star.</summary>
    public static void Show(Bar bar, CardResource? card)
    {
        if (card == null) return;
        var (isMax, needed) = (CardService.IsMax(card), CardService.GetNumberFragmentToUpgrade(card.id));
        (bar.value, bar.text, bar.colours) = isMax ? (1, Texts.Get("common", "max"), "main=gold") : (card.number / needed, $"{card.number:0}/{needed}", "main=sky");
    }
}

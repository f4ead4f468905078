/*
 * Shows the cards that fit the open tab and lets the player pick one and raise its stars.
 * OnPrepareSet wires the buttons and tabs; a change of tab or a press on grow then leads to
 * UpdateView, which fills the list again and ends in ShowChosen. A tap on a card calls ShowChosen
 * alone, so the list stays as it is. Both work on chosen, and each CardTemplateView keeps the id
 * of its card so that the ring lands on the right one.
 */
namespace Lanternhold;

/// <summary>All cards that there are: those of the player first, the best of them in front.</summary>
public sealed class ScreenCardInventory : ModalCommon
{
    /// <summary>
    /// A card is on a page when at least one of its targets fits, so it can be on several: Fighters
    /// counts for hero and for troops. A card that only concerns Enemies shows under all alone. The
    /// name is also the end of a text key, such as tab_hero.
    /// </summary>
    static readonly (string Name, Func<CardTarget, bool> Fits)[] pages =
    [
        ("all", static _ => true), ("hero", static target => target is CardTarget.Hero or CardTarget.Fighters or CardTarget.Everybody),
        ("troops", static target => target is CardTarget.Melee or CardTarget.Range or CardTarget.Troops or CardTarget.Barracks or CardTarget.Loft or CardTarget.Fighters or CardTarget.Everybody),
        ("hold", static target => target is CardTarget.Towers or CardTarget.Keep or CardTarget.Fences or CardTarget.Buildings or CardTarget.Everybody),
    ];

    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public Element cards = null!;
    [Field(Required = true)] public Text name = null!, words = null!, count = null!;
    [Field(Required = true)] public Button grow = null!, draw = null!;

    /// <summary>
    /// The id of the card whose details are shown. 0 means that none is picked, and UpdateView then
    /// takes the first of the page.
    /// </summary>
    int chosen;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Shop.GachaCard, EventName.Time.ResetDailyFeature);
        grow.Clicked = () =>
        {
            if (CardService.GetCard(chosen) is { } card) HeroStatViewService.ChangeStatAndNotifyPower(() => CardService.UpgradeCard(card));
            UpdateView();
        };
        draw.Clicked = () => UILoader.ShowModal(ModalKey.Draws).Forget();
        tabs.Load([.. pages.Select(page => Texts.Get("card", $"tab_{page.Name}"))], _ =>
        {
            // Without this the details could go on showing a card that is not on the new page.
            chosen = 0;
            UpdateView();
        });
    }

    protected override void UpdateView()
    {
        // A negative tab number falls back to the first page instead of failing as an index.
        var page = pages[Math.Max(0, tabs.current)];
        var all = CardService.GetAllCard().Where(card => CardFactory.TargetsOf(card.id).Any(page.Fits))
            .OrderByDescending(card => CardService.GetCard(card.id) != null).ThenByDescending(card => card.rarity).ThenBy(card => card.id).ToList();
        if (chosen == 0) chosen = all[0].id;
        cards.Fill<CardTemplateView, CardInfoConfig>("Prefabs/card_view", all, (view, card) =>
        {
            view.SetData(card);
            view.Clicked = () =>
            {
                chosen = card.id;
                ShowChosen();
            };
        });
        count.text = string.Format(Texts.Get("card", "count"), CardService.GetAllItem().Count, CardService.GetAllCard().Count);
        draw.text = Texts.Get("card", "draw");
        ShowChosen();
    }

    void ShowChosen()
    {
        var card = CardService.GetCard(chosen);
        foreach (var view in cards.Object.GetAll<CardTemplateView>()) view.IsRinged = view.Id == chosen;
        name.text = CardService.GetNameLocalize(chosen);
        words.text = CardService.GetDescriptionLocalize(chosen);
        grow.colours = card != null && CardService.CanUpgrade(card) ? "main=green" : "main=grey";
        grow.text = Texts.Get("card", card == null ? "missing" : CardService.IsMax(card) ? "max" : "grow");
        // Fragments left against fragments needed, 3/10 for instance; a missing or full card has
        // no price.
        grow.price = card == null || CardService.IsMax(card) ? "" : $"{card.number:0}/{CardService.GetNumberFragmentToUpgrade(chosen)}";
    }
}

public sealed class CardTemplateView : Button
{
    [Field(Required = true)] public Image drawing = null!, star = null!, grows = null!;
    [Field(Required = true)] public Text title = null!, stars = null!;

    public int Id { get; private set; }

    public void SetData(CardInfoConfig info)
    {
        Id = info.id;
        // Null for a card that the player lacks; it is then drawn faded, in grey and without
        // stars.
        var card = CardService.GetCard(info.id);
        colours = card == null ? "main=slate,trim=grey" : IconView.FrameColours((int)info.rarity);
        (drawing.picture, drawing.faded) = (CardService.GetIconResourcePath(info.id), card == null);
        title.text = CardService.GetNameLocalize(info.id);
        star.Object.SetActive(card != null);
        stars.text = card == null ? "" : $"{card.star}/{CardService.GetLevelMax(info.id)}";
        grows.Object.SetActive(card != null && CardService.CanUpgrade(card));
    }
}

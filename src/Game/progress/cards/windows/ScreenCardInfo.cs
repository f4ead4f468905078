namespace Lanternhold;

/// <summary>A card that a window tells of; one of another player's has as many stars.</summary>
public sealed record CardInfoProperty(int id, int? star = null) : IModalProperty;

/// <summary>Tells what a card does, wherever one is shown among other things. One that somebody has shows its stars.</summary>
public sealed class ScreenCardInfo : ModalGeneric<CardInfoProperty>
{
    [Field(Required = true)] public Panel card = null!, tag = null!;
    [Field(Required = true)] public Image drawing = null!, crest = null!;
    [Field(Required = true)] public Element growth = null!;
    [Field(Required = true)] public Text name = null!, effect = null!, stars = null!, rarity = null!;

    protected override void OnPropertySet()
    {
        var (id, kind, star) = (Property.id, (int)CardService.GetCardRarity(Property.id), Property.star ?? CardService.GetCard(Property.id)?.star);
        card.colours = tag.colours = IconView.FrameColours(kind);
        drawing.picture = CardService.GetIconResourcePath(id);
        IconView.Crown(crest, kind);
        (name.text, effect.text, rarity.text) = (CardService.GetNameLocalize(id), Property.star is { } given ? CardService.GetStatDesTxt(id, given) : CardService.GetDescriptionLocalize(id), Texts.Get("rarity", $"rarity_{kind}"));
        growth.Object.SetActive(star != null);
        stars.text = star == null ? "" : $"{star}/{CardService.GetLevelMax(id)}";
    }
}

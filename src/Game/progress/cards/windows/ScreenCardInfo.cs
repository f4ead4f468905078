namespace Lanternhold;

public sealed record CardInfoProperty(int id) : IModalProperty;

/// <summary>Tells what a card does, wherever one is shown among other things. The player's own shows its stars.</summary>
public sealed class ScreenCardInfo : ModalGeneric<CardInfoProperty>
{
    [Field(Required = true)] public Panel card = null!, tag = null!;
    [Field(Required = true)] public Image drawing = null!, crest = null!;
    [Field(Required = true)] public Element growth = null!;
    [Field(Required = true)] public Text name = null!, effect = null!, stars = null!, rarity = null!;

    protected override void OnPropertySet()
    {
        var (id, kind, owned) = (Property.id, (int)CardService.GetCardRarity(Property.id), CardService.GetCard(Property.id));
        card.colours = tag.colours = IconView.FrameColours(kind);
        drawing.picture = CardService.GetIconResourcePath(id);
        IconView.Crown(crest, kind);
        (name.text, effect.text, rarity.text) = (CardService.GetNameLocalize(id), CardService.GetDescriptionLocalize(id), Texts.Get("rarity", $"rarity_{kind}"));
        growth.Object.SetActive(owned != null);
        stars.text = owned == null ? "" : $"{owned.star}/{CardService.GetLevelMax(id)}";
    }
}

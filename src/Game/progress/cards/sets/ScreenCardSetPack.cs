namespace Lanternhold;

/// <summary>The set that the player would like to have.</summary>
public sealed record CardSetPackProperty(int setId) : IModalProperty;

/// <summary>Offers the pack that opens a set, and closes when it was taken.</summary>
public sealed class ScreenCardSetPack : ModalGeneric<CardSetPackProperty>
{
    [Field(Required = true)] public Text title = null!;
    [Field(Required = true)] public PackView view = null!;

    protected override void OnPropertySet()
    {
        title.text = CardSetService.GetLocalizeSetName(Property.setId);
        UpdateOn(EventName.Resources.UpdateResource);
        Hear(EventName.Shop.PackPurchased, () => { if (CardSetService.CheckSetUnlock(Property.setId)) OnPressPop().Forget("Closing the offer of a set"); });
        UpdateView();
    }

    protected override void UpdateView()
    {
        if (PackFamilies.CardSets.Packs.Where(pack => pack.id <= Property.setId).MaxBy(static pack => pack.id) is { } pack) view.SetData(PackFamilies.CardSets, pack);
    }
}

/// <summary>A set by its number: a press takes it up, or offers it. The template is "Prefabs/card_set".</summary>
public sealed class CardSetView : Button
{
    [Field(Required = true)] public Text number = null!;
    [Field(Required = true)] public Element lockSet = null!;

    public void SetData(int setId)
    {
        var isOpen = CardSetService.CheckSetUnlock(setId);
        number.text = $"{setId}";
        lockSet.Object.SetActive(!isOpen);
        colours = setId == CardSetService.CurrentSet ? "main=orange" : isOpen ? "main=blue" : "main=grey";
        Clicked = () =>
        {
            if (isOpen) CardSetService.EquipSet(setId);
            else UILoader.ShowModal(ModalKey.CardSetPack, new CardSetPackProperty(setId)).Forget("The offer of a set");
        };
    }
}

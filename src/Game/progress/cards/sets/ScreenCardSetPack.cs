namespace Lanternhold;

public sealed record CardSetPackProperty(int setId) : SetPackProperty(setId);

public sealed class ScreenCardSetPack() : ScreenSetPack<CardSetPackProperty>(PackFamilies.CardSets, CardSetService.GetLocalizeSetName, CardSetService.CheckSetUnlock);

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

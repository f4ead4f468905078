namespace Lanternhold;

/// <summary>The set that the player would like to have.</summary>
public sealed record ItemSetPackProperty(int setId) : IModalProperty;

/// <summary>Offers the pack that opens a set, and closes when it was taken.</summary>
public sealed class ScreenItemSetPack : ModalGeneric<ItemSetPackProperty>
{
    [Field(Required = true)] public Text title = null!;
    [Field(Required = true)] public PackView view = null!;

    protected override void OnPropertySet()
    {
        title.text = ItemSetService.GetLocalizeSetName(Property.setId);
        UpdateOn(EventName.Resources.UpdateResource);
        Hear(EventName.Shop.PackPurchased, () => { if (ItemSetService.CheckSetUnlock(Property.setId)) OnPressPop().Forget("Closing the offer of a set"); });
        UpdateView();
    }

    protected override void UpdateView()
    {
        if (PackFamilies.ItemSets.Packs.Where(pack => pack.id <= Property.setId).MaxBy(pack => pack.id) is { } pack) view.SetData(PackFamilies.ItemSets, pack);
    }
}

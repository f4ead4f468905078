namespace Lanternhold;

/// <summary>The set that the player would like to have.</summary>
public abstract record SetPackProperty(int setId) : IModalProperty;

/// <summary>Offers the pack that opens a set of something, and closes when it was taken.</summary>
public abstract class ScreenSetPack<T>(PackFamily packs, Func<int, string> name, Func<int, bool> isOpen) : ModalGeneric<T> where T : SetPackProperty
{
    [Field(Required = true)] public Text title = null!;
    [Field(Required = true)] public PackView view = null!;

    protected override void OnPropertySet()
    {
        title.text = name(Property.setId);
        UpdateOn(EventName.Resources.UpdateResource);
        Hear(EventName.Shop.PackPurchased, () => { if (isOpen(Property.setId)) OnPressPop().Forget("Closing the offer of a set"); });
        UpdateView();
    }

    protected override void UpdateView()
    {
        if (packs.Packs.Where(pack => pack.id <= Property.setId).MaxBy(static pack => pack.id) is { } pack) view.SetData(packs, pack);
    }
}

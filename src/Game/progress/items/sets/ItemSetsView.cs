namespace Lanternhold;

/// <summary>The hero's sets side by side: a press puts one on, or offers one that is locked. The template is "Prefabs/item_sets".</summary>
public sealed class ItemSetsView : Row
{
    public override void OnCreate()
    {
        base.OnCreate();
        new Listeners { { EventName.ItemSet.EquipSet, UpdateView }, { EventName.Shop.PackPurchased, UpdateView } }.Begin(EventManager, WhileAlive);
        UpdateView();
    }

    /// <summary>More sets come from Pim. Until then one alone is nothing to choose from.</summary>
    void UpdateView()
    {
        var sets = Enumerable.Range(1, ItemSetService.Count).Where(static setId => FeatureService.HasHandshakes || ItemSetService.CheckSetUnlock(setId)).ToList();
        this.Fill<ItemSetView, int>("Prefabs/item_set", sets.Count > 1 ? sets : [], (view, setId) => view.SetData(setId));
    }
}

/// <summary>A set, by its number.</summary>
public sealed class ItemSetView : Button
{
    [Field(Required = true)] public Text number = null!;
    [Field(Required = true)] public Element lockSet = null!;

    public void SetData(int setId)
    {
        var isOpen = ItemSetService.CheckSetUnlock(setId);
        number.text = $"{setId}";
        lockSet.Object.SetActive(!isOpen);
        (colours, number.opacity) = (setId == ItemSetService.CurrentSet ? "main=orange" : isOpen ? "main=blue" : "main=grey", isOpen ? 1 : .55f);
        Clicked = () =>
        {
            if (!isOpen) UILoader.ShowModal(ModalKey.ScreenItemSetPack, new ItemSetPackProperty(setId)).Forget();
            else HeroStatViewService.ChangeStatAndNotifyPower(() => ItemSetService.EquipSet(setId));
        };
    }
}

namespace Lanternhold;

/// <summary>Shows what equal items would become, and merges all of them at once.</summary>
public sealed class ScreenItemFusion : ModalCommon
{
    [Field(Required = true)] public Element list = null!, nothing = null!;
    [Field(Required = true)] public Button merge = null!, draws = null!;

    protected override void OnPrepareSet()
    {
        var fusions = ItemFusionService.GetAll();
        merge.Object.SetActive(fusions.Count > 0);
        draws.Object.SetActive(fusions.Count == 0);
        merge.Clicked = () => Merge().Forget("Merging items");
        list.Fill<ItemFusionView, ItemFusion>("Prefabs/item_fusion", fusions, (view, fusion) => view.SetData(fusion), nothing);
    }

    async Task Merge()
    {
        var before = HeroStatViewService.GetHeroPower();
        var made = ItemFusionService.MergeAll();
        await OnPressPop();
        await UILoader.ShowModal(ModalKey.ToastResource, new ToastResourcesProperties([.. made.Select(fusion => fusion.After)]));
        await Wait.Until(static () => !UILoader.IsShowModal(ModalKey.ToastResource), SceneLoadAsync.WhileScene);
        HeroStatViewService.NotifyPowerChange(before);
    }
}

/// <summary>So many of these become this, and it gives that much more.</summary>
public sealed class ItemFusionView : Panel
{
    [Field(Required = true)] public IconView before = null!, after = null!;
    [Field(Required = true)] public Text name = null!, old = null!, gain = null!;
    [Field(Required = true)] public Image stat = null!;

    public void SetData(ItemFusion fusion)
    {
        before.SetData(fusion.Before);
        before.value.text = $"x{fusion.Count}";
        after.SetData(fusion.After);
        name.text = ItemService.GetNameLocalize(fusion.After.id);
        (stat.picture, stat.colours) = ItemService.GetStatIcon(fusion.After.id);
        (old.text, gain.text) = (Value(fusion.Before), Value(fusion.After));
    }

    static string Value(ItemResource item) => U.FormatStat(ItemService.GetStatItem(item) ?? 0);
}

/*
 * Lists the merges that ItemFusionService offers and lets the player leave some out before they
 * are made. The rows, the button and the merge itself all ask IsWanted, so what is shown as chosen
 * is what MergeAll goes by. ItemMergeView draws one row from its merge and that answer, and a
 * press on it changes the choice here.
 */
namespace Lanternhold;

/// <summary>Shows what equal items would become before any of them is eaten. What the player wants to keep he takes out with a press.</summary>
public sealed class ScreenMergeItemConfirm : ModalCommon
{
    [Field(Required = true)] public ListView list = null!;
    [Field(Required = true)] public Button merge = null!;

    /// <summary>
    /// Holds what is left out, not what is chosen: while it is empty, all is merged.
    /// </summary>
    readonly HashSet<(int Id, int Rarity)> spared = [];

    protected override void OnPrepareSet()
    {
        var merges = ItemFusionService.GetMerges();
        merge.Clicked = () => Merge().Forget("Merging items");
        list.Load<ItemMergeView, ItemMerge>("Prefabs/item_merge", merges, (view, one, index) =>
        {
            var key = (one.Id, one.Rarity);
            view.SetData(one, IsWanted(one));
            view.Clicked = () =>
            {
                // Remove is true only if the key was there, so one press spares the row and the
                // next takes that back.
                if (!spared.Remove(key)) spared.Add(key);
                list.Refresh(index);
                // When no row is left to merge, there is nothing for the button to do.
                merge.interactable = merges.Exists(IsWanted);
            };
        });
    }

    bool IsWanted(ItemMerge one) => !spared.Contains((one.Id, one.Rarity));

    async Task Merge()
    {
        // Once the window is leaving, another press must not merge again.
        if (Leaves) return;
        var grown = ItemFusionService.MergeAll(IsWanted);
        await OnPressPop();
        await UILoader.ShowModal(ModalKey.ToastResource, new ToastResourcesProperties([.. RewardsService.FixDuplicateItemResourceList(grown)]));
    }
}

/// <summary>So many of these become so many of those.</summary>
public sealed class ItemMergeView : Button
{
    [Field(Required = true)] public IconView before = null!, after = null!;
    [Field(Required = true)] public Text name = null!, old = null!, gain = null!;
    [Field(Required = true)] public Image stat = null!;
    [Field(Required = true)] public Element check = null!;

    public void SetData(ItemMerge merge, bool isWanted)
    {
        var item = merge.Mains[0];
        var next = ItemFusionService.GetNextGrade(item);
        before.SetData(item);
        // Each main ends as one item and the foods vanish: 2 mains with 4 foods read x6 here and
        // x2 after.
        before.value.text = $"x{merge.Mains.Count + merge.Foods.Count}";
        after.SetData(next);
        after.value.text = $"x{merge.Mains.Count}";
        name.text = ItemService.GetNameLocalize(item.id);
        (stat.picture, stat.colours) = ItemService.GetStatIcon(item.id);
        (old.text, gain.text) = (Value(item), Value(next));
        check.Object.SetActive(isWanted);
        opacity = isWanted ? 1 : .55f;
    }

    internal static string Value(ItemResource item) => U.FormatStrength(ItemService.GetStatItem(item) ?? 0);
}

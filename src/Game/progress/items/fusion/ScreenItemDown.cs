namespace Lanternhold;

/// <summary>The item that shall give something back.</summary>
public sealed record ItemDownProperty(ItemResource itemDownGrade) : IModalProperty;

/// <summary>Shows an item as it is and as it would be without what it ate, or without its levels, and what comes back.</summary>
public sealed class ScreenItemDown : ModalGeneric<ItemDownProperty>
{
    [Field(Required = true)] public TabHelper tabHelper = null!;
    [Field(Required = true)] public IconView before = null!, after = null!;
    [Field(Required = true)] public Text words = null!;
    [Field(Required = true)] public RewardsView rewards = null!;
    [Field(Required = true)] public Button confirm = null!;

    ItemResource Item => Property.itemDownGrade;
    bool IsLevel => tabHelper.current == 0;

    protected override void OnPropertySet()
    {
        confirm.Clicked = () => Confirm().Forget("Taking an item back");
        tabHelper.Load([Texts.Get("fusion", "down_level"), Texts.Get("fusion", "down_grade")], _ => UpdateView(), ItemDownService.CanLevelDown(Item) ? 0 : 1);
    }

    protected override void UpdateView()
    {
        var can = IsLevel ? ItemDownService.CanLevelDown(Item) : ItemDownService.CanGradeDown(Item);
        before.SetData(Item);
        var then = Item.GetCloneItemResource();
        if (!IsLevel) then.upgradeRarityDict![then.rarity] = 0;
        after.SetData(then);
        words.text = Texts.Get("fusion", !can ? "down_nothing" : IsLevel ? "down_level_des" : "down_grade_des");
        (confirm.interactable, confirm.colours) = (can, can ? "main=orange" : "main=grey");
        rewards.InitOrUpdateView(!can ? [] : IsLevel ? ItemDownService.GetLevelDownReward(Item) : [ItemDownService.GetGradeDownReward(Item), .. ItemDownService.GetLevelDownReward(Item)]);
    }

    async Task Confirm()
    {
        if (Leaves) return;
        await OnPressPop();
        if (IsLevel) ItemDownService.OnLevelDown(Item);
        else ItemDownService.OnGradeDown(Item);
    }
}

namespace Lanternhold;

/// <summary>Undoes what an item has become: it gives back as stones what it ate within its rarity, and what its own levels had cost.</summary>
public static class ItemDownService
{
    const string source = "ItemDownService";

    public static bool CanGradeDown(ItemResource item) => item.GetUpgradeCount() > 0;

    /// <summary>Stones that feed any item of its place, as many as it ate.</summary>
    public static Reward GetGradeDownReward(ItemResource item) =>
        new(ResourceType.Item, ItemService.GetSpecialUpgradeItem(item.id), ItemFusionService.Foods * item.GetUpgradeCount(), item.rarity);

    public static bool CanLevelDown(ItemResource item) => item.level > 0;

    public static Reward[] GetLevelDownReward(ItemResource item) =>
        RewardsService.FixDuplicateRewards(Enumerable.Range(0, item.level).SelectMany(level => RewardsService.GetRewardFromResource(Assets.Load<ItemUpgradeCollection>()!.GetCostRequire(item.id, level))));

    /// <summary>Takes its steps within its rarity back, and its levels with them. The rarity stays.</summary>
    public static void OnGradeDown(ItemResource item)
    {
        if (!CanGradeDown(item)) return;
        var (stones, costs, bag) = (GetGradeDownReward(item), GetLevelDownReward(item), Player.Change<PlayerItem>());
        (item.level, item.upgradeRarityDict![item.rarity]) = (0, 0);
        for (var i = 0; i < stones.resNumber; i++) bag.AddNewItem(stones.resId, (Rarity)stones.resRarity);
        RewardsService.ShowToast([stones, .. RewardsService.RecieveManyRewards(costs, source: source, sourceId: source, isShowPopup: false)]);
        EventManager.Emit(EventName.ItemFusion.GradeDownSuccess);
    }

    /// <summary>Takes only its levels back.</summary>
    public static void OnLevelDown(ItemResource item)
    {
        if (!CanLevelDown(item)) return;
        var back = GetLevelDownReward(item);
        Player.Change<PlayerItem>();
        item.level = 0;
        RewardsService.RecieveManyRewards(back, source: source, sourceId: source);
        EventManager.Emit(EventName.ItemFusion.LevelDownSuccess);
    }
}

namespace Lanternhold;

/// <summary>Tells analytics what lies in the bag: equal things as one entry with their number, six entries an event, all of one report under one id.</summary>
public static class ItemReport
{
    const int entries = 6;

    public static void TrackingInventory()
    {
        var sourceId = Guid.NewGuid();
        var items = RewardsService.FixDuplicateItemResourceList(ItemService.GetAllItem());
        foreach (var item in items) item.level = ItemService.Level(item);
        foreach (var batch in items.Chunk(entries))
            TrackingService.Send("item_in_inventory", ("total_items", ResourceDecodeHelper.GetResourcesCode(batch, withRarityLevel: true)), ("sourceId", $"{sourceId}"));
    }
}

namespace Lanternhold;

public static partial class ResourceDecodeHelper
{
    /// <summary>What another player wears, by its places. Things that do not exist here are left out, and so is a second one in the same place.</summary>
    public static Dictionary<int, ItemResource> DecodeItemsDict(string? codes) => DecodeItems(codes)
        .Where(item => item.type == ResourceType.Item && ItemService.GetWeaponConfig(item.id) != null)
        .DistinctBy(item => ItemService.ItemTypeEnum(item.id)).ToDictionary(item => (int)ItemService.ItemTypeEnum(item.id));
}

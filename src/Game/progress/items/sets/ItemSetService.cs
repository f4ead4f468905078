namespace Lanternhold;

/// <summary>Several sets of things to wear, between which the player changes with one press.</summary>
public static class ItemSetService
{
    public const int Count = 5;

    static PlayerItemSet playerItemSet => Player.Get<PlayerItemSet>();

    public static int CurrentSet => playerItemSet.currentSetPick;

    public static bool CheckSetUnlock(int setId) => Player.Get<PlayerItemSetPack>().IsUnlocked(setId);

    public static string GetLocalizeSetName(int setId) => Texts.Get("ItemSet", "set", setId);

    /// <summary>Items that another set holds, by their numbers: the player may want them again.</summary>
    public static HashSet<int> GetKept() => [.. playerItemSet.itemSetList.Where(set => set.Key != CurrentSet).SelectMany(set => set.Value.Values)];

    /// <summary>Puts all of a set on. A new one begins with what is worn, and so does a place whose item is gone.</summary>
    public static void EquipSet(int setId)
    {
        if (setId == CurrentSet || !CheckSetUnlock(setId)) return;
        var (sets, bag) = (Player.Change<PlayerItemSet>(), Player.Change<PlayerItem>());
        var worn = sets.itemSetList[CurrentSet] = new(bag.itemEquips);
        foreach (var item in ItemService.GetAllEquips()) item.isEquipInventory = false;
        foreach (var (kind, number) in sets.itemSetList.GetValueOrDefault(setId) ?? worn) if (bag.GetItem(number) != null) bag.itemEquips[kind] = number;
        foreach (var item in ItemService.GetAllEquips()) item.isEquipInventory = true;
        bag.Sort();
        sets.currentSetPick = setId;
        ItemDeeds.OnWear();
        EventManager.Emit(EventName.ItemSet.EquipSet, setId);
    }
}

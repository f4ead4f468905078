namespace Lanternhold;

[Kept(DataPlayerType.PlayerItemSetPack)]
public sealed class PlayerItemSetPack : PlayerPackBase
{
    /// <summary>Whoever has this set has all that come after it.</summary>
    const int andAllOthers = 3;

    /// <summary>The sets that were opened.</summary>
    [Key("2")] public List<int> setUnlock = [1];

    public bool IsUnlocked(int setId) => setUnlock.Contains(Math.Min(setId, andAllOthers)) || setUnlock.Contains(setId);

    public void AddUnlockSet(int setId)
    {
        setUnlock.Add(setId);
        Save();
    }
}

/// <summary>More sets of things to wear. A pack has the number of the set that it opens.</summary>
public sealed class ItemSetPacks() : PackFamily("item_set_pack", OfferType.ItemSetPack, () => PackFamilies.Load<PackConfig>("ItemSetPackCollection"), Player.Get<PlayerItemSetPack>)
{
    protected override void OnPurchased(PackTemplateConfig pack) => Player.Get<PlayerItemSetPack>().AddUnlockSet(pack.id);
}

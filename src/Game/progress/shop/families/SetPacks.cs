namespace Lanternhold;

/// <summary>More sets of something, between which the player changes. A pack has the number of the set that it opens.</summary>
public sealed class SetPacks(string source, OfferType offer, string collection, Func<PlayerSetPack> opened) : PackFamily(source, offer, () => PackFamilies.Load<PackConfig>(collection), opened)
{
    protected override void OnPurchased(PackTemplateConfig pack) => opened().AddUnlockSet(pack.id);
}

/// <summary>The sets of something that the player may use.</summary>
public abstract class PlayerSetPack : PlayerPackBase
{
    /// <summary>Whoever has this set has all that come after it.</summary>
    const int andAllOthers = 3;

    [Key("2")] public List<int> setUnlock = [1];

    public bool IsUnlocked(int setId) => setUnlock.Contains(Math.Min(setId, andAllOthers)) || setUnlock.Contains(setId);

    public void AddUnlockSet(int setId)
    {
        setUnlock.Add(setId);
        Save();
    }
}

[Kept(DataPlayerType.PlayerCardSetPack)] public sealed class PlayerCardSetPack : PlayerSetPack;
[Kept(DataPlayerType.PlayerItemSetPack)] public sealed class PlayerItemSetPack : PlayerSetPack;

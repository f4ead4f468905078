namespace Lanternhold;

/// <summary>What the hero wears in each set. The one in use is kept here only when he changes to another.</summary>
[Kept(DataPlayerType.PlayerItemSet)]
public sealed class PlayerItemSet : PlayerRecord
{
    /// <summary>By the number of the set: the number of an item for each kind.</summary>
    [Key("0")] public Dictionary<int, Dictionary<int, int>> itemSetList = [];

    [Key("1"), Range(1, ItemSetService.Count)] public int currentSetPick = 1;
}

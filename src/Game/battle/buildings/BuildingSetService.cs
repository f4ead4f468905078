namespace Lanternhold;

[Kept(DataPlayerType.PlayerBuildingSet)]
public sealed class PlayerBuildingSet : PlayerRecord
{
    /// <summary>Sets bought or received; the plain one, 0, is everybody's.</summary>
    [Key("0")] public List<int> buildingSetOwnedList = [];
    [Key("1")] public int currentSetPick;

    public override void OnBegin() => RewardsService.SetOwner(ResourceType.BuildingSet, static (reward, _) => BuildingSetService.UnlockSet(reward.resId));
}

/// <summary>The sets of buildings that the player owns, and the one he builds with.</summary>
public static class BuildingSetService
{
    static PlayerBuildingSet Saved => Player.Get<PlayerBuildingSet>();

    /// <summary>What was found out about the set that was last asked for; it is asked in each step.</summary>
    static (int Set, bool Exists) known;

    static BuildingSetService() => Host.AtEnd(() => known = default);

    /// <summary>The set that battles are built from. In place of one that this game has no buildings for it is the plain one: battles need a castle.</summary>
    public static int CurrentSet()
    {
        var picked = Saved.currentSetPick;
        if (picked == 0) return 0;
        if (known.Set != picked) known = (picked, BuildingService.HasRows(picked) && Assets.Load<Template>(PathOf(picked, 31001)) != null);
        return known.Exists ? picked : 0;
    }

    public static bool IsUnlockSet(int set) => set == 0 || Saved.buildingSetOwnedList.Contains(set);
    public static bool IsEquipSet(int set) => set == Saved.currentSetPick;

    public static void EquipSet(int set)
    {
        if (IsEquipSet(set) || !IsUnlockSet(set)) return;
        Player.Change<PlayerBuildingSet>().currentSetPick = set;
        EventManager.Emit(EventName.BuildingSet.EquipSet, set);
    }

    public static void UnlockSet(int set)
    {
        if (!IsUnlockSet(set)) Player.Change<PlayerBuildingSet>().buildingSetOwnedList.Add(set);
        EquipSet(set);
    }

    static string PathOf(int set, int unitId) => $"GamePlay/Building/Sets/Set{set}/unit_{unitId}";
    public static string GetCurrentBuildingPath(int unitId) => PathOf(CurrentSet(), unitId);
}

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

    /// <summary>A set that this game has no buildings for is none: battles need a castle.</summary>
    public static int CurrentSet() => Saved.currentSetPick is not 0 and var picked && Exists(picked) ? picked : 0;

    static bool Exists(int set) => BuildingService.HasRows(set) && Assets.Load<Template>(PathOf(set, 31001)) != null;

    public static bool IsUnlockSet(int set) => set == 0 || Saved.buildingSetOwnedList.Contains(set);
    public static bool IsEquipSet(int set) => set == Saved.currentSetPick;

    public static void EquipSet(int set)
    {
        if (IsEquipSet(set) || !IsUnlockSet(set) || set != 0 && !Exists(set)) return;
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

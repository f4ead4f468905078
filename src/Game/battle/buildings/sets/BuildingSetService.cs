namespace Lanternhold;

[Kept(DataPlayerType.PlayerBuildingSet)]
public sealed class PlayerBuildingSet : PlayerRecord
{
    /// <summary>Sets bought or received; the plain one, 0, is everybody's.</summary>
    [Key("0")] public List<int> buildingSetOwnedList = [];
    [Key("1")] public int currentSetPick;

    public override void OnBegin()
    {
        RewardsService.SetOwner(ResourceType.BuildingSet, static (reward, _) => BuildingSetService.UnlockSet(reward.resId));
        ResourceInfo.SetOwner(ResourceType.BuildingSet, BuildingSetService.GetLocalizeSetName, BuildingSetService.GetLocalizeSetDescription);
    }
}

/// <summary>The sets of buildings that the player owns, and the one he builds with.</summary>
public static class BuildingSetService
{
    static PlayerBuildingSet Saved => Player.Get<PlayerBuildingSet>();

    /// <summary>What was found out about the set that was last worn; it is asked in each step.</summary>
    static (int Set, bool Exists) known;

    static BuildingSetService() => Host.AtEnd(() => known = default);

    /// <summary>The set that battles are built from. In place of one that this game does not have it is the plain one: battles need a castle.</summary>
    public static int CurrentSet()
    {
        var picked = Saved.currentSetPick;
        if (picked == 0) return 0;
        if (known.Set != picked)
        {
            known = (picked, IsWhole(picked));
            if (!known.Exists) Log.Warn($"There are no buildings of set {picked}: battles are built from the plain one");
        }
        return known.Exists ? picked : 0;
    }

    /// <summary>It has a castle, numbers and abilities. Only such sets are offered.</summary>
    public static bool IsWhole(int set) => set == 0 || BuildingService.HasRows(set) && BuildingSetInGameService.GetBuildingSetInGameConfig(set, 31001) != null && HasOwn(set, 31001);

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

    public static string GetLocalizeSetName(int set) => Texts.Get("building", $"building_set_set_{set}");
    public static string GetLocalizeSetDescription(int set) => Texts.Get("building", $"building_set_set_{set}_des");

    static string PathOf(int set, int unitId) => $"GamePlay/Building/Sets/Set{set}/unit_{unitId}";
    static bool HasOwn(int set, int unitId) => PathOf(set, unitId) is var path && Assets.File(path, ".xml") != null && Assets.Load<Template>(path) != null;

    /// <summary>A set has templates only for buildings that do more than the plain ones.</summary>
    public static string GetCurrentBuildingPath(int unitId) => CurrentSet() is var set && HasOwn(set, unitId) ? PathOf(set, unitId) : PathOf(0, unitId);
}

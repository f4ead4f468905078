namespace Lanternhold;

public static partial class EventName
{
    public static class BuildingSet { public static readonly Event<int> EquipSet = new("BuildingSet.EquipSet"); }

    public static class MapEditor
    {
        public static readonly Event<BuildingLinkingDelivery> AddOpenBuilding = new("AddOpenBuilding"), RemoveOpenBuilding = new("RemoveOpenBuilding");
        public static readonly Event<Unit> HighLightBuilding = new("HighLightBuilding");
        public static readonly Event LowLightBuilding = new("LowLightBuilding"), DeleteUnit = new("DeleteUnit");
    }

    public static partial class GamePlay
    {
        public static readonly Event<Vector2> SetHeroPositionDone = new("SetHeroPositionDone");
        public static readonly Event InitBuildingSuccess = new("InitBuildingSuccess"), IncomeChanged = new("IncomeChanged");
        public static readonly Event<Unit> BuildingPickStraitShowInfo = new("BuildingPickStraitShowInfo");

        public static class Building
        {
            /// <summary>Silver goes there, or comes back from there: a place for each coin.</summary>
            public static readonly Event<Vector2[]> Ordered = new("Ordered"), CancelUpgradeBuilding = new("CancelUpgradeBuilding");
            public static readonly Event<CoinFlyDelivery> FarmBuildIncome = new("FarmBuildIncome"), HouseBuildIncome = new("HouseBuildIncome");
            public static readonly Event<float> TotalFarmBuildIncome = new("TotalFarmBuildIncome"), TotalHouseBuildIncome = new("TotalHouseBuildIncome");
            public static readonly Event<BuildingDataContainer>
                BuildOrUpgradeSuccess = new("BuildOrUpgradeSuccess"), IsBuildSuccess = new("IsBuildSuccess"), IsUpgradeSuccess = new("IsUpgradeSuccess");
            /// <summary>The player knows more of what a boss dreads.</summary>
            public static readonly Event RiddleTold = new("RiddleTold");
            public static readonly Event BuildOrUpgradeFail = new("BuildOrUpgradeFail");
        }

        public static class Trait
        {
            public static readonly Event<int> StartScareRowTrait = new("StartScareRowTrait");
            public static readonly Event<PickedTrait> Picked = new("TraitPicked");
            public static readonly Event<SpawnUnitInBuildingDelivery> SpawnScareRow = new("SpawnScareRow");
        }
    }
}

public static partial class UnitEventName
{
    public static readonly Event
        UpdateIncome = new("UpdateIncome"), OpenReferBuilding = new("OpenReferBuilding"), FinishHoldUpgrade = new("FinishHoldUpgrade"),
        UpdateViewPreviewBuilding = new("UpdateViewPreviewBuilding"), CancelPick = new("CancelPick"), Perk3006RareActive = new("Perk3006RareActive");
    public static readonly Event<EnumBase.Trait> ShowInfoTrait = new("ShowInfoTrait");
    public static readonly Event<int> PickStraitBuilding = new("PickStraitBuilding");
}

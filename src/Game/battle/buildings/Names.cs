namespace Lanternhold;

public static partial class EventName
{
    public static class BuildingSet { public const string EquipSet = "BuildingSet.EquipSet"; }

    public static partial class GamePlay
    {
        public const string
            SetHeroPositionDone = "SetHeroPositionDone", InitBuildingSuccess = "InitBuildingSuccess", BuildingPickStraitShowInfo = "BuildingPickStraitShowInfo";

        public static class Building
        {
            public const string
                CancelUpgradeBuilding = "CancelUpgradeBuilding", FarmBuildIncome = "FarmBuildIncome", HouseBuildIncome = "HouseBuildIncome",
                TotalFarmBuildIncome = "TotalFarmBuildIncome", TotalHouseBuildIncome = "TotalHouseBuildIncome",
                BuildOrUpgradeSuccess = "BuildOrUpgradeSuccess", IsBuildSuccess = "IsBuildSuccess", IsUpgradeSuccess = "IsUpgradeSuccess",
                BuildOrUpgradeFail = "BuildOrUpgradeFail";
        }

        public static class Trait { public const string StartScareRowTrait = "StartScareRowTrait", SpawnScareRow = "SpawnScareRow"; }
    }
}

public static partial class EnumBase
{
    public enum Trait
    {
        None = 0, RoyalMastery = 1, BuilderGuild = 2, Magic_Armor = 3, AssassinTraining = 4, Commander = 5, CastleUp = 6, GodlyCurse = 7, Knight = 8,
        Spear = 9, Flail = 10, Berserker = 11, Longbow = 12, Crossbow = 13, Hunter = 14, FireArrow = 15, Fortress = 16, Ballista = 17, HotOil = 18,
        Church = 19, ProsperousFarm = 20, ExplodingFarm = 21, ScareCrow = 22, MagicWinds = 23,
    }
}

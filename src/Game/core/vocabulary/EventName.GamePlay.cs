/*
 * Gives the events of a battle their texts, so that whoever raises an event and whoever listens
 * for it share a constant instead of typing the same literal twice. Nothing runs here and no state
 * is held: the compiler puts each text in where its constant is used. The nested classes only
 * group the names for the reader, and a group's name is no part of the text, so two groups can
 * name one event. Unlike the typed Event fields elsewhere in EventName, these strings carry no
 * payload type, so raiser and listener must agree on the arguments by themselves.
 */
namespace Lanternhold;

/// <summary>Events of a battle, nearly all on its own bus.</summary>
public static partial class EventName
{
    /// <summary>
    /// Not partial, unlike the class around it, so a further battle event or group has to be
    /// written inside these braces; a second GamePlay in another part of EventName would not
    /// compile.
    /// </summary>
    public static class GamePlay
    {
        /// <summary>
        /// Near names are separate events: Paused is not heard by a listener of PausedGame, nor
        /// EnemyDie by one of EnemyDieWithSource. The text decides, not the constant's name: q
        /// stands for "UpdateEnemyDataWave", so a search for that text finds this declaration but
        /// not the places that use q. UpgradeMainBuilding has the same text as
        /// Building.UpgradeMainBuilding below, so on one bus either name reaches the listeners of
        /// both.
        /// </summary>
        public const string
            ResumeData = "ResumeData", InitBuildingSuccess = "InitBuildingSuccess", UpdateSourceType = "UpdateSourceType",
            AddCoinWinWave = "AddCoinWinWave", IncomeChanged = "IncomeChanged", IndicatorFinish = "IndicatorFinish", IndicatorShow = "IndicatorShow",
            IndicatorReset = "IndicatorReset", InitEnemyDataWave = "InitEnemyDataWave", q = "UpdateEnemyDataWave", ReInitWaveData = "ReInitWaveData",
            NextWave = "NextWave", BonusStats = "BonusStats", InitGamePlay = "InitGamePlay", AfterInitGamePlay = "AfterInitGamePlay",
            AfterInitGamePlayDelaySecond = "AfterInitGamePlayDelaySecond", UpdateTextSilverBonus = "UpdateTextSilverBonus",
            SetHeroPositionDone = "SetHeroPositionDone", StartDay = "StartDay", FinishDay = "FinishDay", StartNight = "StartNight",
            FinishNight = "FinishNight", Win = "Win", Lose = "Lose", WinWave = "WinWave", StopFight = "StopFight", LoseInNight = "LoseInNight",
            AddUnit = "AddUnit", RemoveUnit = "RemoveUnit", HeroRevive = "HeroRevive", HeroDie = "HeroDie", StopPlayer = "StopPlayer",
            FinishStopPlayer = "FinishStopPlayer", TroopsDie = "TroopsDie", TroopBeforeDie = "TroopBeforeDie", TroopsDiePrepare = "TroopsDiePrepare",
            DisableLure = "DisableLure", ShowHiddenReward = "ShowHiddenReward", CountEnemyDataWave = "CountEnemyDataWave",
            BuildingDie = "BuildingDie", BuildingRevive = "BuildingRevive", BuildingMainDie = "BuildingMainDie",
            UpgradeMainBuilding = "UpgradeMainBuilding", EnemyDie = "EnemyDie", EnemyDieWithSource = "EnemyDieWithSource",
            EnemyBeforeDie = "EnemyBeforeDie", SpawnUnitInBuilding = "SpawnUnitInBuilding", SpawnWall = "SpawnWall",
            BuildingSeekHero = "BuildingSeekHero", BuildingNotSeekHero = "BuildingNotSeekHero", PickStraitShowInfo = "PickStraitShowInfo",
            BuildingPickStraitShowInfo = "BuildingPickStraitShowInfo", PickStraitSuccess = "PickStraitSuccess", PickStraitFail = "PickStraitFail",
            TroopsSpawn = "TroopsSpawn", EnemyPreSpawn = "EnemyPreSpawn", EnemySpawn = "EnemySpawn", EnemySpawnPointStart = "EnemySpawnPointStart",
            EnemySpawnNumber = "EnemySpawnNumber", BossSpawn = "BossSpawn", OnLure = "OnLure", OnHideUpgrade = "OnHideUpgrade",
            OnShowUpgrade = "OnShowUpgrade", EndLure = "EndLure", DestroyGamePlay = "DestroyGamePlay", Paused = "Paused", UnPaused = "UnPaused",
            PausedGame = "PausedGame", UnPausedGame = "UnPausedGame", HideIndicator = "HideIndicator", EnemyDropCoin = "EnemyDropCoin",
            RevertData = "RevertData", PickStoryFromNpc = "PickStoryFromNpc", PickStoryFromNpcSuccess = "PickStoryFromNpcSuccess",
            X2GameSpeed = "X2GameSpeed", X3GameSpeed = "X3GameSpeed", Trialx2SpeedEndPack = "Trialx2SpeedEndPack",
            BuffFinalDameBoss = "BuffFinalDameBoss", ReduceDamageBossCard50067 = "ReduceDamageBossCard50067", Card50069Buff = "Card50069Buff",
            Card50069Check = "Card50069Check", Card50069DataCheck = "Card50069DataCheck", DataCoinWinWave = "DataCoinWinWave",
            DataAttackSpeed = "DataAttackSpeed", ClaimHiddenRewardSuccess = "ClaimHiddenRewardSuccess", EnableBtnGoNight = "EnableBtnGoNight",
            CastleUnderAttack = "CastleUnderAttack";

        public static class Effect
        {
            /// <summary>
            /// UnitRoot and UnitSlow both hold "UnitSlow", so on one bus a listener of either hears
            /// both, while UnitRemoveRoot and RemoveUnitSlow have texts of their own. The names
            /// with BurningDOT are likewise apart from those with Burning alone.
            /// </summary>
            public const string
                UnitFear = "UnitFear", UnitRemoveFear = "UnitRemoveFear", UnitPoison = "UnitPoison", UnitBurningDOT = "UnitBurningDOT",
                RemoveUnitSlow = "RemoveUnitSlow", UnitSlow = "UnitSlow", UnitRemovePoison = "UnitRemovePoison",
                UnitRemoveBurning = "UnitRemoveBurning", UpdateStackPoison = "UpdateStackPoison", UpdateStackBurning = "UpdateStackBurning",
                DealSlowEffect = "DealSlowEffect", DealHealEffect = "DealHealEffect", UnitRoot = "UnitSlow", DealRootEffect = "DealRootEffect",
                UnitRemoveRoot = "UnitRemoveRoot", UnitRemoveBurningDOT = "UnitRemoveBurningDOT", UpdateStackBurningDOT = "UpdateStackBurningDOT",
                AddEffect = "AddEffect";
        }

        public static class Favor
        {
            /// <summary>
            /// These texts bear no mark of their group, so an equal text added to another group
            /// would become the same event on a shared bus.
            /// </summary>
            public const string
                RollFavor = "RollFavor", PickFavor = "PickFavor", ShowFavor = "ShowFavor", AddCoinFavor = "AddCoinFavor";
        }

        public static class Building
        {
            /// <summary>
            /// Farm, house and windmill each have two texts, one of them with Total in front, and a
            /// listener of one does not hear the other; CastleIncome has no such partner.
            /// BuildOrUpgradeSuccess, IsBuildSuccess and IsUpgradeSuccess are also three events, so
            /// raising the first does not by itself raise either of the others.
            /// </summary>
            public const string
                SeekBuilding = "SeekBuilding", RemoveBuilding = "RemoveBuilding", CancelUpgradeBuilding = "CancelUpgradeBuilding",
                FarmBuildIncome = "FarmBuildIncome", HouseBuildIncome = "HouseBuildIncome", CastleIncome = "CastleIncome",
                TotalFarmBuildIncome = "TotalFarmBuildIncome", TotalHouseBuildIncome = "TotalHouseBuildIncome",
                TroopsBuildingUpgradeSuccess = "TroopsBuildingUpgradeSuccess", HoldSuccess = "HoldSuccess",
                TotalWindMildIncome = "TotalWindMildIncome", WindMildBuildIncome = "WindMildBuildIncome",
                BuildOrUpgradeSuccess = "BuildOrUpgradeSuccess", IsBuildSuccess = "IsBuildSuccess", IsUpgradeSuccess = "IsUpgradeSuccess",
                BuildOrUpgradeFail = "BuildOrUpgradeFail", ReplaceBuilding = "ReplaceBuilding", UpgradeMainBuilding = "UpgradeMainBuilding",
                ReviveBuilding = "ReviveBuilding";
        }

        public static class Trait
        {
            /// <summary>
            /// StartScareRowTrait and SpawnScareRow are two events, although both concern the same
            /// thing.
            /// </summary>
            public const string
                StartCommanderTrait = "StartCommanderTrait", StartTowerTrait = "StartTowerTrait", StartScareRowTrait = "StartScareRowTrait",
                SpawnScareRow = "SpawnScareRow";
        }
    }
}

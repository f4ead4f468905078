namespace Lanternhold;

public static partial class EventName
{
    public static class Tutorial
    {
        public static readonly Event
            CampaignTutorial = new("CampaignTutorial"), EndCampaignTutorial = new("EndCampaignTutorial"), UpdateRadius = new("UpdateRadius"),
            TutBuildBuildingStartShowStrait = new("TutBuildBuildingStartShowStrait");
    }

    public static partial class GamePlay
    {
        public static readonly Event
            ResumeData = new("ResumeData"), IncomeChanged = new("IncomeChanged"), IndicatorReset = new("IndicatorReset"),
            ReInitWaveData = new("ReInitWaveData"), InitGamePlay = new("InitGamePlay"), AfterInitGamePlay = new("AfterInitGamePlay"),
            AfterInitGamePlayDelaySecond = new("AfterInitGamePlayDelaySecond"),
            StartDay = new("StartDay"), FinishDay = new("FinishDay"), StartNight = new("StartNight"), FinishNight = new("FinishNight"),
            Win = new("Win"), Lose = new("Lose"), WinWave = new("WinWave"), StopFight = new("StopFight"), LoseInNight = new("LoseInNight"),
            HeroRevive = new("HeroRevive"), HeroDie = new("HeroDie"), DisableLure = new("DisableLure"), BuildingMainDie = new("BuildingMainDie"),
            OnLure = new("OnLure"), EndLure = new("EndLure"), Paused = new("Paused"), UnPaused = new("UnPaused"), PausedGame = new("PausedGame"),
            UnPausedGame = new("UnPausedGame"), RevertData = new("RevertData"),
            EnableBtnGoNight = new("EnableBtnGoNight");
        public static readonly Event<float>
            AddCoinWinWave = new("AddCoinWinWave"), DataCoinWinWave = new("DataCoinWinWave"), EnemySpawnNumber = new("EnemySpawnNumber");
        public static readonly Event<int> IndicatorFinish = new("IndicatorFinish"), NextWave = new("NextWave");
        public static readonly Event<IndicatorDelivery> IndicatorShow = new("IndicatorShow");
        public static readonly Event<EnemyData[]> InitEnemyDataWave = new("InitEnemyDataWave"), CountEnemyDataWave = new("CountEnemyDataWave");
        public static readonly Event<UnitBattleInterface> AddUnit = new("AddUnit"), RemoveUnit = new("RemoveUnit");
        public static readonly Event<TroopsDataContainer>
            TroopsDie = new("TroopsDie"), TroopBeforeDie = new("TroopBeforeDie"), TroopsSpawn = new("TroopsSpawn"),
            Card50069Buff = new("Card50069Buff");
        public static readonly Event<TroopsDiePrepare> TroopsDiePrepare = new("TroopsDiePrepare");
        public static readonly Event<UnitBattleInterface> BuildingDie = new("BuildingDie"), BuildingRevive = new("BuildingRevive");
        public static readonly Event<EnemyDataContainer>
            EnemyDie = new("EnemyDie"), EnemyBeforeDie = new("EnemyBeforeDie"),
            EnemySpawn = new("EnemySpawn"), BossSpawn = new("BossSpawn");
        public static readonly Event<SpawnUnitInBuildingDelivery> SpawnUnitInBuilding = new("SpawnUnitInBuilding");
        public static readonly Event<UnitSpawnData> EnemyPreSpawn = new("EnemyPreSpawn");
        public static readonly Event<Vector2> EnemySpawnPointStart = new("EnemySpawnPointStart");
        public static readonly Event<TakeDamageBaseDelivery> BuffFinalDameBoss = new("BuffFinalDameBoss"), Struck = new("Struck");
        public static readonly Event<SummonQuestion> Card50069Check = new("Card50069Check");
        public static readonly Event<bool> CastleUnderAttack = new("CastleUnderAttack");
    }
}

public static partial class ModalKey { public const string Victory = "screen_victory", Lose = "screen_lose"; }

public static partial class EnumBase
{
    /// <summary>How a health change is shown.</summary>
    public enum HealChangeTypes { Normal = 0, CritDamage = 1, Regend = 2, DamageUnDefined = 3, Shield = 4 }

    /// <summary>How an enemy picks among targets.</summary>
    public enum EnemyTarget { Closest = 0, FirstSeek = 1, HighestHp = 2 }

    /// <summary>Switches a game mode answers for the battle HUD, the music and the tutorials.</summary>
    public enum ModeCondition
    {
        ShowBossSkillInfo = 1, ShowBtnHomeInPause = 2, ShowBtnReplayInPause = 3, ShowBtnSurrenderInPause = 4, ShowBtnGoNightNormal = 5,
        ShowBtnGoNightGuildBoss = 6, HasMainBuilding = 7, IsNormalBgm = 8, ShowEnemyIndicator = 9,
    }
}

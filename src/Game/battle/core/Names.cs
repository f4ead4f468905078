namespace Lanternhold;

public static partial class EventName
{
    public static class Tutorial
    {
        public const string CampaignTutorial = "CampaignTutorial", EndCampaignTutorial = "EndCampaignTutorial", UpdateRadius = "UpdateRadius",
            TutBuildBuildingStartShowStrait = "TutBuildBuildingStartShowStrait";
    }

    public static partial class GamePlay
    {
        public const string
            ResumeData = "ResumeData", AddCoinWinWave = "AddCoinWinWave", IncomeChanged = "IncomeChanged", IndicatorFinish = "IndicatorFinish",
            IndicatorShow = "IndicatorShow", IndicatorReset = "IndicatorReset", InitEnemyDataWave = "InitEnemyDataWave",
            ReInitWaveData = "ReInitWaveData", NextWave = "NextWave", InitGamePlay = "InitGamePlay", AfterInitGamePlay = "AfterInitGamePlay",
            AfterInitGamePlayDelaySecond = "AfterInitGamePlayDelaySecond", StartDay = "StartDay",
            FinishDay = "FinishDay", StartNight = "StartNight", FinishNight = "FinishNight", Win = "Win", Lose = "Lose", WinWave = "WinWave",
            StopFight = "StopFight", LoseInNight = "LoseInNight", AddUnit = "AddUnit", RemoveUnit = "RemoveUnit", HeroRevive = "HeroRevive",
            HeroDie = "HeroDie", TroopsDie = "TroopsDie", TroopBeforeDie = "TroopBeforeDie", TroopsDiePrepare = "TroopsDiePrepare",
            DisableLure = "DisableLure", CountEnemyDataWave = "CountEnemyDataWave", BuildingDie = "BuildingDie", BuildingRevive = "BuildingRevive",
            BuildingMainDie = "BuildingMainDie", EnemyDie = "EnemyDie", EnemyBeforeDie = "EnemyBeforeDie",
            SpawnUnitInBuilding = "SpawnUnitInBuilding", TroopsSpawn = "TroopsSpawn", EnemyPreSpawn = "EnemyPreSpawn", EnemySpawn = "EnemySpawn",
            EnemySpawnPointStart = "EnemySpawnPointStart", EnemySpawnNumber = "EnemySpawnNumber", BossSpawn = "BossSpawn", OnLure = "OnLure",
            EndLure = "EndLure", Paused = "Paused", UnPaused = "UnPaused", PausedGame = "PausedGame", UnPausedGame = "UnPausedGame",
            RevertData = "RevertData", BuffFinalDameBoss = "BuffFinalDameBoss", Card50069Buff = "Card50069Buff", Card50069Check = "Card50069Check",
            Card50069DataCheck = "Card50069DataCheck", DataCoinWinWave = "DataCoinWinWave", EnableBtnGoNight = "EnableBtnGoNight",
            CastleUnderAttack = "CastleUnderAttack";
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

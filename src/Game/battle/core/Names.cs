namespace Lanternhold;

public static partial class EventName
{
    /// <summary>What happens in a battle. Whoever has to come before or after others at dawn or nightfall uses the hours of <see cref="BattleDay"/> instead.</summary>
    public static partial class GamePlay
    {
        // the beginning: before the map is laid; all is there; some seconds later, when the player has seen it
        public static readonly Event
            InitGamePlay = new("InitGamePlay"), AfterInitGamePlay = new("AfterInitGamePlay"),
            AfterInitGamePlayDelaySecond = new("AfterInitGamePlayDelaySecond"), ResumeData = new("ResumeData");

        // a day ends when the player calls the night, which begins when it is dark; it ends in the light after the won wave, and the next day begins
        public static readonly Event
            StartDay = new("StartDay"), FinishDay = new("FinishDay"), StartNight = new("StartNight"), WinWave = new("WinWave"), FinishNight = new("FinishNight");
        /// <summary>All cards of the morning have been read: the player goes to work.</summary>
        public static readonly Event MorningTold = new("MorningTold");
        /// <summary>The last of a night has fallen. The wave is won a little later, unless others come.</summary>
        public static readonly Event FieldClear = new("FieldClear");
        /// <summary>The number of the wave that the new day prepares for.</summary>
        public static readonly Event<int> NextWave = new("NextWave");

        // the end: nobody fights any more; the keep has fallen, and a step later; how the battle ended
        public static readonly Event
            StopFight = new("StopFight"), LoseInNight = new("LoseInNight"), BuildingMainDie = new("BuildingMainDie"), Win = new("Win"), Lose = new("Lose");

        /// <summary>Night falls, and his stats are complete: what he wears acts on them before he gets his health.</summary>
        public static readonly Event ArmHero = new("ArmHero");
        public static readonly Event HeroDie = new("HeroDie"), HeroRevive = new("HeroRevive");
        /// <summary>The hero's call to the troops: they come, and he lets go of them; the button for it is there, and gone.</summary>
        public static readonly Event OnLure = new("OnLure"), EndLure = new("EndLure"), ShowLure = new("ShowLure"), DisableLure = new("DisableLure");

        /// <summary>Silver: so many coins burst out of the keep after a won wave.</summary>
        public static readonly Event<float> AddCoinWinWave = new("AddCoinWinWave");

        /// <summary>For modes that go back to the day in the middle of a night. None does yet.</summary>
        public static readonly Event RevertData = new("RevertData");

        /// <summary>Anybody takes part in the battle, or no longer does.</summary>
        public static readonly Event<UnitBattleInterface> AddUnit = new("AddUnit"), RemoveUnit = new("RemoveUnit");

        /// <summary>Before it has stats: what it carries can still be changed.</summary>
        public static readonly Event<UnitSpawnData> EnemyPreSpawn = new("EnemyPreSpawn");
        /// <summary>It has come; "Before": its effects are still on it, and it is still counted.</summary>
        public static readonly Event<EnemyDataContainer>
            EnemySpawn = new("EnemySpawn"), BossSpawn = new("BossSpawn"), EnemyBeforeDie = new("EnemyBeforeDie"), EnemyDie = new("EnemyDie");
        /// <inheritdoc cref="EnemySpawn"/>
        public static readonly Event<TroopsDataContainer>
            TroopsSpawn = new("TroopsSpawn"), TroopBeforeDie = new("TroopBeforeDie"), TroopsDie = new("TroopsDie"), Card50069Buff = new("Card50069Buff");
        /// <summary>Asks whether another troop may come for the fallen one.</summary>
        public static readonly Event<TroopsDiePrepare> TroopsDiePrepare = new("TroopsDiePrepare");
        public static readonly Event<SummonQuestion> Card50069Check = new("Card50069Check");
        public static readonly Event<SpawnUnitInBuildingDelivery> SpawnUnitInBuilding = new("SpawnUnitInBuilding");
        public static readonly Event<UnitBattleInterface> BuildingDie = new("BuildingDie"), BuildingRevive = new("BuildingRevive");

        /// <summary>Before a boss loses health: the damage can still be changed.</summary>
        public static readonly Event<TakeDamageBaseDelivery> BuffFinalDameBoss = new("BuffFinalDameBoss");
        /// <summary>Whatever strikes, somebody loses health by it, and still has it.</summary>
        public static readonly Event<Hit> Wounded = new("Wounded");
        /// <summary>Whatever struck, somebody has gone to bed by it.</summary>
        public static readonly Event<Hit> LastHit = new("LastHit");
        /// <summary>So many have gone to bed with the help of a card, the last of them there.</summary>
        public static readonly Event<(ISource Card, float Many, UnitBattleInterface At)> CardHelped = new("CardHelped");
        /// <summary>A building has helped against a boss; and the words for what it has done in his last act.</summary>
        public static readonly Event<(UnitBattleInterface Building, string? Did)> BossHelped = new("BossHelped");
        /// <summary>Anybody's blow has landed.</summary>
        public static readonly Event<TakeDamageBaseDelivery> Struck = new("Struck");
        /// <summary>A building has lost some of its health, whatever took it.</summary>
        public static readonly Event<TakeDamageBaseDelivery> BuildingHurt = new("BuildingHurt");
    }
}

public static partial class ModalKey { public const string Victory = "screen_victory", Lose = "screen_lose"; }

public static partial class EnumBase
{
    /// <summary>The forms that buildings choose.</summary>
    public enum Trait
    {
        None = 0, RoyalMastery = 1, BuilderGuild = 2, Magic_Armor = 3, AssassinTraining = 4, Commander = 5, CastleUp = 6, GodlyCurse = 7, Knight = 8,
        Spear = 9, Flail = 10, Berserker = 11, Longbow = 12, Crossbow = 13, Hunter = 14, FireArrow = 15, Fortress = 16, Ballista = 17, HotOil = 18,
        Church = 19, ProsperousFarm = 20, ExplodingFarm = 21, ScareCrow = 22, MagicWinds = 23,
    }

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

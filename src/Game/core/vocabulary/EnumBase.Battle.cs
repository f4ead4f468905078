namespace Lanternhold;

/// <summary>Units, stats and effects of a battle.</summary>
public static partial class EnumBase
{
    public enum AttackTypes { Melee = 0, Range = 1 }

    /// <summary>The basic unit animation states.</summary>
    public enum Anims { Idle = 0, Move = 1, Attack = 2, Die = 3 }

    /// <summary>How a unit is animated.</summary>
    public enum AnimationType { Animator = 0, Skeletal = 1 }

    public enum MovementType { Joystick = 0, AStar = 1 }

    /// <summary>The two sides a target can be on.</summary>
    public enum TargetType { Hero = 0, Enemy = 1 }

    /// <summary>What an enemy attacks first.</summary>
    public enum TargetPriorityType { BaseCastle = 0, Hero = 1, ClosestUnit = 2, Barrier = 3, ClosestBuilding = 4 }

    /// <summary>Collision layer numbers of the scene.</summary>
    public enum GameLayers { Land = 6, Hero = 7, Attack = 8, Building = 9, Enemy = 10, Ally = 11, BuildingDetect = 12, BuildingIgnoreHero = 15 }

    /// <summary>How a building or card stat value is applied (none, flat, percent, flat on the total, percent of the total).</summary>
    public enum StatModTypes { None = 0, Number = 1, Percent = 2, NumberTotal = 3, PercentTotal = 4 }

    public enum GameTags
    {
        Hero = 0, Melee = 1, Ranged = 2, Fly = 3, BuildingDestroyer = 4, BaseDestroyer = 5, Slayer = 6, Tanker = 7, Building = 8, Troops = 9,
        UnderGround = 10,
    }

    public enum IndicatorTypes { Spawn = 0 }

    public enum UnitType { None = 0, Enemy = 1, Ally = 2, Build = 3, Hero = 4, ScareRow = 5, Npc = 6, Boss = 10, EasterEggUnit = 11 }

    /// <summary>How a health change is shown.</summary>
    public enum HealChangeTypes { Normal = 0, CritDamage = 1, Regend = 2, DamageUnDefined = 3, Shield = 4 }

    /// <summary>What a stat modifier changes: the base value or the total, by an amount or a part.</summary>
    public enum RPGStatModType { BaseAdd = 0, BasePercent = 1, TotalAdd = 2, TotalPercent = 3 }

    /// <summary>Which units a buff applies to.</summary>
    public enum UnitBuffType
    {
        None = 0, Troops = 1, Building = 2, Hero = 3, MeleeTroops = 4, RangeTroops = 5, AllBuilding = 6, GroundEnemy = 7, FlyEnemy = 8,
        AllBuildingNonIncome = 9,
    }

    /// <summary>Card stat keys; -1 means none.</summary>
    public enum CardStat
    {
        None = -1, Health = 0, Damage = 1, RangeAtk = 2, CritChance = 3, CritDamage = 4, AttackSpeed = 5, MoveSpeed = 6, RespawnCooldown = 7,
        HealthRegen = 8, SilverBonus = 20, BuildingCost = 21, Income = 22, AbsoluteDeath = 23, Builder = 24, SilverEarnToTake = 25, SilverFirst = 26,
    }

    /// <summary>Building stat columns of the config tables; values 0 to 7 are base values, 100 and up modifiers.</summary>
    public enum BuildingStatTypeInCsv
    {
        Attack = 0, Hp = 1, AttackRange = 2, Defense = 3, AttackSpeed = 4, Income = 5, BuildingCost = 6, SpawnTime = 7, HpPercent = 100,
        AttackPercent = 101, PercentTakeDamage = 102, AtkSpeedPercent = 103, MoveSpeedPercent = 104, Duration = 105, TowerTargetCount = 106,
        DefPercent = 107, SkillCoolDown = 108, SkillDamageRaw = 109, AttackCoolDown = 110, MeleeDamage = 111, RangeDamage = 112, SkillHealing = 113,
        SkillPercentDamage = 114,
    }

    public enum Trait
    {
        None = 0, RoyalMastery = 1, BuilderGuild = 2, Magic_Armor = 3, AssassinTraining = 4, Commander = 5, CastleUp = 6, GodlyCurse = 7, Knight = 8,
        Spear = 9, Flail = 10, Berserker = 11, Longbow = 12, Crossbow = 13, Hunter = 14, FireArrow = 15, Fortress = 16, Ballista = 17, HotOil = 18,
        Church = 19, ProsperousFarm = 20, ExplodingFarm = 21, ScareCrow = 22, MagicWinds = 23,
    }

    /// <summary>How an enemy picks among targets.</summary>
    public enum EnemyTarget { Closest = 0, FirstSeek = 1, HighestHp = 2 }

    public enum EffectGroupID { Buff = 1, CrowControl = 2, DeBuff = 3, DOT = 4, DOTStack = 5 }

    public enum EffectID
    {
        None = 0, Channeling = 1, Stun = 2, LifeSteal = 3, InvincibleShield = 4, Shield = 5, Freeze = 6, Haste = 7, Quick = 8, Burning = 9, Slow = 10,
        Poison = 11, Fear = 12, BurningNoVfx = 13, TimeStop = 14, InvincibleShield2 = 15, BlockDamage = 16, BurningDOT = 17, Root = 18,
        PoisonUnique = 19, Poison22009AutoStack = 20, ReduceDamage = 21,
    }

    /// <summary>Switches a game mode answers for the battle HUD, the music and the tutorials.</summary>
    public enum ModeCondition
    {
        ShowBtnTeleport = 0, ShowBossSkillInfo = 1, ShowBtnHomeInPause = 2, ShowBtnReplayInPause = 3, ShowBtnSurrenderInPause = 4,
        ShowBtnGoNightNormal = 5, ShowBtnGoNightGuildBoss = 6, HasMainBuilding = 7, IsNormalBgm = 8, ShowEnemyIndicator = 9, TutBuildCastleBegin = 10,
        TutBeginAtNight = 11, TutSkipWinBattle = 12, TutNoSpawnEnemy = 13, TutShowTargetIndicator = 14, ShowBossSkillInfoAfterPickFavor = 15,
    }

    public enum FavorParamType { IsSpawned = 0, Stack = 1, IsBuff = 2, Wave = 3, IsActive = 4 }

    /// <summary>Whether a position is in the world or on the UI.</summary>
    public enum PosType { World = 0, UI = 1 }
}

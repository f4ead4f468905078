/*
 * Gives numbers and names to the choices, roles, parameters and board cells of several game modes;
 * it is pure vocabulary, without state or behaviour. Every member has an explicit number, so lines
 * may be reordered freely, while renumbering changes what an already stored number means. Where
 * zero is None, an unset value is recognisable; elsewhere zero is a real choice, such as
 * ShrineType.Ads or ActionCode.Join.
 */
namespace Lanternhold;

/// <summary>Adventure, guild, pets and live events.</summary>
public static partial class EnumBase
{
    public enum ShrineType { Ads = 0, Gem = 1 }

    public enum AdventureRelicType { AncientDrum = 0, FireSeal = 1, JusticeFlag = 2, KingClone = 3 }

    public enum GuildBossDifficultyParam { None = 0, BossLevel = 1, GameplayDuration = 2, MaxPhase = 3 }

    public enum GuildBossPhaseParam
    {
        None = 0, DamageToNextPhase = 1, RemainTimeToNextPhase = 2, BonusDamageTaken = 3, BonusGameplayDuration = 4, CameraSize = 5,
    }

    public enum ActionCode { Join = 0, Kick = 1, Leave = 2, SetRole = 3 }

    /// <summary>
    /// The numbers rise from Member to Lead, so role &gt;= GuildRole.SubLead selects SubLead and
    /// Lead. An unset role reads as Member.
    /// </summary>
    public enum GuildRole { Member = 0, SubLead = 1, Lead = 2 }

    public enum GuildLeaderboardType { Boss = 0, Activity = 1 }

    public enum GuildLeaderboardScope { Local = 0, Global = 1 }

    public enum PetPassiveBonusType { None = 0, BonusRpgStat = 1, BonusEffect = 2, IncreaseBossDmg = 3, IncreaseEnemyDmg = 4, BonusActiveSkill = 5 }

    /// <summary>Attack and skill of each pet, by its id.</summary>
    public enum PetSkillId
    {
        /// <summary>
        /// Pet 60000 + n owns the values 2n and 2n + 1, so value / 2 + 60000 gives the pet back: 25
        /// / 2 is 12, hence pet 60012.
        /// </summary>
        Pet_60000_Attack = 0, Pet_60000_Skill = 1, Pet_60001_Attack = 2, Pet_60001_Skill = 3, Pet_60002_Attack = 4, Pet_60002_Skill = 5,
        /// <summary>
        /// Pet 60003 has its skill on the even number and its attack on the odd one, the reverse of
        /// all the others; telling attack from skill by parity fails here, so use the names.
        /// </summary>
        Pet_60003_Skill = 6, Pet_60003_Attack = 7, Pet_60004_Attack = 8, Pet_60004_Skill = 9, Pet_60005_Attack = 10, Pet_60005_Skill = 11,
        Pet_60006_Attack = 12, Pet_60006_Skill = 13, Pet_60007_Attack = 14, Pet_60007_Skill = 15, Pet_60008_Attack = 16, Pet_60008_Skill = 17,
        Pet_60009_Attack = 18, Pet_60009_Skill = 19, Pet_60010_Attack = 20, Pet_60010_Skill = 21, Pet_60011_Attack = 22, Pet_60011_Skill = 23,
        Pet_60012_Attack = 24, Pet_60012_Skill = 25, Pet_60013_Attack = 26, Pet_60013_Skill = 27, Pet_60014_Attack = 28, Pet_60014_Skill = 29,
        Pet_60015_Attack = 30, Pet_60015_Skill = 31, Pet_60016_Attack = 32, Pet_60016_Skill = 33, Pet_60017_Attack = 34, Pet_60017_Skill = 35,
        Pet_60018_Attack = 36, Pet_60018_Skill = 37, Pet_60019_Attack = 38, Pet_60019_Skill = 39, Pet_60020_Attack = 40, Pet_60020_Skill = 41,
        Pet_60021_Attack = 42, Pet_60021_Skill = 43, Pet_60022_Attack = 44, Pet_60022_Skill = 45, Pet_60023_Attack = 46, Pet_60023_Skill = 47,
        Pet_60024_Attack = 48, Pet_60024_Skill = 49, Pet_60025_Attack = 50, Pet_60025_Skill = 51, Pet_60026_Attack = 52, Pet_60026_Skill = 53,
    }

    /// <summary>Pet animation names; the member names are the animation names used by the pet animator.</summary>
    public enum PetAnimationName
    {
        idle = 0, active = 1, drag = 2, lobby = 3, move_run = 4, move_walk = 5, normal_attack = 6, lobby_start = 7, normal_loop = 8, normal_end = 9,
        lobby_end = 10, drag_start = 11, drag_end = 12,
    }

    public enum PetUpgradeEffectType { none = 0, buff_owner_atk_percent = 1, buff_owner_hp_percent = 2 }

    public enum PetListType { Battle = 0, Farm = 1 }

    public enum EasterEggNodeType { None = 0, StartPoint = 1, Reward = 2, LuckyWheel = 3, RabbitCard = 4, EventCard = 5, SpecialReward = 6 }

    public enum EasterEggEventCardType { None = 0, EvenOrOdd = 1, ToTheStart = 2, FatedDice = 3, Rich = 4, GoldenRoad = 5 }

    /// <summary>The second edition of the egg hunt; its members are those of the first.</summary>
    public enum EasterEggReskinNodeType { None = 0, StartPoint = 1, Reward = 2, LuckyWheel = 3, RabbitCard = 4, EventCard = 5, SpecialReward = 6 }

    /// <summary>
    /// Matches EasterEggEventCardType number for number, so a cast by way of int keeps the meaning:
    /// Rich is 4 in both. To the compiler they are unrelated types, and a member added to just one
    /// breaks the match.
    /// </summary>
    public enum EasterEggReskinEventCardType { None = 0, EvenOrOdd = 1, ToTheStart = 2, FatedDice = 3, Rich = 4, GoldenRoad = 5 }

    public enum HalloweenMiningCellType
    {
        None = 0, Ground = 1, StatueSmall = 2, StatueMedium = 3, StatueBig = 4, Gate = 5, Reward = 6, HardObject = 7, Miner = 8, MysteryPot = 9,
        BoosterRadar = 10, BoosterDynamite = 11, GoldRushGround = 12, GoldRushStatue = 13, X2RewardGround = 14, DailyIAA = 15, Reward1 = 16,
        /// <summary>
        /// Reward1 to Reward26 run without a gap, RewardN being 15 + N: Reward10 is 25. The plain
        /// Reward (6) lies outside that range, and 42 is taken by GoldRushGate, so the run cannot
        /// grow by the same formula.
        /// </summary>
        Reward2 = 17, Reward3 = 18, Reward4 = 19, Reward5 = 20, Reward6 = 21, Reward7 = 22, Reward8 = 23, Reward9 = 24, Reward10 = 25, Reward11 = 26,
        Reward12 = 27, Reward13 = 28, Reward14 = 29, Reward15 = 30, Reward16 = 31, Reward17 = 32, Reward18 = 33, Reward19 = 34, Reward20 = 35,
        Reward21 = 36, Reward22 = 37, Reward23 = 38, Reward24 = 39, Reward25 = 40, Reward26 = 41, GoldRushGate = 42,
    }
}

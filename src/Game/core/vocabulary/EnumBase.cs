namespace Lanternhold;

/// <summary>
/// Enumerations that many features share. Their values are stored in saves, collections and backend rows and never change;
/// names are written as the backend and the saves know them. Code may leave the class name out.
/// </summary>
public static partial class EnumBase
{
    /// <summary>The features that unlock one after another as the player progresses; the unlock state lives in the feature module.</summary>
    public enum FeatureType
    {
        BuildingResearch = 2, Shop = 5, ItemEquipment = 3, CardEquipment = 4, IdleReward = 6, FreeReward = 7, Quest = 8, LuckyWheel = 9,
        GachaMount = 10, GachaArtifact = 11, GachaHero = 13, HeroShop = 14, AdventureMode = 15, AdventureHeroPack = 16, DailyChallenge = 17,
        LuckyDraw = 18, BuildingSet = 19, EasterEgg = 20, X3Stamina = 21, Guild = 22, EasterEggReskin = 23, Pet = 24, LuckyBall = 25, MidAutumn = 26,
        Halloween = 27, WorldDifficulty = 28,
    }

    /// <summary>The lists of errands; "All" means every one of them.</summary>
    public enum QuestLocation
    {
        DailyQuest = 0, Achievement = 1, WeeklyQuest = 2, ChristmasDailyQuest = 3, All = 4, DailyChallengeAchievement = 5, DailyChallengeQuest = 6,
        EasterEggDailyQuest = 7, EasterEggReskinDailyQuest = 8, EventPetDailyQuest = 9, MidAutumnDailyQuest = 10, MidAutumnAchievement = 11,
        HalloweenDailyQuest = 12, HalloweenAchievement = 13,
    }

    /// <summary>The rarity grades of items, cards, pets, favors and rewards.</summary>
    public enum Rarity { Common = 0, Rare = 1, Epic = 2, Unique = 3, Legendary = 4, Divine = 5 }

    /// <summary>
    /// The currencies, tickets, points, bonuses and random-reward tokens that a Resource names by its id.
    /// </summary>
    public enum MoneyType
    {
        None = -1, Gold = 0, Gem = 1, Stamina = 2, AdventureTicket = 3, DailyChallengeCoin = 5, NormalKeyItemKey = 7, GoldenItemKey = 8,
        DailyChallengeTicket = 9, GoldenCardKey = 10, Chip = 11, SkipTicket = 12, CampaignStar = 13, WeaponScroll = 14, ArtifactScroll = 15,
        MountScroll = 16, HeroScroll = 17, QuestGrowthFundPoint = 21, DailyChestPoint = 22, Silver = 23, RandomScrollItem = 24, WeekChestPoint = 25,
        GuildBossTicket = 26, GuildCoin = 27, GuildExp = 28, GuildPoint = 29, BuildingSetToken = 30, ResearchPoint = 31, IdleTaxUpgradeToken = 32,
        HiddenReward = 302, Ads = 102, IAP = 103, PremiumCardSlot = 104, RandomGem = 301, RemoveAds = 400, GameSpeedX2 = 401, GameSpeedX3 = 402,
        CoinX2 = 403, CoinX3 = 404, X2RewardAdventure = 405, X2SpeedGateAdventure = 406, XPlayReward = 407, DailyGem = 408, DailyEquipmentKey = 409,
        DailyCardKey = 410, DailyStamina = 411, BonusCampaign = 412, BonusAdventure = 413, BonusIdleTaxLifetime = 414, BonusMaxStamina = 415,
        XLuckyWheelReward = 416, BonusMaxIdleTax = 417, FreeDoubleReward = 418, XDailyDealReset = 419, BonusIdleTax = 420,
        DailyDailyChallengeCoin = 421, DailyChallengeQuestBonusX = 422, EasterEggDailyDice = 423, BenefitResearchTeamNumber = 424,
        BenefitResearchTimeReduce = 425, BenefitResearchAutoResearch = 426, RandomEquipmentCommon = 500, RandomEquipmentRare = 501,
        RandomEquipmentEpic = 502, RandomEquipmentUnique = 503, RandomEquipmentLegendary = 504, RandomEquipmentDivine = 505, RandomWeaponCommon = 510,
        RandomWeaponRare = 511, RandomWeaponEpic = 512, RandomWeaponUnique = 513, RandomWeaponLegendary = 514, RandomWeaponDivine = 515,
        RandomArtifactCommon = 520, RandomArtifactRare = 521, RandomArtifactEpic = 522, RandomArtifactUnique = 523, RandomArtifactLegendary = 524,
        RandomArtifactDivine = 525, RandomMountCommon = 530, RandomMountRare = 531, RandomMountEpic = 532, RandomMountUnique = 533,
        RandomMountLegendary = 534, RandomMountDivine = 535, RandomHeroCommon = 540, RandomHeroRare = 541, RandomHeroEpic = 542,
        RandomHeroUnique = 543, RandomHeroLegendary = 544, RandomHeroDivine = 545, RandomCardCommon = 600, RandomCardRare = 601, RandomCardEpic = 602,
        RandomCardUnique = 603, RandomCardLegendary = 604, RandomCardDivine = 605, RandomPetCommon = 650, RandomPetRare = 651, RandomPetEpic = 652,
        RandomPetUnique = 653, RandomPetLegendary = 654, RandomPetDivine = 655, SelectWeaponUniqueS = 656, SelectArtifactUniqueS = 657,
        SelectMountUniqueS = 658, SelectHeroUniqueS = 659, CandyCone = 701, ChristmasSocks = 702, ChristmasPoint = -22222, EasterEggDice = 703,
        EasterEggGrowthFundPoint = 704, EasterEggPoint = -33333, EasterEggAutoDice = 706, EasterEggX3Speed = 707, EasterEggExchangePoint = 708,
        CardExchangePoint = 18, TrialRemoveAds = 709, TrialGameSpeedX2 = 710, GuildActivityPoint = 809, EasterEggReskinAutoDice = 712,
        EasterEggReskinX3Speed = 713, EasterEggReskinExchangePoint = 714, EasterEggReskinDice = 715, EasterEggReskinGrowthFundPoint = 716,
        EasterEggReskinDailyDice = 717, PetEgg = 718, PetFood = 719, PetPassiveStone = 720, PetPassiveLockStone = 721, LuckyBallGrowthFundPoint = 723,
        LuckyBallSilverTicket = 724, LuckyBallGachaChip = 725, LuckyBallDailyGachaChip = 726, LuckyBallSpecialBall = 727, LuckySpinGachaChip = 728,
        LuckyBallPremiumTicket = 729, LuckyBallMiniGamePetCard = 730, LuckyBallMiniGameBreakEgg = 731, LuckyBallMiniGameSlotMachine = 732,
        MidAutumnFishingLure = 733, MidAutumnGrowthFundPoint = 734, MidAutumnMiniGameMysteryBox = 735, MidAutumnMiniGameBreakPot = 736,
        MidAutumnMiniGameSlotMachine = 737, MidAutumnFishingBreak = 738, MidAutumnFishingRodEpic = 739, MidAutumnFishingRodVip = 740,
        MidAutumnMoonCake = 741, MidAutumnLantern = 742, MidAutumnFishRodBenefit0 = 743, MidAutumnFishRodBenefit1 = 744,
        MidAutumnFishRodBenefit2 = 745, HalloweenGrowthFundPoint = 746, HalloweenPickaxe = 747, HalloweenBoosterRadar = 748,
        HalloweenBoosterDynamite = 749, HalloweenMinerTicket = 750, HalloweenPickaxeDaily = 751, HalloweenBenefitMaxPickaxeBonus = 752,
        HalloweenBenefitAutoMining = 753, HalloweenPumpkin = 754, BonusGatheringTeam = 800,
    }

    public enum ItemType { Weapon = 1, Artifact = 2, Mount = 3, Hero = 4, Stone = 5 }

    /// <summary>What a Resource counts.</summary>
    public enum ResourceType { MoneyType = 0, Item = 1, Card = 2, Relic = 3, BuildingSet = 4, Pet = 5, PetFragment = 6 }

    public enum UnitType { None = 0, Enemy = 1, Ally = 2, Build = 3, Hero = 4, ScareRow = 5, Npc = 6, Boss = 10 }

    /// <summary>The collision layers that templates call by name.</summary>
    public enum GameLayers { Land = 6, Building = 9, Enemy = 10, Ally = 11, BuildingDetect = 12, BuildingIgnoreHero = 15 }

    /// <summary>What a stat modifier changes: the base value or the total, by an amount or a part.</summary>
    public enum RPGStatModType { BaseAdd = 0, BasePercent = 1, TotalAdd = 2, TotalPercent = 3 }

    /// <summary>Building stat columns of the config tables; values 0 to 7 are base values, 100 and up modifiers.</summary>
    public enum BuildingStatTypeInCsv
    {
        Attack = 0, Hp = 1, AttackRange = 2, Defense = 3, AttackSpeed = 4, Income = 5, BuildingCost = 6, SpawnTime = 7, HpPercent = 100,
        AttackPercent = 101, PercentTakeDamage = 102, AtkSpeedPercent = 103, MoveSpeedPercent = 104, TowerTargetCount = 106, SkillCoolDown = 108,
        SkillDamageRaw = 109, AttackCoolDown = 110, SkillHealing = 113, SkillPercentDamage = 114,
    }

    /// <summary>Whether a position is in the world or on the UI.</summary>
    public enum PosType { World = 0, UI = 1 }
}

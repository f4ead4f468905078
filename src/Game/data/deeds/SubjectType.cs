namespace Lanternhold;

/// <summary>
/// What errands can ask for. Numbers are saved; those of single kinds of enemies are the ids of their units.
/// What a subject counts, and with which conditions, says its report: look for <see cref="PublisherService.NotifyListener"/>.
/// </summary>
public enum SubjectType
{
    None = 0, Login = 1, CompleteCampaignEasy = 2, CompleteCampaignHard = 3, CompleteCampaignNightmare = 4, PlayCampaign = 5, CampaignWin = 6,
    UpgradeCardReachLevel = 7, OwnedCardReachRarity = 8, AllCardEquipReachRarity = 9, UpgradeEquipmentReachLevel = 10, EquipmentReachRarity = 11,
    AllEquipmentReachRarity = 12, UpgradeHeroReachLevel = 13, HeroReachRarity = 14, SpawnTroopInBattle = 15, KillEnemyTotal = 16,
    GachaCardCount = 18, GachaEquipmentCount = 19, CompleteDailyQuest = 21, UpgradeCard = 22, UpgradeEquipment = 23, UpgradeHero = 24,
    ReceiveIdleReward = 25, UpgradeArtifact = 26, UpgradeWeapon = 27, UpgradeMount = 28, SpendGold = 29, SpendGem = 30, EarnGold = 31, EarnGem = 32,
    UpgradeBuilding = 33, UpgradeBuildingReachLevel = 34, WatchAds = 35, WatchQuestAds = 36, GachaEquipmentChestType = 37, PurchaseInShop = 38,
    DailyChallengeWin = 39, DailyChallengeReachTier = 40, DailyChallengePointInOnePlay = 41, DailyChallengeReachTopOne = 42, ExchangeShop = 43,
    WinMutatorActive = 44, FinishAllQuestDailyChallenge = 45, WinWithMutatorLevel = 46, CheckInEasterEgg = 47, RollEasterEgg = 48,
    EasterEggPurchaseInShop = 49, CheckInEasterEggReskin = 50, RollEasterEggReskin = 51, GachaPet = 52, CheckInEventPetLuckyBall = 53, UpgradePet = 54,
    RollBonusPassive = 55, GoCampaignWithPet = 56, GachaLuckyBall = 57, MidAutumnFishing = 58, MidAutumnCatchFish = 59, MidAutumnFinishCollection = 60,
    HalloweenMiningTime = 61, HalloweenUseRadar = 62, HalloweenUseDynamite = 63, HalloweenFoundStatue = 64, HalloweenFoundGoldStatue = 65,
    HalloweenOpenMysteryPot = 66, HalloweenLuckyMinerTime = 67, PickFavorCount = 68, MiniGameCount = 69, GatheringSpotCount = 70, HomeEventCount = 71,
    PetRarity = 72, PetPassiveRarity = 73, PetUpgradeLevelReach = 74,
    KillEnemy11001 = 11001, KillEnemy11002 = 11002, KillEnemy12001 = 12001, KillEnemy13001 = 13001, KillEnemy14001 = 14001, KillEnemy15001 = 15001,
    KillEnemy16001 = 16001, KillEnemy17001 = 17001, KillEnemy18001 = 18001, KillEnemy19001 = 19001,
}

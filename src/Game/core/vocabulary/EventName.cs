namespace Lanternhold;

/// <summary>
/// Names of the events by which features talk to each other, on the global bus or on that of a battle.
/// Equal texts are the same event on one bus, whichever table holds them; spellings stay as they are.
/// </summary>
public static partial class EventName
{
    public const string PickStar = "PickStar";

    public static class Empty { public const string None = "None"; }

    public static class MapEditor
    {
        public const string
            SpawnPlayTest = "SpawnPlayTest", SaveMap = "SaveMap", AddBorder = "AddBorder", BackToMapEditor = "BackToMapEditor", ResetMap = "ResetMap",
            ShowDecor = "ShowDecor", AddSpriteRenderer = "AddSpriteRenderer", HideDecor = "HideDecor", PlayTest = "PlayTest", ClickUnit = "ClickUnit",
            DeleteUnit = "DeleteUnit", BuildHouse = "BuildHouse", SeekHouse = "SeekHouse", BuiltFinish = "BuiltFinish",
            AddOpenBuilding = "AddOpenBuilding", RemoveOpenBuilding = "RemoveOpenBuilding", HighLightBuilding = "HighLightBuilding",
            LowLightBuilding = "LowLightBuilding", ChangeStatus = "ChangeStatus", GenMap = "GenMap", LoadMap = "LoadMap",
            ClickUnitInTile = "ClickUnitInTile", BuildHouseInTile = "BuildHouseInTile", BuiltHouseInTileFinish = "BuiltHouseInTileFinish",
            SeekNode = "SeekNode";
    }

    public static class Cheat
    {
        public const string
            ClickRpgStatTest = "ClickRpgStatTest", UpdateTesterDevice = "UpdateTesterDevice", BossCheatPhase = "BossCheatPhase";
    }

    public static class CardInventory
    {
        public const string
            UnEquipCard = "UnEquipCard", EquipCard = "EquipCard", ShowUnlockSlotCard = "ShowUnlockSlotCard", AddSlotCard = "AddSlotCard",
            SwapEquipCard = "SwapEquipCard", CancelEquipCard = "CancelEquipCard", UpgradeCardSuccess = "UpgradeCardSuccess",
            UpgradeAllCardSuccess = "UpgradeAllCardSuccess";
    }

    public static class ItemInventory
    {
        public const string
            GradeDownSuccess = "GradeDownSuccess", LevelDownSuccess = "LevelDownSuccess", FilterItem = "FilterItem",
            FilterItemFusion = "FilterItemFusion", UnEquipItemWeapon = "UnEquipItem", EquipItemWeapon = "EquipItem",
            UpgradeItemSuccess = "UpgradeItemSuccess", UnEquipItemInFusion = "UnEquipItemInFusion", EquipItemFusion = "EquipItemFusion",
            FusionItemPreSuccess = "FusionItemPreSuccess", FusionItemSuccess = "FusionItemSuccess", SwapEquipItem = "SwapEquipItem",
            CancelEquipItem = "CancelEquipItem", MergeAll = "MergeAll", MergeAllSuccess = "MergeAllSuccess", PopItemInventory = "PopItemInventory";
    }

    public static class Menu
    {
        public const string
            IdleRewardIn1Minute = "IdleRewardIn1Minute", UpdateGrowthFundTabHero = "UpdateGrowthFundTabHero",
            UpdateGrowthFundTab = "UpdateGrowthFundTab", ClaimIdleReward = "ClaimIdleReward", PurchaseIdleCard = "PurchaseIdleCard",
            IdleRewardUpgradeLevel = "IdleRewardUpgradeLevel", IdleRewardUpdateView = "IdleRewardIn1Minute";
    }

    public static class WorldMap
    {
        public const string
            ScrollMap = "ScrollMap", EnterMap = "EnterMap", InitData = "InitData", PassedMap = "PassedMap", PassedMapWithStage = "PassedMapWithStage",
            PassedStage = "PassedStage";
    }

    public static class Quest
    {
        public const string
            ClaimChrismasQuestReward = "ClaimChrismasQuestReward", ClaimDailyQuestReward = "ClaimDailyQuestReward",
            HideAllPreviewReward = "HideAllPreviewReward", ClaimWeeklyQuestReward = "ClaimWeeklyQuestReward",
            ClaimAllQuestReward = "ClaimAllQuestReward", ClaimChest = "ClaimChest", ClaimAchievement = "ClaimAchievement",
            ClaimDailyChallengeAchievement = "ClaimDailyChallengeAchievement", ClaimDailyChallengeQuestReward = "ClaimDailyChallengeQuestReward",
            ClaimEasterEggQuestReward = "ClaimEasterEggQuestReward", ClaimEasterEggReskinQuestReward = "ClaimEasterEggReskinQuestReward",
            ClaimEventPetQuestReward = "ClaimEventPetQuestReward", ClaimMidAutumnQuestReward = "ClaimMidAutumnQuestReward",
            ClaimMidAutumnAchievement = "ClaimMidAutumnAchievement", ClaimHalloweenQuestReward = "ClaimHalloweenQuestReward",
            ClaimHalloweenAchievement = "ClaimHalloweenAchievement", WatchAdsSuccessQuest = "WatchAdsSuccessQuest", CheckNotiLogin = "CheckNotiLogin";
    }

    public static class Mail
    {
        public const string
            OpenMail = "OpenMail", ClaimRewardMail = "ClaimRewardMail", OnRefreshDataMail = "OnRefreshDataMail";
    }

    public static class Time
    {
        public const string
            NextDay = "NextDay", ResetDailyFeature = "ResetDailyFeature", ResetDailyFeatureGMT = "ResetDailyFeatureGMT",
            ResetWeeklyFeature = "ResetWeeklyFeature", ResetMonthlyFeature = "ResetMonthlyFeature", ConnectTimeSuccess = "ConnectTimeSuccess",
            ConnectTimeFail = "ConnectTimeFail", ResetDailyChallengeFeature = "ResetDailyChallengeFeature",
            UpdateTimeAfterApplicationPause = "UpdateTimeAfterApplicationPause";
    }

    public static class ApplicationStatus { public const string Pause = "AppPause", Quit = "AppQuit", Destroy = "AppDestroy"; }

    public static class Resources { public const string UpdateResource = "UpdateResource", UpdateStamina = "UpdateStamina", CoinFly = "CoinFly"; }

    public static class FavorEvent { public const string Favor110Rarity3 = "Favor110Rarity3"; }

    public static class BuildingResearch
    {
        public const string
            Skip = "Skip", UpgradeSuccess = "UpgradeSuccess", PickBuildingResearch = "PickBuildingResearch", OnClickUpgrade = "OnClickUpgrade",
            OnPurchasePack = "PurchasePack";
    }

    public static class Adventure { public const string UseRelic = "UseRelic", LoadNewData = "LoadNewData"; }

    public static class Tutorial
    {
        public const string
            ShowTutorial = "ShowTutorial", CheckTutorialInUI = "CheckTutorialInUI", ClickOutSide = "ClickOutSide", FocusTutorial = "FocusTutorial",
            CompleteTutorial = "CompleteTutorial", CompleteATutorial = "CompleteATutorial", CampaignTutorial = "CampaignTutorial",
            EndCampaignTutorial = "EndCampaignTutorial", UpdateRadius = "UpdateRadius", TutorialSeekHero = "TutorialSeekHero",
            TutorialGachaEnd = "TutorialGachaEnd", TutCompleteDialog = "TutCompleteDialog",
            TutBuildBuildingStartShowStrait = "TutBuildBuildingStartShowStrait", Tut13Stop = "Tut13Stop", Tut14Start = "Tut14Start",
            Tut14MiniMapInitComplete = "Tut14MiniMapInitComplete", Tut14SetHighLightPosition = "Tut14SetHighLightPosition",
            Tut14ReturnRectHighLight = "Tut14ReturnRectHighLight", Tut14SetHighLightBuildingPosition = "Tut14SetHighLightBuildingPosition",
            Tut14ReturnRectHighLightBuilding = "Tut14ReturnRectHighLightBuilding", Tut19ShowFocusUpgradeDetail = "Tut19ShowFocusUpgradeDetail",
            Tut28ScreenChangeDiffShow = "Tut28ScreenChangeDiffShow", TutScreenInventoryShow = "TutScreenInventoryShow",
            TutScreenPetFarmShow = "TutScreenPetFarmShow", TutScreenPetGachaShow = "TutScreenPetGachaShow",
            TutScreenPetListShow = "TutScreenPetListShow", TutScreenPetPassiveShow = "TutScreenPetPassiveShow";
    }

    public static class Ui
    {
        public const string
            ClickDiscord = "ClickDiscord", UILoadMapSuccess = "UILoadMapSuccess", PickWorldMap = "PickWorldMap", PickDifficulty = "PickDifficulty",
            UpdateUpgradeTitleText = "UpdateUpgradeTitleText", Init = "Init", UpdateCoinBonusUI = "UpdateCoinBonusUI",
            ResearchSuccess = "ResearchSuccess", ToastRewardPopSuccess = "ToastRewardPopSuccess", ShowScrollRewardSuccess = "ShowScrollRewardSuccess",
            ShowRating = "ShowRating", GoCampaign = "GoCampaign", GoEndless = "GoEndless", GoHeroMode = "GoHeroMode", LoadScene = "LoadScene",
            CloseWaiting = "Waiting", LoginCloseWaiting = "LoginEvent_CloseWaiting", OnManualPopModal = "OnManualPopModal", UpdateLoading = "UpdateLoading", ShopTab = "ShopTab",
            ExhangeTab = "ExhangeTab", ConfirmExitEvent = "ConfirmExitEvent", UpdateViewShadow = "UpdateViewShadow",
            UpdateUnlimitVfx = "UpdateUnlimitVfx", UpdateNotiLogin = "UpdateNotiLogin", PopModalHomeCheck = "PopModalCheck",
            CheckHomeNoti = "CheckHomeNoti", PopScreenHomeCheck = "PopScreenCheck";
    }

    public static class Scene
    {
        public const string
            ShowLoading = "ShowLoading", LoadSceneStart = "LoadSceneStart", LoadSceneFinish = "LoadSceneFinish", HideLoading = "HideLoading";
    }

    public static class EventLocalize { public const string ChangeLanguage = "EventLocalize.ChangeLanguage"; }

    public static class DailyChallenge
    {
        public const string
            ViewRewardRanking = "DailyChallenge.ViewRewardRanking", InitPlayerRewardRanking = "DailyChallenge.LoadRewardRanking",
            InitPlayerRewardIndex = "DailyChallenge.LoadRewardIndex", OnSkip = "DailyChallenge.OnSkip";
    }

    public static class BuildingSet
    {
        public const string
            EquipSet = "BuildingSet.EquipSet", UnEquipSet = "BuildingSet.UnEquipSet", SelectViewSet = "BuildingSet.SelectViewSet",
            StartViewSet = "BuildingSet.StartViewSet", SelectViewBuilding = "BuildingSet.SelectViewBuilding",
            SelectViewTroop = "BuildingSet.SelectViewTroop", StartViewUnit = "BuildingSet.StartViewUnit", StopViewUnit = "BuildingSet.StopViewUnit",
            StartViewBuilding = "BuildingSet.StartViewBuilding", StartViewTroop = "BuildingSet.StartViewTroop";
    }

    public static class ItemSet
    {
        public const string
            EquipSet = "ItemSet.EquipSet", UnEquipSet = "ItemSet.UnEquipSet", SelectViewSet = "ItemSet.SelectViewSet",
            StartViewSet = "ItemSet.StartViewSet", UpdateViewItem = "ItemSet.UpdateViewItem", SelectPack = "ItemSet.SelectPack",
            AfterPurchasePack = "ItemSet.AfterPurchasePack";
    }

    public static class CardSet
    {
        public const string
            EquipSet = "CardSet.EquipSet", UnEquipSet = "CardSet.UnEquipSet", SelectViewSet = "CardSet.SelectViewSet",
            StartViewSet = "CardSet.StartViewSet", UpdateViewItem = "CardSet.UpdateViewItem", SelectPack = "CardSet.SelectPack",
            AfterPurchasePack = "CardSet.AfterPurchasePack";
    }

    public static class BossGuild
    {
        public const string
            TakeDamage = "BossGuid.TakeDamage", EndBattleTotalDamage = "BossGuid.EndBattleTotalDamage",
            ClaimDailyReward = "BossGuild.ClaimDailyReward", ShowGuildBossDailyReward = "BossGuild.ShowGuildBossReward",
            SkipBattle = "BossGuild.SkipBattle", UpdateRemainGameplayTime = "BossGuild.UpdateRemainGamplayTime",
            ChangePhase = "BossGuild.ChangePhase", SelectDifficult = "BossGuild.SelectDifficult";
    }

    public static class HomeMap
    {
        public const string
            UpdateItemEquipment = "HomeMap.UpdateItemEquipment", CheckGatheringSpot = "CheckGatheringSpot",
            RefreshScreenGatheringSpot = "RefreshScreenGatheringSpot", CheckNotiGatheringSpot = "CheckNotiGatheringSpot",
            CheckNotiOpenScreen = "CheckNotiOpenScreen", PopSuccessDialogResult = "HomeMap.PopSuccessHiddenRewardResult",
            SelectHiddenRewardOption = "HomeMap.SelectHiddenRewardOption", UpdateHiddenRewardQuestUnit = "HomeMap.UpdateHiddenRewardQuestUnit",
            HomeEventUpdateUnit = "HomeEventUpdateUnit", HomeEventUpdateIntervalRandom = "HomeMap.HomeEventUpdateIntervalRandom",
            HomeEventTurnPlayerBecomeChicken = "HomeMap.HomeEventTurnPlayerBecomeChicken",
            HomeEventTurnPlayerBecomeGhost = "HomeMap.HomeEventTurnPlayerBecomeGhost", HomeQuestUpdateUnit = "HomeMap.HomeQuestUpdateUnit",
            TeleToStageId = "HomeMap.TeleToStageId", TeleToGatheringSpot = "HomeMap.TeleToGatheringSpot", TeleToEvent = "HomeMap.TeleToEvent",
            TeleToQuestDialog = "HomeMap.TeleToQuestDialog", TeleToPosition = "HomeMap.TeleToPosition";
    }

    public static class CloudServices
    {
        public const string
            InitRemoteConfig = "InitRemoteConfig", InitSuccess = "InitSuccess", PolicyAccept = "PolicyAccept", ForceUpdate = "ForceUpdate";
    }

    public static class Setting { public const string PickLanguage = "PickLanguage"; }

    public static class AdventureMode { public const string PassNode = "PassNode", PassedStage = "PassedStage", BuyRelic = "BuyRelic"; }

    public static class Guild
    {
        public const string
            RefreshData = "RefreshData", OnRename = "OnRename", DonateSuccess = "DonateSuccess", DenyRequest = "DenyRequest",
            UpdateMember = "UpdateMember", UpdateAvatar = "UpdateAvatar", ChangeLeaderBoardType = "ShowLeaderBoard",
            ChangeLeaderBoardScope = "ChangeLeaderBoardScope", ResetBossDaily = "ResetBossDaily", CurrentRankActivity = "CurrentRankActivity",
            CurrentRankBoss = "CurrentRankBoss";
    }

    public static class MiniMap { public const string SelectItem = "MiniMap.SelectItem", TapScreenPosition = "MiniMap.TapScreenPosition"; }

    public static class Pet
    {
        public const string
            PlayAnimation = "PlayAnimation", OnDrag = "OnDrag", OnEndDrag = "OnEndDrag", OnDoneDrag = "OnDoneDrag",
            ShowPetInventory = "ShowPetInventory", RefreshPetData = "RefreshPetData", OnClickPet = "OnClickPet", AddToFarm = "AddToFarm",
            RemoveFromFarm = "RemoveFromFarm", EquipPet = "EquipPet", UnequipPet = "UnequipPet", AddPetUnitToFarm = "AddPetUnitToFarm",
            RemovePetUnitToFarm = "RemovePetUnitToFarm", SpawnPet = "SpawnPet", UpdatePassiveView = "UpdatePassiveView",
            OnClickPetBattleSlot = "OnClickPetBattleSlot", ShowFocusPanel = "ShowFocusPanel", HideFocusPanel = "HideFocusPanel",
            OnClickGround = "OnClickGround", GachaPetReward = "GachaPetReward", OnGachaPet = "OnGachaPet";
    }

    public static class PetLevelUpgrade
    {
        public const string
            UpgradeItemSuccess = "PetLevelUpgrade.UpgradeItemSuccess", ReverseItemSuccess = "PetLevelUpgrade.ReverseItemSuccess";
    }

    public static class PetList
    {
        public const string
            SelectItem = "PetList.SelectItem", ViewItem = "PetList.ViewItem", RefreshData = "PetList.RefreshData",
            ViewItemById = "PetList.ViewItemById", SetFilter = "PetList.ViewFilterItem", ReloadData = "PetList.ReloadData";
    }

    public static class Feature { public const string UnlockFeature = "UnlockFeature", PopUnlockFeature = "PopUnlockFeature"; }
}

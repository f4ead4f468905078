/*
 * Supplies the event texts of the seasonal events and of the small games played within or beside
 * them. Many of these features have the same steps and so the same constant names, such as PreSpin
 * or PickMapGrowthPack; what keeps them apart on a shared bus is the prefix in the text, usually
 * the class name and a dot. The prefix is typed by hand into each literal and nothing checks it,
 * so a text without one is shared with any other constant of equal text. When a group is copied
 * for a new event, the prefixes must be changed along with the class name.
 */
namespace Lanternhold;

/// <summary>Events of live events and their small games.</summary>
public static partial class EventName
{
    /// <summary>
    /// Neither text has a prefix, so "DailyCheckin" must stay unique among the events of its bus,
    /// or listeners would also be called for the other one.
    /// </summary>
    public static class Christmas { public const string DailyCheckin = "DailyCheckin", ChristmasRoll = "ChristmasRoll"; }

    public static class EventGame
    {
        /// <summary>
        /// One reset for each event, gathered in one place and without prefixes. They are not the
        /// resets inside the events' own classes: ResetEasterEgg holds "ResetEasterEgg", while
        /// EasterEgg.ResetEventEasterEgg holds "EasterEgg.ResetEventEasterEgg", so raising one does
        /// not reach listeners of the other. The same goes for LuckyBall and MidAutumn.
        /// </summary>
        public const string
            ResetChristmas = "ResetChristmas", ResetLuckyDraw = "ResetLuckyDraw", ResetEasterEgg = "ResetEasterEgg",
            ResetEasterEggReskin = "ResetEasterEggReskin", ResetLuckyBall = "ResetLuckyBall", FetchEventSuccess = "FetchEventSuccess",
            ResetMidAutumn = "ResetMidAutumn", ResetHalloween = "ResetHalloween";
    }

    /// <summary>
    /// Has a twin in EasterEggReskin with the same steps; an event added to one usually needs its
    /// counterpart in the other, under the other prefix.
    /// </summary>
    public static class EasterEgg
    {
        /// <summary>
        /// The prefix lets short names be used again: PreSpin here is "EasterEgg.PreSpin", which a
        /// listener of the bare "PreSpin" of LuckySpinEventPet does not hear.
        /// ClaimShopEasterEggDicePack alone has no prefix and is told apart by the event's name
        /// within it.
        /// </summary>
        public const string
            ClaimGrowthEasterEgg = "EasterEgg.ClaimGrowthEasterEgg", ClaimAllGrowthEasterEgg = "EasterEgg.ClaimAllGrowthEasterEgg",
            PurchaseGrowthPackEasterEgg = "EasterEgg.PurchaseGrowthPackEasterEgg", PickMapGrowthPack = "EasterEgg.PickMapGrowthPack",
            ClaimShopEasterEggDicePack = "ClaimShopEasterEggDicePack", SelectFatedDice = "EasterEgg.SelectFatedDice",
            MoveToNode = "EasterEgg.MoveToNode", UpdateNodeView = "EasterEgg.UpdateNodeView",
            RequestUpdateNodeView = "EasterEgg.RequestUpdateNodeView", ExecuteGoldenRoad = "EasterEgg.ExecuteGoldenRoad",
            OnDoneRound = "EasterEgg.OnDoneRound", RollingDice = "EasterEgg.RollingDice", PreSpin = "EasterEgg.PreSpin",
            SpinSuccess = "EasterEgg.SpinSuccess", PurchaseDiceCard = "EasterEgg.PurchaseDiceCard",
            ResetEventEasterEgg = "EasterEgg.ResetEventEasterEgg";
    }

    /// <summary>
    /// Its texts begin with "EasterEggReskin.", so the two runs of the event do not hear each
    /// other. A test for the beginning "EasterEgg" without the dot would match both groups.
    /// </summary>
    public static class EasterEggReskin
    {
        /// <summary>
        /// ClaimShopEasterEggReskinDicePack is the one text without a prefix, as in the twin; only
        /// the word Reskin inside it separates the two claims.
        /// </summary>
        public const string
            ClaimGrowthEasterEggReskin = "EasterEggReskin.ClaimGrowthEasterEggReskin",
            ClaimAllGrowthEasterEggReskin = "EasterEggReskin.ClaimAllGrowthEasterEggReskin",
            PurchaseGrowthPackEasterEggReskin = "EasterEggReskin.PurchaseGrowthPackEasterEggReskin",
            PickMapGrowthPack = "EasterEggReskin.PickMapGrowthPack", ClaimShopEasterEggReskinDicePack = "ClaimShopEasterEggReskinDicePack",
            SelectFatedDice = "EasterEggReskin.SelectFatedDice", MoveToNode = "EasterEggReskin.MoveToNode",
            UpdateNodeView = "EasterEggReskin.UpdateNodeView", RequestUpdateNodeView = "EasterEggReskin.RequestUpdateNodeView",
            ExecuteGoldenRoad = "EasterEggReskin.ExecuteGoldenRoad", OnDoneRound = "EasterEggReskin.OnDoneRound",
            RollingDice = "EasterEggReskin.RollingDice", PreSpin = "EasterEggReskin.PreSpin", SpinSuccess = "EasterEggReskin.SpinSuccess",
            PurchaseDiceCard = "EasterEggReskin.PurchaseDiceCard", ResetEventEasterEggReskin = "EasterEggReskin.ResetEventEasterEggReskin";
    }

    /// <summary>
    /// Besides its own ball and chip events it repeats the board and dice names of EasterEgg, from
    /// SelectFatedDice to SpinSuccess. A handler taken over from there must name this class, since
    /// "LuckyBall.MoveToNode" and "EasterEgg.MoveToNode" are different events.
    /// </summary>
    public static class LuckyBall
    {
        /// <summary>
        /// SpecialBallMiniGamePopSuccess holds "LuckyBall.SpecialBallMiniGameFinish", so a log or a
        /// search by text shows a different ending from the constant. The drop and the two kinds of
        /// opening, normal and special, have a start and a finish each; a listener that waits for a
        /// finish must pick the one of the same kind. ClaimShopLuckyBallGachaChipPack has no
        /// prefix.
        /// </summary>
        public const string
            EndTimePlayingEvent = "LuckyBall.EndTimePlayingEvent", StartTimeExchangeReward = "LuckyBall.StartTimeExchangeReward",
            ResetEventLuckyBall = "LuckyBall.ResetEventLuckyBall", ClaimGrowthLuckyBall = "LuckyBall.ClaimGrowthLuckyBall",
            ClaimAllGrowthLuckyBall = "LuckyBall.ClaimAllGrowthLuckyBall", PurchaseGrowthPackLuckyBall = "LuckyBall.PurchaseGrowthPackLuckyBall",
            PickMapGrowthPack = "LuckyBall.PickMapGrowthPack", PurchaseGachaChipCard = "LuckyBall.PurchaseGachaChipCard",
            ClaimShopLuckyBallGachaChipPack = "ClaimShopLuckyBallGachaChipPack", ShowGachaResult = "LuckyBall.ShowGachaResult",
            AnimEventStartDropBall = "LuckyBall.AnimEventStartDropBall", AnimEventFinishDropBall = "LuckyBall.AnimEventFinishDropBall",
            AnimEventStartOpenBallNormal = "LuckyBall.AnimEventStartOpenBallNormal",
            AnimEventFinishOpenBallNormal = "LuckyBall.AnimEventFinishOpenBallNormal",
            AnimEventStartOpenBallSpecial = "LuckyBall.AnimEventStartOpenBallSpecial",
            AnimEventFinishOpenBallSpecial = "LuckyBall.AnimEventFinishOpenBallSpecial",
            SpecialBallMiniGamePopSuccess = "LuckyBall.SpecialBallMiniGameFinish", SelectFatedDice = "LuckyBall.SelectFatedDice",
            MoveToNode = "LuckyBall.MoveToNode", UpdateNodeView = "LuckyBall.UpdateNodeView",
            RequestUpdateNodeView = "LuckyBall.RequestUpdateNodeView", ExecuteGoldenRoad = "LuckyBall.ExecuteGoldenRoad",
            OnDoneRound = "LuckyBall.OnDoneRound", RollingDice = "LuckyBall.RollingDice", PreSpin = "LuckyBall.PreSpin",
            SpinSuccess = "LuckyBall.SpinSuccess";
    }

    /// <summary>
    /// Many names recur in MiniGameFishing, which has the same fishing steps under its own prefix.
    /// Code shared by both has to be told which group to use, because a listener of
    /// "MidAutumn.StartFishing" does not hear "MiniGameFishing.StartFishing".
    /// </summary>
    public static class MidAutumn
    {
        /// <summary>
        /// OnChangeLake and CheckShowEvironment hold bare texts. The second therefore differs from
        /// MiniGameFishing.CheckShowEvironment only by the prefix that the other one has. Spellings
        /// such as ConfirmBensionBar are the same in name and text, and anything that writes the
        /// text out as a literal must follow them.
        /// </summary>
        public const string
            ResetEventMidAutumn = "MidAutumn.ResetEventMidAutumn", PurchaseLureLimitedPack = "MidAutumn.PurchaseLureLimitedPack",
            EndTimePlayingEvent = "MidAutumn.EndTimePlayingEvent", SpecialFishMiniGamePopSuccess = "MidAutumn.SpecialFishMiniGamePopSuccess",
            StartFishing = "MidAutumn.StartFishing", FinishFishing = "MidAutumn.FinishFishing", FishingAgain = "MidAutumn.FishingAgain",
            AnimFinishFishing = "MidAutumn.AnimFinishFishing", FishStartRarity = "MidAutumn.FishStartRarity",
            FinishAnimShowKingFish = "MidAutumn.FinishAnimShowKingFish", ConfirmBensionBar = "MidAutumn.ConfirmBensionBar",
            StartAnimSuccessFishingSpecial = "MidAutumn.StartAnimSuccessFishingSpecial",
            FinishAnimSuccessFishingSpecial = "MidAutumn.FinishAnimSuccessFishingSpecial", ClaimGrowthMidAutumn = "MidAutumn.ClaimGrowthMidAutumn",
            ClaimAllGrowthMidAutumn = "MidAutumn.ClaimAllGrowthMidAutumn", PurchaseGrowthPackMidAutumn = "MidAutumn.PurchaseGrowthPackMidAutumn",
            PickMapGrowthPack = "MidAutumn.PickMapGrowthPack", EquipFishRod = "MidAutumn.EquipFishRod",
            UpdateFishingRodEquipped = "MidAutumn.UpdateFishingRodEquipped", OnChangeLake = "OnChangeLake",
            ClaimCollectionLakeReward = "MidAutumn.ClaimCollectionLakeReward", ClaimCollectionFishReward = "MidAutumn.ClaimCollectionFishReward",
            CheckFishingBreak = "MidAutumn.CheckFishingBreak", RewardPopSuccess = "MidAutumn.RewardPopSuccess",
            CheckKgUnlockFishRod = "MidAutumn.CheckKgUnlockFishRod", UpdateVisualFishing = "MidAutumn.UpdateVisualFishing",
            PlayStartAnimFishing = "MidAutumn.PlayStartAnimFishing", PlayFinishAnimFishing = "MidAutumn.PlayFinishAnimFishing",
            HoldCatchFishingActive = "MidAutumn.HoldCatchFishingActive", UpdateViewBtnChangeLake = "MidAutumn.UpdateViewBtnChangeLake",
            CheckShowMiniGame = "MidAutumn.CheckShowMiniGame", CheckShowEvironment = "CheckShowEvironment";
    }

    /// <summary>
    /// The names beginning with Mining belong to the digging board, those with ShopIap to choosing
    /// and buying items; the rest follow the growth, claim and booster steps of the event.
    /// </summary>
    public static class Halloween
    {
        /// <summary>
        /// Several texts differ from their constants, so search for both:
        /// MiningSetBoardLayoutController is "Halloween.MiningInitBoardLayoutController",
        /// MiningPlayAnimTransition is "Halloween.MiningPlayTransitionDefault",
        /// MiningAutoMiningUpdateStatus is "Halloween.MiningAutoMiningUpdateIsUse" and
        /// MiningTransition is "Halloween.MiningFxCellStart". The four ShopIap texts begin with a
        /// dot, which is part of the event: "Halloween.ShopIapSelectItem" without it would reach
        /// nobody who listens through the constant.
        /// </summary>
        public const string
            ClaimGrowthHalloween = "Halloween.ClaimGrowthHalloween", DespawnContainerCell = "Halloween.DespawnContainerCell",
            ClaimAllGrowthHalloween = "Halloween.ClaimAllGrowthHalloween", PurchaseGrowthPackHalloween = "Halloween.PurchaseGrowthPackHalloween",
            PickMapGrowthPack = "Halloween.PickMapGrowthPack", MiningUpdateCell = "Halloween.MiningUpdateCell",
            MiningSetBoardLayoutController = "Halloween.MiningInitBoardLayoutController",
            PurchaseHalloweenLimitedPack = "Halloween.PurchaseHalloweenLimitedPack", ShowDailyIAAHalloween = "Halloween.ShowDailyIAAHalloween",
            StartUpgradeStatueRarity = "Halloween.StartUpgradeStatueRarity", DoneUpgradeStatueRarity = "Halloween.DoneUpgradeStatueRarity",
            NextLevelSuccess = "Halloween.NextLevelSuccess", StartUsingBooster = "Halloween.StartUsingBooster",
            StopUsingBooster = "Halloween.StopUsingBooster", CompleteLevelGoldRush = "Halloween.CompleteLevelGoldRush",
            MiningUpdateX2RewardValue = "Halloween.MiningUpdateX2RewardValue", MiningPlayAnimTransition = "Halloween.MiningPlayTransitionDefault",
            MiningAutoMiningUpdateStatus = "Halloween.MiningAutoMiningUpdateIsUse", MiningAutoMiningAtCell = "Halloween.MiningAutoMiningAtCell",
            MiningCellFxShow = "Halloween.MiningCellFxShow", MiningCellFxHide = "Halloween.MiningCellFxHide",
            MiningCellFxShowBegin = "Halloween.MiningCellFxShowBegin", MiningTransition = "Halloween.MiningFxCellStart",
            MiningSetShakeTarget = "Halloween.MiningSetShakeTarget", MiningSetMiningContainer = "Halloween.MiningSetMiningContainer",
            MiningClaimGoldRushSuccess = "Halloween.MiningClaimGoldRushSuccess",
            ClaimShopHalloweenPickaxePack = "Halloween.ClaimShopHalloweenPickaxePack", PurchasePickaxeCard = "Halloween.PurchasePickaxeCard",
            AddListRewardShow = "Halloween.AddListRewardShow", StartTransport = "Halloween.StartTransport",
            FinishTransport = "Halloween.FinishTransport", UpdatePoint = "Halloween.UpdatePoint", ShopIapSelectItem = ".Halloween.ShopIapSelectItem",
            ShopIapSelectItemUpdateView = ".Halloween.ShopIapSelectItemUpdateView",
            ShopIapUpdateViewPurchase = ".Halloween.ShopIapUpdateViewPurchase",
            ShopIapUpdateViewConfirmSelectItem = ".Halloween.ShopIapUpdateViewConfirmSelectItem",
            PlayAnimMoveTargetFail = "Halloween.PlayAnimMoveTargetFail", LuckyMinerPopReward = "Halloween.LuckyMinerPopReward";
    }

    /// <summary>
    /// Shares its spin texts with the LuckySpin group of the shop, so the two wheels are kept apart
    /// by the bus or by what the listener checks, not by the text.
    /// </summary>
    public static class LuckySpinEventPet
    {
        /// <summary>
        /// PreSpin10, PreSpin, SpinSuccess, Spin10Success and PlayRewardAdsSuccess are bare and
        /// equal to those of LuckySpin: on one bus, raising SpinSuccess here also calls whoever
        /// listens for LuckySpin.SpinSuccess. The chest events have a prefix, but two of them hold
        /// other words than their names: ClaimChestReward is "LuckySpinEventPet.ClaimDailyReward"
        /// and ShowChestReward is "LuckySpinEventPet.ShowGuildBossReward".
        /// </summary>
        public const string
            PreSpin10 = "PreSpin10", PreSpin = "PreSpin", SpinSuccess = "SpinSuccess", Spin10Success = "Spin10Success",
            PlayRewardAdsSuccess = "PlayRewardAdsSuccess", ClaimChestReward = "LuckySpinEventPet.ClaimDailyReward",
            ShowChestReward = "LuckySpinEventPet.ShowGuildBossReward", UpdateViewChestReward = "LuckySpinEventPet.UpdateViewChestReward",
            ClaimLuckySpinFreeRewardPack = "ClaimLuckySpinFreeRewardPack";
    }

    /// <summary>
    /// The first of three card games with the same four steps; the prefix alone decides which
    /// game's listeners are called.
    /// </summary>
    public static class MiniGameRabbitCard
    {
        public const string
            PreOpenCard = "MiniGameRabbitCard.PreOpenCard", OpenCard = "MiniGameRabbitCard.OpenCard", EndOpenCard = "MiniGameRabbitCard.EndOpenCard",
            PreShowReward = "MiniGameRabbitCard.PreShowReward";
    }

    public static class MiniGameRabbitReskinCard
    {
        /// <summary>
        /// The longer prefix keeps these apart from MiniGameRabbitCard, whose constants have the
        /// same names, so a wrong class name in a handler compiles and then simply hears the other
        /// game.
        /// </summary>
        public const string
            PreOpenCard = "MiniGameRabbitReskinCard.PreOpenCard", OpenCard = "MiniGameRabbitReskinCard.OpenCard",
            EndOpenCard = "MiniGameRabbitReskinCard.EndOpenCard", PreShowReward = "MiniGameRabbitReskinCard.PreShowReward";
    }

    public static class MiniGamePetCard
    {
        /// <summary>
        /// PreOpenCard, OpenCard and EndOpenCard are separate texts, so a listener that follows a
        /// card from beginning to end needs all three.
        /// </summary>
        public const string
            PreOpenCard = "MiniGamePetCard.PreOpenCard", OpenCard = "MiniGamePetCard.OpenCard", EndOpenCard = "MiniGamePetCard.EndOpenCard",
            PreShowReward = "MiniGamePetCard.PreShowReward";
    }

    public static class MiniGameSlotMachine
    {
        /// <summary>
        /// Prefixed, unlike the spins of LuckySpin and LuckySpinEventPet, so this machine shares no
        /// event with the wheels.
        /// </summary>
        public const string
            PreSpin = "MiniGameSlotMachine.PreSpin", SpinSuccess = "MiniGameSlotMachine.SpinSuccess";
    }

    /// <summary>
    /// BreakSuccess also exists in MiniGameBreakPot; the prefix makes it a different event.
    /// </summary>
    public static class MiniGameBreakEgg { public const string BeatEgg = "MiniGameBreakEgg.BeatEgg", BreakSuccess = "MiniGameBreakEgg.BreakSuccess"; }

    public static class MiniGameBreakPot { public const string BeatPot = "MiniGameBreakPot.BeatPot", BreakSuccess = "MiniGameBreakPot.BreakSuccess"; }

    /// <summary>
    /// Adds points, buffs, rewards and a tutorial to the fishing steps that it has in common with
    /// MidAutumn.
    /// </summary>
    public static class MiniGameFishing
    {
        /// <summary>
        /// UpdateAllViewUpgradeBuff and UpdateItemViewUpgradeBuff hold the same text,
        /// "MiniGameFishing.UpdateViewUpgradeBuff", so on one bus raising either calls the
        /// listeners of both, and these must accept the arguments of both.
        /// </summary>
        public const string
            StartFishing = "MiniGameFishing.StartFishing", FishingAgain = "MiniGameFishing.FishingAgain",
            AnimFinishFishing = "MiniGameFishing.AnimFinishFishing", FishStartRarity = "MiniGameFishing.FishStartRarity",
            FinishAnimShowKingFish = "MiniGameFishing.FinishAnimShowKingFish", AddPointFish = "MiniGameFishing.AddPointFish",
            ContinueFishing = "MiniGameFishing.ContinueFishing", UpdateViewShowRewardClaim = "MiniGameFishing.UpdateViewShowRewardClaim",
            ShowRewardBonus = "MiniGameFishing.ShowRewardBonus", ClaimRewardSuccess = "MiniGameFishing.ClaimRewardSuccess",
            UpdateAllViewUpgradeBuff = "MiniGameFishing.UpdateViewUpgradeBuff", UpdateItemViewUpgradeBuff = "MiniGameFishing.UpdateViewUpgradeBuff",
            ConfirmBensionBar = "MiniGameFishing.ConfirmBensionBar",
            StartAnimSuccessFishingSpecial = "MiniGameFishing.StartAnimSuccessFishingSpecial",
            FinishAnimSuccessFishingSpecial = "MiniGameFishing.FinishAnimSuccessFishingSpecial",
            RewardPopSuccess = "MiniGameFishing.RewardPopSuccess", UpdateVisualFishing = "MiniGameFishing.UpdateVisualFishing",
            PlayStartAnimFishing = "MiniGameFishing.PlayStartAnimFishing", PlayFinishAnimFishing = "MiniGameFishing.PlayFinishAnimFishing",
            CheckShowEvironment = "MiniGameFishing.CheckShowEvironment",
            HoldCatchFishingActiveTutorial = "MiniGameFishing.HoldCatchFishingActiveTutorial", PauseTutorial = "MiniGameFishing.PauseTutorial",
            UnPauseTutorial = "MiniGameFishing.UnPauseTutorial";
    }

    /// <summary>
    /// A single text for the end of a game in the campaign; the name does not say which game it was
    /// or how it ended.
    /// </summary>
    public static class MiniGameCampaign { public const string MiniGameFinish = "MiniGameCampaign.MiniGameFinish"; }
}

/*
 * Declares the parts of the Lucky Ball feast, held together by GameEvent.EventType.LuckyBall.
 * BallFeast names the main window and its news count, and each FeastWay class adds a further
 * window with a counter of its own. The PackFamilies fields tie a config and an offer type to one
 * of the player records at the end, and the ways to the shops take their counters from those
 * families.
 */
namespace Lanternhold;

/// <summary>The feast of the helpers: a machine that gives out balls, a round chest, and all around them.</summary>
sealed class BallFeast : FeastFeature
{
    /// <summary>
    /// News adds the machine's own count to that of the feast's ways: 2 and 3 give 5. Being a
    /// lambda, it counts afresh at each call.
    /// </summary>
    public BallFeast() : base(GameEvent.EventType.LuckyBall, "ball", FeatureType.LuckyBall)
    {
        (Window, News) = (ModalKey.LuckyBall, static () => GachaLuckyBallService.CountNews() + FeastWay.CountNews(GameEvent.EventType.LuckyBall));
        Preview(static () => GachaLuckyBallService.Sample());
    }
}

sealed class RoundChest() : FeastWay(GameEvent.EventType.LuckyBall, "screen_lucky_spin_event_pet", LuckySpinEventPetService.CountNews);
/// <summary>
/// The record is looked up at each count, not when the way is made.
/// </summary>
sealed class BallErrands() : FeastWay(GameEvent.EventType.LuckyBall, "screen_quest_event_pet", static () => Player.Get<PlayerEventPetDailyQuest>().CountWaiting());
/// <summary>
/// The delegate binds to the family at construction, so PackFamilies has to be initialized by then.
/// It asks EventPetPacks only, not the two exchange families.
/// </summary>
sealed class BallStall() : FeastWay(GameEvent.EventType.LuckyBall, "screen_exchange_shop_event_pet", PackFamilies.EventPetPacks.CountNews);
sealed class BallChips() : FeastWay(GameEvent.EventType.LuckyBall, "screen_lucky_ball_gacha_chip_pack", PackFamilies.LuckyBallChips.CountNews);
sealed class SpinChips() : FeastWay(GameEvent.EventType.LuckyBall, "screen_lucky_spin_pack", PackFamilies.LuckySpinPacks.CountNews);
sealed class BallFund() : FeastWay(GameEvent.EventType.LuckyBall, "screen_lucky_ball_growth_fund", GrowthFunds.LuckyBall.CountNews);

public static partial class ModalKey
{
    public const string LuckyBall = "screen_lucky_ball", LuckyBallResult = "screen_lucky_ball_gacha_ball_result", LuckyBallInfo = "screen_lucky_ball_gacha_ball_info";
}

public static partial class EventName
{
    public static class LuckyBall
    {
        /// <summary>A small game of a special ball is over.</summary>
        public static readonly Event SpecialBallMiniGamePopSuccess = new("LuckyBall.SpecialBallMiniGameFinish");
    }
}

public static partial class PackFamilies
{
    const GameEvent.EventType ball = GameEvent.EventType.LuckyBall;
    /// <summary>
    /// Has to stand above the families: static fields are initialized in the order of the text, and
    /// WhilePlayed is handed this array while they are being built. Further down, it would get
    /// null.
    /// </summary>
    static readonly MoneyType[] chips = [MoneyType.LuckyBallGachaChip, MoneyType.LuckySpinGachaChip];

    /// <summary>
    /// The two exchange stalls carry no lock here, while the three pack families are locked by
    /// WhilePlayed with both kinds of chips.
    /// </summary>
    public static readonly PackFamily
        EventPetEquipment = Stall<PlayerEventPetExchangeEquipment>(ball, "EventPetShopExchangeEquipmentCollection", "event_pet_exchange", OfferType.EventPetExchange),
        EventPetPremium = Stall<PlayerEventPetExchangePremium>(ball, "EventPetShopExchangePremiumCollection", "event_pet_exchange_premium", OfferType.EventPetExchangePremium),
        EventPetPacks = Feast<PlayerEventPetExchangePack, PackConfig>(ball, "EventPetExchangePackCollection", "event_pet_exchange_pack", OfferType.EventPetExchangePack).LockedBy(WhilePlayed(ball, chips)),
        LuckySpinPacks = Feast<PlayerLuckySpinPack, PackConfig>(ball, "LuckySpinPackCollection", "lucky_spin_pack", OfferType.LuckySpinPack).LockedBy(WhilePlayed(ball, chips)).On("spin_chips"),
        LuckyBallChips = FeastCards<PlayerLuckyBallGachaChipPack>(ball, "LuckyBallGachaChipPackCollection", "lucky_ball_gacha_chip_pack", OfferType.LuckyBallGachaChipPack).LockedBy(WhilePlayed(ball, chips)).On("ball_chips");
}

/// <summary>
/// Each family takes its record as a type argument, so these stay separate types though their
/// bodies are alike. The Kept key has to differ for each, too.
/// </summary>
[Kept(DataPlayerType.PlayerEventPetExchangeEquipment)] public sealed class PlayerEventPetExchangeEquipment() : PlayerFeastPack(GameEvent.EventType.LuckyBall);
[Kept(DataPlayerType.PlayerEventPetExchangePremium)] public sealed class PlayerEventPetExchangePremium() : PlayerFeastPack(GameEvent.EventType.LuckyBall);
[Kept(DataPlayerType.PlayerEventPetExchangePack)] public sealed class PlayerEventPetExchangePack() : PlayerFeastPack(GameEvent.EventType.LuckyBall);

[Kept(DataPlayerType.PlayerLuckySpinPack)] public sealed class PlayerLuckySpinPack() : PlayerFeastPack(GameEvent.EventType.LuckyBall);
/// <summary>
/// The workshop's "no chips were bought" clears this record together with the
/// LuckyBallDailyGachaChip balance.
/// </summary>
[Kept(DataPlayerType.PlayerLuckyBallGachaChipPack)] public sealed class PlayerLuckyBallGachaChipPack() : PlayerFeastPack(GameEvent.EventType.LuckyBall);

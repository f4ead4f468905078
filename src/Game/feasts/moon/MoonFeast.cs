namespace Lanternhold;

/// <summary>The moon feast: a lake, a rod, and the fish that got away.</summary>
sealed class MoonFeast : FeastFeature
{
    public MoonFeast() : base(GameEvent.EventType.MidAutumn, "moon", FeatureType.MidAutumn)
    {
        (Window, News) = (ModalKey.MidAutumn, static () => (MidAutumnGoFishingService.Lures > 0 ? 1 : 0) + FeastWay.CountNews(GameEvent.EventType.MidAutumn));
        Reports = [SubjectType.MidAutumnFishing, SubjectType.MidAutumnCatchFish, SubjectType.MidAutumnFinishCollection];
        Preview(MidAutumnGoFishingService.Sample);
        Preview(static () => new UnlockLakeNewProperty(2));
        Preview(static () => new FishInfoProperty(105));
        Preview(static () => new FishingAgainProperty(106, new(MoneyType.Gem, 50), static () => { }, static () => { }));
    }

    public override void Halfway()
    {
        var record = Player.Change<PlayerGoFishing>();
        foreach (var fish in MidAutumnFishCollectionService.GetListNormalFishId(1).Take(4)) record.CheckAddIdFishNew(1, new() { id = fish, kgMax = 2.5f });
        record.totalKgFish = 30;
    }
}

sealed class LakeErrands() : FeastWay(GameEvent.EventType.MidAutumn, "screen_quest_mid_autumn", static () => Player.Get<PlayerMidAutumnDailyQuest>().CountWaiting() + Player.Get<PlayerMidAutumnAchievement>().CountWaiting());
sealed class FishBook() : FeastWay(GameEvent.EventType.MidAutumn, "screen_mid_autumn_fish_collection", MidAutumnFishCollectionService.CountNews);
sealed class LureShelf() : FeastWay(GameEvent.EventType.MidAutumn, "screen_fishing_lure_pack", PackFamilies.FishingLures.CountNews);
sealed class MoonStall() : FeastWay(GameEvent.EventType.MidAutumn, "screen_exchange_shop_mid_autumn", PackFamilies.MoonHampers.CountNews);
sealed class LakeFund() : FeastWay(GameEvent.EventType.MidAutumn, "screen_mid_autumn_growth_fund", GrowthFunds.MidAutumn.CountNews);

public static partial class ModalKey
{
    public const string
        MidAutumn = "screen_mid_autumn", FishingResult = "screen_go_fishing_show_reward", FishingInfo = "screen_mid_autumn_go_fishing_info", FishingAgain = "screen_confirm_fishing_try_again",
        UnlockLake = "screen_unlock_lake_new", FishInfo = "screen_mid_autumn_fish_info", LimitedLures = "screen_fishing_lure_limited_pack";
}

public static partial class EventName
{
    public static class MidAutumn
    {
        /// <summary>The player holds another rod.</summary>
        public static readonly Event EquipFishRod = new("MidAutumn.EquipFishRod");

        /// <summary>Another lake is the one that he fishes in.</summary>
        public static readonly Event OnChangeLake = new("OnChangeLake");
    }
}

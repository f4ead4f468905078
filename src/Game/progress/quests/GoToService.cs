namespace Lanternhold;

/// <summary>Where a button leads.</summary>
public enum GoToType { GachaCard = 0, GachaItem = 1, Shop = 2, ExchangeDailyChallenge = 3, ShopExchangeGuild = 4 }

/// <summary>Where an errand is done.</summary>
public enum QuestGoToType
{
    None, MainMenu, CardInventory, ItemInventory, IdleReward, GachaCard, GachaItem, ShowAdsQuest, GoCampaign, FreeReward, Research, DailyDeal,
    EasterEggGoCampaign, EasterEggIapDice, EasterEgg, UpgradeAndRollPassivePet, GachaPet, GoCampaignInEvent, Shop,
}

/// <summary>Ways to the place where something can be done.</summary>
public static class GoToService
{
    /// <summary>A window, the feature that has to be open, and the number of the tab to choose in each strip of the window.</summary>
    sealed record Place(string Window, FeatureType? Feature = null, params int[] Tabs);

    static readonly Dictionary<GoToType, Place> places = new()
    {
        [GoToType.GachaCard] = new(ModalKey.Card, FeatureType.CardEquipment, 2),
        [GoToType.GachaItem] = new(ModalKey.Draws, FeatureType.ItemEquipment),
        [GoToType.Shop] = new(ModalKey.Shop, FeatureType.Shop),
        [GoToType.ExchangeDailyChallenge] = new(ModalKey.Shop, FeatureType.DailyChallenge, 5),
        [GoToType.ShopExchangeGuild] = new(ModalKey.Shop, FeatureType.Guild, 5),
    };

    static readonly Dictionary<QuestGoToType, Place> questPlaces = new()
    {
        [QuestGoToType.CardInventory] = new(ModalKey.Card, FeatureType.CardEquipment),
        [QuestGoToType.ItemInventory] = new(ModalKey.ItemInventory, FeatureType.ItemEquipment),
        [QuestGoToType.IdleReward] = new(ModalKey.IdleReward, FeatureType.IdleReward),
        [QuestGoToType.GachaCard] = places[GoToType.GachaCard],
        [QuestGoToType.GachaItem] = places[GoToType.GachaItem],
        [QuestGoToType.GoCampaign] = new(ModalKey.PreBattle),
        [QuestGoToType.FreeReward] = new(ModalKey.FreeReward, FeatureType.FreeReward),
        [QuestGoToType.Research] = new(ModalKey.BuildingResearch, FeatureType.BuildingResearch),
        [QuestGoToType.DailyDeal] = places[GoToType.Shop],
        [QuestGoToType.EasterEggGoCampaign] = new(ModalKey.PreBattle),
        [QuestGoToType.EasterEggIapDice] = new("screen_easter_egg_dice_pack", FeatureType.EasterEgg),
        [QuestGoToType.UpgradeAndRollPassivePet] = new("screen_pet_list", FeatureType.Pet),
        [QuestGoToType.GachaPet] = new("screen_gacha_pet", FeatureType.Pet),
        [QuestGoToType.GoCampaignInEvent] = new(ModalKey.PreBattle),
        [QuestGoToType.Shop] = places[GoToType.Shop],
    };

    /// <summary>The place exists, and the player may go there.</summary>
    public static bool CanGo(QuestGoToType goTo) => goTo == QuestGoToType.ShowAdsQuest ? WaysToPay.Open.Contains(PurchaseType.Ads)
        : !questPlaces.TryGetValue(goTo, out var place) || UILoader.CanOpen(place.Window) && IsOpen(place);

    static bool IsOpen(Place place) => place.Feature is not { } feature || FeatureService.IsUnlockFeature(feature);

    /// <summary>Opens a place on top of what is there. In a battle it does nothing.</summary>
    public static Task Go(GoToType goTo) => Scenes.Active == SceneConstant.BattleHome ? Task.CompletedTask : Open(places[goTo], leave: false);

    /// <summary>Leaves for the place where an errand is done.</summary>
    public static async Task QuestGoTo(QuestGoToType goTo)
    {
        if (questPlaces.TryGetValue(goTo, out var place)) await Open(place, leave: true);
        else if (goTo is QuestGoToType.MainMenu or QuestGoToType.EasterEgg) UILoader.RemoveAllModals();
    }

    static async Task Open(Place place, bool leave)
    {
        if (!IsOpen(place))
        {
            UILoader.ShowNotification(FeatureService.GetUnlockCondition(place.Feature!.Value));
            return;
        }
        if (leave) UILoader.RemoveAllModals();
        // the farthest stage, whatever was looked at last
        if (place.Window == ModalKey.PreBattle) WorldMapService.SetStagePlaying(WorldMapService.GetNextStageMaxReached());
        await UILoader.ShowModal(place.Window);
        foreach (var (strip, tab) in UILoader.TopModal?.Object.GetAll<TabHelper>().Zip(place.Tabs) ?? []) strip.UpdateView(tab);
    }
}

/// <summary>Makes a button lead somewhere: <c>&lt;GoToButtonHelper type="GachaCard" /&gt;</c></summary>
public sealed class GoToButtonHelper : Component
{
    [Field] public GoToType type;

    public override void OnCreate() => Get<Button>()!.Clicked += () => GoToService.Go(type).Forget($"The way to {type}");
}

namespace Lanternhold;

/// <summary>Where an errand is done.</summary>
public enum QuestGoToType
{
    None, MainMenu, CardInventory, ItemInventory, IdleReward, GachaCard, GachaItem, ShowAdsQuest, GoCampaign, FreeReward, Research, DailyDeal,
    EasterEggGoCampaign, EasterEggIapDice, EasterEgg, UpgradeAndRollPassivePet, GachaPet, GoCampaignInEvent, Shop,
}

/// <summary>Ways to the place where something can be done.</summary>
public static class GoToService
{
    /// <summary>The window of each place, and the feature that has to be open.</summary>
    static readonly Dictionary<QuestGoToType, (string Window, FeatureType? Feature)> places = new()
    {
        [QuestGoToType.CardInventory] = (ModalKey.CardInventory, FeatureType.CardEquipment),
        [QuestGoToType.ItemInventory] = (ModalKey.ItemInventory, FeatureType.ItemEquipment),
        [QuestGoToType.IdleReward] = (ModalKey.IdleReward, FeatureType.IdleReward),
        [QuestGoToType.GachaCard] = (ModalKey.Draws, FeatureType.CardEquipment),
        [QuestGoToType.GachaItem] = (ModalKey.Draws, FeatureType.ItemEquipment),
        [QuestGoToType.GoCampaign] = (ModalKey.PreBattle, null),
        [QuestGoToType.FreeReward] = (ModalKey.FreeReward, FeatureType.FreeReward),
        [QuestGoToType.Research] = (ModalKey.BuildingResearch, FeatureType.BuildingResearch),
        [QuestGoToType.DailyDeal] = (ModalKey.Shop, FeatureType.Shop),
        [QuestGoToType.EasterEggGoCampaign] = (ModalKey.PreBattle, null),
        [QuestGoToType.EasterEggIapDice] = ("screen_easter_egg_dice_pack", FeatureType.EasterEgg),
        [QuestGoToType.UpgradeAndRollPassivePet] = ("screen_pet_list", FeatureType.Pet),
        [QuestGoToType.GachaPet] = ("screen_gacha_pet", FeatureType.Pet),
        [QuestGoToType.GoCampaignInEvent] = (ModalKey.PreBattle, null),
        [QuestGoToType.Shop] = (ModalKey.Shop, FeatureType.Shop),
    };

    /// <summary>The place exists, and the player may go there.</summary>
    public static bool CanGo(QuestGoToType goTo) => goTo == QuestGoToType.ShowAdsQuest ? AdsService.Provider != null :
        !places.TryGetValue(goTo, out var place) || UILoader.CanOpen(place.Window) && (place.Feature is not { } feature || FeatureService.IsUnlockFeature(feature));

    /// <summary>Leaves for the place where an errand is done.</summary>
    public static async Task QuestGoTo(QuestGoToType goTo)
    {
        UILoader.RemoveAllModals();
        if (places.TryGetValue(goTo, out var place)) await UILoader.ShowModal(place.Window);
    }
}

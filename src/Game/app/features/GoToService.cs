namespace Lanternhold;

/// <summary>Where a button leads.</summary>
public enum GoToType { GachaCard = 0, GachaItem = 1, Shop = 2, ExchangeDailyChallenge = 3, ShopExchangeGuild = 4 }

/// <summary>Where an errand is done.</summary>
public enum QuestGoToType
{
    None, MainMenu, CardInventory, ItemInventory, IdleReward, GachaCard, GachaItem, ShowAdsQuest, GoCampaign, FreeReward, Research, DailyDeal,
    EasterEggGoCampaign, EasterEggIapDice, EasterEgg, UpgradeAndRollPassivePet, GachaPet, GoCampaignInEvent, Shop,
}

/// <summary>A way that leads to a feature: a <see cref="GoToType"/> or <see cref="QuestGoToType"/>.</summary>
/// <param name="Tab">The one to choose there.</param>
/// <param name="Window">Where that is another one than the feature's own.</param>
public sealed record Way(Enum To, int Tab = 0, string Window = "");

/// <summary>Ways to the place where something can be done. Which there are say the features: <see cref="Feature.Ways"/>.</summary>
public static class GoToService
{
    /// <summary>The place exists, and the player may go there.</summary>
    public static bool CanGo(QuestGoToType goTo) => goTo switch
    {
        QuestGoToType.None or QuestGoToType.MainMenu => true,
        QuestGoToType.ShowAdsQuest => WaysToPay.Has(PurchaseType.Ads),
        _ => Find(goTo) is var (feature, way) && IsOpen(feature) && UILoader.CanOpen(WindowOf(feature, way)),
    };

    static (Feature, Way)? Find(Enum goTo)
    {
        foreach (var feature in Features.All) if (Array.Find(feature.Ways, way => way.To.Equals(goTo)) is { } way) return (feature, way);
        return null;
    }

    static string WindowOf(Feature feature, Way way) => way.Window != "" ? way.Window : feature.Window;

    static bool IsOpen(Feature feature) => feature.IsOn && feature.IsUnlocked;

    /// <summary>Opens a place on top of what is there. In a battle it does nothing.</summary>
    public static Task Go(GoToType goTo) => SceneConstant.IsInAnyBattle ? Task.CompletedTask : Open(goTo, leave: false);

    /// <summary>Leaves for the place where an errand is done.</summary>
    public static async Task QuestGoTo(QuestGoToType goTo)
    {
        if (goTo == QuestGoToType.MainMenu) UILoader.RemoveAllModals();
        else await Open(goTo, leave: true);
    }

    static async Task Open(Enum goTo, bool leave)
    {
        if (Find(goTo) is not var (feature, way)) return;
        if (!IsOpen(feature))
        {
            if (feature.Needs is { } needed) UILoader.ShowNotification(FeatureService.GetUnlockCondition(needed));
            return;
        }
        if (leave) UILoader.RemoveAllModals();
        var window = WindowOf(feature, way);
        // the farthest stage, whatever was looked at last
        if (window == ModalKey.PreBattle) WorldMapService.SetStagePlaying(WorldMapService.GetNextStageMaxReached());
        await UILoader.ShowModal(window);
        if (way.Tab > 0) UILoader.TopModal?.Object.GetAll<TabHelper>().FirstOrDefault()?.UpdateView(way.Tab);
    }
}

/// <summary>Makes a button lead somewhere: <c>&lt;GoToButtonHelper type="GachaCard" /&gt;</c></summary>
public sealed class GoToButtonHelper : Component
{
    [Field] public GoToType type;

    public override void OnCreate() => Get<Button>()!.Clicked += () => GoToService.Go(type).Forget($"The way to {type}");
}

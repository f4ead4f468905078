namespace Lanternhold;

/// <summary>
/// Runs the home scene: shows the main menu, then whatever may need the player's attention, one thing a visit.
/// The event "CheckAutoShowOffer" asks again.
/// </summary>
public sealed class HomeSceneInit : Component
{
    const string playedBefore = "PlayFirstTime";

    /// <summary>What may need attention, in this order. The first that shows something (true) ends the round.</summary>
    static readonly (string Name, Func<Task<bool>> Show)[] checks =
    [
        ("a battle to go on with", () => Task.FromResult(ResumeCampaignService.HaveResumeData(isShowResume: true))),
        ("new features", ShowNewFeatures),
        ("daily rewards", () => Task.FromResult(MoneyService.ClaimDailyReward())),
    ];

    public override void OnCreate()
    {
        if (Preferences.GetInt(playedBefore) == 0)
        {
            Preferences.Set(playedBefore, 1);
            MoneyService.AddMaxStamina();
        }
        Time.Scale = 1;
        EventManager.Listen(EventName.Shop.CheckAutoShowOffer, CheckAnythingHere, replace: true);
        EventManager.Listen(EventName.Feature.PopUnlockFeature, CheckAnythingHere, replace: true);
        SoundManager.Play(MusicType.main, true);
        Object.Add<BuildingResearchCheck>();
        FeatureDoor.SetWaiting(ModalKey.BuildingResearch, BuildingResearchTreeService.CountReady);
        FeatureDoor.SetWaiting(ModalKey.Draws, GachaService.Of(GachaMode.Item).CountWaiting);
        FeatureDoor.SetWaiting(ModalKey.ItemFusion, ItemFusionService.Count);
        FeatureDoor.SetWaiting(ModalKey.ItemInventory, () => ItemService.CountUpgrades() + GachaService.Of(GachaMode.Item).CountWaiting() + ItemFusionService.Count());
        FeatureDoor.SetWaiting(ModalKey.CardInventory, () => CardService.CountUpgrades() + GachaService.Of(GachaMode.Card).CountWaiting());
        FeatureDoor.SetWaiting(ModalKey.IdleReward, IdleRewardService.CountNews);
        FeatureDoor.SetWaiting(ModalKey.Shop, ShopService.CountFree);
        FeatureDoor.SetWaiting(ModalKey.Wheel, LuckyWheelService.CountWaiting);
        FeatureDoor.SetWaiting(ModalKey.FreeReward, () => FreeRewardService.IsNotification() ? 1 : 0);
        FeatureDoor.SetWaiting(ModalKey.Quest, QuestService.CountWaiting);
        IdleRewardService.Begin();
        QuestService.Begin();
        Init().Forget("The home scene");
    }

    public override void OnDestroy()
    {
        EventManager.Stop(EventName.Shop.CheckAutoShowOffer, CheckAnythingHere);
        EventManager.Stop(EventName.Feature.PopUnlockFeature, CheckAnythingHere);
    }

    async Task Init()
    {
        Ui.TurnOff();
        try
        {
            await UILoader.ShowScreen(ScreenKey.MainMenu);
            // without it there would be nothing to press
            if (UILoader.TopScreen == null) await UILoader.ShowScreen(ScreenKey.MainMenu);
            await Wait.Seconds(.5, Clock.Unscaled, WhileAlive);
        }
        finally { Ui.TurnOn(); }
        CheckAnythingHere();
    }

    void CheckAnythingHere() => Check().Forget("Looking for news at home");

    static Task<bool> ShowNewFeatures()
    {
        var reached = WorldMapService.GetStageMaxReached();
        FeatureService.CheckUnlockFeature2(reached, WorldMapService.IsPassed(reached) ? Condition.Win : Condition.Play);
        GachaItemService.TellNewKinds();
        return FeatureService.DequeueUnlockFeature();
    }

    async Task Check()
    {
        foreach (var (name, show) in checks)
        {
            try { if (await show()) return; }
            catch (Exception cause) when (cause is not OperationCanceledException) { Log.Error($"At home, {name} failed", cause); }
            if (!this.Exists()) return;
        }
    }
}

namespace Lanternhold.Tests;

public sealed class BadgeTests
{
    /// <summary>All that the player has, but the time, which goes on by itself.</summary>
    static string Belongings()
    {
        DataPlayer.GetAllData();
        return string.Join('\n', Preferences.Keys.Where(key => key.StartsWith("Player") && key is not ("PlayerTime" or "PlayerCountItemAds")).Select(key => Preferences.GetText(key)));
    }

    /// <summary>Goes where badges lead: into windows, pages and lists, until something was taken.</summary>
    static bool FindsSomething(string before, int depth = 0)
    {
        if (UILoader.TopModal is not { } window) return false;
        var tried = new HashSet<Element>();
        while (depth < 4 && UILoader.TopModal == window && Marked(window).FirstOrDefault(tried.Add) is { } place)
        {
            if (place is Button button) button.Click();
            else ((TabContainer)place).Touch.Click?.Invoke(default);
            Host.Run(5);
            if (UILoader.TopModal is ScreenAdvert film) film.reward.Click();
            if (UILoader.TopModal is ScreenConfirm question) question.buttonYes.Click();
            Host.Run(1);
            if (Belongings() != before || (UILoader.TopModal != window && FindsSomething(before, depth + 1))) return true;
        }
        return false;
    }

    /// <summary>What has a badge, or is beside one; and what a window is there for.</summary>
    static IEnumerable<Element> Marked(Window window) =>
        window.Object.GetAll<Badge>().SelectMany<Badge, Element>(badge => badge.Object.GetAbove<TabContainer>() is { } tab ? [tab] : badge.Object.GetAbove<Button>() is { } on ? [on]
                : badge.Object.Parent!.GetAll<Button>().Where(button => button is not IconView))
            .Concat(window.Object.GetAll<Button>().Where(button => button.main));

    static void Begin()
    {
        Home.Begin();
        Home.OpenAll();
        foreach (var money in (MoneyType[])[MoneyType.Gold, MoneyType.ResearchPoint, MoneyType.Chip, MoneyType.WeaponScroll]) MoneyService.SetOne(money, 5000);
        foreach (var id in (int[])[1001, 1001, 1001]) Player.Get<PlayerItem>().AddNewItem(id, Rarity.Common);
    }

    [Fact]
    public void One_press_takes_all_that_waits_and_shows_it_together()
    {
        Begin();
        foreach (var feature in Enum.GetValues<FeatureType>()) FeatureService.AddFeatureShowed(feature);
        Player.Get<PlayerDailyQuest>().Fill();
        PublisherService.NotifyListener(SubjectType.PlayCampaign, 50);
        Player.Change<PlayerTime>().timeStampOnlineADay = TimeUtils.Hour;
        var paying = Features.All.FindAll(feature => feature.Pays?.Invoke() == true);
        Assert.True(paying.Count >= 3);
        var all = Assets.Load<Template>("Screen/screen_main_menu")!.Create<ScreenMainMenu>(new SceneObject("home")).Object.GetAll<CollectButton>().Single();
        Assert.True(all.Object.ActiveSelf);
        all.Click();
        Host.Run(1);
        Assert.IsType<ScreenShowReward>(UILoader.TopModal);
        Assert.DoesNotContain(paying, feature => feature.Pays!());
        Assert.False(all.Object.ActiveSelf);
        UILoader.TopModal.OnPressPop().Forget();
        Host.Run(1);
        Assert.Null(UILoader.TopModal);

        // what Pim gives away lies on many shelves: it needs nobody else for that button
        Player.Get<PlayerGoldPack>().Reset();
        Assert.Equal([ModalKey.Shop], NotificationService.Waiting.Select(static feature => feature.Window));
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
        Assert.True(all.Object.ActiveSelf);
        all.Click();
        Host.Run(1);
        Assert.Equal(0, PackFamilies.Gold.CountNews());
    }

    [Fact]
    public void A_shared_door_calls_for_the_one_behind_it_that_pays()
    {
        Begin();
        foreach (var feature in Enum.GetValues<FeatureType>()) FeatureService.AddFeatureShowed(feature);
        for (var round = 0; round < 8; round++) foreach (var feature in NotificationService.Waiting) feature.Collect!();
        Host.Run(2);
        UILoader.RemoveAllModals();
        UILoader.ShowModal(ModalKey.Treats).Forget();
        Host.Run(1);
        UILoader.RemoveAllModals();
        Assert.False(NotificationService.HasNews(ModalKey.Treats));
        Player.Change<PlayerTime>().timeStampOnlineADay = TimeUtils.Hour;
        Assert.Equal([ModalKey.FreeReward], NotificationService.Waiting.Select(static feature => feature.Window));
        Assert.True(NotificationService.HasNews(ModalKey.Treats));
    }

    [Fact]
    public void What_he_was_just_told_of_is_one_press_from_home_and_only_its_door_calls()
    {
        Begin();
        foreach (var feature in Enum.GetValues<FeatureType>()) FeatureService.AddFeatureShowed(feature);
        var doors = Assets.Load<Template>("Screen/screen_main_menu")!.Create<ScreenMainMenu>(new SceneObject("home")).Object.GetAll<FeatureDoor>(inactive: true).ToDictionary(static door => door.screenKey);
        var treats = Features.All.FindAll(static feature => feature is { IsOn: true, Type: not null, Door: { Side: HomeSide.Treats, MayEnter: null } });
        Assert.NotEmpty(treats);
        foreach (var treat in treats)
        {
            FeatureService.Tell(treat.Type!.Value);
            FeatureService.BeginVisit();
            doors[ModalKey.More].Press();
            Host.Run(1);
            Assert.Equal(treat.Window, UILoader.TopModal?.Object.Name);
            UILoader.RemoveAllModals();
            // from then on there is all that there is
            doors[ModalKey.More].Press();
            Host.Run(1);
            Assert.Equal(ModalKey.More, UILoader.TopModal?.Object.Name);
            UILoader.RemoveAllModals();
        }

        FeatureService.Tell(FeatureType.Pet);
        FeatureService.BeginVisit();
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
        Assert.Equal((true, false), (doors[ModalKey.PetList].Calls, doors[ModalKey.PetFarm].Calls));
    }

    /// <summary>Who has not met Pim is offered what makes him stronger before his next battle. A chest has to be opened by hand.</summary>
    [Fact]
    public void The_door_of_the_hero_calls_from_the_beginning_for_a_chest_that_a_key_opens()
    {
        Home.Begin();
        foreach (var stage in (int[])[101001, 101002]) WorldMapService.SetStagePlayingAfterWinning(stage);
        FeatureService.SetUnlockFeature(FeatureType.ItemEquipment, 0, true);
        UILoader.ShowModal(ModalKey.ItemInventory).Forget();
        Host.Run(1);
        UILoader.RemoveAllModals();
        Assert.False(NotificationService.Calls(ModalKey.ItemInventory));
        var key = GachaService.Of(GachaMode.Item).GetGachaKey(GachaType.Normal, 1);
        MoneyService.SetOne((MoneyType)key.id, 1);
        Assert.True(NotificationService.Calls(ModalKey.ItemInventory));
    }

    /// <summary>Teams of research that have nothing to do, and handshakes.</summary>
    [Theory, InlineData(ModalKey.BuildingResearch), InlineData(ModalKey.Shop)]
    public void What_goes_with_the_day_calls_again_each_morning(string window)
    {
        Begin();
        FeatureService.AddFeatureShowed(FeatureType.Shop);
        Assert.True(NotificationService.HasNews(window));
        UILoader.ShowModal(window).Forget();
        Host.Run(1);
        UILoader.RemoveAllModals();
        Assert.False(NotificationService.HasNews(window));
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.True(NotificationService.HasNews(window));
    }

    [Fact]
    public void Behind_each_badge_something_waits()
    {
        Begin();
        var faults = new List<string>();
        // what lies in the country is ridden to, and played
        foreach (var window in Features.All.Where(feature => !feature.IsInCountry && feature.Window != ModalKey.QuickTravel).Select(feature => feature.Window).Where(window => UILoader.CanOpen(window) && Features.CountNews(window) > 0).ToList())
        {
            // where somebody has been, doors keep quiet
            Begin();
            UILoader.ShowModal(window).Forget();
            Host.Run(1.5f);
            if (!FindsSomething(Belongings())) faults.Add($"{window} has a badge, and nothing is there");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}

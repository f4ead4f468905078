using System.Globalization;

namespace Lanternhold.Tests;

/// <summary>Somebody who has played for weeks comes home in the morning.</summary>
public sealed class HomecomingTests : OwnFolder
{
    /// <summary>He was here last night: teams are out, errands were done, and then it became another day.</summary>
    void WakeUp(string day = "2026-03-11")
    {
        Host.Start();
        Preferences.Open(folder);
        AppScenes.Register();
        BattleSceneInit.Register();
        DataPlayer.InitNew();
        Home.GoTo($"{DateTime.Parse(day, CultureInfo.InvariantCulture).AddDays(-1):yyyy-MM-dd} 20:00");
        Home.OpenAll();
        foreach (var feature in Enum.GetValues<FeatureType>()) FeatureService.AddFeatureShowed(feature);
        foreach (var money in (MoneyType[])[MoneyType.Gold, MoneyType.Gem]) MoneyService.SetOne(money, 5000);
        GoHome();
        HomeGatheringSpotService.SendTeams();
        Home.GoTo($"{day} 08:00");
        Host.Run(2);
        GoHome();
        // what he does before breakfast is done, too
        foreach (var list in QuestService.All) foreach (var quest in list.GetListQuest().ToList()) PublisherService.NotifyListener(quest.type, quest.required);
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
    }

    static void GoHome()
    {
        SceneLoadAsync.LoadAndShowLoading(SceneConstant.HomeScene).Forget();
        Host.Run(5);
    }

    static CollectButton? TakeAll => UILoader.TopScreen!.Object.GetAll<CollectButton>().SingleOrDefault();

    /// <summary>All that calls at home: doors, the five places, and the banner of a feast.</summary>
    static List<string> Marked => MarksIn(UILoader.TopScreen!);

    static List<string> MarksIn(Window window) => [.. window.Object.GetAll<Badge>().Where(static badge => badge.Object.ActiveInHierarchy)
        .Select(static badge => badge.Object.GetAbove<FeatureDoor>()?.screenKey ?? badge.Object.GetAbove<Button>()!.Object.Name)];

    /// <summary>Presses the button that a window is there for, until none is left; and says how often.</summary>
    static List<string> Answer()
    {
        var pressed = new List<string>();
        while (UILoader.TopModal is { } window && pressed.Count < 20)
        {
            pressed.Add(window.Object.Name);
            if (window.Object.GetAll<Button>().FirstOrDefault(static button => button.main && button.Object.ActiveInHierarchy) is { } main) main.Click();
            else window.OnPressPop().Forget();
            Host.Run(2);
        }
        return pressed;
    }

    [Fact]
    public void Who_presses_while_the_dusk_still_lifts_over_home_is_heard()
    {
        WakeUp();
        ScreenLoading.Register();
        SceneLoadAsync.LoadAndShowLoading(SceneConstant.HomeScene).Forget();
        Host.Run(2);
        static Veil? Dusk() => Scenes.FindAll<Veil>().Find(static veil => veil.Object.Parent?.Name == "curtain");
        for (var step = 0; step < 300 && Dusk() is not { opacity: 1 }; step++) Host.Step();
        for (var step = 0; step < 300 && Dusk() is not { opacity: < .7f }; step++) Host.Step();
        Assert.NotNull(Dusk());
        var settings = ((ScreenMainMenu)UILoader.TopScreen!).settings.OnWindow.Centre;
        Input.Push(new(InputKind.PointerDown, settings));
        Input.Push(new(InputKind.PointerUp, settings));
        Host.Run(1);
        Assert.Equal(ModalKey.Setting, UILoader.TopModal?.Object.Name);
    }

    [Fact]
    public void All_that_is_free_and_the_way_into_battle_take_ten_presses_at_most()
    {
        WakeUp();
        Assert.True(ShopService.Free.Any() && GachaService.GetFree() != null && HomeGatheringSpotService.GetProgressPlayerDataList().Any(static spot => spot.IsReady) && QuestService.CountWaiting() > 0);
        var presses = Answer();
        while (TakeAll is { } all && presses.Count < 20)
        {
            all.Click();
            presses.Add("take all");
            Host.Run(2);
            presses.AddRange(Answer());
        }
        Assert.DoesNotContain(Features.All, static feature => feature.IsOn && feature.Pays?.Invoke() == true);
        Assert.Equal((0, null, 0), (ShopService.Free.Count(), GachaService.GetFree(), QuestService.CountWaiting()));
        Assert.Equal(0, HomeGatheringSpotService.GetNumberFreeGatheringTeam());

        ((ScreenMainMenu)UILoader.TopScreen!).battle.Click();
        Host.Run(1);
        UILoader.TopModal!.Object.GetAll<Button>().First(static button => button.main).Click();
        Host.Run(6);
        Assert.Equal(SceneConstant.BattleHome, Scenes.Active);
        Assert.True(presses.Count + 2 <= 10, $"{presses.Count + 2} presses: {string.Join(", ", presses)}");
    }

    /// <summary>Also for who has no films any more: whatever would have taken one is a gift then.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void After_that_press_no_button_offers_anything_for_nothing(bool hasNoFilms)
    {
        WakeUp();
        Answer();
        if (hasNoFilms) MoneyService.SetOne(MoneyType.RemoveAds, 1);
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
        TakeAll!.Click();
        Host.Run(2);
        Answer();
        string[] free = [Texts.Get("shop", "free"), Texts.Get("idle", "free"), Texts.Get("gacha", "free")];
        var left = new List<string>();
        foreach (var window in Features.All.Where(static feature => feature is { IsOn: true, IsMet: true }).Select(static feature => feature.Window).Append(ModalKey.QuickEarning).Distinct().Where(UILoader.CanOpen).ToList())
        {
            UILoader.ShowModal(window).Forget();
            Host.Run(1);
            if (UILoader.TopModal is not { } open) continue;
            var pages = open.Object.GetAll<TabContainer>().ToList();
            for (var page = 0; page < Math.Max(1, pages.Count); page++)
            {
                if (pages.Count > 0) pages[page].Touch.Click?.Invoke(default);
                Host.Run(.5f);
                left.AddRange(from button in open.Object.GetAll<Button>() where button.Object.ActiveInHierarchy && (free.Contains(button.text) || free.Contains(button.price)) select $"{window}, page {page}: {button.Object.Name} {button.text} in {button.Object.Parent?.Name}");
            }
            UILoader.RemoveAllModals();
            Host.Run(.5f);
        }
        Assert.True(left.Count == 0, string.Join('\n', left));
    }

    [Theory, InlineData("2026-03-11"), InlineData("2026-10-25"), InlineData("2026-12-25")]
    public void No_door_has_a_mark_for_what_the_button_for_all_takes(string day)
    {
        WakeUp(day);
        var before = Marked;
        Assert.NotEmpty(before);
        Assert.NotNull(TakeAll);
        Answer();
        TakeAll?.Click();
        Host.Run(2);
        Answer();
        // what came in may have opened something new, but nothing calls for what was taken
        Assert.Empty(before.Except(Marked));
        Assert.DoesNotContain(ModalKey.Quest, Marked);
        // hands he shakes himself
        Assert.Contains(ModalKey.Shop, Marked);
    }

    /// <summary>Behind the door to all others he goes to each that calls.</summary>
    static void LookAt(string place)
    {
        UILoader.ShowModal(place).Forget();
        Host.Run(1);
        var inside = place == ModalKey.More ? MarksIn(UILoader.TopModal!) : [];
        UILoader.TopModal?.OnPressPop().Forget();
        Host.Run(1);
        UILoader.RemoveAllModals();
        inside.ForEach(LookAt);
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
    }

    [Fact]
    public void For_ten_days_each_mark_has_a_reason_and_goes_out_with_a_look()
    {
        var faults = new List<string>();
        for (var day = 0; day < 10; day++)
        {
            WakeUp($"{new DateTime(2026, 3, 11).AddDays(day):yyyy-MM-dd}");
            Answer();
            TakeAll?.Click();
            Host.Run(2);
            Answer();
            foreach (var place in Marked)
            {
                if (Features.CountRest(place) == 0) faults.Add($"day {day}: nothing is new behind {place}");
                LookAt(place);
                if (Marked.Contains(place)) faults.Add($"day {day}: {place} was seen, and still calls");
            }
            Host.End();
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}

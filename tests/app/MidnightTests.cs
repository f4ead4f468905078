namespace Lanternhold.Tests;

public sealed class MidnightTests
{
    /// <summary>Made up anew, or left to chance, each time they open; and the shop opens another shelf first.</summary>
    static readonly string[] others = ["screen_choose_save", "screen_gathering_spot_reward_auto", "screen_advert", "screen_victory", ModalKey.Shop];

    /// <summary>All that a day gives was taken, in each way.</summary>
    static void TakeAll()
    {
        const int often = 10;
        foreach (var family in PackFamilies.All)
            foreach (var pack in family.Packs) foreach (var way in Enum.GetValues<PurchaseType>()) for (var i = 0; i < often; i++) family.Bought.PurchasePack(pack.id, way);
        foreach (var row in PlayRewardService.Rows) Player.Change<PlayerPlayReward>().claimDict[row.id] = new() { [row.packData.purchaseType] = often };
        foreach (var draws in (PlayerGacha[])[Player.Change<PlayerGacha>(), Player.Change<PlayerGachaCard>(), Player.Change<PlayerGachaPet>()])
            (draws.IsGachaFreeNormal, draws.IsGachaFreePremium, draws.GachaWatchAdsNormalCount, draws.GachaWatchAdsPremiumCount) = (true, true, often, often);
        var rent = Player.Change<PlayerIdleRewardMode>();
        (rent.quickClaimAdsCount, rent.quickClaimFreeCount) = (often, often);
        Player.Change<PlayerStaminaX3>().currentUsageDaily = often;
    }

    static HashSet<string> Open(string key)
    {
        UILoader.RemoveAll();
        UILoader.ShowScreen(ScreenKey.MainMenu).Forget();
        Host.Run(.5f);
        WindowPreview.Open(key).Forget();
        // golden cards take their time
        Host.Run(key == ModalKey.Gacha ? 4 : 2);
        return See(key);
    }

    /// <summary>Whatever can be read or pressed in it.</summary>
    static HashSet<string> See(string key) => (UILoader.TopModal ?? UILoader.TopScreen)?.Object is not { } window || window.Name != key ? []
        : [.. window.GetAll<Element>().Where(static part => part.Object.ActiveInHierarchy).Select(static part => $"{part.Object.Name} {part switch { Text words => words.text, Button button => $"{button.colours} {button.interactable} {button.price}", Image image => image.picture, _ => "" }}")];

    static void Begin()
    {
        Home.Begin();
        Home.OpenAll();
        new SceneObject("app").Add<TimeManager>().StartCoroutine().Forget();
    }

    static void GoTo(DateTime time)
    {
        Home.GoTo($"{time:yyyy-MM-dd HH:mm}");
        Host.Run(2);
    }

    /// <summary>A new window joins by lying there: whoever looks at it at midnight sees the new day, as if he had opened it then.</summary>
    [Fact]
    public void Each_window_that_is_open_at_midnight_shows_the_new_day()
    {
        Begin();
        foreach (var card in CardService.GetAllCard().Take(40)) Player.Change<PlayerCard>().AddCard(card.id, 3);
        foreach (var id in ItemService.GetAllId()) Player.Change<PlayerItem>().AddNewItem(id, (Rarity)(id % 6));
        WorldMapService.SetStagePlayingAfterWinning(WorldMapService.GetStageMaxReached());
        Features.All.First(static feature => feature.GetType().Name == "CalendarFeature").AtHome(new SceneObject("home"));
        var day = new DateTime(2026, 8, 11, 22, 0, 0);
        var stale = new List<string>();
        foreach (var key in Assets.Below("Screen").Select(static path => path["Screen/".Length..]).Where(static key => key.StartsWith("screen_", StringComparison.Ordinal) && WindowPreview.KindOf(key).IsAssignableTo(typeof(Window))).Except(others))
        {
            GoTo(day);
            TakeAll();
            Open(key);
            day = day.AddDays(1);
            GoTo(day.Date);
            // who is in the window of a feast that is over is led home
            if (See(key) is not { Count: > 0 } seen) continue;
            var missing = Open(key).Except(seen).ToList();
            if (missing.Count > 0) missing = [.. Open(key).Intersect(missing)];
            if (missing.Count > 0) stale.Add($"{key}: {string.Join(", ", missing)}");
        }
        Host.End();
        Assert.True(stale.Count == 0, string.Join("\n", stale));
    }
}

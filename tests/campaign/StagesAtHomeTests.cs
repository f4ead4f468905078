/*
 * Plays through the first fifteen easy stages as a new player and checks that the home screen
 * gives its novelties out slowly. For each stage the test marks the win, unlocks what the win
 * opens, works out the reward, lets the home screen redraw and notes which doors and currencies
 * had not been seen before. Two sets, filled before the first stage, remember what is already
 * known. Each stage has its own limits, and the whole list must at the end equal the table at the
 * top.
 */
namespace Lanternhold.Tests;

public sealed class StagesAtHomeTests
{
    /// <summary>
    /// The limit for one stage, applied to doors and to currencies separately: 102004 brings two
    /// doors and one currency and passes.
    /// </summary>
    const int most = 2;

    /// <summary>Stage by stage, what is new at home, a door with its lock included, and what the first win pays that nobody had before.</summary>
    static readonly (int Stage, string Doors, string Money)[] firstHours =
    [
        (101001, "screen_item_inventory", ""),
        (101002, "screen_card", ""),
        (101003, "", ""),
        (101004, "", "ResearchPoint"),
        (101005, "screen_more", "Gem, GoldenItemKey"),
        (102001, "", "GoldenCardKey"),
        (102002, "", "PetFood"),
        (102003, "", ""),
        (102004, "screen_shop, screen_quest", "IdleTaxUpgradeToken"),
        (102005, "", "PetEgg"),
        (103001, "", "HeroScroll"),
        (103002, "", "RandomCardRare"),
        (103003, "", "ArtifactScroll"),
        (103004, "", ""),
        (103005, "", ""),
    ];

    [Fact]
    public void A_newcomer_finds_little_at_once()
    {
        Home.Begin();
        UILoader.ShowScreen(ScreenKey.MainMenu).Forget();
        Host.Run(1);
        // Doors already open at the start and Gold count as known, so the table never names them.
        var (doors, purse, found) = (new HashSet<string>(Doors()), new HashSet<int> { (int)MoneyType.Gold }, new List<(int, string, string)>());
        // The fifteen stages must come in the order of the rows in firstHours, as the lists are
        // compared item by item.
        foreach (var stage in WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: false).Take(15))
        {
            WorldMapService.SetStagePlayingAfterWinning(stage);
            FeatureService.CheckUnlockFeature(stage, Condition.Win);
            var paid = StageRewardBonusService.GetRewardVitory(stage, 1).Where(reward => reward.resType == ResourceType.MoneyType).ToList();
            // there is something to do with it at once
            Assert.All(paid, reward => Assert.True(Features.HasUse((MoneyType)reward.resId), $"{stage} pays {(MoneyType)reward.resId}"));
            // Unlocked features are marked as shown before the event goes out, and the short run
            // after it lets the doors follow before they are counted.
            foreach (var type in EnumService.Values<FeatureType>()) if (FeatureService.IsUnlockFeature(type)) FeatureService.AddFeatureShowed(type);
            EventManager.Emit(EventName.Feature.UnlockFeature);
            Host.Run(.2f);
            // Add returns true only for what is new, so one pass both filters and remembers.
            // ToList makes it happen here, once; a lazy query would run again at the next reading
            // and find nothing new.
            var (news, money) = (Doors().Where(doors.Add).ToList(), paid.Where(reward => purse.Add(reward.resId)).Select(reward => (MoneyType)reward.resId).ToList());
            Assert.True(news.Count <= most && money.Count <= most, $"{stage}: {string.Join(", ", news)}; {string.Join(", ", money)}");
            // the country is free to see, and each door is where he has learned to find it
            Assert.Contains(string.Join(", ", UILoader.TopScreen!.Object.GetAll<HomeDoors>().Single().Object.GetAll<FeatureDoor>().Select(static door => door.screenKey)), (string[])["screen_building_research", "screen_building_research, screen_more"]);
            Assert.InRange(UILoader.TopScreen!.Object.GetAll<MoneyBarView>().Count(bar => bar.IsActive), 1, 3);
            found.Add((stage, string.Join(", ", news), string.Join(", ", money)));
        }
        Assert.Equal(firstHours, found);
    }

    /// <summary>
    /// Looks at the top screen afresh at each call and leaves out doors that are not active.
    /// </summary>
    static IEnumerable<string> Doors() => UILoader.TopScreen!.Object.GetAll<FeatureDoor>().Where(door => door.IsActive).Select(door => door.screenKey);
}

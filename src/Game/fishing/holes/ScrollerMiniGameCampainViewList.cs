/*
 * Builds a page of rows from MiniGameCampainService, which knows the places, and
 * MiniGameFishingService, which knows the rewards. Show reads both anew and hands the list a
 * callback that fills each row through its MiniGameCampainSubView, either with SetData for an open
 * place or with ShowLocked for the one that a stage still opens. The page keeps no state of its
 * own between calls, so whatever changes a claim has to call Show again.
 */
namespace Lanternhold;

/// <summary>The fishing holes in the list of all that waits: today's gift, and each place with what it still has to give, the next one first.</summary>
public sealed class ScrollerMiniGameCampainViewList : QuickTravelPage
{
    static readonly RowKind row = Row(206, "Prefabs/hole_row");

    [Field(Required = true)] public Text textLocationReward = null!, timeNextDay = null!;
    [Field(Required = true)] public RewardsView rewardsDailyView = null!;
    [Field(Required = true)] public Button btnClaimRewardDaily = null!;
    [Field(Required = true)] public Element btnNoClaimRewardDaily = null!;

    public override string Title => Texts.Get("home", "travel_fishing");
    /// <summary>
    /// One at most, for the daily gift; places with rewards left don't count here.
    /// </summary>
    public override int CountNews() => MiniGameFishingService.CheckCanClaimRewardDaily() ? 1 : 0;

    public override void OnCreate()
    {
        base.OnCreate();
        // Show runs again only after a successful claim, to swap the button for the countdown and
        // refresh the rows.
        btnClaimRewardDaily.Clicked = () => { if (MiniGameFishingService.OnClickClaimRewardDaily()) Show(); };
    }

    public override int Show()
    {
        // Numbers are given in the order of the config, before the sorting below, so a place keeps
        // its number when it moves down.
        List<(int Place, int Number)> places = [.. MiniGameCampainService.GetMiniGameSpawnPointConfig().Select(static (place, i) => (place.spawnPointId, i + 1))];
        var open = places.Count(static place => !MiniGameCampainService.CheckClaimFullReward(place.Place));
        textLocationReward.text = open > 0 ? $"{Texts.Get("home", "title_location_reward_first")} ({open})" : "";
        rewardsDailyView.InitOrUpdateView(MiniGameFishingService.GetRewardDaily());
        var (can, has) = (MiniGameFishingService.CheckCanClaimRewardDaily(), MiniGameFishingService.CheckClaimRewardDaily());
        btnClaimRewardDaily.Object.SetActive(can);
        timeNextDay.Object.SetActive(has);
        btnNoClaimRewardDaily.Object.SetActive(!can && !has);
        // False sorts before true and OrderBy is stable: of places 1, 2 and 3 with 2 fully
        // claimed, the rows read 1, 3, 2.
        places = [.. places.OrderBy(static place => MiniGameCampainService.CheckClaimFullReward(place.Place))];
        var next = MiniGameCampainService.GetNextStage();
        // A locked place adds one row at the end. With three places its index is 3, so it is shown
        // as number 4.
        var rows = places.Count + (next == null ? 0 : 1);
        list.Load(rows, row, (view, i) =>
        {
            if (i < places.Count) view.Get<MiniGameCampainSubView>()!.SetData(places[i].Place, places[i].Number);
            else view.Get<MiniGameCampainSubView>()!.ShowLocked(i + 1, next!.Value);
        });
        // Fills in the countdown at once, or it would show its old text until the next tick.
        OnSecond();
        return rows;
    }

    public override void OnSecond() => timeNextDay.text = TimeUtils.ToTimeSpanString2(TimeService.TimeToTomorrow());
}

/// <summary>One of them. The template is "Prefabs/hole_row".</summary>
public sealed class MiniGameCampainSubView : Panel
{
    /// <summary>So many rewards have room; the place itself shows all.</summary>
    const int most = 4;

    [Field(Required = true)] public Image iconMiniGame = null!;
    [Field(Required = true)] public Text nameMiniGame = null!, opens = null!;
    [Field(Required = true)] public RewardsView rewardsView = null!;
    [Field(Required = true)] public Button btnPlay = null!;
    [Field(Required = true)] public Element done = null!;

    /// <summary>
    /// An empty opens means that the place can be entered; any other text fades the icon and turns
    /// the button into a grey lock, whatever isDone says.
    /// </summary>
    void Show(int number, string opens, bool isDone, IReadOnlyList<Reward> rewards)
    {
        nameMiniGame.text = $"{Texts.Get("home", $"title_{MiniGameType.MiniGameFishing}")} - {number}";
        iconMiniGame.faded = opens != "";
        this.opens.text = opens;
        done.Object.SetActive(isDone);
        rewardsView.InitOrUpdateView(rewards);
        (btnPlay.text, btnPlay.icon, btnPlay.colours) = opens != "" ? ("", "lock", "main=grey") : (Texts.Get("home", "go_there"), "", isDone ? "main=blue" : "main=orange");
    }

    public void SetData(int place, int number)
    {
        var isDone = MiniGameCampainService.CheckClaimFullReward(place);
        // Duplicates are dealt with before the cut, so the four are counted from that result. A
        // finished place lists no rewards.
        Show(number, "", isDone, isDone ? [] : [.. RewardsService.FixDuplicateRewards(MiniGameFishingService.GetRewardMiniGame(place)).Take(most)]);
        btnPlay.Clicked = () => MiniGameCampainService.ShowMiniGame(place);
    }

    /// <summary>The next one, which a stage opens.</summary>
    public void ShowLocked(int number, int stage)
    {
        // This text must not be empty, or the row would be drawn as open.
        Show(number, WorldMapService.GetFullLocalize(stage), false, []);
        // A view that showed an open place before would otherwise still lead there.
        btnPlay.Clicked = null;
    }
}

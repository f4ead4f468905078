namespace Lanternhold;

/// <summary>The week among neighbours: the first three with all that they wear, everybody else in a line, and the way into today's battle.</summary>
public sealed class ScreenDailyChallengeLeaderboard : ModalCommon
{
    [Field(Required = true)] public Text title = null!;
    [Field(Required = true)] public Element emptyObject = null!;
    [Field(Required = true)] public ListView list = null!;
    [Field(Required = true)] public List<RankingRow> steps = [];
    [Field(Required = true)] public RankingRow currentPlayerItem = null!, currentPlayerItemDisable = null!;
    [Field(Required = true)] public DailyChallengeRankPromoteInfo promoteInfo = null!;
    [Field(Required = true)] public Button playButton = null!, disablePlayButton = null!, exchangeButton = null!, rankingRewardButton = null!, questButton = null!;

    protected override void OnPrepareSet()
    {
        playButton.Clicked = static () => UILoader.ShowModal(ModalKey.DailyChallenge).Forget("Today's bad ideas");
        disablePlayButton.Clicked = static () => UILoader.ShowNotification("common", "season_ended");
        exchangeButton.Clicked = static () => UILoader.ShowModal(ModalKey.DailyChallengeExchange).Forget("What bad ideas buy");
        rankingRewardButton.Clicked = static () => UILoader.ShowModal(ModalKey.DailyChallengeRankingReward).Forget("What places are paid");
        questButton.Clicked = static () => UILoader.ShowModal(ModalKey.DailyChallengeQuest).Forget("Errands of bad ideas");
        UpdateOn(EventName.DailyChallenge.OnSkip);
        Show(null);
        UpdateView();
    }

    protected override void UpdateView() => Load().Forget("The neighbours");

    async Task Load()
    {
        ChallengeBoard board;
        using (UILoader.ShowWaitingScreenLogin()) board = await DailyChallengeModeService.GetBoard();
        if (!this.Exists()) return;
        Show(board);
        if (Player.Get<PlayerDailyChallenge>().tutHowToRankingShowTime > 0) return;
        Player.Change<PlayerDailyChallenge>().tutHowToRankingShowTime = 1;
        await UILoader.ShowModal(ModalKey.DailyChallengeTutorial);
    }

    void Show(ChallengeBoard? board)
    {
        var (neighbours, isRunning) = (board?.Neighbours ?? [], DailyChallengeModeService.TimeLeft > 0);
        if (DailyChallengeModeService.seasonConfigData is { Season: not "" } season) title.text = $"{Texts.Get("feature", "dailychallenge")} · {Texts.Get("daily_challenge", "season")} {season.Season}";
        playButton.Object.SetActive(board != null && isRunning);
        disablePlayButton.Object.SetActive(board != null && !isRunning);
        emptyObject.Object.SetActive(board != null && neighbours.Count == 0);
        for (var i = 0; i < steps.Count; i++)
        {
            steps[i].Object.SetActive(i < neighbours.Count);
            if (i < neighbours.Count) Show(steps[i], neighbours[i], i);
        }
        list.Load<RankingRow, PlayerDailyChallengeRankingInfo>("Prefabs/ranking_row", neighbours, Show);
        var hasPlace = board is { Top: > 0 };
        currentPlayerItem.Object.SetActive(hasPlace);
        currentPlayerItemDisable.Object.SetActive(board != null && !hasPlace);
        promoteInfo.Object.SetActive(board != null);
        if (board == null) return;
        promoteInfo.SetPromoteData(board);
        if (hasPlace) Show(currentPlayerItem, board.Own.Top > 0 ? board.Own : neighbours[board.Top - 1], board.Top - 1);
        else currentPlayerItemDisable.SetData(0, LoginActionWrapper.GetUserName(), "0");
    }

    static void Show(RankingRow row, PlayerDailyChallengeRankingInfo neighbour, int index) =>
        row.SetData(index + 1, neighbour.UserName, U.FormatAmount(neighbour.Point), neighbour.ItemCode, DailyChallengeModeService.GetRankingDailyReward(neighbour.Rank, index + 1));
}

/// <summary>The player's tier, who of it moves up, and how far he is from that.</summary>
public sealed class DailyChallengeRankPromoteInfo : Panel
{
    [Field(Required = true)] public Image imgIconRank = null!;
    [Field(Required = true)] public Text textCurrentRank = null!, textPromotePercent = null!, textTopToPromote = null!;
    [Field(Required = true)] public Element goTopToPromote = null!;

    internal static string Tier(int rank) => Texts.Get("daily_challenge", $"rank_{rank}");
    internal static string Icon(int rank) => $"Graphics/IconDailyChallengeRanking/icon_rank_{rank}";

    public void SetPromoteData(ChallengeBoard board)
    {
        var (rank, share) = (board.Rank, DailyChallengeModeService.GetPromotePercent(board.Rank));
        (imgIconRank.picture, textCurrentRank.text) = (Icon(rank), Tier(rank));
        textPromotePercent.Object.SetActive(share > 0);
        if (share > 0) textPromotePercent.text = Texts.Get("common", "promote_percent", ColorUtils.GetStringWithColor(ColorUtils.GreenSoft, $"{share * 100:0.#}"), Tier(rank + 1));
        var missing = board.Own.Top == 0 || DailyChallengeModeService.IsMaxRank(rank) ? 0 : board.Own.TopToPromote;
        goTopToPromote.Object.SetActive(missing > 0 || board.Own.Top == 0);
        textTopToPromote.text = board.Own.Top == 0 ? Texts.Get("common", "play_to_get_reward") : Texts.Get("common", "rank_require", missing);
    }
}

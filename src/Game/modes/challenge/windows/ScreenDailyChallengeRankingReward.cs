namespace Lanternhold;

/// <summary>What each place is paid at the end of a week, a tab for each tier.</summary>
public sealed class ScreenDailyChallengeRankingReward : ModalCommon
{
    const float rowHeight = 190;

    [Field(Required = true)] public TabHelper tabScroll = null!;
    [Field(Required = true)] public Text tierText = null!;
    [Field(Required = true)] public ListView list = null!;

    protected override void OnPrepareSet()
    {
        var tiers = DailyChallengeModeService.GetListSeasonRank();
        var own = DailyChallengeModeService.cachedPlayerRewardRank;
        tabScroll.Load([.. tiers.Select(static _ => "")], tab => Show(tiers[tab], tiers[tab] == own), Math.Max(0, tiers.IndexOf(own)), [.. tiers.Select(DailyChallengeRankPromoteInfo.Icon)]);
    }

    void Show(int tier, bool isOwn)
    {
        tierText.text = DailyChallengeRankPromoteInfo.Tier(tier);
        var bands = DailyChallengeModeService.GetListSeasonRankingRewardData(tier);
        var own = isOwn ? DailyChallengeModeService.GetPlayerSeasonRewardIndex() : -1;
        list.Load(bands.Count, new RowKind(rowHeight, static parent => Assets.Load<Template>("Prefabs/challenge_band")!.Create(parent)),
            (row, index) => row.Get<DailyChallengeRankingRewardCellView>()!.SetCellData(bands[index], index == own, index == bands.Count - 1));
        if (own >= 0) list.ShowRow(own);
    }
}

/// <summary>What the places from one to another are paid: "Prefabs/challenge_band".</summary>
public sealed class DailyChallengeRankingRewardCellView : Panel
{
    [Field(Required = true)] public Element goCurrentRank = null!, goFrom = null!, goTo = null!, goSeparator = null!;
    [Field(Required = true)] public Image imgBgFrom = null!, imgBgTo = null!;
    [Field(Required = true)] public Text textFrom = null!, textTo = null!;
    [Field(Required = true)] public RewardsView rewardsView = null!;

    public void SetCellData(DailyChallengeRankingRewardData band, bool currentTop, bool isLastCell)
    {
        var hasEnd = !isLastCell && band.from != band.to;
        (imgBgFrom.picture, textFrom.text) = (DailyChallangeLeaderboardItem.Badge(band.from), $"{band.from}{(isLastCell ? "+" : "")}");
        (imgBgTo.picture, textTo.text) = (DailyChallangeLeaderboardItem.Badge(band.to), $"{band.to}");
        foreach (var part in (Element[])[goTo, goSeparator]) part.Object.SetActive(hasEnd);
        goCurrentRank.Object.SetActive(currentTop);
        rewardsView.InitOrUpdateView(band.Rewards);
    }
}

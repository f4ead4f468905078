namespace Lanternhold;

/// <summary>What each place is paid at the end of a week, a tab for each tier.</summary>
public sealed class ScreenDailyChallengeRankingReward : ModalCommon
{
    [Field(Required = true)] public TabHelper tabScroll = null!;
    [Field(Required = true)] public Text tierText = null!;
    [Field(Required = true)] public ListView list = null!;

    protected override void OnPrepareSet()
    {
        var tiers = DailyChallengeModeService.GetListSeasonRank();
        var own = DailyChallengeModeService.cachedPlayerRewardRank;
        tabScroll.Load([.. tiers.Select(static _ => "")], tab => Show(tiers[tab], tiers[tab] == own), Math.Max(0, tiers.IndexOf(own)), [.. tiers.Select(DailyChallengeRankPromoteInfo.Icon)]);
        foreach (var (tab, tier) in tabScroll.Tabs.Zip(tiers)) tab.goCurrentRank?.Object.SetActive(tier == own);
    }

    void Show(int tier, bool isOwn)
    {
        tierText.text = DailyChallengeRankPromoteInfo.Tier(tier);
        var bands = DailyChallengeModeService.GetListSeasonRankingRewardData(tier);
        var own = isOwn ? DailyChallengeModeService.GetPlayerSeasonRewardIndex() : -1;
        list.Load<RankingBand, DailyChallengeRankingRewardData>("Prefabs/ranking_gift", bands,
            (row, band, index) => row.SetData(band.from, band.to, band.Rewards, isOwn: index == own && DailyChallengeModeService.cachedPlayerRewardTop > 0, isLast: index == bands.Count - 1));
        if (own >= 0) list.ShowRow(own);
    }
}

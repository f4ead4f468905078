namespace Lanternhold;

/// <summary>Who is on a board. The templates are "Prefabs/ranking_row" and, for the first three with what they ride and wear, "Prefabs/ranking_top".</summary>
public sealed class RankingRow : Panel
{
    /// <summary>Places with a badge of their own, and one for all others.</summary>
    const int badges = 4;

    [Field(Required = true)] public Text nameText = null!, rankText = null!, pointText = null!;
    [Field(Required = true)] public Image imgBgTop = null!;
    [Field(Required = true)] public RewardsView rewardsView = null!;
    [Field] public Figure? heroPreview;

    public static string Badge(int place) => $"Graphics/IconDailyChallengeRanking/icon_ranking_top_{(place > 0 ? Math.Min(place, badges) : badges)}";

    /// <param name="place">0 for who has none yet.</param>
    /// <param name="itemCode">What he wears, as the backend tells it.</param>
    /// <param name="paid">What his place brings.</param>
    public void SetData(int place, string name, string points, string itemCode = "", params Reward[] paid)
    {
        Object.SetActive(true);
        (nameText.text, pointText.text) = (U.Plain(name), points);
        (imgBgTop.picture, rankText.text) = (Badge(place), place > 0 ? $"{place}" : "–");
        heroPreview?.rig = ItemService.GetHero(ResourceDecodeHelper.DecodeItemsDict(itemCode).Values);
        rewardsView.Object.SetActive(paid.Length > 0);
        if (paid.Length > 0) rewardsView.InitOrUpdateView(paid);
    }
}

/// <summary>What the places from one to another are paid: "Prefabs/ranking_gift".</summary>
public sealed class RankingBand : Panel
{
    [Field(Required = true)] public Element goCurrentRank = null!, goTo = null!, goSeparator = null!;
    [Field(Required = true)] public Image imgBgFrom = null!, imgBgTo = null!;
    [Field(Required = true)] public Text textFrom = null!, textTo = null!;
    [Field(Required = true)] public RewardsView rewardsView = null!;

    /// <param name="isLast">It goes on to the end.</param>
    public void SetData(int from, int to, Reward[] rewards, bool isOwn, bool isLast)
    {
        (imgBgFrom.picture, textFrom.text) = (RankingRow.Badge(from), $"{from}{(isLast ? "+" : "")}");
        (imgBgTo.picture, textTo.text) = (RankingRow.Badge(to), $"{to}");
        foreach (var part in (Element[])[goTo, goSeparator]) part.Object.SetActive(!isLast && from != to);
        goCurrentRank.Object.SetActive(isOwn);
        rewardsView.InitOrUpdateView(rewards);
    }
}

namespace Lanternhold;

/// <summary>Who digs most: three on the steps, the others below, and the player's own row always in view.</summary>
public sealed class ScreenHalloweenLeaderboard : ModalCommon
{
    const float rowHeight = 112;

    [Field(Required = true)] public HalloweenLeaderboardItem top1 = null!, top2 = null!, top3 = null!, currentHalloweenLeaderboardItem = null!;
    [Field(Required = true)] public ListView list = null!;
    [Field(Required = true)] public Text timeLeft = null!;

    /// <summary>The player's place among the first hundred when he last looked; 0 when he was not there.</summary>
    internal static int CurrentTop { get; private set; }

    static ScreenHalloweenLeaderboard() => Host.AtEnd(() => CurrentTop = 0);

    protected override void OnPrepareSet()
    {
        foreach (var place in (Element[])[top1, top2, top3, currentHalloweenLeaderboardItem]) place.Object.SetActive(false);
        Init().Forget("The diggers' ranking");
    }

    async Task Init()
    {
        List<HalloweenLeaderboardQueryData> all;
        using (UILoader.ShowWaitingScreenLogin(8))
        {
            // what he has just dug up counts as well
            HalloweenService.TellBackend();
            await KeptCalls.Settled();
            all = (await BackendManager.GetDataFromFunction<ListHalloweenLeaderboardQueryData>("get_top_100_halloween_event")).Datas;
        }
        if (!this.Exists()) return;
        HalloweenLeaderboardItem[] steps = [top1, top2, top3];
        for (var i = 0; i < Math.Min(steps.Length, all.Count); i++) steps[i].SetData(all[i]);
        var row = Assets.Load<Template>("Prefabs/digger_row")!;
        list.Load(Math.Max(0, all.Count - steps.Length), new RowKind(rowHeight, parent => row.Create(parent)), (view, index) => view.Get<HalloweenLeaderboardItem>()!.SetData(all[index + steps.Length]));
        var own = all.Find(line => line.Uid == LoginActionWrapper.GetUserId());
        CurrentTop = own?.Top ?? 0;
        currentHalloweenLeaderboardItem.SetData(own ?? new() { Name = LoginActionWrapper.GetUserName(), Point = Player.Get<PlayerHalloweenMining2>().points });
    }

    protected override void OnSecond() => timeLeft.text = EventService.GetDuration(GameEvent.EventType.Halloween) is > 0 and var left
        ? $"{Texts.Get("common", "end_in")} {TimeUtils.ToTimeSpanString3(left)}" : Texts.Get("common", "ended");
}

/// <summary>Somebody who digs. The templates are "Prefabs/digger_row" and "Prefabs/digger_top".</summary>
public sealed class HalloweenLeaderboardItem : Panel
{
    [Field(Required = true)] public Text nameText = null!, rankText = null!, pointText = null!;
    [Field(Required = true)] public Image imgBgTop = null!;
    /// <summary>What he wears, on the steps.</summary>
    [Field] public Figure? heroPreview;

    public void SetData(HalloweenLeaderboardQueryData digger)
    {
        Object.SetActive(true);
        (nameText.text, pointText.text) = (U.Plain(digger.Name), U.FormatAmount(digger.Point));
        ShowPlace(imgBgTop, rankText, digger.Top);
        heroPreview?.rig = ItemService.GetHero(ResourceDecodeHelper.DecodeItemsDict(digger.ItemCode).Values);
    }

    /// <summary>A place on its badge; the first three have their own.</summary>
    internal static void ShowPlace(Image badge, Text text, int place, string more = "") =>
        (badge.picture, text.text) = ($"Graphics/IconHalloweenRanking/icon_ranking_top_{(place is >= 1 and <= 3 ? place : 4)}", place > 0 ? $"{place}{more}" : "–");
}

/// <summary>What some places are paid.</summary>
[Content("Collection/events/halloween/halloween_ranking_reward_config")]
public sealed class HalloweenRankingRewardCollection { public HalloweenRankingRewardConfigData[] dataGroups = []; }

public sealed class HalloweenRankingRewardConfigData
{
    public int id, from, to;
    public Reward[] rewards = [];
}

/// <summary>What each place brings, and where the player stands now. It comes by mail when the feast has ended.</summary>
public sealed class ScreenHalloweenRankingReward : ModalCommon
{
    const float rowHeight = 190;

    [Field(Required = true)] public ListView list = null!;

    protected override void OnPrepareSet()
    {
        var (tiers, row) = (Assets.Load<HalloweenRankingRewardCollection>()!.dataGroups, Assets.Load<Template>("Prefabs/digger_gift")!);
        list.Load(tiers.Length, new RowKind(rowHeight, parent => row.Create(parent)), (view, index) => view.Get<HalloweenRankingRewardCellView>()!.SetData(tiers[index], index == tiers.Length - 1));
    }
}

/// <summary>The template is "Prefabs/digger_gift".</summary>
public sealed class HalloweenRankingRewardCellView : Panel
{
    [Field(Required = true)] public Element goCurrentRank = null!, goTo = null!;
    [Field(Required = true)] public Image imgBgFrom = null!, imgBgTo = null!;
    [Field(Required = true)] public Text textFrom = null!, textTo = null!, goSeparator = null!;
    [Field(Required = true)] public RewardsView rewardsView = null!;

    public void SetData(HalloweenRankingRewardConfigData tier, bool isLast)
    {
        var isRange = !isLast && tier.from != tier.to;
        HalloweenLeaderboardItem.ShowPlace(imgBgFrom, textFrom, tier.from, isLast ? "+" : "");
        HalloweenLeaderboardItem.ShowPlace(imgBgTo, textTo, tier.to);
        goTo.Object.SetActive(isRange);
        goSeparator.Object.SetActive(isRange);
        goCurrentRank.Object.SetActive(tier.from <= ScreenHalloweenLeaderboard.CurrentTop && ScreenHalloweenLeaderboard.CurrentTop <= tier.to);
        rewardsView.InitOrUpdateView(tier.rewards);
    }
}

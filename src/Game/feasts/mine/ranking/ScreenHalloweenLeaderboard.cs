namespace Lanternhold;

/// <summary>Who digs most: three on the steps, the others below, and the player's own row always in view.</summary>
public sealed class ScreenHalloweenLeaderboard : ModalCommon
{
    [Field(Required = true)] public List<RankingRow> steps = [];
    [Field(Required = true)] public RankingRow own = null!;
    [Field(Required = true)] public ListView list = null!;
    [Field(Required = true)] public Text timeLeft = null!;

    /// <summary>The player's place among the first hundred when he last looked; 0 when he was not there.</summary>
    internal static int CurrentTop { get; private set; }

    static ScreenHalloweenLeaderboard() => Host.AtEnd(() => CurrentTop = 0);

    protected override void OnPrepareSet()
    {
        foreach (var place in steps.Append(own)) place.Object.SetActive(false);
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
        for (var i = 0; i < Math.Min(steps.Count, all.Count); i++) Show(steps[i], all[i]);
        list.Load<RankingRow, HalloweenLeaderboardQueryData>("Prefabs/digger_row", all, static (row, digger, _) => Show(row, digger), skip: steps.Count);
        var mine = all.Find(line => line.Uid == LoginActionWrapper.GetUserId());
        CurrentTop = mine?.Top ?? 0;
        Show(own, mine ?? new() { Name = LoginActionWrapper.GetUserName(), Point = Player.Get<PlayerHalloweenMining2>().points });
    }

    static void Show(RankingRow row, HalloweenLeaderboardQueryData digger) => row.SetData(digger.Top, digger.Name, U.FormatAmount(digger.Point), digger.ItemCode);

    protected override void OnSecond() => timeLeft.text = EventService.GetDuration(GameEvent.EventType.Halloween) is > 0 and var left
        ? $"{Texts.Get("common", "end_in")} {TimeUtils.ToTimeSpanString3(left)}" : Texts.Get("common", "ended");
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
    [Field(Required = true)] public ListView list = null!;

    protected override void OnPrepareSet()
    {
        var (tiers, own) = (Assets.Load<HalloweenRankingRewardCollection>()!.dataGroups, ScreenHalloweenLeaderboard.CurrentTop);
        list.Load<RankingBand, HalloweenRankingRewardConfigData>("Prefabs/digger_gift", tiers,
            (row, tier, index) => row.SetData(tier.from, tier.to, tier.rewards, isOwn: tier.from <= own && own <= tier.to, isLast: index == tiers.Length - 1));
    }
}

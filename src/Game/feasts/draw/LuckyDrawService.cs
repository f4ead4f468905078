namespace Lanternhold;

/// <summary>Hats with things in them, and what a draw costs: each a little more than the one before.</summary>
[Content("Collection/events/lucky_draw/lucky_draw_config")]
public sealed class LuckyDrawCollection { public LuckyDrawModel dataGroups = new(); }

public sealed class LuckyDrawModel
{
    /// <summary>Of the first, the second and each further draw from a hat, in Glowstones.</summary>
    public long[] price = [];
    public LuckyDrawTemplateModel[] templates = [];
}

/// <summary>The hats of a run, one after the other. The calendar names its number.</summary>
public sealed class LuckyDrawTemplateModel
{
    public int templateId;
    public LuckyDrawPhaseModel[] phases = [];
}

public sealed class LuckyDrawPhaseModel
{
    public int phaseId;
    public LuckyDrawRewardModel[] rewards = [];
}

public sealed class LuckyDrawRewardModel
{
    public int id;
    public RewardWithBonus reward = new();

    /// <summary>The best in the hat.</summary>
    public bool isMain;
    public int rarity;

    /// <summary>Beside that of all others that are still in the hat.</summary>
    public float rate;

    public Reward GetReward() => reward.Grown();
}

[Kept(DataPlayerType.PlayerLuckyDraw)]
public sealed class PlayerLuckyDraw() : FeastRecord(GameEvent.EventType.LuckyDraw)
{
    /// <summary>The hat from which he draws, from 0.</summary>
    [Range(0, 100)] public int currentPhaseId;

    /// <summary>What has left it.</summary>
    public List<int> rewardClaimed = [];

    internal void Begin(int phase)
    {
        currentPhaseId = phase;
        rewardClaimed.Clear();
        Save();
    }
}

/// <summary>What a draw has brought: its place, what else was in the hat then, and what the player got.</summary>
public sealed record LuckyDrawWin(LuckyDrawRewardModel Thing, List<LuckyDrawRewardModel> Among, List<Reward> Rewards);

/// <summary>A hat with eight things. Each draw takes one out, and when it is empty a fuller one comes.</summary>
public static class LuckyDrawService
{
    const string source = "lucky_draw";

    static PlayerLuckyDraw Record => Player.Get<PlayerLuckyDraw>();
    static LuckyDrawModel Config => Assets.Load<LuckyDrawCollection>()!.dataGroups;

    static LuckyDrawPhaseModel[] Phases
    {
        get
        {
            var id = EventService.GetEvent(GameEvent.EventType.LuckyDraw)?.CustomValue;
            return (Array.Find(Config.templates, template => $"{template.templateId}" == id) ?? Config.templates[0]).phases;
        }
    }

    static int Phase => Math.Min(Record.currentPhaseId, Phases.Length - 1);

    /// <summary>The number of the hat, from 1.</summary>
    public static int Hat => Phase + 1;
    public static bool IsMaxPhase => Hat == Phases.Length;

    /// <summary>All that was in this hat at first, the best of it in front.</summary>
    public static List<LuckyDrawRewardModel> Things => [.. Phases[Phase].rewards.OrderByDescending(thing => thing.isMain)];

    /// <summary>The best thing of each hat.</summary>
    public static List<LuckyDrawRewardModel> Best => [.. Phases.SelectMany(phase => phase.rewards).Where(thing => thing.isMain)];

    public static bool IsClaimed(LuckyDrawRewardModel thing) => Record.rewardClaimed.Contains(thing.id);
    public static List<LuckyDrawRewardModel> Left => Things.FindAll(thing => !IsClaimed(thing));

    public static Resource GetPrice() => new(MoneyType.Gem, Config.price[Math.Min(Record.rewardClaimed.Count, Config.price.Length - 1)]);

    /// <summary>Pays, draws and hands over. Nothing when the player can't pay, who is told then, or nothing is left.</summary>
    public static LuckyDrawWin? Draw()
    {
        if (FeastShow.IsOver(GameEvent.EventType.LuckyDraw) || Left is not { Count: > 0 } among) return null;
        if (!MoneyService.Pay(GetPrice(), source, source)) return null;
        var thing = among[U.GetIndexInRate([.. among.Select(thing => thing.rate)])];
        Player.Change<PlayerLuckyDraw>().rewardClaimed.Add(thing.id);
        // the purse must not tell before the hat does
        var rewards = RewardsService.RecievedAReward(thing.GetReward(), PurchaseType.Currency, source, source, isEmitEvent: false);
        if (Left.Count == 0) NextPhase();
        return new(thing, among, rewards);
    }

    /// <summary>The next hat can be had from the moment that the best of this one is drawn.</summary>
    public static bool CanGoOn => !IsMaxPhase && IsClaimed(Things[0]);

    /// <summary>What is still in this one stays there.</summary>
    public static void NextPhase()
    {
        if (!IsMaxPhase) Record.Begin(Phase + 1);
    }
}

namespace Lanternhold;

/// <summary>What a cart can carry, and how likely one with that arrives.</summary>
[Content("Collection/events/halloween/halloween_lucky_miner_config")]
public sealed class HalloweenLuckyMinerCollection { public HalloweenLuckyMinerConfig[] dataGroups = []; }

public sealed class HalloweenLuckyMinerConfig
{
    public int idGroup;
    public HalloweenLuckyMinerRewardConfig[] halloweenLuckyMinerRewardConfig = [];
}

public sealed class HalloweenLuckyMinerRewardConfig
{
    public int weightSpawn;
    public float rateObtain;
    public Reward reward = new();
}

/// <summary>The ride after which the next one is free, and how many tickets go into one. Both stay when the feast ends: a lucky hand has no season.</summary>
[Kept(DataPlayerType.PlayerHalloweenLuckyMiner)]
public sealed class PlayerHalloweenLuckyMiner : PlayerRecord
{
    /// <summary>How many good rides came one after the other.</summary>
    [Key("2"), Range(0, 5)] public int indexSuccessTransport;
    [Key("3")] public bool isFreeTransport;
    [Key("4"), Range(0, 3)] public int indexStep;
}

/// <summary>A cart of a ride: what it carries, and whether it gets there.</summary>
public readonly record struct LuckyCart(Reward Reward, bool IsSuccess);

/// <summary>Ten carts, one ramp, no brakes. What arrives is the player's in the step in which he lets them roll.</summary>
public static class HalloweenLuckyMinerService
{
    const string source = "halloween_lucky_miner_transport";
    const int carts = 10;

    /// <summary>So many tickets at once, for so much more in each cart.</summary>
    static readonly int[] multipleStep = [1, 2, 5, 20];

    /// <summary>So many carts have to arrive for a free ride, each time one more.</summary>
    static readonly int[] listCountTransportFree = [5, 6, 7, 8, 9, 10];

    static PlayerHalloweenLuckyMiner Record => Player.Get<PlayerHalloweenLuckyMiner>();

    public static HalloweenLuckyMinerRewardConfig[] Rows => Assets.Load<HalloweenLuckyMinerCollection>()!.dataGroups[0].halloweenLuckyMinerRewardConfig;

    public static bool IsFree => Record.isFreeTransport;
    public static int Multiple => multipleStep[Record.indexStep];
    public static int CountToFree => listCountTransportFree[Record.indexSuccessTransport];

    public static Resource GetPrice() => new(MoneyType.HalloweenMinerTicket, HalloweenService.Config.numberMinerTicketDefaut * Multiple);

    /// <summary>More at once, as far as his tickets go; then one again.</summary>
    public static void ChangeMultiple()
    {
        var record = Player.Change<PlayerHalloweenLuckyMiner>();
        record.indexStep = (record.indexStep + 1) % multipleStep.Length;
        if (!MoneyService.IsEnoughMoney(GetPrice())) record.indexStep = 0;
    }

    /// <summary>Pays, lets the carts roll and hands over what arrives. Nothing when the player can't pay, who is told then.</summary>
    public static (List<LuckyCart> Carts, List<Reward> Won)? Transport()
    {
        if (!EventService.IsRunning(GameEvent.EventType.Halloween)) return null;
        if (!IsFree)
        {
            var missing = GetPrice().number - MoneyService.GetMoney(MoneyType.HalloweenMinerTicket).number;
            if (missing > 0) UILoader.ShowNotification("halloween", "not_enough_miner_ticket", MathF.Ceiling(missing));
            if (missing > 0 || !MoneyService.SubOne(GetPrice(), source, source)) return null;
        }
        var ride = Enumerable.Range(0, carts).Select(_ => Load()).ToList();
        var (record, arrived) = (Player.Change<PlayerHalloweenLuckyMiner>(), ride.Where(cart => cart.IsSuccess).Select(cart => cart.Reward.GetCopy()).ToList());
        record.isFreeTransport = arrived.Count >= CountToFree;
        record.indexSuccessTransport = record.isFreeTransport ? Math.Min(record.indexSuccessTransport + 1, listCountTransportFree.Length - 1) : 0;
        PublisherService.NotifyListener(SubjectType.HalloweenLuckyMinerTime, Multiple);
        // the purse must not tell before the carts do
        return (ride, [.. RewardsService.FixDuplicateRewards(arrived).SelectMany(reward => RewardsService.RecievedAReward(reward, PurchaseType.Currency, source, source, isEmitEvent: false))]);
    }

    static LuckyCart Load()
    {
        var row = U.Pick(Rows, static row => row.weightSpawn)!;
        var reward = row.reward.GetCopy();
        reward.resNumber *= Multiple;
        return new(reward, Rng.Game.Chance(row.rateObtain));
    }

    /// <summary>A ride is free, or paid for already.</summary>
    public static int CountNews() => EventService.IsRunning(GameEvent.EventType.Halloween) && (IsFree || MoneyService.GetMoney(MoneyType.HalloweenMinerTicket).number >= 1) ? 1 : 0;
}

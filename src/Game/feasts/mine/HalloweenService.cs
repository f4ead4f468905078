namespace Lanternhold;

/// <summary>What the whole feast of the pumpkins shares: pickaxes that grow by themselves, and what the backend is told.</summary>
public static class HalloweenService
{
    /// <summary>What the diggers' card gives for the time of the feast.</summary>
    public static readonly MoneyType[] Benefits = [MoneyType.HalloweenPickaxeDaily, MoneyType.HalloweenBenefitMaxPickaxeBonus, MoneyType.HalloweenBenefitAutoMining];

    /// <summary>What the backend was last told of, in this run of the game.</summary>
    static readonly Dictionary<MoneyType, int> told = [];

    static HalloweenService() => Host.AtEnd(told.Clear);

    static PlayerHalloweenMining2 Mine => Player.Get<PlayerHalloweenMining2>();

    public static HalloweenCommonConfig Config => Assets.Load<HalloweenCommonCollection>()!.dataGroups;

    static float Pickaxes => MoneyService.GetMoney(MoneyType.HalloweenPickaxe).number;

    public static int GetMaxPickaxe() => Config.maxPickaxe + (MoneyService.GetMoney(MoneyType.HalloweenBenefitMaxPickaxeBonus).number >= 1 ? Config.pickaxeBonus : 0);

    public static bool IsPickaxeMax() => Pickaxes >= GetMaxPickaxe();

    /// <summary>Which day of the feast it is, from 1.</summary>
    public static int GetDay() => EventService.GetEvent(GameEvent.EventType.Halloween) is { } run ? (int)Math.Max(0, (TimeService.GetCurrentTimeGmt0() - run.StartTime) / TimeUtils.Day) + 1 : 1;

    /// <summary>Seconds until the next pickaxe comes.</summary>
    public static long GetTimeToPickaxe() => Config.pickaxeRecoverInterval - Math.Max(0, TimeService.GetCurrentTimeGmt0()) % Config.pickaxeRecoverInterval;

    /// <summary>
    /// Gives what has grown since somebody last looked: one at each full interval of the clock of GMT, up to what the player can carry.
    /// Who comes to the feast for the first time gets all of that at once.
    /// </summary>
    public static void GrowPickaxes()
    {
        if (!EventService.IsRunning(GameEvent.EventType.Halloween)) return;
        var (now, last, every) = (TimeService.GetCurrentTimeGmt0(), Mine.lastTimeClaimPickaxe, Config.pickaxeRecoverInterval);
        if (now / every == last / every) return;
        Player.Change<PlayerHalloweenMining2>().lastTimeClaimPickaxe = now;
        var grown = last == 0 ? GetMaxPickaxe() : now / every - last / every;
        var room = GetMaxPickaxe() - Pickaxes;
        if (grown > 0 && room > 0) MoneyService.AddOne(MoneyType.HalloweenPickaxe, Math.Min(grown, room));
    }

    /// <summary>It is worth going down: the player can carry no more pickaxes.</summary>
    public static int CountNews()
    {
        GrowPickaxes();
        return EventService.IsRunning(GameEvent.EventType.Halloween) && IsPickaxeMax() ? 1 : 0;
    }

    /// <summary>
    /// Tells the backend what the player has of the tools that it counts as well, and his points.
    /// The purse is what counts: nobody loses a pickaxe because a server was away.
    /// </summary>
    public static void TellBackend()
    {
        TellPoints();
        if (!EventService.IsRunning(GameEvent.EventType.Halloween) || Mine.level == 0) return;
        foreach (var tool in MoneyService.HalloweenBackendResources)
        {
            var number = (int)MoneyService.GetMoney(tool).number;
            if (told.GetValueOrDefault(tool, -1) == number) continue;
            told[tool] = number;
            BackendManager.CallVoidFunction("set_halloween_resource", new { input_resource_id = (int)tool, input_value = number, can_exceed_max = true }, isShowLogicCode: false).Forget($"Telling of {tool}");
        }
    }

    /// <summary>Tells it which points the player has earned since it last heard of them, also when the feast is over.</summary>
    public static void TellPoints()
    {
        if (Mine.points <= Mine.toldPoints) return;
        // an old save does not say when they were earned, but which feast he saw last
        var run = Mine.run != 0 ? Mine.run : Player.Get<PlayerFeasts>().runs.GetValueOrDefault(GameEvent.EventType.Halloween);
        KeptCalls.Add("update_halloween_point", new { input_run = run, input_item_code = HeroStatViewService.GetOnlineCode(StatProviderType.Item) }, "input_point", Mine.points - Mine.toldPoints);
        Player.Change<PlayerHalloweenMining2>().toldPoints = Mine.points;
    }
}

[Content("Collection/events/halloween/halloween_common_config")]
public sealed class HalloweenCommonCollection { public HalloweenCommonConfig dataGroups = new(); }

public sealed class HalloweenCommonConfig
{
    /// <summary>So many grow by themselves, one every so many seconds; who has the card can carry more.</summary>
    public int maxPickaxe, pickaxeRecoverInterval = 600, pickaxeBonus;

    /// <summary>How likely a film lies where nothing else was.</summary>
    public float rateDailyIaaHalloween;

    /// <summary>What ten carts cost.</summary>
    public int numberMinerTicketDefaut;
}

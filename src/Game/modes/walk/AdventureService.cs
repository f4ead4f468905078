namespace Lanternhold;

/// <summary>
/// The Long Walk: a road of twelve rows, each season with something else on it. Here is the season and the player's walk through it;
/// what lies on the road, what it pays and the gate have files of their own.
/// </summary>
public static partial class AdventureService
{
    const string documents = "adventure_config";
    const int none = -1;

    static PlayerAdventureMode Run => Player.Get<PlayerAdventureMode>();
    static PlayerAdventureMode Changed => Player.Change<PlayerAdventureMode>();
    static AdventureCommonConfig Common => Assets.Load<AdventureCommonConfigCollection>()?.dataGroups.FirstOrDefault() ?? new();
    static AdventureProgressCollection Road => Assets.Load<AdventureProgressCollection>()!;

    /// <summary>For those who make the game: they try the season that comes next.</summary>
    public static bool getDeveloperConfig { get; private set; }

    /// <summary>The player comes home from the road, and wants to see it.</summary>
    public static bool IsInAdventureMode { get; set; }

    static AdventureService() => Host.AtEnd(() => getDeveloperConfig = IsInAdventureMode = false);

    // ---- the season

    public static AdventureEventRemoteData? adventureEventRemoteData => Run.Season;
    public static int CurrentSeason => Run.CurrentSeason;

    /// <summary>The road is open now.</summary>
    public static bool canEnterAdventure => TimeLeft > 0;

    /// <summary>Seconds until the season ends.</summary>
    public static long TimeLeft => TimeService.IsKnown && Run.Season is { } season ? season.endTime - TimeService.GetCurrentTimeGmt0() : 0;

    public static void ToggleGetAdventureDeveloperNode() => getDeveloperConfig = !getDeveloperConfig;

    /// <summary>Asks which season it is. A new one begins the walk anew.</summary>
    public static async Task GetAdventureData()
    {
        if (await GetCurrentSeason() is not (> none and var number)) return;
        // one that does not say what it is would take somebody's walk away
        if (await CloudServicesUtility.DocumentGetData<AdventureEventRemoteData>(documents, $"season_{number}") is not { eventId: not "", endTime: > 0 } season)
        {
            Log.Error("Remote not init");
            return;
        }
        (Changed.CurrentSeason, Changed.Season) = (number, season);
        if (Run.EventId != season.eventId)
        {
            ResetData();
            Changed.EventId = season.eventId;
        }
        MendGate();
        EventManager.Emit(EventName.Adventure.LoadNewData);
    }

    /// <summary>-1 when there is none.</summary>
    static async Task<int> GetCurrentSeason() =>
        await CloudServicesUtility.DocumentGetDataDict(documents, getDeveloperConfig ? "current_season_developer" : "current_season") is { } document
            && document.TryGetValue("season_id", out var number) && int.TryParse($"{number}", out var season) ? season : none;

    /// <summary>Looks for the season; whoever can't walk now is told why.</summary>
    public static async Task<bool> MayEnter()
    {
        if (!TimeService.IsKnown)
        {
            UILoader.ShowNotification("common", "internet_require");
            return false;
        }
        using (UILoader.ShowWaitingScreenLogin()) await GetAdventureData();
        if (!canEnterAdventure) UILoader.ShowNotification("common", CloudServicesUtility.IsDocumentStoreReady ? "adventure_end" : "internet_require");
        return canEnterAdventure;
    }

    /// <summary>The next season has begun: whatever was on this walk is gone, and so are its passes.</summary>
    public static void ResetData()
    {
        Run.Reset();
        PackFamilies.AdventureStalls.Bought.Reset();
        PackFamilies.AdventurePasses.Bought.Reset();
        FeatureService.LockFeature(FeatureType.AdventureHeroPack);
        MoneyService.ClearAdventureResource();
        EventManager.Emit(EventName.AdventureMode.PassNode);
    }

    // ---- the walk

    /// <summary>Its name: each season's walk has another.</summary>
    public static string Walk => Run.EventId;

    /// <summary>The row on which the player stands.</summary>
    public static int GetHighestNode() => Run.HighestNode;

    /// <summary>The station that he chose last.</summary>
    public static (int Node, int Slot) Selected => (Run.NodeSelected, Run.SlotSelected);

    public static void Select(int node, int slot) => (Changed.NodeSelected, Changed.SlotSelected) = (node, slot);

    /// <summary>His row lies behind him.</summary>
    /// <param name="node">Where he stands then; -1 for the next row.</param>
    /// <param name="slot">What he took of it; -1 for what he chose last.</param>
    public static void SetPassNode(int node = none, int slot = none)
    {
        Changed.BattleNodePassed.TryAdd(Run.HighestNode, slot == none ? Run.SlotSelected : slot);
        Changed.HighestNode = node == none ? Run.HighestNode + 1 : node;
        EventManager.Emit(EventName.AdventureMode.PassNode);
    }

    /// <summary>He has taken a station, and others lie ahead.</summary>
    public static bool IsOnTheWay => canEnterAdventure && Run.BattleNodePassed.Count > 0 && !IsDone;

    /// <summary>The last row lies behind him.</summary>
    public static bool IsDone => Run.HighestNode > GetNodeCount();

    // ---- tickets

    /// <summary>Whoever has shoes of any kind can have any number.</summary>
    public static int GetMaxTicket() => PackFamilies.AdventurePasses.Bought.buyDict.Count > 0 ? int.MaxValue : Common.maxTicket;

    /// <summary>One for each day that has begun since the last time.</summary>
    internal static void AddTickets()
    {
        if (!TimeService.IsKnown) return;
        var now = TimeService.GetCurrentTime();
        MoneyService.AddTicketAdventureOffLine(Run.LastTimeRestoreTicket, now, GetMaxTicket());
        Changed.LastTimeRestoreTicket = now;
    }

    // ---- what he carries

    public static int GetRelicNumber(int relic) => Run.inventoryAdventureRelics.GetValueOrDefault(relic) - RelicAdventureService.CountSpent(relic);

    public static void AddRelic(int relic, int number)
    {
        Changed.inventoryAdventureRelics[relic] = Math.Max(0, Run.inventoryAdventureRelics.GetValueOrDefault(relic) + number);
        EventManager.Emit(EventName.AdventureMode.BuyRelic);
    }

    public static Resource GetRelicGemPrice(int relic) => new(MoneyType.Gem, RelicAdventureService.GetRelicConfig(relic).gemPrice);

    /// <summary>Whoever can't pay is told so.</summary>
    public static void BuyRelic(int relic)
    {
        var price = GetRelicGemPrice(relic);
        if (MoneyService.Pay(price, "buy_relic", $"{relic}")) AddRelic(relic, 1);
    }

    public static IReadOnlyList<int> GetShrineOwned() => Run.ShrineOwned;

    public static void AddShrine(int shrine) { if (!Run.ShrineOwned.Contains(shrine)) Changed.ShrineOwned.Add(shrine); }
}

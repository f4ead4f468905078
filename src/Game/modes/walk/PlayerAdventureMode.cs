namespace Lanternhold;

/// <summary>A season of the Long Walk, as its document describes it.</summary>
public sealed class AdventureEventRemoteData
{
    /// <summary>When it ends, in seconds of GMT.</summary>
    public long endTime;

    /// <summary>Which lists of <see cref="AdventureNodeTemplateCollection"/> it uses.</summary>
    public int heroTemplate, chestTemplate, shopTemplate, battleTemplate, shrineTemplate;

    /// <summary>Another one begins a new walk.</summary>
    public string eventId = "";

    /// <summary>The weather of each battle follows from it, the same for everybody.</summary>
    public int randomSeed;
}

/// <summary>The player's walk: where he stands, what he took on each row, and what he carries. It lasts as long as its season.</summary>
[Kept(DataPlayerType.PlayerAdventureMode)]
public sealed class PlayerAdventureMode : PlayerRecord
{
    const int farthest = 10_000;

    /// <summary>The season that it belongs to; empty before the first one.</summary>
    public string EventId = "";

    /// <summary>The row on which he stands: all below it are behind him.</summary>
    [Range(2, farthest)] public int HighestNode = 2;

    /// <summary>The station that he took, by rows.</summary>
    [Range(0, 100)] public Dictionary<int, int> BattleNodePassed = [];

    /// <summary>What films took off the time of the gate, in seconds.</summary>
    public List<int> GateSpeedupNumber = [];

    /// <summary>When the gate before him opens, in seconds of GMT; -1 while he has not rung.</summary>
    [Range(-1, 1e11)] public long GateEndTime = none;
    const long none = -1;

    public List<int> ShrineOwned = [];
    [Range(0, 1e6)] public Dictionary<int, int> inventoryAdventureRelics = [];

    /// <summary>When he last got tickets for his days.</summary>
    [Range(0, 1e11)] public long LastTimeRestoreTicket;

    /// <summary>The station that he chose last: the battle there is known by it, also when the game was closed in the middle.</summary>
    [Range(0, farthest)] public int NodeSelected, SlotSelected;

    /// <summary>The season itself, so that a battle goes on before anybody has asked for it.</summary>
    public int CurrentSeason;
    public AdventureEventRemoteData? Season;

    public override void OnBegin()
    {
        RewardsService.SetOwner(ResourceType.Relic, static (reward, count) => AdventureService.AddRelic(reward.resId, count), exists: RelicAdventureService.Exists);
        ResourceInfo.SetOwner(ResourceType.Relic, RelicAdventureService.GetNameLocalize, RelicAdventureService.GetDesLocalize);
    }

    public override void OnNewDay() => AdventureService.AddTickets();

    /// <summary>A new walk: the start lies behind him.</summary>
    internal void Reset()
    {
        (HighestNode, GateEndTime, NodeSelected, SlotSelected) = (2, none, 0, 0);
        BattleNodePassed = new() { [1] = 0 };
        GateSpeedupNumber = [];
        ShrineOwned = [];
        inventoryAdventureRelics = [];
        LastTimeRestoreTicket = Math.Max(0, TimeService.GetCurrentTime());
        Save();
    }

    internal void SetEndTimeGate(long time)
    {
        GateEndTime = time;
        if (time == none) GateSpeedupNumber.Clear();
        Save();
    }
}

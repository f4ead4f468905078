namespace Lanternhold;

/// <summary>
/// Knows which feast is on. All of them begin and end everywhere at the same moment, by the clock of GMT. First a feast runs, then its stalls trade
/// for some more days, then it is over and what belongs to it begins anew.
/// </summary>
public static class EventService
{
    /// <summary>A year holds no more runs of one feast.</summary>
    const int runsInYear = 10;
    const int afterAll = 1_000_000_000;

    static readonly Dictionary<GameEvent.EventType, (long Since, BaseEventDocumentData? Run)> known = [];

    static EventService() => Host.AtEnd(known.Clear);

    static long Now => TimeService.GetCurrentTimeGmt0();

    /// <summary>The run that is on or still trades, else the next one; nothing while the time isn't known.</summary>
    public static BaseEventDocumentData? GetEvent(GameEvent.EventType type)
    {
        if (!TimeService.IsKnown) return null;
        // it holds until the run is over, unless the clock was set back
        if (known.TryGetValue(type, out var last) && Now >= last.Since && Now <= (last.Run?.CloseTime ?? long.MaxValue)) return last.Run;
        var run = Find(type);
        known[type] = (Now, run);
        return run;
    }

    static BaseEventDocumentData? Find(GameEvent.EventType type) => GetRuns(type).Where(run => run.CloseTime >= Now).MinBy(run => run.StartTime);

    static IEnumerable<BaseEventDocumentData> GetRuns(GameEvent.EventType type)
    {
        var year = TimeService.CurrentGmtTime.Year;
        // one of last year may reach into this one
        return Player.Get<PlayerFeasts>().written.TryGetValue(type, out var written) ? written.GetRuns(type, TimeService.CurrentGmtTime)
            : Enumerable.Range(year - 1, 3).SelectMany(year => Rows(type).Select((row, number) => row.In(year, year * runsInYear + number + 1)));
    }

    /// <summary>The number of the run that is on or comes next, or a higher one after the last that was written; nothing when there is none at all, or the time isn't known.</summary>
    internal static int? GetNextId(GameEvent.EventType type) => GetEvent(type)?.EventId ?? (TimeService.IsKnown && GetRuns(type).Any() ? afterAll : null);

    /// <summary>What the calendar of the game says of a feast.</summary>
    internal static IEnumerable<EventConfig> Rows(GameEvent.EventType type) => (Assets.Load<EventCollection>()?.dataGroups ?? []).Where(row => row.eventType == type);

    /// <summary>Those who make the game have written something else than the calendar says, or with null nothing any more. What makes no sense changes nothing.</summary>
    public static void UpdateEvent(GameEvent.EventType type, EventDocument? written)
    {
        if (written != null) _ = Json.Mend(written).GetRuns(type, TimeService.CurrentGmtTime).Count();
        if (Json.Write(Player.Get<PlayerFeasts>().written.GetValueOrDefault(type)) == Json.Write(written)) return;
        if (written != null) Player.Change<PlayerFeasts>().written[type] = written; else Player.Change<PlayerFeasts>().written.Remove(type);
        known.Remove(type);
    }

    /// <summary>The feast that is on or whose stalls still trade.</summary>
    public static BaseEventDocumentData? Current => EnumService.Values<GameEvent.EventType>().Where(IsActiveEvent).Select(GetEvent).FirstOrDefault();

    /// <summary>It is on, or its stalls still trade.</summary>
    public static bool IsActiveEvent(GameEvent.EventType type) => GetEvent(type) is { } run && Now >= run.StartTime;

    public static bool IsRunning(GameEvent.EventType type) => IsActiveEvent(type) && Now <= GetEvent(type)!.EndTime;

    /// <summary>The feast has ended, and only its stalls trade.</summary>
    public static bool IsExchangeRewardTime(GameEvent.EventType type) => IsActiveEvent(type) && !IsRunning(type);

    public static string GetName(GameEvent.EventType type)
    {
        var name = type.ToString().ToLowerInvariant();
        return Texts.Find("feast", name) ?? Texts.Get("feature", name);
    }

    /// <summary>Seconds until it begins; 0 when it has, or never will.</summary>
    public static long GetTimeTo(GameEvent.EventType type) => Math.Max(0, (GetEvent(type)?.StartTime ?? 0) - Now);

    /// <summary>Seconds until it ends; 0 while it does not run.</summary>
    public static long GetDuration(GameEvent.EventType type) => IsRunning(type) ? GetEvent(type)!.EndTime + 1 - Now : 0;

    /// <summary>Seconds until its stalls close; 0 when they are closed.</summary>
    public static long GetExchangeRewardDuration(GameEvent.EventType type) => IsActiveEvent(type) ? GetEvent(type)!.CloseTime + 1 - Now : 0;

    /// <summary>When its stalls close, on the player's own clock; 0 when they are closed.</summary>
    public static long GetCloseTime(GameEvent.EventType type) => IsActiveEvent(type) ? TimeService.GetCurrentTime() + GetExchangeRewardDuration(type) : 0;
}

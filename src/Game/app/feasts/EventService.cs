namespace Lanternhold;

public static class GameEvent
{
    /// <summary>The feasts that come and go.</summary>
    public enum EventType { Christmas, BlackFriday, LuckyDraw, HeroPack, EasterEgg, EasterEggReskin, LuckyBall, MidAutumn, Halloween }
}

/// <summary>The calendar: a row for each feast, with the run that is on or comes next.</summary>
[Content("Collection/events/event_config")]
public sealed class EventCollection { public BaseEventDocumentData[] dataGroups = []; }

public sealed class BaseEventDocumentData
{
    public GameEvent.EventType eventType;

    /// <summary>Each run has a number of its own: what belongs to a feast begins anew with it.</summary>
    public int eventId;
    public bool isEnable = true;

    /// <summary>The first and the last second, since 1970, on everybody's own clock.</summary>
    public long startTime, endTime;
}

/// <summary>Knows which feasts are on.</summary>
public static class EventService
{
    /// <summary>What the calendar says of a feast; nothing while the time isn't known.</summary>
    public static BaseEventDocumentData? GetEvent(GameEvent.EventType type) =>
        TimeService.IsKnown ? Array.Find(Assets.Load<EventCollection>()?.dataGroups ?? [], row => row.eventType == type && row.isEnable) : null;

    public static bool IsRunning(GameEvent.EventType type) =>
        GetEvent(type) is { } feast && TimeService.GetCurrentTime() is var now && now >= feast.startTime && now <= feast.endTime;

    /// <summary>The last second of its run; 0 when the calendar has none.</summary>
    public static long GetEndTime(GameEvent.EventType type) => GetEvent(type)?.endTime ?? 0;
}

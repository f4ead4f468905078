using System.Globalization;

namespace Lanternhold;

public static class GameEvent
{
    /// <summary>The feasts that come and go.</summary>
    public enum EventType { Christmas, BlackFriday, LuckyDraw, HeroPack, EasterEgg, EasterEggReskin, LuckyBall, MidAutumn, Halloween }
}

/// <summary>The calendar of a year: a row for each run of a feast. Two never run at once.</summary>
[Content("Collection/events/event_config")]
public sealed class EventCollection { public EventConfig[] dataGroups = []; }

/// <summary>A run that comes each year. Its days are "month-day" and whole days of GMT.</summary>
public sealed class EventConfig
{
    public GameEvent.EventType eventType;
    public string firstDay = "", lastDay = "";

    /// <summary>The last day on which its stalls trade; without one they close with the feast. One before the first day lies in the next year.</summary>
    public string closeDay = "";

    /// <summary>What a feast wants to know of this run, in its own words.</summary>
    public string customValues = "";

    /// <summary>What becomes of its money when the stalls have closed.</summary>
    public LeftoverConfig[] leftovers = [];

    /// <summary>The run that began in a year.</summary>
    public BaseEventDocumentData In(int year, int eventId)
    {
        var first = Day(firstDay, year);
        var (end, close) = (EndOf(lastDay, first), EndOf(closeDay == "" ? lastDay : closeDay, first));
        return new(eventType, eventId, TimeUtils.TotalSecondTimeStamp(first), end, close, customValues);
    }

    static DateTime Day(string text, int year) => DateTime.ParseExact($"{year}-{text}", "yyyy-MM-dd", CultureInfo.InvariantCulture);

    static long EndOf(string text, DateTime first)
    {
        var day = Day(text, first.Year);
        return TimeUtils.NextMidNightTimeStamp(TimeUtils.TotalSecondTimeStamp(day < first ? Day(text, first.Year + 1) : day));
    }
}

/// <summary>So much gold comes for each of a money that the feast leaves behind; 0 for points, which only begin anew.</summary>
public sealed class LeftoverConfig
{
    public MoneyType money = MoneyType.None;
    public float gold;
}

/// <summary>A run of a feast. Its times are seconds in GMT, and the last ones still belong to it.</summary>
/// <param name="EventId">Each run has a number of its own: what belongs to a feast begins anew with it.</param>
/// <param name="EndTime">The game of the feast ends; its stalls may stay open until <paramref name="CloseTime"/>.</param>
public sealed record BaseEventDocumentData(GameEvent.EventType EventType, int EventId, long StartTime, long EndTime, long CloseTime, string CustomValues, int Count = 0)
{
    /// <summary>That of its custom values which holds in this run.</summary>
    public string CustomValue => CustomValues.Split(',', StringSplitOptions.TrimEntries) is var all ? all[Count % all.Length] : "";
}

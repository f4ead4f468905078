namespace Lanternhold.Online;

/// <summary>A season as the game is told of it.</summary>
public sealed class SeasonConfigData
{
    /// <summary>Its number; empty where there is none.</summary>
    public string Season { get; init; } = "";
    public DateTime StartTime { get; init; }
    public DateTime CloseTime { get; init; }
    public DateTime EndTime { get; init; }
    public int RandomMutatorSeed { get; init; }
    public int MapId { get; init; }
}

/// <summary>
/// A week of a ranking, from Monday on, the same for everybody without anybody starting it. Until its end it is played; what was begun before
/// is reported until it closes.
/// </summary>
sealed class Season
{
    const long week = 7 * Call.Day;

    /// <summary>A Monday, on which the first season began.</summary>
    public const long Beginning = 1_767_571_200;

    /// <summary>The number of the running one, as a query reckons it.</summary>
    public const string NumberNow = "((@Now - 1767571200) / 604800 + 1)";

    public string Kind { get; init; } = "";
    public long Number { get; init; }
    public long StartTime { get; init; }
    public long EndTime { get; init; }
    public long CloseTime { get; init; }
    public int RandomMutatorSeed { get; init; }
    public int MapId { get; init; }

    /// <summary>A clock that is years behind is in the first one, too.</summary>
    public static long NumberAt(long now) => Math.Max(0, now - Beginning) / week + 1;

    /// <param name="later">1 for the next, -1 for the last.</param>
    public static Task<Season> Now(Call call, Func<long, Season> plan, int later = 0) => Of(call, plan, NumberAt(call.Now) + later);

    /// <summary>As it was planned, or as somebody who makes the game has changed it.</summary>
    /// <param name="plan">What the calendar says of the season of a number: <see cref="Of(string, long, long, int, int)"/>.</param>
    public static async Task<Season> Of(Call call, Func<long, Season> plan, long number)
    {
        var planned = plan(number);
        return await call.One<Season>("SELECT * FROM season WHERE kind = @Kind AND number = @number", new { planned.Kind, number }) ?? planned;
    }

    /// <param name="length">Seconds until its end; it closes with the week.</param>
    public static Season Of(string kind, long number, long length, int seed = 0, int map = 0)
    {
        var start = Beginning + (number - 1) * week;
        return new() { Kind = kind, Number = number, StartTime = start, EndTime = start + length, CloseTime = start + week, RandomMutatorSeed = seed, MapId = map };
    }

    public bool IsPlayed(Call call) => call.Now < EndTime;
    public bool IsReported(Call call) => call.Now < CloseTime;

    /// <summary>The name of its ranking, or of one of several.</summary>
    public string Board(object? part = null) => part == null ? $"{Kind}/{Number}" : $"{Kind}/{Number}/{part}";

    /// <param name="seed">Its own, where it changes while the season runs.</param>
    public SeasonConfigData Tell(int? seed = null) => new()
    {
        Season = $"{Number}", StartTime = DateOf(StartTime), CloseTime = DateOf(CloseTime), EndTime = DateOf(EndTime), RandomMutatorSeed = seed ?? RandomMutatorSeed, MapId = MapId,
    };

    /// <summary>Without a zone, as the game compares it.</summary>
    public static DateTime DateOf(long time) => new DateTime(1970, 1, 1).AddSeconds(time);
}

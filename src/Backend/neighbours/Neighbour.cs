namespace Lanternhold.Online;

/// <summary>
/// Somebody invented, who keeps company to whoever plays alone. For everybody else he is a player like others, except that nobody can sign in as him.
/// What he has by now follows from the calendar: so he has also played while nobody was there, and is the same for everybody of a server.
/// </summary>
/// <param name="Strength">From 0 to 1: his share of what somebody has who plays each day.</param>
/// <param name="Busy">The chance that he plays on a day.</param>
sealed record Neighbour(string Id, string Name, double Strength, double Busy)
{
    /// <summary>All of them, in the order of their ids: those of players are other letters.</summary>
    public const string Everybody = "member_id >= 'neighbour' AND member_id < 'neighbours'";

    const int hour = 3600, evening = 4 * hour;

    /// <summary>By so much two may differ who play alike.</summary>
    const double luck = .2;

    /// <summary>His share of the power that others have after so many days.</summary>
    public double Power => Strength * (1 - luck * Chance("power"));

    /// <summary>The share of all hours at which the busiest are up besides.</summary>
    const double sleepless = .2;

    /// <summary>The hour at which he is there, of each day on which he is.</summary>
    double Hour => Chance("hour");

    public long TimeOn(long day) => day * Call.Day + (long)(Hour * Call.Day);

    /// <summary>Those days from one moment to another on which he has played, as days since 1970.</summary>
    public IEnumerable<long> Played(long from, long until)
    {
        for (var day = from / Call.Day; day <= until / Call.Day; day++)
            if (TimeOn(day) <= until && Chance("plays", day) < Busy) yield return day;
    }

    /// <summary>He stays up for an evening, also over midnight, and now and then he cannot sleep: so a circle hardly ever sleeps as a whole.</summary>
    public bool IsOnline(long now) => now - LastTime(now) < evening || Chance("wakes", now / hour) < sleepless * Busy;

    /// <summary>When he was last there.</summary>
    public long LastTime(long now) => TimeOn(Played(now - 20 * Call.Day, now).LastOrDefault(now / Call.Day - 20));

    /// <summary>From 0 to 1, the same whenever it is asked.</summary>
    public double Chance(string what, long when = 0)
    {
        var hash = 14695981039346656037UL;
        foreach (var letter in $"{Id} {what} {when}") hash = (hash ^ letter) * 1099511628211UL;
        // the lowest letters of short texts hardly reach the upper end
        hash ^= hash >> 32;
        hash *= 0x9E3779B97F4A7C15;
        return (hash >> 11) / (double)(1UL << 53);
    }

    /// <summary>He moves in, or is told what he is called today: names follow the language.</summary>
    public Task MoveIn(Call call, string items) => call.Do("""
        INSERT INTO player (player_id, name, created, recovery_hash, item_code) VALUES (@Id, @Name, @Now, @Id, @items)
        ON CONFLICT (player_id) DO UPDATE SET name = @Name, item_code = @items WHERE player.name <> @Name OR player.item_code <> @items
        """, new { Id, Name, call.Now, items });
}

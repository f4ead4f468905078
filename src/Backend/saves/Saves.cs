namespace Lanternhold.Online;

/// <summary>A player's saved game, from whichever device.</summary>
public sealed class SaveData
{
    /// <summary>Counts up with each copy; 0 where there is none.</summary>
    public long Version { get; init; }
    /// <summary>What the player is told of it when he has to choose.</summary>
    public string Summary { get; init; } = "";
    /// <summary>Packed; empty for whoever has this version already.</summary>
    public string Content { get; init; } = "";
    public DateTime Created { get; init; }
    /// <summary>It was just taken. Otherwise this is a newer one, from another device.</summary>
    public bool IsTaken { get; init; }
}

/// <summary>Copies of saved games, for other devices and for the day on which one is lost. What is in them is not looked at.</summary>
static class Saves
{
    const int longest = 200 * 1024, daysKept = 7;

    const string newest = "SELECT * FROM save WHERE player_id = @Player ORDER BY version DESC LIMIT 1";

    /// <summary>Takes a copy of a game that went on from the newest one; says which is newer otherwise.</summary>
    [Procedure("push_save")]
    static async Task<object> Push(Call call)
    {
        var (summary, content) = (call.Text("summary", 500), call.Text("content", longest));
        var last = await call.One<SaveData>(newest, new { call.Player }) ?? new();
        if (call.Whole("base_version", to: long.MaxValue) != last.Version) return new SaveData { Version = last.Version, Summary = last.Summary, Created = last.Created };
        var version = last.Version + 1;
        await call.Do("""
            INSERT INTO save VALUES (@Player, @Today, @version, @summary, @content, @Now)
            ON CONFLICT (player_id, day) DO UPDATE SET version = @version, summary = @summary, content = @content, created = @Now
            """, new { call.Player, call.Today, version, summary, content, call.Now });
        await call.Do("DELETE FROM save WHERE player_id = @Player AND day < @old", new { call.Player, old = call.Today - daysKept });
        return new SaveData { Version = version, IsTaken = true };
    }

    [Procedure("pull_save", Reads = true)]
    static async Task<object> Pull(Call call)
    {
        var last = await call.One<SaveData>(newest, new { call.Player }) ?? new();
        return last.Version == call.Whole("known_version", to: long.MaxValue) ? new SaveData { Version = last.Version } : last;
    }
}

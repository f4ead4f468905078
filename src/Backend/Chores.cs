namespace Lanternhold.Online;

/// <summary>Is done now and then, whoever is playing: <c>static Task Rest(Call call)</c>, where nobody is the player.</summary>
/// <param name="seconds">Between one time and the next.</param>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ChoreAttribute(int seconds) : Attribute
{
    public int Seconds => seconds;

    /// <summary>It lets invented people live on: only where there are any.</summary>
    public bool IsForNeighbours { get; init; }
}

/// <summary>What has to be done now and then. Every server calls it; the database lets one of them do each thing.</summary>
/// <param name="hasNeighbours">No, where enough real people play.</param>
/// <param name="noted">Hears which was not done, and why. The others are.</param>
public sealed class Chores(Database database, TimeProvider clock, bool hasNeighbours, Action<Exception> noted)
{
    static readonly (ChoreAttribute About, string Name, Func<Call, Task> Run)[] all =
        [.. Found.Methods<ChoreAttribute>().Select(found => (found.About, $"{found.Method.DeclaringType!.Name}.{found.Method.Name}", found.Method.CreateDelegate<Func<Call, Task>>()))];

    public async Task Do()
    {
        foreach (var (about, name, run) in all)
            if (hasNeighbours || !about.IsForNeighbours)
                try
                {
                    await database.Change(async connection =>
                    {
                        var call = new Call(connection, database, clock, default);
                        if (await IsDue(call, name, call.Now - about.Seconds)) await run(call);
                        return 0;
                    });
                }
                catch (Exception cause) { noted(new InvalidOperationException($"{name} was not done", cause)); }
    }

    /// <summary>True for one of many who ask at the same time, if it was last done at that moment or before, or on a clock that was ahead.</summary>
    internal static async Task<bool> IsDue(Call call, string name, long last) => await call.Do("""
        INSERT INTO chore VALUES (@name, @Now) ON CONFLICT (name) DO UPDATE SET done = @Now WHERE chore.done <= @last OR chore.done > @Now
        """, new { name, call.Now, last }) > 0;
}

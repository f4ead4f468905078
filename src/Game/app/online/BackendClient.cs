namespace Lanternhold;

/// <summary>Reads and changes tables by their names.</summary>
public sealed class BackendClient
{
    /// <summary>All rows of one that belongs to the game's content. It is read without a call, and like every answer there a frame later.</summary>
    public async Task<IReadOnlyList<T>> Read<T>(string table)
    {
        await Wait.Frames();
        Content.Folder = Assets.Root;
        return Content.Rows<T>(table);
    }

    /// <summary>The rows where a column has that value; none when the request was not accepted.</summary>
    public async Task<List<T>> Read<T>(string table, string column, object value) =>
        BackendManager.Read<List<T>>(await BackendManager.Call("read", new { table, column, value })) ?? [];

    /// <summary>Changes a column of the row that is the player's own; each that can be changed so is a procedure of its own: "set_guild_avatar_id".</summary>
    public async Task<bool> Update(string table, string column, object value) =>
        (await BackendManager.Call($"set_{table}_{column}", new { value })).IsSuccess;
}

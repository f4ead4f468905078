namespace Lanternhold;

/// <summary>Reads and changes tables by their names.</summary>
public sealed class BackendClient
{
    /// <summary>All rows of one that belongs to the game's content, which is read without a call, or of one that the backend makes of it.</summary>
    public async Task<IReadOnlyList<T>> Read<T>(string table)
    {
        Content.Folder = Assets.Root;
        if (!Content.Has(table)) return await BackendManager.GetDataFromFunction<List<T>>($"get_{table}");
        await Wait.Frames();
        return Content.Rows<T>(table);
    }

    /// <summary>The rows where a column has that value; none when the request was not accepted.</summary>
    public async Task<List<T>> Read<T>(string table, string column, object value) =>
        BackendManager.Read<List<T>>(await BackendManager.Call("read", new { table, column, value })) ?? [];

    /// <summary>Changes a column of the row that is the player's own; each that can be changed so is a procedure of its own: "set_guild_avatar_id".</summary>
    public async Task<bool> Update(string table, string column, object value) =>
        (await BackendManager.Call($"set_{table}_{column}", new { value })).IsSuccess;
}

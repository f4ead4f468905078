using System.Collections.Frozen;

namespace Lanternhold.Online;

/// <summary>
/// The game reads a table of this name where one of its columns has a value. It stands on the query for it: what others may not see is not in that.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class TableAttribute(string name, string[] columns) : Attribute
{
    public string Name => name;
    public string[] Columns => columns;
    internal abstract Task<object> Read(Call call, string query, string column);
}

/// <typeparam name="T">What a row becomes.</typeparam>
/// <param name="columns">Those by which it is asked for.</param>
public sealed class TableAttribute<T>(string name, params string[] columns) : TableAttribute(name, columns)
{
    const int mostRows = 200;

    internal override async Task<object> Read(Call call, string query, string column)
    {
        // a database of many players does not compare texts with numbers
        var isText = typeof(T).GetProperties().First(member => member.Name.Equals(column.Replace("_", ""), StringComparison.OrdinalIgnoreCase)).PropertyType == typeof(string);
        object value = isText ? call.Text("value") : call.Whole("value", from: -1);
        return await call.All<T>($"SELECT * FROM ({query}) AS found WHERE {column} = @value LIMIT {mostRows}", new { value, call.Player, call.Now });
    }
}

/// <summary>Tables of the database that the game reads by name.</summary>
public static class Tables
{
    /// <summary>By their names and the columns by which they are asked for.</summary>
    static readonly FrozenDictionary<(string Name, string Column), (TableAttribute About, string Query)> readable =
        (from found in Found.Fields<TableAttribute>() from column in found.About.Columns select (found, column))
        .ToFrozenDictionary(one => (one.found.About.Name, one.column), one => (one.found.About, (string)one.found.Field.GetRawConstantValue()!));

    [Procedure("read", Reads = true)]
    static Task<object> Read(Call call)
    {
        var (name, column) = (call.Text("table"), call.Text("column"));
        if (!readable.TryGetValue((name, column), out var table)) throw new BadParameterException($"{name} can't be read by {column}");
        return table.About.Read(call, table.Query, column);
    }
}

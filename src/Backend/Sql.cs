using System.Collections.Concurrent;
using System.Data.Common;
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Lanternhold.Online;

/// <summary>
/// Asks a database. "@name" in a query is the member of that name of an object that comes with it. A row becomes a value, or an object whose members
/// are named as its columns: guild_id is GuildId. Times are seconds since 1970 in the tables, dates in GMT here.
/// </summary>
static class Sql
{
    static readonly ConcurrentDictionary<Type, PropertyInfo[]> members = [];

    /// <summary>What a query names of such an object. Queries are written in the code, so there are few.</summary>
    static readonly ConcurrentDictionary<(string Sql, Type Type), PropertyInfo[]> named = [];

    public static async Task<int> Execute(this DbConnection connection, string sql, object? values = null)
    {
        await using var command = Command(connection, sql, values);
        return await command.ExecuteNonQueryAsync();
    }

    /// <summary>The first row, or nothing.</summary>
    public static async Task<T?> First<T>(this DbConnection connection, string sql, object? values = null) => await connection.Rows<T>(sql, values).FirstOrDefaultAsync();

    public static async Task<List<T>> All<T>(this DbConnection connection, string sql, object? values = null) => await connection.Rows<T>(sql, values).ToListAsync();

    static async IAsyncEnumerable<T> Rows<T>(this DbConnection connection, string sql, object? values = null)
    {
        await using var command = Command(connection, sql, values);
        await using var rows = await command.ExecuteReaderAsync();
        var columns = IsValue(typeof(T)) ? [] : Enumerable.Range(0, rows.FieldCount).Select(column => MemberOf(typeof(T), rows.GetName(column))).ToArray();
        while (await rows.ReadAsync())
        {
            if (columns.Length == 0) { yield return Here(rows.GetValue(0), typeof(T)) is T value ? value : default!; continue; }
            var row = Activator.CreateInstance<T>();
            for (var column = 0; column < columns.Length; column++)
                if (columns[column] is { } member && Here(rows.GetValue(column), member.PropertyType) is { } own) member.SetValue(row, own);
            yield return row;
        }
    }

    static DbCommand Command(DbConnection connection, string sql, object? values)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        if (values == null) return command;
        foreach (var member in named.GetOrAdd((sql, values.GetType()), static asked => Array.FindAll(MembersOf(asked.Type), member => Regex.IsMatch(asked.Sql, $@"@{member.Name}\b"))))
        {
            var parameter = command.CreateParameter();
            (parameter.ParameterName, parameter.Value) = (member.Name, There(member.GetValue(values)));
            command.Parameters.Add(parameter);
        }
        return command;
    }

    static PropertyInfo[] MembersOf(Type type) => members.GetOrAdd(type, static type => type.GetProperties());

    static PropertyInfo? MemberOf(Type type, string column) =>
        Array.Find(MembersOf(type), member => member.CanWrite && member.Name.Equals(column.Replace("_", ""), StringComparison.OrdinalIgnoreCase));

    static bool IsValue(Type type) => type.IsValueType || type == typeof(string);

    static object There(object? value) => value switch
    {
        null => DBNull.Value,
        DateTime time => (long)(time - DateTime.UnixEpoch).TotalSeconds,
        Enum name => Convert.ChangeType(name, name.GetTypeCode(), CultureInfo.InvariantCulture),
        _ => value,
    };

    static object? Here(object value, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (value is DBNull) return null;
        if (type.IsInstanceOfType(value)) return value;
        if (type == typeof(DateTime)) return new DateTime(1970, 1, 1).AddSeconds((long)value);
        return type.IsEnum ? Enum.ToObject(type, value) : Convert.ChangeType(value, type, CultureInfo.InvariantCulture);
    }
}

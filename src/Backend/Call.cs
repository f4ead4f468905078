using System.Data.Common;
using System.Text.Json;

namespace Lanternhold.Online;

/// <summary>The device that asks, and its player.</summary>
public sealed class Device
{
    /// <summary>The type of a device of somebody who makes the game. It is written by hand.</summary>
    public const string Admin = "Admin";

    public string KeyHash { get; init; } = "";
    public string PlayerId { get; init; } = "";
    public string Type { get; init; } = "";
    public string Name { get; init; } = "";
    public long Created { get; init; }
}

/// <summary>One thing that is asked while it is answered: by whom, with what, and the tables as they are now.</summary>
public sealed class Call(DbConnection connection, Database database, TimeProvider clock, JsonElement parameters)
{
    public const long Day = 86_400;

    /// <summary>The answer to what needs no word: the game says nothing about it.</summary>
    public static readonly object Done = 1;

    public DbConnection Connection => connection;
    public Device? Device { get; set; }

    /// <summary>What this call does to another player, as if he had asked.</summary>
    public Call As(string player) => new(connection, database, clock, parameters) { Device = new() { PlayerId = player } };

    /// <summary>Who asks. Parameters that name the asker as well are never read.</summary>
    public string Player => Device!.PlayerId;

    /// <summary>Makes the game, and may do what nobody else may.</summary>
    public bool IsDeveloper { get; set; }

    /// <summary>Seconds since 1970 in GMT, on the server's clock.</summary>
    public long Now { get; } = clock.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>Days since 1970.</summary>
    public long Today => Now / Day;

    // ---- the tables

    public Task<T?> One<T>(string sql, object? values = null) => connection.First<T>(sql, values);
    public Task<List<T>> All<T>(string sql, object? values = null) => connection.All<T>(sql, values);
    public Task<int> Do(string sql, object? values = null) => connection.Execute(sql, values);

    /// <summary>A row that nobody else changes until this call is done.</summary>
    public Task<T?> Hold<T>(string sql, object? values = null) => One<T>(sql + database.Held, values);

    // ---- what came with it

    /// <summary>Games of before may not send it.</summary>
    public bool Has(string name) => parameters.TryGetProperty(name, out _);

    public string Text(string name, int atMost = 100)
    {
        try
        {
            if (parameters.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.String && value.GetString() is { } text && text.Length <= atMost && !text.Any(char.IsControl))
                return text;
        }
        // half a letter
        catch (InvalidOperationException) { }
        throw new BadParameterException($"{name} is no text of at most {atMost} characters");
    }

    /// <summary>A text that others will read.</summary>
    public string Public(string name, int atMost) =>
        PublicText.Clean(Text(name, atMost)) is var text && !PublicText.IsRude(text) ? text : throw new BadParameterException($"{name} has a word that nobody wants to read");

    public string Name(string name, int atMost) =>
        Public(name, atMost) is { Length: > 0 } text ? text : throw new BadParameterException($"{name} is empty");

    public bool Flag(string name) =>
        parameters.TryGetProperty(name, out var value) && value.ValueKind is JsonValueKind.True or JsonValueKind.False
            ? value.GetBoolean() : throw new BadParameterException($"{name} is neither true nor false");

    public long Whole(string name, long from = 0, long to = int.MaxValue) =>
        parameters.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.Number && value.TryGetInt64(out var number) && number >= from && number <= to
            ? number : throw new BadParameterException($"{name} is no whole number from {from} to {to}");

    /// <summary>What a hero can do, and no more; those who make the game try out what they like.</summary>
    public long Possible(string name, long atMost) => Whole(name, to: long.MaxValue) is var number && (number <= atMost || IsDeveloper)
        ? number : throw new ImpossibleException($"{Device?.PlayerId} says that {name} is {number}; nobody can have more than {atMost}");

    /// <summary>What was sent under a name, as a record.</summary>
    public T Record<T>(string name) where T : class
    {
        try { if (parameters.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.Object) return value.Deserialize<T>(Backend.Json)!; }
        catch (Exception cause) when (cause is JsonException or InvalidOperationException) { }
        throw new BadParameterException($"{name} is no {typeof(T).Name}");
    }
}

/// <summary>What came can't have been sent by the game.</summary>
public class BadParameterException(string message) : Exception(message);

/// <summary>What came could be a game that was tampered with. It is noted.</summary>
public sealed class ImpossibleException(string message) : BadParameterException(message);

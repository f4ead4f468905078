using System.Data.Common;
using System.Reflection;
using System.Text.Json;

namespace Lanternhold.Online;

/// <summary>What a player's device asks.</summary>
/// <param name="Key">The secret that the device was given when it signed in. It alone says who asks.</param>
/// <param name="Id">Made by chance for each change. Asked again with the same one, on any device of the player, the same is answered and nothing changes twice.</param>
public sealed record Request(string Procedure, string Parameters, string Key = "", string Id = "");

/// <summary>A status as in HTTP, and a text: an <see cref="ErrorCode"/> as a number, or JSON.</summary>
public sealed record Reply(int Status, string Text)
{
    public bool IsSuccess => Status is >= 200 and < 300;
}

/// <summary>Players call the method by this name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ProcedureAttribute(string name) : Attribute
{
    public string Name => name;

    /// <summary>It changes nothing.</summary>
    public bool Reads { get; init; }

    /// <summary>Also for somebody who has not signed in.</summary>
    public bool IsOpen { get; init; }

    /// <summary>It may happen twice when an answer was lost, and its answer is kept nowhere: for secrets.</summary>
    public bool MayRepeat { get; init; }

    /// <summary>Only for those who make the game.</summary>
    public bool IsForDevelopers { get; init; }
}

/// <summary>
/// Answers what players ask. It remembers nothing: any number of them work side by side on the same tables, one in the game itself or many in servers.
/// </summary>
/// <param name="noted">Hears why something could not be answered, and what no honest game would say.</param>
public sealed class Backend(Database database, TimeProvider clock, Action<Exception>? noted = null)
{
    /// <summary>Seconds for which answers are kept. The game asks again within days at most, when it was ended before it heard the answer.</summary>
    const long week = 7 * 86_400;

    /// <summary>The names of members as they are sent: total_boss_damage.</summary>
    public static readonly JsonSerializerOptions Json = new() { PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower, IncludeFields = true };

    sealed record Procedure(ProcedureAttribute About, Func<Call, Task<object>> Run);

    static readonly Dictionary<string, Procedure> procedures =
        Found.Methods<ProcedureAttribute>().ToDictionary(found => found.About.Name, found => new Procedure(found.About, found.Method.CreateDelegate<Func<Call, Task<object>>>()));

    /// <summary>Whoever asks may do what those who make the game may do: in a workshop, never where others play.</summary>
    public bool IsWorkshop { get; set; }

    public static bool IsOpen(string procedure) => procedures.TryGetValue(procedure, out var found) && found.About.IsOpen;

    public async Task<Reply> Answer(Request request)
    {
        if (!procedures.TryGetValue(request.Procedure, out var procedure)) return new(404, "");
        try
        {
            using var parameters = Parse(request.Parameters);
            if (parameters.RootElement.ValueKind != JsonValueKind.Object) return new(400, "Parameters have names");
            return procedure.About.Reads
                ? await database.Read(async connection =>
                {
                    var call = new Call(connection, database, clock, parameters.RootElement) { Device = await Find(connection, request.Key) };
                    return call.Device == null && !procedure.About.IsOpen ? new Reply(401, "") : new(200, await Run(procedure, call));
                })
                : await database.Change(async connection => await Change(new(connection, database, clock, parameters.RootElement), request, procedure));
        }
        catch (BadParameterException cause)
        {
            if (cause is ImpossibleException) noted?.Invoke(cause);
            return new(400, cause.Message);
        }
        // a full disk, a database that is gone for a moment: whoever asks tries again
        catch (Exception cause)
        {
            noted?.Invoke(cause);
            return new(500, "");
        }
    }

    static JsonDocument Parse(string parameters)
    {
        try { return JsonDocument.Parse(parameters); }
        catch (JsonException cause) { throw new BadParameterException(cause.Message); }
    }

    /// <summary>Once and wholly: what was done and what was answered are kept together.</summary>
    async Task<Reply> Change(Call call, Request request, Procedure procedure)
    {
        if (procedure.About.IsOpen) return new(200, await Run(procedure, call));
        // holds the player, too: what he does on two devices happens one after the other
        if (await Find(call.Connection, request.Key, database.Held) is not { } device) return new(401, "");
        call.Device = device;
        if (request.Id == "" || procedure.About.MayRepeat) return new(200, await Run(procedure, call));
        if (request.Id.Length > 40) return new(400, "An id has at most 40 letters");
        if (await call.One<string>("SELECT reply FROM answered WHERE player_id = @Player AND call_id = @Id", new { call.Player, request.Id }) is { } before) return new(200, before);
        var text = await Run(procedure, call);
        await call.Do("INSERT INTO answered VALUES (@Player, @Id, @text, @Now)", new { call.Player, request.Id, text, call.Now });
        // now and then is often enough
        if (Random.Shared.Next(50) == 0) await call.Do("DELETE FROM answered WHERE player_id = @Player AND created < @old", new { call.Player, old = call.Now - week });
        return new(200, text);
    }

    async Task<string> Run(Procedure procedure, Call call)
    {
        call.IsDeveloper = IsWorkshop || call.Device?.Type == Device.Admin;
        return Text(procedure.About.IsForDevelopers && !call.IsDeveloper ? ErrorCode.not_authorized : await procedure.Run(call));
    }

    static Task<Device?> Find(DbConnection connection, string key, string held = "") => connection.First<Device>(
        "SELECT device.*, player.name, player.created FROM device JOIN player ON player.player_id = device.player_id WHERE key_hash = @hash" + held, new { hash = Secret.Hash(key) });

    static string Text(object answer) => answer is ErrorCode code ? $"{(int)code}" : JsonSerializer.Serialize(answer, Json);
}

/// <summary>What is found because it is there: no list has to name it.</summary>
static class Found
{
    const BindingFlags any = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static IEnumerable<(T About, MethodInfo Method)> Methods<T>() where T : Attribute => Members<T, MethodInfo>(type => type.GetMethods(any));
    public static IEnumerable<(T About, FieldInfo Field)> Fields<T>() where T : Attribute => Members<T, FieldInfo>(type => type.GetFields(any));

    static IEnumerable<(T, TMember)> Members<T, TMember>(Func<Type, TMember[]> of) where T : Attribute where TMember : MemberInfo =>
        from type in typeof(Found).Assembly.GetTypes() from member in of(type) from about in member.GetCustomAttributes<T>() select (about, member);
}

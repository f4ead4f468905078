using System.Collections.Frozen;
using System.Text.Json;

namespace Lanternhold.Online;

/// <summary>Makes the documents of a collection from the game's content: <c>static object? Make(Call call, string name)</c>, null where there is none of that name.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class DocumentsAttribute(string collection) : Attribute
{
    public string Collection => collection;
}

/// <summary>Settings that those who make the game change while it is played. What they have not written follows from its content.</summary>
static class Documents
{
    const int longest = 30_000;

    static readonly FrozenDictionary<string, Func<Call, string, object?>> planned =
        Found.Methods<DocumentsAttribute>().ToFrozenDictionary(found => found.About.Collection, found => found.Method.CreateDelegate<Func<Call, string, object?>>());

    [Procedure("get_document", Reads = true)]
    static async Task<object> Get(Call call)
    {
        var (collection, name) = (call.Text("collection"), call.Text("document"));
        if (await Written(call, collection, name) is { } written)
            return JsonSerializer.Deserialize<JsonElement>(written);
        // names stay as they are; "null" is the document that nobody has written
        return planned.TryGetValue(collection, out var make) && make(call, name) is { } document ? JsonSerializer.SerializeToElement(document) : JsonSerializer.Deserialize<JsonElement>("null");
    }

    static Task<string?> Written(Call call, string collection, string name) => call.One<string>("SELECT content FROM document WHERE collection = @collection AND name = @name", new { collection, name });

    /// <summary>What was written, for the rules themselves; null where nobody has.</summary>
    public static async Task<T?> Find<T>(Call call, string collection, string name) where T : class
    {
        if (await Written(call, collection, name) is not { } written) return null;
        try { return JsonSerializer.Deserialize<T>(written, Backend.Json); }
        // the game tells of it, and goes on without it as well
        catch (JsonException) { return null; }
    }

    [Procedure("set_document", IsForDevelopers = true)]
    static async Task<object> Set(Call call)
    {
        await Write(call, call.Text("collection"), call.Text("document"), call.Record<Dictionary<string, JsonElement>>("content"));
        return Call.Done;
    }

    public static Task Write(Call call, string collection, string name, object content)
    {
        var text = JsonSerializer.Serialize(content);
        if (text.Length > longest) throw new BadParameterException($"A document has at most {longest} characters");
        return call.Do("INSERT INTO document VALUES (@collection, @name, @text) ON CONFLICT (collection, name) DO UPDATE SET content = @text", new { collection, name, text });
    }
}

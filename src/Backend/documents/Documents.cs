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
        if (await call.One<string>("SELECT content FROM document WHERE collection = @collection AND name = @name", new { collection, name }) is { } written)
            return JsonSerializer.Deserialize<JsonElement>(written);
        // names stay as they are; "null" is the document that nobody has written
        return planned.TryGetValue(collection, out var make) && make(call, name) is { } document ? JsonSerializer.SerializeToElement(document) : JsonSerializer.Deserialize<JsonElement>("null");
    }

    [Procedure("set_document", IsForDevelopers = true)]
    static async Task<object> Set(Call call)
    {
        await call.Do("INSERT INTO document VALUES (@collection, @name, @content) ON CONFLICT (collection, name) DO UPDATE SET content = @content",
            new { collection = call.Text("collection"), name = call.Text("document"), content = JsonSerializer.Serialize(call.Record<Dictionary<string, JsonElement>>("content")) is var text
                && text.Length <= longest ? text : throw new BadParameterException($"A document has at most {longest} characters") });
        return Call.Done;
    }
}

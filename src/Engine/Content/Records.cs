using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lanternhold.Engine;

/// <summary>
/// What the records of a file share, written once:
/// <code>
/// {"defaults": {"rows": {"size": 2}},
///  "rows": [{"id": 1, "colour": "red"}, {"id": 2, "like": 1, "size": 3}]}
/// </code>
/// "defaults" gives members to all records of the lists of that name below it. A record that is "like" another one of its list, named by its first member, starts from that.
/// </summary>
static class Records
{
    const string like = "like", defaults = "defaults";

    public static bool Share(ReadOnlySpan<byte> json) => json.IndexOf("\"like\""u8) >= 0 || json.IndexOf("\"defaults\""u8) >= 0;

    /// <summary>Writes out what is shared.</summary>
    /// <exception cref="JsonException">A record is like one that does not exist.</exception>
    public static void Join(JsonNode? node)
    {
        if (node is JsonArray rows)
        {
            foreach (var row in rows.OfType<JsonObject>()) if (row.ContainsKey(like)) Start(row, rows);
            foreach (var row in rows) Join(row);
        }
        if (node is not JsonObject members) return;
        members.Remove(defaults, out var given);
        foreach (var (_, member) in members) Join(member);
        if (given is JsonObject lists) foreach (var (list, shared) in lists) Give(members, list, shared as JsonObject ?? []);
    }

    static void Start(JsonObject row, JsonArray rows)
    {
        row.Remove(like, out var name);
        var other = rows.OfType<JsonObject>().FirstOrDefault(r => r != row && JsonNode.DeepEquals(r.FirstOrDefault(member => member.Key != like).Value, name))
            ?? throw new JsonException($"no other record here is {name?.ToJsonString()}", row.GetPath() + "." + like, null, null);
        if (other.ContainsKey(like)) Start(other, rows);
        Fill(row, other);
    }

    static void Give(JsonNode? node, string list, JsonObject shared)
    {
        if (node is JsonArray rows) foreach (var row in rows) Give(row, list, shared);
        if (node is not JsonObject members) return;
        foreach (var (name, member) in members)
        {
            if (name == list && member is JsonArray all) foreach (var row in all.OfType<JsonObject>()) Fill(row, shared);
            Give(member, list, shared);
        }
    }

    /// <summary>Adds what the record does not say itself.</summary>
    static void Fill(JsonObject row, JsonObject from)
    {
        foreach (var (name, value) in from)
            if (!row.TryGetPropertyValue(name, out var own)) row[name] = value?.DeepClone();
            else if (own is JsonObject inner && value is JsonObject shared) Fill(inner, shared);
    }
}

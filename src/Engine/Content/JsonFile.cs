using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Lanternhold.Engine;

/// <summary>A file of records: read whole or, where it is damaged, without what does not fit.</summary>
sealed partial class JsonFile(string file)
{
    /// <summary>So many records may be wrong before the whole file is.</summary>
    const int MostWrong = 200;

    static readonly JsonDocumentOptions document = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip, AllowDuplicateProperties = false };

    readonly byte[] text = File.ReadAllBytes(file);

    /// <summary>Places of records that were left out, by their lists.</summary>
    readonly Dictionary<string, SortedSet<int>> gone = [];

    /// <exception cref="ContentException">Something does not fit.</exception>
    public object Read(Type type)
    {
        try
        {
            if (!Records.Share(text) && text.AsSpan().IndexOf("null"u8) < 0) return JsonSerializer.Deserialize(text, type, Json.Content) ?? throw Wrong("is empty");
            var joined = JsonNode.Parse(text, documentOptions: document);
            Records.Join(joined);
            Whole(joined);
            return joined.Deserialize(type, Json.Content) ?? throw Wrong("is empty");
        }
        catch (JsonException cause) { throw Wrong(cause); }
    }

    /// <summary>
    /// All that fits: a record in which something is wrong is left out, a member that its class does not have is ignored.
    /// Of a text that is no JSON the wrong line is left out, or all that follows on it.
    /// </summary>
    public object? ReadRest(Type type, List<string> mistakes)
    {
        var root = Parse();
        Forget(root);
        for (var wrong = 0; wrong < MostWrong; wrong++)
            try
            {
                var joined = root.DeepClone();
                Records.Join(joined);
                Whole(joined);
                return joined.Deserialize(type, Json.Fitting);
            }
            catch (JsonException cause)
            {
                mistakes.Add(Wrong(cause).Message);
                if (!LeaveOut(root, cause.Path ?? "")) break;
            }
        return type.GetConstructor(Type.EmptyTypes)?.Invoke(null);
    }

    /// <summary>A member that is nothing is as good as not there.</summary>
    static void Forget(JsonNode? node)
    {
        if (node is JsonArray rows) foreach (var row in rows) Forget(row);
        if (node is not JsonObject members) return;
        foreach (var (name, member) in members.ToArray()) if (member == null) members.Remove(name); else Forget(member);
    }

    /// <summary>A list has no gaps.</summary>
    static void Whole(JsonNode? node)
    {
        if (node is JsonObject members) foreach (var (_, member) in members) Whole(member);
        if (node is not JsonArray rows) return;
        for (var i = 0; i < rows.Count; i++)
            if (rows[i] == null) throw new JsonException("there is nothing", $"{rows.GetPath()}[{i}]", null, null);
            else Whole(rows[i]);
    }

    JsonNode Parse()
    {
        foreach (var attempt in (Func<byte[]>[])[() => text, WithoutWrongLine, UntilWrong])
            try { if (JsonNode.Parse(attempt(), documentOptions: document) is { } node) return node; }
            catch (JsonException) { }
        return new JsonObject();
    }

    byte[] WithoutWrongLine()
    {
        try { JsonDocument.Parse(text, document); }
        catch (JsonException cause)
        {
            var lines = Encoding.UTF8.GetString(text).Split('\n');
            lines[Math.Min((int)(cause.LineNumber ?? 0), lines.Length - 1)] = "";
            return Encoding.UTF8.GetBytes(string.Join('\n', lines));
        }
        return text;
    }

    /// <summary>Up to the last whole record of a list, with all that is open there closed.</summary>
    byte[] UntilWrong()
    {
        var reader = Reader();
        var open = new Stack<char>();
        var (end, closing) = (0, "{}");
        try
        {
            while (reader.Read())
            {
                if (reader.TokenType is JsonTokenType.StartObject or JsonTokenType.StartArray)
                {
                    open.Push(reader.TokenType == JsonTokenType.StartObject ? '}' : ']');
                    continue;
                }
                if (reader.TokenType is JsonTokenType.EndObject or JsonTokenType.EndArray) open.Pop();
                if (open.TryPeek(out var around) && around == ']') (end, closing) = ((int)reader.BytesConsumed, string.Concat(open));
            }
        }
        catch (JsonException) { }
        return [.. text.AsSpan(0, end), .. Encoding.UTF8.GetBytes(closing)];
    }

    /// <summary>Takes out the innermost record that a path leads through, or the member at its end.</summary>
    bool LeaveOut(JsonNode root, string path)
    {
        JsonNode? at = root;
        Action? leave = null;
        var (isRecord, list) = (false, "");
        foreach (var (name, index) in Steps(path))
        {
            if (at is JsonArray rows && index >= 0 && index < rows.Count)
            {
                var (place, own) = (list, Original(list, index));
                (leave, isRecord, at, list) = (() => { rows.RemoveAt(index); Gone(place).Add(own); }, true, rows[index], $"{list}[{own}]");
            }
            else if (at is JsonObject members && members.ContainsKey(name)) (leave, at, list) = (isRecord ? leave : () => members.Remove(name), members[name], $"{list}.{name}");
            else break;
        }
        leave?.Invoke();
        return leave != null;
    }

    SortedSet<int> Gone(string list) => gone.TryGetValue(list, out var places) ? places : gone[list] = [];

    /// <summary>The place in the file of what is at a place now.</summary>
    int Original(string list, int index)
    {
        foreach (var place in Gone(list)) if (place <= index) index++;
        return index;
    }

    string Original(string path)
    {
        var original = "";
        foreach (var (name, index) in Steps(path)) original += index < 0 ? "." + name : $"[{Original(original, index)}]";
        return original;
    }

    // ---- where something is

    /// <summary>A mistake at a path such as "$.rows[2].name", with its line.</summary>
    public string Mistake(string path, string reason) => Wrong(new JsonException(reason, path, null, null)).Message;

    ContentException Wrong(string reason) => new(file, 1, reason);

    ContentException Wrong(JsonException cause)
    {
        // its own message ends with the place, which is said in front here
        var (reason, path) = (cause.Message.Split(" Path: ")[0], Original(cause.Path ?? ""));
        return new(file, Line(cause, path), path != "" ? $"{path[1..]}: {reason}" : reason);
    }

    int Line(JsonException cause, string path)
    {
        // lines are counted in the text that was read, which is another one once records are joined
        if (cause.LineNumber is > 0 || path == "") return (int)(cause.LineNumber ?? 0) + 1;
        try { return text.AsSpan(0, Find(path)).Count((byte)'\n') + 1; }
        catch (JsonException) { return 1; }
    }

    /// <summary>Where the last part of a path begins that the file has itself.</summary>
    int Find(string path)
    {
        var reader = Reader();
        reader.Read();
        var found = 0;
        foreach (var (name, index) in Steps(path))
        {
            if (reader.TokenType != (index < 0 ? JsonTokenType.StartObject : JsonTokenType.StartArray)) break;
            reader.Read();
            for (var i = 0; index < 0 ? reader.TokenType == JsonTokenType.PropertyName && !reader.ValueTextEquals(name) : i < index && reader.TokenType != JsonTokenType.EndArray; i++)
            {
                reader.Skip();
                reader.Read();
            }
            if (reader.TokenType is JsonTokenType.EndObject or JsonTokenType.EndArray) break;
            found = (int)reader.TokenStartIndex;
            if (index < 0) reader.Read();
        }
        return found;
    }

    Utf8JsonReader Reader() => new(text, new JsonReaderOptions { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip });

    static IEnumerable<(string Name, int Index)> Steps(string path) =>
        Step().Matches(path).Select(step => step.Groups[2].Success ? ("", int.Parse(step.Groups[2].Value)) : (step.Groups[1].Value + step.Groups[3].Value, -1));

    [GeneratedRegex(@"\.([^.\[]+)|\[(\d+)\]|\['([^']*)'\]")]
    private static partial Regex Step();
}

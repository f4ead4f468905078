using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Lanternhold.Online;

/// <summary>The game's own tables, which say what is allowed and what is earned: files below "Collection", read once, each by its name alone.</summary>
public static class Content
{
    /// <summary>
    /// Most tables that the backend reads have the names of its own columns; others have those that the game gave them.
    /// They stand apart, since the first use of <see cref="Backend"/> looks for all procedures: the game names the folder while it starts, and should not wait for that.
    /// </summary>
    static class Names
    {
        public static readonly JsonSerializerOptions Columns = new(Backend.Json) { Converters = { new JsonStringEnumConverter() } },
            Members = new(Columns) { PropertyNamingPolicy = null, PropertyNameCaseInsensitive = true };
    }

    static readonly ConcurrentDictionary<(string, Type), object> read = [];
    static Lazy<Dictionary<string, string>> files = new([]);
    static string folder = "";

    /// <summary>The folder "assets", with a folder "Collection" in it.</summary>
    public static string Folder
    {
        get => folder;
        set
        {
            if (value == folder) return;
            read.Clear();
            folder = value;
            files = new(() => Directory.EnumerateFiles(Path.Combine(value, "Collection"), "*.json", SearchOption.AllDirectories)
                .GroupBy(file => Path.GetFileNameWithoutExtension(file)).ToDictionary(same => same.Key, same => same.Order(StringComparer.Ordinal).First()));
        }
    }

    /// <summary>Of the names that neighbours give their guilds: "de".</summary>
    public static string Language { get; set; } = "en";

    public static bool Has(string table) => files.Value.ContainsKey(table);

    /// <summary>All rows of a table, in their order: "exp_require" and "expRequire" are both ExpRequire.</summary>
    public static IReadOnlyList<T> Rows<T>(string table) => (IReadOnlyList<T>)read.GetOrAdd((table, typeof(T)), _ =>
    {
        if (!files.Value.TryGetValue(table, out var file)) throw new FileNotFoundException($"No file below {folder}/Collection is named {table}.json");
        using var text = JsonDocument.Parse(File.ReadAllBytes(file), new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        var rows = text.RootElement.GetProperty("dataGroups");
        return rows.Deserialize<List<T>>(rows[0].EnumerateObject().Any(member => member.Name.Contains('_')) ? Names.Columns : Names.Members)!;
    });
}

using System.Reflection;
using System.Text.Json;

namespace Lanternhold.Engine;

/// <summary>
/// The file of "assets", without extension, that a class of records is read from; a star stands for any text.
/// The check of all content reads it with this class.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class ContentAttribute(string path) : Attribute
{
    public string Path { get; } = path;
}

/// <summary>
/// Stands on a method that finds what is wrong between records, or between them and the rest. It gets each file of their class, and its path without extension:
/// <code>[Checks] static IEnumerable&lt;string&gt; Check(FavorCollection all, string path)</code>
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ChecksAttribute : Attribute;

/// <summary>Looks through all of "assets" for mistakes. Templates, texts and records marked <see cref="ContentAttribute"/> are checked by themselves, and by all that <see cref="ChecksAttribute"/> marks.</summary>
public static class ContentCheck
{
    /// <summary>Where a row of a table is, by its number: "assets/Collection/enemy.json:12".</summary>
    /// <param name="last">Of several the last one.</param>
    public static string PlaceOf(string path, string member, int number, bool last = false)
    {
        var lines = File.ReadAllLines(Assets.File(path, ".json")!);
        Predicate<string> isIt = line => line.Contains($"\"{member}\": {number},");
        return $"assets/{path}.json:{(last ? Array.FindLastIndex(lines, isIt) : Array.FindIndex(lines, isIt)) + 1}";
    }

    /// <summary>All mistakes, each with file and reason, and the line where there is one.</summary>
    public static List<string> Run()
    {
        var mistakes = new List<string>();
        var classes = ComponentClass.Assemblies.SelectMany(Types.Of).ToList();
        var records = classes.SelectMany(type => type.GetCustomAttributes<ContentAttribute>().Select(content => (type, content.Path))).ToList();
        foreach (var (type, path) in records)
            if (Matching(path).Count == 0) mistakes.Add($"assets/{path}: {type.Name} has no such file");

        foreach (var path in Assets.Below(""))
        {
            if (Assets.File(path, ".json") is { } json)
            {
                var types = records.Where(r => Fits(r.Path, path)).Select(r => r.type).DefaultIfEmpty(typeof(JsonElement));
                foreach (var type in types)
                {
                    var (file, wrong) = (new JsonFile(json), new List<string>());
                    object? read;
                    try { read = file.Read(type); }
                    catch (ContentException cause)
                    {
                        // the first one is known: those behind it are found in what is left without it
                        wrong.Add(cause.Message);
                        read = file.ReadRest(type, wrong);
                    }
                    mistakes.AddRange(wrong.Distinct());
                    foreach (var (at, reason) in Names.MissingIn(read)) mistakes.Add(file.Mistake(at, reason));
                }
            }
            if (path.Equals("Screen/styles", StringComparison.OrdinalIgnoreCase)) TemplateNode.Parse(Assets.File(path)!, mistakes);
            else if (Assets.File(path, ".xml") != null) Try(() => mistakes.AddRange(Template.Read(path)!.Check()));
            if (Assets.File(path, ".csv") is { } table) mistakes.AddRange(Texts.Check(table));
        }
        foreach (var check in classes.SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)).Where(method => method.IsDefined(typeof(ChecksAttribute))))
            foreach (var (type, pattern) in records.Where(record => record.type == check.GetParameters()[0].ParameterType))
                foreach (var path in Matching(pattern))
                    if (Assets.Load(type, path) is { } read) mistakes.AddRange((IEnumerable<string>)check.Invoke(null, [read, path])!);
        mistakes.AddRange(PicturePaths.Check());
        return mistakes;

        void Try(Action read)
        {
            try { read(); } catch (ContentException cause) { mistakes.Add(cause.Message); }
        }
    }

    /// <summary>Texts that a language lacks, so that the player reads them in English: language, table and key.</summary>
    public static List<(string Language, string Table, string Key)> Untranslated()
    {
        var texts = Assets.Below("Localization").Where(path => Assets.File(path, ".csv") != null).Select(path => path.Split('/')).Where(path => path.Length == 3)
            .SelectMany(path => Texts.Keys(path[1], path[2]).Select(key => (Language: path[1], Table: path[2], Key: key))).ToHashSet();
        return [.. texts.Select(text => text.Language).Distinct().SelectMany(language => texts.Where(text => text.Language == Texts.First).Select(text => text with { Language = language })).Where(text => !texts.Contains(text))];
    }

    static List<string> Matching(string pattern) => Assets.Below("").FindAll(path => Fits(pattern, path));
    static bool Fits(string pattern, string path) => System.IO.Enumeration.FileSystemName.MatchesSimpleExpression(pattern, path);
}

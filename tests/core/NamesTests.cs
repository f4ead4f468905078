/*
 * Reads the source and the content as plain text and checks that listed names are in use. The
 * first test collects each pair written as owner.member in the code and each quoted word in the
 * content, then looks up the public static fields of the lists in both. The second does the same
 * for unit events that a perk leaves behind, which must be read somewhere other than where they
 * are told. Both need the source folder beside the assets.
 */
using System.Reflection;
using System.Text.RegularExpressions;

namespace Lanternhold.Tests;

/// <summary>A name comes with its feature: whoever finds it in a list finds also who uses it.</summary>
public partial class NamesTests
{
    /// <summary>
    /// Nested types are searched with their owner, so a new group inside one of these needs no
    /// entry here.
    /// </summary>
    static readonly Type[] lists =
    [
        typeof(EventName), typeof(UnitEventName), typeof(ModalKey), typeof(ScreenKey), typeof(GameConstant), typeof(EnumBase),
        typeof(MusicType), typeof(SoundUI), typeof(SoundGamePlay), typeof(SoundGuildBoss),
    ];

    /// <summary>Saves and collections know them by name and number, which must never be given twice; so they are kept, used or not.</summary>
    static readonly Type[] stored = [typeof(MoneyType), typeof(FeatureType), typeof(RPGStatModType)];

    /// <summary>
    /// The second word is looked at but not consumed, so a chain gives each of its pairs:
    /// EventName.Scene.HideLoading yields EventName with Scene and Scene with HideLoading. Names in
    /// nested types are found by that last pair.
    /// </summary>
    [GeneratedRegex(@"\b(\w+)\.(?=(\w+))")] private static partial Regex Member();
    [GeneratedRegex("\"(\\w+)\"")] private static partial Regex Quoted();

    [Fact]
    public void Each_name_is_used_by_the_code_or_by_content()
    {
        var code = Directory.EnumerateFiles(Path.Combine(Assets.Root, "../src"), "*.cs", SearchOption.AllDirectories)
            .Where(file => !file.Contains("/obj/")).ToDictionary(file => file, File.ReadAllLines);
        // Comment lines do not count as use. Nor does a declaration, since it has no owner and dot
        // before the name.
        var used = code.Values.SelectMany(lines => lines).Where(line => !line.TrimStart().StartsWith("//"))
            .SelectMany(line => Member().Matches(line)).Select(use => (use.Groups[1].Value, use.Groups[2].Value)).ToHashSet();
        var content = Directory.EnumerateFiles(Assets.Root, "*.*", SearchOption.AllDirectories).Where(file => file.EndsWith(".xml") || file.EndsWith(".json"))
            .SelectMany(file => Quoted().Matches(File.ReadAllText(file))).Select(word => word.Groups[1].Value).ToHashSet();

        // Code is matched by the simple name of the declaring type together with the field,
        // content by the text alone. Either is enough.
        var idle = lists.SelectMany(Names).Where(name => !used.Contains((name.DeclaringType!.Name, name.Name)) && !content.Contains(Text(name))).ToList();
        Assert.True(idle.Count == 0, string.Join('\n', idle.Select(name => $"{Place(name)}: nothing uses {name.DeclaringType!.Name}.{name.Name}")));

        // Finds where an idle name is declared, for the message: the first line where it is
        // followed by an equals sign, a comma or the end of the line, with its class or enum
        // declared there or above in the same file.
        string Place(FieldInfo name) => code.SelectMany(file => file.Value.Select((line, i) => (file.Key, line, i)))
            .Where(at => Regex.IsMatch(at.line, $@"\b{name.Name}\b( =|,|$)") && code[at.Key].Take(at.i + 1).Any(line => Regex.IsMatch(line, $@"\b(class|enum) {name.DeclaringType!.Name}\b")))
            .Select(at => $"{Path.GetRelativePath(Path.Combine(Assets.Root, ".."), at.Key)}:{at.i + 1}").FirstOrDefault("?");
    }

    /// <summary>As content writes it.</summary>
    static string Text(FieldInfo name) => name.FieldType.IsPrimitive || name.FieldType.IsEnum ? name.Name : name.GetValue(null)!.ToString()!;

    /// <summary>
    /// Goes down through nested types; a stored type gives nothing, even when it is met inside a
    /// list.
    /// </summary>
    static IEnumerable<FieldInfo> Names(Type list) => stored.Contains(list) ? []
        : list.GetFields(BindingFlags.Public | BindingFlags.Static).Concat(list.GetNestedTypes().SelectMany(Names));

    /// <summary>What a perk leaves with its owner, another perk or the weapon asks for.</summary>
    [Fact]
    public void Each_told_name_is_read()
    {
        // Lines with Tell( are where a name is given out, so they are left out and what remains
        // counts as reading.
        var read = Directory.EnumerateFiles(Path.Combine(Assets.Root, "../src/Game/battle"), "*.cs", SearchOption.AllDirectories).SelectMany(File.ReadLines)
            .Where(static line => !line.Contains("Tell(")).SelectMany(static line => Member().Matches(line)).Where(static use => use.Groups[1].Value == nameof(UnitEventName)).Select(static use => use.Groups[2].Value).ToHashSet();
        Assert.Empty(typeof(UnitEventName).GetFields().Where(name => name.CustomAttributes.Any(static own => own.AttributeType.Name == "ToldAttribute") && !read.Contains(name.Name)).Select(static name => name.Name));
    }
}

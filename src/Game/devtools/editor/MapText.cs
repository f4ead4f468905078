using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text;
using System.Text.Json;

namespace Lanternhold;

/// <summary>
/// Writes a map as somebody would by hand, so that a change of one tree is a change of one line: members in the order of their class, a line for each
/// road, building and kind of tree, and nothing that would be so anyway. What was read and not changed comes out as it was, to the last letter.
/// </summary>
public static class MapText
{
    public static string Write(object record)
    {
        var text = new StringBuilder("{");
        foreach (var (name, value) in Members(record))
        {
            text.Append(text.Length > 1 ? ",\n" : "\n").Append("  \"").Append(name).Append("\": ");
            if (value is IList rows && HasLines(value.GetType().GetElementType()!)) text.Append("[\n    ").AppendJoin(",\n    ", rows.Cast<object>().Select(Line)).Append("\n  ]");
            else text.Append(Line(value));
        }
        return text.Append("\n}\n").ToString();
    }

    /// <summary>The nights of a stage: a line for each kind of enemy, which tells all its numbers.</summary>
    public static string Write(StageFile nights) => $"{{\n  {Deep(nights, "  ")[1..^1]}\n}}\n";

    /// <summary>What a record ends with has lines of its own.</summary>
    static string Deep(object record, string indent)
    {
        List<(string Name, object Value)> members = [.. Members(record, isWhole: true)];
        string Value(object value) => value is IList rows && value == members[^1].Value && HasLines(value.GetType().GetElementType()!)
            ? $"[\n{string.Join(",\n", rows.Cast<object>().Select(row => $"{indent}  {Deep(row, indent + "  ")}"))}\n{indent}]" : Line(value);
        return $"{{{string.Join(", ", members.Select(member => $"\"{member.Name}\": {Value(member.Value)}"))}}}";
    }

    /// <summary>Records and outlines have lines of their own; names and single places stand in a row.</summary>
    static bool HasLines(Type entry) => entry.IsArray || entry.IsClass && entry != typeof(string);

    /// <summary>What a record says itself. A place is always told, also when it is the middle.</summary>
    /// <param name="isWhole">Numbers are told, too.</param>
    static IEnumerable<(string Name, object Value)> Members(object record, bool isWhole = false)
    {
        var plain = Activator.CreateInstance(record.GetType())!;
        foreach (var field in record.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
            if (!field.IsDefined(typeof(NotStoredAttribute)) && field.GetValue(record) is { } value
                && (value is Vector2 || isWhole && value is int or float || Line(value) != Line(field.GetValue(plain)))) yield return (field.Name, value);
    }

    static string Line(object? value) => value switch
    {
        null => "null",
        string text => JsonSerializer.Serialize(text),
        Vector2 place => $"[{Line(place.X)}, {Line(place.Y)}]",
        bool or Enum => JsonSerializer.Serialize(value is Enum ? value.ToString() : value),
        IFormattable number => number.ToString(null, CultureInfo.InvariantCulture),
        IEnumerable list => $"[{string.Join(", ", list.Cast<object>().Select(Line))}]",
        _ => $"{{{string.Join(", ", Members(value).Select(static member => $"\"{member.Name}\": {Line(member.Value)}"))}}}",
    };
}

using System.Collections;
using System.Reflection;

namespace Lanternhold.Engine;

/// <summary>Stands for the parts that a rig moves, in <see cref="FieldAttribute.Names"/>.</summary>
public static class RigSlot;

/// <summary>
/// Whether a thing exists that content calls by name. What kind of thing a member names, it says itself: <c>[Field(Names = typeof(Sound))]</c>,
/// in components and in records alike.
/// </summary>
public static class Names
{
    static readonly Dictionary<Type, (Func<string, bool> Exists, string Origin)> kinds = new()
    {
        [typeof(Sound)] = (name => Mixer.Names.Contains(name[(name.LastIndexOf('/') + 1)..], StringComparer.OrdinalIgnoreCase), ""),
        [typeof(TextStyle)] = (name => Styles.Find("Text", name) != null, ""),
    };

    /// <summary>Makes a kind known that is no file of "assets": the class that stands for it, and who knows whether there is one of that name.</summary>
    /// <param name="origin">What makes it exist, where that is not plain to see, with {0} for the name: said of those that are missing.</param>
    public static void Register(Type kind, Func<string, bool> exists, string origin = "") => kinds[kind] = (exists, origin);

    /// <param name="rig">Where clips and slots are looked for; without it in all rigs.</param>
    internal static bool Exists(Type kind, string name, string? rig = null)
        => kind == typeof(Clip) ? Shown(rig).Any(shown => shown.Clip(name) != null)
            : kind == typeof(RigSlot) ? Shown(rig).Any(shown => shown.Has(name))
            : kinds.TryGetValue(kind, out var known) ? known.Exists(name) : Assets.Load(kind, name) != null;

    static IEnumerable<Rig> Shown(string? rig) => (rig is null or "" ? Rigs.Names : [rig]).Select(name => Rigs.Get(name)).OfType<Rig>();

    internal static string Missing(Type kind, string name) =>
        $"there is no {kind.Name} \"{name}\"" + (kinds.GetValueOrDefault(kind).Origin is { Length: > 0 } origin ? $": {string.Format(origin, name)}" : "");

    /// <summary>All in a record that names something missing: the path of the member, as JSON has it, and the reason.</summary>
    internal static IEnumerable<(string Path, string Reason)> MissingIn(object? record, string path = "$")
    {
        if (record is IDictionary) yield break;
        if (record is IEnumerable list and not string)
        {
            var place = 0;
            foreach (var item in list) foreach (var missing in MissingIn(item, $"{path}[{place++}]")) yield return missing;
            yield break;
        }
        if (record == null || record.GetType() is var type && (type.IsPrimitive || type.IsEnum || type.Namespace?.StartsWith("System", StringComparison.Ordinal) == true)) yield break;
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            if (field.IsDefined(typeof(NotStoredAttribute))) continue;
            var (at, value) = ($"{path}.{field.GetCustomAttribute<KeyAttribute>()?.Name ?? field.Name}", field.GetValue(record));
            if (field.GetCustomAttribute<FieldAttribute>()?.Names is not { } kind) { foreach (var missing in MissingIn(value, at)) yield return missing; continue; }
            foreach (var name in value is IEnumerable several and not string ? several.Cast<object>() : [value!])
                if (name is not (null or "" or 0) && !Exists(kind, $"{name}")) yield return (at, Missing(kind, $"{name}"));
        }
    }
}

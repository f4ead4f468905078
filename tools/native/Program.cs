using System.Reflection;
using System.Text.Json;
using System.Xml.Linq;
using Lanternhold.Engine;
using Lanternhold.Online;

// Names what JSON makes of lists, tables and enums only while the game runs, so that the compiler of the native game makes it before.
// Whatever the code mentions is asked about: most of it never becomes JSON, and is left out.

Backend.Json.MakeReadOnly(populateMissingResolver: true);
var parts = new[] { typeof(Json).Assembly, Assembly.Load("Lanternhold.Game"), typeof(Backend).Assembly };
var (seen, converters) = (new HashSet<(JsonSerializerOptions, Type)>(), new HashSet<Type>());
foreach (var options in new[] { Json.Saves, Backend.Json })
    foreach (var type in parts.SelectMany(Mentioned)) Ask(type, options);

Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(args[0]))!);
new XElement("Directives", new XElement("Application",
    from converter in converters
    group converter by converter.Assembly.GetName().Name into part
    orderby part.Key
    select new XElement("Assembly", new XAttribute("Name", part.Key!),
        from name in part.Select(NameOf).Order(StringComparer.Ordinal) select new XElement("Type", new XAttribute("Name", name), new XAttribute("Dynamic", "Required All"))))).Save(args[0]);

void Ask(Type type, JsonSerializerOptions options)
{
    // nobody writes the compiler's own ones, nor what the system has besides plain values
    if (type.DeclaringType?.Name.StartsWith('<') == true || type.Name.StartsWith('<') && !type.Name.Contains("Anonymous")) return;
    if (type is { IsValueType: true, IsPrimitive: false, Namespace: { } space } && space.StartsWith("System", StringComparison.Ordinal) && Nullable.GetUnderlyingType(type) == null) return;
    if (type.ContainsGenericParameters || type.IsByRef || type.IsByRefLike || type.IsPointer || type == typeof(void) || !seen.Add((options, type))) return;
    try
    {
        var about = options.GetTypeInfo(type);
        // those of classes share their code
        for (var converter = about.Converter.GetType(); converter is { IsAbstract: false }; converter = converter.BaseType!)
            if (converter.GetGenericArguments().Any(static argument => argument.IsValueType)) converters.Add(converter);
        foreach (var inner in about.Properties.Select(static member => member.PropertyType).Append(about.ElementType).Append(about.KeyType).OfType<Type>()) Ask(inner, options);
    }
    catch (Exception cause) when (cause is InvalidOperationException or NotSupportedException or ArgumentException) { } // no JSON
}

// Its own classes, and all that its code makes of generic ones: the tables of an assembly number them.
static IEnumerable<Type> Mentioned(Assembly part)
{
    const int generic = 0x1B000001, call = 0x2B000001;
    var module = part.ManifestModule;
    return part.GetTypes().Concat(Numbered(generic, module.ResolveType)).Concat(Numbered(call, module.ResolveMethod).SelectMany(static method => method!.GetGenericArguments()));
}

static IEnumerable<T> Numbered<T>(int first, Func<int, T> resolve)
{
    for (var token = first; ; token++)
    {
        T found;
        try { found = resolve(token); }
        catch (ArgumentOutOfRangeException) { yield break; }
        catch (Exception cause) when (cause is ArgumentException or BadImageFormatException) { continue; } // it depends on who calls
        yield return found;
    }
}

static string NameOf(Type type) => !type.IsGenericType ? type.FullName!
    : $"{type.GetGenericTypeDefinition().FullName}[{string.Join(",", type.GetGenericArguments().Select(static inner => $"[{NameOf(inner)}, {inner.Assembly.GetName().Name}]"))}]";

using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Lanternhold.Engine;

/// <summary>Name of a member in JSON, where it differs from its own.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class KeyAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}

/// <summary>A member that JSON leaves out.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotStoredAttribute : Attribute;

/// <summary>Of this class and those that derive from it JSON takes the fields only: its properties are computed.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StoresFieldsAttribute : Attribute;

/// <summary>
/// Records as JSON: public fields and properties in the order of their declaration, enums as numbers (as names where they are keys),
/// floats always with a point. Saves are read tolerantly: what is missing keeps the constructor's value, what is unknown is ignored.
/// </summary>
public static class Json
{
    internal static readonly JsonSerializerOptions Saves = new(Options()) { Converters = { new HeldIntConverter(), new HeldLongConverter() } };

    /// <summary>Files of content have to fit, and lists in them are never null. A damaged one may still have members too many.</summary>
    internal static readonly JsonSerializerOptions
        Content = new(Options()) { UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow, RespectNullableAnnotations = true, AllowDuplicateProperties = false },
        Fitting = new(Options()) { RespectNullableAnnotations = true };

    /// <summary>Reads what <see cref="Write"/> wrote, by this version of the game or another. Null for an empty text or "null".</summary>
    /// <exception cref="JsonException">The text is damaged.</exception>
    public static T? Read<T>(string? text) => string.IsNullOrWhiteSpace(text) ? default : JsonSerializer.Deserialize<T>(text, Saves);

    /// <inheritdoc cref="Read{T}"/>
    public static object? Read(string? text, Type type) => string.IsNullOrWhiteSpace(text) ? null : JsonSerializer.Deserialize(text, type, Saves);

    /// <summary>Whether a text has anything of a class. One that has nothing of it would be read as a new one.</summary>
    public static bool Knows(string text, Type type)
    {
        var members = Saves.GetTypeInfo(type).Properties;
        if (members.Count == 0) return true;
        var reader = new Utf8JsonReader(Encoding.UTF8.GetBytes(text), new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip });
        while (reader.Read())
        {
            if (reader.TokenType != JsonTokenType.PropertyName) continue;
            var name = reader.GetString();
            if (members.Any(member => member.Name == name)) return true;
            reader.Skip();
        }
        return false;
    }

    public static string Write(object? value) => value == null ? "null" : JsonSerializer.Serialize(value, value.GetType(), Saves);

    /// <summary>
    /// Puts right what damage or another version left in a record that was read: a null where a list or a record belongs becomes the constructor's,
    /// entries that are null go, and numbers are held to their <see cref="RangeAttribute"/>.
    /// </summary>
    public static T Mend<T>(T record) where T : class
    {
        Mending.Mend(record, null, Saves);
        return record;
    }

    /// <summary>Finds out about the members of classes before they are read. It may run beside the game.</summary>
    public static void Prepare(IEnumerable<Type> types) { foreach (var type in types) Saves.GetTypeInfo(type); }

    /// <summary>A deep copy.</summary>
    public static T Clone<T>(T value) where T : class
        => (T)JsonSerializer.Deserialize(JsonSerializer.SerializeToUtf8Bytes(value, value.GetType(), Saves), value.GetType(), Saves)!;

    /// <summary>Reads a file of content. Members that its class does not have are a mistake.</summary>
    /// <exception cref="ContentException">The file does not fit.</exception>
    public static T ReadFile<T>(string file) where T : class => (T)new JsonFile(file).Read(typeof(T));

    static JsonSerializerOptions Options() => new()
    {
        IncludeFields = true,
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new FloatConverter(), new DoubleConverter(), new EnumConverters(), new PointConverter() },
        TypeInfoResolver = new JsonRecords(),
    };
}

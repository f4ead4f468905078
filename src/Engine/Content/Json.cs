using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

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

/// <summary>
/// Records as JSON: public fields and properties in the order of their declaration, enums as numbers (as names where they are keys),
/// floats always with a point. Saves are read tolerantly: what is missing keeps the constructor's value, what is unknown is ignored.
/// </summary>
public static class Json
{
    static readonly JsonSerializerOptions saves = Options(JsonUnmappedMemberHandling.Skip);
    static readonly JsonSerializerOptions content = Options(JsonUnmappedMemberHandling.Disallow);

    /// <summary>Reads what <see cref="Write"/> wrote, by this version of the game or another. Null for an empty text or "null".</summary>
    /// <exception cref="JsonException">The text is damaged.</exception>
    public static T? Read<T>(string text) => string.IsNullOrWhiteSpace(text) ? default : JsonSerializer.Deserialize<T>(text, saves);

    /// <inheritdoc cref="Read{T}"/>
    public static object? Read(string text, Type type) => string.IsNullOrWhiteSpace(text) ? null : JsonSerializer.Deserialize(text, type, saves);

    public static string Write(object? value) => value == null ? "null" : JsonSerializer.Serialize(value, value.GetType(), saves);

    /// <summary>A deep copy.</summary>
    public static T Clone<T>(T value) where T : class => (T)JsonSerializer.Deserialize(JsonSerializer.SerializeToUtf8Bytes(value, value.GetType(), saves), value.GetType(), saves)!;

    /// <summary>Reads a file of content; members that its class does not have are a mistake.</summary>
    /// <exception cref="ContentException">The file does not fit; names the line.</exception>
    public static T ReadFile<T>(string file) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(File.ReadAllBytes(file), content) ?? throw new ContentException(file, 1, "is empty");
        }
        catch (JsonException cause) { throw new ContentException(file, (int)(cause.LineNumber ?? 0) + 1, cause.Message); }
    }

    static JsonSerializerOptions Options(JsonUnmappedMemberHandling unknown) => new()
    {
        IncludeFields = true,
        UnmappedMemberHandling = unknown,
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver(),
    };
}

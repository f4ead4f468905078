using System.Collections;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Lanternhold.Engine;

/// <summary>The numbers that a member of a saved record can hold; of a list or a table, those of its entries.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RangeAttribute(double min, double max) : Attribute
{
    public double Min => min;
    public double Max => max;
}

/// <summary>What <see cref="Json.Mend"/> does.</summary>
static class Mending
{
    /// <summary>What no member without a range of its own exceeds: so much still adds up, and is a date.</summary>
    const double mostInt = 1e9, mostLong = 1e11, mostReal = 1e15;

    /// <summary>The value as it should be; a record, list or table is mended in place.</summary>
    public static object? Mend(object? value, RangeAttribute? range, JsonSerializerOptions options, MemberInfo? of = null)
    {
        switch (value)
        {
            case null or string or bool or Enum: return value;
            case int number: return (int)Hold(number, range, mostInt);
            case long number: return range == null && Math.Abs((double)number) <= mostLong ? number : (long)Hold(number, range, mostLong);
            case float number: return (float)Hold(number, range, mostReal);
            case double number: return Hold(number, range, mostReal);
            case IDictionary table: MendTable(table, range, options, of); return table;
            case IList list: MendList(list, range, options); return list;
        }
        var type = options.GetTypeInfo(value.GetType());
        if (type.Kind == JsonTypeInfoKind.Object) foreach (var member in type.Properties) MendMember(value, member, type, options);
        return value;
    }

    static double Hold(double number, RangeAttribute? range, double most) =>
        Math.Clamp(double.IsNaN(number) ? 0 : number, range?.Min ?? -most, range?.Max ?? most);

    static void MendMember(object record, JsonPropertyInfo member, JsonTypeInfo type, JsonSerializerOptions options)
    {
        if (member.Get == null) return;
        var value = member.Get(record);
        var range = member.AttributeProvider?.GetCustomAttributes(typeof(RangeAttribute), true) is [RangeAttribute own, ..] ? own : null;
        var mended = value == null && !member.IsSetNullable && type.CreateObject != null ? member.Get(type.CreateObject()) : Mend(value, range, options, member.AttributeProvider as MemberInfo);
        if (member.Set != null && !Equals(mended, value)) member.Set(record, mended);
    }

    static void MendTable(IDictionary table, RangeAttribute? range, JsonSerializerOptions options, MemberInfo? member)
    {
        foreach (var key in table.Keys.Cast<object>().ToList())
            if (Mend(table[key], range, options) is { } mended) table[key] = mended;
            else if (!HoldsNothing(member)) table.Remove(key);
    }

    /// <summary>A table whose places may be empty: Dictionary&lt;int, Pet?&gt;</summary>
    static bool HoldsNothing(MemberInfo? member) => member is FieldInfo field && new NullabilityInfoContext().Create(field).GenericTypeArguments is [_, { ReadState: NullabilityState.Nullable }];

    static void MendList(IList list, RangeAttribute? range, JsonSerializerOptions options)
    {
        for (var i = list.Count - 1; i >= 0; i--)
            if (Mend(list[i], range, options) is { } mended) list[i] = mended;
            else if (!list.IsFixedSize) list.RemoveAt(i);
    }
}

/// <summary>A whole number of a save that is too large to be one is read as the largest; its range does the rest.</summary>
sealed class HeldIntConverter : JsonConverter<int>
{
    static readonly JsonConverter<int> usual = JsonMetadataServices.Int32Converter;

    public override int Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.TryGetInt32(out var number) ? number : (int)Math.Clamp(reader.GetDouble(), int.MinValue, int.MaxValue);

    public override void Write(Utf8JsonWriter writer, int value, JsonSerializerOptions options) => writer.WriteNumberValue(value);
    public override int ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => usual.ReadAsPropertyName(ref reader, type, options);
    public override void WriteAsPropertyName(Utf8JsonWriter writer, int value, JsonSerializerOptions options) => usual.WriteAsPropertyName(writer, value, options);
}

/// <inheritdoc cref="HeldIntConverter"/>
sealed class HeldLongConverter : JsonConverter<long>
{
    static readonly JsonConverter<long> usual = JsonMetadataServices.Int64Converter;

    public override long Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.TryGetInt64(out var number) ? number : reader.GetDouble() < 0 ? long.MinValue : long.MaxValue;

    public override void Write(Utf8JsonWriter writer, long value, JsonSerializerOptions options) => writer.WriteNumberValue(value);
    public override long ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => usual.ReadAsPropertyName(ref reader, type, options);
    public override void WriteAsPropertyName(Utf8JsonWriter writer, long value, JsonSerializerOptions options) => usual.WriteAsPropertyName(writer, value, options);
}

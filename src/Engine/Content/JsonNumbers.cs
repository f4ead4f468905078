using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Lanternhold.Engine;

sealed class FloatConverter : JsonConverter<float>
{
    public override float Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        => reader.TokenType == JsonTokenType.String ? (float)DoubleConverter.Named(ref reader) : reader.GetSingle();

    public override void Write(Utf8JsonWriter writer, float value, JsonSerializerOptions options)
    {
        Span<byte> text = stackalloc byte[32];
        value.TryFormat(text[..^2], out var length, default, CultureInfo.InvariantCulture);
        DoubleConverter.Write(writer, text, length, float.IsFinite(value));
    }
}

/// <summary>Numbers with a fraction always show it, so that nobody who reads the text takes them for whole ones.</summary>
sealed class DoubleConverter : JsonConverter<double>
{
    public override double Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        => reader.TokenType == JsonTokenType.String ? Named(ref reader) : reader.GetDouble();

    public override void Write(Utf8JsonWriter writer, double value, JsonSerializerOptions options)
    {
        Span<byte> text = stackalloc byte[40];
        value.TryFormat(text[..^2], out var length, default, CultureInfo.InvariantCulture);
        Write(writer, text, length, double.IsFinite(value));
    }

    internal static void Write(Utf8JsonWriter writer, Span<byte> text, int length, bool finite)
    {
        if (!finite) { writer.WriteStringValue(text[..length]); return; }
        if (text[..length].IndexOfAny(".E"u8) < 0) { ".0"u8.CopyTo(text[length..]); length += 2; }
        writer.WriteRawValue(text[..length], skipInputValidation: true);
    }

    internal static double Named(ref Utf8JsonReader reader) => reader.GetString() switch
    {
        "NaN" => double.NaN,
        "Infinity" => double.PositiveInfinity,
        "-Infinity" => double.NegativeInfinity,
        var text => throw new JsonException($"\"{text}\" is no number"),
    };
}

/// <summary>Points are written {"x":1.0,"y":2.0}; content may also write [1, 2].</summary>
sealed class PointConverter : JsonConverter<Vector2>
{
    struct Point { public float x, y; }

    public override Vector2 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        if (reader.TokenType != JsonTokenType.StartArray)
        {
            var point = JsonSerializer.Deserialize<Point>(ref reader, options);
            return new(point.x, point.y);
        }
        return JsonSerializer.Deserialize<float[]>(ref reader, options) is [var x, var y] ? new(x, y) : throw new JsonException("A point has two numbers");
    }

    public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options)
        => JsonSerializer.Serialize(writer, new Point { x = value.X, y = value.Y }, options);
}

/// <summary>Enums are written as numbers, as names where they are keys; both are read everywhere.</summary>
sealed class EnumConverters : JsonConverterFactory
{
    public override bool CanConvert(Type type) => type.IsEnum;
    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options)
        => (JsonConverter)Activator.CreateInstance(typeof(EnumConverter<>).MakeGenericType(type))!;
}

sealed class EnumConverter<T> : JsonConverter<T> where T : struct, Enum
{
    public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        => reader.TokenType == JsonTokenType.Number ? Of(reader.GetInt64()) : Parse(reader.GetString());

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WriteNumberValue(Number(value));

    public override T ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => Parse(reader.GetString());

    public override void WriteAsPropertyName(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WritePropertyName(value.ToString());

    static T Parse(string? text) => Enum.TryParse<T>(text, out var value) ? value : throw new JsonException($"\"{text}\" is no {typeof(T).Name}");

    static T Of(long number) => Unsafe.SizeOf<T>() switch
    {
        1 => Unsafe.BitCast<byte, T>((byte)number),
        2 => Unsafe.BitCast<short, T>((short)number),
        4 => Unsafe.BitCast<int, T>((int)number),
        _ => Unsafe.BitCast<long, T>(number),
    };

    static long Number(T value) => Unsafe.SizeOf<T>() switch
    {
        1 => Unsafe.BitCast<T, byte>(value),
        2 => Unsafe.BitCast<T, short>(value),
        4 => Unsafe.BitCast<T, int>(value),
        _ => Unsafe.BitCast<T, long>(value),
    };
}

/// <summary>The same for a member of a record. Taken for an object it needs no code for each kind of enum: some twenty methods that the start would wait for.</summary>
sealed class EnumMemberConverter(Type kind) : JsonConverter<object>
{
    /// <summary>An enum is never null.</summary>
    public override bool HandleNull => true;

    public override object Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        if (reader.TokenType == JsonTokenType.Number) return Enum.ToObject(kind, reader.GetInt64());
        var text = reader.GetString();
        return Enum.TryParse(kind, text, out var value) ? value : throw new JsonException($"\"{text}\" is no {kind.Name}");
    }

    public override void Write(Utf8JsonWriter writer, object value, JsonSerializerOptions options) => writer.WriteNumberValue(Convert.ToInt64(value));
}

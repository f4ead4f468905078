/*
 * Turns text into values by looking up a parser for the wanted type in one shared table. Parse
 * asks Parser for types the table does not hold yet and keeps the answer, so reflection runs once
 * for each type that can be read. Text that does not fit ends in a FormatException. Lists take
 * another way: ItemOf tells the type of an item, and ListMaker puts together items that are
 * already values.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Lanternhold.Engine;

/// <summary>
/// Values as templates write them. A type of its own is readable by having a static method Parse(string);
/// anything that <see cref="Assets"/> can load is written as its path.
/// </summary>
static class Values
{
    /// <summary>
    /// Numbers are read with the invariant culture, so a file means the same on each machine. For a
    /// Vector2, "3" gives (3, 3) and "1, 2" gives (1, 2); none or three parts throw.
    /// </summary>
    static readonly Dictionary<Type, Func<string, object?>> parsers = new()
    {
        [typeof(string)] = text => text,
        [typeof(bool)] = text => bool.TryParse(text, out var value) ? value : throw new FormatException($"\"{text}\" is neither true nor false"),
        [typeof(int)] = text => int.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : throw new FormatException($"\"{text}\" is no whole number"),
        [typeof(long)] = text => long.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : throw new FormatException($"\"{text}\" is no whole number"),
        [typeof(float)] = text => float.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : throw new FormatException($"\"{text}\" is no number"),
        [typeof(double)] = text => double.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : throw new FormatException($"\"{text}\" is no number"),
        [typeof(Vector2)] = text => text.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries) switch
        {
            [var both] => new Vector2(Parse<float>(both)),
            [var x, var y] => new Vector2(Parse<float>(x), Parse<float>(y)),
            _ => throw new FormatException($"\"{text}\" is no point; write two numbers"),
        },
    };

    public static T Parse<T>(string text) => (T)Parse(typeof(T), text)!;

    /// <exception cref="FormatException">Says what does not fit.</exception>
    public static object? Parse(Type type, string text)
    {
        // When Parser throws, nothing is stored, and the next call for that type throws again.
        if (!parsers.TryGetValue(type, out var parse)) parsers[type] = parse = Parser(type);
        return parse(text);
    }

    static Func<string, object?> Parser(Type type)
    {
        // Must come before the test for value types, which a Nullable would fail. Empty text does
        // not become null: it goes to the inner type's parser.
        if (Nullable.GetUnderlyingType(type) is { } inner) return text => Parse(inner, text);
        if (type.IsEnum) return text => Enum.TryParse(type, text, ignoreCase: true, out var value) ? value : throw new FormatException($"\"{text}\" is none of {string.Join(", ", Enum.GetNames(type))}");
        // Only a public Parse declared on the type itself is found, not one inherited from a base
        // class.
        if (type.GetMethod("Parse", BindingFlags.Public | BindingFlags.Static, [typeof(string)]) is { } own)
            return text =>
            {
                // Invoke wraps what the method throws; unwrapping it gives callers the real
                // message in the one exception type they expect.
                try { return own.Invoke(null, [text]); }
                catch (TargetInvocationException cause) { throw new FormatException(cause.InnerException!.Message); }
            };
        // Thrown while the parser is being chosen, whatever the text says. Only reference types go
        // on to the assets.
        if (type.IsValueType) throw new FormatException($"{type.Name} can not be read from text; give it a static method Parse(string)");
        return text => Assets.Load(type, text) ?? throw new FormatException($"there is no {type.Name} \"{text}\"");
    }

    /// <summary>What a list or array holds; null for other types.</summary>
    public static Type? ItemOf(Type type)
        => type.IsArray ? type.GetElementType() : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;

    /// <summary>Makes lists or arrays of that type from their items.</summary>
    public static Func<object?[], object> ListMaker(Type type) => items =>
    {
        var list = type.IsArray ? Array.CreateInstanceFromArrayType(type, items.Length) : (IList)Activator.CreateInstance(type)!;
        // An array has its full length from the start and refuses Add, while a new list is empty
        // and has no index to set.
        for (var i = 0; i < items.Length; i++) if (type.IsArray) list[i] = items[i]; else list.Add(items[i]);
        return list;
    };
}

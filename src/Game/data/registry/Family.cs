using System.Collections.Concurrent;
using System.Reflection;

namespace Lanternhold;

/// <summary>The concrete classes that derive from a base, found once in the assembly of that base.</summary>
static class Family
{
    static readonly ConcurrentDictionary<Type, Type[]> known = new();

    /// <summary>Sorted by name, so that the order is the same in every build.</summary>
    public static Type[] ClassesOf(Type family) => known.GetOrAdd(family, static family =>
    [
        .. Types.Of(family.Assembly)
            .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsSubclassOf(family))
            .OrderBy(type => type.FullName, StringComparer.Ordinal),
    ]);

    /// <summary>
    /// One object of each class, in the order of their names but each after those that its <see cref="AfterAttribute"/> tells of.
    /// A class that cannot be made is left out.
    /// </summary>
    public static List<T> Members<T>()
    {
        var (members, seen) = (new List<T>(), new HashSet<Type>());
        foreach (var type in ClassesOf(typeof(T))) Add(type);
        return members;

        void Add(Type type)
        {
            if (!seen.Add(type)) return;
            foreach (var other in Before(type)) Add(other);
            try { members.Add((T)Activator.CreateInstance(type)!); }
            catch (Exception cause) { Log.Error($"{type.Name} is left out", cause.InnerException ?? cause); }
        }
    }

    // what the base says of everybody else does not hold for those that it names
    static IEnumerable<Type> Before(Type type) =>
        type.GetCustomAttributes<AfterAttribute>().Where(after => !after.Others.Contains(type)).SelectMany(after => after.Others);

    /// <summary>Which class stands for which key. Of two classes with one key the first stays, and the log names both.</summary>
    public static Dictionary<TKey, Type> ByKey<TKey, TData>(Func<TData, TKey> keyOf) where TKey : notnull =>
        ByKeys<TKey, TData>(type => [keyOf((TData)Activator.CreateInstance(type)!)]);

    /// <summary>The same for classes that bear their keys as attributes: one may have several, or none.</summary>
    public static Dictionary<TKey, Type> ByKeys<TKey, TData>(Func<Type, IEnumerable<TKey>> keysOf) where TKey : notnull
    {
        var classes = new Dictionary<TKey, Type>();
        foreach (var type in ClassesOf(typeof(TData)))
            foreach (var key in keysOf(type))
                if (!classes.TryAdd(key, type)) Log.Error($"The same key: {key}\nRight: {classes[key].Name}\n!!!Wrong: {type.Name}");
        return classes;
    }

    // ---- classes that take the values of a row

    /// <summary>What a class takes, by its names.</summary>
    public static ParameterInfo[] ValuesOf(Type type) => type.GetConstructors()[0].GetParameters();

    /// <summary>Makes one with the values of its row, from the first on, in the order of its constructor.</summary>
    public static T Make<T>(Type type, IReadOnlyList<float> values) =>
        (T)Activator.CreateInstance(type, [.. ValuesOf(type).Select((one, place) => Convert.ChangeType(values[place], one.ParameterType))])!;

    /// <summary>What does not fit: values that nobody reads, that are missing, or that are no whole number where one is taken.</summary>
    public static IEnumerable<string> Misfits(IReadOnlyList<float> values, IReadOnlyList<(string Name, bool IsWhole)?> taken)
    {
        for (var place = 0; place < values.Count; place++)
        {
            var (letter, value) = ((char)('a' + place), values[place]);
            if (taken.ElementAtOrDefault(place) is not var (name, isWhole)) { if (value != 0) yield return $"{letter} is {value}, but nobody reads it"; }
            else if (value == 0) yield return $"{letter} is missing: {name}";
            else if (isWhole && value != MathF.Truncate(value)) yield return $"{letter} is a whole number: {name}";
        }
    }

    /// <inheritdoc cref="Misfits(IReadOnlyList{float}, IReadOnlyList{ValueTuple{string, bool}?})"/>
    public static IEnumerable<string> Misfits(IReadOnlyList<float> values, Type type) =>
        Misfits(values, [.. ValuesOf(type).Select(static one => ((string, bool)?)(one.Name!, one.ParameterType == typeof(int)))]);
}

using System.Collections.Concurrent;

namespace Lanternhold;

/// <summary>The concrete classes that derive from a base, found once in the assembly of that base.</summary>
static class Family
{
    static readonly ConcurrentDictionary<Type, Type[]> known = new();

    /// <summary>Sorted by name, so that the order is the same in every build.</summary>
    public static Type[] ClassesOf(Type family) => known.GetOrAdd(family, static family =>
    [
        .. family.Assembly.GetTypes()
            .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsSubclassOf(family))
            .OrderBy(type => type.FullName, StringComparer.Ordinal),
    ]);

    /// <summary>Which class stands for which key. Of two classes with one key the first stays, and the log names both.</summary>
    public static Dictionary<TKey, Type> ByKey<TKey, TData>(Func<TData, TKey> keyOf) where TKey : notnull
    {
        var classes = new Dictionary<TKey, Type>();
        foreach (var type in ClassesOf(typeof(TData)))
        {
            var key = keyOf((TData)Activator.CreateInstance(type)!);
            if (!classes.TryAdd(key, type))
                Log.Error($"The same key: {key}\nRight: {classes[key].Name}\n!!!Wrong: {type.Name}");
        }
        return classes;
    }
}

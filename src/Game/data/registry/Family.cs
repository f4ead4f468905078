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
        .. family.Assembly.GetTypes()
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

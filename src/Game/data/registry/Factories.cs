namespace Lanternhold;

/// <summary>
/// Makes members of a family by their key, a new one at each call:
/// <code>public sealed class CardFactory : FactoryGeneric&lt;CardId, CardBase&gt;;</code>
/// </summary>
public abstract class FactoryGeneric<TKey, TData> where TKey : struct, Enum where TData : DataWithOption<TKey>
{
    static readonly Lazy<Dictionary<TKey, Type>> classes = new(() => Family.ByKey<TKey, TData>(data => data.type));

    /// <summary>Null when no class has the key.</summary>
    public static TData? Get(TKey key) => classes.Value.TryGetValue(key, out var type) ? (TData)Activator.CreateInstance(type)! : null;
}

/// <summary>Makes members of a family by their number, a new one at each call.</summary>
public abstract class FactoryNormal<TData> where TData : DataWithOption
{
    static readonly Lazy<Dictionary<int, Type>> classes = new(() => Family.ByKey<int, TData>(data => data.id));

    /// <summary>Null, with a line in the log, when no class has the number.</summary>
    public static TData? Get(int id)
    {
        if (classes.Value.TryGetValue(id, out var type)) return (TData)Activator.CreateInstance(type)!;
        Log.Error($"No exist item: {id} - {typeof(TData).Name}");
        return null;
    }
}

/// <summary>Keeps one object of each member of a family, found by key or by class.</summary>
public abstract class CacheFactoryGeneric<TKey, TData> where TKey : struct, Enum where TData : DataWithOption<TKey>
{
    static Dictionary<TKey, TData>? registeredModules;
    static Dictionary<Type, TData> byClass = [];

    static CacheFactoryGeneric() => Host.AtEnd(Clear);

    /// <summary>Makes all members afresh.</summary>
    public static void Init()
    {
        (registeredModules, byClass) = ([], []);
        foreach (var type in Family.ClassesOf(typeof(TData)))
        {
            var data = (TData)Activator.CreateInstance(type)!;
            if (registeredModules.TryAdd(data.type, data)) byClass[type] = data;
        }
    }

    public static Dictionary<TKey, TData> GetRegisteredModules()
    {
        if (registeredModules == null) Init();
        return registeredModules!;
    }

    public static TData? GetModule(TKey key) => GetRegisteredModules().GetValueOrDefault(key);

    public static T? GetModule<T>() where T : TData
    {
        GetRegisteredModules();
        return byClass.GetValueOrDefault(typeof(T)) as T;
    }

    /// <summary>Forgets all members; the next question makes new ones.</summary>
    public static void Clear() => (registeredModules, byClass) = (null, []);
}

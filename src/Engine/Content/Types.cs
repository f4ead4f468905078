using System.Collections.Concurrent;
using System.Reflection;

namespace Lanternhold.Engine;

/// <summary>All classes of an assembly, looked up once: the game has thousands, and the start waits for them.</summary>
public static class Types
{
    static readonly ConcurrentDictionary<Assembly, Lazy<Type[]>> known = [];

    public static Type[] Of(Assembly assembly) => known.GetOrAdd(assembly, static assembly => new(assembly.GetTypes)).Value;

    /// <summary>The static methods that have such an attribute, and keep to their class otherwise.</summary>
    public static IEnumerable<(MethodInfo Method, T Mark)> Marked<T>(Assembly assembly) where T : Attribute =>
        from type in Of(assembly) from method in type.GetMethods(BindingFlags.Static | BindingFlags.NonPublic) let mark = method.GetCustomAttribute<T>() where mark != null select (method, mark);
}

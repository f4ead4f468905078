using System.Collections.Concurrent;
using System.Reflection;

namespace Lanternhold.Engine;

/// <summary>All classes of an assembly, looked up once: the game has thousands, and the start waits for them.</summary>
public static class Types
{
    static readonly ConcurrentDictionary<Assembly, Lazy<Type[]>> known = [];

    public static Type[] Of(Assembly assembly) => known.GetOrAdd(assembly, static assembly => new(assembly.GetTypes)).Value;
}

using System.Collections;
using System.Reflection;

namespace Lanternhold;

/// <summary>
/// What a copy was like when it was made. Whoever has it next gets it just so: what a life changed in its parts is forgotten, and nobody has to
/// put his fields back. Parts keep what they made for themselves, such as listeners and movers; lists that were empty are so again.
/// </summary>
sealed class Birth
{
    static readonly Dictionary<Type, Kind> kinds = [];

    /// <summary>What parts of one class forget, and where they have lists. Most copies are born alike, and share what the last one was like.</summary>
    sealed record Kind(FieldInfo[] Memory, FieldInfo[] Lists)
    {
        readonly object?[] last = new object?[Memory.Length];

        public object?[] Read(Component part) => [.. Memory.Select((field, i) => field.GetValue(part) is var now && Equals(now, last[i]) ? last[i] : last[i] = now)];
    }

    readonly List<(Component Part, FieldInfo[] Memory, object?[] Then)> parts = [];
    readonly List<IList> empty = [];

    public Birth(SceneObject thing) => Remember(thing);

    void Remember(SceneObject thing)
    {
        foreach (var part in thing.Components)
        {
            if (part is PoolingComponent) continue;
            if (!kinds.TryGetValue(part.GetType(), out var kind)) kinds[part.GetType()] = kind = Of(part.GetType());
            if (kind.Memory.Length > 0) parts.Add((part, kind.Memory, kind.Read(part)));
            foreach (var list in kind.Lists) if (list.GetValue(part) is IList { Count: 0, IsFixedSize: false } found) empty.Add(found);
        }
        // what others have lent and hung on it is no part of it
        foreach (var child in thing.Children) if (child.Get<PoolingComponent>() == null) Remember(child);
    }

    public void Return()
    {
        foreach (var (part, memory, then) in parts) for (var i = 0; i < memory.Length; i++) memory[i].SetValue(part, then[i]);
        foreach (var list in empty) list.Clear();
    }

    static Kind Of(Type type)
    {
        var (memory, lists) = (new List<FieldInfo>(), new List<FieldInfo>());
        // the engine's own parts look after themselves
        for (var level = type; level.Assembly == typeof(Birth).Assembly; level = level.BaseType!)
            foreach (var field in level.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (typeof(IList).IsAssignableFrom(field.FieldType)) lists.Add(field);
                else if (!field.IsInitOnly && IsMemory(field.FieldType)) memory.Add(field);
        return new([.. memory], [.. lists]);
    }

    /// <summary>Numbers and the like, and whom or what it knows in the battle.</summary>
    static bool IsMemory(Type type) =>
        type.IsValueType || type == typeof(string) || typeof(Component).IsAssignableFrom(type) || type == typeof(SceneObject) || typeof(IMemory).IsAssignableFrom(type);
}

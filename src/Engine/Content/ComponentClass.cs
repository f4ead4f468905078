using System.Reflection;
using System.Runtime.CompilerServices;

namespace Lanternhold.Engine;

/// <summary>A component class as templates see it: how it is made, and its fields.</summary>
sealed class ComponentClass
{
    /// <summary>A field or property marked <see cref="FieldAttribute"/>.</summary>
    public sealed class Member(MemberInfo info)
    {
        public string Name => info.Name;
        public Type Type { get; } = info is FieldInfo field ? field.FieldType : ((PropertyInfo)info).PropertyType;
        public bool Required { get; } = info.GetCustomAttribute<FieldAttribute>()!.Required;
        public Type? Names { get; } = info.GetCustomAttribute<FieldAttribute>()!.Names;

        public void Set(object on, object? value)
        {
            if (info is FieldInfo field) field.SetValue(on, value);
            else ((PropertyInfo)info).SetValue(on, value, BindingFlags.DoNotWrapExceptions, null, null, null);
        }
    }

    static Dictionary<string, List<Type>>? types;
    static readonly Dictionary<Type, ComponentClass> known = [];

    /// <summary>All whose classes are known.</summary>
    public static readonly List<Assembly> Assemblies = [];

    static ComponentClass() => Register(typeof(Component).Assembly);

    public Type Type { get; }
    public Dictionary<string, Member> Members { get; } = [];

    /// <summary>Makes an object of its own in a template; any other component joins the object it stands in.</summary>
    public bool HasObject => Type.IsAssignableTo(typeof(Element));

    const int Few = 16, MostAhead = 128;
    readonly Stack<object> ready = new();
    readonly ConstructorInfo constructor;
    int made;

    /// <summary>
    /// A new one. Classes with many get room for some ahead, so that they lie side by side in memory: most work goes from one component
    /// to the next of its kind, and is several times as fast when that one is near. Each is constructed only now, since it may look at the game as it does so.
    /// </summary>
    public Component Make()
    {
        if (!ready.TryPop(out var next))
        {
            var block = new object[made < Few ? 1 : Math.Min(made, MostAhead)];
            for (var i = 0; i < block.Length; i++) block[i] = RuntimeHelpers.GetUninitializedObject(Type);
            for (var i = block.Length - 1; i > 0; i--) ready.Push(block[i]);
            made += block.Length;
            next = block[0];
        }
        constructor.Invoke(next, null);
        return (Component)next;
    }

    ComponentClass(Type type)
    {
        (Type, constructor) = (type, type.GetConstructor(Type.EmptyTypes)!);
        for (var c = type; c != typeof(object); c = c!.BaseType)
            foreach (var info in c!.GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (info.IsDefined(typeof(FieldAttribute), false)) Members.TryAdd(info.Name, new(info));
    }

    public static void Register(Assembly assembly)
    {
        if (Assemblies.Contains(assembly)) return;
        Assemblies.Add(assembly);
        types = null;
    }

    /// <summary>They are looked for when the first template is read, not as the program begins.</summary>
    static Dictionary<string, List<Type>> ByName() => Assemblies.SelectMany(Types.Of)
        .Where(static type => !type.IsAbstract && type.IsAssignableTo(typeof(Component)) && !type.ContainsGenericParameters && type.GetConstructor(Type.EmptyTypes) != null)
        .GroupBy(static type => type.Name).ToDictionary(static same => same.Key, static same => same.ToList());

    /// <summary>The class of that name, or null.</summary>
    /// <exception cref="FormatException">Several are named so.</exception>
    public static ComponentClass? Find(string name)
    {
        if (!(types ??= ByName()).TryGetValue(name, out var named)) return null;
        if (named.Count > 1) throw new FormatException($"there are {string.Join(" and ", named)}; give one another name");
        return known.TryGetValue(named[0], out var found) ? found : known[named[0]] = new(named[0]);
    }
}

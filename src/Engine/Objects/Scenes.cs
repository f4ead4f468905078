namespace Lanternhold.Engine;

/// <summary>
/// The current scene and what outlives it. Loading a scene destroys the old one first, then makes the new one,
/// from what was registered under its name.
/// </summary>
public static class Scenes
{
    static readonly Dictionary<string, Action> makers = [];
    static readonly List<SceneObject> roots = [], persistent = [];

    /// <summary>Name of the scene that is loaded; "" before the first.</summary>
    public static string Active { get; private set; } = "";

    public static IReadOnlyList<SceneObject> Roots => roots;

    public static IEnumerable<string> Names => makers.Keys;

    /// <summary>Says how a scene is made. Its name may later be given as a path; the last part counts.</summary>
    public static void Register(string name, Action make) => makers[name] = make;

    /// <summary>Replaces the scene. Done when the new one is active, one step later.</summary>
    public static async Task Load(string nameOrPath)
    {
        var name = nameOrPath[(nameOrPath.LastIndexOf('/') + 1)..];
        if (!makers.TryGetValue(name, out var make)) throw new ArgumentException($"No scene is named \"{name}\"; there are {string.Join(", ", makers.Keys)}");
        await Wait.Frames();
        while (roots.Count > 0) roots[^1].Destroy();
        Active = name;
        make();
    }

    /// <summary>Lets a root object live on when its scene ends.</summary>
    public static void Keep(SceneObject root)
    {
        if (roots.Remove(root)) persistent.Add(root);
    }

    /// <summary>First active component of a class, persistent objects first.</summary>
    public static T? Find<T>() where T : class
    {
        foreach (var list in (List<SceneObject>[])[persistent, roots])
            foreach (var root in list) if (root.GetBelow<T>() is { } found) return found;
        return null;
    }

    public static List<T> FindAll<T>(bool inactive = false) where T : class
    {
        var all = new List<T>();
        foreach (var root in persistent) root.GetAll(inactive, all);
        foreach (var root in roots) root.GetAll(inactive, all);
        return all;
    }

    /// <summary>First active object of that name.</summary>
    public static SceneObject? Find(string name)
    {
        foreach (var root in persistent.Concat(roots))
        {
            if (!root.ActiveSelf) continue;
            if (root.Name == name) return root;
            if (root.Find(name) is { ActiveInHierarchy: true } found) return found;
        }
        return null;
    }

    internal static void Adopt(SceneObject thing, SceneObject? parent)
    {
        if (parent != null) Drop(thing);
        else roots.Add(thing);
    }

    internal static void Drop(SceneObject thing)
    {
        if (thing.Parent != null) return;
        if (!roots.Remove(thing)) persistent.Remove(thing);
    }

    internal static void Reset()
    {
        while (roots.Count > 0) roots[^1].Destroy();
        while (persistent.Count > 0) persistent[^1].Destroy();
        makers.Clear();
        Active = "";
    }
}

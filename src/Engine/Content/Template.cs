namespace Lanternhold.Engine;

/// <summary>A tree of objects with their components and fields, read from an XML file of "assets" and cloned by <see cref="Create(SceneObject?, bool)"/>.</summary>
public sealed class Template
{
    /// <summary>Its path below "assets", without extension.</summary>
    public string Path { get; }

    internal Template(string path) => Path = path;

    /// <summary>Makes the classes of an assembly known to templates. The engine's own are known.</summary>
    public static void Register(System.Reflection.Assembly assembly) => throw new NotImplementedException();

    /// <summary>A new copy. Its created and enabled hooks run inside the call, after all fields are set; an inactive one waits for its activation.</summary>
    public SceneObject Create(SceneObject? parent = null, bool active = true) => throw new NotImplementedException();

    /// <summary>A new copy, of which a component is wanted.</summary>
    public T Create<T>(SceneObject? parent = null, bool active = true) where T : class
        => Create(parent, active).GetBelow<T>(inactive: true) ?? throw new InvalidOperationException($"{Path} has no {typeof(T).Name}");
}

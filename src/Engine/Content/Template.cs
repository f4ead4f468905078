using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>A tree of objects with their components and fields, read from an XML file of "assets" and cloned by <see cref="Create(SceneObject?, bool)"/>.</summary>
public sealed class Template
{
    readonly TemplateNode root;
    readonly List<string> damages;
    TemplatePlan? plan;

    /// <summary>Its path below "assets", without extension.</summary>
    public string Path { get; }

    Template(string path, TemplateNode root, List<string> damages) => (Path, this.root, this.damages) = (path, root, damages);

    internal static Template? Read(string path)
    {
        if (Assets.File(path, ".xml") is not { } file) return null;
        path = Assets.PathOf(file);
        var damages = new List<string>();
        return TemplateNode.Read(file, path, damages) is { } root ? new(path, root, damages) : throw new ContentException(damages[0]);
    }

    /// <summary>One that is not in a file yet.</summary>
    /// <exception cref="ContentException">The text does not fit.</exception>
    public static Template FromText(string name, string text)
    {
        var damages = new List<string>();
        try { return new(name, TemplateNode.ReadText(name, text, damages), damages); }
        catch (System.Xml.XmlException cause) { throw new ContentException($"{name}:{cause.LineNumber}: {cause.Message}"); }
    }

    /// <summary>Makes the component classes of an assembly known to templates, by their names. The engine's own are known.</summary>
    public static void Register(System.Reflection.Assembly assembly) => ComponentClass.Register(assembly);

    /// <summary>An enum with the names that "layer" can have beside its numbers.</summary>
    public static Type? LayerNames { get; set; }

    /// <summary>An enum with all that "tag" can be.</summary>
    public static Type? TagNames { get; set; }

    /// <summary>What does not fit in it, each with file, line and reason.</summary>
    public IReadOnlyList<string> Mistakes => [.. damages, .. (plan ??= new(Path, root)).Mistakes];

    /// <summary>The same, and all texts, pictures and rigs that it names but that do not exist.</summary>
    internal IEnumerable<string> Check() => Mistakes.Concat(plan!.Checks.Select(check => check()).OfType<string>());

    /// <summary>What it says of a field of its root, as it is written; empty for nothing.</summary>
    public string Says(string field) => root.Attributes.GetValueOrDefault(field).Text ?? "";

    /// <summary>The same of the part with that id.</summary>
    public string Says(string part, string field) => root.Find(part)?.Attributes.GetValueOrDefault(field).Text ?? "";

    /// <summary>
    /// A new copy. Its created and enabled hooks run inside the call, after all fields are set; an inactive one waits for its activation.
    /// </summary>
    public SceneObject Create(SceneObject? parent = null, bool active = true)
    {
        if (plan == null) foreach (var mistake in Mistakes) Log.Error(mistake);
        var made = plan!.Create(parent);
        made.Template = this;
        if (active && plan.Active) made.SetActive(true);
        return made;
    }

    /// <summary>A new copy at a place in the world.</summary>
    public SceneObject Create(Vector2 position, SceneObject? parent = null)
    {
        var made = Create(parent, active: false);
        made.Position = position;
        made.SetActive(plan!.Active);
        return made;
    }

    /// <summary>A new copy, of which a component is wanted.</summary>
    public T Create<T>(SceneObject? parent = null, bool active = true) where T : class
        => Create(parent, active).GetBelow<T>(inactive: true) ?? throw new InvalidOperationException($"\"{Path}\" has no {typeof(T).Name}");

    public override string ToString() => Path;
}

using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>A template worked out: which objects and components to make, and the values of their fields. Cloning only walks through it.</summary>
sealed class TemplatePlan
{
    sealed class ObjectPlan
    {
        public required int Parent;
        public required string Name;
        public string Tag = "";
        public int Layer;
        public bool Active = true;
        public Vector2 Position, Scale = Vector2.One;
        public float Rotation;
    }

    sealed class ComponentPlan
    {
        public required ComponentClass Class;
        public required TemplateNode Node;
        public required int Object;
        public readonly List<(ComponentClass.Member Field, Func<Clone, object?> Value)> Values = [];
    }

    /// <summary>What one call of <see cref="Create"/> has made so far.</summary>
    readonly record struct Clone(SceneObject[] Objects, Component[] Components);

    readonly List<ObjectPlan> objects = [];
    readonly List<ComponentPlan> components = [];
    // where an element went: its object, and its component unless it is a plain object
    readonly Dictionary<TemplateNode, (int Object, int Component)> places = [];
    readonly Dictionary<TemplateNode, TemplateNode> parents = [];

    public List<string> Mistakes { get; } = [];

    /// <summary>What only the check of all content looks at, since the game notices it by itself: missing texts, pictures, rigs.</summary>
    public List<Func<string?>> Checks { get; } = [];
    public bool Active => objects[0].Active;

    public TemplatePlan(string path, TemplateNode root)
    {
        Lay(root, -1, path[(path.LastIndexOf('/') + 1)..]);
        foreach (var (node, place) in places) Fill(node, place.Object, place.Component < 0 ? null : components[place.Component]);
        foreach (var node in places.Keys) Bind(node);
        foreach (var component in components)
            foreach (var field in component.Class.Members.Values)
                if (field.Required && !component.Values.Any(v => v.Field == field)) Mistakes.Add($"{component.Node.Place}: {component.Class.Type.Name} needs its field \"{field.Name}\"");
    }

    public SceneObject Create(SceneObject? parent)
    {
        var made = new Clone(new SceneObject[objects.Count], new Component[components.Count]);
        for (var i = 0; i < objects.Count; i++)
        {
            var plan = objects[i];
            // the root stays off until all is in place
            made.Objects[i] = new SceneObject(plan.Name, i == 0 ? parent : made.Objects[plan.Parent], active: i > 0 && plan.Active)
            {
                Tag = plan.Tag, Layer = plan.Layer, LocalPosition = plan.Position, LocalScale = plan.Scale, LocalRotation = plan.Rotation,
            };
        }
        for (var i = 0; i < components.Count; i++) made.Components[i] = made.Objects[components[i].Object].Add(components[i].Class.Make());
        for (var i = 0; i < components.Count; i++)
            foreach (var (field, value) in components[i].Values) field.Set(made.Components[i], value(made));
        return made.Objects[0];
    }

    // ---- working out

    void Lay(TemplateNode node, int into, string name)
    {
        ComponentClass? kind = null;
        try
        {
            kind = ComponentClass.Find(node.Name);
            if (kind == null && node.Name != "Object") Mistakes.Add($"{node.Place}: there is no component {node.Name}");
        }
        catch (FormatException cause) { Mistakes.Add($"{node.Place}: {cause.Message}"); }

        if (into < 0 || kind == null || kind.HasObject)
        {
            objects.Add(new ObjectPlan { Parent = into, Name = node.Id ?? name });
            into = objects.Count - 1;
        }
        if (kind != null) components.Add(new ComponentPlan { Class = kind, Node = node, Object = into });
        places[node] = (into, kind == null ? -1 : components.Count - 1);
        foreach (var child in node.Children) { parents[child] = node; Lay(child, into, child.Name); }
    }

    void Fill(TemplateNode node, int at, ComponentPlan? component)
    {
        IEnumerable<(string, string, string)> attributes = node.Attributes.Select(a => (a.Key, a.Value.Text, a.Value.Place));
        if (node.Attributes.TryGetValue("style", out var style))
        {
            // what the element says itself goes before its style
            if (Styles.Find(component?.Class.Type, style.Text) is { } set)
                attributes = set.Where(a => !node.Attributes.ContainsKey(a.Key)).Select(a => (a.Key, a.Value, style.Place)).Concat(attributes.Where(a => a.Item1 != "style"));
            else Mistakes.Add($"{style.Place}: {node.Name} has no style \"{style.Text}\"");
        }
        foreach (var (name, text, place) in attributes)
        {
            if (name is "id" or "style") continue;
            try
            {
                if (component != null && component.Class.Members.TryGetValue(name, out var field))
                {
                    component.Values.Add((field, Value(field.Type, text, node, place)));
                    if (field.Names is { } kind)
                        foreach (var named in Values.ItemOf(field.Type) == null ? [text] : text.Split(',', StringSplitOptions.TrimEntries))
                            if (named != "") Checks.Add(() => Names.Exists(kind, named, node.Attributes.GetValueOrDefault("rig").Text) ? null : $"{place}: {name}: {Names.Missing(kind, named)}");
                }
                else if (!SetObject(objects[at], name, text)) Mistakes.Add($"{place}: {node.Name} has no field \"{name}\"");
            }
            catch (FormatException cause) { Mistakes.Add($"{place}: {name}: {cause.Message}"); }
        }
    }

    static bool SetObject(ObjectPlan plan, string name, string text)
    {
        switch (name)
        {
            case "name": plan.Name = text; break;
            case "tag": plan.Tag = Template.TagNames is { } tags ? Values.Parse(tags, text)!.ToString()! : text; break;
            case "layer": plan.Layer = Convert.ToInt32(Values.Parse(Template.LayerNames ?? typeof(int), text), null); break;
            case "active": plan.Active = Values.Parse<bool>(text); break;
            case "x": plan.Position.X = Values.Parse<float>(text); break;
            case "y": plan.Position.Y = Values.Parse<float>(text); break;
            case "scale": plan.Scale = Values.Parse<Vector2>(text); break;
            case "rotation": plan.Rotation = Values.Parse<float>(text); break;
            default: return false;
        }
        return true;
    }

    Func<Clone, object?> Value(Type type, string text, TemplateNode node, string place)
    {
        if (IsPart(type)) return Part(type, text, node);
        if (type == typeof(string) && text.StartsWith('@'))
        {
            var cut = text.IndexOf('/');
            if (cut < 0) throw new FormatException($"\"{text}\" is no text; write @table/key");
            var (table, key) = (text[1..cut], text[(cut + 1)..]);
            Checks.Add(() => Texts.Find(table, key) == null ? $"{place}: there is no text \"{text}\"" : null);
            return _ => Texts.Get(table, key);
        }
        if (Values.ItemOf(type) is { } item)
        {
            var words = text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
            var parts = Array.ConvertAll(words, word => Value(item, word, node, place));
            var list = Values.ListMaker(type);
            // each clone gets a list of its own
            return clone => list(Array.ConvertAll(parts, part => part(clone)));
        }
        var value = Values.Parse(type, text);
        return _ => value;
    }

    // ---- references between the parts of a template

    static bool IsPart(Type type) => type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component)) || (type.IsInterface && Values.ItemOf(type) == null);

    /// <summary>Fills the field that bears the id of an element, in the nearest component around it that has one.</summary>
    void Bind(TemplateNode node)
    {
        if (node.Id is not { } id) return;
        for (var at = places[node].Object; at >= 0; at = objects[at].Parent)
            foreach (var component in components)
            {
                if (component.Object != at || component.Node == node || !component.Class.Members.TryGetValue(id, out var field) || !IsPart(field.Type)) continue;
                if (Reach(field.Type, node) is { } part) component.Values.Add((field, part));
                else Mistakes.Add($"{node.Place}: {component.Class.Type.Name}.{id} is a {field.Type.Name}, not a {node.Name}");
                return;
            }
    }

    /// <summary>Finds an element by its id, the nearest first.</summary>
    Func<Clone, object?> Part(Type type, string id, TemplateNode from)
    {
        for (var around = from; around != null; around = parents.GetValueOrDefault(around))
            if (around.Id == id || around.Find(id) != null)
            {
                var node = around.Id == id ? around : around.Find(id)!;
                return Reach(type, node) ?? throw new FormatException($"\"{id}\" is a {node.Name}, not a {type.Name}");
            }
        throw new FormatException($"nothing here has the id \"{id}\"");
    }

    /// <summary>What a field of a type gets from an element: its component, another one on its object, or the object.</summary>
    Func<Clone, object?>? Reach(Type type, TemplateNode node)
    {
        var (at, own) = places[node];
        if (type == typeof(SceneObject)) return clone => clone.Objects[at];
        if (own < 0 || !components[own].Class.Type.IsAssignableTo(type)) own = components.FindIndex(c => c.Object == at && c.Class.Type.IsAssignableTo(type));
        return own < 0 ? null : clone => clone.Components[own];
    }
}

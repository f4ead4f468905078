using System.Xml;
using System.Xml.Linq;

namespace Lanternhold.Engine;

/// <summary>An element of a template's file, joined with what it inherits by "like".</summary>
sealed class TemplateNode
{
    [ThreadStatic] static Stack<string>? reading;

    public required string Name { get; set; }
    public required string File { get; set; }
    public required int Line { get; set; }
    public Dictionary<string, (string Text, string Place)> Attributes { get; private init; } = [];
    public List<TemplateNode> Children { get; private init; } = [];

    public string? Id => Attributes.TryGetValue("id", out var id) ? id.Text : null;
    public string Place => ContentException.Place(File, Line);

    /// <summary>What does not fit is left out and named; null when nothing is left.</summary>
    public static TemplateNode? Read(string file, string path, List<string> mistakes)
    {
        reading ??= [];
        if (reading.Contains(file))
        {
            mistakes.Add($"{ContentException.Place(file, 1)}: is like itself");
            return null;
        }
        reading.Push(file);
        try { return Parse(file, mistakes) is { } root ? Read(root, file, path, mistakes) : null; }
        finally { reading.Pop(); }
    }

    /// <summary>The same of a text that has no file.</summary>
    public static TemplateNode ReadText(string name, string text, List<string> mistakes) => Read(XDocument.Parse(text, LoadOptions.SetLineInfo).Root!, name, name, mistakes);

    /// <summary>The file's elements, up to a mistake in its text.</summary>
    public static XElement? Parse(string file, List<string> mistakes)
    {
        try { return XDocument.Load(file, LoadOptions.SetLineInfo).Root; }
        catch (XmlException cause) { mistakes.Add($"{ContentException.Place(file, cause.LineNumber)}: {cause.Message}"); }

        using var reader = XmlReader.Create(file);
        XElement? root = null, open = null;
        try
        {
            while (reader.Read())
                if (reader.NodeType == XmlNodeType.EndElement) open = open?.Parent;
                else if (reader.NodeType == XmlNodeType.Element)
                {
                    var (element, isWhole) = (new XElement(reader.LocalName), reader.IsEmptyElement);
                    while (reader.MoveToNextAttribute()) element.SetAttributeValue(reader.LocalName, reader.Value);
                    open?.Add(element);
                    root ??= element;
                    if (!isWhole) open = element;
                }
        }
        catch (XmlException) { }
        return root;
    }

    static TemplateNode Read(XElement element, string file, string path, List<string> mistakes)
    {
        var own = new TemplateNode { Name = element.Name.LocalName, File = file, Line = Line(element) };
        foreach (var a in element.Attributes()) own.Attributes[a.Name.LocalName] = (a.Value, ContentException.Place(file, Line(a)));
        foreach (var child in element.Elements()) own.Children.Add(Read(child, file, path, mistakes));
        if (!own.Attributes.Remove("like", out var like)) return own;

        // a name alone is one of the same folder
        var other = like.Text.Contains('/') ? like.Text : path[..(path.LastIndexOf('/') + 1)] + like.Text;
        if (Assets.File(other, ".xml") is not { } found) mistakes.Add($"{own.Place}: like=\"{like.Text}\": there is no template \"{other}\"");
        else if (Read(found, other, mistakes) is { } inherited)
        {
            inherited.Change(own, mistakes);
            return inherited;
        }
        return own;

        static int Line(IXmlLineInfo at) => at.LineNumber;
    }

    /// <summary>Joins what a later element says into this one.</summary>
    void Change(TemplateNode own, List<string> mistakes)
    {
        var (mine, its) = (Kind(), own.Kind());
        // A component of another kind stands beside the inherited one, on the same object. One of the same kind takes its place, and so does whoever is called by its id.
        if (mine != null && its != null && !its.Type.IsAssignableTo(mine.Type) && (own.Id == null || mine.HasObject || its.HasObject))
        {
            if (its.HasObject) mistakes.Add($"{own.Place}: {own.Name} can not stand for {Name}, which it does not extend");
            else Children.Insert(0, new TemplateNode { Name = own.Name, File = own.File, Line = own.Line, Attributes = own.Attributes });
        }
        else
        {
            // what is wrong with its kind is to be mended where that was said last
            if (own.Name != "Object") (Name, File, Line) = (own.Name, own.File, own.Line);
            foreach (var (name, value) in own.Attributes) Attributes[name] = value;
        }
        foreach (var child in own.Children)
            if (child.Id is { } id && Find(id) is { } inherited) inherited.Change(child, mistakes); else Children.Add(child);
    }

    ComponentClass? Kind()
    {
        try { return ComponentClass.Find(Name); }
        catch (FormatException) { return null; }
    }

    /// <summary>First element of that id below this one.</summary>
    public TemplateNode? Find(string id)
    {
        foreach (var child in Children) if ((child.Id == id ? child : child.Find(id)) is { } found) return found;
        return null;
    }
}

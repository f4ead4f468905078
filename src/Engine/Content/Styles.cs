namespace Lanternhold.Engine;

/// <summary>Named sets of attributes for the elements of templates, from "assets/Screen/styles.xml".</summary>
public static class Styles
{
    static Dictionary<(string Element, string Name), List<KeyValuePair<string, string>>>? styles;

    static Styles() => Assets.AtForget(() => styles = null);

    /// <summary>The attributes of a style, for example ("Text", "ribbon"); null when there is none of that name.</summary>
    public static IReadOnlyList<KeyValuePair<string, string>>? Find(string element, string name)
        => (styles ??= Read()).GetValueOrDefault((element, name));

    /// <summary>The same for a class of elements, which also wears the styles of the classes it extends.</summary>
    public static IReadOnlyList<KeyValuePair<string, string>>? Find(Type? element, string name)
    {
        for (; element != null; element = element.BaseType) if (Find(element.Name, name) is { } found) return found;
        return null;
    }

    static Dictionary<(string, string), List<KeyValuePair<string, string>>> Read()
    {
        var all = new Dictionary<(string, string), List<KeyValuePair<string, string>>>();
        if (Assets.File("Screen/styles", ".xml") is not { } file) return all;
        var mistakes = new List<string>();
        var root = TemplateNode.Parse(file, mistakes);
        foreach (var mistake in mistakes) Log.Error(mistake);
        foreach (var style in root?.Elements() ?? [])
            all[(style.Name.LocalName, style.Attribute("name")?.Value ?? "")]
                = [.. style.Attributes().Where(a => a.Name != "name").Select(a => KeyValuePair.Create(a.Name.LocalName, a.Value))];
        return all;
    }
}

using System.Globalization;
using System.Text.RegularExpressions;

namespace Lanternhold.Engine;

/// <summary>
/// What the game sees at a path of pictures, such as "Graphics/IconEnemy/unit_11001". Two thousand of these are made from a few drawings and rigs,
/// by the rules of "assets/Graphics/pictures.json": the first whose path fits and whose rig exists.
/// </summary>
public static class PicturePaths
{
    /// <summary>One line of the file.</summary>
    public sealed class Rule
    {
        /// <summary>Below "Graphics". A star stands for any text; {1} in the other members is what the first star stood for.</summary>
        public string path = "";
        /// <summary>Name of a drawing. Of several with "|" between them, the last number in the path chooses one.</summary>
        public string picture = "";
        /// <summary>Its colours; where there are several, they change after all drawings had their turn.</summary>
        public string colours = "";
        /// <summary>A small drawing over the lower right corner.</summary>
        public string mark = "";
        public string markColours = "";
        /// <summary>Paled, as what can not be used now.</summary>
        public bool faded;
        /// <summary>The rig is drawn as a plan: pale, in lines of chalk, as what is not there yet.</summary>
        public bool plan;
        /// <summary>Name of a rig, shown in place of a drawing, at a level counted from 0.</summary>
        public string rig = "";
        public string level = "";
        /// <summary>Several things in place of one: the picture is 208 wide and 128 high, with (0,0) in its middle; those that are named later stand in front.</summary>
        public List<Thing> things = [];
    }

    /// <summary>A rig or a drawing in a picture of several, and where its foot is.</summary>
    public sealed class Thing
    {
        public string look = "";
        public float x, y, size = 1;
        public bool left;
    }

    sealed class Rules { public List<Rule> rows = []; }

    static Dictionary<string, Rule>? exact;
    static readonly List<(Regex Path, Rule Rule)> families = [];

    static PicturePaths() => Assets.AtForget(() => exact = null);

    /// <summary>The picture of a path. One object for all paths that show the same.</summary>
    /// <exception cref="FileNotFoundException">No rule fits.</exception>
    internal static Picture Read(string path)
    {
        var below = path.StartsWith("Graphics/", StringComparison.OrdinalIgnoreCase) ? path["Graphics/".Length..] : path;
        if (Exact.TryGetValue(below, out var rule)) return Make(rule, below, []);
        foreach (var (family, general) in families)
            if (family.Match(below) is { Success: true } match)
            {
                var parts = match.Groups.Values.Skip(1).Select(group => group.Value).ToArray();
                if (general.rig == "" || Rigs.Exists(Fill(general.rig, parts))) return Make(general, below, parts);
            }
        // the drawing itself may be meant
        var name = below[(below.LastIndexOf('/') + 1)..];
        return Pictures.Files.ContainsKey(name) ? Pictures.Get(name)! : throw new FileNotFoundException($"There is no picture at \"{path}\"");
    }

    static Dictionary<string, Rule> Exact
    {
        get
        {
            if (exact != null) return exact;
            exact = new(StringComparer.OrdinalIgnoreCase);
            families.Clear();
            if (Assets.File("Graphics/pictures", ".json") == null) return exact;
            foreach (var rule in Assets.Load<Rules>("Graphics/pictures")?.rows ?? [])
                if (rule.path.Contains('*')) families.Add((new Regex("^" + Regex.Escape(rule.path).Replace("\\*", "([^/]*)") + "$", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant), rule));
                else exact[rule.path] = rule;
            return exact;
        }
    }

    /// <summary>All paths that have a rule of their own.</summary>
    internal static IEnumerable<string> All => Exact.Keys.Select(path => "Graphics/" + path);

    /// <summary>Rules whose drawings or colours do not exist.</summary>
    internal static IEnumerable<string> Check()
    {
        foreach (var (path, rule) in Exact)
            foreach (var thing in rule.things.Where(thing => !Rigs.Exists(thing.look)))
                if (Mistake(thing.look, "") is { } mistake) yield return $"assets/Graphics/pictures.json: {path}: {mistake}";
        foreach (var rule in Exact.Values.Concat(families.Select(family => family.Rule)))
            foreach (var (names, colours) in ((string, string)[])[(rule.picture, rule.colours), (rule.mark, rule.markColours)])
                foreach (var name in names.Split('|', StringSplitOptions.RemoveEmptyEntries))
                    foreach (var colour in colours.Split('|'))
                        if (!name.Contains('{') && Mistake(name, colour) is { } mistake) yield return $"assets/Graphics/pictures.json: {rule.path}: {mistake}";
    }

    static string? Mistake(string name, string colours)
    {
        try { Pictures.Read(name, colours); return null; }
        catch (Exception cause) when (cause is IOException or FormatException) { return cause.Message; }
    }

    static Picture Make(Rule rule, string path, string[] parts)
    {
        if (rule.things.Count > 0) return Composition.OfThings(path, rule.things);
        var number = int.TryParse(Numbers.Match(path).Value, CultureInfo.InvariantCulture, out var last) ? last : 0;
        if (rule.rig != "")
            return Composition.OfRig(Fill(rule.rig, parts), int.TryParse(Fill(rule.level, parts), CultureInfo.InvariantCulture, out var level) ? level + 1 : 1, rule.plan);
        var (drawings, colours) = (Fill(rule.picture, parts).Split('|'), rule.colours.Split('|'));
        return Composition.Of(drawings[number % drawings.Length], colours[number / drawings.Length % colours.Length], rule.mark, rule.markColours, rule.faded);
    }

    static readonly Regex Numbers = new(@"\d+(?=\D*$)");

    static string Fill(string text, string[] parts)
    {
        for (var i = 0; i < parts.Length; i++) text = text.Replace("{" + (i + 1) + "}", parts[i]);
        return text;
    }
}

using System.Globalization;

namespace Lanternhold.Desktop;

/// <summary>What was asked for on the command line.</summary>
sealed record Options
{
    /// <summary>What the window knows itself; one without a value is just there. Each says whether the value fits. All others are the game's: <see cref="Launch.Switches"/>.</summary>
    static readonly (string Name, string Value, string Help, Func<Options, string, bool> Take)[] switches =
    [
        ("--scene", "NAME", "opens that scene at once", static (run, scene) => (run.Scene = scene) != ""),
        ("--size", "WxH", "size of the window in pixels, from 100 to 8192 each way", static (run, size) =>
        {
            if (Numbers(size, 'x') is not [>= 100 and <= 8192 and var width, >= 100 and <= 8192 and var height]) return false;
            run.Size = ((int)width, (int)height);
            return true;
        }),
        ("--shot", "FILE", "saves what the window shows as PNG and ends; game time is as quick as the machine allows", static (run, file) => file != "" && (run.Shot = Path.GetFullPath(file)) != ""),
        ("--after", "SECONDS", "game time before that picture is taken; 2 by default", static (run, seconds) =>
        {
            if (Numbers(seconds) is not [var after]) return false;
            run.After = after;
            return true;
        }),
        ("--frames", "N@S", "saves N pictures instead, up to 1000, each S seconds after the one before: FILE-01.png and so on", static (run, row) =>
        {
            if (Numbers(row, '@') is not [>= 1 and <= 1000 and var count, var gap]) return false;
            run.Frames = ((int)count, gap);
            return true;
        }),
        ("--click", "X,Y@T", "clicks there after T seconds of game time; may be given several times", static (run, click) =>
        {
            if (Numbers(click, ',', '@') is not [var x, var y, var time]) return false;
            run.Clicks.Add((new(x, y), time));
            return true;
        }),
        ("--figures", "", "prints on leaving how fast the picture was drawn", static (run, _) => run.Figures = true),
    ];

    public static string Help => $"""
        ./play [switches]
        {string.Join('\n', switches.Select(static one => Line(one.Name, one.Value, one.Help)))}
        Switches of the game:
        {string.Join('\n', Launch.Switches.Select(static one => Line(one.Name, one.Value, one.Help)))}
        The variable LANTERNHOLD_HOME names the folder for saves, settings, cache and log.
        """;

    static string Line(string name, string value, string help) => $"  {$"{name} {value}",-17} {help}";

    public string? Scene { get; private set; }
    public (int Width, int Height)? Size { get; private set; }
    public string? Shot { get; private set; }
    public double After { get; private set; } = 2;
    public (int Count, double Gap) Frames { get; private set; } = (1, 0);
    public bool Figures { get; private set; }
    public List<(Vector2 At, double Time)> Clicks { get; } = [];
    public List<string> Game { get; } = [];

    /// <summary>Throws a <see cref="FormatException"/> that says what is wrong.</summary>
    public static Options Parse(string[] args)
    {
        var options = new Options();
        for (var i = 0; i < args.Length; i++)
        {
            if (Array.Find(switches, one => one.Name == args[i]) is not { Name: { } name } known)
            {
                options.Game.Add(args[i]);
                continue;
            }
            var value = known.Value == "" ? "" : ++i < args.Length ? args[i] : throw new FormatException($"{name} needs {known.Value}");
            if (!known.Take(options, value)) throw new FormatException($"{name} needs {known.Value}, not \"{value}\"");
        }
        return options;
    }

    /// <summary>Those that stand between these letters; none if one is no number, or less than nothing.</summary>
    static float[] Numbers(string text, params ReadOnlySpan<char> between)
    {
        var parts = text.Split([.. between]);
        var numbers = parts.Select(static part => float.TryParse(part, CultureInfo.InvariantCulture, out var number) ? number : -1).ToArray();
        return numbers.Length == between.Length + 1 && Array.TrueForAll(numbers, static number => number >= 0) ? numbers : [];
    }
}

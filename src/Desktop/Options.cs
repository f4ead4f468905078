using System.Globalization;

namespace Lanternhold.Desktop;

/// <summary>What was asked for on the command line. Switches that the window doesn't know are the game's.</summary>
sealed record Options
{
    public static readonly string Help = $"""
        ./play [--scene NAME] [--size WxH] [--shot FILE [--after SECONDS]] [--figures] [switches of the game]
          --scene NAME      opens that scene at once
          --size WxH        size of the window in pixels
          --shot FILE       saves what the window shows as PNG and ends; game time is as quick as the machine allows
          --after SECONDS   game time before that picture is taken; 2 by default
          --frames N@S      saves N pictures instead, each S seconds after the one before: FILE-01.png and so on
          --click X,Y@T     clicks there after T seconds of game time; may be given several times
          --figures         prints on leaving how fast the picture was drawn
        Switches of the game:
        {string.Join('\n', Launch.Switches.Select(static one => $"  {$"{one.Name} {one.Value}",-17} {one.Help}"))}
        The variable LANTERNHOLD_HOME names the folder for saves, settings, cache and log.
        """;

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
            string Value() => i + 1 < args.Length ? args[++i] : throw new FormatException($"{args[i]} needs a value");
            float[] Numbers(string form, params char[] between)
            {
                var (name, parts) = (args[i], Value().Split(between));
                var numbers = parts.Select(p => float.TryParse(p, CultureInfo.InvariantCulture, out var n) && n >= 0 ? n : -1).ToArray();
                return numbers.Length == between.Length + 1 && !numbers.Contains(-1) ? numbers : throw new FormatException($"{name} needs {form}, not \"{args[i]}\"");
            }
            switch (args[i])
            {
                case "--scene": options.Scene = Value(); break;
                case "--size": options.Size = Numbers("a size such as 1080x1920", 'x') is [>= 100 and <= 8192 and var width, >= 100 and <= 8192 and var height]
                    ? ((int)width, (int)height) : throw new FormatException("The window can have from 100 to 8192 pixels each way"); break;
                case "--shot": options.Shot = Path.GetFullPath(Value()); break;
                case "--after": options.After = Numbers("seconds")[0]; break;
                case "--frames": options.Frames = Numbers("a number and seconds such as 16@0.2", '@') is [>= 1 and <= 1000 and var count, var gap]
                    ? ((int)count, gap) : throw new FormatException("From 1 to 1000 pictures can be taken in a row"); break;
                case "--click": options.Clicks.Add(Numbers("a place and a time such as 540,960@2", ',', '@') is var n ? (new(n[0], n[1]), n[2]) : default); break;
                case "--figures": options.Figures = true; break;
                default: options.Game.Add(args[i]); break;
            }
        }
        return options;
    }
}

using System.Text.RegularExpressions;

namespace Lanternhold.Tests;

/// <summary>A copy of the game's content in which somebody made a mistake, and the question whether the game can still be played.</summary>
sealed class DamagedContent : ContentCopy
{
    static readonly (string Name, Func<string, Random, string> Do)[] mishaps =
    [
        ("a line is gone", (text, dice) => Lines(text, dice, (lines, at) => lines.RemoveAt(at))),
        ("a line is there twice", (text, dice) => Lines(text, dice, (lines, at) => lines.Insert(at, lines[at]))),
        ("the end is gone", (text, dice) => text[..dice.Next(text.Length + 1)]),
        ("a letter is gone", (text, dice) => dice.Next(text.Length) is var at && text != "" ? text.Remove(at, 1) : text),
        ("a number is a word", (text, dice) => One(text, dice, @"\b\d+(\.\d+)?\b", "many")),
        ("a number is huge", (text, dice) => One(text, dice, @"\b\d+(\.\d+)?\b", "99999999999")),
        ("a number is negative", (text, dice) => One(text, dice, @"\b\d+(\.\d+)?\b", "-1")),
        ("a text is another", (text, dice) => One(text, dice, "\"[^\"]+\"", "\"nonsense\"")),
        ("a text is empty", (text, dice) => One(text, dice, "\"[^\"]+\"", "\"\"")),
        ("a list is null", (text, dice) => One(text, dice, @"\[[^\[\]]*\]", "null")),
        ("a record is null", (text, dice) => One(text, dice, @"\{[^{}]*\}", "null")),
        ("all is empty", (_, _) => ""),
    ];

    readonly List<string> files;

    public DamagedContent() =>
        files = [.. Directory.EnumerateFiles(Root, "*", SearchOption.AllDirectories).Where(file => Path.GetExtension(file) is ".json" or ".xml" or ".csv").Order(StringComparer.Ordinal)];

    /// <summary>Many mishaps, one after the other; prints those after which nobody could play.</summary>
    public static void Run(int first, int count)
    {
        using var content = new DamagedContent();
        var lost = 0;
        for (var seed = first; seed < first + count; seed++)
            if (content.Try(seed) is { } fault) { lost++; Console.WriteLine($"{seed}: {fault}"); }
        Console.WriteLine($"{lost} of {count}");
    }

    /// <summary>What could no longer be done after the mishap of that number; null when the game went on.</summary>
    public string? Try(int seed)
    {
        var dice = new Random(seed);
        var file = files[dice.Next(files.Count)];
        var (name, mishap) = mishaps[dice.Next(mishaps.Length)];
        return Try(Path.GetRelativePath(Root, file), name, text => mishap(text, dice));
    }

    public string? Try(string path, string name, Func<string, string> mishap)
    {
        var file = Path.Combine(Root, path);
        var whole = File.ReadAllText(file);
        File.WriteAllText(file, mishap(whole));
        var errors = new List<string>();
        void Hear(LogLevel level, string text) { if (level == LogLevel.Error) errors.Add(text); }
        Log.Written += Hear;
        try
        {
            Assets.Root = Root;
            return Play() is { } lost ? $"{path}, {name}: {lost}\n    {string.Join("\n    ", errors.Take(4)).Split("\n   at ")[0]}" : null;
        }
        catch (Exception cause) { return $"{path}, {name}: {cause.GetType().Name}: {cause.Message} {cause.StackTrace?.Split('\n')[0]}"; }
        finally
        {
            Log.Written -= Hear;
            File.WriteAllText(file, whole);
        }
    }

    /// <summary>Home, a day, a night and the next morning.</summary>
    static string? Play()
    {
        Host.Start();
        DataPlayer.InitNew();
        AppScenes.Register();
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(1);
        if (!SceneConstant.IsInHomeScene || UILoader.TopScreen == null) return "no home";
        Town.Open(new CampaignInterface(101001));
        Host.Run(1);
        if (BattleManager.mainHero == null) return "no hero";
        if (BuildingService.Keep is not { } castle) return "no castle";
        castle.logic.UpgradeSuccess(0);
        Host.Run(.2f);
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
        for (var steps = 0; !BattleManager.IsNight && steps < 600; steps++) Host.Step();
        if (!BattleManager.IsNight) return "no night";
        for (var second = 0; BattleManager.IsNight && second < 90; second++)
        {
            Host.Run(1);
            foreach (var enemy in BattleManager.enemyList.ToArray()) enemy.HealthChange(-float.MaxValue);
        }
        return BattleManager.IsNight ? "no morning" : null;
    }

    static string Lines(string text, Random dice, Action<List<string>, int> change)
    {
        var lines = text.Split('\n').ToList();
        change(lines, dice.Next(lines.Count));
        return string.Join('\n', lines);
    }

    static string One(string text, Random dice, string pattern, string other) =>
        Regex.Matches(text, pattern) is { Count: > 0 } found && found[dice.Next(found.Count)] is var one ? text.Remove(one.Index, one.Length).Insert(one.Index, other) : text;
}

/*
 * Shows the newest log lines: Show makes or destroys the single console, Hear queues what
 * Log.Written brings, and OnFrame alone writes the text, so a logging thread touches only the
 * queue.
 */
using System.Collections.Concurrent;

namespace Lanternhold;

/// <summary>The last lines of the log, over all else.</summary>
public sealed class LogConsole : Component
{
    const int most = 16, longest = 140;

    static LogConsole? shown;

    /// <summary>Lines can come from any thread.</summary>
    readonly ConcurrentQueue<string> lines = new();

    [Field(Required = true)] public Text text = null!;

    static LogConsole() => Host.AtEnd(static () => shown = null);

    public static void Show(bool isOn)
    {
        // Asking for the present state does nothing. Past this line, "off" means that shown
        // exists.
        if (isOn == shown.Exists()) return;
        if (!isOn) { shown!.Object.Destroy(); return; }
        shown = Assets.Load<Template>("Prefabs/workshop_log")!.Create<LogConsole>();
        Scenes.Keep(shown.Object);
    }

    public override void OnCreate() => Log.Written += Hear;
    /// <summary>
    /// Otherwise the event would go on calling a destroyed console.
    /// </summary>
    public override void OnDestroy() => Log.Written -= Hear;

    void Hear(LogLevel level, string line)
    {
        lines.Enqueue($"{level}: {(line.Length > longest ? line[..longest] + "..." : line)}");
        while (lines.Count > most) lines.TryDequeue(out _);
    }

    public override void OnFrame() => text.text = lines.IsEmpty ? "The log, from now on" : string.Join('\n', lines);
}

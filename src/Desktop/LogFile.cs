using System.Globalization;

namespace Lanternhold.Desktop;

/// <summary>Writes the log of the run to a file, and its warnings and errors to the console too. The log of the run before is kept beside it.</summary>
sealed class LogFile : IDisposable
{
    readonly StreamWriter file;
    readonly Lock gate = new();

    public string Path { get; } = System.IO.Path.Combine(Home.Log, "lanternhold.log");

    public LogFile()
    {
        if (File.Exists(Path)) File.Move(Path, Path + ".old", overwrite: true);
        file = new StreamWriter(new FileStream(Path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete)) { AutoFlush = true };
        Log.Written += Write;
    }

    void Write(LogLevel level, string text)
    {
        lock (gate)
        {
            try { file.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss.fff} {level}: {text}")); }
            // a full disk costs lines of the log, never the game
            catch (IOException cause) { Console.Error.WriteLine($"The log misses a line: {cause.Message}"); }
            if (level != LogLevel.Info) Console.Error.WriteLine(text.Split('\n')[0]);
        }
    }

    public void Dispose()
    {
        Log.Written -= Write;
        try { file.Dispose(); }
        catch (IOException cause) { Console.Error.WriteLine($"The log misses its end: {cause.Message}"); }
    }
}

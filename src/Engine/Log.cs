namespace Lanternhold.Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>The log of a run. The window writes it to a file and the console; tests read it.</summary>
public static class Log
{
    public static event Action<LogLevel, string>? Written;

    public static void Info(string text) => Write(LogLevel.Info, text);
    public static void Warn(string text) => Write(LogLevel.Warning, text);
    public static void Error(string text) => Write(LogLevel.Error, text);

    /// <summary>A failure that ended one flow, hook or listener; <paramref name="where"/> names it.</summary>
    public static void Error(string where, Exception cause) => Write(LogLevel.Error, $"{where}: {cause}");

    static void Write(LogLevel level, string text) => Written?.Invoke(level, text);
}

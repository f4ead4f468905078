namespace Lanternhold.Engine;

/// <summary>What was copied. The window ties it to that of the system; without one it is the game's own.</summary>
public static class Clipboard
{
    static string own = "";

    public static Func<string> Read { get; set; } = () => own;
    public static Action<string> Write { get; set; } = text => own = text;
}

namespace Lanternhold;

/// <summary>What core and data have to tell the player. They know no windows: the game says at its start who shows it.</summary>
public static class Notice
{
    /// <summary>Tells something in passing.</summary>
    public static Action<string> Tell { get; internal set; } = Log.Info;

    /// <summary>Tells that there is too little of a currency, and where it comes from.</summary>
    public static Action<MoneyType, string> Lack { get; internal set; } = static (_, words) => Tell(words);

    /// <summary>Opens a window by its <see cref="ModalKey"/>, with what it shows.</summary>
    public static Action<string, object?> Open { get; internal set; } = (window, _) => Log.Info($"Nobody opens {window}");
}

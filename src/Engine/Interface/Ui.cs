namespace Lanternhold.Engine;

/// <summary>The interface as a whole: its scale, and whether it takes input.</summary>
public static class Ui
{
    /// <summary>Takes no input, neither do world and keys, until it is switched on again. Calls do not nest.</summary>
    public static void TurnOff() { }
    public static void TurnOn() { }
}

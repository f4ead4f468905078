namespace Lanternhold.Tests;

/// <summary>What tests run in a process of its own, so that they can end it.</summary>
static class Program
{
    static void Main(string[] task)
    {
        if (task is ["save", var folder]) PreferencesTests.SaveForEver(folder);
        else if (task is ["trade", var save]) FullPlayer.TradeForEver(save);
        else Console.Error.WriteLine("Run the tests with ./test or dotnet test");
    }
}

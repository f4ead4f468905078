namespace Lanternhold.Tests;

/// <summary>What tests run in a process of its own, so that they can end it.</summary>
static class Program
{
    static void Main(string[] task)
    {
        if (task is ["save", var folder]) PreferencesTests.SaveForEver(folder);
        else if (task is ["trade", var save]) FullPlayer.TradeForEver(save);
        else if (task is ["damaged saves", var saves, ..]) DamagedSave.Run(int.Parse(saves), int.Parse(task.ElementAtOrDefault(2) ?? "1"));
        else if (task is ["battle", var seed]) Replay.Tell(Replay.Play(ulong.Parse(seed)));
        else if (task is ["battle", var whole, var dice]) Replay.Tell(Replay.Campaign(int.Parse(whole), ulong.Parse(dice)));
        else if (task is ["earn", var player, var server]) Books.Earn(player, server);
        else if (task is ["books", ..]) Console.WriteLine(Books.Compare(int.Parse(task.ElementAtOrDefault(1) ?? "120")).GetAwaiter().GetResult() is { Length: > 0 } wrong ? wrong : "All books agree");
        else if (task is ["restless", ..]) RestlessPlayer.Run(int.Parse(task.ElementAtOrDefault(1) ?? "10"), int.Parse(task.ElementAtOrDefault(2) ?? "1"));
        else if (task is ["content"]) CheckContent();
        else if (task is ["damage", var first, var count]) DamagedContent.Run(int.Parse(first), int.Parse(count));
        else Console.Error.WriteLine("Run the tests with ./test or dotnet test");
    }

    /// <summary>
    /// What is wrong in "assets", as the tests say it, but within seconds. Then the texts that other languages still lack: no fault, but somebody
    /// should write them.
    /// </summary>
    static void CheckContent()
    {
        List<string> mistakes = [.. ContentTests.Mistakes(), .. GraphicsCheck.All()];
        foreach (var mistake in mistakes) Console.WriteLine(mistake);
        if (mistakes.Count > 0) Environment.ExitCode = 1;
        foreach (var language in ContentCheck.Untranslated().GroupBy(text => text.Language))
            Console.WriteLine($"{language.Count()} texts are missing in {language.Key}: {string.Join(", ", language.Select(text => $"{text.Table}/{text.Key}"))}");
    }
}

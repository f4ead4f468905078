namespace Lanternhold.Tools;

/// <summary>
/// Leaves the save of somebody for whom a battle waits at home: a person can try what small players have measured.
/// <code>dotnet run --project tools/balance -c Release -- save FOLDER STAGE TO [mornings] [player]</code>
/// So many mornings are left of it. With a number such as 11 it is the camp in that row of this season's Long Walk; with 0 mornings he stands before it.
/// The folder is that of <see cref="Days"/>; with <c>LANTERNHOLD_HOME=TO ./play</c> one plays on.
/// </summary>
static class Saves
{
    public static void Run(string folder, int stage, string to, int mornings, string player)
    {
        void Keep()
        {
            Host.Run(2);
            // the file is written meanwhile, and time here runs ahead of it
            for (var saved = Preferences.Saved(); !saved.IsCompleted; Thread.Sleep(1)) Host.Step();
            var saves = Directory.CreateDirectory(Path.Combine(to, "saves")).FullName;
            File.Copy(Path.Combine(Preferences.Folder!, "preferences.json"), Path.Combine(saves, "preferences.json"), overwrite: true);
        }
        if (stage < 100 && mornings == 0)
        {
            Host.Start();
            Stand(Days.Place(folder, 104002), stage);
            Keep();
            Host.End();
        }
        else if (stage < 100)
        {
            SmallPlayer.ends = () => ModeService.CurrentWave >= ModeService.GetMaxWave() - mornings;
            var battle = PlayRow(folder, stage, player, after: _ => Keep());
            Console.WriteLine($"row {stage}: {battle.Nights.Count} nights fought {battle.Fault}");
        }
        else
        {
            SmallPlayer.ends = () => ModeService.CurrentWave >= ModeService.GetMaxWave() - mornings;
            var battle = SmallPlayer.Play(stage, Strength.Person(player), before: () => Owned.Borrow(Days.Place(folder, stage)), after: _ => Keep());
            Console.WriteLine($"{Table.Name(stage)}: {battle.Nights.Count} nights fought {battle.Fault}");
        }
    }

    /// <summary>The camp in that row of this season's Long Walk.</summary>
    public static Played PlayRow(string folder, int row, string player, ulong seed = 1, Action<bool>? after = null) =>
        SmallPlayer.Play(row, Strength.Person(player), seed, before: () => Select(Stand(Days.Place(folder, 104002), row), row), after: after, mode: static () => new AdventureModeInterface());

    /// <summary>He has walked there, always by the first way that led on; the place in the row before is told.</summary>
    static int Stand(string save, int row)
    {
        Owned.Borrow(save);
        Home.Open(DateTime.UtcNow);
        AdventureService.GetAdventureData().Forget();
        Host.Run(2);
        var slot = 0;
        for (var before = 2; before < row; before++)
        {
            slot = Enumerable.Range(0, 9).First(next => AdventureService.HasWay(before - 1, slot, next));
            AdventureService.SetPassNode(slot: slot);
        }
        Console.WriteLine($"row {AdventureService.GetHighestNode()} of the season until {AdventureService.TimeLeft / 86400} days from now");
        return slot;
    }

    static void Select(int slot, int row) => AdventureService.Select(row, Enumerable.Range(0, 9).First(next => AdventureService.HasWay(row - 1, slot, next)));
}

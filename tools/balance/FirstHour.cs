namespace Lanternhold.Tools;

/// <summary>
/// The first hour, battle by battle: the gold that a win brings and that errands, gifts and rent bring after it, and what the player finds open then.
/// <code>dotnet run --project tools/balance -c Release -- hour [folder] [seed] [whose manner] [minutes]</code>
/// In the folder, which must be a new one, stays what he owned when he came to each stage.
/// </summary>
static class FirstHour
{
    /// <summary>Seconds of a visit at home, of a day of a battle, and of the way into it.</summary>
    const float homeTime = 60, dayTime = 20, wayTime = 25;

    public static void Run(string folder, int seed, string player, int minutes)
    {
        if (folder == "") folder = Directory.CreateTempSubdirectory("hour").FullName;
        var save = Directory.CreateDirectory(Path.Combine(folder, "now")).FullName;
        var own = Strength.Person(player);
        var (played, battles, stage, earned, fought, taken) = (0d, 0, 0, 0f, 0f, 0f);
        var (open, lost) = (new HashSet<FeatureType>(), new Dictionary<int, int>());
        Console.WriteLine("| minute | battle | it paid | taken at home | open since then |\n|---|---|---|---|---|");
        for (var battle = "before the first"; played < minutes * 60;)
        {
            Home.Taken = 0;
            Home.Visit(save, own.Manner, homeTime, played += homeTime, () =>
            {
                stage = Days.Next(lost);
                var news = EnumService.Values<FeatureType>().Where(feature => FeatureService.IsUnlockFeature(feature) && open.Add(feature)).ToList();
                var paid = Home.Earned - earned - Home.Taken;
                Console.WriteLine($"| {played / 60:0} | {battle} | {paid:0} | {Home.Taken:0} | {string.Join(", ", news)} |");
                (earned, fought, taken) = (Home.Earned, fought + paid, taken + Home.Taken);
            });
            if (!Directory.Exists(Days.Place(folder, stage))) Days.Keep(save, Days.Place(folder, stage));
            var told = Home.Fight(save, stage, own, (ulong)(seed * 1000 + ++battles));
            if (!told.Won) lost[stage] = lost.GetValueOrDefault(stage) + 1;
            battle = $"{Table.Name(stage)} {(told.Won ? "won" : "lost")}";
            var time = wayTime + told.Nights.Sum(static night => night.Seconds + dayTime);
            played += time;
            Home.Clock += time;
        }
        Console.WriteLine($"\nBattles paid {fought:0} gold, errands, gifts and rent {taken:0}.");
    }
}

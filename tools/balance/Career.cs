namespace Lanternhold.Tools;

/// <summary>
/// A new player on his way through the campaign: he fights, spends what it pays on research and on the hero, and tries again.
/// <code>dotnet run --project tools/balance -c Release -- career [last stage] [seed] [whose manner]</code>
/// A line for each stage that he wins for the first time.
/// </summary>
static class Career
{
    /// <summary>A battle, the oil for one where he has won before, and how long he looks around at home.</summary>
    const double battleTime = 360, oilTime = 1800;
    const float homeTime = 120;
    const int mostBattles = 600;

    public static void Run(int last, int seed, string player)
    {
        var own = Strength.Fresh with { Name = "career", Manner = Strength.Named(player).Manner, Steps = Strength.Named(player).Steps };
        var folder = Directory.CreateTempSubdirectory("career").FullName;
        Console.WriteLine("| stage | battles, lost | day | research | hero: weapon, artifact, mount, coat | gold |\n|---|---|---|---|---|---|");
        var (stage, battles, lost, tries, spent) = (101001, 0, 0, 0, 0);
        var won = 0;
        while (battles < mostBattles)
        {
            // beaten twice in a row, he earns a little where he is sure to win
            var (chosen, isNew) = tries >= 2 && won > 0 && spent < 4 ? (won, false) : (stage, true);
            var isWon = Home.Fight(folder, chosen, own, (ulong)(seed * mostBattles + ++battles)).Won;
            Home.Clock += isNew ? battleTime : oilTime;
            var (line, next) = ("", stage);
            Home.Visit(folder, own.Manner, homeTime, look: () => (next, line) = (WorldMapService.GetNextStage(stage), Tell()));
            if (!isNew) spent++;
            else if (isWon)
            {
                Console.WriteLine($"| {Name(stage)} | {battles}, {lost} | {Home.Clock / 86400:0.0} | {line} |");
                (won, tries, spent) = (stage, 0, 0);
                if (stage == last) break;
                stage = next;
            }
            else (tries, lost, spent) = (tries + 1, lost + 1, 0);
        }
        Directory.Delete(folder, recursive: true);
    }

    static string Name(int stage) => $"{stage / 1000 % 100}-{stage % 1000}";

    static string Tell()
    {
        var steps = BuildingResearchTreeService.Upgrade.Finished.Count();
        var hero = string.Join(", ", ItemService.GetAllEquips().Select(item => ItemService.Level(item) + 1));
        return $"{steps} steps, {BuildingResearchTreeService.Unlock.Finished.Count()} opened | {hero} | {MoneyService.GetMoney(MoneyType.Gold).number:0}";
    }
}

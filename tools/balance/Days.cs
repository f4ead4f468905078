namespace Lanternhold.Tools;

/// <summary>
/// Somebody who plays twenty minutes a day, from his first day on: what he has won, drawn, grown and owns; then how each stage went: what the worst night left of the castle, or how many battles it took.
/// <code>dotnet run --project tools/balance -c Release -- days [days] [seed] [whose manner] [folder]</code>
/// In a folder that has such a life it goes on. There stays what he owned when he came to each stage, with which <see cref="Owned"/> fights, and after each day.
/// </summary>
static class Days
{
    /// <summary>A day of play; the hour at which it begins; a day of a battle, and the way into it; a visit at home.</summary>
    const double playTime = 1200, evening = 64800, dayTime = 20, wayTime = 25;
    const float homeTime = 60;
    static readonly int[] marks = [1, 3, 7, 14, 30, 60];

    public static void Run(int days, int seed, string player, string folder)
    {
        if (folder == "") folder = Directory.CreateTempSubdirectory("days").FullName;
        var save = Directory.CreateDirectory(Path.Combine(folder, "now")).FullName;
        var own = Strength.Person(player) with { Name = "days" };
        Console.WriteLine("| day | won | battles, lost | research | worn: rarity, level | items | draws: items, cards, helpers | cards / stars | helpers / levels, beside him | gold | Glowstones |\n|---|---|---|---|---|---|---|---|---|---|---|");
        var (battles, lost) = (0, 0);
        var stages = new Dictionary<int, (int Tries, float Keep)>();
        var weeks = new List<Dictionary<string, (double Worth, double Gold)>>();
        var lived = Directory.GetDirectories(folder, "day*").Length;
        for (var day = lived + 1; day <= lived + days; day++)
        {
            if ((day - lived) % 7 == 1) weeks.Add(new(Home.Income));
            Home.Clock = (day - 1) * 86400d + evening;
            var (played, defeats, stage, line) = (0d, new Dictionary<int, int>(), 0, "");
            void Visit()
            {
                Home.Visit(save, own.Manner, homeTime, played += homeTime, () => (stage, line) = (Next(defeats), Tell()));
                if (!Directory.Exists(Place(folder, stage))) Keep(save, Place(folder, stage));
            }
            for (Visit(); played < playTime; Visit())
            {
                var battle = Home.Fight(save, stage, own, (ulong)(seed * 1000 + ++battles));
                var time = wayTime + battle.Nights.Sum(night => night.Seconds + dayTime);
                played += time;
                Home.Clock += time;
                Console.Error.WriteLine($"day {day}: {stage} {(battle.Won ? $"won, {battle.Keep * 100:0} %" : $"lost in night {battle.Nights.LastOrDefault()?.Number}")}, after {time:0} s {battle.Fault}");
                if (stages.GetValueOrDefault(stage) is var (tries, keep) && keep == 0) stages[stage] = (tries + 1, battle.Won ? battle.Keep : 0);
                if (battle.Won) continue;
                defeats[stage] = defeats.GetValueOrDefault(stage) + 1;
                lost++;
            }
            Keep(save, Path.Combine(folder, $"day{day}"));
            if (marks.Contains(day) || day == lived + days) Console.WriteLine($"| {day} | {line.Replace("BATTLES", $"{battles}, {lost}")} |");
        }
        weeks.Add(Home.Income);
        Console.WriteLine($"\nWhat a week brings, in Glowstones, without free draws, and the gold in it:\n| week | {string.Join(" | ", Home.Income.Keys)} |\n|---|{string.Concat(Home.Income.Select(static _ => "---|"))}");
        for (var week = 1; week <= days / 7; week++) Console.WriteLine($"| {week} | {string.Join(" | ", Home.Income.Keys.Select(from => (Now: weeks[week].GetValueOrDefault(from), Before: weeks[week - 1].GetValueOrDefault(from))).Select(static sum => $"{sum.Now.Worth - sum.Before.Worth:0}, {sum.Now.Gold - sum.Before.Gold:0}"))} |");
        Console.WriteLine("\n| stage | Easy | Hard | Nightmare |\n|---|---|---|---|");
        foreach (var stage in Balance.Stages("easy")) Console.WriteLine($"| {Table.Name(stage)} | {string.Join(" | ", new[] { stage, stage * 10 + 1, stage * 10 + 2 }.Select(Told))} |");

        string Told(int stage) => stages.GetValueOrDefault(stage) switch { (1, var keep and > 0) => $"{keep * 100:0} %", (var tries, > 0) => $"{tries} tries", (0, _) => "", _ => "not won" };
    }

    /// <summary>The first that he has not won, the easiest first; one that has beaten him twice today waits for tomorrow.</summary>
    internal static int Next(Dictionary<int, int> defeats)
    {
        var open = new[] { Difficulty.Easy, Difficulty.Hard, Difficulty.Nightmare }
            .Select(difficulty => WorldMapService.GetStageIdList(difficulty, isCheckLimit: true).Find(stage => !WorldMapService.IsPassed(stage)))
            .Where(stage => stage > 0 && WorldMapService.GetRequiredStage(WorldMapService.StageDifficultyOriginId(stage), WorldMapService.GetDifficulty(stage)) == 0).ToList();
        return open.Find(stage => defeats.GetValueOrDefault(stage) < 2) is > 0 and var next ? next : Math.Max(WorldMapService.firstStage, WorldMapService.GetStageMaxReached());
    }

    static string Tell()
    {
        string Won(Difficulty difficulty) => WorldMapService.GetStageIdList(difficulty, isCheckLimit: true).FindLast(WorldMapService.IsPassed) is > 0 and var stage
            ? (difficulty == Difficulty.Easy ? "" : $", {difficulty} ") + WorldMapService.GetFullLocalizeWithoutDiff(stage) : "";
        var items = ItemService.GetAllItem();
        var pets = PetService.GetAllPets();
        return $"{Won(Difficulty.Easy)}{Won(Difficulty.Hard)}{Won(Difficulty.Nightmare)} | BATTLES | {BuildingResearchTreeService.CountFinished()} | "
            + string.Join(", ", ItemService.GetAllEquips().Select(item => $"{(Rarity)item.rarity} {ItemService.Level(item) + 1}"))
            + $" | {items.Select(item => item.id).Distinct().Count()} | {Player.Get<PlayerGacha>().AllCount}, {Player.Get<PlayerGachaCard>().AllCount}, {Player.Get<PlayerGachaPet>().AllCount}"
            + $" | {CardService.GetAllItem().Count} / {CardService.GetAllItem().Sum(card => card.star)} | {pets.Count} / {pets.Sum(pet => pet.level)}, {string.Join(", ", PetService.GetAllPetInBattle().Select(pet => $"{pet.rarity} {pet.level}"))}"
            + $" | {MoneyService.GetMoney(MoneyType.Gold).number:0} | {MoneyService.GetMoney(MoneyType.Gem).number:0}";
    }

    /// <summary>Where it stays what he owned when he came to a stage.</summary>
    public static string Place(string folder, int stage) => Path.Combine(folder, $"{stage}");

    internal static void Keep(string save, string place)
    {
        Directory.CreateDirectory(place);
        foreach (var file in Directory.GetFiles(save)) File.Copy(file, Path.Combine(place, Path.GetFileName(file)), overwrite: true);
    }
}

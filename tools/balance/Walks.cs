using System.Text.Json;

namespace Lanternhold.Tools;

/// <summary>
/// Whole seasons of the Long Walk, with all that somebody owned when he came to a stage of the campaign. Each walker takes ways of his own, but not to the
/// hardest camps, lights a candle, and fights each camp until it is won. With a ! behind his manner he goes wherever it is hardest.
/// <code>dotnet run --project tools/balance -c Release -- walk FOLDER [stage] [walks] [whose manner] [first row] [cards]</code>
/// The folder is that of <see cref="Days"/>. Of the rows before the first one he has taken his stations, and fights none. The cards are those of the last mornings of each camp, as for <see cref="Newcomers.answers"/>.
/// </summary>
static class Walks
{
    const int patience = 4;

    sealed record Camp(int Row, int Stage, int Tries, int Curses, float Keep, List<Night> Nights, string Told, string Fault);

    public static void Run(string folder, int stage, int walks, string player, int first, string cards)
    {
        var roads = Balance.Each([.. Enumerable.Range(1, walks)], seed => Balance.Ask("walk one", folder, $"{stage}", $"{seed}", player, $"{first}", cards).Select(line => JsonSerializer.Deserialize<Camp>(line)!).ToList()).ToList();
        var camps = roads.SelectMany(road => road).ToList();
        Console.WriteLine($"{player}, who came to {Table.Name(stage)}: {roads.Count(road => road.All(camp => camp.Tries == 1))} of {walks} walks without a defeat; {camps.Average(camp => camp.Tries):0.0} tries for a camp");
        Tell("stage", static camp => camp.Stage);
        Tell("row", static camp => camp.Row);
        Console.WriteLine("| camp, night | guests | silver that morning | seconds | light lost, to thieves, within ten seconds at most | buildings that fell | what stars are given for |\n|---|---|---|---|---|---|---|");
        foreach (var same in camps.SelectMany(static camp => camp.Nights.Select(night => (camp.Stage, Night: night))).GroupBy(static one => (one.Stage, one.Night.Number)).OrderBy(static same => same.Key))
            Console.WriteLine($"| {same.Key.Stage}, {same.Key.Number} | {same.Average(static one => one.Night.Enemies):0} | {same.Average(static one => one.Night.Day.Silver):0} | {same.Average(static one => one.Night.Seconds):0} | {same.Average(static one => one.Night.Lost) * 100:0}, {same.Average(static one => one.Night.Thieves) * 100:0}, {same.Max(static one => one.Night.Steepest) * 100:0} % | {same.Average(static one => one.Night.Fallen):0.0} | {same.Average(static one => one.Night.Left) * 100:0} % |");
        if (cards != "0") foreach (var camp in camps) Console.WriteLine($"{camp.Stage}: {camp.Told}");
        foreach (var fault in camps.Select(camp => camp.Fault).Where(fault => fault != "").Distinct()) Console.WriteLine(fault);

        void Tell(string name, Func<Camp, int> of)
        {
            Console.WriteLine($"| {name} | camps | first try won | what was left of the keep |\n|---|---|---|---|");
            foreach (var same in camps.GroupBy(of).OrderBy(static same => same.Key))
                Console.WriteLine($"| {same.Key} | {same.Count()} | {same.Average(static camp => camp.Tries == 1 ? 100 : 0):0} % | {same.Average(static camp => camp.Keep) * 100:0} % |");
        }
    }

    /// <summary>One walk; a line for each of its battles.</summary>
    public static void Walk(string folder, int stage, int seed, string player, int first, string cards)
    {
        Newcomers.answers = cards.Split('+');
        var isBold = player.EndsWith('!');
        var own = Strength.Person(player.TrimEnd('!')) with { Name = "walks" };
        var (choice, taken, rows) = (new Random(seed), new List<int> { 0 }, Rows());
        for (var row = 2; row < rows.Count; row++)
        {
            var open = At(() => rows[row].details.Where(one => AdventureService.HasWay(row - 1, taken[^1], one.slot)).ToList());
            var slot = isBold ? open.MaxBy(Hardness)!.slot : choice.GetItems([.. open.Where(one => Hardness(one) < 2)], 1)[0].slot;
            if (row >= first && rows[row].details[slot].slotType == AdventureSlotTypes.Battle)
            {
                var (tries, won, battle, told) = (0, false, (Played?)null, "");
                while (!won && tries < patience)
                {
                    battle = SmallPlayer.Play(stage, own, (ulong)(seed * 1000 + row * 10 + ++tries), before: () => Stand(row, slot), after: _ => told = Newcomers.Told, mode: static () => new AdventureModeInterface());
                    won = battle.Won;
                }
                Console.WriteLine(JsonSerializer.Serialize(new Camp(row, At(() => { Stand(row, slot); return AdventureService.GetStageId(); }), won ? tries : patience + 1, rows[row].details[slot].typeValues[2], battle!.Keep, battle.Nights, told, battle.Fault)));
            }
            taken.Add(slot);
        }

        static int Hardness(AdventureSlotDetail one) => one.slotType == AdventureSlotTypes.Battle ? one.typeValues[3] : 0;

        void Stand(int row, int slot)
        {
            Owned.Borrow(Days.Place(folder, stage));
            var walk = Player.Change<PlayerAdventureMode>();
            walk.Season = new() { randomSeed = seed * 37, battleTemplate = seed % 2 + 1, shrineTemplate = seed % 7 + 1 };
            for (var before = 1; before < row; before++) AdventureService.SetPassNode(slot: taken[before - 1]);
            if (row > 4) AdventureService.AddShrine(AdventureService.GetShrineId(0));
            AdventureService.Select(row, slot);
        }
    }

    static List<AdventureProgressModel> Rows() => At(() => AdventureService.GetAllNodes().Prepend(new()).ToList());

    /// <summary>Between two battles no run is on.</summary>
    static T At<T>(Func<T> ask)
    {
        Host.Start();
        try { return ask(); }
        finally { Host.End(); }
    }
}

using System.Text.Json;

namespace Lanternhold.Tools;

/// <summary>
/// Which opening suits a stage: the same player buys houses, towers, halls, gates, the keep, or what tonight's guests dread before anything else in his first three days.
/// <code>dotnet run --project tools/balance -c Release -- openings [stages] [seeds] [player] [folder]</code>
/// With the folder of <see cref="Days"/> he has what somebody owned when he came there: then many a stage is kinder, and another opening the best.
/// </summary>
static class Openings
{
    /// <summary>So much health that the castle stands whatever comes: then all nights can be compared.</summary>
    const float lasting = 12;

    /// <summary>One kind of thing, or whatever somebody of tonight dreads.</summary>
    static readonly (string Name, Func<BuildingDataContainer, bool> Is)[] wishes =
        [.. new[] { UnitTag.Income, UnitTag.Tower, UnitTag.Barracks, UnitTag.Gate, UnitTag.Castle }.Select(Kind), ("faces", static one => Dreaded.By(one) != 0), (soup, static one => one.Is(UnitTag.Tower))];

    /// <summary>The third form of towers; all others take the first.</summary>
    const string soup = "towers with soup";

    static (string, Func<BuildingDataContainer, bool>) Kind(UnitTag kind) => ($"{kind}", one => one.Is(kind));

    /// <summary>He builds as on any other day.</summary>
    const string own = "own";

    /// <summary>What he spends all the silver of the last morning on, one after the other.</summary>
    static readonly UnitTag[] endings = [UnitTag.Tower, UnitTag.Barracks, UnitTag.Gate];

    public static void Run(string stages, int seeds, string player, string folder)
    {
        Console.WriteLine("What all nights together take from the castle, in its own health.");
        Console.WriteLine($"| stage | {string.Join(" | ", wishes.Select(static wish => wish.Name))} |\n|---|{string.Concat(wishes.Select(_ => "---|"))}");
        foreach (var line in Balance.Each(Balance.Stages(stages), stage => Balance.Ask("openings one", $"{stage}", player, $"{seeds}", folder)))
            Console.WriteLine(JsonSerializer.Deserialize<Line>(line[0])!.text);
    }

    internal sealed record Line(string text);

    /// <summary>The task of one process.</summary>
    public static void Play(int stage, string player, int seeds, string folder)
    {
        var strength = folder == "" ? Strength.Named(player) : Strength.Person(player);
        var cells = new List<string>();
        foreach (var (name, wish) in wishes)
        {
            (Builder.opening, Builder.forms) = (wish, name == soup ? static (_, form) => form.traitInfo.strait == Trait.HotOil : null);
            var battles = Enumerable.Range(1, seeds).Select(seed => SmallPlayer.Play(stage, strength, (ulong)seed, lasting, before: () => { if (folder != "") Owned.Borrow(Days.Place(folder, stage)); })).ToList();
            cells.Add($"{battles.Average(b => b.Nights.Sum(n => n.Lost)):0.00}");
        }
        Console.WriteLine(JsonSerializer.Serialize(new Line($"| {Table.Name(stage)} | {string.Join(" | ", cells)} |")));
    }

    /// <summary>
    /// The last night alone, with each of these cards, such as 230, or 230.3 for that of the third rarity, of somebody who spends his last morning on one kind of thing, with all that he owned when he came there. Only a boss, who takes a part of whatever the keep has, meets one that has what it has. A card such as 119-2 is that of somebody who keeps all the silver of his last two days, 119-2-Beacon of one who puts all of it into Beacon Towers, 119-0-own of one who builds as ever, 119-0-Tower-right of one whose towers and halls take the form that does the most to who comes; wrong, mixed or Ballista are others. With 123.2+119 the last two nights are played, with a card for each; before it stands what the first of them takes.
    /// <code>dotnet run --project tools/balance -c Release -- endings FOLDER [stages] [seeds] [player] [cards]</code>
    /// </summary>
    public static void RunEndings(string folder, string stages, int seeds, string player, string cards)
    {
        Console.WriteLine("What the last night takes from the castle, in its own health, and from what stars are given for, how many buildings fall, and of those that were foretold, how long it is, and how long its boss fights, how many the card puts to bed, how many were lost, in how many of them who took most, and what is told of the card afterwards.");
        Console.WriteLine($"| stage | {cards.Replace(",", " | ")} |\n|---|{string.Concat(cards.Split(',').Select(static _ => "---|"))}");
        foreach (var line in Balance.Each(Balance.Stages(stages).FindAll(static stage => stage < 1000000), stage => Balance.Ask("endings one", folder, $"{stage}", player, $"{seeds}", cards)))
            Console.WriteLine(JsonSerializer.Deserialize<Line>(line[0])!.text);
    }

    /// <summary>Those that can be had, from what does the least to tonight's guests to what does the most.</summary>
    static List<TraitInfoContainer> Forms(BuildingDataContainer building) =>
        [.. BuildingService.Choices(building).Where(form => !BuildingService.IsLocked(building, form)).OrderBy(form => MadeFor.Tonight(building, form.traitInfo))];

    /// <summary>The task of one process.</summary>
    public static void PlayEnding(string folder, int stage, string player, int seeds, string cards)
    {
        Host.Start();
        var last = WorldMapService.levelGamePlayCollection.Find(stage)!.dataRounds.Length - 1;
        Host.End();
        var cells = new List<string>();
        foreach (var card in cards.Split(','))
        {
            var words = card.Split('-');
            (Newcomers.answers, Builder.idle) = (words[0].Split('+'), words.Length > 1 ? int.Parse(words[1]) : 0);
            var from = last + 1 - Newcomers.answers.Length;
            Builder.forms = words.ElementAtOrDefault(3) switch
            {
                null => null, "mixed" => static (_, _) => true, "right" => static (building, form) => form.traitInfo == Forms(building)[^1].traitInfo, "wrong" => static (building, form) => form.traitInfo == Forms(building)[0].traitInfo,
                var name => (_, form) => $"{form.traitInfo.strait}" == name,
            };
            var (inBed, told) = (0f, new List<string>());
            var battles = Enumerable.Range(1, seeds).Select(seed =>
            {
                Builder.ending = words is [_, _, own, ..] ? null : words is [_, _, var kind, ..] ? Kind(Enum.Parse<UnitTag>(kind)).Item2 : Builder.idle > 0 ? null : Kind(endings[seed % endings.Length]).Item2;
                return SmallPlayer.Play(stage, Strength.Person(player), (ulong)seed, stage % 5 == 0 ? 1 : lasting, from, before: () => Owned.Borrow(Days.Place(folder, stage)), after: _ =>
                {
                    inBed += Scenes.Find<GoodChoice>()?.Card?.InBed ?? 0;
                    told.Add(Newcomers.Told);
                }).Nights;
            }).ToList();
            var nights = battles.ConvertAll(static battle => battle[^1]);
            cells.Add((from < last ? $"{battles.Average(battle => battle[Math.Min(from, battle.Count - 1)].Lost):0.00} and " : "") + Cell(nights, inBed / seeds) + $", told as {string.Join("; ", told)}");
        }
        Console.WriteLine(JsonSerializer.Serialize(new Line($"| {Table.Name(stage)} | {string.Join(" | ", cells)} |")));
    }

    /// <summary>What the last nights came to.</summary>
    static string Cell(List<Night> nights, float inBed)
    {
        var (boss, lost) = (Mean(static night => night.Boss), nights.Count(static night => night.Lost >= 1));
        var worst = nights.CountBy(static night => night.Worst).OrderByDescending(static one => one.Value).Take(2).Select(static one => $"{one.Value} {one.Key}");
        return $"{Mean(static night => night.Lost):0.00}, thieves {Mean(static night => night.Thieves):0.00} of {Mean(static night => night.Foretold):0.00} foretold, {1 - Mean(static night => night.Left):0.00}, "
            + $"{Mean(static night => night.Fallen):0.0}, {Mean(static night => night.Early):0.0} before the boss of {Mean(static night => night.Ruins):0.0} foretold, {Mean(static night => night.Seconds):0} s{(boss > 0 ? $", the boss {boss:0}" : "")}, "
            + $"the card {inBed:0}, he {Mean(static night => night.Hero):0%}{(lost > 0 ? $", {lost} lost" : "")}, {string.Join(" and ", worst)}";

        float Mean(Func<Night, float> what) => nights.Average(what);
    }
}

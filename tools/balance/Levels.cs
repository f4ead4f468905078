using System.Text.Json;

namespace Lanternhold.Tools;

/// <summary>
/// Finds the level of the enemies of Hard and Nightmare: somebody who rides well, with all that he owned when he came to the stage, shall win two of three first tries in Hard
/// and every other one in Nightmare. Bosses have a level of their own, by which they stand for half a minute; in Easy only they change. Who comes, and how many, stays as it is written.
/// <code>dotnet run --project tools/balance -c Release -- levels FOLDER [stages] [rounds] [whose manner]</code>
/// The folder is that of <see cref="Days"/>.
/// </summary>
static class Levels
{
    /// <summary>How much more the castle loses by one level more, as a logarithm; and what it shall lose.</summary>
    const float steep = .1f, wantedHard = -.4f, wantedNightmare = -.05f;

    /// <summary>So much health that the castle stands whatever comes: then it shows by how much a night was too hard.</summary>
    const float lasting = 12;

    const float bossStands = 30;
    const int battles = 3, firstSeed = 200;

    sealed record Found(int Stage, float Level, float Better, float Boss);

    /// <summary>The task of one process: prints what it found.</summary>
    public static void Find(string folder, int id, int rounds, string player)
    {
        Host.Start();
        var everybody = WorldMapService.GetWorldMapConfigWithStageId(id).dataRounds.SelectMany(wave => wave.enemies).ToLookup(entry => U.IsBoss(entry.enemyId));
        var easiest = WorldMapService.GetWorldMapConfigWithStageId(WorldMapService.StageDifficultyOriginId(id)).Level;
        Host.End();
        float level = everybody[false].First().enemyLevel, boss = everybody[true].FirstOrDefault()?.enemyLevel ?? 0;
        var (written, sum, weight) = (level, 0f, 0f);
        var own = Strength.Fresh with { Name = "levels", Manner = Strength.Named(player).Manner, Steps = Strength.Named(player).Steps };
        for (var round = 0; round < rounds; round++)
        {
            foreach (var entry in everybody[false]) entry.enemyLevel = (int)MathF.Round(level);
            foreach (var entry in everybody[true]) entry.enemyLevel = (int)MathF.Round(boss);
            var played = Enumerable.Range(firstSeed + round * battles, battles)
                .Select(seed => SmallPlayer.Play(id, own, (ulong)seed, lasting, before: () => Owned.Borrow(Days.Place(folder, id)))).ToList();
            var lost = played.ConvertAll(battle => battle.Nights.Max(night => night.Lost));
            var stood = played.Average(battle => battle.Nights[^1].Boss);
            Console.Error.WriteLine($"{id}: level {level:0} takes {string.Join(", ", lost.Select(share => $"{share:0.00}"))} in {played.Average(battle => battle.Nights[^1].Seconds):0} s"
                + (boss > 0 ? $", boss of {boss:0} {stood:0} s" : "") + string.Concat(played.Select(battle => battle.Fault).Where(fault => fault != "").Distinct()));
            // later rounds are nearer to what is looked for; a battle that went very well or very badly says only that
            sum += (round + 1) * (level + ((id % 10 == 1 ? wantedHard : wantedNightmare) - lost.Average(share => Math.Clamp(MathF.Log(share), -1.8f, 1.2f))) / steep);
            weight += round + 1;
            if (id > 1000000) level = MathF.Max(easiest, sum / weight);
            if (stood > 0) boss = MathF.Max(1, boss + Math.Clamp((bossStands / stood - 1) * 30, -15, 15) / (1 + round * .5f));
        }
        Console.WriteLine(JsonSerializer.Serialize(new Found(id, written, level, boss)));
    }

    public static void Run(string folder, string wish, string rounds, string player)
    {
        var stages = Balance.Stages(wish).Where(stage => Directory.Exists(Days.Place(folder, stage))).ToList();
        Console.WriteLine("| stage | level | better | its boss |\n|---|---|---|---|");
        foreach (var line in Balance.Each(stages, stage => Balance.Ask("levels one", folder, $"{stage}", rounds, player)).SelectMany(lines => lines))
            if (JsonSerializer.Deserialize<Found>(line) is { } found) Console.WriteLine($"| {Table.Name(found.Stage)} | {found.Level:0} | {found.Better:0} | {(found.Boss > 0 ? $"{found.Boss:0}" : "")} |");
    }
}

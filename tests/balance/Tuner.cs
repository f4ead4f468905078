using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Lanternhold.Tests;

/// <summary>
/// Finds how many enemies each night can send: the player on the curve keeps the share of the castle that the stage asks for, and one who is behind
/// gets through the first three stages of a map only. Who comes, and from where, stays as it is written.
/// <code>dotnet run --project tests -c Release -- balance tune [stages] [rounds]</code>
/// </summary>
sealed class Tuner
{
    /// <summary>So much health that the castle stands whatever comes: then it shows by how much a night was too hard.</summary>
    const float lasting = 12;

    /// <summary>From the first to the last enemy of an entry.</summary>
    const float arrival = 19;
    const int seeds = 2;

    /// <summary>Not those by which the stages are judged.</summary>
    const int firstSeed = 100;

    /// <summary>The first one is also won by those who only watch.</summary>
    const int easyUntil = 101001;

    // what the worst night takes from the castle, for the five stages of a map
    static readonly float[] wanted = [.33f, .37f, .42f, .52f, .58f];

    // they walk past everything, so their number says how much the castle loses; that of the others, whether the hold can stand
    static readonly HashSet<int> wreckers = [14001, 14101];

    readonly WorldMapConfig stage;
    readonly int[][] written;
    readonly float[] crowd, rush;
    readonly bool isLate;
    readonly float loss;

    Tuner(int id)
    {
        Host.Start();
        stage = WorldMapService.GetWorldMapConfigWithStageId(id);
        written = [.. stage.dataRounds.Select(wave => wave.enemies.Select(e => e.spawnNumber).ToArray())];
        (crowd, rush) = ([.. written.Select(_ => 1f)], [.. written.Select(_ => 1f)]);
        var number = WorldMapService.StageDifficultyOriginId(id) % 1000;
        (isLate, loss) = (number > 3, wanted[number - 1]);
    }

    /// <summary>The task of one process: prints what it found.</summary>
    public static void Tune(int id, int rounds)
    {
        var tuner = new Tuner(id);
        for (var round = 0; round < rounds; round++) Console.Error.WriteLine($"{id} {round}: {tuner.Fight(round)}");
        tuner.Write();
        Console.WriteLine(JsonSerializer.Serialize(new Tuned(id, [.. tuner.stage.dataRounds.Select(wave => wave.enemies.Select(e => new Sent(e.spawnNumber, e.spawnDelay)).ToArray())])));
    }

    sealed record Sent(int Number, float Delay);
    sealed record Tuned(int Stage, Sent[][] Waves);

    void Write()
    {
        for (var wave = 0; wave < written.Length; wave++)
            for (var i = 0; i < written[wave].Length; i++)
            {
                var entry = stage.dataRounds[wave].enemies[i];
                if (U.IsBoss(entry.enemyId)) continue;
                entry.spawnNumber = Math.Max(1, (int)MathF.Round(written[wave][i] * (wreckers.Contains(entry.enemyId) ? rush : crowd)[wave]));
                if (!entry.isElite) entry.spawnDelay = MathF.Round(Math.Clamp(arrival / entry.spawnNumber, .3f, 5), 1);
            }
    }

    /// <summary>
    /// Changes the waves by what a few new battles say. Chance plays a great part in each, so later rounds change less.
    /// </summary>
    string Fight(int round)
    {
        Write();
        var (curve, behind) = (Nights(Strength.Curve), Nights(stage.stageId <= easyUntil ? Strength.Lazy : Strength.Behind));
        var (last, step) = (written.Length - 1, .8f / (1 + round * .4f));
        for (var wave = 0; wave <= last; wave++)
        {
            // a tenth more enemies take about twice as much
            var more = wave == last ? MathF.Log(loss / Lost(curve[wave])) : MathF.Min(0, MathF.Log(loss * (.3f + .5f * wave / last) / Lost(curve[wave])));
            var spare = MathF.Log((wave == last ? .75f : .5f) / Lost(behind[wave]));
            more = !isLate ? MathF.Min(more, spare) : wave < last ? MathF.Min(more, spare + .5f) : spare > -.2f ? (more + spare + .2f) / 2 : more;
            var seconds = curve[wave].Select(n => n.Seconds).DefaultIfEmpty(99).Average();
            var longest = wave == last && stage.HasBoss ? 66 : 58;
            if (seconds > longest) more = MathF.Min(more, (longest - seconds) * .06f);
            var factor = MathF.Exp(Math.Clamp(more, -2, 1.5f) * .13f * step);
            crowd[wave] *= factor;
            rush[wave] *= factor;
            // those who go straight for the castle cost both players about the same
            if (isLate || wave < last || spare > .1f || Lost(curve[wave]) > loss * .8f) continue;
            crowd[wave] *= 1 - .05f * step;
            rush[wave] *= 1 + .25f * step;
        }
        return string.Join(' ', curve.Zip(behind, (c, b) => $"{Lost(c):0.00}/{Lost(b):0.00}")) + $" x {crowd[last]:0.00} {rush[last]:0.00}" + (stage.HasBoss ? $" boss {curve[last].Average(n => n.Boss):0} s" : "");

        List<Night>[] Nights(Strength player)
        {
            var battles = Enumerable.Range(1, seeds).Select(seed => SmallPlayer.Play(stage.stageId, player, (ulong)(firstSeed + round * seeds + seed), lasting).Nights).ToList();
            return [.. Enumerable.Range(0, written.Length).Select(wave => battles.Where(b => b.Count > wave).Select(b => b[wave]).ToList())];
        }

        static float Lost(List<Night> nights) => nights.Count == 0 ? lasting : MathF.Exp(nights.Average(n => MathF.Log(MathF.Max(.05f, n.Lost))));
    }

    // ---- the collection

    /// <summary>Tunes many stages and writes their waves into the collection, which keeps its form.</summary>
    public static void Run(string[] wishes)
    {
        var rounds = wishes.ElementAtOrDefault(1) ?? "8";
        var tuned = Balance.Each(Balance.Stages(wishes.ElementAtOrDefault(0) ?? "all"), stage => Balance.Ask("tune one", $"{stage}", rounds))
            .SelectMany(lines => lines).Select(line => JsonSerializer.Deserialize<Tuned>(line)!).ToDictionary(t => t.Stage);
        var file = Path.Combine(Assets.Root, PathUtils.worldMapConfig + ".json");
        var (stage, next) = (0, 0);
        File.WriteAllText(file, Regex.Replace(File.ReadAllText(file), """
            "stageId": (\d+)|"spawnNumber": \d+(, "spawnLocation": \d+, "spawnDelay": )[\d.]+
            """, found =>
        {
            if (found.Groups[1].Success)
            {
                (stage, next) = (int.Parse(found.Groups[1].Value), 0);
                return found.Value;
            }
            if (!tuned.TryGetValue(stage, out var waves)) return found.Value;
            var sent = waves.Waves.SelectMany(wave => wave).ElementAt(next++);
            return string.Create(CultureInfo.InvariantCulture, $"\"spawnNumber\": {sent.Number}{found.Groups[2].Value}{sent.Delay:0.#}");
        }));
    }
}

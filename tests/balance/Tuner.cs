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

    /// <summary>Up to here also those win who only watch.</summary>
    const int easyUntil = 101002;

    // what the worst night takes from the castle, for the five stages of a map
    static readonly float[] wanted = [.35f, .4f, .46f, .56f, .62f];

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

    /// <summary>The task of one process: prints what it found best.</summary>
    public static void Tune(int id, int rounds)
    {
        var tuner = new Tuner(id);
        var (best, found) = (float.MaxValue, "");
        for (var round = 0; round < rounds; round++)
        {
            tuner.Write();
            var waves = tuner.stage.dataRounds.Select(wave => wave.enemies.Select(e => new Sent(e.spawnNumber, e.spawnDelay)).ToArray()).ToArray();
            var (miss, report) = tuner.Fight();
            Console.Error.WriteLine($"{id} {round}: {miss:0.00} {report}");
            if (miss < best) (best, found) = (miss, JsonSerializer.Serialize(new Tuned(id, waves)));
            if (best < .12f) break;
        }
        Console.WriteLine(found);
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

    /// <summary>How far the stage is from what it should be; changes the waves for the next try.</summary>
    (float Miss, string Report) Fight()
    {
        List<Night>[] Nights(Strength player)
        {
            var battles = Enumerable.Range(1, seeds).Select(seed => SmallPlayer.Play(stage.stageId, player, (ulong)seed, lasting).Nights).ToList();
            return [.. Enumerable.Range(0, written.Length).Select(wave => battles.Where(b => b.Count > wave).Select(b => b[wave]).ToList())];
        }

        static float Lost(List<Night> nights) => nights.Count == 0 ? lasting : nights.Average(n => n.Lost);
        var (curve, behind) = (Nights(Strength.Curve), Nights(stage.stageId <= easyUntil ? Strength.Lazy : Strength.Behind));
        var (last, miss) = (written.Length - 1, 0f);
        for (var wave = 0; wave <= last; wave++)
        {
            var (lost, lostBehind, seconds) = (Lost(curve[wave]), Lost(behind[wave]), curve[wave].Select(n => n.Seconds).DefaultIfEmpty(99).Average());
            if (seconds > 58)
            {
                miss += (seconds - 58) * .02f;
                crowd[wave] *= .93f;
            }
            if (wave < last)
            {
                // the nights before must not be the hardest
                var most = loss * (.3f + .5f * wave / last);
                var over = MathF.Max(lost - most, lostBehind - (isLate ? 1 : .8f));
                if (over <= 0) continue;
                miss += MathF.Min(1, over);
                crowd[wave] *= over > .5f ? .8f : .9f;
                rush[wave] *= over > .5f ? .75f : .88f;
                continue;
            }
            miss += MathF.Min(2, MathF.Abs(lost - loss)) + (isLate ? MathF.Max(0, 1.1f - lostBehind) * .5f : Math.Clamp(lostBehind - .9f, 0, 1));
            var more = loss / MathF.Max(.04f, lost);
            var hasRush = Array.Exists(stage.dataRounds[wave].enemies, e => wreckers.Contains(e.enemyId));
            rush[wave] *= Math.Clamp(MathF.Pow(more, .5f), .6f, 1.5f);
            crowd[wave] *= Math.Clamp(MathF.Pow(more, hasRush ? .15f : .25f), .8f, 1.15f);
            if (isLate ? lostBehind < 1.05f : lostBehind > .9f)
            {
                crowd[wave] *= isLate ? 1.05f : .94f;
                rush[wave] *= isLate ? .93f : 1.05f;
            }
        }
        return (miss, string.Join(' ', curve.Zip(behind, (c, b) => $"{Lost(c):0.00}/{Lost(b):0.00}")));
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

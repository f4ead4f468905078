using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Lanternhold.Tools;

/// <summary>
/// Finds what the last night can send: the player on the curve keeps the share of the castle that the stage asks for, one who is behind
/// gets through the first three stages of a map only, and nobody waits too long for the morning. Earlier nights only send fewer when they are too hard.
/// Who comes, and from where, stays as it is written.
/// <code>dotnet run --project tools/balance -c Release -- tune [stages] [rounds]</code>
/// </summary>
sealed class Tuner
{
    /// <summary>So much health that the castle stands whatever comes: then it shows by how much a night was too hard.</summary>
    const float lasting = 12;

    /// <summary>How much more the castle loses by more enemies, both as logarithms.</summary>
    const float steep = 5;

    /// <summary>How many seconds longer the night becomes by them.</summary>
    const float slow = 40;

    /// <summary>What more wreckers do, against more of all.</summary>
    const float wreck = .2f;

    /// <summary>Not those by which the stages are judged.</summary>
    const int firstSeed = 100;

    // what the last night takes from the castle, for the five stages of a map: on the curve, and behind
    static readonly float[] wanted = [.33f, .37f, .42f, .53f, .57f], wantedBehind = [.55f, .58f, .62f, 1.2f, 1.2f];

    // they walk past everything, so their number says how much the castle loses; that of the others, whether the hold can stand
    static readonly HashSet<int> wreckers = [14001, 14101];

    /// <summary>Up to there a stage only becomes easier, until those who stand and those who are clumsy win it with what they have earned; the first ones without any upgrade.</summary>
    const int lastOfNewcomers = 102005, lastOfStander = 101003, lastOfClumsy = 101002;

    /// <summary>What a night may take from them. With the luck of a battle nine of ten win then, or every other one: who is clumsy may try again.</summary>
    const float surely = .5f, perhaps = .6f;

    readonly WorldMapConfig stage;
    readonly int[][] written;
    readonly int last;
    readonly float[] crowd;
    readonly float loss, lossBehind, longest;
    readonly bool isLate, hasWreckers;

    /// <summary>More of the wreckers of the last night, and the seconds from the first to the last enemy of an entry.</summary>
    float rush = 1, arrival = 19;

    // means of all rounds so far, in which later ones weigh more: a single battle says little
    float weight, ease, quick, gap, seconds;

    Tuner(int id)
    {
        Host.Start();
        stage = WorldMapService.GetWorldMapConfigWithStageId(id);
        written = [.. stage.dataRounds.Select(wave => wave.enemies.Select(e => e.spawnNumber).ToArray())];
        crowd = [.. written.Select(_ => 1f)];
        last = written.Length - 1;
        var number = WorldMapService.StageDifficultyOriginId(id) % 1000;
        (isLate, loss, lossBehind, longest) = (number > 3, wanted[number - 1], wantedBehind[number - 1], stage.HasBoss ? 69 : 57);
        hasWreckers = stage.dataRounds[last].enemies.Any(e => wreckers.Contains(e.enemyId));
    }

    /// <summary>The task of one process: prints what it found.</summary>
    public static void Tune(int id, int rounds)
    {
        var tuner = new Tuner(id);
        for (var round = 0; round < rounds; round++) Console.Error.WriteLine($"{id} {round}: {(id <= lastOfNewcomers ? tuner.Ease(round) : tuner.Fight(round))}");
        tuner.Write();
        Console.WriteLine(JsonSerializer.Serialize(new Tuned(id, [.. tuner.stage.dataRounds.Select(wave => wave.enemies.Select(e => new Sent(e.spawnNumber, e.spawnDelay)).ToArray())])));
    }

    void Write()
    {
        for (var wave = 0; wave <= last; wave++)
            for (var i = 0; i < written[wave].Length; i++)
            {
                var entry = stage.dataRounds[wave].enemies[i];
                if (U.IsBoss(entry.enemyId)) continue;
                entry.spawnNumber = Math.Max(1, (int)MathF.Round(written[wave][i] * crowd[wave] * (wave == last && wreckers.Contains(entry.enemyId) ? rush : 1)));
                // the first few of an easy stage come together: nobody likes to wait for each of them
                if (!entry.isElite) entry.spawnDelay = MathF.Round(Math.Clamp((wave == last ? arrival : wave == 0 && stage.stageId < 1000000 ? 9 : 19) / entry.spawnNumber, .3f, 5), 1);
            }
    }

    /// <summary>Sends fewer where the newcomers lose more than they should.</summary>
    string Ease(int round)
    {
        Write();
        var id = stage.stageId;
        (Strength Player, float Loses)[] newcomers =
        [
            (Strength.Named(id <= lastOfStander ? "fresh-stander" : "earned-stander"), surely),
            id <= lastOfClumsy ? (Strength.Named("fresh-clumsy"), surely) : (Strength.Named("earned-clumsy"), perhaps),
        ];
        var battles = newcomers.Select(one => Enumerable.Range(firstSeed + round * 3, 3).Select(seed => SmallPlayer.Play(id, one.Player, (ulong)seed, lasting).Nights).ToList()).ToList();
        var told = "";
        for (var wave = 0; wave <= last; wave++)
        {
            // of what it may take
            var lost = newcomers.Zip(battles).Max(own => own.Second.Average(nights => nights.Count > wave ? nights[wave].Lost : own.First.Loses) / own.First.Loses);
            crowd[wave] = MathF.Min(1, crowd[wave] * MathF.Exp(Math.Clamp(-MathF.Log(MathF.Max(lost, .1f)) / steep, -.3f, .1f) * 2 / (round + 2)));
            told += $" {lost:0.00} x{crowd[wave]:0.00}";
        }
        return told;
    }

    string Fight(int round)
    {
        Write();
        var from = round == 0 ? 0 : last;
        var (curve, behind) = (Play(Strength.Curve), Play(Strength.Behind));
        for (var wave = from; wave < last; wave++)
            if (Lost(curve, wave) / (loss * (.3f + .5f * wave / last)) is > 1.3f and var times) crowd[wave] *= MathF.Pow(times, -1 / steep);

        var (lost, lostBehind) = (Lost(curve, last), Lost(behind, last));
        var told = $"{lost:0.00}/{lostBehind:0.00} in {curve.Average(b => b[last].Seconds):0} s";
        // once the hold is overrun, a night says nothing about its length
        if (lost > 1.5f * loss && crowd[last] > .3f)
        {
            crowd[last] *= MathF.Exp(MathF.Max(-.25f, MathF.Log(loss / lost) / steep));
            return $"{told}, x {crowd[last]:0.00}";
        }
        weight += round + 1;
        var share = (round + 1) / weight;
        // a night that went very well may have been luck
        Learn(ref ease, MathF.Log(loss / MathF.Max(lost, .4f * loss)) / steep + MathF.Log(crowd[last]) + wreck * MathF.Log(rush));
        Learn(ref gap, MathF.Log(lostBehind / lost));
        Learn(ref seconds, curve.Average(b => b[last].Seconds));
        Learn(ref quick, (longest - curve.Average(b => b[last].Seconds)) / slow + MathF.Log(crowd[last]));

        // those who go straight for the castle cost both players about the same, the others cost one who is behind much more
        var spare = MathF.Log(lossBehind / loss) - gap;
        // what they can't mend, both players share
        var shared = isLate ? MathF.Max(0, spare) : MathF.Min(0, spare);
        var missing = MathF.Max(0, ease - wreck * MathF.Log(rush) - quick) * steep;
        // whoever comes sooner is gone sooner; when there is no time for more of them, they come closer together
        arrival = Math.Clamp(19 - (seconds - longest) * .6f - missing * 8, 8, 19);
        if (hasWreckers) rush = Math.Clamp(rush * MathF.Exp(Math.Clamp((isLate ? MathF.Min(0, -spare) : MathF.Max(0, -spare)) * .5f + missing * .4f, -.7f, .7f) * MathF.Min(share, .4f)), .6f, 2);
        var more = ease - wreck * MathF.Log(rush) + shared * .7f / steep;
        if (more > quick) more = (more + 2 * quick) / 3;
        crowd[last] *= MathF.Exp(Math.Clamp(more - MathF.Log(crowd[last]), -.25f, .15f));
        return $"{told}, x {crowd[last]:0.00} {rush:0.00}, {arrival:0} s" + (stage.HasBoss ? $", boss {curve.Average(b => b[last].Boss):0} s" : "");

        void Learn(ref float mean, float seen) => mean += (seen - mean) * share;
        List<List<Night>> Play(Strength player) =>
            [.. Enumerable.Range(firstSeed + round * 2, 2).Select(seed => SmallPlayer.Play(stage.stageId, player, (ulong)seed, lasting, from).Nights).Where(nights => nights.Count > last)];
        static float Lost(List<List<Night>> battles, int wave) => battles.Average(b => MathF.Max(.05f, b[wave].Lost));
    }

    sealed record Sent(int Number, float Delay);
    sealed record Tuned(int Stage, Sent[][] Waves);

    // ---- the files of the stages

    /// <summary>Tunes many stages and writes their waves into their files, which keep their form.</summary>
    public static void Run(string[] wishes)
    {
        var rounds = wishes.ElementAtOrDefault(1) ?? "8";
        var tuned = Balance.Each(Balance.Stages(wishes.ElementAtOrDefault(0) ?? "all"), stage => Balance.Ask("tune one", $"{stage}", rounds))
            .SelectMany(lines => lines).Select(line => JsonSerializer.Deserialize<Tuned>(line)!).ToDictionary(t => t.Stage);
        foreach (var origin in tuned.Keys.Select(WorldMapService.StageDifficultyOriginId).Distinct())
            if (Assets.File($"{StageFile.Folder}/stage_{origin}", ".json") is { } file) File.WriteAllText(file, Written(File.ReadAllText(file), tuned));
    }

    static string Written(string text, Dictionary<int, Tuned> tuned)
    {
        var (stage, next) = (0, 0);
        return Regex.Replace(text, """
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
        });
    }
}

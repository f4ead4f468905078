using System.Text.Json;

namespace Lanternhold.Tools;

/// <summary>
/// When a boss leaves the player with nothing to do: no mark to leave or to go to, no stars, nobody who calls him away, and no shield that goes fast enough for him to see it.
/// <code>dotnet run --project tools/balance -c Release -- waits FOLDER [stages] [seeds] [player]</code>
/// The folder is that of <see cref="Days"/>; only the last night is played. A number such as 11 is that row of the Long Walk, which is played from its first day.
/// </summary>
sealed class Waits
{
    /// <summary>Seconds without anything that nobody minds; and which part of a shield, or of his health, goes in a second where one sees it go.</summary>
    const float patience = 2, seen = .04f, felt = .01f;

    sealed record Line(string text);

    /// <summary>One stretch: since when, what he did for how long, and what he had left then.</summary>
    double since;
    readonly Dictionary<string, double> did = [];
    (float Shield, float Health) had;
    readonly List<(string Why, double Seconds, double At, string Course)> found = [];
    double began, fought, idle;

    public static void Run(string folder, string stages, int seeds, string player)
    {
        foreach (var lines in Balance.Each(Balance.Stages(stages), stage => Balance.Ask("waits one", folder, $"{stage}", player, $"{seeds}")))
            foreach (var line in lines) Console.WriteLine(JsonSerializer.Deserialize<Line>(line)!.text);
    }

    /// <summary>The task of one process.</summary>
    public static void Play(string folder, int stage, string player, int seeds)
    {
        var isWalk = stage < 100;
        Host.Start();
        var last = isWalk ? 0 : WorldMapService.levelGamePlayCollection.Find(stage)!.dataRounds.Length - 1;
        Host.End();
        void Tell(string text) => Console.WriteLine(JsonSerializer.Serialize(new Line(text)));
        for (var seed = 1; seed <= seeds; seed++)
        {
            var seen = SmallPlayer.waits = new();
            var played = isWalk ? Saves.PlayRow(folder, stage, player, (ulong)seed)
                : SmallPlayer.Play(stage, Strength.Person(player), (ulong)seed, from: last, before: () => Owned.Borrow(Days.Place(folder, stage)));
            Tell($"{(isWalk ? $"row {stage}" : Table.Name(stage))}, {seed}: {seen.idle:0} s of {seen.fought:0} with nothing to do, {seen.found.Sum(static one => one.Seconds):0} of them in {seen.found.Count} waits; he found the hero {played.Nights.Sum(static night => night.Rings)} times, and took {played.Nights.Sum(static night => night.Lost - night.Thieves):0%} of the light");
            foreach (var (why, seconds, at, course) in seen.found) Tell($"  after {at:0} s {seconds:0.0} s: {why}; {course}");
        }
    }

    /// <summary>Once a step of the night.</summary>
    public void Look()
    {
        var bosses = BattleManager.bossList.FindAll(static one => !BattleManager.IsDie(one) && one.Unit.Get<BossTrick>() is { HasEntered: true });
        if (bosses.Count == 0)
        {
            End();
            return;
        }
        if (began == 0) began = Time.Now;
        fought += Time.Delta;
        var (shield, health) = (bosses.Sum(static one => one.Unit.Get<BossActs>()!.Shield), bosses.Sum(static one => one.CurrentHealth / one.MaxHealth));
        if (IsBusy(bosses))
        {
            End();
            return;
        }
        if (since == 0) (since, had) = (Time.Now, (shield, health));
        (left, idle) = ((shield, health), idle + Time.Delta);
        var why = string.Join(" and ", bosses.Select(Does)) + (BossWords.Now == "" ? "" : $" ({BossWords.Now.Replace('\n', ' ')})");
        did[why] = did.GetValueOrDefault(why) + Time.Delta;
    }
    (float Shield, float Health) left;

    static bool IsBusy(List<EnemyDataContainer> bosses)
    {
        var hero = BattleManager.mainHero!;
        return BattleManager.IsDie(hero) || Raid.Robber != null || Siege.IsHeard || BossTrick.SkillWords != null || BossMark.Shown.Exists(mark => mark is { IsGoal: false, IsTurning: false } && mark.Covers(hero.UnitTransform.Position))
            || bosses.Exists(static one => one.Unit.Get<BossTrick>()!.IsDizzy) || BossMark.Shown.Exists(static mark => mark is { IsGoal: true, IsTaken: false });
    }

    static string Does(EnemyDataContainer boss)
    {
        var (trick, acts) = (boss.Unit.Get<BossTrick>()!, boss.Unit.Get<BossActs>()!);
        return $"act {acts.Act}{(acts.IsAgain ? " again" : "")}{(acts.IsStory ? " story" : "")}, {(trick.IsPlaying ? trick.IsAwaited ? "his trick waits" : "his trick goes on" : acts.IsComing ? "he comes" : "he rests")}{(acts.IsGuarded ? " behind a shield" : "")}";
    }

    void End()
    {
        var seconds = since == 0 ? 0 : Time.Now - since;
        var (shield, health) = (had.Shield - left.Shield, had.Health - left.Health);
        // one sees what his blows do
        if (seconds > patience && shield < seen * seconds && health < felt * seconds)
            found.Add((string.Join(", then ", did.OrderByDescending(static one => one.Value).Select(static one => $"{one.Key} {one.Value:0.0}")), seconds, since - began, $"shield {had.Shield:0%} −{shield:0%}, health {had.Health:0%} −{health:0%}"));
        since = 0;
        did.Clear();
    }
}

using System.Text.Json;

namespace Lanternhold.Tools;

/// <summary>
/// Who stands about by night: enemies that get no farther for some seconds and hit nobody, or only a fence that they could walk around.
/// <code>dotnet run --project tools/balance -c Release -- loiterers [stages] [player] [seed]</code>
/// </summary>
sealed class Loiterers
{
    /// <summary>Seconds without a step after which somebody stands about, and how short a way is none.</summary>
    const float patience = 4, step = .5f;

    sealed record Stay(Vector2 Place, double Since, string Why);
    sealed record Line(string text);

    readonly Dictionary<UnitBattleInterface, Stay> stays = [];
    readonly List<(string Who, string Why, Vector2 Place, double Seconds)> found = [];

    public static void Run(string stages, string player, int seed)
    {
        foreach (var lines in Balance.Each(Balance.Stages(stages), stage => Balance.Ask("loiterers one", $"{stage}", player, $"{seed}")))
            foreach (var line in lines) Console.WriteLine(JsonSerializer.Deserialize<Line>(line)!.text);
    }

    /// <summary>The task of one process.</summary>
    public static void Play(int stage, string player, int seed)
    {
        var seen = SmallPlayer.loiterers = new();
        SmallPlayer.Play(stage, Strength.Named(player), (ulong)seed);
        void Tell(string text) => Console.WriteLine(JsonSerializer.Serialize(new Line(text)));
        Tell($"{Table.Name(stage)}: {seen.found.Count}");
        foreach (var group in seen.found.GroupBy(stay => (stay.Who, stay.Why)).OrderByDescending(group => group.Sum(stay => stay.Seconds)))
            Tell($"  {group.Key.Who} {group.Key.Why}: {group.Count()} times, {group.Max(stay => stay.Seconds):0} s at most, at {group.MaxBy(stay => stay.Seconds).Place:0.0}");
    }

    /// <summary>Once a step of the night.</summary>
    public void Look()
    {
        if (Time.Frame % 15 != 0) return;
        foreach (var gone in stays.Keys.Where(BattleManager.IsDie).ToList()) Leave(gone);
        foreach (var enemy in BattleManager.enemyList)
        {
            if (BattleManager.IsDie(enemy)) continue;
            var at = enemy.UnitTransform.Position;
            var why = EffectInGameService.IsHeld(enemy) || EffectInGameService.IsChanneling(enemy) ? null : enemy.GetTargetToAttack() switch
            {
                null => "does nothing",
                { } wall when wall.Is(UnitTag.SmallWall) => "hits a fence",
                _ => null,
            };
            if (stays.TryGetValue(enemy, out var stay) && (why != stay.Why || Vector2.Distance(stay.Place, at) > step)) Leave(enemy);
            if (why != null && !stays.ContainsKey(enemy)) stays[enemy] = new(at, Time.Now, why);
        }
    }

    void Leave(UnitBattleInterface enemy)
    {
        stays.Remove(enemy, out var stay);
        if (Time.Now - stay!.Since > patience) found.Add((Texts.Get("unit", $"unit_{enemy.UnitId}"), stay.Why, stay.Place, Time.Now - stay.Since));
    }
}

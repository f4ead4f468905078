using System.Diagnostics;

namespace Lanternhold.Tests;

public sealed class DeterminismTests
{
    [Fact]
    public void The_same_seed_gives_the_same_battle_to_the_last_hit()
    {
        var first = Replay.Play(seed: 7);
        Assert.True(first.Count > 200, $"Only {first.Count} things happened");
        Assert.Equal(first, Replay.Play(seed: 7));
        Assert.NotEqual(first, Replay.Play(seed: 8));
        // nor does it matter how much lies over it
        Assert.Equal(first, Replay.Play(seed: 7, signs: 10));
    }

    [Fact]
    public void A_processor_without_newer_instructions_fights_the_same_battle()
    {
        var start = new ProcessStartInfo("dotnet", [typeof(Replay).Assembly.Location, "battle", "7"]) { RedirectStandardOutput = true };
        (start.Environment["DOTNET_EnableAVX"], start.Environment["DOTNET_TieredPGO"]) = ("0", "0");
        using var other = Process.Start(start)!;
        var here = Replay.Play(seed: 7);
        Assert.Equal(here, other.StandardOutput.ReadToEnd().Split('\n'));
    }
}

/// <summary>A battle, written down so that another can be held against it.</summary>
static class Replay
{
    /// <summary>Tells a battle to another process.</summary>
    public static void Tell(IEnumerable<string> battle) => Console.Write(string.Join('\n', battle));

    /// <summary>A stage as somebody plays it who builds, rides and casts: where everybody is, and how well.</summary>
    public static List<string> Campaign(int stage, ulong seed)
    {
        var happened = new List<string>();
        SmallPlayer.Play(stage, Strength.All[0], seed, before: () => U.DontDestroyUpdate.Add(() =>
        {
            if (Time.Frame % 30 == 0) foreach (var unit in (IEnumerable<UnitBattleInterface?>)[BattleManager.mainHero, BattleManager.mainBuilding, .. BattleManager.allyList, .. BattleManager.enemyList]) if (unit != null) happened.Add($"{Time.Frame} {unit.UniqueId} {unit.CurrentHealth:R} {unit.UnitTransform.Position.X:R} {unit.UnitTransform.Position.Y:R}");
        }));
        return happened;
    }

    /// <summary>A night against the castle and some who stand in the way: each change of health, with its step.</summary>
    /// <param name="signs">So many more objects hang on the HUD.</param>
    public static List<string> Play(ulong seed, int signs = 0)
    {
        var happened = new List<string>();
        using var battle = Battle.Start(103004, seed, waves: true);
        for (var i = 0; i < signs; i++) _ = new SceneObject("sign", Scenes.Find<HoldContainer>()!.Object);
        BattleManager.mainBuilding!.Stats = StatManager.InitNewStatCollection(new Dictionary<RPGStatType, float> { [RPGStatType.Health] = 9000 });
        ModeService.SetWave(6);
        battle.GoNight();
        for (var i = 0; i < 12; i++)
            Watch(battle.Guard(new Vector2(i % 4 * 2 - 3, i < 6 ? 4 : -4), (RPGStatType.MeleeDamage, 20), (RPGStatType.CritChance, .3f), (RPGStatType.CritDamage, 1)));
        EventGamePlayManager.Listen(EventName.GamePlay.AddUnit, Watch);
        // the hero rides among them and the trees, each second another way
        for (var second = 0; second < 40; second++)
        {
            Joystick.Stick = new(second * 7 % 5 - 2.2f, second * 3 % 7 - 3.1f);
            battle.Run(1);
            happened.Add($"{Time.Frame} {BattleManager.mainHero!.UnitTransform.Position.X:R} {BattleManager.mainHero.UnitTransform.Position.Y:R}");
        }
        return happened;

        void Watch(UnitBattleInterface unit) => unit.Observer.Listen(UnitEventName.HealthChange, () => happened.Add($"{Time.Frame} {unit.UniqueId} {unit.CurrentHealth:R}"));
    }
}

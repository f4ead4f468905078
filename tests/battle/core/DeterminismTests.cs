namespace Lanternhold.Tests;

public sealed class DeterminismTests
{
    [Fact]
    public void The_same_seed_gives_the_same_battle_to_the_last_hit()
    {
        var first = Play(seed: 7);
        Assert.True(first.Count > 200, $"Only {first.Count} things happened");
        Assert.Equal(first, Play(seed: 7));
        Assert.NotEqual(first, Play(seed: 8));
    }

    /// <summary>A night against the castle and some who stand in the way: each change of health, with its step.</summary>
    static List<string> Play(ulong seed)
    {
        var happened = new List<string>();
        using var battle = Battle.Start(103004, seed, waves: true);
        BattleManager.mainBuilding!.Stats = StatManager.InitNewStatCollection(new Dictionary<RPGStatType, float> { [RPGStatType.Health] = 9000 });
        ModeService.SetWave(6);
        battle.GoNight();
        for (var i = 0; i < 12; i++)
            Watch(battle.Guard(new Vector2(i % 4 * 2 - 3, i < 6 ? 4 : -4), (RPGStatType.MeleeDamage, 20), (RPGStatType.CritChance, .3f), (RPGStatType.CritDamage, 1)));
        EventGamePlayManager.Listen(EventName.GamePlay.AddUnit, () => Watch(EventGamePlayManager.Read<UnitBattleInterface>(EventName.GamePlay.AddUnit)!));
        battle.Run(40);
        return happened;

        void Watch(UnitBattleInterface unit) => unit.Observer.StartListening(UnitEventName.HealthChange, () => happened.Add($"{Time.Frame} {unit.UniqueId} {unit.CurrentHealth:R}"));
    }
}

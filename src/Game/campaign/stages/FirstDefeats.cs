namespace Lanternhold;

/// <summary>Whoever has lost the very first battle finds fewer guests at his gate the next time, so that everybody wins it, whatever he builds.</summary>
static class FirstDefeats
{
    /// <summary>Part of each wave that stays in bed after one defeat, after two, and from then on.</summary>
    static readonly float[] asleep = [0, .35f, .65f];

    static readonly Listeners battle = new() { { EventName.GamePlay.Lose, static () => Player.Change<PlayerWorldMap>().firstDefeats++ } };

    [After(typeof(CharacterService.Service))]
    sealed class Service() : BattleService(Begin, battle.End);

    static void Begin()
    {
        if (!FirstBattle.IsOn) return;
        battle.Begin(EventGamePlayManager);
        CharacterService.PercentReduceEnemySpawn += asleep[Math.Min(Player.Get<PlayerWorldMap>().firstDefeats, asleep.Length - 1)];
    }
}

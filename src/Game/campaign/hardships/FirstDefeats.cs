namespace Lanternhold;

/// <summary>
/// In the first two maps, whoever has lost a battle that he has yet to win finds fewer guests at his gate the next time.
/// So everybody wins the very first one, whatever he builds, and those after it may be hard without holding anybody up.
/// </summary>
static class FirstDefeats
{
    const int lastMap = 2;

    /// <summary>Part of each wave that stays in bed after one defeat, after two, and so on: in the very first battle, and in all others.</summary>
    static readonly float[] asleepAtFirst = [0, .35f, .65f], asleep = [0, .2f, .36f, .48f, .55f];

    static readonly Listeners battle = new()
    {
        { EventName.GamePlay.Lose, static () => Player.Change<PlayerWorldMap>().firstDefeats++ },
        { EventName.GamePlay.Win, static () => Player.Change<PlayerWorldMap>().firstDefeats = 0 },
    };

    [After(typeof(CharacterService.Service))]
    sealed class Service() : BattleService(Begin, battle.End);

    static void Begin()
    {
        var stage = ModeService.CurrentStage;
        if (ModeService.ModeType != ModeType.Campaign || WorldMapService.GetDifficulty(stage) != Difficulty.Easy || U.GetMap(stage) > lastMap || WorldMapService.IsPassed(stage)) return;
        battle.Begin(EventGamePlayManager);
        var parts = FirstBattle.IsOn ? asleepAtFirst : asleep;
        CharacterService.PercentReduceEnemySpawn += parts[Math.Min(Player.Get<PlayerWorldMap>().firstDefeats, parts.Length - 1)];
    }
}

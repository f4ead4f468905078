namespace Lanternhold;

/// <summary>In the first map, in Easy, a building stands for a while however many knock, and longer when the hero is there: whoever rides there when he hears of it can save it, and who stays away loses it.</summary>
static class HeldDoors
{
    const int map = 1;

    /// <summary>Seconds that the largest crowd needs for a whole building, the same while the hero is so near, and for how many of them a single blow may count.</summary>
    const float alone = 8, guarded = 30, near = 4, blow = 1;

    static readonly Listeners battle = new() { { EventName.GamePlay.StartNight, Close }, { EventName.GamePlay.FinishNight, Open } };
    static readonly List<Listeners> doors = [];

    [After(typeof(CharacterService.Service))]
    sealed class Service() : BattleService(Begin, End);

    static void Begin()
    {
        var stage = ModeService.CurrentStage;
        if (ModeService.ModeType == ModeType.Campaign && WorldMapService.GetDifficulty(stage) == Difficulty.Easy && U.GetMap(stage) == map) battle.Begin(EventGamePlayManager);
    }

    static void End()
    {
        battle.End();
        Open();
    }

    static void Close()
    {
        Open();
        foreach (var house in ScreenVictory.Town)
        {
            // up to then its health has been paid for with time
            var paid = 0d;
            var door = new Listeners
            {
                {
                    UnitEventName.CalculateSuccessFinalDamage, hit =>
                    {
                        // its own blows are told there, too
                        if (hit.defender != house) return;
                        var holds = BattleManager.mainHero is { } hero && !BattleManager.IsDie(hero) && Vector2.Distance(hero.UnitTransform.Position, house.UnitTransform.Position) < near ? guarded : alone;
                        paid = Math.Max(paid, Time.Now - blow);
                        hit.finalDamage = Math.Min(hit.finalDamage, house.MaxHealth * (float)(Time.Now - paid) / holds);
                        paid += holds * hit.finalDamage / house.MaxHealth;
                    }
                },
            };
            door.Begin(house.Observer);
            doors.Add(door);
        }
    }

    static void Open()
    {
        foreach (var door in doors) door.End();
        doors.Clear();
    }
}

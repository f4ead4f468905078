namespace Lanternhold;

/// <summary>In the first map, in Easy, a building stands longer while the hero is there, however many knock: whoever rides there when he hears of it can save it.</summary>
static class HeldDoors
{
    const int map = 1;

    /// <summary>Seconds that the largest crowd needs for a whole building while the hero is so near, and for how many of them a single blow may count.</summary>
    const float guarded = 30, near = 4, blow = 1;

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
                        if (hit.defender != house || BattleManager.mainHero is not { } hero || BattleManager.IsDie(hero) || Vector2.Distance(hero.UnitTransform.Position, house.UnitTransform.Position) >= near) return;
                        paid = Math.Max(paid, Time.Now - blow);
                        hit.finalDamage = Math.Min(hit.finalDamage, house.MaxHealth * (float)(Time.Now - paid) / guarded);
                        paid += guarded * hit.finalDamage / house.MaxHealth;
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

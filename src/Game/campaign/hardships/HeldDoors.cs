namespace Lanternhold;

/// <summary>
/// In Easy a building stands longer, however many knock: whoever rides there when he hears of it can save it. In the first map it does while the hero is there;
/// from the third on, where a town is large, for who rides to and fro, and the longer the higher it was built.
/// </summary>
static class HeldDoors
{
    const int first = 1, large = 3;

    /// <summary>Seconds that the largest crowd needs for a whole building while the hero is so near, or for each of its levels, and for how many of them a single blow may count.</summary>
    const float guarded = 30, near = 4, level = 18, blow = 1;

    static readonly Listeners battle = new() { { EventName.GamePlay.StartNight, Close }, { EventName.GamePlay.FinishNight, Open } };
    static readonly List<Listeners> doors = [];

    [After(typeof(CharacterService.Service))]
    sealed class Service() : BattleService(Begin, End);

    static void Begin()
    {
        var stage = ModeService.CurrentStage;
        if (ModeService.ModeType == ModeType.Campaign && WorldMapService.GetDifficulty(stage) == Difficulty.Easy && U.GetMap(stage) is first or >= large) battle.Begin(EventGamePlayManager);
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
                        if (hit.defender != house || Lasts(house) is not (> 0 and var lasts)) return;
                        paid = Math.Max(paid, Time.Now - blow);
                        hit.finalDamage = Math.Min(hit.finalDamage, house.MaxHealth * (float)(Time.Now - paid) / lasts);
                        paid += lasts * hit.finalDamage / house.MaxHealth;
                    }
                },
            };
            door.Begin(house.Observer);
            doors.Add(door);
        }
    }

    /// <summary>Seconds; 0 where nothing holds it.</summary>
    static float Lasts(BuildingDataContainer house) =>
        U.GetMap(ModeService.CurrentStage) >= large ? level * house.Level * RidersLuck.Ride
        : BattleManager.mainHero is { } hero && !BattleManager.IsDie(hero) && Vector2.Distance(hero.UnitTransform.Position, house.UnitTransform.Position) < near ? guarded : 0;

    static void Open()
    {
        foreach (var door in doors) door.End();
        doors.Clear();
    }
}

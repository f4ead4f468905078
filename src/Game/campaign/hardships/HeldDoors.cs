namespace Lanternhold;

/// <summary>
/// In Easy, and in most camps of the Long Walk, a building stands longer, however many knock: whoever rides there when he hears of it can save it.
/// In the first map it does while the hero is there; from the third on, where a town is large, for who does not stay in one place, and the longer the higher it was built.
/// </summary>
static class HeldDoors
{
    const int first = 1, large = 3;

    /// <summary>Seconds that the largest crowd needs for a whole building while the hero is so near, and for how many of them a single blow may count.</summary>
    const float guarded = 30, near = 4, blow = 1;

    /// <summary>The same for each of its levels: silver that went into one tower is seen that night.</summary>
    const float level = 9;

    static readonly Listeners battle = new() { { EventName.GamePlay.StartNight, Close }, { EventName.GamePlay.AddUnit, CloseGate }, { EventName.GamePlay.FinishNight, Open } };
    static readonly List<Listeners> doors = [];
    static readonly Dictionary<UnitBattleInterface, double> held = [];

    [After(typeof(CharacterService.Service))]
    sealed class Service() : BattleService(Begin, End);

    /// <summary>A camp has that of the stage on whose ground it stands.</summary>
    static int map;

    static void Begin()
    {
        map = U.GetMap(StageMap.MapOf(ModeService.CurrentStage));
        if (ModeService.ModeGamePlay.Rules.HasLuck && map is first or >= large) battle.Begin(EventGamePlayManager);
    }

    static void End()
    {
        battle.End();
        Open();
    }

    static void Close()
    {
        Open();
        foreach (var house in VictoryStars.Town) Hold(house, house);
    }

    /// <summary>The pieces of a wall come as the night begins, and live on one health. In the first map who stands at a gate would hold it too easily.</summary>
    static void CloseGate(UnitBattleInterface unit)
    {
        if (unit is BuildingWallRenderInBattle piece && map >= large) Hold(piece, piece.Main);
    }

    static void Hold(UnitBattleInterface struck, UnitBattleInterface house)
    {
        var door = new Listeners
        {
            {
                UnitEventName.CalculateSuccessFinalDamage, hit =>
                {
                    // its own blows are told there, too
                    if (hit.defender != struck || Lasts(house) is not (> 0 and var lasts)) return;
                    // up to then its health has been paid for with time
                    var paid = Math.Max(held.GetValueOrDefault(house), Time.Now - blow);
                    hit.finalDamage = Math.Min(hit.finalDamage, house.MaxHealth * (float)(Time.Now - paid) / lasts);
                    held[house] = paid + lasts * hit.finalDamage / house.MaxHealth;
                }
            },
        };
        door.Begin(struck.Observer);
        doors.Add(door);
    }

    /// <summary>Seconds; 0 where nothing holds it.</summary>
    static float Lasts(UnitBattleInterface house) =>
        map >= large ? level * house.Level * RidersLuck.Holds
        : BattleManager.mainHero is { } hero && !BattleManager.IsDie(hero) && Vector2.Distance(hero.UnitTransform.Position, house.UnitTransform.Position) < near ? guarded : 0;

    static void Open()
    {
        foreach (var door in doors) door.End();
        doors.Clear();
        held.Clear();
    }
}

namespace Lanternhold;

/// <summary>Who stands for a new player when his very first night falls is half as strong again: troops and towers. Towers stay so.</summary>
static class FirstNight
{
    static readonly object source = new();

    static readonly Listeners battle = new() { { EventName.GamePlay.StartNight, StartNight } };

    sealed class Service() : BattleService(() => battle.Begin(EventGamePlayManager));

    static void StartNight()
    {
        if (!BattleManager.CanBuffTutorial || FirstBattle.IsEvening) return;
        var towers = BattleManager.buildings.Where(static building => building is UnitContainer { IsBuilt: true } && building.Is(UnitTag.Tower));
        HashSet<UnitBattleInterface> helped = [.. towers, .. BattleManager.allyList];
        foreach (var stat in (RPGStatType[])[RPGStatType.Attack, RPGStatType.Health])
            LastingBonuses.Add(source, helped.Contains, stat, new(RPGStatModType.BasePercent, .5f));
    }
}

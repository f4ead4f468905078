namespace Lanternhold;

/// <summary>In the morning all that fell stands again. A fallen house has paid nothing; towers, halls and gates cost a silver for each of their levels, but never so many that one bad night leads to the next.</summary>
static class Mending
{
    const int most = 6;

    /// <summary>Where nobody pays yet.</summary>
    const int firstMap = 1;

    static readonly Listeners battle = new() { { EventName.GamePlay.FinishNight, Pay } };

    sealed class Service() : BattleService(Begin, battle.End);

    /// <summary>What the last night cost.</summary>
    public static int Silver { get; private set; }

    static void Begin()
    {
        Silver = 0;
        if (ModeService.ModeType == ModeType.Campaign && U.GetMap(ModeService.CurrentStage) > firstMap) battle.Begin(EventGamePlayManager);
    }

    static void Pay()
    {
        Silver = Math.Min(most, BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && one.buildingData.isDie && (one.Is(UnitTag.Tower) || one.Is(UnitTag.Barracks) || one.Is(UnitTag.Gate))).Sum(static one => one.Level));
        if (Silver > 0) EconomyInGameService.SubCoin(Silver);
    }
}

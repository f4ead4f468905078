namespace Lanternhold;

/// <summary>In the morning all that fell stands again. A fallen house has paid nothing; towers, halls and gates cost a silver for each of their levels, but with that rent never so many that one bad night leads to the next.</summary>
static class Mending
{
    const int least = 3, most = 6;

    /// <summary>Between these it is such a part of what the morning brings.</summary>
    const float part = 1 / 3f;

    /// <summary>So much it costs at most tonight.</summary>
    static int limit;

    /// <summary>Before it nobody pays yet.</summary>
    const int firstStage = 101004;

    static readonly Listeners battle = new()
    {
        { EventName.GamePlay.StartNight, static () => limit = Math.Clamp((int)(IncomeService.PayOfNight * part), least, most) },
        { EventName.GamePlay.FinishNight, Pay },
    };

    sealed class Service() : BattleService(Begin, battle.End);

    /// <summary>What the last night cost.</summary>
    public static int Silver { get; private set; }

    /// <summary>The rent that ruins did not pay after it.</summary>
    public static int Unpaid { get; private set; }

    static void Begin()
    {
        (Silver, Unpaid, limit) = (0, 0, most);
        battle.Begin(EventGamePlayManager);
    }

    static void Pay()
    {
        Unpaid = (int)EconomyInGameService.ShowCoinAdd(IncomeService.RentOfRuins);
        if (ModeService.ModeType != ModeType.Campaign || ModeService.CurrentStage < firstStage) return;
        Silver = Math.Min(Math.Max(0, limit - Unpaid), BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && one.buildingData.isDie && (one.Is(UnitTag.Tower) || one.Is(UnitTag.Barracks) || one.Is(UnitTag.Gate))).Sum(static one => one.Level));
        if (Silver > 0) EconomyInGameService.SubCoin(Silver);
    }
}

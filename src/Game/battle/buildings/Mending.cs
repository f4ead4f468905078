namespace Lanternhold;

/// <summary>In the morning all that fell stands again, and each of it has cost a part of the silver in it: a house pays no rent for that night, a tower or a hall is mended; gates and fences are there to be hit. Together it is never so much that one bad night leads to the next.</summary>
public static class Mending
{
    /// <summary>Of what a building has cost.</summary>
    const float part = 1 / 3f;

    /// <summary>At the most such a part of what the morning brings, but not less than a few.</summary>
    const float most = 2 / 3f;
    const int few = 3;

    /// <summary>So much it costs at most tonight.</summary>
    static int limit;

    /// <summary>Before it nobody pays yet.</summary>
    const int firstStage = 101004;

    static readonly Listeners battle = new()
    {
        { EventName.GamePlay.StartNight, static () => limit = Math.Max(few, (int)(IncomeService.PayOfNight * most)) },
        { EventName.GamePlay.FinishNight, Pay },
    };

    sealed class Service() : BattleService(Begin, battle.End);

    /// <summary>What the last night cost.</summary>
    public static int Silver { get; private set; }

    /// <summary>The rent that ruins did not pay after it.</summary>
    public static int Unpaid { get; private set; }

    /// <summary>What else was paid less because of ruins.</summary>
    public static Func<float> Beside { get; set; } = static () => 0;

    /// <summary>All that they cost.</summary>
    public static int Taken => Silver + Unpaid + (int)Beside();

    /// <summary>What had to be paid for after it, as pictures.</summary>
    public static string[] Ruins { get; private set; } = [];

    static void Begin()
    {
        (Silver, Unpaid, limit, Ruins) = (0, 0, few, []);
        battle.Begin(EventGamePlayManager);
    }

    static void Pay()
    {
        Unpaid = (int)EconomyInGameService.ShowCoinAdd(IncomeService.RentOfRuins);
        var isMended = ModeService.ModeType == ModeType.Campaign && ModeService.CurrentStage >= firstStage;
        BuildingDataContainer[] fallen = [.. BuildingService.buildingDict.Values.Where(one => one is { IsBuilt: true, buildingData.isDie: true } && (one.Is(UnitTag.Income) || isMended && IsMended(one)))];
        Ruins = [.. fallen.Select(static one => $"{BuildingService.GetIconBuildingPath()}{one.UnitId}_{one.Level - 1}")];
        Silver = Math.Min(Math.Max(0, limit - Unpaid), fallen.Where(IsMended).Sum(static one => (int)MathF.Ceiling(BuildingService.PriceOf(one, 0, one.Level) * part)));
        if (Silver > 0) EconomyInGameService.SubCoin(Silver);
    }

    static bool IsMended(BuildingDataContainer one) => one.Is(UnitTag.Tower) || Whom.IsHall(one);
}

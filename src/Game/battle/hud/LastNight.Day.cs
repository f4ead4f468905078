namespace Lanternhold;

// What the day before it was used for, and what else its silver was enough for.
public static partial class LastNight
{
    /// <summary>What everything cost that morning, and how much silver was spent before.</summary>
    static readonly Dictionary<BuildingDataContainer, int> prices = [];
    static float spentBefore;

    /// <summary>Nothing was bought yet today.</summary>
    public static bool IsUnspent => EconomyInGameService.CoinSpent == spentBefore;

    /// <summary>What the silver of the day was enough for, before any of it was spent.</summary>
    static readonly List<BuildingDataContainer> offers = [];

    /// <summary>The silver that was left at dusk, and how much of it could still have built something.</summary>
    static float left;
    static int silver;

    /// <summary>Whose soldiers were posted somewhere at dusk.</summary>
    public static IReadOnlyList<BuildingDataContainer> Posted => posted;
    static readonly List<BuildingDataContainer> posted = [];

    /// <summary>On which sides soldiers stood at dusk: by morning they may have fallen, or gone to help somebody.</summary>
    static readonly HashSet<string> held = [];

    /// <summary>Which part of the light thieves would have taken from who only watches them, before a boss.</summary>
    public static float Foreseen { get; private set; }

    /// <summary>The same as the day began, with all soldiers posted.</summary>
    static float atDawn;

    /// <summary>What so much of the silver of that day has spared of it.</summary>
    public static float Bought(float silver) => silver > 0 && EconomyInGameService.CoinSpent - spentBefore is > 0 and var spent ? Math.Max(0, atDawn - RoadForecast.AllSent.Light) * Math.Min(1, silver / spent) : 0;

    static void Rise()
    {
        atDawn = BattleManager.IsForetold ? RoadForecast.AllSent.Light : 0;
        spentBefore = EconomyInGameService.CoinSpent;
        // what a card has built by then was a gift
        foreach (var building in BuildingService.buildingDict.Values) prices[building] = NewToday.Has(building) ? 0 : building.Price;
    }

    static void CloseDay()
    {
        silver = EconomyInGameService.Liked() is var counted && BuildingService.IsAnythingToBuild(counted) ? (int)EconomyInGameService.coinInGamePlay - counted : 0;
        left = EconomyInGameService.coinInGamePlay;
        Foreseen = BattleManager.CheckBossContainInWave() ? new RoadForecast().Light : 0;
        foreach (var road in EnemyIndicatorService.Waiting) if (Sentries.HasSoldiers(road)) held.Add(Side(WaveMarkers.Way(road)));
        posted.AddRange(RoadGuard.Halls.Where(static hall => RoadGuard.PostOf(hall) != null));
        var ofDay = left + EconomyInGameService.CoinSpent - spentBefore;
        offers.AddRange(BuildingService.buildingDict.Values.Where(building => BuildingService.IsOpen(building) && building.Price <= ofDay));
        // of which the day itself has said that they would stop nobody, or that their silver does more in the purse
        if (Foreseen > 0) offers.RemoveAll(static hall => Whom.IsHall(hall) && (new RoadForecast(hall).Light >= Foreseen || RoadForecast.AtLeast(hall) <= 0));
        Unbought = ToBuy();
    }

    /// <summary>What could still have been bought at dusk, with the silver that was left: the best of it, and how much of the light all of it would have spared.</summary>
    public static (BuildingDataContainer Best, int Silver, float Light)? Unbought { get; private set; }

    static (BuildingDataContainer, int, float)? ToBuy()
    {
        if (silver <= 0) return null;
        var all = offers.Where(static one => one.Price <= silver).Select(static one => (Building: one, Light: Foreseen - new RoadForecast(one).Light)).OrderByDescending(static one => one.Light).ToList();
        if (all.Count == 0) return null;
        var (rest, light) = (silver, 0f);
        foreach (var (building, spared) in all) if (spared > 0 && building.Price <= rest) (rest, light) = (rest - building.Price, light + spared);
        return (all[0].Building, silver, Math.Min(light, Foreseen));
    }

    /// <summary>What would have stopped so many more of them on their road: soldiers who were posted nowhere, for nothing, or the cheapest hall that the day had silver for.</summary>
    public static (BuildingDataContainer Hall, int Price, int More)? Missed(int guest, int many)
    {
        if (Scenes.Find<RoadGuard>() is { } guard && guard.Idle(guest) is var idle && idle >= many && RoadGuard.Halls.FirstOrDefault(static hall => !posted.Contains(hall)) is { } home) return (home, 0, idle);
        return offers.Where(hall => Whom.IsHall(hall) && (hall.Is(UnitTag.Loft) || !guest.Is(UnitTag.Fly)) && hall.Price <= Spare && RoadGuard.More(hall) >= many).MinBy(static hall => hall.Price) is { } sold
            ? (sold, sold.Price, RoadGuard.More(sold)) : null;
    }

    /// <summary>What a hall might have cost: the silver that was left, and what went into all but halls and the keep, to which they owe their height.</summary>
    static float Spare => left + NewToday.All.Where(static one => !Whom.IsHall(one) && one != BuildingService.Keep).Sum(static one => prices.GetValueOrDefault(one));

    /// <summary>What that day had silver for, for who has built nothing of the kind or could have paid for more of it.</summary>
    static IEnumerable<BuildingDataContainer> Lacked(Func<BuildingDataContainer, bool> isMeant) => offers.Where(one => isMeant(one) && (one.Price <= left || !NewToday.All.Any(isMeant)));
}

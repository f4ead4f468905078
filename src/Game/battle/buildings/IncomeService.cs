namespace Lanternhold;

/// <summary>Buildings that share what raises their incomes.</summary>
public enum IncomeType { None, Farm, WindMild, House }

/// <summary>One thing that raises an income. Its owner makes it once and takes the same object out again.</summary>
public sealed class IncomeSourceContainer
{
    public const int Flat = 0, Multiplier = 1, Percent = 2;

    public float value;
    public string note = "";

    /// <summary>How the value counts: an amount, a factor on all, or a part of the base.</summary>
    public int type;
    public ISource? source;
}

public sealed class IncomeSources
{
    public readonly List<IncomeSourceContainer> sources = [];

    public float Sum(int type) => sources.Sum(s => s.type == type ? s.value : 0);
}

/// <summary>What raises the incomes of buildings, for those who show them. The silver itself comes from the buildings' income stat.</summary>
public static class IncomeService
{
    static readonly IncomeSources[] groups = [new(), new(), new(), new()];
    static readonly Dictionary<int, IncomeSources> incomeForOneDict = [];

    static IncomeService() => Host.AtEnd(Reset);

    public static void Reset()
    {
        foreach (var group in groups) group.sources.Clear();
        incomeForOneDict.Clear();
    }

    static IncomeType TypeOf(int unitId) =>
        unitId.Is(UnitTag.Farm) ? IncomeType.Farm : unitId.Is(UnitTag.Windmill) ? IncomeType.WindMild : IncomeType.House;

    static IncomeSources GetIncomeSource(Unit unit) => groups[(int)TypeOf(unit.unitId)];

    public static void Add(IncomeType type, IncomeSourceContainer source)
    {
        if (type == IncomeType.None || groups[(int)type].sources.Contains(source)) return;
        groups[(int)type].sources.Add(source);
        EventGamePlayManager.Emit(EventName.GamePlay.IncomeChanged);
    }

    public static void Remove(IncomeType type, IncomeSourceContainer source)
    {
        if (type == IncomeType.None) return;
        groups[(int)type].sources.Remove(source);
        EventGamePlayManager.Emit(EventName.GamePlay.IncomeChanged);
    }

    /// <summary>The same for a single building.</summary>
    public static void AddForOne(Unit unit, IncomeSourceContainer source)
    {
        if (!incomeForOneDict.TryGetValue(unit.uniqueId, out var own)) incomeForOneDict[unit.uniqueId] = own = new();
        if (!own.sources.Contains(source)) own.sources.Add(source);
        unit.Observer.Emit(UnitEventName.UpdateIncome);
    }

    public static void RemoveForOneStat(Unit unit, IncomeSourceContainer source)
    {
        if (incomeForOneDict.TryGetValue(unit.uniqueId, out var own) && own.sources.Remove(source)) unit.Observer.Emit(UnitEventName.UpdateIncome);
    }

    /// <summary>What all buildings of its kind share.</summary>
    public static IncomeSourceContainer[] GetIncomeSourceContainer(Unit unit) => [.. GetIncomeSource(unit).sources];

    /// <summary>What the next morning brings: the price of the night and all rents.</summary>
    public static float PayOfNight => EconomyInGameService.ShowCoinAdd(EconomyInGameService.NextPrice + NextMorning());

    /// <summary>What all buildings together will pay after this night, as it stands.</summary>
    public static float NextMorning()
    {
        var sum = 0f;
        foreach (var building in BuildingService.buildingDict.Values)
            if (building.Is(UnitTag.Income) && building.IsBuilt && !(BattleManager.IsNight && building.buildingData.isDie)
                && building.Unit.Object.Get<BuildingBaseUnitView>() is not { IsPreviewed: true })
                sum += GetLastIncomeDisplay(building.Unit);
        return sum;
    }

    /// <summary>What boons add to the next morning.</summary>
    public static Func<float>? Beside { get; set; }

    /// <summary>How much less they would add if a building went on in that form.</summary>
    public static float Loss(BuildingDataContainer building, StraitInfo form)
    {
        if (Beside == null || ModeService.IsMaxWave()) return 0;
        var (now, before) = (building.buildingData, Beside());
        building.buildingData = new();
        building.buildingData.SetCopy(now);
        building.buildingData.straitDict[++building.buildingData.level] = form.indexStrait;
        var loss = before - Beside();
        building.buildingData = now;
        return Math.Max(0, loss);
    }

    /// <summary>What those would have paid that fell in a night.</summary>
    public static float RentOfRuins => BuildingService.buildingDict.Values.Where(static building => building.Is(UnitTag.Income)
        && building is { IsBuilt: true, buildingData.isDie: true }).Sum(static building => GetLastIncomeDisplay(building.Unit));

    /// <summary>What a building will pay, with all that raises it.</summary>
    public static float GetLastIncomeDisplay(Unit unit) =>
        Raise(unit, BuildingService.GetBaseStatWithType(BuildingSetService.CurrentSet(), unit.uniqueId, EnumBase.BuildingStatTypeInCsv.Income));

    /// <summary>What it pays with such an income of its own.</summary>
    public static float Raise(Unit unit, float income)
    {
        var (shared, own) = (GetIncomeSource(unit), incomeForOneDict.GetValueOrDefault(unit.uniqueId));
        float Sum(int type) => shared.Sum(type) + (own?.Sum(type) ?? 0);
        var factor = shared.Sum(IncomeSourceContainer.Multiplier) is > 0 and var times ? times : 1;
        // nobody pays for what he has
        return Math.Max(0, (factor + (own?.Sum(IncomeSourceContainer.Multiplier) ?? 0)) * (income * (1 + Sum(IncomeSourceContainer.Percent)) + Sum(IncomeSourceContainer.Flat)));
    }
}

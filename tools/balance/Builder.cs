namespace Lanternhold.Tools;

/// <summary>What somebody buys before anything else, as long as there is time for it.</summary>
enum Habit { Thoughtful, HousesFirst, KeepFirst, GateFirst }

/// <summary>Decides what to build next: incomes that still pay back, from half of the purse; then what defends the roads of the coming night.</summary>
sealed class Builder
{
    /// <summary>What is bought before anything else in the first days, or saved for; for <see cref="Openings"/>.</summary>
    public static Func<BuildingDataContainer, bool>? opening;

    /// <summary>The same on the last day, and on those of <see cref="idle"/>, as far as the purse goes, the dearest first.</summary>
    public static Func<BuildingDataContainer, bool>? ending;

    /// <summary>On so many of the last days he builds nothing else and keeps his silver.</summary>
    public static int idle;

    /// <summary>The same on this day alone, from 1 on.</summary>
    public static int rests;

    /// <summary>The forms that his buildings may take, by turns; none for the first that there is.</summary>
    public static Func<BuildingDataContainer, TraitInfoContainer, bool>? forms;

    const int openingDays = 3;

    readonly HashSet<int> given = [];
    readonly Habit habit;
    readonly bool fences;
    readonly int nightsLeft;
    readonly HashSet<bool> north;
    float forIncome;

    public Builder(Habit habit, bool fences)
    {
        (this.habit, this.fences) = (habit, fences);
        nightsLeft = ModeService.GetMaxWave() - ModeService.CurrentWave;
        north = [.. ModeService.GetSpawnDataByWave()!.enemies.Select(e => Scenes.Find<SpawnPointManager>()!.spawnPoints[e.spawnLocation - 1].Object.Position.Y > ModeService.CenterPoint.Y)];
        forIncome = nightsLeft > 2 ? Silver * .55f : 0;
    }

    static float Silver => EconomyInGameService.coinInGamePlay;

    /// <summary>He could not get there.</summary>
    public void GiveUp(BuildSlot slot) => given.Add(slot.data!.UniqueId);

    /// <summary>What would still be of use tonight or later, whatever it costs.</summary>
    public List<BuildSlot> Useful => Open().FindAll(slot => IsIncome(slot) ? nightsLeft > 1 && Payback(slot) > 1.25f : IsOnTheWay(slot));

    /// <summary>What he takes of all that a sheet offers.</summary>
    public static int Form(BuildingDataContainer building) => forms == null ? 0
        : BuildingService.Choices(building).Index().Where(form => !BuildingService.IsLocked(building, form.Item) && forms(building, form.Item))
            .Select(static form => form.Index).ToList() is { Count: > 0 } fit ? fit[building.UniqueId % fit.Count] : 0;

    public BuildSlot? Next()
    {
        var open = Open();
        if (open.Find(s => s.data!.buildingData.isMain) is { data.Level: 0 } site && site.Price <= Silver) return site;
        if (opening is { } wish && ModeService.CurrentWave < openingDays && open.Where(s => wish(s.data!)).MinBy(static s => s.Price) is { } first
            && (first.Price <= Silver || first.data!.buildingData.isMain)) return first.Price <= Silver ? first : null;
        if (Ending(open) is { } last) return last;
        if (IsIdle) return null;
        if (habit == Habit.GateFirst) return open.Where(s => !s.data!.Is(UnitTag.Tower) && s.Price <= Silver).MinBy(s => (s.data!.Is(UnitTag.Gate) ? 0 : IsIncome(s) ? 1 : 2, s.Price));
        if (nightsLeft > 2 && open.Where(s => habit switch { Habit.HousesFirst => IsIncome(s), Habit.KeepFirst => s.data!.buildingData.isMain, _ => false } && s.Price <= Silver)
            .MinBy(static s => s.Price) is { } favourite) return favourite;
        var incomes = open.Where(s => IsIncome(s) && s.Price <= MathF.Min(forIncome, Silver) && Payback(s) > 1.25f).ToList();
        if (incomes.MaxBy(Payback) is { } income)
        {
            forIncome -= income.Price;
            return income;
        }
        // A raised castle lifts the cap of everything else: save for it once half of the defences wait for it.
        var castle = open.Find(s => s.data!.buildingData.isMain);
        var defences = open.Where(s => !IsIncome(s) && s != castle).ToList();
        var standing = BuildingService.buildingDict.Values.Count(b => b.Unit.Object.ActiveInHierarchy
            && b.Level >= BattleManager.mainBuilding!.Level && !b.buildingData.isMain && !b.Is(UnitTag.Income) && !b.Is(UnitTag.SmallWall));
        if (castle != null && castle.Price <= Silver && standing >= defences.Count) return castle;
        return defences.Where(s => s.Price <= Silver).MaxBy(Worth) ?? (castle != null && castle.Price <= Silver ? castle : null);
    }

    bool IsIdle => nightsLeft <= idle || ModeService.CurrentWave + 1 == rests;

    /// <summary>Of that kind what the purse pays; or the keep, where all of it waits for that.</summary>
    BuildSlot? Ending(List<BuildSlot> open) => ending is { } wish && (IsIdle || ModeService.IsMaxWave())
        ? open.Where(s => s.Price <= Silver && (wish(s.data!) || s.data!.buildingData.isMain && !open.Exists(other => wish(other.data!)))).MaxBy(static s => s.Price) : null;

    /// <summary>Without a thought.</summary>
    public BuildSlot? Nearest(Vector2 hero) => Ending(Open()) ?? Open().Where(s => !IsIdle && s.Price <= Silver).MinBy(s => Vector2.Distance(s.Object.Position, hero));

    List<BuildSlot> Open() => [.. Scenes.FindAll<BuildSlot>().Where(s => s.data != null && (fences || !s.data.Is(UnitTag.Wall)) && s.CanShow() && !given.Contains(s.data.UniqueId)).OrderBy(s => s.data!.UniqueId)];

    static bool IsIncome(BuildSlot slot) => slot.data!.Is(UnitTag.Income);

    float Payback(BuildSlot slot)
    {
        var building = slot.data!;
        float Income(int level) => BuildingService.GetBaseStatWithType(BuildingService.CurrentSet, building.UnitId, level, 0, BuildingStatTypeInCsv.Income);
        var fields = building.Unit.Object.Get<BuildingBaseUnitView>()!.openBuildings.Where(o => o.level == building.Level + 1).Sum(o => o.buildings.Count);
        return (Income(building.Level + 1) - Income(building.Level) + fields) * (nightsLeft - 1) / slot.Price;
    }

    float Worth(BuildSlot slot)
    {
        var building = slot.data!;
        var use = building.Is(UnitTag.Tower) ? 1 : building.Is(UnitTag.Barracks) || building.Is(UnitTag.Loft) ? .95f : .6f;
        return (IsOnTheWay(slot) ? use : .05f) / (building.Level + 1);
    }

    bool IsOnTheWay(BuildSlot slot) => !slot.data!.Is(UnitTag.Wall) || north.Contains(slot.data!.UnitTransform.Position.Y > ModeService.CenterPoint.Y);
}

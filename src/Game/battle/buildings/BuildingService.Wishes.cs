namespace Lanternhold;

public static partial class BuildingService
{
    /// <summary>The silver is enough for something worth having tonight.</summary>
    /// <param name="kept">So much of it stays in the purse.</param>
    public static bool IsAnythingToBuild(int kept = 0)
    {
        foreach (var building in buildingDict.Values) if (building.Price <= WishList.Left - kept && IsWorthIt(building)) return true;
        return false;
    }

    /// <summary>A gate by which nobody comes can wait.</summary>
    static bool IsWorthIt(BuildingDataContainer building) => CanBuild(building) && IsOfUse(building);
    static bool IsOfUse(BuildingDataContainer building) => Pays(building) && Dreaded.IsOnTheirWay(building) && Repays(building) && HelpsTonight(building);

    /// <summary>Of all that is worth having tonight, for whatever silver.</summary>
    public static BuildingDataContainer? CheapestOfUse => buildingDict.Values.Where(static building => IsOpen(building) && IsOfUse(building)).OrderBy(static building => building.Price).ThenBy(static building => building.UniqueId).FirstOrDefault();

    /// <summary>How many more come from there by night with its next level.</summary>
    public static Func<BuildingDataContainer, int>? Sends { get; set; }

    /// <summary>How many more are stopped with its next level who would walk past everybody tonight, and who most of them are.</summary>
    public static Func<BuildingDataContainer, Trait?, (int Guest, int More)>? Stops { get; set; }

    /// <summary>The same in a few words for its sheet, also that it is nobody; null for what stops nobody anyway.</summary>
    public static Func<BuildingDataContainer, string?>? Promises { get; set; }

    /// <summary>Its next level changes something: who is stopped, what falls, or what tonight's boss minds.</summary>
    public static bool HelpsTonight(BuildingDataContainer building) => IsIdle?.Invoke(building) != true || ModeService.Bosses.SelectMany(UnitTags.DreadsOf).Any(building.Is);

    /// <summary>It is there to stop those who come tonight, and its next level would stop nobody more.</summary>
    public static Func<BuildingDataContainer, bool>? IsIdle { get; set; }

    /// <summary>It is foretold to lie in ruins before tonight's boss comes.</summary>
    public static Func<BuildingDataContainer, bool>? Falls { get; set; }

    /// <summary>Which part of its light the keep would keep tonight with its next level, of what they take who walk past everybody.</summary>
    public static Func<BuildingDataContainer, float>? Spares { get; set; }

    /// <summary>The drawing of the card because of which more light would go tonight with its next level: it wants the silver kept that this costs.</summary>
    public static Func<BuildingDataContainer, string?>? Hurts { get; set; }

    /// <summary>Before the last night silver is no gain any more: only a mill can still do something else, and whoever lives there may help.</summary>
    public static bool Pays(BuildingDataContainer building) => !ModeService.IsMaxWave() || DoesMore(building);

    /// <summary>It is worth its silver: what is only good for rent brings that back in the mornings that are left.</summary>
    public static bool Repays(BuildingDataContainer building) => DoesMore(building)
        || (BuildingGain.Of(building).Find(static gain => gain.Picture == "silver").Amount + Opens(building)) * Paydays >= building.Price;

    /// <summary>Mornings that are still to come in this battle.</summary>
    static int Paydays => ModeService.GetMaxWave() - 1 - ModeService.CurrentWave;

    /// <summary>How much more silver it will have brought until the end with that form; 0 for what is there for something else.</summary>
    public static float Brings(BuildingDataContainer building, StraitInfo form) => building.Is(UnitTag.Income) && form.strait is EnumBase.Trait.None or EnumBase.Trait.ProsperousFarm
        ? BuildingGain.Between(building, form).Find(static gain => gain.Picture == "silver").Amount * Paydays : 0;

    /// <summary>It is there for more than silver.</summary>
    static bool DoesMore(BuildingDataContainer building) => !building.Is(UnitTag.Income) || Sends?.Invoke(building) > 0
        || Choices(building).Exists(static form => form.traitInfo.strait is not (EnumBase.Trait.None or EnumBase.Trait.ProsperousFarm));

    /// <summary>Silver for all that can still help by night in this battle, with what opens on the way.</summary>
    public static float PriceOfAll() => ToCome(Top).Where(static one => !one.Is(UnitTag.Income) && !one.Is(UnitTag.SmallWall)).Sum(static one => PriceOf(one, one.Level, Math.Min(Top, Highest(one.UnitId))));

    /// <summary>Silver for its levels above one, up to another.</summary>
    public static float PriceOf(BuildingDataContainer building, int from, int to) =>
        Enumerable.Range(from, Math.Max(0, to - from)).Sum(level => GetBaseStatWithType(CurrentSet, building.UnitId, level, 0, BuildingStatTypeInCsv.BuildingCost));

    /// <summary>How many levels the silver in the hand buys, always the cheapest next; a higher keep lets others grow.</summary>
    public static int LevelsToBuy()
    {
        var (silver, many) = (WishList.Left, 0);
        var next = new PriorityQueue<(BuildingDataContainer Building, int Level), float>(buildingDict.Values.Where(static one => CanBuild(one) && Pays(one)).Select(static one => ((one, one.Level), (float)one.Price)));
        for (; next.TryDequeue(out var one, out var price) && price <= silver; many++)
        {
            silver -= price;
            var (building, level) = (one.Building, one.Level + 1);
            if (CanShowUpgradeBuilding(CurrentSet, building.UniqueId, building.UnitId, level)) next.Enqueue((building, level), PriceOf(building, level, level + 1));
            if (building == Keep && one.Level == Keep.Level) foreach (var other in buildingDict.Values) if (WaitsForKeep(other) && Pays(other)) next.Enqueue((other, other.Level), other.Price);
        }
        return many;
    }

    /// <summary>How high the keep can grow.</summary>
    static int Top => BattleManager.mainBuilding is { } castle ? Highest(castle.UnitId) : int.MaxValue;

    /// <summary>Places with nothing on them: those that are open, and those that the others can still open in this battle.</summary>
    public static List<BuildingDataContainer> PlacesToCome() =>
        ToCome(Top).FindAll(static place => place is { Level: 0, isDependency: false } && Highest(place.UnitId) > 0);

    static int Highest(int id) => GetLevelMaxBuilding(CurrentSet, id);

    /// <summary>All that is there, and all that it opens as it grows.</summary>
    /// <param name="top">The level of the keep: no other grows higher.</param>
    /// <param name="of">Only buildings of a kind, which open each other.</param>
    public static List<BuildingDataContainer> ToCome(int top, Func<BuildingDataContainer, bool>? of = null)
    {
        List<BuildingDataContainer> open = [.. buildingDict.Values.Where(building => building.Unit is { Object.ActiveInHierarchy: true } && of?.Invoke(building) != false)];
        var known = open.ToHashSet();
        for (var i = 0; i < open.Count; i++)
            foreach (var group in open[i].Unit.Object.Get<BuildingBaseUnitView>()?.openBuildings ?? [])
                if (group.level <= Math.Min(top, Highest(open[i].UnitId)))
                    foreach (var unit in group.buildings)
                        if (GetBuilding(unit.uniqueId) is { } next && of?.Invoke(next) != false && MayStand(next) && known.Add(next)) open.Add(next);
        return open;
    }

    static bool MayStand(BuildingDataContainer building) => Highest(building.UnitId) > 0 && !BuildingIdLockList.Contains(building.UnitId) && !BuildingDataContainerLockList.Contains(building);

    /// <summary>What can stand in the places that its next level opens. The pieces of a wall have none of their own.</summary>
    internal static IEnumerable<BuildingDataContainer> Opened(BuildingDataContainer building) => building.Is(UnitTag.Wall) ? [] : (building.Unit.Object.Get<BuildingBaseUnitView>()?.openBuildings ?? [])
        .Where(group => group.level == building.Level + 1).SelectMany(static group => group.buildings).Select(static unit => GetBuilding(unit.uniqueId))
        .OfType<BuildingDataContainer>().Where(next => !next.Unit.Object.ActiveInHierarchy && MayStand(next) && IsInTime(next, building));

    /// <summary>It can still be of use once another one is bought: on the last morning the silver has to be enough for both.</summary>
    internal static bool IsInTime(BuildingDataContainer next, BuildingDataContainer first) => !ModeService.IsMaxWave() || next.Price <= WishList.Left - first.Price;

    /// <summary>What a building can bear more with its next level, whichever form that has.</summary>
    public static string MoreHealth(BuildingDataContainer building) => $"{Texts.Get("gameplay", "gain_heal")} {Tougher(building)}".Trim();

    static string Tougher(BuildingDataContainer building) => BuildingGain.Of(building).Find(static gain => gain.Picture == "shield").Text;

    /// <summary>How many places these are.</summary>
    public static int Opens(BuildingDataContainer building) => Opened(building).Count();

    /// <summary>How many places of which kind its next level opens; else how much longer the keep holds out with it, or what the building is for.</summary>
    public static string Describe(BuildingDataContainer building)
    {
        var opens = Opened(building).GroupBy(static next => next.UnitId).OrderByDescending(static alike => alike.Count())
            .Select(static alike => (alike.Count() is > 1 and var many ? $"{many}×\u00A0" : "") + Texts.Get("building", $"building_name_{alike.Key}"));
        if (string.Join(", ", opens) is { Length: > 0 } places) return Texts.Get("gameplay", "build_opens", places);
        var isFor = Texts.Get("building", $"building_des_{building.UnitId}");
        if (building is not { Level: > 0, IsHighest: false } || !building.Is(UnitTag.Castle)) return isFor;
        return ModeService.IsMaxWave() ? Texts.Get("gameplay", "build_keep_lasts", Tougher(building).TrimStart('+')) : $"{MoreHealth(building)}. {isFor}";
    }

    /// <summary>The silver that lacks for its next level, without what is promised to others.</summary>
    public static float Missing(BuildingDataContainer building) => building.Price - EconomyInGameService.coinInGamePlay - EconomyInGameService.CoinHeld + WishList.Promised(building);

    /// <summary>It can be built or grow now and is not bought yet, and the silver is there.</summary>
    public static bool CanBuild(BuildingDataContainer building) => IsOpen(building) && !WishList.Has(building) && building.Price <= WishList.Left;

    /// <summary>It can be built or grow now, for whatever silver.</summary>
    public static bool IsOpen(BuildingDataContainer building) =>
        !building.Is(UnitTag.SmallWall) && !BuildingIdLockList.Contains(building.UnitId) && FirstBattle.CanBuild(building)
        && building.Unit is { Object.ActiveInHierarchy: true } && building.MayGrow;

    /// <summary>It stands as high as the keep lets it, and could be higher.</summary>
    public static bool WaitsForKeep(BuildingDataContainer building) => building is { Level: > 0, isDependency: false } && building != Keep && !building.IsHighest && !building.MayGrow;

    /// <summary>The keep, if it can grow and is not bought yet, for whatever silver: who reads its price in time can save for it.</summary>
    public static BuildingDataContainer? KeepToRaise => Keep is { } keep && IsOpen(keep) && !WishList.Has(keep) ? keep : null;

    /// <summary>Why such a building cannot grow now, and what the keep costs, if that still can.</summary>
    public static string WhyKeepFirst => FirstBattle.Lesson == null && Keep is { } first && !IsOpen(first) ? Texts.Get("gameplay", "build_highest")
        : KeepToRaise is { } keep ? Texts.Get("unit", "after_keep", keep.Price) : Texts.Get("gameplay", "build_after_castle");

    /// <summary>The signs of all that is worth it, and first that of a keep that does not stand yet.</summary>
    public static IEnumerable<BuildSlot> SignsToPay => buildingDict.Values.Where(IsWorthIt).OrderByDescending(static building => building.Is(UnitTag.Castle) && building.Level == 0)
        .Select(static building => building.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown).OfType<BuildSlot>();
}

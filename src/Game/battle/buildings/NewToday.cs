namespace Lanternhold;

/// <summary>
/// Bosses get used to what stands there: of a kind that one dreads only what was built or raised on his own morning surprises him in his last act, if none of it is higher. Where nothing of it could grow so high that day, and there was no silver to let it, what stands there does.
/// So it is a choice each time.
/// </summary>
public static class NewToday
{
    /// <summary>What was built on this day, or the one before this night, or came to its level.</summary>
    public static IReadOnlyCollection<BuildingDataContainer> All => today;
    static readonly HashSet<BuildingDataContainer> today = [];

    public static bool Has(UnitContainer one) => one is BuildingDataContainer building && today.Contains(building);

    /// <summary>Kinds of which nothing could grow as this day began.</summary>
    static readonly HashSet<UnitTag> grown = [];

    static readonly Listeners battle = new() { { EventName.GamePlay.StartDay, Forget }, { EventName.GamePlay.MorningTold, Look }, { EventName.GamePlay.Building.BuildOrUpgradeSuccess, static built => today.Add(built) } };

    static NewToday() => Host.AtEnd(Forget);

    internal sealed class Service() : BattleService(Begin, End);

    static void Begin()
    {
        BossActs.Surprise = By;
        battle.Begin(EventGamePlayManager);
    }

    static void End()
    {
        battle.End();
        Forget();
    }

    static void Forget()
    {
        today.Clear();
        grown.Clear();
    }

    static void Look()
    {
        foreach (var kind in ModeService.Bosses.SelectMany(UnitTags.DreadsOf)) if (!BuildingService.buildingDict.Values.Any(one => Reaches(one, kind) && MayGrow(one))) grown.Add(kind);
    }

    static bool MayGrow(BuildingDataContainer building) =>
        BuildingService.IsOpen(building) || BuildingService.WaitsForKeep(building) && BuildingService.KeepToRaise is { } keep && keep.Price + building.Price <= WishList.Left;

    /// <summary>With its next level nothing of that kind is higher: small ones beside a high one surprise nobody.</summary>
    public static bool Reaches(BuildingDataContainer building, UnitTag kind) => building.Is(kind) && building.Level + 1 >= (BossActs.Best(kind)?.Level ?? 0);

    /// <summary>What of that kind surprises tonight's boss: the highest, if that is of today.</summary>
    public static UnitContainer? By(UnitTag kind) => By(kind, static _ => true);

    /// <param name="stands">Only of these.</param>
    public static UnitContainer? By(UnitTag kind, Func<UnitContainer, bool> stands) => BossActs.Best(kind, stands) is not { } best ? null : BossActs.Best(kind, one => Has(one) && one.Level >= best.Level && stands(one)) ?? (grown.Contains(kind) ? best : null);

    /// <summary>Of a kind that he dreads there is nothing yet that he will see, and any that becomes as high as the highest would do.</summary>
    public static bool IsWanted(int boss, UnitTag kind) => !BattleManager.IsNight && ModeService.Bosses.Contains(boss) && By(kind, static one => one is not BuildingDataContainer house || BuildingService.Falls?.Invoke(house) != true) == null;
}

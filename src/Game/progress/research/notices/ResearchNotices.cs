namespace Lanternhold;

/// <summary>How a unit was before things were found out, and how it is now.</summary>
public readonly record struct ResearchResult(int UnitId, (float Attack, float Health) Old, (float Attack, float Health) Now);

/// <summary>
/// Tells what research has changed, at home and over its window: first what it has opened, then how strong everybody has become.
/// What came to its end while nobody looked waits, and is told together.
/// </summary>
public static class ResearchNotices
{
    const int most = 4;
    const double every = 3;

    static readonly Queue<BuildingResearchConfig> opened = [];
    static readonly SortedDictionary<int, (float Attack, float Health)> before = [];
    static double next;

    static ResearchNotices() => Host.AtEnd(() =>
    {
        opened.Clear();
        before.Clear();
        next = 0;
    });

    /// <summary>Something will be finished in this moment: notes how those are whom it changes.</summary>
    public static void Prepare(BuildingResearchConfig node)
    {
        if (node.nodeType == BuildingResearchNodeType.UnlockLevelOrTrait) opened.Enqueue(node);
        else foreach (var unit in GetUnits(node)) before.TryAdd(unit, Look(unit));
    }

    /// <summary>One stands for its kind: the footman for all who fight up close.</summary>
    internal static IEnumerable<int> GetUnits(BuildingResearchConfig node) => node.unitCondition.Length == 0 ? GetAllUnits(node).Take(1) : GetAllUnits(node).DistinctBy(U.GetUnitFaction);

    internal static IEnumerable<int> GetAllUnits(BuildingResearchConfig node) => node.nodeType switch
    {
        BuildingResearchNodeType.BuffTroopMelee => UnitTags.All(UnitTag.Melee),
        BuildingResearchNodeType.BuffTroopRange => UnitTags.All(UnitTag.Range),
        _ => node.unitCondition.Select(unit => unit.unitId),
    };

    internal static string GetPicture(int unit) => U.IsUnitType(unit, UnitType.Ally) ? $"Graphics/IconTroop/unit_{unit}" : $"Graphics/IconBuilding/unit_{unit}_0";

    static (float Attack, float Health) Look(int unit) => BuildingResearchStatViewService.GetStatCollection(unit) is { } stats
        ? (stats.GetValue(BuildingResearchStatViewService.GetDamage(stats)), stats.GetValue(RPGStatType.Health)) : default;

    /// <summary>Shows what there is to tell, if nothing else is on the screen.</summary>
    public static void ShowNext()
    {
        if (opened.Count == 0 && before.Count == 0 || Time.UnscaledNow < next || !(UILoader.IsNoModalShowed() || UILoader.TopModal is ScreenBuildingResearch && !UILoader.IsInTransition)) return;
        next = Time.UnscaledNow + every;
        var notice = UILoader.Overlay<ShortNotiResearchResult>("short_noti_research_result");
        if (opened.Count > 0) notice?.Show([.. Enumerable.Range(0, Math.Min(most, opened.Count)).Select(_ => opened.Dequeue())]);
        else
        {
            notice?.Show([.. before.Select(unit => new ResearchResult(unit.Key, unit.Value, Look(unit.Key)))]);
            before.Clear();
        }
    }
}

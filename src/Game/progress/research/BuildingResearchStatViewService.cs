namespace Lanternhold;

/// <summary>What the player's research is worth: battles give these bonuses, and windows count with them.</summary>
public static class BuildingResearchStatViewService
{
    /// <summary>All that is found out; many steps of a line are one bonus.</summary>
    public static IEnumerable<ResearchBonus> GetModifiers() =>
        from node in BuildingResearchTreeService.GetUnlockedConfigList()
        where node.nodeType != BuildingResearchNodeType.UnlockLevelOrTrait
        from row in node.Stats?.nodeStatConfig ?? []
        group (node, row.value) by (node.nodeType, Buildings: string.Join(' ', node.unitCondition.Select(unit => unit.unitId)), row.statType, IsStraight: node.nodeRewardArr.Length > 0) into alike
        let buildings = alike.Key.Buildings.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse).ToArray()
        select new ResearchBonus(alike.First().node, buildings, alike.Key.statType, alike.Key.IsStraight ? RPGStatModType.BaseAdd : RPGStatModType.BasePercent, alike.Sum(one => one.value));

    /// <summary>A building or troop as it first stands in the night, with all that is found out. None for others.</summary>
    public static RPGStatCollection? GetStatCollection(int unitId)
    {
        var stats = U.GetUnitType(unitId) switch
        {
            UnitType.Ally => TroopStatViewService.GetTroopStat(unitId),
            UnitType.Build => BuildingStatViewService.GetBuildingStat(unitId, 1, 0),
            _ => null,
        };
        if (stats == null) return null;
        foreach (var bonus in GetModifiers().Where(bonus => bonus.IsFor(unitId)))
            stats.AddStatModifier(bonus.Stat == RPGStatType.Attack ? GetDamage(stats) : bonus.Stat, new RPGStatModifier(bonus.Kind, bonus.Value), update: true);
        return stats;
    }

    /// <summary>What the next step of a line changes: how strong one of those is whom it is about, now and then.</summary>
    public static (float Now, float Then)? GetGrowth(BuildingResearchConfig node)
    {
        if (node is not { line: not null, Stats.nodeStatConfig: [var gain, ..] } || ResearchNotices.GetUnits(node).FirstOrDefault() is not (> 0 and var unit) || GetStatCollection(unit) is not { } stats) return null;
        var type = gain.statType == RPGStatType.Attack ? GetDamage(stats) : gain.statType;
        var now = stats.GetValue(type);
        stats.AddStatModifier(type, new RPGStatModifier(RPGStatModType.BasePercent, gain.value), update: true);
        return (now, stats.GetValue(type));
    }

    /// <summary>The damage that somebody does: with his arms, or from afar.</summary>
    public static RPGStatType GetDamage(RPGStatCollection stats) => stats.GetValue(RPGStatType.RangeDamage) > 0 ? RPGStatType.RangeDamage : RPGStatType.MeleeDamage;
}

using System.Globalization;

namespace Lanternhold;

/// <summary>How nodes of research are called and described.</summary>
public static class ResearchTexts
{
    static string Text(string key) => Texts.Get("building_research", key);

    /// <summary>The trait that a node opens; none where it opens a level.</summary>
    static TraitInfoContainer? Trait(BuildingResearchConfig node) =>
        node is { unitCondition: [var building, ..], Stats.nodeStatConfig: [var level, var number, ..] }
            ? BuildingService.GetStraitInfos(0, building.unitId, (int)level.value).ElementAtOrDefault((int)number.value - 1) : null;

    /// <summary>The troop that comes with the trait that a node opens; 0 for none.</summary>
    public static int GetTroopId(this BuildingResearchConfig node) => node.nodeType == BuildingResearchNodeType.UnlockLevelOrTrait ? Trait(node)?.traitInfo.spawnId ?? 0 : 0;

    /// <summary>"Stronger towers 6", "Big Bow", "Wick Tower, level 4".</summary>
    public static string GetNameLocalize(this BuildingResearchConfig node)
    {
        if (node.line is { } line) return $"{Text($"line_{line.id}")} {node.Step}";
        return Trait(node)?.nameLocalize ?? string.Format(Text("level_name"), Text($"node_{node.id}"), Level(node));
    }

    /// <summary>"Stronger towers 6: +30%"; what opens something is said by its name.</summary>
    public static string GetNameWithGain(this BuildingResearchConfig node) =>
        node.line == null ? node.GetNameLocalize() : $"{node.GetNameLocalize()}: {Gain(node.Stats!.nodeStatConfig[0].value)}";

    /// <summary>The same for the tile on a page that says what it is about.</summary>
    public static string GetShortName(this BuildingResearchConfig node) =>
        node.line is { } line ? $"{Text($"line_{line.id}_short")} {node.Step}" : Trait(node)?.nameLocalize ?? string.Format(Text("level_short"), Text($"node_{node.id}"), Level(node));

    public static string GetDesLocalize(this BuildingResearchConfig node)
    {
        if (node.line is { } line)
        {
            var gain = node.Stats!.nodeStatConfig[0].value;
            var words = string.Format(Text("des_line"), Text($"line_{line.id}_who"), Percent(gain));
            return node.Step == 1 ? words : $"{words} {string.Format(Text("des_line_before"), Percent(node.Before + gain))}";
        }
        var building = Texts.Get("building", $"building_name_{node.unitCondition[0].unitId}");
        return Trait(node) is { } trait ? string.Format(Text("des_trait"), building, trait.desLocalize) : string.Format(Text("des_level"), Text($"node_{node.id}"), Level(node));
    }

    /// <summary>"Attack of all towers".</summary>
    public static string GetNameLocalize(this ResearchBonus bonus) => bonus.First.line is { } line ? Text($"line_{line.id}_who") : bonus.First.GetNameLocalize();
    public static string GetValueLocalize(this ResearchBonus bonus) => bonus.Kind == RPGStatModType.BasePercent ? Gain(bonus.Value) : $"+{U.FormatStat(bonus.Value)}";

    public static string GetIcon(this BuildingResearchConfig node) => node.iconName != "" ? node.iconName : Trait(node)?.iconPath ?? "hammer";

    static int Level(BuildingResearchConfig node) => (int)(node.Stats?.nodeStatConfig.FirstOrDefault()?.value ?? 0);
    static string Gain(float part) => $"+{U.FormatPercent(part)}";
    static string Percent(float part) => MathF.Round(part * 100).ToString("0", CultureInfo.InvariantCulture);
}

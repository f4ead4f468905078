namespace Lanternhold;

/// <summary>What a finished node does.</summary>
public enum BuildingResearchNodeType { BuffBuilding, BuffTroopMelee, BuffTroopRange, UnlockLevelOrTrait }

/// <summary>The pages on which the window of research shows the nodes.</summary>
public enum ResearchPlace { Towers, Keep, Troops, Fences }

/// <summary>The nodes of a research tree: those that are written out, and the steps of its lines.</summary>
[Content("Collection/building/building_research_config")]
[Content("Collection/building/building_research_unlock_config")]
[Content("Collection/building/building_research_upgrade_config")]
public sealed class BuildingResearchCollection
{
    BuildingResearchConfig[]? nodes;
    Dictionary<int, BuildingResearchConfig>? byId;

    public BuildingResearchConfig[] dataGroups = [];
    public ResearchLine[] lines = [];
    public ResearchSteps steps = new();

    [NotStored]
    public IReadOnlyList<BuildingResearchConfig> Nodes => nodes ??= [.. dataGroups, .. lines.SelectMany(steps.Make)];

    public BuildingResearchConfig? Find(int id) => (byId ??= Nodes.DistinctBy(node => node.id).ToDictionary(node => node.id)).GetValueOrDefault(id);

    /// <summary>The step that holds the one which had this number when all of a line were small.</summary>
    public BuildingResearchConfig? FindHolding(int id) => Nodes.FirstOrDefault(node => node.line != null && id <= node.id && id > node.id - node.Size);
}

/// <summary>One thing to find out: what it needs, what it costs, what it does.</summary>
public sealed class BuildingResearchConfig
{
    public int id, row, column;
    public ResearchPlace place;
    public BuildingResearchNodeType nodeType;

    /// <summary>It can be seen but not researched yet.</summary>
    public bool isLockNode;

    /// <summary>The stage to which the player must have come; 0 for none.</summary>
    public int stageOpen;
    public NodeDependency[] nodeDependency = [];

    /// <summary>The buildings that it is about; troops are told by the node's type.</summary>
    public UnitConditionConfig[] unitCondition = [];

    /// <summary>How often it can be researched. All times cost and give what the first row says.</summary>
    public NodeStatContainer[] nodeContainerConfigs = [];
    [Field(Names = typeof(Picture))] public string iconName = "";

    /// <summary>Paid when it is finished; such a node adds numbers, not percents.</summary>
    public Reward[] nodeRewardArr = [];

    /// <summary>The line of which it is a step.</summary>
    [NotStored] public ResearchLine? line;

    /// <summary>Its place in the line, from 1; 0 for one that is written out.</summary>
    [NotStored] public int Step { get; init; }

    /// <summary>How many small steps it holds.</summary>
    [NotStored] public int Size { get; init; }

    /// <summary>What the steps before it have added.</summary>
    [NotStored] public float Before { get; init; }

    [NotStored] public NodeStatContainer? Stats => nodeContainerConfigs.FirstOrDefault();
}

public sealed class NodeDependency
{
    /// <summary>A node of the same tree, and how often it must have been researched. One under way counts.</summary>
    public int nodeDependency, nodeUpgradeCount = 1;
}

public sealed class UnitConditionConfig { [Field(Names = typeof(Unit))] public int unitId; }

public sealed class NodeStatContainer
{
    public int level;

    /// <summary>Of a node that opens something: the level, then the number of the trait, from 1.</summary>
    public NodeStatConfig[] nodeStatConfig = [];
    public CostRequire[] costRequires = [];

    /// <summary>Seconds.</summary>
    public float interval;
}

public sealed class NodeStatConfig
{
    public RPGStatType statType = RPGStatType.None;
    public float value;
}

/// <summary>The same gain again and again, each step as a node of its own that needs the one before. Its steps have the numbers after its own.</summary>
public sealed class ResearchLine
{
    public int id, row, column;
    public ResearchPlace place;
    public BuildingResearchNodeType nodeType;
    [Field(Names = typeof(Unit))] public int[] units = [];
    public RPGStatType statType;
    [Field(Names = typeof(Picture))] public string iconName = "";
}

/// <summary>What the steps of all lines give, cost and take: so many small ones, of which the first are had together, so that each is felt in the next battle.</summary>
public sealed class ResearchSteps
{
    public int count;

    /// <summary>How many small steps the first nodes of a line hold; all later ones are one each.</summary>
    public int[] together = [];

    /// <summary>Part of the stat that each small step adds.</summary>
    public float gain;

    /// <summary>Gold of the first small steps; later ones cost a little more each time.</summary>
    public float[] prices = [];
    public float price, priceMore;

    /// <summary>Seconds of the first nodes; later ones take longer with the square of the steps so far, up to a limit.</summary>
    public float[] times = [];
    public float timeMore, longest;

    public IEnumerable<BuildingResearchConfig> Make(ResearchLine line)
    {
        for (var (step, last) = (1, 0); last < count; step++)
        {
            var (first, size) = (last + 1, Math.Clamp(together.ElementAtOrDefault(step - 1), 1, count - last));
            last += size;
            yield return Make(line, step, first, size);
        }
    }

    BuildingResearchConfig Make(ResearchLine line, int step, int first, int size)
    {
        var last = first + size - 1;
        return new()
        {
            id = line.id + last, row = line.row, column = line.column, place = line.place, nodeType = line.nodeType, iconName = line.iconName,
            line = line, Step = step, Size = size, Before = gain * (first - 1),
            nodeDependency = step > 1 ? [new() { nodeDependency = line.id + first - 1 }] : [],
            unitCondition = [.. line.units.Select(unit => new UnitConditionConfig { unitId = unit })],
            nodeContainerConfigs =
            [
                new()
                {
                    nodeStatConfig = [new() { statType = line.statType, value = gain * size }],
                    costRequires = [new(ResourceType.MoneyType, (int)MoneyType.Gold, Enumerable.Range(first, size).Sum(GetPrice))],
                    interval = step <= times.Length ? times[step - 1] : Math.Min(longest, timeMore * last * last),
                },
            ],
        };
    }

    float GetPrice(int step) => step <= prices.Length ? prices[step - 1] : price + priceMore * step;
}

[Content("Collection/building/building_research_common_config")]
public sealed class BuildingResearchCommonCollection { public BuildingResearchCommonConfig dataGroups = new(); }

public sealed class BuildingResearchCommonConfig
{
    /// <summary>Teams that everybody has, and those with the pack for one more.</summary>
    public int numberResearcherTeam, numberMaxResearcherTeam;

    /// <summary>So many gems end so many seconds of waiting.</summary>
    public int skipGemNumberRequire, skipGemTimeReduce;

    /// <summary>The part of its time that research does not take with the pack for that.</summary>
    public float packTimeReduceValue;
}

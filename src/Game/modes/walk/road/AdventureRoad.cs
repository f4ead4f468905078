namespace Lanternhold;

public enum AdventureSlotTypes { Null = 0, Battle = 1, Gate = 2, Shop = 3, Shrine = 4, Chest = 5, Normal = 6, Hero = 7 }

/// <summary>The road: its rows one after the other, of which each player takes one station. It is the same in every season; what waits there is not.</summary>
[Content("Collection/adventure_mode/adventure_progress")]
public sealed class AdventureProgressCollection
{
    public AdventureProgressModel[] dataGroups = [];

    /// <summary>The last row stands for one that does not exist.</summary>
    public AdventureProgressModel GetNodeConfig(int order) => Array.Find(dataGroups, row => row.order == order) ?? dataGroups[^1];

    /// <summary>One of type Null where there is none.</summary>
    public AdventureSlotDetail GetNodeConfig(int order, int slot) => Array.Find(dataGroups, row => row.order == order)?.details.ElementAtOrDefault(slot) ?? new();

    public IEnumerable<AdventureProgressModel> GetAllNodeType(AdventureSlotTypes type) => dataGroups.Where(row => Array.Exists(row.details, slot => slot.slotType == type));
}

public sealed class AdventureProgressModel
{
    /// <summary>From 1, which is the start.</summary>
    public int order;

    /// <summary>What lies in a farther one can't be seen yet.</summary>
    public int region;
    public AdventureSlotDetail[] details = [];
}

public sealed class AdventureSlotDetail
{
    /// <summary>Its place in the row, from 0.</summary>
    public int slot;
    public AdventureSlotTypes slotType;

    /// <summary>
    /// First what waits there, as a place in the season's list of such things. A battle goes on with the numbers of blessings and curses and with how
    /// hard it is, from 0; a shrine with its second candle.
    /// </summary>
    public int[] typeValues = [];

    /// <summary>What it looks like, and what grows on it; 0 for nothing.</summary>
    public int themeId, decorId;

    internal int Value(int place) => typeValues.ElementAtOrDefault(place);
}

/// <summary>What waits on the road: for each kind of station some lists, of which a season names one.</summary>
[Content("Collection/adventure_mode/adventure_node_template_config")]
public sealed class AdventureNodeTemplateCollection
{
    public AdventureNodeTemplateData[] dataGroups = [];

    /// <summary>The real thing behind a place in a list. A list or a place that does not exist is the last one.</summary>
    public int GetRealId(AdventureSlotTypes type, int templateId, int id)
    {
        var lists = dataGroups.First(row => row.adventureSlotType == type).nodeTemplates;
        var list = (Array.FindLast(lists, row => row.id == templateId) ?? lists[^1]).templates;
        return list[Math.Min(id, list.Length - 1)].idTemplate;
    }
}

public sealed class AdventureNodeTemplateData { public AdventureSlotTypes adventureSlotType; public NodeTemplate[] nodeTemplates = []; }
public sealed class NodeTemplate { public int id; public IntArray[] templates = []; }
public sealed class IntArray { public int idTemplate; }

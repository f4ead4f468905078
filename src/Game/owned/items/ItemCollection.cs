namespace Lanternhold;

public enum WeaponForm { None, Melee, Range }
public enum Grade { A, S, SR }

/// <summary>What each item is: how a weapon attacks, and the numbers of its two skills.</summary>
[Content("Collection/item/item_config")]
public sealed class ItemCollection
{
    public ItemConfig[] dataGroups = [];
    Dictionary<int, ItemConfig>? dict;

    public ItemConfig? GetItemConfig(int id) => (dict ??= dataGroups.DistinctBy(item => item.id).ToDictionary(item => item.id)).GetValueOrDefault(id);
}

public sealed class ItemConfig
{
    public int id;
    public WeaponForm form;

    /// <summary>Added to those of the wearer.</summary>
    public float attackSpeed, attackRange;

    /// <summary>What a weapon does in a whole night to all whom it reaches, beside others that are as strong.</summary>
    public float crowd = 1;

    public PassiveStatConfig[] passiveStatConfigs = [];
    public ActiveStatConfig[] activeStatConfigs = [];

    /// <summary>By rising rarity.</summary>
    public ItemPerkConfig[] perkConfigs = [];

    public ItemPerkConfig? GetItemPerkConfig(Rarity rarity) => Array.Find(perkConfigs, perk => perk.rarityUnlock == rarity);

    /// <summary>Seconds until a weapon's skill is ready again, before the wielder's own reduction.</summary>
    public float Cooldown => Array.Find(activeStatConfigs, row => row.activeNameStat == "cooldown").activeValue;
}

/// <summary>A number of a weapon's blow. Its place in the list says which; the name is for the authors.</summary>
public struct PassiveStatConfig
{
    public string passiveNameStat, passiveStatType;
    public float passiveValue;
}

/// <summary>A number of a weapon's skill, likewise; only "cooldown" is found by its name.</summary>
public struct ActiveStatConfig
{
    public string activeNameStat, activeStatType;
    public float activeValue;
}

/// <summary>What an item can do besides, from that rarity on.</summary>
public sealed class ItemPerkConfig
{
    public Rarity rarityUnlock;
    public PerkStatConfig[] statConfigs = [];

    /// <summary>What it does, with its numbers in colour.</summary>
    public string GetLocalize(int itemId, string? colour = null)
    {
        var text = Texts.Get("item", $"item_4{itemId}_{rarityUnlock.ToString().ToLowerInvariant()}_des");
        try
        {
            return string.Format(text, [.. statConfigs.Select(row => U.GetValueLocalize(row.value, row.perkStatType, colour))]);
        }
        catch (FormatException)
        {
            Log.Error($"The text of the {rarityUnlock} perk of item {itemId} asks for more than its {statConfigs.Length} values: {text}");
            return text;
        }
    }
}

/// <summary>A number of a perk, likewise.</summary>
public struct PerkStatConfig
{
    public string perkNameStat, perkStatType;
    public float value;
}

/// <summary>The main stat that items give, by their kind, grade and rarity.</summary>
[Content("Collection/item/item_grade_config")]
public sealed class ItemGradeStatCollection
{
    public ItemGradeStatConfig[] dataGroups = [];

    /// <summary>The row of that many upgrades; the last one beyond the table. None for what has no table.</summary>
    public ItemRaritySubStat? GetStatWithGradeAndRarity(ItemType itemType, Grade grade, Rarity rarity, int upgradeCount)
    {
        foreach (var kind in dataGroups.Where(kind => kind.itemType == itemType))
            foreach (var table in kind.container.Where(table => table.grade == grade))
                if (Array.Find(table.rarityStats, row => row.rarity == rarity) is { } found)
                    return Array.Find(found.subStatList, row => row.upgradeCount == upgradeCount) ?? found.subStatList.LastOrDefault();
        return null;
    }

    public ItemGradeStatConfig? Of(ItemType itemType) => Array.Find(dataGroups, kind => kind.itemType == itemType);
}

public sealed class ItemGradeStatConfig
{
    public ItemType itemType;
    public RPGStatType statType = RPGStatType.None;

    /// <summary>How it grows: a is the value, b the bonus, c the level.</summary>
    public float bonus;
    public string formula = "";
    public ItemGradeStatContainer[] container = [];
}

public sealed class ItemGradeStatContainer
{
    public Grade grade;
    public ItemRarityStat[] rarityStats = [];
}

public sealed class ItemRarityStat
{
    public Rarity rarity;
    public ItemRaritySubStat[] subStatList = [];
}

public sealed class ItemRaritySubStat
{
    public int upgradeCount;
    public float value;
    public RPGStatModType statModType;
}

/// <summary>How far the place of an item can grow, and for how much.</summary>
[Content("Collection/item/item_upgrade_config")]
public sealed class ItemUpgradeCollection
{
    public ItemUpgradeConfig[] dataGroups = [];

    /// <summary>The levels, from 0, at which an upgrade ends, by rising number: one is to be felt, so it gives more levels the smaller these are beside what is there.</summary>
    public int[] stops = [];
    Dictionary<int, ItemUpgradeConfig>? dict;

    public ItemUpgradeConfig? Of(int itemId) => (dict ??= dataGroups.DistinctBy(item => item.id).ToDictionary(item => item.id)).GetValueOrDefault(itemId);

    /// <summary>How many levels the next upgrade gives; 0 at the last level.</summary>
    public int GetLeap(int itemId, int level)
    {
        var stop = Array.Find(stops, stop => stop > level) is > 0 and var found ? found : level + 1;
        return Math.Max(0, Math.Min(stop, (Of(itemId)?.levelUpgradeMax ?? 1) - 1) - level);
    }

    /// <summary>The price of the level after that one, or of some more.</summary>
    public List<Resource> GetCostRequire(int itemId, int level, int levels = 1) => [.. (Of(itemId)?.container ?? []).Select(row => row.Of(level, levels)).Where(static price => price.number > 0)];
}

public sealed class ItemUpgradeConfig
{
    public int id, levelUpgradeMax;
    public Grade grade;
    public ItemLevelContainer[] container = [];
}

public sealed class ItemLevelContainer
{
    public CostRequire costRequires = new();
    public float bonus;
    public string formula = "";

    /// <summary>The first level, from 0, whose upgrade costs this, too.</summary>
    public int from;

    /// <summary>What some levels cost after that one.</summary>
    public Resource Of(int level, int levels)
    {
        var price = costRequires.GetResource();
        price.number = Enumerable.Range(level, levels).Where(one => one >= from).Sum(one => MathF.Round(U.CalculatorStatFormula(formula, bonus, price.number, one)));
        return price;
    }
}

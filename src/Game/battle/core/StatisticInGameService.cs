namespace Lanternhold;

/// <summary>Kinds of sources in the list of damage; their names begin the keys of the saved records.</summary>
public enum DamageSource { hero, ally, pet, building, hero_weapon, ally_weapon, perk_4, favor }

/// <summary>What one source has done in this battle.</summary>
public sealed class DealDamageStatistic
{
    public string iconPath = "";

    /// <summary>Table and key of the source's name.</summary>
    public string categoryDes = "", keyDes = "";
    public float dealDamage;

    /// <summary>Guests whom a building with its soldiers has held back, night by night.</summary>
    public int held;

    /// <summary>The item whose perk it is; computed for the list.</summary>
    [NotStored] public string owner = "";

    [NotStored] public string Name => (owner == "" ? "" : Texts.Get("item", owner) + ": ") + Texts.Get(categoryDes, keyDes);

    /// <summary>0 to 1; computed for the list.</summary>
    public float percentTotalDamage;
}

/// <summary>Counts a battle's damage by its sources, and the enemies that fell.</summary>
public static class StatisticInGameService
{
    const string perk = "perk_4";

    static readonly List<(string Id, DealDamageStatistic Record)> records = [];
    static readonly Dictionary<(DamageSource, int), DealDamageStatistic> bySource = [];

    public static int EnemyDefeated { get; set; }

    static StatisticInGameService() => Host.AtEnd(Destroy);

    internal sealed class Service() : BattleService(Init, Destroy);

    public static void Init() => Destroy();

    public static void Destroy()
    {
        EnemyDefeated = 0;
        records.Clear();
        bySource.Clear();
    }

    /// <summary>Adds damage to a source. Texts are made only for its first hit.</summary>
    /// <param name="name">What its name depends on beside the id: the troop that uses a weapon, the rarity of a perk or a favor.</param>
    public static void Add(DamageSource source, int id, float damage, int name = 0) => Of(source, id, name).dealDamage += damage;

    /// <summary>A building has held back one guest more.</summary>
    public static void Hold(int building) => Of(DamageSource.building, building, 0).held++;

    static DealDamageStatistic Of(DamageSource source, int id, int name)
    {
        if (!bySource.TryGetValue((source, id), out var record)) bySource[(source, id)] = record = Find(source, id, name);
        return record;
    }

    static DealDamageStatistic Find(DamageSource source, int id, int name)
    {
        var key = source == DamageSource.perk_4 ? $"{perk}{id}" : $"{source}_{id}";
        foreach (var (known, kept) in records) if (known == key) return kept;
        var (icon, table, text) = source switch
        {
            DamageSource.hero => (ItemService.GetIconResourcePath(ItemService.GetEquip(ItemType.Hero)?.id ?? 4000), "unit", $"unit_{id}"),
            DamageSource.ally => ($"Graphics/IconTroop/unit_{id}", "unit", $"unit_{id}"),
            DamageSource.pet => ($"Graphics/IconPet/{id}", "pet", $"pet_name_{id}"),
            DamageSource.building => ($"Graphics/IconBuilding/unit_{id}_0", "building", $"building_name_{id}"),
            DamageSource.hero_weapon => (ItemService.GetIconResourcePath(id), "item", $"item_name_{id}"),
            DamageSource.ally_weapon => (ItemService.GetIconResourcePath(id), "unit", $"unit_{name}"),
            DamageSource.favor => ($"Graphics/IconFavor/icon_favor_{id}", "favor", Texts.Find("favor", $"favor_{id}_rarity_{name}_name") == null ? $"favor_{id}_name" : $"favor_{id}_rarity_{name}_name"),
            _ => (ItemService.GetIconResourcePath(id), "item", $"perk_{name}"),
        };
        var record = new DealDamageStatistic { iconPath = icon, categoryDes = table, keyDes = text };
        records.Add((key, record));
        return record;
    }

    /// <summary>All records, with their shares: who did most comes first, and of equals who began.</summary>
    public static List<DealDamageStatistic> GetDealDamageStatisticList()
    {
        var total = records.Sum(r => r.Record.dealDamage);
        foreach (var (id, record) in records)
            (record.percentTotalDamage, record.owner) = (total > 0 ? record.dealDamage / total : 0, id.StartsWith(perk, StringComparison.Ordinal) ? $"item_name_{id[perk.Length..]}" : "");
        return [.. records.Select(r => r.Record).OrderByDescending(static record => record.dealDamage).ThenByDescending(static record => record.held)];
    }

    /// <summary>Copies by key, for the saved battle.</summary>
    public static Dictionary<string, DealDamageStatistic> GetDealDamageStatistic() => records.ToDictionary(r => r.Id, r => Copy(r.Record));

    /// <summary>Goes on from a saved battle.</summary>
    public static void SetDealDamageStatisticList(IReadOnlyDictionary<string, DealDamageStatistic> saved)
    {
        records.Clear();
        bySource.Clear();
        foreach (var (id, record) in saved) records.Add((id, Copy(record)));
    }

    static DealDamageStatistic Copy(DealDamageStatistic of) =>
        new() { iconPath = of.iconPath, categoryDes = of.categoryDes, keyDes = of.keyDes, dealDamage = of.dealDamage, held = of.held };
}

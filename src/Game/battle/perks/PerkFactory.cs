using System.Reflection;

namespace Lanternhold;

/// <summary>Stands at the name under which a perk tells its values, in their order, to whoever reads them: another perk, or the weapon.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class ToldAttribute(int itemId, Rarity rarity) : Attribute
{
    public int ItemId => itemId;
    public Rarity Rarity => rarity;
}

/// <summary>Finds what plays a perk, and hands it the values of its row.</summary>
static class PerkFactory
{
    /// <summary>No perk has more values.</summary>
    const int letters = 11;

    static readonly Lazy<Dictionary<(int, Rarity), Type>> classes = new(static () =>
        Family.ByKeys<(int, Rarity), PerkBase>(static type => type.GetCustomAttributes<PerkAttribute>().Select(static own => (own.ItemId, own.Rarity))));

    static readonly Lazy<Dictionary<(int, Rarity), Event<PerkDataDelivery>>> names = new(static () => new(
        from name in typeof(UnitEventName).GetFields() from own in name.GetCustomAttributes<ToldAttribute>()
        select KeyValuePair.Create((own.ItemId, own.Rarity), (Event<PerkDataDelivery>)name.GetValue(null)!)));

    /// <summary>Those that have a class of their own.</summary>
    public static IReadOnlyCollection<(int ItemId, Rarity Rarity)> Classes => classes.Value.Keys;

    /// <summary>Items that do something: some only tell their values.</summary>
    public static IEnumerable<int> Items => classes.Value.Keys.Concat(names.Value.Keys).Select(static perk => perk.Item1).Distinct();

    public static Type? ClassOf(int itemId, Rarity rarity) => classes.Value.GetValueOrDefault((itemId, rarity));

    /// <summary>The name under which it tells its values, if anybody reads them.</summary>
    public static Event<PerkDataDelivery>? NameOf(int itemId, Rarity rarity) => names.Value.TryGetValue((itemId, rarity), out var name) ? name : null;

    /// <summary>What a value is called that has its place in the row alone.</summary>
    const string notUsed = "not used";

    public static float[] ValuesOf(ItemPerkConfig config) => [.. config.statConfigs.Where(static one => one.perkNameStat != notUsed).Select(static one => one.value).Concat(new float[letters]).Take(letters)];

    /// <summary>None for an item that has not learned it yet.</summary>
    public static PerkBase? Get(int itemId, ItemPerkConfig config)
    {
        var (rarity, values) = (config.rarityUnlock, ValuesOf(config));
        if (PlainPerk.Is(rarity)) return new PlainPerk(values[0]);
        if (ClassOf(itemId, rarity) is { } type) return Family.Make<PerkBase>(type, values);
        return NameOf(itemId, rarity) != null ? new SilentPerk() : null;
    }
}

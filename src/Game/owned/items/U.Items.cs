namespace Lanternhold;

public static partial class U
{
    /// <summary>Adds what items give to somebody's own stats, so that bonuses grow with it. False when one has none, which the log says; those after it give nothing.</summary>
    /// <param name="isOwn">They are the player's, and as strong as the places where he wears them.</param>
    public static bool Wear(RPGStatCollection stats, IEnumerable<ItemResource> items, bool isOwn = true)
    {
        foreach (var item in items)
        {
            if (ItemService.GetWeaponConfig(item.id) is not { } config) continue;
            if (ItemService.GetStatItem(item, isOwn ? 0 : item.level - ItemService.Level(item)) is not { } value)
            {
                Log.Error($"Item {item.id} has no stats at its rarity");
                return false;
            }
            Add(RPGStatType.AttackRange, config.attackRange);
            Add(RPGStatType.AttackSpeed, config.attackSpeed);
            var type = ItemService.GetItemRPGStatType(item.id);
            Add(type, value + (type == RPGStatType.Attack ? stats.GetValue(RPGStatType.MeleeDamage) + stats.GetValue(RPGStatType.RangeDamage) : 0));
        }
        stats.UpdateStatModifiers();
        return true;

        void Add(RPGStatType type, float more) { if (stats.GetStat(type) is { } stat) stat.StatBaseValue += more; }
    }
}

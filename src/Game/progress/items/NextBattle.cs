namespace Lanternhold;

/// <summary>What another item changes in the next battle, counted in hits: nobody feels a percent, but everybody counts to three.</summary>
static class NextBattle
{
    /// <summary>The guest with whom it is felt most, and how many hits put him to bed, or the hero; nothing where it stays the same with all.</summary>
    public static string? Tell(ItemResource item)
    {
        var stat = ItemService.GetItemRPGStatType(item.id);
        if (stat is not (RPGStatType.Attack or RPGStatType.Health)) return null;
        var (now, then) = (HeroStatViewService.GetStatValue(stat), HeroStatViewService.GetStatValue(stat, item));
        var stage = WorldMapService.GetWorldMapConfigWithStageId(WorldMapService.stagePlaying);
        var felt = (from guest in stage.Enemies
            where !U.IsBoss(guest)
            let stats = BattleManager.GetStatUnit(guest, stage.Level)
            let hits = (Now: Hits(now, stats), Then: Hits(then, stats))
            where hits.Now != hits.Then
            select (guest, hits)).ToList();
        if (felt.Count == 0) return null;
        var (most, (before, after)) = felt.MaxBy(static one => Math.Abs(one.hits.Then - one.hits.Now) / one.hits.Now);
        return $"{Texts.Get("inventory", stat == RPGStatType.Attack ? "hits_given" : "hits_taken", Texts.Get("unit", $"unit_{most}"))}: {U.Change($"{before}", $"{after}")}";

        float Hits(float value, CharacterStats guest) => MathF.Ceiling(stat == RPGStatType.Attack ? guest.health / (value * (1 - guest.defense)) : value / CharacterService.GetStatAttack(guest));
    }
}

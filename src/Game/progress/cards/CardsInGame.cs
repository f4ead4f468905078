namespace Lanternhold;

/// <summary>Lets the player's cards act in a battle. What many cards do to the same units is one bonus.</summary>
public static class CardsInGame
{
    static readonly object source = new();

    /// <summary>The hero has his weapon then.</summary>
    [After(typeof(WeaponServiceInGame.Service))]
    internal sealed class Service() : BattleService(InitAllCardActive, RemoveCards, Beginning.Map);

    public static void InitAllCardActive()
    {
        RemoveCards();
        foreach (var (target, stat, bonus) in GetBonuses()) LastingBonuses.Add(source, unit => IsMeant(target, unit), stat, bonus);
    }

    /// <summary>What the player's cards do, and for whom.</summary>
    public static IEnumerable<(CardTarget Target, RPGStatType Stat, RPGStatModifier Bonus)> GetBonuses() =>
        from card in CardService.GetAllItem()
        from buff in CardService.GetCardInfo(card.id)?.buffs ?? []
        group buff.At(card.star) by (buff.target, buff.statType, buff.statModType) into alike
        select (alike.Key.target, alike.Key.statType, U.GetRpgStatModifier(alike.Key.statModType, alike.Sum()));

    public static void RemoveCards() => LastingBonuses.Remove(source);

    static bool IsMeant(CardTarget target, UnitBattleInterface unit) => unit switch
    {
        BuildingDataContainer building => target switch
        {
            CardTarget.Towers => building.Is(UnitTag.Tower),
            CardTarget.Keep => building.Is(UnitTag.Castle),
            CardTarget.Fences => building.Is(UnitTag.Wall),
            CardTarget.Barracks => building.Is(UnitTag.Barracks),
            CardTarget.Loft => building.Is(UnitTag.Loft),
            _ => target is CardTarget.Buildings or CardTarget.Everybody,
        },
        TroopsDataContainer troop => target switch
        {
            CardTarget.Melee => U.IsMeleeTroop(troop.UnitId),
            CardTarget.Range => U.IsRangeTroop(troop.UnitId),
            _ => target is CardTarget.Troops or CardTarget.Everybody,
        },
        EnemyDataContainer enemy => target switch
        {
            CardTarget.FlyingEnemies => enemy.Unit.Object.Layer == GameConstant.Faction.Layer.Fly,
            CardTarget.ShootingEnemies => enemy.DamageType == DamageType.RangedDamage,
            CardTarget.StrikingEnemies => enemy.DamageType == DamageType.MeleeDamage,
            _ => target == CardTarget.Enemies,
        },
        _ => unit is HeroDataContainer && target is CardTarget.Hero or CardTarget.Everybody,
    };
}

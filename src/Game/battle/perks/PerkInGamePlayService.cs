namespace Lanternhold;

/// <summary>
/// Lets the items that somebody wears act in a battle, each from its beginning to its end. It knows no perk, and none knows another: they talk through
/// what they leave with their owner.
/// </summary>
public static class PerkInGamePlayService
{
    static readonly Dictionary<Unit, List<PerkBase>> allPerks = [];
    static readonly Listeners keepers = new()
    {
        { EventName.GamePlay.KeeperDressed, keeper => AddPerk(keeper.Unit, keeper.Items, isReal: false) }, { EventName.GamePlay.KeeperLeaves, RemovePerk },
    };

    static PerkInGamePlayService() => Host.AtEnd(RemovePerks);

    /// <summary>The hero has his weapon then.</summary>
    [After(typeof(WeaponServiceInGame.Service))]
    internal sealed class Service() : BattleService(InitPerks, RemovePerks, Beginning.Map);

    public static void InitPerks()
    {
        RemovePerks();
        keepers.Begin(EventGamePlayManager);
        if (BattleManager.mainHero is { } hero) AddPerk(hero, ItemService.GetAllEquips(), isReal: true);
    }

    public static void RemovePerks()
    {
        keepers.End();
        foreach (var perks in allPerks.Values) Remove(perks);
        allPerks.Clear();
    }

    /// <summary>Gives a unit the perks of the items that it wears, and no others.</summary>
    /// <param name="isReal">They are the player's, and he is told of them.</param>
    public static void AddPerk(UnitBattleInterface unit, IEnumerable<ItemResource> equips, bool isReal)
    {
        RemovePerk(unit);
        var perks = allPerks[unit.Unit] = [];
        foreach (var item in equips)
            foreach (var config in ItemService.GetPerks(item))
            {
                if (PerkFactory.Get(item.id, config) is not { } perk) continue;
                perks.Add(perk);
                try { perk.Init(unit, item.id, config, isReal); }
                catch (Exception cause) { Log.Error($"{perk} cannot begin", cause); }
            }
    }

    public static void RemovePerk(UnitBattleInterface unit)
    {
        if (allPerks.Remove(unit.Unit, out var perks)) Remove(perks);
    }

    static void Remove(List<PerkBase> perks) { foreach (var perk in perks) perk.Remove(); }
}

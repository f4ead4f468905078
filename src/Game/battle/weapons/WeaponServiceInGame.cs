namespace Lanternhold;

/// <summary>The weapon that the hero has in this battle, and what all that he wears gives him.</summary>
public static class WeaponServiceInGame
{
    public static WeaponBase? CurrentWeapon { get; private set; }
    public static string SkillIcon => CurrentWeapon == null ? "" : ItemService.GetSkillIcon(CurrentWeapon.id);

    /// <summary>Rarities of what the hero wears, for copies of him.</summary>
    public static int WeaponRarityPickCache { get; private set; }
    public static int HeroRarityPickCache { get; private set; }
    public static int HorseRarityPickCache { get; private set; }

    static readonly Listeners battle = new() { { EventName.GamePlay.ArmHero, ReInitStat } };

    static WeaponServiceInGame() => Host.AtEnd(() => (CurrentWeapon, WeaponRarityPickCache, HeroRarityPickCache, HorseRarityPickCache) = (null, 0, 0, 0));

    internal sealed class Service() : BattleService(InitWeapon, RemoveWeapon, Beginning.Map);

    public static void InitWeapon()
    {
        RemoveWeapon();
        battle.Begin(EventGamePlayManager);
        if (BattleManager.mainHero is not { } hero) return;
        var item = ItemService.GetAllEquips().FirstOrDefault(item => ItemService.ItemTypeEnum(item.id) == ItemType.Weapon);
        if (item != null) CurrentWeapon = GetWeapon(item.id, ItemService.Level(item), (Rarity)item.rarity, hero, isReal: true);
        ReInitStat();
    }

    /// <summary>A weapon for the hero or a copy of him. None for an id that is no weapon.</summary>
    public static WeaponBase? GetWeapon(int id, int level, Rarity rarity, UnitBattleInterface unit, bool isReal) =>
        Enum.IsDefined((WeaponType)id) && ItemService.GetWeaponConfig(id) is { } config ? new(config, level, rarity, unit, isReal) : null;

    public static void OnPassive() => CurrentWeapon?.Passive();

    public static void RemoveWeapon()
    {
        battle.End();
        CurrentWeapon?.Remove();
        CurrentWeapon = null;
    }

    /// <summary>The hero's stats were made anew and are complete: whoever changes them does so now.</summary>
    public static void ReInitStat()
    {
        if (BattleManager.mainHero is not { Stats: { } stats } hero) return;
        var items = ItemService.GetAllEquips();
        foreach (var item in items)
            switch (ItemService.ItemTypeEnum(item.id))
            {
                case ItemType.Weapon: WeaponRarityPickCache = item.rarity; break;
                case ItemType.Mount: HorseRarityPickCache = item.rarity; break;
                case ItemType.Hero: HeroRarityPickCache = item.rarity; break;
            }
        TrackingService.Send("hero_battle",
        [
            ("battle_id", BattleManager.GetLastBattleId), .. items.Take(6).SelectMany((item, i) => new (string, object)[]
                { ($"item_{i + 1}", $"{item.id}"), ($"item_{i + 1}_level", ItemService.Level(item)), ($"item_{i + 1}_rarity", item.rarity) }),
            ("health", (int)stats.GetStat(RPGStatType.Health)!.StatBaseValue), ("attack", (int)stats.GetStat(RPGStatType.Attack)!.StatBaseValue),
        ]);
        hero.Observer.Emit(UnitEventName.InitStatSuccess);
    }
}

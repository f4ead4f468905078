namespace Lanternhold;

/// <summary>The hero with all that he has, as he will enter a battle, and what that is worth as one number.</summary>
public static class HeroStatViewService
{
    static List<StatProviderBase>? providers;

    static HeroStatViewService() => Host.AtEnd(() => providers = null);

    static List<StatProviderBase> Providers => providers ??= Family.Members<StatProviderBase>();

    /// <summary>The player's hero, also as he would be with another item on.</summary>
    /// <param name="isCalculateNonPowerStat">His stats are to be seen, so that all bonuses count in them.</param>
    public static StatDelivery GetHeroStatDelivery(bool isCalculateNonPowerStat = true, ItemResource? tried = null)
    {
        var hero = new StatDelivery { Tried = tried };
        foreach (var provider in Providers) provider.ApplyStatProvider(hero);
        return AddUp(hero, isCalculateNonPowerStat);
    }

    /// <summary>Another player's hero, by what is known of his things.</summary>
    public static StatDelivery GetOnlineStatDelivery(IReadOnlyDictionary<StatProviderType, object> dictData, bool isCalculateStat = true)
    {
        var hero = new StatDelivery();
        foreach (var provider in Providers) if (dictData.TryGetValue(provider.Type, out var data)) provider.ApplyOnlineStatProvider(hero, data);
        return AddUp(hero, isCalculateStat);
    }

    /// <summary>
    /// The pets who fight beside the player's hero, for others. All that makes him stronger besides his items goes along with them, also
    /// what his cards always do: so others see the same stats as he does.
    /// </summary>
    public static PetOnlineDataDelivery GetPetOnlineDataDelivery()
    {
        var hero = GetHeroStatDelivery();
        return new()
        {
            dictPetInBattle = Enumerable.Range(0, PetService.GetBattleSlotCount()).ToDictionary(place => place, PetService.GetPetEquiped),
            powerModifierDelivery = hero.powerModifierDelivery.GetFixDuplicate(),
            nonPowerModifierDelivery = hero.nonPowerModifierDelivery.GetFixDuplicate(),
        };
    }

    /// <summary>What others get to know of the player's things of a kind, as one text.</summary>
    public static string GetOnlineCode(StatProviderType type) => Providers.Find(provider => provider.Type == type)?.GetOnlineCode() ?? "";

    static StatDelivery AddUp(StatDelivery hero, bool isSeen)
    {
        hero.powerModifierDelivery.ApplyStat(hero.statCollection);
        hero.powerFromStat = U.GetPower(hero.statCollection, hero.totalRarity);
        if (isSeen) hero.nonPowerModifierDelivery.ApplyStat(hero.statCollection);
        return hero;
    }

    public static long GetTotalPower(StatDelivery hero) => hero.powerFromStat + hero.powerBase;
    public static long GetHeroPower() => GetTotalPower(GetHeroStatDelivery(isCalculateNonPowerStat: false));

    /// <summary>A stat of the player's hero, also as it would be with another item on.</summary>
    public static float GetStatValue(RPGStatType stat, ItemResource? tried = null) => GetHeroStatDelivery(tried: tried).statCollection.GetValue(stat);

    /// <summary>How far the worn weapon reaches, and how far that one would; nothing where it is the same, or no weapon.</summary>
    public static (float Had, float Has)? GetReaches(ItemResource item) =>
        ItemService.Rival(item) is { } worn && (GetStatValue(RPGStatType.AttackRange, worn), GetStatValue(RPGStatType.AttackRange, item)) is var (had, has) && had != has ? (had, has) : null;

    // ---- notices

    /// <summary>For whatever changes what he has: tells the player how his power changed.</summary>
    public static void ChangeStatAndNotifyPower(Action onChangeStat)
    {
        var before = GetHeroPower();
        onChangeStat();
        NotifyPowerChange(before);
    }

    /// <summary>The same for those who have to wait before they tell it.</summary>
    public static void NotifyPowerChange(long oldPower) => Tell(oldPower).Forget("A change of power");

    static async Task Tell(long oldPower)
    {
        // a prize is looked at first, and so is what a battle has won
        await Wait.Until(static () => !SceneConstant.IsInAnyBattle && !UILoader.IsShowModal(ModalKey.Toast));
        if (GetHeroPower() is var now && now != oldPower) UILoader.ShowNotiPowerChange(now, oldPower);
    }
}

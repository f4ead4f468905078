namespace Lanternhold;

/// <summary>What is in the odd pot, and what cracking it costs the first time, the second, and so on.</summary>
[Content("Collection/events/halloween/halloween_mystery_pot_config")]
public sealed class HalloweenMysteryPotCollection { public HalloweenMysteryPotConfig[] dataGroups = []; }

public sealed class HalloweenMysteryPotConfig
{
    public int idGroup;
    public MysteryPotPickAxeConfig[] mysteryPotPickAxeConfig = [];
    public MysteryPotRarityConfig[] mysteryPotRarityConfig = [];
}

public sealed class MysteryPotPickAxeConfig
{
    /// <summary>How often it was cracked before.</summary>
    public int countOpen;
    public MoneyType idCurrenyRequired;
    public int numberRequired;
}

public sealed class MysteryPotRarityConfig
{
    public int weightRarity;
    public MysteryPotRarity mysteryPotRarity;
    public MysteryPotRewardConfig[] mysteryPotRewardConfig = [];
}

public enum MysteryPotRarity { Common, Uncommon, Rare, Epic, Legendary, Divine }

public sealed class MysteryPotRewardConfig
{
    public Reward reward = new();
    public int weightReward;
}

public static class HalloweenMysteryPotService
{
    const string source = "halloween_mining_mystery_pot";

    static HalloweenMysteryPotConfig Config => Assets.Load<HalloweenMysteryPotCollection>()!.dataGroups[0];

    /// <summary>What the next time costs. From the last price on it stays the same.</summary>
    public static Resource ResourceOpenMysteryPot()
    {
        var count = Player.Get<PlayerHalloweenMining2>().currentOpenMysteryPot;
        var price = Array.Find(Config.mysteryPotPickAxeConfig, row => row.countOpen == count) ?? Config.mysteryPotPickAxeConfig[^1];
        return new(price.idCurrenyRequired, price.numberRequired);
    }

    /// <summary>Everything that can be in it, and how likely.</summary>
    public static List<(Reward Reward, float Chance)> GetChances()
    {
        var all = (float)Config.mysteryPotRarityConfig.Sum(row => row.weightRarity);
        return [.. from row in Config.mysteryPotRarityConfig
                   let within = (float)row.mysteryPotRewardConfig.Sum(thing => thing.weightReward)
                   from thing in row.mysteryPotRewardConfig
                   select (thing.reward, row.weightRarity / all * (thing.weightReward / within))];
    }

    /// <summary>Pays, cracks it and hands over. Nothing when the player can't pay, who is told then.</summary>
    public static List<Reward>? Open()
    {
        var price = ResourceOpenMysteryPot();
        if (FeastShow.IsOver(GameEvent.EventType.Halloween) || !MoneyService.IsEnoughMoney(price, showPopup: true)) return null;
        if (U.Pick(Config.mysteryPotRarityConfig, static row => row.weightRarity) is not { } rarity || !MoneyService.SubOne(price, source, source)) return null;
        var reward = U.Pick(rarity.mysteryPotRewardConfig, static thing => thing.weightReward)!.reward.GetCopy();
        Player.Change<PlayerHalloweenMining2>().currentOpenMysteryPot++;
        PublisherService.NotifyListener(SubjectType.HalloweenOpenMysteryPot);
        return RewardsService.RecieveReward(reward, PurchaseType.Currency, source, source, isShowReward: false);
    }
}

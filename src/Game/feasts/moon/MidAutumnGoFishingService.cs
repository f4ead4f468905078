namespace Lanternhold;

/// <summary>A cast: its lures are paid, and what hangs on the hook is settled before anybody pulls.</summary>
public sealed class GoFishingResultData(int lures, int lake)
{
    public int Lures => lures;
    public int Lake => lake;

    /// <summary>What the fish have with them.</summary>
    public List<Reward> rewards = [];
    public List<InfoFishSuccess> listInfoFishSuccess = [];

    /// <summary>The best one, which pulls for all of them.</summary>
    public InfoFishSuccess? infoFishRarityMax => listInfoFishSuccess.MaxBy(static fish => (fish.rarity, fish.kgMax));
    public FishRarity fishRarityMax => infoFishRarityMax?.rarity ?? FishRarity.Common;
    public float totalKgFish => listInfoFishSuccess.Sum(static fish => fish.kgMax);

    internal void Add(FishOnHook hooked)
    {
        listInfoFishSuccess.Add(hooked.fish);
        rewards.AddRange(hooked.rewards.Select(static reward => reward.GetCopy()));
    }
}

/// <summary>
/// The rules of the lakes: which are open, what bites there, and what a cast costs and brings. Each step of a cast is saved with all that it changes,
/// so that whoever is interrupted goes on where he was.
/// </summary>
public static partial class MidAutumnGoFishingService
{
    const string source = "mid_autumn_go_fishing", configs = "Collection/events/mid_autumn/go_fishing/go_fishing_config_";

    /// <summary>What another try with a fish that got away costs, for each lure.</summary>
    const float again = 50;

    /// <summary>From here on a fish that got away waits for another try.</summary>
    const FishRarity waits = FishRarity.Epic;

    static PlayerGoFishing Record => Player.Get<PlayerGoFishing>();

    public static MidAutumnCommonConfig Common => Assets.Load<MidAutumnCommonCollection>()?.dataGroups ?? new();

    public static int Lures => EventService.IsRunning(GameEvent.EventType.MidAutumn) ? (int)MoneyService.GetMoney(MoneyType.MidAutumnFishingLure).number : 0;

    // ---- a cast

    /// <summary>Pays for a cast; nothing when the player can't, or when the feast is over.</summary>
    public static GoFishingResultData? Begin(int lures)
    {
        if (Lures < lures || !MoneyService.SubOne(MoneyType.MidAutumnFishingLure, lures, source, $"{source}_fishing_chip")) return null;
        var record = Player.Change<PlayerGoFishing>();
        record.numberFishingBreak = lures;
        record.onHook.Clear();
        RewardsService.RecievedAReward(GetPoints(lures), PurchaseType.Free, source, source, isEmitEvent: false);
        PublisherService.NotifyListener(SubjectType.MidAutumnFishing, lures);
        return new(lures, Record.idLakeCurrent);
    }

    /// <summary>What the feast's fund gets for so many lures.</summary>
    public static Reward GetPoints(int lures) => new(MoneyType.MidAutumnGrowthFundPoint, lures * Common.growthFundPoint);

    /// <summary>The cast in the middle of which somebody closed the game, with what had bitten.</summary>
    public static GoFishingResultData? GetOpen()
    {
        if (Record.numberFishingBreak <= 0) return null;
        var cast = new GoFishingResultData((int)Record.numberFishingBreak, Record.onHook.FirstOrDefault()?.lake ?? Record.idLakeCurrent);
        foreach (var hooked in Record.onHook) cast.Add(hooked);
        return cast;
    }

    /// <summary>A fish for each lure. The better the cast, the likelier rare ones are.</summary>
    public static void Draw(GoFishingResultData cast, int grade)
    {
        if (GetLakes(grade).FirstOrDefault(lake => lake.idLake == cast.Lake) is not { } lake) return;
        for (var i = 0; i < cast.Lures; i++)
        {
            if (DrawOne(lake, cast.fishRarityMax == FishRarity.King) is not { } hooked) continue;
            Player.Change<PlayerGoFishing>().onHook.Add(hooked);
            cast.Add(hooked);
        }
    }

    static FishOnHook? DrawOne(GoFishingConfig lake, bool hadKingFish)
    {
        if (GetRandomFishRarity(lake, hadKingFish) is not { } row || row.infoFishs.Length == 0) return null;
        var fish = U.Pick(row.infoFishs, static one => one.fishVisualWeight) ?? row.infoFishs[0];
        var kg = Rng.Game.Range(fish.minKg, fish.maxKg);
        // a king brings everything that he has
        var found = row.fishRarity == FishRarity.King ? row.fishRewardConfigs : U.Pick(row.fishRewardConfigs, static one => one.rewardFishRate) is { } one ? [one] : [];
        return new() { lake = lake.idLake, fish = new() { id = fish.idFish, kgMax = kg, rarity = row.fishRarity }, rewards = [.. found.Select(static one => one.reward.GetCopy())] };
    }

    /// <summary>Special ones and kings come first, by their chance; then the weights decide.</summary>
    static FishRarityConfig? GetRandomFishRarity(GoFishingConfig lake, bool hadKingFish)
    {
        var (special, king) = (lake.Of(FishRarity.Special), IsKingUp(lake) && !hadKingFish ? lake.Of(FishRarity.King) : null);
        var chance = (special?.rarityFishRate ?? 0) + (king?.rarityFishRate ?? 0);
        if (Rng.Game.Chance(chance)) return king != null && Rng.Game.Chance(king.rarityFishRate / chance) ? king : special;
        return U.Pick(Array.FindAll(lake.fishRarityConfigs, static row => row.IsWeighed), row => GetWeigh(row, lake.idLake));
    }

    /// <summary>The fish are out of the water, and the player's with all that they have with them. What he got is returned.</summary>
    public static List<Reward> Land(GoFishingResultData cast)
    {
        var record = Player.Change<PlayerGoFishing>();
        foreach (var fish in cast.listInfoFishSuccess) record.CheckAddIdFishNew(cast.Lake, fish);
        if (cast.fishRarityMax == FishRarity.King) record.dictCatchFishingKingSuccessLake[cast.Lake] = true;
        var won = End(cast);
        foreach (var kind in cast.listInfoFishSuccess.GroupBy(static fish => fish.rarity))
            PublisherService.NotifyListener(SubjectType.MidAutumnCatchFish, kind.Count(), QuestLocation.All, (float)kind.Key);
        if (MidAutumnFishCollectionService.CheckDoingQuestState(cast.Lake)) PublisherService.NotifyListener(SubjectType.MidAutumnFinishCollection);
        return won;
    }

    /// <summary>They are gone. What hangs on the hooks instead is of no use to anybody, but weighs something.</summary>
    public static List<Reward> Lose(GoFishingResultData cast, IReadOnlyList<int> things)
    {
        cast.rewards = [new(MoneyType.MidAutumnFishingBreak, cast.Lures)];
        cast.listInfoFishSuccess = [.. Enumerable.Range(0, cast.Lures).Select(i => new InfoFishSuccess { id = Rng.Game.Pick(things), kgMax = i == 0 ? Rng.Game.Range(.2f, .3f) : Rng.Game.Range(.1f, .2f) })];
        return End(cast);
    }

    static List<Reward> End(GoFishingResultData cast)
    {
        var record = Player.Change<PlayerGoFishing>();
        record.totalKgFish += cast.totalKgFish;
        record.numberFishingBreak = 0;
        record.onHook.Clear();
        // the purse must not tell before the fish are seen
        return [.. RewardsService.FixDuplicateRewards(cast.rewards).SelectMany(static reward => RewardsService.RecievedAReward(reward, PurchaseType.Currency, source, source, isEmitEvent: false))];
    }

    public static bool Waits(GoFishingResultData cast) => cast.fishRarityMax >= waits;

    /// <summary>What another try costs.</summary>
    public static Resource GetPriceAgain(GoFishingResultData cast) => new(MoneyType.Gem, again * cast.Lures);

    /// <summary>Pays for another try with the same fish.</summary>
    public static bool TryAgain(GoFishingResultData cast)
    {
        if (!MoneyService.SubOne(GetPriceAgain(cast), source, $"{source}_fishing_again")) return false;
        PublisherService.NotifyListener(SubjectType.MidAutumnFishing);
        return true;
    }

    /// <summary>The best fish of a cast, which pulls for all of them.</summary>
    public static Hooked GetHooked(GoFishingResultData cast)
    {
        var (fish, power) = (cast.infoFishRarityMax!, GetRodPower(cast.fishRarityMax, cast.Lake));
        var (seconds, distance) = FishStartCollection.GetPull("Collection/events/mid_autumn/go_fishing/fish_start_config", fish.rarity, isFirst: Player.Get<PlayerGoFishing>().totalKgFish == 0);
        return new(fish.id, fish.rarity, seconds, distance, power.Width, power.Speed);
    }

    internal static ToastFishingRewardProperties Sample()
    {
        var cast = new GoFishingResultData(5, 2);
        cast.listInfoFishSuccess = [new() { id = 206, kgMax = 21.36f, rarity = FishRarity.Legendary }, new() { id = 201, kgMax = .64f }, new() { id = 201, kgMax = 1 }, new() { id = 202, kgMax = .48f }, new() { id = 203, kgMax = 1.12f, rarity = FishRarity.Uncommon }];
        return new(cast, [new(MoneyType.MidAutumnLantern, 4), new(MoneyType.MidAutumnMoonCake, 14), new(MoneyType.PetFood, 8),
            new(MoneyType.Gem, 20), new(MoneyType.Gold, 250), new(MoneyType.GoldenItemKey, 1), new(MoneyType.PetEgg, 1)], true);
    }
}

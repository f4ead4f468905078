namespace Lanternhold;

/// <summary>The part about lakes, kings and rods. All that was ever landed, in kilograms, opens them one after the other.</summary>
public static partial class MidAutumnGoFishingService
{
    /// <summary>Who has these in his purse has the rod. The first one is everybody's.</summary>
    static readonly Dictionary<int, MoneyType> dictFishingRodIdType = new() { [2] = MoneyType.MidAutumnFishingRodEpic, [3] = MoneyType.MidAutumnFishingRodVip };

    /// <summary>The rod that fish earn.</summary>
    const int earned = 2;

    // ---- lakes

    /// <summary>In their order. Only what bites differs by the grade of a cast.</summary>
    public static GoFishingConfig[] GetLakes(int grade = 0) => Assets.Load<GoFishingCollection>($"{configs}{grade}")?.dataGroups ?? [];

    public static GoFishingConfig GetLake(int lake) => Array.Find(GetLakes(), one => one.idLake == lake) ?? GetLakes()[0];

    public static int GetIdLakeUnlockMax() => Math.Max(1, GetLakes().TakeWhile(static lake => Record.totalKgFish >= lake.expToUnlock).LastOrDefault()?.idLake ?? 1);

    public static int GetCurrentLake() => Math.Clamp(Record.idLakeCurrent, 1, GetIdLakeUnlockMax());

    public static void SetCurrentLake(int lake)
    {
        Player.Change<PlayerGoFishing>().idLakeCurrent = Math.Clamp(lake, 1, GetIdLakeUnlockMax());
        EventManager.Emit(EventName.MidAutumn.OnChangeLake);
    }

    /// <summary>A lake that has opened, and of which the player was not told; 0 for none.</summary>
    public static int GetNewLake() => GetIdLakeUnlockMax() is var lake && Record.listLakeUnlock.Contains(lake) ? 0 : lake;

    public static void SetUnlockLakeNew(int lake) { if (!Record.listLakeUnlock.Contains(lake)) Player.Change<PlayerGoFishing>().listLakeUnlock.Add(lake); }

    /// <summary>The king can be caught: once a day, when enough was landed.</summary>
    public static bool IsKingUp(GoFishingConfig lake) => Record.totalKgFish >= lake.kgUnlockKing && !Record.dictCatchFishingKingSuccessLake.GetValueOrDefault(lake.idLake);

    /// <summary>The next thing that comes with weight, with the text about it; nothing when he has seen all.</summary>
    public static (float Kg, string Text)? GetNextGoalKgFish()
    {
        List<(float Kg, string Text)> goals = [.. GetLakes().SelectMany(static lake => new[] { (lake.expToUnlock, $"des_unlock_lake_{lake.idLake}"), (lake.kgUnlockKing, $"des_unlock_king_{lake.idLake}") })];
        if (!IsPurchaseFishingRod(earned)) goals.Add((GetRod(earned)?.kgUnlockRod ?? 0, "des_unlock_rod"));
        goals.RemoveAll(static goal => goal.Kg <= Record.totalKgFish);
        return goals.Count > 0 ? goals.MinBy(static goal => goal.Kg) : null;
    }

    // ---- rods

    static FishRodConfig? GetRod(int rod) => Array.Find(Assets.Load<FishRodCollection>()?.dataGroups ?? [], one => one.idRod == rod);

    public static int GetCurrentFishRod() => Record.idFishRodCurrent;

    public static bool IsPurchaseFishingRod(int rod) => rod == 1 || dictFishingRodIdType.TryGetValue(rod, out var money) && MoneyService.GetMoney(money).number > 0;

    public static void SetCurrentFishRod(int rod)
    {
        if (GetRod(rod) == null) return;
        Player.Change<PlayerGoFishing>().idFishRodCurrent = rod;
        EventManager.Emit(EventName.MidAutumn.EquipFishRod);
    }

    /// <summary>Takes a new rod into the hand when it is better than the one there.</summary>
    internal static void TryEquipNewRod(IEnumerable<Reward> rewards)
    {
        var best = dictFishingRodIdType.Where(rod => rewards.Any(reward => reward.resType == ResourceType.MoneyType && reward.resId == (int)rod.Value)).Select(static rod => rod.Key).DefaultIfEmpty().Max();
        if (best > GetCurrentFishRod()) SetCurrentFishRod(best);
    }

    /// <summary>Hands over the rod that fish earn, once it is earned. Says whether it did.</summary>
    public static bool ClaimNewFishingRod()
    {
        if (IsPurchaseFishingRod(earned) || GetRod(earned) is not { } rod || Record.totalKgFish < rod.kgUnlockRod) return false;
        Reward[] rewards = [new(dictFishingRodIdType[earned], 1)];
        RewardsService.RecieveManyRewards(rewards, PurchaseType.Free, source, "fishing_rod");
        TryEquipNewRod(rewards);
        return true;
    }

    static FishRodBonusWeighRarity? GetBonus(FishRarity rarity, int lake) =>
        GetRod(GetCurrentFishRod())?.fishRodBonusWithLake.FirstOrDefault(row => row.idLake == lake)?.listBonusWeigh.FirstOrDefault(row => row.fishRarity == rarity);

    /// <summary>How likely fish of a row are with the rod in hand.</summary>
    static float GetWeigh(FishRarityConfig row, int lake) => MathF.Truncate(row.rarityFishRate * (GetBonus(row.fishRarity, lake)?.bonusWeigh ?? 0));

    /// <summary>How wide the green bar is, of its track, and how much faster fish of the rarity come in.</summary>
    public static (float Width, float Speed) GetRodPower(FishRarity rarity, int lake) => (GetRod(GetCurrentFishRod())?.scale ?? 1, GetBonus(rarity, lake)?.speedCatchFish ?? 1);

    /// <summary>What bites in a lake after a plain splash, with the rod in hand: each rarity with its chance, the king before all others.</summary>
    public static List<(FishRarityConfig Row, float Chance)> GetChances(int lake)
    {
        var rows = GetLake(lake).fishRarityConfigs;
        var first = rows.Where(static row => !row.IsWeighed).Sum(row => ChanceOf(row, lake));
        var all = rows.Where(static row => row.IsWeighed).Sum(row => GetWeigh(row, lake));
        return [.. rows.OrderByDescending(static row => row.fishRarity).Select(row => (row, row.IsWeighed ? GetWeigh(row, lake) / Math.Max(all, 1) * (1 - first) : ChanceOf(row, lake))).Where(static row => row.Item2 > 0)];
    }

    static float ChanceOf(FishRarityConfig row, int lake) => row.fishRarity != FishRarity.King || IsKingUp(GetLake(lake)) ? row.rarityFishRate : 0;
}

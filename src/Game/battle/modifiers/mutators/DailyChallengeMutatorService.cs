namespace Lanternhold;

/// <summary>Bad ideas that make a daily challenge harder and worth more: what a season offers, what the player has switched on, and what runs.</summary>
public static class DailyChallengeMutatorService
{
    /// <summary>What the player has switched on. It stays for the result and for another try.</summary>
    static readonly List<(int Id, Rarity Tier)> currentMutators = [];
    static readonly List<DailyChallengeBase> running = [];

    static DailyChallengeCommonConfig Common => DailyChallengeCommonConfig.Current;

    static DailyChallengeMutatorService() => Host.AtEnd(() =>
    {
        ClearMutators();
        running.Clear();
    });

    [After(typeof(EconomyInGameService.Service))]
    internal sealed class Service() : BattleService(Begin, Destroy, Beginning.Boons);

    static void Begin() { if (ModeService.ModeType == ModeType.DailyChallenge) Init(); }

    public static void Init()
    {
        Destroy();
        foreach (var (id, tier) in currentMutators) AddChallenge(id, tier);
    }

    public static void AddChallenge(int id, Rarity tier)
    {
        if (DailyChallengeStatCollection.Current?.GetDailyChallengeConfig(id)?.GetDailyChallengeConfig(tier) is not { } row || DailyChallengeFactory.Get(id) is not { } mutator) return;
        running.Add(mutator);
        mutator.Init(row);
    }

    public static void Destroy()
    {
        foreach (var mutator in running) mutator.Remove();
        running.Clear();
    }

    // ---- before the battle

    public static void AddMutator(int id, Rarity tier) => currentMutators.Add((id, tier));
    public static void ClearMutators() => currentMutators.Clear();
    public static IReadOnlyList<(int Id, Rarity Tier)> Current => currentMutators;

    /// <summary>How bad an idea was in his last battle.</summary>
    public static Rarity GetTier(int id) => currentMutators.Find(one => one.Id == id).Tier;

    /// <summary>What a season offers: the same to everybody, and never two that spoil each other.</summary>
    public static List<DailyChallengeContainerConfig> GetCurrentDailyMutators(ulong season)
    {
        var (rng, offer) = (new Rng(season), new List<DailyChallengeContainerConfig>());
        var left = (DailyChallengeMutatorRateAndBonus.Current?.dataGroups ?? []).Where(row => row.rate >= 1).ToList();
        while (offer.Count < Common.mutatorNumber && left.Count > 0)
        {
            var drawn = rng.Range(0, left.Sum(row => (int)row.rate));
            var picked = left.First(row => (drawn -= (int)row.rate) < 0);
            left.RemoveAll(row => row == picked || picked.conflicts.Contains(row.id));
            if (DailyChallengeStatCollection.Current?.GetDailyChallengeConfig(picked.id) is { } mutator) offer.Add(mutator);
        }
        return offer;
    }

    // ---- points

    public static float GetBonusValue(int id, Rarity tier) =>
        Array.Find(DailyChallengeMutatorRateAndBonus.Current?.dataGroups ?? [], row => row.id == id) is { } row
            ? row.basePoint * (Array.Find(row.rarityBonusValues, bonus => bonus.rarity == tier)?.bonusValue ?? 0) : 0;

    public static float GetTotalPoint() => GetTotalPoint(currentMutators);

    /// <summary>What a win would be worth with these.</summary>
    public static float GetTotalPoint(IEnumerable<(int Id, Rarity Tier)> chosen) => Common.defaultPoint + chosen.Sum(static one => GetBonusValue(one.Id, one.Tier));

    public static string GetIconMutator(int id) => $"Graphics/IconDailyChallengeMutators/mutator_{id}";
    public static string GetLocalizeName(int id) => Texts.Get("daily_challenge", $"mutator_name_{id}");
}

namespace Lanternhold;

/// <summary>The bad ideas for a daily challenge, at five tiers each.</summary>
[Content(Path)]
public sealed class DailyChallengeStatCollection
{
    const string Path = "Collection/daily_challenge/daily_challenge_mutator_config";

    public DailyChallengeContainerConfig[] dataGroups = [];

    public static DailyChallengeStatCollection? Current => Assets.Load<DailyChallengeStatCollection>(Path);

    public DailyChallengeContainerConfig? GetDailyChallengeConfig(int id) => Array.Find(dataGroups, mutator => mutator.id == id);

    /// <summary>Each has its class, and each row exactly the numbers that the class reads at that tier.</summary>
    [Checks]
    static IEnumerable<string> Check(DailyChallengeStatCollection all, string path)
    {
        var rates = DailyChallengeMutatorRateAndBonus.Current?.dataGroups ?? [];
        foreach (var mutator in all.dataGroups)
        {
            if (DailyChallengeFactory.Get(mutator.id) is not { } does) { yield return Mistake("no class does anything"); continue; }
            if (!Array.Exists(rates, row => row.id == mutator.id)) yield return Mistake("it has no rate and no points");
            foreach (var row in mutator.dailyChallengeConfigs)
            {
                var (given, read) = (Array.FindLastIndex(row.Numbers, number => number.Value != 0) + 1, does.NumbersAt((int)row.rarityUnlock));
                if (given != read) yield return Mistake($"{row.rarityUnlock} has {given} numbers, its class reads {read}");
            }

            string Mistake(string reason) => $"assets/{path}.json: mutator {mutator.id}: {reason}";
        }
    }
}

public sealed class DailyChallengeContainerConfig
{
    public int id;
    public DailyChallengeStatConfig[] dailyChallengeConfigs = [];

    /// <summary>The row of a tier, or else the first.</summary>
    public DailyChallengeStatConfig GetDailyChallengeConfig(Rarity tier) => Array.Find(dailyChallengeConfigs, row => row.rarityUnlock == tier) ?? dailyChallengeConfigs[0];
}

/// <summary>One tier: its numbers, and how each is shown.</summary>
public sealed class DailyChallengeStatConfig
{
    public Rarity rarityUnlock;
    public float a, b, c;
    public string aType = "", bType = "", cType = "";

    internal (float Value, string Type)[] Numbers => [(a, aType), (b, bType), (c, cType)];

    public string GetLocalize(int id, string? colour = null) =>
        Texts.Get("daily_challenge", $"mutator_{id}_rarity_{(int)rarityUnlock}_des", [.. Numbers.Select(number => U.GetValueLocalize(number.Value, number.Type, colour))]);
}

/// <summary>How often each is offered, and what it is worth.</summary>
[Content(Path)]
public sealed class DailyChallengeMutatorRateAndBonus
{
    const string Path = "Collection/daily_challenge/daily_challenge_mutator_bonus_and_rate";

    public DailyChallengeMutatorRateAndBonusData[] dataGroups = [];

    public static DailyChallengeMutatorRateAndBonus? Current => Assets.Load<DailyChallengeMutatorRateAndBonus>(Path);
}

public sealed class DailyChallengeMutatorRateAndBonusData
{
    public int id, basePoint;
    public float rate;

    /// <summary>By how much the points grow with the tier.</summary>
    public RarityBonusValue[] rarityBonusValues = [];

    /// <summary>Those that are not offered together with it.</summary>
    public int[] conflicts = [];
}

public sealed class RarityBonusValue { public Rarity rarity; public float bonusValue; }

[Content("Collection/daily_challenge/daily_challenge_common_config")]
public sealed class DailyChallengeCommonConfigCollection { public DailyChallengeCommonConfig[] dataGroups = []; }

public sealed class DailyChallengeCommonConfig
{
    public static DailyChallengeCommonConfig Current => Assets.Load<DailyChallengeCommonConfigCollection>()?.dataGroups.FirstOrDefault() ?? new();

    /// <summary>How many bad ideas a season has.</summary>
    public int mutatorNumber;

    /// <summary>What a try costs, how many there are a day, and how many more can be bought.</summary>
    public Reward cost = new();
    public int maxTicket, buyByGemTime, buyByAdsTime, gemPrice;

    /// <summary>Where it is played, and how its enemies grow with the player.</summary>
    public int defaultStage;
    public float scaleEnemyLevelX, scaleEnemyLevelY;

    /// <summary>Points of a battle without any.</summary>
    public float defaultPoint;
}

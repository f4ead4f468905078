namespace Lanternhold;

/// <summary>The levels of luck: who draws often draws better.</summary>
[Content("Collection/gacha/gacha_card_bonus_weight_config")]
[Content("Collection/gacha/gacha_pet_bonus_weight_config")]
[Content("Collection/gacha/gacha_pet_passive_level_config")]
public sealed class GachaLevelCollection
{
    /// <summary>From level 1, without a gap.</summary>
    public GachaLevelConfig[] dataGroups = [];

    public int GetLevelMin() => dataGroups[0].level;
    public int GetLevelMax() => dataGroups[^1].level;
    public int GetExpRequire(int level) => Of(level).expRequire;
    public GachaLevelConfig Of(int level) => dataGroups[Math.Clamp(level - GetLevelMin(), 0, dataGroups.Length - 1)];

    /// <summary>What all levels so far add to the weight of each thing of a rarity.</summary>
    public int GetBonusWeight(Rarity rarity, int level) =>
        dataGroups.Where(row => row.level <= level).Sum(row => Array.Find(row.rarityWeights, bonus => bonus.rarity == rarity).bonusWeight);

    /// <summary>Where so many more draws lead from there. At the highest level nothing is counted any more.</summary>
    public (int Level, int Exp) Grow(int level, int exp, int draws)
    {
        if (level < GetLevelMax()) exp += draws * dataGroups[0].expPerRoll;
        for (; level < GetLevelMax() && exp >= GetExpRequire(level); level++) exp -= GetExpRequire(level);
        return (level, exp);
    }
}

public sealed class GachaLevelConfig
{
    public int level;

    /// <summary>What it takes to the next one.</summary>
    [Range(1, 1e6)] public int expRequire = 1;

    /// <summary>Of each draw; that of the first level counts for all.</summary>
    public int expPerRoll;

    public RarityWeight[] rarityWeights = [];

    /// <summary>So many more pets fight from here on.</summary>
    public int unlockBattleSlot;

    /// <summary>How many habits a pet has.</summary>
    public int slotUnlock;
}

public struct RarityWeight
{
    public Rarity rarity;
    public int bonusWeight;
}

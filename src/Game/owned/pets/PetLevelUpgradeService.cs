namespace Lanternhold;

/// <summary>How pets grow: what a level takes, and what it brings.</summary>
public static partial class PetLevelUpgradeService
{
    // ---- what it takes

    static PetLevelUpgradeConfig? GetLevelUpgradeConfig(PetData pet) => Array.Find(Assets.Load<PetLevelUpgradeCollection>()?.dataGroups ?? [], row => row.petRarity == pet.rarity);

    public static int GetLevelMax(PetData pet) => GetLevelUpgradeConfig(pet)?.arrLevelRequireConfig.LastOrDefault()?.level ?? 1;
    public static bool IsMaxLevel(PetData pet) => pet.level >= GetLevelMax(pet);

    /// <summary>None for a pet that is grown up.</summary>
    public static PetLevelRequireConfig? GetNextLevelRequireConfig(PetData pet) =>
        IsMaxLevel(pet) ? null : Array.Find(GetLevelUpgradeConfig(pet)!.arrLevelRequireConfig, row => row.level == pet.level + 1);

    /// <summary>All that its levels above the first took.</summary>
    public static PetLevelRequireConfig GetTotalRequire(PetData pet)
    {
        var steps = (GetLevelUpgradeConfig(pet)?.arrLevelRequireConfig ?? []).Where(row => row.level > 1 && row.level <= pet.level).ToList();
        return new() { fragmentRequire = steps.Sum(row => row.fragmentRequire), arrCostRequire = [.. steps.SelectMany(row => row.arrCostRequire)] };
    }

    // ---- what it brings

    public static PetSkillLevelUpgradeConfig[] GetArrSkillLevelUpgradeConfig() => Assets.Load<PetSkillLevelUpgradeCollection>()?.dataGroups ?? [];

    /// <summary>How good the skill of a pet is at its level.</summary>
    public static int GetPetSkillLevel(int petLevel) =>
        GetArrSkillLevelUpgradeConfig().Where(row => petLevel >= row.petLevelUpgradeSkill).Select(row => row.petSkillLevel).Append(1).Max();

    /// <summary>What a pet gives the hero, at which levels.</summary>
    public static PetUpgradeEffectStatConfig[] GetUpgradeEffectStatConfigs(PetData pet) =>
        Array.Find(Assets.Load<PetUpgradeEffectCollection>()?.dataGroups ?? [], row => row.petRarity == pet.rarity)?.arrEffectStatConfig ?? [];

    /// <summary>What pets give the hero together, one record of each kind.</summary>
    public static List<PetUpgradeEffectStatConfig> GetListUpgradeEffectConfig(IEnumerable<PetData> pets)
    {
        var sums = new List<PetUpgradeEffectStatConfig>();
        foreach (var pet in pets)
            foreach (var effect in GetUpgradeEffectStatConfigs(pet).Where(effect => effect.level <= pet.level && effect.effectType != PetUpgradeEffectType.none))
                if (sums.Find(sum => sum.effectType == effect.effectType) is { } sum) sum.effectStatValue += effect.effectStatValue;
                else sums.Add(effect.GetCopy());
        return sums;
    }
}

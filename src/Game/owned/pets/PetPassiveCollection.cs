namespace Lanternhold;

/// <summary>What a habit does for the hero.</summary>
public enum PetPassiveBonusType { None, BonusRpgStat, BonusEffect, IncreaseBossDmg, IncreaseEnemyDmg, BonusActiveSkill }

/// <summary>What a habit is particular about.</summary>
public enum ParamType { RpgStatType, RpgStatModType, EffectType, AttackType }

/// <summary>The habits that pets can have.</summary>
[Content("Collection/pet/pet_passive_config")]
public sealed class PetPassiveCollection
{
    public PetPassiveConfigData[] dataGroups = [];

    public PassiveValueRarity? GetPassiveValue(int passiveId, Rarity rarity) =>
        Array.Find(Array.Find(dataGroups, passive => passive.passiveId == passiveId)?.valueRates ?? [], row => row.rarity == rarity);

    public static PassiveValueRarity? Of(PetPassiveData passive) => Assets.Load<PetPassiveCollection>()?.GetPassiveValue(passive.passiveId, passive.rarity);
}

public sealed class PetPassiveConfigData
{
    public int passiveId;
    public PassiveValueRarity[] valueRates = [];
}

/// <summary>A habit at one rarity.</summary>
public sealed class PassiveValueRarity
{
    public Rarity rarity;
    public PetPassiveBonusType petPassiveBonusType;
    public ParamConfig[] unchangedValue = [];

    /// <summary>Between which ends each of its values is rolled.</summary>
    public MinMaxValue[] minMaxValues = [];

    /// <summary>What it is worth at the ends of the first.</summary>
    public MinMaxPowerData minMaxPower;

    public float GetParam(ParamType paramType) => Array.Find(unchangedValue, param => param.paramType == paramType)?.paramValue ?? GameConstant.NULL_NUMBER;

    public float GetPower(float value)
    {
        if (minMaxValues is not [var range, ..] || range.max <= range.min) return minMaxPower.minPower;
        return minMaxPower.minPower + (value - range.min) * (minMaxPower.maxPower - minMaxPower.minPower) / (range.max - range.min);
    }
}

public sealed class ParamConfig { public ParamType paramType; public float paramValue; }
public struct MinMaxValue { public float min, max; }
public struct MinMaxPowerData { public float minPower, maxPower; }

namespace Lanternhold;

/// <summary>How strong pets are.</summary>
[Content("Collection/pet/pet_stat_config")]
public sealed class PetStatCollection
{
    public PetStatConfig[] dataGroups = [];

    /// <summary>The pet's record; the last one for a pet without.</summary>
    public PetStatConfig? GetData(int petId) => Array.Find(dataGroups, pet => pet.petId == petId) ?? dataGroups.LastOrDefault();
}

public sealed class PetStatConfig : UnitStatConfig
{
    public int petId;
    public float power, powerLevelStep;

    /// <summary>Whom others only call for a moment is worth nothing by himself.</summary>
    public bool IsOwnable => power > 0;

    public float GetPower(int level) => power + powerLevelStep * level;

    /// <summary>The part of the hero's attack that it strikes with.</summary>
    public float GetAttackRatio(int level) => Array.Find(GetLevelData(level)?.statConfigs ?? [], config => config.stat.statType == RPGStatType.Attack)?.At(level) ?? 0;
}

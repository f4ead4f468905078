namespace Lanternhold;

/// <summary>What pets take to grow, by their rarity.</summary>
[Content("Collection/pet/pet_level_upgrade_config")]
public sealed class PetLevelUpgradeCollection { public PetLevelUpgradeConfig[] dataGroups = []; }

public sealed class PetLevelUpgradeConfig
{
    public Rarity petRarity;
    public PetLevelRequireConfig[] arrLevelRequireConfig = [];
}

/// <summary>What the step to a level takes.</summary>
public sealed class PetLevelRequireConfig
{
    public int level, fragmentRequire;
    public CostRequire[] arrCostRequire = [];
}

/// <summary>From which level on the skill of a pet is how good.</summary>
[Content("Collection/pet/pet_skill_level_upgrade_config")]
public sealed class PetSkillLevelUpgradeCollection { public PetSkillLevelUpgradeConfig[] dataGroups = []; }

public sealed class PetSkillLevelUpgradeConfig { public int petLevelUpgradeSkill, petSkillLevel; }

/// <summary>What pets give the hero from which level on, by their rarity.</summary>
[Content("Collection/pet/pet_upgrade_effect_config")]
public sealed class PetUpgradeEffectCollection { public PetUpgradeEffectRarityConfig[] dataGroups = []; }

public sealed class PetUpgradeEffectRarityConfig
{
    public Rarity petRarity;

    /// <summary>The lowest level first.</summary>
    public PetUpgradeEffectStatConfig[] arrEffectStatConfig = [];
}

public enum PetUpgradeEffectType { none, buff_owner_atk_percent, buff_owner_hp_percent }

public sealed class PetUpgradeEffectStatConfig
{
    public int level;
    public PetUpgradeEffectType effectType;
    public float effectStatValue;

    /// <summary>How the value is written: "%".</summary>
    public string effectStatType = "";

    public RPGStatType Stat => effectType == PetUpgradeEffectType.buff_owner_atk_percent ? RPGStatType.Attack : RPGStatType.Health;

    public PetUpgradeEffectStatConfig GetCopy() => (PetUpgradeEffectStatConfig)MemberwiseClone();
}

namespace Lanternhold;

/// <summary>The blows and skills of pets, with their values. The classes in battle/pets take these by their names.</summary>
[Content("Collection/pet/pet_skill_config")]
public sealed class PetSkillCollection
{
    public PetSkillConfig[] dataGroups = [];

    /// <summary>What a pet does whose skill is that good.</summary>
    public PetSkillLogicConfig[] GetLogicConfigs(int petId, int skillLevel) =>
        Array.Find(dataGroups, pet => pet.petId == petId)?.GetSubConfig(skillLevel)?.skillLogicConfigs ?? [];
}

public sealed class PetSkillConfig
{
    public int petId;
    public PetSkillSubConfig[] subConfigs = [];

    /// <summary>The row of that level, else the first.</summary>
    public PetSkillSubConfig? GetSubConfig(int skillLevel) => Array.Find(subConfigs, row => row.level == skillLevel) ?? subConfigs.FirstOrDefault();
}

public sealed class PetSkillSubConfig
{
    public int level;
    public PetSkillLogicConfig[] skillLogicConfigs = [];
}

/// <summary>A blow, "Pet_60001_Attack", or a skill, "Pet_60001_Skill". Pets may have those of others, with looks and values of their own.</summary>
public sealed class PetSkillLogicConfig
{
    public string skillId = "";
    public PetSkillParamConfig[] paramConfigs = [];

    public PetSkillParamConfig? Find(string param) => Array.Find(paramConfigs, one => one.param == param);
    public bool Has(string param) => Find(param) != null;

    /// <summary>0 for one that is not there.</summary>
    public float Get(string param, int skillLevel) => Find(param)?.At(skillLevel) ?? 0;
}

/// <summary>A value. With a formula it grows: a is the value, b the bonus, c the level of the skill.</summary>
public sealed class PetSkillParamConfig
{
    public string param = "", formula = "";
    public float paramValue, bonusValue;

    /// <summary>"%" for a part of a whole.</summary>
    public string paramType = "";

    /// <summary>Its place in the text of the skill, from 1 on; 0 when that does not tell it.</summary>
    public int localizeIndex;

    public float At(int skillLevel) => formula == "" ? paramValue : U.CalculatorStatFormula(formula, bonusValue, paramValue, skillLevel);
}

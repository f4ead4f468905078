using System.Globalization;

namespace Lanternhold;

public enum SortPetType { Default, Level, Rarity }

/// <summary>How pets are listed and described in their windows.</summary>
public static class PetListService
{
    /// <summary>Numbers in texts on parchment.</summary>
    const string marked = "#2A5F1E";

    /// <summary>Those of one rarity, or all; whoever comes along goes before his equals.</summary>
    public static List<PetData> GetListAllPetData(Rarity? rarity, SortPetType order)
    {
        var pets = PetService.GetAllPets().Where(pet => rarity == null || pet.rarity == rarity);
        return
        [
            .. (order switch
            {
                SortPetType.Level => pets.OrderByDescending(pet => pet.level).ThenByDescending(PetService.IsInBattle).ThenByDescending(pet => pet.rarity),
                SortPetType.Rarity => pets.OrderByDescending(pet => pet.rarity).ThenByDescending(PetService.IsInBattle).ThenByDescending(pet => pet.level),
                _ => pets.OrderByDescending(PetService.IsInBattle).ThenByDescending(pet => pet.rarity).ThenByDescending(pet => pet.level),
            }).ThenBy(pet => pet.petId),
        ];
    }

    // ---- pictures

    public static string GetRig(int petId) => $"unit-{petId}";
    public static string GetSpriteIconPetPath(int petId) => $"Graphics/IconPet/{petId}";
    public static string GetSpriteIconPetFragmentPath(int petId) => $"Graphics/IconPetFragment/{petId}";

    // ---- texts

    static string Text(string key) => Texts.Get("pet", key);

    public static string GetLocalizePetLevel(int level) => Texts.Get("inventory", "level", level);
    public static string GetLocalizePetRarity(Rarity rarity) => Texts.Get("rarity", $"rarity_{(int)rarity}");

    /// <summary>"Attack: 10 % of the hero's"</summary>
    public static string GetLocalizePetStatAtk(int petId, int petLevel)
    {
        var ratio = Assets.Load<PetStatCollection>()?.GetData(petId)?.GetAttackRatio(petLevel) ?? 0;
        return string.Format(Text("pet_atk_percent"), U.GetValueLocalize(ratio, "%", marked));
    }

    /// <summary>What the next level makes of that.</summary>
    public static string GetLocalizeGrowth(PetData pet) => string.Format(Text("pet_atk_percent"), U.Change(U.FormatValue(GetAttack(pet), "%"), U.FormatValue(GetAttack(pet, later: 1), "%")));

    /// <summary>The part of the hero's attack with which it strikes, now or so many levels later.</summary>
    public static float GetAttack(PetData pet, int later = 0) => Assets.Load<PetStatCollection>()?.GetData(pet.petId)?.GetAttackRatio(pet.level + later) ?? 0;

    /// <summary>What the skill of a pet does when it is that good.</summary>
    public static string GetLocalizePetSkillDes(int petId, int petSkillLevel)
    {
        var view = Assets.Load<PetSkillViewCollection>()?.GetSkillViewId(petId);
        var logic = Array.Find(Assets.Load<PetSkillCollection>()?.GetLogicConfigs(petId, petSkillLevel) ?? [], logic => logic.skillId == view);
        var told = (logic?.paramConfigs ?? []).Where(param => param.localizeIndex > 0).ToList();
        var values = new object[told.Select(param => param.localizeIndex).Append(0).Max()];
        foreach (var param in told) values[param.localizeIndex - 1] = U.GetValueLocalize(param.At(petSkillLevel), param.paramType, marked);
        return string.Format(CultureInfo.InvariantCulture, Text($"pet_skill_des_{petId}"), values);
    }

    /// <summary>"The hero deals 1 % more damage."</summary>
    public static string GetLocalizeUpgradeEffect(PetUpgradeEffectStatConfig effect) =>
        string.Format(Text($"upgrade_effect_{effect.effectType}"), U.GetValueLocalize(effect.effectStatValue, effect.effectStatType, marked));
}

/// <summary>Which of its skills the windows tell of.</summary>
[Content("Collection/pet/pet_skill_view_config")]
public sealed class PetSkillViewCollection
{
    public PetSkillViewConfig[] dataGroups = [];
    public string? GetSkillViewId(int petId) => Array.Find(dataGroups, row => row.petId == petId)?.skillViewId;
}

public sealed class PetSkillViewConfig { public int petId; public string skillViewId = ""; }

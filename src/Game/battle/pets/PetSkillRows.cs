namespace Lanternhold;

/// <summary>Finds pets that lack a body, a class or a look, values that their class does not take or lacks, and texts that tell of other values.</summary>
static class PetSkillRows
{
    /// <summary>What the frame reads of each.</summary>
    static readonly string[] common = ["anim_id", "cool_down", "is_scale_anim_speed", "is_trigger_when_start"];

    [Checks]
    static IEnumerable<string> Check(PetSkillCollection all, string path)
    {
        foreach (var (id, reason) in Mistakes(all)) yield return $"{ContentCheck.PlaceOf(path, "petId", id)}: pet {id}: {reason}";
    }

    static IEnumerable<(int Id, string Reason)> Mistakes(PetSkillCollection all)
    {
        foreach (var pet in all.dataGroups)
        {
            if (Assets.File($"GamePlay/Unit/unit_{pet.petId}", ".xml") == null) yield return (pet.petId, "it has no template");
            foreach (var row in pet.subConfigs)
            {
                foreach (var config in row.skillLogicConfigs) foreach (var misfit in Misfits(pet.petId, config)) yield return (pet.petId, $"{config.skillId}: {misfit}");
                var (told, text) = (row.skillLogicConfigs.SelectMany(config => config.paramConfigs).Max(param => param.localizeIndex), Texts.Find("pet", $"pet_skill_des_{pet.petId}") ?? "");
                for (var place = 0; place < Math.Max(told, 4); place++)
                    if (text.Contains($"{{{place}}}") != place < told) yield return (pet.petId, $"its text and its values disagree about {{{place}}}");
            }
        }
    }

    static IEnumerable<string> Misfits(int pet, PetSkillLogicConfig config)
    {
        if (PetSkillFactory.ClassOf(config.skillId) is not { } type) { yield return "no class plays it"; yield break; }
        if (Assets.File(PetSkillLogic.LookOf(pet, config.skillId), ".xml") == null) yield return "it has no look in GamePlay/VFX/VFX_pet";
        string[] taken = [.. Family.ValuesOf(type).Select(value => PetSkillFactory.NameInRow(value.Name!))], given = [.. config.paramConfigs.Select(param => param.param)];
        foreach (var missing in taken.Except(given)) yield return $"{missing} is missing";
        foreach (var idle in given.Except(taken).Except(common)) yield return $"nobody reads {idle}";
    }
}

using System.Reflection;

namespace Lanternhold;

/// <summary>The pets of whom a class is the blow, or the skill. They differ in their looks and values alone.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
abstract class PetLogicAttribute(string kind, int[] pets) : Attribute
{
    public IEnumerable<string> Ids => pets.Select(pet => $"Pet_{pet}_{kind}");
}

sealed class PetAttackAttribute(params int[] pets) : PetLogicAttribute("Attack", pets);
sealed class PetSkillAttribute(params int[] pets) : PetLogicAttribute("Skill", pets);

/// <summary>Finds the classes of a pet's row, and hands them their values.</summary>
static class PetSkillFactory
{
    static readonly Lazy<Dictionary<string, Type>> classes = new(static () =>
        Family.ByKeys<string, PetSkillLogic>(static type => type.GetCustomAttribute<PetLogicAttribute>()?.Ids ?? []));

    public static Type? ClassOf(string skillId) => classes.Value.GetValueOrDefault(skillId);

    public static PetSkillLogic[] Make(PetDataContainer pet)
    {
        var level = PetLevelUpgradeService.GetPetSkillLevel(pet.Level);
        var made = new List<PetSkillLogic>();
        foreach (var config in Assets.Load<PetSkillCollection>()?.GetLogicConfigs(pet.UnitId, level) ?? [])
        {
            if (ClassOf(config.skillId) is not { } type) { Log.Error($"No class plays {config.skillId}"); continue; }
            var logic = Family.Make<PetSkillLogic>(type, [.. Family.ValuesOf(type).Select(value => config.Get(NameInRow(value.Name!), level))]);
            logic.Init(pet, config);
            made.Add(logic);
        }
        return [.. made];
    }

    /// <summary>A value is called attackPercent in its class, and attack_percent in its row.</summary>
    public static string NameInRow(string value) => string.Concat(value.Select(static letter => char.IsUpper(letter) ? $"_{char.ToLowerInvariant(letter)}" : $"{letter}"));
}

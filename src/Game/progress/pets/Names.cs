/*
 * Keeps the keys of the pet windows, the events of their levels and the pet that two of them show.
 */
namespace Lanternhold;

public static partial class ModalKey
{
    public const string PetList = "screen_pet_list", PetSkillView = "screen_pet_skill_view", PetUpgradeEffectDetailView = "screen_pet_upgrade_effect_detail_view";
}

public static partial class EventName
{
    public static class PetLevelUpgrade
    {
        /// <summary>
        /// PetLevelUpgradeService emits the first after a level up and the second after a return to
        /// level 1. Neither says which pet it was.
        /// </summary>
        public static readonly Event UpgradeItemSuccess = new("PetLevelUpgrade.UpgradeItemSuccess"), ReverseItemSuccess = new("PetLevelUpgrade.ReverseItemSuccess");
    }
}

/// <summary>A pet that a window tells more of.</summary>
public sealed record ScreenPetSkillViewProperty(PetData petData) : IModalProperty;

/// <inheritdoc cref="ScreenPetSkillViewProperty"/>
public sealed record ScreenPetUpgradeEffectDetailViewProperty(PetData petData) : IModalProperty;

/*
 * Raises a pet by one level or takes it back to level 1, and tells beforehand whether that can be
 * done. UpgradePet and Reverse check first, then change and store the pet inside
 * ChangeStatAndNotifyPower, and emit their event last, so listeners find the new level.
 */
namespace Lanternhold;

// The steps that the player takes: one level up, or all of them back.
public static partial class PetLevelUpgradeService
{
    /// <summary>There is a next level, and all that it takes.</summary>
    public static bool CheckIsAbleUpgrade(PetData pet) =>
        GetNextLevelRequireConfig(pet) is { } step && pet.number >= step.fragmentRequire && MoneyService.IsEnoughManyMoney(RewardsService.GetRequireCost(step.arrCostRequire));

    /// <summary>One of those who fight could grow now.</summary>
    public static bool IsNotificationFreeUpgrade() => PetService.GetAllPetInBattle().Exists(CheckIsAbleUpgrade);

    public static bool UpgradePet(PetData pet)
    {
        // False means that nothing was changed: it is the last level, or fragments or money fall
        // short.
        if (!CheckIsAbleUpgrade(pet)) return false;
        var step = GetNextLevelRequireConfig(pet)!;
        HeroStatViewService.ChangeStatAndNotifyPower(() =>
        {
            // Paid before the level rises, so the key names the level being left: 4 on the way
            // from 4 to 5.
            MoneyService.SubManyMoney(step.arrCostRequire, "pet_level_upgrade", $"pet_level_upgrade_{pet.petId}_{pet.level}");
            pet.number -= step.fragmentRequire;
            pet.level++;
            PetService.SetPetData(pet);
        });
        // Regained levels do not count again: after a first reset from level 12, best is 12, so 2
        // to 12 notify nobody and 13 does.
        if (pet.level > pet.best)
        {
            PublisherService.NotifyListener(SubjectType.PetUpgradeLevelReach, 1, QuestLocation.All, pet.level);
            PublisherService.NotifyListener(SubjectType.UpgradePet);
        }
        EventManager.Emit(EventName.PetLevelUpgrade.UpgradeItemSuccess);
        return true;
    }

    // ---- back to the first level

    public static bool CheckIsAbleToReverse(PetData pet) => pet.level > 1;

    /// <summary>All that its levels took.</summary>
    public static List<Reward> GetListRewardReverse(PetData pet)
    {
        if (!CheckIsAbleToReverse(pet)) return [];
        var total = GetTotalRequire(pet);
        return RewardsService.FixDuplicateRewardsList([.. RewardsService.ToListReward(RewardsService.GetRequireCost(total.arrCostRequire)), new(ResourceType.PetFragment, pet.petId, total.fragmentRequire, (int)pet.rarity)]);
    }

    public static void Reverse(PetData pet)
    {
        if (!CheckIsAbleToReverse(pet)) return;
        HeroStatViewService.ChangeStatAndNotifyPower(() =>
        {
            // Must stay ahead of the next line: both the list and the key read the level, and at
            // level 1 the list would be empty.
            RewardsService.RecieveManyRewardsRevertPet(GetListRewardReverse(pet), "pet_level_reverse", $"pet_level_reverse_{pet.petId}_{pet.level}");
            (pet.best, pet.level) = (Math.Max(pet.best, pet.level), 1);
            PetService.SetPetData(pet);
        });
        EventManager.Emit(EventName.PetLevelUpgrade.ReverseItemSuccess);
    }
}

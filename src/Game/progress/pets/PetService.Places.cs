namespace Lanternhold;

// Who fights beside the hero changes his power, which the player is told.
public static partial class PetService
{
    /// <summary>Puts a pet into a place beside the hero, in place of who has it.</summary>
    public static void EquipPet(PetData petData, int slot)
    {
        HeroStatViewService.ChangeStatAndNotifyPower(() => playerPet.EquipPet(petData, slot));
        EventManager.Emit(EventName.Pet.EquipPet, petData);
    }

    /// <summary>The same with the first free place. False when there is none.</summary>
    public static bool EquipPet(PetData petData)
    {
        if (playerPet.FreeSlot is not (>= 0 and var slot)) return false;
        EquipPet(petData, slot);
        return true;
    }

    /// <summary>The same, but nobody is left without a place: who had it takes that of the other, beside the hero or on the farm.</summary>
    public static void SwapPet(PetData petData, int slot)
    {
        var (before, other) = (GetBattleSlotId(petData), GetPetEquiped(slot));
        HeroStatViewService.ChangeStatAndNotifyPower(() =>
        {
            playerPet.EquipPet(petData, slot);
            if (other == null || other.petId == petData.petId) return;
            if (before >= 0) playerPet.EquipPet(other, before);
            else playerPet.AddToFarm(other);
        });
        EventManager.Emit(EventName.Pet.EquipPet, petData);
    }

    /// <summary>From beside the hero to the farm. When that is full, whoever has been there longest goes in: the player has just put this one there.</summary>
    public static void MoveToFarm(PetData petData)
    {
        if (IsMaxShowedPet()) RemoveFromFarm(GetPetData(playerPet.petInFarm[0])!);
        UnequipPet(petData);
    }

    public static void UnequipPet(PetData petData)
    {
        HeroStatViewService.ChangeStatAndNotifyPower(() => playerPet.UnequipPet(petData));
        EventManager.Emit(EventName.Pet.UnequipPet, petData);
    }

    public static bool IsUnlockPet() => FeatureService.IsUnlockFeature(FeatureType.Pet);

    /// <summary>A place beside the hero is free, and somebody could have it.</summary>
    public static bool CheckNotiSlotEquip() => IsUnlockPet() && playerPet.petInBattle.ContainsValue(null) && GetAllPets().Exists(pet => !IsInBattle(pet));
}

/*
 * Counts what waits behind two windows: pet draws, 0 until pets are unlocked, and a single mark
 * while a pet beside the hero can pay for a roll.
 */
namespace Lanternhold;

/// <summary>Eggs, and trails of snacks.</summary>
sealed class GachaPetFeature : Feature
{
    public GachaPetFeature() => (Window, News, Rest) = (ModalKey.GachaPet, static () => PetService.IsUnlockPet() ? GachaService.Of(GachaMode.Pet).CountWaiting() : 0,
        static () => PetService.IsUnlockPet() ? GachaService.Of(GachaMode.Pet).CountRest() : 0);
}

/// <summary>Habits that can be learned.</summary>
sealed class PetPassiveFeature : Feature { public PetPassiveFeature() => (Window, News) = (ModalKey.PetPassive, () => PetPassiveService.IsNotiPetFreeRerollPassive() ? 1 : 0); }

/*
 * Fills one entry of the pet list with level, tags and label, and binds a press to the change that
 * fits the chosen list: in or out of battle, or on or off the farm.
 */
namespace Lanternhold;

/// <summary>A pet in the lists of the farm: a press lets it come out or along, or sends it away again.</summary>
public sealed class PetItemView : IconView
{
    [Field(Required = true)] public Element inBattleTag = null!, inFarmTag = null!;

    public void SetData(PetData pet, PetListType list)
    {
        SetData(pet.GetResource(), isShowNumber: false);
        value.text = PetListService.GetLocalizePetLevel(pet.level);
        // The press keeps these two values, so after a change SetData has to run again before the
        // entry acts on the new state.
        var (isInBattle, isInFarm) = (PetService.IsInBattle(pet), PetService.IsInFarm(pet));
        inBattleTag.Object.SetActive(isInBattle);
        inFarmTag.Object.SetActive(isInFarm && list == PetListType.Farm);
        SetClaimLabel(list == PetListType.Farm ? isInFarm : isInBattle);
        SetCallBack(() =>
        {
            if (list == PetListType.Farm) ChangeFarm(pet, isInBattle, isInFarm);
            else if (isInBattle) PetService.UnequipPet(pet);
            else if (!PetService.EquipPet(pet)) UILoader.ShowNotification("pet", "full_slot_battle");
        });
    }

    /// <summary>
    /// A pet that fights is refused here: it has to leave its stand before it can be added.
    /// </summary>
    static void ChangeFarm(PetData pet, bool isInBattle, bool isInFarm)
    {
        if (isInFarm) PetService.RemoveFromFarm(pet);
        else if (isInBattle) UILoader.ShowNotification("pet", "already_in_battle");
        else PetService.AddToFarm(pet);
    }
}

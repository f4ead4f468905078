/*
 * Joins the farm with a list in two tabs that opens over it. Open and Close switch the list and
 * its button, and UpdateView fills the list for the chosen tab and sets the focus of the farm. A
 * touch on a stand that is unlocked opens the battle tab, and one on the ground closes the list.
 */
namespace Lanternhold;

/// <summary>The farm, and over it a list of all pets: who fights, and who lives outside.</summary>
public sealed class ScreenPetFarm : ModalCommon
{
    static readonly string[] drawings = ["helmet", "home"];

    [Field(Required = true)] public PetFarmController farm = null!;
    [Field(Required = true)] public Button inventoryPetButton = null!, backInventoryPetButton = null!;
    [Field(Required = true)] public Figure hero = null!;
    [Field(Required = true)] public Element scrollContainer = null!, pets = null!;
    [Field(Required = true)] public TabHelper tabHelper = null!;
    [Field(Required = true)] public Text petNumber = null!;

    PetListType Shown => (PetListType)tabHelper.current;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Pet.EquipPet, EventName.Pet.UnequipPet, EventName.Pet.AddToFarm, EventName.Pet.RemoveFromFarm, EventName.Pet.AddPet);
        hero.rig = ItemService.GetHero();
        inventoryPetButton.Clicked = () => Open(PetListType.Farm);
        backInventoryPetButton.Clicked = farm.OnClickGround = Close;
        farm.OnClickPetBattleSlot = () => Open(PetListType.Battle);
        // The titles follow the values of PetListType, Battle 0 and Farm 1, because Shown casts
        // the tab's index to it.
        tabHelper.Load([Texts.Get("pet", "tab_battle"), Texts.Get("pet", "yard")], _ => UpdateView(), drawings: drawings);
        Close();
        // whoever finds nobody here sees at once whom he could ask
        if (PetService.GetAllPetsInFarm().Count == 0 && PetService.GetAllPets().Count > 1) Open(PetListType.Farm);
    }

    void Open(PetListType type)
    {
        // The list must be active and its tab chosen before UpdateView, which returns early on a
        // hidden list and reads the tab through Shown.
        scrollContainer.Object.SetActive(true);
        inventoryPetButton.Object.SetActive(false);
        tabHelper.UpdateView((int)type);
        UpdateView();
    }

    void Close()
    {
        scrollContainer.Object.SetActive(false);
        inventoryPetButton.Object.SetActive(true);
        farm.IsFocused = false;
    }

    protected override void UpdateView()
    {
        // Without this, a refresh behind a closed list could focus the farm again and leave its
        // pets waiting and dim.
        if (!scrollContainer.Object.ActiveSelf) return;
        farm.IsFocused = Shown == PetListType.Battle;
        pets.Fill<PetItemView, PetData>("Prefabs/pet_farm_view", Sort(PetService.GetAllPets()), (view, pet) => view.SetData(pet, Shown));
        var (text, count, most) = Shown == PetListType.Farm ? ("current_pet_in_farm", PetService.GetAllPetsInFarm().Count, PetService.GetMaxShowedPetNumber())
            : ("in_battle", PetService.GetAllPetInBattle().Count, PetService.GetBattleSlotCount());
        petNumber.text = $"{Texts.Get("pet", text)} {count}/{most}";
    }

    /// <summary>
    /// False sorts before true, hence the descending order. In the battle tab the second key is
    /// false for all, so rarity decides right after those who fight; in the farm tab those on the
    /// farm come between.
    /// </summary>
    List<PetData> Sort(List<PetData> all) =>
        [.. all.OrderByDescending(PetService.IsInBattle).ThenByDescending(pet => Shown == PetListType.Farm && PetService.IsInFarm(pet)).ThenByDescending(pet => pet.rarity)];
}

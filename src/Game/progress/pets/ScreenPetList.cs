/*
 * Builds the player's pet window: a list to choose from, filter and sorting, and a preview and
 * stats for the chosen pet. OnPrepareSet wires the buttons and events, then List reads both
 * dropdowns into shown and unmet, and UpdateView draws from these and from current. A new filter,
 * a new order or a new pet goes through List, while choosing a pet only changes current and
 * redraws. PetListAutoViewItem draws one entry, owned or unmet.
 */
namespace Lanternhold;

/// <summary>The pets of the player, and all about one of them.</summary>
public sealed class ScreenPetList : ModalCommon
{
    /// <summary>Fewer are seen at once, and need no filter.</summary>
    const int many = 8;

    [Field(Required = true)] public PetPreview petPreview = null!;
    [Field(Required = true)] public PetStatView petStatView = null!;
    [Field(Required = true)] public Element filter = null!, list = null!, pets = null!, nobody = null!, nest = null!;
    [Field(Required = true)] public Dropdown rarityItemDropdown = null!, sortItemDropdown = null!;
    [Field(Required = true)] public Text count = null!, few = null!;
    [Field(Required = true)] public FeatureDoor buttonPetPassiveShow = null!;
    [Field(Required = true)] public Button previousButton = null!, nextButton = null!, eggs = null!;

    /// <summary>In the order in which they were when the list was made: nobody jumps away because he grew.</summary>
    List<PetData> shown = [];

    /// <summary>Whom the player has not met yet.</summary>
    List<int> unmet = [];
    PetData? current;

    protected override void OnPrepareSet()
    {
        // These events leave shown as it is; a new pet needs List instead, because only that puts
        // it into the list.
        UpdateOn(EventName.Resources.UpdateResource, EventName.PetLevelUpgrade.UpgradeItemSuccess, EventName.PetLevelUpgrade.ReverseItemSuccess, EventName.Pet.EquipPet, EventName.Pet.UnequipPet);
        Hear(EventName.Pet.AddPet, List);
        Hear(EventName.PetLevelUpgrade.UpgradeItemSuccess, petPreview.Eat);
        // Common is left out and "all" comes last, and List relies on both when it turns an index
        // back into a rarity.
        rarityItemDropdown.Options = [.. EnumService.Values<Rarity>().Where(rarity => rarity > Rarity.Common).Select(rarity => new Option(PetListService.GetLocalizePetRarity(rarity))), new(Texts.Get("inventory", "filter_rarity_all"), "paw")];
        rarityItemDropdown.value = rarityItemDropdown.Options.Length - 1;
        sortItemDropdown.Options = [.. EnumService.Values<SortPetType>().Select(order => new Option(Texts.Get("inventory", $"sort_{order}".ToLowerInvariant()), "sort"))];
        // Without clearing current, a pet that also passes the new filter would stay chosen; with
        // null, UpdateView takes the first of the new list.
        rarityItemDropdown.Changed = sortItemDropdown.Changed = _ =>
        {
            current = null;
            List();
        };
        // A function, so the id is that of the pet chosen when it is called.
        buttonPetPassiveShow.Property = () => new PetPassiveProperty(current!.petId);
        previousButton.Clicked = () => Step(-1);
        nextButton.Clicked = () => Step(1);
        eggs.Clicked = () => UILoader.ShowModal(ModalKey.GachaPet).Forget();
        List();
    }

    void List()
    {
        // Index 0 becomes (Rarity)1, the first above Common. The "all" entry becomes one more than
        // the highest rarity, which is not defined, so the filter is null. This needs Rarity to
        // count up from Common = 0 without gaps.
        Rarity? rarity = rarityItemDropdown.value + 1 is var chosen && Enum.IsDefined((Rarity)chosen) ? (Rarity)chosen : null;
        shown = PetListService.GetListAllPetData(rarity, (SortPetType)sortItemDropdown.value);
        unmet = rarity == null ? [.. PetService.GetAllId().Where(id => PetService.GetPetData(id) == null)] : [];
        UpdateView();
    }

    /// <summary>
    /// Adding Count keeps the index from going negative: with 5 pets, a step back from 0 gives (0 -
    /// 1 + 5) % 5 = 4.
    /// </summary>
    void Step(int by) => View(shown[(shown.IndexOf(current!) + by + shown.Count) % shown.Count]);

    void View(PetData pet)
    {
        current = pet;
        UpdateView();
        petPreview.Say();
    }

    protected override void UpdateView()
    {
        // Counts all owned pets, not the filtered ones, so the filter stays in sight when it
        // leaves only a few.
        var owned = PetService.GetAllPets().Count;
        if (current == null || !shown.Contains(current)) current = shown.FirstOrDefault();
        filter.Object.SetActive(owned > many);
        nobody.Object.SetActive(owned == 0);
        foreach (var part in (Element[])[list, petPreview, petStatView, buttonPetPassiveShow, nest]) part.Object.SetActive(owned > 0);
        foreach (var arrow in (Button[])[previousButton, nextButton]) arrow.Object.SetActive(shown.Count > 1);
        few.Object.SetActive(owned <= many);
        few.text = count.text = Texts.Get("pet", "count", owned, PetService.GetAllId().Count());
        // Owned pets come first as PetData, then unmet ones as boxed ids, which is why the type is
        // object. An id never equals current, so it gets no ring.
        pets.Fill<PetListAutoViewItem, object>("Prefabs/pet_view", [.. shown, .. unmet.Cast<object>()], (view, one) =>
        {
            (view.IsRinged, view.chooses) = (one == current, true);
            if (one is PetData pet)
            {
                view.SetData(pet);
                view.SetCallBack(() => View(pet));
            }
            else view.SetUnmet((int)one);
        });
        if (current == null) return;
        petPreview.SetData(current);
        petStatView.SetData(current);
    }
}

/// <summary>A pet in a list: a check says that it comes along, an arrow that it could grow now.</summary>
public sealed class PetListAutoViewItem : IconView
{
    [Field(Required = true)] public Element containerAbleToUpgrade = null!;

    public void SetData(PetData pet)
    {
        SetData(pet.GetResource(), isShowNumber: false);
        drawing.tint = Tint.White;
        value.text = PetListService.GetLocalizePetLevel(pet.level);
        SetClaimLabel(PetService.IsInBattle(pet));
        // Being able to grow is not enough: the arrow is only for pets beside the hero.
        containerAbleToUpgrade.Object.SetActive(PetService.IsInBattle(pet) && PetLevelUpgradeService.CheckIsAbleUpgrade(pet));
    }

    /// <summary>Only its shape is known.</summary>
    public void SetUnmet(int petId)
    {
        SetData(new Resource(ResourceType.Pet, petId, 1), isShowNumber: false);
        (colours, drawing.tint, value.text) = ("main=slate,trim=grey", Tint.Parse("#3C4064"), "?");
        SetClaimLabel(false);
        containerAbleToUpgrade.Object.SetActive(false);
        SetCallBack(() => UILoader.ShowNotificationWithIcon(Texts.Get("pet", "unmet"), "egg"));
    }
}

/*
 * Shows the habits of one pet at a time, rolls new ones and asks for an answer when a roll is
 * worse. OnPrepareSet takes the list of pets and wires the buttons, and OnPropertySet then picks
 * the pet to begin with. Rolling, keeping and taking go to PetPassiveService, which changes the
 * records and emits UpdatePassiveView, so UpdateView draws from the service's state. While its
 * Asked is not null, the arrows, the training, the prices and the roll button give way to the
 * question. PetPassiveItemView draws each place and switches its lock.
 */
namespace Lanternhold;

/// <summary>The pet to begin with; without one it is the first.</summary>
public sealed record PetPassiveProperty(int petId) : IModalProperty;

/// <summary>The habits of one pet after the other, and new ones for stones.</summary>
public sealed class ScreenPetPassive : ModalGeneric<PetPassiveProperty>
{
    [Field(Required = true)] public Figure figure = null!;
    [Field(Required = true)] public Text name = null!, levelText = null!;
    [Field(Required = true)] public Element habits = null!, requires = null!;
    [Field(Required = true)] public Bar levelSlider = null!;
    [Field(Required = true)] public Button rerollButton = null!, previousButton = null!, nextButton = null!, rates = null!;
    /// <summary>Shown while new habits wait that are worse. The button that takes them is far from where the player has just pressed.</summary>
    [Field(Required = true)] public Element ask = null!, training = null!;
    [Field(Required = true)] public Button keep = null!, take = null!;

    List<PetData> allPets = [];
    int currentIndex;
    long oldPower;

    PetData Pet => allPets[currentIndex];

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Pet.UpdatePassiveView, EventName.Resources.UpdateResource);
        // Kept from the opening until OnPressPop, so the change in power covers the whole visit
        // and not a single roll.
        oldPower = HeroStatViewService.GetHeroPower();
        previousButton.Clicked = () => Step(-1);
        nextButton.Clicked = () => Step(1);
        // The returned roll is not needed here: a worse one is found again through Asked, a better
        // one is already learned.
        rerollButton.Clicked = () => PetPassiveService.OnGachaResource(Pet.petId);
        keep.Clicked = PetPassiveService.Leave;
        take.Clicked = () => PetPassiveService.Take(PetPassiveService.Asked!);
        rates.Clicked = () => UILoader.ShowModal(ModalKey.RateInfo, new ShowRateProperty("pet_passive", PetPassiveService.GetInfoList, PetPassiveService.GetLevel(),
            PetPassiveService.Levels.GetLevelMin(), PetPassiveService.Levels.GetLevelMax())).Forget();
        allPets = PetService.GetAllPets();
        UpdateView();
    }

    protected override void OnPropertySet()
    {
        // A waiting roll goes before the pet that was asked for, since the arrows are hidden until
        // it is answered. An id that is not in the list gives -1, which Max turns into the first
        // pet.
        var first = PetPassiveService.Asked?.petId ?? Property.petId;
        currentIndex = Math.Max(0, allPets.FindIndex(pet => pet.petId == first));
        UpdateView();
    }

    void Step(int by)
    {
        currentIndex = (currentIndex + by + allPets.Count) % allPets.Count;
        UpdateView();
    }

    protected override void UpdateView()
    {
        // Pet would index into an empty list below.
        if (allPets.Count == 0) return;
        (figure.rig, name.text) = ($"unit-{Pet.petId}", PetService.GetLocalizeSetName(Pet.petId));
        var asked = PetPassiveService.Asked;
        foreach (var arrow in (Button[])[previousButton, nextButton]) arrow.Object.SetActive(allPets.Count > 1 && asked == null);
        foreach (var part in (Element[])[ask, keep]) part.Object.SetActive(asked != null);
        foreach (var part in (Element[])[training, requires, rerollButton]) part.Object.SetActive(asked == null);
        var (levels, level) = (PetPassiveService.Levels, PetPassiveService.GetLevel());
        // Goes up to the places of the last training level, so those still closed are drawn too,
        // with the level that opens them.
        habits.Fill<PetPassiveItemView, int>("Prefabs/pet_passive_item", [.. Enumerable.Range(0, levels.dataGroups[^1].slotUnlock)], (view, slot) => view.SetData(Pet, slot, asked?.passives.ElementAtOrDefault(slot)));
        // The price for locks is multiplied by the number of locked habits, so with none locked it
        // is 0 and gets no row.
        requires.Fill<MoneyBarRequireView, Resource>("Prefabs/pet_need", [.. PetPassiveService.GetRequires(Pet).Where(price => price.number > 0)], (view, price) =>
        {
            view.isShowWithCurrent = true;
            view.SetData(price);
        });
        rerollButton.colours = PetPassiveService.IsAbleToRerollPassive(Pet) ? "main=green" : "main=grey";
        // Below the top level the bar shows the experience since the last level: 3 of 10 fills it
        // to 0.3, and the cast to float keeps that from becoming 0. At the top it is full.
        levelText.text = Texts.Get("pet", "training", level);
        (levelSlider.value, levelSlider.text) = level < levels.GetLevelMax() && levels.GetExpRequire(level) is var needed
            ? ((float)PetPassiveService.GetExp() / needed, $"{PetPassiveService.GetExp()}/{needed}") : (1, Texts.Get("pet", "max_level"));
    }

    public override async Task OnPressPop()
    {
        await base.OnPressPop();
        HeroStatViewService.NotifyPowerChange(oldPower);
    }
}

/// <summary>A place for a habit: the habit with its lock, or when the place opens. The template is "Prefabs/pet_passive_item".</summary>
public sealed class PetPassiveItemView : Panel
{
    public const string Value = "#2A5F1E";
    /// <summary>
    /// Heights of the description: the first when the tag is shown, the second when it is alone.
    /// </summary>
    const float below = -10, inMiddle = -35;

    PetData? pet;
    PetPassiveData? shown;

    [Field(Required = true)] public Panel tag = null!;
    [Field(Required = true)] public Text rarity = null!, passiveDescription = null!, before = null!;
    [Field(Required = true)] public Element lockObject = null!;
    [Field(Required = true)] public Button lockToggle = null!;

    /// <summary>It only shows whether the habit is locked.</summary>
    [Field] public bool viewOnly;

    /// <param name="asked">What the pet could learn here instead.</param>
    public void SetData(PetData pet, int slot, PetPassiveData? asked = null)
    {
        // A roll carries locked habits along unchanged, so only a loose one that would replace an
        // old habit is shown as a question.
        var (isOpen, old) = (slot < PetPassiveService.GetSlotNumber(), pet.GetPassive(slot));
        var isAsked = asked is { isLock: false } && old != null;
        var passive = isAsked ? asked : old;
        // Swells only when the same pet gets another habit here. The first fill, a step to another
        // pet and a place that was empty stay still.
        if (this.pet == pet && shown != null && shown != passive) Object.Swell(1.06f, .3f);
        (this.pet, shown) = (pet, passive);
        before.text = isAsked ? $"{Texts.Get("pet", "instead_of")} {PetPassiveService.GetPassiveLocalize(old!, Value)}" : "";
        lockObject.Object.SetActive(!isOpen);
        tag.Object.SetActive(isOpen && passive != null);
        // While a new habit is in question there is no lock to press, and a view that only shows
        // has one just for locked habits.
        lockToggle.Object.SetActive(isOpen && passive != null && !isAsked && (!viewOnly || passive.isLock));
        opacity = isOpen ? 1 : .7f;
        // Places count from 0, but levels are looked up by number of places: place 2 asks for the
        // level that brings 3.
        passiveDescription.text = !isOpen ? $"{Texts.Get("pet", "unlock_passive_slot_at")} {PetPassiveService.GetUnlockLevel(slot + 1)}"
            : passive == null ? Texts.Get("pet", "null_passive") : PetPassiveService.GetPassiveLocalize(passive, Value);
        passiveDescription.y = tag.Object.ActiveSelf ? below : inMiddle;
        // The lock is already hidden here, so its old colours and click do not matter.
        if (passive == null) return;
        (tag.colours, rarity.text) = (IconView.FrameColours((int)passive.rarity), RateInfoView.Name(passive.rarity));
        lockToggle.colours = passive.isLock ? "main=orange" : "main=grey";
        lockToggle.interactable = !viewOnly;
        // The lock is read at the press, so each press asks for the opposite of the present state.
        // A refusal means this was the last loose habit; the views are told to redraw either way.
        lockToggle.Clicked = () =>
        {
            if (!PetPassiveService.SetLockPassive(pet.petId, slot, !passive.isLock)) UILoader.ShowNotification("pet", "at_least_one_passive");
            EventManager.Emit(EventName.Pet.UpdatePassiveView);
        };
    }
}

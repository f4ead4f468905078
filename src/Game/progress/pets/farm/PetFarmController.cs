namespace Lanternhold;

/// <summary>
/// The farm: pets walk about on it, talk and quarrel, and the player picks them up and sets them down. Whoever is set on a stand fights beside the hero;
/// who had the stand takes the place of the other.
/// </summary>
public sealed class PetFarmController : Group
{
    /// <summary>So far beside a small pet a finger still takes it.</summary>
    const float finger = 24;

    /// <summary>What one of them covers around its feet.</summary>
    static readonly Vector2 room = new(190, 120);

    [Field(Required = true)] public Element patrolGround = null!, petAnchor = null!, focusPanel = null!, bowl = null!;
    [Field(Required = true)] public PetCrowd crowd = null!;
    [Field(Required = true)] public PetChatting chatting = null!;
    [Field] public List<PetSlotContainer> petSlots = [];

    readonly List<PetInFarm> petInFarmList = [];
    PetInFarm? held;
    Vector2 grip;
    bool isCarried;
    int hand;

    /// <summary>The player touched a stand that is open, or the ground.</summary>
    public Action? OnClickPetBattleSlot, OnClickGround;

    public IReadOnlyList<PetInFarm> Pets => petInFarmList;

    /// <summary>The list of those who fight is open: the others wait, and are dim.</summary>
    public bool IsFocused
    {
        get => crowd.IsFocused;
        set
        {
            crowd.IsFocused = value;
            focusPanel.Object.SetActive(value);
        }
    }

    public override void OnCreate()
    {
        base.OnCreate();
        crowd.Pets = chatting.Pets = petInFarmList;
        chatting.Ground = patrolGround;
        Touch.Down = Lift;
        Touch.Drag = Carry;
        Touch.Up = SetDown;
        Touch.Click = e => Tap(e.Position);
        new Listeners
        {
            { EventName.Pet.EquipPet, _ => Refresh() }, { EventName.Pet.UnequipPet, _ => Refresh() }, { EventName.Pet.AddToFarm, _ => Refresh() },
            { EventName.Pet.RemoveFromFarm, _ => Refresh() }, { EventName.Pet.AddPet, _ => Refresh() }, { EventName.Shop.GachaPet, Refresh },
        }.Begin(EventManager, WhileAlive);
        Refresh();
    }

    /// <summary>Those who lived here before did not all just come in.</summary>
    public override void OnStart()
    {
        foreach (var pet in petInFarmList) if (pet.currentSlot == null) pet.Appear(PetInFarm.Choose(SomePlace, place => IsTaken(pet, place)));
    }

    public override void OnFrame()
    {
        foreach (var pet in petInFarmList) pet.Step(Time.UnscaledDelta, patrolGround.Box, new(bowl.Box.Centre.X, bowl.Box.Bottom), IsFocused, place => IsTaken(pet, place));
    }

    /// <summary>Somebody else stands there, or is on his way: they would hide each other.</summary>
    bool IsTaken(PetInFarm pet, Vector2 place) => petInFarmList.Exists(other => other != pet && other.currentSlot == null && ((other.Goal - place) / room).Length() < 1);

    Vector2 SomePlace() => patrolGround.Box is var ground ? new(Rng.Game.Range(ground.Left, ground.Right), Rng.Game.Range(ground.Top, ground.Bottom)) : default;

    /// <summary>Shows those who are here now. New ones come in at their door.</summary>
    void Refresh()
    {
        petInFarmList.RemoveAll(pet => pet != held && !PetService.IsInFarm(pet.petData) && !PetService.IsInBattle(pet.petData));
        foreach (var data in PetService.GetAllPetInBattle().Concat(PetService.GetAllPetsInFarm()))
        {
            if (petInFarmList.Find(pet => pet.petData.petId == data.petId) is not { } pet) petInFarmList.Add(pet = new(data, petAnchor.Box.Centre));
            pet.OnEquip(petSlots.Find(slot => slot.slotId == PetService.GetBattleSlotId(data)));
        }
        ShowSlots();
    }

    void ShowSlots() { foreach (var slot in petSlots) slot.UpdateView(beckons: held != null); }

    // ---- in the hand of the player

    PetInFarm? At(Vector2 at) => petInFarmList.Where(pet => pet.Body.Box.Grow(finger).Contains(at)).MaxBy(pet => pet.Body.At.Y);

    void Lift(PointerEvent e)
    {
        if (held != null || At(FromWindow(e.Position)) is not { } pet) return;
        (held, grip, isCarried, hand) = (pet, pet.Body.At, false, e.Pointer);
        pet.OnDrag();
        SoundManager.Play($"pet_{pet.petData.petId}");
        HapticService.PlaySelection();
        ShowSlots();
    }

    void Carry(PointerEvent e)
    {
        if (held == null || e.Pointer != hand) return;
        (grip, isCarried) = (grip + e.Delta, true);
        held.Body.At = Vector2.Clamp(grip, Vector2.Zero, Inside.Size);
    }

    void SetDown(PointerEvent e)
    {
        if (held is not { } pet || e.Pointer != hand) return;
        held = null;
        pet.OnEndDrag();
        if (isCarried) SoundManager.Play("pet_put_down");
        if (isCarried && !e.Cancelled) Land(pet);
        Refresh();
        var ground = patrolGround.Box;
        pet.Body.At = pet.currentSlot?.Top ?? Vector2.Clamp(pet.Body.At, ground.Min, ground.Max);
    }

    void Land(PetInFarm pet)
    {
        // the player lets go of a pet where he sees it, and not of its shadow
        var (at, own) = (pet.Body.At, pet.currentSlot);
        var slot = petSlots.Find(slot => slot.Covers(at)) ?? petSlots.Find(slot => slot.Covers(at - new Vector2(0, pet.Body.Height)));
        if (slot == null && own != null) PetService.MoveToFarm(pet.petData);
        else if (slot != null && !PetService.IsUnlockSlot(slot.slotId)) slot.ShowNotiLock();
        else if (slot != null && slot != own) PetService.SwapPet(pet.petData, slot.slotId);
    }

    void Tap(Vector2 pixel)
    {
        var at = FromWindow(pixel);
        if (At(at) is { currentSlot: null } pet) chatting.Say(pet);
        else if (petSlots.Find(slot => slot.Box.Contains(at)) is { } slot)
        {
            if (PetService.IsUnlockSlot(slot.slotId)) OnClickPetBattleSlot?.Invoke();
            else slot.ShowNotiLock();
            return;
        }
        // what only stands about has felt it
        if (Object.GetAll<Image>().FindLast(thing => thing.OnWindow.Contains(pixel)) is { } touched) touched.Object.Swell(1.05f, .25f);
        OnClickGround?.Invoke();
    }
}

namespace Lanternhold;

/// <summary>A stand for a pet that fights beside the hero. Some open with the player's luck with eggs.</summary>
public sealed class PetSlotContainer : Group
{
    /// <summary>How far beside it a pet may be let go.</summary>
    const float reach = 60;

    [Field] public int slotId;
    [Field(Required = true)] public Element lockSlot = null!, nullUnit = null!, glow = null!;
    [Field(Required = true)] public Text desLevelUnlock = null!;

    /// <summary>Where feet stand on it, in the units of the farm.</summary>
    public Vector2 Top => new(Box.Centre.X, Box.Bottom - 52);

    public bool Covers(Vector2 at) => Box.Grow(reach).Contains(at);

    /// <summary>Shows whether it is open and free; it beckons while somebody could take it.</summary>
    public void UpdateView(bool beckons)
    {
        var isOpen = PetService.IsUnlockSlot(slotId);
        lockSlot.Object.SetActive(!isOpen);
        nullUnit.Object.SetActive(isOpen && PetService.GetPetEquiped(slotId) == null);
        glow.Object.SetActive(isOpen && beckons);
        desLevelUnlock.text = isOpen ? "" : Texts.Get("pet", "des_unlock_at_level", GachaPetService.GetLevelUnlockSlot(slotId));
    }

    public void ShowNotiLock() => UILoader.ShowNotificationWithIcon(Texts.Get("pet", "unlock_at_level", GachaPetService.GetLevelUnlockSlot(slotId)), "egg");
}

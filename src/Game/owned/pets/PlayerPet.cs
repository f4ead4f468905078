namespace Lanternhold;

/// <summary>The pets that the player owns: who fights beside his hero, and who lives on the farm. Nobody does both.</summary>
[Kept(DataPlayerType.PlayerPet)]
public sealed class PlayerPet : PlayerRecord
{
    /// <summary>As many live on the farm at once.</summary>
    public const int MostInFarm = 5;

    [Key("0")] public Dictionary<int, PetData> petInventory = [];

    /// <summary>The places beside the hero that are open, from 0 on, and who has them: the same records as in the inventory.</summary>
    [Key("1")] public Dictionary<int, PetData?> petInBattle = new() { [0] = null };

    [Key("2")] public List<int> petInFarm = [];

    public override void OnLoad()
    {
        foreach (var (id, pet) in petInventory) pet.petId = id;
        var seen = new HashSet<int>();
        var places = petInBattle.OrderBy(place => place.Key).Select(place => place.Value is { } pet && seen.Add(pet.petId) ? GetPetData(pet.petId) : null).ToList();
        petInBattle = [];
        for (var i = 0; i < Math.Max(1, places.Count); i++) petInBattle[i] = places.ElementAtOrDefault(i);
        petInFarm = [.. petInFarm.Where(id => petInventory.ContainsKey(id) && seen.Add(id)).Take(MostInFarm)];
    }

    public override void OnBegin()
    {
        ResourceInfo.SetOwner(ResourceType.Pet, PetService.GetLocalizeSetName, PetService.GetLocalizePetDes);
        ResourceInfo.SetOwner(ResourceType.PetFragment, PetService.GetLocalizeFragmentName, PetService.GetLocalizeFragmentDes);
        RewardsService.SetOwner(ResourceType.Pet, (reward, count) => PetService.AddPet(reward.resId, (Rarity)reward.resRarity, count),
            has: id => GetPetData(id) != null, exists: PetService.Exists);
    }

    public PetData? GetPetData(int petId) => petInventory.GetValueOrDefault(petId);

    /// <summary>The first piece of a new pet is the pet itself, who moves to the farm if there is room. False for a new one.</summary>
    public bool AddPet(int petId, Rarity rarity, int number = 1)
    {
        var isOwned = petInventory.TryGetValue(petId, out var pet);
        if (isOwned) pet!.number += number;
        else AddToFarm(petInventory[petId] = new() { petId = petId, rarity = rarity, number = number - 1 });
        Save();
        return isOwned;
    }

    // ---- beside the hero

    public int GetBattleSlotId(PetData? data)
    {
        foreach (var (slot, pet) in petInBattle) if (pet != null && pet.petId == data?.petId) return slot;
        return -1;
    }

    /// <summary>Puts a pet into a place, in place of who has it. It leaves its own place, or the farm.</summary>
    public void EquipPet(PetData petData, int slot)
    {
        if (GetBattleSlotId(petData) is >= 0 and var before) petInBattle[before] = null;
        petInBattle[slot] = GetPetData(petData.petId);
        petInFarm.Remove(petData.petId);
        Save();
    }

    /// <summary>-1 when nobody else fits beside the hero.</summary>
    public int FreeSlot => petInBattle.Where(place => place.Value == null).Select(place => place.Key).DefaultIfEmpty(-1).First();

    /// <summary>It goes to the farm, if there is room.</summary>
    public void UnequipPet(PetData petData)
    {
        if (GetBattleSlotId(petData) is not (>= 0 and var slot)) return;
        petInBattle[slot] = null;
        AddToFarm(petData);
        Save();
    }

    /// <summary>Opens more places.</summary>
    public void AddSlot(int slotCount)
    {
        for (var i = 0; i < slotCount; i++) petInBattle[petInBattle.Count] = null;
        Save();
    }

    // ---- on the farm

    public bool IsInFarm(PetData? data) => data != null && petInFarm.Contains(data.petId);

    /// <summary>False when the farm is full, or the pet is there already or fights.</summary>
    public bool AddToFarm(PetData data)
    {
        if (petInFarm.Count >= MostInFarm || IsInFarm(data) || GetBattleSlotId(data) >= 0) return false;
        petInFarm.Add(data.petId);
        Save();
        return true;
    }

    public void RemoveFromFarm(PetData data) { if (petInFarm.Remove(data.petId)) Save(); }

    // ---- habits

    public void AddPassive(int petId, int i, PetPassiveData passiveData)
    {
        petInventory[petId].AddPassive(i, passiveData);
        Save();
    }

    /// <summary>Of as many places as a pet has, one always stays open. False when this is the last one.</summary>
    public bool SetLockPassive(int petId, int passiveSlot, bool isLock, int slots)
    {
        var passive = petInventory[petId].passive;
        if (isLock && passive.Count(other => other.isLock) + 1 >= slots) return false;
        passive[passiveSlot].isLock = isLock;
        Save();
        return true;
    }
}

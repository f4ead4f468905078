namespace Lanternhold;

/// <summary>The pets of the player, and what they give his hero.</summary>
public static partial class PetService
{
    static PlayerPet playerPet => Player.Get<PlayerPet>();

    // ---- who is owned

    public static List<PetData> GetAllPets() => [.. playerPet.petInventory.Values];
    public static PetData? GetPetData(int petId) => playerPet.GetPetData(petId);

    /// <summary>All that there are.</summary>
    public static IEnumerable<int> GetAllId() => (Assets.Load<PetStatCollection>()?.dataGroups ?? []).Where(pet => pet.IsOwnable).Select(pet => pet.petId);
    public static bool Exists(int petId) => GetAllId().Contains(petId);

    /// <summary>Adds a pet, or pieces of one that the player has. False for a new one.</summary>
    public static bool AddPet(int petId, Rarity rarity, int number = 1)
    {
        var isOwned = playerPet.AddPet(petId, rarity, number);
        if (!isOwned) PublisherService.NotifyListener(SubjectType.PetRarity, 1, QuestLocation.All, (int)rarity);
        EventManager.Emit(EventName.Pet.AddPet, GetPetData(petId)!);
        return isOwned;
    }

    /// <summary>For whoever has changed a pet.</summary>
    public static void SetPetData(PetData petData) => Player.Change<PlayerPet>().petInventory[petData.petId] = petData;

    // ---- who fights beside the hero

    public static List<PetData> GetAllPetInBattle() => [.. playerPet.petInBattle.Values.OfType<PetData>()];
    public static bool IsInBattle(PetData? data) => GetBattleSlotId(data) >= 0;

    /// <summary>-1 for a pet that does not fight.</summary>
    public static int GetBattleSlotId(PetData? data) => playerPet.GetBattleSlotId(data);
    public static PetData? GetPetEquiped(int slotId) => playerPet.petInBattle.GetValueOrDefault(slotId);
    public static bool IsUnlockSlot(int slotId) => playerPet.petInBattle.ContainsKey(slotId);
    public static int GetBattleSlotCount() => playerPet.petInBattle.Count;

    // ---- who lives on the farm

    public static List<PetData> GetAllPetsInFarm() => [.. GetAllPets().Where(IsInFarm)];
    public static bool IsInFarm(PetData? data) => playerPet.IsInFarm(data);
    public static int GetMaxShowedPetNumber() => PlayerPet.MostInFarm;
    public static bool IsMaxShowedPet() => playerPet.petInFarm.Count >= PlayerPet.MostInFarm;

    /// <summary>Tells the player when that can't be.</summary>
    public static bool AddToFarm(PetData data)
    {
        if (!playerPet.AddToFarm(data))
        {
            Notice.Tell(Texts.Get("pet", "full_slot_pet"));
            return false;
        }
        EventManager.Emit(EventName.Pet.AddToFarm, data);
        return true;
    }

    public static void RemoveFromFarm(PetData data)
    {
        playerPet.RemoveFromFarm(data);
        EventManager.Emit(EventName.Pet.RemoveFromFarm, data);
    }

    // ---- habits

    public static void AddPassive(int petId, int i, PetPassiveData passiveData) => playerPet.AddPassive(petId, i, passiveData);
    public static bool SetLockPassive(int petId, int passiveSlot, bool isLock, int slots) => playerPet.SetLockPassive(petId, passiveSlot, isLock, slots);

    // ---- what they give

    /// <summary>What those who fight are worth as power.</summary>
    public static float GetPetPower() => GetAllPetInBattle().Sum(pet =>
        (Assets.Load<PetStatCollection>()?.GetData(pet.petId)?.GetPower(pet.level) ?? 0) + pet.passive.Sum(passive => PetPassiveCollection.Of(passive)?.GetPower(passive.value.FirstOrDefault()) ?? 0));

    /// <summary>What all owned pets give the hero by their levels, whether they fight or not.</summary>
    public static RpgStatModifierDelivery GetPetUpgradeEffectStatModifierDelivery()
    {
        var all = new RpgStatModifierDelivery();
        foreach (var effect in PetLevelUpgradeService.GetListUpgradeEffectConfig(GetAllPets())) all.AddModifier(effect.Stat, new RPGStatModifier(RPGStatModType.BasePercent, effect.effectStatValue));
        return all;
    }

    /// <summary>What the habits of those who fight add to the hero's stats.</summary>
    public static RpgStatModifierDelivery GetPetPassiveStatModifierDelivery()
    {
        var all = new RpgStatModifierDelivery();
        foreach (var passive in GetAllPetInBattle().SelectMany(pet => pet.passive))
            if (PetPassiveCollection.Of(passive) is { petPassiveBonusType: PetPassiveBonusType.BonusRpgStat } config)
                all.AddModifier((RPGStatType)config.GetParam(ParamType.RpgStatType), U.GetRpgStatModifier((RPGStatModType)config.GetParam(ParamType.RpgStatModType), passive.value.FirstOrDefault()));
        return all;
    }

    // ---- what they are called

    static string Text(string key) => Texts.Get("pet", key);
    public static string GetLocalizeSetName(int id) => Text($"pet_name_{id}");
    public static string GetLocalizePetDes(int id) => Text($"pet_des_{id}");
    public static string GetLocalizeFragmentName(int id) => string.Format(Text("fragment_name"), GetLocalizeSetName(id));
    public static string GetLocalizeFragmentDes(int id) => string.Format(Text("fragment_des"), GetLocalizeSetName(id));
}

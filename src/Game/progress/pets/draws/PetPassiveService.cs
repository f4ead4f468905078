using System.Globalization;

namespace Lanternhold;

/// <summary>How well the player teaches habits.</summary>
[Kept(DataPlayerType.PlayerGachaPetPassive)]
public sealed class PlayerGachaPetPassive : PlayerRecord
{
    /// <summary>Since the last level.</summary>
    [Key("2"), Range(0, 1e6)] public int exp;
    [Key("3"), Range(1, 1000)] public int level = 1;

    /// <summary>Habits that a pet learns only if the player says so, and which pet. They are paid, and wait for his answer, also until the next start.</summary>
    [Key("4")] public int askedPet;
    [Key("5")] public List<PetPassiveData> asked = [];

    public override void OnBegin() => EventManager.Listen(EventName.Pet.AddPet, _ => PetPassiveService.CheckAddRandomPassive());
}

/// <summary>Habits that were rolled for a pet, in the places of those that are not locked. They are worse when they are worth less, or the best of the old ones was better.</summary>
public sealed record PassiveRoll(int petId, List<PetPassiveData> passives, bool isWorse);

/// <summary>The habits of pets. All pets have as many; they are rolled for stones, and get better with each roll of any pet.</summary>
public static class PetPassiveService
{
    static PlayerGachaPetPassive playerPassive => Player.Get<PlayerGachaPetPassive>();
    static GachaCollection passiveCollection => Assets.Load<GachaCollection>("Collection/gacha/gacha_pet_passive_config")!;
    static PetPassiveConfigData[] passives => Assets.Load<PetPassiveCollection>()!.dataGroups;

    // ---- training

    public static GachaLevelCollection Levels => Assets.Load<GachaLevelCollection>("Collection/gacha/gacha_pet_passive_level_config")!;
    public static int GetLevel() => playerPassive.level;
    public static int GetExp() => playerPassive.exp;

    /// <summary>How many habits each pet has.</summary>
    public static int GetSlotNumber() => Levels.Of(GetLevel()).slotUnlock;

    /// <summary>The level that brings so many.</summary>
    public static int GetUnlockLevel(int slots) => (Array.Find(Levels.dataGroups, row => row.slotUnlock >= slots) ?? Levels.dataGroups[^1]).level;

    // ---- rolling

    /// <summary>A stone for the roll, and one of another kind for each habit that is locked.</summary>
    public static Resource[] GetRequires(PetData pet)
    {
        var prices = Assets.Load<GachaTypeCollection>("Collection/gacha/gacha_pet_passive_type_config")!.Of(GachaType.Normal, GachaCountType.Gacha1).prices;
        var (roll, locks) = (prices[0].GetResource(), prices[1].GetResource());
        locks.number *= pet.passive.Count(passive => passive.isLock);
        return [roll, locks];
    }

    public static bool IsAbleToRerollPassive(PetData pet) => GetRequires(pet).All(price => MoneyService.IsEnoughMoney(price));

    /// <summary>Somebody who fights could learn something.</summary>
    public static bool IsNotiPetFreeRerollPassive() => PetService.IsUnlockPet() && PetService.GetAllPetInBattle().Exists(IsAbleToRerollPassive);

    /// <summary>
    /// Rolls new habits for a pet, but for those that are locked. It learns them at once, unless they are worse than the old ones:
    /// then they wait as <see cref="Asked"/>. Null when the player can't pay; he is told what is missing.
    /// </summary>
    public static PassiveRoll? OnGachaResource(int petId)
    {
        if (PetService.GetPetData(petId) is not { } pet || !MoneyService.IsEnoughManyMoney(GetRequires(pet), showPopup: true)) return null;
        MoneyService.SubManyMoney(GetRequires(pet), "shop_gacha_pet_passive");
        var rolled = Enumerable.Range(0, GetSlotNumber()).Select(place => pet.GetPassive(place) is { isLock: true } kept ? kept : Roll()).ToList();
        var roll = new PassiveRoll(petId, rolled, GetPower(rolled) < GetPower(pet.passive) || GetBest(rolled) < GetBest(pet.passive));
        var record = Player.Change<PlayerGachaPetPassive>();
        (record.level, record.exp) = Levels.Grow(record.level, record.exp, 1);
        if (roll.isWorse) (record.askedPet, record.asked) = (petId, rolled);
        else Take(roll);
        CheckAddRandomPassive();
        PublisherService.NotifyListener(SubjectType.RollBonusPassive);
        EventManager.Emit(EventName.Pet.UpdatePassiveView);
        return roll;
    }

    /// <summary>The last roll, when it was worse: it waits for <see cref="Take"/> or <see cref="Leave"/>.</summary>
    public static PassiveRoll? Asked => playerPassive is { asked.Count: > 0 } record && PetService.GetPetData(record.askedPet) != null ? new(record.askedPet, record.asked, true) : null;

    /// <summary>The pet learns what was rolled.</summary>
    public static void Take(PassiveRoll roll)
    {
        for (var place = 0; place < roll.passives.Count; place++) if (!roll.passives[place].isLock) PetService.AddPassive(roll.petId, place, roll.passives[place]);
        Leave();
    }

    /// <summary>The pet stays as it is.</summary>
    public static void Leave()
    {
        if (playerPassive.asked.Count > 0) Player.Change<PlayerGachaPetPassive>().asked = [];
        EventManager.Emit(EventName.Pet.UpdatePassiveView);
    }

    /// <summary>One that can be learned at the level of training.</summary>
    static PetPassiveData Roll()
    {
        var configs = passiveCollection.GetContainer(GetLevel()).gachaConfigs;
        return GetRandomPassive((Rarity)configs[U.GachaIndex([.. configs.Select(config => (float)config.weight)]).Index].reward.resRarity);
    }

    public static PetPassiveData GetRandomPassive(Rarity rarity)
    {
        var config = Rng.Game.Pick(passives.Where(passive => passive.valueRates.Any(row => row.rarity == rarity)).ToArray());
        var values = config.valueRates.First(row => row.rarity == rarity).minMaxValues;
        return new() { passiveId = config.passiveId, rarity = rarity, value = [.. values.Select(range => Rng.Game.Range(range.min, range.max))] };
    }

    /// <summary>Gives each pet a common habit for each place that is still empty.</summary>
    public static void CheckAddRandomPassive()
    {
        foreach (var pet in PetService.GetAllPets())
            for (var place = pet.passive.Count; place < GetSlotNumber(); place++) PetService.AddPassive(pet.petId, place, GetRandomPassive(Rarity.Common));
    }

    /// <summary>False when it is the last one that is loose.</summary>
    public static bool SetLockPassive(int petId, int slot, bool isLock) => PetService.SetLockPassive(petId, slot, isLock, GetSlotNumber());

    // ---- what they are

    static float GetPower(List<PetPassiveData> passives) => passives.Sum(passive => PetPassiveCollection.Of(passive)?.GetPower(passive.value.FirstOrDefault()) ?? 0);

    static Rarity GetBest(List<PetPassiveData> passives) => passives.Where(passive => !passive.isLock).Select(passive => passive.rarity).DefaultIfEmpty().Max();

    /// <summary>"Attack + 2.35 %", the value in a colour of its own.</summary>
    public static string GetPassiveLocalize(PetPassiveData passive, string colour)
    {
        var text = Texts.Get("pet", $"pet_passive_{passive.passiveId}");
        object[] values = [.. passive.value.DefaultIfEmpty().Select(value =>
            ColorUtils.GetStringWithColor(colour, (text.Contains('%') ? value * 100 : value).ToString("0.00", CultureInfo.CurrentCulture)))];
        return string.Format(text, values);
    }

    /// <summary>How likely each rarity is for one habit, at a level of training.</summary>
    public static List<RateInfo> GetInfoList(int level)
    {
        var configs = passiveCollection.GetContainer(level).gachaConfigs;
        var all = configs.Sum(config => config.weight);
        return [.. EnumService.Values<Rarity>().Select(rarity => new RateInfo(rarity, 100f * configs.Where(config => config.reward.resRarity == (int)rarity).Sum(config => config.weight) / all))];
    }
}

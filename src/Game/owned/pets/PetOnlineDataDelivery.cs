namespace Lanternhold;

/// <summary>What others get to know of a player's pets: who fights beside his hero, and the bonuses that his hero has besides his items.</summary>
public sealed class PetOnlineDataDelivery
{
    /// <summary>By their places. Nobody may stand there.</summary>
    public Dictionary<int, PetData?> dictPetInBattle = [];

    /// <summary>Bonuses that count as power, and those that are only seen in his stats.</summary>
    public RpgStatModifierDelivery? powerModifierDelivery, nonPowerModifierDelivery;
}

public static partial class ResourceDecodeHelper
{
    /// <summary>"0,60005-2-12;1,;|0,1-0.05;|": the pets by their places, and both kinds of bonuses.</summary>
    public static string Encode(PetOnlineDataDelivery pets) =>
        $"{string.Concat(pets.dictPetInBattle.Select(place => $"{place.Key},{Encode(place.Value)};"))}|{Encode(pets.powerModifierDelivery)}|{Encode(pets.nonPowerModifierDelivery)}";

    static string Encode(PetData? pet) => pet == null ? "" : $"{pet.petId}-{(int)pet.rarity}-{pet.level}";

    /// <summary>Null for what is no such text.</summary>
    public static PetOnlineDataDelivery? DecodePetOnlineDataDelivery(string? code)
    {
        if ((code ?? "").Split('|') is not [var places, var power, var other, ..]) return null;
        var pets = new PetOnlineDataDelivery { powerModifierDelivery = DecodeRpgStatModifierDelivery(power), nonPowerModifierDelivery = DecodeRpgStatModifierDelivery(other) };
        foreach (var place in places.Split(';'))
            if (place.Split(',') is [var slot, var pet, ..] && Int(slot, out var number)) pets.dictPetInBattle.TryAdd(number, DecodePetData(pet));
        return pets;
    }

    /// <summary>Null for nobody, and for one who does not exist here.</summary>
    static PetData? DecodePetData(string code) =>
        code.Split('-') is [var id, var rarity, var level, ..] && Int(id, out var petId) && Int(rarity, out var kind) && Int(level, out var height) && PetService.Exists(petId)
            ? Json.Mend(new PetData { petId = petId, rarity = (Rarity)kind, level = height }) : null;
}

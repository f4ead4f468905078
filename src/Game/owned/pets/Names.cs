namespace Lanternhold;

public static partial class EventName
{
    public static partial class Pet
    {
        /// <summary>A pet or pieces of one have come.</summary>
        public static readonly Event<PetData> AddPet = new("AddPet");

        public static readonly Event<PetData> EquipPet = new("EquipPet"), UnequipPet = new("UnequipPet"), AddToFarm = new("AddToFarm"), RemoveFromFarm = new("RemoveFromFarm");
    }
}

namespace Lanternhold;

public static partial class EventName
{
    public static partial class Pet
    {
        /// <summary>Habits were rolled or locked.</summary>
        public static readonly Event UpdatePassiveView = new("UpdatePassiveView");
    }
}

public static partial class ModalKey { public const string GachaPet = "screen_gacha_pet", PetPassive = "screen_pet_reroll_passive"; }

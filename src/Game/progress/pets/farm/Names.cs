namespace Lanternhold;

public static partial class ModalKey { public const string PetFarm = "screen_pet_farm"; }

/// <summary>What a list of pets on the farm is for.</summary>
public enum PetListType { Battle, Farm }

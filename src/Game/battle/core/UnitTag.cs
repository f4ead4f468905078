namespace Lanternhold;

/// <summary>What templates say of a unit with "tag", for those who choose whom they aim at.</summary>
public enum UnitTag { Building, BaseDestroyer, BuildingDestroyer, Fly, Slayer, Tanker, TroopSummon, UnderGround }

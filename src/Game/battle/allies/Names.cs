namespace Lanternhold;

public static partial class UnitEventName
{
    // where troops were sent
    public static readonly Event MiniMapIdle = new("MiniMapIdle"), MiniMapEndLure = new("MiniMapEndLure");
    public static readonly Event<Vector2> MiniMapLure = new("MiniMapLure");

    // tricks of single troops
    public static readonly Event
        Troop21013StartChargeAttack = new("Troop21013StartChargeAttack"), Troop21013StopChargeAttack = new("Troop21013StopChargeAttack"),
        Set3PrayerAnim = new("Set3PrayerAnim"), Perk4013DivineCopyActiveSkill = new("Perk4013DivineCopyActiveSkill");
    /// <summary>What a perk says of the enemies around the hero: the same list each time.</summary>
    public static readonly Event<List<UnitBattleInterface>> Perk4006RareActive = new("Perk4006RareActive"), Perk1022Rare = new("Perk1022Rare");
}

public static partial class EventName
{
    public static partial class GamePlay
    {
        /// <summary>Whoever follows the hero gets a place of his own.</summary>
        public static readonly Event TroopsStay = new("TroopsStay");
        /// <summary>Who follows him goes home.</summary>
        public static readonly Event TroopsHome = new("TroopsHome");
    }
}

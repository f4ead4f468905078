namespace Lanternhold;

public static partial class UnitEventName
{
    // the hero, and what he does with troops
    public static readonly Event Revive = new("Revive"), EndLure = new("EndLure"), MiniMapIdle = new("MiniMapIdle"), MiniMapEndLure = new("MiniMapEndLure");
    public static readonly Event<UnitBattleInterface> OnLure = new("OnLure");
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
        /// <summary>The hero's call to the troops: they come, and he lets go of them; the button for it is there, and gone.</summary>
        public static readonly Event OnLure = new("OnLure"), EndLure = new("EndLure"), ShowLure = new("ShowLure"), DisableLure = new("DisableLure");

        /// <summary>Whoever follows the hero gets a place of his own.</summary>
        public static readonly Event TroopsStay = new("TroopsStay");
        /// <summary>Who follows him goes home.</summary>
        public static readonly Event TroopsHome = new("TroopsHome");
    }
}

using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>What perks leave with their owner, for other perks and for his weapon.</summary>
public static partial class UnitEventName
{
    [Told(1000, Unique)] public static readonly Event<PerkDataDelivery> Perk1000Unique = new("Perk1000Unique");
    public static readonly Event Perk1000RareTriggerDivine = new("Perk1000RareTriggerDivine");
    [Told(1002, Divine)] public static readonly Event<PerkDataDelivery> Perk1002DivineActive = new("Perk1002DivineActive");
    [Told(1004, Unique)] public static readonly Event<PerkDataDelivery> Perk1004UniqueActive = new("Perk1004UniqueActive");
    [Told(1004, Divine)] public static readonly Event<PerkDataDelivery> Perk1004DivineActive = new("Perk1004DivineActive");
    public static readonly Event Perk1005UniqueActive = new("Perk1005UniqueActive");
    [Told(1006, Unique)] public static readonly Event<PerkDataDelivery> Perk1006UniqueSkill = new("Perk1006UniqueSkill");
    [Told(1006, Divine)] public static readonly Event<PerkDataDelivery> Perk1006Divine = new("Perk1006Divine");
    [Told(1007, Unique)] public static readonly Event<PerkDataDelivery> Perk1007Unique = new("Perk1007Unique");
    [Told(1007, Divine)] public static readonly Event<PerkDataDelivery> Perk1007Divine = new("Perk1007Divine");
    [Told(1009, Unique)] public static readonly Event<PerkDataDelivery> Perk1009Unique = new("Perk1009Unique");
    [Told(1009, Divine)] public static readonly Event<PerkDataDelivery> Perk1009Divine = new("Perk1009Divine");
    public static readonly Event Perk1009StopPassive = new("Perk1009StopPassive");
    [Told(1011, Unique)] public static readonly Event<PerkDataDelivery> Perk1011UniqueActive = new("Perk1011UniqueActive");
    public static readonly Event Perk1011DivineAttack = new("Perk1011DivineAttack");
    [Told(2013, Unique)] public static readonly Event<PerkDataDelivery> Perk2013UniqueActive = new("Perk2013UniqueActive");
    [Told(2022, Divine)] public static readonly Event<PerkDataDelivery> Perk2022Divine = new("Perk2022Divine");
    [Told(2024, Divine)] public static readonly Event<PerkDataDelivery> Perk2024Divine = new("Perk2024Divine");
    public static readonly Event<Vector2> Perk2024Landing = new("Perk2024Landing");
    [Told(2025, Unique)] public static readonly Event<PerkDataDelivery> Perk2025UniqueActive = new("Perk2025UniqueActive");
    [Told(2025, Divine)] public static readonly Event<PerkDataDelivery> Perk2025DivineActive = new("Perk2025DivineActive");
    [Told(2028, Divine)] public static readonly Event<PerkDataDelivery> Perk2028Divine = new("Perk2028Divine");
    /// <summary>Skill objects read these three, by the names of <see cref="AbilityMechanicType"/>.</summary>
    [Told(2030, Rare)] public static readonly Event<PerkDataDelivery> DamageApm = new("DamageApm");
    [Told(2030, Unique)] public static readonly Event<PerkDataDelivery> BurningEnemy = new("BurningEnemy");
    [Told(2030, Divine)] public static readonly Event<PerkDataDelivery> Duration = new("Duration");
    [Told(4002, Divine)] public static readonly Event<PerkDataDelivery> Perk4002DivineActive = new("Perk4002DivineActive");
    [Told(4003, Unique)] public static readonly Event<PerkDataDelivery> Perk4003UniqueActive = new("Perk4003UniqueActive");
    [Told(4004, Unique)] public static readonly Event<PerkDataDelivery> Perk4004UniqueActive = new("Perk4004UniqueActive");
    [Told(4004, Divine)] public static readonly Event<PerkDataDelivery> Perk4004DivineActive = new("Perk4004DivineActive");
    [Told(4005, Rare)] public static readonly Event<PerkDataDelivery> Perk4005RareActive = new("Perk4005RareActive");
    [Told(4005, Divine)] public static readonly Event<PerkDataDelivery> Perk4005DivineActive = new("Perk4005DivineActive");
    [Told(4018, Divine)] public static readonly Event<PerkDataDelivery> PerkDivine4018 = new("PerkDivine4018");
}

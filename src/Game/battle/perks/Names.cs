using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>What perks leave with their owner, for other perks and for his weapon.</summary>
public static partial class UnitEventName
{
    [Told(1000, Unique)] public static readonly Event<PerkDataDelivery> Perk1000Unique = new("Perk1000Unique");
    public static readonly Event Perk1000RareTriggerDivine = new("Perk1000RareTriggerDivine");
    [Told(1002, Divine)] public static readonly Event<PerkDataDelivery> Perk1002DivineActive = new("Perk1002DivineActive");
    [Told(4018, Divine)] public static readonly Event<PerkDataDelivery> PerkDivine4018 = new("PerkDivine4018");
}

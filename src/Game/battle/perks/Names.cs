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
    [Told(1011, Unique)] public static readonly Event<PerkDataDelivery> Perk1011UniqueActive = new("Perk1011UniqueActive");
    public static readonly Event Perk1011DivineAttack = new("Perk1011DivineAttack");
    [Told(1017, Divine)] public static readonly Event<PerkDataDelivery> Perk1017Divine = new("Perk1017Divine");
    /// <summary>So many knives more, just now.</summary>
    public static readonly Event<PerkDataDelivery> Perk1019More = new("Perk1019More");
    [Told(1019, Divine)] public static readonly Event<PerkDataDelivery> Perk1019Divine = new("Perk1019Divine");
    [Told(1021, Divine)] public static readonly Event<PerkDataDelivery> Perk1021DivineActive = new("Perk1021DivineActive");
    [Told(1022, Divine)] public static readonly Event<PerkDataDelivery> Perk1022Divine = new("Perk1022Divine");
    [Told(1028, Divine)] public static readonly Event<PerkDataDelivery> Perk1028Divine = new("Perk1028Divine");
    public static readonly Event<UnitBattleInterface> Perk1030UniqueActive = new("Perk1030UniqueActive");
    [Told(1030, Divine)] public static readonly Event<PerkDataDelivery> Perk1030Divine = new("Perk1030Divine");
    [Told(1032, Rare)] public static readonly Event<PerkDataDelivery> Perk1032Rare = new("Perk1032Rare");
    public static readonly Event Perk1032RareActive = new("Perk1032RareActive");
    public static readonly Event<SleighCall> Perk1032DivineActive = new("Perk1032DivineActive");
    [Told(2001, Divine)] public static readonly Event<PerkDataDelivery> Perk2001DivineActive = new("Perk2001DivineActive");
    [Told(2002, Divine)] public static readonly Event<PerkDataDelivery> Perk2002DivineActive = new("Perk2002DivineActive");
    [Told(2003, Divine)] public static readonly Event<PerkDataDelivery> Perk2003DivineActive = new("Perk2003DivineActive");
    [Told(2006, Unique)] public static readonly Event<PerkDataDelivery> Perk2006UniqueActive = new("Perk2006UniqueActive");
    public static readonly Event<UnitBattleInterface> Perk2006RareActive = new("Perk2006RareActive");
    [Told(2007, Divine)] public static readonly Event<PerkDataDelivery> Perk2007DivineActive = new("Perk2007DivineActive");
    public static readonly Event<float> Perk2007RareActive = new("Perk2007RareActive");
    [Told(2012, Divine)] public static readonly Event<PerkDataDelivery> Perk2012DivineActive = new("Perk2012DivineActive");
    public static readonly Event<Vector2> Perk2012RareActive = new("Perk2012RareActive");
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
    [Told(3001, Divine)] public static readonly Event<PerkDataDelivery> Perk3001DivineActive = new("Perk3001DivineActive");
    [Told(3002, Unique)] public static readonly Event<PerkDataDelivery> Perk3002UniqueActive = new("Perk3002UniqueActive");
    [Told(3002, Divine)] public static readonly Event<PerkDataDelivery> Perk3002DivineActive = new("Perk3002DivineActive");
    public static readonly Event Perk3003UniqueFinishDuration = new("Perk3003UniqueFinishDuration");
    [Told(3005, Divine)] public static readonly Event<PerkDataDelivery> Perk3005DivineActive = new("Perk3005DivineActive");
    public static readonly Event Perk3005RareActive = new("Perk3005RareActive"), Perk3005RareClear = new("Perk3005RareClear");
    [Told(3007, Unique)] public static readonly Event<PerkDataDelivery> Perk3007UniqueActive = new("Perk3007UniqueActive");
    [Told(3007, Divine)] public static readonly Event<PerkDataDelivery> Perk3007DivineActive = new("Perk3007DivineActive");
    [Told(3009, Divine)] public static readonly Event<PerkDataDelivery> Perk3009DivineActive = new("Perk3009DivineActive");
    public static readonly Event<PerkDataDelivery> Perk3011DivineActive = new("Perk3011DivineActive");
    [Told(3018, Unique)] public static readonly Event<PerkDataDelivery> PerkUnique3018 = new("PerkUnique3018");
    public static readonly Event PerkRare3018Active = new("PerkRare3018Active");
    /// <summary>From now on he takes so much less damage, and then again as much as before.</summary>
    public static readonly Event<float> Perk3021Active = new("Perk3021Active");
    public static readonly Event Perk3021ActiveEnd = new("Perk3021ActiveEnd");
    [Told(3022, Unique)] public static readonly Event<PerkDataDelivery> Perk3022Unique = new("Perk3022Unique");
    /// <summary>As fast as it gets, and slow again.</summary>
    public static readonly Event Perk3032RareActive = new("Perk3032RareActive"), Perk3032RareDeActive = new("Perk3032RareDeActive");
    /// <summary>Somebody is on the trail, and is not any more.</summary>
    public static readonly Event<UnitBattleInterface> Perk3032UniqueTrigger = new("Perk3032UniqueTrigger"), Perk3032UniqueEndTrigger = new("Perk3032UniqueEndTrigger");
    [Told(4002, Divine)] public static readonly Event<PerkDataDelivery> Perk4002DivineActive = new("Perk4002DivineActive");
    [Told(4003, Unique)] public static readonly Event<PerkDataDelivery> Perk4003UniqueActive = new("Perk4003UniqueActive");
    [Told(4004, Unique)] public static readonly Event<PerkDataDelivery> Perk4004UniqueActive = new("Perk4004UniqueActive");
    [Told(4004, Divine)] public static readonly Event<PerkDataDelivery> Perk4004DivineActive = new("Perk4004DivineActive");
    [Told(4005, Rare)] public static readonly Event<PerkDataDelivery> Perk4005RareActive = new("Perk4005RareActive");
    [Told(4005, Divine)] public static readonly Event<PerkDataDelivery> Perk4005DivineActive = new("Perk4005DivineActive");
    [Told(4013, Divine)] public static readonly Event<PerkDataDelivery> Perk4013DivineActive = new("Perk4013DivineActive");
    /// <summary>Whether he is in full swing.</summary>
    public static readonly Event<PerkDataDelivery> Perk4017RareActive = new("Perk4017RareActive"), Perk4017UniqueActive = new("Perk4017UniqueActive");
    [Told(4018, Divine)] public static readonly Event<PerkDataDelivery> PerkDivine4018 = new("PerkDivine4018");
    [Told(4022, Divine)] public static readonly Event<PerkDataDelivery> Perk4022Divine = new("Perk4022Divine");
    [Told(4024, Divine)] public static readonly Event<PerkDataDelivery> Perk4024Divine = new("Perk4024Divine");
    /// <summary>A thrown gift has landed at somebody.</summary>
    public static readonly Event<UnitBattleInterface> Perk4032DivineActive = new("Perk4032DivineActive");
}

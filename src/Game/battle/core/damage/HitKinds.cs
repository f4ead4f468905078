using static Lanternhold.HitSteps;

namespace Lanternhold;

/// <summary>
/// The rules of each kind of hit: a row of the steps that it takes, in their order. Who is asked before a step can change what it does;
/// who is told after it hears what came of it. Whatever its kind, whoever sends somebody to bed hears <see cref="UnitEventName.Kill"/> last.
/// </summary>
public static class HitKinds
{
    /// <summary>A unit's own blow or shot.</summary>
    public static readonly HitStep[] Blow =
        [Dodge, AskDefender, AskAttacker, Cancel, RollCritical, AskArmour, Resist, Compute, NeverHeal, CreditFighter, Keep, TellAttacker, TellDefender, Wound, TellHurt, Provoke, TellStruck, TellBasicBlow];

    /// <summary>An effect that is felt like the hit of who caused it: poison.</summary>
    public static readonly HitStep[] Effect =
        [IsNoBlow, Dodge, AskDefender, AskAttacker, Cancel, RollCritical, AskArmour, Resist, Compute, NeverHeal, CreditFighter, Keep, Wound, TellHurt, Provoke, TellStruck];

    /// <summary>A weapon's blow or skill.</summary>
    public static readonly HitStep[] Weapon =
        [AskDefender, AskAttacker, Cancel, RollCritical, AskArmour, Resist, Compute, NeverHeal, CreditWeapon, Keep, TellAttacker, Wound, TellHurt, Provoke, TellStruck, TellBasicBlow, TellSkill];

    /// <summary>No blow: the ground, effects, skills and favors. Who caused it may be known.</summary>
    public static readonly HitStep[] Raw =
        [IsNoBlow, AskArmour, Resist, AskDefender, AskAttacker, Cancel, Compute, NeverHeal, TellAttacker, TellDefender, Keep, CreditSource, Harm, TellStruckRaw, TellHurt];

    /// <summary>Nobody can cancel it.</summary>
    public static readonly HitStep[] Kill =
        [AskArmour, Resist, AskDefender, Compute, NeverHeal, Harm, TellHurt];

    public static readonly HitStep[] Pet =
        [AskArmour, Resist, AskDefender, Cancel, Compute, NeverHeal, Keep, CreditPet, Harm, TellHurt, TellBasicBlow];

    public static readonly HitStep[] Tower =
        [AskArmour, RollCritical, Resist, AskDefender, Cancel, Compute, NeverHeal, TellAttacker, CreditTower, Keep, Harm, TellStruck];

    /// <summary>An item's perk: it takes what it says, whatever protects the defender.</summary>
    public static readonly HitStep[] Perk =
        [AskDefender, TakeAsSaid, TellAttacker, HarmAsSaid, TellHurtByPerk, TellStruck, CreditPerk, ShowAsSaid];

    /// <summary>The same by one who may have fallen.</summary>
    public static readonly HitStep[] LastPerk =
        [TakeAsSaid, HarmAsSaid, TellStruck, CreditPerk, ShowAsSaid];
}

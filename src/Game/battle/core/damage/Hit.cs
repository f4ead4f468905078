namespace Lanternhold;

/// <summary>One hit on its way, with what its steps need of each other. What listeners may change of it is its <see cref="Delivery"/>.</summary>
public struct Hit(TakeDamageBaseDelivery delivery, DamageType damageType, float rate)
{
    public readonly TakeDamageBaseDelivery Delivery = delivery;
    public readonly DamageType DamageType = damageType;
    public readonly float Rate = rate;

    /// <summary>What a critical hit adds to the damage, as a part of it; 0 when it is none.</summary>
    public float Critical;

    /// <summary>More than 1 where the defender is afraid of where it comes from: <see cref="Lanternhold.Dread.Times"/>.</summary>
    public float Dread;

    /// <summary>The part that the defender's armour takes off.</summary>
    public float Resistance;

    /// <summary>Weapon or item that the damage is credited to, and the rarity of the item's perk.</summary>
    public int ItemId, Rarity;

    /// <summary>A favor or whatever else has a line of its own in the list of damage.</summary>
    public ICredited? Source;

    /// <summary>Nobody can soften it in the last moment.</summary>
    public bool IsHard;

    /// <summary>What a perk's damage came to.</summary>
    public float Dealt;

    /// <summary>The part of all the defender's health that it takes.</summary>
    public float Taken;

    /// <summary>The defender has fallen by it, and by no other.</summary>
    public bool IsLast;

    public readonly UnitBattleInterface Defender => Delivery.defender;
    public readonly UnitBattleInterface? Attacker => Delivery.GetAttacker();
}

/// <summary>One step of a hit; false ends the hit there.</summary>
public delegate bool HitStep(ref Hit hit);

using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Some hits heal him as much as they took. From Unique on more than that, the worse he is hurt; from Divine on more often when it gets serious.</summary>
[Perk(3007, Rare)]
sealed class ThickFur(float chance) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.TakeDamageSuccess, hit =>
    {
        var left = Owner.CurrentHealth / Owner.MaxHealth;
        var luck = Told(UnitEventName.Perk3007DivineActive) is { IsTold: true, a: var low, b: var more } && left <= low ? more : 0;
        if (Roll(chance + luck)) Heal(hit.finalDamage * (Told(UnitEventName.Perk3007UniqueActive).IsTold ? 2 - left : 1) / Owner.MaxHealth);
    });
}

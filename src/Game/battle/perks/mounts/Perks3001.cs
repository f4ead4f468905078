using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>His mount stamps where he hits. From Divine on more often, the more health he lacks.</summary>
[Perk(3001, Rare)]
sealed class Stamp(float chance, float attack, float stunSeconds) : PerkBase
{
    protected override void OnInit()
    {
        var stun = Lasting(EnumBase.EffectID.Stun, stunSeconds);
        HearOwner(UnitEventName.BasicAttackTrigger, hit =>
        {
            if (!Roll(chance + Spite)) return;
            Burst(hit.defender.UnitTransform.Position, 0, one =>
            {
                Put(stun, one);
                Hurt(attack * lastAttack, one);
            });
        });
    }

    /// <summary>So much for each such part of his health.</summary>
    float Spite => Told(UnitEventName.Perk3001DivineActive) is { IsTold: true, a: var health, b: var more } ? (Owner.MaxHealth - Owner.CurrentHealth) / health * more : 0;
}

[Perk(3001, Unique)]
sealed class FreshLegs(float speed, float health) : PerkBase
{
    protected override void OnInit() => HoldWhileWell(RPGStatType.MoveSpeed, speed, health);
}

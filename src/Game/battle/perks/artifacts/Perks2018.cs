using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Harder hits from farther away.</summary>
[Perk(2018, Rare)]
sealed class FarSight(float attack) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.PreAttack, hit =>
    {
        if (hit.isBlow) hit.totalFlatDamageStatMod += attack * lastAttack * Vector2.Distance(hit.defender.UnitTransform.Position, Owner.UnitTransform.Position);
    });
}

/// <summary>More reach, with a weapon that shoots.</summary>
[Perk(2018, Unique), Perk(2018, Divine)]
sealed class LongShot(float range) : PerkBase
{
    protected override void OnInit() { if (WeaponServiceInGame.CurrentWeapon is { IsRange: true }) Hold(RPGStatType.AttackRange, range, RPGStatModType.TotalAdd); }
}

using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>He and friends around him hit harder, and from Divine on reach farther.</summary>
[Perk(2003, Rare)]
sealed class LeadTheWay(float attack, float radius) : PerkBase
{
    RPGStatModifier strength = null!, reach = null!;

    protected override void OnInit()
    {
        (strength, reach) = (new(RPGStatModType.BasePercent, attack, this), new(RPGStatModType.BasePercent, 0, this));
        Nightly(() => Join(Owner), () => Part(Owner));
        Surround(radius, Join, one => { if (one != Owner) Part(one); });
    }

    void Join(UnitBattleInterface one)
    {
        reach.Value = Told(UnitEventName.Perk2003DivineActive).a;
        BattleManager.BonusStats(one, RPGStatType.Attack, strength);
        BattleManager.BonusStats(one, RPGStatType.AttackRange, reach);
    }

    void Part(UnitBattleInterface one)
    {
        BattleManager.RemoveStat(one, RPGStatType.Attack, strength);
        BattleManager.RemoveStat(one, RPGStatType.AttackRange, reach);
    }
}

/// <summary>The farther his target, the harder he hits: twice as far, four times as much more.</summary>
[Perk(2003, Unique)]
sealed class FromAfar(float damage) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.PreAttack, hit =>
    {
        if (hit.isBlow) hit.totalFlatDamageStatMod += damage * Vector2.DistanceSquared(hit.defender.UnitTransform.Position, Owner.UnitTransform.Position);
    });
}

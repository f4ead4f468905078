using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Whoever nods off nearby, friend or foe, does him good.</summary>
[Perk(1005, Rare)]
sealed class Harvest(float healing) : PerkBase
{
    protected override void OnInit()
    {
        Hear(EventName.GamePlay.EnemyDie, Reap);
        Hear(EventName.GamePlay.TroopsDie, Reap);
    }

    void Reap(UnitBattleInterface fallen)
    {
        if (Vector2.Distance(fallen.UnitTransform.Position, Owner.UnitTransform.Position) < 2 * Owner.GetStat(RPGStatType.AttackRange)) Heal(healing);
    }
}

[Perk(1005, Unique)]
sealed class FreeSweep(float chance) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.TakeDamageSuccess, () => { if (Roll(chance)) Owner.Observer.Emit(UnitEventName.Perk1005UniqueActive); });
}

/// <summary>The weary nod off at once.</summary>
[Perk(1005, Divine)]
sealed class LastSweep(float chance, float health) : PerkBase
{
    protected override void OnInit() => HearBlows(hit => { if (Roll(chance) && hit.defender.CurrentHealth < health * hit.defender.MaxHealth) Finish(hit.defender); });
}

using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Whoever hits him is poisoned, a dose with each hit.</summary>
[Perk(2009, Rare)]
sealed class Nettled(float attack, float seconds, int doses, float pulse) : PerkBase
{
    protected override void OnInit()
    {
        var poison = EffectFactory.Get(EnumBase.EffectID.Poison)!;
        HearOwner(UnitEventName.TakeDamageSuccess, hit =>
            Put(poison.SetDataStack(RPGStatType.None, RPGStatModType.BaseAdd, attack * lastAttack, seconds, Owner, doses, intervalExecute: pulse), hit.GetAttacker()));
    }
}

/// <summary>Whoever is near him takes more damage from everybody.</summary>
[Perk(2009, Unique)]
sealed class Itchy(float more, float radius) : PerkBase
{
    protected override void OnInit() => Surround(radius, one => Watch(one, UnitEventName.PreTakeDamage, hit => hit.totalPercentDamageStatMod += more), Leave);
}

/// <summary>When he falls, it hurts all around him, and what poison they have goes off at once.</summary>
[Perk(2009, Divine)]
sealed class LastLaugh(float health, float radius) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.Die, () => Burst(Owner.UnitTransform.Position, radius, one =>
    {
        Sting(health * Owner.MaxHealth, one);
        foreach (var poison in EffectInGameService.GetEffects(one, EnumBase.EffectGroupID.DOTStack, EnumBase.EffectID.Poison)?.OfType<EffectDOTStack>().ToArray() ?? [])
        {
            var damage = poison.DamageTo(one);
            EffectInGameService.RemoveEffect(poison, one);
            Sting(damage, one);
        }
    }));

    void Sting(float damage, UnitBattleInterface one) => BattleManager.TakeDamageByPerkHeroDie(Owner, one, damage, ItemId, Rarity);
}

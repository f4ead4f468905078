using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>The finer the coach, the better the mood around it.</summary>
[Perk(3025, Rare)]
sealed class FineCoach(float attack, float radius) : PerkBase
{
    protected override void OnInit() => HoldNear(RPGStatType.Attack, new(RPGStatModType.BasePercent, attack * Finery), static one => Whom.IsHero(one) || Whom.IsTroop(one), radius);

    public static int Finery => ItemService.GetEquip(ItemType.Mount)?.rarity ?? 0;
}

/// <summary>And the worse that of those who meet it.</summary>
[Perk(3025, Unique)]
sealed class BadOmen(float attack, float radius) : PerkBase
{
    protected override void OnInit() => HoldNear(RPGStatType.Attack, new(RPGStatModType.BasePercent, attack * FineCoach.Finery), Whom.IsGloam, radius);
}

[Perk(3025, Divine)]
sealed class Nevermore(float chance, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var fear = Lasting(EnumBase.EffectID.Fear, seconds);
        HearOwner(UnitEventName.OnTakeDamage, hit => { if (!BattleManager.IsDie(hit.GetAttacker()) && Roll(chance)) Put(fear, hit.GetAttacker()); });
    }
}

using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>A hit may heal him instead. From Divine on it heals more.</summary>
[Perk(2007, Rare)]
sealed class WarmMitten(float healing, float chance) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.TakeDamageSuccess, () =>
    {
        if (!Roll(chance) || BattleManager.IsDie(Owner)) return;
        var part = healing + Told(UnitEventName.Perk2007DivineActive).a;
        Heal(part);
        Owner.Observer.Emit(UnitEventName.Perk2007RareActive, part * Owner.MaxHealth);
    });
}

/// <summary>The other mitten is for the nearest soldier.</summary>
[Perk(2007, Unique)]
sealed class OtherMitten : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.Perk2007RareActive, health =>
        BattleManager.allyList.Where(static one => !BattleManager.IsDie(one))
            .MinBy(one => Vector2.DistanceSquared(one.UnitTransform.Position, Owner.UnitTransform.Position))?.HealthChange(health, true));
}

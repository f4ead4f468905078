using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Where a soldier tires out, his friends heal: the better they are, the more. From Divine on, those who need it most get more as well.</summary>
[Perk(2001, Rare)]
sealed class LastGift(float radius, float healing) : PerkBase
{
    /// <summary>The shadows that a weapon calls leave nothing behind.</summary>
    const int shadow = 21020;

    protected override void OnInit() => Hear(EventName.GamePlay.TroopsDie, troop =>
    {
        if (troop.UnitId != shadow) Burst(troop.UnitTransform.Position, radius, Give);
    });

    void Give(UnitBattleInterface one)
    {
        if (BattleManager.IsDie(one)) return;
        var (part, more) = (one.CurrentHealth / one.MaxHealth, Told(UnitEventName.Perk2001DivineActive));
        one.HealthChange(part * (healing + (part <= more.b ? more.a : 0)), true);
    }
}

/// <summary>Again and again all around him hurry for a while.</summary>
[Perk(2001, Unique)]
sealed class HurryUp(float pause, float radius, float speed, float seconds) : PerkBase
{
    EffectBase haste = null!;
    ProgressThread? next;

    protected override void OnInit()
    {
        haste = EffectFactory.Get(EnumBase.EffectID.Haste)!.SetData(RPGStatType.AttackSpeed, RPGStatModType.BasePercent, speed, seconds, this);
        Nightly(() => next = After(pause, Call, next), () => next?.Dispose());
    }

    void Call()
    {
        Burst(Owner.UnitTransform.Position, radius, one => Put(haste, one));
        next = After(seconds + pause, Call);
    }
}

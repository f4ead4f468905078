using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>When little is left of him, some of what he lacks comes back each second.</summary>
[Perk(2008, Rare)]
sealed class SecondBreath(float below, float healing) : PerkBase
{
    protected override void OnInit() => Every(1, () =>
    {
        var part = Owner.CurrentHealth / Owner.MaxHealth;
        if (part <= below) Heal(healing * (1 - part));
    });
}

[Perk(2008, Unique)]
sealed class FullOfBeans(float above, float attack) : PerkBase
{
    protected override void OnInit()
    {
        var strength = Hold(RPGStatType.Attack);
        Nightly(Feel, () => strength.Value = 0);
        HearOwner(UnitEventName.HealthChange, Feel);

        void Feel() => strength.Value = BattleManager.IsNight && Owner.CurrentHealth >= above * Owner.MaxHealth ? attack : 0;
    }
}

/// <summary>Hurt, he is quick, and his blows heal him.</summary>
[Perk(2008, Divine)]
sealed class Cornered(float below, float speed, float lifeSteal) : PerkBase
{
    protected override void OnInit()
    {
        var (haste, thirst) = (Hold(RPGStatType.MoveSpeed), Hold(RPGStatType.LifeSteal, kind: RPGStatModType.BaseAdd));
        Nightly(Feel, () => (haste.Value, thirst.Value) = (0, 0));
        HearOwner(UnitEventName.HealthChange, Feel);

        void Feel() => (haste.Value, thirst.Value) = BattleManager.IsNight && Owner.CurrentHealth <= below * Owner.MaxHealth ? (speed, lifeSteal) : (0, 0);
    }
}

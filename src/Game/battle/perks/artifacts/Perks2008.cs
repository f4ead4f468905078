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

/// <summary>Well, he is strong, and it shows.</summary>
[Perk(2008, Unique)]
sealed class FullOfBeans(float above, float attack) : PerkBase
{
    protected override void OnInit()
    {
        var (strength, shine) = (Hold(RPGStatType.Attack), default(Use));
        WhileHealth(part => part >= above, () =>
        {
            strength.Value = attack;
            shine = Show(Owner);
        }, () =>
        {
            strength.Value = 0;
            shine.End();
        });
    }
}

/// <summary>Hurt, he is quick, and his blows heal him.</summary>
[Perk(2008, Divine)]
sealed class Cornered(float below, float speed, float lifeSteal) : PerkBase
{
    protected override void OnInit()
    {
        var haste = EffectFactory.Get(EnumBase.EffectID.Haste)!.SetData(RPGStatType.MoveSpeed, RPGStatModType.BasePercent, speed, 0, this);
        var thirst = EffectFactory.Get(EnumBase.EffectID.LifeSteal)!.SetData(RPGStatType.LifeSteal, RPGStatModType.BaseAdd, lifeSteal, 0, this);
        WhileHealth(part => part <= below, () =>
        {
            Put(haste, Owner);
            Put(thirst, Owner);
        }, () =>
        {
            EffectInGameService.RemoveEffect(haste, Owner);
            EffectInGameService.RemoveEffect(thirst, Owner);
        });
    }
}

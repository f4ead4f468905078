using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>A cut may call another knife out of the drawer, for some seconds.</summary>
[Perk(1019, Rare)]
sealed class AnotherKnife(float chance, float seconds, int most) : PerkBase
{
    int knives;

    protected override void OnInit()
    {
        HearOwner(UnitEventName.AttackTarget, cut =>
        {
            var better = Told(UnitEventName.Perk1019Divine);
            if (cut.attackType != AttackType.BasicAttack || knives >= (better.IsTold ? better.d : most) || !Roll(chance)) return;
            Count(knives + 1);
            After(seconds, () => Count(knives - 1));
        });
        Nightly(static () => { }, () => Count(0));
    }

    void Count(int now) => Tell(UnitEventName.Perk1019More, knives = Math.Max(0, now));
}

[Perk(1019, Unique)]
sealed class Whetstone(float attack, float cap, float pause) : PerkBase
{
    protected override void OnInit()
    {
        var sharper = Growing(RPGStatType.Attack, attack, cap, pause);
        HearOwner(UnitEventName.AttackTarget, cut => { if (cut.attackType == AttackType.BasicAttack) sharper.Grow(); });
    }
}

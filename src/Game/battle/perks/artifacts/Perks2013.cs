using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>After the skill his hits burn.</summary>
[Perk(2013, Rare)]
sealed class HotHands(float attack, float burnSeconds, float seconds) : PerkBase
{
    double until;

    protected override void OnInit()
    {
        var burn = EffectFactory.Get(EnumBase.EffectID.Burning)!;
        HearOwner(UnitEventName.ActiveSkillStart, () => until = Time.Now + seconds);
        HearBlows(hit =>
        {
            if (Time.Now < until && hit.attackType is AttackType.BasicAttack or AttackType.Active)
                Put(burn.SetValue(attack * lastAttack, burnSeconds, this), hit.defender);
        });
    }

    protected override void OnFinishNight() => until = 0;
}

/// <summary>After the skill he heals, a little each half second.</summary>
[Perk(2013, Unique)]
sealed class WarmUp(float attack, float seconds) : PerkBase
{
    const float pulse = .5f;

    ProgressThread? next;
    int left;

    protected override void OnInit() => HearOwner(UnitEventName.ActiveSkillStart, () =>
    {
        left = (int)(seconds / pulse);
        Show(Owner);
        next = After(pulse, Warm, next);
    });

    void Warm()
    {
        Heal(attack * lastAttack / Owner.MaxHealth);
        if (--left > 0) next = After(pulse, Warm);
    }
}

/// <summary>As long as that heals him, he fights harder.</summary>
[Perk(2013, Divine)]
sealed class Fervour(float attack, float speed) : PerkBase
{
    protected override void OnInit()
    {
        var seconds = Told(UnitEventName.Perk2013UniqueActive).b;
        var (fury, haste) = (Growing(RPGStatType.Attack, attack, cap: attack, pause: seconds), Growing(RPGStatType.AttackSpeed, speed, cap: speed, pause: seconds));
        HearOwner(UnitEventName.ActiveSkillStart, () =>
        {
            fury.Grow();
            haste.Grow();
        });
    }
}

using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Heals him and all friends around every few seconds, each by a part of his own health.</summary>
[Perk(2021, Rare)]
sealed class Soothing(float healing, float seconds) : PerkBase
{
    protected override void OnInit() => Every(seconds, () => Burst(Owner.UnitTransform.Position, 0, one =>
    {
        if (one is HeroDataContainer or TroopsDataContainer) one.HealthChange(healing * one.MaxHealth, isShowVfx: true);
    }));
}

/// <summary>Well again at once when it gets serious.</summary>
[Perk(2021, Unique)]
sealed class FirstAid(float low, float pause) : PerkBase
{
    double ready;

    protected override void OnInit() => HearOwner(UnitEventName.HealthChange, () =>
    {
        if (Time.Now < ready || Owner.CurrentHealth <= 0 || Owner.CurrentHealth > low * Owner.MaxHealth) return;
        // first, as healing is a change too
        ready = Time.Now + pause;
        Heal(1);
    });

    protected override void OnFinishNight() => ready = 0;
}

/// <summary>Whoever heals and is not well yet fights harder. Several times add up.</summary>
[Perk(2021, Divine)]
sealed class GrittedTeeth(float seconds) : PerkBase
{
    RPGStatModifier fury = null!;

    protected override void OnInit()
    {
        fury = Hold(RPGStatType.Attack);
        HearOwner(UnitEventName.HealthChangeNonRegen, lacks =>
        {
            // his slow recovery tells a part instead, which is nothing
            if (lacks <= 1) return;
            var more = lacks / Owner.MaxHealth;
            fury.Value += more;
            After(seconds, () => fury.Value -= more);
        });
    }

    protected override void OnFinishNight() => fury.Value = 0;
}

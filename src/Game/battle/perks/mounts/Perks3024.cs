using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Healthier by night, and more so each time he gets up again.</summary>
[Perk(3024, Rare)]
sealed class FromTheAshes(float health, float more) : PerkBase
{
    protected override void OnInit()
    {
        HoldByNight(RPGStatType.Health, health);
        var returns = Growing(RPGStatType.Health, more);
        HearOwner(UnitEventName.Revive, returns.Grow);
    }
}

/// <summary>He falls, and is back at once.</summary>
[Perk(3024, Unique)]
sealed class BackAtOnce(float seconds, float pause) : PerkBase
{
    const float atOnce = .01f;

    bool isReady = true;

    protected override void OnInit()
    {
        var ward = Lasting(EnumBase.EffectID.InvincibleShield2, seconds);
        HearOwner(UnitEventName.Die, () =>
        {
            if (!isReady || Owner is not HeroDataContainer hero) return;
            isReady = false;
            After(atOnce, () =>
            {
                hero.Return();
                Put(ward, hero);
            });
            After(pause, () => isReady = true);
        });
    }

    protected override void OnFinishNight() => isReady = true;
}

/// <summary>Whoever stands beside him then gets hot feet.</summary>
[Perk(3024, Divine)]
sealed class Flare(float health, float radius) : PerkBase
{
    protected override void OnInit() => Hear(EventName.GamePlay.HeroRevive, () =>
    {
        if (IsNight) Burst(Hero.UnitTransform.Position, radius, one => Strike(health * Owner.MaxHealth, one, AttackType.BasicAttack, DamageType.RangedDamage));
    });
}

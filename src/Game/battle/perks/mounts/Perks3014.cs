using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Each hit heals him by a part of it.</summary>
[Perk(3014, Rare)]
sealed class Sip(float part) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.AttackTarget, hit => Heal(part * hit.finalDamage / Owner.MaxHealth, isShowVfx: false));
}

/// <summary>Whoever nods off near him leaves him a last drop.</summary>
[Perk(3014, Unique)]
sealed class Nightcap(float health, float radius) : PerkBase
{
    const float speed = 9;

    protected override void OnInit() => Hear(EventName.GamePlay.EnemyDie, enemy =>
    {
        var place = enemy.UnitTransform.Position;
        if (Vector2.Distance(place, Owner.UnitTransform.Position) <= radius) Fetch(place, speed, () => Heal(health));
    });
}

/// <summary>He grows with each enemy that he sends to bed.</summary>
[Perk(3014, Divine)]
sealed class WellFed(float attack, float health) : PerkBase
{
    protected override void OnInit()
    {
        var (strong, stout) = (Growing(RPGStatType.Attack, attack), Growing(RPGStatType.Health, health));
        HearOwner(UnitEventName.Kill, () =>
        {
            strong.Grow();
            stout.Grow();
        });
    }
}

using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Spiders join him every few seconds, as strong as a part of him. From Divine on more of them.</summary>
[Perk(3009, Rare)]
sealed class SpiderFriends(float seconds, int spiders, float strength, float radius, int unitId) : PerkBase
{
    protected override void OnInit() => Every(seconds, () =>
    {
        var count = Told(UnitEventName.Perk3009DivineActive) is { IsTold: true, a: var more } ? (int)more : spiders;
        for (var i = 0; i < count; i++)
            if (Summon(unitId, U.GetRandomPositionAroundTarget(Owner.UnitTransform.Position, radius),
                (RPGStatType.MeleeDamage, strength * lastAttack), (RPGStatType.MoveSpeed, strength * Owner.GetStat(RPGStatType.MoveSpeed)), (RPGStatType.Health, strength * Owner.MaxHealth)) is { } spider) Show(spider);
    });
}

/// <summary>A spider that tires out leaves poison behind.</summary>
[Perk(3009, Unique)]
sealed class SpiderPuddle(float attack, float radius, float seconds, int unitId, float pulse) : PerkBase
{
    protected override void OnInit() => Hear(EventName.GamePlay.TroopsDie, one =>
    {
        if (one.UnitId == unitId && IsNight) Burst(one.UnitTransform.Position, radius, foe => HurtOnGround(attack * lastAttack, foe, pulse), interval: pulse, seconds: seconds);
    });
}

using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Friends made of twigs, one after the other. From Divine on there is room for more.</summary>
[Perk(4002, Rare)]
sealed class TwigFriends(float seconds, int most, float strength, int unit, float radius) : PerkBase
{
    protected override void OnInit() => Every(seconds, () =>
    {
        if (Friends.Count >= most + Told(UnitEventName.Perk4002DivineActive).a) return;
        SoundManager.PlaySoundGamePlay("join_twigs");
        Summon(unit, U.GetRandomPositionAroundTarget(Owner.UnitTransform.Position, radius),
            (RPGStatType.Attack, strength * lastAttack), (RPGStatType.Health, strength * Owner.GetStat(RPGStatType.Health)));
    });
}

/// <summary>With enough of them all heal.</summary>
[Perk(4002, Unique)]
sealed class GreenThumb(int friends, float healing, int unit) : PerkBase
{
    protected override void OnInit() => Every(1, () =>
    {
        var twigs = Troops(unit);
        if (twigs.Count < friends) return;
        foreach (var twig in twigs) twig.HealthChange(healing * twig.MaxHealth, isShowVfx: true);
        Heal(healing);
    });
}

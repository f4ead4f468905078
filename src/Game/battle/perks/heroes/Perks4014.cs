using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>The less health he has left, the harder he hits, and none comes back by itself.</summary>
[Perk(4014, Rare)]
sealed class WrongFoot(float attack, float health) : PerkBase
{
    protected override void OnInit()
    {
        HoldPerWound(RPGStatType.Attack, attack, health);
        Owner.Observer.Emit(UnitEventName.BlockRegen);
    }

    protected override void OnRemove() => Owner.Observer.Emit(UnitEventName.RemoveBlockRegen);
}

[Perk(4014, Unique)]
sealed class LongSleep(float health) : PerkBase
{
    protected override void OnInit() => HoldByNight(RPGStatType.Health, health);
}

/// <summary>Each time he gets up again, he is stronger.</summary>
[Perk(4014, Divine)]
sealed class FiveMoreMinutes(float attack, float health, float mostAttack, float mostHealth) : PerkBase
{
    protected override void OnInit()
    {
        var (fury, vigour) = (Growing(RPGStatType.Attack, attack, mostAttack), Growing(RPGStatType.Health, health, mostHealth));
        Hear(EventName.GamePlay.HeroRevive, () =>
        {
            if (!IsNight) return;
            fury.Grow();
            vigour.Grow();
        });
    }
}

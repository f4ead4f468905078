using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

[Perk(1025, Rare)]
sealed class Unearthed(float chance) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.Perk1025Active, one => { if (Roll(chance)) Finish(one); });
}

/// <summary>Friends in the furrow are stronger, and for that time each hit is one of the skill.</summary>
[Perk(1025, Unique)]
sealed class GoodSoil(float attack, float seconds, float radius) : PerkBase
{
    /// <summary>From one piece of soil to the next.</summary>
    const float gap = .5f;

    bool isOpen;
    ProgressThread? end;

    protected override void OnInit()
    {
        var strength = new RPGStatModifier(RPGStatModType.BasePercent, attack, this);
        HearOwner(UnitEventName.Perk1025Furrow, way =>
        {
            isOpen = true;
            end = After(seconds, () => isOpen = false, end);
            var from = Owner.UnitTransform.Position;
            var furrow = Burst(from, radius, friend => BattleManager.BonusStats(friend, RPGStatType.Attack, strength),
                friend => BattleManager.RemoveStat(friend, RPGStatType.Attack, strength), seconds: seconds);
            furrow?.Object.Rotation = way.Angle();
            for (var far = gap; far < 2 * radius; far += gap) Burst(from + far * way, 0, seconds: seconds, look: "_soil");
        });
        // those of the skill say so themselves
        HearBlows(hit => { if (isOpen && hit.attackType != AttackType.Active) Owner.Observer.Emit(UnitEventName.Perk1025Active, hit.defender); });
        Nightly(static () => { }, () => isOpen = false);
    }
}

/// <summary>Where the skill sends somebody to bed, a friend made of bones gets up.</summary>
[Perk(1025, Divine)]
sealed class OldBones(int unit, int level) : PerkBase
{
    const float later = .05f;

    UnitBattleInterface? last;

    protected override void OnInit() => HearOwner(UnitEventName.Perk1025Active, one =>
    {
        // he may be reported twice, by the blow and by what it set off
        if (!BattleManager.IsDie(one) || one == last) return;
        last = one;
        var place = one.UnitTransform.Position;
        Soon(later, () => BattleManager.SpawnAlly(unit, level, place));
    });
}

using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>A hit makes him faster for a moment.</summary>
[Perk(3000, Rare)]
sealed class RunUp(float speed, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var haste = EffectFactory.Get(EnumBase.EffectID.Haste)!.SetData(RPGStatType.MoveSpeed, RPGStatModType.BasePercent, speed, seconds, this);
        HearOwner(UnitEventName.AttackTarget, () => Put(haste, Owner));
    }
}

/// <summary>The faster he is, the harder he hits.</summary>
[Perk(3000, Unique)]
sealed class FullGallop(float attack, float step) : PerkBase
{
    protected override void OnInit()
    {
        var bonus = Hold(RPGStatType.Attack);
        HearOwner(UnitEventName.UpdateMoveSpeed, Weigh);
        Nightly(Weigh, () => bonus.Value = 0);

        void Weigh() => bonus.Value = LastingBonuses.IsNight ? attack * MathF.Floor(Owner.GetStat(RPGStatType.MoveSpeed) / step) : 0;
    }
}

/// <summary>Each enemy that he sends to bed cheers him on until morning.</summary>
[Perk(3000, Divine)]
sealed class GoodRun(float attack, float most) : PerkBase
{
    protected override void OnInit()
    {
        var bonus = Growing(RPGStatType.Attack, attack, cap: most);
        HearOwner(UnitEventName.Kill, bonus.Grow);
    }
}

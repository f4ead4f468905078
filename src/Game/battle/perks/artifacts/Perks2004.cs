using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

[Perk(2004, Rare)]
sealed class ColdFingers(float chance, float slower, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var slow = Slow(slower, seconds);
        HearBlows(hit => { if (Roll(chance) && !hit.DefenderIsDie()) Put(slow, hit.defender); });
    }
}

/// <summary>Whoever hits him may freeze.</summary>
[Perk(2004, Unique)]
sealed class ColdShoulder(float chance, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var ice = Lasting(EnumBase.EffectID.Freeze, seconds);
        HearOwner(UnitEventName.TakeDamageSuccess, hit => { if (Roll(chance)) Put(ice, hit.GetAttacker()); });
    }
}

[Perk(2004, Divine)]
sealed class BreakTheIce(float more) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.PreAttack, hit =>
    {
        if (EffectInGameService.IsFreeze(hit.defender) || EffectInGameService.IsSlow(hit.defender)) hit.totalPercentDamageStatMod += more;
    });
}

using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

[Perk(4001, Rare)]
sealed class PocketMoney(float silver) : PerkBase
{
    public override float NextMorning => silver;
    protected override void OnInit() => Hear(EventName.GamePlay.FinishNight, () => EconomyInGameService.AddCoin(silver));
}

/// <summary>Silver earned makes him and the footmen around him stronger. It is counted at nightfall.</summary>
[Perk(4001, Unique)]
sealed class WellPaid(float silver, float attack, float most) : PerkBase
{
    protected override void OnInit()
    {
        var fury = new RPGStatModifier(RPGStatModType.BasePercent, 0);
        Nightly(() => fury.Value = MathF.Min(most, EconomyInGameService.coinGainInGamePlay / silver * attack), static () => { });
        HoldNear(RPGStatType.Attack, fury, static one => Whom.IsHero(one) || Whom.IsFootman(one));
    }
}

/// <summary>Silver in the purse heals them.</summary>
[Perk(4001, Divine)]
sealed class FullPurse(float seconds, float healing, float most) : PerkBase
{
    protected override void OnInit() => Every(seconds, () => Burst(Owner.UnitTransform.Position, 0, one =>
    {
        var part = MathF.Min(most, EconomyInGameService.coinInGamePlay * healing);
        if (part > 0 && (Whom.IsHero(one) || Whom.IsFootman(one))) one.HealthChange(part * one.MaxHealth, isShowVfx: true);
    }));
}

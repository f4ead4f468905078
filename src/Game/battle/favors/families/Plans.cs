using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

// What costs something today, and pays tomorrow.

[Favor(247, Legendary), Needs(Need.Mornings)]
sealed class EarlyToBed(float harder) : FavorBase
{
    protected override bool Takes => IsTonight;
    protected override void OnInit() => LastingBonuses.Add(this, Whom.IsHero, RPGStatType.Attack, RPGStatModType.TotalPercent, _ => IsTonight ? 0 : harder);
}

/// <summary>For one day. Fences cost next to nothing anyway.</summary>
[Favor(251, Legendary), Needs(Need.Mornings | Need.Wishes)]
sealed class SaleTomorrow(int less) : FavorBase
{
    static bool IsMeant(UnitBattleInterface unit) => Whom.IsBuilding(unit) && !unit.Is(UnitTag.SmallWall);

    /// <summary>Whatever waits until then is cheaper.</summary>
    public override int LikedSilver => IsTonight ? Math.Max(0, (int)EconomyInGameService.coinInGamePlay) : 0;

    protected override void OnInit()
    {
        LastingBonuses.Add(this, IsMeant, RPGStatType.BuildingCost, RPGStatModType.BaseAdd, _ => Nights == 1 ? -less : 0);
        // what he keeps in his purse is as good as paid
        Hear(EventName.GamePlay.Building.BuildOrUpgradeSuccess, built => { if (Nights == 1 && IsMeant(built)) OnPay(less); });
    }
}

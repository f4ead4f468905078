namespace Lanternhold.Tools;

/// <summary>What a player has earned, in Glowstones.</summary>
static class Earnings
{
    /// <summary>All since he began, without what he has spent again. What a stall has no more wares for is worth nothing.</summary>
    public static float Left(params PackFamily[] stalls)
    {
        var most = stalls.SelectMany(stall => stall.Packs).GroupBy(pack => (int)pack.idCurrency).ToDictionary(group => group.Key, group => group.Sum(pack => pack.currencyNumber * pack.purchaseList[0].purchaseCount));
        var money = Player.Get<PlayerMoney>();
        return money.EarnDict.Sum(earned => Worth.Of((MoneyType)earned.Key) * Math.Clamp((float)(earned.Value - money.SpentDict.GetValueOrDefault(earned.Key)), 0, most.GetValueOrDefault(earned.Key, float.MaxValue)));
    }

    /// <summary>All that ever came in, gold by what it buys at that strength; snacks, which battles drop, and the money of feasts aside.</summary>
    public static double All => Player.Get<PlayerMoney>().EarnDict.Where(static earned => earned.Key is < 700 or (int)MoneyType.PetEgg or (int)MoneyType.PetPassiveStone or (int)MoneyType.PetPassiveLockStone)
        .Sum(static earned => earned.Value * Worth.Of((MoneyType)earned.Key));
}

namespace Lanternhold;

/// <summary>All balances, and what was earned, bought and spent of each currency so far.</summary>
public sealed class MoneyData : DataSave<Resource>
{
    public Dictionary<int, double> EarnDict = [];
    public Dictionary<int, double> BuyDict = [];
    public Dictionary<int, double> SpentDict = [];
}

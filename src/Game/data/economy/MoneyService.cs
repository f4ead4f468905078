namespace Lanternhold;

/// <summary>An amount by which a currency changed.</summary>
public readonly record struct MoneyChange(MoneyType Money, float Amount);

/// <summary>
/// The player's currencies, for all features: check a price with <c>IsEnoughMoney</c>, then pay it with <c>SubOne</c>.
/// Every change emits "UpdateResource" and is saved with the step that made it.
/// </summary>
public static partial class MoneyService
{
    static MoneyService() => Host.AtEnd(Reset);

    public static PlayerMoney playerMoney => Player.Get<PlayerMoney>();

    /// <summary>On the global bus: a currency grew, was given as a reward (what quests count as earned), was paid with.</summary>
    public static readonly Event<MoneyChange> Added = new("MoneyAdded"), Earned = new("MoneyEarned"), Spent = new("MoneySpent");

    /// <summary>The live balance; it changes with the player's money.</summary>
    public static Resource GetMoney(MoneyType id) => playerMoney.GetMoney(id);

    /// <summary>The balances that the currency overview lists.</summary>
    public static List<Resource> GetListMoneyReal() => [.. EnumService.moneyTypeShowList.Select(GetMoney)];

    public static bool AddOne(MoneyType id, float value, bool isEmitEvent = true)
    {
        if (!playerMoney.AddOne(id, value, isEmitEvent)) return false;
        EventManager.Emit(Added, new MoneyChange(id, value));
        return true;
    }

    public static void AddManyMoney(IEnumerable<Resource> resources) => playerMoney.AddManyMoney(resources);

    internal static bool AddOneAsReward(MoneyType id, float value, bool isEmitEvent)
    {
        if (!playerMoney.AddOne(id, value, isEmitEvent)) return false;
        EventManager.Emit(Added, new MoneyChange(id, value));
        EventManager.Emit(Earned, new MoneyChange(id, value));
        return true;
    }

    public static void SetOne(MoneyType id, float value) => playerMoney.SetOne(id, value);

    /// <summary>Pays, when the balance covers it; else nothing changes. <paramref name="source"/> and <paramref name="sourceId"/> name what for.</summary>
    public static bool SubOne(MoneyType id, float value, string source = "", string sourceId = "") => playerMoney.SubOne(id, value, source, sourceId);
    /// <inheritdoc cref="SubOne(MoneyType, float, string, string)"/>
    public static bool SubOne(Resource price, string source = "", string sourceId = "") => SubOne((MoneyType)price.id, price.number, source, sourceId);

    /// <summary>Pays, or tells the player what he lacks.</summary>
    public static bool Pay(Resource? price, string source = "", string sourceId = "") => price != null && IsEnoughMoney(price, showPopup: true) && SubOne(price, source, sourceId);

    /// <summary>Pays several prices; one that its balance does not cover is left out, so check them first.</summary>
    public static void SubManyMoney(IEnumerable<Resource> prices, string source = "", string sourceId = "")
    {
        foreach (var price in prices) playerMoney.SubOne((MoneyType)price.id, price.number, source, sourceId, isEmitEvent: false);
        EventManager.Emit(EventName.Resources.UpdateResource);
    }
    /// <inheritdoc cref="SubManyMoney(IEnumerable{Resource}, string, string)"/>
    public static void SubManyMoney(IEnumerable<CostRequire> prices, string source = "", string sourceId = "") =>
        SubManyMoney(prices.Select(price => price.GetResource()), source, sourceId);

    /// <summary>The same, taking all there is where a balance does not cover its price.</summary>
    public static void SubManyMoneyToZero(IEnumerable<Resource> prices, string source = "", string sourceId = "")
    {
        foreach (var price in prices) playerMoney.SubOneToZero((MoneyType)price.id, price.number, source, sourceId, isEmitEvent: false);
        EventManager.Emit(EventName.Resources.UpdateResource);
    }

    /// <summary>
    /// Whether the balance covers a price. When it does not: <paramref name="isShowMoneyBar"/> opens the shop for gold and gems,
    /// else <paramref name="showPopup"/> tells the player what is missing.
    /// </summary>
    public static bool IsEnoughMoney(MoneyType id, float value, bool showPopup = false, bool isShowMoneyBar = false) =>
        playerMoney.IsEnoughMoney(id, value, showPopup, isShowMoneyBar);
    /// <inheritdoc cref="IsEnoughMoney(MoneyType, float, bool, bool)"/>
    public static bool IsEnoughMoney(Resource? price, bool showPopup = false, bool isShowMoneyBar = false) =>
        price != null && IsEnoughMoney((MoneyType)price.id, price.number, showPopup, isShowMoneyBar);
    /// <inheritdoc cref="IsEnoughMoney(MoneyType, float, bool, bool)"/>
    public static bool IsEnoughMoney(CostRequire price, bool showPopup = false, bool isShowMoneyBar = false) =>
        IsEnoughMoney((MoneyType)price.costId, price.costNumber, showPopup, isShowMoneyBar);

    /// <summary>Whether all prices are covered; reacts to the first that is not.</summary>
    public static bool IsEnoughManyMoney(IEnumerable<Resource> prices, bool showPopup = false, bool isShowMoneyBar = false) =>
        prices.All(price => IsEnoughMoney(price, showPopup, isShowMoneyBar));
    /// <inheritdoc cref="IsEnoughManyMoney(IEnumerable{Resource}, bool, bool)"/>
    public static bool IsEnoughManyMoney(IEnumerable<CostRequire> prices, bool showPopup = false, bool isShowMoneyBar = false) =>
        prices.All(price => IsEnoughMoney(price, showPopup, isShowMoneyBar));

    public static Rarity Rarity(int id)
    {
        var rarities = Assets.Load<MoneyRarityCollection>()?.dataGroups ?? [];
        foreach (var row in rarities) if ((int)row.moneyType == id) return row.rarity;
        return EnumBase.Rarity.Common;
    }

    /// <summary>What battle coins are multiplied by: 2 and 3 with the coin packs, which add up.</summary>
    public static float CoinMultiplier
    {
        get
        {
            var sum = (GetMoney(MoneyType.CoinX2).number > 0 ? 2 : 0) + (GetMoney(MoneyType.CoinX3).number > 0 ? 3 : 0);
            return Math.Max(1, sum);
        }
    }

    /// <summary>How much of a currency was ever bought with real money, or earned in any other way.</summary>
    public static float GetEarnOrBuyMoney(MoneyType id, PurchaseType type) => (float)Totals(type, playerMoney).GetValueOrDefault((int)id);

    /// <summary>All of it that he ever got.</summary>
    public static float GetTotal(MoneyType id) => GetEarnOrBuyMoney(id, PurchaseType.IAP) + GetEarnOrBuyMoney(id, PurchaseType.Free);

    public static void SetEarnOrBuyMoney(MoneyType id, float value, PurchaseType type)
    {
        var totals = Totals(type, Player.Change<PlayerMoney>());
        totals[(int)id] = totals.GetValueOrDefault((int)id) + value;
    }

    static Dictionary<int, double> Totals(PurchaseType type, PlayerMoney money) => type == PurchaseType.IAP ? money.BuyDict : money.EarnDict;

    static void Reset() => OpenBoxes = null;
}

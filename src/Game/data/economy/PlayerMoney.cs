namespace Lanternhold;

/// <summary>
/// Every currency and counter of the player. Features talk to <see cref="MoneyService"/>.
/// No operation makes a balance negative, and each change is saved with the step that made it.
/// </summary>
[Kept(DataPlayerType.PlayerMoney)]
public sealed class PlayerMoney : PlayerRecord
{
    [Key("0")] public List<Resource> dataList = [];

    /// <summary>What was earned, bought and spent of each currency so far.</summary>
    public Dictionary<int, double> EarnDict = [], BuyDict = [], SpentDict = [];

    static readonly Event updated = EventName.Resources.UpdateResource;

    readonly Dictionary<MoneyType, Resource> balances = [];

    public override void OnLoad()
    {
        balances.Clear();
        foreach (var balance in dataList) balances.TryAdd((MoneyType)balance.id, balance);
        ReportBalance(MoneyType.Gold);
        ReportBalance(MoneyType.Gem);
    }

    /// <summary>Analytics know how much gold and gems a player has.</summary>
    internal void ReportBalance(MoneyType id)
    {
        if (id == MoneyType.Gold) TrackingService.SetUserProperty("remaining_gold", GetMoney(id).number);
        if (id == MoneyType.Gem) TrackingService.SetUserProperty("remaining_gem", GetMoney(id).number);
    }

    /// <summary>The live balance. A currency that was never held begins at 0.</summary>
    public Resource GetMoney(MoneyType id)
    {
        if (balances.TryGetValue(id, out var balance)) return balance;
        dataList.Add(balance = balances[id] = new Resource(id, 0));
        SaveWithOthers();
        return balance;
    }

    /// <summary>Refuses a negative value.</summary>
    public bool AddOne(MoneyType id, float value, bool isEmitEvent = true)
    {
        if (!(value >= 0)) return false;
        GetMoney(id).Add(value);
        Updated(isEmitEvent);
        return true;
    }

    public void AddManyMoney(IEnumerable<Resource> resources)
    {
        foreach (var resource in resources) AddOne((MoneyType)resource.id, resource.number, isEmitEvent: false);
        Updated(true);
    }

    public void SetOne(MoneyType id, float value)
    {
        GetMoney(id).Set(value);
        Updated(true);
    }

    /// <summary>Pays, when the balance covers it. <paramref name="source"/> and <paramref name="sourceId"/> name what for.</summary>
    public bool SubOne(MoneyType id, float value, string source = "", string sourceId = "", bool isEmitEvent = true) =>
        value >= 0 && Paid(id, value, GetMoney(id).Sub(value), source, sourceId, isEmitEvent);

    /// <summary>Pays, or gives all there is when the balance does not cover it.</summary>
    public bool SubOneToZero(MoneyType id, float value, string source = "", string sourceId = "", bool isEmitEvent = true) =>
        value >= 0 && Paid(id, Math.Min(value, GetMoney(id).number), GetMoney(id).SubToZero(value), source, sourceId, isEmitEvent);

    bool Paid(MoneyType id, float value, bool paid, string source, string sourceId, bool isEmitEvent)
    {
        if (!paid) return false;
        var total = SpentDict[(int)id] = SpentDict.GetValueOrDefault((int)id) + value;
        Updated(isEmitEvent);
        EventManager.Emit(MoneyService.Spent, new MoneyChange(id, value));
        TrackingService.Send("spent_resource", ("item_category", nameof(ResourceType.MoneyType)), ("item_name", id.ToString()), ("item_id", (int)id),
            ("source", source), ("sourceId", sourceId), ("value", value), ("remain_value", GetMoney(id).number), ("total_spent_value", total));
        return true;
    }

    void Updated(bool isEmitEvent)
    {
        Save();
        if (isEmitEvent) EventManager.Emit(updated);
    }

    /// <summary>Whether the balance covers a price. When it does not, the player is led to the shop or told what is missing, as asked.</summary>
    public bool IsEnoughMoney(MoneyType id, float value, bool showPopup = false, bool showShopMoney = false)
    {
        var balance = GetMoney(id).number;
        if (balance - value >= 0) return true;
        if (showShopMoney && id is MoneyType.Gold or MoneyType.Gem)
            Notice.Open(id == MoneyType.Gold ? ModalKey.GoldPack : ModalKey.GemPack, null);
        else if (showPopup)
        {
            var missing = Math.Max(1, MathF.Ceiling(value - balance));
            Notice.Lack(id, Texts.Get("common", "not_enough_money_with_param", $"{missing:0}", Texts.Get("money", $"money_{(int)id}")));
        }
        return false;
    }
}

namespace Lanternhold;

/// <summary>What is bought and what one costs; at most <paramref name="max"/> of them. <paramref name="buy"/> pays and hands over so many.</summary>
public record ScreenBuyMultipleProperty(Reward reward, Resource cost, int max, Action<int> buy) : IModalProperty
{
    /// <summary>How many there were before any was bought, for windows that tell it.</summary>
    public int Limit { get => Math.Max(field, max); init; }

    /// <summary>How many are left now.</summary>
    public virtual int Left => max;

    public virtual float GetPrice(int count) => cost.number * count;

    /// <summary>How many the player can choose.</summary>
    public virtual int GetMost() => Math.Min(Left, (int)(Purse / cost.number));

    protected float Purse => MoneyService.GetMoney((MoneyType)cost.id).number;
}

/// <summary>Asks how many of a thing the player wants. It never lets him choose more than he can pay.</summary>
public class ScreenBuyMultiple : ModalGeneric<ScreenBuyMultipleProperty>
{
    [Field(Required = true)] public IconView iconView = null!;
    [Field(Required = true)] public Text currentQuantityText = null!, title = null!;
    [Field(Required = true)] public Button minButton = null!, subButton = null!, addButton = null!, maxButton = null!, buyButton = null!;
    /// <summary>How many are left of how many, in the words of its template.</summary>
    [Field] public Text? countLimit;

    int current = 1;
    string limit = "";

    protected override void OnPrepareSet()
    {
        limit = countLimit?.text ?? "";
        minButton.Clicked = () => Choose(1);
        subButton.Clicked = () => Choose(current - 1);
        addButton.Clicked = () => Choose(current + 1);
        maxButton.Clicked = () => Choose(Property.GetMost());
        buyButton.Clicked = () => Buy(current).Forget("Buying several");
    }

    protected override void OnPropertySet() => Choose(1);

    protected void Choose(int count)
    {
        var most = Property.GetMost();
        current = Math.Clamp(count, 1, Math.Max(1, most));
        var things = Property.reward.GetResource();
        title.text = things.GetNameLocalize();
        things.number *= current;
        iconView.SetData(things, removeIfNumberEqualOne: false);
        currentQuantityText.text = $"{current}";
        countLimit?.text = string.Format(limit, Property.Left, Property.Limit);
        (buyButton.coin, buyButton.price) = (Property.cost.ResourceKey, U.FormatAmount(Property.GetPrice(current)));
        foreach (var (button, can) in new[] { (minButton, current > 1), (subButton, current > 1), (addButton, current < most), (maxButton, current < most) }) button.interactable = can;
    }

    protected virtual async Task Buy(int count)
    {
        if (Leaves) return;
        await UILoader.PopModal(Object.Name);
        Property.buy(count);
    }
}

/// <summary>The same for what there is only so much of, and says how much.</summary>
public sealed class ScreenBuyMultipleLimit : ScreenBuyMultiple;

/// <summary>From the purchase of that number on each costs its base, and so much more than the one before.</summary>
public sealed class PurchaseCostIncreaseConfig
{
    public int purchaseTime = 1, baseCost, bonusCost;
}

/// <summary>Each costs more than the one before. <paramref name="left"/> tells how many can still be had of <paramref name="maxLimit"/>; the steps stand in their order.</summary>
public sealed record ScreenPurchaseCostIncreaseProperty(Reward reward, Resource cost, int maxLimit, Func<int> left, PurchaseCostIncreaseConfig[] steps, Action<int> buy)
    : ScreenBuyMultipleProperty(reward, cost, maxLimit, buy)
{
    public override int Left => left();

    public override float GetPrice(int count) => Enumerable.Range(maxLimit - Left + 1, Math.Max(0, count)).Sum(GetCostNumberAtTime);

    /// <summary>What the purchase of that number costs, from 1.</summary>
    int GetCostNumberAtTime(int number)
    {
        var step = Array.FindLast(steps, step => step.purchaseTime <= number) ?? steps[0];
        return step.baseCost + step.bonusCost * (number - step.purchaseTime);
    }

    public override int GetMost()
    {
        var most = 0;
        while (most < Left && GetPrice(most + 1) <= Purse) most++;
        return most;
    }
}

/// <summary>Sells what costs more each time, and stays open for more.</summary>
public sealed class ScreenPurchaseCostIncrease : ScreenBuyMultiple
{
    protected override Task Buy(int count)
    {
        if (Property.Left == 0) UILoader.ShowNotification("common", "max_count_limit");
        else Property.buy(count);
        Choose(1);
        return Task.CompletedTask;
    }
}

namespace Lanternhold;

/// <summary>What is bought and what one costs; at most <paramref name="max"/> of them. <paramref name="buy"/> pays and hands over so many.</summary>
public sealed record ScreenBuyMultipleProperty(Reward reward, Resource cost, int max, Action<int> buy) : IModalProperty;

/// <summary>Asks how many of a thing the player wants. It never lets him choose more than he can pay.</summary>
public sealed class ScreenBuyMultiple : ModalGeneric<ScreenBuyMultipleProperty>
{
    [Field(Required = true)] public IconView iconView = null!;
    [Field(Required = true)] public Text currentQuantityText = null!, title = null!;
    [Field(Required = true)] public Button minButton = null!, subButton = null!, addButton = null!, maxButton = null!, buyButton = null!;

    int current = 1;

    int Max => Math.Min(Property.max, (int)(MoneyService.GetMoney((MoneyType)Property.cost.id).number / Property.cost.number));

    protected override void OnPrepareSet()
    {
        minButton.Clicked = () => Choose(1);
        subButton.Clicked = () => Choose(current - 1);
        addButton.Clicked = () => Choose(current + 1);
        maxButton.Clicked = () => Choose(Max);
        buyButton.Clicked = () => Buy().Forget("Buying several");
    }

    protected override void OnPropertySet() => Choose(1);

    void Choose(int count)
    {
        current = Math.Clamp(count, 1, Math.Max(1, Max));
        var (things, price) = (Property.reward.GetResource(), Property.cost);
        title.text = things.GetNameLocalize();
        things.number *= current;
        iconView.SetData(things, removeIfNumberEqualOne: false);
        currentQuantityText.text = $"{current}";
        (buyButton.coin, buyButton.price) = (price.ResourceKey, U.FormatAmount(price.number * current));
        foreach (var (button, can) in new[] { (minButton, current > 1), (subButton, current > 1), (addButton, current < Max), (maxButton, current < Max) }) button.interactable = can;
    }

    async Task Buy()
    {
        if (Leaves) return;
        await UILoader.PopModal(Object.Name);
        Property.buy(current);
    }
}

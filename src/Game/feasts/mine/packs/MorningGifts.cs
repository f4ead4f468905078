namespace Lanternhold;

/// <summary>A gift for each day of the feast: today's is free, one that was missed costs a little, and the others wait for their day.</summary>
sealed class MorningGifts() : PackFamily("halloween_checkin_daily", OfferType.HalloweenCheckinDaily, () => PackFamilies.Load<PackConfig>("HalloweenCheckinDailyCollection"), Player.Get<PlayerHalloweenCheckinDaily>)
{
    static readonly PackData free = new() { purchaseType = PurchaseType.Free, purchaseCount = 1 }, late = new() { purchaseType = PurchaseType.Currency, purchaseCount = 1 };

    public override PackData? GetWay(PackTemplateConfig pack) =>
        Bought.buyDict.ContainsKey(pack.id) ? null : (pack.id - HalloweenService.GetDay()) switch { 0 => free, < 0 => late, _ => null };

    public override string GetName(PackTemplateConfig pack) => Texts.Get("halloween", pack.localize);
}

/// <summary>A gift for each day of the feast.</summary>
public sealed class ScreenHalloweenCheckinDaily : ModalCommon
{
    [Field(Required = true)] public Grid days = null!;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource, EventName.Shop.PackPurchased);
        UpdateView();
    }

    protected override void UpdateView() => days.Fill<HalloweenCheckinDailyView, PackTemplateConfig>("Prefabs/feast_day", PackFamilies.HalloweenMornings.Packs, (view, day) => view.SetData(PackFamilies.HalloweenMornings, day));
}

/// <summary>One day and its gift: taken, today's, missed or still to come. The template is "Prefabs/feast_day".</summary>
public sealed class HalloweenCheckinDailyView : Group
{
    [Field(Required = true)] public Element highlight = null!, claimed = null!, gameObjectLock = null!;
    [Field(Required = true)] public Text textDay = null!, valueTxt = null!;
    [Field(Required = true)] public Image icon = null!;
    [Field(Required = true)] public Button buttonCheckin = null!;

    public void SetData(PackFamily days, PackTemplateConfig day)
    {
        var (way, gift) = (days.GetWay(day), day.Rewards[0]);
        var isTaken = days.Bought.buyDict.ContainsKey(day.id);
        textDay.text = days.GetName(day);
        (icon.picture, valueTxt.text) = (gift.GetResource().ResourceKey, U.FormatAmount(gift.resNumber));
        icon.opacity = isTaken ? .5f : 1;
        highlight.Object.SetActive(way?.purchaseType == PurchaseType.Free);
        claimed.Object.SetActive(isTaken);
        gameObjectLock.Object.SetActive(way == null && !isTaken);
        buttonCheckin.Object.SetActive(way != null);
        var isLate = way?.purchaseType == PurchaseType.Currency;
        buttonCheckin.text = isLate ? "" : Texts.Get("common", "claim");
        buttonCheckin.ShowPrice(isLate ? day.GetResource() : null);
        buttonCheckin.colours = isLate ? "main=blue" : "main=green";
        buttonCheckin.costs = isLate;
        buttonCheckin.Clicked = () => days.Purchase(day);
    }
}

namespace Lanternhold;

/// <summary>A pack and the way to get it: "Prefabs/pack_view" shows a single thing, "Prefabs/pack_row" one with a name and several.</summary>
public sealed class PackView : Panel
{
    [Field(Required = true)] public Text title = null!, news = null!;
    [Field] public IconView? icon;
    [Field] public Image? drawing;
    [Field] public Text? words;
    [Field] public Element? rewards;
    [Field(Required = true)] public Button buy = null!;
    [Field(Required = true)] public Element sold = null!;
    /// <summary>Says how much more than its price it is worth, or how many are left.</summary>
    [Field(Required = true)] public Panel tag = null!;
    [Field(Required = true)] public Badge badge = null!;

    public void SetData(PackFamily family, PackTemplateConfig pack)
    {
        var (way, contents) = (family.GetWay(pack), family.GetRewards(pack));
        title.text = pack.GetName();
        if (drawing != null) drawing.picture = $"Graphics/IconPack/{pack.localize}";
        if (words != null) words.text = Texts.Get("shop", $"{pack.localize}_des");
        if (icon != null && contents is [var only, ..]) icon.SetData(only.GetResource(), rarity: only.resRarity);
        rewards?.Fill<IconView, Reward>("Prefabs/pack_reward", contents, (view, reward) => view.SetData(reward.GetResource(), removeIfNumberEqualOne: false, rarity: reward.resRarity));
        ShowTag(family, pack, way);
        ShowButton(pack, way);
        buy.Clicked = () => family.Purchase(pack);
    }

    void ShowTag(PackFamily family, PackTemplateConfig pack, PackData? way)
    {
        sold.Object.SetActive(way == null);
        badge.Count = way?.purchaseType is PurchaseType.Free or PurchaseType.Ads ? 1 : 0;
        tag.Object.SetActive(way != null && (pack.sale > 1 || way.purchaseCount > 1));
        if (way != null) (tag.colours, news.text) = pack.sale > 1 ? ("main=red", $"+{MathF.Round(pack.sale * 100 - 100)} %") : ("main=teal", $"{family.CountLeft(pack, way)}/{way.purchaseCount}");
    }

    void ShowButton(PackTemplateConfig pack, PackData? way)
    {
        var price = pack.GetResource();
        (buy.text, buy.icon, buy.colours) = way?.purchaseType switch
        {
            null => (Texts.Get("shop", "sold"), "", "main=grey"),
            PurchaseType.Free => (Texts.Get("shop", "free"), "", "main=orange"),
            PurchaseType.Ads => (Texts.Get("shop", "film"), "advert", "main=orange"),
            PurchaseType.IAP => (Texts.Get("shop", "handshake"), "mitten", "main=blue"),
            _ => (U.FormatAmount(price.number), price.ResourceKey, MoneyService.IsEnoughMoney(price) ? "main=green" : "main=grey"),
        };
    }
}

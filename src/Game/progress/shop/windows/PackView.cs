namespace Lanternhold;

/// <summary>A pack and the way to get it: "Prefabs/pack_view" shows a single thing, "Prefabs/pack_row" one with a name and several, "Prefabs/pack_cover" fills a window, "Prefabs/pack_prize" is what one saves for, "Prefabs/pack_deal" holds any of them.</summary>
public sealed class PackView : Panel
{
    /// <summary>Of what there is so much, nobody needs to know how much is left.</summary>
    const int endless = 99;

    [Field(Required = true)] public Text title = null!, news = null!;
    [Field] public IconView? icon;
    /// <summary>What comes with the one thing.</summary>
    [Field] public IconView? extra;
    [Field] public Image? drawing;
    [Field] public Text? words;
    /// <summary>What the one thing is good for now.</summary>
    [Field] public Text? use;
    /// <summary>On a weapon that does not reach as far as the worn one, or further: both.</summary>
    [Field] public Panel? reach;
    [Field] public Text? reaches;
    /// <summary>How much he has of what it costs.</summary>
    [Field] public Bar? saved;
    [Field] public Element? rewards;
    /// <summary>How each of the rewards is shown.</summary>
    [Field] public string reward = "Prefabs/pack_reward";
    [Field(Required = true)] public Button buy = null!;
    [Field(Required = true)] public Element sold = null!;
    /// <summary>Says how much less it costs than it is worth, and how many are left of it.</summary>
    [Field(Required = true)] public Panel tag = null!, left = null!;
    [Field(Required = true)] public Text count = null!;
    [Field(Required = true)] public Badge badge = null!;

    public void SetData(PackFamily family, PackTemplateConfig pack)
    {
        var (way, contents) = (family.GetWay(pack), family.GetShown(pack));
        title.text = family.GetName(pack);
        var isNamed = pack.localize != "";
        if (drawing != null) drawing.picture = isNamed ? family.GetPicture(pack) : "";
        if (words != null) words.text = isNamed ? Texts.Get("shop", $"{pack.localize}_des") : contents is [var first, ..] ? Usefulness.GetWords(pack, first) : "";
        if (drawing != null) icon?.Object.SetActive(!isNamed);
        if (icon != null && contents is [var only, ..]) icon.SetData(only.GetResource(), rarity: only.resRarity);
        if (way?.purchaseType == PurchaseType.Ads && AdsService.HasNoAds)
        {
            drawing?.picture = "gift";
            words?.text = Texts.Get("shop", "film_over");
        }
        if (saved != null)
        {
            var (price, owned) = (pack.GetResource(), MoneyService.GetMoney(pack.idCurrency).number);
            saved.Object.SetActive(way != null);
            (saved.value, saved.text) = (Math.Min(1, owned / price.number), Texts.Get("common", "exp_progress", U.FormatAmount(Math.Min(owned, price.number)), U.FormatAmount(price.number)));
        }
        // only where it is large there is room for all that a thing does
        if (use != null) use.text = way == null || contents is not [var one] || family.IsFaceDown(pack) ? ""
            : saved != null && one.resType != ResourceType.MoneyType ? one.GetResource().GetDeedLocalize()
            : Usefulness.GetWords(pack, one);
        ShowReach(way != null && !family.IsFaceDown(pack) && contents is [{ resType: ResourceType.Item } item, ..] ? HeroStatViewService.GetReaches(ItemService.Make(item.resId, (Rarity)item.resRarity)) : null);
        extra?.Object.SetActive(contents.Length > 1 && !family.IsFaceDown(pack));
        if (contents is [_, var second, ..]) extra?.SetData(second.GetResource(), removeIfNumberEqualOne: false, rarity: second.resRarity);
        // of a comfort there is no number to tell, and its drawing stands beside it
        rewards?.Fill<IconView, Reward>(reward,
            [.. contents.Where(static one => one.resType != ResourceType.MoneyType || !MoneyService.MoneyNotShowValueList.Contains((MoneyType)one.resId))],
            (view, one) => view.SetData(one.GetResource(), removeIfNumberEqualOne: false, rarity: one.resRarity));
        ShowTag(family, pack, way);
        ShowButton(family, pack, way);
        buy.Clicked = () => family.Purchase(pack);
        if (words != null && family is LastingPacks lasting && lasting.IsRunning(pack)) words.text = Texts.Get("shop", "runs", TimeUtils.ToTimeSpanString2(lasting.GetTimeLeft(pack)));
        if (way != null && family.GetLock(pack) is { } reason) ShowLock(reason, family.Remedy);
        if (family.IsFaceDown(pack)) ShowBack(family, pack);
        // coins ring only for what can be had
        buy.sound = family.IsFaceDown(pack) || buy.colours == "main=grey" ? "sfx_ui_select" : "sfx_ui_buy";
    }

    void ShowReach((float Had, float Has)? weapons)
    {
        reach?.Object.SetActive(weapons != null);
        if (weapons is not (var had, var has)) return;
        reach?.colours = has < had ? "main=red" : "main=green";
        reaches?.text = $"{U.FormatStat(had)} → {U.FormatStat(has)}";
    }

    void ShowLock(string reason, string? remedy)
    {
        if (words != null) words.text = reason;
        (buy.text, buy.icon, buy.colours) = remedy != null ? (remedy, "mitten", "main=blue") : ("", "lock", "main=grey");
        buy.ShowPrice(null);
    }

    /// <summary>A card that nobody has turned yet.</summary>
    void ShowBack(PackFamily family, PackTemplateConfig pack)
    {
        title.text = "?";
        if (icon != null) (icon.drawing.picture, icon.value.text, icon.colours) = ("question", "", IconView.FrameColours(0));
        tag.Object.SetActive(false);
        left.Object.SetActive(false);
        (buy.text, buy.icon, buy.colours) = (Texts.Get("shop", "turn"), "", "main=blue");
        buy.ShowPrice(null);
        buy.Clicked = () => family.Turn(pack);
    }

    void ShowTag(PackFamily family, PackTemplateConfig pack, PackData? way)
    {
        sold.Object.SetActive(way == null);
        // what stands in the shop is taken with all else that is free
        badge.Count = family.Calls(pack) ? 1 : 0;
        var more = family.GetFirstBonus(pack);
        var isFull = family.IsFull(pack);
        tag.Object.SetActive(way != null && (isFull || more > 0 || pack.sale > 1 && way.purchaseType == PurchaseType.Currency));
        (tag.colours, news.text) = isFull ? ("main=green", Texts.Get("common", "max"))
            : more > 0 ? ("main=orange", $"+{U.FormatPercent(more / pack.Rewards[0].resNumber)}") : ("main=green", Texts.Get("shop", "less", MathF.Round(100 - 100 / pack.sale)));
        left.Object.SetActive(way?.purchaseCount is > 1 and < endless);
        if (way != null) count.text = $"{family.CountLeft(pack, way)}/{way.purchaseCount}";
    }

    void ShowButton(PackFamily family, PackTemplateConfig pack, PackData? way)
    {
        var price = pack.GetResource();
        (buy.text, buy.icon, buy.colours) = way?.purchaseType switch
        {
            null when family.GetTimeToNext(pack) is > 0 and var next => (TimeUtils.ToTimeSpanString3(next), "hourglass", "main=grey"),
            null => (Texts.Get("shop", "yours"), "", "main=grey"),
            PurchaseType.Free => (Texts.Get("shop", "free"), "", "main=orange"),
            PurchaseType.Ads when AdsService.Price is var film => (film.Text, film.Icon, "main=blue"),
            PurchaseType.IAP when !ShopPurchase.CanShake(pack.packAndroid) => (TimeUtils.ToTimeSpanString3(ShopPurchase.Tomorrow), "hourglass", "main=grey"),
            PurchaseType.IAP => (Texts.Get("shop", "handshake"), "mitten", family.IsWanted(pack) ? "main=blue" : "main=slate"),
            _ => ("", "", MoneyService.IsEnoughMoney(price) ? "main=green" : "main=grey"),
        };
        buy.ShowPrice(way?.purchaseType == PurchaseType.Currency ? price : null);
        // that is a question already
        if (family.AsksHowMany(pack)) buy.Cost = 0;
    }
}

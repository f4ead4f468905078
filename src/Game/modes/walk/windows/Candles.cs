/*
 * Shows the candles of one shrine, all candles of the road, the relics for sale, and the shoes
 * with what the walk would pay again. At a shrine, a press on a candle goes through Take, which
 * settles the price, to GoOn, which notes the candle, passes the station and closes the window.
 * The item views only draw the row they are given and hold its button. What the player owns and
 * where he stands is kept by AdventureService and asked for anew at each drawing.
 */
namespace Lanternhold;

/// <summary>Two candles at a shrine. The player lights one of them, and goes on.</summary>
public sealed class ScreenAdventureNodeShrine : ModalGeneric<AdventureNodeProperty>
{
    [Field(Required = true)] public ShrineItemView smallShrineItemView = null!, bigShrineItemView = null!;
    [Field(Required = true)] public Button skip = null!;

    protected override void OnPropertySet()
    {
        var isFree = AdventureService.IsActiveDiamond();
        // The second number is the place in the station's typeValues: 0 for the small candle, 1
        // for the big one. Both are filled first, and the small one may be hidden afterwards.
        Show(smallShrineItemView, 0);
        Show(bigShrineItemView, 1);
        // who has the big one for nothing needs no other
        smallShrineItemView.Object.SetActive(!isFree && WaysToPay.Has(PurchaseType.Ads));
        // Null lights nothing, but the station is passed all the same.
        skip.Clicked = () => GoOn(null);

        void Show(ShrineItemView view, int place)
        {
            if (ShrineAdventureModeService.GetShrineBuffConfig(AdventureService.GetShrineId(Property.Slot.Value(place))) is not { } shrine) return;
            view.SetData(shrine);
            view.ShowPrice(isFree ? null : shrine, () => Take(shrine, isFree));
        }
    }

    /// <summary>
    /// Settles the price by the kind of candle, and each way that succeeds ends in GoOn. For gems,
    /// IsCurrent is asked before Pay, so nothing is paid at a station that is already taken. If Pay
    /// fails, the window stays as it is.
    /// </summary>
    void Take(ShrineBuffConfig shrine, bool isFree)
    {
        var price = new Resource(MoneyType.Gem, shrine.gemPrice);
        if (isFree) GoOn(shrine);
        else if (shrine.shrineType == ShrineType.Ads) AdsService.ShowRewardedVideo("buy_shrine", () => GoOn(shrine));
        else if (Property.IsCurrent && MoneyService.Pay(price, "buy_shrine", $"{shrine.id}")) GoOn(shrine);
    }

    void GoOn(ShrineBuffConfig? shrine)
    {
        // Asked here as well, because a film ends long after the press, and the station may have
        // been taken by then. In that case no candle is added and the window is not closed from
        // here.
        if (!Property.IsCurrent) return;
        if (shrine != null)
        {
            AdventureService.AddShrine(shrine.id);
            SoundManager.PlaySound(Mixer.Find("candle_lit"));
        }
        // Comes after AddShrine, and for a skipped shrine it is the only thing noted.
        AdventureService.SetPassNode(slot: Property.Slot.slot);
        OnPressPop().Forget("Walking on");
    }
}

/// <summary>A candle, and what it is good for.</summary>
public sealed class ShrineItemView : Panel
{
    [Field(Required = true)] public Image image = null!, lockObject = null!;
    [Field(Required = true)] public Text name = null!, des = null!;
    [Field(Required = true)] public Button button = null!;
    [Field(Required = true)] public Element disableObject = null!;

    /// <summary>Without a price, and alight unless something is said.</summary>
    public void SetData(ShrineBuffConfig shrine, bool isLit = true, bool isLocked = false)
    {
        (image.picture, name.text, des.text) = (shrine.GetIconPath(), shrine.GetLocalizeName(), shrine.GetLocalize("#2A5F1E"));
        // Hidden until ShowPrice turns it on again, so SetData must be called first. The list of
        // all candles leaves it at that, and shows no button.
        button.Object.SetActive(false);
        // Being unlit and being locked are shown apart: a shrine passed by without lighting its
        // candle gives an unlit one with no lock.
        disableObject.Object.SetActive(!isLit);
        lockObject.Object.SetActive(isLocked);
    }

    /// <summary>Null for one that costs nothing.</summary>
    public void ShowPrice(ShrineBuffConfig? price, Action take)
    {
        button.Object.SetActive(true);
        // The cases below are tried from the top: no price reads as free, a candle for a film
        // shows that film's text and icon, and the rest show gems. The "is var" there matches
        // whatever it gets and only gives the film a name. Each case sets all four parts, so
        // nothing stays from an earlier price.
        button.Clicked = take;
        (button.text, button.icon, button.coin, button.price) = price switch
        {
            null => (Texts.Get("shop", "free"), "", "", ""),
            { shrineType: ShrineType.Ads } when AdsService.Price is var film => (film.Text, film.Icon, "", ""),
            _ => ("", "", new Resource(MoneyType.Gem, 1).ResourceKey, $"{price.gemPrice}"),
        };
    }
}

/// <summary>All candles of the road: those that the player has lit, those that he has passed, and those that come.</summary>
public sealed class ScreenAdventureShrineInfo : ModalCommon
{
    [Field(Required = true)] public Element itemAnchor = null!;

    /// <summary>
    /// One entry for each candle, row by row, the big one (place 1) before the small one (place 0).
    /// They are read from the first station of the row, and a candle without a config row is left
    /// out.
    /// </summary>
    protected override void OnPrepareSet() => itemAnchor.Fill<ShrineItemView, (int Order, ShrineBuffConfig Shrine)>("Prefabs/shrine_item",
        [.. from row in AdventureService.GetAllNodeType(AdventureSlotTypes.Shrine)
            from place in (int[])[1, 0]
            let shrine = ShrineAdventureModeService.GetShrineBuffConfig(AdventureService.GetShrineId(row.details[0].Value(place)))
            where shrine != null
            select (row.order, shrine)],
        static (view, candle) =>
        {
            // With the player at row 9, a candle of row 12 is locked. From row 12 on it is not,
            // and it is alight only if its id is among those he owns.
            var isLocked = AdventureService.GetHighestNode() < candle.Order;
            view.SetData(candle.Shrine, !isLocked && AdventureService.GetShrineOwned().Contains(candle.Shrine.id), isLocked);
        });
}

/// <summary>What can be taken along, and how much of it there is.</summary>
public sealed class ScreenAdventureRelicInfo : ModalCommon
{
    [Field(Required = true)] public Element itemAnchor = null!;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.AdventureMode.BuyRelic, EventName.Resources.UpdateResource);
        UpdateView();
    }

    protected override void UpdateView() => itemAnchor.Fill<RelicItemView, RelicConfig>("Prefabs/relic_item", RelicAdventureService.GetAllRelicConfig(), static (view, relic) => view.SetData(relic));
}

public sealed class RelicItemView : Panel
{
    [Field(Required = true)] public Image icon = null!;
    [Field(Required = true)] public Text name = null!, description = null!, number = null!;
    [Field(Required = true)] public Button buyButton = null!;

    public void SetData(RelicConfig relic)
    {
        (icon.picture, name.text, description.text) = (relic.GetIconPath(), relic.GetLocalizeName(), relic.GetLocalize("#2A5F1E"));
        number.text = $"{AdventureService.GetRelicNumber(relic.id)}";
        buyButton.ShowPrice(AdventureService.GetRelicGemPrice(relic.id), "main=green");
        // Nothing is redrawn here after buying; the window listens for the purchase and for
        // changed resources, and fills its rows again.
        buyButton.Clicked = () => AdventureService.BuyRelic(relic.id);
    }
}

/// <summary>Shoes for the road, and what the walk so far would pay once more.</summary>
public sealed class ScreenAdventurePass : ScreenPacks
{
    [Field(Required = true)] public RewardsView rewardsView = null!;
    [Field(Required = true)] public Element again = null!;

    /// <summary>Where the panel stands alone, and where it makes room for what hangs below it.</summary>
    const float alone = 30, above = -156;

    protected override void UpdateView()
    {
        var rewards = AdventureService.GetRewardPass();
        rewardsView.InitOrUpdateView(rewards);
        again.Object.SetActive(rewards.Length > 0 && !AdventureService.IsActiveDiamond());
        // Reads what the line before has just set, so the order matters: y is -156 while the part
        // below is shown, and 30 otherwise.
        panel!.y = again.Object.ActiveSelf ? above : alone;
        base.UpdateView();
    }
}

namespace Lanternhold;

/// <summary>Offers the draws of one type: today's free one, one, and ten or more. How likely what is says a button of its own. The template is "Prefabs/draw_panel".</summary>
public sealed class Gacha1Controller : Panel
{
    /// <summary>Keys pay first, and who has too few of them sees what it costs in Glowstones.</summary>
    const string byKey = "main=green", byGem = "main=pink";

    [Field] public GachaMode gachaMode;
    [Field] public GachaType type1;
    [Field(Required = true)] public Text title = null!, words = null!, promise = null!, next = null!;
    [Field(Required = true)] public Image chest = null!;
    [Field(Required = true)] public Element answers = null!;
    [Field(Required = true)] public MoneyBarView keys = null!;
    [Field(Required = true)] public Button info = null!, today = null!, one = null!, ten = null!;

    long second;

    IGachaSystem System => GachaService.Of(gachaMode);

    /// <summary>Who has some keys, but too few for ten, opens as much as they are good for.</summary>
    int Several => System.MultipleTime == 1 && System.CountPaid(type1) is > 1 and var some ? some : 10 * System.MultipleTime;

    public override void OnCreate()
    {
        base.OnCreate();
        info.Clicked = () => UILoader.ShowModal(ModalKey.RateInfo, ShowRateProperty.Of(System, type1)).Forget();
        today.Clicked = Today;
        one.Clicked = () => Pay(1);
        ten.Clicked = () => Pay(Several);
    }

    public override void OnEnable()
    {
        base.OnEnable();
        new Listeners
        {
            { EventName.Resources.UpdateResource, CheckCondition }, { EventName.Time.ResetDailyFeature, CheckCondition },
            { EventName.Shop.GachaItem, CheckCondition }, { EventName.Shop.GachaCard, CheckCondition }, { EventName.Shop.GachaPet, CheckCondition },
        }.Begin(EventManager, WhileActive);
        CheckCondition();
    }

    /// <summary>Offers draws of something else.</summary>
    public void SetMode(GachaMode mode)
    {
        gachaMode = mode;
        CheckCondition();
    }

    public void CheckCondition()
    {
        var (kind, isGolden) = ($"{gachaMode}_{type1}".ToLowerInvariant(), type1 == GachaType.Premium);
        (title.text, words.text) = (Texts.Get("gacha", $"name_{kind}"), Texts.Get("gacha", $"words_{kind}"));
        // who has not met Pim yet has enough to look at
        promise.text = FeatureService.IsUnlockFeature(FeatureType.Shop) ? System.GetPromise(type1) : System.GetNextPromise(type1);
        (chest.picture, chest.colours) = gachaMode switch
        {
            GachaMode.Card => ("cards", isGolden ? "main=gold" : ""),
            GachaMode.Pet => (isGolden ? "egg" : "snack", isGolden ? "main=crimson" : ""),
            _ => ("chest", isGolden ? "wood=gold,trim=crimson" : ""),
        };
        ShowKeys(keys, System, type1);
        foreach (var (button, draws) in ((Button, int)[])[(one, 1), (ten, Several)]) Price(button, System, type1, draws, Many("open", draws));
        ShowToday();
    }

    /// <summary>
    /// The free draw, then those for a film, then what brings more: the next win, or another day. Whoever presses then hears the exact time.
    /// Who has not met Pim yet only reads of it: there is no button that he could not use.
    /// </summary>
    void ShowToday()
    {
        var (isFree, film, isKnown) = (System.IsNotifiCanGachaFree(type1), System.GetAds(type1), FeatureService.IsUnlockFeature(FeatureType.Shop));
        today.Object.SetActive(isKnown || isFree || film.Left > 0);
        next.Object.SetActive(!today.Object.ActiveSelf);
        next.text = IsByWinning ? WhenFree : Texts.Get("gacha", "enough");
        // nobody pays for what he can have for nothing
        one.Object.SetActive(!isFree && CanShow(System.GetPrice(type1, 1)));
        answers.Object.SetActive(today.Object.ActiveSelf || one.Object.ActiveSelf || ten.Object.ActiveSelf);
        (today.main, today.icon, today.price, today.colours) = (isFree, "", "", isFree ? "main=orange" : film.Left > 0 ? "main=blue" : "main=grey");
        if (isFree) today.text = Texts.Get("gacha", "free");
        else if (film.Left > 0) ((today.text, today.icon), today.price) = (AdsService.Price, $"{film.Left}/{film.All}");
        else today.text = film.All > 0 || IsByWinning ? WhenFree : Texts.Get("gacha", "free_tomorrow");
    }

    bool IsByWinning => GachaService.IsWon && type1 == GachaType.Normal;
    string WhenFree => IsByWinning ? Texts.Get("gacha", "by_winning", GachaService.GetName(gachaMode, type1)) : Texts.Get("gacha", "free_in", TimeUtils.ToTimeSpanString3(TimeService.TimeToTomorrow()));

    public override void OnFrame()
    {
        base.OnFrame();
        if (second == TimeService.GetCurrentTime()) return;
        second = TimeService.GetCurrentTime();
        ShowToday();
    }

    /// <summary>Those that he has; none is nothing to look at.</summary>
    public static void ShowKeys(MoneyBarView keys, IGachaSystem system, GachaType type)
    {
        var own = MoneyService.GetMoney((MoneyType)system.GetGachaKey(type, 1).id);
        keys.SetData(own);
        keys.Object.SetActive(own.number > 0);
    }

    /// <summary>
    /// Says on a button what so many draws cost now: keys if there are enough, else Glowstones, and beside it the other way; grey when both are too much.
    /// Who has not met Pim yet sees only what he can pay.
    /// </summary>
    public static void Price(Button button, IGachaSystem system, GachaType type, int draws, string text)
    {
        var price = system.GetPrice(type, draws);
        var other = price.id == (int)MoneyType.Gem ? system.GetGachaKey(type, draws) : system.GetGachaGem(type, draws);
        button.text = text;
        (button.otherwise, button.otherCoin, button.otherPrice) = (Texts.Get("common", "or"), other.ResourceKey, U.FormatAmount(other.number));
        button.ShowPrice(price, price.id == (int)MoneyType.Gem ? byGem : byKey);
        button.Object.SetActive(CanShow(price));
    }

    static bool CanShow(Resource price) => FeatureService.IsUnlockFeature(FeatureType.Shop) || MoneyService.IsEnoughMoney(price);

    /// <summary>The words for one, for ten, or for any other number.</summary>
    public static string Many(string key, int draws, string table = "gacha") => Texts.Get(table, $"{key}_{(draws is 1 or 10 ? draws : "many")}", draws);

    void Pay(int draws) => Show(System.OnGachaResource(type1, draws, System.GetPrice(type1, draws)));

    void Today()
    {
        if (System.IsNotifiCanGachaFree(type1)) Show(System.OnGachaFree(type1));
        else if (System.GetAds(type1).Left > 0) System.OnGachaAds(type1, Show);
        else UILoader.ShowNotification($"{Texts.Get("common", "can_not_claim")} {WhenFree}");
    }

    public static void Show(GachaProperty? drawn)
    {
        if (drawn != null) UILoader.ShowModal(ModalKey.Gacha, drawn).Forget();
    }
}

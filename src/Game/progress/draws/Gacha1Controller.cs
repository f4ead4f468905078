namespace Lanternhold;

/// <summary>Offers the draws of one type: one and ten, with their chances. The template is "Prefabs/draw_panel".</summary>
public sealed class Gacha1Controller : Panel
{
    [Field] public GachaMode gachaMode;
    [Field] public GachaType type1;
    [Field(Required = true)] public Text title = null!, words = null!, guaranteed = null!;
    [Field(Required = true)] public Image chest = null!;
    [Field(Required = true)] public Element rates = null!;
    [Field(Required = true)] public Button one = null!, ten = null!;
    [Field(Required = true)] public Badge badge = null!;

    Listeners? heard;

    IGachaSystem System => GachaService.Of(gachaMode);

    public override void OnCreate()
    {
        base.OnCreate();
        one.Clicked = () => Draw(GachaCountType.Gacha1);
        ten.Clicked = () => Draw(GachaCountType.Gacha10);
    }

    public override void OnEnable()
    {
        base.OnEnable();
        (heard ??= new()
        {
            { EventName.Resources.UpdateResource, CheckCondition }, { EventName.Time.ResetDailyFeature, CheckCondition },
            { EventName.Shop.GachaItem, CheckCondition }, { EventName.Shop.GachaCard, CheckCondition },
        }).Begin(EventManager);
        CheckCondition();
    }

    public override void OnDisable()
    {
        heard?.End();
        base.OnDisable();
    }

    /// <summary>Offers draws of something else.</summary>
    public void SetMode(GachaMode mode)
    {
        gachaMode = mode;
        CheckCondition();
    }

    void CheckCondition()
    {
        var (kind, isGolden) = ($"{gachaMode}_{type1}".ToLowerInvariant(), type1 == GachaType.Premium);
        (title.text, words.text) = (Texts.Get("gacha", $"name_{kind}"), Texts.Get("gacha", $"words_{kind}"));
        (chest.picture, chest.colours) = gachaMode == GachaMode.Card ? ("cards", isGolden ? "main=gold" : "") : ("chest", isGolden ? "wood=gold,trim=crimson" : "");
        Price(one, System, type1, GachaCountType.Gacha1, Texts.Get("gacha", "one"), "main=green");
        Price(ten, System, type1, GachaCountType.Gacha10, Texts.Get("gacha", "ten"), "main=green");
        badge.Count = System.CanGachaFree(type1, GachaCountType.Gacha1) ? 1 : 0;
        guaranteed.text = System.GuaranteedCount(type1) is > 0 and var certain ? string.Format(Texts.Get("gacha", "gacha_guaranteed"), certain) : "";
        rates.Fill<RateInfoView, RateInfo>("Prefabs/draw_rate", System.GetInfoList(type1), (view, line) => view.SetData(line));
    }

    /// <summary>Says on a button what a draw costs now; grey when that is too much.</summary>
    public static void Price(Button button, IGachaSystem system, GachaType type, GachaCountType count, string text, string colours)
    {
        var (isFree, price) = (system.CanGachaFree(type, count), system.GetPrice(type, count));
        (button.text, button.coin, button.price) = isFree ? (Texts.Get("gacha", "free"), "", "") : (text, price.ResourceKey, U.FormatAmount(price.number));
        button.colours = isFree ? "main=orange" : MoneyService.IsEnoughMoney(price) ? colours : "main=grey";
    }

    void Draw(GachaCountType count)
    {
        if (System.OnGacha(type1, count) is { } rewards) UILoader.ShowModal(ModalKey.Gacha, new GachaProperty(rewards, gachaMode, type1)).Forget();
    }
}

/// <summary>A rarity and how likely it is.</summary>
public sealed class RateInfoView : Group
{
    [Field(Required = true)] public Panel tag = null!;
    [Field(Required = true)] public Text rarity = null!, rate = null!;

    public void SetData(RateInfo line) => (tag.colours, rarity.text, rate.text) = (IconView.FrameColours((int)line.rarity), Name(line.rarity), Percent(line));

    public static string Name(Rarity rarity) => Texts.Get("rarity", $"rarity_{(int)rarity}");
    public static string Percent(RateInfo line) => line.rate.ToString("0.##", global::System.Globalization.CultureInfo.InvariantCulture) + "\u00A0%";
}

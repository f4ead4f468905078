namespace Lanternhold;

/// <summary>A part of all draws, in percent, that brings things of a rarity. Where only one thing can come, it has its name.</summary>
public readonly record struct RateInfo(Rarity rarity, float rate, string only = "");

/// <summary>Chances to look through, level by level where there are levels. The texts of the lines are "item_rate_info_0" and so on, for the key "item".</summary>
public sealed record ShowRateProperty(string key, Func<int, List<RateInfo>> getRates, int currentLevel = 0, int levelMin = 0, int levelMax = 0) : IModalProperty
{
    /// <summary>What holds for the next draw alone.</summary>
    public List<RateInfo> Next { get; init; } = [];

    /// <summary>How soon something good is certain; nothing where it never is.</summary>
    public string Certain { get; init; } = "";

    public static ShowRateProperty Of(IGachaSystem system, GachaType type)
    {
        var levels = system.Levels;
        return new(system.type.ToString().ToLowerInvariant(), level => system.GetLevelRateInfoList(type, level), system.Luck.Level, levels?.GetLevelMin() ?? 0, levels?.GetLevelMax() ?? 0)
        {
            Next = system.IsNextSpecial(type) ? system.GetInfoList(type) : [],
            Certain = system.GetPromise(type),
        };
    }
}

/// <summary>How likely each rarity is, now and at other levels.</summary>
public sealed class ScreenShowRateInfo : ModalGeneric<ShowRateProperty>
{
    const float around = 170;

    [Field(Required = true)] public Element special = null!, next = null!, lines = null!, stepper = null!, all = null!;
    [Field(Required = true)] public Text titleLevelRate = null!, certain = null!;
    [Field(Required = true)] public Button btnLeft = null!, btnRight = null!;

    int level;

    protected override void OnPrepareSet() => (btnLeft.Clicked, btnRight.Clicked) = (() => Show(level - 1), () => Show(level + 1));

    protected override void OnPropertySet()
    {
        special.Object.SetActive(Property.Next.Count > 0);
        Fill(next, Property.Next);
        certain.text = Property.Certain;
        certain.Object.SetActive(Property.Certain != "");
        Show(Property.currentLevel);
    }

    void Fill(Element place, List<RateInfo> rates) => place.Fill<RateInfoView, RateInfo>("Prefabs/rate_info_view", rates, (view, line) => view.SetData(line, Property.key));

    void Show(int other)
    {
        level = Math.Clamp(other, Property.levelMin, Property.levelMax);
        stepper.Object.SetActive(Property.levelMin < Property.levelMax);
        btnLeft.Object.SetActive(level > Property.levelMin);
        btnRight.Object.SetActive(level < Property.levelMax);
        titleLevelRate.text = Texts.Get("gacha", level == Property.currentLevel ? "level_now" : "level", level);
        Fill(lines, Property.getRates(level));
        panel!.height = all.Inside.Height + around;
    }
}

/// <summary>A rarity and how likely it is. The template is "Prefabs/rate_info_view".</summary>
public sealed class RateInfoView : Group
{
    [Field(Required = true)] public Panel tag = null!;
    [Field(Required = true)] public Text rarity = null!, rate = null!;

    /// <summary>The key names the things, too: "Rare cards".</summary>
    public void SetData(RateInfo line, string key)
    {
        tag.colours = IconView.FrameColours((int)line.rarity);
        (rarity.text, rate.text) = (line.only != "" ? line.only : Texts.Get("rarity", $"{key}_rate_info_{(int)line.rarity}"), line.only != "" ? Texts.Get("gacha", "comes_first") : Percent(line));
    }

    public static string Name(Rarity rarity) => Texts.Get("rarity", $"rarity_{(int)rarity}");
    public static string Percent(RateInfo line) => U.FormatPercent(line.rate / 100, "0.##");
}

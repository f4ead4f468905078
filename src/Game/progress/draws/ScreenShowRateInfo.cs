using System.Globalization;

namespace Lanternhold;

/// <summary>A part of all draws, in percent, that brings things of a rarity.</summary>
public readonly record struct RateInfo(Rarity rarity, float rate);

/// <summary>Chances to look through, level by level where there are levels. The texts of the lines are "item_rate_info_0" and so on, for the key "item".</summary>
public sealed record ShowRateProperty(string key, Func<int, List<RateInfo>> getRates, int currentLevel = 0, int levelMin = 0, int levelMax = 0) : IModalProperty
{
    public static ShowRateProperty Of(IGachaSystem system, GachaType type)
    {
        var (levels, now, key) = (system.Levels, system.Luck.Level, system.type.ToString().ToLowerInvariant());
        return levels == null ? new(key, _ => system.GetInfoList(type)) : new(key, level => system.GetInfoList(type, level), now, levels.GetLevelMin(), levels.GetLevelMax());
    }
}

/// <summary>How likely each rarity is, now and at other levels.</summary>
public sealed class ScreenShowRateInfo : ModalGeneric<ShowRateProperty>
{
    [Field(Required = true)] public Element lines = null!, stepper = null!;
    [Field(Required = true)] public Text titleLevelRate = null!;
    [Field(Required = true)] public Button btnLeft = null!, btnRight = null!;

    int level;

    protected override void OnPrepareSet() => (btnLeft.Clicked, btnRight.Clicked) = (() => Show(level - 1), () => Show(level + 1));

    protected override void OnPropertySet() => Show(Property.currentLevel);

    void Show(int other)
    {
        level = Math.Clamp(other, Property.levelMin, Property.levelMax);
        stepper.Object.SetActive(Property.levelMin < Property.levelMax);
        btnLeft.Object.SetActive(level > Property.levelMin);
        btnRight.Object.SetActive(level < Property.levelMax);
        titleLevelRate.text = string.Format(Texts.Get("gacha", level == Property.currentLevel ? "level_now" : "level"), level);
        lines.Fill<RateInfoView, RateInfo>("Prefabs/rate_info_view", Property.getRates(level), (view, line) => view.SetData(line, Property.key));
    }
}

/// <summary>A rarity and how likely it is. The templates are "Prefabs/draw_rate" and "Prefabs/rate_info_view".</summary>
public sealed class RateInfoView : Group
{
    [Field(Required = true)] public Panel tag = null!;
    [Field(Required = true)] public Text rarity = null!, rate = null!;

    /// <summary>With a key it names the things, too: "Rare cards".</summary>
    public void SetData(RateInfo line, string key = "")
    {
        tag.colours = IconView.FrameColours((int)line.rarity);
        (rarity.text, rate.text) = (key == "" ? Name(line.rarity) : Texts.Get("rarity", $"{key}_rate_info_{(int)line.rarity}"), Percent(line));
    }

    public static string Name(Rarity rarity) => Texts.Get("rarity", $"rarity_{(int)rarity}");
    public static string Percent(RateInfo line) => line.rate.ToString("0.##", CultureInfo.InvariantCulture) + "\u00A0%";
}

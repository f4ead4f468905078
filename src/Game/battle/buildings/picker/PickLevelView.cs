using System.Globalization;

namespace Lanternhold;

/// <summary>A level in the strip above the forms: reached ones are ticked, the one in question stands out, those ahead are locked.</summary>
public sealed class PickLevelView : Panel
{
    [Field(Required = true)] public Text levelTxt = null!, healthTxt = null!, figureTxt = null!;
    [Field(Required = true)] public Image badge = null!, figureImg = null!, reached = null!, ahead = null!;

    public void SetData(BuildingLevel level)
    {
        levelTxt.text = level.Level.ToString(CultureInfo.InvariantCulture);
        healthTxt.text = Strength(level.Health);
        (figureImg.picture, figureTxt.text) = (level.Picture, level.Figure == 0 ? "" : level.IsStrength ? Strength(level.Figure) + BuildingGain.PerSecond : $"{BuildingStatViewService.Whole(level.Figure)}");
        figureImg.Object.SetActive(level.Figure != 0);
        reached.Object.SetActive(level.Step < 0);
        ahead.Object.SetActive(level.Step > 0);
        badge.colours = level.Step < 0 ? "main=green" : level.Step == 0 ? "main=orange" : "main=dark";
    }

    /// <summary>In short: there is little room.</summary>
    static string Strength(float value) => U.FormatAmount(BuildingStatViewService.Whole(value * 10));
}

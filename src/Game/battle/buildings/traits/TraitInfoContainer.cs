using System.Globalization;

namespace Lanternhold;

/// <summary>One form of a building's level, as the player is shown it; a picked trait is saved whole.</summary>
public sealed class TraitInfoContainer
{
    public StraitInfo traitInfo = new();
    public bool hasTrait;
    public string nameLocalize = "", desLocalize = "", iconPath = "";

    public TraitInfoContainer() { }

    public TraitInfoContainer(StraitInfo form, int buildingId, int level)
    {
        (traitInfo, hasTrait) = (form, form.strait != Trait.None);
        nameLocalize = hasTrait ? Texts.Get("trait", $"trait_name_{(int)form.strait}") : Texts.Get("building", $"building_name_{buildingId}");
        desLocalize = hasTrait ? Describe(form) : Texts.Get("building", $"building_des_{buildingId}");
        iconPath = hasTrait ? "Graphics/IconTrait/" + form.iconPath : $"{BuildingService.GetIconBuildingPath()}{buildingId}_{level - 1}";
    }

    /// <summary>The values that a row marks stand in its text, parts of a whole as percents.</summary>
    static string Describe(StraitInfo form)
    {
        object[] values = [.. form.statList.Where(row => row.isLocalize)
            .Select(static row => row.type == "strength" ? U.FormatStrength(row.statValue) : (row.type == "%" ? MathF.Round(row.statValue * 100) : row.statValue).ToString("0.##", CultureInfo.CurrentCulture))];
        var text = Texts.Get("trait", $"trait_des_{(int)form.strait}");
        try { return string.Format(text, values); }
        catch (FormatException) { Log.Warn($"trait_des_{(int)form.strait} names more values than its row has"); return text; }
    }
}

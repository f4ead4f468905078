namespace Lanternhold;

/// <summary>The silver that a building will pay, above its roof, as long as there is another morning; red when it fell in the last night and has paid nothing.</summary>
public sealed class IncomeView : Component
{
    /// <summary>What raises incomes may come one by one; only the last sum is shown.</summary>
    const float settles = .1f;

    /// <summary>How near a tap means it.</summary>
    const float reach = .7f;

    static readonly Tint pays = Tint.White, isRuined = Tint.Parse("#FF8A7A");
    BuildingDataContainer? building;
    double showAt = double.PositiveInfinity;
    float lastStat = -1;

    [Field(Required = true)] public WordsView numberTxt = null!;
    [Field(Required = true)] public SceneObject transContent = null!;

    public void SetData(BuildingDataContainer building)
    {
        this.building = building;
        showAt = Time.UnscaledNow + settles;
    }

    public void Hide()
    {
        showAt = double.PositiveInfinity;
        transContent.SetActive(false);
    }

    /// <summary>By day only: at night whoever presses there means the ground.</summary>
    public bool IsAt(Vector2 press) => !LastingBonuses.IsNight && transContent.ActiveInHierarchy && Vector2.Distance(press, transContent.Position) < reach;

    /// <summary>Tells what the sum is made of.</summary>
    public void OnClick()
    {
        if (building == null) return;
        var parts = new System.Text.StringBuilder("+").Append(Number(BuildingService.GetBaseStatWithType(BuildingSetService.CurrentSet(), building.UniqueId, EnumBase.BuildingStatTypeInCsv.Income)));
        foreach (var part in IncomeService.GetIncomeSourceContainer(building.Unit))
            parts.Append('\n').Append(part.source?.GetLocalizeName()).Append(part.type == IncomeSourceContainer.Flat ? " +" : " x")
                .Append(Number(part.type == IncomeSourceContainer.Flat ? part.value : part.value + 1));
        if (building.buildingData.isDie) parts.Append('\n').Append(Texts.Get("gameplay", "income_ruined"));
        TooltipView.Show(transContent.Position, $"{Texts.Get("building", $"building_name_{building.UnitId}")} +{Number(lastStat)}", parts.ToString(), seconds: 3);
    }

    static string Number(float value) => value.ToString("0.##", System.Globalization.CultureInfo.CurrentCulture);

    public override void OnFrame()
    {
        if (Time.UnscaledNow < showAt || building == null) return;
        showAt = double.PositiveInfinity;
        var income = IncomeService.GetLastIncomeDisplay(building.Unit);
        if (income != lastStat) numberTxt.text = "+" + Number(lastStat = income);
        numberTxt.tint = building.buildingData.isDie ? isRuined : pays;
        transContent.SetActive(income > 0 && !ModeService.IsMaxWave());
    }
}

namespace Lanternhold;

/// <summary>The silver that a building will pay, above its roof; red when it lies in ruins and pays nothing.</summary>
public sealed class IncomeView : Component
{
    /// <summary>What raises incomes may come one by one; only the last sum is shown.</summary>
    const float settles = .1f;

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

    public override void OnFrame()
    {
        if (Time.UnscaledNow < showAt || building == null) return;
        showAt = double.PositiveInfinity;
        var income = IncomeService.GetLastIncomeDisplay(building.Unit);
        if (income != lastStat) numberTxt.text = "+" + (lastStat = income).ToString("0.##", System.Globalization.CultureInfo.InvariantCulture);
        numberTxt.tint = building.buildingData.isDie ? isRuined : pays;
        transContent.SetActive(income > 0);
    }
}

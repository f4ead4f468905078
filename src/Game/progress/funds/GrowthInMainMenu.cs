namespace Lanternhold;

/// <summary>
/// On the door to a fund: how far the player is on the way to its next gift, and the number of that. A template can name the fund:
/// <c>&lt;GrowthInMainMenu name="halloween"&gt;&lt;Text id="mileStoneTxt" /&gt;&lt;/GrowthInMainMenu&gt;</c>
/// </summary>
public sealed class GrowthInMainMenu : Bar
{
    [Field(Required = true)] public Text mileStoneTxt = null!;
    [Field] public string name = "";

    GrowthFund? fund;

    public override void OnCreate()
    {
        base.OnCreate();
        if (name != "") SetData(GrowthFunds.All.First(one => one.Name == name));
    }

    public void SetData(GrowthFund shown)
    {
        fund = shown;
        new Listeners { { EventName.Resources.UpdateResource, UpdateView }, { EventName.Funds.ClaimAllGrowth, UpdateView } }.Begin(EventManager, WhileAlive);
        UpdateView();
    }

    void UpdateView()
    {
        if (fund!.GetCurrentGrowthFundConfig(out var isMax) is not { } next) return;
        var points = fund.GetProgress();
        value = (float)points / Math.Max(1, next.mileStone);
        mileStoneTxt.text = $"{next.id}";
        text = isMax ? Texts.Get("common", "max") : points < next.mileStone ? $"{U.FormatAmount(points)}/{U.FormatAmount(next.mileStone)}" : Texts.Get("common", "claim");
        colours = !isMax && points >= next.mileStone ? "main=gold" : "main=green";
    }
}

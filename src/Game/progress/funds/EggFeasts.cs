namespace Lanternhold;

/// <summary>The fund of an egg feast has a door at home while the feast is on.</summary>
abstract class EggFeast : Feature
{
    protected EggFeast(string window, string name)
    {
        var fund = (EventFund)GrowthFunds.All.First(fund => fund.Name == name);
        (Window, News) = (window, fund.CountNews);
        Door = new(HomeSide.Left, $"Graphics/IconFund/{name}", "shop", $"fund_{name}")
        {
            IsThere = () => EventService.IsRunning(fund.Feast),
            Furnish = door => Assets.Load<Template>("Prefabs/growth_in_main_menu")!.Create<GrowthInMainMenu>(door.Object).SetData(fund),
        };
    }
}

sealed class EasterEggFeast() : EggFeast(ModalKey.EasterEggGrowthFund, "easter_egg");
sealed class EasterEggReskinFeast() : EggFeast(ModalKey.EasterEggReskinGrowthFund, "easter_egg_reskin");

/// <summary>On the door to a fund: how far the player is on the way to its next gift, and the number of that.</summary>
public sealed class GrowthInMainMenu : Bar
{
    [Field(Required = true)] public Text mileStoneTxt = null!;

    GrowthFund? fund;
    Listeners? heard;

    public void SetData(GrowthFund shown)
    {
        fund = shown;
        (heard = new() { { EventName.Resources.UpdateResource, UpdateView }, { EventName.Funds.ClaimAllGrowth, UpdateView } }).Begin(EventManager);
        UpdateView();
    }

    public override void OnDestroy()
    {
        heard?.End();
        base.OnDestroy();
    }

    void UpdateView()
    {
        if (fund!.GetCurrentGrowthFundConfig(out var isMax) is not { } next) return;
        var points = fund.GetProgress();
        value = (float)points / Math.Max(1, next.mileStone);
        mileStoneTxt.text = $"{next.id}";
        text = isMax ? Texts.Get("common", "max") : points < next.mileStone ? $"{points}/{next.mileStone}" : Texts.Get("common", "claim");
        colours = !isMax && points >= next.mileStone ? "main=gold" : "main=green";
    }
}

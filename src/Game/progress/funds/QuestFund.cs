namespace Lanternhold;

/// <summary>The fund that errands fill. It begins anew every thirty days. Its second row comes with room for one more card.</summary>
public sealed class QuestFund() : PointFund("quest", MoneyType.QuestGrowthFundPoint, "Collection/shop/shop_growth_fund_quest", "Collection/shop/shop_growth_purchase_quest", Player.Get<PlayerQuestGrowthFund>)
{
    const int days = 30;

    static PlayerQuestGrowthFund Cycle => Player.Get<PlayerQuestGrowthFund>();

    public override bool IsThere => base.IsThere && FinishTime > 0 && FeatureService.IsUnlockFeature(FeatureType.Shop);
    public override long FinishTime => Math.Max(0, Cycle.finishTime);

    /// <summary>Begins thirty days, today being the first of them, if funds are open and none are running.</summary>
    public void StartTime()
    {
        if (!TimeService.IsKnown || !FeatureService.IsUnlockFeature(FeatureType.Shop)) return;
        var end = TimeUtils.NextMidNightTimeStamp(TimeService.GetCurrentTime()) + (days - 1) * TimeUtils.Day;
        // those that end later began while the machine's clock was ahead
        if (FinishTime > 0 && FinishTime <= end) return;
        Player.Change<PlayerQuestGrowthFund>().finishTime = end;
    }

    protected override void OnPurchased()
    {
        base.OnPurchased();
        MoneyService.AddOne(MoneyType.PremiumCardSlot, 1);
    }

    /// <summary>A new day: after the last one of a cycle the player finds at home what he had left lying, and all begins anew.</summary>
    internal void ResetTime()
    {
        if (FinishTime == 0 || !TimeService.IsKnown || TimeService.GetCurrentTime() < FinishTime) return;
        MoneyService.AddDailyReward(Take());
        MoneyService.SetOne(Points, 0);
        MoneyService.SetOne(MoneyType.PremiumCardSlot, 0);
        Cycle.Reset();
    }
}

[Kept(DataPlayerType.PlayerQuestGrowthFund)]
public sealed class PlayerQuestGrowthFund : PlayerFund
{
    /// <summary>The last second of the running cycle.</summary>
    [Key("4")] public long finishTime = GameConstant.NULL_NUMBER;

    public override void OnNewDay() => GrowthFunds.Quest.ResetTime();

    public override void Reset()
    {
        finishTime = GameConstant.NULL_NUMBER;
        base.Reset();
    }
}

/// <summary>Among the errands: how far they have filled their fund, and the way there. The template is "Prefabs/errand_fund".</summary>
public sealed class QuestFundDoor : Button
{
    [Field(Required = true)] public Bar progress = null!;
    [Field(Required = true)] public Badge badge = null!;

    public override void OnCreate()
    {
        base.OnCreate();
        new Listeners { { EventName.Resources.UpdateResource, UpdateView }, { EventName.Funds.ClaimAllGrowth, UpdateView }, { EventName.Funds.PurchaseGrowthPack, UpdateView }, { EventName.Ui.CheckHomeNoti, UpdateView } }.Begin(EventManager, WhileAlive);
        UpdateView();
    }

    void UpdateView()
    {
        var fund = GrowthFunds.Quest;
        // one that ended last night begins anew
        fund.StartTime();
        Object.SetActive(fund.IsThere);
        if (!fund.IsThere) return;
        var (points, next) = (fund.GetProgress(), Array.Find(fund.Growths, growth => !fund.IsReached(growth)));
        (progress.value, progress.text) = next == null ? (1, Texts.Get("common", "max")) : ((float)points / next.mileStone, $"{U.FormatAmount(points)}/{U.FormatAmount(next.mileStone)}");
        badge.Count = fund.CountNews();
    }
}

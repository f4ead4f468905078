using static Lanternhold.EventName.GamePlay;
using static Lanternhold.StoryType;

namespace Lanternhold;

sealed class Story1() : StoryBase(StoryType.SilverNow) { protected override void OnPick() => Pay(config.aStat, Place); }

sealed class Story2() : StoryBase(SilverEveryDay)
{
    public override float NextMorning => config.aStat;
    protected override void OnStartDay() => Pay(config.aStat, Keep);
}

/// <summary>The next night that is won pays more.</summary>
sealed class Story3() : StoryBase(MultiplierSilverEnemy)
{
    float silver;

    static float Price => ModeService.GetSpawnDataByWave()?.silverDropMax ?? 0;
    float More(float silver) => silver * Math.Max(0, config.aStat - 1);

    public override float NextMorning => Saved.count == 0 ? More(Price) : 0;
    protected override void OnStartNight() => silver = Price;
    protected override void OnFinishNight() { if (Saved.count++ == 0) Pay(More(silver), Keep); }
}

/// <summary>Tomorrow some buildings pay more; what they are worth says so already.</summary>
abstract class RichMorning(StoryType type, UnitTag kind, Event<float> paid, params IncomeType[] incomes) : StoryBase(type)
{
    public override bool IsOfUse => Standing(building => building.Is(kind)).Count > 0;

    readonly IncomeSourceContainer factor = new() { type = IncomeSourceContainer.Multiplier };

    protected override void OnInit()
    {
        if (Saved.count > 0) return;
        (factor.source, factor.value) = (this, config.aStat);
        foreach (var income in incomes) IncomeService.Add(income, factor);
        Hear(paid, income => { if (Saved.count == 0) EconomyInGameService.AddCoin(income * Math.Max(0, config.aStat - 1)); });
    }

    protected override void OnStartDay()
    {
        if (Saved.count++ == 0) OnRemove();
    }

    protected override void OnRemove() { foreach (var income in incomes) IncomeService.Remove(income, factor); }
}

sealed class Story5() : RichMorning(DoubleSilverHouse, UnitTag.House, Building.TotalHouseBuildIncome, IncomeType.House);
sealed class Story6() : RichMorning(DoubleSilverFarm, UnitTag.Farm, Building.TotalFarmBuildIncome, IncomeType.Farm, IncomeType.WindMild);

/// <summary>Silver now, and for some nights none for winning.</summary>
abstract class SoldNights(StoryType type) : StoryBase(type)
{
    protected override int Counted => 1;

    protected override void OnPick() => Pay(config.aStat, Place);

    protected override void OnInit()
    {
        if (Saved.count < config.bStat) EconomyInGameService.CanClaimSilverWaveBonus = false;
    }

    protected override void OnFinishNight() => Saved.count++;

    protected override void OnStartDay()
    {
        // others may have taken it away since
        if (Saved.count == config.bStat) EconomyInGameService.CanClaimSilverWaveBonus = true;
    }
}

sealed class Story19() : SoldNights(StoryType.Story19);

sealed class Story20() : SoldNights(StoryType.Story20)
{
    public override float NextMorning => config.aStat;

    protected override void OnFinishNight()
    {
        base.OnFinishNight();
        Pay(config.aStat, Keep);
    }
}

using static Lanternhold.EventName.GamePlay;

namespace Lanternhold;

[Card(50015, CardTarget.Buildings), Card(50138, CardTarget.Buildings)]
sealed class SilverToBegin(int silver) : CardBase { protected override void OnPick() => Pay(silver, Hero); }

[Card(50140, CardTarget.Buildings)]
sealed class NightShiftPay(int silver) : CardBase
{
    public override float NextMorning => silver;
    protected override void OnFinishNight() => Pay(silver, Hero);
}

/// <summary>Something extra for so much rent. What is too little for it counts the next time.</summary>
abstract class Dues(Event<float> rent, Func<BuildingDataContainer, bool> pays, int silver, int share) : CardBase
{
    float Paid { get => ResumeCampaignService.Counted.GetValueOrDefault(Id); set => ResumeCampaignService.Counted[Id] = value; }

    public override float NextMorning => silver * (int)((Paid + Standing(building => pays(building) && !building.buildingData.isDie).Sum(static building => (int)building.GetStat(RPGStatType.Income))) / share);

    protected override void OnInit() => Hear(rent, income =>
    {
        Paid += (int)income;
        var shares = (int)(Paid / share);
        Paid -= shares * share;
        Pay(silver * shares, Hero);
    });
}

[Card(50010, CardTarget.Buildings)] sealed class HouseDues(int silver, int share) : Dues(Building.TotalHouseBuildIncome, static house => house.Is(UnitTag.House), silver, share);
[Card(50011, CardTarget.Buildings)] sealed class HarvestSupper(int silver, int share) : Dues(Building.TotalFarmBuildIncome, static field => field.Is(UnitTag.Farm) || field.Is(UnitTag.Windmill), silver, share);

/// <summary>Buildings bring more. The signs above them say so, too.</summary>
abstract class Rent(int more, params IncomeType[] incomes) : CardBase
{
    readonly IncomeSourceContainer shown = new() { value = more, type = IncomeSourceContainer.Flat };

    protected bool Pays(UnitBattleInterface unit) => incomes.Contains(IncomeType.House) ? unit.Is(UnitTag.House) : unit.Is(UnitTag.Farm) || unit.Is(UnitTag.Windmill);

    protected override void OnInit()
    {
        LastingBonuses.Add(this, Pays, RPGStatType.Income, new(RPGStatModType.BaseAdd, more));
        shown.source = this;
        foreach (var income in incomes) IncomeService.Add(income, shown);
    }

    protected override void OnRemove() { foreach (var income in incomes) IncomeService.Remove(income, shown); }
}

/// <summary>And they cost more.</summary>
abstract class DearRent(int more, int dearer, params IncomeType[] incomes) : Rent(more, incomes)
{
    protected override void OnInit()
    {
        base.OnInit();
        LastingBonuses.Add(this, Pays, RPGStatType.BuildingCost, new(RPGStatModType.BaseAdd, dearer));
    }
}

[Card(50021, CardTarget.Buildings)] sealed class FineNeighbours(int more, int dearer) : DearRent(more, dearer, IncomeType.House);
[Card(50022, CardTarget.Buildings)] sealed class BerryRows(int more, int dearer) : DearRent(more, dearer, IncomeType.Farm, IncomeType.WindMild);

[Card(50039, CardTarget.Buildings)]
sealed class KeepersVineyard(int more, int silver) : Rent(more, IncomeType.Farm, IncomeType.WindMild)
{
    public override float NextMorning => silver;
    protected override void OnPick() => Pay(silver, Hero);
    protected override void OnFinishNight() => Pay(silver, Hero);
}

/// <summary>For troops that fell in the night.</summary>
[Card(50028, CardTarget.Troops)]
sealed class BraveRefund(int silver, int troops, int most) : CardBase
{
    int fallen;

    protected override void OnInit() => Hear(TroopsDie, () => fallen++);
    protected override void OnStartNight() => fallen = 0;
    protected override void OnFinishNight() => Pay(Math.Min(most, silver * (fallen / troops)), Hero);
}

/// <summary>The keep is stronger by night, and pays for each of its levels in the morning.</summary>
[Card(50030, CardTarget.Keep)]
sealed class WindowTax(float attack, float range) : CardBase
{
    protected override void OnInit()
    {
        LastingBonuses.Add(this, unit => LastingBonuses.IsNight && IsMeant(unit), RPGStatType.Attack, new(RPGStatModType.BasePercent, attack));
        LastingBonuses.Add(this, unit => LastingBonuses.IsNight && IsMeant(unit), RPGStatType.AttackRange, new(RPGStatModType.BasePercent, range));
    }

    public override float NextMorning => BattleManager.mainBuilding?.Level ?? 0;
    protected override void OnFinishNight() { if (BattleManager.mainBuilding is { } keep) Pay(keep.Level, keep); }
}

/// <summary>All that the first nights bring comes twice, the rent of the morning after them too.</summary>
[Card(50031, CardTarget.Buildings)]
sealed class SecondHelping(int nights) : CardBase
{
    int night = int.MaxValue;

    public override float NextMorning => ModeService.CurrentWave < nights ? EconomyInGameService.NextPrice + IncomeService.NextMorning() : 0;

    protected override void OnInit()
    {
        Hear(Building.TotalHouseBuildIncome, Again);
        Hear(Building.TotalFarmBuildIncome, Again);
        // the event itself tells how many coins are seen, with all that changes silver
        Hear(AddCoinWinWave, () => Again(EconomyInGameService.NextPrice));
    }

    void Again(float silver) { if (night < nights) EconomyInGameService.AddCoin(silver); }

    protected override void OnStartNight() => night = ModeService.CurrentWave;
}

/// <summary>Gold, with the rewards of the victory.</summary>
[Card(50063, CardTarget.Buildings), Card(50139, CardTarget.Buildings)]
sealed class TipJar(int gold) : CardBase
{
    readonly Reward reward = new(MoneyType.Gold, gold);

    protected override void OnInit() => ModeService.AddBonusRewardFromCard(reward);
    protected override void OnRemove() => ModeService.RemoveBonusRewardFromCard(reward);
}

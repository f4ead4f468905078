/*
 * Changes what buildings cost and makes towers stronger, through bonuses that carry a condition.
 * Price adds one fixed change to the cost of each building that passes IsCheap, and its subclasses
 * differ only in that test, where level 0 is a building that does not stand yet. TowerGossip
 * counts the built towers and gives all of them a bonus that grows with their number.
 */
namespace Lanternhold;

/// <summary>Some building costs less, or more.</summary>
abstract class Price(int change) : CardBase
{
    protected abstract bool IsCheap(BuildingDataContainer building);

    protected override void OnInit() =>
        LastingBonuses.Add(this, unit => unit is BuildingDataContainer building && IsCheap(building), RPGStatType.BuildingCost, new(RPGStatModType.BaseAdd, change));

    /// <summary>Neither the keep nor what only brings silver.</summary>
    protected static bool IsForDefence(BuildingDataContainer building) => building.Is(UnitTag.Tower) || building.Is(UnitTag.Wall) || Whom.IsHall(building);
}

/// <summary>Until it is built.</summary>
[Card(50016, CardTarget.Barracks), Card(50017, CardTarget.Loft)]
sealed class Discount(int change) : Price(change) { protected override bool IsCheap(BuildingDataContainer building) => building.Level == 0 && IsMeant(building); }

/// <summary>What stands grows for less.</summary>
[Card(50023, CardTarget.Buildings)]
sealed class BorrowedPlanks(int change) : Price(change)
{
    /// <summary>
    /// Farms are named here because IsForDefence leaves them out.
    /// </summary>
    protected override bool IsCheap(BuildingDataContainer building) => building.Level > 0 && (IsForDefence(building) || building.Is(UnitTag.Farm));
}

[Card(50032, CardTarget.Buildings)]
sealed class EarlyBirds(int change, int days) : Price(change)
{
    /// <summary>
    /// With days at 3 this holds while the current wave is below 3 and ends at wave 3.
    /// </summary>
    protected override bool IsCheap(BuildingDataContainer building) => building.Level == 0 && IsForDefence(building) && ModeService.CurrentWave < days;
}

/// <summary>Each tower that was built makes all of them better.</summary>
[Card(50038, CardTarget.Towers)]
sealed class TowerGossip(float range, float attack, float sooner) : CardBase
{
    protected override void OnInit()
    {
        Add(RPGStatType.AttackRange, RPGStatModType.BasePercent, range);
        Add(RPGStatType.Attack, RPGStatModType.BasePercent, attack);
        Add(RPGStatType.ReductionAttackCooldown, RPGStatModType.BaseAdd, sooner);
    }

    /// <summary>
    /// IsBuilt decides both who gets the bonus and who is counted: with each at 0.02 and 4 built
    /// towers, all four get 0.08. The amount is a function because that number changes during the
    /// battle.
    /// </summary>
    void Add(RPGStatType stat, RPGStatModType kind, float each) =>
        LastingBonuses.Add(this, IsBuilt, stat, kind, _ => each * BuildingService.buildingDict.Values.Count(IsBuilt), EventName.GamePlay.Building.IsBuildSuccess);

    bool IsBuilt(UnitBattleInterface unit) => unit is BuildingDataContainer { IsBuilt: true } && IsMeant(unit);
}

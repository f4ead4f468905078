/*
 * Makes the enemies fewer or weaker. ClosedForRepairs shifts a number that it shares with others
 * for as long as the card is there, while WeakKinds registers a bonus for enemies whose unit id
 * passes a test, and its subclasses supply the stat and the test.
 */
namespace Lanternhold;

/// <summary>Fewer of them come.</summary>
[Card(50034, CardTarget.Enemies)]
sealed class ClosedForRepairs(float fewer) : CardBase
{
    protected override void OnInit() => CharacterService.PercentReduceEnemySpawn += fewer;
    /// <summary>
    /// Takes off exactly what OnInit added; a remainder would outlast the card.
    /// </summary>
    protected override void OnRemove() => CharacterService.PercentReduceEnemySpawn -= fewer;
}

/// <summary>Some kinds of them are weaker.</summary>
abstract class WeakKinds(RPGStatType stat, float less, Func<int, bool> isWeak) : CardBase
{
    protected override void OnInit() => LastingBonuses.Add(this, unit => unit is EnemyDataContainer && isWeak(unit.UnitId), stat, new(RPGStatModType.BasePercent, less));
}

[Card(50144, CardTarget.Enemies)] sealed class WetWings(float less) : WeakKinds(RPGStatType.MoveSpeed, less, static id => id is >= 13000 and < 13100);
/// <summary>
/// 12002 is left out here because CrackedPots covers it, through Attack instead of RangeDamage.
/// </summary>
[Card(50145, CardTarget.Enemies)] sealed class LooseStrings(float less) : WeakKinds(RPGStatType.RangeDamage, less, static id => id is >= 12000 and < 12100 and not 12002);
[Card(50146, CardTarget.Enemies)] sealed class CrackedPots(float less) : WeakKinds(RPGStatType.Attack, less, static id => id is 12002 or 11007 or 14001);
[Card(50147, CardTarget.Enemies)] sealed class BadKnees(float less) : WeakKinds(RPGStatType.Health, less, static id => id is >= 17000 and < 17100);

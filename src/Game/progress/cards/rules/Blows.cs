/*
 * Changes the final damage of blows and what a boss does to the hero. Blows keeps one set of
 * listeners for each unit that it has joined: those meant at nightfall, and troops that spawn
 * later that night. The death of a troop, the end of the night or the removal of the card ends
 * them. HardBlows and SoftBlows only say how a blow changes, while GiantManners and ThickSkin
 * listen from OnInit without asking for the time of day.
 */
namespace Lanternhold;

/// <summary>Each night it changes the blows that some of ours deal or take.</summary>
abstract class Blows : CardBase
{
    readonly Dictionary<UnitBattleInterface, Listeners> heard = [];

    protected abstract void Change(TakeDamageBaseDelivery blow, UnitBattleInterface ours);

    protected override void OnInit()
    {
        Hear(EventName.GamePlay.TroopsSpawn, troop => { if (BattleManager.IsNight) Join(troop); });
        Hear(EventName.GamePlay.TroopsDie, troop => { if (heard.Remove(troop, out var own)) own.End(); });
    }

    protected override void OnStartNight() { foreach (var unit in LastingBonuses.Everybody) Join(unit); }
    protected override void OnFinishNight() => OnRemove();

    protected override void OnRemove()
    {
        foreach (var own in heard.Values) own.End();
        heard.Clear();
    }

    void Join(UnitBattleInterface unit)
    {
        // A second set of listeners on the same unit would change each blow twice, and the first
        // set could no longer be ended.
        if (!IsMeant(unit) || heard.ContainsKey(unit)) return;
        (heard[unit] = new() { { UnitEventName.CalculateSuccessFinalDamage, blow => Change(blow, unit) } }).Begin(unit.Observer);
    }
}

[Card(50151, CardTarget.Hero), Card(50154, CardTarget.Range), Card(50157, CardTarget.Towers)]
sealed class HardBlows(float more) : Blows
{
    /// <summary>
    /// With more at 0.2, a blow of 50 that the unit deals becomes 60.
    /// </summary>
    protected override void Change(TakeDamageBaseDelivery blow, UnitBattleInterface ours) { if (blow.GetAttacker() == ours) blow.finalDamage *= 1 + more; }
}

[Card(50152, CardTarget.Hero), Card(50155, CardTarget.Melee), Card(50156, CardTarget.Keep), Card(50158, CardTarget.Towers)]
sealed class SoftBlows(float less) : Blows
{
    /// <summary>
    /// With less at 0.2, a blow of 50 that the unit takes becomes 40.
    /// </summary>
    protected override void Change(TakeDamageBaseDelivery blow, UnitBattleInterface ours) { if (blow.defender == ours) blow.finalDamage *= 1 - less; }
}

/// <summary>Whoever strikes a boss strikes him harder.</summary>
[Card(50066, CardTarget.Everybody)]
sealed class GiantManners(float more) : CardBase
{
    protected override void OnInit() => Hear(EventName.GamePlay.BuffFinalDameBoss, blow => blow.finalDamage *= 1 + more);
}

[Card(50067, CardTarget.Hero)]
sealed class ThickSkin(float less) : CardBase
{
    Listeners? hero;

    /// <summary>
    /// The reduction is set and not added, so it replaces a value that was there before.
    /// </summary>
    protected override void OnInit() =>
        (hero = new() { { UnitEventName.ReduceDamageBossCard50067, blow => { if (blow.GetAttacker() is { } boss && U.IsBoss(boss.UnitId)) blow.reduceDamagePercent = less; } } }).Begin(Hero.Observer);

    protected override void OnRemove() => hero?.End();
}

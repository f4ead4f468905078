namespace Lanternhold;

/// <summary>Whom an enemy holds on to for a while: who hit it, or whom it hit. The first one counts until the time is over.</summary>
sealed class Grudge
{
    UnitBattleInterface? owner, against;
    double until;
    Listeners? own;

    /// <summary>None once it is over, or that one has fallen.</summary>
    public UnitBattleInterface? Against => Time.Now < until && !BattleManager.IsDie(against) ? against : null;

    /// <param name="mindsHits">Whether it turns on those who hit it.</param>
    public void Begin(UnitBattleInterface unit, bool mindsHits)
    {
        (owner, against, until) = (unit, null, 0);
        if (own == null)
        {
            own = new() { { UnitEventName.AttackTarget, HasHit } };
            if (mindsHits) own.Add(UnitEventName.WasAttacked, WasHit);
        }
        own.Begin(unit.Observer);
    }

    public void End()
    {
        own?.End();
        against = null;
    }

    void WasHit(TakeDamageBaseDelivery hit) => HoldOn(hit.GetAttacker());
    void HasHit(TakeDamageBaseDelivery hit) => HoldOn(hit.defender);

    void HoldOn(UnitBattleInterface? whom)
    {
        if (whom == null || Time.Now < until) return;
        var seconds = owner!.GetStat(RPGStatType.TauntTime);
        (against, until) = (whom, Time.Now + (seconds > 0 ? seconds : 2));
    }
}

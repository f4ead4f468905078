namespace Lanternhold;

/// <summary>
/// Where a trick sends the hero, it is calm, and so is his way there: nobody but the boss reaches him until it is over.
/// Guests who stand there or in his way see stars; those in the calm then sleep.
/// </summary>
sealed class Refuge
{
    /// <summary>Whoever stands so far outside could still reach in.</summary>
    public const float Around = .8f;

    readonly Listeners hero;
    EffectBase? stars;

    UnitBattleInterface? boss;

    public Refuge() => hero = new() { { UnitEventName.PreTakeDamage, hit => hit.isIgnoreAttack |= Middle is { } mark && (hit.GetAttacker() != boss || BossTrick.HasReached(mark.Place, mark.Safe)) } };

    static Vector2 Hero => BattleManager.mainHero?.UnitTransform.Position ?? default;

    static BossMark? Middle => BossMark.Shown.Where(static mark => mark.Safe > 0).MinBy(static mark => Vector2.DistanceSquared(mark.Place, Hero));

    public void Begin(UnitBattleInterface by)
    {
        boss = by;
        if (BattleManager.mainHero is { } rider) hero.Begin(rider.Observer);
    }

    public void End() => hero.End();

    public void Spread()
    {
        if (Middle is not { } mark || SkillClock.Now >= mark.Bursts) return;
        var from = Hero;
        foreach (var guest in BattleManager.enemyList)
            if (!BattleManager.IsBoss(guest)
                && (Vector2.Distance(guest.UnitTransform.Position, mark.Place) < mark.Safe + Around || guest.UnitTransform.Position.AwayFrom(from, mark.Place) < Around)
                && !EffectInGameService.HasEffect(guest, EffectID.Stun))
                EffectInGameService.AddEffect((stars ??= EffectFactory.Get(EffectID.Stun))?.SetDuration((float)(mark.Bursts - SkillClock.Now) * Math.Max(1, Time.Scale), this), guest);
    }
}

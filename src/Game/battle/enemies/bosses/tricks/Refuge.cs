namespace Lanternhold;

/// <summary>Where a trick sends the hero, it is calm: no blow reaches him there, and guests who stand in it see stars until it is over, then sleep.</summary>
sealed class Refuge
{
    /// <summary>Whoever stands so far outside could still reach in.</summary>
    public const float Around = .8f;

    readonly Listeners hero = new() { { UnitEventName.PreTakeDamage, static hit => hit.isIgnoreAttack |= Middle is { } mark && BossTrick.HasReached(mark.Place, mark.Safe) } };
    EffectBase? stars;

    static BossMark? Middle => BossMark.Shown.Find(static mark => mark.Safe > 0);

    public void Begin() { if (BattleManager.mainHero is { } rider) hero.Begin(rider.Observer); }
    public void End() => hero.End();

    public void Spread()
    {
        if (Middle is not { } mark || SkillClock.Now >= mark.Bursts) return;
        foreach (var guest in BattleManager.enemyList)
            if (!BattleManager.IsBoss(guest) && Vector2.Distance(guest.UnitTransform.Position, mark.Place) < mark.Safe + Around && !EffectInGameService.HasEffect(guest, EffectID.Stun))
                EffectInGameService.AddEffect((stars ??= EffectFactory.Get(EffectID.Stun))?.SetDuration((float)(mark.Bursts - SkillClock.Now) * Math.Max(1, Time.Scale), this), guest);
    }
}

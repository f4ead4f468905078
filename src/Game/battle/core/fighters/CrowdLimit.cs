namespace Lanternhold;

/// <summary>
/// However many strike the hero at once, their blows take only so much of his health in a second of the player's: who sees it go has time to ride out.
/// What is announced on the ground counts in full, and so does a boss.
/// </summary>
sealed class CrowdLimit
{
    /// <summary>The part of his health that blows can take at once, and again in each second after that; and where the game is no longer kind.</summary>
    const float kind = .12f, hard = .18f;

    double seen;
    float left;

    public void Soften(TakeDamageBaseDelivery hit)
    {
        if (hit is not TakeDamageByUnitDelivery || hit.GetAttacker() is { } by && U.IsBoss(by.UnitId)) return;
        var now = SkillClock.Now;
        var part = ModeService.ModeGamePlay.Rules.HasLuck ? kind : hard;
        left = (float)Math.Min(part, left + part * (now - seen));
        seen = now;
        var most = hit.defender.MaxHealth;
        hit.finalDamage = Math.Min(hit.finalDamage, left * most);
        left -= hit.finalDamage / most;
    }
}

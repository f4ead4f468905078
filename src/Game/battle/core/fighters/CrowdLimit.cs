namespace Lanternhold;

/// <summary>
/// However many strike the hero at once, their blows take only so much of his health in a second of the player's: who sees it go has time to ride out.
/// What is announced on the ground counts in full.
/// </summary>
sealed class CrowdLimit
{
    /// <summary>Parts of his health: what blows can take at once, and in each second after that.</summary>
    const float AtOnce = .12f, Lasting = .12f;

    double seen;
    float left;

    public void Soften(TakeDamageBaseDelivery hit)
    {
        if (hit is not TakeDamageByUnitDelivery) return;
        var now = SkillClock.Now;
        left = (float)Math.Min(AtOnce, left + Lasting * (now - seen));
        seen = now;
        var most = hit.defender.MaxHealth;
        hit.finalDamage = Math.Min(hit.finalDamage, left * most);
        left -= hit.finalDamage / most;
    }
}

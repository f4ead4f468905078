namespace Lanternhold;

/// <summary>However many strike at once, their blows take only so much of somebody's health in a second: who sees it go has time to ride out. What a boss announces counts in full.</summary>
abstract class CrowdLimit
{
    double seen;
    float left;

    protected abstract double Now { get; }

    /// <summary>The part of his health that blows can take at once, and again in each second after that.</summary>
    protected abstract float Part(UnitBattleInterface whom);

    protected abstract bool Counts(TakeDamageBaseDelivery hit);

    protected static bool IsByBoss(TakeDamageBaseDelivery hit) => hit.GetAttacker() is { } by && U.IsBoss(by.UnitId);

    public void Soften(TakeDamageBaseDelivery hit)
    {
        if (!Counts(hit)) return;
        var (now, part, most) = (Now, Part(hit.defender), hit.defender.MaxHealth);
        left = (float)Math.Min(part, left + part * (now - seen));
        seen = now;
        hit.finalDamage = Math.Min(hit.finalDamage, left * most);
        left -= hit.finalDamage / most;
    }
}

/// <summary>For the hero by the player's clock. What is announced on the ground counts in full, and so does a boss.</summary>
sealed class HeroLimit : CrowdLimit
{
    /// <summary>And where the game is no longer kind.</summary>
    const float kind = .12f, hard = .18f;

    protected override double Now => SkillClock.Now;
    protected override float Part(UnitBattleInterface hero) => ModeService.ModeGamePlay.Rules.HasLuck ? kind : hard;
    protected override bool Counts(TakeDamageBaseDelivery hit) => hit is TakeDamageByUnitDelivery && !IsByBoss(hit);
}

/// <summary>For the keep, whatever bursts there: a whole one lasts half a minute, and its last quarter is long enough to ride home. Where nobody rides it does not wait so long.</summary>
sealed class KeepLimit : CrowdLimit
{
    const float usual = .045f, low = .25f, last = .02f, alone = 1.6f;

    static KeepLimit() => Host.AtEnd(static () => IsAlone = false);

    /// <summary>The hero has hardly ridden tonight.</summary>
    public static bool IsAlone { get; set; }

    protected override double Now => Time.Now;
    protected override float Part(UnitBattleInterface keep) => (keep.CurrentHealth > keep.MaxHealth * low ? usual : last) * (IsAlone ? alone : 1);
    protected override bool Counts(TakeDamageBaseDelivery hit) => hit is TakeDamageByUnitDelivery || !IsByBoss(hit);
}

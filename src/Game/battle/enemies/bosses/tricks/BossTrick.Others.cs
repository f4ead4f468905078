namespace Lanternhold;

// Whom it finds instead of the hero: he can lead it to the boss's own people, who watch it, or to the boss. Then the boss sees stars for longer.
public abstract partial class BossTrick
{
    /// <summary>Seconds for which a boss sees stars longer, for each guest whom his own trick has found, for having struck himself, for a hero in the calm middle of it, and at most.</summary>
    const float each = .2f, own = 1, brave = .5f, most = 1;

    /// <summary>What it costs him to strike himself, as a part of his health.</summary>
    const float bruise = .02f;

    /// <summary>For so many seconds longer he will see stars.</summary>
    float more;

    void Lengthen(float seconds) => more = Math.Min(Most, more + seconds);
    float Most => most + (attempt.IsFoundOut ? wit : 0);

    readonly Onlookers onlookers = new();

    protected virtual bool HasOnlookers => Acts is { IsAgain: true };

    /// <summary>Where his people stand to whom it can be led: they come the second time, to who has answered it.</summary>
    /// <param name="isCalm">He may go there himself.</param>
    /// <param name="suits">Whether it can be led there.</param>
    /// <param name="from">They stand a few steps from there, or else from the hero.</param>
    /// <param name="far">So many steps.</param>
    protected BossMark? Gather(bool isCalm = false, Func<Vector2, bool>? suits = null, Vector2? from = null, float far = Onlookers.Away)
    {
        if (HasOnlookers) onlookers.Gather(boss!, isCalm, suits, from ?? HeroPlace, far);
        return onlookers.Place;
    }

    /// <summary>They have nothing more to look at.</summary>
    protected void Scatter() => onlookers.End();

    /// <summary>It can't be led to them any more.</summary>
    protected void PassBy() => onlookers.PutOut();

    /// <summary>What is read where so many of them stand.</summary>
    public virtual string Worth(int guests) => $"×{guests}";

    /// <summary>His own trick has found so many of his guests: who leads it there has longer to strike him.</summary>
    public virtual void Share(int guests)
    {
        attempt.Shared += guests;
        Lengthen(each * guests);
    }

    /// <summary>This time he has struck himself, or his twin.</summary>
    public bool isBackfired => attempt.Struck != null;

    protected void Backfire(BossTrick? other = null)
    {
        var struck = other ?? this;
        (attempt.Struck, attempt.IsTold) = (struck, false);
        struck.more = Math.Min(Most, more + own);
        var whom = struck.boss!;
        Show(struck.Object.Position);
        whom.Unit.Get<Animator>()?.Jolt(Vector2.UnitY);
        BattleManager.TakeDamageRaw(whom.MaxHealth * bruise, whom, attackUnitBattleInterface: BattleManager.mainHero);
    }
}

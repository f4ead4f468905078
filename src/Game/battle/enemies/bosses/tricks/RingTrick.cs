namespace Lanternhold;

/// <summary>Rings below the hero, one after the other: he steps out of each. One more with each act. From then on it sticks to him until he has passed it on, see <see cref="PassOn"/>; what the clocks of twins do is a course of its own.</summary>
public sealed partial class RingTrick : BossTrick
{
    [Field] public float radius = 1.7f, warning = 1.6f;

    /// <summary>It is the face of a clock, and an alarm: one sees when it rings, and reads other words.</summary>
    [Field] public bool ticks;
    string Say(string text) => ticks ? $"clock_{text}" : text;

    /// <summary>Seconds more for the first: who was busy has to see it before he can go.</summary>
    const float surprise = .4f;

    /// <summary>How near to him a ring has to be laid for him to stand in it himself.</summary>
    const float beside = 1.1f;

    protected override bool IsDone => !isSent && !BossMark.Shown.Exists(static mark => !mark.IsGoal && IsIn(mark));

    RingTrick? Twin => Get<BossActs>()?.Twin?.Get<RingTrick>();

    /// <summary>On whom it has to fall: himself, or his twin, or both.</summary>
    Vector2 Him => IsForBoth ? (Object.Position + Twin!.Object.Position) / 2 : (Twin ?? this).Object.Position;

    /// <summary>Why he was found: he had set out, or he stood in it.</summary>
    protected override string Costs => Bound != null ? "too_late" : "still_in_ring";

    protected override string Backfired => IsDuel && Get<BossActs>() is { IsLast: true } ? "approved" : met is { } other && other != this ? isCarried ? "brought" : "other_got_it" : base.Backfired;

    /// <summary>Which boss stood in the last one.</summary>
    RingTrick? met;

    protected override void OnStruck(BossMark mark)
    {
        met = isThere ? Twin ?? this : Twin is { } other && mark.Covers(other.Object.Position, beside) ? other : mark.Covers(Object.Position, beside) ? this : null;
        if (met != null) Backfire(met);
    }

    protected override async Task<bool> Play(int level)
    {
        isCarried = false;
        if (IsForBoth) return await SendBack();
        if (!IsForTwin && Comes is { } other) return await Tempt(other);
        if (IsPassed) return await PassOn();
        var isNew = IsDuel && !hasAimed;
        Prepare(warning / 2);
        return await InARow(Twin == null ? level : 1, i => isNew && i == 0 ? Aim() : Strike(Lay(HeroPlace, Warned(warning) + (i == 0 ? surprise : 0))));
    }

    BossMark? Lay(Vector2 place, float warned)
    {
        var mark = BossMark.Lay(place, radius, warned);
        mark?.IsClock = ticks;
        return mark;
    }
}

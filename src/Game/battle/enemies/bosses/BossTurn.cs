namespace Lanternhold;

/// <summary>What a boss asks for besides his trick: a template says it, and <see cref="BossTurn"/> tells it in turns.</summary>
public enum BossStory
{
    /// <summary>His guests hold a shield for him.</summary>
    Held,

    /// <summary>He runs like a bull. Each blow counts at any time, and so does whatever he runs into.</summary>
    Bull,

    /// <summary>His own stamp has to come down on himself.</summary>
    Duel,

    /// <summary>Everybody is to sleep.</summary>
    Bedtime,

    /// <summary>He wants his dinner: houses, or sausages.</summary>
    Hungry,

    /// <summary>His lightning looks for the hero, and finds who is beside him.</summary>
    Thunder,

    /// <summary>Her flowers open, and whoever comes first has them. With each that she misses she is sleepier.</summary>
    Garden,
}

/// <summary>A part of a boss's fight, and a step of his health. It is over when that is won and his trick answered, whichever comes first; what keeps the rest between the two is seen around him.</summary>
/// <param name="IsStory">What his <see cref="BossStory"/> tells happens here.</param>
/// <param name="HasGuests">They hold its shield, and only they let go of it.</param>
/// <param name="IsClosed">Nothing reaches him before the first answer.</param>
/// <param name="IsFree">Nothing is kept for an answer, and nobody counts tasks: his health goes with each blow, and with whatever he is led to, until he sleeps.</param>
public readonly record struct BossTurn(bool IsStory = false, bool HasGuests = false, bool IsClosed = false, bool IsFree = false)
{
    public int Act { get; private init; }

    /// <summary>He asks for the same as before.</summary>
    public bool IsAgain { get; private init; }

    /// <summary>Which part of his health is not won in it.</summary>
    public float Keeps { get; private init; }

    /// <summary>What answers alone can win: nearly all of his last third, so that one sees a piece of his bar go with each lamp, and it never lies at its end for long.</summary>
    const float last = .28f;

    static readonly BossTurn open = new(), free = new(IsFree: true), asks = new(IsStory: true, IsClosed: true);

    /// <summary>How each of them fights before his last act.</summary>
    static (BossTurn[] First, BossTurn[] Second) Course(BossStory story) => story switch
    {
        BossStory.Bull or BossStory.Garden => ([free], [free]),
        BossStory.Bedtime => ([asks, asks], [open, open]),
        BossStory.Held => ([open, open], [open with { IsStory = true, HasGuests = true }, open with { IsStory = true }]),
        _ => ([open, open], [asks, asks]),
    };

    /// <param name="isTurned">His first two acts have changed places, for who knows them.</param>
    public static BossTurn[] Of(BossStory story, bool isTurned)
    {
        var (first, second) = Course(story);
        return [.. Act(1, isTurned ? second : first), .. Act(2, isTurned ? first : second), new(IsFree: first[0].IsFree) { Act = BossActs.Acts, Keeps = last }];

        // each third of his health goes in even steps
        static IEnumerable<BossTurn> Act(int act, BossTurn[] turns) => turns.Select((turn, i) => turn with { Act = act, IsAgain = i > 0, Keeps = 1 - (act - 1 + (i + 1f) / turns.Length) / BossActs.Acts });
    }
}

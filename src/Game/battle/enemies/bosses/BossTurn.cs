namespace Lanternhold;

/// <summary>What a boss asks for in the middle of his fight: a template says it, and <see cref="BossTurn"/> tells it in turns.</summary>
public enum BossStory
{
    /// <summary>His guests hold a shield for him.</summary>
    Held,

    /// <summary>His hard hat keeps everything from him until he loses it, and his guests run after him.</summary>
    HardHat,

    /// <summary>His own stamp has to come down on himself.</summary>
    Duel,

    /// <summary>Everybody is to sleep.</summary>
    Bedtime,

    /// <summary>He wants his dinner.</summary>
    Hungry,

    /// <summary>His lightning looks for the hero, and finds who is beside him.</summary>
    Thunder,

    /// <summary>What she grows feeds her, until it is trodden down.</summary>
    Garden,
}

/// <summary>A part of a boss's fight. It is over when its health is won and its trick answered, whichever comes first; between the two there is a shield.</summary>
/// <param name="Keeps">Which part of his health is not won in it.</param>
/// <param name="IsStory">What his <see cref="BossStory"/> tells happens here.</param>
/// <param name="HasGuests">They hold its shield, and only they let go of it; or they run after him.</param>
/// <param name="IsClosed">Nothing reaches him before the first answer. One by which he strikes himself is worth all turns of the act.</param>
public readonly record struct BossTurn(int Act, float Keeps, bool IsStory = false, bool HasGuests = false, bool IsClosed = false)
{
    const float third = 1 / 3f;

    /// <summary>What answers alone can win: little, so that one sees his bar go while he sees stars for long before his last shield; but as much as is seen to go with each lamp.</summary>
    const float last = .16f;

    /// <summary>The first act shows the trick, the second brings something else, and the third has a turn that is only his.</summary>
    static readonly BossTurn[] held = [new(1, 2 * third), new(2, third, IsStory: true, HasGuests: true), new(3, last)],
        hardHat = [new(1, 5 / 6f, IsClosed: true), new(1, 2 * third, IsClosed: true), new(2, 1 / 2f, IsStory: true, HasGuests: true, IsClosed: true), new(2, third, IsStory: true, IsClosed: true), new(3, last)],
        asks = [new(1, 2 * third), new(2, 1 / 2f, IsStory: true, IsClosed: true), new(2, third, IsStory: true, IsClosed: true), new(3, last)];

    /// <param name="isTurned">His first two acts have changed places, for who knows them.</param>
    public static BossTurn[] Of(BossStory story, bool isTurned)
    {
        var turns = story switch { BossStory.HardHat => hardHat, BossStory.Held => held, _ => asks };
        return !isTurned ? turns : [.. Of(2, 1), .. Of(1, 2), .. turns.Where(static turn => turn.Act == BossActs.Acts)];

        IEnumerable<BossTurn> Of(int act, int then) => turns.Where(turn => turn.Act == act).Select(turn => turn with { Act = then, Keeps = turn.Keeps + (act - then) * third });
    }
}

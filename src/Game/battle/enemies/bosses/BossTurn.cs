namespace Lanternhold;

/// <summary>How a boss's fight is built up: what a template says, and <see cref="BossTurn"/> tells in turns.</summary>
public enum BossStory
{
    /// <summary>His guests hold a shield for him.</summary>
    Held,

    /// <summary>His hard hat keeps everything from him until he loses it, and his guests run after him.</summary>
    HardHat,

    /// <summary>Nobody comes: what breaks his shield falls on himself.</summary>
    Duel,

    /// <summary>Nobody comes, but everybody is to sleep.</summary>
    Bedtime,

    /// <summary>Nobody comes, but he wants his dinner.</summary>
    Hungry,
}

/// <summary>A part of a boss's fight. Whoever brings him to its end meets a shield, if he hasn't seen the trick yet.</summary>
/// <param name="Keeps">Which part of his health he keeps for the next one.</param>
/// <param name="IsStory">What his <see cref="BossStory"/> tells happens here.</param>
/// <param name="HasGuests">They hold his shield; or they run after him.</param>
/// <param name="IsClosed">Nothing reaches him before the first answer. One by which he strikes himself is worth all turns of the act.</param>
/// <param name="IsFinish">It ends with a last shield, whose answer puts him to bed.</param>
public readonly record struct BossTurn(int Act, float Keeps, bool IsStory = false, bool HasGuests = false, bool IsClosed = false, bool IsFinish = false)
{
    const float third = 1 / 3f;

    /// <summary>The first act shows the trick, the second brings something else, and the third has a turn that is only his.</summary>
    static readonly BossTurn[] held = [new(1, 2 * third), new(2, 1 / 2f, IsStory: true), new(2, third, IsStory: true, HasGuests: true), new(3, 0, IsFinish: true)],
        hardHat = [new(1, 5 / 6f, IsClosed: true), new(1, 2 * third, IsClosed: true), new(2, 1 / 2f, IsStory: true, HasGuests: true, IsClosed: true), new(2, third, IsStory: true, IsClosed: true), new(3, 0, IsFinish: true)],
        asks = [new(1, 2 * third), new(2, 1 / 2f, IsStory: true, HasGuests: true, IsClosed: true), new(2, third, IsStory: true, IsClosed: true), new(3, 0, IsFinish: true)];

    /// <param name="isTurned">His first two acts have changed places, for who knows them.</param>
    public static BossTurn[] Of(BossStory story, bool isTurned)
    {
        var turns = story switch { BossStory.HardHat => hardHat, BossStory.Duel or BossStory.Bedtime or BossStory.Hungry => asks, _ => held };
        return !isTurned ? turns : [.. Of(2, 1), .. Of(1, 2), .. turns.Where(static turn => turn.Act == BossActs.Acts)];

        IEnumerable<BossTurn> Of(int act, int then) => turns.Where(turn => turn.Act == act).Select(turn => turn with { Act = then, Keeps = turn.Keeps + (act - then) * third });
    }
}

namespace Lanternhold;

/// <summary>A part of a boss's fight. Whoever brings him to its end meets a shield, if he hasn't seen the trick yet.</summary>
/// <param name="Keeps">Which part of his health he keeps for the next one.</param>
/// <param name="HasGuests">They hold his shield, and his own trick has to be led to them.</param>
/// <param name="IsFinish">It ends with a last shield, whose answer puts him to bed.</param>
public readonly record struct BossTurn(int Act, float Keeps, bool HasGuests = false, bool IsFinish = false)
{
    /// <summary>The first act shows the trick, the second brings his guests, and the third has a turn that is only his.</summary>
    static readonly BossTurn[] all = [new(1, 5 / 6f), new(1, 2 / 3f), new(2, 1 / 2f), new(2, 1 / 3f, HasGuests: true), new(3, 0, IsFinish: true)],
        alone = [new(1, 2 / 3f), new(2, 1 / 3f), new(3, 0, IsFinish: true)], pupil = [new(1, 0)];

    public static BossTurn[] Of(int acts, int holders) => acts < BossActs.Acts ? pupil : holders > 0 ? all : alone;
}

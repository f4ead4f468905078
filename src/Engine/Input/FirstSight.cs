namespace Lanternhold.Engine;

/// <summary>
/// Something that appears where the player presses already: has he seen it? A press that comes too early was meant for what was there before.
/// All who ask wait for the same times.
/// </summary>
public static class FirstSight
{
    /// <summary>Seconds until he sees what he has called himself, and for which a second press at the same place still belongs to the first.</summary>
    public const float Expected = .6f;

    /// <summary>Seconds without a press until who was busy with something else sees what surprises him, such as the end of a fight.</summary>
    public const float Surprise = .9f;

    /// <summary>Who had nothing else to do sees it so soon.</summary>
    public const float Reaction = .35f;

    /// <summary>So many seconds at the most that waits for somebody who never stops pressing.</summary>
    const float patience = 2.5f;

    /// <summary>Seconds of the player's since then: where the machine can't keep up, more than the game has counted.</summary>
    public static double Since(double then) => (Time.UnscaledNow - then) * Time.Lag;

    /// <summary>He knew that it would come, but it came only just now.</summary>
    public static bool IsNew(double appeared, float seconds = Expected) => Since(appeared) < seconds;

    /// <summary>It came by itself, and he has not stopped pressing since. Asked during a press, that one does not count. Who began only when he could see it means it.</summary>
    public static bool IsUnseen(double appeared) => Since(appeared) <= Reaction
        || Since(appeared) - Since(Input.BusySince) <= Reaction && Since(Input.PressedAt) <= Surprise && Since(appeared) <= patience + Surprise;

    /// <summary>Something comes by itself, perhaps below fingers that fight or ride: their keys are not for it.</summary>
    /// <param name="reads">For so many seconds, where it lies over the world.</param>
    public static void Begin(float reads = Surprise) => SpentKeys.Begin(reads);

    /// <summary>He has gone on pressing that key since before something came by itself, and so does not mean that.</summary>
    public static bool IsSpent(Key key) => SpentKeys.Has(key);

    /// <summary>It came by itself, while he pressed nothing.</summary>
    public static bool IsUncalled(double appeared) => Input.PressedAt < appeared - Surprise;

    /// <summary>Asked as a press begins: that was only a moment ago.</summary>
    public static bool IsSudden(double appeared) => Since(appeared) <= Reaction && IsUncalled(appeared);

    /// <summary>
    /// It came where he goes on pressing, or by keys, so the press was for what was there before. Who presses elsewhere for it means it, also while it is still pale.
    /// </summary>
    public static bool IsPressedOn(double appeared) => IsUnseen(appeared) && (Since(appeared) <= Reaction || Input.IsByKeys || Presses.IsSamePlace);
}

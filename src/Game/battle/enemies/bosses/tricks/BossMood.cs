namespace Lanternhold;

/// <summary>How a boss fights because of what the player has chosen: each beside how he does it anyway.</summary>
/// <param name="Time">For which he warns; who is in a hurry also runs faster.</param>
/// <param name="Fire">How wide it burns.</param>
/// <param name="Toll">That the keep pays for a mistake.</param>
/// <param name="Thirst">How deep he drinks at last.</param>
public sealed record BossMood(float Time = 1, float Fire = 1, float Toll = 1, float Thirst = 1)
{
    public static readonly BossMood Usual = new();

    /// <summary>Tonight's.</summary>
    public static Func<BossMood> Tonight { get; set; } = static () => Usual;
}
